import { bookName } from '../../lib/bible/shown-name';
import { createVerseLoader } from '../../lib/bible/verse-loader';
import type { VerseRow } from '../../lib/bible/verse-text';
import { type Position, positionName } from '../core/address';

export const {
  load: loadBook,
  loaded: loadedRows,
  isLoading,
} = createVerseLoader('/strongs/', {
  headStart: (id) => (window.firstBook?.bid === id ? window.firstBook.rows : undefined),
});

/** The number of a book's chapters; 1 for one that hasn't been loaded. */
export function maxChapter(rows: VerseRow[] | undefined): number {
  return rows?.at(-1)?.[0] ?? 1;
}

/** A place as people write it, with the book's name in the page's language: "John 3:16-18", or "John 3". */
export function displayRef({ v = null, ...place }: Omit<Position, 'v'> & Partial<Position>): string {
  return positionName({ ...place, v }, bookName);
}
