/*
 * Ties notes to the words of a PDF or Word document in both directions. Stored notes are marked
 * where their words are found, and a click on a mark leads to the note; a new selection opens the
 * editor with its words and place. The place is a page number in a PDF and a paragraph number in a
 * Word file, and markNote searches a PDF by that page.
 */
import { type MakeMark, markInLayer, markInText } from '../../core/marks';
import { findParagraphIndex, selectionAncestorWithClass } from '../../core/places';
import type { ReaderNote } from '../../core/records';
import { contentOf, type Opening } from '../opening';
import { openEditor } from './editor';
import { goToNote } from './notes';

export function markAllNotes(opening: Opening): void {
  for (const note of opening.notes) markNote(opening, note);
}

/** Marks the words of a note in the document that shows, where they are found. */
export function markNote(opening: Opening, note: ReaderNote): void {
  const words = note.anchor_text;
  if (!words) return;
  const content = contentOf(opening);
  const make: MakeMark = () => {
    const mark = document.createElement('mark');
    mark.className = `jxlr-note${note.color === 'resolved' ? ' resolved' : ''}`;
    mark.dataset.noteId = note.id;
    if (note.comment) mark.title = note.comment;
    mark.addEventListener('click', () => goToNote(opening, note.id));
    return mark;
  };
  if (opening.format === 'pdf') {
    const layer = content.querySelector(`.dv-text-layer[data-page="${CSS.escape(note.locator ?? '')}"]`);
    // A note whose page has no text layer stays unmarked, though it remains in the opening's
    // notes.
    if (layer) markInLayer(layer, words, make);
  } else if (opening.format === 'docx') {
    markInText(content.querySelector('.dv-docx-area') ?? content, words, make);
  }
}

/** Whoever has selected words may write a note on them. */
export function watchSelection(opening: Opening): void {
  const content = contentOf(opening);
  const listen = ({ clientX, clientY }: MouseEvent) => {
    const selection = getSelection();
    const words = selection?.toString().trim();
    // A plain click also ends in mouseup, but with a collapsed selection, and must not open the
    // editor.
    if (!selection || selection.isCollapsed || !words) return;
    const locator = placeOf(opening, selection.anchorNode);
    // Slightly right of and above the pointer: released at 200, 300 it asks for 208, 290, which
    // openEditor then keeps within the window.
    openEditor(opening, { words, locator, left: clientX + 8, top: clientY - 10 });
  };
  content.addEventListener('mouseup', listen, { signal: opening.signal });
}

function placeOf(opening: Opening, start: Node | null): string {
  if (opening.format === 'pdf') {
    const page = selectionAncestorWithClass(start, 'dv-text-layer')?.dataset.page;
    // A selection that starts outside a text layer takes the page the reader is on, or the first
    // if that is unknown.
    return page || opening.place.locator || '1';
  }
  const area = contentOf(opening).querySelector('.dv-docx-area');
  return String(area ? findParagraphIndex(area, start) : 1);
}
