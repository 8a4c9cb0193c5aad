/*
 * Checks messages from their making to their leaving: drafts and changed fields, the merge of two
 * devices, listing, search and figures, and the texts that are copied or exported. Most records go
 * through `messagesStore.parse`, so they name only what matters and get the rest by default. The
 * four in `messages` are shared by the tests of listing, figures and export, whose expected values
 * all hang on their days, flags and tags.
 */
import { expect, test, vi } from 'vitest';
import { checkMerge } from '../../../../tools/testing/merge';
import { createPhrases } from '../../shared/i18n/core/phrases';
import spanish from '../../shared/locales/es-phrases.json';
import { asMarkup, asNote } from './copied-message';
import { asPlainText, asResource, type ListOptions, listed, matching, statsOf } from './message-lists';
import { type Message, mergeMessages, messagesStore, newMessage, withFields } from './messages';

// Imports have run by now, so these reach only code that reads them when it is called.
vi.stubGlobal('HAS_WEBSITE', true);
vi.stubGlobal('WEBSITE_URL', 'https://quorvel.example');

const stored = (...messages: object[]) => messagesStore.parse({ messages });
/**
 * Months count from zero, so 2 is March. Noon in local time keeps each record well within its
 * calendar day.
 */
const at = (day: number) => new Date(2026, 2, day, 12).getTime();
const ids = (messages: Message[]) => messages.map(({ id }) => id).join(' ');

const starred = stored({ id: 'a', body: 'First', starred: true, updatedAt: 10 });
const edited = stored({ id: 'a', body: 'Second', updatedAt: 20 });

// The rival has the same time as the edit, 20, so time alone can't decide between them.
checkMerge('messages', messagesStore, {
  starred,
  edited,
  'of the same age': stored({ id: 'a', body: 'Rival', pinned: true, updatedAt: 20 }),
  another: stored({ id: 'b', updatedAt: 20 }),
});

test('a star that one device gave outlasts an edit on another', () => {
  // The star is of time 10 and the text of time 20. Flags are gathered from both sides before the
  // later version is chosen, so neither is lost.
  expect(mergeMessages(starred, edited).messages).toMatchObject([{ body: 'Second', starred: true }]);
});

// Blank title and body trim to nothing and give null. A made title stops at 80 characters and
// drops the list sign, which the body keeps. Tags are trimmed and put in lower case, but doubles
// stay. A long reference must come through uncut.
test.each([
  [{ title: ' ', body: '\n' }, null],
  [{ body: ` ${'x'.repeat(100)}` }, { title: 'x'.repeat(80), body: 'x'.repeat(100), category: 'note' }],
  [{ body: '- He calls his sheep' }, { title: 'He calls his sheep', body: '- He calls his sheep' }],
  [
    { title: 'T', category: 'poem', tags: [' Hope ', '', 'HOPE'] },
    { category: 'note', tags: ['hope', 'hope'] },
  ],
  [
    { title: 'T', verseRefs: ['John 3:16', { ref: 'John 11:35', text: 'Jesus wept.' }] },
    { verseRefs: [{ ref: 'John 3:16', text: '' }, { text: 'Jesus wept.' }] },
  ],
  [
    { title: 'T', verseRefs: [`Psalms 119:${'11, '.repeat(50)}105`] },
    { verseRefs: [{ ref: `Psalms 119:${'11, '.repeat(50)}105` }] },
  ],
])('a message is made of %j', (draft, message) => {
  // Wrapped in an object, so that null can be compared in the same way as a message.
  expect({ message: newMessage(draft) }).toMatchObject({ message });
});

test('a change keeps what it does not name, and a category in place of an unknown one', () => {
  const message = newMessage({ title: 'T', body: 'B', category: 'prayer', tags: ['a'], linkedStudyId: 's' });
  expect(withFields(message as Message, { title: '', category: 'poem' })).toEqual({ ...message, title: '' });
});

// The old title is compared with what the old body would have made, first from its first line,
// then from the whole text. Whichever fits makes the new one. An emptied body makes an empty
// title, so the old one stays.
test.each([
  [
    'a heading made of the first line follows it',
    'Seed for Lent',
    'Seed for Easter\n- the jar',
    'Seed for Easter',
  ],
  [
    'so does one made of the whole text',
    'Seed for Lent\n- the jar',
    'Seed for Easter\n- the jar',
    'Seed for Easter\n- the jar',
  ],
  ['one that was typed stays', 'The well', 'Seed for Easter', 'The well'],
  ['a message whose text is taken away keeps its heading', 'Seed for Lent', '', 'Seed for Lent'],
])('%s', (_, title, body, expected) => {
  const message = newMessage({ title, body: 'Seed for Lent\n- the jar' }) as Message;
  expect(withFields(message, { body }).title).toBe(expected);
  // A title equal to the present one counts as not typed, so it still follows the text.
  expect(withFields(message, { title, body }).title, 'also where the dialog gives it').toBe(expected);
  expect(withFields(message, { title: 'Typed', body }).title).toBe('Typed');
});

/**
 * "pin" has the lowest `updatedAt` and yet is expected first, so its place can only come from
 * being pinned.
 */
const { messages } = stored(
  {
    id: 'new',
    body: 'Grace abounds',
    verseRefs: ['Romans 5:20'],
    tags: ['sin', 'sin'],
    createdAt: at(9),
    updatedAt: 9,
  },
  {
    id: 'star',
    title: 'Grace',
    starred: true,
    tags: ['faith'],
    category: 'prayer',
    createdAt: at(8),
    updatedAt: 2,
  },
  { id: 'pin', pinned: true, tags: ['faith'], linkedStudyId: 's', createdAt: at(7), updatedAt: 1 },
  { id: 'old', archived: true, createdAt: at(6), updatedAt: 5 },
);

// A query of blanks counts as none. "grace  romans" needs both words, one from the body and one
// from a reference, which leaves only "new".
test.each<[ListOptions, string, string]>([
  [{}, '', 'pin star new'],
  [{ archived: true }, ' ', 'pin star new old'],
  [{ archived: 'only' }, '', 'old'],
  [{ tag: ' Faith ' }, '', 'pin star'],
  [{ category: 'prayer', starred: true }, '', 'star'],
  [{ pinned: true, linkedStudyId: 's' }, '', 'pin'],
  [{}, 'GRACE', 'star new'],
  [{}, 'grace  romans', 'new'],
  [{}, 'fait', 'pin star'],
])('%j and "%s" list %s', (options, query, found) => {
  expect(ids(matching(listed(messages, options), query))).toBe(found);
});

// Accents, the form of the apostrophe and British spelling make no difference, and a quoted phrase
// is found across the colon.
test.each(["God's mercy", 'senor', 'αγαπη', 'Saviour', '"mercy senor" god'])(
  'a message is found by "%s", however it is written there',
  (typed) => {
    const { messages: found } = stored({ id: 'a', body: 'God’s great mercy: Señor, ἀγάπη, Savior' });
    expect(ids(matching(found, typed))).toBe('a');
  },
);

// Slips of spelling, a verse within a cited range and words in another order are forgiven. The
// second message shows that the search doesn't simply let everything through.
test.each(['marmelade', 'harow', 'Lk 10:30', 'harrow marmalade'])(
  'a message is found by "%s", though it stands there otherwise',
  (typed) => {
    const marmalade = { id: 'a', title: 'Marmalade', body: 'Old Harrow', verseRefs: ['Luke 10:25-37'] };
    const { messages: found } = stored(marmalade, { id: 'b', body: 'The road to Jericho' });
    expect(ids(matching(found, typed))).toBe('a');
  },
);

// Messages of days 7, 8 and 9 make a streak of 3 on day 10; that of day 6 is archived and adds
// nothing. On day 11 the last one is two days old, and the streak is 0.
test('the figures leave out what is archived, and the streak may end yesterday', () => {
  expect(statsOf(messages, at(10))).toMatchObject({
    total: 3,
    byCategory: { note: 2, prayer: 1, revelation: 0 },
    topTags: ['faith', 'sin'],
    streakDays: 3,
    starredCount: 1,
    pinnedCount: 1,
  });
  expect(statsOf(messages, at(11)).streakDays).toBe(0);
});

test('messages are exported one below the other, and sent with their verses', () => {
  const [first, second] = messages as [Message, Message];
  // Formatted as the export does it, so the expectation holds in any locale.
  const date = (day: number) => new Date(at(day)).toLocaleDateString();
  expect(asPlainText([first, second])).toBe(
    `# Untitled\nCategory: note\nVerses: Romans 5:20\nTags: sin, sin\n\nGrace abounds\n\n— ${date(9)}` +
      `\n\n---\n\n# Grace\nCategory: prayer\nTags: faith\n\n\n— ${date(8)}`,
  );
  expect(asResource(first)).toMatchObject({ title: 'Message', text: 'Grace abounds\n\nRomans 5:20' });
});

test('a copied message names each passage once, and leads back to what it was made from', () => {
  const draft = {
    title: 'Pentecost',
    body: 'The Spirit comes.\nJoel 2:28; Acts 2:4',
    link: '/timeline/#event=e1',
  };
  const message = newMessage({ ...draft, verseRefs: ['Joel 2:28', 'Acts 2:4', 'John 14:26'] });
  if (!message) throw new Error('no message');
  // The body names two of the three passages already, so only John 14:26 is added below it.
  expect(asNote(message)).toBe('## Pentecost\nThe Spirit comes.\nJoel 2:28; Acts 2:4\nJohn 14:26');
  expect(asMarkup(message)).toMatch(/^<h2><a [^>]*href="[^"]*\/timeline\/#event=e1">Pentecost<\/a><\/h2>/);
  // A heading with which the text begins anyway isn't written twice, with or without list signs.
  for (const body of ['Grace abounds. So let us sing.', '- Grace abounds\n- So let us sing']) {
    const jotted = newMessage({ title: 'Grace abounds', body });
    expect(jotted && asNote(jotted)).toBe(body);
  }
});

test('on a Spanish page, a message is copied and exported with Spanish references', () => {
  vi.stubGlobal('window', { QvPhrases: createPhrases(spanish) });
  const message = newMessage({ title: 'Gozo', body: 'Cantad', verseRefs: ['Acts 2:4'] }) as Message;
  expect(asNote(message)).toBe('## Gozo\nCantad\nHechos 2:4');
  expect(asPlainText([message])).toContain('Categoría: nota\nVersículos: Hechos 2:4');
  // The tests below expect English references again.
  vi.stubGlobal('window', undefined);
});

// Only the numbered lines that end in their reference become a quotation. A list item keeps its
// sign though it cites a verse, and "Ruth" without a chapter is no citation.
test('a verse that was pasted into a message is copied as a quotation, too', () => {
  const body = 'See\n1.\u00a0The LORD\n2.\u00a0He  — Psalms 23:1-2\n- He  — Psalms 23:2\nAmen  — Ruth';
  const message = newMessage({ title: 'See', body });
  const quotation = '> 1.\u00a0The LORD\n> 2.\u00a0He  — Psalms 23:1-2';
  expect(message && asNote(message)).toBe(`See\n${quotation}\n- He  — Psalms 23:2\nAmen  — Ruth`);
  expect(message && asMarkup(message)).toContain(
    'data-ref="Psalms 23:1-2">Psalms 23:1-2 — The LORD [2] He</p>',
  );
});

test.each([
  ['Luke 15:1-4', ['1.\u00a0', '2.\u00a0', '3.\u00a0', '4.\u00a0']],
  ['Luke 15:31-16:2', ['15:31. ', '32.\u00a0', '16:1. ', '2.\u00a0']],
  ['Luke 15:1-2; Acts 2:1-2', ['Luke 15:1. ', '2.\u00a0', 'Acts 2:1. ', '2.\u00a0']],
])('%s, longer than what the bank keeps beside a message, is copied whole', (ref, numbers) => {
  // Each line has at least 197 characters, so four exceed the 500 that `VERSE_LENGTH` leaves
  // beside the body. The quotation therefore has to be taken from the body.
  const text = numbers.map((number) => number + 'and he said, '.repeat(15).trimEnd()).join('\n');
  const message = newMessage({ title: ref, body: `${text}\n5. For me`, verseRefs: [{ ref, text }] });
  const quotation = text.replace(/^/gm, '> ');
  expect(message && asNote(message)).toBe(`${quotation}  — ${ref}\n5. For me`);
});

// Words added on a new line leave the quotation whole. Added on the same line they make it
// ordinary text, with heading and reference written apart.
test('a verse that was saved as a message is copied as a quotation, also with what was written below it', () => {
  const draft = { title: 'John 11:35', verseRefs: [{ ref: 'John 11:35', text: 'Jesus wept.' }] };
  const notes = ['Jesus wept.', 'Jesus wept.\nFor me', 'Jesus wept. For me'].map((body) => {
    const message = newMessage({ ...draft, body });
    return message && asNote(message);
  });
  const quotation = '> Jesus wept.  — John 11:35';
  expect(notes).toEqual([quotation, `${quotation}\nFor me`, '## John 11:35\nJesus wept. For me\nJohn 11:35']);
});
