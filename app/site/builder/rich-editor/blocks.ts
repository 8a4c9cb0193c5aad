import { VERSE_CLASS } from '../core/rich-text/tree';
import { closestIn, type Point, rangeAt } from './caret';
import { element } from './draw';

// The functions of this file take a tidy surface, on which every text stands in a line.

export const LINES = 'p, h1, h2, h3, h4, h5, h6, pre';

export const lineAt = (surface: Element, node: Node) => closestIn(surface, node, LINES);

/** Makes headings of the lines that a selection touches; where all are such headings already, paragraphs. */
export function toggleHeading(surface: Element, selected: Range, tag: string): void {
  const lines = [...surface.querySelectorAll(LINES)].filter((line) => selected.intersectsNode(line));
  const isHeading = lines.every((line) => line.localName === tag);
  for (const line of lines) {
    if (!isHeading && closestIn(surface, line, 'li')) lift(surface, line);
    replaceBlockTag(line, isHeading ? 'p' : tag);
  }
}

/** Makes one list of the blocks that a selection touches; where all are lists already, paragraphs. */
export function toggleList(surface: Element, selected: Range, tag: 'ul' | 'ol'): void {
  const blocks = [...surface.children].filter(
    (block) => selected.intersectsNode(block) && !block.matches('hr'),
  );
  const areLists = blocks.every((block) => block.matches('ul, ol'));
  for (const block of blocks) {
    if (areLists) block.replaceWith(...block.querySelectorAll(`${LINES}, hr`));
    // The one before may have taken it in.
    else if (block.isConnected) makeList(block, tag);
  }
}

function makeList(block: Element, tag: 'ul' | 'ol'): void {
  const content = block.matches(LINES) ? [element('p', block.childNodes)] : block.childNodes;
  const list = element(tag, block.matches('ul, ol') ? block.childNodes : [element('li', content)]);
  block.replaceWith(list);
  // Lists that touch become one, or each item would be number 1.
  for (const [neighbour, side] of [
    [list.previousElementSibling, 'prepend'],
    [list.nextElementSibling, 'append'],
  ] as const) {
    if (neighbour?.localName !== tag) continue;
    list[side](...neighbour.childNodes);
    neighbour.remove();
  }
}

/** Moves the items that a selection touches a level in, or out again. False where the list has no such level. */
export function indentItems(surface: Element, selected: Range, isOutwards: boolean): boolean {
  const list = closestIn(surface, selected.startContainer, 'ul, ol');
  const items = [...(list?.children ?? [])].filter((item) => selected.intersectsNode(item));
  const [first, last] = [items[0], items.at(-1)];
  if (!list || !first || !last) return false;
  if (isOutwards) {
    const outer = list.parentElement?.closest('li');
    if (!outer) return false;
    // What follows stays below the item that it stood below.
    last.append(cutAfter(last, outer));
    outer.after(...items);
    removeHollow(surface);
  } else {
    if (!first.previousElementSibling) return false;
    putBelow(first.previousElementSibling, items, list.localName);
  }
  return true;
}

/** Cuts out what follows a node, up to the end of an element around it. */
export function cutAfter(node: Node, around: Element): DocumentFragment {
  const following = new Range();
  following.setStartAfter(node);
  following.setEnd(around, around.childNodes.length);
  return following.extractContents();
}

function replaceBlockTag(block: Element, tag: string): void {
  block.replaceWith(element(tag, block.childNodes));
}

function topBlock(surface: Element, node: Node): Element | undefined {
  return [...surface.children].find((block) => block.contains(node));
}

/** Takes a line out of the lists and quotes around it, which go on below. */
export function lift(surface: Element, line: Element): void {
  const block = topBlock(surface, line);
  if (!block || block === line) return;
  const rest = new Range();
  rest.setStartAfter(line);
  rest.setEndAfter(block);
  block.after(line, rest.extractContents());
  removeHollow(surface);
}

/** Makes a plain paragraph of a line, outside of any list and quote. */
export function makePlain(surface: Element, line: Element): void {
  lift(surface, line);
  replaceBlockTag(line, 'p');
}

/** Removes the elements that a cut has left without any content. */
export function removeHollow(surface: Element): void {
  for (const block of surface.querySelectorAll(`${LINES}, li, ul, ol, blockquote`)) {
    if (!block.textContent && !block.querySelector('br, hr')) block.remove();
  }
  for (const item of surface.querySelectorAll('li')) {
    const inner = item.firstElementChild;
    if (!inner?.matches('ul, ol') || item.childElementCount > 1) continue;
    // The items below one that has gone belong to the one before it. Without one, they take its place.
    const before = item.previousElementSibling;
    if (before) putBelow(before, [...inner.children], inner.localName);
    item.replaceWith(...inner.childNodes);
  }
}

/** Puts items a level below another: into the list that it has there, or else into one of this kind. */
function putBelow(item: Element, items: Element[], tag: string): void {
  const inner = item.lastElementChild;
  if (inner?.matches('ul, ol')) inner.append(...items);
  else item.append(element(tag, items));
}

/** Puts blocks on lines of their own, and tells where they end. A verse is never cut in two by that. */
export function insertApart(surface: Element, point: Point, blocks: Element[]): Point {
  const line = lineAt(surface, point[0]);
  const end = endMark(blocks);
  if (!line) rangeAt(point).insertNode(fragmentOf(blocks));
  else if (line.matches(`.${VERSE_CLASS}`)) line.after(...blocks);
  else insertBetween(surface, line, point, blocks);
  return [end, 0];
}

/** Where a line may be cut in two: at the point where that is between two sentences, else at the line's end. */
export function betweenSentences(surface: Element, point: Point): Point {
  const line = lineAt(surface, point[0]);
  if (!line) return point;
  const before = rangeAt(point);
  before.setStart(line, 0);
  return /(^|[.!?:;…]["'”’)]*)\s*$/.test(String(before)) ? point : [line, line.childNodes.length];
}

/**
 * Puts blocks in as pasting does: the first paragraph goes on with the line, and the rest of the line with the last. A
 * break in the last place says that the rest begins a line.
 */
export function insertFlowing(surface: Element, point: Point, pasted: Element[]): Point {
  const line = lineAt(surface, point[0]);
  const blocks = pasted.filter((block) => !block.matches('br'));
  const { hasBefore, hasAfter } = wordsAround(line, point);
  if (hasAfter && blocks.length < pasted.length) blocks.push(element('p', [element('br')]));
  const [first, ...others] = blocks;
  if (!line || !first) return insertApart(surface, point, blocks);
  const end = endMark(blocks);
  let cut = point;
  const goesOn = isPlain(first) && (others.length === 0 || hasBefore);
  if (goesOn) {
    const range = rangeAt(betweenRuns(line, point));
    range.insertNode(fragmentOf(runsOf(first)));
    cut = [range.endContainer, range.endOffset];
  }
  const rest = goesOn ? others : blocks;
  const last = rest.at(-1);
  if (!last) return [end, 0];

  const item = line.parentElement?.matches('li') ? line.parentElement : undefined;
  const tail = insertBetween(surface, item ?? line, cut, item ? rest.flatMap(asItems) : rest);
  const tailLine = tail?.matches(LINES) ? tail : tail?.querySelector(LINES);
  if (hasAfter && tailLine && isPlain(last) && !tailLine.matches(`.${VERSE_CLASS}`)) {
    tailLine.prepend(...runsOf(last));
    last.remove();
    removeHollow(surface);
  }
  return [end, 0];
}

/** Whether a line has words before a point, or a break there, and words after it. */
export function wordsAround(line: Element | undefined, point: Point) {
  const [before, after] = [rangeAt(point), rangeAt(point)];
  if (line) {
    before.setStart(line, 0);
    after.setEnd(line, line.childNodes.length);
  }
  const hasBreak = before.cloneContents().querySelector('br') !== null;
  return { hasBefore: hasBreak || String(before) !== '', hasAfter: String(after) !== '' };
}

/** A point of a line, outside of all the marks there: what is put in looks as it looked before. */
function betweenRuns(line: Element, point: Point): Point {
  const range = rangeAt(point);
  range.setEnd(line, line.childNodes.length);
  const rest = range.extractContents();
  for (const half of [line, rest]) {
    for (const run of half.querySelectorAll(':not(br)')) {
      if (!run.textContent && !run.querySelector('br')) run.remove();
    }
  }
  const offset = line.childNodes.length;
  line.append(rest);
  return [line, offset];
}

/** Cuts a line or a list item in two, of which only what has words stays. Gives the second half. */
function insertBetween(
  surface: Element,
  unit: Element,
  point: Point,
  blocks: Element[],
): Element | undefined {
  const range = rangeAt(point);
  range.setEndAfter(unit);
  const tail = range.extractContents().firstElementChild;
  unit.after(...blocks, ...(tail?.textContent ? [tail] : []));
  if (!unit.textContent) unit.remove();
  removeHollow(surface);
  return tail?.isConnected ? tail : undefined;
}

const isPlain = (block: Element) => block.matches(`p:not(.${VERSE_CLASS})`);
const asItems = (block: Element) =>
  block.matches('ul, ol') ? [...block.children] : [element('li', [block])];

/** What stands in a line, without the break that only holds it open. */
function runsOf(line: Element): Node[] {
  return [...line.childNodes].filter((node) => node !== line.lastChild || !(node instanceof HTMLBRElement));
}

/** An empty text at the end of the last line, which goes wherever that line's words go. */
function endMark(blocks: Element[]): Text {
  const mark = new Text();
  const line = blocks
    .flatMap((block) => (block.matches(LINES) ? block : [...block.querySelectorAll(LINES)]))
    .at(-1);
  line?.insertBefore(mark, line.lastChild instanceof HTMLBRElement ? line.lastChild : null);
  return mark;
}

function fragmentOf(nodes: Node[]): DocumentFragment {
  const fragment = new DocumentFragment();
  fragment.append(...nodes);
  return fragment;
}
