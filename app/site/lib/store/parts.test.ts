/*
 * Checks how records are spread over parts, which of them leave the recent ones, and when a part
 * needs writing again. Small notes stand in for a store's records: their length drives the size
 * limits, and their `ts` the order of age. The limits come from the sizes module, so the cases
 * move with them.
 */
import { expect, test } from 'vitest';
import {
  type ById,
  lastingIn,
  lastingList,
  outdatedParts,
  partOf,
  recordsOf,
  sameRecords,
  tooMany,
} from './parts';
import { LEAST_RECENT, LONGEST_RECENT, MOST_RECENT } from './sizes';

interface Note {
  id: string;
  text: string;
  ts: number;
}

const note = (id: string, ts = 1, length = 1): Note => ({ id, text: 'x'.repeat(length), ts });
const byId = (...notes: Note[]): ById => new Map(notes.map((each) => [each.id, each]));
const changedAt = (record: unknown) => (record as Note).ts;

test('a record’s part never changes, or devices would look for it in two', () => {
  // The numbers are written out, so that another hash or count of parts fails here. Different ids
  // may share a part, as two do in 18.
  expect(['n_1', 'n_2', 'd_k3x9_mfz1', ''].map((id) => partOf('notebook', id))).toEqual([
    'notebook~17',
    'notebook~18',
    'notebook~16',
    'notebook~18',
  ]);
  const parts = Array.from({ length: 3100 }, (_, index) => partOf('notebook', `n_${index}`));
  const sizes = [...new Set(parts)].map((name) => parts.filter((other) => other === name).length);
  expect(sizes).toHaveLength(31);
  expect(Math.max(...sizes)).toBeLessThan(200);
});

test('the oldest records leave where all are too many, and the newest stays unless it is too long by itself', () => {
  const tenth = MOST_RECENT / 10;
  // Sizes are counted as JSON, so ten texts of a tenth each come to more than the limit.
  const notes = Array.from({ length: 10 }, (_, index) => note(`n${index}`, index, tenth));
  expect(tooMany(byId(...notes.slice(1)), changedAt)).toEqual([]);
  const leaving = tooMany(byId(...notes), changedAt);
  expect(leaving).toEqual(notes.slice(0, leaving.length).map(({ id }) => id));
  expect((10 - leaving.length) * tenth).toBeLessThanOrEqual(LEAST_RECENT);
  const leavingBeside = (length: number) =>
    tooMany(byId(note('old', 1), note('newest', 2, length)), changedAt);
  expect(leavingBeside(2 * MOST_RECENT)).toEqual(['old']);
  // The JSON around the text takes it past the limit; a record of exactly that length would stay.
  expect(leavingBeside(LONGEST_RECENT)).toEqual(['old', 'newest']);
});

test('a part is written anew for what has changed, moves in or is gone, and only then', () => {
  const [a, b, c] = [note('a'), note('b'), note('c')];
  // This needs `a` and `b` in different parts: under one name, the second would replace the first.
  const parts = new Map([a, b].map((each) => [partOf('t', each.id), byId(each)]));
  const outdated = (whole: ById, moving: string[] = []) =>
    Object.fromEntries(
      [...outdatedParts('t', parts, whole, moving)].map(([name, records]) => [name, [...records.values()]]),
    );
  // `c` is in no part and isn't moving, so it calls for no writing.
  expect(outdated(byId({ ...a }, b, c))).toEqual({});
  expect(outdated(byId(a, b, c), ['c'])).toEqual({ [partOf('t', 'c')]: [c] });
  expect(outdated(byId(a, note('b', 2)))).toEqual({ [partOf('t', 'b')]: [note('b', 2)] });
  // The emptied part is still returned, or the stored one would keep `b`.
  expect(outdated(byId(a))).toEqual({ [partOf('t', 'b')]: [] });
});

test('the records of a member are found, and put in their place', () => {
  const lasting = lastingIn<{ name: string; notes: Note[] }, 'notes'>(
    'notes',
    lastingList<Note>(({ id }) => id, changedAt),
  );
  const value = { name: 'book', notes: [note('a'), note('b')] };
  expect(sameRecords(recordsOf(lasting, value), byId(note('b'), note('a')))).toBe(true);
  expect(lasting.with(value, byId(note('c')))).toEqual({ name: 'book', notes: [note('c')] });
});
