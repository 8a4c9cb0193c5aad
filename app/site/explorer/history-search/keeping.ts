import { randomTail } from '../../lib/store/record-id';
import { parseList } from '../../lib/store/records';
import { readJson, readText, writeText } from '../../lib/store/storage';
import type { ChatTurn } from '../../research/core/types';
import type { SavedRecord } from '../../topics/core/saved-items';
import { DEFAULT_FILTERS, type HistoryFilters } from './filters';
import { RAIL_LIMIT, railSearches, savedSearch } from './saved-search';

const LEGACY_KEY = 'bhs_saved_v1';
const MIGRATED_KEY = 'bhs_saved_lib_migrated_v1';

/** Keeps an answer as a session of its own, and its question as a saved search. */
export function keepAnswer(q: string, a: string, filters: HistoryFilters): ChatTurn {
  const ts = Date.now();
  const turn = { id: `bhs_${ts.toString(36)}_${randomTail(4)}`, q, a, ts, filters };
  const library = window.ChatHistory;
  if (library) {
    library.startNew('history');
    const session = library.saveTurn('history', turn);
    // `setMeta` doesn't change a session's filters. But `saveTurn` gives the stored record, and the next write takes
    // them along.
    session.filters = filters;
    library.setMeta(session.id, { filters });
  }
  saveSearchToLibrary(q, filters);
  return turn;
}

function saveSearchToLibrary(q: string, filters: HistoryFilters): void {
  const library = window.ChatHistory;
  library?.saveItem(savedSearch(library.listSavedItems(), q, filters));
}

/** Those of the old list, which is never changed, have no id. */
export function listSavedForRail(): SavedRecord[] {
  const items = window.ChatHistory?.listSavedItems();
  return items ? railSearches(items) : legacyList().slice(0, RAIL_LIMIT);
}

export function migrateLegacySaved(): void {
  if (!window.ChatHistory || readText(MIGRATED_KEY)) return;
  for (const { q } of legacyList()) saveSearchToLibrary(q, DEFAULT_FILTERS);
  writeText(MIGRATED_KEY, '1');
}

function legacyList(): { q: string }[] {
  return parseList(readJson(LEGACY_KEY), ({ q }) =>
    typeof q === 'string' && q.trim() ? { q: q.trim() } : undefined,
  );
}
