import { stem } from './stem';
import { textPlaces, type VerseRow } from './verse-text';

/**
 * The text's words and Strong's numbers have numbers of our own, which are quicker to compare. Here they are found by a
 * word's stem.
 */
export const vocabulary = new Map<string, number[]>();
const places = new Map<string, number>();
export const END_OF_VERSE = 0;
/** The words by their numbers. */
const written: string[] = [];
/** By their numbers, what are words; the others are Strong's numbers and punctuation. */
const areWords: boolean[] = [];
const numberedBooks = new WeakMap<VerseRow[], Uint16Array>();
/** Those whose words aren't counted yet. */
const uncounted: Uint16Array[] = [];
const times: number[] = [];
const counted = { words: new Map<string, number>() };

/** How many numbers there are by now. */
export const vocabularySize = (): number => places.size + 1;

/**
 * The words of a book by their numbers, each followed by that of its Strong's number, if it has one. It is made once for
 * each book.
 */
export function numbered(rows: VerseRow[]): Uint16Array {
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
  setNumbered(rows, made);
  return made;
}

/** Spares the counting to a book whose words are numbered by what `placeOf` says of them. */
export function setNumbered(rows: VerseRow[], words: Uint16Array): void {
  numberedBooks.set(rows, words);
  if (words.length > 0) uncounted.push(words);
}

/** The words as they are written, each with what speaks against it where a misspelt one is near: few people mean a rare one. */
export function writtenWords(): Map<string, number> {
  const texts = uncounted.splice(0);
  if (texts.length === 0) return counted.words;
  const written = new Map<string, number>();
  for (const text of texts) for (const place of text) times[place] = (times[place] ?? 0) + 1;
  for (const [word, place] of places) {
    if (!isWord(place)) continue;
    const cost = RAREST - Math.min(Math.log10(times[place] ?? 1), 3.5) / 5;
    const lower = word.toLowerCase();
    written.set(lower, Math.min(cost, written.get(lower) ?? RAREST));
  }
  counted.words = written;
  return written;
}

const RAREST = 0.7;

/** Those of a verse's words that have one of these Strong's numbers. */
export function wordsWith(strongs: string[], verse: Uint16Array): string[] {
  const wanted = new Set(strongs.flatMap((number) => vocabulary.get(number) ?? []));
  return [...verse].flatMap((place, at) => (wanted.has(place) ? (written[verse[at - 1] ?? 0] ?? []) : []));
}

export const isWord = (place: number): boolean => areWords[place] === true;

export const isStrongs = (word: string): boolean => /^[GH]\d/.test(word);

export function placeOf(word: string): number {
  const known = places.get(word);
  if (known !== undefined) return known;
  const place = places.size + 1;
  places.set(word, place);
  written[place] = word;
  areWords[place] = !isStrongs(word) && /[\p{L}\p{N}]/u.test(word);
  const key = isStrongs(word) ? word : stem(word.toLowerCase());
  vocabulary.set(key, [...(vocabulary.get(key) ?? []), place]);
  return place;
}
