import { runsBetween } from '../../../../lib/basics/runs';
import { caretAt } from '../../../../lib/writing/caret';
import { asClause } from '../../../../lib/writing/clipboard';
import {
  areLines,
  finishes,
  gapBehind,
  isBeforeSpace,
  isBelowLine,
  isOpenLine,
  isSentenceEnded,
  spacesFor,
  stayLines,
} from '../../../../lib/writing/spaces';
import { isBetweenVerses, isCited, refOf, withCitations, wordsQuoted } from '../../../core/rich-text/citing';
import {
  type Around,
  canExplain,
  goingOn,
  hasWords,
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
  placeAt,
  startOf,
  textIn,
  wordsBeside,
  wordsOf,
} from '../../../core/rich-text/lines';
import { isVerse, paragraph } from '../../../core/rich-text/tree';
import { outOfBlock, outOfLists, withoutEmptyPoint } from '../blocks';
import {
  isNewPoint,
  isPoint,
  LINE_END,
  lineOf,
  type Piece,
  put,
  textPiece,
  withListsApart,
  withoutPoints,
} from '../piece';
import { asNumbers, countedAs, joinLists, joinRows, pointFor } from '../rows';
import { areFree, isFree, isText, pointsIn } from '../standing';
import { withoutSign as withoutTypedSign } from '../typed-lists';
import { endsOf, goesOnInVerse, isChangingVerse, type Writing } from '../writing';
import { eraseWords, takeOut } from './erasing';
import { carry, withinVerse } from './going-on';
import { areFromLineEnd, copyToMove, endsToMove } from './selected';

/**
 * What a piece replaces. Whole lines are selected with their ends, but words for them don't go on into the next line. Whoever
 * replaces everything begins anew.
 */
export function replacedBy(writing: Writing, { lines, isOpen, was }: Piece): [from: number, to: number] {
  const [from, to] = endsOf(writing);
  const isLineStart = (position: number) => placeAt(writing.lines, position).offset === 0;
  const last = lines.at(-1);
  const areWords = was === 'one line' || (isOpen.end && last !== undefined && hasWords(last));
  const isAll = from === 0 && to === lengthOfAll(writing.lines);
  const areLines = from < to && !isAll && isLineStart(from) && isLineStart(to);
  // Before a rule there is no place for a caret.
  const isAboveRule = isRule(writing.lines[placeAt(writing.lines, to).index] as Line);
  return (areWords || isAboveRule) && areLines ? [from, to - 1] : [from, to];
}

/**
 * Pastes. What has just been cut here comes back as it was: the lines below an item may have gone to another meanwhile, and so
 * have the halves of a verse.
 */
export function paste(selected: Writing, pasted: Piece): Writing {
  const writing = areLines(pasted.was) ? belowLineEnd(selected) : selected;
  if (isOwnVerse(writing, pasted)) return { lines: writing.lines, caret: caretAt(endsOf(writing)[1]) };
  const { cut, beside } = writing;
  const piece = beside === 'gap before' ? asWhole(pasted) : pasted;
  const between = piece.isOpen.start ? betweenVerses(writing) : undefined;
  const made = between ? { ...insert(between, piece), parted: between.parted } : insert(writing, piece);
  if (cut && textIn(made.lines) === textIn(cut.before))
    return withPasted({ ...made, lines: cut.before }, piece);
  const isBack = cut && textIn(piece.lines).trim() === cut.words;
  return withPasted(isBack ? { lines: cut.before, caret: caretAt(cut.end) } : made, piece);
}

/** Lines come in the place of others, and not of the end above these. */
function belowLineEnd(writing: Writing): Writing {
  if (!areFromLineEnd(writing)) return writing;
  return { ...writing, caret: { anchor: endsToMove(writing)[0], focus: endsOf(writing)[1] } };
}

/** Whether a part of a quotation comes for itself. Other words there would be the writer's own. */
function isOwnVerse(writing: Writing, piece: Piece): boolean {
  const { lines } = writing;
  const [first, last] = endsOf(writing).map((position) => lines[placeAt(lines, position).index] as Line);
  const isInVerse = first !== undefined && first === last && isVerse(first.kind);
  return isInVerse && textIn(copyToMove(writing).lines) === textIn(piece.lines);
}

/** A text that knows which points have been pasted, where the caret is in none of them. */
function withPasted(made: Writing, { lines }: Piece): Writing {
  const { focus } = made.caret;
  const anchor = focus - lengthOfAll(lines);
  const [first, own] = [anchor, focus].map((position) => placeAt(made.lines, position));
  const areAbove =
    anchor >= 0 && own?.offset === 0 && first?.offset === 0 && isPoint(made.lines, first.index);
  return areAbove ? { ...made, pasted: { anchor, focus } } : made;
}

/**
 * The text with a quotation in two, where the caret is between two of its verses, or of the lines in which it has been set: one's own words
 * come there. Undefined elsewhere.
 */
export function betweenVerses(writing: Writing): Writing | undefined {
  const { lines, caret } = writing;
  const { anchor, focus } = caret;
  const { index, offset } = placeAt(lines, focus);
  const line = lines[index] as Line;
  const [before, behind] = wordsBeside(lines, focus);
  const above = before.length - before.replace(/\n+$/, '').length;
  const below = behind.length - behind.replace(/^\n+/, '').length;
  const areLines = isVerse(line.kind) && above + below > 0 && above < offset && below < behind.length;
  if (anchor !== focus || isChangingVerse(writing) || !(areLines || isBetweenVerses(line, offset)))
    return undefined;
  const breaks = { anchor: focus - above, focus: focus + below };
  const made = withCitations(insert({ ...writing, caret: breaks }, LINE_END), writing);
  return { ...made, parted: { from: { lines, caret }, to: made.lines } };
}

/** The text with a line for whoever goes on above a rule, where the lines are gone. */
export function aboveRule({ isAboveRule, ...writing }: Writing): Writing {
  const { lines, caret } = writing;
  const { index } = placeAt(lines, caret.focus);
  const rule = lines[index];
  if (!isAboveRule || !rule || !isRule(rule)) return writing;
  return { ...writing, lines: lines.toSpliced(index, 0, { ...rule, kind: paragraph() }) };
}

/** A text in which what is selected can give way to words. A rule by itself does so as an empty line would. */
export function toReplace(before: Writing): Writing {
  const writing = aboveRule(inBegunLine(before));
  const { lines } = writing;
  const [from, to] = endsOf(writing);
  const { index, offset } = placeAt(lines, from);
  const line = lines[index];
  // What comes in the place of a verse's end comes behind what is left of it.
  const isVerseEnd = line && isVerse(line.kind) && offset > 0 && to === from - offset + lengthOf(line);
  if (isVerseEnd && from < to) return eraseWords(writing, from, to);
  if (to !== from + 1 || !line || !isRule(line)) return writing;
  return { ...writing, lines: lines.with(index, { ...line, kind: paragraph() }) };
}

/** The text with the line in which the caret is seen, where it has been begun only by the end of a pasted one, or by Enter behind that. */
export function inBegunLine(writing: Writing): Writing {
  const { caret, beside } = writing;
  if (isBelowLine(beside)) {
    const made = insert({ ...writing, beside: undefined }, LINE_END);
    const { index } = placeAt(made.lines, made.caret.focus);
    const isOwn = beside === 'own words' && isPoint(made.lines, index);
    return behindQuotation(isOwn ? { ...made, lines: outOfLists(made.lines, index) } : made);
  }
  if (beside !== 'line behind') return writing;
  if (caret.focus === 0) return { ...writing, lines: [lineOf([]), ...writing.lines], beside: undefined };
  return insert({ ...writing, caret: caretAt(caret.focus - 1), beside: undefined }, LINE_END);
}

/** The text with the caret's line out of the quotation that it ends: what is written below whole lines is the writer's own. */
function behindQuotation(writing: Writing): Writing {
  const { lines, caret } = writing;
  const { index } = placeAt(lines, caret.focus);
  const block = lines[index]?.around.at(-1);
  const isEnd = block?.type === 'blockquote' && !lines[index + 1]?.around.includes(block);
  return isEnd ? { ...writing, lines: outOfBlock(lines, index) } : writing;
}

/** Puts a piece in the place of the selection. */
export function insert(before: Writing, piece: Piece): Writing {
  const writing = behindList(toReplace(before), piece);
  const { lines, start, end, isBesideVerse } = placed(writing, {
    ...piece,
    isInVerse: goesOnInVerse(writing, textIn(piece.lines)),
  });
  if (isBesideVerse) return { lines, caret: caretAt(end) };
  const below = placeAt(lines, end);
  const isBelow = areLines(piece.was) && end > 0 && below.offset === 0;
  const isEndSpared = isOpenLine(piece.was) && isBelow;
  // An empty line that parts whole ones stays so: what is typed next has a line of its own.
  const isParting =
    isBelow && !hasWords(lines[below.index] as Line) && isNextWhole(writing, ...endsOf(writing));
  const ownEnd = isEndSpared || isParting ? end - 1 : end;
  const carried = carry(writing, lines, piece.textEnd === undefined ? ownEnd : start + piece.textEnd);
  const made = piece.isOpen.start ? withinVerse(writing, carried) : carried;
  if (!piece.was) return made;
  // A point that has an editor of its own is one line.
  const [was, isBeforeEnd] = piece.isInPoint ? (['words', false] as const) : [piece.was, isEndSpared];
  const gap = gapBehind(was, textIn(piece.lines), wordsBeside(lines, made.caret.focus), isBeforeEnd);
  // Points that come to a paragraph leave that to the writer, and don't draw what is written there into their list.
  const place = writing.lines[placeAt(writing.lines, endsOf(writing)[0]).index] as Line;
  const isOwn = gap === 'own line' && !place.around.some(isList);
  return { ...made, beside: isOwn ? 'own words' : gap };
}

/** Whether a piece begins with a point that stood below others. */
const isFurtherIn = ({ lines: [first] }: Piece) => !!first?.within && isList(first.around[0]);

/** A verse as a point of its own, like one that waits for it: several are a list of readings. */
function asPoint(line: Line, { around }: Line): Line {
  if (!isFree(line)) return line;
  const [list, item] = [around.at(-2) as Around, { type: 'listItem' }];
  return { ...line, around: [list, item], within: around.filter(isItem).length - 1 };
}

/** A piece's lines, of which the first ones may stand below points without a line: what is above their new place gives them such. */
function belowPoints(own: Line[], lines: Line[], above: number): Line[] {
  const withLine = new Set(own.map(itemOf));
  const pointsWithout = ({ around }: Line) => {
    const points = around.filter(isItem);
    return points.slice(
      0,
      points.findIndex((item) => withLine.has(item)),
    );
  };
  const end = own.findIndex((line) => itemOf(line) && pointsWithout(line).length === 0);
  const below = end < 0 ? own : own.slice(0, end);
  const there = pointsIn(lines[above]?.around ?? []);
  const found = new Set(below.flatMap((line) => pointsWithout(line).slice(0, there)));
  if (found.size === 0) return own;
  // The end that has come along with the last one is still only an end.
  return own.map((line) => (isText(line) ? line : withoutPoints(line, found)));
}

/** Whether a line does more than part the others, which need that no longer where each becomes a point. */
const isNoGap = (line: Line, index: number, { length }: Line[]) =>
  hasWords(line) || index === 0 || index === length - 1;

/** A piece, and the text that it comes into, as they are to be for an outline at that place. */
function fittedTo(lines: Line[], [from, to]: [number, number], taken: Piece): [Line[], Piece] {
  const { index, offset } = placeAt(lines, from);
  const above = offset > 0 || !hasWords(lines[index] as Line) ? index : index - 1;
  const piece = { ...taken, lines: withListsApart(belowPoints(taken.lines, lines, above)) };
  const [first] = piece.lines;
  const list = first?.around[0];
  if (areFree(piece.lines) && isNewPoint(lines, index))
    return [lines, { ...piece, lines: piece.lines.map((line) => asPoint(line, lines[index] as Line)) }];
  if (isFree(first)) return [withoutEmptyPoint(lines, index), piece];
  if (!list || !isList(list)) {
    const isForPoint = isPoint(lines, index) && offset === 0 && to === from + lengthOf(lines[index] as Line);
    const arePoints = isPoint(lines, index) && piece.lines.every(isForPoint ? isPlain : isText);
    const own = arePoints ? piece.lines.filter(isNoGap) : piece.lines;
    return [lines, { ...piece, lines: isForPoint ? own.map(withoutTypedSign) : own }];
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
  const areOuter =
    isList(first?.around[0]) && (first?.within ?? 0) + pointsIn(first?.around ?? []) < pointsIn(around);
  const haveOthers = others.some((line) => line.around.filter(isList).length > 1);
  if (!isEnd || !areOuter || !haveOthers) return writing;
  return { ...writing, lines: lines.toSpliced(index, 1), caret: caretAt(caret.focus - 1) };
}

/** Puts a piece in, and tells where it begins and ends. */
function placed(
  writing: Writing,
  taken: Piece,
): { lines: Line[]; start: number; end: number; isBesideVerse?: boolean } {
  let [from, to] = replacedBy(writing, taken);
  const isInsertion = from === to;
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
  const isAtEdge = line && [0, lengthOf(line)].includes(from - startOf(lines, index));
  const isBesideVerse = from === to && isAtEdge && isVerse(line.kind) && !areWithin;
  const areParted = ((fitted.was && !areLines(fitted.was)) || isLineAmidWords) && !isBesideVerse;
  const [before, after] = areParted ? spacesAround(lines, from, to, fitted) : [0, 0];
  // What follows begins a line of its own, and not with the space that has parted two sentences.
  const isCutOff = isLineAmidWords || (offset > 0 && !fitted.isOpen.end);
  if (isCutOff && letterAt(lines, to) === ' ') to += 1;
  const spaced = withSpaces(fitted, before, after);
  const made = put(lines, from, to, spaced);
  const end = made.end - Math.max(0, after);
  const start = made.end - lengthOfAll(spaced.lines) + Math.max(0, before);
  const own = placeAt(made.lines, end).index;
  const lists = [...new Set(spaced.lines.flatMap(({ around }) => around.slice(0, 1).filter(isNumbered)))];
  const isOnlyAmid = isFurtherIn(piece) || (!piece.goesOn && !line?.around.some(isNumbered));
  const [alike, others] = countedAs(made.lines, lists, lines, [from, to]);
  const counted = joinRows(alike, others, isOnlyAmid || others.length < lists.length, end);
  // A verse that is moved behind a point leaves no empty one below it. What one types there begins a line anyway.
  if (isInsertion && areLines(piece.was) && isBlankBelowVerse(counted, own))
    return { lines: counted.toSpliced(own, 1), start, end: end - 1, isBesideVerse: true };
  return { lines: counted, start, end };
}

/** Whether a line is empty, with a verse above it. The text's last one is for whoever goes on there. */
function isBlankBelowVerse(lines: Line[], index: number): boolean {
  const [above, line] = [lines[index - 1], lines[index]];
  const isLast = index === lines.length - 1 && !(line && itemOf(line));
  return !!above && !!line && !isLast && isVerse(above.kind) && !hasWords(line) && !isRule(line);
}

/** Whether lines are replaced with their last end, and nothing of the next one, be it empty. */
function isNextWhole(writing: Writing, from: number, to: number): boolean {
  const [start, end] = [placeAt(writing.lines, from), placeAt(writing.lines, to)];
  return start.index < end.index && end.offset === 0 && to === endsOf(writing)[1];
}

/** A piece with the line ends that it needs at a place. */
function withEnds(writing: Writing, from: number, to: number, piece: Piece): Piece {
  const { lines, cut } = writing;
  const { was, isOpen, isInPoint = false } = piece;
  if (!areLines(was)) return piece;
  const [start, end] = [placeAt(lines, from), placeAt(lines, to)];
  const isLineEnd = end.offset === lengthOf(lines[end.index] as Line);
  const own = piece.lines.slice(0, -1);
  const [first, last] = [own[0], own.at(-1)] as [Line, Line];
  const [begun, rest] = wordsBeside(lines, from, to);
  const place = lines[start.index] as Line;
  const words = wordsOf(first.runs);
  const isParted = stayLines(was, begun, words, isInPoint || isList(first.around[0]));
  const isWhole = place.kind.type === 'heading' || isInPoint || isPoint(lines, start.index);
  // Below a paragraph, a point would only begin a list.
  const isAlone = isList(first.around[0]) && !place.around.some(isList);
  const isFinished = isAlone || finishes(begun, words, isWhole);
  const isAmidWords = start.offset > 0 && !(isLineEnd && isParted && !isFinished);
  // A point, a heading or a quotation that has only begun waits for words, and so do lines whose words are selected.
  const areItsWords =
    isPlain(first) || (was === 'one line' && isList(first.around[0]) && !piece.isFromElsewhere);
  const isAwaited = own.length === 1 && from === to && !hasWords(place) && areItsWords;
  // A quotation is woven into a sentence by its words.
  const isWoven = own.length === 1 && isQuoted(first) && !isSentenceEnded(begun) && rest.trim() !== '';
  // Those of a point also join a paragraph that they come before.
  const isBeforeWords =
    canExplain(place) && !isVerse(place.kind) && !isPoint(lines, start.index) && !isLineEnd;
  const isPointAsWords = isBeforeWords && isList(first.around[0]);
  const areWords =
    was === 'one line'
      ? isAmidWords || isAwaited || isPointAsWords || from < to
      : isAwaited && !isPlain(place);
  const clause = isWoven && isCited(first) && asClause(wordsQuoted(first), refOf(first), [begun, rest]);
  if (clause) return { ...textPiece({ type: 'text', text: clause }), was: 'words' };
  if (isWoven || areWords) return { ...textPiece(...first.runs), was: 'words' };
  // An empty line is there to be filled, unless it stood below what has just been cut, or below whole lines that are replaced.
  const isFilled = start.offset > 0 || from < to || !cut || lines.length + own.length > cut.before.length;
  const starts = { ...isOpen, start: isOpen.start && !isParted };
  if (!isLineEnd || !isFilled || isNextWhole(writing, from, to)) return piece;
  if (isVerse(last.kind) && from === to) return { ...piece, isOpen: starts };
  return { lines: own, isOpen: { ...starts, end: true }, point: piece.point };
}

/** What stands before a place, a piece that comes there, and what stands behind. */
function between(lines: Line[], from: number, piece: Piece, to = from): [string, string, string] {
  const [before, behind] = wordsBeside(lines, from, to);
  return [before, textIn(piece.lines), behind];
}

function spacesAround(lines: Line[], from: number, to: number, piece: Piece): [number, number] {
  const [before, after] = spacesFor(
    ...between(lines, from, piece, to),
    areLines(piece.was) ? 'words' : piece.was,
  );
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

/** A word from elsewhere that is sure to be none's part, as it is where it comes for another. */
const asWhole = (piece: Piece): Piece => (piece.was === 'lone word' ? { ...piece, was: 'words' } : piece);

/** The place near another where a quotation cuts no sentence in two: right there, if one has ended, or else at the line's end. */
export function besideSentence(lines: Line[], position: number): number {
  const [before, behind] = wordsBeside(lines, position);
  return isSentenceEnded(before) ? position : position + behind.length;
}

/** Where a piece lands that is dropped at a position: whole quotations stay so, also for whoever misses the gap between two sentences. */
export function landingOf({ was, lines: own }: Piece, lines: Line[], position: number): number {
  const areQuoted = areLines(was) && own.every((line) => isQuoted(line) || !hasWords(line));
  return areQuoted ? besideSentence(lines, position) : position;
}

/** Puts a dropped piece in at a position, and selects it. What was dragged within the text leaves its old place. Nobody drops a part of a word. */
export function drop(
  writing: Writing,
  piece: Piece,
  at: number,
  dragged?: { from: number; to: number },
): Writing | undefined {
  if (dragged && at >= dragged.from && at <= dragged.to) return undefined;
  const dropped = asWhole(piece);
  const rest = dragged ? takeOut(writing, dragged.from, dragged.to) : writing;
  const gone = lengthOfAll(writing.lines) - lengthOfAll(rest.lines);
  const place = dragged && at > dragged.to ? at - gone : at;
  const there = { lines: rest.lines, caret: caretAt(landingOf(piece, rest.lines, place)) };
  // Words of a verse stay its own where they are moved within it.
  const isInVerse = !!dragged && areInOneVerse(writing.lines, [at, dragged.from, dragged.to]);
  const between = dropped.isOpen.start && !isInVerse ? betweenVerses(there) : undefined;
  const made = placed(behindList(between ?? there, dropped), { ...dropped, isInVerse });
  // What is dropped beside its old place, such as right below its own rule, would only be torn from the rest of its lines.
  const isTorn = dropped.lines.length > 1 && made.lines.length > writing.lines.length;
  if (dragged && isTorn && saidIn(made.lines) === saidIn(writing.lines)) return undefined;
  return { lines: made.lines, caret: { anchor: made.start, focus: made.end } };
}

function areInOneVerse(lines: Line[], positions: number[]): boolean {
  const [line, ...others] = positions.map((position) => lines[placeAt(lines, position).index] as Line);
  return !!line && isVerse(line.kind) && others.every((other) => other === line);
}

/** What a text says, wherever its lines end. */
const saidIn = (lines: Line[]) =>
  lines.map((line) => (isRule(line) ? '\n' : wordsOf(line.runs).replace(/\s/g, ''))).join('');
