import { type Book, books } from '../../lib/bible/books';
import { standsApart, verseText } from '../../lib/bible/verse-text';

/** A verse with the word of it that was found. */
export interface LoadedVerse {
  book: Book;
  c: number;
  v: number;
  words: string[];
  /** The Strong's numbers of its words, by their places. */
  strongs: Record<string, string>;
  vid: number;
  /** The place of the found word. */
  ti: number;
}

export function bookForVerseId(vid: number): Book {
  let [low, high] = [0, books.length - 1];
  while (low < high) {
    const middle = Math.ceil((low + high) / 2);
    if ((books[middle] as Book).offset <= vid) low = middle;
    else high = middle - 1;
  }
  return books[low] as Book;
}

/** "John 3:16" */
export function referenceOf({ book, c, v }: LoadedVerse): string {
  return `${book.name} ${c}:${v}`;
}

/** The first words of a verse, and whether more follow. */
export function beginningOf({ words }: LoadedVerse, count: number): { text: string; isCut: boolean } {
  const all = verseText(words).split(' ');
  return { text: all.slice(0, count).join(' '), isCut: all.length > count };
}

/** The tokens that a reader reads, each with its place and the space before it: no "¶", no margin notes. */
export function shownTokens(words: string[]): { token: string; index: number; space: string }[] {
  const shown: ReturnType<typeof shownTokens> = [];
  for (const [index, token] of words.entries()) {
    if (token === '+') break;
    if (token === '¶') continue;
    shown.push({ token, index, space: standsApart(token, shown.at(-1)?.token ?? '') ? ' ' : '' });
  }
  return shown;
}
