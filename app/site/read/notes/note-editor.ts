/*
 * Draws the user's own note on a verse in one of several forms: a button to add one, the saved
 * note with its actions, a question before deletion, or a form for editing. Which one shows
 * follows from `reader.state.editing`, a note key, and `reader.state.deletingNote`, a verse
 * number. The handlers change that state first and then have the rail drawn again through
 * `reader.renderStudy()`. What is typed goes into a draft at each input and reaches the notes
 * store only on saving. `focusNewEditor` has to run after each drawing, for it compares the
 * textarea on screen with the one it remembers.
 */
import { keyed } from 'lit-html/directives/keyed.js';
import { dotted } from '../../lib/basics/wording';
import { html, nothing } from '../../lib/page/page';
import { t } from '../../lib/page/translate';
import { isSaveKey } from '../../lib/ui/command-key';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { noneHereYet } from '../../lib/ui/none-yet';
import { tellOfDiscarded } from '../../lib/ui/overlays/notice';
import { typedDirection, typedView } from '../../lib/writing/turning';
import { ownHistory, shownText } from '../../lib/writing/written-field';
import { noteHabits } from '../../notebook/core/views/text-keys';
import { displayRef } from '../chapter/loaded-books';
import { markUserNotes } from '../chapter/verse-marks';
import { canonicalKey, isRangeSelected, shownRef } from '../chapter/verse-resource';
import { isOvertaken, type NoteFields, withTyped } from '../core/note-draft';
import { parseKey, userNotesStore } from '../core/user-notes';
import { reader } from '../page-names';
import { openStudyRailMobile } from '../study-rail/study-drawer';
import { draftFor, dropDraft, keepDraft, noteAfter, removeNote, savedFields } from './note-drafts';
import { getUserNote, getUserNoteTags, setUserNote, setUserNoteTags } from './notes-store';

/**
 * The labels are functions, so that the translation is looked up at each drawing and not once at
 * loading.
 */
const noteLabel = () => t('reader.study.studyNote', 'My study note');
const cancelLabel = () => t('reader.study.cancel', 'Cancel');

/** The user's own note on a verse, with what can be done about it. */
export function userNoteBlock(verse: number) {
  return html`<div @click=${ignoreSecondClick}>${noteOrEditor(verse)}</div>`;
}

/**
 * The order of the tests matters: an open editor wins over everything, then a missing note leads
 * to the add button, and only a saved note can show its actions or the question.
 */
function noteOrEditor(verse: number) {
  const key = canonicalKey(verse);
  const { editing, deletingNote } = reader.state;
  // Below a range, it could seem to be on all of that.
  const place = isRangeSelected() ? shownRef(verse) : '';
  // For another key, `keyed` builds new elements instead of reusing the textarea. `focusNewEditor`
  // needs that to notice that another note has been opened.
  if (editing === key) return keyed(key, editor(key, place));
  if (!getUserNote(key)) {
    const add = dotted(t('reader.study.addNote', '✎ Add my study note'), place);
    return html`<button type="button" class="unote-add hub-card" @click=${() => editUserNote(verse)}>
      ${noneHereYet(userNotesStore.key, add, dotted(`✎ ${noteLabel()}`, place))} ${noneHereYet(userNotesStore.key)} ${draftMark(key)}
    </button>`;
  }
  return html`<div class="unote hub-card">
    ${savedNote(key, place)} ${deletingNote === verse ? deleteQuestion(key) : noteActions(verse)}
  </div>`;
}

/** The note that is still being written, though the reader has been taken on to another place. */
export function noteFromElsewhere(verse: number | null = null) {
  const { editing } = reader.state;
  // The verse's own block already draws this editor. A second one would repeat the ids
  // `unote-area` and `unote-tags`, by which the fields are found. With JHN.3.16 being edited,
  // verse 16 of John 3 gets nothing here, and verse 17 gets the editor.
  if (!editing || (verse && editing === canonicalKey(verse))) return nothing;
  const place = parseKey(editing);
  return keyed(editing, editor(editing, place ? displayRef(place) : ''));
}

export function savedNote(key: string, place = '') {
  const tags = getUserNoteTags(key);
  return html`<h4 class="unote-label">${dotted(place, noteLabel())}</h4>
    <p class="unote-text hub-typed" dir=${typedDirection(getUserNote(key))}>${typedView(getUserNote(key))}</p>
    ${
      tags.length > 0
        ? html`<p class="unote-tags hub-chips">${tags.map((tag) => html`<span class="unote-tag hub-chip refchip">${tag}</span>`)}</p>`
        : nothing
    }
    ${draftMark(key)}`;
}

function draftMark(key: string) {
  // The mark also shows on the add button, since a draft can exist for a verse that has no saved
  // note yet.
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

function editor(key: string, place = '') {
  const draft = draftFor(key);
  const saved = savedFields(key);
  // Makes the input handler for one field. It asks for the draft at each event, because the
  // `draft` taken at drawing is out of date once something has been typed without a new drawing.
  const type = (field: keyof NoteFields) => (event: Event) => {
    const { value } = event.currentTarget as HTMLInputElement;
    const before = draftFor(key);
    keepDraft(key, withTyped(before, savedFields(key), field, value));
    // Only the input that begins a draft refreshes the marks; later ones find a draft already
    // there.
    if (!before) markUserNotes();
  };
  const save = (event: Event) => {
    // Keeps the browser from sending the form and leaving the page, and from its own action on the
    // save key.
    event.preventDefault();
    saveUserNoteEdit(key);
  };
  return html`<form class="unote hub-card" @submit=${save} @keydown=${(event: KeyboardEvent) => isSaveKey(event) && save(event)}>
    <label class="unote-label" for="unote-area">${dotted(place, noteLabel())}</label>
    ${draft && isOvertaken(draft, saved) ? newerText(saved.text, draft.text?.before === '') : nothing}
    <textarea
      ${noteHabits()}
      id="unote-area"
      placeholder=${t('reader.study.notePlaceholder', 'Write your own study note for this verse…')}
      .value=${shownText(draft?.text?.typed ?? saved.text)}
      @input=${type('text')}
    ></textarea>
    <input
      ${ownHistory()}
      id="unote-tags"
      autocomplete="off"
      spellcheck="false"
      aria-label=${t('reader.study.tags', 'Tags')}
      placeholder=${t('reader.study.tagsPlaceholder', 'Tags (comma separated)')}
      .value=${shownText(draft?.tags?.typed ?? saved.tags)}
      @input=${type('tags')}
    >
    <div class="hub-actions">
      <button class="hub-btn-primary">${t('reader.study.save', 'Save')}</button>
      <button type="button" @click=${() => cancelUserNoteEdit(key)}>${cancelLabel()}</button>
    </div>
  </form>`;
}

/**
 * `isFirstSeen` holds when the draft's text was begun on an empty note, so the saved text shown
 * here has appeared since. If only tags were typed, there is no earlier text to compare and the
 * other message shows.
 */
function newerText(text: string, isFirstSeen: boolean) {
  return html`<div class="unote-newer" role="status">
    <small class="unote-draft">${
      isFirstSeen
        ? t('reader.study.draftBeside', 'You already have a note here. Saving keeps both.')
        : t('reader.study.draftOvertaken', 'This note was changed meanwhile. Saving keeps both.')
    }</small>
    <p class="unote-text hub-typed" dir=${typedDirection(text)}>${typedView(text)}</p>
  </div>`;
}

/** The editor that was last on screen, and its note. */
let last: { area: HTMLTextAreaElement | null; note: string | null } = { area: null, note: null };

/**
 * Called after each drawing, with what had the focus before: an editor that has just opened takes it; one that was there
 * keeps its caret, also where it now stands in another place of the rail.
 */
export function focusNewEditor(before: Element | null): void {
  const area = document.querySelector<HTMLTextAreaElement>('#unote-area');
  const note = reader.state.editing;
  // A textarea that is still the same element has kept its focus and caret, so nothing is done for
  // it.
  if (area && area !== last.area) {
    // True when the user was in a field of this same note and the drawing replaced that field. The
    // old element still knows its id and selection, though it may have left the page.
    const written = note === last.note && before?.matches('#unote-area, #unote-tags');
    const { id, selectionStart, selectionEnd } = written ? (before as HTMLTextAreaElement) : area;
    // Looked up by id, because the old element can't take the focus for the new one. Somebody
    // writing in the tags lands in the tags again.
    const field = document.getElementById(id) as HTMLTextAreaElement;
    field.focus();
    if (written) field.setSelectionRange(selectionStart, selectionEnd);
    else field.setSelectionRange(field.value.length, field.value.length);
  }
  // Also remembered when no editor is on screen, so that the next one counts as new.
  last = { area, note };
}

export function editUserNote(verse: number): void {
  const key = canonicalKey(verse);
  const draft = draftFor(key);
  // Undoes the `isOpen: false` that `putNoteAside` leaves on a draft; the typed text itself stays
  // as it was.
  if (draft) keepDraft(key, { ...draft, isOpen: true });
  openEditor(key);
}

function openEditor(key: string): void {
  // Both are set together, so that a pending question about deletion goes when an editor opens.
  Object.assign(reader.state, { editing: key, deletingNote: null });
  reader.renderStudy();
  openStudyRailMobile();
}

/** Closes the open editor. What was typed is there when the note is opened again. */
export function putNoteAside(): void {
  const { editing } = reader.state;
  if (!editing) return;
  const draft = draftFor(editing);
  if (draft) keepDraft(editing, { ...draft, isOpen: false });
  closeEditor();
}

/** What Escape does in the reader's own popovers and dialogs: an open editor goes first. */
export function afterNoteEditor(close: () => void): () => void {
  // The state is read when the returned function is called, not when it is made. One call either
  // puts the note aside or closes, never both.
  return () => (reader.state.editing ? putNoteAside() : close());
}

function cancelUserNoteEdit(key: string): void {
  // Taken before `dropDraft`, since the callback below needs it to bring the text back.
  const draft = draftFor(key);
  dropDraft(key);
  closeEditor();
  if (!draft) return;
  tellOfDiscarded(() => {
    // What has been begun in its place can be had back in turn.
    cancelUserNoteEdit(key);
    // Must follow the cancelling above, which drops the draft under this key and would take the
    // restored one with it.
    keepDraft(key, { ...draft, isOpen: true });
    openEditor(key);
  });
}

/**
 * Without a draft nothing was typed, so nothing is written and the editor just closes.
 */
function saveUserNoteEdit(key: string): void {
  const draft = draftFor(key);
  if (draft) {
    const { text, tags } = noteAfter(key, draft);
    // Tags alone make no note: they wait for its text.
    if (!text && tags.length > 0 && !getUserNote(key)) {
      document.getElementById('unote-area')?.focus();
      return;
    }
    // The draft goes first, for the note may need its room.
    dropDraft(key);
    // The text goes before the tags, because tags can't be set on a verse without a note. An empty
    // text deletes the note, and the tags then have nothing to go to.
    setUserNote(key, text);
    setUserNoteTags(key, tags);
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
  // After saving, the edit button takes the focus; after cancelling on a verse without a note, the
  // add button does.
  redraw('.unote-edit, .unote-add');
}

function confirmDeleteUserNote(verse: number): void {
  reader.state.deletingNote = verse;
  // The focus goes to Cancel and not to Delete, so pressing Enter once more keeps the note.
  redraw('.unote-keep');
}

function cancelDeleteUserNote(): void {
  reader.state.deletingNote = null;
  redraw('.unote-edit');
}

/** Draws the rail without the button that was pressed. The focus goes on to the one that takes its place. */
function redraw(nextButton: string): void {
  // The drawing comes first, as the next button exists only afterwards. If none matches, the focus
  // is left alone.
  reader.renderStudy();
  document.querySelector<HTMLElement>(nextButton)?.focus({ preventScroll: true });
}
