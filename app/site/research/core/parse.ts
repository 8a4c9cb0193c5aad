/*
 * Turns values of unknown shape into chat history state, sessions, turns, searches and folders
 * that the rest of the program can use. Readers of single values fall back to a default, null or
 * undefined, while readers of sessions and folders give undefined for a record without an id. The
 * state reader passes one clock reading down to its sessions and folders, and a session reads its
 * times first because its search and turns draw on them. Ids and search keys that are missing are
 * derived from the data itself, so reading the same data again gives the same ones.
 */
import { parseList } from '../../lib/store/records';
import { isRecord, listIn } from '../../lib/store/storage';
import { textOf, truncateTitle } from './text';
import {
  type ChatFolder,
  type ChatHistoryState,
  type ChatSession,
  type ChatTurn,
  type Filters,
  MODES,
  type ResearchMode,
  type SearchSnapshot,
} from './types';

export const SEARCH_MATCH_CAP = 25;

/**
 * Builds new arrays and a new pointer object on each call, since normalizeStateShape writes into
 * what it gets.
 */
export function emptyState(): ChatHistoryState {
  const currentByMode = { ai: null, dr: null, trace: null, passage: null, history: null };
  return { version: 2, sessions: [], folders: [], tombstones: [], currentByMode, currentId: null };
}

export const asMode = (found: unknown): ResearchMode => MODES.find((mode) => mode === found) ?? 'ai';

/**
 * Zero counts as no time, so callers can test the result for truth and put their own fallback
 * after ??.
 */
export const timeOf = (found: unknown): number | undefined =>
  typeof found === 'number' && Number.isFinite(found) && found !== 0 ? found : undefined;

/**
 * Checks only that there is an object; its members stay unchecked, and it is the same object, not
 * a copy.
 */
export const asFilters = (found: unknown): Filters | null => (isRecord(found) ? found : null);

/** Makes a sound library of whatever was stored or received. */
export function normalizeStateShape(found: unknown, now = Date.now()): ChatHistoryState {
  const state = emptyState();
  if (!isRecord(found)) return state;
  state.sessions = parseList(found.sessions, (one) => normalizeSession(one, now));
  state.folders = parseList(found.folders, (one) => asFolder(one, now));
  // A tombstone whose deletion time can't be read stays, with time 0.
  state.tombstones = parseList(found.tombstones, ({ id, deletedAt, of }) =>
    textOf(id)
      ? { id: textOf(id), deletedAt: timeOf(deletedAt) ?? 0, ...(timeOf(of) && { of: timeOf(of) }) }
      : undefined,
  );
  const pointers = isRecord(found.currentByMode) ? found.currentByMode : {};
  for (const mode of MODES) state.currentByMode[mode] = textOf(pointers[mode]) || null;
  state.currentId = textOf(found.currentId) || null;
  const current = state.sessions.find(({ id }) => id === state.currentId);
  // Fills the slot only where it is null: with currentId 's1' in mode 'dr', an empty dr slot
  // becomes 's1', but a stored pointer stays.
  if (current) state.currentByMode[current.mode] ??= current.id;
  return state;
}

export function normalizeSession(found: Record<string, unknown>, now = Date.now()): ChatSession | undefined {
  const id = textOf(found.id);
  if (!id) return undefined;
  const { messages, ...rest } = found;
  const mode = asMode(found.mode);
  // The turns below get the stored time instead of this one, because a fallback to now would
  // change their made-up ids at each reading.
  const created = timeOf(found.created) ?? now;
  const updated = timeOf(found.updated) ?? created;
  const search = asSearch(found.search, mode, updated);
  // The rest comes first, so unknown members survive but the checked ones below overwrite their
  // raw forms.
  return {
    ...rest,
    id,
    mode,
    kind: textOf(found.kind) || (search?.q ? 'search' : 'chat'),
    title: textOf(found.title),
    customTitle: textOf(found.customTitle) || null,
    ...(found.titledAt !== undefined && { titledAt: timeOf(found.titledAt) ?? 0 }),
    turns: asTurns(found.turns, timeOf(found.created)),
    ...(Array.isArray(messages) && { messages }),
    search,
    filters: asFilters(found.filters),
    tags: listIn(found.tags).filter((tag) => typeof tag === 'string'),
    pinned: Boolean(found.pinned),
    folderId: textOf(found.folderId) || null,
    metaUpdated: timeOf(found.metaUpdated) ?? 0,
    created,
    updated,
    deleted: Boolean(found.deleted),
  };
}

/**
 * The time is written in base 36: position 2 and time 36 give 't2_10'.
 */
export const turnId = (position: number, time: number): string => `t${position}_${time.toString(36)}`;

/**
 * Turns from storage or from outside. A missing id is made of what is there, never of the clock: two readings must give
 * the same turn, or a merge keeps both.
 */
export function asTurns(found: unknown, created = 0): ChatTurn[] {
  // Entries that aren't records go before the numbering, so positions count only the turns that
  // are kept.
  return listIn(found)
    .filter(isRecord)
    .map(({ id, ts, q, ...body }, index) => ({
      id: (typeof id === 'number' ? String(id) : textOf(id)) || turnId(index + 1, timeOf(ts) ?? created),
      ...(typeof q === 'string' && { q }),
      ...body,
      ...(timeOf(ts) && { ts: timeOf(ts) }),
    }));
}

export function asSearch(found: unknown, mode: string, time: number): SearchSnapshot | null {
  if (!isRecord(found)) return null;
  const { q, category, filters, total, ...rest } = found;
  const search = {
    ...(typeof q === 'string' && { q }),
    ...(category !== undefined && { category: textOf(category) || null }),
    ...(filters !== undefined && { filters: asFilters(filters) }),
    ...(typeof total === 'number' && { total }),
  };
  // A stored key wins over a computed one. Key, matches and ts are still in the rest, so they must
  // follow it.
  return {
    ...search,
    ...rest,
    key: textOf(found.key) || searchKey(mode, search),
    matches: listIn(found.matches).slice(0, SEARCH_MATCH_CAP),
    ts: timeOf(found.ts) ?? time,
  };
}

export function asFolder(found: Record<string, unknown>, now = Date.now()): ChatFolder | undefined {
  const id = textOf(found.id);
  if (!id) return undefined;
  const created = timeOf(found.created) ?? now;
  return {
    id,
    name: truncateTitle(found.name) || 'Folder',
    created,
    updated: timeOf(found.updated) ?? created,
    deleted: Boolean(found.deleted),
    ...(timeOf(found.deletedOf) && { deletedOf: timeOf(found.deletedOf) }),
  };
}

/**
 * This fixed order makes the signature independent of the order of a filter object's members.
 */
const FILTER_KEYS = 'mode category era region source src q book testament dateFrom dateTo'.split(' ');

/** A key that is the same for two searches that ask the same. */
export function searchKey(mode: string, search: Pick<SearchSnapshot, 'q' | 'category' | 'filters'>): string {
  const { q = '', category, filters } = search;
  // Mode 'ai', q ' Grace ', no category and book 'John' give 'ai|grace||book=john'.
  return [mode || 'ai', q.trim().toLowerCase(), category?.toLowerCase(), stableFilterSig(filters)].join('|');
}

function stableFilterSig(filters: Filters | null | undefined): string {
  return FILTER_KEYS.flatMap((key) => {
    const value = filters?.[key] ?? '';
    // Null, empty and object values, arrays included, add nothing, but 0 and false do.
    return value === '' || typeof value === 'object' ? [] : `${key}=${String(value).toLowerCase()}`;
  }).join('&');
}
