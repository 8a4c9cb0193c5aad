import { runsBetween } from '../../../lib/basics/runs';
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
  isPlain,
  isQuoted,
  isRule,
  itemOf,
  type Line,
  lengthOf,
  lengthOfAll,
  linesOf,
  placeAt,
  rowOf,
  startOf,
  wordsBeside,
  wordsOf,
} from '../../core/rich-text/lines';
import { isVerse, paragraph, type RichNode } from '../../core/rich-text/tree';
import { isBelowNumber } from './rows';
import { heldBetween, isQuote, isText, linesIn, pointsIn } from './standing';

/**
 * A part of a text: what is typed, cut, pasted, dropped or inserted. An open end goes on with the line that it is put
 * into, and a closed one stands by itself. A whole line has its end with it, which is an empty line behind it.
 */
export interface Piece {
  lines: Line[];
  isOpen: { start: boolean; end: boolean };
  /** Nobody knows it of what comes from elsewhere. */
  was?: Was;
  /** Whether it is lines of another program. That has copied the sign of a single one only if it is meant. */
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

/** Lines in which points that stood in more of those around them have a list of their own: without these they would touch the next ones. */
export function withListsApart(lines: Line[]): Line[] {
  let own: Around | undefined;
  return lines.map((line, index) => {
    const [list, before] = [line.around[0], lines[index - 1]];
    if (!list || list !== before?.around[0]) own = undefined;
    else if (line.within !== before.within) own = { ...list };
    return own ? { ...line, around: line.around.with(0, own) } : line;
  });
}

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
  const within = (line.within ?? 0) + pointsIn(line.around.slice(0, own));
  return { ...line, around: line.around.slice(own), within };
}

/**
 * Lines that are copied from a place on, without the points around them: these begin above it, or have no line of their own. Half a point
 * is only words, unless others come with it.
 */
export function withoutPointsAround(
  lines: Line[],
  from: { index: number; offset: number },
  own: Line[],
): Line[] {
  const { around } = own[0] as Line;
  const isOuter = (node: Around, depth: number) =>
    lines[from.index - 1]?.around.includes(node) ||
    ((from.offset > 0 || isList(around[depth + 1])) && own.every((line) => line.around.includes(node)));
  const outer = new Set(around.filter((node, depth) => isItem(node) && isOuter(node, depth)));
  const isPart = (line: Line) => outer.has(itemOf(line) as Around);
  // Sub-points stay further in than a point that comes along below them.
  const levels = own.flatMap((line, index) =>
    isPoint(lines, from.index + index) && !isPart(line) ? pointsIn(line.around) : [],
  );
  const aroundAll = new Set([...outer].slice(0, Math.min(...levels) - 1));
  return own.map((line) => withoutPoints(line, isPart(line) ? outer : aroundAll));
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
  const [before, next] = wordsBeside(lines, from, to);
  // Behind the end of a line, another begins.
  const stoodApart = areWords(before, words, first !== last && end.offset === 0 ? '' : next);
  const was = stoodApart ? 'words' : 'letters';
  if (first === last && !isLast && !(isWhole && isQuoted(first))) return { ...textPiece(...runs), was };
  // A rule goes with what begins amid a line above it, and is no line's end.
  const isRuleTaken = start.offset > 0 && isRule(last);
  const hasEnd = first !== last && end.offset === 0 && !isRuleTaken;
  const own = hasEnd ? taken.slice(0, -1) : taken;
  const pieces = withoutPointsAround(lines, start, own).map((line, index) => partOf(line, ...endsIn(index)));
  if (hasEnd || isLast) pieces.push(lineOf([]));
  const areLines = start.offset === 0 && (hasEnd || isLast);
  const isOneLine = first === last && isLast && !isQuoted(first);
  const row = pieces.map(({ around }) => rowOf(around[0])).find(Boolean);
  const others = lines.toSpliced(start.index, taken.length - Number(hasEnd));
  const goesOn = row
    ? others.some((line) => isInRow(line, row)) && isInterrupted(lines, row)
    : isList(pieces[0]?.around[0]) && !isBelowNumber(lines, start.index);
  return {
    ...(goesOn && { goesOn }),
    was: isOneLine ? 'one line' : areLines ? (hasEnd ? 'lines' : 'open lines') : was,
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
  const held = heldBetween(lines, hasWords(tail) ? end.index : end.index + 1, [above, below], isAwaited);
  // Of the next line nothing goes where only the end before it does, unless that is a rule.
  const isNextWhole = start.index < end.index && end.offset === 0 && !isRule(last);
  const gone = lines[isNextWhole ? end.index - 1 : end.index]?.around ?? [];
  const made = isWithin
    ? [{ ...head, runs: [...head.runs, ...text.runs] }]
    : joinStart(
        head,
        linesIn(
          head,
          piece.lines,
          { above: piece.point ?? above, gone: isInsertion ? above : gone, below },
          held,
          isInPoint,
          isAwaited && isOnePoint(piece),
        ),
        piece,
        isInsertion,
      );
  const length = lengthOfAll(made);
  const lowest = made.findLast(hasWords) ?? made[0] ?? first;
  // What explains a point goes on to do so, be it the next one.
  const own = isExplaining(lines, end.index) ? inItemOf(lowest, last, [tail]) : [cutOff(tail, made)];
  const torn = last.around.findLast((node) => isQuote(node) && gone.includes(node));
  const [rest = tail, ...after] = inQuoteOf(lowest, torn, [...own, ...lines.slice(end.index + 1)]);
  if (isWithin) made[0]?.runs.push(...tail.runs);
  else joinEnd(made, rest, piece, isNextWhole);

  const before = lines.slice(0, start.index);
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

/**
 * A piece whose first line gives its words to a point that was made for them. Where all are paragraphs, each becomes one. A heading does so
 * alone: above others it is still theirs.
 */
function withFirstWords(piece: Piece): Piece {
  const [given, ...others] = piece.lines;
  const isHeading = given?.kind.type === 'heading' && !others.some(hasWords);
  const first = isHeading ? { ...given, kind: paragraph() } : given;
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
  const joined = { ...(isHead ? head : first), runs: [...head.runs, ...first.runs] };
  return [joined, ...inItemOf(joined, first, others)];
}

/** What is cut off an item is an item itself. */
function cutOff(tail: Line, made: Line[]): Line {
  const item = itemOf(tail);
  const above = hasWords(made.at(-1) as Line) ? made : made.slice(0, -1);
  if (!item || !above.some(({ around }) => around.includes(item))) return tail;
  return { ...tail, around: tail.around.map((node) => (node === item ? { ...item } : node)) };
}

/** Joins a piece with what follows. A whole line stays as it is, be it empty, where only an end comes before it. */
function joinEnd(made: Line[], tail: Line, { lines, isOpen }: Piece, isWhole: boolean): void {
  const last = made.at(-1) as Line;
  if (!isOpen.end || !canJoin(last, tail)) {
    if (hasWords(tail) || isWhole) made.push(tail);
    return;
  }
  const areWords = lines.length > 1 && isPlain(lines.at(-1) as Line);
  const isLast = hasWords(last) ? !hasWords(tail) || !areWords : !hasWords(tail) && !isWhole;
  made[made.length - 1] = { ...(isLast ? last : tail), runs: [...last.runs, ...tail.runs] };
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

/** The lines behind a quotation that comes for a part of theirs: they are one with it. */
function inQuoteOf(made: Line, quote: Around | undefined, lines: Line[]): Line[] {
  const own = made.around.findLast(isQuote);
  if (!quote || !own) return lines;
  return lines.map((line) => ({
    ...line,
    around: line.around.map((node) => (node === quote ? own : node)),
  }));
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
