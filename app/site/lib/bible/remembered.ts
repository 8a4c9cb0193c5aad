import { nearestWord } from '../basics/misspelt';
import type { Book } from './books';
import { createLoader, fetchDataFile } from './data-file';
import { isFiller } from './filler';
import { inOldWords, spellingsOf } from './spellings';
import { stem } from './stem';
import { asInText } from './text-search';
import { textPlaces, type VerseRow } from './verse-text';

/** What helps to find a verse that is remembered in other words. */
export interface MemoryAids {
  /**
   * The data file `/strongs/meanings.js`: by the stem of an English word, the Strong's numbers of the words that mean it,
   * with blanks between them. So who remembers "anxious" finds "careful".
   */
  meanings: Record<string, string>;
  /** The data file `/sermon/renown.js`: a digit for each verse of the Bible, the higher the more others lead to it. */
  renown: string;
}

/** Without a file that can't be had, the search goes by the words of the text alone. */
export const loadMemoryAids = createLoader<void, MemoryAids>(async () => {
  const [meanings, renown] = await Promise.all([
    fetchDataFile<MemoryAids['meanings']>('/strongs/meanings.js', 'MEANINGS').catch(() => ({})),
    fetchDataFile<string>('/sermon/renown.js', 'RENOWN').catch(() => ''),
  ]);
  return { meanings, renown };
});

/** How much it counts, beside a word of the text, that one only has its meaning, or that it is a small one. */
const BY_MEANING = 0.85;
const SMALL = 0.8;
/** How much more a verse counts for each digit of its renown, and how much less for each of its words. */
const PER_DIGIT = 0.1;
const PER_WORD = 0.006;
/** Whatever is this much worse than the best isn't meant. */
const NEAR_BEST = 0.7;
/** A verse has at least so much of the query. */
const ENOUGH = 0.45;
const MOST_VERSES = 100;

export interface FoundVerse {
  book: Book;
  row: VerseRow;
  /** Its place among all the Bible's verses. */
  id: number;
  /** How much of the query it has, from 0 to 1. */
  likeness: number;
  /** Whether it has the very words. */
  isQuoted?: true;
}

/**
 * The verses that somebody may mean who remembers one nearly right, or in the words of today; the likeliest first. Each
 * word counts by how rare it is. `rowsOf` gives a book's verses, if they are there.
 */
export function rememberedVerses(
  query: string,
  books: Book[],
  rowsOf: (id: string) => VerseRow[] | undefined,
  { meanings, renown }: MemoryAids,
): FoundVerse[] {
  const texts = books.map((book) => ({ book, rows: rowsOf(book.id) ?? [] }));
  // All words have their numbers before they are looked for.
  for (const { rows } of texts) numbered(rows);
  const wanted = wantedBy(query, meanings);
  const bits = bitsOf(wanted, meanings);
  const times = { own: wanted.map(() => 0), meant: wanted.map(() => 0) };
  const verses = texts.flatMap(({ book, rows }) =>
    candidatesIn(rows, bits, times).map((verse) => ({ ...verse, book })),
  );
  const rarity = (count = 0) => Math.log(TOTAL / (count + 1));
  const weights = wanted.map(({ isSmall }, place) => {
    const own = rarity(times.own[place]) * (isSmall ? SMALL : 1);
    const meant = Math.min(own, rarity(times.meant[place])) * BY_MEANING;
    return { own, meant, most: times.own[place] || !times.meant[place] ? own : meant };
  });
  const whole = weights.reduce((sum, { most }) => sum + most, 0);
  const scored = verses.map(({ book, index, row, own, meant }) => {
    let score = 0;
    for (const [place, weight] of weights.entries()) {
      if (own & (1 << place)) score += weight.own;
      else if (meant & (1 << place)) score += weight.meant;
    }
    const id = book.offset + index;
    const digit = Number(renown[id]) || 0;
    const likeness = score / whole;
    return {
      book,
      row,
      id,
      likeness,
      score: (score * (1 + PER_DIGIT * digit)) / (1 + PER_WORD * row[2].length),
    };
  });
  const best = scored.reduce((most, { score }) => Math.max(most, score), 0);
  const least = Math.max(best * NEAR_BEST, whole * ENOUGH);
  return scored
    .filter(({ score }) => score > least)
    .sort((a, b) => b.score - a.score)
    .slice(0, MOST_VERSES);
}

/** The Bible's verses. */
const TOTAL = 31_102;

/** A word of a query. */
interface Wanted {
  /** Of all that the text may have for it. */
  stems: string[];
  isSmall: boolean;
}

/** So many have a bit of their own in a number. */
const MOST_WORDS = 31;

function wantedBy(query: string, meanings: MemoryAids['meanings']): Wanted[] {
  const words = new Map<string, Wanted>();
  const isKnown = (word: string) =>
    isFiller(word) || spellingsOf(word).some((one) => vocabulary.has(stem(one)) || meanings[stem(one)]);
  // Who is "brokenhearted" today, often had "a broken heart".
  const text = asInText(query).replace(/(?<=[a-z]{4})hearted\b/g, ' heart');
  for (const [typed] of text.matchAll(/[\p{L}\p{N}']+/gu)) {
    const word = isKnown(typed) ? typed : (nearestWord(typed, knownWords) ?? typed);
    const inText = inOldWords(word).split('|').flatMap(spellingsOf);
    // Of "for ever", the second word tells more.
    const stems = inText.map((spelling) => stem(spelling.split(' ').at(-1) ?? ''));
    words.set(stem(word), {
      stems: [stem(word), ...stems],
      isSmall: isFiller(word) || isFiller(word.replace(/^(?:an)?others?$/, 'them')),
    });
  }
  return [...words.values()].slice(0, MOST_WORDS);
}

/** A verse with some of the words: `own` has the bits of those that it has, and `meant` of those that it means as well. */
interface Candidate {
  row: VerseRow;
  index: number;
  own: number;
  meant: number;
}

/** The verses that have one of the telling words at least. Adds to `times` how many have each word. */
function candidatesIn(
  rows: VerseRow[],
  { own, meant, telling }: WordBits,
  times: Record<'own' | 'meant', number[]>,
): Candidate[] {
  const found: Candidate[] = [];
  let [index, ownBits, meantBits] = [0, 0, 0];
  for (const word of numbered(rows)) {
    ownBits |= own[word] ?? 0;
    meantBits |= meant[word] ?? 0;
    if (word !== END_OF_VERSE) continue;
    meantBits |= ownBits;
    count(ownBits, times.own);
    count(meantBits, times.meant);
    const row = rows[index];
    if (row && meantBits & telling) found.push({ row, index, own: ownBits, meant: meantBits });
    index++;
    ownBits = meantBits = 0;
  }
  return found;
}

function count(bits: number, times: number[]): void {
  for (let place = 0; bits >>> place; place++)
    if (bits & (1 << place)) times[place] = (times[place] ?? 0) + 1;
}

/** By a word's number, the bits of those in the query that it is, or that it means. */
interface WordBits {
  own: Int32Array;
  meant: Int32Array;
  /** The bits of all words but the small ones, unless there are no others. */
  telling: number;
}

function bitsOf(wanted: Wanted[], meanings: MemoryAids['meanings']): WordBits {
  const [own, meant] = [new Int32Array(places.size + 1), new Int32Array(places.size + 1)];
  const mark = (bits: Int32Array, words: string[], word: number) => {
    for (const place of words.flatMap((one) => vocabulary.get(one) ?? []))
      bits[place] = (bits[place] ?? 0) | (1 << word);
  };
  for (const [word, { stems, isSmall }] of wanted.entries()) {
    mark(own, stems, word);
    // A word alone says too little of what is meant.
    if (!isSmall && wanted.length > 1) mark(meant, meanings[stems[0] ?? '']?.split(' ') ?? [], word);
  }
  const telling = wanted.reduce((all, { isSmall }, word) => (isSmall ? all : all | (1 << word)), 0);
  return { own, meant, telling: telling || -1 };
}

/**
 * The text's words and Strong's numbers have numbers of our own, which are quicker to compare. Here they are found by a
 * word's stem.
 */
const vocabulary = new Map<string, number[]>();
const places = new Map<string, number>();
/** The words as they are written, for those that are misspelt. */
const knownWords = new Map<string, number>();
const END_OF_VERSE = 0;
const numberedBooks = new WeakMap<VerseRow[], Uint16Array>();

/** The words and Strong's numbers of a book by their places in the vocabulary. It is made once for each. */
function numbered(rows: VerseRow[]): Uint16Array {
  const known = numberedBooks.get(rows);
  if (known) return known;
  const words: number[] = [];
  for (const [, , tokens, strongs = {}] of rows) {
    for (const place of textPlaces(tokens)) {
      words.push(placeOf(tokens[place] ?? ''));
      const number = strongs[place];
      if (number) words.push(placeOf(number));
    }
    words.push(END_OF_VERSE);
  }
  const made = Uint16Array.from(words);
  numberedBooks.set(rows, made);
  return made;
}

function placeOf(word: string): number {
  const known = places.get(word);
  if (known !== undefined) return known;
  const place = places.size + 1;
  places.set(word, place);
  const isNumber = /^[GH]\d/.test(word);
  const key = isNumber ? word : stem(word.toLowerCase());
  if (!isNumber) knownWords.set(word.toLowerCase(), 0);
  vocabulary.set(key, [...(vocabulary.get(key) ?? []), place]);
  return place;
}
