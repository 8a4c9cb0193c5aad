import { keyed } from 'lit-html/directives/keyed.js';
import { numericDate } from '../../lib/basics/dates';
import { keepBeforeLeaving } from '../../lib/page/leaving';
import { fieldValue, html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { noneHereYet } from '../../lib/ui/none-yet';
import { toast } from '../../lib/ui/overlays/notice';
import { confirm } from '../../lib/ui/overlays/questions';
import { stayInText } from '../../lib/ui/stay-in-text';
import { typedDirection, typedView } from '../../lib/writing/turning';
import { shownText } from '../../lib/writing/written-field';
import { backToText, noteHabits } from '../../notebook/core/views/text-keys';
import { wordStudyNotesStore } from '../core/notes-form';
import { page } from '../page-names';
import { openNotes } from './notes';

const NOT_SAVED = 'Not saved';
const HINT = SUPABASE_URL
  ? 'Write your own notes on this entry… Saved privately to this device and your signed-in account.'
  : 'Write your own notes on this entry… Saved privately to this device.';

const notes = openNotes({
  onNews: () => draw(),
  onSaved(id, isKept, text) {
    const isWhole = editor()?.value.trim() === text.trim();
    report(
      id,
      isKept ? phrase`Saved ${new Date().toLocaleTimeString()}` : NOT_SAVED,
      isWhole ? undefined : text,
    );
  },
});
let status = '';
/** What the editor had when it was last filled. For as long as it still has that, nobody has typed there since. */
let filled = '';

export const getNote = notes.textOf;

export const noteControls = {
  wsNoteInput(text: string): void {
    if (page.CURRENT_ENTRY) notes.saveSoon(page.CURRENT_ENTRY.id, text);
  },

  wsSaveNote(): void {
    const text = editor()?.value;
    if (page.CURRENT_ENTRY && text !== undefined && notes.save(page.CURRENT_ENTRY.id, text))
      toast('Note saved');
  },

  async wsClearNote(): Promise<void> {
    if (!page.CURRENT_ENTRY) return;
    const { id, headword } = page.CURRENT_ENTRY;
    const typed = notes.dropUnsaved(id);
    if (notes.savedAt(id) === undefined) return draw('');
    const message = phrase`Clear your private note on "${headword}"? This cannot be undone.`;
    if (await confirm({ message, danger: true })) {
      const isKept = notes.remove(id);
      report(id, isKept ? 'Cleared' : NOT_SAVED, '');
      if (isKept) toast('Note cleared');
    } else if (typed !== undefined) {
      notes.save(id, typed);
    }
  },
};

/** Fills the note block of an entry that has just been drawn. */
export function showNote(): void {
  const updated = notes.savedAt(page.CURRENT_ENTRY?.id ?? '');
  status = updated ? phrase`Updated ${numericDate(updated)}` : '';
  draw();
}

function report(id: string, message: string, editorText?: string): void {
  if (id !== page.CURRENT_ENTRY?.id) return;
  status = message;
  draw(editorText);
}

function editor(): HTMLTextAreaElement | null {
  return document.querySelector('#wsNoteInput');
}

/**
 * Hears that the editor loses the focus. What was typed is saved before the user does anything else, such as signing
 * out; only the note's own buttons decide for themselves. And the editor catches up with what has changed elsewhere.
 */
function leave({ relatedTarget }: FocusEvent): void {
  const staysAtNote = relatedTarget instanceof Element && relatedTarget.closest('#wsNoteBlock');
  // An editor also loses the focus by being drawn over, and that must end first.
  queueMicrotask(() => {
    if (!staysAtNote) notes.saveUnsaved();
    draw();
  });
}

/** Draws the note's block. Unless it is given a text, an editor in which the user is writing keeps its own. */
function draw(editorText?: string): void {
  const block = document.getElementById('wsNoteBlock');
  if (!block || !page.CURRENT_ENTRY) return;
  const { id, headword } = page.CURRENT_ENTRY;
  const note = getNote(id);
  const hasNote = note.trim() !== '';
  const field = editor();
  const isWriting = field === document.activeElement && field?.value !== filled;
  const own = isWriting ? field?.value : undefined;
  const text = editorText ?? own ?? note;
  if (text === note) notes.seen(id);
  const onInput = (event: Event) => page.wsNoteInput(fieldValue(event));

  block.classList.toggle('has-note', hasNote);
  render(
    html`<h2 class="hub-eyebrow">My Note <span id="wsNoteFlag" class="hub-badge hub-ok" ?hidden=${!hasNote || notes.isRefused(id)}>✎ saved</span></h2>
      <div @mousedown=${stayInText} @keydown=${backToText}>
        ${keyed(
          id,
          html`<textarea ${noteHabits()} id="wsNoteInput" rows="4" aria-label="My private note for ${headword}"
          placeholder=${phrase(HINT)} .value=${shownText(text)} @input=${onInput} @blur=${leave}></textarea>`,
        )}
        <div class="hub-actions">
          <button type="button" class="hub-btn-small" @click=${() => page.wsSaveNote()}>Save</button>
          <button type="button" class="hub-btn-small" @click=${() => page.wsClearNote()}>Clear</button>
          <small id="wsNoteStatus" aria-live="polite">${phrase(status)}</small>
          ${hasNote ? nothing : noneHereYet(wordStudyNotesStore.key)}
        </div>
      </div>
      <p id="wsNotePrint" class="hub-typed" dir=${typedDirection(note)}>${typedView(note)}</p>`,
    block,
  );
  if (text !== own) filled = editor()?.value ?? '';
}

keepBeforeLeaving(notes.saveUnsaved);
