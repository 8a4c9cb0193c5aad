import { runsBetween } from '../../../../lib/basics/runs';
import { caretAt } from '../../../../lib/writing/caret';
import { goesOnWithSigns } from '../../../../lib/writing/outline-signs';
import { isBelowLine } from '../../../../lib/writing/spaces';
import { widthOf } from '../../../../notebook/core/text/signs';
import {
  type Around,
  blocksOf,
  hasWords,
  isExplaining,
  isItem,
  isList,
  isNumbered,
  isPlain,
  isRule,
  itemOf,
  type Line,
  lengthOf,
  nextNumber,
  placeAt,
  startOf,
  wordsOf,
} from '../../../core/rich-text/lines';
import { isVerse, numberWithin, paragraph } from '../../../core/rich-text/tree';
import {
  isLastOfPoint,
  moveItems,
  outOfBlock,
  outOfLists,
  outOfPoint,
  toggleList,
  withoutSign,
} from '../blocks';
import { isPoint, LINE_END, lineOf, type Piece, put, textPiece } from '../piece';
import { numberOf } from '../rows';
import { isBelowOwnSign } from '../typed-lists';
import {
  endsOf,
  isAtVerseEnd,
  linesToJoin,
  type Move,
  textBefore,
  type Writing,
  withWhatLasts,
  wordsAt,
} from '../writing';
import { erase } from './erasing';
import { carry } from './going-on';
import { aboveRule, inBegunLine, insert } from './inserting';
import { leave, moveOf } from './levels';
import { isBlank, type } from './typing';

export const breakLine = (writing: Writing) => breakWords(writing, textPiece({ type: 'hardBreak' }));

/** Cuts a line in two. A space that belongs to the caret stays at its end, where nobody sees it, and parts the two if they join again. */
function breakWords(before: Writing, end: Piece): Writing {
  if (isBelowLine(before.beside)) return inBegunLine(before);
  const isSpaced = before.beside === 'space behind' || before.beside === 'gap before';
  const writing = isSpaced ? type(before, ' ') : before;
  return withWhatLasts(insert(writing, end), writing);
}

/** Backspace at a line's beginning: first it loses its sign, or leaves the quote that it begins. Undefined anywhere else. */
export function eraseBeginning(before: Writing): Writing | undefined {
  const writing = aboveRule(before);
  const { lines, caret, beside } = writing;
  if (beside === 'line behind' && caret.focus > 0)
    return { lines, caret: caretAt(caret.focus - 1), beside: 'end behind' };
  const { index, offset } = placeAt(lines, caret.focus);
  const [line, above] = [lines[index], lines[index - 1]];
  if (caret.anchor !== caret.focus || offset > 0 || !line) return undefined;
  const block = line.around.at(-1);
  if (isPoint(lines, index)) return leave(writing, withoutSign(lines, index));
  if (block && !above?.around.includes(block)) return leave(writing, outOfBlock(lines, index));
  // What explains a point goes outwards, but an empty line only where it has just lost its sign, or has a verse to join.
  const isEmptyOnItsWay =
    isLastOfPoint(lines, index) && (linesToJoin(writing) !== lines || (above && isVerse(above.kind)));
  const isOnItsWay = hasWords(line) ? !isVerse(line.kind) : isEmptyOnItsWay;
  const out = isItem(block) && isOnItsWay ? outOfPoint(lines, index) : undefined;
  if (out) return leave(writing, out);
  if (!above && isRule(line)) return erase(writing, caret.focus, caret.focus + 1);
  if (!above) return { ...writing, lines: lines.with(index, { ...line, kind: paragraph() }) };
  const isJoined = hasWords(above) && !isVerse(above.kind) && !isVerse(line.kind);
  const joined = isJoined && itemOf(above) ? linesToJoin(writing) : lines;
  return erase({ ...writing, lines: joined }, caret.focus - 1, caret.focus);
}

/** Enter: an empty line leaves its list or its quote, any other is cut in two. A quotation that is set in lines stays one. */
export function enter(before: Writing): Writing {
  const writing = inBegunLine(before);
  if (isBelowLine(before.beside)) return writing;
  const { lines, marks } = writing;
  const [from, to] = endsOf(writing);
  const { index, offset } = placeAt(lines, from);
  const line = lines[index];
  const isWithin = offset > 0 && to < from - offset + lengthOf(line ?? lineOf([]));
  if (line && isVerse(line.kind) && isWithin) return { ...breakLine(writing), inVerse: undefined };
  if (writing.isVersesLine && from === to && isBlank(line)) return { lines, caret: caretAt(to), marks };
  const isEmpty = from === to && line !== undefined && !hasWords(line);
  // Whoever has taken an empty point's sign away wants no other: they go on below the list.
  const isUnsigned = isEmpty && isExplaining(lines, index) && linesToJoin(writing) !== lines;
  const out = isUnsigned && isLastOfPoint(lines, index) ? outOfPoint(lines, index) : undefined;
  if (out) return enter(leave(writing, out));
  if (isEmpty && line.around.length > 0) return leaveBlock(writing, index);
  // The end of a line that has just been pasted is there already.
  if (writing.beside === 'end behind' || writing !== before)
    return { lines, caret: caretAt(to + 1), marks, beside: 'line behind' };
  if (from === to && line && wordsOf(line.runs) === '*' && line.around.length === 2 && isItem(line.around[1]))
    return enter(withStars(writing, index));
  const next = from === to ? belowItsVerses(writing) : undefined;
  if (next) return carry(writing, next.lines, next.at);
  // A rule has no words that could be cut: only the line below it is begun.
  const isAtRule = from === to && line !== undefined && isRule(line);
  const made = breakWords(writing, isAtRule ? textPiece() : LINE_END);
  // Behind a verse that explains a point, the next one begins at once.
  if (isAtVerseEnd(writing) && isExplaining(lines, index)) return enter(made);
  return from === to ? { ...made, moved: beganAbovePoints(writing, made.lines) } : made;
}

/**
 * A text with a new line below the verses of the one that the caret is at the end of: they stay with a point that has nothing else below
 * it, and with a line that was being written when they came. Undefined elsewhere.
 */
function belowItsVerses({ lines, caret, late }: Writing): { lines: Line[]; at: number } | undefined {
  const { index, offset } = placeAt(lines, caret.focus);
  const line = lines[index] as Line;
  const item = itemOf(line);
  let next = index + 1;
  const isItsVerse = ({ kind, around }: Line) =>
    isVerse(kind) && around.length === line.around.length && around.at(-1) === line.around.at(-1);
  while (lines[next] && isItsVerse(lines[next] as Line)) next++;
  const isWhole = isPoint(lines, index) && !lines[next]?.around.includes(item as Around);
  if (offset < lengthOf(line) || next === index + 1 || !(isWhole || late === index)) return undefined;
  if (!isWhole && isBlank(lines[next])) return { lines, at: startOf(lines, next) };
  const around = isWhole ? line.around.with(-1, { type: 'listItem' }) : line.around;
  const made = lines.toSpliced(next, 0, { ...lineOf([]), around });
  return { lines: made, at: startOf(made, next) };
}

/**
 * A point that has been begun between another and the points below that has them now. It is as if it had been the first of
 * them, and had been moved out.
 */
function beganAbovePoints(writing: Writing, made: Line[]): Move | undefined {
  const { lines, caret } = writing;
  const { index, offset } = placeAt(lines, caret.focus);
  const own = lines[index]?.around ?? [];
  const below = lines[index + 1]?.around ?? [];
  const list = below[own.length];
  if (offset === 0 || !isItem(own.at(-1)) || own.at(-1) !== below[own.length - 1] || !isList(list))
    return undefined;
  const first = { ...lineOf([]), around: [...own, list as Around, { type: 'listItem' }] };
  return moveOf({ ...writing, lines: lines.toSpliced(index + 1, 0, first) }, made, true, [
    index + 1,
    index + 1,
  ]);
}

/** Three stars part two thoughts. The first has begun a list, which has taken the second for the sign of its item. */
function withStars(writing: Writing, index: number): Writing {
  const lines = outOfBlock(writing.lines, index);
  return type({ lines, caret: caretAt(startOf(lines, index) + 1) }, ' * *');
}

function leaveBlock(writing: Writing, index: number): Writing {
  const out = outOfBlock(writing.lines, index);
  // Whoever leaves all lists ends them there. What stands below is to be as far in as before.
  const isEnd = isPoint(writing.lines, index) && !isPoint(out, index);
  const lines = isEnd ? outOfLists(linesToJoin(writing), index) : out;
  return { ...leave(writing, lines), moved: moveOf(writing, lines, true, [index, index]) };
}

/** What a list begins with where it is typed as on a typewriter, be it set in by blanks. Many outlines have capitals. */
const LIST_SIGN = /^([ \t]*)(?:([-*•])|(\d{1,3}|[a-z]{1,5})[.)])\s$/i;

/** What is somebody's initial where another follows. */
const INITIAL = /^\s*\p{Lu}\.\s$/u;

/**
 * The text in which a point stands where it has the number typed in it, or could go on with that. Whoever is further in means the point
 * around them; and verses that have taken the number were meant for the point above. Undefined where there is no such place.
 */
function whereNext(lines: Line[], index: number, number: string): Line[] | undefined {
  if (!isPoint(lines, index)) return undefined;
  for (const made of [moveItems(lines, index, index, true), withVersesAbove(lines, index)]) {
    const found = made && (isNext(made, index, number) ? made : whereNext(made, index, number));
    if (found) return found;
  }
  return undefined;
}

/**
 * The text in which a line of a list is the point that the number typed in it means: beside those around it, or else one level further in. A
 * line that explains a point may begin the next.
 */
function whereMeant(lines: Line[], index: number, number: string): Line[] | undefined {
  if (!isItem(lines[index]?.around.at(-1))) return undefined;
  if (isExplaining(lines, index)) {
    const made = outOfBlock(lines, index);
    return isNext(made, index, number) ? made : whereMeant(made, index, number);
  }
  const within = moveItems(lines, index, index, false);
  return whereNext(lines, index, number) ?? (within && isNext(within, index, number) ? within : undefined);
}

/** Whether a line of a list has the next sign of an outline whose writer counts by themselves, in lines that are in no list. */
function goesOnOutside(lines: Line[], index: number): boolean {
  const above = lines.slice(0, index).filter(({ around }) => around.length === 0);
  return goesOnWithSigns(
    wordsOf(lines[index]?.runs ?? []),
    above.map(({ runs }) => wordsOf(runs)),
  );
}

/** The text in which verses that are the points above another explain the last one with words. A list of readings has none. */
function withVersesAbove(lines: Line[], index: number): Line[] | undefined {
  const list = lines[index]?.around.at(-2);
  const last = lines.findLastIndex(({ kind }, at) => at < index && !isVerse(kind));
  if (!list || !isNumbered(list) || !lines[last]?.around.includes(list)) return undefined;
  let made = lines;
  for (let at = last + 1; at < index; at++) if (isPoint(made, at)) made = withoutSign(made, at);
  return made === lines ? undefined : made;
}

/** Whether a point among bullets could go on with a number, or one among numbers has it. */
function isNext(lines: Line[], index: number, number: string): boolean {
  const around = lines[index]?.around ?? [];
  if (isNumbered(around.at(-2)))
    return numberWithin(numberOf(lines, index), around.filter(isNumbered).length - 1) === number;
  const next = around.length === 2 ? nextNumber(blocksOf(lines.slice(0, index))) : 1;
  return next > 1 && next === Number(number);
}

/**
 * Makes a list of a line that has just begun as one, and takes the sign from an item that has its own, or gives it the other sort. So
 * has a whole text that stands behind a sign. What turns out to be somebody's initials stays. Undefined elsewhere.
 */
export function beginList(writing: Writing, textSign?: string): Writing | undefined {
  const before = withInitials(writing);
  if (before) return before;
  const meant = asFarInAsTyped(writing);
  const made = readSign(meant, textSign);
  const initial =
    made && INITIAL.test(wordsAt(writing)) ? { from: writing.lines, to: made.lines } : undefined;
  return made && { ...made, blanks: meant.blanks, initial };
}

/**
 * The text with a point as far in as the blanks before its typed sign say. The first ones tell how many the writer takes for a level: they mean
 * a point within the one above, or one beside those that stand there already. From then on all are counted from the margin.
 */
function asFarInAsTyped(writing: Writing): Writing {
  const { lines, caret, blanks } = writing;
  const { index, offset } = placeAt(lines, caret.focus);
  const { runs, around } = lines[index] as Line;
  const [sign, typed = ''] = LIST_SIGN.exec(wordsOf(runsBetween(runs, 0, offset))) ?? [];
  const [width, level] = [widthOf(typed), around.filter(isItem).length - 1];
  const each = blanks ?? (width > 1 ? width / Math.max(1, level) : 0);
  if (!sign || !each || !isPoint(lines, index)) return writing;
  const meant = Math.round(width / each);
  let made = lines;
  for (let steps = Math.min(1, meant - level); steps !== 0; steps -= Math.sign(steps))
    made = moveItems(made, index, index, steps < 0) ?? made;
  return { ...writing, lines: made, blanks: each };
}

/** The text in which a letter that has just been taken for a sign is somebody's initial: another has been typed behind it. */
function withInitials({ initial, ...writing }: Writing): Writing | undefined {
  const { lines, caret } = writing;
  const { index } = placeAt(lines, caret.focus);
  const { runs, ...line } = lines[index] as Line;
  const typed = lengthOf({ runs }) - 'W. '.length;
  if (!initial || !INITIAL.test(wordsOf(runsBetween(runs, typed)))) return undefined;
  const before = textBefore(lines.with(index, { ...line, runs: runsBetween(runs, 0, typed) }), initial);
  if (!before) return undefined;
  const end = startOf(before, index + 1) - 1;
  const made = put(before, end, end, textPiece(...runsBetween(runs, typed)));
  return { ...writing, lines: made.lines, caret: caretAt(made.end) };
}

function readSign(writing: Writing, textSign?: string): Writing | undefined {
  const { lines, caret } = writing;
  const { index, offset } = placeAt(lines, caret.focus);
  const line = lines[index];
  const [, blanks = '', bullet, sign] =
    LIST_SIGN.exec(wordsOf(runsBetween(line?.runs ?? [], 0, offset))) ?? [];
  // No list here has capital Roman numbers: a single one belongs to an outline of the writer's own, or is an initial.
  const number = /^[IVX]$/.test(sign ?? '') ? sign : sign?.toLowerCase();
  if (caret.anchor !== caret.focus || !line || !(bullet || number)) return undefined;
  const listType = bullet ? 'bulletList' : 'orderedList';
  const [list, item] = line.around.slice(-2);
  const isInPoint = isItem(item) && isExplaining(lines, index);
  const [ownNumber, within] = [numberOf(lines, index), line.around.filter(isNumbered).length - 1];
  const shown = numberWithin(ownNumber, within);
  const isItsOwn =
    isItem(item) && !isInPoint
      ? list?.type === listType && (!number || [`${ownNumber}`, shown].includes(number))
      : index === 0 && textSign !== undefined && (bullet !== undefined || textSign === `${number}.`);
  const isWhole = offset === lengthOf(line);
  // Where letters are shown, a number means the points around them, if it can.
  const isShown = isItsOwn && (number === shown || widthOf(blanks) > 1);
  const moved = number && !isShown && isWhole ? whereMeant(lines, index, number) : undefined;
  if (moved) return readSign({ ...writing, lines: moved });
  if (!isItsOwn && isWhole && isItem(item) && goesOnOutside(lines, index))
    return { ...writing, lines: outOfLists(lines, index) };
  const next = isInPoint
    ? isNumbered(list) && numberOf(lines, index) + 1
    : line.around.length <= 2 && nextNumber(blocksOf(lines.slice(0, index)));
  const goesOn = Number(number) > 1 && Number(number) === next;
  const isOtherSort = isItem(item) && !isInPoint && list?.type !== listType;
  // A text that stands behind a sign is one point, and no list: any other number is its words.
  const isFree = textSign ? isOtherSort : isPlain(isInPoint ? { ...line, around: [] } : line) || isOtherSort;
  const isOther = hasOtherNumber(lines, index, number) && !isInPoint && isWhole;
  // Some give each point a 1, and leave the counting to the list.
  const isCounted = isItsOwn || (isOther && number === '1');
  if (isOther && !isCounted) {
    const out = { ...writing, lines: outOfBlock(lines, index) };
    return readSign(out) ?? out;
  }
  const begins = isFree && (bullet || number === '1' || goesOn) && !isBelowOwnSign(lines, index);
  if (!isCounted && !begins) return undefined;
  const erased = erase({ ...writing, begun: undefined }, caret.focus - offset, caret.focus);
  // Before words, the sign may be put back; an empty line has left its list for a new one.
  const begun = lengthOf(line) > offset ? { ...erased, left: writing.left } : erased;
  return isCounted ? begun : toggleList(begun, listType, goesOn ? 'next' : 'first');
}

/** Whether somebody numbers a list's last point by themselves. Who notes down verse by verse means their own numbers. */
function hasOtherNumber(lines: Line[], index: number, typed = ''): boolean {
  const [list, item, ...inner] = lines[index]?.around ?? [];
  const isLast = list !== undefined && !lines[index + 1]?.around.includes(list);
  return /^\d/.test(typed) && isNumbered(list) && isItem(item) && inner.length === 0 && isLast;
}

/** Types what comes as a whole. Who dictates "new paragraph" gives the end of a line among the words. */
export const typeWhole = (writing: Writing, text: string) =>
  text.includes('\n') ? typeOn(writing, text.split('\n')) : type(writing, text);

/** Types lines that have been begun elsewhere, and may begin a list. */
export function typeOn(writing: Writing, lines: string[]): Writing {
  return lines.reduce((before, words, index) => {
    const [sign = ''] = /^\s*(?!\p{Lu}\.\s\p{Lu}\.\s)\S+\s/u.exec(words) ?? [];
    const line = index > 0 ? enter(before) : before;
    // Nothing begins no line behind a verse.
    if (!words) return line;
    const begun = type(line, sign);
    return type(beginList(begun) ?? begun, words.slice(sign.length));
  }, writing);
}
