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
const texts: Uint16Array[] = [];
/** Those whose words aren't counted yet. */
const uncounted: Uint16Array[] = [];
const times: number[] = [];
const counted = { words: new Map<string, number>() };

/**
 * Goes through all places in the text where one of some words stands, given by their numbers. `wordAt` tells the number of the
 * word that stands so many before or after it in its verse.
 */
export function eachWordOf<Word>(
  wanted: Map<number, Word>,
  visit: (word: Word, wordAt: (step: number) => number) => void,
): void {
  const areWanted = new Uint8Array(vocabularySize());
  for (const place of wanted.keys()) areWanted[place] = 1;
  for (const words of texts) {
    for (let at = 0; at < words.length; at++) {
      const word = areWanted[words[at] ?? 0] ? wanted.get(words[at] ?? 0) : undefined;
      if (word === undefined) continue;
      visit(word, (step) => {
        let [next, left] = [at, Math.abs(step)];
        while (left > 0 && words[next]) {
          next += Math.sign(step);
          if (isWord(words[next] ?? END_OF_VERSE)) left--;
        }
        return words[next] ?? END_OF_VERSE;
      });
    }
  }
}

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
  if (words.length === 0) return;
  texts.push(words);
  uncounted.push(words);
}

/** Tells of a word whether it stands in a verse with one of these stems, in whatever form. */
export function standsWith(stems: string[]): (word: string) => boolean {
  const [areSought, areBeside] = [new Uint8Array(vocabularySize()), new Uint8Array(vocabularySize())];
  for (const place of stems.flatMap((one) => vocabulary.get(one) ?? [])) areSought[place] = 1;
  for (const words of texts) {
    let [start, isFound] = [0, false];
    for (let at = 0; at < words.length; at++) {
      const place = words[at] ?? 0;
      if (areSought[place]) isFound = true;
      if (place !== END_OF_VERSE) continue;
      if (isFound) for (const beside of words.subarray(start, at)) areBeside[beside] = 1;
      [start, isFound] = [at + 1, false];
    }
  }
  return (word) => vocabulary.get(stem(word))?.some((place) => areBeside[place]) ?? false;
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

/** A word in small letters, by its number. */
export const writtenAs = (place: number): string => (written[place] ?? '').toLowerCase();

export const isWord = (place: number): boolean => areWords[place] === true;

const withCapital = (word: string) => word.charAt(0).toUpperCase() + word.slice(1);

/** The numbers of a word in this very form, with a capital or without. */
export const placesWritten = (word: string): number[] =>
  [word, withCapital(word)].flatMap((one) => places.get(one) ?? []);

/** Whether the text has a word only with a capital. */
export const isName = (word: string): boolean => !places.has(word) && places.has(withCapital(word));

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
