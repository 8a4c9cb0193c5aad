import { type Book, books, chapterCount } from '../../lib/bible/books';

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

export function bookByBid(bid: number): AudiobookBook | undefined {
  const book = books[bid - 1];
  return book && { ...book, bid, chaps: chapterCount(book) };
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
