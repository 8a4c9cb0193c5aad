/*
 * Turns a mouse selection made in the reader's content into the draft of a note, passing its
 * trimmed words, its place and a spot beside the pointer to the editor.
 */
import { findParagraphIndex, selectionAncestorWithClass } from '../../core/places';
import { contentOf, type Opening } from '../opening';
import { openEditor } from './editor';

/** Whoever has selected words may write a note on them. */
export function watchSelection(opening: Opening): void {
  const content = contentOf(opening);
  const listen = ({ clientX, clientY }: MouseEvent) => {
    const selection = getSelection();
    const words = selection?.toString().trim();
    if (!selection || selection.isCollapsed || !words) return;
    const locator = placeOf(opening, selection.anchorNode);
    openEditor(opening, { words, locator, left: clientX + 8, top: clientY - 10 });
  };
  content.addEventListener('mouseup', listen, { signal: opening.signal });
}

function placeOf(opening: Opening, start: Node | null): string {
  if (opening.format === 'pdf') {
    // The anchor is where the drag began: dragged upwards over a page break, the words get the
    // later page.
    const page = selectionAncestorWithClass(start, 'dv-text-layer')?.dataset.page;
    return page || opening.place.locator || '1';
  }
  const area = contentOf(opening).querySelector('.dv-docx-area');
  return String(area ? findParagraphIndex(area, start) : 1);
}
