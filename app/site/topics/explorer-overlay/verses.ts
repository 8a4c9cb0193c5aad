import { versesOf } from '../../lib/bible/passage';
import { type BookPassage, readPassages } from '../../lib/bible/references';
import { createVerseLoader, textOfPassages } from '../../lib/bible/verse-loader';
import { textByLines, type VerseRow } from '../../lib/bible/verse-text';
import { loadCited } from '../core/sub-topics';
import { say } from './sending';

export const VERSES_FAILED = 'Could not load verse text. Check your connection and try again.';

/** What stands in the place of a verse that its chapter doesn't have. */
export const NO_SUCH_VERSE = '(verse unavailable)';

export const verses = createVerseLoader('/sermon/');

export const loadBooksOf = (citations: BookPassage[]) => loadCited(verses, citations);

/** The verses of a passage's book; none before that has been loaded. */
export function rowsOf({ book }: BookPassage): VerseRow[] {
  return verses.loaded(book.id) ?? [];
}

/** All the text of a passage whose book is loaded. */
export const textOf = (passage: BookPassage): string =>
  textByLines({ rows: versesOf(rowsOf(passage), passage) });

/** All the text of a reference, to be kept in a list; none where it can't be read, or loaded, which the user is told. */
export async function textToKeep(ref: string): Promise<string | undefined> {
  if (readPassages(ref).length === 0) return undefined;
  try {
    return await textOfPassages(ref, verses.load);
  } catch {
    say(VERSES_FAILED);
    return undefined;
  }
}
