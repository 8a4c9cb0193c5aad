import { DAY } from '../../lib/basics/dates';
import { isBlank } from './sessions';
import type { ChatFolder, ChatHistoryState, ChatSession } from './types';

const MAX_FOLDERS = 100;
const DELETED_FOLDERS_KEPT = 20;
/** As many as there are marks of removal in all: who clears a library of ten years must not see half of it return. */
const MAX_TOMBSTONES = 4000;
/** How long what has been deleted can be brought back, and what never came to anything is kept. */
const FADES_AFTER_MS = 7 * DAY;

/** The library without what has faded. Writing and merging cut alike, or what one drops the other would bring back. */
export function trimState(state: ChatHistoryState, now = Date.now()): ChatHistoryState {
  const lasts = (session: ChatSession) =>
    !(session.deleted || isBlank(session)) || now - session.updated < FADES_AFTER_MS;
  return {
    ...state,
    sessions: state.sessions.filter(lasts),
    folders: trimFolders(state.folders),
    tombstones: state.tombstones.slice(0, MAX_TOMBSTONES),
  };
}

function trimFolders(folders: ChatFolder[]): ChatFolder[] {
  if (folders.length <= MAX_FOLDERS) return folders;
  const gone = folders.filter(({ deleted }) => deleted).slice(0, DELETED_FOLDERS_KEPT);
  return [...folders.filter(({ deleted }) => !deleted), ...gone];
}
