import { createBookLookup } from '../../lib/bible/book-names';
import { bookById, englishName } from '../../lib/bible/books';
import { readPassage } from '../../lib/bible/passage';

export interface ParsedRef {
  id: string;
  /** The book's name. */
  book: string;
  chapter: number;
  verse: number | null;
  verseEnd: number | null;
  wholeChapter: boolean;
}

const REFERENCE = /^((?:\d\s?)?[a-z][a-z.\s]*)\s(\d+(?::\d+(?:\s*[-–]\s*\d+)?)?)$/i;

const findBook = createBookLookup({});

/** A chapter, a verse or a range, by a book's name or code; or by one of the aliases, which name its code. */
export function parseRef(text: string, aliases: Record<string, string> = {}): ParsedRef | null {
  const [, name = '', numbers = ''] = REFERENCE.exec(text.trim()) ?? [];
  const key = name.replaceAll('.', '').replace(/\s+/g, ' ').trim().toLowerCase();
  const alias = [key, key.replaceAll(' ', '')].find((form) => Object.hasOwn(aliases, form));
  const book = alias ? bookById(aliases[alias] ?? '') : findBook(key);
  const passage = book && readPassage(book, numbers);
  if (!book || !passage) return null;
  const { c: chapter, v: verse, v2: verseEnd } = passage;
  return { id: book.id, book: book.name, chapter, verse, verseEnd, wholeChapter: verse === null };
}

/** "John 3", "John 3:16" or "John 3:16-18". */
export function formatRef({ id, chapter, verse, verseEnd, wholeChapter }: ParsedRef): string {
  const end = verseEnd && verseEnd !== verse ? `-${verseEnd}` : '';
  return `${englishName(id)} ${chapter}${wholeChapter ? '' : `:${verse}${end}`}`;
}
