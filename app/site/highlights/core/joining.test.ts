/*
 * Checks what becomes of a newly saved mark beside those that already stand: it goes back into a
 * highlight that once covered it, takes up its own pieces, or stands alone. Items get small
 * made-up times, pass through withNarrowed and withJoined, and are read back as people would see
 * them, newest first. The last test merges the result with older copies.
 */
import { expect, test } from 'vitest';
import {
  asLibrary,
  type LibraryItem,
  mergeLibraries,
  visibleItems,
  withNarrowed,
  withoutMarks,
} from './items';
import { withJoined } from './joining';

/**
 * The index serves as id and as time, so a later argument is a newer mark.
 */
const marks = (...items: Partial<LibraryItem>[]) =>
  asLibrary({ items: items.map((item, at) => ({ id: `${at}`, type: 'highlight', at, ...item })) }).items;
const saved = (items: LibraryItem[], ref: string, item: Partial<LibraryItem> = {}) =>
  withJoined(items, marks({ id: 'new', at: 50, ref, ...item })[0] as LibraryItem, 50);
const narrowed = (items: LibraryItem[], ref: string, left: string) =>
  withNarrowed(items, { ref, type: 'highlight' }, left, 20);
const inShort = (items: LibraryItem[]) => visibleItems(items).map(({ id, ref }) => `${id} ${ref}`);

const trials = marks({ ref: 'James 1:2-4', note: 'Joy' });
const middleless = narrowed(trials, 'James 1:2-4', 'James 1:2, 4');
const psalm = narrowed(marks({ ref: 'Salmos 23' }), 'Salmos 23', 'Psalms 23:1-3, 5-6');
const bookmark = { type: 'bookmark' };

// In the second case `whole` is still James 1:2-4 after two narrowings, so verse 3 joins verse 2
// and verse 4 stays out. In the fourth, marks 0 and 1 lie within the new passage, and the newer,
// 1, lives on with the time 50.
test.each([
  ['a verse that was taken off goes back', saved(middleless, 'James 1:3'), ['0 James 1:2-4']],
  [
    'one of two goes back',
    saved(narrowed(middleless, 'James 1:2, 4', 'James 1:2'), 'James 1:3'),
    ['0 James 1:2-3'],
  ],
  ['a chapter is whole again', saved(psalm, 'Psalms 23:4'), ['0 Salmos 23']],
  [
    'a whole takes up its pieces, but for those with a note',
    saved(
      marks(
        { ref: 'James 1:3' },
        { ref: 'James 1:2, 4' },
        { ref: 'James 1:4', note: 'x' },
        { ref: 'James 1:4-5' },
      ),
      'James 1:2-4',
    ),
    ['1 James 1:2-4', '3 James 1:4-5', '2 James 1:4'],
  ],
  [
    'a neighbour is a mark of its own, and so is another colour',
    saved(marks({ ref: 'James 1:2' }, { ref: 'James 1:3', color: 'green' }), 'James 1:3', { color: 'blue' }),
    ['new James 1:3', '0 James 1:2'],
  ],
  [
    'a saved verse stays beside the passage around it',
    saved(marks({ ref: 'James 1:3', ...bookmark }), 'James 1:2-4', bookmark),
    ['new James 1:2-4', '0 James 1:3'],
  ],
])('%s', (_, items, shown) => {
  expect(inShort(items)).toEqual(shown);
});

test('what was put back stays, whatever another device still has', () => {
  const [items, recent] = [saved(middleless, 'James 1:3'), []];
  for (const other of [trials, middleless])
    expect(inShort(mergeLibraries({ items: other, recent }, { items, recent }, 60).items)).toEqual([
      '0 James 1:2-4',
    ]);
  // The removal keeps the item's restoredAt. Both copies are thus equally wanted, and survivor
  // lets the removal decide.
  const gone = withoutMarks(items, [{ type: 'highlight', ref: 'James 1:2-4' }], 70);
  expect(inShort(mergeLibraries({ items, recent }, { items: gone, recent }, 80).items)).toEqual([]);
});
