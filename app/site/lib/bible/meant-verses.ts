import { books } from './books';
import { type FoundVerse, likeliest, type MemoryAids, searchWords, type WordSearch } from './remembered';
import { isLiteral, mayMeanOthers, readingsOf, versesWith } from './text-search';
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
  search?: WordSearch,
): FoundVerse[] {
  const found = isLiteral(text)
    ? versesWithTerms(text, rowsOf)
    : likeliest(search ?? searchWords(text, books, rowsOf, aids), aids);
  const renownOf = ({ id }: FoundVerse) => Number(aids.renown[id]) || 0;
  const quoted = found.filter(({ isQuoted }) => isQuoted).sort((a, b) => renownOf(b) - renownOf(a));
  return mayMeanOthers(text, quoted.length) ? [...new Set([...quoted, ...found])] : quoted;
}

function versesWithTerms(text: string, rowsOf: (id: string) => VerseRow[] | undefined): FoundVerse[] {
  const [terms] = readingsOf(text);
  return books.flatMap((book) => {
    const rows = rowsOf(book.id) ?? [];
    return versesWith(terms ?? { pos: [] }, rows, MOST_VERSES).map((row) => ({
      book,
      row,
      id: book.offset + rows.indexOf(row),
      likeness: 1,
      nearness: 1,
      isQuoted: true,
    }));
  });
}
