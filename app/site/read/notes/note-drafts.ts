import { readJson, writeJson } from '../../lib/store/storage';

/** What has been typed for a verse's note and not saved yet. */
export interface NoteDraft {
  text: string;
  tags: string;
  /** The editor comes back with the verse. A draft that was put aside waits until the note is opened again. */
  isOpen: boolean;
}

const STORAGE_KEY = 'qv_note_drafts_v1';

/** By verse: "JHN.3.16". They outlast the choice of another verse, and the page. */
function allDrafts(): Record<string, NoteDraft | undefined> {
  return (readJson(STORAGE_KEY) ?? {}) as Record<string, NoteDraft>;
}

export function draftFor(key: string): NoteDraft | undefined {
  return allDrafts()[key];
}

export function keepDraft(key: string, draft: NoteDraft): void {
  writeJson(STORAGE_KEY, { ...allDrafts(), [key]: draft });
}

export function dropDraft(key: string): void {
  writeJson(STORAGE_KEY, { ...allDrafts(), [key]: undefined });
}
