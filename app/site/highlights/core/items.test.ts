/*
 * Checks the rules by which libraries of marks and recent verses are changed and merged. Most
 * tests build plain libraries through `asLibrary` and merge them at a fixed time. Two others run
 * the real store on two simulated devices, which change their libraries apart and exchange them
 * with `meet`. The rule behind many cases is that a deletion stays in the list as an entry of its
 * own, because a mark that was simply missing would come back from the other device.
 */
import { expect, test } from 'vitest';
import { onPage } from '../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../tools/testing/two-devices';
import { createStore } from '../../lib/store/synced-store';
import {
  asLibrary,
  type LibraryItem,
  type LibraryState,
  libraryStore,
  mergeLibraries,
  visibleItems,
  withItem,
  withNarrowed,
  withoutMarks,
  withRecent,
  withRecoloured,
} from './items';

/**
 * The time is handed to the merge, so the ages of deletions in the table are exact and don't
 * depend on the day of the run.
 */
const now = Date.UTC(2026, 2, 1);
const day = 24 * 60 * 60 * 1000;

/** A library of highlights on John 3:16, or wherever else the entries say. */
const library = (...items: Record<string, unknown>[]) =>
  asLibrary({ items: items.map((item) => ({ ref: 'John 3:16', type: 'highlight', ...item })) });

/** What a merge left, in short: 'a yellow', 'b deleted'. */
const inShort = ({ items }: ReturnType<typeof library>) =>
  items.map(({ id, deleted, color }) => `${id} ${deleted ? 'deleted' : color}`);

/**
 * It dates from 9 ms before `now`, so it is younger than `removed(10)` and older than
 * `removed(3)`.
 */
const live = { id: 'a', at: now - 9, color: 'green' };
/**
 * `at` stays at the old 5, so only `deletedAt` tells when the mark went.
 */
const removed = (age: number) => ({ id: 'a', at: 5, deleted: true, deletedAt: now - age });

// A deletion beats even a later version: `removed(10)` wins over `live`, made 1 ms after it. Only
// `restoredAt` can overrule it. A restoration at `now - 5` is later than `removed(10)` and wins;
// it also wins over `removed(3)`, unless that entry carries the same `restoredAt` and so was made
// in knowledge of the restoration. After 91 days the deletion leaves no entry, but the live copy
// it met is gone too.
test.each<[name: string, one: Record<string, unknown>[], other: Record<string, unknown>[], merged: string[]]>(
  [
    [
      'marks made on both sides, in the order of time',
      [{ id: 'b', at: 2 }],
      [
        { id: 'a', at: 3 },
        { id: 'c', at: 1 },
      ],
      ['c yellow', 'b yellow', 'a yellow'],
    ],
    ['the later version of a mark', [{ id: 'a', at: 1 }], [{ id: 'a', at: 2, color: 'blue' }], ['a blue']],
    [
      'the same of two versions as old',
      [{ id: 'a', at: 1, color: 'blue' }],
      [{ id: 'a', at: 1, color: 'pink' }],
      ['a pink'],
    ],
    ['a deletion, whatever the other side did later', [live], [removed(10)], ['a deleted']],
    ['a deletion that names no time', [{ id: 'a', at: now, deleted: true }], [live], ['a deleted']],
    ['what recovery brought back after that', [removed(10)], [{ ...live, restoredAt: now - 5 }], ['a green']],
    [
      'a deletion of what recovery brought back',
      [{ ...removed(3), restoredAt: now - 5 }],
      [{ ...live, restoredAt: now - 5 }],
      ['a deleted'],
    ],
    [
      'another colour that whoever deleted the mark later hadn’t seen',
      [removed(3)],
      [{ ...live, restoredAt: now - 5 }],
      ['a green'],
    ],
    ['a deletion of 89 days ago', [live], [removed(89 * day)], ['a deleted']],
    ['no deletion of 91 days ago', [live], [removed(91 * day)], []],
  ],
)('merging keeps, on every device, %s', (_, one, other, merged) => {
  const [here, there] = [library(...one), library(...other)];
  const result = mergeLibraries(here, there, now);
  expect(inShort(result)).toEqual(merged);
  // Each device merges with itself as the first side, so swapping the sides must change nothing,
  // or the two would never agree. That is why a tie in time, as between blue and pink, can't be
  // settled by position.
  expect(mergeLibraries(there, here, now)).toEqual(result);
  // Merging what is already merged changes nothing, so repeated exchanges come to rest.
  expect(mergeLibraries(result, there, now)).toEqual(result);
});

test('a highlight that recovery brings back keeps its id, by which collections know it', async () => {
  const { home, away, meet, savePoint, restore } = openTwoDevices(() => createStore(libraryStore));
  const write = (page: typeof home, change: (state: LibraryState) => LibraryState) =>
    onPage(page, () => page.stores.write(change(page.stores.read())));
  const shown = () =>
    onBoth([home, away], ({ read }) => visibleItems(read().items).map(({ id, color }) => [id, color]));
  const [first, second] = library({ id: 'a', at: 1, color: 'green' }, { id: 'b', at: 2 }).items;
  // The check is for the type checker, to which an element of a list may be undefined.
  if (!first || !second) throw new Error();
  await meet();
  write(home, (state) => ({ ...state, items: [first] }));
  await meet();
  const before = savePoint();
  // The second highlight is on the same verse, so `withItem` puts it in the place of the first,
  // under another id.
  const recolour = (state: LibraryState) => ({ ...state, items: withItem(state.items, second, Date.now()) });
  // Both ways of losing the highlight are undone from the same save point, and the second round
  // starts from what the first restored.
  for (const change of [
    recolour,
    (state: LibraryState) => ({ ...state, items: withoutMarks(state.items, [first], Date.now()) }),
  ]) {
    write(away, change);
    await meet();
    // Makes sure that the change has reached the home device; otherwise the restoring would have
    // nothing to undo.
    expect(shown()[0]).not.toEqual([['a', 'green']]);
    await restore(home, before);
    await meet();
    // Both devices show the old id again, also the one on which the mark was replaced or deleted.
    expect(shown()).toEqual([[['a', 'green']], [['a', 'green']]]);
  }
});

test('another colour keeps the highlight that collections know, and outlasts what was done before elsewhere', () => {
  const { items } = library({ id: 'a', at: 1, restoredAt: 5, color: 'green', note: 'Nicodemus' });
  const [blue] = withRecoloured(items, 'John 3:16', 'blue', 20);
  expect(blue).toMatchObject({ id: 'a', color: 'blue', note: 'Nicodemus' });
  const recoloured = { items: [blue as LibraryItem], recent: [] };
  // The new colour dates from 20. It wins over the green version and even over a deletion at 19,
  // although in the table above a merely later version loses to a deletion.
  for (const other of [{ items, recent: [] }, library({ id: 'a', at: 1, deleted: true, deletedAt: 19 })])
    expect(inShort(mergeLibraries(other, recoloured, 30))).toEqual(['a blue']);
});

test('what two devices take from a coloured range is gone from it on both', async () => {
  const { home, away, meet } = openTwoDevices(() => createStore(libraryStore));
  // `left` is what remains of the range, not what is taken from it.
  const narrow = (page: typeof home, ref: string, left: string) =>
    onPage(page, () => {
      const { read, write } = page.stores;
      const { items } = read();
      write({ ...read(), items: withNarrowed(items, { ref, type: 'highlight' }, left, Date.now()) });
    });
  const shown = () => onBoth([home, away], ({ read }) => visibleItems(read().items).map(({ ref }) => ref));
  await meet();
  onPage(home, () => home.stores.write(library({ id: 'a', ref: 'Luke 15:11-32', at: 1 })));
  await meet();
  // Neither device knows of the other's change yet: here verse 12 goes, and on the other device
  // verses 20 to 32.
  narrow(home, 'Luke 15:11-32', 'Luke 15:11, 13-32');
  narrow(away, 'Luke 15:11-32', 'Luke 15:11-19');
  await meet();
  // Only verses that both devices kept remain: 11 and 13 to 19.
  expect(shown()).toEqual([['Luke 15:11, 13-19'], ['Luke 15:11, 13-19']]);
  narrow(home, 'Luke 15:11, 13-19', 'Luke 15:11');
  narrow(away, 'Luke 15:11, 13-19', 'Luke 15:13-19');
  await meet();
  // One device kept verse 11 and the other 13 to 19. They have no verse in common, so the
  // highlight disappears altogether.
  expect(shown()).toEqual([[], []]);
});

test('merging keeps the latest visit to each verse, and the 50 newest', () => {
  const visits = (from: number, to: number, at = 0) =>
    asLibrary({
      recent: Array.from({ length: to - from }, (_, index) => ({
        ref: `Psalms ${from + index}:1`,
        at: at + from + index,
      })),
    });
  // The first side has Psalms 1 to 60 at the times 1 to 60, the second has Psalms 1 and 2 again at
  // 1001 and 1002. The later visits lead, followed by Psalm 60, and the oldest of the 60 verses
  // drop out.
  const { recent } = mergeLibraries(visits(1, 61), visits(1, 3, 1000), now);
  expect(recent).toHaveLength(50);
  expect(recent.slice(0, 3).map(({ ref }) => ref)).toEqual(['Psalms 2:1', 'Psalms 1:1', 'Psalms 60:1']);
  expect(mergeLibraries(visits(1, 3, 1000), visits(1, 61), now).recent).toEqual(recent);
});

test('of two highlights on a verse the newest counts, and both go together', () => {
  const { items } = library(
    { id: 'a', at: 1 },
    { id: 'b', at: 2, color: 'blue' },
    { id: 'c', ref: 'John 3:17' },
  );
  expect(visibleItems(items).map(({ id }) => id)).toEqual(['b', 'c']);
  // The mark is named by verse and type, without an id. If only the newest went, the older
  // highlight beneath it would show up again.
  const mark = { ref: 'John 3:16', type: 'highlight' };
  expect(visibleItems(withoutMarks(items, [mark], now)).map(({ id }) => id)).toEqual(['c']);
});

test('a new mark takes the place of the old one also on devices that know only that', () => {
  const [older, newer] = library({ id: 'a', at: 1 }, { id: 'b', at: 2 }).items;
  if (!older || !newer) throw new Error();
  const elsewhere = library({ id: 'a', at: 1 });
  const merged = mergeLibraries({ items: withItem([older], newer, now), recent: [] }, elsewhere, now);
  // The replaced mark stays as a deletion. Had `withItem` just left it out, the other device's
  // copy would have brought it back.
  expect(inShort(merged)).toEqual(['a deleted', 'b yellow']);
});

test('a verse stands once among the recent ones', () => {
  const visit = (ref: string, at: number) => ({ ref, tool: 'read', at });
  // The new visit removes the one at time 1 and goes to the front.
  const recent = withRecent([visit('John 3:16', 2), visit('John 3:17', 1)], visit('John 3:17', 3));
  expect(recent).toEqual([visit('John 3:17', 3), visit('John 3:16', 2)]);
});

// Entries that are no records are dropped one by one, and a list of the wrong kind counts as
// empty, so that damaged storage never stops the page.
test.each([
  ['no JSON', undefined],
  ['a list', []],
  ['lists that are none', { items: {}, recent: 'x' }],
  ['entries that are none', { items: [null, 7], recent: [[]] }],
])('a stored value of %s is an empty library', (_, found) => {
  expect(asLibrary(found)).toEqual({ items: [], recent: [] });
});
