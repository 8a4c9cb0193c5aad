import { sameJson } from '../../../../lib/store/json';
import { caretAt } from '../../../../lib/writing/caret';
import {
  blocksOf,
  hasWords,
  isExplaining,
  isList,
  type Line,
  letterAt,
  placeAt,
  startOf,
} from '../../../core/rich-text/lines';
import { isVerse } from '../../../core/rich-text/tree';
import { intoPoint, linesToJoin, moveItems, outOfPoint, touched } from '../blocks';
import { put, textPiece } from '../piece';
import type { Move, Writing } from '../writing';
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
 * is taken back likewise, and before several lines it indents each. Before a verse no letter can stand, and it is moved itself.
 */
export function tab(before: Writing, isOutwards: boolean): Writing {
  const writing = inBegunLine(before);
  const [first, last] = touched(writing);
  const isExplanation = first === last && isExplaining(writing.lines, first);
  if (writing.lines[first]?.around.some(isList) && !isExplanation) {
    const move = lastMove(writing);
    const isBack = move && move.isOutwards !== isOutwards && sameJson(move.touched, [first, last]);
    if (isBack && move.from.length === writing.lines.length) {
      const lines = writing.lines.map((line, index) => ({ ...line, around: move.from[index] ?? [] }));
      return { ...writing, lines, moved: move.before };
    }
    const lines = moveItems(writing.lines, first, last, isOutwards);
    return lines ? { ...writing, lines, moved: moveOf(writing, lines, isOutwards, [first, last]) } : writing;
  }
  // Selected words are never meant to give way to it.
  if (writing.caret.anchor !== writing.caret.focus) return indent(writing, [first, last], isOutwards);
  const { lines, caret } = writing;
  const line = lines[first];
  if (line && isVerse(line.kind) && placeAt(lines, caret.focus).offset === 0) {
    const moved = isOutwards ? outOfPoint(lines, first) : intoPoint(lines, first);
    return { ...writing, lines: moved ?? lines };
  }
  return isOutwards ? takeTabBack(writing) : type(writing, '\t');
}

/** Moves several lines in by a tab, such as those of a hymn, or out again. */
function indent(writing: Writing, [first, last]: [number, number], isOutwards: boolean): Writing {
  if (first === last) return writing;
  let { lines, caret } = writing;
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
  return { ...erase(writing, at, at + 1), caret: caretAt(Math.max(at, caret.focus - 1)) };
}
