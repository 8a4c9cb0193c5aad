/*
 * Checks how a saved record stays one record through filling in, merging, deletion and damaged
 * storage. The cases share one search, grace, in a short, a filled-in and a deleted state, all of
 * which have the same id. Times are small numbers, so that each expected result can be worked out
 * by hand.
 */
import { afterAll, expect, test, vi } from 'vitest';
import { checkMerge } from '../../../../tools/testing/merge';
import { isUsersOwn, normalizeSaved, type SavedRecord, savedId, savedStore, withSearch } from './saved-items';

const grace = { q: 'grace', cat: 'all', at: 10 };
const filledIn = normalizeSaved(grace);
const deleted = { ...filledIn, deleted: true, updated: 50 };

// A merge drops deletions that are 90 days old by Date.now(); at 100, the one made at 50 is still
// recent.
vi.setSystemTime(100);
afterAll(() => vi.useRealTimers());

checkMerge<SavedRecord[]>('saved searches', savedStore, {
  plain: [{ q: 'faith', cat: 'doctrine', at: 20 }, grace],
  filledIn: [filledIn],
  deleted: [deleted, normalizeSaved({ n: 'HOLY SPIRIT', at: 5 })],
  savedAgain: [{ ...grace, at: 60 }],
});

test('a record is the same one before and after the library has filled it in', () => {
  expect(filledIn).toMatchObject({ type: 'search', created: 10, updated: 10, tags: [], deleted: false });
  // A filled-in record counts as half a unit later in a merge, so 10.5 beats 10 from either side.
  for (const short of [grace, { ...grace, id: filledIn.id }]) {
    expect(savedStore.merge([short], [filledIn])).toEqual([filledIn]);
    expect(savedStore.merge([filledIn], [short])).toEqual([filledIn]);
  }
  expect(savedId({ n: "LORD'S SUPPER (THE)" })).toBe('topic_lord-s-supper-the');
});

test('a text is saved once, unless it has been deleted', () => {
  const list = [grace];
  expect(withSearch(list, { q: 'grace', cat: 'sins' })).toBe(list);
  // The clock, at 30, is behind the deletion at 50, so the new search is dated 51 and prevails
  // over the deletion's 50.5.
  const again = withSearch([deleted], { q: 'grace', cat: 'all' }, 30);
  expect(savedStore.merge(again, [deleted])).toEqual([{ ...grace, at: 51 }]);
});

test('a question that Biblical History has noted by itself is not yet saved, and a friend’s answer to it is kept', () => {
  const noted = normalizeSaved({ type: 'search', mode: 'history', q: 'Nicaea?' });
  const received = { ...noted, id: 'theirs', sharedKey: 'history|Nicaea?' };
  expect([noted, received].map(isUsersOwn)).toEqual([false, true]);
  // Neither record blocks the search, and as mode and category are part of the id, it replaces
  // neither.
  expect(withSearch([noted, received], { q: 'Nicaea?', cat: 'all' }, 30)).toHaveLength(3);
});

test('a record that was given another text is not saved over', () => {
  // The record still has the id made from grace, so the new search gets that id with the suffix
  // _u, which is 30 in base 36.
  const list = withSearch([{ ...filledIn, q: 'mercy' }], { q: 'grace', cat: 'all' }, 30);
  expect(savedStore.merge(list, []).map(({ q }) => q)).toEqual(['grace', 'mercy']);
});

test('of a damaged list, what is sound stays', () => {
  expect(savedStore.parse([null, 'grace', { q: { a: 1 }, cat: null, at: 'now', turns: [] }])).toEqual([
    { cat: null, turns: [] },
  ]);
});
