import type { Book } from '../../lib/bible/books';
import { type VerseRow, verseText } from '../../lib/bible/verse-text';

export interface VerseHit {
  /** The book's code. */
  book: string;
  chapter: number;
  verse: number;
  score: number;
  matchedAll: boolean;
  ref: string;
  text: string;
}

const STOP_WORDS = new Set(
  'the and a an of in to for is are was were be or on that this it as by with at from'.split(' '),
);

/** The verses that hold a word of the query, which is in lower case, also inside a longer word. The best first. */
export function searchVerses(bible: [Book, VerseRow[]][], query: string): VerseHit[] {
  const words = query.split(/\s+/);
  const telling = words.filter((word) => word.length >= 2 && !STOP_WORDS.has(word));
  const keywords = telling.length > 0 ? telling : words;

  const hits: VerseHit[] = [];
  for (const [{ id, name }, rows] of bible) {
    for (const [chapter, verse, tokens] of rows) {
      const text = verseText(tokens);
      const lower = text.toLowerCase();
      const counts = keywords.map((keyword) => countIn(lower, keyword)).filter((count) => count > 0);
      if (counts.length === 0) continue;
      const occurrences = counts.reduce((sum, count) => sum + count);
      const matchedAll = counts.length === keywords.length;
      const score = occurrences * (matchedAll ? 2 : 1) + counts.length / 2;
      hits.push({ book: id, chapter, verse, score, matchedAll, ref: `${name} ${chapter}:${verse}`, text });
    }
  }
  return hits.sort((a, b) => b.score - a.score);
}

/** How often a text holds a keyword. Occurrences may overlap. */
function countIn(text: string, keyword: string): number {
  let count = 0;
  for (let at = text.indexOf(keyword); at >= 0; at = text.indexOf(keyword, at + 1)) count++;
  return count;
}
