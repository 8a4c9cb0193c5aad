import { elementById } from '../../lib/page/page';
import { pageOf, sightOf } from '../../lib/ui/scroll-keys';
import { enterText } from '../../lib/ui/stay-in-text';
import { caretAt } from '../../lib/writing/caret';
import { boxOf, boxOfNextLetter, selectionIn } from '../rich-editor/caret';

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
  const [before, way] = [scroller.scrollTop, step * pageOf(scroller)];
  scroller.scrollBy({ top: way, behavior: 'instant' });
  // At the document's ends the caret goes the rest of the way alone.
  const y = top + height / 2 + way - (scroller.scrollTop - before);
  const text = textNear(y);
  if (text) enterAt(text, left, y);
}

/** What one can write in, from top to bottom: the titles and texts, or one kind of them. Focus mode leaves those of a section. */
export const fieldsToWrite = (kind = ':is(.bx-title-in, .bx-editor-content)') => [
  ...document.querySelectorAll<HTMLElement>(`#editorInner ${kind}:not(.bx-focus-dim *)`),
];

/** The text that is nearest to a height in the window: of all, or of a part of the document. */
function textNear(y: number, part?: Element | null): HTMLElement | undefined {
  const distance = (text: HTMLElement) => {
    const { top, bottom } = text.getBoundingClientRect();
    return Math.max(top - y, y - bottom, 0);
  };
  const texts = fieldsToWrite('.bx-editor-content').filter((text) => !part || part.contains(text));
  return texts.toSorted((one, other) => distance(one) - distance(other))[0];
}

/**
 * For the sheet around the texts: a click beside, between or below them, which would leave the next letters nowhere, leads into
 * the nearest one. Below it, one goes on at its end.
 */
export function enterFromPaper({ target, currentTarget: sheet, clientX: x, clientY: y }: MouseEvent): void {
  // What scrolls may take the focus itself.
  const isNowhere = [document.body, sheet].includes(document.activeElement);
  if (!isNowhere || String(getSelection()).trim()) return;
  const part = (target as Element).closest('section, header');
  // A collapsed section has only its title, and a key verse nothing.
  const title = part?.querySelector('textarea');
  const text = textNear(y, part) ?? (title ? undefined : textNear(y));
  if (!text) enterText(title, { preventScroll: true });
  else if (y < text.getBoundingClientRect().bottom) enterAt(text, x, y);
  else text.parentElement?._editor?.focus(caretAt(Number.POSITIVE_INFINITY));
}

/**
 * Likewise for the second of two quick clicks. It would take the writer out of the text again, and select a word of some label; only the
 * verses beside the texts have words that one may want.
 */
export function stayAfterClick(event: MouseEvent): void {
  const words = '.bx-editor-content, textarea, input, select, .bx-verse-chip, .bx-key-verse';
  if (event.detail > 1 && !(event.target as Element).closest(words)) event.preventDefault();
}

/** Puts the caret where a text has this point, or nearest to it. */
export function enterAt(text: HTMLElement, x: number, y: number): void {
  const { top, bottom, left, right } = text.getBoundingClientRect();
  text.focus({ preventScroll: true });
  const line = Math.max(top + 1, Math.min(y, bottom - 1));
  const column = Math.max(left + 1, Math.min(x, right - 1));
  const scroller = elementById('editor');
  const sight = sightOf(scroller);
  // No place is found outside the window, or below a bar.
  const missing = line - Math.max(sight.top + LINE, Math.min(line, sight.bottom - LINE));
  if (missing) scroller.scrollBy({ top: missing, behavior: 'instant' });
  const moved = text.getBoundingClientRect().top - top;
  const place = document.caretRangeFromPoint(column, line + moved);
  if (!place || !text.contains(place.startContainer)) return;
  const selection = getSelection();
  selection?.collapse(place.startContainer, place.startOffset);
  // The end of a wrapped line is the start of the next, and would be shown there.
  if (boxOfNextLetter(place).top > line + moved) selection?.modify('move', 'backward', 'character');
}
