import { readSession, writeSession } from './session';
import { canonicalKey } from './verse-resource';

/** What has been typed for a verse's note and not saved yet. */
export interface NoteDraft {
  text: string;
  tags: string;
  /** The editor comes back with the verse. A draft that was put aside waits until the note is opened again. */
  isOpen: boolean;
}

const STORAGE_KEY = 'qv_note_drafts_v1';

/** By verse. They outlast the choice of another verse, and a look at another page. */
let drafts = (readSession(STORAGE_KEY) ?? {}) as Record<string, NoteDraft | undefined>;

/** The draft for a verse of the chapter on screen. */
export function draftFor(verse: number): NoteDraft | undefined {
  return drafts[canonicalKey(verse)];
}

/** Without a draft, forgets the one that was there. */
export function keepDraft(verse: number, draft?: NoteDraft): void {
  drafts = { ...drafts, [canonicalKey(verse)]: draft };
  writeSession(STORAGE_KEY, drafts);
}
