import { expect, test } from 'vitest';
import type { MyLibraryData, UnifiedItem } from '../data/types';
import { kindChips, pluralOf } from './kinds';
import { chosenItems, sorted } from './listing';

test('titles are ordered by their codes, whatever their case', () => {
  const items = ['Éxodo', 'zeal', 'Banana', 'apple', ''].map((title) => ({ title }));
  expect(sorted(items, 'az').map(({ title }) => title)).toEqual(['', 'apple', 'Banana', 'zeal', 'Éxodo']);
});

test('a rare kind gets a chip when there is something of it', () => {
  const sources = { place: 0, recipe: 1, note: 1, link: 1 };
  const chips = kindChips(Object.entries(sources).map(([kind, count]) => ({ kind, count })));
  expect(chips.slice(10).map(({ label }) => label)).toEqual(["Strong's", 'Messages', 'Link']);
  expect(pluralOf('link')).toBe('Links');
});

test('a Greek word also finds what has it in English letters', () => {
  const items = ['On λόγος', 'Logos and rhema'].map((title) => ({ id: title, title }) as UnifiedItem);
  const search = (text: string) => items.filter(({ title }) => title.toLowerCase().includes(text));
  const answers = [{ word: 'G3056', translit: 'lógos', gloss: 'word' }];
  const choices = { query: 'λόγος', kind: 'all', collId: 'all', sort: 'newest', view: 'grid' } as const;
  expect(chosenItems({ search } as MyLibraryData, choices, () => answers)).toEqual(items);
});

test('what is found by its words and by its verse stands there once, above what only cites the verse', () => {
  const items = ['The armour, Ephesians 6', 'Honour thy father, Ephesians 6:2'];
  const search = (text = '') =>
    items
      .filter((title) => text === 'Ephesians 6:2' || title.startsWith('Honour'))
      .map((title) => ({ id: title, title }) as UnifiedItem);
  const answers = [{ ref: 'Ephesians 6:2', text: 'Honour thy father and mother' }];
  const query = 'honor your father and mother';
  const choices = { query, kind: 'all', collId: 'all', sort: 'newest', view: 'grid' } as const;
  const found = chosenItems({ search } as MyLibraryData, choices, () => answers);
  expect(found.map(({ id }) => id)).toEqual(items.toReversed());
});
