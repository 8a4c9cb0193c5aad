import { elementById } from '../../lib/page/page';
import { surfaces } from '../documents/history';
import { boxOf, boxOfNextLetter, selectionIn } from '../rich-editor/caret';

/** As much of the window as a page takes: the last lines of the one before stay in sight. */
const PAGE = 0.7;
/** Room for a line, in pixels. */
const LINE = 32;

/** Whether a key is pressed by itself and nobody has served it. While a letter is composed, it chooses among letters. */
export const isFree = (event: KeyboardEvent): boolean =>
  !(event.shiftKey || event.ctrlKey || event.metaKey || event.altKey) &&
  !event.defaultPrevented &&
  !event.isComposing;

/**
 * PageUp and PageDown take the caret along through all texts of the document. The browser's end with one text, and scroll on
 * without the caret.
 */
export function turnPage(event: KeyboardEvent): void {
  const step = { PageUp: -1, PageDown: 1 }[event.key];
  if (!step || !isFree(event)) return;
  event.preventDefault();
  const field = event.currentTarget as HTMLElement;
  const caret = selectionIn(field)?.getRangeAt(0);
  const { left, top, height } = caret ? boxOf(caret) : field.getBoundingClientRect();
  const scroller = elementById('editor');
  const [before, way] = [scroller.scrollTop, step * PAGE * scroller.clientHeight];
  scroller.scrollBy({ top: way, behavior: 'instant' });
  // At the document's ends the caret goes the rest of the way alone.
  goTo(left, top + height / 2 + way - (scroller.scrollTop - before));
}

/** Puts the caret where the window has this point, or into the text that is nearest to it, which then comes into sight. */
function goTo(x: number, y: number): void {
  const distance = (text: HTMLElement) => {
    const { top, bottom } = text.getBoundingClientRect();
    return Math.max(top - y, y - bottom, 0);
  };
  const [text] = surfaces().toSorted((one, other) => distance(one) - distance(other));
  if (text) enterAt(text, x, y);
}

/** Puts the caret where a text has this point, or nearest to it. */
export function enterAt(text: HTMLElement, x: number, y: number): void {
  const { top, bottom } = text.getBoundingClientRect();
  text.focus({ preventScroll: true });
  const line = Math.max(top + 1, Math.min(y, bottom - 1));
  const scroller = elementById('editor');
  const sight = scroller.getBoundingClientRect();
  // No place is found outside the window.
  const missing = line - Math.max(sight.top + LINE, Math.min(line, sight.bottom - LINE));
  if (missing) scroller.scrollBy({ top: missing, behavior: 'instant' });
  const moved = text.getBoundingClientRect().top - top;
  const place = document.caretRangeFromPoint(x, line + moved);
  if (!place || !text.contains(place.startContainer)) return;
  const selection = getSelection();
  selection?.collapse(place.startContainer, place.startOffset);
  // The end of a wrapped line is the start of the next, and would be shown there.
  if (boxOfNextLetter(place).top > line + moved) selection?.modify('move', 'backward', 'character');
}
