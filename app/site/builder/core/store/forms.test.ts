/*
 * Checks how two copies of stored documents or snapshots become one. Both forms go through
 * checkMerge with named sample states; the tests beside it fix single results: ids for documents
 * that lack one, names against automatic snapshots, and the two limits that trimmed keeps.
 */
import { expect, test } from 'vitest';
import { checkMerge } from '../../../../../tools/testing/merge';
import type { Snapshot } from '../types';
import { docsForm } from './docs-form';
import { MAX_SIZE, snapshotsForm, trimmed } from './snapshots-form';

const doc = (id: string, updated: number, title = '') => ({ id, updated, title });

checkMerge('documents', docsForm, {
  first: [doc('a', 1), doc('b', 2)],
  'written on': [doc('a', 5, 'here'), doc('c', 2)],
  'written on at the same time': [doc('a', 5, 'there')],
  'without a time': [{ id: 'a' }],
});

test('a document without an id gets the same one wherever it is read', () => {
  const read = () =>
    docsForm.parse([{ title: 'A' }, { title: 'B' }, { uid: 'old' }, null]).map(({ id }) => id);
  expect(read()).toEqual(read());
  expect(new Set(read()).size).toBe(3);
});

/**
 * The id comes from ts, so equal times on two sides mean the same snapshot.
 */
const snapshot = (ts: number, name = '', size = 0): Snapshot => ({
  id: `s${ts}`,
  ts,
  name,
  auto: !name,
  doc: { title: 'x'.repeat(size) },
});
const times = (list: Snapshot[] = []) => list.map(({ ts }) => ts);

checkMerge('snapshots', snapshotsForm, {
  first: { a: [snapshot(2), snapshot(1)] },
  named: { a: [{ ...snapshot(2, 'v1'), namedAt: 5 }], b: [snapshot(3)] },
  'named again': { a: [{ ...snapshot(2, 'final'), namedAt: 6 }] },
});

test('a name that was given on one device holds on all', () => {
  // Id and ts are equal here, so namedAt decides: 0 for the automatic one, 1 for the named one.
  expect(snapshotsForm.merge({ a: [snapshot(1)] }, { a: [snapshot(1, 'v1')] })).toEqual({
    a: [snapshot(1, 'v1')],
  });
});

test('the newest twenty automatic snapshots stay, and every named one', () => {
  const fifteen = (from: number) => Array.from({ length: 15 }, (_, index) => snapshot(from + index));
  // Thirty automatic ones meet, 10 to 39: 20 to 39 stay, and the named 1 isn't counted.
  const { a } = snapshotsForm.merge({ a: [...fifteen(10), snapshot(1, 'v1')] }, { a: fifteen(25) });
  expect(times(a)).toEqual([...Array.from({ length: 20 }, (_, index) => 39 - index), 1]);
});

test('what is too much for a page goes where a document has the most, and each keeps its last ones', () => {
  // Four automatic ones make 1.2 times the limit. Snapshot 7 goes, having two newer ones in its
  // document, though 4 is older: that is the only one of b.
  const size = MAX_SIZE * 0.3;
  const { a, b } = trimmed({
    a: [snapshot(9, '', size), snapshot(8, '', size), snapshot(7, '', size), snapshot(1, 'v1', size)],
    b: [snapshot(4, '', size)],
  });
  expect([times(a), times(b)]).toEqual([[9, 8, 1], [4]]);
});
