/*
 * Makes new research sessions, finds them in the library's state, and works out what a session
 * looks like after a question or a search. Nothing is stored here: a function hands back a new
 * session or state, and the caller keeps it. `currentSession` finds where the next turn belongs,
 * `withTurn` or `sessionForSearch` returns the changed session, and `withCurrent` puts that into
 * the state. The clock comes in as `now`, so one action can use one time throughout.
 */
import { DAY } from '../../lib/basics/dates';
import { changeTime } from '../../lib/store/latest';
import { randomTail } from '../../lib/store/record-id';
import { listIn } from '../../lib/store/storage';
import { asFilters, asMode, SEARCH_MATCH_CAP, searchKey, timeOf, turnId } from './parse';
import { textOf, truncateTitle } from './text';
import type { ChatHistoryState, ChatSession, ChatTurn, Filters, ResearchMode } from './types';

/**
 * Caps only `messages`, where the latest 24 stay; `turns` keeps the whole conversation.
 */
const MAX_MESSAGES = 24;
const SEARCH_WINDOW_MS = DAY;

function genId(now: number): string {
  // The time in base 36 comes first, and the random tail tells apart sessions made in the same
  // millisecond.
  return `c${now.toString(36)}${randomTail(6)}`;
}

/**
 * The result passes both `isUnused` and `isBlank`. Outside `ai` mode the spread of `false` adds
 * nothing, so `messages` is absent there rather than empty.
 */
export function freshSession(mode: ResearchMode, now: number): ChatSession {
  return {
    id: genId(now),
    mode,
    kind: 'chat',
    title: '',
    customTitle: null,
    turns: [],
    ...(mode === 'ai' && { messages: [] }),
    search: null,
    filters: null,
    tags: [],
    pinned: false,
    folderId: null,
    metaUpdated: 0,
    created: now,
    updated: now,
    deleted: false,
  };
}

export const isLive = ({ deleted }: { deleted: boolean }) => !deleted;

/**
 * Looks at content alone: a session with a title, tags or a folder still counts as unused, which
 * is why `isBlank` asks further.
 */
export const isUnused = ({ turns, search }: ChatSession) => turns.length === 0 && search === null;

/** Whether a session is empty, as a failed question or "New chat" leaves it behind: nobody has kept anything in it. */
export const isBlank = (session: ChatSession) =>
  isUnused(session) &&
  !session.title &&
  !session.customTitle &&
  session.tags.length === 0 &&
  !session.pinned &&
  session.folderId === null;

export function liveSession({ sessions }: ChatHistoryState, id: string | null): ChatSession | undefined {
  return sessions.find((session) => session.id === id && !session.deleted);
}

export function newestFirst({ sessions }: ChatHistoryState): ChatSession[] {
  // `filter` has already made a new array, so sorting in place leaves the order in the state
  // alone.
  return sessions.filter(isLive).sort((a, b) => b.updated - a.updated);
}

/** The session to which the mode's next turn goes. */
export function currentSession(state: ChatHistoryState, mode: ResearchMode): ChatSession | undefined {
  // The remembered id may point to a session since deleted, or to one of another mode; both give
  // undefined.
  const session = liveSession(state, state.currentByMode[mode]);
  return session?.mode === mode ? session : undefined;
}

/** The library with this session, in its place or at the end, as the current one of its mode. */
export function withCurrent(state: ChatHistoryState, session: ChatSession): ChatHistoryState {
  // A deleted session with this id is passed over, and the new one goes to the end. The test for a
  // negative index is needed, as `with(-1, …)` would replace the last session.
  const index = state.sessions.findIndex(({ id, deleted }) => id === session.id && !deleted);
  return {
    ...state,
    sessions: index < 0 ? [...state.sessions, session] : state.sessions.with(index, session),
    currentByMode: { ...state.currentByMode, [session.mode]: session.id },
    currentId: session.id,
  };
}

export function withTurn(
  session: ChatSession,
  body: Partial<ChatTurn>,
  messages: unknown,
  now: number,
): ChatSession {
  const ts = timeOf(body.ts) ?? now;
  // An empty id is replaced as well as a missing one: the third turn of a session is numbered 3.
  const turn = { ...body, ts, id: body.id || turnId(session.turns.length + 1, now) };
  // The first question names the session, and later ones leave the title alone. Without a list of
  // messages the former ones stay.
  return {
    ...session,
    turns: [...session.turns, turn],
    title: session.title || truncateTitle(turn.q),
    ...(session.mode === 'ai' && Array.isArray(messages) && { messages: messages.slice(-MAX_MESSAGES) }),
    updated: changeTime(session.updated, now),
  };
}

export interface SearchRecord {
  mode?: string;
  q?: string;
  category?: string | null;
  filters?: Filters | null;
  matches?: unknown[];
  total?: number;
}

/** The session that is to hold a search: that of the same search within a day, the unused current one, or a new one. */
export function sessionForSearch(
  state: ChatHistoryState,
  given: SearchRecord,
  now: number,
): ChatSession | undefined {
  const mode = asMode(given.mode);
  // A missing category and an empty one both become null, so they can't lead to two different
  // keys.
  const asked = {
    q: textOf(given.q).trim(),
    category: textOf(given.category) || null,
    filters: asFilters(given.filters),
  };
  if (!asked.q) return undefined;
  const matches = listIn(given.matches).slice(0, SEARCH_MATCH_CAP);
  // A positive total from the caller wins, even over a shorter list of matches. With 0, none or no
  // number, the kept matches are counted: three matches and a total of 0 give 3.
  const total = Number(given.total) > 0 ? Number(given.total) : matches.length;
  const search = { ...asked, key: searchKey(mode, asked), matches, total, ts: now };

  // `search.ts` is renewed at each repeat, so the day runs from the latest one. At exactly a day
  // the search no longer counts as the same.
  const same = state.sessions.find(
    (session) =>
      isLive(session) &&
      session.mode === mode &&
      session.search?.key === search.key &&
      now - session.search.ts < SEARCH_WINDOW_MS,
  );
  if (same) {
    // A session that already has turns keeps its kind, so a repeated search doesn't turn a chat
    // into a search.
    const kind = same.turns.length === 0 ? 'search' : same.kind;
    return { ...same, kind, search, updated: changeTime(same.updated, now) };
  }
  const current = currentSession(state, mode);
  const session = current && isUnused(current) ? current : freshSession(mode, now);
  const title = session.title || truncateTitle(asked.q);
  return { ...session, kind: 'search', title, search, updated: changeTime(session.updated, now) };
}
