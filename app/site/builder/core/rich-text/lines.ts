import { runsBetween } from '../../../lib/basics/runs';
import { withoutSeams } from './marks';
import {
  CONTAINER_TAGS,
  firstNumber,
  isVerse,
  MARK_TAGS,
  ownNumber,
  paragraph,
  type RichMark,
  type RichNode,
  textOf,
} from './tree';

/** A list, an item of one, or a quote: the node without its content. The lines within it share this very object. */
export type Around = RichNode;

/**
 * A text as its lines, in the order in which they are read. A change is far simpler here than in the tree, where what
 * follows each other may lie in different branches.
 */
export interface Line {
  /** What is around the line, outermost first. */
  around: Around[];
  /** The paragraph, heading, code or rule that the line is, without its content. */
  kind: RichNode;
  runs: RichNode[];
  /** How many points a copied line stood in that haven't come along. One of which that isn't known is only words. */
  within?: number | undefined;
}

const ORDER = [...MARK_TAGS.keys()];

/** Marks in one order, so that what looks alike is alike. */
export function inOrder(marks: RichMark[]): RichMark[] {
  if (marks.length < 2) return marks;
  return marks.toSorted((one, other) => ORDER.indexOf(one.type) - ORDER.indexOf(other.type));
}

export const isList = (node?: RichNode) => node?.type === 'bulletList' || node?.type === 'orderedList';
export const isNumbered = (node?: RichNode) => node?.type === 'orderedList';
export const isItem = (node?: RichNode) => node?.type === 'listItem';
export const isRule = ({ kind }: Line) => kind.type === 'horizontalRule';
/** Whether a line can explain the point above it: no heading does, and no rule. */
export const canExplain = ({ kind }: Line) => kind.type === 'paragraph' || kind.type === 'codeBlock';
export const hasWords = ({ runs }: Line) => runs.length > 0;

/** A line that is nothing but its words, and takes on the looks of where it is put. */
export const isPlain = ({ around, kind }: Line) =>
  around.length === 0 && kind.type === 'paragraph' && !isVerse(kind);

/** A verse or a quotation. It is moved as such, also where only its words are selected. */
export const isQuoted = ({ around, kind }: Line) =>
  isVerse(kind) || around.some(({ type }) => type === 'blockquote');

/** The item of which a line is a part. */
export const itemOf = ({ around }: Line) => around.findLast(isItem);

/** Whether a line only explains a point: it stands in that below another, and has no sign of its own. */
export function isExplaining(lines: Line[], index: number): boolean {
  const item = lines[index] && itemOf(lines[index]);
  return item !== undefined && !!lines[index - 1]?.around.includes(item);
}

/** What a list has in the place of its first number where it goes on after the one before it, however long that gets. */
export const GOES_ON = { start: 'next' };

/** A list that goes on with the numbers that another has begun. It is the first where that is gone. */
export const goingOn = (row?: Around): Around => ({ type: 'orderedList', attrs: { ...GOES_ON, row } });

/** The list that has begun the numbers of one. */
export function rowOf(list?: Around): Around | undefined {
  if (!isNumbered(list)) return undefined;
  return list?.attrs?.start === GOES_ON.start ? (list.attrs.row as Around | undefined) : list;
}

/** A list or an item that goes on below a line which stands between. */
export const goingOnBelow = (node: Around): Around => (isNumbered(node) ? goingOn(rowOf(node)) : { ...node });

export function linesOf(
  blocks: RichNode[],
  around: Around[] = [],
  counted: RichNode[] = [],
  rows = new Map<RichNode | undefined, Around | undefined>(),
): Line[] {
  return blocks.flatMap((block, index) => {
    const { content = [], ...own } = block;
    if (!CONTAINER_TAGS.has(own.type)) return { around, kind: own, runs: content };
    const first = firstNumber(own);
    // Other programs may have two in a row, which both begin with 1.
    const isBelowOther = first === 1 && isNumbered(own) && isNumbered(blocks[index - 1]);
    const kind = isBelowOther && isItem(content[0]) ? apart(own) : own;
    const above = first > 1 ? [...counted, ...blocks.slice(0, index)] : [];
    const goesOn = first > 1 && first === nextNumber(above);
    const row = goesOn ? rows.get(above.findLast(isNumbered)) : kind;
    rows.set(block, row);
    const point = isList(kind) && isList(around.at(-1)) ? [{ type: 'listItem' }] : [];
    const inner = [...around, ...point, goesOn ? goingOn(row) : kind];
    return linesOf(content, inner, goesOn ? belowLast(above) : [], rows);
  });
}

/**
 * What stands below the last number among some blocks. Where its list goes on with points whose own one has no line, they are counted with
 * those there.
 */
function belowLast(blocks: RichNode[]): RichNode[] {
  const last = blocks.findLast(isNumbered)?.content?.at(-1);
  return isList(last) ? [last as RichNode] : (last?.content ?? []);
}

/** The number with which a list would go on below some blocks. */
export function nextNumber(blocks: RichNode[]): number {
  const list = blocks.findLast(isNumbered);
  return list ? firstNumber(list) + (list.content ?? []).filter(isItem).length : 1;
}

/** Whether two lists are of one sort. */
export const isSameSort = (one: Around, other?: Around) => isList(one) && one.type === other?.type;

/** A list that says its first number, and so stays apart where it touches others. */
export const apart = (list: Around): Around => ({ ...list, attrs: { start: firstNumber(list) } });

/**
 * Whether a list, or an item, goes on with what is above it: where two lists of one sort touch, they are one, unless the lower one begins
 * there and says its number.
 */
const areOne = (node: Around, above: Around | undefined, begun: Set<Around>) =>
  node === above || (isSameSort(node, above) && (!ownNumber(node) || begun.has(node)));

/** The tree of some lines. Lists of one kind that touch are one, and one that is interrupted goes on. */
export function blocksOf(lines: Line[]): RichNode[] {
  const blocks: RichNode[] = [];
  const begun = new Set<Around>();
  let open: { node: Around; content: RichNode[]; counted?: RichNode[] | undefined }[] = [];
  for (const line of withoutHollow(lines.map(withinDepth))) {
    const left = line.around.findIndex((node, depth) => !areOne(node, open[depth]?.node, begun));
    open = open.slice(0, left < 0 ? line.around.length : left);
    for (const [depth, node] of line.around.entries()) {
      if (depth < open.length) continue;
      const { content: siblings, counted = [] } = open.at(-1) ?? { content: blocks };
      if (isItem(node) && isList(line.around[depth + 1])) {
        open.push({ node, content: siblings, counted });
        continue;
      }
      const content: RichNode[] = [];
      const row = rowOf(node);
      const goesOn = isNumbered(node) && (!row || begun.has(row));
      const above = goesOn ? [...counted, ...siblings] : [];
      siblings.push({ ...(goesOn ? listFrom(nextNumber(above)) : (row ?? node)), content });
      open.push({ node, content, counted: goesOn ? belowLast(above) : [] });
    }
    for (const node of line.around) begun.add(rowOf(node) ?? node);
    (open.at(-1)?.content ?? blocks).push(lineNode(line));
  }
  return blocks;
}

/** Well above what can still be read when it is stored. A pasted thread of mails may quote quotes without end. */
const MOST_AROUND = 50;

function withinDepth(line: Line): Line {
  if (line.around.length <= MOST_AROUND) return line;
  const around = line.around.slice(0, MOST_AROUND);
  return { ...line, around: isList(around.at(-1)) ? around.slice(0, -1) : around };
}

const listFrom = (start: number): Around => ({ type: 'orderedList', ...(start > 1 && { attrs: { start } }) });

function lineNode({ kind, runs }: Line): RichNode {
  if (isRuleKind(kind)) return kind;
  // What is typed after a verse or after code is the writer's own again.
  if (runs.length === 0) return isVerse(kind) || kind.type === 'codeBlock' ? paragraph() : kind;
  const isCode = kind.type === 'codeBlock';
  const content = isCode
    ? [{ type: 'text', text: runs.map(textOf).join('') }]
    : withoutSeams(runs.flatMap(withBreaks));
  return { ...kind, content };
}

const isRuleKind = ({ type }: RichNode) => type === 'horizontalRule';

/** A run with the line feeds in its text as breaks. */
function withBreaks(run: RichNode): RichNode[] {
  if (!run.text?.includes('\n')) return [run];
  return run.text
    .split(/(\n)/)
    .filter(Boolean)
    .map((text) => (text === '\n' ? { type: 'hardBreak' } : { ...run, text }));
}

/** What stands below an item that has lost its own line belongs to the item before it, or takes its place. */
function withoutHollow(lines: Line[]): Line[] {
  const heirs = new Map<Around, Around | undefined>();
  const begun = new Set<Around>();
  /** Whether an item has no line that another could explain. */
  const isHollow = (item?: Around) => item !== undefined && heirs.has(item) && !heirs.get(item);
  /** What is around the line before: as it was, and as it is now. */
  let [above, aboveNow]: [Around[], Around[]] = [[], []];
  return lines.map((line) => {
    const around: Around[] = [];
    for (const [depth, node] of line.around.entries()) {
      if (isItem(node) && !above.includes(node)) {
        const isSameList = around.length > 0 && around.every((own, at) => areOne(own, aboveNow[at], begun));
        if (isList(line.around[depth + 1])) heirs.set(node, isSameList ? aboveNow[around.length] : undefined);
        else heirs.delete(node);
      }
      const heir = heirs.get(node);
      const isPoint = isList(line.around[depth + 1]);
      if (!heirs.has(node)) around.push(node);
      else if (heir && (isPoint || !isHollow(heir))) around.push(heir);
      else if (isPoint) around.push(node);
      else {
        around.pop();
        while (isHollow(around.at(-1))) around.splice(-2);
      }
    }
    above = line.around;
    aboveNow = around;
    for (const node of above) begun.add(node);
    return around.every((node, depth) => node === line.around[depth]) && around.length === above.length
      ? line
      : { ...line, around };
  });
}

/** How many characters a line holds. Its end is one more, and so is a break within it. */
export function lengthOf({ runs }: Pick<Line, 'runs'>): number {
  return runs.reduce((sum, { text }) => sum + (text?.length ?? 1), 0);
}

export function lengthOfAll(lines: Line[]): number {
  return lines.reduce((sum, line) => sum + lengthOf(line) + 1, 0) - 1;
}

/** The line in which a position lies, and how far into it. */
export function placeAt(lines: Line[], position: number): { index: number; offset: number } {
  let offset = Math.max(0, position);
  for (const [index, line] of lines.entries()) {
    const length = lengthOf(line);
    if (offset <= length || index === lines.length - 1) return { index, offset: Math.min(offset, length) };
    offset -= length + 1;
  }
  return { index: 0, offset: 0 };
}

/** The letter behind a position; none at a line's end. */
export function letterAt(lines: Line[], position: number): string {
  const { index, offset } = placeAt(lines, position);
  return position < 0 ? '' : wordsOf(runsBetween(lines[index]?.runs ?? [], offset, offset + 1));
}

/** The words of a line before a position, and behind another. */
export function wordsBeside(lines: Line[], from: number, to = from): [before: string, behind: string] {
  const [start, end] = [placeAt(lines, from), placeAt(lines, to)];
  const runsAt = (index: number) => lines[index]?.runs ?? [];
  return [
    wordsOf(runsBetween(runsAt(start.index), 0, start.offset)),
    wordsOf(runsBetween(runsAt(end.index), end.offset)),
  ];
}

/** The letters of some runs, in which a break is a line feed. */
export const wordsOf = (runs: RichNode[]) => runs.map(({ text }) => text ?? '\n').join('');

export const textIn = (lines: Line[]) => lines.map(({ runs }) => wordsOf(runs)).join('\n');

/** Where a line begins. */
export const startOf = (lines: Line[], index: number) =>
  index > 0 ? lengthOfAll(lines.slice(0, index)) + 1 : 0;
