import { readPassages } from '../../lib/bible/references';
import { createVerseLoader } from '../../lib/bible/verse-loader';
import { excerptOf } from '../../topics/core/citations';
import type { NotesPanelRow } from './rows';

const books = createVerseLoader('/strongs/');

/** The verses that a mark stands on; none for a note, which has words of its own, and for whole chapters. */
const versesOf = ({ kind, ref }: NotesPanelRow) =>
  kind === 'note' ? [] : readPassages(ref).filter(({ v }) => v);

/** How marked verses begin: people know them by their words rather than by their place. Empty until their books have come. */
export function markedWords(row: NotesPanelRow): string {
  return versesOf(row)
    .map((passage) => excerptOf(books.loaded(passage.book.id) ?? [], passage))
    .filter(Boolean)
    .join(' … ')
    .replaceAll('… …', '…');
}

/** Fetches the books of marked verses, and tells whether any has come. */
export async function loadMarkedVerses(rows: NotesPanelRow[]): Promise<boolean> {
  const ids = rows.flatMap(versesOf).map(({ book }) => book.id);
  const missing = [...new Set(ids)].filter((id) => !books.loaded(id));
  const outcomes = await Promise.allSettled(missing.map(books.load));
  return outcomes.some(({ status }) => status === 'fulfilled');
}
