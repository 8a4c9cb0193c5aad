import { caretAt } from '../../lib/writing/caret';
import { boxOf, boxOfNextLetter, elementOf, selectionIn } from '../rich-editor/caret';
import { enterAt, fieldsToWrite, isFree } from './page-keys';

/** Where an arrow has led the caret into another field, and how far to the right it had been: a shorter line doesn't change that. */
let column: { field: HTMLElement; at: number; left: number } | undefined;

/** The arrows go on from a title or a text to the next, and keep the column, as if there were one page. */
export function goOnByArrow(event: KeyboardEvent): void {
  const field = event.currentTarget as HTMLElement;
  const { step, isSideways } = wayOf(event, field);
  if (!step || !isFree(event)) return;
  const fields = fieldsToWrite();
  const next = fields[fields.indexOf(field) + step];
  // Up and Down lead on from what is selected, and the other two only to an end of that.
  const isSelected = !isSideways && selectionIn(field)?.isCollapsed === false;
  const look = isSelected ? fromMovingEnd : <Seen>(_: HTMLElement, see: () => Seen) => see();
  const at = isSideways ? undefined : look(field, () => placeIn(field, step));
  // To look for the edge may move the caret: where nothing follows, the key is the browser's.
  if (!next || !(isSideways ? isAtEnd(field, step) : look(field, () => isAtEdge(field, step)))) return;
  event.preventDefault();
  // Whoever comes back finds nothing selected, which their next letter would replace.
  const editor = field.parentElement?._editor;
  if (isSelected && editor) editor.focus(caretAt(editor.caret()));
  const isKept = column?.field === field && Math.abs(column.at - (at ?? Number.NaN)) < 1;
  const left = isKept ? column?.left : isTitle(field) ? undefined : at;
  const end = step < 0 ? Number.POSITIVE_INFINITY : 0;
  if (isTitle(next)) enterTitle(next, end, left);
  else if (left === undefined) next.parentElement?._editor?.focus(caretAt(end));
  else {
    const { top, bottom } = edgeOf(next, step > 0);
    enterAt(next, left, step < 0 ? bottom - LINE_EDGE : top + LINE_EDGE);
  }
  column = left === undefined ? undefined : { field: next, at: placeIn(next, step), left };
}

/** Whether an arrow leads on, or back. */
function wayOf({ key }: KeyboardEvent, field: HTMLElement): { step: number; isSideways: boolean } {
  const isSideways = key === 'ArrowLeft' || key === 'ArrowRight';
  const way = { ArrowUp: -1, ArrowLeft: -1, ArrowDown: 1, ArrowRight: 1 }[key] ?? 0;
  return { step: isSideways && isFromRight(field) ? -way : way, isSideways };
}

/** Where an arrow would take the moving end of what is selected out of a text: 1 for on, -1 for back. */
export function wayOut(event: KeyboardEvent, text: HTMLElement): number {
  const { step, isSideways } = wayOf(event, text);
  const isOut = () => (isSideways || event.ctrlKey ? isAtEnd(text, step) : isAtEdge(text, step));
  return step && selectionIn(text) && fromMovingEnd(text, isOut) ? step : 0;
}

/** Looks at a text as if the caret were at the moving end of what is selected there. */
function fromMovingEnd<Seen>(text: HTMLElement, look: () => Seen): Seen {
  const selection = selectionIn(text);
  if (!selection?.anchorNode || !selection.focusNode) return look();
  const { anchorNode, anchorOffset, focusNode, focusOffset } = selection;
  selection.collapse(focusNode, focusOffset);
  const seen = look();
  selection.setBaseAndExtent(anchorNode, anchorOffset, focusNode, focusOffset);
  return seen;
}

/** Where the caret is in a field: at which letter of a title, or how far to the right in a text. */
function placeIn(field: HTMLElement, step: number): number {
  if (isTitle(field)) return field.selectionEnd ?? 0;
  const caret = selectionIn(field)?.getRangeAt(0);
  if (!caret) return 0;
  const [own, next] = [boxOf(caret), boxOfNextLetter(caret)];
  // Only the start of a wrapped line can be on the last one.
  return step > 0 && next.top >= own.bottom - 1 ? next.left : own.left;
}

/** Puts the caret at an end of a title or, on the line there, below or above where it was. */
function enterTitle(title: Title, end: number, left?: number): void {
  title.focus();
  const box = title.getBoundingClientRect();
  const x = Math.max(box.left + 1, Math.min(left ?? 0, box.right - 1));
  const y = end > 0 ? box.bottom - LINE_EDGE : box.top + LINE_EDGE;
  const found = left === undefined ? undefined : document.caretPositionFromPoint(x, y);
  const place = found?.offsetNode === title ? found.offset : Math.min(end, title.value.length);
  title.setSelectionRange(place, place);
}

/** How far within a field its first and its last line are sure to be found, in pixels. */
const LINE_EDGE = 8;

type Title = HTMLTextAreaElement | HTMLInputElement;
export const isTitle = (field: HTMLElement): field is Title => 'value' in field;

/** Whether the caret's line is written from the right, as Hebrew is: there the left arrow leads on. */
function isFromRight(field: HTMLElement): boolean {
  const line = elementOf(selectionIn(field)?.focusNode ?? null) ?? field;
  return getComputedStyle(line).direction === 'rtl';
}

/** Whether nothing stands between the caret and an end of the field. */
function isAtEnd(field: HTMLElement, step: number): boolean {
  if (isTitle(field)) {
    const { selectionStart, selectionEnd, value } = field;
    return selectionStart === selectionEnd && selectionEnd === (step < 0 ? 0 : value.length);
  }
  const place = field.parentElement?._editor?.place();
  return selectionIn(field)?.isCollapsed === true && place?.at === (step < 0 ? 0 : place?.text.length);
}

const isAtEdge = (field: HTMLElement, step: number): boolean =>
  isTitle(field) ? isAtEdgeOfTitle(field, step) : isAtEdgeOfText(field, step);

/** Whether there is no line above the caret, or below it. In a title of several lines it has to be at an end. */
function isAtEdgeOfTitle(title: Title, step: number): boolean {
  const isOneLine = title.clientHeight < 2 * Number.parseFloat(getComputedStyle(title).lineHeight);
  return isOneLine || title.selectionEnd === (step < 0 ? 0 : title.value.length);
}

/** Where the first block of a text stands, or the last one. */
function edgeOf(surface: HTMLElement, isFirst: boolean): DOMRect {
  const whole = new Range();
  whole.selectNodeContents(surface);
  whole.collapse(isFirst);
  return boxOf(whole);
}

function isAtEdgeOfText(surface: HTMLElement, step: number): boolean {
  const selection = selectionIn(surface);
  if (!selection?.isCollapsed) return false;
  const edge = edgeOf(surface, step < 0);
  const isThere = ({ top, bottom, height }: DOMRect) =>
    step < 0 ? top <= edge.top + height / 2 : bottom >= edge.bottom - height / 2;
  const [above, below] = [boxOf, boxOfNextLetter];
  const [first, last] = step < 0 ? [above, below] : [below, above];
  if (!isThere(first(selection.getRangeAt(0)))) return false;
  // Where a line is wrapped, one place is the end of a line and the start of the next, and only the browser knows which of them
  // is meant. Sent to the end of its line that is towards the edge, the caret is at the text's, or it isn't there yet.
  selection.modify('move', step < 0 ? 'backward' : 'forward', 'lineboundary');
  return isThere(last(selection.getRangeAt(0)));
}
