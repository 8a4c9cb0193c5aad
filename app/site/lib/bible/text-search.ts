import { escapeRegExp } from '../basics/markup';
import { searchedText, type VerseRow } from './verse-text';

/** Plain pieces of text, found in whatever case and at any place, also within a word. */
export interface TextTerms {
  /** All of these stand in the verse. Without any, nothing is found. */
  pos: string[];
  /** None of these does. */
  neg?: string[];
}

/**
 * Each verse of a book with its tokens run together: made when the book is first searched, and kept with it. That is
 * three times as quick as its true text, which is then needed only of the few verses that have the wanted letters.
 */
const runTogether = new WeakMap<VerseRow[], string[]>();

/**
 * Words as the Bible's text has them: "Bethlehem" for the "Beth-lehem" of printed Bibles, "Caesar" for "Cæsar", and
 * straight apostrophes for the curly ones of keyboards and pasted texts.
 */
export const asInText = (words: string) =>
  words.toLowerCase().replace(/[‘’ʼ]/g, "'").replaceAll('æ', 'ae').replace(HYPHEN_IN_WORD, '');

/** Only "joint-heirs" and words like "God-ward" have theirs in the text. */
const HYPHEN_IN_WORD = /(?<=[a-z])[-\u2010\u2011](?!ward\b|heirs\b)/g;

/** The first verses that the terms find. */
export function versesWith({ pos, neg = [] }: TextTerms, rows: VerseRow[], limit: number): VerseRow[] {
  if (pos.length === 0) return [];
  const [wanted, unwanted] = [pos.map(asInText), neg.map(asInText)];
  const wantedLetters = wanted.map((term) => term.replaceAll(' ', ''));
  const letters = runTogether.get(rows) ?? rows.map(([, , tokens]) => tokens.join('').toLowerCase());
  runTogether.set(rows, letters);
  const found: VerseRow[] = [];
  for (const [index, row] of rows.entries()) {
    if (found.length === limit) break;
    if (!wantedLetters.every((term) => letters[index]?.includes(term))) continue;
    const text = searchedText(row[2]).toLowerCase();
    const holds = (term: string) => text.includes(term);
    if (wanted.every(holds) && !unwanted.some(holds)) found.push(row);
  }
  return found;
}

/** A text cut at the terms, the longest first: every second part, from the second on, is a place where one stands. */
export function cutAt(terms: string[], text: string): string[] {
  const literally = terms.toSorted((a, b) => b.length - a.length).map((term) => escapeRegExp(asInText(term)));
  return text.split(new RegExp(`(${literally.join('|')})`, 'i'));
}
