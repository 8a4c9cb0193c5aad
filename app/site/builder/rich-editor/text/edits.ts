import { sameJson } from '../../../lib/store/json';
import { type Caret, caretAt } from '../../../lib/writing/caret';
import { findLineLeft, type LineLeft, lineLeftAt } from '../../../lib/writing/lines-left';
import {
  areLines,
  areSentences,
  erasesGap,
  fillsGap,
  finishes,
  gapBehind,
  gapOf,
  isBeforeSpace,
  isEndSign,
  isOpenLine,
  isSentenceEnded,
  needSpace,
  spacesFor,
  spareSpace,
} from '../../../lib/writing/spaces';
import { isVerse, numberWithin, paragraph } from '../../core/rich-text/tree';
import {
  intoPoint,
  linesToJoin,
  moveItems,
  outAmid,
  outOfBlock,
  outOfPoint,
  toggleList,
  touched,
  withoutEmptyPoint,
  withoutPoint,
  withoutSign,
} from './blocks';
import {
  type Around,
  blocksOf,
  goingOn,
  hasWords,
  isExplaining,
  isItem,
  isList,
  isNumbered,
  isPlain,
  isQuoted,
  isRule,
  itemOf,
  type Line,
  lengthOf,
  lengthOfAll,
  letterAt,
  nextNumber,
  placeAt,
  runsBetween,
  startOf,
  textIn,
  wordsBeside,
  wordsOf,
} from './lines';
import { marksToType, spaceBeside, withLooks, withLooksOf } from './marks';
import { copyOut, isFree, isPoint, isToEnd, lineOf, type Piece, put, textPiece } from './piece';
import { asNumbers, joinLists, joinRow, numberOf, pointFor, withHeir } from './rows';
import { withoutSign as withoutTypedSign } from './typed-lists';
import {
  endsOf,
  intoVerse,
  isAtVerseEnd,
  isBehindVerse,
  isChangingVerse,
  type Move,
  type Writing,
  wordsAt,
} from './writing';

/**
 * What is cut, copied or dragged: lines all of whose words are selected take their last end along, and a space that nobody sees
 * before it.
 */
export function endsToMove(writing: Writing): [from: number, to: number] {
  const { lines } = writing;
  const [from, to] = endsOf(writing);
  const end = placeAt(lines, to);
  const [, behind] = wordsBeside(lines, from, to);
  const areWhole = from < to && placeAt(lines, from).offset === 0 && end.offset > 0 && /^ *$/.test(behind);
  return areWhole ? [from, Math.min(to + behind.length + 1, lengthOfAll(lines))] : [from, to];
}

/** Of a single line only the words are seen to be selected. So its new place decides whether it is a line or words. */
export function copyToMove(writing: Writing): Piece {
  const [from, to] = endsToMove(writing);
  const piece = copyOut(writing.lines, from, to);
  const [line, ...others] = piece.lines;
  if (to === endsOf(writing)[1] || !areLines(piece.was)) return piece;
  return { ...piece, was: others.length > 1 || !line || isQuoted(line) ? 'open lines' : 'one line' };
}

/** What is copied, or was chosen as a word, is no line, though it may be all that its line says. */
export function copyWords(writing: Writing): Piece {
  const piece = copyToMove(writing);
  return piece.was === 'one line' ? { ...textPiece(...(piece.lines[0]?.runs ?? [])), was: 'words' } : piece;
}

/**
 * Where Home or End leads from whole lines, which are selected up to the next one, and from the line that begins behind a verse.
 * Undefined elsewhere.
 */
export function edgeOfLines(writing: Writing, isEnd: boolean): number | undefined {
  const { lines, caret } = writing;
  const { anchor, focus } = caret;
  if (isBehindVerse(writing)) return focus;
  if (anchor >= focus || placeAt(lines, focus).offset > 0) return undefined;
  return isEnd ? focus - 1 : startOf(lines, placeAt(lines, focus - 1).index);
}

/** The whole lines of what a triple click has selected: the browser ends it at a break within them. */
export function wholeLines(writing: Writing): Caret {
  const { lines } = writing;
  const [first, last] = touched(writing);
  return { anchor: startOf(lines, first), focus: Math.min(startOf(lines, last + 1), lengthOfAll(lines)) };
}

/** What a command has made of a text. Who has only changed the words of a verse is at work within that, and goes on there. */
function withinVerse({ lines, caret, inVerse }: Writing, made: Writing): Writing {
  const focus = Math.min(caret.anchor, caret.focus);
  const { index } = placeAt(lines, focus);
  const own = placeAt(made.lines, made.caret.focus).index;
  const areVerses = [lines[index], made.lines[own]].every((line) => line && isVerse(line.kind));
  const isWithin = areVerses && own === index && made.lines.length === lines.length;
  return isWithin ? { ...made, inVerse: inVerse ?? wordsAt({ lines, caret: caretAt(focus) }) } : made;
}

/** Words that have been put in, or typed, where a space parts them from those behind. That is the one that is typed next. */
const beforeSpace = (made: Writing): Writing =>
  letterAt(made.lines, made.caret.focus) === ' ' ? { ...made, beside: 'space behind' } : made;

/** Moves the marks along to where a command has put the caret. */
function carry(writing: Writing, lines: Line[], position: number): Writing {
  const next = { lines, caret: caretAt(position) };
  const { index, offset } = placeAt(lines, position);
  const line = lines[index];
  const isBare = !line || runsBetween(line.runs, offset - 1, offset + 1).every(({ text }) => !text);
  if (writing.marks || !isBare) return { ...next, marks: writing.marks };
  // A highlight doesn't go on into the next line, where nothing could end it.
  const looks = marksToType(writing).filter(({ type }) => type !== 'highlight' && type !== 'code');
  return looks.length > 0 ? { ...next, looks } : next;
}

/**
 * What a piece replaces. Whole lines are selected with their ends, but words for them don't go on into the next line. Whoever
 * replaces everything begins anew.
 */
function replacedBy(writing: Writing, { lines, isOpen, was }: Piece): [from: number, to: number] {
  const [from, to] = endsOf(writing);
  const isLineStart = (position: number) => placeAt(writing.lines, position).offset === 0;
  const last = lines.at(-1);
  const areWords = was === 'one line' || (isOpen.end && last !== undefined && hasWords(last));
  const isAll = from === 0 && to === lengthOfAll(writing.lines);
  const areLines = from < to && !isAll && isLineStart(from) && isLineStart(to);
  return areWords && areLines ? [from, to - 1] : [from, to];
}

/**
 * Cuts what is selected. Where nobody has selected the last line's end, or sub-points stay behind, an empty line does, for whoever goes
 * on there, until the others come in elsewhere.
 */
export function cut(writing: Writing): Writing {
  const { lines: before } = writing;
  const [[from, to], [, end]] = [endsToMove(writing), endsOf(writing)];
  const areWhole = to === end && !isToEnd(before, from, to);
  const lines = areWhole ? withoutPoint(before, from, to) : before;
  const last = areWhole ? to : startOf(before, placeAt(before, end).index + 1) - 1;
  const made = eraseWords({ ...writing, lines }, from, last);
  const gone = { before, words: textIn(copyOut(before, from, end).lines).trim(), end };
  if (areWhole && !areLeft(lines, from, to)) return { ...made, cut: gone };
  const left = lineLeftAt(wordsIn(made.lines), placeAt(made.lines, from).index);
  return { ...made, cut: { ...gone, left } };
}

/** What each line says. */
const wordsIn = (lines: Line[]) => lines.map((line) => (isRule(line) ? '─' : wordsOf(line.runs)));

/** The text without the empty line that a cut has left, unless somebody has gone on to write there, or is there. */
export function withoutLineLeft(writing: Writing, left: LineLeft, isElsewhere = false): Writing {
  const { lines, caret } = writing;
  const index = findLineLeft(wordsIn(lines), left);
  if (index < 0 || (!isElsewhere && placeAt(lines, caret.focus).index === index)) return writing;
  if (lines.length === 1) return { ...writing, lines: [lineOf([])] };
  const from = startOf(lines, index);
  // It goes as it would have gone with its words.
  const filled = put(lines, from, from, textPiece({ type: 'text', text: '-' })).lines;
  const rest = takeOut({ ...writing, lines: filled }, from, Math.min(from + 2, lengthOfAll(filled))).lines;
  const gone = lengthOfAll(lines) - lengthOfAll(rest);
  const moved = (position: number) => (position > from ? position - gone : position);
  return { ...writing, lines: rest, caret: { anchor: moved(caret.anchor), focus: moved(caret.focus) } };
}

/**
 * Pastes. What has just been cut here comes back as it was: the lines below an item may have gone to another meanwhile, and so
 * have the halves of a verse.
 */
export function paste(writing: Writing, piece: Piece): Writing {
  const { cut } = writing;
  const made = insert(writing, piece);
  if (cut && textIn(made.lines) === textIn(cut.before)) return { ...made, lines: cut.before };
  const isBack = cut && textIn(piece.lines).trim() === cut.words;
  return isBack ? { lines: cut.before, caret: caretAt(cut.end) } : made;
}

/** The text with a line for whoever goes on above a rule, where the lines are gone. */
function aboveRule({ isAboveRule, ...writing }: Writing): Writing {
  const { lines, caret } = writing;
  const { index } = placeAt(lines, caret.focus);
  const rule = lines[index];
  if (!isAboveRule || !rule || !isRule(rule)) return writing;
  return { ...writing, lines: lines.toSpliced(index, 0, { ...rule, kind: paragraph() }) };
}

/** A text in which what is selected can give way to words. A rule by itself does so as an empty line would. */
function toReplace(before: Writing): Writing {
  const writing = aboveRule(before);
  const { lines } = writing;
  const [from, to] = endsOf(writing);
  const { index } = placeAt(lines, from);
  const line = lines[index];
  if (to !== from + 1 || !line || !isRule(line)) return writing;
  return { ...writing, lines: lines.with(index, { ...line, kind: paragraph() }) };
}

/** Puts a piece in the place of the selection. */
export function insert(before: Writing, piece: Piece): Writing {
  const writing = behindList(toReplace(before), piece);
  const { lines, start, end, isBesideVerse } = place(writing, {
    ...piece,
    isInVerse: isChangingVerse(writing),
  });
  if (isBesideVerse) return { lines, caret: caretAt(end) };
  const isEndSpared = isOpenLine(piece.was) && end > 0 && placeAt(lines, end).offset === 0;
  const ownEnd = isEndSpared ? end - 1 : end;
  const carried = carry(writing, lines, piece.textEnd === undefined ? ownEnd : start + piece.textEnd);
  const made = piece.isOpen.start ? withinVerse(writing, carried) : carried;
  if (!piece.was) return made;
  const words = piece.was === 'words' ? textIn(piece.lines) : '';
  return { ...made, beside: gapBehind(words, wordsBeside(lines, made.caret.focus)[1]) };
}

/** Whether a piece begins with a point that stood below others. */
const isFurtherIn = ({ lines: [first] }: Piece) => !!first?.within && isList(first.around[0]);

/** A piece, and the text that it comes into, as they are to be for an outline at that place. */
function fittedTo(lines: Line[], [from, to]: [number, number], piece: Piece): [Line[], Piece] {
  const { index, offset } = placeAt(lines, from);
  const above = offset > 0 || !hasWords(lines[index] as Line) ? index : index - 1;
  const [first] = piece.lines;
  const list = first?.around[0];
  if (isFree(first)) return [withoutEmptyPoint(lines, index), piece];
  if (!list || !isList(list)) {
    const isForPoint = isPoint(lines, index) && offset === 0 && to === from + lengthOf(lines[index] as Line);
    return [lines, isForPoint ? { ...piece, lines: piece.lines.map(withoutTypedSign) } : piece];
  }
  if (isFurtherIn(piece)) {
    const point = pointFor(lines, above, list, first.within ?? 0);
    const points = point && isNumbered(list) ? joinLists(piece.lines, list, goingOn()) : piece.lines;
    return [lines, { ...piece, lines: points, point }];
  }
  return [lines, piece.goesOn ? { ...piece, lines: asNumbers(piece.lines, lines, above) } : piece];
}

/**
 * A text for points that have others below them, and have stood further out than an empty one with which a list ends: that was only begun to
 * have a line for them, and they come behind its list.
 */
function behindList(writing: Writing, { lines: [first, ...others] }: Piece): Writing {
  const { lines, caret } = writing;
  const { index } = placeAt(lines, caret.focus);
  const { around, runs } = lines[index] as Line;
  const list = around.findLast(isList) as Around;
  const [above, below] = [index - 1, index + 1].map((at) => lines[at]?.around.includes(list));
  const isEnd = caret.anchor === caret.focus && runs.length === 0 && isPoint(lines, index) && above && !below;
  const areOuter = isList(first?.around[0]) && (first?.within ?? 0) + 1 < around.filter(isItem).length;
  const haveOthers = others.some((line) => line.around.filter(isList).length > 1);
  if (!isEnd || !areOuter || !haveOthers) return writing;
  return { ...writing, lines: lines.toSpliced(index, 1), caret: caretAt(caret.focus - 1) };
}

/** Puts a piece in, and tells where it begins and ends. */
function place(
  writing: Writing,
  taken: Piece,
): { lines: Line[]; start: number; end: number; isBesideVerse?: boolean } {
  let [from, to] = replacedBy(writing, taken);
  const { index, offset } = placeAt(writing.lines, from);
  const [lines, piece] = fittedTo(writing.lines, [from, to], taken);
  const line = lines[index];
  // A verse is never cut in two by what stands by itself.
  if (from === to && offset > 0 && !piece.isOpen.start && line && isVerse(line.kind))
    from = to = startOf(lines, index) + lengthOf(line);
  if (from === to && piece.was === 'words' && isBeforeSpace(...between(lines, from, piece)))
    from = to = from - 1;
  const fitted = withEnds(writing, from, to, piece);
  const isLineAmidWords = areLines(fitted.was) && offset > 0;
  // Words beside a verse begin a line of their own, and so do several lines for whoever is at work within it.
  const areWithin = piece.isInVerse && piece.lines.length === 1;
  const isBesideVerse =
    from === to && !!line && isVerse(line.kind) && !areWithin && [0, lengthOf(line)].includes(offset);
  const areParted = (fitted.was === 'words' || isLineAmidWords) && !isBesideVerse;
  const [before, after] = areParted ? spacesAround(lines, from, to, fitted) : [0, 0];
  // What follows begins a line of its own, and not with the space that has parted two sentences.
  const isCutOff = isLineAmidWords || (offset > 0 && !fitted.isOpen.end);
  if (isCutOff && letterAt(lines, to) === ' ') to += 1;
  const spaced = withSpaces(fitted, before, after);
  const made = put(lines, from, to, spaced);
  const end = made.end - Math.max(0, after);
  const start = made.end - lengthOfAll(spaced.lines) + Math.max(0, before);
  const own = placeAt(made.lines, end).index;
  const lists = new Set(spaced.lines.flatMap(({ around }) => around.slice(0, 1).filter(isNumbered)));
  const isOnlyAmid = isFurtherIn(piece) || (!piece.goesOn && !line?.around.some(isNumbered));
  const counted = [...lists].reduce((all, list) => joinRow(all, list, isOnlyAmid, end), made.lines);
  // A verse that is moved behind a point leaves no empty one below it. What one types there begins a line anyway.
  if (areLines(piece.was) && isBlankBelowVerse(counted, own))
    return { lines: counted.toSpliced(own, 1), start, end: end - 1, isBesideVerse: true };
  return { lines: counted, start, end };
}

/** Whether a line is empty, with a verse above it. The text's last one is for whoever goes on there. */
function isBlankBelowVerse(lines: Line[], index: number): boolean {
  const [above, line] = [lines[index - 1], lines[index]];
  const isLast = index === lines.length - 1 && !(line && itemOf(line));
  return !!above && !!line && !isLast && isVerse(above.kind) && !hasWords(line);
}

/** A piece with the line ends that it needs at a place. */
function withEnds({ lines, cut }: Writing, from: number, to: number, piece: Piece): Piece {
  const { was, isOpen } = piece;
  if (!areLines(was)) return piece;
  const [start, end] = [placeAt(lines, from), placeAt(lines, to)];
  const isLineEnd = end.offset === lengthOf(lines[end.index] as Line);
  const own = piece.lines.slice(0, -1);
  const [first, last] = [own[0], own.at(-1)] as [Line, Line];
  const [begun, rest] = wordsBeside(lines, from, to);
  const place = lines[start.index] as Line;
  const words = wordsOf(first.runs);
  const isParted = begun.trim() !== '' && (was !== 'one line' || needSpace(begun, words));
  const isWhole = place.kind.type === 'heading' || piece.isInPoint || isPoint(lines, start.index);
  const isFinished = finishes(begun, words, isWhole) || !isAmongPoints(lines, start.index, piece);
  const isAmidWords = start.offset > 0 && !(isLineEnd && isParted && !isFinished);
  // An empty point or heading waits for words, and so do lines whose words are selected.
  const isAwaited = from < to || (!hasWords(place) && isPlain(first));
  // A quotation is woven into a sentence by its words.
  const isWoven = own.length === 1 && isQuoted(first) && !isSentenceEnded(begun) && rest.trim() !== '';
  if (isWoven || (was === 'one line' && (isAmidWords || isAwaited)))
    return { ...textPiece(...first.runs), was: 'words' };
  // An empty line is there to be filled, unless it stood below what has just been cut.
  const isFilled = start.offset > 0 || from < to || !cut || lines.length + own.length > cut.before.length;
  const starts = { ...isOpen, start: isOpen.start && !isParted };
  if (!isLineEnd || !isFilled) return piece;
  if (isVerse(last.kind)) return { ...piece, isOpen: starts };
  return { lines: own, isOpen: { ...starts, end: true }, point: piece.point };
}

/** Whether a piece is to be a point behind a line, if it was one. Below a paragraph it would only begin a list. */
function isAmongPoints(lines: Line[], index: number, piece: Piece): boolean {
  const [line, next] = [lines[index], lines[index + 1]].map((one) => one?.around.some(isList));
  return !isList(piece.lines[0]?.around[0]) || line === true || (next === true && !isFurtherIn(piece));
}

/** What stands before a place, a piece that comes there, and what stands behind. */
function between(lines: Line[], from: number, piece: Piece, to = from): [string, string, string] {
  const [before, behind] = wordsBeside(lines, from, to);
  return [before, textIn(piece.lines), behind];
}

function spacesAround(lines: Line[], from: number, to: number, piece: Piece): [number, number] {
  const [before, after] = spacesFor(...between(lines, from, piece, to));
  return [piece.isOpen.start ? before : 0, piece.isOpen.end ? after : 0];
}

/** Words with a space more or less at their ends. */
function withSpaces(piece: Piece, before: number, after: number): Piece {
  const space = { type: 'text', text: ' ' };
  const lines = piece.lines.map((line, index, { length }) => {
    const [atStart, atEnd] = [index === 0 ? before : 0, index === length - 1 ? after : 0];
    if (atStart === 0 && atEnd === 0) return line;
    const words = runsBetween(line.runs, atStart < 0 ? 1 : 0, lengthOf(line) - (atEnd < 0 ? 1 : 0));
    return { ...line, runs: [...(atStart > 0 ? [space] : []), ...words, ...(atEnd > 0 ? [space] : [])] };
  });
  return { ...piece, lines };
}

/**
 * Takes out what is cut, or dragged elsewhere: words with the space that would be left over, and the text's last lines with
 * the end of the one above them.
 */
export function takeOut(writing: Writing, from: number, to: number): Writing {
  const { lines } = writing;
  const above = lines[placeAt(lines, from).index - 1];
  if (above && hasWords(above) && isToEnd(lines, from, to)) return erase(writing, from - 1, to);
  return eraseWords({ ...writing, lines: withoutPoint(lines, from, to) }, from, to, true);
}

/** Takes out words with the space that would be left over. Whoever types others there gets it back. */
export function eraseWords(writing: Writing, from: number, to: number, isMoved = false): Writing {
  const { lines } = writing;
  const { lines: taken, was } = copyOut(lines, from, to);
  const words = was === 'words' ? wordsOf(taken.flatMap(({ runs }) => runs)) : '';
  const [before, behind] = wordsBeside(lines, from, to);
  const found = spareSpace(before, words, behind);
  // What a line begins with parts no words.
  const spare = found < 0 && !before.trim() ? 0 : found;
  const erased = erase(writing, spare < 0 ? from - 1 : from, spare > 0 ? to + 1 : to, isMoved);
  const made = spare < 0 ? withLooksOf(lines, from, to, erased) : erased;
  return spare === 0 ? made : { ...made, beside: gapOf(spare) };
}

const SPACE = textPiece({ type: 'text', text: ' ' });

/** Types into a gap, which gets its space back, on the side of the new words where it belongs. */
function fillGap({ beside, ...writing }: Writing, text: string): Writing {
  const at = writing.caret.focus;
  const [looks, isBefore] = [marksToType(writing), beside === 'gap before'];
  const space = (letter: number) => spaceBeside(writing.lines, letter, looks);
  // The space that stands there already has parted other words.
  const own = !isBefore && letterAt(writing.lines, at - 1) === ' ' ? [space(at - 2)] : [];
  const piece = { ...textPiece(...own, space(isBefore ? at - 1 : at)), isInVerse: isChangingVerse(writing) };
  const { lines, end } = put(writing.lines, at - own.length, at, piece);
  // Beside a verse a line is begun, which parts one's words from it without a space.
  if (lines.length > writing.lines.length) return type(writing, text);
  const filled = beforeSpace({ ...writing, lines, caret: caretAt(isBefore ? end : at) });
  return text === ' ' ? filled : type(filled, text);
}

/** Puts a dropped piece in at a position, and selects it. What was dragged within the text leaves its old place. */
export function drop(
  writing: Writing,
  dropped: Piece,
  at: number,
  dragged?: { from: number; to: number },
): Writing | undefined {
  if (dragged && at >= dragged.from && at <= dragged.to) return undefined;
  const rest = dragged ? takeOut(writing, dragged.from, dragged.to) : writing;
  const gone = lengthOfAll(writing.lines) - lengthOfAll(rest.lines);
  const caret = caretAt(dragged && at > dragged.to ? at - gone : at);
  const made = place(behindList({ lines: rest.lines, caret }, dropped), dropped);
  // What is dropped beside its old place, such as right below its own rule, would only be torn from the rest of its lines.
  const isTorn = dropped.lines.length > 1 && made.lines.length > writing.lines.length;
  if (dragged && isTorn && saidIn(made.lines) === saidIn(writing.lines)) return undefined;
  return { lines: made.lines, caret: { anchor: made.start, focus: made.end } };
}

/** What a text says, wherever its lines end. */
const saidIn = (lines: Line[]) =>
  lines.map((line) => (isRule(line) ? '\n' : wordsOf(line.runs).replace(/\s/g, ''))).join('');

/** Where Control and an arrow lead: to the beginning of the line, or of the one before or behind it. */
export function lineBeside({ lines, caret }: Writing, isBelow: boolean): number {
  const { index, offset } = placeAt(lines, caret.focus);
  if (isBelow) return index < lines.length - 1 ? startOf(lines, index + 1) : lengthOfAll(lines);
  return startOf(lines, offset > 0 ? index : Math.max(0, index - 1));
}

/** Whether what is typed at a verse's last letter closes it, as nobody begins a line: a full stop, or the other quotation mark. */
function endsVerse(writing: Writing, text: string): boolean {
  const isQuoteOpen = text === '"' && wordsAt(writing).split(text).length % 2 === 0;
  return isAtVerseEnd(writing) && !isBehindVerse(writing) && (isQuoteOpen || [...text].every(isEndSign));
}

export function type(before: Writing, text: string): Writing {
  const writing = toReplace(before);
  const { beside } = writing;
  const [from, to] = endsOf(writing);
  const isBeforeSpace = beside === 'space behind' && from === to;
  if (isBeforeSpace && text === ' ')
    return withLooks({ ...writing, caret: caretAt(to + 1), beside: 'gap behind' }, marksToType(writing));
  if (beside && fillsGap(beside, text)) return fillGap(writing, text);
  const marks = marksToType(writing);
  const isChanging = isChangingVerse(writing);
  const isInVerse = isChanging || endsVerse(writing, text);
  const piece = { ...textPiece({ type: 'text', text, ...(marks.length > 0 && { marks }) }), isInVerse };
  const made = put(writing.lines, ...replacedBy(writing, piece), piece);
  const next = { lines: made.lines, caret: caretAt(made.end) };
  const typed = isInVerse && !isChanging ? { ...next, inVerse: wordsAt(next) } : withinVerse(writing, next);
  const begun = withLooks(typed, marks);
  const areWords = isBeforeSpace || (from < to && copyOut(writing.lines, from, to).was === 'words');
  if (made.lines.length <= writing.lines.length) return areWords ? beforeSpace(begun) : begun;
  // Beside a verse a line has been begun, which parts one's words from it without a space.
  const own = withoutBlankAfter(text === ' ' ? erase(begun, made.end - 1, made.end) : begun);
  const { lines, caret } = writing;
  return own.lines.length > lines.length ? { ...own, begun: { lines, caret } } : own;
}

export const isBlank = (line?: Line) => line !== undefined && isPlain(line) && !hasWords(line);

/** Spares an empty paragraph after the one that has just been begun: the writer's own was there already. */
export function withoutBlankAfter(writing: Writing): Writing {
  const { lines } = writing;
  const { index } = placeAt(lines, writing.caret.focus);
  const isSpare = isBlank(lines[index + 1]) && !lines[index]?.around.some(isItem);
  return isSpare ? { ...writing, lines: lines.toSpliced(index + 1, 1) } : writing;
}

export const breakLine = (writing: Writing) => insert(writing, textPiece({ type: 'hardBreak' }));

/**
 * Whether what stands below a point would take its place, where that is taken out as a whole: an explanation, or points further
 * in that no other one above can have. They stay below an empty line, for whoever goes on there; but none is for points whose own has been
 * moved elsewhere.
 */
function areLeft(lines: Line[], from: number, to: number, isMoved = false): boolean {
  const [start, end] = [placeAt(lines, from), placeAt(lines, to)];
  const [above, last, next] = [start.index - 1, end.index - 1, end.index].map(
    (index) => lines[index]?.around ?? [],
  ) as [Around[], Around[], Around[]];
  const areWhole = start.offset === 0 && end.offset === 0 && start.index < end.index;
  const [first, rest] = [lines[start.index], lines[end.index]] as [Line, Line];
  const depth = next.findIndex((node) => isItem(node) && last.includes(node) && !above.includes(node));
  // A point without a line of its own has lost none.
  const isHollow = first.around.includes(next[depth] as Around) && isList(first.around[depth + 1]);
  // An empty line behind them is there for whoever goes on.
  const isThere = !hasWords(rest) && !isRule(rest);
  if (!areWhole || depth < 0 || isHollow || !hasWords(first) || isThere) return false;
  return !isList(next[depth + 1]) || (!isMoved && above[depth - 1] !== next[depth - 1]);
}

/** Marks that are switched wait for what comes next. Whoever goes back into a word means that one's. */
function goBackTo(position: number, { marks, ...writing }: Writing): Writing {
  const [before] = wordsBeside(writing.lines, writing.caret.focus);
  const length = writing.caret.focus - position;
  return length > 0 && /\S/.test(before.slice(-length)) ? writing : { ...writing, marks };
}

/** Whether two sentences touch where lines have been joined. In code nothing is added. */
const areGlued = ({ lines, end }: ReturnType<typeof put>) =>
  lines[placeAt(lines, end).index]?.kind.type !== 'codeBlock' && areSentences(...wordsBeside(lines, end));

/** Takes out what stands between two positions. */
export function erase(writing: Writing, from: number, to: number, isMoved = false): Writing {
  const { beside, caret } = writing;
  const isBackward = to === caret.focus;
  const isBeforeSpace = beside === 'space behind' && isBackward && caret.anchor === caret.focus;
  if (isBeforeSpace && from < to && copyOut(writing.lines, from, to).was === 'words')
    return eraseWords({ ...writing, beside: undefined }, from, to);
  const within = isBackward && from < to ? intoVerse(writing) : undefined;
  if (within) return within;
  if (to === from + 1 && erasesGap(beside, isBackward, letterAt(writing.lines, from)))
    return beforeSpace({
      lines: writing.lines,
      caret: caretAt(beside === 'gap behind' ? from : caret.focus),
      inVerse: writing.inVerse,
    });
  const lines = withHeir(writing.lines, from, to);
  const joined = put(lines, from, areLeft(lines, from, to, isMoved) ? to - 1 : to, textPiece());
  // A verse and one's own words don't join.
  if (lengthOfAll(joined.lines) === lengthOfAll(writing.lines)) return besideVerse(writing, from, to);
  const areParted = joined.lines.length < lines.length && areGlued(joined);
  const made = areParted ? { ...put(joined.lines, joined.end, joined.end, SPACE), end: joined.end } : joined;
  // Whoever selects everything, and deletes it, begins anew.
  if (from === 0 && to > 1 && lengthOfAll(made.lines) === 0) return { lines: made.lines, caret: caretAt(0) };
  const carried = carry(goBackTo(from, writing), made.lines, made.end);
  const looking = withinVerse(writing, withLooksOf(writing.lines, from, to, carried));
  const left = isBehindVerse(writing) ? looking : (intoVerse(looking) ?? looking);
  const erased = isBeforeSpace || areParted ? beforeSpace(left) : left;
  const line = made.lines[placeAt(made.lines, made.end).index];
  return line && isRule(line) ? { ...erased, isAboveRule: true } : withoutBegun(writing, erased);
}

/** A text as it was before a line was begun beside a verse, where nothing else has changed and that is empty again. */
function withoutBegun({ begun }: Writing, erased: Writing): Writing {
  const { lines, caret } = erased;
  const { index } = placeAt(lines, caret.focus);
  const isBack =
    begun?.lines.length === lines.length - 1 &&
    !hasWords(lines[index] as Line) &&
    sameJson(blocksOf(lines.toSpliced(index, 1)), blocksOf(begun.lines));
  return isBack ? { ...begun, begun: undefined } : erased;
}

/** Where a key would join a verse and one's own words, it only leads out of the verse, and never into one. */
function besideVerse(writing: Writing, from: number, to: number): Writing {
  const { lines, caret } = writing;
  const next = caret.focus === from ? to : from;
  const [own, index] = [placeAt(lines, caret.focus).index, placeAt(lines, next).index];
  const isLeading = caret.anchor === caret.focus && own !== index && !isVerse((lines[index] as Line).kind);
  return isLeading ? { lines, caret: caretAt(next) } : writing;
}

/** Backspace at a line's beginning: first it loses its sign, or leaves the quote that it begins. Undefined anywhere else. */
export function eraseBeginning(before: Writing): Writing | undefined {
  const writing = aboveRule(before);
  const { lines, caret } = writing;
  const { index, offset } = placeAt(lines, caret.focus);
  const [line, above] = [lines[index], lines[index - 1]];
  if (caret.anchor !== caret.focus || offset > 0 || !line) return undefined;
  const block = line.around.at(-1);
  if (isPoint(lines, index)) return leave(writing, withoutSign(lines, index));
  if (block && !above?.around.includes(block)) return leave(writing, outOfBlock(lines, index));
  // A line that has just lost its sign goes on outwards, and so does an empty one that has only a verse to join.
  const isOnItsWay = linesToJoin(writing) !== lines || (!hasWords(line) && above && isVerse(above.kind));
  const out = isItem(block) && isOnItsWay ? outOfPoint(lines, index) : undefined;
  if (out) return leave(writing, out);
  if (!above) return { ...writing, lines: lines.with(index, { ...line, kind: paragraph() }) };
  const isJoined = hasWords(above) && !isVerse(above.kind) && !isVerse(line.kind);
  const joined = isJoined && itemOf(above) ? linesToJoin(writing) : lines;
  return erase({ ...writing, lines: joined }, caret.focus - 1, caret.focus);
}

/** Enter: an empty line leaves its list or its quote, any other is cut in two. */
export function enter(writing: Writing): Writing {
  const { lines } = writing;
  const [from, to] = endsOf(writing);
  const { index } = placeAt(lines, from);
  const line = lines[index];
  if (from === to && line && !hasWords(line) && line.around.length > 0) return leaveBlock(writing, index);
  if (from === to && line && wordsOf(line.runs) === '*' && line.around.length === 2 && isItem(line.around[1]))
    return enter(withStars(writing, index));
  const next = from === to ? belowItsVerses(writing) : undefined;
  if (next) return carry(writing, next.lines, next.at);
  // The space behind words that have just been pasted doesn't begin the next line.
  const caret = writing.beside === 'space behind' ? { anchor: from, focus: to + 1 } : writing.caret;
  const made = insert(
    { ...writing, caret },
    { lines: [lineOf([]), lineOf([])], isOpen: { start: true, end: true } },
  );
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
  // Whoever leaves all lists at once explains the point above. What stands below it is to be as far in as before.
  const lines = (!isPoint(out, index) && outAmid(linesToJoin(writing), index)) || out;
  return { ...leave(writing, lines), moved: moveOf(writing, lines, true, [index, index]) };
}

/** A text whose caret's line has left something that was around it, and may be on its way to the line above. */
const leave = (writing: Writing, lines: Line[]): Writing => ({
  ...writing,
  lines,
  left: { from: linesToJoin(writing), to: lines },
});

/** A text's lists and headings, without any words. */
const outlineOf = (lines: Line[]) => blocksOf(lines.map((line) => ({ ...line, runs: [] })));

/** The last move of points, if the outline is still as it has left it. */
const lastMove = ({ lines, moved }: Writing) =>
  moved && sameJson(moved.to, outlineOf(lines)) ? moved : undefined;

const moveOf = (writing: Writing, made: Line[], isOutwards: boolean, lines: Move['touched']): Move => ({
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
export function tab(writing: Writing, isOutwards: boolean): Writing {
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

/** What a list begins with where it is typed as on a typewriter. */
const LIST_SIGN = /^(?:([-*•])|(\d{1,3}|[a-z]{1,5})[.)])\s$/;

/**
 * Makes a list of a line that has just begun as one, and takes the sign from an item that has its own, or gives it the other sort. So
 * has a whole text that stands behind a `sign`. Undefined elsewhere.
 */
export function beginList(writing: Writing, sign?: string): Writing | undefined {
  const { lines, caret } = writing;
  const { index, offset } = placeAt(lines, caret.focus);
  const line = lines[index];
  const [, bullet, number] = LIST_SIGN.exec(wordsOf(runsBetween(line?.runs ?? [], 0, offset))) ?? [];
  if (caret.anchor !== caret.focus || !line || !(bullet || number)) return undefined;
  const listType = bullet ? 'bulletList' : 'orderedList';
  const [list, item] = line.around.slice(-2);
  const isInPoint = isItem(item) && isExplaining(lines, index);
  const [ownNumber, within] = [numberOf(lines, index), line.around.filter(isNumbered).length - 1];
  const isItsOwn =
    isItem(item) && !isInPoint
      ? list?.type === listType &&
        (!number || [`${ownNumber}`, numberWithin(ownNumber, within)].includes(number))
      : index === 0 && sign === (bullet ? '•' : `${number}.`);
  const next = isInPoint
    ? isNumbered(list) && numberOf(lines, index) + 1
    : nextNumber(blocksOf(lines.slice(0, index)));
  const goesOn = Number(number) > 1 && Number(number) === next;
  const isOtherSort = isItem(item) && !isInPoint && list?.type !== listType;
  const isFree = isPlain(isInPoint ? { ...line, around: [] } : line) || isOtherSort;
  if (!isItsOwn && !(isFree && (bullet || number === '1' || goesOn))) return undefined;
  const erased = erase({ ...writing, begun: undefined }, caret.focus - offset, caret.focus);
  // Before words, the sign may be put back; an empty line has left its list for a new one.
  const begun = lengthOf(line) > offset ? { ...erased, left: writing.left } : erased;
  return isItsOwn ? begun : toggleList(begun, listType, goesOn ? 'next' : 'first');
}

/** Types what comes as a whole. Who dictates "new paragraph" gives the end of a line among the words. */
export const typeWhole = (writing: Writing, text: string) =>
  text.includes('\n') ? typeOn(writing, text.split('\n')) : type(writing, text);

/** Types lines that have been begun elsewhere, and may begin a list. */
export function typeOn(writing: Writing, lines: string[]): Writing {
  return lines.reduce((before, words, index) => {
    const [sign = ''] = /^\S+\s/.exec(words) ?? [];
    const line = index > 0 ? enter(before) : before;
    // Nothing begins no line behind a verse.
    if (!words) return line;
    const begun = type(line, sign);
    return type(beginList(begun) ?? begun, words.slice(sign.length));
  }, writing);
}
