import { keepJson, readJson, recordIn } from '../../lib/store/storage';
import { asDraft, type NoteDraft } from './draft';
import { getUserNote } from './notes-store';

const STORAGE_KEY = 'qv_note_drafts_v1';

/** The drafts that a full storage refused. They live as long as the page, and go with the next write. */
let unstored: Record<string, NoteDraft | undefined> = {};

/** The drafts by verse, "JHN.3.16". They outlast the choice of another verse, and the page. */
function allDrafts(): Record<string, unknown> {
  const stored = readJson(STORAGE_KEY);
  return { ...recordIn(stored), ...unstored };
}

export function draftFor(key: string): NoteDraft | undefined {
  return asDraft(allDrafts()[key]);
}

/** Whether the user has written about a verse. Who closes the window in the middle of a note must find it, too. */
export function isWrittenAbout(key: string): boolean {
  return getUserNote(key) !== '' || draftFor(key) !== undefined;
}

export function keepDraft(key: string, draft: NoteDraft | undefined): void {
  unstored[key] = draft;
  if (keepJson(STORAGE_KEY, allDrafts())) unstored = {};
}

export function dropDraft(key: string): void {
  keepDraft(key, undefined);
}
