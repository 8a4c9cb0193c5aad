/*
 * Checks the order by title and which kinds get chips.
 */
import { expect, test } from 'vitest';
import { kindChips, pluralOf } from './kinds';
import { sorted } from './listing';

test('titles are ordered by their codes, whatever their case', () => {
  const items = ['Éxodo', 'zeal', 'Banana', 'apple', ''].map((title) => ({ title }));
  expect(sorted(items, 'az').map(({ title }) => title)).toEqual(['', 'apple', 'Banana', 'zeal', 'Éxodo']);
});

test('a rare kind gets a chip when there is something of it', () => {
  const sources = { place: 0, recipe: 1, note: 1, link: 1 };
  const chips = kindChips(Object.entries(sources).map(([kind, count]) => ({ kind, count })));
  // The first ten are 'All' and nine common kinds. 'Link' is rare but has an item; 'place' has
  // none, and 'recipe' isn't in the table.
  expect(chips.slice(10).map(({ label }) => label)).toEqual(["Strong's", 'Messages', 'Link']);
  expect(pluralOf('link')).toBe('Links');
});
