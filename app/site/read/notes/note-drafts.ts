import { askBeforeLeaving } from '../../lib/page/leaving';
import { sameJson } from '../../lib/store/json';
import { followStored, keepDraftJson, readJson, recordIn, writeJson } from '../../lib/store/storage';
import { withoutBegunItem } from '../../notebook/core/text/signs';
import { applyDraft, asDraft, NOTE_DRAFTS_KEY, type NoteDraft, type NoteFields } from '../core/note-draft';
import { cleanTags } from '../core/user-notes';
import { reader } from '../page-names';
import { announce, getUserNote, getUserNoteTags, setUserNote } from './notes-store';

export interface UnsavedNote {
  key: string;
  text: string;
  tags: string[];
  at: number;
}

/** The drafts that a full storage refused. They live as long as the page, and go with the next write. */
let unstored: Record<string, NoteDraft | undefined> = {};
/** The draft that is open in this window. Another window's "Cancel" doesn't take it from here. */
let openHere: { key: string; draft: NoteDraft } | undefined;

/** The drafts by verse, "JHN.3.16". They outlast the choice of another verse, and the page. */
function allDrafts(): Record<string, unknown> {
  const stored = readJson(NOTE_DRAFTS_KEY);
  return { ...recordIn(stored), ...unstored };
}

const storedDraft = (key: string) => asDraft(allDrafts()[key]);

export function draftFor(key: string): NoteDraft | undefined {
  const draft = storedDraft(key);
  if (draft || openHere?.key !== key) return draft;
  const { text, tags } = noteAfter(key, openHere.draft);
  const isSaved = text === getUserNote(key) && sameJson(tags, getUserNoteTags(key));
  return isSaved ? undefined : openHere.draft;
}

/** Keeps the open editor in step with what other windows write into the same note. */
export function followDrafts(): void {
  followStored(NOTE_DRAFTS_KEY, () => {
    const { editing } = reader.state;
    const draft = openHere && storedDraft(openHere.key);
    if (openHere && draft) openHere.draft = draft;
    else if (openHere?.key !== editing) openHere = undefined;
    if (editing) reader.renderStudy();
  });
  askBeforeLeaving(isAnyRefused);
}

/** Whether the page has the only copy of a draft, because storage has no room for it now, either. */
function isAnyRefused(): boolean {
  if (!Object.values(unstored).some(Boolean)) return false;
  if (!writeJson(NOTE_DRAFTS_KEY, allDrafts())) return true;
  unstored = {};
  return false;
}

/** Leaves nothing here for the next user. */
export function forgetDrafts(): void {
  unstored = {};
  openHere = undefined;
}

/** Whether somebody is writing in the open editor, and isn't busy in the pane beside this one. */
export function isWritingNote(): boolean {
  const { frameElement: pane } = window;
  const isInUse = !pane || pane === pane.ownerDocument.activeElement;
  return isInUse && Boolean(document.activeElement?.closest('form.unote'));
}

/** Whether the user has written about a verse. Who closes the window in the middle of a note must find it, too. */
export function isWrittenAbout(key: string): boolean {
  return getUserNote(key) !== '' || draftFor(key) !== undefined;
}

export function keepDraft(key: string, draft: NoteDraft | undefined): void {
  if (draft?.isOpen) openHere = { key, draft };
  else if (openHere?.key === key) openHere = undefined;
  const wasRefused = unstored[key] !== undefined;
  unstored[key] = draft;
  if (keepDraftJson(NOTE_DRAFTS_KEY, allDrafts(), { isDone: !draft, wasRefused })) unstored = {};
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
    return draft ? { key, ...noteAfter(key, draft), at: draft.at } : [];
  });
}

/** What saving a draft makes of the note. */
export function noteAfter(key: string, draft: NoteDraft): Pick<UnsavedNote, 'text' | 'tags'> {
  const { text, tags } = applyDraft(draft, savedFields(key));
  return { text: withoutBegunItem(text).trim(), tags: cleanTags(tags.split(',')) };
}

/** Deletes a note, with its draft. */
export function removeNote(key: string): void {
  dropDraft(key);
  if (getUserNote(key)) setUserNote(key, '');
  else announce();
}
