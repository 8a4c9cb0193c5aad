import { byName } from '../../lib/basics/by-name';
import { hash32 } from '../../lib/basics/hash';
import { onceEach } from '../../lib/basics/once-each';
import { changeTime, revivedAt } from '../../lib/store/latest';
import { allOf, namesakesIn } from '../../lib/store/namesakes';
import type { SavedItem } from '../../topics/core/saved-items';
import { isLive } from './sessions';
import { cleanTags, textOf, truncateTitle } from './text';
import {
  type ChatFolder,
  type ChatHistoryState,
  type ChatSession,
  type Library,
  type MetaPatch,
  MODES,
} from './types';

/** What sessions and saved items have in common. */
type Item = ChatSession | SavedItem;
type Deletion = Pick<ChatSession, 'deleted' | 'deletedOf'>;
type Meta = Partial<Pick<ChatSession, 'pinned' | 'tags' | 'folderId' | 'customTitle' | 'kind'>>;

interface Timed {
  id: string;
  updated: number;
  deleted: boolean;
}

/**
 * The list with a change, and a new time, on the records that it concerns; the very same list where there are none. The change
 * may give a time of its own.
 */
export function changed<Kept extends Timed>(
  list: Kept[],
  concerns: (record: Kept) => boolean,
  change: (record: Kept) => object,
  now: number,
): Kept[] {
  if (!list.some(concerns)) return list;
  return list.map((record) =>
    concerns(record) ? { ...record, updated: changeTime(record.updated, now), ...change(record) } : record,
  );
}

/**
 * When something counts as changed that is only filed, tagged or restored. That is no new work: all that it happens to at once
 * keeps its date, and its place among the rest.
 */
const STILL = 0;

export function liveAmong(ids: readonly string[]): (record: Timed) => boolean {
  const wanted = new Set(ids);
  return ({ id, deleted }) => !deleted && wanted.has(id);
}

/** The state with these lists; the very same one where neither has changed. Tombstones and pointers follow them. */
export function withRecords(
  state: ChatHistoryState,
  sessions: ChatSession[],
  folders = state.folders,
): ChatHistoryState {
  if (sessions === state.sessions && folders === state.folders) return state;
  const before = new Set<Timed>([...state.sessions, ...state.folders]);
  const touched = [...sessions, ...folders].filter((record) => !before.has(record));
  const buried = touched
    .filter(({ deleted }) => deleted)
    .map((record) => ({
      id: record.id,
      deletedAt: record.updated,
      ...('deletedOf' in record && { of: record.deletedOf }),
    }));
  const touchedIds = new Set(touched.map(({ id }) => id));
  const tombstones = [
    ...buried.toReversed(),
    ...state.tombstones.filter(({ id }) => !touchedIds.has(id)),
  ].sort((a, b) => b.deletedAt - a.deletedAt);
  const unlessBuried = (pointer: string | null) => (buried.some(({ id }) => id === pointer) ? null : pointer);
  const currentByMode = { ...state.currentByMode };
  for (const mode of MODES) currentByMode[mode] = unlessBuried(currentByMode[mode]);
  return { ...state, sessions, folders, tombstones, currentByMode, currentId: unlessBuried(state.currentId) };
}

function withItems(
  { state, saved }: Library,
  concerns: (item: Item) => boolean,
  change: (item: Item) => Meta | Deletion,
  now: number,
): Library {
  return {
    state: withRecords(state, changed(state.sessions, concerns, change, now)),
    saved: changed(saved, concerns, change, now),
  };
}

function withFolders(
  library: Library,
  concerns: (folder: ChatFolder) => boolean,
  change: (folder: ChatFolder) => Partial<ChatFolder>,
  now: number,
): Library {
  const { state } = library;
  const folders = changed(state.folders, concerns, change, now);
  return { ...library, state: withRecords(state, state.sessions, folders) };
}

export function applyMeta(patch: MetaPatch): Meta {
  return {
    ...('pinned' in patch && { pinned: Boolean(patch.pinned) }),
    ...('tags' in patch && { tags: cleanTags(patch.tags) }),
    ...('folderId' in patch && { folderId: textOf(patch.folderId) || null }),
    ...('customTitle' in patch && { customTitle: truncateTitle(patch.customTitle) || null }),
    ...(textOf(patch.kind) && { kind: patch.kind }),
  };
}

/** The state with what the user says of a session. A title has a time of its own, for it goes on with each question. */
export function withMeta(
  state: ChatHistoryState,
  id: string,
  patch: MetaPatch,
  now: number,
): ChatHistoryState {
  const meta = applyMeta(patch);
  const change = ({ titledAt = 0, updated }: ChatSession) => ({
    ...meta,
    metaUpdated: now,
    // Later than all that was known of the session, also where another device's clock is ahead.
    ...('customTitle' in meta && { titledAt: changeTime(Math.max(titledAt, updated), now) }),
  });
  return withRecords(state, changed(state.sessions, liveAmong([id]), change, now));
}

export const asDeleted = ({ updated }: Timed): Deletion => ({ deleted: true, deletedOf: updated });

export function removed(library: Library, ids: string[], now: number): Library {
  return withItems(library, liveAmong(ids), asDeleted, now);
}

/** The library with these sessions, saved items and folders restored. A folder comes back without what has left it. */
export function restored(library: Library, ids: string[], now: number): Library {
  // A folder of the same name was one with it to the user, and was deleted with it.
  const namesakes = namesakesIn(library.state.folders, createdAt);
  const wanted = new Set(ids.flatMap((id) => [id, ...allOf(namesakes, id)]));
  const concerns = ({ id, deleted }: Timed) => deleted && wanted.has(id);
  const back = (record: Deletion & Timed) => ({
    deleted: false,
    updated: revivedAt(record, record.updated),
  });
  const coming = new Set(library.state.folders.filter(concerns).map(({ id }) => id));
  const hasLeft = ({ deleted, folderId }: Item) => !deleted && coming.has(folderId ?? '');
  const unfiled = withItems(library, hasLeft, () => ({ folderId: null }), STILL);
  return withFolders(withItems(unfiled, concerns, back, now), concerns, back, now);
}

/** Whether something was made or changed after that moment. What another device's clock puts into the future wasn't. */
export const isSince = (time: number, { updated }: Pick<Timed, 'updated'>, now = Date.now()) =>
  updated > time && updated <= now;

/**
 * The library with everything deleted, but for what came after the user was asked. The entries keep their folders, so that
 * Undo brings all back as it was.
 */
export function cleared(library: Library, now: number, askedAt = now): Library {
  const isMeant = (record: Timed) => !record.deleted && !isSince(askedAt, record, now);
  return withFolders(withItems(library, isMeant, asDeleted, now), isMeant, asDeleted, now);
}

export function moved(library: Library, ids: string[], folderId: string | null, now: number): Library {
  const folder = folderId || null;
  const shown = shownFolders(library.state);
  const isLiving = liveAmong(ids);
  const seenAs = (id: string | null) => shown.get(id ?? '') ?? id;
  // Filing something where it already lies is no change: it would undo what another device does with it meanwhile.
  const isMoved = (item: Item) => isLiving(item) && seenAs(item.folderId) !== seenAs(folder);
  if (![...library.state.sessions, ...library.saved].some(isMoved)) return library;
  const filed = withItems(library, isMoved, () => ({ folderId: folder }), STILL);
  // Another device may delete the folder without knowing what it holds by now: a later one stays.
  return withFolders(filed, liveAmong([folder ?? '']), () => ({}), now);
}

export function tagged(library: Library, ids: string[], given: unknown): Library {
  const added = cleanTags(given);
  if (added.length === 0) return library;
  return withItems(library, liveAmong(ids), ({ tags }) => ({ tags: cleanTags([...tags, ...added]) }), STILL);
}

export function untagged(library: Library, ids: string[], given: unknown): Library {
  const dropped = cleanTags(given).map((tag) => tag.toLowerCase());
  if (dropped.length === 0) return library;
  const stays = (tag: string) => !dropped.includes(tag.toLowerCase());
  return withItems(library, liveAmong(ids), ({ tags }) => ({ tags: tags.filter(stays) }), STILL);
}

const createdAt = ({ created }: ChatFolder) => created;

export const shownFolders = onceEach(({ folders }: ChatHistoryState) =>
  namesakesIn(folders.filter(isLive), createdAt),
);

export function liveFolders({ folders }: ChatHistoryState): ChatFolder[] {
  return folders.filter(isLive).sort((a, b) => byName(a.name, b.name));
}

/** A new folder; nothing for a blank name. */
export function freshFolder(
  { folders }: ChatHistoryState,
  given: unknown,
  now: number,
): ChatFolder | undefined {
  const name = truncateTitle(given);
  if (!name) return undefined;
  const idAt = (time: number) => `f${hash32(`${name}|${time}`)}${time.toString(36).slice(-3)}`;
  let time = now;
  while (folders.some(({ id }) => id === idAt(time))) time++;
  return { id: idAt(time), name, created: now, updated: now, deleted: false };
}

export function withFolderName(library: Library, id: string, given: unknown, now: number): Library {
  const name = truncateTitle(given);
  const same = allOf(shownFolders(library.state), id);
  return withFolders(library, liveAmong(same), () => (name ? { name } : {}), now);
}

/**
 * The library without a folder, and so with its entries unfiled. They go on naming it: where another device has filed something
 * there meanwhile, it stays with all that it held.
 */
export function withoutFolder(library: Library, id: string, now: number): Library {
  const same = allOf(shownFolders(library.state), id);
  const without = withFolders(library, liveAmong(same), asDeleted, now);
  if (without.state === library.state) return library;
  return withItems(
    without,
    ({ folderId }) => same.includes(folderId ?? ''),
    () => ({}),
    STILL,
  );
}
