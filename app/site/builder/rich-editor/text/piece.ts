import { areWords, type Was } from '../../../lib/writing/spaces';
import { isVerse, paragraph, type RichNode } from '../../core/rich-text/tree';
import {
  type Around,
  blocksOf,
  hasWords,
  isExplaining,
  isItem,
  isList,
  isPlain,
  isRule,
  itemOf,
  type Line,
  lengthOf,
  lengthOfAll,
  linesOf,
  placeAt,
  rowOf,
  runsBetween,
  startOf,
  wordsBeside,
  wordsOf,
} from './lines';

/**
 * A part of a text: what is typed, cut, pasted, dropped or inserted. An open end goes on with the line that it is put
 * into, and a closed one stands by itself. A whole line has its end with it, which is an empty line behind it.
 */
export interface Piece {
  lines: Line[];
  isOpen: { start: boolean; end: boolean };
  /** Nobody knows it of what comes from elsewhere. */
  was?: Was;
  /** Whether its first points have left others of their list behind: they go on with the numbers of their new place. */
  goesOn?: boolean;
}

export const lineOf = (runs: RichNode[], kind = paragraph()): Line => ({ around: [], kind, runs });

export const textPiece = (...runs: RichNode[]): Piece => ({
  lines: [lineOf(runs)],
  isOpen: { start: true, end: true },
});

/** Lines from elsewhere. Only plain ones go on with the words around them. */
export function pieceOf(lines: Line[]): Piece {
  const [first, last] = [lines[0], lines.at(-1)];
  return { lines, isOpen: { start: !!first && isPlain(first), end: !!last && isPlain(last) } };
}

/** Copies what stands between two positions. */
export function copyOut(lines: Line[], from: number, to: number): Piece {
  const [start, end] = [placeAt(lines, from), placeAt(lines, to)];
  const taken = lines.slice(start.index, end.index + 1).map((line, index, { length }) => {
    const runs = runsBetween(
      line.runs,
      index === 0 ? start.offset : 0,
      index === length - 1 ? end.offset : undefined,
    );
    return { ...line, runs };
  });
  const [first, last] = [lines[start.index], lines[end.index]];
  if (!first || !last) return textPiece();
  const isWhole = start.offset === 0 && end.offset === lengthOf(last);
  const isLast = isToEnd(lines, from, to);
  // Words out of a line are only words. But a whole verse stays one.
  const words = wordsOf(taken.flatMap(({ runs }) => runs));
  const [before, behind] = wordsBeside(lines, from, to);
  const stoodApart = areWords(before, words, behind);
  const was = stoodApart ? 'words' : 'letters';
  if (first === last && !isLast && !(isWhole && isVerse(first.kind)))
    return { ...textPiece(...(taken[0]?.runs ?? [])), was };
  const shared = sharedBy(taken);
  // What explains a point does so without its number.
  const point = isExplaining(lines, start.index) && itemOf(first);
  const pieces = taken.map((line) => {
    const own = point ? line.around.indexOf(point) + 1 : 0;
    return { ...line, around: line.around.slice(own || shared) };
  });
  // A rule goes with what begins amid a line above it, and is no line's end.
  const isRuleTaken = start.offset > 0 && isRule(last);
  const hasEnd = first !== last && end.offset === 0 && !isRuleTaken;
  if (hasEnd) pieces.pop();
  if (hasEnd || isLast) pieces.push(lineOf([]));
  const areLines = start.offset === 0 && (hasEnd || isLast);
  const goesOn = arePart(lines, start.index, hasEnd ? end.index : end.index + 1, shared);
  return {
    ...(goesOn && { goesOn }),
    was: first === last && isLast ? 'last line' : areLines ? (hasEnd ? 'lines' : 'open lines') : was,
    // Put in twice, they mustn't share their lists.
    lines: linesOf(blocksOf(pieces)),
    isOpen: {
      start: start.offset > 0 || isPlain(pieces[0] as Line),
      end: end.offset < lengthOf(last) || isPlain(pieces.at(-1) as Line),
    },
  };
}

/** Whether the first numbers among some lines go on outside them, be it after an explanation. */
function arePart(lines: Line[], from: number, to: number, depth: number): boolean {
  const rows = lines.map(({ around }) => rowOf(around[depth]));
  const row = rows.slice(from, to).find(Boolean);
  return row !== undefined && rows.toSpliced(from, to - from).includes(row);
}

/** Whether whole lines are meant, of which the last is the text's own: there is nothing behind it to select its end by. */
export function isToEnd(lines: Line[], from: number, to: number): boolean {
  const last = lines.at(-1);
  return !!last && hasWords(last) && placeAt(lines, from).offset === 0 && to === lengthOfAll(lines);
}

/** How many of the blocks around some lines are none of their own. Items stay items, so they keep their list. */
function sharedBy(lines: Line[]): number {
  const [first, ...others] = lines.map(({ around }) => around);
  const shared = first?.findIndex((node, depth) => others.some((around) => around[depth] !== node)) ?? 0;
  const common = first?.slice(0, shared < 0 ? first.length : shared) ?? [];
  const list = common.findLastIndex(isList);
  return list < 0 ? common.length : list;
}

/** Puts a piece in the place of what stands between two positions, and tells where it ends. */
export function put(lines: Line[], from: number, to: number, piece: Piece): { lines: Line[]; end: number } {
  // Whoever replaces everything begins anew, and not within the list that stood there.
  if (from === 0 && lines.length > 1 && to === lengthOfAll(lines)) return put([lineOf([])], 0, 0, piece);
  const [start, end] = [placeAt(lines, from), placeAt(lines, to)];
  const [first, last] = [lines[start.index], lines[end.index]];
  const [text] = piece.lines;
  if (!first || !last || !text) return { lines, end: from };
  const isInsertion = from === to;
  // Where whole lines go, an empty one behind them doesn't take on their looks.
  const areGone =
    hasWords(first) && start.offset === 0 && start.index < end.index && end.offset === lengthOf(last);
  if (areGone && piece.lines.length === 1 && piece.isOpen.end && !hasWords(text)) {
    const left = hasWords(last) ? emptied(lines, start.index, end.index) : last;
    return { lines: lines.toSpliced(start.index, end.index - start.index + 1, left), end: from };
  }
  const tail =
    isInsertion && isRule(last)
      ? { ...last, kind: paragraph(), runs: [] }
      : { ...last, runs: runsBetween(last.runs, end.offset) };
  const isCut = piece.lines.length > 1 || !piece.isOpen.end;
  const isAbove = isCut && start.offset === 0 && !isRule(first) && (hasWords(tail) || !hasWords(text));
  const head = isAbove
    ? placeAbove(lines, start.index, piece)
    : { ...first, runs: runsBetween(first.runs, 0, start.offset) };
  const isWithin = first === last && isTextWithin(head, piece, tail, isInsertion);
  const isInPoint = isExplaining(lines, start.index);
  const made = isWithin
    ? [{ ...head, runs: [...head.runs, ...text.runs] }]
    : joinStart(head, linesIn(head, piece, hasWords(tail), isInPoint), piece, isInsertion);
  const length = lengthOfAll(made);
  const isLeft = isInPoint && made.at(-1)?.around.includes(itemOf(first) as Around);
  if (isWithin) made[0]?.runs.push(...tail.runs);
  else joinEnd(made, isLeft ? tail : cutOff(tail, made), piece, isAbove);

  const before = lines.slice(0, start.index);
  const after = lines.slice(end.index + 1);
  return {
    lines: [...before, ...made, ...inItemOf(made.at(-1) ?? last, last, after)],
    end: startOf(lines, start.index) + length,
  };
}

/** The empty line that several whole ones leave behind. It is in the last one's list or quote, unless that has gone with them. */
function emptied(lines: Line[], from: number, to: number): Line {
  const [first, last] = [lines[from], lines[to]] as [Line, Line];
  const item = itemOf(first);
  if (item && last.around.includes(item)) return { ...lineOf([]), around: first.around };
  const beside = [...(lines[from - 1]?.around ?? []), ...(lines[to + 1]?.around ?? [])];
  const gone = last.around.findIndex((block) => !isItem(block) && !beside.includes(block));
  return { ...lineOf([]), around: gone < 0 ? last.around : last.around.slice(0, gone) };
}

/**
 * An empty line for lines that are put above another, whose looks they don't take on. Whole ones, unless they are items, stay
 * out of the list or the quote that it begins.
 */
function placeAbove(lines: Line[], index: number, piece: Piece): Line {
  const { around } = lines[index] as Line;
  const [first, last] = [piece.lines[0], piece.lines.at(-1)] as [Line, Line];
  const areWhole = hasWords(first) && !(piece.isOpen.end && hasWords(last));
  const isOutside = areWhole && !isList(first.around[0]);
  const begun = around.findIndex((block) => !lines[index - 1]?.around.includes(block));
  const goesAround = isOutside && begun >= 0 && !isItem(around[begun]) ? around.slice(0, begun) : around;
  return { around: goesAround, kind: paragraph(), runs: [] };
}

/** Whether a piece changes the words of a single line. What is put beside the words of a verse doesn't belong to it. */
function isTextWithin(head: Line, { lines, isOpen }: Piece, tail: Line, isInsertion: boolean): boolean {
  const [text] = lines;
  if (lines.length > 1 || !text || !isOpen.start || !isOpen.end || isRule(head)) return false;
  const sides = [head, tail].filter(hasWords).length;
  return !isVerse(head.kind) || sides === 2 || (sides === 1 && !(isInsertion && hasWords(text)));
}

/** Whether the words of two lines may become one line: nobody's own words become a part of a verse. */
const canJoin = (one: Line, other: Line) =>
  !hasWords(one) || !hasWords(other) || !(isVerse(one.kind) || isVerse(other.kind));

function joinStart(head: Line, own: Line[], { lines, isOpen }: Piece, isInsertion: boolean): Line[] {
  const [first, ...others] = own as [Line, ...Line[]];
  if (isRule(head)) return isInsertion ? [head, ...own] : own;
  if (!isOpen.start || !canJoin(head, first)) return hasWords(head) ? [head, ...own] : own;
  const isHead = hasWords(head) || (isPlain(lines[0] as Line) && !isVerse(head.kind));
  return [{ ...(isHead ? head : first), runs: [...head.runs, ...first.runs] }, ...others];
}

/** What is cut off an item is an item itself. */
function cutOff(tail: Line, made: Line[]): Line {
  const item = itemOf(tail);
  const above = hasWords(made.at(-1) as Line) ? made : made.slice(0, -1);
  if (!item || !above.some(({ around }) => around.includes(item))) return tail;
  return { ...tail, around: tail.around.map((node) => (node === item ? { ...item } : node)) };
}

function joinEnd(made: Line[], tail: Line, { lines, isOpen }: Piece, isAbove: boolean): void {
  const last = made.at(-1) as Line;
  if (!isOpen.end || !canJoin(last, tail)) {
    if (hasWords(tail)) made.push(tail);
    return;
  }
  const isLast = !hasWords(tail) || (hasWords(last) && !(isAbove && isPlain(lines.at(-1) as Line)));
  made[made.length - 1] = { ...(isLast ? last : tail), runs: [...last.runs, ...tail.runs] };
}

/**
 * Lines that are put beside another. In a list they become items of that. But a verse goes with its item, and so do lines
 * where others explain that already.
 */
function linesIn(place: Line, { lines, isOpen }: Piece, hasTail: boolean, isInPoint: boolean): Line[] {
  const list = place.around.findLastIndex(isList);
  /** What is in one block stays in one item. */
  const items = new Map<Around | undefined, Around>();
  const points = lines.findIndex(({ around }) => isList(around[0]));
  const type = lines[points]?.around[0]?.type;
  return lines.map((line, index) => {
    const [outer, ...inner] = line.around;
    const isEnd = !outer && index === lines.length - 1 && ((isOpen.end && hasTail) || !hasWords(line));
    // What explains a point is no point itself, be it a quote or a list of another kind.
    if (list >= 0 && type && index > points && outer?.type !== type && !isEnd)
      return { ...line, around: [...place.around.slice(0, list), ...line.around] };
    if (list < 0 || ((isVerse(line.kind) || isInPoint) && !outer))
      return { ...line, around: [...place.around, ...line.around] };
    const item = (outer && items.get(outer)) ?? { type: 'listItem' };
    items.set(outer, item);
    const own = isList(outer) && isItem(inner[0]) ? inner : [item, ...line.around];
    return { ...line, around: [...place.around.slice(0, list + 1), ...own] };
  });
}

/** The lines after a change. What followed in the same item goes on with the line that has taken that place. */
function inItemOf(made: Line, was: Line, after: Line[]): Line[] {
  const item = itemOf(was);
  const depth = item ? was.around.indexOf(item) : -1;
  if (!item || made.around.includes(item) || !isItem(made.around[depth])) return after;
  return after.map((line) =>
    line.around.includes(item)
      ? { ...line, around: [...made.around.slice(0, depth + 1), ...line.around.slice(depth + 1)] }
      : line,
  );
}
