import { type Caret, caretAt } from '../../../../lib/writing/caret';
import { areLines } from '../../../../lib/writing/spaces';
import { versesBetween } from '../../../core/rich-text/citing';
import { isQuoted, lengthOfAll, placeAt, startOf, wordsBeside, wordsOf } from '../../../core/rich-text/lines';
import { copyOut, type Piece, pieceOfLines, textPiece } from '../piece';
import { endsOf, isInNextLine, touched, type Writing } from '../writing';

/**
 * What is cut, copied or dragged: lines all of whose words are selected take their last end along, and a space that nobody sees
 * before it. Those that were selected from behind the line above them have that line's end instead, and leave it there.
 */
export function endsToMove(writing: Writing): [from: number, to: number] {
  const { lines } = writing;
  const [selected, to] = endsOf(writing);
  const from = areFromLineEnd(writing) ? startOf(lines, placeAt(lines, selected).index + 1) : selected;
  const end = placeAt(lines, to);
  const [, behind] = wordsBeside(lines, from, to);
  const areWhole = from < to && placeAt(lines, from).offset === 0 && end.offset > 0 && /^ *$/.test(behind);
  return areWhole ? [from, Math.min(to + behind.length + 1, lengthOfAll(lines))] : [from, to];
}

/** Whether whole lines are selected from behind the words above them, to behind their own. */
export function areFromLineEnd(writing: Writing): boolean {
  const { lines } = writing;
  const [from, to] = endsOf(writing);
  const [start, end] = [placeAt(lines, from), placeAt(lines, to)];
  const isBehindWords = ({ index, offset }: typeof start) =>
    offset > 0 &&
    !wordsOf(lines[index]?.runs ?? [])
      .slice(offset)
      .trim();
  return start.index < end.index && isBehindWords(start) && isBehindWords(end);
}

/** Of a single line only the words are seen to be selected. So its new place decides whether it is a line or words. */
export function copyToMove(writing: Writing, [from, to] = endsToMove(writing)): Piece {
  const piece = copyOut(writing.lines, from, to);
  const verses = versesBetween(writing.lines, from, to);
  if (verses) return pieceOfLines([verses]);
  if (areFromLineEnd(writing)) return { ...piece, was: 'lines' };
  const [line, ...others] = piece.lines;
  if (to === endsOf(writing)[1] || !areLines(piece.was)) return piece;
  return { ...piece, was: others.length > 1 || !line || isQuoted(line) ? 'open lines' : 'one line' };
}

/** What was chosen as a line is one, also where it has no end that could be selected. */
export const copyLines = (writing: Writing, ends = endsToMove(writing)): Piece => ({
  ...copyToMove(writing, ends),
  was: 'lines',
});

/** What is copied, or was chosen as a word, is no line, though it may be all that its line says. */
export function copyWords(writing: Writing, ends = endsToMove(writing)): Piece {
  const piece = copyToMove(writing, ends);
  return piece.was === 'one line' ? { ...textPiece(...(piece.lines[0]?.runs ?? [])), was: 'words' } : piece;
}

/**
 * Where Home or End leads from whole lines, which are selected up to the next one, and from a line that only the next letter begins.
 * Undefined elsewhere.
 */
export function edgeOfLines(writing: Writing, isEnd: boolean): number | undefined {
  const { lines, caret } = writing;
  const { anchor, focus } = caret;
  if (isInNextLine(writing)) return focus;
  // From all, End leads to where one goes on.
  const isAll = anchor === 0 && focus === lengthOfAll(lines);
  if (anchor >= focus || placeAt(lines, focus).offset > 0 || (isAll && isEnd)) return undefined;
  return isEnd ? focus - 1 : startOf(lines, placeAt(lines, focus - 1).index);
}

/**
 * Where a selection begins that goes on from a line that only the next letter would begin: with the words below. The end above them is none of
 * it. Undefined elsewhere.
 */
export function belowGap(writing: Writing): number | undefined {
  const { anchor, focus } = writing.caret;
  const isAbove = anchor === focus && focus < lengthOfAll(writing.lines);
  return isAbove && isInNextLine(writing) ? focus + 1 : undefined;
}

/** The whole lines of what a triple click has selected: the browser ends it at a break within them. */
export function wholeLines(writing: Writing): Caret {
  const { lines } = writing;
  const [first, last] = touched(writing);
  return { anchor: startOf(lines, first), focus: Math.min(startOf(lines, last + 1), lengthOfAll(lines)) };
}

/** A text with the caret where its line begins. But Down leads from the last line to the end of all, and that is meant. */
export function atLineStart(writing: Writing): Writing {
  const { lines, caret } = writing;
  if (caret.focus === lengthOfAll(lines)) return writing;
  const start = startOf(lines, placeAt(lines, caret.focus).index);
  return { ...writing, caret: caretAt(start), beside: undefined, inVerse: undefined };
}

/** Where Control and an arrow lead: to the beginning of the line, or of the one before or behind it. */
export function lineBeside({ lines, caret }: Writing, isBelow: boolean): number {
  const { index, offset } = placeAt(lines, caret.focus);
  if (isBelow) return index < lines.length - 1 ? startOf(lines, index + 1) : lengthOfAll(lines);
  return startOf(lines, offset > 0 ? index : Math.max(0, index - 1));
}
