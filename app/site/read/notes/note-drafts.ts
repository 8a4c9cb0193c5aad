import { keepJson, readJson, recordIn } from '../../lib/store/storage';
import { applyDraft, asDraft, NOTE_DRAFTS_KEY, type NoteDraft, type NoteFields } from '../core/note-draft';
import { cleanTags } from '../core/user-notes';
import { announce, getUserNote, getUserNoteTags, setUserNote } from './notes-store';

export interface UnsavedNote {
  key: string;
  text: string;
  tags: string[];
  at: number;
}

/** The drafts that a full storage refused. They live as long as the page, and go with the next write. */
let unstored: Record<string, NoteDraft | undefined> = {};

/** The drafts by verse, "JHN.3.16". They outlast the choice of another verse, and the page. */
function allDrafts(): Record<string, unknown> {
  const stored = readJson(NOTE_DRAFTS_KEY);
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
  if (keepJson(NOTE_DRAFTS_KEY, allDrafts())) unstored = {};
}

export function dropDraft(key: string): void {
  keepDraft(key, undefined);
}

export function savedFields(key: string): NoteFields {
  return { text: getUserNote(key), tags: getUserNoteTags(key).join(', ') };
}

/** The notes that have a draft, as saving that would make them. */
export function unsavedNotes(): UnsavedNote[] {
  return Object.keys(allDrafts()).flatMap((key) => {
    const draft = draftFor(key);
    if (!draft) return [];
    const { text, tags } = applyDraft(draft, savedFields(key));
    return { key, text, tags: cleanTags(tags.split(',')), at: draft.at };
  });
}

/** Deletes a note, with its draft. */
export function removeNote(key: string): void {
  dropDraft(key);
  if (getUserNote(key)) setUserNote(key, '');
  else announce();
}
