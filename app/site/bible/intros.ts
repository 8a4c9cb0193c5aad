import texts from './intros.json';

/** What a reader wants to know before the first chapter of a book: plain text. */
export interface BookIntro {
  /** The book in a line. */
  t: string;
  /** The introduction, one paragraph. */
  n: string;
}

/** The introductions by the book's code. */
const intros: Record<string, BookIntro> = texts;

export { intros as BIBLE_INTROS };

declare global {
  /** The introductions as the page's later scripts see them; a page without this script doesn't have them. */
  const BIBLE_INTROS: typeof intros;
}
