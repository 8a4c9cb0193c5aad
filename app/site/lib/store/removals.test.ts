/*
 * Puts sample lists, plans and marks through one shared merge check, then follows marks through
 * their life. `withChange` turns a store's records before and after a change into marks,
 * `mergeMarks` joins and trims them, and `removedAt` tells whether a record is hidden by one.
 * Times are built around a single reading of the clock, because marks expire by age.
 */
import { expect, test } from 'vitest';
import { checkMerge } from '../../../../tools/testing/merge';
import { latest } from './latest';
import { asMarks, type Marks, mergeMarks, removedAt, withChange } from './removals';
import { pinsForm, plansForm } from './test-stores';

const now = Date.now();
const day = 24 * 60 * 60 * 1000;

checkMerge('a list', pinsForm, {
  one: [{ id: 'x', text: 'X', ts: 1 }],
  changed: [
    { id: 'x', text: 'later', ts: 2 },
    { id: 'y', text: 'Y', ts: 2 },
  ],
  'changed at the same time': [{ id: 'x', text: 'as late', ts: 2 }],
});

checkMerge('things without a time', plansForm, {
  home: { open: 'year', days: { year: { 1: true } }, folders: ['Psalms', 'Acts'] },
  office: { open: null, days: { year: { 2: true }, month: { 1: true } }, folders: ['psalms'] },
});

// Times a few milliseconds apart make the winner differ from pair to pair. For `pins/x`, a removal
// at `now + 2` of version 3 joined with one at `now + 1` of version 4 gives `now + 2` and version
// 4.
checkMerge<Marks>(
  'marks',
  { empty: {}, merge: mergeMarks, ids: Object.keys },
  {
    removed: { 'pins/x': { at: now }, 'pins/y': { at: now } },
    'given back': { 'pins/x': { at: now + 1, back: true }, 'pins/y': { at: now, back: true } },
    'removed in an early version': { 'pins/x': { at: now + 2, of: 3 }, 'pins/y': { at: now + 1, of: 5 } },
    'removed with what others had written': {
      'pins/x': { at: now + 3, of: 3, seen: { home: 1, away: 2 } },
      'pins/y': { at: now - 1, of: 4, seen: { home: 2 } },
    },
    'removed in a later version': { 'pins/x': { at: now + 1, of: 4 }, 'pins/y': { at: now + 2, of: 4 } },
  },
);

// Both versions have time 1, so content alone must decide, whatever the order of arguments;
// otherwise two devices would each keep another version.
test('of two versions as old, the same one stays where they differ only deep inside', () => {
  const one = { refs: [{ text: 'a', verse: 1 }] };
  const other = { refs: [{ verse: 1, text: 'b' }] };
  expect([latest(one, other, () => 1), latest(other, one, () => 1)]).toEqual([other, other]);
});

const found = (changedAt: number | undefined) => ({ record: {}, changedAt });
const withX = (changedAt?: number) => new Map([['x', found(changedAt)]]);
/**
 * A function, since each call must give a new object: `withChange` skips a record that is the same
 * object before and after.
 */
const filledX = () => new Map([['x', { record: { writers: { home: 1, away: 1 } }, changedAt: undefined }]]);
const none = new Map();
const ahead = now + day;

// Where the latest known time is `ahead`, the new mark gets `ahead + 1`, as the clock's own time
// would be too early to win. In the last row, the mark given back also inherits `of` and `seen`
// from the removal it is joined with.
test.each<[string, Marks, Parameters<typeof withChange>[2], Marks]>([
  ['what is merely missing gets no mark', {}, { before: withX(1), after: none, removed: [] }, {}],
  ['a new record needs none', {}, { before: none, after: withX(1), removed: [] }, {}],
  [
    'a removal is later than its record, by whatever clock',
    {},
    { before: withX(ahead), after: none, removed: ['x'] },
    { 'pins/x': { at: ahead + 1, of: ahead } },
  ],
  [
    'a removed record that is written again is back',
    { 'pins/x': { at: ahead } },
    { before: none, after: withX(1), removed: [] },
    { 'pins/x': { at: ahead + 1, back: true } },
  ],
  [
    'a thing without a time outlasts removals that aren’t known here',
    {},
    { before: none, after: withX(), removed: [] },
    { 'pins/x': { at: expect.any(Number), back: true } },
  ],
  [
    'a thing without a time is back with the next change, where its removal hadn’t seen all of it',
    { 'pins/x': { at: ahead, of: 0, seen: { home: 1 } } },
    { before: filledX(), after: filledX(), removed: [] },
    { 'pins/x': { at: ahead + 1, back: true, of: 0, seen: { home: 1 } } },
  ],
])('%s', (_, marks, change, expected) => {
  expect(withChange(marks, 'pins', change)).toEqual(expected);
});

test('a mark hides its own store’s record, unless that changed afterwards', () => {
  const marks = { 'pins/x': { at: 5 } };
  // A record without a time counts as changed at 0, so the mark at 5 hides it.
  expect([4, 5, 6, undefined].map((time) => removedAt(marks, 'pins', 'x', found(time)))).toEqual([
    5,
    5,
    undefined,
    5,
  ]);
  expect(removedAt(marks, 'plans', 'x', found(1))).toBeUndefined();
});

test('a removal hides the versions that it knew, and no other', () => {
  const marks = { 'pins/x': { at: 50, of: 5 } };
  // `of` decides, not `at`: a change at 6 shows although the removal came at 50.
  expect([5, 6].map((time) => removedAt(marks, 'pins', 'x', found(time)))).toEqual([50, undefined]);
});

test('marks last 400 days, and broken ones not at all', () => {
  const marks = asMarks({
    young: { at: now - 400 * day },
    old: { at: now - 401 * day },
    broken: { at: 'x' },
    no: null,
  });
  // Passing `now` keeps the limit exact: at 400 days a mark stays.
  expect(Object.keys(mergeMarks(marks, {}, now))).toEqual(['young']);
});

test('thousands of new marks push out the oldest of their own family, and no others', () => {
  // Each of these ranks first in its family, `notebook` or `shelf`, while the flood fills
  // `shelf/col_new`. Ranks are served before age, so both outlast newer marks.
  const old = { 'notebook/n1': { at: now - day }, 'shelf/col_old': { at: now - day } };
  const filed = Array.from({ length: 12_000 }, (_, n) => [`shelf/col_new/${n}`, { at: now - n, back: true }]);
  const flood: Marks = Object.fromEntries(filed);
  const marks = mergeMarks(old, flood, now);
  expect(marks).toMatchObject({ ...old, 'shelf/col_new/5999': { back: true } });
  expect(marks).not.toHaveProperty('shelf/col_new/11999');
  expect(JSON.stringify(marks).length).toBeLessThanOrEqual(480_000);
  // Trimming must settle: a device that still holds the whole flood arrives at the same marks
  // again.
  expect(mergeMarks(flood, marks, now)).toEqual(marks);
});
