import { keyed } from 'lit-html/directives/keyed.js';
import { live } from 'lit-html/directives/live.js';
import { html, nothing } from '../../lib/page';
import { t } from '../../lib/translate';
import { canonicalKey } from '../chapter/verse-resource';
import { reader } from '../page-names';
import { draftFor, dropDraft, keepDraft, type NoteDraft } from './note-drafts';
import { getUserNote, getUserNoteTags, setUserNote, setUserNoteTags } from './notes-store';

const noteLabel = () => t('reader.study.studyNote', 'My study note');
const cancelLabel = () => t('reader.study.cancel', 'Cancel');

/** The user's own note on a verse, with what can be done about it. */
export function userNoteBlock(verse: number) {
  const key = canonicalKey(verse);
  const { editing, deletingNote } = reader.state;
  if (editing === verse) return keyed(key, editor(key));
  if (!getUserNote(key)) {
    return html`<button type="button" class="unote-add" @click=${() => editUserNote(verse)}>
      ${t('reader.study.addNote', '✎ Add my study note')}
    </button>`;
  }
  return html`<div class="unote">
    ${savedNote(key)} ${deletingNote === verse ? deleteQuestion(key) : noteActions(verse)}
  </div>`;
}

export function savedNote(key: string) {
  const tags = getUserNoteTags(key);
  return html`<h4 class="unote-label">${noteLabel()}</h4>
    <p class="unote-text">${getUserNote(key)}</p>
    ${
      tags.length > 0
        ? html`<p class="unote-tags">${tags.map((tag) => html`<span class="unote-tag refchip">${tag}</span>`)}</p>`
        : nothing
    }`;
}

function noteActions(verse: number) {
  return html`<div class="unote-actions">
    <button type="button" class="unote-edit" @click=${() => editUserNote(verse)}>
      ${t('reader.study.editNote', '✎ Edit')}
    </button>
    <button type="button" @click=${() => confirmDeleteUserNote(verse)}>
      ${t('reader.study.deleteNote', '✕ Delete')}
    </button>
  </div>`;
}

function deleteQuestion(key: string) {
  return html`<p>${t('reader.study.deleteConfirm', 'Delete this note?')}</p>
    <div class="unote-actions">
      <button type="button" class="hub-btn-danger" @click=${() => deleteUserNote(key)}>
        ${t('reader.study.deleteNote', 'Delete')}
      </button>
      <button type="button" class="unote-keep" @click=${cancelDeleteUserNote}>${cancelLabel()}</button>
    </div>`;
}

function editor(key: string) {
  const { text, tags } = currentDraft(key);
  const type = (field: 'text' | 'tags') => (event: Event) => {
    const { value } = event.currentTarget as HTMLInputElement;
    keepDraft(key, { ...currentDraft(key), [field]: value });
  };
  const save = (event: Event) => {
    event.preventDefault();
    saveUserNoteEdit(key);
  };
  return html`<form class="unote" @submit=${save}>
    <label class="unote-label" for="unote-area">${noteLabel()}</label>
    <textarea
      id="unote-area"
      placeholder=${t('reader.study.notePlaceholder', 'Write your own study note for this verse…')}
      .value=${live(text)}
      @input=${type('text')}
    ></textarea>
    <input
      id="unote-tags"
      autocomplete="off"
      spellcheck="false"
      aria-label=${t('reader.study.tags', 'Tags')}
      placeholder=${t('reader.study.tagsPlaceholder', 'Tags (comma separated)')}
      .value=${live(tags)}
      @input=${type('tags')}
    >
    <div class="unote-actions">
      <button class="hub-btn-primary">${t('reader.study.save', 'Save')}</button>
      <button type="button" @click=${() => cancelUserNoteEdit(key)}>${cancelLabel()}</button>
    </div>
  </form>`;
}

/** The note as it is saved, until something is typed. */
function currentDraft(key: string): NoteDraft {
  return draftFor(key) ?? { text: getUserNote(key), tags: getUserNoteTags(key).join(', '), isOpen: true };
}

let focusedArea: HTMLTextAreaElement | null = null;

/** After each drawing: an editor that has just opened takes the focus; one that was there keeps its caret. */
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

function cancelUserNoteEdit(key: string): void {
  dropDraft(key);
  closeEditor();
}

function saveUserNoteEdit(key: string): void {
  const { text, tags } = currentDraft(key);
  dropDraft(key);
  setUserNote(key, text);
  setUserNoteTags(key, tags.split(','));
  closeEditor();
}

function deleteUserNote(key: string): void {
  dropDraft(key);
  setUserNote(key, '');
  reader.state.deletingNote = null;
  redraw('.unote-add');
}

function closeEditor(): void {
  reader.state.editing = null;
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

/** The button that was pressed is gone, so the focus goes on to the one that takes its place. */
function redraw(nextButton: string): void {
  reader.renderStudy();
  document.querySelector<HTMLElement>(nextButton)?.focus({ preventScroll: true });
}
