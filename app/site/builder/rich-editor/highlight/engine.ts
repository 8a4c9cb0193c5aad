import { closestIn } from '../caret';
import { highlighted } from '../draw';
import { colourOfMark } from '../marks';

// A highlight wraps each run of text by itself, where it stands: a selection may cross any blocks and formatting.

export function applyHighlight(surface: Element, range: Range, colour: string): void {
  for (const run of freeRuns(surface, range)) wrap(run, colour);
  mergeAllMarks(surface);
}

export function removeHighlight(surface: Element, range: Range): void {
  freeRuns(surface, range);
  mergeAllMarks(surface);
}

/** The part of a range that lies within the surface; nothing where it lies elsewhere. */
export function normalizeRange(surface: Element, range: Range): Range | undefined {
  if (!range.intersectsNode(surface)) return undefined;
  const inside = range.cloneRange();
  if (!surface.contains(inside.startContainer)) inside.setStart(surface, 0);
  if (!surface.contains(inside.endContainer)) inside.setEnd(surface, surface.childNodes.length);
  return inside;
}

/** What a range means: a caret within a highlight means all of it. */
export function expandRangeToMark(surface: Element, range: Range): Range {
  const mark = range.collapsed && closestMark(surface, range.startContainer);
  if (!mark) return range;
  const whole = new Range();
  whole.selectNodeContents(mark);
  return whole;
}

export const closestMark = (surface: Element, node: Node | null) => closestIn(surface, node, 'mark');

/** Makes nodes of their own of the selected pieces of text, outside any highlight. */
function freeRuns(surface: Element, range: Range): Text[] {
  const runs = textNodesInRange(surface, range).map(isolateText);
  stripMarksForNodes(surface, runs);
  return runs;
}

interface Run {
  node: Text;
  start: number;
  end: number;
}

function textNodesInRange(surface: Element, range: Range): Run[] {
  return textsIn(surface)
    .filter((node) => range.intersectsNode(node))
    .map((node) => ({
      node,
      start: node === range.startContainer ? range.startOffset : 0,
      end: node === range.endContainer ? range.endOffset : node.length,
    }))
    .filter(({ start, end }) => start < end);
}

function isolateText({ node, start, end }: Run): Text {
  if (end < node.length) node.splitText(end);
  return start > 0 ? node.splitText(start) : node;
}

/** Takes runs out of their highlights, whose other texts keep their colour. */
function stripMarksForNodes(surface: Element, runs: Text[]): void {
  for (const run of runs) {
    for (let mark = closestMark(surface, run); mark; mark = closestMark(surface, run)) {
      const others = textsIn(mark).filter(
        (node) => !runs.includes(node) && closestMark(surface, node) === mark,
      );
      mark.replaceWith(...mark.childNodes);
      for (const node of others) wrap(node, colourOfMark(mark));
    }
  }
}

function wrap(node: Text, colour: string): void {
  const mark = highlighted([], colour);
  node.replaceWith(mark);
  mark.append(node);
}

function mergeAllMarks(surface: Element): void {
  surface.normalize();
  for (const mark of surface.querySelectorAll('mark')) {
    const before = mark.previousSibling;
    if (
      !(before instanceof HTMLElement) ||
      !before.matches('mark') ||
      colourOfMark(before) !== colourOfMark(mark)
    )
      continue;
    before.append(...mark.childNodes);
    mark.remove();
  }
  surface.normalize();
}

function textsIn(root: Element): Text[] {
  const walker = document.createTreeWalker(root, NodeFilter.SHOW_TEXT);
  const texts: Text[] = [];
  while (walker.nextNode()) texts.push(walker.currentNode as Text);
  return texts.filter(({ length }) => length > 0);
}
