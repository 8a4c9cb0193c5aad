import type { Book } from './books';
import { withWordsApart } from './compounds';
import { tellingWords } from './filler';
import { loadLexiconWords, NO_LEXICON_WORDS } from './lexicon-words';
import { needIn } from './need';
import { versesOf } from './passage';
import { readPassages } from './references';
import {
  type FoundVerse,
  likeliest,
  loadMemoryAids,
  type MemoryAids,
  originalsIn,
  searchWords,
  wordsFoundIn,
} from './remembered';
import { isQuestion, NOT_WORD_FOR_WORD, soughtIn, type TextTerms, unquoted, wishIn } from './text-search';
import type { VerseRow } from './verse-text';

/** So much of a question stands together in a verse that may be meant by its words. */
const TOGETHER = 0.55;

/** What a search lists where the text hasn't got a query's very words, or hardly. */
export interface NearestVerses {
  verses: Pick<FoundVerse, 'book' | 'row' | 'id'>[];
  /** What is marked in them. */
  terms: string[];
  /** Stands above them, so that nobody takes them for verses with the very words. */
  remark: string;
}

/** What such a search needs beside the text. */
export async function loadNearestAids(): Promise<MemoryAids> {
  const [aids, lexicon] = await Promise.all([
    loadMemoryAids(),
    loadLexiconWords().catch(() => NO_LEXICON_WORDS),
  ]);
  return { ...aids, lexicon };
}

/** `found` is how many verses have the very words. */
export function nearestVerses(
  typed: string,
  found: number,
  books: Book[],
  rowsOf: (id: string) => VerseRow[] | undefined,
  aids: MemoryAids,
): NearestVerses {
  const need = needIn(typed);
  if (need) {
    // Whoever asks whether God hates them isn't shown whom he does.
    const verses = need.passages.flatMap(readPassages).flatMap(({ book, ...passage }) => {
      const rows = (books.includes(book) && rowsOf(book.id)) || [];
      return versesOf(rows, passage).map((row) => ({ book, row, id: book.offset + rows.indexOf(row) }));
    });
    return { verses, terms: [], remark: 'These verses may comfort you.' };
  }
  const asTyped = unquoted(typed);
  const texts = books.map(({ id }) => rowsOf(id) ?? []);
  const query = found > 0 ? asTyped : withWordsApart(asTyped, texts, aids.meanings);
  const wish = wishIn(query);
  const { isIn } = soughtIn({ pos: [wish ?? ''] });
  const { search, found: nearest } = likeliestFor(query, books, rowsOf, aids);
  const wished = wish ? nearest.filter(({ row }) => isIn(row[2])) : [];
  const verses = wished.length > 0 ? wished : nearest;
  const quoted = query === asTyped ? [] : verses.filter(({ isQuoted }) => isQuoted);
  if (quoted.length > 0) return { verses: quoted, terms: [query], remark: '' };
  const areOriginals = originalsIn(query, aids).length > 0;
  return { verses, terms: wordsFoundIn(verses, search), remark: remarkOn(found, areOriginals) };
}

/**
 * What a search lists in all: the verses with the very phrase, then those that have its words apart, the likeliest first, and last
 * those that may be meant instead. Where verses have both of two words, none is meant that has only one.
 */
export function withNearest<Hit>(
  { quoted, apart }: { quoted: Hit[]; apart: Hit[] },
  words: TextTerms | undefined,
  nearest: NearestVerses,
  hitOf: (book: Book, row: VerseRow) => Hit,
  nameOf: (hit: Hit) => string,
  most: number,
): { hits: Hit[]; remark: string } {
  const hasAll = ({ row }: { row: VerseRow }) => words !== undefined && soughtIn(words).isIn(row[2]);
  const asHits = (verses: NearestVerses['verses']) => verses.map(({ book, row }) => hitOf(book, row));
  const known = [...quoted, ...asHits(nearest.verses.filter(hasAll)), ...apart];
  const isPair = words?.pos.length === 2 && known.length > 0;
  const others = isPair ? [] : asHits(nearest.verses.filter((verse) => !hasAll(verse)));
  const byName = new Map([...known, ...others].map((hit) => [nameOf(hit), hit]));
  const hits = [...byName.values()].slice(0, most);
  const areAllKnown = hits.length <= new Set(known.map(nameOf)).size;
  return { hits, remark: areAllKnown ? '' : nearest.remark };
}

/**
 * The small words of a question stand in many a verse, here and there. Where none has them together, its one telling word says
 * more: "how do I get saved".
 */
function likeliestFor(query: string, ...text: [Book[], (id: string) => VerseRow[] | undefined, MemoryAids]) {
  const searchFor = (words: string) => {
    const search = searchWords(words, ...text);
    return { search, found: likeliest(search, text[2]) };
  };
  const whole = searchFor(query);
  const [word = '', another] = tellingWords(query);
  const isScattered =
    isQuestion(query) && !another && !whole.found.some(({ nearness }) => nearness > TOGETHER);
  return isScattered ? searchFor(word) : whole;
}

function remarkOn(found: number, areOriginals: boolean): string {
  if (found > 0) return 'Verses that say it in other words stand here too, the likeliest first.';
  return areOriginals
    ? 'That is Hebrew or Greek. These are the best-known verses that have it there.'
    : NOT_WORD_FOR_WORD;
}
