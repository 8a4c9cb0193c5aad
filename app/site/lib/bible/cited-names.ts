import { cutAtMatches } from '../basics/pieces';
import { oneLine } from '../basics/wording';
import { type AliasTable, aliasPairs } from './book-names';
import { bookById, books } from './books';
import { type Passage, readPassage } from './passage';

/** A reference within a text, as it is written there. */
export interface CitedPassage extends Passage {
  text: string;
  /** The book's code. */
  id: string;
}

const NUMBERS = String.raw`\d{1,3}(?::\d{1,3}(?:\s*[-–]\s*\d{1,3})?)?`;

/**
 * Makes the function that cuts prose into its references and what stands between them. A book is known by its name
 * and by its aliases, in their exact case: "mark 3" and "job 2" are seldom references.
 */
export function createRefCutter(aliases: AliasTable): (text: string) => (string | CitedPassage)[] {
  const ids = new Map([...books.map(({ name, id }) => [name, id] as const), ...aliasPairs(aliases)]);
  const reference = new RegExp(String.raw`\b(${anyNameOf([...ids.keys()])})\s+(${NUMBERS})\b`, 'g');
  return (text) =>
    cutAtMatches(text, reference, ([written, name = '', numbers = '']) => {
      const book = bookById(ids.get(oneLine(name)) ?? '');
      const passage = book && readPassage(book, numbers);
      return passage && { ...passage, text: written, id: book.id };
    });
}

/** For a pattern: the longest of these names that stands there, also across the end of a line. */
export function anyNameOf(names: string[]): string {
  const longestFirst = names.toSorted((a, b) => b.length - a.length);
  return longestFirst.join('|').replaceAll(' ', String.raw`\s+`);
}
