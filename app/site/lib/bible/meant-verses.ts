import { books } from './books';
import { type FoundVerse, type MemoryAids, rememberedVerses } from './remembered';
import { mayMeanOthers, readingsOf, versesWith } from './text-search';
import type { VerseRow } from './verse-text';

const MOST_VERSES = 100;

/**
 * The verses that a text quotes, those first that others lead to most; then those that come nearest to it, where they may
 * be meant instead. It takes all books at once: a page that shows what it finds book by book reads them itself.
 */
export function meantVerses(
  text: string,
  rowsOf: (id: string) => VerseRow[] | undefined,
  aids: MemoryAids,
): FoundVerse[] {
  // A single word may stand within others, as "ruth" in "truth".
  const isSentence = /\S\s+\S/.test(text);
  const quoted = isSentence ? quotedVerses(text, rowsOf) : [];
  quoted.sort((a, b) => renownOf(b, aids) - renownOf(a, aids));
  if (!mayMeanOthers(text, quoted.length)) return quoted;
  const known = new Set(quoted.map(({ id }) => id));
  return [...quoted, ...rememberedVerses(text, books, rowsOf, aids).filter(({ id }) => !known.has(id))];
}

const renownOf = ({ id }: FoundVerse, { renown }: MemoryAids) => Number(renown[id]) || 0;

function quotedVerses(text: string, rowsOf: (id: string) => VerseRow[] | undefined): FoundVerse[] {
  for (const reading of readingsOf(text)) {
    const found = books.flatMap((book) => {
      const rows = rowsOf(book.id) ?? [];
      return versesWith(reading, rows, MOST_VERSES).map((row) => ({
        book,
        row,
        id: book.offset + rows.indexOf(row),
        likeness: 1,
        isQuoted: true as const,
      }));
    });
    if (found.length > 0) return found;
  }
  return [];
}
