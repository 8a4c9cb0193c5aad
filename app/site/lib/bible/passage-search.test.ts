/*
 * Checks that a search finds records by the passages they cite as well as by their words, whether
 * the references come from the last callback or stand in the text itself. Results are compared in
 * order, so the list's own order must survive.
 */
import { expect, test } from 'vitest';
import { asSearched } from '../basics/searched';
import { searchWithPassages } from './passage-search';

const refs = [
  'Luke 15:11-32',
  'Luke 15',
  'Romans 5:8; Luke 15:20',
  'Luke 15:2',
  'Luke 1:20',
  'John 15:20',
  '',
];

// The numbers are places in `refs`. A range finds whatever shares a verse with it: 15:2-11 meets
// 15:11-32 in verse 11, but misses 15:20.
test.each([
  ['lk 15:20', [0, 1, 2]],
  ['Luke 15', [0, 1, 2, 3]],
  ['Luke 15:2-11', [0, 1, 3]],
  ['Luke 15:33-40', [1]],
  ['Luke', []],
  ['15:20', []],
  ['words', [0, 1, 2, 3, 4, 5, 6]],
])('a search for "%s" among what is about passages', (query, places) => {
  const found = searchWithPassages(
    refs.map((ref) => ({ ref })),
    query,
    () => 'words',
    ({ ref }) => [ref],
  );
  expect(found).toEqual(places.map((place) => ({ ref: refs[place] })));
});

test.each([
  ['Ephesians 4:32', 'Eph 4:32 and a letter to write'],
  ['phillipians 4:6', 'Anna: phil 4:6-7'],
  ['psalm 23 verse 1', 'Sang Psalm 23 with the children'],
  ['lk 10:25', 'for Sunday (Luke 10:25-37)'],
  ['1 Corinthians 13:4', 'first the kettle, then 1 cor 13'],
])('a search for "%s" finds a text that cites it otherwise', (query, text) => {
  // The second text has "Luke" and "10:25", but not together, so no query may find it.
  const texts = [{ text }, { text: 'Luke 11:25, at 10:25, and 4 plates' }];
  expect(
    searchWithPassages(
      texts,
      query,
      (one) => asSearched(one.text),
      () => [],
    ),
  ).toEqual([{ text }]);
});

test('who looks for love also finds the passages that say "charity", and no note on a gift to one', () => {
  const kept = [
    { ref: '1 Corinthians 13:13', text: 'the greatest of these is charity' },
    { ref: '', text: 'the shop of the charity' },
    { ref: '1 John 4:8', text: 'God is love' },
    { ref: 'Ruth 1:16', text: 'whither thou goest' },
  ];
  const found = (query: string) =>
    searchWithPassages(
      kept,
      query,
      ({ text }) => text,
      ({ ref }) => [ref],
    ).map(({ ref }) => ref);
  expect(found('Love')).toEqual(['1 Corinthians 13:13', '1 John 4:8']);
  // Quotes hold the search to the word itself, which drops the verse with "charity".
  expect(found('"love"')).toEqual(['1 John 4:8']);
});
