import { type Caret, caretAt } from '../../lib/writing/caret';
import type { Leaf } from './read';

export type Point = [node: Node, offset: number];

/** The page's selection, where it lies within the surface. */
export function selectionIn(surface: Element): Selection | undefined {
  // Asking for the selection lays the page out. An editor that is still being built spares it that.
  const selection = surface.isConnected ? getSelection() : null;
  const isInside =
    selection && surface.contains(selection.anchorNode) && surface.contains(selection.focusNode);
  return isInside ? selection : undefined;
}

export function caretOf(
  { anchorNode, anchorOffset, focusNode, focusOffset, isCollapsed }: Selection,
  leaves: Leaf[],
): Caret {
  const before = anchorNode?.childNodes[anchorOffset - 1];
  // The browser shows a caret behind a rule at that, and not in the line below. A selection begins where the caret was.
  const rule = leaves.find(({ node }) => node instanceof HTMLHRElement && node === before);
  const anchor = rule?.at ?? (anchorNode ? positionOf([anchorNode, anchorOffset], leaves) : 0);
  if (isCollapsed) return caretAt(anchor);
  return { anchor, focus: focusNode ? positionOf([focusNode, focusOffset], leaves) : 0 };
}

export function positionOf([node, offset]: Point, leaves: Leaf[]): number {
  const own = node instanceof Text && leaves.find((leaf) => leaf.node === node);
  if (own) return own.at + offset;
  const point = rangeAt([node, offset]);
  const index = leaves.findIndex((leaf) => point.comparePoint(leaf.node, 0) >= 0);
  const next = leaves[index];
  const block = blockAround(node);
  if (next && (index === 0 || block?.contains(next.node))) return next.at;
  return endOf(leaves.at(next ? index - 1 : -1));
}

export function endOf(leaf: Leaf | undefined): number {
  return leaf ? leaf.at + (leaf.node instanceof Text ? leaf.node.length : 0) : 0;
}

/** A position's place. Between two runs a caret belongs to the first, whose marks go on; a selection to the second. */
function pointAt(position: number, leaves: Leaf[], beginsSelection = false): Point {
  const texts = leaves.filter((leaf) => leaf.node instanceof Text);
  const within = texts.find((leaf) => leaf.at <= position && position < endOf(leaf));
  const ending = texts.find((leaf) => endOf(leaf) === position && !leaf.node.textContent?.endsWith('\n'));
  const text = beginsSelection ? (within ?? ending) : (ending ?? within);
  if (text) return [text.node, position - text.at];
  const { node } = leaves.find(({ at }) => at >= position) ?? leaves.at(-1) ?? { node: document.body };
  if (node instanceof Text) return [node, position > endOf(leaves.at(-1)) ? node.length : 0];
  const parent = node.parentNode ?? node;
  return [parent, [...parent.childNodes].indexOf(node as ChildNode)];
}

/** What stands between the ends of a caret, the first of which comes first. */
export function rangeOf({ anchor, focus }: Caret, leaves: Leaf[]): Range {
  const range = new Range();
  range.setStart(...pointAt(anchor, leaves, true));
  range.setEnd(...pointAt(focus, leaves));
  return range;
}

export function select({ anchor, focus }: Caret, leaves: Leaf[]): void {
  const selection = getSelection();
  // Where it was hidden beside a verse, the browser's caret would else be seen again only when it next blinks.
  selection?.removeAllRanges();
  selection?.setBaseAndExtent(
    ...pointAt(anchor, leaves, anchor < focus),
    ...pointAt(focus, leaves, focus < anchor),
  );
}

function rangeAt(point: Point): Range {
  const range = new Range();
  range.setStart(...point);
  range.collapse(true);
  return range;
}

export function elementOf(node: Node | null): Element | null {
  return node instanceof Element ? node : (node?.parentElement ?? null);
}

/** The line, or what has several, that a node is in. */
export const blockAround = (node: Node | null) =>
  elementOf(node)?.closest<HTMLElement>('p, h1, h2, h3, h4, h5, h6, pre, li, div');

/** Where a caret is drawn. On an empty line it has no box of its own. */
export function boxOf(caret: Range): DOMRect {
  const own = caret.getBoundingClientRect();
  if (own.height > 0) return own;
  const { startContainer: node, startOffset: offset } = caret;
  const child = node.childNodes[Math.min(offset, node.childNodes.length - 1)] ?? node;
  return (elementOf(child) ?? document.body).getBoundingClientRect();
}

/** Where the letter behind a caret stands: where a line is wrapped, the caret itself is measured at the end of the one above. */
export function boxOfNextLetter(caret: Range): DOMRect {
  const line = caret.cloneRange();
  const block = blockAround(caret.startContainer);
  if (block) line.setEnd(block, block.childNodes.length);
  return [...line.getClientRects()].find(({ width }) => width > 0) ?? boxOf(caret);
}

/** Whether one of the rows into which a line is wrapped begins at a caret. */
function isRowStart(caret: Range): boolean {
  const before = caret.cloneRange();
  before.setStart(blockAround(caret.startContainer) ?? caret.startContainer, 0);
  const last = [...before.getClientRects()].at(-1);
  return !before.toString() || !last || boxOfNextLetter(caret).top > last.top + last.height / 2;
}

/**
 * Selects up to the beginning of the next row, or the one above, for whoever selects from that of one: the browser goes straight up or
 * down, and so among the letters of a row that is less far in. False where it does as well.
 */
export function extendByRow(surface: Element, isDown: boolean): boolean {
  const selection = selectionIn(surface);
  const { anchorNode, anchorOffset = 0, focusNode: node, focusOffset: offset = 0 } = selection ?? {};
  if (!selection || !anchorNode || !node || node === surface) return false;
  // From an empty line, a selection that has begun amid words goes on straight. Above one may be a rule, which the browser leaves alone.
  const isLine = node.textContent !== '' || (isDown && node instanceof HTMLParagraphElement);
  const focus = rangeAt([node, offset]);
  const from = node.textContent === '' ? rangeAt([anchorNode, anchorOffset]) : focus;
  if (!isLine || !isRowStart(from)) return false;
  selection.modify('extend', isDown ? 'forward' : 'backward', 'line');
  selection.modify('extend', 'backward', 'lineboundary');
  const { focusNode, focusOffset } = selection;
  // The last row is selected up to its end.
  if (isDown && focusNode && focus.comparePoint(focusNode, focusOffset) <= 0)
    selection.modify('extend', 'forward', 'lineboundary');
  return true;
}

/** The nearest element of a kind around a node, within the surface. */
export function closestIn(surface: Element, node: Node | null, selector: string): HTMLElement | undefined {
  const found = elementOf(node)?.closest<HTMLElement>(selector);
  return found && found !== surface && surface.contains(found) ? found : undefined;
}
