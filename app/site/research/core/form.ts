import { sameJson } from '../../lib/store/json';
import { changeTime, compareTexts, latest, prevailing, revivedAt } from '../../lib/store/latest';
import { mergeLists } from '../../lib/store/merge';
import { lastingIn, lastingList } from '../../lib/store/parts';
import type { StoreForm } from '../../lib/store/synced-store';
import { joinTextsOf } from '../../lib/store/versions';
import { emptyState, normalizeStateShape } from './parse';
import { cleanTags } from './text';
import { trimState } from './trim';
import type { ChatFolder, ChatHistoryState, ChatSession, ChatTurn, Tombstone } from './types';

/** The sessions' key in page storage, and their name in the account. */
export const SESSIONS_KEY = 'qv_chat_sessions_v1';

/** How the sessions are read and merged. Changes go through `openResearch`. */
export const researchForm = {
  empty: emptyState(),
  parse: (found) => normalizeStateShape(found),
  merge: (one, other) => mergeSessions(one, other),
  // Sessions and folders carry their own tombstones. Tags are united, so taking one away needs a mark.
  records: (state, sieve) => ({
    ...state,
    sessions: state.sessions.map((session) => {
      const tags = sieve.list(session.tags, (tag) => tagId(session, tag));
      return tags.length === session.tags.length ? session : { ...session, tags };
    }),
    folders: sieve.list(state.folders, idOf, 'updated'),
  }),
  renew,
  unfiled: (state, ids) => ({
    ...state,
    sessions: state.sessions.map((session) =>
      ids.has(session.folderId ?? '') ? { ...session, folderId: null } : session,
    ),
  }),
  joinRest: joinTextsOf({ titles: ['customTitle', 'name'] }),
  lasting: lastingIn(
    'sessions',
    lastingList(
      ({ id }) => id,
      ({ updated }) => updated,
      ({ deleted }) => deleted,
    ),
  ),
  deviceOnly: ['currentByMode', 'currentId'],
} satisfies StoreForm<ChatHistoryState>;

/** A tag's id among the marks. It holds the very spelling, so that a change of case alone reaches other devices too. */
export const tagId = ({ id }: ChatSession, tag: string) => `${id}/${tag}`;

const idOf = ({ id }: { id: string }) => id;
const updatedAt = ({ updated }: { updated: number }) => updated;

/** Merges two devices' sessions. Which one is current is each device's own affair: the pointers are the first's. */
export function mergeSessions(
  one: ChatHistoryState,
  other: ChatHistoryState,
  now = Date.now(),
): ChatHistoryState {
  const tombstones = mergeLists<Tombstone>(one.tombstones, other.tombstones, {
    id: idOf,
    time: 'deletedAt',
    join: (later, { of, deletedAt }) =>
      later.of === undefined ? later : { ...later, of: Math.max(later.of, of ?? deletedAt) },
  });
  const sessions = mergeLists<ChatSession>(one.sessions, other.sessions, {
    id: idOf,
    order: (a, b) => a.updated - b.updated,
    join: mergeSessionPair,
  }).map(buriedBy(tombstones));
  const folders = mergeLists<ChatFolder>(one.folders, other.folders, {
    id: idOf,
    time: 'updated',
    order: (a, b) => a.created - b.created,
    join: (later, earlier) => prevailing(later, earlier, updatedAt),
  }).map(buriedBy(tombstones));
  const live = new Set([...sessions, ...folders].filter(({ deleted }) => !deleted).map(idOf));
  return trimState(
    { ...one, sessions, folders, tombstones: tombstones.filter(({ id }) => !live.has(id)) },
    now,
  );
}

/** What the tombstones tell of the deleted records, by id. */
export const deletionsIn = (tombstones: Tombstone[]) =>
  new Map(
    tombstones.map(({ id, deletedAt, of = deletedAt }) => [
      id,
      { deleted: true, updated: deletedAt, deletedOf: of },
    ]),
  );

/** A deletion prevails over every copy without a change that whoever deleted it hadn't seen. */
function buriedBy(tombstones: Tombstone[]) {
  const deletions = deletionsIn(tombstones);
  return <Kept extends ChatSession | ChatFolder>(record: Kept): Kept =>
    !record.deleted && record.updated <= (deletions.get(record.id)?.deletedOf ?? Number.NEGATIVE_INFINITY)
      ? { ...record, deleted: true }
      : record;
}

/**
 * Merges two copies of a session. The newer decides, also what it has cleared; turns and tags are those of both. A title
 * that the user gave on one device outlasts a later question on another.
 */
export function mergeSessionPair(one: ChatSession, other: ChatSession): ChatSession {
  if (sameJson(one, other)) return one;
  const last = newerOf(one, other);
  const first = last === one ? other : one;
  const newer = prevailing(last, first, updatedAt);
  const older = newer === first ? last : first;
  const turns = mergeTurns(newer.turns, older.turns);
  const messages = newer.messages ?? older.messages;
  return {
    ...newer,
    ...titleOfBoth(one, other),
    turns,
    tags: cleanTags([...newer.tags, ...older.tags]),
    search: newer.search ?? older.search,
    ...(messages && { messages }),
    updated: Math.max(newer.updated, turns.at(-1)?.ts ?? 0),
  };
}

/** The title that was given last; where nobody has given one since such times are kept, the newer copy's. */
function titleOfBoth(one: ChatSession, other: ChatSession): Pick<ChatSession, 'customTitle' | 'titledAt'> {
  const titleOf = ({ customTitle, titledAt = 0, updated }: ChatSession) => ({
    customTitle,
    titledAt,
    updated,
  });
  const [first, second] = [titleOf(one), titleOf(other)];
  const time = first.titledAt === second.titledAt ? 'updated' : 'titledAt';
  const { customTitle, titledAt } = latest(first, second, (title) => title[time]);
  return { customTitle, ...(titledAt > 0 && { titledAt }) };
}

/** The newer of two copies. What a merge adds to one must not decide a tie, or merging again would differ. */
function newerOf(one: ChatSession, other: ChatSession): ChatSession {
  const ownPart = ({
    turns,
    tags,
    search,
    messages,
    customTitle,
    titledAt,
    deletedOf,
    ...own
  }: ChatSession) => own;
  const [first, second] = [ownPart(one), ownPart(other)];
  if (sameJson(first, second)) return latest(one, other, ({ turns, tags }) => turns.length + tags.length);
  return latest(first, second, ({ updated }) => updated) === first ? one : other;
}

/** The newer copy's turns, with those that only the older one has; the very same ones where there are none. */
export function mergeTurns(newer: ChatTurn[], older: ChatTurn[]): ChatTurn[] {
  const keyOf = ({ ts, id }: ChatTurn) => `${ts}/${id}`;
  const known = new Set(newer.map(keyOf));
  const missing = older.filter((turn) => !known.has(keyOf(turn)));
  if (missing.length === 0) return newer;
  // An id begins with its turn's position, and "t10" comes after "t9".
  return [...newer, ...missing].sort(
    (a, b) => (a.ts ?? 0) - (b.ts ?? 0) || a.id.length - b.id.length || compareTexts(a.id, b.id),
  );
}

function renew(earlier: ChatHistoryState, present: ChatHistoryState, until: number): ChatHistoryState {
  const today = new Map([...present.sessions, ...present.folders].map((record) => [record.id, record]));
  const deletions = deletionsIn(present.tombstones);
  function renewed<Kept extends ChatSession | ChatFolder>(record: Kept): Kept[] {
    if (record.deleted) return [];
    const rival = today.get(record.id) ?? deletions.get(record.id);
    if (!rival || rival.updated > until || sameJson(rival, record)) return [record];
    const now = changeTime(rival.updated);
    const updated = rival.deleted ? revivedAt(rival, rival.updated, record.updated) : now;
    return [{ ...record, updated, ...('turns' in record && { titledAt: now }) }];
  }
  return {
    ...earlier,
    sessions: earlier.sessions.flatMap(renewed),
    folders: earlier.folders.flatMap(renewed),
    tombstones: [],
  };
}
