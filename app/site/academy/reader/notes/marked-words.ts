/*
 * Puts clickable marks around the words that notes refer to, in PDF and Word documents only. Notes
 * without anchor text are passed over.
 */
import { type MakeMark, markInLayer, markInText } from '../../core/marks';
import type { ReaderNote } from '../../core/records';
import { contentOf, type Opening } from '../opening';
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
    // This id is how notes.ts finds the marks again to scroll to, recolour or remove them.
    mark.dataset.noteId = note.id;
    if (note.comment) mark.title = note.comment;
    mark.addEventListener('click', () => goToNote(opening, note.id));
    return mark;
  };
  if (opening.format === 'pdf') {
    // The locator of a PDF note is its page, so the same words on other pages stay unmarked. It is
    // escaped because it stands inside a selector, and a missing one matches no numbered page.
    const layer = content.querySelector(`.dv-text-layer[data-page="${CSS.escape(note.locator ?? '')}"]`);
    if (layer) markInLayer(layer, words, make);
  } else if (opening.format === 'docx') {
    markInText(content.querySelector('.dv-docx-area') ?? content, words, make);
  }
}
