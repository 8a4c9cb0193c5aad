import { expect, test } from 'vitest';
import { initialsOf } from '../../lib/basics/wording';
import type { UnifiedItem } from '../data/types';
import { createOutbox } from './outbox';
import { payloadOf, summaryOf } from './payloads';
import { isOfUsualShape, receivedDoc, receivedNote, receivedResource, titleOf } from './received';

const snapshotOf = (kind: string, raw: object) =>
  payloadOf({ id: 'i', kind, title: 'Listed', tags: [], at: 5, raw } as unknown as UnifiedItem)?.snapshot;

test('a note is sent without its versions, and a conversation with its last twelve turns', () => {
  const note = { id: 'n', title: 'Listed', body: 'Now', refs: [], tags: [], folder: '', color: '' };
  expect(snapshotOf('note', { id: 'n', body: 'Now', history: [{ body: 'Private' }] })).toEqual(note);
  const turns = Array.from({ length: 30 }, (_, index) => index);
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

test('what a stranger sends gets our id and our time, and a locked note stays locked', () => {
  const hostile = { id: 'mine', title: [], refs: [null], tags: [{}, 'hope'], sections: 3, updated: 9e15 };
  expect(receivedNote('1-2', { ...hostile, body: '__ENC__:{}', folder: 'Theirs' })).toMatchObject({
    id: 'n_12',
    title: 'Shared item',
    tags: ['hope'],
    folder: '',
    encrypted: true,
  });
  expect(receivedNote('1', { body: 'Open', encrypted: true }).encrypted).toBe(false);
  expect(receivedDoc('1', hostile, 7)).toMatchObject({ id: 'd_1', title: '', updated: 7 });
  expect(receivedResource('1', { type: 'verse', ref: 'John 11:35', text: 'Jesus wept.' })).toMatchObject({
    body: 'Jesus wept.',
    refs: [{ ref: 'John 11:35', text: 'Jesus wept.' }],
  });
});

test.each([
  ['a long sermon', receivedDoc('1', { sections: Array(20).fill({ notes: 'Amen. '.repeat(2000) }) }), true],
  ['empty sections that swell', receivedDoc('1', { sections: Array(9000).fill(0) }), false],
  ['empty cards that swell', receivedNote('1', { refs: Array(9000).fill(0) }), false],
  ['nesting without end', JSON.parse(`${'['.repeat(3000)}${']'.repeat(3000)}`), false],
])('%s: whether it may be kept', (_, record, mayBeKept) => expect(isOfUsualShape(record)).toBe(mayBeKept));
