import { books } from '../../lib/bible/books';
import type { VerseRow } from '../../lib/bible/verse-text';
import { t } from '../../lib/translate';
import { fetchBook } from './book-file';

const cache = new Map<string, VerseRow[]>();
const inflight = new Map<string, Promise<VerseRow[]>>();

/** A book's verses, fetched once for the life of the page. A failed load is forgotten, so the next call tries again. */
export function loadBook(id: string): Promise<VerseRow[]> {
  const rows = cache.get(id);
  if (rows) return Promise.resolve(rows);
  const loading = inflight.get(id) ?? load(id).finally(() => inflight.delete(id));
  inflight.set(id, loading);
  return loading;
}

async function load(id: string): Promise<VerseRow[]> {
  const { firstBook } = window;
  const rows = (firstBook?.bid === id && (await firstBook.rows)) || (await fetchBook(id));
  cache.set(id, rows);
  return rows;
}

/** The rows of a book that has been loaded. */
export function loadedRows(id: string): VerseRow[] | undefined {
  return cache.get(id);
}

export function isLoading(id: string): boolean {
  return inflight.has(id);
}

/** The number of chapters; 1 for a book that hasn't been loaded. */
export function maxChapter(rows: VerseRow[] | undefined): number {
  return rows?.at(-1)?.[0] ?? 1;
}

export function bookName(id: string): string {
  return t(`book.${id}`, books.find((book) => book.id === id)?.name ?? id);
}

/** A place as people write it, with the book's name in the page's language: "John 3:16", or "John 3". */
export function displayRef({ bid, c, v }: { bid: string; c: number; v?: number | null }): string {
  return `${bookName(bid)} ${c}${v ? `:${v}` : ''}`;
}
