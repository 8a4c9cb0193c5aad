import { type Book, books } from '../../lib/bible/books';
import { searchedText, standsApart, titlePlaces, versePlaces, verseText } from '../../lib/bible/verse-text';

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

/** The text that the found word stands in: the verse, or with it the title of its psalm. */
export function textAround({ words, ti }: LoadedVerse): string {
  return titlePlaces(words).includes(ti) ? searchedText(words) : verseText(words);
}

/** The first words of a verse, and whether more follow. */
export function beginningOf(verse: LoadedVerse, count: number): { text: string; isCut: boolean } {
  const all = textAround(verse).split(' ');
  return { text: all.slice(0, count).join(' '), isCut: all.length > count };
}

export interface ShownToken {
  token: string;
  index: number;
  /** What stands before it. */
  space: string;
}

/** The tokens that a reader reads, each with its place and the space before it: no "¶", no margin notes. */
export const shownTokens = (words: string[]): ShownToken[] => spaced(words, versePlaces(words));

/** The same of the title above a psalm. */
export const titleTokens = (words: string[]): ShownToken[] => spaced(words, titlePlaces(words));

function spaced(words: string[], places: number[]): ShownToken[] {
  const shown: ShownToken[] = [];
  for (const index of places) {
    const token = words[index] ?? '';
    if (token === '¶') continue;
    shown.push({ token, index, space: standsApart(token, shown.at(-1)?.token ?? '') ? ' ' : '' });
  }
  return shown;
}
