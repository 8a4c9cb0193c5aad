import { chapterName, englishName } from '../../lib/bible/books';
import { readBookPassage } from '../../lib/bible/references';

/** A passage as the page shows it to its console. */
export interface ParsedRef {
  id: string;
  /** The book's name. */
  book: string;
  chapter: number;
  verse: number | null;
  verseEnd: number | null;
  wholeChapter: boolean;
}

/** A chapter, a verse or a range. */
export function parseRef(text: string): ParsedRef | null {
  const passage = readBookPassage(text);
  if (!passage) return null;
  const { book, c: chapter, v: verse, v2: verseEnd } = passage;
  return { id: book.id, book: book.name, chapter, verse, verseEnd, wholeChapter: verse === null };
}

/** "John 3", "John 3:16" or "John 3:16-18". */
export function formatRef({ id, chapter, verse, verseEnd, wholeChapter }: ParsedRef): string {
  const end = verseEnd && verseEnd !== verse ? `-${verseEnd}` : '';
  return wholeChapter ? chapterName(id, chapter) : `${englishName(id)} ${chapter}:${verse}${end}`;
}
