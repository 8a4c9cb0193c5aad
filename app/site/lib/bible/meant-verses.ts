import { books } from './books';
import { type FoundVerse, likeliest, type MemoryAids, searchWords, type WordSearch } from './remembered';
import { isLiteral, mayMeanOthers, readingsOf, soughtIn, versesWith } from './text-search';
import type { VerseRow } from './verse-text';

const MOST_VERSES = 100;
/** No verse has as much. */
const MOST_RENOWN = 10;
/** How much renown a verse gains by opening with the text: whoever remembers one begins as it does. */
const OPENING = 3;
/** The likeness of a verse that has all words, but for what is lost in adding. */
const ALL_WORDS = 0.999;

/** Whether a verse has all words of a text, side by side or apart. */
export const hasAllWords = ({ likeness }: FoundVerse): boolean => likeness > ALL_WORDS;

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
  const { isIn, signAfter } = soughtIn({ pos: [text], areWhole: true });
  /** "Let there be light" is in more than one verse, but word for word in one. */
  const rankOf = ({ id, row: [, , tokens] }: FoundVerse) =>
    (isIn(tokens) ? MOST_RENOWN : 0) + (signAfter(tokens) ? OPENING : 0) + (Number(aids.renown[id]) || 0);
  const quoted = found
    .filter(({ isQuoted }) => isQuoted)
    .map((verse) => ({ verse, rank: rankOf(verse) }))
    .sort((a, b) => b.rank - a.rank)
    .map(({ verse }) => verse);
  const others = mayMeanOthers(text, quoted.length) ? found : found.filter(hasAllWords);
  return [...new Set([...quoted, ...others])];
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
