import { tellOfPicture } from '../../lib/ui/pastes';
import { areLines, besideWord } from '../../lib/writing/spaces';
import { change } from '../../lib/writing/written-field';
import { takeOut as takeOutOfField } from '../../notebook/core/text/moving';
import { textIn } from '../core/rich-text/lines';
import { asOneStep, surfaces } from '../documents/history';
import { selectionIn } from './caret';
import { pieceOfTransfer, wayToCopy, writeTransfer } from './clipboard';
import type { Surface } from './surface';
import { type copyToMove, copyWords, drop, endsToMove, takeOut } from './text/edits';
import type { Piece } from './text/piece';
import { endsOf } from './text/writing';

interface Dragged {
  surface: Surface;
  from: number;
  to: number;
  areLines: boolean;
  /** What stood there when the drag began, and how it is copied. */
  said: string;
  copy: typeof copyToMove;
  /** The section's title that they have been dropped on, with its words before. */
  onTitle?: { title: HTMLTextAreaElement; before: string };
}

/** What is being dragged out of an editor of this page. */
let dragged: Dragged | undefined;

/** What is dragged, where others have written in it since. */
function changedPiece({ surface, from, to, said, copy }: Dragged): Piece | undefined {
  const writing = surface.writing();
  return textIn(writing.lines).slice(from, to) === said ? undefined : copy(writing, [from, to]);
}

/** The document's head. None of its fields holds a paragraph. */
const HEAD = '#bxEditorHeader, .bx-meta';

/**
 * Whether a press is on something that is seen to be selected. The browser also takes hold of a selection by the letters beside it, and by
 * the beginning of the line below, where whole lines end.
 */
function isOnSelected(surface: Surface, { clientX: x, clientY: y, target }: MouseEvent): boolean {
  const [from, to] = endsOf(surface.writing());
  // A rule has no letter that could say it.
  if (target instanceof HTMLHRElement) return from < to && getSelection()?.containsNode(target) === true;
  const { startContainer: node, startOffset: offset } = document.caretRangeFromPoint(x, y) ?? new Range();
  const at = surface.positionAt(x, y);
  const letter = new Range();
  if (node instanceof Text && offset > 0) {
    letter.setStart(node, offset - 1);
    letter.setEnd(node, offset);
  }
  const isLetterBefore = [...letter.getClientRects()].some(({ left, right }) => left <= x && x < right);
  const pressed = isLetterBefore ? at - 1 : at;
  return from <= pressed && pressed < to;
}

/** Lets words be dragged within an editor, into another, and in from elsewhere. */
export function wireDragging(surface: Surface): void {
  const { el } = surface;
  addEventListener('dragover', scrollUp, { capture: true });
  el.addEventListener('mousedown', (event) => {
    const selection = selectionIn(el);
    const isPlain = event.button === 0 && event.detail === 1 && !event.shiftKey;
    if (isPlain && selection?.isCollapsed === false && !isOnSelected(surface, event))
      selection.collapseToStart();
  });
  el.addEventListener('dragstart', ({ dataTransfer, target }) => {
    const writing = surface.writing();
    const copy = wayToCopy(el, writing.caret);
    const [from, to] = copy === copyWords ? endsOf(writing) : endsToMove(writing);
    if (!dataTransfer || from === to || !selectionIn(el)) return;
    const piece = copy(writing, [from, to]);
    const said = textIn(writing.lines).slice(from, to);
    dragged = { surface, from, to, areLines: areLines(piece.was), said, copy };
    surface.held = dragged;
    dataTransfer.effectAllowed = 'copyMove';
    writeTransfer(piece, dataTransfer);
    // Where others have written meanwhile, the text was drawn anew, and only the old words hear of the end.
    const tellOfEnd = (event: Event) =>
      el.contains(target as Node) || el.dispatchEvent(new DragEvent('dragend', event));
    target?.addEventListener('dragend', tellOfEnd, { once: true });
    for (const type of ['dragover', 'drop'] as const)
      addEventListener(type, fallBesideText, { capture: true });
  });
  el.addEventListener('dragend', ({ dataTransfer }) => {
    const source = dragged;
    dragged = undefined;
    const { title, before } = source?.onTitle ?? {};
    if (!source || title?.value === before || dataTransfer?.dropEffect !== 'move') return;
    // What others have written in it hasn't gone along.
    if (changedPiece(source)) return;
    asOneStep(() => surface.change((writing) => takeOut(writing, source.from, source.to)), true);
  });
  el.addEventListener('drop', (event) => {
    // A verse out of the tray has been taken already.
    if (event.defaultPrevented || !event.dataTransfer) return;
    event.preventDefault();
    const place = surface.positionAt(event.clientX, event.clientY);
    const isCopied = event.ctrlKey || event.altKey;
    const source = isCopied ? undefined : dragged;
    const title = isCopied ? undefined : titleLeft(event.dataTransfer);
    const found = (source && changedPiece(source)) ?? pieceOfTransfer(event.dataTransfer, []);
    tellOfPicture(event.dataTransfer);
    if (!found) return;
    const piece = { ...found, isInPoint: el.dataset.sign !== undefined };
    // Only letters are meant to come into a word.
    const at = piece.was === 'letters' ? place : besideWord(textIn(surface.writing().lines), place);
    dragged = undefined;
    const isInside = source?.surface === surface;
    asOneStep(() => {
      if (title) change(title, (written) => takeOutOfField(written));
      if (source && !isInside) source.surface.change((writing) => takeOut(writing, source.from, source.to));
      surface.focus();
      surface.change((writing) => drop(writing, piece, at, isInside ? source : undefined));
    });
  });
}

/** The section's title out of which words are dragged. The browser leaves them there where another text takes them. */
function titleLeft(data: DataTransfer): HTMLTextAreaElement | undefined {
  const field = document.activeElement;
  if (dragged || !(field instanceof HTMLTextAreaElement) || !field.matches('.bx-title-in')) return undefined;
  const words = field.value.slice(field.selectionStart, field.selectionEnd);
  return words && words === data.getData('text/plain') ? field : undefined;
}

/** How far a text moves each time that the browser tells of a drag: some twenty times a second, also where the mouse rests. */
const STEP_UP = 24;

/** Goes on upwards where a drag comes to the text's upper edge. The browser does so only at that of the sheet, which the document's head covers. */
function scrollUp({ clientY, target }: DragEvent): void {
  const sheet = (target as Element).closest('#editor');
  if (!sheet) return;
  const edge = Number.parseFloat(getComputedStyle(sheet).scrollPaddingTop);
  if (clientY < sheet.getBoundingClientRect().top + edge) sheet.scrollBy(0, -STEP_UP);
}

/**
 * Has a text take what is dropped just below it, as its end. The field that follows there is meant only by words, such as a
 * reference: none holds a paragraph. What falls on a title goes there, and the document's head takes nothing.
 */
function fallBesideText(event: DragEvent): void {
  const target = event.target as Element;
  if (!dragged || target.closest('.bx-editor-content')) return;
  const isOnHead = target.closest(HEAD) !== null;
  const isForField = target.matches('input, textarea') && !dragged.areLines;
  const text = isOnHead || isForField ? undefined : surfaces().find((one) => isJustBelow(one, event));
  if (isOnHead || text) {
    event.preventDefault();
    event.stopPropagation();
    if (isOnHead && event.dataTransfer) event.dataTransfer.dropEffect = 'none';
  }
  if (event.type !== 'drop') return;
  if (text) text.dispatchEvent(new DragEvent('drop', event));
  else if (target instanceof HTMLTextAreaElement && target.matches('.bx-title-in'))
    dragged.onTitle = { title: target, before: target.value };
}

function isJustBelow(text: Element, { clientX, clientY }: DragEvent): boolean {
  const { left, right, bottom } = text.getBoundingClientRect();
  const lineHeight = Number.parseFloat(getComputedStyle(text).lineHeight);
  return clientX >= left && clientX <= right && clientY >= bottom && clientY < bottom + lineHeight;
}
