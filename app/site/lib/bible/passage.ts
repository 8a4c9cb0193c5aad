import { type Book, chapterCount } from './books';
import type { VerseRow } from './verse-text';

/** A chapter, a verse of it, or its verses from `v` to `v2`. */
export interface Passage {
  c: number;
  v: number | null;
  v2: number | null;
}

/**
 * The numbers that follow a book's name, with the chapter that a book of one chapter is cited without: "Jude 24" is
 * 1:24, and "Jude 1-3" is 1:1-3. "Jude 1" stays the chapter. Whoever reads references passes their numbers through here.
 */
export function withChapter(book: Book, numbers: string): string {
  if (chapterCount(book) > 1) return numbers;
  const [, first, next] = /^(\d+)\s*(?:([-–:.])\s*\d)?/.exec(numbers) ?? [];
  const isRange = next === '-' || next === '–';
  const namesVerse = isRange || (!next && Number(first) > 1);
  return namesVerse ? `1:${numbers}` : numbers;
}

/** The passage that the numbers after a book's name begin with: "23", "3:16", "13:4-7". What follows it is left. */
export function readPassage(book: Book, numbers: string): Passage | null {
  const [, c, v, v2] = /^(\d+)(?:\s*:\s*(\d+)(?:\s*[-–]\s*(\d+))?)?/.exec(withChapter(book, numbers)) ?? [];
  return c ? { c: Number(c), v: v ? Number(v) : null, v2: v2 ? Number(v2) : null } : null;
}

/** The verses of a passage, out of its book's. */
export function versesOf(rows: VerseRow[], { c, v, v2 }: Passage): VerseRow[] {
  return rows.filter(
    ([chapter, verse]) => chapter === c && (v === null || (verse >= v && verse <= (v2 ?? v))),
  );
}
