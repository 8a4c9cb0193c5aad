import { findBook } from '../../../lib/bible/book-names';

/** Days that German counts: "5. Januar", "3. Advent". Some write English months so, but "1. May" begins a wish, and "1. Jan" may be somebody's name. */
const DAY =
  /^(?:jan\.|januar|january|jänner|feb|februar|february|märz|apr|april|mai|juni?|june|juli?|july|aug|august|sept?|september|okt|oktober|october|nov|november|dez|dezember|december|advent|sonntag|(?:weihnachts|oster|pfingst)(?:feier)?tag)(?!\p{L})/iu;

const CHAPTER = /^(\p{L}{3,})\.? \d/u;

/**
 * Whether a number that looks like a point's belongs to the words behind it, as in "5. Januar" or "5. Mose 6". John has a book without a
 * number as well, so that "1. John 3:16" may be the first of several verses.
 */
export function isOrdinal(number: string, words: string): boolean {
  if (DAY.test(words)) return true;
  const book = CHAPTER.exec(words)?.[1];
  return book !== undefined && findBook(`${number}. ${book}`) !== undefined && !findBook(book);
}
