/*
 * Lists the notes of an opening and carries out what can be done with one: going to it, resolving
 * it and deleting it. Changes are sent to the library first; only when that succeeds are the
 * opening's notes, the marks in the document and the drawn list brought in line. Notes and marks
 * are tied by the note's id alone, so both must be changed together.
 */
import { html, nothing, scrollToMiddle } from '../../../lib/page/page';
import { removeMarks } from '../../core/marks';
import type { ReaderNote } from '../../core/records';
import { shortened } from '../../core/shortened';
import { toast } from '../actions';
import { contentOf, type Opening } from '../opening';
import { locatorLabel, noNotesYet } from '../wording';

const FLASH_MS = 1600;

/**
 * Gives a list, as one note can have several marks; callers recolour or remove them all. An empty
 * list means its words are not marked.
 */
function marksOf(opening: Opening, id: string): HTMLElement[] {
  return [...contentOf(opening).querySelectorAll<HTMLElement>(`mark[data-note-id="${CSS.escape(id)}"]`)];
}

/** Shows where a note stands, by its marked words or by its place. */
export function goToNote(opening: Opening, id: string): void {
  const [mark] = marksOf(opening, id);
  const note = opening.notes.find((other) => other.id === id);
  if (mark) {
    // In a PDF the mark itself has no room: its words stand on the page by themselves.
    scrollToMiddle(mark.firstElementChild ?? mark);
    // The flash on the mark passes after FLASH_MS, whereas activeNote below keeps the list entry
    // highlighted until another note is chosen.
    mark.classList.add('active');
    setTimeout(() => mark.classList.remove('active'), FLASH_MS);
  } else if (note?.locator && /^(audio|video|epub)$/.test(opening.format)) {
    // The viewers of these formats go by the locator alone, so the percentage is just a filler. An
    // unmarked note in a PDF or Word file is only highlighted in the list.
    opening.viewer?.goTo?.({ locator: note.locator, percent: 0 });
  }
  opening.activeNote = id;
  opening.draw();
}

async function toggleResolve(opening: Opening, note: ReaderNote): Promise<void> {
  // Resolved is stored as a colour, and null stands for open, so the same button goes both ways.
  const color = note.color === 'resolved' ? null : 'resolved';
  const answer = await window.JXLibrary?.notes.update(note.id, { color });
  // On failure nothing has been changed yet, so list and marks go on showing the stored state.
  if (!answer || answer.error || opening.signal.aborted) return;
  // Replaces the array and the changed note instead of altering them; the others are kept as they
  // are.
  opening.notes = opening.notes.map((other) => (other.id === note.id ? { ...other, color } : other));
  // The marks already in the document are changed by hand, as their class was set once when
  // markNote made them.
  for (const mark of marksOf(opening, note.id)) mark.classList.toggle('resolved', color !== null);
  opening.draw();
}

async function deleteNote(opening: Opening, { id }: ReaderNote): Promise<void> {
  const answer = await window.JXLibrary?.notes.remove(id);
  if (!answer || answer.error || opening.signal.aborted) return;
  opening.notes = opening.notes.filter((other) => other.id !== id);
  // Works from the id, so the marks are still found although the note has just left the list.
  removeMarks(marksOf(opening, id));
  opening.draw();
  toast('Note deleted');
}

export function noteList(opening: Opening) {
  const { notes, format, isReadOnly } = opening;
  if (notes.length === 0) {
    return html`<p class="jxlr-notes-empty hub-hint">${noNotesYet(format, isReadOnly)}</p>`;
  }
  // Numbers follow the order of the list from 1, so deleting the second of three makes the third
  // "Note 2".
  return html`<ul class="hub-list">${notes.map((note, index) => noteItem(opening, note, index + 1))}</ul>`;
}

function noteItem(opening: Opening, note: ReaderNote, number: number) {
  const { id, kind, locator, anchor_text, comment, color } = note;
  const isResolved = color === 'resolved';
  const place = locatorLabel(opening.format, locator);
  // Both states can hold at once, giving " resolved active" after the fixed class names; the
  // leading spaces keep them apart.
  const state = `${isResolved ? ' resolved' : ''}${opening.activeNote === id ? ' active' : ''}`;
  return html`<li class="jxlr-note-item academy-note${state}" data-note-id=${id} aria-label="Note ${number}">
    <button type="button" class="jxlr-note-open academy-note-open" @click=${() => goToNote(opening, id)}>
      <span class="jxlr-note-item-head">${kind === 'highlight' ? 'Highlight' : 'Note'}${place && ` · ${place}`}</span>
      ${anchor_text ? html`<span class="jxlr-note-item-quote hub-quote">${shortened(anchor_text, 64)}</span>` : nothing}
      <span class="jxlr-note-item-comment">${comment}</span>
    </button>
    ${
      opening.isReadOnly
        ? nothing
        : html`<div class="jxlr-note-item-actions">
            <button type="button" class="hub-btn-text" data-resolve=${id} @click=${() => toggleResolve(opening, note)}>
              ${isResolved ? 'Unresolve' : 'Resolve'}
            </button>
            <button type="button" class="hub-btn-text hub-danger" data-delete=${id} @click=${() => deleteNote(opening, note)}>Delete</button>
          </div>`
    }
  </li>`;
}
