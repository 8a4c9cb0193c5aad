import { createVerseLoader } from '../../lib/bible/verse-loader';
import type { VerseRow } from '../../lib/bible/verse-text';
import { type Citation, citedText } from '../core/citations';
import { loadCited } from '../core/sub-topics';
import { parseNaturalRef } from './references';
import { say } from './sending';

export const VERSES_FAILED = 'Could not load verse text. Check your connection and try again.';

/** What stands in the place of a verse that its chapter doesn't have. */
export const NO_SUCH_VERSE = '(verse unavailable)';

export const verses = createVerseLoader('/sermon/');

export const loadBooksOf = (citations: Citation[]) => loadCited(verses, citations);

/** The verses of a citation's book; none before that has been loaded. */
export function rowsOf({ id }: Citation): VerseRow[] {
  return verses.loaded(id) ?? [];
}

/** All the text of a reference, to be kept in a list; none where it can't be read, or loaded, which the user is told. */
export async function textToKeep(ref: string): Promise<string | undefined> {
  const citation = parseNaturalRef(ref);
  if (!citation) return undefined;
  try {
    await loadBooksOf([citation]);
    return citedText(rowsOf(citation), citation);
  } catch {
    say(VERSES_FAILED);
    return undefined;
  }
}
