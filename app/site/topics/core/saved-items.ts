import { DAY } from '../../lib/basics/dates';
import { hash32 } from '../../lib/basics/hash';
import { slugOf } from '../../lib/basics/wording';
import { changeTime, type Deletable, prevailing, revivedAt } from '../../lib/store/latest';
import { mergeLists } from '../../lib/store/merge';
import { lastingList } from '../../lib/store/parts';
import { parseList } from '../../lib/store/records';
import type { StoreParts } from '../../lib/store/synced-store';
import { joinTextsOf } from '../../lib/store/versions';

/**
 * A saved search, a saved topic or research from a friend, as it is stored. A Save button writes no more than
 * {q, cat, at}; the research library fills in the rest, and adds members of its own.
 */
export interface SavedRecord extends Deletable {
  id?: string;
  type?: string;
  /** The name of a topic. */
  n?: string;
  /** The text of a search, and its category. */
  q?: string;
  cat?: string | null;
  mode?: string;
  title?: string;
  at?: number;
  created?: number;
  updated?: number;
  /** Deleted in the library, which can bring it back. */
  deleted?: boolean;
  [member: string]: unknown;
}

/** A record with everything that the research library relies on. */
export interface SavedItem extends SavedRecord {
  id: string;
  type: string;
  tags: string[];
  pinned: boolean;
  folderId: string | null;
  created: number;
  updated: number;
  deleted: boolean;
}

/** How long a deleted record stays, so that it comes back from no device that was away. */
const DELETED_TTL = 90 * DAY;

/** The id that a record has or will get, so that it is the same record on all devices before and after. */
export function savedId(record: SavedRecord): string {
  const { id, n, q, cat, mode, title, at, sharedKey } = record;
  if (id) return id;
  if (typeOf(record) === 'topic' && n) return `topic_${slugOf(n) || 'item'}`;
  if (q) return `srch_${hash32([q, cat, mode].join('|'))}`;
  return `c${hash32([title, mode, at, sharedKey].join('|'))}`;
}

export function normalizeSaved(record: SavedRecord, now = Date.now()): SavedItem {
  const { tags, pinned, folderId, at, created = at ?? now, updated = at ?? created, deleted } = record;
  return {
    ...record,
    id: savedId(record),
    type: typeOf(record),
    tags: Array.isArray(tags) ? tags.filter((tag) => typeof tag === 'string') : [],
    pinned: Boolean(pinned),
    folderId: typeof folderId === 'string' ? folderId : null,
    created,
    updated,
    deleted: Boolean(deleted),
  };
}

export function liveRecords<Saved extends SavedRecord>(list: Saved[]): Saved[] {
  return list.filter(({ deleted }) => !deleted);
}

/** Whether it is what a friend has sent, mostly with answers, and no search to be run again. */
export const isReceived = ({ sharedKey }: SavedRecord): boolean => Boolean(sharedKey);

/**
 * Whether the user has kept it. Biblical History notes each question that it has answered for its list of recent searches;
 * what is kept of it is the answer, as a session.
 */
export function isUsersOwn(record: SavedRecord): boolean {
  const { type, mode, cat } = record;
  return isReceived(record) || type !== 'search' || mode !== 'history' || Boolean(cat);
}

const isSearchOfUser = (record: SavedRecord) => isUsersOwn(record) && !isReceived(record);

/** The list with a search at its front; the very same list where that text is saved already, in any category. */
export function withSearch(
  list: SavedRecord[],
  search: { q: string; cat: string; mode?: string },
  now = Date.now(),
): SavedRecord[] {
  if (liveRecords(list).some((record) => record.q === search.q && isSearchOfUser(record))) return list;
  const id = savedId(search);
  const former = list.find((record) => savedId(record) === id);
  // The library may have given the record of this id another text since, and it stays.
  if (former && !former.deleted) return [{ ...search, id: `${id}_${now.toString(36)}`, at: now }, ...list];
  const at = former ? changeTime(changedAt(former), now) : now;
  return [{ ...search, at }, ...list.filter((record) => record !== former)];
}

/** The list with a record marked as deleted, or brought back. */
export function withDeletion(list: SavedRecord[], id: string, deleted: boolean): SavedRecord[] {
  return list.map((record) => {
    if (savedId(record) !== id) return record;
    const time = changedAt(record);
    return deleted
      ? { ...record, deleted, updated: changeTime(time), deletedOf: time }
      : { ...record, deleted, updated: revivedAt(record, time) };
  });
}

export const savedStore = {
  key: 'zan_topic_saved_v1',
  tool: 'topic_saved_searches',
  empty: [],
  parse: (found) => parseList(found, asSavedRecord),
  merge: (one, other) =>
    mergeLists(one.map(versionOf), other.map(versionOf), {
      id: ({ record }) => savedId(record),
      time: 'time',
      join: (later, earlier) => versionOf(prevailing(later.record, earlier.record, changedAt)),
      order: (a, b) => createdAt(b.record) - createdAt(a.record),
    })
      .map(({ record }) => record)
      .filter((record) => !record.deleted || Date.now() - changedAt(record) < DELETED_TTL),
  records: (list, sieve) =>
    list.flatMap((record) => {
      const time = record.updated === undefined ? 'at' : 'updated';
      return sieve.list<Pick<SavedRecord, 'at' | 'updated'>>([record], savedId, time);
    }),
  unfiled: (list, ids) =>
    list.map((record) => (ids.has(String(record.folderId)) ? { ...record, folderId: null } : record)),
  joinRest: joinTextsOf({ titles: ['customTitle'] }),
  // A friend's research comes with all its answers.
  lasting: { ...lastingList(savedId, changedAt, ({ deleted }) => deleted), blank: {} },
} satisfies StoreParts<SavedRecord[]>;

function changedAt({ updated, at }: SavedRecord): number {
  return updated ?? at ?? 0;
}

/** A record's version in a merge. Filling one in doesn't change its time, yet the filled one has to prevail. */
function versionOf(record: SavedRecord) {
  return { record, time: changedAt(record) + (record.created === undefined ? 0 : 0.5) };
}

const createdAt = ({ created, at }: SavedRecord) => created ?? at ?? 0;

const MEMBER_TYPES = new Map([
  ...['id', 'type', 'n', 'q', 'cat', 'mode', 'title'].map((member) => [member, 'string'] as const),
  ...['at', 'created', 'updated', 'deletedOf'].map((member) => [member, 'number'] as const),
]);

/** A record from storage or from outside, without the members that have the wrong type. */
export function asSavedRecord(found: Record<string, unknown>): SavedRecord {
  const isSound = ([member, value]: [string, unknown]) =>
    typeof value === (MEMBER_TYPES.get(member) ?? typeof value) || (member === 'cat' && value === null);
  return Object.fromEntries(Object.entries(found).filter(isSound));
}

function typeOf({ type, n, q }: SavedRecord): string {
  if (type) return type;
  if (n !== undefined) return 'topic';
  return q ? 'search' : 'item';
}
