/*
 * Builds sessions, folders and whole libraries for tests, with fixed times around `NOW` so that
 * ages and orders come out the same on each run. `stored` turns such a library into the storage
 * entries a page starts from.
 */
import { DAY } from '../../lib/basics/dates';
import { normalizeSaved, type SavedRecord } from '../../topics/core/saved-items';
import { emptyState } from './parse';
import { freshSession } from './sessions';
import type { ChatFolder, ChatHistoryState, ChatSession, Library } from './types';

/** The time at which pages under test open. */
export const NOW = new Date('2026-03-01T09:00:00').getTime();

/**
 * The id serves as the title too, unless `members` gives another, since `members` is spread last.
 * The mode has to reach `freshSession` as well, because that decides whether there are `messages`.
 */
export function session(id: string, members: Partial<ChatSession> = {}): ChatSession {
  return { ...freshSession(members.mode ?? 'ai', NOW - DAY), id, title: id, ...members };
}

export function folder(id: string, members: Partial<ChatFolder> = {}): ChatFolder {
  return { id, name: id, created: NOW - DAY, updated: NOW - DAY, deleted: false, ...members };
}

export function stateOf(sessions: ChatSession[], members: Partial<ChatHistoryState> = {}): ChatHistoryState {
  return { ...emptyState(), sessions, ...members };
}

export function libraryOf(
  sessions: ChatSession[],
  saved: SavedRecord[] = [],
  folders: ChatFolder[] = [],
): Library {
  return {
    state: stateOf(sessions, { folders }),
    saved: saved.map((record) => normalizeSaved(record, NOW - DAY)),
  };
}

/** What a page finds in its storage. */
export function stored({ state, saved }: Library): Record<string, string> {
  return { qv_chat_sessions_v1: JSON.stringify(state), zan_topic_saved_v1: JSON.stringify(saved) };
}
