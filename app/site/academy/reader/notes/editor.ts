/*
 * Lets the user write a note in a popover and stores it. The draft in the opening decides whether
 * the popover shows, where it stands and what it says; the comment itself lives in the text field
 * until saving. A saved note joins the opening's notes, is marked in the document and is told to
 * whoever opened the reader. Read-only openings never get a draft from here.
 */
import { clamp } from '../../../lib/basics/values';
import { html, nothing } from '../../../lib/page/page';
import { shortened } from '../../core/shortened';
import { toast } from '../actions';
import { type NoteDraft, type Opening, tell } from '../opening';
import { markNote } from './marked-words';

const WIDTH = 300;
const HEIGHT = 240;

export function openEditor(
  opening: Opening,
  { words, locator, left, top }: Pick<NoteDraft, 'words' | 'locator' | 'left' | 'top'>,
): void {
  if (opening.isReadOnly) return;
  // The size constants keep the popover inside the window: at 1280 pixels wide, left is at most
  // 1280 - 300 - 8 = 972, so a wish for 1208 becomes 972.
  opening.draft = {
    words,
    locator,
    left: clamp(left, 10, innerWidth - WIDTH - 8),
    top: clamp(top, 10, innerHeight - HEIGHT - 10),
    isSaving: false,
    message: '',
  };
  opening.draw();
  // Looked up after the draw, because editorView yields the field only while there is a draft.
  const field = opening.element.querySelector<HTMLTextAreaElement>('#jxlrNoteText');
  // The field may be the one of a draft just replaced, with its text still inside.
  if (field) field.value = '';
  field?.focus({ preventScroll: true });
}

export function closeEditor(opening: Opening): void {
  opening.draft = undefined;
  opening.draw();
}

async function saveNote(opening: Opening): Promise<void> {
  const { draft, item, asset, kelderhallId, signal } = opening;
  // Ends a second save while the first is under way, which would store the note twice.
  if (!draft || draft.isSaving) return;
  const comment = opening.element.querySelector<HTMLTextAreaElement>('#jxlrNoteText')?.value.trim();
  const say = (message: string, isSaving = false) => {
    // Changes the draft in place. A copy would break the comparison by identity after saving.
    Object.assign(draft, { message, isSaving });
    opening.draw();
  };
  if (!comment) return say('Enter a comment before saving.');
  if (!window.JXLibrary) return say('Could not save: data layer unavailable.');
  say('', true);
  const { data: note, error } = await window.JXLibrary.notes.create({
    item_id: item.id,
    asset_id: asset.id,
    kelderhall_id: kelderhallId || item.kelderhall_id || null,
    kind: draft.words ? 'highlight' : 'note',
    locator: draft.locator,
    anchor_text: draft.words || null,
    comment,
    color: null,
  });
  if (signal.aborted) return;
  // The draft stays open with its text, and isSaving falls back to false, so the user can try
  // again.
  if (!note) return say(`Could not save: ${error?.message || 'unknown error'}`);
  opening.notes = [...opening.notes, note];
  // Marked singly: running through all notes again would put marks on words that already have
  // them.
  markNote(opening, note);
  // Another one may have been opened meanwhile.
  if (opening.draft === draft) opening.draft = undefined;
  opening.draw();
  getSelection()?.removeAllRanges();
  toast('Note saved');
  tell(opening.onNoteSaved, note);
}

export function editorView(opening: Opening) {
  const { draft } = opening;
  if (!draft) return nothing;
  const cancel = () => {
    closeEditor(opening);
    getSelection()?.removeAllRanges();
  };
  return html`<div class="jxlr-popover academy-popover" id="jxlrNotePopover" role="dialog" aria-label="Add a note"
    style="left: ${draft.left}px; top: ${draft.top}px; width: ${WIDTH}px">
    <p class="jxlr-popover-label">Add a note</p>
    ${draft.words ? html`<p class="jxlr-popover-quote hub-quote">${shortened(draft.words, 60)}</p>` : nothing}
    <textarea id="jxlrNoteText" rows="3" placeholder="Your comment on this passage..." aria-label="Note comment"
      ?readonly=${draft.isSaving}></textarea>
    <div class="jxlr-popover-actions hub-actions">
      <button type="button" class="hub-btn-small" id="jxlrNoteCancel" @click=${cancel}>Cancel</button>
      <button type="button" class="hub-btn-small hub-btn-primary" id="jxlrNoteSave" ?disabled=${draft.isSaving}
        @click=${() => saveNote(opening)}>${draft.isSaving ? 'Saving...' : 'Save note'}</button>
    </div>
    <p class="jxlr-popover-msg hub-field-error" id="jxlrNoteMsg" role="alert">${draft.message}</p>
  </div>`;
}
