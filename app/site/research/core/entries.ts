/*
 * Turns sessions and saved items into entries of one shape, and tells whether an entry passes a
 * set of filters. Each kind has its own converter, and both build on the same common part. Folders
 * are settled afterwards in `listEntries`, where the whole state is at hand, so a converter's
 * result still has its raw folder id and no folder name.
 */
import { DAY } from '../../lib/basics/dates';
import type { SavedItem } from '../../topics/core/saved-items';
import { shownFolders } from './organise';
import { asFilters, asSearch, asTurns } from './parse';
import { isBlank, isLive } from './sessions';
import { textOf } from './text';
import type { ChatSession, ChatTurn, Library, LibraryEntry, LibraryFilters } from './types';

/** What stands for a title where there is none. */
export const UNTITLED = 'Untitled';

/** Every live session that holds something, then every live saved item. */
export function listEntries({ state, saved }: Library): LibraryEntry[] {
  const shown = shownFolders(state);
  // Holds the names of all folders, but is only asked for ids that `shown` has let through.
  const names = new Map(state.folders.map(({ id, name }) => [id, name]));
  const sessions = state.sessions.filter((session) => isLive(session) && !isBlank(session));
  return [...sessions.map(sessionToItem), ...saved.filter(isLive).map(savedToItem)].map((entry) => {
    // What has outlived its folder is unfiled.
    const folderId = shown.get(entry.folderId ?? '') ?? null;
    return { ...entry, folderId, folderName: names.get(folderId ?? '') ?? null };
  });
}

export function sessionToItem(session: ChatSession): LibraryEntry {
  const { kind, mode, customTitle, turns, messages, search, filters } = session;
  // An empty title counts as none, so the search's words or the first question can stand in.
  const title = customTitle || session.title || search?.q || turns[0]?.q || UNTITLED;
  return {
    ...commonPart(session),
    kind,
    mode,
    title,
    customTitle,
    turns,
    messages,
    search,
    filters,
    saved: null,
  };
}

function savedToItem(item: SavedItem): LibraryEntry {
  const { type, updated, q, cat, n } = item;
  const mode = item.mode || 'ai';
  const customTitle = textOf(item.customTitle) || null;
  // `saved` keeps the item itself, which tells such an entry from a session's, where it is null.
  return {
    ...commonPart(item),
    kind: type === 'topic' || type === 'chat' ? type : 'search',
    mode,
    title: customTitle || item.title || n || q || 'Saved item',
    customTitle,
    turns: Array.isArray(item.turns) ? asTurns(item.turns) : null,
    search: asSearch(item.search, mode, updated),
    filters: asFilters(item.filters),
    q,
    cat,
    n,
    saved: item,
  };
}

/** What sessions and saved items say in the same way. */
function commonPart({ id, tags, pinned, folderId, created, updated }: ChatSession | SavedItem) {
  return { id, tags, pinned, folderId, folderName: null, created, updated };
}

export function hasSources({ turns, search }: LibraryEntry): boolean {
  const cites = ({ sources }: ChatTurn) => (Array.isArray(sources) ? sources.length > 0 : Boolean(sources));
  return Boolean(turns?.some(cites) || search?.matches.length);
}

/**
 * A folder id of null asks for unfiled entries, while undefined or '' asks for nothing. Likewise
 * `pinned: false` wants unpinned ones; only a value that is no boolean lifts the condition.
 */
export function matchFilters(entry: LibraryEntry, filters: LibraryFilters): boolean {
  const { mode, folderId, pinned, dateFrom, dateTo } = filters;
  const time = entry.updated || entry.created || 0;
  // A bound that is no date compares as false, and so lets everything pass.
  const isOutside = time < Date.parse(dateFrom ?? '') || time > endOf(dateTo ?? '');
  return (
    !isOutside &&
    (!mode || entry.mode === mode) &&
    (folderId === undefined || folderId === '' || entry.folderId === folderId) &&
    (typeof pinned !== 'boolean' || entry.pinned === pinned) &&
    (typeof filters.hasSources !== 'boolean' || hasSources(entry) === filters.hasSources)
  );
}

/**
 * A bare date parses as midnight UTC, so "2024-05-01" is moved on to 23:59:59.999 of that day, and
 * entries from that day still pass. A bound with a time stays as it is.
 */
function endOf(bound: string): number {
  return Date.parse(bound) + (/^\d{4}-\d\d-\d\d$/.test(bound) ? DAY - 1 : 0);
}
