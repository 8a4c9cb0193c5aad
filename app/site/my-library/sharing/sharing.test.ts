import { expect, test, vi } from 'vitest';
import { docText } from '../../builder/core/contents';
import { initialsOf } from '../../lib/basics/wording';
import type { UnifiedItem } from '../data/types';
import { createOutbox } from './outbox';
import { payloadOf, summaryOf } from './payloads';
import { isOfUsualShape, receivedDoc, receivedNote, receivedResource, titleOf } from './received';

vi.stubGlobal('WEBSITE_URL', 'https://quorvel.example');

const snapshotOf = (kind: string, raw: object) =>
  payloadOf({ id: 'i', kind, title: 'Listed', tags: [], at: 5, raw } as unknown as UnifiedItem)?.snapshot;

test('a note is sent without its versions, and a conversation with its last twelve turns', () => {
  const note = { id: 'n', title: 'Listed', body: 'Now', refs: [], tags: [], folder: '', color: '' };
  expect(snapshotOf('note', { id: 'n', body: 'Now', history: [{ body: 'Private' }] })).toEqual(note);
  const turns = Array.from({ length: 30 }, (_, index) => ({ id: `t${index}` }));
  expect(snapshotOf('chat', { turns, title: 'First', customTitle: 'Own' })).toMatchObject({
    title: 'Own',
    turns: turns.slice(18),
    createdAt: 5,
  });
  expect(snapshotOf('passage_guide', {})).not.toHaveProperty('turns');
});

test('the summary names three titles', () => {
  expect(summaryOf([...'ABCD'].map((title) => ({ title })))).toBe('Sharing 4 items: A, B, C and 1 more');
});

test.each([
  [' a  friend of mine', 'AF'],
  ['', '?'],
])('the initials of %j', (name, initials) => expect(initialsOf(name)).toBe(initials));

test('a second try sends only what failed, and a later share sends all again', async () => {
  const sent: string[] = [];
  let refused = 'orpah';
  const send = createOutbox(async (friend) => {
    sent.push(friend);
    return { error: friend === refused ? { message: '' } : null };
  });
  const share = () => send([{ docType: 'builder_doc', snapshot: {} }], ['ruth', 'orpah']);
  await expect(share()).rejects.toThrow('share_failed');
  refused = '';
  await share();
  await share();
  expect(sent).toEqual(['ruth', 'orpah', 'orpah', 'ruth', 'orpah']);
});

test.each([
  [{ title: { toString: 1 }, word: 'agape' }, 'agape'],
  [{ number: 26 }, '26'],
  [null, 'notebook_note'],
])('the share %j is called %s', (doc_snapshot, title) => {
  expect(titleOf({ doc_snapshot, doc_type: 'notebook_note' })).toBe(title);
});

const giftOf = (id: string, message: string | null = null) => ({ id, sender_name: 'Ann Lee', message });

test('what a stranger sends gets our id and our time, and a locked note stays locked', () => {
  const hostile = { id: 'mine', title: [], refs: [null], tags: [{}, 'hope'], sections: 3, updated: 9e15 };
  expect(receivedNote(giftOf('1-2'), { ...hostile, body: '__ENC__:{}', folder: 'Theirs' })).toMatchObject({
    id: 'n_12',
    title: 'Shared item',
    body: '__ENC__:{}',
    tags: ['hope'],
    folder: '',
    encrypted: true,
  });
  expect(receivedNote(giftOf('1'), { body: 'Open', encrypted: true }).encrypted).toBe(false);
  expect(receivedDoc(giftOf('1'), hostile, 7)).toMatchObject({ id: 'd_1', title: '', updated: 7 });
});

const event = { title: 'Pentecost', ref: 'Joel 2:28; Acts 2:4', text: 'Three thousand' };
const word = {
  id: 'G26',
  title: 'G26 · ἀγάπη — love',
  text: 'affection',
  meta: { lemma: 'ἀγάπη', lang: 'G' },
};

test.each([
  [{ type: 'verse', title: 'John 11:35', ref: 'John 11:35', text: 'Jesus wept.' }, '', ['Jesus wept.']],
  [{ type: 'event', ...event }, '\n\nThree thousand\n\nJoel 2:28; Acts 2:4', []],
  [{ type: 'word', ...word }, '\n\naffection', [expect.stringContaining('Lemma: ἀγάπη')]],
])('a friend’s %j is a note with its name, and with theirs and their words', (snapshot, says, cards) => {
  const note = receivedResource(giftOf('1', 'For Sunday'), snapshot);
  expect(note).toMatchObject({ title: snapshot.title, body: `From Ann Lee: “For Sunday”${says}` });
  expect(note.refs.map(({ text }) => text)).toEqual(cards);
});

test.each(['standard', 'quickpoints', 'teaching', 'devotional'])(
  'what a friend has written to a sermon stands in it where it is %s',
  (writingStyle) => {
    const doc = receivedDoc(giftOf('1', 'For Sunday'), { title: 'Vine', writingStyle });
    const shown = docText(doc);
    expect(shown).toContain('For Sunday');
  },
);

test.each([
  [
    'a long sermon',
    receivedDoc(giftOf('1'), { sections: Array(20).fill({ notes: 'Amen. '.repeat(2000) }) }),
    true,
  ],
  ['empty sections that swell', receivedDoc(giftOf('1'), { sections: Array(9000).fill(0) }), false],
  ['empty cards that swell', receivedNote(giftOf('1'), { refs: Array(9000).fill(0) }), false],
  ['nesting without end', JSON.parse(`${'['.repeat(3000)}${']'.repeat(3000)}`), false],
])('%s: whether it may be kept', (_, record, mayBeKept) => expect(isOfUsualShape(record)).toBe(mayBeKept));
