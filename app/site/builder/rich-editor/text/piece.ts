import { sameJson } from '../../../lib/store/json';
import { areWords, type Was } from '../../../lib/writing/spaces';
import { isCited, partOf } from '../../core/rich-text/citing';
import {
  type Around,
  blocksOf,
  hasWords,
  isExplaining,
  isItem,
  isList,
  isNumbered,
  isPlain,
  isQuoted,
  isRule,
  isSameSort,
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
} from '../../core/rich-text/lines';
import { isVerse, paragraph, type RichNode } from '../../core/rich-text/tree';
import { isBelowNumber } from './rows';

/**
 * A part of a text: what is typed, cut, pasted, dropped or inserted. An open end goes on with the line that it is put
 * into, and a closed one stands by itself. A whole line has its end with it, which is an empty line behind it.
 */
export interface Piece {
  lines: Line[];
  isOpen: { start: boolean; end: boolean };
  /** Nobody knows it of what comes from elsewhere. */
  was?: Was;
  /** Whether somebody has dragged it there. */
  isDropped?: boolean;
  /** Whether it is a single line of another program, which has copied the line's sign only if that is meant. */
  isFromElsewhere?: boolean;
  /** Whether it comes from somebody who is changing a verse, and belongs to that also at its ends. */
  isInVerse?: boolean | undefined;
  /** Whether the whole text that it comes into is one point, with a sign before it. */
  isInPoint?: boolean;
  /**
   * Whether its first points go on with the numbers of their new place: they have left others of their list behind, or are bullets that
   * explain no number.
   */
  goesOn?: boolean;
  /** What is around the point within which it is to stand, where the line above is in none that is so far in. */
  point?: Around[] | undefined;
  /** Where its text ends, if footnotes follow. One goes on there. */
  textEnd?: number;
}

export const lineOf = (runs: RichNode[], kind = paragraph()): Line => ({ around: [], kind, runs });

export const textPiece = (...runs: RichNode[]): Piece => ({
  lines: [lineOf(runs)],
  isOpen: { start: true, end: true },
});

/** What Enter puts in. */
export const LINE_END: Piece = { lines: [lineOf([]), lineOf([])], isOpen: { start: true, end: true } };

/**
 * Lines with lists of their own: put in twice, they mustn't share these. Each knows which one it goes on from, be it only seen by its
 * number.
 */
const withOwnLists = (lines: Line[]): Line[] =>
  linesOf(blocksOf(lines)).map((line, index) => ({ ...line, within: lines[index]?.within }));

/** A line that has stood in no point, if nothing else is known of it. */
const inNone = (line: Line): Line => ({ ...line, within: line.within ?? 0 });

/** Lines from elsewhere. Only plain ones go on with the words around them. */
export function pieceOf(taken: Line[]): Piece {
  const lines = withOwnLists(taken);
  const [first, last] = [lines[0], lines.at(-1)];
  return {
    lines: lines.every(isPlain) ? lines : lines.map(inNone),
    isOpen: { start: !!first && isPlain(first), end: !!last && isPlain(last) },
  };
}

/** Whole lines from elsewhere. */
export const pieceOfLines = (lines: Line[], was: Was = 'open lines'): Piece => ({
  lines: [...withOwnLists(lines).map(inNone), lineOf([])],
  isOpen: { start: lines[0] !== undefined && isPlain(lines[0]), end: true },
  was,
});

/** A line without some of the points around it, of which only the number is known from then on. */
export function withoutPoints(line: Line, left: Set<Around>): Line {
  const own = line.around.findLastIndex((node) => left.has(node)) + 1;
  return { ...line, around: line.around.slice(own), within: pointsIn(line.around.slice(0, own)) };
}

/** Copies what stands between two positions. */
export function copyOut(lines: Line[], from: number, to: number): Piece {
  const [start, end] = [placeAt(lines, from), placeAt(lines, to)];
  const taken = lines.slice(start.index, end.index + 1);
  const endsIn = (index: number): [from: number, to?: number] => [
    index === 0 ? start.offset : 0,
    index === taken.length - 1 ? end.offset : undefined,
  ];
  const runs = taken.flatMap((line, index) => runsBetween(line.runs, ...endsIn(index)));
  const [first, last] = [lines[start.index], lines[end.index]];
  if (!first || !last) return textPiece();
  const isWhole = start.offset === 0 && end.offset === lengthOf(last);
  const isLast = isToEnd(lines, from, to);
  // Words out of a line are only words. But a whole verse stays one, and so does a quotation.
  const words = wordsOf(runs);
  const [before, behind] = wordsBeside(lines, from, to);
  const stoodApart = areWords(before, words, behind);
  const was = stoodApart ? 'words' : 'letters';
  if (first === last && !isLast && !(isWhole && isQuoted(first))) return { ...textPiece(...runs), was };
  // A rule goes with what begins amid a line above it, and is no line's end.
  const isRuleTaken = start.offset > 0 && isRule(last);
  const hasEnd = first !== last && end.offset === 0 && !isRuleTaken;
  const own = hasEnd ? taken.slice(0, -1) : taken;
  // The points around the piece stay behind, and only their number is known of them: they begin above it, or have no line of their own.
  const isLeft = (node: Around, depth: number) =>
    lines[start.index - 1]?.around.includes(node) ||
    (isList(first.around[depth + 1]) && own.every(({ around }) => around.includes(node)));
  const left = new Set(first.around.filter((node, depth) => isItem(node) && isLeft(node, depth)));
  const pieces = own.map((whole, index) => withoutPoints(partOf(whole, ...endsIn(index)), left));
  if (hasEnd || isLast) pieces.push(lineOf([]));
  const areLines = start.offset === 0 && (hasEnd || isLast);
  const row = pieces.map(({ around }) => rowOf(around[0])).find(Boolean);
  const others = lines.toSpliced(start.index, taken.length - Number(hasEnd));
  const goesOn = row
    ? others.some((line) => isInRow(line, row)) && isInterrupted(lines, row)
    : isList(pieces[0]?.around[0]) && !isBelowNumber(lines, start.index);
  return {
    ...(goesOn && { goesOn }),
    was: first === last && isLast ? 'one line' : areLines ? (hasEnd ? 'lines' : 'open lines') : was,
    lines: withOwnLists(pieces),
    isOpen: {
      start: !isCited(pieces[0] as Line) && (start.offset > 0 || isPlain(pieces[0] as Line)),
      end: end.offset < lengthOf(last) || isPlain(pieces.at(-1) as Line),
    },
  };
}

const isInRow = ({ around }: Line, row: Around) => around.some((node) => rowOf(node) === row);

/** Whether the numbers of a list go on behind other lines, such as those that explain its points. */
function isInterrupted(lines: Line[], row: Around): boolean {
  const are = lines.map((line) => isInRow(line, row));
  return are.slice(are.indexOf(true), are.lastIndexOf(true)).includes(false);
}

/** Whether whole lines are meant, of which the last is the text's own: there is nothing behind it to select its end by. */
export function isToEnd(lines: Line[], from: number, to: number): boolean {
  const last = lines.at(-1);
  return !!last && hasWords(last) && placeAt(lines, from).offset === 0 && to === lengthOfAll(lines);
}

/** Puts a piece in the place of what stands between two positions, and tells where it ends. */
export function put(lines: Line[], from: number, to: number, taken: Piece): { lines: Line[]; end: number } {
  // Whoever replaces everything begins anew, and not within the list that stood there.
  if (from === 0 && lines.length > 1 && to === lengthOfAll(lines)) return put([lineOf([])], 0, 0, taken);
  const [start, end] = [placeAt(lines, from), placeAt(lines, to)];
  const [first, last] = [lines[start.index], lines[end.index]];
  // A new point waits for its words, and so does one whose words are replaced.
  const isEmpty = first === last && start.offset === 0 && end.offset === lengthOf(first ?? lineOf([]));
  const isAwaited = isEmpty && isPoint(lines, start.index);
  const piece = isAwaited ? withFirstWords(taken) : taken;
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
    ? { around: first.around, kind: paragraph(), runs: [] }
    : { ...first, runs: runsBetween(first.runs, 0, start.offset) };
  const isWithin = first === last && isTextWithin(head, piece, tail, isInsertion);
  const isInPoint = isExplaining(lines, start.index);
  const [above, below] = besides(lines, [start.index, end.index], head, tail, text);
  const isExplained = isExplaining(lines, hasWords(tail) ? end.index : end.index + 1);
  const held = heldBetween(above, below, isAwaited, isExplained);
  const made = isWithin
    ? [{ ...head, runs: [...head.runs, ...text.runs] }]
    : joinStart(
        head,
        linesIn(head, piece, [piece.point ?? above, below], held, isInPoint, isAwaited && isOnePoint(piece)),
        piece,
        isInsertion,
      );
  const length = lengthOfAll(made);
  const lowest = made.findLast(hasWords) ?? made[0] ?? first;
  // What explains a point goes on to do so, be it the next one.
  const [rest = tail] = isExplaining(lines, end.index)
    ? inItemOf(lowest, last, [tail])
    : [cutOff(tail, made)];
  if (isWithin) made[0]?.runs.push(...tail.runs);
  else joinEnd(made, rest, piece);

  const before = lines.slice(0, start.index);
  const after = lines.slice(end.index + 1);
  return {
    lines: [...before, ...made, ...inItemOf(made.at(-1) ?? last, last, after)],
    end: startOf(lines, start.index) + length,
  };
}

/** Whether a line begins a point. */
export const isPoint = (lines: Line[], index: number) =>
  isItem(lines[index]?.around.at(-1)) && !isExplaining(lines, index);

/** Whether a line is a point that waits for its words. One that has been begun above others is rather a line for a verse. */
export function isNewPoint(lines: Line[], index: number): boolean {
  const line = lines[index];
  const item = line?.around.at(-1) as Around;
  return isPoint(lines, index) && !hasWords(line as Line) && !lines[index + 1]?.around.includes(item);
}

/** A piece whose first line gives its words to a point that was made for them. Where all are paragraphs, each becomes one. */
function withFirstWords(piece: Piece): Piece {
  const [first, ...others] = piece.lines;
  if (!first || !isPlain(first)) return piece;
  const asWords = (line: Line) => ({ ...line, within: undefined });
  return { ...piece, lines: [asWords(first), ...(others.every(isPlain) ? others.map(asWords) : others)] };
}

/** Whether a piece is a single point, with what stands below it. */
function isOnePoint({ lines }: Piece): boolean {
  const [list, item] = lines[0]?.around ?? [];
  const own = hasWords(lines.at(-1) as Line) ? lines : lines.slice(0, -1);
  return isList(list) && own.every(({ around }) => around[1] === item);
}

/** The empty line that several whole ones leave behind. It is in the last one's list or quote, unless that has gone with them. */
function emptied(lines: Line[], from: number, to: number): Line {
  const [first, last] = [lines[from], lines[to]] as [Line, Line];
  const item = itemOf(first);
  if (item && last.around.includes(item)) return { ...lineOf([]), around: first.around };
  const beside = [...(lines[from - 1]?.around ?? []), ...(lines[to + 1]?.around ?? [])];
  const gone = last.around.findIndex((block) => !isItem(block) && !beside.includes(block));
  if (gone < 0) return { ...lineOf([]), around: last.around };
  // Where sub-points have gone, what comes next is one of them, and doesn't explain the point above.
  const wereWithin =
    gone > 0 && isList(last.around[gone]) && beside.includes(last.around[gone - 1] as Around);
  return { ...lineOf([]), around: last.around.slice(0, wereWithin ? gone + 2 : gone) };
}

/** Whether a piece changes the words of a single line. What is put beside the words of a verse doesn't belong to it. */
function isTextWithin(
  head: Line,
  { lines, isOpen, isInVerse }: Piece,
  tail: Line,
  isInsertion: boolean,
): boolean {
  const [text] = lines;
  if (lines.length > 1 || !text || !isOpen.start || !isOpen.end || isRule(head)) return false;
  const sides = [head, tail].filter(hasWords).length;
  if (sides === 0 && !isText(text)) return false;
  return !isVerse(head.kind) || sides === 2 || isInVerse || (sides === 1 && !(isInsertion && hasWords(text)));
}

/** Whether the words of two lines may become one line: nobody's own words become a part of a verse. */
const canJoin = (one: Line, other: Line) =>
  !hasWords(one) ||
  !hasWords(other) ||
  !(isVerse(one.kind) || isVerse(other.kind)) ||
  areOneVerse(one, other);

/** Whether two lines are halves of one verse, which somebody has cut in two. A whole one begins with its reference. */
const areOneVerse = (one: Line, other: Line) =>
  isVerse(one.kind) && sameJson(one.kind, other.kind) && !isCited(other);

function joinStart(head: Line, own: Line[], { lines, isOpen }: Piece, isInsertion: boolean): Line[] {
  const [first, ...others] = own as [Line, ...Line[]];
  if (isRule(head)) return isInsertion ? [head, ...own] : own;
  if (!isOpen.start || !canJoin(head, first)) return hasWords(head) ? [head, ...own] : own;
  const isHead = hasWords(head) || (isText(lines[0] as Line) && !isVerse(head.kind));
  return [{ ...(isHead ? head : first), runs: [...head.runs, ...first.runs] }, ...others];
}

/** What is cut off an item is an item itself. */
function cutOff(tail: Line, made: Line[]): Line {
  const item = itemOf(tail);
  const above = hasWords(made.at(-1) as Line) ? made : made.slice(0, -1);
  if (!item || !above.some(({ around }) => around.includes(item))) return tail;
  return { ...tail, around: tail.around.map((node) => (node === item ? { ...item } : node)) };
}

function joinEnd(made: Line[], tail: Line, { lines, isOpen }: Piece): void {
  const last = made.at(-1) as Line;
  if (!isOpen.end || !canJoin(last, tail)) {
    if (hasWords(tail)) made.push(tail);
    return;
  }
  const areWords = lines.length > 1 && isPlain(lines.at(-1) as Line);
  const isLast = !hasWords(tail) || (hasWords(last) && !areWords);
  made[made.length - 1] = { ...(isLast ? last : tail), runs: [...last.runs, ...tail.runs] };
}

/** Whether a line is only words: it takes on the looks of its place. */
const isText = (line: Line) => isPlain(line) && line.within === undefined;

const pointsIn = (around: Around[]) => around.filter(isItem).length;

/** The blocks around a line, down to the given number of points in which it is, or to the last one. */
function downTo(around: Around[], points: number): Around[] {
  const ends = around.flatMap((node, depth) => (isItem(node) ? [depth + 1] : []));
  return around.slice(0, points > 0 ? (ends[points - 1] ?? ends.at(-1) ?? 0) : 0);
}

/**
 * What is around the lines above and below a place. An empty line gives way to what is put there, unless its point goes on
 * below. But an empty point has been made for others, which come in as if it still stood below them.
 */
function besides(
  lines: Line[],
  [from, to]: [number, number],
  head: Line,
  tail: Line,
  text: Line,
): [Around[], Around[]] {
  const isEmpty = from === to && !hasWords(head) && !hasWords(tail) && !isRule(head);
  if (isEmpty && isPoint(lines, from) && isList(text.around[0]))
    return [lines[from - 1]?.around ?? [], head.around];
  const rest = isExplaining(lines, to) ? tail.around : tail.around.slice(0, -1);
  const below = hasWords(tail) ? rest : (lines[to + 1]?.around ?? []);
  const isGoingOn = !hasWords(tail) && below.includes(itemOf(head) as Around);
  const isKept = hasWords(head) || isRule(head) || isGoingOn;
  return [isKept ? head.around : (lines[from - 1]?.around ?? []), below];
}

/**
 * In how many points lines have to stand between two others, and in how many numbers do. An empty point has been made for whatever comes, and
 * only another number parts a point from what explains it.
 */
function heldBetween(above: Around[], below: Around[], isAwaited: boolean, isExplained: boolean): Held {
  const within = pointsIn(above.filter((node) => below.includes(node)));
  return { others: isAwaited || isExplained ? within : 0, numbers: isAwaited ? within : 0 };
}

interface Held {
  others: number;
  numbers: number;
}

/**
 * Lines at a new place. Each keeps its kind, its sort of list, and how far in it stood, where there are points above that are so
 * far in. Only words without a line of their own take on the looks of the place, where they become items in a list. And a single
 * point takes the place of one that has been made for it.
 */
function linesIn(
  place: Line,
  { lines }: Piece,
  [above, below]: [Around[], Around[]],
  held: Held,
  isInPoint: boolean,
  isForPoint: boolean,
): Line[] {
  const list = isInPoint ? -1 : place.around.findLastIndex(isList);
  let [outer, around]: [Around[], Around[]] = [[], above];
  /** What grows by the lines. */
  let into: Around | undefined;
  const areVerses = areFree(lines);
  return lines.map((line, index) => {
    const { within, ...own } = line;
    const [before, block] = [lines[index - 1], line.around[0]];
    if (isText(line)) {
      // What stands below a verse explains the same point.
      if (!before || !isVerse(before.kind))
        around = list < 0 ? place.around : [...place.around.slice(0, list + 1), { type: 'listItem' }];
      return { ...own, around };
    }
    const isNext = before?.within === within && before?.around[0] === block && (block || within);
    if (!isNext) {
      const own = pointsIn(place.around);
      const points = areVerses && isFree(line) ? own : pointsFor(line, around, own, held);
      outer = isForPoint ? place.around.slice(0, list) : downTo(around, points);
      into = isForPoint ? place.around[list] : growing(block, outer.length, place.around, [above, below]);
    }
    around = [...outer, ...(into ? line.around.with(0, into) : line.around)];
    return { ...own, around };
  });
}

/**
 * What grows by a block that is put in so far in: a quotation by another, and bullets by numbers, which would have none there to
 * go on from. Bullets among numbers explain those.
 */
function growing(
  block: Around | undefined,
  depth: number,
  place: Around[],
  [above, below]: [Around[], Around[]],
): Around | undefined {
  if (block?.type === 'blockquote') return place[depth]?.type === block.type ? place[depth] : undefined;
  const isAmid = above[depth]
    ? above[depth] === below[depth]
    : depth > 0 && above[depth - 1] === below[depth - 1];
  return isNumbered(block) && isAmid && below[depth]?.type === 'bulletList' ? below[depth] : undefined;
}

/** Whether a line explains whatever point it is put behind, unless other lines come with it. */
export const isFree = (line?: Line) => !!line && isVerse(line.kind) && line.around.length === 0;
export const areFree = (lines: Line[]) => lines.every((line) => isFree(line) || !hasWords(line));

/**
 * In how many points a line is to stand: as many as it did, or more where only those further in are of its sort. What only explains one
 * comes into no list below which it is put.
 */
function pointsFor(
  { around: [block], within: stood = 0 }: Line,
  above: Around[],
  own: number,
  held: Held,
): number {
  const within = isList(block) ? stood : Math.min(stood, own);
  const least = Math.max(within, held.numbers);
  const sameSort = above.filter(isList).findIndex((list, depth) => depth >= least && isSameSort(list, block));
  return sameSort >= 0 ? sameSort : Math.max(within, isNumbered(block) ? held.numbers : held.others);
}

/**
 * The lines after a change. What followed in the same items goes on with the line that has taken that place. Where that is in no
 * such item, what explained one does so further out, and becomes no point.
 */
function inItemOf(made: Line, was: Line, after: Line[]): Line[] {
  const left = was.around.filter((node) => isItem(node) && !made.around.includes(node));
  return left.reduceRight((lines, item) => {
    const depth = was.around.indexOf(item);
    const isBeside = isItem(made.around[depth]);
    const own = made.around.slice(0, isBeside ? depth + 1 : made.around.findLastIndex(isItem) + 1);
    return lines.map((line) => {
      const within = line.around.slice(depth + 1);
      const isMoved = line.around[depth] === item && (isBeside || !isList(within[0]));
      return isMoved ? { ...line, around: [...own, ...within] } : line;
    });
  }, after);
}
