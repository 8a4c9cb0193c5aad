import { countWords } from '../../lib/basics/wording';
import type { NotebookNote, NoteSnapshot } from './types';

const MAX_VERSIONS = 20;
/** How many characters the versions of one note may have together. */
const MAX_LENGTH = 51_200;

/** The note with its present text as the newest version; the very same note where that needs none. */
export function saveHistory(note: NotebookNote, now = Date.now()): NotebookNote {
  const { body, encrypted, history = [] } = note;
  if (encrypted || history.at(-1)?.body === body || (history.length === 0 && !body.trim())) return note;
  const versions = [...history, { ts: now, body, wc: countWords(body) }].slice(-MAX_VERSIONS);
  let length = versions.reduce((sum, version) => sum + version.body.length, 0);
  while (length > MAX_LENGTH && versions.length > 1) length -= versions.shift()?.body.length ?? 0;
  return { ...note, history: versions };
}

/** The versions that may be looked at and restored, newest first. */
export function versionsOf({ encrypted, history = [] }: NotebookNote): NoteSnapshot[] {
  return encrypted ? [] : history.toReversed();
}
