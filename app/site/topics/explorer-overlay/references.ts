import { readBookPassage } from '../../lib/bible/references';
import type { Citation } from '../core/citations';

export const UNREADABLE = 'Could not parse that reference. Try "John 3:16" or "Rom 8:28".';

/** Reads "John 3", "Jn 3:16" and "1 Cor 13:4-7". The book need not have that chapter and verse. */
export function parseNaturalRef(text: string): Citation | null {
  const passage = readBookPassage(text);
  if (!passage) return null;
  const { book, c, v, v2 } = passage;
  return { id: book.id, c, v: v || 1, v2: v2 || null, ...(v === null && { whole: true }) };
}
