import { versesOf } from '../../lib/bible/passage';
import { readPassages } from '../../lib/bible/references';
import { createVerseLoader } from '../../lib/bible/verse-loader';
import { numberedText, numberedVerses, type PassageVerses } from '../../lib/bible/verse-text';
import { versesView } from '../../lib/ui/verses-view';
import type { NotesPanelRow } from './rows';

const books = createVerseLoader('/strongs/');

/** The passages that a mark stands on; none for a note, which has words of its own, and for whole chapters. */
const passagesOf = ({ kind, ref }: NotesPanelRow) =>
  kind === 'note' ? [] : readPassages(ref).filter(({ v }) => v);

/** The verses of a mark, as far as their books have come. */
const versesIn = (row: NotesPanelRow): PassageVerses[] =>
  passagesOf(row).map((passage) => ({
    book: passage.book.name,
    rows: versesOf(books.loaded(passage.book.id) ?? [], passage),
  }));

/** Marked verses in full: people know them by their words rather than by their place. Nothing until their books have come. */
export function markedVerses(row: NotesPanelRow) {
  const verses = numberedVerses(...versesIn(row));
  return verses.length > 0 ? versesView(verses) : undefined;
}

/** The same for a file. */
export const markedText = (row: NotesPanelRow): string => numberedText(...versesIn(row));

/** Fetches the books of marked verses, and tells whether any has come. */
export async function loadMarkedVerses(rows: NotesPanelRow[]): Promise<boolean> {
  const ids = rows.flatMap(passagesOf).map(({ book }) => book.id);
  const missing = [...new Set(ids)].filter((id) => !books.loaded(id));
  const outcomes = await Promise.allSettled(missing.map(books.load));
  return outcomes.some(({ status }) => status === 'fulfilled');
}
