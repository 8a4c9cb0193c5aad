import { isRecord } from '../../lib/store/storage';

/** A topic that a search has found, as it is stored and shared. */
export interface StoredMatch {
  name: string;
  category?: string;
  refs?: number;
  entries?: number;
}

/** Reads a match that may have come from a file or a friend. Its counts may be texts. */
export function reducedMatch(found: unknown): StoredMatch {
  if (!isRecord(found)) return { name: String(found ?? '') };
  const { name, category, refs, entries } = found;
  return {
    name: typeof name === 'string' ? name : '',
    category: typeof category === 'string' ? category : undefined,
    refs: countOf(refs),
    entries: countOf(entries),
  };
}

function countOf(found: unknown): number {
  if (typeof found === 'number') return found;
  return (typeof found === 'string' && Number.parseInt(found, 10)) || 0;
}
