import { type Book, books } from '../../lib/bible/books';

/** A book by its place in the Bible, from 1 Genesis to 66 Revelation, with the number of its chapters. */
export interface AudiobookBook extends Book {
  bid: number;
  chaps: number;
}

/** What is to be read: a chapter, from a verse on. */
export interface Passage {
  book: AudiobookBook;
  c: number;
  v: number;
}

const CHAP_COUNTS = [
  50, 40, 27, 36, 34, 24, 21, 4, 31, 24, 22, 25, 29, 36, 10, 13, 10, 42, 150, 31, 12, 8, 66, 52, 5, 48, 12,
  14, 3, 9, 1, 4, 7, 3, 3, 3, 2, 14, 4, 28, 16, 24, 21, 28, 16, 16, 13, 6, 6, 4, 4, 5, 3, 6, 4, 3, 1, 13, 5,
  5, 3, 5, 1, 1, 1, 22,
];

export function bookByBid(bid: number): AudiobookBook | undefined {
  const book = books[bid - 1];
  return book && { ...book, bid, chaps: CHAP_COUNTS[bid - 1] ?? 1 };
}

/** The next chapter of the Bible, if there is one. */
export function chapterAfter({ book, c }: Passage): Passage | undefined {
  if (c < book.chaps) return { book, c: c + 1, v: 1 };
  const next = bookByBid(book.bid + 1);
  return next && { book: next, c: 1, v: 1 };
}

export function chapterBefore({ book, c }: Passage): Passage | undefined {
  if (c > 1) return { book, c: c - 1, v: 1 };
  const previous = bookByBid(book.bid - 1);
  return previous && { book: previous, c: previous.chaps, v: 1 };
}
