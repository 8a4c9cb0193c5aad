/*
 * Compares the two language files and the Spanish phrase table with each other and with the table
 * of books. `textsOf` turns each file into pairs of key and text in the file's own order, and the
 * tests read those pairs, so order and content can both be checked.
 */
import { expect, test } from 'vitest';
import { books } from '../../lib/bible/books';
import en from './en.json';
import es from './es.json';
import phrases from './es-phrases.json';

const languages = { en: textsOf(en), es: textsOf(es) };

/**
 * `_meta` is taken out here, so no check below treats it as a text.
 */
function textsOf({ _meta, ...texts }: typeof en): [key: string, text: string][] {
  return Object.entries(texts);
}

test('both languages have the same keys in the same order', () => {
  const [english, spanish] = [languages.en, languages.es].map((texts) => texts.map(([key]) => key));
  expect(spanish).toEqual(english);
});

// So that two people who add keys seldom meet in one line.
test('the keys stand sorted', () => {
  const keys = languages.en.map(([key]) => key);
  expect(keys, '"npm run format" sorts them').toEqual(keys.toSorted());
});

test('a translation keeps the placeholders that its caller fills in', () => {
  const placeholders = (texts: [string, string][]) =>
    texts.map(([key, text]) => [key, text.match(/\{\w+\}/g)?.sort()]);
  // Sorted, because a translation may put `{a}` and `{b}` the other way round; a text without
  // placeholders gives undefined on both sides.
  expect(placeholders(languages.es)).toEqual(placeholders(languages.en));
});

test.each(Object.entries(languages))('%s: every text can be shown as it stands', (_, texts) => {
  expect(texts.filter(([, text]) => text.trim() !== text || text === '')).toEqual([]);
  // Finds tags and character references such as `<b` or `&amp;`, while a lone `<` before a space
  // passes.
  expect(texts.filter(([, text]) => /<\/?\w|&#?\w+;/.test(text))).toEqual([]);
});

test('every book has a name, in English that of the book table', () => {
  const names = languages.en.filter(([key]) => key.startsWith('book.'));
  expect(new Map(names)).toEqual(new Map(books.map(({ id, name }) => [`book.${id}`, name])));
});

test('a passage calls its book as everything else on a Spanish page does', () => {
  const names = new Map(languages.es);
  const passages = books.map(({ id, name }) => [`${name} 1:1`, `${names.get(`book.${id}`)} 1:1`]);
  expect(phrases).toMatchObject(Object.fromEntries(passages));
});
