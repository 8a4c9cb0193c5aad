import { type VerseRow, verseText } from '../../lib/bible/verse-text';

/** Each verse of a book as it is compared with: made when the book is first searched, and kept with it. */
const lowerCaseTexts = new WeakMap<VerseRow[], string[]>();

/** The text has straight apostrophes; many keyboards, and most pasted texts, have curly ones. */
const asInText = (words: string) => words.replace(/[‘’ʼ]/g, "'");

/** The first verses whose text holds the words, in whatever case, at any place. */
export function versesWith(words: string, rows: VerseRow[], limit: number): VerseRow[] {
  const wanted = asInText(words).toLowerCase();
  let texts = lowerCaseTexts.get(rows);
  if (!texts) {
    texts = rows.map(([, , tokens]) => verseText(tokens).toLowerCase());
    lowerCaseTexts.set(rows, texts);
  }
  const found: VerseRow[] = [];
  for (const [index, row] of rows.entries()) {
    if (found.length === limit) break;
    if (texts[index]?.includes(wanted)) found.push(row);
  }
  return found;
}

/** A text cut at the words: every second part, from the second on, is a place where they stand. */
export function cutAt(words: string, text: string): string[] {
  const literally = asInText(words).replace(/[\\^$.*+?()[\]{}|]/g, '\\$&');
  return text.split(new RegExp(`(${literally})`, 'i'));
}
