/*
 * Holds the shared reading of chapter and verse numbers to fixed cases: first the chapter that a
 * book of one chapter gets, then the verses that a passage picks from five made-up rows. The last
 * test compares the counts in `books` with the Bible's own text.
 */
import { expect, test } from 'vitest';
import { verses } from '../../../../tools/testing/bible';
import { type Book, bookById, books, chapterCount, verseCount } from './books';
import { readPassage, versesOf, withChapter } from './passage';
import type { VerseRow } from './verse-text';

const book = (id: string) => bookById(id) as Book;

// A dot counts as a separator only before a digit: "24." becomes "1:24.", while "1.24" has its
// chapter already and stays.
test.each([
  ['JUD', '24', '1:24'],
  ['JUD', '24.', '1:24.'],
  ['OBA', '1-4', '1:1-4'],
  ['PHM', '4 – 7', '1:4 – 7'],
  ['3JN', '2,4', '1:2,4'],
  ['JUD', '1', '1'],
  ['JUD', '1:24', '1:24'],
  ['JUD', '2 : 1', '2 : 1'],
  ['JUD', '1.24', '1.24'],
  ['JUD', '', ''],
  ['1JN', '4', '4'],
  ['HAG', '1-2', '1-2'],
])('%s %s is %s', (id, numbers, inFull) => {
  expect(withChapter(book(id), numbers)).toBe(inFull);
});

const rows = ['1:1', '1:2', '1:3', '2:1', '2:2'].map((name): VerseRow => {
  const [c = 0, v = 0] = name.split(':').map(Number);
  return [c, v, [name]];
});

// `readPassage` keeps the first passage of a list: "1:1,3" gives 1:1 alone, but "1:1,2" has grown
// into one range before that. An end beyond the rows, as in "1:2–9", takes what there is.
test.each([
  ['RUT', '2', '2:1 2:2'],
  ['RUT', '1-2', '1:1 1:2 1:3 2:1 2:2'],
  ['RUT', '1: 2', '1:2'],
  ['RUT', '1:2–9', '1:2 1:3'],
  ['RUT', '1:1,3', '1:1'],
  ['RUT', '1:1,2', '1:1 1:2'],
  ['RUT', '1:3-2:1', '1:3 2:1'],
  ['RUT', '1:0', ''],
  ['JUD', '2-3', '1:2 1:3'],
  ['RUT', 'two', undefined],
])('%s %s has the verses "%s"', (id, numbers, names) => {
  const passage = readPassage(book(id), numbers);
  const found = passage ? versesOf(rows, passage) : undefined;
  expect(found?.map(([, , [name]]) => name).join(' ')).toBe(names);
});

test('every book has as many chapters, and every chapter as many verses, as its text', () => {
  const counted = books.flatMap((book) =>
    Array.from({ length: chapterCount(book) }, (_, at) => `${book.id} ${at + 1}:${verseCount(book, at + 1)}`),
  );
  // The last verse of a chapter is the one whose successor has another name before the colon, or
  // no successor, so the keys must come in the Bible's order.
  const last = [...verses.keys()].filter(
    (name, at, all) => all[at + 1]?.split(':')[0] !== name.split(':')[0],
  );
  expect(counted).toEqual(last);
});
