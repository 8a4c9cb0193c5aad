import { expect, test } from 'vitest';
import { kindChips, pluralOf } from './kinds';
import { sorted } from './listing';

test('titles are ordered by their codes, whatever their case', () => {
  const items = ['Éxodo', 'zeal', 'Banana', 'apple', ''].map((title) => ({ title }));
  expect(sorted(items, 'az').map(({ title }) => title)).toEqual(['', 'apple', 'Banana', 'zeal', 'Éxodo']);
});

test('a known kind gets a chip when a source gives it, once', () => {
  const chips = kindChips(['message', 'note', null, 'recipe', 'link', 'message'].map((kind) => ({ kind })));
  expect(chips.slice(10).map(({ label }) => label)).toEqual(["Strong's", 'Messages', 'Link']);
  expect(pluralOf('link')).toBe('Links');
});
