import { sameJson } from '../../../../lib/store/json';
import { caretAt } from '../../../../lib/writing/caret';
import { findLineLeft, type LineLeft, lineLeftAt } from '../../../../lib/writing/lines-left';
import {
  areSentences,
  erasesGap,
  gapOf,
  isBelowLine,
  needSpace,
  spareSpace,
  takeBothSpaces,
} from '../../../../lib/writing/spaces';
import {
  type Around,
  blocksOf,
  hasWords,
  isItem,
  isList,
  isRule,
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
import { isVerse } from '../../../core/rich-text/tree';
import { withoutPoint } from '../blocks';
import { withLooksOf } from '../marks';
import { copyOut, isToEnd, lineOf, put, textPiece } from '../piece';
import { stillApart, withHeir } from '../rows';
import {
  backToWords,
  besideStill,
  endsOf,
  isAtVerse,
  isBehindVerse,
  type Writing,
  wordsAt,
} from '../writing';
import { beforeSpace, carry, withinVerse } from './going-on';
import { areFromLineEnd, copyToMove, endsToMove } from './selected';

/**
 * Cuts what is selected. Where nobody has selected the last line's end, or sub-points stay behind, an empty line does, for whoever goes
 * on there, until the others come in elsewhere. Only a point of which the words were cut stays for those below it.
 */
export function cut(writing: Writing): Writing {
  const { lines: before } = writing;
  const [[from, to], [, end]] = [endsToMove(writing), endsOf(writing)];
  const gone = { before, words: textIn(copyToMove(writing).lines).trim(), end };
  // The end above them goes in the place of their own, and one is behind the line above.
  if (areFromLineEnd(writing)) return { ...eraseWords(writing, ...endsOf(writing)), cut: gone };
  const areWhole = to === end && !isToEnd(before, from, to);
  const lines = areWhole ? withoutPoint(before, from, to) : before;
  const last = areWhole ? to : startOf(before, placeAt(before, end).index + 1) - 1;
  const made = eraseWords({ ...writing, lines }, from, last);
  if (areWhole && !areLeft(lines, from, to)) return { ...made, cut: gone };
  const { index } = placeAt(made.lines, from);
  const left = !areWhole && hasPoints(made.lines, index) ? undefined : lineLeftAt(wordsIn(made.lines), index);
  return { ...made, cut: { ...gone, left } };
}

/** Whether other points stand right below one, and in it. */
function hasPoints(lines: Line[], index: number): boolean {
  const { around } = lines[index] as Line;
  const below = lines[index + 1]?.around ?? [];
  return isItem(around.at(-1)) && below[around.length - 1] === around.at(-1) && isList(below[around.length]);
}

/** What each line says. */
const wordsIn = (lines: Line[]) => lines.map((line) => (isRule(line) ? '─' : wordsOf(line.runs)));

/** The text without the empty line that a cut has left, unless somebody has gone on to write there, or is there. */
export function withoutLineLeft(writing: Writing, left: LineLeft, isElsewhere = false): Writing {
  const { lines, caret } = writing;
  const index = findLineLeft(wordsIn(lines), left, isElsewhere ? -1 : placeAt(lines, caret.focus).index);
  if (index < 0) return writing;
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
 * Takes out what is cut, or dragged elsewhere: words with the space that would be left over, and the text's last lines with
 * the end of the one above them.
 */
export function takeOut(writing: Writing, from: number, to: number): Writing {
  const { lines } = writing;
  const above = lines[placeAt(lines, from).index - 1];
  if (above && !isRule(above) && isToEnd(lines, from, to)) return erase(writing, from - 1, to);
  return eraseWords({ ...writing, lines: withoutPoint(lines, from, to) }, from, to, true);
}

/** Takes out words with the space that would be left over. Whoever types others there gets it back. */
export function eraseWords(writing: Writing, from: number, to: number, isMoved = false): Writing {
  const { lines } = writing;
  const { lines: taken, was } = copyOut(lines, from, to);
  const words = was === 'words' ? wordsOf(taken.flatMap(({ runs }) => runs)) : '';
  const [above, behind] = wordsBeside(lines, from, to);
  const before = endsBelowVerse(lines, from, to) ? '' : above;
  if (takeBothSpaces(before, words, behind)) return eraseWords(writing, from + 1, to - 1, isMoved);
  const found = spareSpace(before, words, behind);
  // What a line begins with parts no words.
  const spare = found < 0 && !before.trim() ? 0 : found;
  const erased = erase(writing, spare < 0 ? from - 1 : from, spare > 0 ? to + 1 : to, isMoved);
  const made = spare < 0 ? withLooksOf(lines, from, to, erased) : erased;
  return spare === 0 ? made : { ...made, beside: gapOf(spare) };
}

/** Erases as far as a word reaches, as if that had been selected. At a line's end the space before it stays, for whoever goes on there. */
export const eraseWord = (writing: Writing, from: number, to: number): Writing =>
  wordsBeside(writing.lines, from, to)[1] ? eraseWords(writing, from, to) : erase(writing, from, to);

const SPACE = textPiece({ type: 'text', text: ' ' });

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

/** Takes out what stands between two positions. A key that is held too long stops at a verse into which the writer hasn't gone. */
export function erase(writing: Writing, from: number, to: number, isMoved = false): Writing {
  if (isClosed(writing, from, to)) return writing;
  const { filled, lines, caret } = writing;
  const isLast =
    filled && to === from + 1 && sameJson(caretAt(to), caret) && sameJson(filled.to.caret, caret);
  if (isLast && sameJson(blocksOf(filled.to.lines), blocksOf(lines))) return filled.from;
  const made = partedStill(eraseOpen(writing, from, to, isMoved), writing);
  return isAtVerse(made) && !isAtVerse(writing) ? { ...made, closed: wordsAt(made) } : made;
}

/** Words that lacked a space, and would run into each other now, are parted by it. The next ones lack the second one. */
function partedStill(made: Writing, before: Writing): Writing {
  const { lines, caret } = made;
  const isGlued =
    'beside' in made === false && besideStill(made, before) && needSpace(...wordsBeside(lines, caret.focus));
  if (!isGlued) return made;
  const parted = put(lines, caret.focus, caret.focus, SPACE);
  return { ...made, lines: parted.lines, caret: caretAt(parted.end), beside: 'gap behind' };
}

/** Whether what stands beside the caret, between two positions, belongs to a closed verse. */
function isClosed({ lines, caret, closed }: Writing, from: number, to: number): boolean {
  const { anchor, focus } = caret;
  if (closed === undefined || anchor !== focus || closed !== wordsAt({ lines, caret })) return false;
  const { index, offset } = placeAt(lines, focus);
  return to === focus ? offset > 0 : from === focus && offset < lengthOf(lines[index] as Line);
}

function eraseOpen(writing: Writing, from: number, to: number, isMoved: boolean): Writing {
  const { beside, caret } = writing;
  const isBackward = to === caret.focus;
  const isSelected = caret.anchor !== caret.focus;
  // The line in which the caret is seen gives way to the next one.
  if (isBelowLine(beside) && !isBackward)
    return to > lengthOfAll(writing.lines) ? writing : { lines: writing.lines, caret: caretAt(from + 1) };
  const isBeforeSpace = beside === 'space behind' && isBackward && !isSelected;
  if (isBeforeSpace && from < to && copyOut(writing.lines, from, to).was === 'words')
    return eraseWords({ ...writing, beside: undefined }, from, to);
  const within = isBackward && from < to ? backToWords(writing) : undefined;
  if (within) return { ...within, closed: within.inVerse };
  if (!isSelected && to === from + 1 && erasesGap(beside, isBackward, letterAt(writing.lines, from)))
    return beforeSpace({
      lines: writing.lines,
      caret: caretAt(beside === 'gap behind' ? from : to),
      inVerse: writing.inVerse,
    });
  const lines = withHeir(writing.lines, from, to);
  const rest = put(lines, from, areLeft(lines, from, to, isMoved) ? to - 1 : to, textPiece());
  const joined = { ...rest, lines: stillApart(rest.lines, lines) };
  // A verse and one's own words don't join.
  if (lengthOfAll(joined.lines) === lengthOfAll(writing.lines)) return besideVerse(writing, from, to);
  const isJoined = joined.lines.length < lines.length || (to === from + 1 && letterAt(lines, from) === '\n');
  const areParted = isJoined && areGlued(joined);
  const made = areParted ? { ...put(joined.lines, joined.end, joined.end, SPACE), end: joined.end } : joined;
  // Whoever selects everything, and deletes it, begins anew.
  if (isSelected && from === 0 && to > 1 && lengthOfAll(made.lines) === 0)
    return { lines: made.lines, caret: caretAt(0) };
  const carried = carry(
    goBackTo(from, writing),
    made.lines,
    made.end + Number(endsBelowVerse(lines, from, to)),
  );
  const looking = withinVerse(writing, withLooksOf(writing.lines, from, to, carried));
  const left = isBehindVerse(writing) ? looking : (backToWords(looking) ?? looking);
  const erased = isBeforeSpace || areParted ? beforeSpace(left) : left;
  const line = made.lines[placeAt(made.lines, made.end).index];
  return line && isRule(line) ? { ...erased, isAboveRule: true } : withoutBegun(writing, erased);
}

/** Whether what stands between two positions begins in a verse, and ends amid one's own words below it. There the writer goes on. */
function endsBelowVerse(lines: Line[], from: number, to: number): boolean {
  const [start, end] = [placeAt(lines, from), placeAt(lines, to)];
  const [first, last] = [lines[start.index], lines[end.index]] as [Line, Line];
  const isAmidOwn = !isVerse(last.kind) && end.offset > 0 && end.offset < lengthOf(last);
  return isVerse(first.kind) && start.offset > 0 && isAmidOwn;
}

/**
 * A text as it was before a line was begun by what was typed there, where nothing else has changed and that is empty again. One that has been
 * empty before is the writer's.
 */
function withoutBegun(before: Writing, erased: Writing): Writing {
  const { begun, parted } = before;
  const { lines, caret } = erased;
  const { index } = placeAt(lines, caret.focus);
  const isErased = wordsAt(before) !== '' && !hasWords(lines[index] as Line);
  if (begun?.lines.length !== lines.length - 1 || !isErased) return erased;
  const beside = placeAt(begun.lines, begun.caret.focus);
  const isBack =
    index === beside.index + Number(beside.offset > 0) &&
    sameJson(blocksOf(lines.toSpliced(index, 1)), blocksOf(begun.lines));
  return isBack ? { ...(beforeParting(parted, begun.lines) ?? begun), begun: undefined } : erased;
}

/** The text before a quotation was parted, where nothing else has changed. */
const beforeParting = (parted: Writing['parted'], lines: Line[]) =>
  parted && sameJson(blocksOf(parted.to), blocksOf(lines)) ? parted.from : undefined;

/** Where a key would join a verse and one's own words, it only leads out of the verse, and never into one. */
function besideVerse(writing: Writing, from: number, to: number): Writing {
  const { lines, caret, parted } = writing;
  const whole = beforeParting(parted, lines);
  if (whole) return whole;
  const next = caret.focus === from ? to : from;
  const [own, index] = [placeAt(lines, caret.focus).index, placeAt(lines, next).index];
  const isLeading = caret.anchor === caret.focus && own !== index && !isVerse((lines[index] as Line).kind);
  return isLeading ? { lines, caret: caretAt(next) } : writing;
}
