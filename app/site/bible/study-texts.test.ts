/*
 * Checks the study notes, introductions and articles against the King James text and the book
 * table. The three kinds are gathered in one list, each text beside the verse or book it is about,
 * so that the checks on references, quotations and characters run over all of them alike. Limits
 * of length and the order of entries are checked for each kind by itself.
 */
import { expect, test } from 'vitest';
import { verses } from '../../../tools/testing/bible';
import { books } from '../lib/bible/books';
import { BIBLE_INTROS as intros } from './intros';
import { BIBLE_ARTICLES as articles, BIBLE_NOTES as notes } from './notes';

/** Each text with what it is about, 'JHN 3:16' or 'JHN': quotations from there need no reference. */
const texts = [
  ...Object.entries(notes).map(([key, text]) => ({ about: verseName(key), text })),
  ...Object.entries(intros).map(([id, { t, n }]) => ({ about: id, text: `${t}. ${n}` })),
  ...articles.map(({ id, b }) => ({ about: id, text: b })),
];

/** 'JHN.3.16' to 'JHN 3:16' */
function verseName(key: string): string {
  // A string pattern replaces the first match only, so the second call meets the second dot.
  return key.replace('.', ' ').replace('.', ':');
}

const ids = new Map([['Psalm', 'PSA'], ...books.map(({ id, name }): [string, string] => [name, id])]);
const REFERENCE = new RegExp(`(?:\\b(${[...ids.keys()].join('|')}) )?\\b(\\d+):(\\d+)(?:-(\\d+))?`, 'g');

/** Every verse that a text refers to; a reference without its book becomes a verse that isn't there. */
function references(text: string): string[] {
  // ‘Isaiah 29:5-10’ gives six names. Without a book, ids.get('') is undefined, and ‘undefined
  // 7:14’ is in no list of verses.
  return [...text.matchAll(REFERENCE)].flatMap(([, book = '', chapter, first, last = first]) => {
    const count = Math.max(1, Number(last) - Number(first) + 1);
    return Array.from(
      { length: count },
      (_, index) => `${ids.get(book)} ${chapter}:${Number(first) + index}`,
    );
  });
}

test('every reference names its book, and leads to a verse', () => {
  const dead = texts.map(({ about, text }) => [about, references(text).filter((name) => !verses.has(name))]);
  expect(dead.filter(([, names]) => names?.length)).toEqual([]);
});

test('what is quoted stands in the King James text, there or in a verse that the text names', () => {
  const letters = (text: string) => text.toLowerCase().replace(/[^a-z]/g, '');
  // Relies on verses standing in Bible order, since offset and vcount cut a book out by position.
  const bookTexts = new Map(
    books.map(({ id, offset, vcount }) => [id, [...verses.values()].slice(offset, offset + vcount).join()]),
  );
  const invented = texts.flatMap(({ about, text }) => {
    const named = references(text).map((name) => verses.get(name));
    const source = letters([verses.get(about) ?? bookTexts.get(about), ...named].join());
    // An apostrophe before a letter, as in ‘God’s servant’, doesn't end the quotation.
    const quotations = [...text.matchAll(/‘(.+?)’(?!\w)/g)].map(([, quotation = '']) => quotation);
    return quotations.filter((quotation) => !source.includes(letters(quotation))).map((it) => [about, it]);
  });
  expect(invented).toEqual([]);
});

test('the texts are plain, and fit where they are shown', () => {
  expect(texts.filter(({ text }) => /[<>&*_"'`]| {2}|^\s|[^.?!’)]$/.test(text))).toEqual([]);
  expect(Object.values(notes).filter((text) => text.length > 360 || text.includes('\n'))).toEqual([]);
  expect(Object.values(intros).filter(({ t, n }) => t.length > 60 || n.length > 700)).toEqual([]);
  expect(articles.filter(({ b }) => b.length > 1000 || b.split('\n\n').length !== 2)).toEqual([]);
});

test('every note belongs to a verse, and they keep the order of the Bible', () => {
  const places = [...verses.keys()];
  const order = Object.keys(notes).map((key) => places.indexOf(verseName(key)));
  expect(order).not.toContain(-1);
  // toSorted works on a copy; a sort in place would compare the list with itself.
  expect(order).toEqual(order.toSorted((a, b) => a - b));
});

test('every book has an introduction, whose outline keeps to its chapters', () => {
  expect(Object.keys(intros)).toEqual(books.map(({ id }) => id));
  // A later verse overwrites an earlier one under the same code, so Malachi ends with [4, 6].
  const lastPlaces = new Map(
    [...verses.keys()].map((name) => [name.slice(0, 3), name.slice(4).split(':').map(Number)]),
  );
  for (const [id, { n }] of Object.entries(intros)) {
    const [chapters, lastVerse] = lastPlaces.get(id) ?? [];
    const outline = [...n.matchAll(/\((?:chapters? |verses )?(\d+)(?: (?:to|and) (\d+))?/g)];
    const ends = outline.map(([, first, last = first]) => Number(last));
    // Outlines given in verses are measured against the last verse, others against the last
    // chapter.
    expect(Math.max(...ends), id).toBeLessThanOrEqual((n.includes('(verses ') ? lastVerse : chapters) ?? 0);
  }
});
