/*
 * Checks how kept items become palette rows: which group a source falls into, how many rows
 * survive the caps, in what order they stand, and how they are flagged and addressed. The items
 * are bare objects and no library is passed, so savedRows uses its own defaults for address and
 * preview. Its rows follow the closeness of the name; inGroups is applied where the order of the
 * groups is under test.
 */
import { expect, test } from 'vitest';
import { inGroups, savedRows } from './saved';

// Thirty items make 25 after five per group, still above twenty. The cut takes from the end of the
// group order, so Documents is missing although its source, "builder", is given first. "atlas"
// belongs to no group and lands in My Library.
test('groups keep their order and give five rows each, until there are twenty', () => {
  const items = ['builder', 'apologetics', 'message-bank', 'journey', 'atlas'].flatMap((source) =>
    ['1', '2', '3', '4', '5', '6'].map((title) => ({ source, title })),
  );
  expect(inGroups(savedRows(items, '')).map(({ group, title }) => `${group} ${title}`)).toEqual(
    ['My Library', 'Studies', 'Messages', 'Apologetics'].flatMap((group) =>
      [1, 2, 3, 4, 5].map((n) => `${group} ${n}`),
    ),
  );
});

test('the very name comes first, then what begins with it, however many newer ones there are', () => {
  const titles = (source: string, ...names: string[]) => names.map((title) => ({ source, title }));
  const newer = ['And grace', 'By grace', 'Grace and law', 'Grace and truth', 'On grace', 'grace'];
  const items = ['notebook', 'journey', 'message-bank', 'apologetics'].flatMap((source) =>
    titles(source, ...newer),
  );
  // Each of the four groups offers five of its six, and Documents both of its own: 22 rows. Sorted
  // by closeness, the last two are "By grace" of Apologetics and "All of grace" of Documents,
  // which the cap of twenty drops.
  const rows = savedRows([...items, ...titles('builder', 'All of grace', 'Grace')], 'Grace ');
  const inGroup = (label: string) => rows.filter(({ group }) => group === label).map(({ title }) => title);
  expect(inGroup('Messages').slice(0, 3)).toEqual(['grace', 'Grace and law', 'Grace and truth']);
  expect(inGroup('Documents')).toEqual(['Grace']);
});

test('what the text names is meant, but one word may be a topic’s, too', () => {
  // Without a source all five share My Library, just filling its cap; a sixth title would push one
  // out before the filter sees it.
  const items = ['Sunday class', 'For the Sunday class', 'Grace', 'By grace', 'Our Saviour gives'].map(
    (title) => ({ title }),
  );
  const meant = (query: string) =>
    savedRows(items, query)
      .filter(({ isMeant }) => isMeant)
      .map(({ title }) => title);
  expect(meant('savior gives')).toEqual(['Our Saviour gives']);
  expect([meant('sunday class'), meant('grace'), meant('sunday')]).toEqual([
    ['Sunday class', 'For the Sunday class'],
    ['Grace'],
    [],
  ]);
});

test('of whatever kind they are, those that answer best come first, and a question has the word that it asks about', () => {
  const items = [
    { source: 'builder', title: 'A table for one', preview: 'God sets the lonely in families' },
    { source: 'notebook', title: 'Ruth', preview: 'Where you go' },
  ];
  // "lonely" is the one word left to look for, and it stands only in the first item's preview, not
  // in its title.
  const rows = savedRows(items, 'feeling lonely');
  expect(rows.map(({ title, isNear }) => [title, isNear])).toEqual([
    ['A table for one', true],
    ['Ruth', false],
  ]);
});

test('an item opens at its own address, and one without any in My Library', () => {
  const items = [{ source: 'apologetics', url: '/apologetics/#cat=1' }, { source: 'constructor' }];
  // My Library is the first group, so the item given second comes out first. "constructor" is
  // sought in lists of sources, not as an object's key, and so counts as unknown.
  const rows = inGroups(savedRows(items, ''));
  expect(rows.map(({ to }) => to)).toEqual([
    { address: '/my-library/index.html' },
    { address: '/apologetics/#cat=1' },
  ]);
});
