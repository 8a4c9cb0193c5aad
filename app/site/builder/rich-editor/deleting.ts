import { lineAt, removeHollow } from './blocks';
import { holdsLineEnd, type Point, rangeAt, selectionIn } from './caret';
import { element } from './draw';
import { readSurface } from './read';
import type { Surface } from './surface';

// Browsers delete well within a line. Over the end of one that ends in a break they lose that break, and glue words
// together.

/**
 * The ends of what is to be deleted, where that holds the end of a line: of the selection or, without one, of the step
 * before or after the caret.
 */
export function linesToCut(surface: Surface, direction?: string): [from: Point, to: Point] | undefined {
  if (isWithinLine(selectionIn(surface.el), direction)) return undefined;
  surface.tree();
  const { anchor, focus } = surface.caret();
  const isCaret = anchor === focus;
  const from = Math.min(anchor, focus) - (isCaret && direction === 'Backward' ? 1 : 0);
  const to = Math.max(anchor, focus) + (isCaret && direction === 'Forward' ? 1 : 0);
  if (from < 0 || !holdsLineEnd(from, to, readSurface(surface.el).leaves)) return undefined;
  const ends: [Point, Point] = [surface.pointAt(from), surface.pointAt(to)];
  return ends.every(([node]) => lineAt(surface.el, node)) ? ends : undefined;
}

/** Whether at a caret no more than a letter would go. This comes with every key, and reads only that letter. */
function isWithinLine(selection: Selection | undefined, direction?: string): boolean {
  if (!selection?.isCollapsed) return false;
  const { focusNode, focusOffset } = selection;
  const letter =
    focusNode instanceof Text && focusNode.data[focusOffset - (direction === 'Backward' ? 1 : 0)];
  return !direction || (!!letter && letter !== '\n');
}

/** Deletes what is selected, as a part of a change. */
export function deleteSelected(surface: Surface): void {
  const lines = linesToCut(surface);
  if (lines) getSelection()?.collapse(...cutOut(surface.el, ...lines));
  else if (!getSelection()?.isCollapsed) document.execCommand('delete');
}

/** Takes out what stands between two points, and joins the lines at its ends. Gives the place where it was. */
export function cutOut(surface: Element, from: Point, to: Point): Point {
  const [first, last] = [lineAt(surface, from[0]), lineAt(surface, to[0])];
  const [place, range] = [new Text(), rangeAt(from)];
  // A break at a line's end only holds it open, but would count where the end goes.
  if (last && !endsInBreak(surface, last)) last.append(element('br'));
  range.setEnd(...to);
  range.insertNode(place);
  range.setStartAfter(place);
  const hasWords = String(range) !== '';
  range.deleteContents();
  if (first && last && first !== last) join(first, last, place);
  removeHollow(surface);
  // Whoever deletes everything begins anew, and not within the list or the quote that stood at the end.
  if (hasWords && !surface.textContent && !surface.querySelector('hr'))
    surface.replaceChildren(element('p', [place]));
  return [place, 0];
}

/** Joins two lines, of which the first ends at a place. If it is empty it gives way, and the other stays what it is. */
function join(first: Element, last: Element, place: Text): void {
  const before = new Range();
  before.setStart(first, 0);
  before.setEndBefore(place);
  const kept = before.cloneContents();
  const isEmpty = !kept.textContent && !kept.querySelector('br');
  if (isEmpty) last.prepend(place);
  else first.append(...last.childNodes);
  (isEmpty ? first : last).remove();
}

function endsInBreak(surface: Element, line: Element): boolean {
  const end = readSurface(surface).leaves.findLast(({ node }) => line.contains(node))?.node;
  return end instanceof HTMLBRElement || end?.textContent?.endsWith('\n') === true;
}
