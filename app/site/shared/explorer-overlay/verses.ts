import { bookById } from '../../lib/bible/books';
import { createVerseLoader } from '../../lib/bible/verse-loader';
import type { VerseRow } from '../../lib/bible/verse-text';
import { type Citation, citedText } from '../../lib/topics/citations';
import { say } from './sending';

export const VERSES_FAILED = 'Could not load verse text. Check your connection and try again.';

const loader = createVerseLoader('/sermon/');

/** Loads the books that are cited. A code that is no book's has no verses, and is no failure. */
export async function loadBooksOf(citations: Citation[]): Promise<void> {
  const ids = new Set(citations.map(({ id }) => id));
  await Promise.all([...ids].filter(bookById).map(loader.load));
}

/** None before the book has been loaded. */
export function rowsOf({ id }: Citation): VerseRow[] {
  return loader.loaded(id) ?? [];
}

/** All of a citation's text, to be kept in a list. Where it can't be had the user is told, and there is none. */
export async function textToKeep(citation: Citation): Promise<string | undefined> {
  try {
    await loadBooksOf([citation]);
    return citedText(rowsOf(citation), citation);
  } catch {
    say(VERSES_FAILED);
    return undefined;
  }
}
