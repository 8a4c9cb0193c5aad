/*
 * Follows shares through their whole round: what leaves the library, how it is sent, what it
 * becomes at the receiver, and whether it is recognised when it comes back. Much of it guards two
 * promises: a friend's words and the sender's private links don't travel on, and the user's own
 * text stays even where it looks like such words. Other cases feed in malformed or oversized
 * records, which must come out in the usual shape or be refused.
 */
import { describe, expect, test, vi } from 'vitest';
import { forOthers } from '../../builder/core/for-others';
import { copyOfDoc } from '../../builder/core/new-doc';
import { readDoc } from '../../builder/core/normalise';
import { paragraph, withBlocks, withLink } from '../../builder/core/rich-text/tree';
import type { Doc } from '../../builder/core/types';
import { toPrintMarkup } from '../../builder/exports/print';
import { initialsOf } from '../../lib/basics/wording';
import { readable } from '../../notebook/core/envelope';
import { copyOf } from '../../notebook/core/notes';
import { cardLink } from '../../notebook/core/references/parse';
import { asNote } from '../../notebook/core/store/parse';
import type { NotebookNote } from '../../notebook/core/types';
import type { InboxItem } from '../../shared/friends/types';
import { createPhrases } from '../../shared/i18n/core/phrases';
import spanish from '../../shared/locales/es-phrases.json';
import { forFriends } from '../core/for-friends';
import {
  isKnownDoc,
  isKnownNote,
  isOfUsualShape,
  originOf,
  receivedDoc,
  receivedNote,
  titleOf,
} from '../core/received';
import { titleOf as titleOfKept } from '../core/title-and-address';
import { sermonItem } from '../data/drafts';
import type { UnifiedItem } from '../data/types';
import { createOutbox } from './outbox';
import { payloadOf, summaryOf } from './payloads';

vi.stubGlobal('HAS_WEBSITE', true);
vi.stubGlobal('WEBSITE_URL', 'https://quorvel.example');

/**
 * Gives the snapshot that a friend would get. The title 'Listed' and the time 5 belong to the
 * listing, not to the raw record, and turn up in the results where the record has none of its own.
 */
const snapshotOf = (kind: string, raw: object) =>
  payloadOf({ id: 'i', kind, title: 'Listed', tags: [], at: 5, raw } as unknown as UnifiedItem)?.snapshot;

test('a note is sent without its versions, and a conversation with its last twelve turns', () => {
  const note = { id: 'n', title: 'Listed', body: 'Now', refs: [], tags: [], folder: '', color: '' };
  // An exact comparison, so that the history, or any other extra field with a value, would fail
  // it. The title comes from the listing.
  expect(snapshotOf('note', { id: 'n', body: 'Now', history: [{ body: 'Private' }] })).toEqual(note);
  const turns = Array.from({ length: 30 }, (_, index) => ({ id: `t${index}` }));
  // Of turns 0 to 29, the last twelve are 18 to 29, hence slice(18). The title that the user chose
  // wins over the first one.
  expect(snapshotOf('chat', { turns, title: 'First', customTitle: 'Own' })).toMatchObject({
    title: 'Own',
    turns: turns.slice(18),
    createdAt: 5,
  });
  // A guide without a conversation gets no empty list of turns.
  expect(snapshotOf('passage_guide', {})).not.toHaveProperty('turns');
});

test('a topic that came from a friend goes on as a topic', () => {
  const topic = { type: 'topic', source: 'shared', n: 'Grace', cat: 'Doctrine' };
  // The item is listed as a chat, but its source is 'shared', so the payload is made as for a
  // saved item, which may be a topic.
  expect(snapshotOf('chat', topic)).toMatchObject({ kind: 'topic', n: 'Grace', cat: 'Doctrine' });
});

test('the summary names three titles', () => {
  // Four items with three titles named leave 4 - 3 = 1 more.
  expect(summaryOf([...'ABCD'].map((title) => ({ title })))).toBe('Sharing 4 items: A, B, C and 1 more');
});

// Extra spaces don't count as words, and the initials come from the first two words, not from the
// first and the last.
test.each([
  [' a  friend of mine', 'AF'],
  ['', '?'],
])('the initials of %j', (name, initials) => expect(initialsOf(name)).toBe(initials));

test('a second try sends only what failed, and a later share sends all again', async () => {
  const sent: string[] = [];
  let refused = 'orpah';
  const send = createOutbox(async (friend) => {
    sent.push(friend);
    // The refusal has an empty message, so the error must fall back to 'share_failed'.
    return { error: friend === refused ? { message: '' } : null };
  });
  const share = () => send([{ docType: 'builder_doc', snapshot: {} }], ['ruth', 'orpah']);
  await expect(share()).rejects.toThrow('share_failed');
  refused = '';
  await share();
  await share();
  // The first try reaches for both friends and orpah is refused. The second sends to orpah alone,
  // since ruth's copy is remembered. That success clears the memory, so the third sends to both
  // again.
  expect(sent).toEqual(['ruth', 'orpah', 'orpah', 'ruth', 'orpah']);
});

// A title that can't be turned into text is passed over for the next field, a number counts as a
// name, and without a snapshot the document type is what remains.
test.each([
  [{ title: { toString: 1 }, word: 'agape' }, 'agape'],
  [{ number: 26 }, '26'],
  [null, 'notebook_note'],
])('the share %j is called %s', (doc_snapshot, title) => {
  expect(titleOf({ doc_snapshot, doc_type: 'notebook_note' })).toBe(title);
});

const giftOf = (id: string, message: string | null = null) => ({ id, sender_name: 'Ann Lee', message });
/**
 * Takes any document type as a note, with the share id '1-2'; the hyphen is dropped, so the note
 * is called 'n_12'.
 */
const received = (doc_type: InboxItem['doc_type'], doc_snapshot: unknown) =>
  receivedNote({ ...giftOf('1-2', 'For Sunday'), doc_type, doc_snapshot } as InboxItem);

test('what a stranger sends gets our id and our time, and a locked note stays locked', () => {
  // Nearly every field has the wrong type or claims something that isn't the sender's to decide,
  // such as the id and a time far in the future.
  const hostile = { id: 'mine', title: [], refs: [null], tags: [{}, 'hope'], sections: 3, updated: 9e15 };
  expect(received('notebook_note', { ...hostile, body: '__ENC__:{}', folder: 'Theirs' })).toMatchObject({
    id: 'n_12',
    title: 'Shared item',
    body: '__ENC__:{}',
    tags: ['hope'],
    folder: '',
    encrypted: true,
  });
  // Whether a note is locked follows from its body; the sender's own flag is not believed.
  expect(received('notebook_note', { body: 'Open', encrypted: true }).encrypted).toBe(false);
  // The last argument is the present time, fixed at 7 so that it can be told from the sender's.
  expect(receivedDoc(giftOf('1'), hostile, 7)).toMatchObject({ id: 'd_1', title: '', updated: 7 });
});

const event = { type: 'event', id: 'pentecost', title: 'Pentecost', ref: 'Joel 2:28; Acts 2:4' };
/**
 * Has no address of its own, so its card's link must be built from the tool in meta and the name.
 */
const place = { type: 'place', id: 'Nineveh', title: 'Nineveh', ref: 'Jonah 3:1-10', meta: { tool: 'ane' } };
const word = {
  ...{ type: 'word', id: 'G26', title: 'G26 · ἀγάπη — love', text: 'affection' },
  meta: { lemma: 'ἀγάπη', gloss: 'love', lang: 'G' },
};
const verse = { type: 'verse', title: 'John 11:35', ref: 'John 11:35', text: 'Jesus wept.' };

// Each row gives the snapshot, a part of the text that its card must hold, and the link that the
// card must lead to.
test.each([
  [verse, 'Jesus wept.', '/read/?ref=John%2011%3A35'],
  // The notebook tells verses apart in its own way.
  [
    { type: 'verse', title: 'John 11:35-36', ref: 'John 11:35-36', text: '35. Jesus wept.\n36. Then said' },
    '11:35 Jesus wept.\n\n11:36 Then said',
    '/read/?ref=John%2011%3A35-36',
  ],
  [word, 'Lemma: ἀγάπη', '/strongs/?s=G26'],
  [
    { ...event, text: 'Three thousand', url: '/timeline/#event=pentecost' },
    'Three thousand',
    '/timeline/#event=pentecost',
  ],
  [place, '', '/atlas/#tool=ane&place=Nineveh'],
  // A friend's address leads to our own tools alone.
  [
    { ...place, url: 'https://elsewhere.example/atlas/#place=Nineveh&tool=ane' },
    '',
    '/atlas/#tool=ane&place=Nineveh',
  ],
  [{ ...event, url: 'javascript:alert(1)' }, '', '/timeline/#event=pentecost'],
])(
  'a friend’s %j is a note with its name, their words beside it and a card that leads back',
  (snapshot, text, link) => {
    const note = received('qv_resource', snapshot);
    // The body stays empty: the friend's message goes into the gift and the snapshot's text into
    // the card, so neither passes for the user's own writing.
    expect(note).toMatchObject({ title: snapshot.title, body: '', gift: 'From Ann Lee: “For Sunday”' });
    expect(note.refs).toMatchObject([{ text: expect.stringContaining(text) }]);
    expect(note.refs.map(cardLink)).toEqual([link]);
    // Compared by identity, for the word's snapshot alone has a text of its own for inserting: the
    // word and its gloss, then the definition.
    expect(note.refs[0]?.insertOverride).toBe(snapshot === word ? 'ἀγάπη — love\naffection' : undefined);
  },
);

test('the passages of a friend’s event have a card for each book, so that each is quoted with its own name', () => {
  const ref = 'Isaiah 53:5; Matthew 27:35-36; John 19:30';
  const text =
    'Isaiah 53:5. But he was wounded\nMatthew 27:35. And they crucified him\n36. And sitting down\nJohn 19:30. It is finished';
  // The text names a book just where it changes, so the line '36.' belongs to Matthew 27 and must
  // land on that card.
  expect(received('qv_resource', { type: 'verse', title: ref, ref, text }).refs).toMatchObject([
    { ref: 'Isaiah 53:5', text: '53:5 But he was wounded' },
    { ref: 'Matthew 27:35-36', text: '27:35 And they crucified him\n\n27:36 And sitting down' },
    { ref: 'John 19:30', text: '19:30 It is finished' },
  ]);
});

test('a friend’s sermon or research is a note with its text, where it is kept as one', () => {
  const sections = [
    { title: 'Abide', notes: 'In the vine', verses: [{ ref: 'John 15:4', txt: 'Abide in me' }] },
  ];
  const sermon = received('builder_doc', { title: 'Vine', sections });
  expect(sermon.title).toBe('Vine');
  expect(sermon.body).toContain('## Abide\n\nIn the vine\n\n> Abide in me  — John 15:4');
  const guide = { doc_type: 'explorer_research', doc_snapshot: { kind: 'chat', mode: 'passage' } } as const;
  // The share calls it a chat; its mode 'passage' makes it the kind under which the library lists
  // it.
  expect(originOf(guide).kind, 'as the library calls it').toBe('passage_guide');
  const research = received('explorer_research', {
    title: 'Grace',
    turns: [{ q: 'What is it?', a: 'A gift' }],
  });
  expect(research.body).toContain('What is it?\n\nA gift');
});

/**
 * Holds blank lines and quotation marks, which also frame a gift's wording. Cutting at the first
 * of either would leave a part of the friend's words behind.
 */
const words = 'For Sunday, Ben.\n\nSay “Amen”\n\nloudly: I am hoarse.';
/**
 * Two share ids: one for the share by which the user first gets the record, one for the share by
 * which it returns.
 */
const [mine, others] = ['0f'.repeat(16), '1e'.repeat(16)];

// Run for four writing styles, because a received sermon keeps its text in a different part in
// each layout.
describe.each(['standard', 'quickpoints', 'teaching', 'devotional'])(
  'a sermon that is %s',
  (writingStyle) => {
    const text = (said: string) =>
      JSON.stringify({
        type: 'doc',
        content: [{ type: 'paragraph', content: [{ type: 'text', text: said }] }],
      });
    // Fills the part that each style reads. 'From Egypt' starts like the line that names a giver,
    // so it shows whether the user's own words are mistaken for one.
    const original = readDoc({
      ...{ title: 'Vine', writingStyle, quickPoints: [{ title: 'From Egypt', bullets: ['Abide'] }] },
      sections: [{ kind: 'text', title: 'From Egypt', notes: 'Abide' }],
      teachingOutline: { points: [{ title: 'From Egypt', body: 'Abide' }] },
      devotional: { openingThought: text('From Egypt: “Abide”') },
    });
    // The trip through JSON leaves what would really travel: undefined fields vanish and no object
    // is shared with the original.
    const share = (doc: Doc) => JSON.parse(JSON.stringify(forFriends('sermon', doc)?.snapshot));

    test('goes on without what a friend said with it, and comes back as the one that it is', () => {
      const ours = receivedDoc(giftOf(others, words), share(original));
      expect(ours.gift).toContain('hoarse');
      // A copy must keep the gift apart from the text just as the received sermon does.
      for (const doc of [ours, copyOfDoc(ours)]) {
        const sent = share(doc);
        const printed = toPrintMarkup(doc);
        // Neither the friend's words nor their name may show in what is sent on or printed, though
        // the sermon itself still holds them.
        expect(JSON.stringify(sent) + printed).not.toMatch(/hoarse|Ann Lee/);
        expect(JSON.stringify(sent)).toContain('From Egypt');
        expect(doc.gift).toContain('hoarse');
        // The title is set back, so that the comparison doesn't depend on what copying does to it.
        const back = receivedDoc(giftOf(mine, 'This helped me.'), { ...sent, title: 'Vine' });
        expect(isKnownDoc(original, back)).toBe(true);
      }
    });
  },
);

// Bodies that look like a giver's line, once with words from the friend and once without, and a
// note with no body at all.
test.each([
  ['From Paul: “Rejoice”\n\nAlways', words],
  ['From Egypt\n\nTo Canaan', null],
  ['', words],
])(
  'the note %j goes on without what a friend said with it, and comes back as the one that it is',
  (body, said) => {
    const original = asNote({ id: 'n1', title: 'Joy', body });
    const share = (note: object) => forFriends('note', note)?.snapshot;
    const take = (id: string, message: string | null, doc_snapshot: unknown) =>
      receivedNote({ ...giftOf(id, message), doc_type: 'notebook_note', doc_snapshot } as InboxItem);
    expect(share(original)).toMatchObject({ body });
    const ours = take(others, said, share(original));
    expect(ours).toMatchObject({ body, gift: said ? `From Ann Lee: “${said}”` : 'From Ann Lee' });
    for (const note of [ours, { ...copyOf(ours), title: 'Joy' }]) {
      // The readable form is checked beside the share, since it too must come without the giver's
      // name.
      const leaving = { ...readable(note), history: [] };
      expect(JSON.stringify([share(note), leaving])).not.toContain('Ann Lee');
      expect([share(note), leaving]).toMatchObject([{ body }, { body }]);
      expect(isKnownNote(original, take(mine, 'This helped me.', share(note)))).toBe(true);
    }
  },
);

test('a heading of one’s own that names the giver stays, where they have said nothing', () => {
  // The heading is the very text of the gift, and the giver said nothing, so text alone can't tell
  // the two apart; the user's heading must survive.
  const body = 'Nineveh\n\nFrom Ann Lee\n- the king rose';
  expect(readable(asNote({ id: 'n1', title: 'Jonah', body, gift: 'From Ann Lee' }))?.body).toBe(body);
  const sections = [{ kind: 'text', title: 'From Ann Lee', notes: '' }];
  expect(forOthers(readDoc({ id: 'd1', gift: 'From Ann Lee', sections })).sections).toHaveLength(1);
});

test('links into the sender’s own tools stay behind, with their words where there are some', () => {
  // The first address names a measurement, which belongs to the sender's own atlas; the second
  // names an event that everybody can open.
  const [own, everybodys] = ['/atlas/#tool=ane&measurement=m_1', '/timeline/#event=flood'];
  const card = (ref: string, text: string, link: string) => ({
    ref,
    text,
    link,
    sourceTool: 'Atlas',
    addedAt: 1,
  });
  // Three fates: with a private link and no text, the card is dropped; with text, it stays but
  // loses the link; with a public link, it stays whole.
  const refs = [card('Damascus road', '', own), card('Own', 'Kept', own), card('The Flood', '', everybodys)];
  const crossRefs = [{ ref: 'Acts 9:3', text: '', reason: 'the light', addedAt: 1 }];
  const written = asNote({ id: 'n1', title: 'Road', refs, crossRefs });
  const note = forFriends('note', written)?.snapshot as NotebookNote;
  expect(note.refs.map(({ ref, link }) => [ref, link])).toEqual([
    ['Own', undefined],
    ['The Flood', everybodys],
  ]);
  // The cross-references are also written out in the body, for readers that know no field for
  // them.
  expect(note.body).toBe('## Cross-References\n\n**Acts 9:3** — the light');
  // Earlier versions send and read them in the text alone.
  for (const [doc_snapshot, arrived] of [
    [note, { body: '', crossRefs }],
    [{ ...note, crossRefs: undefined }, { body: note.body }],
  ]) {
    const back = { ...giftOf(mine, 'Thanks'), doc_type: 'notebook_note', doc_snapshot } as InboxItem;
    expect(receivedNote(back)).toMatchObject(arrived as object);
    // Both forms must be recognised as the note that was sent, or its return would make a double.
    expect(isKnownNote(written, receivedNote(back))).toBe(true);
  }

  // The link's words are the four letters after the first slash, 'See atla' and 'See time', so
  // that the words and the address can be looked for separately.
  const linked = (href: string) =>
    withLink([paragraph(`See ${href.slice(1, 5)}`)], `See ${href.slice(1, 5)}`, href);
  const notes = withBlocks('', [...linked(own), ...linked(everybodys)]);
  const sent = JSON.stringify(forFriends('sermon', { id: 'd1', sections: [{ notes }] })?.snapshot);
  // The private link loses its address but keeps its words; the public one keeps both.
  expect(sent).toContain('See atla');
  expect(sent).not.toContain('measurement');
  expect(sent).toContain('event=flood');
});

// The long sermon has 20 x 12,000 = 240,000 characters of notes, below the limit of 262,144. The
// 9000 zeros are short as sent but exceed it once each is filled in as a section or card. The last
// record is nested 3000 deep where 40 is allowed.
test.each([
  [
    'a long sermon',
    receivedDoc(giftOf('1'), { sections: Array(20).fill({ notes: 'Amen. '.repeat(2000) }) }),
    true,
  ],
  ['empty sections that swell', receivedDoc(giftOf('1'), { sections: Array(9000).fill(0) }), false],
  ['empty cards that swell', received('notebook_note', { refs: Array(9000).fill(0) }), false],
  ['nesting without end', JSON.parse(`${'['.repeat(3000)}${']'.repeat(3000)}`), false],
])('%s: whether it may be kept', (_, record, mayBeKept) => expect(isOfUsualShape(record)).toBe(mayBeKept));

test('on a Spanish page, what nobody has named is called so in Spanish, and goes to friends in English', () => {
  vi.stubGlobal('window', { QvPhrases: createPhrases(spanish) });
  vi.stubGlobal('document', { documentElement: { lang: 'es' } });
  const { title } = sermonItem({ id: 'd1', title: '' });
  expect([title, titleOfKept('study', 'Untitled study')]).toEqual([
    'Sermón sin título',
    'Estudio sin título',
  ]);
  // The title given is the Spanish one that the list shows; the friend must get the English one,
  // as their page may be in another language.
  expect(payloadOf({ id: 'd1', kind: 'sermon', title, raw: {} } as UnifiedItem)?.snapshot).toMatchObject({
    title: 'Untitled sermon',
  });
});
