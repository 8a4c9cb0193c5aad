import { createVerseLoader } from '../../lib/bible/verse-loader';
import { verseText } from '../../lib/bible/verse-text';
import type { NotesPanelRow } from './rows';

const books = createVerseLoader('/strongs/', { keepFailures: true });

/** The words of a marked verse: people know it by them rather than by its place. Empty until its book has come. */
export function markedWords({ kind, place }: NotesPanelRow): string {
  if (kind === 'note' || !place?.v) return '';
  const verse = books.loaded(place.bid)?.find(([c, v]) => c === place.c && v === place.v);
  return verse ? verseText(verse[2]) : '';
}

/** Fetches the books of marked verses, and tells whether any has come. */
export async function loadMarkedVerses(rows: NotesPanelRow[]): Promise<boolean> {
  const ids = rows.flatMap(({ kind, place }) => (kind !== 'note' && place?.v ? place.bid : []));
  const missing = [...new Set(ids)].filter((id) => !books.loaded(id));
  const outcomes = await Promise.allSettled(missing.map(books.load));
  return outcomes.some(({ status }) => status === 'fulfilled');
}
