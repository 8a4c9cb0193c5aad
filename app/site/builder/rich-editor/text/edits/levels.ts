import { sameJson } from '../../../../lib/store/json';
import { caretAt } from '../../../../lib/writing/caret';
import {
  type Around,
  blocksOf,
  hasWords,
  isExplaining,
  isList,
  isSameSort,
  itemOf,
  type Line,
  letterAt,
  placeAt,
  startOf,
} from '../../../core/rich-text/lines';
import { isVerse } from '../../../core/rich-text/tree';
import { intoPoint, moveItems, outOfPoint } from '../blocks';
import { put, textPiece } from '../piece';
import { pointToJoin } from '../rows';
import { endsOf, linesToJoin, type Move, pressedAnew, touched, type Writing } from '../writing';
import { erase } from './erasing';
import { inBegunLine } from './inserting';
import { type } from './typing';

/** A text whose caret's line has left something that was around it, and may be on its way to the line above. */
export const leave = (writing: Writing, lines: Line[]): Writing => ({
  ...writing,
  lines,
  left: { from: linesToJoin(writing), to: lines },
});

/** A text's lists and headings, without any words. */
const outlineOf = (lines: Line[]) => blocksOf(lines.map((line) => ({ ...line, runs: [] })));

/** The last move of points, if the outline is still as it has left it. */
const lastMove = ({ lines, moved }: Writing) =>
  moved && sameJson(moved.to, outlineOf(lines)) ? moved : undefined;

export const moveOf = (
  writing: Writing,
  made: Line[],
  isOutwards: boolean,
  lines: Move['touched'],
): Move => ({
  isOutwards,
  touched: lines,
  from: writing.lines.map(({ around }) => around),
  to: outlineOf(made),
  before: lastMove(writing),
});

/**
 * Tab moves the touched items of a list a level in, or out again; where the list has no such level, they stay. Either taken back
 * leaves all as it was, whatever has been written meanwhile. In any other line, also in one that explains a point, it is a letter, which
 * is taken back likewise, and before whole lines it indents each. Before a verse no letter can stand, and it is moved itself. Without
 * such a letter, what explains a point is moved out of it. Right behind a paste, it means the points that have come.
 */
export function tab(before: Writing, isOutwards: boolean): Writing {
  const { pasted, caret: own } = before;
  if (pasted?.focus === own.focus)
    return { ...tab({ ...before, caret: pasted, pasted: undefined }, isOutwards), caret: own, pasted };
  const writing = inBegunLine(before);
  const { lines, caret } = writing;
  const back = takeMoveBack(writing, isOutwards);
  if (back) return back;
  const [first, last] = touched(writing);
  const moveTo = (made?: Line[]) =>
    made ? { ...writing, lines: made, moved: moveOf(writing, made, isOutwards, [first, last]) } : writing;
  const areExplaining = lines.slice(first, last + 1).every((_, at) => isExplaining(lines, first + at));
  // Where several points stay, Shift+Tab has that to take back, and leads none of them out.
  const stayed = first < last && !isOutwards ? lines : undefined;
  const made = movePoints(lines, first, last, isOutwards);
  if (made || (lines[first]?.around.some(isList) && !areExplaining)) return moveTo(made ?? stayed);
  const isCaret = caret.anchor === caret.focus;
  if (isOutwards && areExplaining) {
    const taken = isCaret ? takeTabBack(writing) : writing;
    return taken === writing ? moveTo(outOfPoint(lines, first)) : taken;
  }
  // Selected words are never meant to give way to it.
  if (!isCaret) return indent(writing, [first, last], isOutwards);
  const line = lines[first];
  if (!isOutwards && line && isVerse(line.kind) && placeAt(lines, caret.focus).offset === 0)
    return moveTo(intoPoint(lines, first));
  return isOutwards ? takeTabBack(writing) : type(writing, '\t');
}

/**
 * Moves the points among some lines a level in, or out, whatever levels they are on. Those of one list go in together, or stay. Undefined
 * where all stay.
 */
export function movePoints(
  before: Line[],
  first: number,
  last: number,
  isOutwards: boolean,
): Line[] | undefined {
  let lines = before;
  for (let from = first; from <= last; from++) {
    if (isExplaining(lines, from)) continue;
    const to = lastBeside(lines, from, last);
    const moved = moveItems(lines, from, to, isOutwards);
    lines = moved ?? lines;
    if (moved || !isOutwards) from = to;
  }
  return lines === before ? undefined : lines;
}

/** The last line up to another that is in the list of one, be it below an explanation. */
function lastBeside(lines: Line[], from: number, last: number): number {
  const depth = lines[from]?.around.findLastIndex(isList) ?? -1;
  let to = from;
  for (let next = from + 1; next <= last && depth >= 0; next++) {
    const [list, above] = [lines[next]?.around[depth], lines[to]?.around[depth]] as [Around, Around];
    const isBeside = isSameSort(list, above) && pointToJoin(lines, next, depth, list) === to;
    if (list === above || isBeside) to = next;
  }
  return to;
}

/** The text before the touched lines were moved the other way. Undefined where they weren't, or where Enter has led a line out of a list. */
export function takeMoveBack(writing: Writing, isOutwards: boolean): Writing | undefined {
  const [first, last] = touched(writing);
  const move = lastMove(writing);
  const isBack = move && move.isOutwards !== isOutwards && sameJson(move.touched, [first, last]);
  if (!isBack || move.from.length !== writing.lines.length) return undefined;
  const lines = writing.lines.map((line, index) => ({ ...line, around: move.from[index] ?? [] }));
  const arePoints = writing.lines
    .slice(first, last + 1)
    .some((line, at) => itemOf(line) && !isExplaining(writing.lines, first + at));
  return arePoints || isExplaining(lines, first) ? { ...writing, lines, moved: move.before } : undefined;
}

/** Moves whole lines in by a tab, such as those of a hymn, or out again. Words within one stay where they are. */
function indent(writing: Writing, [first, last]: [number, number], isOutwards: boolean): Writing {
  let { lines, caret } = writing;
  const [from, to] = endsOf(writing);
  const isWhole = from === startOf(lines, first) && to >= startOf(lines, first + 1) - 1;
  if (first === last && !isWhole) return writing;
  for (let index = last; index >= first; index--) {
    const [line, at] = [lines[index] as Line, startOf(lines, index)];
    const isMeant = hasWords(line) && !isVerse(line.kind) && !line.around.some(isList);
    if (!isMeant || (isOutwards && letterAt(lines, at) !== '\t')) continue;
    lines = put(lines, at, isOutwards ? at + 1 : at, textPiece(...(isOutwards ? [] : [TAB]))).lines;
    const moved = (position: number) => (position > at ? position + (isOutwards ? -1 : 1) : position);
    caret = { anchor: moved(caret.anchor), focus: moved(caret.focus) };
  }
  return { ...writing, lines, caret };
}

const TAB = { type: 'text', text: '\t' };

/** Takes away the tab before the caret, or else the one that its line begins with. */
function takeTabBack(writing: Writing): Writing {
  const { lines, caret } = writing;
  const places = [caret.focus - 1, startOf(lines, placeAt(lines, caret.focus).index)];
  const at = places.find((place) => letterAt(lines, place) === '\t');
  if (at === undefined) return writing;
  const made = erase(pressedAnew(writing), at, at + 1);
  return at < caret.focus - 1 ? { ...made, caret: caretAt(caret.focus - 1) } : made;
}
