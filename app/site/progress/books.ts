import { books, chapterCount } from '../lib/bible/books';
import { pageLanguage, t } from '../lib/page/translate';

export const BOOK_ORDER = books.map(({ id }) => id);

export const BOOK_CHAPTERS: Record<string, number> = Object.fromEntries(
  books.map((book) => [book.id, chapterCount(book)]),
);

export const BOOK_NAMES: Record<string, string> = {
  ...Object.fromEntries(books.map(({ id, name }) => [id, name])),
  SNG: 'Song of Songs',
};

/** A book's name in the page's language. The records may hold a code that is no book's, which then stands for itself. */
export function nameOf(bid: string): string {
  const name = (Object.hasOwn(BOOK_NAMES, bid) && BOOK_NAMES[bid]) || bid;
  return pageLanguage() ? t(`book.${bid}`, name) : name;
}
