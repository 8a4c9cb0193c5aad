import { books, chapterCount } from '../lib/bible/books';

export const BOOK_ORDER = books.map(({ id }) => id);

export const BOOK_CHAPTERS: Record<string, number> = Object.fromEntries(
  books.map((book) => [book.id, chapterCount(book)]),
);

export const BOOK_NAMES: Record<string, string> = {
  ...Object.fromEntries(books.map(({ id, name }) => [id, name])),
  SNG: 'Song of Songs',
};

/** A book's name. The records may hold a code that is no book's, which then stands for itself. */
export const nameOf = (bid: string) => (Object.hasOwn(BOOK_NAMES, bid) && BOOK_NAMES[bid]) || bid;
