import { type Book, books } from '../../lib/bible/books';
import type { OccurrencePair } from '../../lib/bible/concordance';
import { bookForVerseId, type LoadedVerse } from '../data/verses';

export interface CanonSection {
  label: string;
  books: Book[];
}

/** Occurrences by book. A book without any is left out. */
export type BookCounts = Map<Book, number>;

const FIRST_BOOKS = {
  Law: 'GEN',
  History: 'JOS',
  Wisdom: 'JOB',
  Prophets: 'ISA',
  Gospels: 'MAT',
  Acts: 'ACT',
  Epistles: 'ROM',
  Rev: 'REV',
};
const starts = Object.values(FIRST_BOOKS).map((first) => books.findIndex(({ id }) => id === first));

export const CANON_SECTIONS: CanonSection[] = Object.keys(FIRST_BOOKS).map((label, index) => ({
  label,
  books: books.slice(starts[index], starts[index + 1]),
}));

const HEAT_LEVELS = 5;

export function countByBook(occurrences: OccurrencePair[]): BookCounts {
  const counts: BookCounts = new Map();
  for (const [vid] of occurrences) {
    const book = bookForVerseId(vid);
    counts.set(book, (counts.get(book) ?? 0) + 1);
  }
  return counts;
}

export function countIn(counts: BookCounts, some = books): number {
  return some.reduce((sum, book) => sum + (counts.get(book) ?? 0), 0);
}

/** How strongly a book is coloured: from 0 for no occurrence to 5 for as many as in the book with the most. */
export function heatLevel(count: number, highest: number): number {
  return Math.ceil((count * HEAT_LEVELS) / highest);
}

/** The English word that stands for the entry most often in these verses; of several, the first. */
export function dominantRendering(verses: LoadedVerse[]): string | undefined {
  const counts = new Map<string, number>();
  for (const { words, ti } of verses) {
    const form = words[ti]?.toLowerCase().replace(/[^a-z]/g, '');
    if (form) counts.set(form, (counts.get(form) ?? 0) + 1);
  }
  return [...counts].sort(([, a], [, b]) => b - a)[0]?.[0];
}
