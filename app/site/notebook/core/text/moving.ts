import { caretAt, endsOf } from '../../../lib/writing/caret';
import { findLineLeft, type LineLeft, lineLeftAt } from '../../../lib/writing/lines-left';
import {
  areLines,
  besideWord,
  finishes,
  type Gap,
  gapBehind,
  gapOf,
  isBeforeSpace,
  isBelowLine,
  isOpenLine,
  spacesFor,
  spareSpace,
  stayLines,
  takeBothSpaces,
  type Was,
  wasElsewhere,
} from '../../../lib/writing/spaces';
import { lineAt, replaced, type Written } from '../../../lib/writing/written';
import { endsQuoted } from '../references/quotations';
import { copyOut, linesBelow, toMove } from './copying';
import { emptiedFor, putInPlace } from './in-place';
import {
  beforeSign,
  beginningOf,
  cutOff,
  inBegunLine,
  indentInPoint,
  isLineStart,
  letterAt,
  placeOf,
  pointsAt,
  recounted,
  wordsBeside,
} from './lines';
import { amongMarks, besideSign, besideSigns, endMarks, joinAround, withItsMarks } from './marks';
import { keepingMarks, openFor } from './next-letter';
import { asOthers, countedAnew, countedList, depthOfBullets, depthOfNumbers } from './numbers';
import {
  asFarInAs,
  beforeWords,
  depthOf,
  furtherIn,
  indentOf,
  isItem,
  isOnePoint,
  isQuotedBeside,
  lastLineOf,
  numberOf,
  setIn,
  signOf,
  widthBefore,
  withBulletsOf,
} from './signs';

// What is cut, dragged or pasted in a note's text.

/**
 * What goes where selected words do: with a space that would be left over, and without one of two between which they stood. That of a
 * line's sign never is.
 */
export function withSpare({ text, caret }: Written): { gone: [from: number, to: number]; gap?: Gap } {
  const [from, to] = endsOf(caret);
  const { words, was } = copyOut({ text, caret });
  const [above, behind] = wordsBeside(text, from, to);
  const before = above.slice(signOf(above).length);
  if (was !== 'words') return { gone: [from, to] };
  if (takeBothSpaces(before, words, behind))
    return withSpare({ text, caret: { anchor: from + 1, focus: to - 1 } });
  const spare = spareSpace(before, words, behind);
  return { gone: [spare < 0 ? from - 1 : from, spare > 0 ? to + 1 : to], gap: gapOf(spare) };
}

/**
 * Takes out what is cut, or dragged elsewhere: words with the space that would be left over, and the text's last lines with
 * the end of the one above them. The caret stays at its place, or goes to another.
 */
export function takeOut(written: Written, at?: number): Written {
  const { text, caret } = written;
  const [from, to] = endsOf(caret);
  const { words, was } = copyOut(written);
  const isLast = areLines(was) && !words.endsWith('\n') && letterAt(text, from - 2) !== '';
  const { gone, gap } = isLast ? { gone: [from - 1, to] as [number, number] } : withSpare(written);
  if (at === undefined) return { ...recounted(written, joinAround(text, gone)), gap };
  const place = at < gone[1] ? Math.min(at, gone[0]) : at - gone[1] + gone[0];
  return recounted(written, { ...replaced(text, gone, ''), caret: caretAt(place) });
}

/**
 * Cuts what is selected. Where nobody has selected the last line's end, an empty one stays, for whoever goes on there, until the
 * others come in elsewhere. An item with others below it stays for these.
 */
export const cut = keepingMarks((selected: Written): Written & { left?: LineLeft | undefined } => {
  const written = withItsMarks(besideSigns(selected));
  const { text, caret } = written;
  // The end above them goes in the place of their own.
  if (linesBelow(written)) return { ...takeOut(written), cut: selected };
  if (!isOpenLine(copyOut(written, true).was)) return { ...takeOut(toMove(written)), cut: selected };
  const [from, to] = endsOf(caret);
  const made = recounted(written, replaced(text, [from, `${text}\n`.indexOf('\n', to)], ''));
  const { line, index } = lineAt(made);
  const hasOthersBelow = isItem(line) && depthOf(made.text.split('\n')[index + 1]) > depthOf(line);
  return { ...made, cut: selected, left: hasOthersBelow ? undefined : lineLeftAt(wordsIn(made.text), index) };
});

/** The words of each line, without its sign. */
const wordsIn = (text: string) => text.split('\n').map((line) => line.slice(signOf(line).length));

/** The text without the empty line that a cut has left, unless somebody has gone on to write there, or is there. */
export function withoutLineLeft(written: Written, left: LineLeft): Written {
  const { text, caret } = written;
  const lines = text.split('\n');
  const index = findLineLeft(wordsIn(text), left, lineAt(written).index);
  if (index < 0 || written.cut) return written;
  const start = lines.slice(0, index).join('\n').length;
  const line = { anchor: start, focus: start + (lines[index]?.length ?? 0) + 1 };
  return takeOut({ text, caret: line }, caret.focus);
}

/** The words of a text, without any signs around them. */
const bareText = (text: string) => wordsIn(text).join('\n').replace(/[*_]/g, '').trim();

/** Whether the words have just been cut there. */
export const isCutThere = ({ cut }: Written, words: string): boolean =>
  cut !== undefined && bareText(cut.text.slice(...endsOf(cut.caret))) === bareText(words);

/** Puts in what has been cut, copied or dragged. Lines come in the place of others, and not of the end above these. */
export function putIn(selected: Written, words: string, was?: Was): Written {
  const written = areLines(was) ? { ...selected, ...linesBelow(selected) } : selected;
  const points = signedAt(emptiedFor(written, words, was), words, was);
  return putBeside(written, points, was);
}

/** Bullets that come among the numbers of a list, or to an empty one, are numbered, too. So numbers are bullets among these. */
function signedAt(written: Written, words: string, was?: Was): string {
  if (!areLines(was)) return words;
  const [from, to] = endsOf(written.caret);
  const at = beforeSign(written.text, from);
  const { line, index } = lineAt({ text: written.text, caret: caretAt(at) });
  const lines = written.text.split('\n');
  const above = isLineStart(written.text, at) ? index : index + 1;
  const isBegun = numberOf(line) !== undefined && line === signOf(line);
  const points = asOthers(words, isBegun ? depthOf(line) : depthOfNumbers(lines, above), true);
  // Whatever takes the place of others keeps its own sign among theirs.
  return from < to ? points : asOthers(points, depthOfBullets(lines, above), false);
}

/**
 * Puts words in the place of the selection, with the spaces or the line ends that part them from what is around them. An item that comes to
 * an empty one, or to all the words of one, takes its place, and its level. What has just been cut there leaves all as it was.
 */
function putBeside(written: Written, words: string, was?: Was): Written {
  const { cut } = written;
  if (cut && isCutThere(written, words)) return { text: cut.text, caret: caretAt(endsOf(cut.caret)[1]) };
  const target = emptiedFor(besideSigns(inBegunLine(written)), words, was);
  const isOver = target.caret.anchor !== target.caret.focus;
  const { text, caret } = isOver ? putInPlace(target, words, was) : placed(target, words, was);
  const [from, to] = endsOf(written.caret);
  const { line } = lineAt({ text: written.text, caret: caretAt(from) });
  const isQuoted = from < to && isQuotedBeside(lastLineOf(words), line);
  const isEndSpared = (isOpenLine(was) || isQuoted) && isLineStart(text, caret.focus);
  const focus = isEndSpared ? caret.focus - 1 : caret.focus;
  const gap = gapBehind(was, words, wordsBeside(text, focus), isEndSpared);
  const made = { text, caret: caretAt(besideSign(text, focus)), gap };
  return line.startsWith('>') ? made : closed(made, words);
}

/**
 * A text in which nobody's own words go on with the quotation at the end of what has been put in before the caret. But one that is a point of
 * a list goes on as such.
 */
export function closed(made: Written, words: string): Written {
  const { line, offset } = lineAt(made);
  const isBehind =
    offset === line.length && !isItem(line) && bareText(line) === bareText(lastLineOf(words.trimEnd()));
  return isBehind && endsQuoted(words) ? { ...made, gap: 'own words' } : made;
}

/** The text with something put in at the caret, which is selected. */
function placed(target: Written, given: string, was: Was = 'letters'): Written {
  const written = given.includes('\n') ? endMarks(target) : target;
  const words = withBulletsThere(written, amongMarks(written, given), was);
  const { text, caret } = written;
  const { line, index, start, offset } = lineAt(written);
  const at = caret.focus;
  const sign = beginningOf(written);
  const isBegun = line === sign && offset === sign.length;
  const lines = words.replace(/\n$/, '');
  // Where nothing is counted, as in a list of songs, a number belongs to its words.
  if (isBegun && numberOf(lines) && !countedList(text.split('\n'), [index, index]))
    return withSelected(written, [start, start + line.length], asFarInAs(indentOf(line), lines));
  // A point that was cut by its words is only these in a line that was begun for them, and so is a heading by itself in a new point.
  const isPointAsWords = was === 'one line' && isItem(words);
  const isHeadingAsWords = isItem(line) && signOf(lines).startsWith('#') && !lines.includes('\n');
  if (isBegun && (isPointAsWords || isHeadingAsWords))
    return placed(written, lines.slice(signOf(lines).length), 'words');
  if (isBegun && sign && signOf(words))
    return withSelected(written, [start, start + line.length], inBegunPoint(written, lines));
  // A line that has only begun was meant for them.
  if (areLines(was) && isBegun && sign) return withSelected(written, [at, at], withSignOf(written, lines));
  const [beside, behind] = wordsBeside(text, at);
  // Several lines of which the first has a sign are no words for a sentence, though the last one may end amid its own.
  const areBlocks = beside.trim() !== '' && lines.includes('\n') && signOf(lines) !== '';
  if (areLines(was) || areBlocks) return putLines(written, lines, was);
  const isTooFar = was === 'words' && isBeforeSpace(beside, words, behind);
  if (isTooFar) return placed({ ...written, caret: caretAt(at - 1) }, words, was);
  const [before, after] = spacesFor(beside, words, behind, was);
  const own = words.slice(before < 0 ? 1 : 0, after < 0 ? -1 : undefined);
  return withSelected(written, [at, at], own, [before > 0 ? ' ' : '', after > 0 ? ' ' : '']);
}

/** Points with the bullets of the list into which they come. Amid a sentence, they are only words. */
function withBulletsThere(written: Written, words: string, was: Was): string {
  const { line, index } = lineAt(written);
  const arePoints = areLines(was) || words.includes('\n') || line === signOf(line);
  const lines = written.text.split('\n');
  return arePoints ? withBulletsOf(words, lines.slice(0, line ? index + 1 : index), lines[index + 1]) : words;
}

/** Puts words between two places, with what parts them from others, and selects them. */
function withSelected(
  written: Written,
  [from, to]: [number, number],
  words: string,
  [before, after] = ['', ''],
): Written {
  const { text } = replaced(written.text, [from, to], before + words + after);
  const anchor = from + before.length;
  return recounted(written, { text, caret: { anchor, focus: anchor + words.length } });
}

/** Whether a line is finished by the words of another that comes to its end. Those of an item are none behind a paragraph. */
function isFinishedBy(text: string, at: number, other: string): boolean {
  const { line, index, offset } = lineAt({ text, caret: caretAt(at) });
  const [sign, own] = [signOf(line), signOf(other)];
  const isInList = pointsAt(text.split('\n'), index).length > 0;
  if (own.startsWith('>')) return false;
  const isWhole = sign !== '' && !sign.startsWith('>');
  return (
    finishes(line.slice(sign.length, offset), other.slice(own.length), isWhole) ||
    (isItem(other) && !isInList)
  );
}

/** Whether two items have the same sort of sign. */
const isSameSort = (one: string, other: string) => !numberOf(one) === !numberOf(other);

/**
 * How far in an item is to stand between others: as far as it did, where there are points for that, or further where it would else tear
 * one from those below it, or where only those further in are of its sort.
 */
function levelBetween(item: string, above: string[], below = ''): number {
  const points = pointsAt(above, above.length - 1);
  const own = Math.min(depthOf(item), points.length);
  const isList = isItem(below);
  const held = isList ? Math.min(depthOf(below), points.length) : Math.floor(widthBefore(below) / 4);
  // What only explains a point goes on with the next one.
  const least = Math.max(own, isList || points.length === 0 ? held : 0);
  const sameSort = points.findIndex((point, level) => level >= least && isSameSort(point, item));
  return sameSort < 0 ? Math.max(least, held) : sameSort;
}

/**
 * Lines that come between others, with their items in the lists that are there. Sub-points stay further in than a point that comes along
 * below them.
 */
function inListsOf(lines: string, above: string[], below?: string): string {
  const made = [...above];
  const none = Number.POSITIVE_INFINITY;
  const own = lines.split('\n');
  const lowest = Math.min(...own.filter(isItem).map(depthOf));
  let [outermost, level, before] = [none, none, above];
  for (const line of own) {
    const depth = depthOf(line);
    if (isItem(line) && depth < outermost) {
      if (outermost === none) before = [...made];
      level = Math.min(level, Math.max(levelBetween(line, before, below), depth - lowest));
      outermost = depth;
    }
    const isInList = isItem(line) || (outermost < none && widthBefore(line) > 0);
    if (!isInList && line.trim()) [outermost, level] = [none, none];
    made.push(isInList ? furtherIn(line, level - outermost) : line);
  }
  return made.slice(above.length).join('\n');
}

/**
 * Lines in the place of one that has only begun. A single point is as far in as that, with what is below it. Several stand further in where
 * they did, and there is a point for them. And a point with others below it, which stood further out, comes behind a list that ends so.
 */
function inBegunPoint(written: Written, lines: string): string {
  const { line, index } = lineAt(written);
  const all = written.text.split('\n');
  const isInList = (at: number) => pointsAt(all, at).length > depthOf(line);
  const haveOthers = lines.split('\n').some((one) => depthOf(one) > depthOf(lines));
  const areOuter = isItem(lines) && depthOf(lines) < depthOf(line) && haveOthers;
  const areBehind = areOuter && isInList(index - 1) && !isInList(index + 1);
  if (!isItem(line) || (isOnePoint(lines) && !areBehind)) return asFarInAs(line, lines);
  return inListsOf(lines, all.slice(0, index), areBehind ? all[index + 1] : line);
}

/** Whole lines stay lines. Only one that was selected without its end may be words at its new place. */
function putLines(written: Written, given: string, was: Was): Written {
  const { text } = written;
  const at = beforeSign(text, written.caret.focus);
  const [isStart, isEnd] = [isLineStart(text, at), letterAt(text, at) === ''];
  const [before, behind] = wordsBeside(text, at);
  const above = text
    .slice(0, at)
    .split('\n')
    .slice(0, isStart ? -1 : undefined);
  const [own = '', ...next] = text.slice(at - before.length).split('\n');
  const below = isEnd ? next : [own, ...next];
  const lines = countedAnew(inListsOf(given, above, below[0]).split('\n'), above, below).join('\n');
  const words = lines.slice(signOf(lines).length);
  const isParted = stayLines(was, before, words, isItem(lines));
  const isFinished = isFinishedBy(text, at, lines);
  const isAmidWords = !isStart && !(isEnd && isParted && !isFinished);
  const isBeforeWords = isStart && !isEnd && !signOf(own);
  const isItemAsWords = isBeforeWords && isItem(lines);
  if (was === 'one line' && (isAmidWords || isItemAsWords)) return placed(written, words, 'words');
  // Where the last line's end was selected, it comes, too: an empty line above others stays below that.
  const isFilled = isOpenLine(was) || !isStart || at === text.length;
  // No sign stands within a line.
  const isBroken = !isStart && signOf(lines) !== '';
  const isSpaced = !isStart && spacesFor(before, lines, behind)[0] > 0;
  const rest = cutOff(text, at);
  if (!isEnd || !isFilled)
    return withSelected(written, [at, rest.start], `${lines}\n`, [
      isBroken ? '\n' : isSpaced ? ' ' : '',
      rest.sign,
    ]);
  return withSelected(written, [at, at], lines, [isParted ? '\n' : '', '']);
}

/**
 * Lines that come into a quotation or a list belong to it, as its own do, unless they have signs themselves. Paragraphs are no items, and
 * neither are verses.
 */
function withSignOf(written: Written, words: string): string {
  const { line, offset } = lineAt(written);
  const sign = beginningOf(written);
  if (isItem(line) && /^\d+[.)]\u00a0/m.test(words)) return words;
  const [first = '', ...others] = words.split('\n');
  const isWithin = sign !== '' && offset >= sign.length && !sign.startsWith('#');
  // Items belong to the point that the line explains. Before any line that is set in they are as far in as that.
  const isBefore = !signOf(line) && line.length > offset && offset === indentOf(line).length;
  const indent = isBefore ? indentOf(line) : indentInPoint(written);
  if (indent && signOf(first) && others.length > 0) return setIn(words, indent);
  const haveSigns = signOf(first) !== '' || (signOf(line) !== '' && others.some(signOf));
  if (!isWithin || haveSigns || (isItem(line) && /\n\s*\n/.test(words))) return words;
  return [first, ...others.map((one) => setIn(one, sign))].join('\n');
}

/** A text that goes on in a line of its own where something is to be pasted that ends with an item, a quotation or a heading. */
function withLineBehind(written: Written, pasted: string): Written {
  const last = pasted.slice(pasted.lastIndexOf('\n') + 1);
  const [from, to] = placeOf(written, pasted);
  const isWord = last === pasted && !isLineStart(written.text, from);
  return isWord || !signOf(last) || !wordsBeside(written.text, to)[1].trim() ? written : cutBehind(written);
}

/** A text whose words behind the caret begin the next line, with the same sign. */
function cutBehind(written: Written): Written {
  const { text, caret } = endMarks(written);
  const end = endsOf(caret)[1];
  const { sign, start } = cutOff(text, end);
  return recounted(written, { text: replaced(text, [end, start], `\n${sign}`).text, caret });
}

/** Pastes whole lines before the words of another, which keeps its sign, and is where one goes on. A heading is pushed down as a whole. */
function pasteBefore(written: Written, words: string, was: Was): Written {
  const { line, start, offset } = lineAt(written);
  const isHeading = line.startsWith('#') && offset === signOf(line).length;
  const place = isHeading ? { text: written.text, caret: caretAt(start) } : written;
  const { text, caret } = putBeside(cutBehind(place), words.replace(/\n$/, ''), was);
  const below = lineAt({ text, caret: caretAt(caret.focus + 1) });
  return { text, caret: caretAt(below.start + beforeWords(below.line).length) };
}

/** Whether there are words of one line on both sides of what is selected. */
function isAmidWords({ text, caret }: Written): boolean {
  const [from, to] = endsOf(caret);
  const [before, behind] = wordsBeside(text, from, to);
  const isInLine = !text.slice(from, to).includes('\n');
  return isInLine && before.slice(signOf(before).length).trim() !== '' && behind.trim() !== '';
}

/**
 * Pastes what comes from elsewhere: nobody puts letters of that into a word, or a heading into a line. A single line joins a sentence, also
 * where its end has come along. At a line's end there is one already, and the next words come below that. Undefined where the browser does
 * as well.
 */
export const paste = keepingMarks(
  (target: Written, pasted: string, was: Was = wasElsewhere(pasted, target.gap)): Written | undefined => {
    const [from, to] = endsOf(target.caret);
    const isAtEnd = !wordsBeside(target.text, from, to)[1].trim();
    const lines = pasted.replace(/(?<=.)\n+$/, '');
    const isEndSpared = isAtEnd ? !signOf(pasted) : !lines.includes('\n') && isAmidWords(target);
    const given = isEndSpared ? lines : pasted;
    const written = openFor(inBegunLine(target), given);
    const words = withSignOf(written, given);
    const isEnded = words.endsWith('\n');
    // An empty line is filled, whatever comes there.
    const areBlocks =
      signOf(words) !== '' && words.includes('\n') && (isEnded || lineAt(written).line !== '');
    if (isEnded && !areBlocks && !isAtEnd && from === to) return pasteBefore(written, words, was);
    const place = areBlocks ? written : withLineBehind(written, given);
    const made = putBeside(place, words, areBlocks ? (isEnded ? 'lines' : 'open lines') : was);
    if (isBelowLine(made.gap)) return made;
    if (isAtEnd && given !== pasted) return { ...made, gap: 'own line' };
    // The browser would go on within what was pasted.
    const isAlike = made.text === replaced(target.text, [from, to], pasted).text;
    return isAlike ? undefined : made;
  },
);

/**
 * Moves what is selected to another place, as one drags it there, or copies it, and selects it. Whole lines fall below another, such as one
 * that was chosen as a line, and words beside one: only letters are meant to come into a word.
 */
export function move(
  selected: Written,
  place: number,
  { isCopied = false, isLine = false }: { isCopied?: boolean; isLine?: boolean } = {},
): Written {
  const copied = copyOut(selected, true);
  const [words, was]: [string, Was] = [copied.words, isLine ? 'lines' : copied.was];
  const [from, last] = endsOf(selected.caret);
  const target = was === 'letters' ? place : besideWord(selected.text, place);
  const written = toMove(selected);
  const at = target >= last ? target + written.text.length - selected.text.length : target;
  const { text, caret } = written;
  const [start, end] = endsOf(caret);
  if (isCopied ? place > from && place < last : at >= start && at <= end) return written;
  const to = areLines(was) ? beforeSign(text, at) : besideSign(text, at);
  const isAmid = /lines/.test(was) && !isLineStart(text, to);
  const below = isAmid ? Math.min(`${text}\n`.indexOf('\n', to) + 1, text.length) : to;
  const rest = isCopied ? { text, caret: caretAt(below) } : takeOut(written, below);
  // An empty line below the one that they are dropped on parts that from the next, and stays below them.
  const isAboveEmpty = isAmid && isOpenLine(was) && rest.text[rest.caret.focus] === '\n';
  const made = placed(rest, signedAt(rest, words, was), isAboveEmpty ? 'lines' : was);
  const moved = made.text.slice(...endsOf(made.caret));
  const anchor = made.caret.anchor + moved.length - moved.trimStart().length;
  return { text: made.text, caret: { anchor, focus: anchor + moved.trim().length } };
}
