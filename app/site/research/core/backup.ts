/*
 * Turns the library into an export and takes a file back in. An import first finds the lists in
 * the file, then parses each record and joins it with the user's own by id. The result is trimmed,
 * and only then is it counted what the library has gained. Neither direction writes anything: the
 * caller gets the new library and must store it.
 */
import { sameJson } from '../../lib/store/json';
import { changeTime, revivedAt } from '../../lib/store/latest';
import { parseList } from '../../lib/store/records';
import { isRecord, recordIn } from '../../lib/store/storage';
import type { SavedItem } from '../../topics/core/saved-items';
import { deletionsIn, mergeSessionPair } from './form';
import { liveFolders } from './organise';
import { asFolder, normalizeSession } from './parse';
import { asSavedItem, withIdIn, withTurnsOf } from './saved';
import { isLive } from './sessions';
import { trimState } from './trim';
import type { ChatFolder, ChatSession, Library, Tombstone } from './types';

export const LIBRARY_SCHEMA = 'qv_explorer_library_v1';

export interface LibraryExport {
  schema: typeof LIBRARY_SCHEMA;
  version: 2;
  exportedAt: number;
  folders: ChatFolder[];
  sessions: ChatSession[];
  savedItems: SavedItem[];
  tombstones: Tombstone[];
}

/**
 * Deleted records stay behind, but the tombstones go along.
 */
export function libraryExport({ state, saved }: Library, now: number): LibraryExport {
  return {
    schema: LIBRARY_SCHEMA,
    version: 2,
    exportedAt: now,
    folders: liveFolders(state),
    sessions: state.sessions.filter(isLive),
    savedItems: saved.filter(isLive),
    tombstones: state.tombstones,
  };
}

/** The library with what a file holds, and how many records that has added or brought back. */
export function withImport(
  { state, saved }: Library,
  file: unknown,
  now: number,
): { library: Library; count: number } {
  const lists = listsOf(file);
  const deletions = deletionsIn(state.tombstones);

  /** Joins two lists. What the user had deleted comes back with its date, and no tombstone on any device undoes that. */
  function united<One extends Kept>(
    own: One[],
    imported: One[],
    join = (kept: One, _other: One) => kept,
  ): One[] {
    // A map keeps the place of an id that is set again, so the user's own records hold their order
    // and new ones follow.
    const byId = new Map(own.map((record) => [record.id, record]));
    for (const record of imported.filter(isLive)) {
      const kept = byId.get(record.id);
      const both = kept ? join(kept, record) : record;
      // The deletion may be known from the record itself or, once that is gone, from its tombstone
      // alone.
      const last = kept ?? deletions.get(record.id);
      // Only for what was deleted. A live or unknown record keeps the date it has after joining.
      const revival = last?.deleted && {
        deleted: false,
        updated: revivedAt(last, last.updated, record.updated),
      };
      byId.set(record.id, revival ? { ...both, ...revival } : both);
    }
    return [...byId.values()];
  }

  // Spread after what was found, so it overrides a deletion marked in the file. Sessions don't get
  // it: one that is marked as deleted there is passed over.
  const live = { deleted: false };
  const folders = united(
    state.folders,
    parseList(lists.folders, (found) => asFolder({ ...found, ...live }, now)),
  );
  const sessions = united(
    state.sessions,
    parseList(lists.sessions, (found) => normalizeSession(found, now)),
    (kept, other) => withAdditions(kept, other, now),
  );
  const items = united(
    saved,
    parseList(lists.savedItems, (found) => withIdIn(saved, asSavedItem({ ...found, ...live }, now))),
    (kept, other) => withTurnsOf(kept, other, now),
  );

  const next = trimState({ ...state, sessions, folders }, now);
  const library = { state: next, saved: items };
  // Taken after trimming, so a session that was trimmed away doesn't count. With a live before,
  // and a, b and c after, the count is 2, even if b was only brought back.
  const [before, after] = [liveIds({ state, saved }), liveIds(library)];
  // A record that is live again must not keep a tombstone. `next` came from a fresh object, so the
  // state passed in stays as it was.
  next.tombstones = next.tombstones.filter(({ id }) => !after.has(id));
  return { library, count: [...after].filter((id) => !before.has(id)).length };
}

function liveIds({ state, saved }: Library): Set<string> {
  return new Set([...state.folders, ...state.sessions, ...saved].filter(isLive).map(({ id }) => id));
}

type Kept = ChatFolder | ChatSession | SavedItem;

function withAdditions(kept: ChatSession, imported: ChatSession, now: number): ChatSession {
  const both = mergeSessionPair(kept, imported);
  // Nothing new in the file: the same object goes back, with its old date.
  if (sameJson(both, kept)) return kept;
  // A later date from the file stands, say 700 against 500. If the date is still 500 though the
  // content differs, the session gets a new one, so that it counts as changed.
  return both.updated > kept.updated ? both : { ...both, updated: changeTime(kept.updated, now) };
}

/** The lists in a file, which is an export, or a bare list of sessions or of saved items. */
function listsOf(file: unknown): Record<string, unknown> {
  if (!Array.isArray(file)) return recordIn(file);
  const [first] = file as unknown[];
  // The first element decides for the whole list. An empty list is taken as saved items and adds
  // nothing.
  return isRecord(first) && (first.turns || first.mode) ? { sessions: file } : { savedItems: file };
}
