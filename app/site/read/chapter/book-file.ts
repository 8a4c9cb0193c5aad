/*
 * Looks a book up by its id and loads its file of verse rows; an unknown id or an HTTP error
 * status rejects the promise.
 */
import { books } from '../../lib/bible/books';
import type { VerseRow } from '../../lib/bible/verse-text';

/** Fetches a book's verses. */
export async function fetchBook(id: string): Promise<VerseRow[]> {
  const book = books.find((other) => other.id === id);
  if (!book) throw new Error('no book');
  const reply = await fetch(`/strongs/${book.vfile}`);
  if (!reply.ok) throw new Error(`HTTP ${reply.status}`);
  return (await reply.json()) as VerseRow[];
}
