import type { Kinship } from './akin-words';
import { isFiller } from './filler';
import { commonForm } from './said-words';

/** The words that say what a text is about, by their numbers; those of its name come first. */
export interface TellingWords {
  words: Uint32Array;
  inName: number;
}

/** What a longer text is about stands at its beginning: among thousands of words, some are akin to any. */
const MOST = 60;
const BEGINNING = 1000;
/** What has fewer words says less, and not more by each. */
const FEW = 4;

/** By words as they are written, and in their common form: thousands of texts are compared at every key. */
const written = new Map<string, number>();
const numbers = new Map<string, number>();

function numberOf(word: string): number {
  const known = written.get(word);
  if (known !== undefined) return known;
  const form = commonForm(word);
  const number = numbers.get(form) ?? numbers.size;
  numbers.set(form, number);
  written.set(word, number);
  return number;
}

/** "Job 38:4" has nothing to do with anybody's job. */
const CITATIONS = /(?:[1-3] )?\p{L}+ \d[\d:,-]*/gu;

const numbersIn = (text: string): number[] =>
  (text.replace(CITATIONS, ' ').match(/\p{L}+/gu) ?? []).filter((word) => !isFiller(word)).map(numberOf);

/** Reads a text as it is searched, whose first line is its name. */
export function tellingWordsIn(text: string): TellingWords {
  const end = text.indexOf('\n') + 1;
  const name = new Set(numbersIn(text.slice(0, end)));
  const words = new Set([...name, ...numbersIn(text.slice(end, end + BEGINNING))]);
  return { words: Uint32Array.from([...words].slice(0, MOST)), inName: name.size };
}

/**
 * How much each text says by its words that it is about what somebody looks for: half of that says the most akin word of its name, and
 * half all together.
 */
export function kinshipOf(texts: TellingWords[], kinship: Kinship): number[] {
  const shares = new Float32Array(numbers.size);
  for (const [word, share] of kinship) {
    const number = numbers.get(word);
    if (number !== undefined) shares[number] = share;
  }
  return texts.map(({ words, inName }) => {
    let sum = 0;
    let mostInName = 0;
    for (let place = 0; place < words.length; place++) {
      const share = shares[words[place] ?? 0] ?? 0;
      sum += share;
      if (place < inName && share > mostInName) mostInName = share;
    }
    return (mostInName + sum / Math.sqrt(Math.max(FEW, words.length))) / 2;
  });
}
