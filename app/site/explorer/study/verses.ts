import { bookById } from '../../lib/bible/books';
import { createVerseLoader } from '../../lib/bible/verse-loader';
import { type VerseRow, verseText } from '../../lib/bible/verse-text';

/** The Bible's text for the topic view, the verse panel and the search, so that none loads a book again. */
export const verses = createVerseLoader('/sermon/');

export async function loadBookVerses(id: string): Promise<VerseRow[] | null> {
  return bookById(id) ? verses.load(id) : null;
}

export function chapterRows(id: string, chapter: number): VerseRow[] {
  return verses.loaded(id)?.filter(([c]) => c === chapter) ?? [];
}

export function textOfVerse(id: string, chapter: number, verse: number): string {
  return verseText(chapterRows(id, chapter).find(([, v]) => v === verse)?.[2] ?? []);
}
