import { onceEach } from '../basics/once-each';
import { type Book, books, chapterCount, verseCount } from './books';
import type { BookPassage } from './references';

/** How many verses the Bible has. */
export const VERSES = books.reduce((sum, { vcount }) => sum + vcount, 0);

/** How many of a book's verses stand before each of its chapters. */
const versesBefore = onceEach((book: Book) => {
  let count = 0;
  return Array.from({ length: chapterCount(book) }, (_, index) => {
    count += verseCount(book, index);
    return count;
  });
});

/** Where a passage's first and last verse stand among all those of the Bible. */
export type Places = [first: number, last: number];

export function placesOf({ book, c, v, c2 = c, v2 }: BookPassage): Places {
  const placeOf = (chapter: number, verse: number) =>
    book.offset + (versesBefore(book)[chapter - 1] ?? 0) + verse - 1;
  const last = v2 ?? (v === null || c2 > c ? verseCount(book, c2) : v);
  return [placeOf(c, v ?? 1), placeOf(c2, last)];
}
