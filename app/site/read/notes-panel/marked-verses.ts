import { onceEach } from '../../lib/basics/once-each';
import { createVerseLoader } from '../../lib/bible/verse-loader';
import { type VerseRow, verseText } from '../../lib/bible/verse-text';
import type { NotesPanelRow } from './rows';

const books = createVerseLoader('/strongs/', { keepFailures: true });
const wordsIn = onceEach(
  (verses: VerseRow[]) => new Map(verses.map(([c, v, tokens]) => [`${c}:${v}`, tokens])),
);

/** The words of a marked verse: people know it by them rather than by its place. Empty until its book has come. */
export function markedWords({ kind, place }: NotesPanelRow): string {
  if (kind === 'note' || !place?.v) return '';
  const verses = books.loaded(place.bid);
  return verseText((verses && wordsIn(verses).get(`${place.c}:${place.v}`)) ?? []);
}

/** Fetches the books of marked verses, and tells whether any has come. */
export async function loadMarkedVerses(rows: NotesPanelRow[]): Promise<boolean> {
  const ids = rows.flatMap(({ kind, place }) => (kind !== 'note' && place?.v ? place.bid : []));
  const missing = [...new Set(ids)].filter((id) => !books.loaded(id));
  const outcomes = await Promise.allSettled(missing.map(books.load));
  return outcomes.some(({ status }) => status === 'fulfilled');
}
