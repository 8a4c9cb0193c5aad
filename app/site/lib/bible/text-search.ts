import { escapeRegExp } from '../basics/markup';
import { type VerseRow, verseText } from './verse-text';

/** Plain pieces of text, found in whatever case and at any place, also within a word. */
export interface TextTerms {
  /** All of these stand in the verse. Without any, nothing is found. */
  pos: string[];
  /** None of these does. */
  neg?: string[];
}

/** Each verse of a book as it is compared with: made when the book is first searched, and kept with it. */
const lowerCaseTexts = new WeakMap<VerseRow[], string[]>();

/** The text has straight apostrophes; many keyboards, and most pasted texts, have curly ones. */
export const asInText = (words: string) => words.replace(/[‘’ʼ]/g, "'").toLowerCase();

/** The first verses that the terms find. */
export function versesWith({ pos, neg = [] }: TextTerms, rows: VerseRow[], limit: number): VerseRow[] {
  if (pos.length === 0) return [];
  const [wanted, unwanted] = [pos.map(asInText), neg.map(asInText)];
  let texts = lowerCaseTexts.get(rows);
  if (!texts) {
    texts = rows.map(([, , tokens]) => verseText(tokens).toLowerCase());
    lowerCaseTexts.set(rows, texts);
  }
  const found: VerseRow[] = [];
  for (const [index, row] of rows.entries()) {
    if (found.length === limit) break;
    const holds = (term: string) => texts[index]?.includes(term);
    if (wanted.every(holds) && !unwanted.some(holds)) found.push(row);
  }
  return found;
}

/** A text cut at the terms, the longest first: every second part, from the second on, is a place where one stands. */
export function cutAt(terms: string[], text: string): string[] {
  const literally = terms.toSorted((a, b) => b.length - a.length).map((term) => escapeRegExp(asInText(term)));
  return text.split(new RegExp(`(${literally.join('|')})`, 'i'));
}
