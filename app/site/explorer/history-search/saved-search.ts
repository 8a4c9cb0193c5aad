import { hash32 } from '../../lib/basics/hash';
import { oneLine } from '../../lib/basics/wording';
import type { SavedItem, SavedRecord } from '../../topics/core/saved-items';
import { type HistoryFilters, normalizeFilters } from './filters';

export const RAIL_LIMIT = 15;

/** A question as it is compared: two that differ only in case and punctuation are one. */
function normalizeQ(q: string): string {
  const words = q.toLowerCase().replace(/[‐-―"“”'‘’`.,!?;:()[\]{}<>/\\|*_~^+=@#$%&]/g, ' ');
  return oneLine(words);
}

function searchKey(q: string, filters: unknown): string {
  return `${normalizeQ(q)}::${Object.values(normalizeFilters(filters)).join('|')}`;
}

/** Other tools save searches without a mode. */
const isHistorySearch = ({ type, mode }: SavedItem) => type === 'search' && (mode ?? 'history') === 'history';

/** The record that saves a search among these items. A repeated search keeps what the user has said of it. */
export function savedSearch(
  items: SavedItem[],
  q: string,
  filters: HistoryFilters,
  now = Date.now(),
): SavedRecord {
  const key = searchKey(q, filters);
  // What a friend has sent holds their answer, and is no search to be run again.
  const own = items.filter(({ type, sharedKey }) => type === 'search' && !sharedKey);
  const earlier =
    own.find((item) => isHistorySearch(item) && searchKey(item.q ?? '', item.filters) === key) ??
    // The library takes the same question for the same search, whatever its filters.
    own.find((item) => !item.cat && item.q?.toLowerCase() === q.toLowerCase());
  const {
    id = `search_${hash32(key)}`,
    tags = [],
    pinned = false,
    folderId = null,
    created = now,
  } = earlier ?? {};
  return {
    id,
    type: 'search',
    mode: 'history',
    kind: 'search',
    q,
    n: q,
    filters,
    tags,
    pinned,
    folderId,
    created,
    updated: now,
  };
}

/** The searches that the rail lists, newest first. */
export function railSearches(items: SavedItem[]): SavedItem[] {
  return items
    .filter(isHistorySearch)
    .sort((a, b) => b.updated - a.updated)
    .slice(0, RAIL_LIMIT);
}
