import { bookById } from '../../lib/bible/books';

/** The events name five books by an older code than the reader's. */
const READER_CODES: Record<string, string> = {
  NAH: 'NAM',
  '1JO': '1JN',
  '2JO': '2JN',
  '3JO': '3JN',
  JDE: 'JUD',
};

export function readerCode(code: string): string {
  return READER_CODES[code] ?? code;
}

export function bookName(code: string): string {
  return bookById(readerCode(code))?.name ?? code;
}

/** An event's passage as people name it: "Nahum 1:1" for "NAH 1:1". */
export function withBookName(ref: string): string {
  return ref.replace(/^\w+/, bookName);
}
