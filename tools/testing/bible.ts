import { readFileSync } from 'node:fs';
import { books } from '../../app/site/lib/bible/books';
import { type VerseRow, verseText } from '../../app/site/lib/bible/verse-text';

// Tests have the site built by this; the benchmark has built it by itself.
if (process.env.VITEST) await import('./built');

/** Every verse of the built Bible as it reads, by its name: 'GEN 1:1'. */
export const verses = new Map<string, string>();

for (const { id, vfile } of books) {
  const rows: VerseRow[] = JSON.parse(readFileSync(`build/app/site/strongs/${vfile}`, 'utf8'));
  for (const [chapter, verse, tokens] of rows) verses.set(`${id} ${chapter}:${verse}`, verseText(tokens));
}
