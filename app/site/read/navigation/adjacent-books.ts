import { type Book, books } from '../../lib/bible/books';

/** The books before and after one in the Bible. */
export function neighbours(id: string): { previous: Book | undefined; next: Book | undefined } {
  const index = books.findIndex((book) => book.id === id);
  return { previous: books[index - 1], next: index < 0 ? undefined : books[index + 1] };
}
