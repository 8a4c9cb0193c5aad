import { DAY } from '../../lib/basics/dates';
import { MAX_READ } from './parse';
import { isUnused } from './sessions';
import type { ChatFolder, ChatHistoryState, ChatSession } from './types';

const MAX_SESSIONS = 50;
const MAX_FOLDERS = 100;
const DELETED_FOLDERS_KEPT = 20;
const MAX_TOMBSTONES = 300;
const DELETED_TTL_MS = 7 * DAY;

/** The library within its limits. Writing and merging cut alike, or what one drops the other would bring back. */
export function trimState(state: ChatHistoryState, now = Date.now()): ChatHistoryState {
  const lasting = state.sessions.filter(({ deleted, updated }) => !deleted || now - updated < DELETED_TTL_MS);
  return {
    ...state,
    sessions: trimSessions(lasting, now),
    folders: trimFolders(state.folders),
    tombstones: state.tombstones.slice(0, MAX_TOMBSTONES),
  };
}

const isPutAway = ({ pinned, folderId }: ChatSession) => pinned || folderId !== null;

/** Whether a session is empty, as a failed question or "New chat" leaves it behind. */
const isBlank = (session: ChatSession) =>
  isUnused(session) && !session.title && !session.customTitle && session.tags.length === 0;

/**
 * Drops the sessions that are too many: first the deleted, then the blank, then the oldest that are neither pinned nor
 * filed. Where those that are fill the library, it grows, for as long as it can still be read whole; and there is
 * always room for the latest work.
 */
function trimSessions(sessions: ChatSession[], now: number): ChatSession[] {
  // The deleted count here too: deleting must not take away the room that Undo needs.
  const room = Math.min(Math.max(MAX_SESSIONS, sessions.filter(isPutAway).length + 1), MAX_READ);
  if (sessions.length <= room) return sessions;
  // Times of a clock that is ahead must not make today's work the oldest.
  const oldestFirst = sessions.toSorted((a, b) => Math.min(a.updated, now) - Math.min(b.updated, now));
  const live = oldestFirst.filter(({ deleted }) => !deleted);
  const loose = live.filter((session) => !isPutAway(session)).slice(0, -1);
  const inTurn = [
    ...oldestFirst.filter(({ deleted }) => deleted),
    ...loose.filter(isBlank),
    ...loose.filter((session) => !isBlank(session)),
    ...live.filter(isPutAway),
  ];
  const leaving = new Set(inTurn.slice(0, sessions.length - room));
  return trimSessions(
    sessions.filter((session) => !leaving.has(session)),
    now,
  );
}

function trimFolders(folders: ChatFolder[]): ChatFolder[] {
  if (folders.length <= MAX_FOLDERS) return folders;
  const gone = folders.filter(({ deleted }) => deleted).slice(0, DELETED_FOLDERS_KEPT);
  return [...folders.filter(({ deleted }) => !deleted), ...gone];
}
