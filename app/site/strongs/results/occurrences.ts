import { bookById, books } from '../../lib/bible/books';
import type { OccurrencePair } from '../../lib/bible/concordance';

export const PER_PAGE = 60;

export type Scope = 'all' | 'OT' | 'NT';

export interface Occurrence {
  pair: OccurrencePair;
  /** The occurrence's place in the whole list, from 1: the same under every scope, so that a link can name it. */
  ordinal: number;
}

/** The occurrences in one book, or else in the scope. */
export function narrowed(all: OccurrencePair[], scope: Scope, bookFilter: string | null): Occurrence[] {
  const book = bookById(bookFilter ?? '');
  const within = book ? [book] : books.filter(({ test }) => scope === 'all' || test === scope);
  const first = Math.min(...within.map(({ offset }) => offset));
  const end = Math.max(...within.map(({ offset, vcount }) => offset + vcount));
  const kept: Occurrence[] = [];
  all.forEach((pair, index) => {
    if (pair[0] >= first && pair[0] < end) kept.push({ pair, ordinal: index + 1 });
  });
  return kept;
}

export function pageCount(total: number): number {
  return Math.max(1, Math.ceil(total / PER_PAGE));
}
