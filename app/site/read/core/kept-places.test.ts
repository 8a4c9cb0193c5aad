/*
 * Checks how pins without a time get an order, and how position bookmarks of one place merge. The
 * pins are parsed, joined by a new one through withPinned and parsed again, so the numbers from
 * the first parse must hold in the second.
 */
import { expect, test } from 'vitest';
import { checkMerge } from '../../../../tools/testing/merge';
import { bookmarksStore, pinsStore, withPinned } from './kept-places';

test('pins of before they had a time keep their order, and a new one stands above them', () => {
  // The two entries that name no chapter drop out before the rest are numbered, so the three pins
  // left get the times 3, 2 and 1 from their place in the list. Numbering from the end keeps the
  // first on top once they are sorted, newest first.
  const pins = pinsStore.parse([
    null,
    { c: 3 },
    { bid: 'JHN', c: 3 },
    { bid: 'ACT', c: 2 },
    { bid: 'RUT', c: 1 },
  ]);
  const chapters = (list: typeof pins) => list.map(({ bid }) => bid);
  expect(chapters(pins)).toEqual(['JHN', 'ACT', 'RUT']);
  expect(chapters(pinsStore.parse(withPinned(pins, { bid: 'GEN', c: 1 })))).toEqual([
    'GEN',
    'JHN',
    'ACT',
    'RUT',
  ]);
});

/**
 * The same number serves as scroll position and as time, so a merged bookmark shows which record
 * it came from.
 */
const stopped = (id: string, v: number | null, at: number) => ({
  id,
  bid: 'RUT',
  c: 3,
  v,
  scrollPct: at,
  at,
});

// Records a, c and d share the place "RUT.3." and differ in id, so they compete for one entry,
// while b has verse 4 and stays beside them. a and d also tie at time 5, which the order of
// merging mustn't decide.
checkMerge('position bookmarks', bookmarksStore, {
  two: [stopped('a', null, 5), stopped('b', 4, 4)],
  'the same place, later': [stopped('c', null, 7)],
  'the same place at that moment': [stopped('d', null, 5)],
});
