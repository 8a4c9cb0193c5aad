import { keyed } from 'lit-html/directives/keyed.js';
import { live } from 'lit-html/directives/live.js';
import { html, nothing } from '../../lib/page/page';
import { t } from '../../lib/page/translate';
import { isSaveKey } from '../../lib/ui/command-key';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { typedDirection } from '../../lib/writing/turning';
import { ownHistory } from '../../lib/writing/written-field';
import { withoutBegunItem } from '../../notebook/core/text/signs';
import { noteHabits } from '../../notebook/core/views/text-keys';
import { markUserNotes } from '../chapter/verse-marks';
import { canonicalKey } from '../chapter/verse-resource';
import { applyDraft, isOvertaken, type NoteFields, withTyped } from '../core/note-draft';
import { reader } from '../page-names';
import { openStudyRailMobile } from '../study-rail/study-drawer';
import { draftFor, dropDraft, keepDraft, removeNote, savedFields } from './note-drafts';
import { getUserNote, getUserNoteTags, setUserNote, setUserNoteTags } from './notes-store';

const noteLabel = () => t('reader.study.studyNote', 'My study note');
const cancelLabel = () => t('reader.study.cancel', 'Cancel');

/** The user's own note on a verse, with what can be done about it. */
export function userNoteBlock(verse: number) {
  return html`<div @click=${ignoreSecondClick}>${noteOrEditor(verse)}</div>`;
}

function noteOrEditor(verse: number) {
  const key = canonicalKey(verse);
  const { editing, deletingNote } = reader.state;
  if (editing === verse) return keyed(key, editor(key));
  if (!getUserNote(key)) {
    return html`<button type="button" class="unote-add hub-card" @click=${() => editUserNote(verse)}>
      ${t('reader.study.addNote', '✎ Add my study note')} ${draftMark(key)}
    </button>`;
  }
  return html`<div class="unote hub-card">
    ${savedNote(key)} ${deletingNote === verse ? deleteQuestion(key) : noteActions(verse)}
  </div>`;
}

export function savedNote(key: string) {
  const tags = getUserNoteTags(key);
  return html`<h4 class="unote-label">${noteLabel()}</h4>
    <p class="unote-text hub-typed" dir=${typedDirection(getUserNote(key))}>${getUserNote(key)}</p>
    ${
      tags.length > 0
        ? html`<p class="unote-tags hub-chips">${tags.map((tag) => html`<span class="unote-tag hub-chip refchip">${tag}</span>`)}</p>`
        : nothing
    }
    ${draftMark(key)}`;
}

function draftMark(key: string) {
  if (!draftFor(key)) return nothing;
  return html`<small class="unote-draft">${t('reader.study.draft', 'You have an unsaved draft of this note.')}</small>`;
}

function noteActions(verse: number) {
  return html`<div class="hub-actions">
    <button type="button" class="unote-edit hub-btn-text" @click=${() => editUserNote(verse)}>
      ${t('reader.study.editNote', '✎ Edit')}
    </button>
    <button type="button" class="hub-btn-text" @click=${() => confirmDeleteUserNote(verse)}>
      ${t('reader.study.deleteNote', '✕ Delete')}
    </button>
  </div>`;
}

function deleteQuestion(key: string) {
  return html`<p>${t('reader.study.deleteConfirm', 'Delete this note?')}</p>
    <div class="hub-actions">
      <button type="button" class="hub-btn-danger" @click=${() => deleteUserNote(key)}>
        ${t('reader.study.deleteNote', 'Delete')}
      </button>
      <button type="button" class="unote-keep" @click=${cancelDeleteUserNote}>${cancelLabel()}</button>
    </div>`;
}

function editor(key: string) {
  const draft = draftFor(key);
  const saved = savedFields(key);
  const type = (field: keyof NoteFields) => (event: Event) => {
    const { value } = event.currentTarget as HTMLInputElement;
    keepDraft(key, withTyped(draftFor(key), savedFields(key), field, value));
  };
  const save = (event: Event) => {
    event.preventDefault();
    saveUserNoteEdit(key);
  };
  return html`<form class="unote hub-card" @submit=${save} @keydown=${(event: KeyboardEvent) => isSaveKey(event) && save(event)}>
    <label class="unote-label" for="unote-area">${noteLabel()}</label>
    ${draft && isOvertaken(draft, saved) ? newerText(saved.text) : nothing}
    <textarea
      id="unote-area"
      placeholder=${t('reader.study.notePlaceholder', 'Write your own study note for this verse…')}
      .value=${live(draft?.text?.typed ?? saved.text)}
      @input=${type('text')}
      ${noteHabits()}
    ></textarea>
    <input
      id="unote-tags"
      autocomplete="off"
      spellcheck="false"
      aria-label=${t('reader.study.tags', 'Tags')}
      placeholder=${t('reader.study.tagsPlaceholder', 'Tags (comma separated)')}
      .value=${live(draft?.tags?.typed ?? saved.tags)}
      @input=${type('tags')}
      ${ownHistory()}
    >
    <div class="hub-actions">
      <button class="hub-btn-primary">${t('reader.study.save', 'Save')}</button>
      <button type="button" @click=${() => cancelUserNoteEdit(key)}>${cancelLabel()}</button>
    </div>
  </form>`;
}

function newerText(text: string) {
  return html`<div class="unote-newer" role="status">
    <small class="unote-draft">${t('reader.study.draftOvertaken', 'This note was changed meanwhile. Saving keeps both.')}</small>
    <p class="unote-text hub-typed" dir=${typedDirection(text)}>${text}</p>
  </div>`;
}

let focusedArea: HTMLTextAreaElement | null = null;

/** Called after each drawing: an editor that has just opened takes the focus; one that was there keeps its caret. */
export function focusNewEditor(): void {
  const area = document.querySelector<HTMLTextAreaElement>('#unote-area');
  if (area && area !== focusedArea) {
    area.focus();
    area.setSelectionRange(area.value.length, area.value.length);
  }
  focusedArea = area;
}

export function editUserNote(verse: number): void {
  const key = canonicalKey(verse);
  const draft = draftFor(key);
  if (draft) keepDraft(key, { ...draft, isOpen: true });
  Object.assign(reader.state, { editing: verse, deletingNote: null });
  reader.renderStudy();
  openStudyRailMobile();
}

/** Closes the open editor. What was typed is there when the note is opened again. */
export function putNoteAside(): void {
  const { editing } = reader.state;
  if (!editing) return;
  const key = canonicalKey(editing);
  const draft = draftFor(key);
  if (draft) keepDraft(key, { ...draft, isOpen: false });
  closeEditor();
}

/** What Escape does in the reader's own popovers and dialogs: an open editor goes first. */
export function afterNoteEditor(close: () => void): () => void {
  return () => (reader.state.editing ? putNoteAside() : close());
}

function cancelUserNoteEdit(key: string): void {
  dropDraft(key);
  closeEditor();
}

function saveUserNoteEdit(key: string): void {
  const draft = draftFor(key);
  if (draft) {
    const { text, tags } = applyDraft(draft, savedFields(key));
    // The draft goes first, for the note may need its room.
    dropDraft(key);
    setUserNote(key, withoutBegunItem(text));
    setUserNoteTags(key, tags.split(','));
  }
  closeEditor();
}

function deleteUserNote(key: string): void {
  removeNote(key);
  reader.state.deletingNote = null;
  redraw('.unote-add');
}

function closeEditor(): void {
  reader.state.editing = null;
  markUserNotes();
  redraw('.unote-edit, .unote-add');
}

function confirmDeleteUserNote(verse: number): void {
  reader.state.deletingNote = verse;
  redraw('.unote-keep');
}

function cancelDeleteUserNote(): void {
  reader.state.deletingNote = null;
  redraw('.unote-edit');
}

/** Draws the rail without the button that was pressed. The focus goes on to the one that takes its place. */
function redraw(nextButton: string): void {
  reader.renderStudy();
  document.querySelector<HTMLElement>(nextButton)?.focus({ preventScroll: true });
}
