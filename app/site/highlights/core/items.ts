import { DAY } from '../../lib/basics/dates';
import { grouped } from '../../lib/basics/grouped';
import { commonPassages } from '../../lib/bible/passage';
import { readPassages, writePassages } from '../../lib/bible/references';
import { changeTime, latest } from '../../lib/store/latest';
import { lastingIn, lastingList } from '../../lib/store/parts';
import { idIn } from '../../lib/store/record-id';
import { isRecord, recordIn } from '../../lib/store/storage';
import type { StoreParts } from '../../lib/store/synced-store';
import { LIBRARY_KEY } from './follow-marks';

/** A highlight or a bookmark. */
export interface LibraryItem {
  id: string;
  /** 'highlight' or 'bookmark'. */
  type: string;
  /** The verse as the page showed it: "John 3:16". Of a range from which verses were taken, what is left. */
  ref: string;
  /** The name of a highlight's colour. */
  color: string;
  note: string;
  /** The tool in which it was made. */
  tool: string;
  at: number;
  /** A removed item stays for a while, or it would come back from a device that still has it. */
  deleted?: boolean;
  deletedAt?: number;
  /** Given where the user wants no such mark on the verse; left out where another has taken its place. */
  isUnmarked?: true;
  /**
   * When recovery, or another colour, last said that it is wanted. A removed item tells by it what whoever removed it had
   * seen.
   */
  restoredAt?: number;
  /** When verses were last taken from it. */
  narrowedAt?: number;
  /** What it covered before that. */
  whole?: string;
  /** The ids of marks on some of its verses that it has taken the place of: collections may know these. */
  joined?: string[];
}

export interface RecentVerse {
  ref: string;
  tool: string;
  at: number;
}

export interface LibraryState {
  items: LibraryItem[];
  /** Newest first. */
  recent: RecentVerse[];
}

/** What makes two items mark the same verse in the same way. */
export type Mark = Pick<LibraryItem, 'ref' | 'type'>;

const SOFT_DELETE_TTL = 90 * DAY;
const MAX_RECENT = 50;

export const libraryStore: StoreParts<LibraryState> = {
  key: LIBRARY_KEY,
  tool: 'library',
  empty: { items: [], recent: [] },
  parse: asLibrary,
  merge: mergeLibraries,
  renew: renewLibrary,
  lasting: lastingIn(
    'items',
    lastingList(
      ({ id }) => id,
      changedAt,
      ({ deleted }) => deleted,
    ),
  ),
};

/** A stored or received value; whatever isn't there counts as empty. */
export function asLibrary(found: unknown): LibraryState {
  const library = recordIn(found);
  return {
    ...library,
    items: records(library.items).map(asItem),
    recent: recentIn(library),
  };
}

/** Only the verses last looked at, without a pass over thousands of marks. */
export const recentIn = (found: unknown): RecentVerse[] => records(recordIn(found).recent).map(asRecent);

function records(list: unknown): Record<string, unknown>[] {
  return Array.isArray(list) ? list.filter(isRecord) : [];
}

function asRecent({ ref, tool, at }: Record<string, unknown>): RecentVerse {
  return { ref: normalRef(ref), tool: String(tool ?? 'hub'), at: Number(at) || 0 };
}

function asItem(found: Record<string, unknown>): LibraryItem {
  const { type, color, note } = found;
  return {
    ...found,
    ...asRecent(found),
    id: idIn(found),
    type: String(type ?? 'highlight'),
    color: String(color ?? 'yellow'),
    note: String(note ?? ''),
  };
}

export function normalRef(ref: unknown): string {
  return String(ref ?? '')
    .trim()
    .replace(/\s+/g, ' ');
}

const markOf = ({ type, ref }: Mark) => `${type} ${ref}`;

/**
 * What people see, newest first. Two devices may have marked a verse before they knew of each other: the newest mark
 * counts.
 */
export function visibleItems(items: LibraryItem[], type?: string): LibraryItem[] {
  const newest = new Map<string, LibraryItem>();
  for (const item of items) {
    if (item.deleted || !item.ref || (type && item.type !== type)) continue;
    const mark = markOf(item);
    const known = newest.get(mark);
    if (!known || item.at >= known.at) newest.set(mark, item);
  }
  return [...newest.values()].sort((a, b) => b.at - a.at);
}

/** How many marks people see; no more are counted than `limit`. */
export function countMarks(items: LibraryItem[], limit: number): number {
  const marks = new Set<string>();
  for (const item of items) {
    if (!item.deleted && item.ref) marks.add(markOf(item));
    if (marks.size === limit) break;
  }
  return marks.size;
}

/** The items with a new one, which takes the place of any mark of the same kind on its verse. */
export function withItem(items: LibraryItem[], item: LibraryItem, now: number): LibraryItem[] {
  const others = items.filter(({ id }) => id !== item.id);
  return withNewMark(withDeleted(others, [item], now), item);
}

/** The items with the first mark of its kind on its verse. It outlasts a removal by a device whose clock is ahead. */
export function withNewMark(items: LibraryItem[], item: LibraryItem): LibraryItem[] {
  const isRemoval = ({ isUnmarked, ref, type }: LibraryItem) =>
    isUnmarked && ref === item.ref && type === item.type;
  const removedAt = Math.max(0, ...items.filter(isRemoval).map(changedAt));
  return [...items, removedAt > changedAt(item) ? { ...item, restoredAt: changeTime(removedAt) } : item];
}

export const withoutMarks = (items: LibraryItem[], marks: Mark[], now: number): LibraryItem[] =>
  withDeleted(items, marks, now, { isUnmarked: true });

function withDeleted(
  items: LibraryItem[],
  marks: Mark[],
  now: number,
  reason?: Pick<LibraryItem, 'isUnmarked'>,
): LibraryItem[] {
  const unwanted = new Set(marks.map(markOf));
  const refs = new Set(marks.map(({ ref }) => ref));
  return items.map((item) =>
    !item.deleted && refs.has(item.ref) && unwanted.has(markOf(item))
      ? { ...item, deleted: true, deletedAt: changeTime(item.restoredAt, now), ...reason }
      : item,
  );
}

/** The items with a mark that covers only these verses of its own from now on. */
export function withNarrowed(
  items: LibraryItem[],
  { ref, type }: Mark,
  left: string,
  now: number,
): LibraryItem[] {
  return items.map((item) =>
    item.ref === ref && item.type === type && !item.deleted
      ? { ...item, ref: left, whole: item.whole ?? ref, narrowedAt: changeTime(changedAt(item), now) }
      : item,
  );
}

/** The items with a highlight in another colour, which counts as made now. */
export function withRecoloured(items: LibraryItem[], ref: string, color: string, now: number): LibraryItem[] {
  return items.map((item) => {
    if (item.ref !== ref || item.type !== 'highlight' || item.deleted) return item;
    const at = changeTime(changedAt(item), now);
    return { ...item, color, at, restoredAt: at };
  });
}

/** The items with one that was removed, under its id, by which collections know it. */
export function withRestored(items: LibraryItem[], item: LibraryItem, now: number): LibraryItem[] {
  const today = items.find(({ id }) => id === item.id);
  return withItem(items, { ...item, restoredAt: changeTime(today && changedAt(today), now) }, now);
}

export function withRecent(recent: RecentVerse[], verse: RecentVerse): RecentVerse[] {
  return [verse, ...recent.filter(({ ref }) => ref && ref !== verse.ref)].slice(0, MAX_RECENT);
}

/**
 * Merges two libraries. A deletion beats whatever the other did with the item, but for recovery; else the later version
 * stays, whole.
 */
export function mergeLibraries(one: LibraryState, other: LibraryState, now = Date.now()): LibraryState {
  const items = [...one.items, ...other.items].filter(({ id }) => id);
  const recent = [...one.recent, ...other.recent].filter(({ ref }) => ref);
  return {
    items: withoutUnmarked(unite(items, ({ id }) => id, survivor))
      .filter((item) => !item.deleted || now - changedAt(item) <= SOFT_DELETE_TTL)
      .sort((a, b) => a.at - b.at || order(a.id, b.id)),
    recent: unite(
      recent,
      ({ ref }) => ref,
      (a, b) => latest(a, b, ({ at }) => at),
    )
      .sort((a, b) => b.at - a.at || order(a.ref, b.ref))
      .slice(0, MAX_RECENT),
  };
}

/**
 * Whoever removes a mark wants none on that verse: one that another device has made before, unseen, goes as well. A note
 * that nobody has read stays.
 */
function withoutUnmarked(items: LibraryItem[]): LibraryItem[] {
  const removals = grouped(
    items.filter((item) => item.deleted && item.isUnmarked),
    ({ ref }) => ref,
  );
  const isUnwanted = (item: LibraryItem) =>
    !item.deleted &&
    !item.note &&
    removals.get(item.ref)?.some((other) => other.type === item.type && changedAt(other) > changedAt(item));
  return items.filter((item) => !isUnwanted(item));
}

/** Brings back an earlier library's marks that are gone or differ today. */
function renewLibrary(earlier: LibraryState, present: LibraryState, until: number): LibraryState {
  const now = Date.now();
  const items = new Map(present.items.map((item) => [item.id, item]));
  // To look for the rivals of each among thousands would hold up the page.
  const marks = grouped(present.items, markOf);
  for (const item of visibleItems(earlier.items)) {
    const rivals = (marks.get(markOf(item)) ?? []).filter((rival) => items.get(rival.id) === rival);
    const [shown] = visibleItems(rivals);
    const isSame = shown?.color === item.color && shown.note === item.note;
    if (isSame || rivals.some((rival) => changedAt(rival) > until)) continue;
    const today = items.get(item.id);
    const touched = new Set([...rivals, ...(today ? [today] : [])]);
    for (const next of withRestored([...touched], item, now)) items.set(next.id, next);
  }
  return { items: [...items.values()], recent: earlier.recent };
}

function unite<T>(list: T[], keyOf: (entry: T) => string, choose: (a: T, b: T) => T): T[] {
  const byKey = new Map<string, T>();
  for (const entry of list) {
    const known = byKey.get(keyOf(entry));
    byKey.set(keyOf(entry), known ? choose(known, entry) : entry);
  }
  return [...byKey.values()];
}

function survivor(a: LibraryItem, b: LibraryItem): LibraryItem {
  const wantedAt = ({ restoredAt = 0 }: LibraryItem) => restoredAt;
  if (wantedAt(a) !== wantedAt(b)) return latest(a, b, wantedAt);
  const removedAt = (item: LibraryItem) => (item.deleted ? changedAt(item) : -1);
  if (removedAt(a) !== removedAt(b)) return latest(a, b, removedAt);
  const later = latest(a, b, changedAt);
  return later.deleted || a.ref === b.ref ? later : { ...later, ref: leftOfBoth(a.ref, b.ref) };
}

/** What is left of a mark from which two devices have taken different verses. That may be nothing. */
function leftOfBoth(one: string, other: string): string {
  const [some, others] = [readPassages(one), readPassages(other)];
  const book = some[0]?.book;
  return book ? writePassages(commonPassages(some, others).map((passage) => ({ book, ...passage }))) : '';
}

function changedAt({ deleted, deletedAt, restoredAt = 0, narrowedAt = 0, at }: LibraryItem): number {
  return (deleted ? deletedAt : Math.max(restoredAt, narrowedAt)) || at;
}

/** Compares two texts, but not by the device's language: the order must be the same on all devices. */
function order(a: string, b: string): number {
  return a < b ? -1 : 1;
}
