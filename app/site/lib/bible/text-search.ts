import { type VerseRow, verseText } from './verse-text';

/** Plain pieces of text, found in whatever case and at any place, also within a word. */
export interface TextTerms {
  /** All of these stand in the verse. Without any, nothing is found. */
  pos: string[];
  /** None of these does. */
  neg?: string[];
}

/** A book's verses as they are compared with, each made when it is first needed. */
const lowerCaseTexts = new WeakMap<VerseRow[], (string | undefined)[]>();

/** The text has straight apostrophes; many keyboards, and most pasted texts, have curly ones. */
export const asInText = (words: string) => words.replace(/[‘’ʼ]/g, "'").toLowerCase();

/** The first verses that the terms find. */
export function versesWith({ pos, neg = [] }: TextTerms, rows: VerseRow[], limit: number): VerseRow[] {
  if (pos.length === 0) return [];
  const [wanted, unwanted] = [pos.map(asInText), neg.map(asInText)];
  const mayHold = wordSieve(wanted);
  const texts = lowerCaseTexts.get(rows) ?? Array.from(rows, (): string | undefined => undefined);
  lowerCaseTexts.set(rows, texts);
  const found: VerseRow[] = [];
  for (const [index, row] of rows.entries()) {
    if (found.length === limit) break;
    if (texts[index] === undefined && !mayHold(row[2])) continue;
    texts[index] ??= verseText(row[2]).toLowerCase();
    const holds = (term: string) => texts[index]?.includes(term);
    if (wanted.every(holds) && !unwanted.some(holds)) found.push(row);
  }
  return found;
}

/**
 * Putting all verses together takes ten times as long as looking through their tokens. A run of letters lies within
 * one token, so most verses can be passed over unmade, and the long words tell soonest.
 */
function wordSieve(terms: string[]): (tokens: string[]) => boolean {
  const words = (terms.join(' ').match(/[a-z]+/g) ?? [])
    .sort((a, b) => b.length - a.length)
    .map((word) => ({ length: word.length, pattern: new RegExp(word, 'i') }));
  return (tokens) =>
    words.every(({ length, pattern }) =>
      tokens.some((token) => token.length >= length && pattern.test(token)),
    );
}

/** A text cut at the terms, the longest first: every second part, from the second on, is a place where one stands. */
export function cutAt(terms: string[], text: string): string[] {
  const literally = terms
    .toSorted((a, b) => b.length - a.length)
    .map((term) => asInText(term).replace(/[\\^$.*+?()[\]{}|]/g, '\\$&'));
  return text.split(new RegExp(`(${literally.join('|')})`, 'i'));
}
