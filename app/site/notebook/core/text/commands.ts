import { caretAt, endsOf } from '../../../lib/writing/caret';
import { findLineLeft, type LineLeft, lineLeftAt } from '../../../lib/writing/lines-left';
import {
  areLines,
  areWords,
  erasesGap,
  fillsGap,
  gapOf,
  isOpenLine,
  isSentenceEnded,
  needSpace,
  spacesFor,
  spareSpace,
  type Was,
} from '../../../lib/writing/spaces';
import { lineAt, placeFor, replaced, type Written } from '../../../lib/writing/written';
import { cutLine, toggleMark, withItsMarks, withoutMarks } from './marks';
import { counted, countedInRows } from './numbers';
import { depthOf, isItem, numberOf, outdented, signOf } from './signs';

// What keys and buttons make of a note's text. Its signs are those that the preview reads.

/** Any that begins a word. */
const LETTER = 'a';
const RULE = `\n\n${'─'.repeat(32)}\n\n`;

/** The text with something in the place of the selection. */
const typed = ({ text, caret }: Written, put: string) => replaced(text, endsOf(caret), put);

/** A text as lines, and the places of its selection among them. */
interface Lines {
  lines: string[];
  first: number;
  /** Not the last one of which only the beginning is selected. */
  last: number;
}

function linesIn({ text, caret }: Written): Lines {
  const [from, to] = endsOf(caret);
  const lineAt = (position: number) => text.slice(0, position).split('\n').length - 1;
  const isEndOfLine = to > from && text[to - 1] === '\n';
  return { lines: text.split('\n'), first: lineAt(from), last: lineAt(isEndOfLine ? to - 1 : to) };
}

/**
 * The text with other signs before its lines. The caret stays among its words, by how many letters of the line are behind
 * it, and whole lines stay selected as such.
 */
function withLines(
  { text, caret }: Written,
  lines: string[],
  lettersBehind = (line: string, offset: number) => line.length - offset,
): Written {
  const before = text.split('\n');
  const isSelection = caret.anchor !== caret.focus;
  function moved(position: number): number {
    const above = text.slice(0, position).split('\n');
    const index = above.length - 1;
    const [was = '', is = ''] = [before[index], lines[index]];
    const offset = above[index]?.length ?? 0;
    const behind = lettersBehind(was, offset);
    const start = lines.slice(0, index).join('\n').length + (index > 0 ? 1 : 0);
    if (isSelection && offset === 0) return start;
    return start + Math.max(is.length - behind, Math.min(signOf(is).length, is.length));
  }
  return { text: lines.join('\n'), caret: { anchor: moved(caret.anchor), focus: moved(caret.focus) } };
}

/** Counts the items around the caret anew after a command, where they were counted before. */
function recounted(before: Written, after: Written): Written {
  const { lines, first, last } = linesIn(before);
  let [start, end] = [first, last];
  while (isItem(lines[start - 1])) start--;
  while (isItem(lines[end + 1])) end++;
  const list = lines.slice(start, end + 1);
  if (counted(list).join() !== list.join()) return after;
  const [from, to] = endsOf(before.caret);
  // The line behind the selection has become the end of the first one.
  const isJoined = from < to && !isLineStart(before.text, from) && isLineStart(before.text, to);
  const now = countedInRows(lines, [first, isJoined ? last + 1 : last], after.text.split('\n'));
  const newEnd = now.length - (lines.length - end - 1);
  return withNumbers(after, [
    ...now.slice(0, start),
    ...counted(now.slice(start, newEnd)),
    ...now.slice(newEnd),
  ]);
}

/** The text with other numbers before its lines. */
function withNumbers(written: Written, lines: string[]): Written {
  const made = withLines(written, lines);
  // What was cut before a sign is put in there again.
  const isBeforeSign = written.caret.anchor === written.caret.focus && lineAt(written).offset === 0;
  return isBeforeSign ? { ...made, caret: caretAt(lineAt(made).start) } : made;
}

/** Leaves the list or the quotation that an empty line has begun to go on with. What follows it stands by itself. */
function leaveBlock(written: Written): Written | undefined {
  const { lines, first } = linesIn(written);
  const left = eraseSign(written);
  const isWithin = (line = '') => isItem(line) || line.startsWith('>');
  const isEnd = depthOf(lines[first]) === 0 && isWithin(lines[first - 1]) && !isWithin(lines[first + 1]);
  return left && isEnd ? replaced(left.text, endsOf(left.caret), '\n') : left;
}

/** Enter goes on with a list or a quotation, and ends it on an empty line. Undefined where it only begins a line. */
export function enter(written: Written): Written | undefined {
  const { focus } = written.caret;
  // The space behind words that have just been pasted doesn't begin the next line.
  if (written.gap === 'space behind')
    return enter({ text: written.text, caret: { anchor: focus, focus: focus + 1 } });
  if (written.caret.anchor !== written.caret.focus) return enter(typed(written, '')) ?? typed(written, '\n');
  const { line, start, offset } = lineAt(written);
  const sign = signOf(line);
  const { before, after, signs } = cutLine(line, offset);
  if (offset < sign.length || (!sign && before === line.slice(0, offset))) return undefined;
  if (sign && line === sign) return leaveBlock(written);
  // Three stars part two thoughts. The first has become the sign of an item, and taken the second for that.
  if (line === '• *') return replaced(written.text, [start, start + line.length], '* * *\n');
  const begun = `${before}\n${sign.startsWith('#') ? '' : sign}`;
  const { text } = written;
  const made = replaced(text, [start, start + line.length], begun + after);
  return recounted(written, { ...made, caret: caretAt(start + begun.length + signs) });
}

/** Goes on with lines that were begun elsewhere, in a line of their own where the last one has ended with its sentence. */
export function goOn(written: Written, lines: string[]): Written {
  const { line, offset } = lineAt(written);
  const isEnded = offset > 0 && offset === line.length && line !== signOf(line) && isSentenceEnded(line);
  const begun = isEnded ? (enter(written) ?? typed(written, '\n')) : written;
  return lines.some(Boolean) ? typed(begun, lines.join('\n')) : begun;
}

/** Takes away what is selected, and words with the space that would be left over. Undefined where the browser does as well. */
export function erase(written: Written): Written | undefined {
  const { text, caret } = written;
  if (caret.anchor === caret.focus) return undefined;
  const selected = withItsMarks(written);
  const [from, to] = endsOf(selected.caret);
  const spare = spareBeside(selected);
  const gone: [number, number] = [spare < 0 ? from - 1 : from, spare > 0 ? to + 1 : to];
  const made = recounted(written, replaced(text, gone, ''));
  return made.text === typed(written, '').text ? undefined : { ...made, gap: gapOf(spare) };
}

/**
 * A key that erases one letter. Where that is the end of a line, the next one's words come without their sign. Undefined where the browser
 * does as well.
 */
export function eraseBeside({ text, caret, gap }: Written, isBackward: boolean): Written | undefined {
  const { anchor, focus } = caret;
  const at = isBackward ? focus - 1 : focus;
  if (anchor !== focus) return undefined;
  if (erasesGap(gap, isBackward, text[at]))
    return { text, caret: caretAt(gap === 'gap behind' ? at : focus) };
  if (text[at] !== '\n') return undefined;
  const [above, below] = [at, at + 1].map((place) => lineAt({ text, caret: caretAt(place) }).line);
  const sign = above ? signOf(below ?? '') : '';
  const joined = replaced(text, [at, at + 1 + sign.length], '');
  const made = recounted({ text, caret: caretAt(at + 1) }, joined);
  return sign || made.text !== joined.text ? made : undefined;
}

/** On which side of selected words a space would be left over. That of a line's sign never is. */
function spareBeside(written: Written): -1 | 0 | 1 {
  const { text, caret } = written;
  const [from, to] = endsOf(caret);
  const { words, was } = copyOut(written);
  const [before, behind] = wordsBeside(text, from, to);
  return was === 'words' ? spareSpace(before.slice(signOf(before).length), words, behind) : 0;
}

/** Types where words were taken out. Undefined where the browser does as well. */
function typeInGap({ text, caret, gap }: Written, words: string): Written | undefined {
  if (!gap || !fillsGap(gap, words)) return undefined;
  const filled = replaced(text, endsOf(caret), ' ');
  const begun = gap === 'gap before' ? filled : { ...filled, caret };
  return words === ' ' ? begun : typed(begun, words);
}

/**
 * Types over what is selected. Words for several items are an item, as they would be if the signs were none of the text. But
 * whoever replaces everything begins anew.
 * Undefined where the browser does as well.
 */
export function typeOver(written: Written, words: string): Written | undefined {
  const { text, caret } = written;
  if (caret.anchor === caret.focus) return typeInGap(written, words);
  const [from, to] = endsOf(placeFor(written, words));
  const { line, offset } = lineAt({ text, caret: caretAt(from) });
  const isAll = from === 0 && to === text.length;
  const areItems = offset === 0 && !isAll && isItem(line) && text.slice(from, to).includes('\n');
  const made = recounted(written, replaced(text, [areItems ? from + signOf(line).length : from, to], words));
  return made.text === replaced(text, endsOf(caret), words).text ? undefined : made;
}

/** Makes room for a letter that is about to be composed, as one that is typed would. Undefined likewise. */
export function makeRoom(written: Written): Written | undefined {
  const made = typeOver(written, LETTER);
  return made && replaced(made.text, [made.caret.focus - LETTER.length, made.caret.focus], '');
}

/** Where a line begins for whoever is at its first word, behind its sign. Any other place stays. */
function beforeSign(text: string, at: number): number {
  const { line, start, offset } = lineAt({ text, caret: caretAt(at) });
  return offset === signOf(line).length && offset < line.length ? start : at;
}

/**
 * What is cut or dragged: lines all of whose words are selected take their first sign and their last end along, with a space that
 * nobody sees before it, and marked words their signs.
 */
export function toMove(selected: Written): Written {
  const written = withItsMarks(selected);
  const { text, caret } = written;
  const [from, to] = endsOf(caret);
  const start = beforeSign(text, from);
  const [, behind] = wordsBeside(text, from, to);
  const isEndSelected = isLineStart(text, to);
  if (from === to || !isLineStart(text, start) || (!isEndSelected && behind.trim())) return written;
  const end = isEndSelected ? to : Math.min(to + behind.length + 1, text.length);
  return { text, caret: { anchor: start, focus: end } };
}

/** What is selected, or goes along with that where it is moved, and what it is of the text. */
export function copyOut(written: Written, isMoved = false): { words: string; was: Was } {
  const { text, caret } = isMoved ? toMove(written) : written;
  const [from, to] = endsOf(caret);
  const words = text.slice(from, to);
  const isWhole = isLineStart(text, from) && words.trim() !== '';
  if (isWhole && (words.endsWith('\n') || to === text.length)) {
    const isEndSelected = words.endsWith('\n') && to === endsOf(written.caret)[1];
    return { words, was: isEndSelected ? 'lines' : /\n./s.test(words) ? 'open lines' : 'one line' };
  }
  const [before, behind] = wordsBeside(text, from, to);
  return { words, was: areWords(before, words, behind) ? 'words' : 'letters' };
}

/**
 * Takes out what is cut, or dragged elsewhere: words with the space that would be left over, and the text's last lines with
 * the end of the one above them. The caret stays at its place, or goes to another.
 */
export function takeOut(written: Written, at?: number): Written {
  const { text, caret } = written;
  const [from, to] = endsOf(caret);
  const { words, was } = copyOut(written);
  const spare = spareBeside(written);
  const isLast = areLines(was) && !words.endsWith('\n') && letterAt(text, from - 2) !== '';
  const gone: [number, number] = [spare < 0 || isLast ? from - 1 : from, spare > 0 ? to + 1 : to];
  const place = at === undefined || at < gone[1] ? Math.min(at ?? from, gone[0]) : at - gone[1] + gone[0];
  const made = recounted(written, { ...replaced(text, gone, ''), caret: caretAt(place) });
  return at === undefined ? { ...made, gap: gapOf(spare) } : made;
}

/**
 * Cuts what is selected. Where nobody has selected the last line's end, an empty one stays, for whoever goes on there, until the
 * others come in elsewhere.
 */
export function cut(written: Written): Written & { left?: LineLeft } {
  const { text, caret } = written;
  if (!isOpenLine(copyOut(written, true).was)) return { ...takeOut(toMove(written)), cut: text };
  const [from, to] = endsOf(caret);
  const made = recounted(written, replaced(text, [from, `${text}\n`.indexOf('\n', to)], ''));
  return { ...made, cut: text, left: lineLeftAt(wordsIn(made.text), lineAt(made).index) };
}

/** The words of each line, without its sign. */
const wordsIn = (text: string) => text.split('\n').map((line) => line.slice(signOf(line).length));

/** The text without the empty line that a cut has left, unless somebody has gone on to write there, or is there. */
export function withoutLineLeft(written: Written, left: LineLeft): Written {
  const { text, caret } = written;
  const lines = text.split('\n');
  const index = findLineLeft(wordsIn(text), left);
  if (index < 0 || lines.length === 1 || lineAt(written).index === index) return written;
  const start = lines.slice(0, index).join('\n').length;
  const line = { anchor: start, focus: start + (lines[index]?.length ?? 0) + 1 };
  return takeOut({ text, caret: line }, caret.focus);
}

/** A text but for the numbers of its items, and for empty lines at its end. */
const withoutNumbers = (text: string) => text.replace(/^([ \t]*)\d+(?=[.)][ \t])/gm, '$1').trimEnd();

/**
 * Puts in what has been cut, copied or dragged, with the spaces or the line ends that part it from what is around it. An
 * item that comes to an empty one takes its place, and its level. What has just been cut there leaves all numbers as they were.
 */
export function putIn(written: Written, words: string, was?: Was): Written {
  const { text, caret } = placed(written, words, was);
  const isEndSpared = isOpenLine(was) && isLineStart(text, caret.focus);
  const focus = isEndSpared ? caret.focus - 1 : caret.focus;
  const made = { text, caret: caretAt(focus) };
  const { cut: before } = written;
  const isBack = before !== undefined && withoutNumbers(text) === withoutNumbers(before);
  return {
    ...(isBack ? withNumbers(made, before.split('\n')) : made),
    gap: text[focus] === ' ' ? 'space behind' : undefined,
  };
}

/** The text with something put in, which is selected. */
function placed(written: Written, words: string, was: Was = 'letters'): Written {
  const { text, caret } = written;
  const { line, start, offset } = lineAt(written);
  const isEmpty = line !== '' && line === signOf(line) && offset === line.length;
  if (isEmpty && caret.anchor === caret.focus && signOf(words)) {
    const [indent = '', own = ''] = [line, words].map((item) => /^[ \t]*/.exec(item)?.[0]);
    const items = words.replace(/\n$/, '').split('\n');
    const moved = items.map((item) => (item.startsWith(own) ? indent + item.slice(own.length) : item));
    return withSelected(written, [start, start + line.length], moved.join('\n'));
  }
  if (areLines(was)) return putLines(written, words.replace(/\n$/, ''), was);
  const [from, to] = endsOf(placeFor(written, words));
  const [beside, behind] = wordsBeside(text, from, to);
  const [before, after] = was === 'words' ? spacesFor(beside, words, behind) : [0, 0];
  const own = words.slice(before < 0 ? 1 : 0, after < 0 ? -1 : undefined);
  return withSelected(written, [from, to], own, [before > 0 ? ' ' : '', after > 0 ? ' ' : '']);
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

/** Whole lines stay lines. Only a last one, which can't be selected with its end, is words where it comes among words. */
function putLines(written: Written, lines: string, was: Was): Written {
  const { text } = written;
  let [from, to] = endsOf(placeFor(written, `${lines}\n`));
  if (from === to) from = to = beforeSign(text, to);
  const [isStart, isEnd] = [isLineStart(text, from), letterAt(text, to) === ''];
  const [before, behind] = wordsBeside(text, from, to);
  const isParted = !isStart && (signOf(lines) !== '' || needSpace(before, lines));
  const isAmidWords = isEnd ? !isStart && !isParted : !isStart || from < to;
  const areReplaced = from < to && !text.slice(from, to).includes('\n');
  if (was === 'one line' && (isAmidWords || areReplaced))
    return placed(written, lines.slice(signOf(lines).length), 'words');
  // An empty line above others stays, as it does below what is pasted there, unless the lines were just cut there.
  const isBack = written.cut !== undefined && isOpenLine(was);
  const isFilled = isBack || was === 'one line' || !isStart || from < to || to === text.length;
  // No sign stands within a line.
  const isBroken = !isStart && signOf(lines) !== '';
  const isSpaced = !isStart && spacesFor(before, lines, behind)[0] > 0;
  // What follows begins a line of its own, and not with the space that has parted two sentences.
  const end = !isStart && text[to] === ' ' ? to + 1 : to;
  if (!isEnd || !isFilled)
    return withSelected(written, [from, end], `${lines}\n`, [isBroken ? '\n' : isSpaced ? ' ' : '', '']);
  return withSelected(written, [from, to], lines, [isParted ? '\n' : '', '']);
}

/**
 * Pastes what comes from elsewhere: nobody puts letters of that into a word, or a heading into a line. Undefined where the
 * browser does as well.
 */
export function paste(written: Written, words: string): Written | undefined {
  const areBlocks = signOf(words) !== '' && words.includes('\n');
  const made = putIn(written, words, areBlocks ? (words.endsWith('\n') ? 'lines' : 'open lines') : 'words');
  return made.text === replaced(written.text, endsOf(written.caret), words).text ? undefined : made;
}

/** Moves what is selected to another place, as one drags it there, and selects it. Whole lines fall below another. */
export function move(selected: Written, at: number): Written {
  const written = toMove(selected);
  const { text, caret } = written;
  const [start, end] = endsOf(caret);
  if (at >= start && at <= end) return written;
  const { words, was } = copyOut(selected, true);
  const to = areLines(was) ? beforeSign(text, at) : at;
  const isAmid = /lines/.test(was) && !isLineStart(text, to);
  const place = isAmid ? Math.min(`${text}\n`.indexOf('\n', to) + 1, text.length) : to;
  const rest = takeOut(written, place);
  const made = placed(rest, words, was);
  const moved = made.text.slice(...endsOf(made.caret));
  const anchor = made.caret.anchor + moved.length - moved.trimStart().length;
  return { text: made.text, caret: { anchor, focus: anchor + moved.trim().length } };
}

const isLineStart = (text: string, at: number) => at === 0 || text[at - 1] === '\n';
const letterAt = (text: string, at: number) => (text[at] ?? '').replace('\n', '');
/** The words of a line before a place, and behind another. */
function wordsBeside(text: string, from: number, to = from): [before: string, behind: string] {
  const [start, end] = [lineAt({ text, caret: caretAt(from) }), lineAt({ text, caret: caretAt(to) })];
  return [start.line.slice(0, start.offset), end.line.slice(end.offset)];
}

/** Backspace behind a line's sign takes that away, or an item one level out. Undefined anywhere else. */
export function eraseSign(written: Written): Written | undefined {
  const { line, index, offset } = lineAt(written);
  const sign = signOf(line);
  if (written.caret.anchor !== written.caret.focus || !sign || offset !== sign.length) return undefined;
  const without = depthOf(line) > 0 ? outdented(line) : line.slice(sign.length);
  return recounted(written, withLines(written, written.text.split('\n').with(index, without)));
}

/**
 * What a space makes of the signs before it: an asterisk begins a list as well, and whoever types the sign that an item has got
 * by itself means that one. Undefined anywhere else.
 */
export function beginList({ text, caret }: Written): Written | undefined {
  const { line, start, offset } = lineAt({ text, caret });
  if (caret.anchor !== caret.focus) return undefined;
  if (/^[ \t]*\* $/.test(line.slice(0, offset))) return replaced(text, [caret.focus - 2, caret.focus], '• ');
  const sign = signOf(line);
  const typed = line.slice(sign.length, offset);
  const number = numberOf(line);
  const isAgain = number ? typed === `${number}. ` || typed === `${number}) ` : /^[-*•] $/.test(typed);
  return isItem(line) && isAgain ? replaced(text, [start + sign.length, start + offset], '') : undefined;
}

/**
 * Tab moves items of a list a level in, or out again, with all below them. In any other line it is a letter, which is taken
 * back likewise.
 */
export function tab(written: Written, isOutwards: boolean): Written {
  const { lines, first, last } = linesIn(written);
  const [line = '', above = ''] = [lines[first], lines[first - 1]];
  if (!isItem(line)) {
    if (written.caret.anchor === written.caret.focus)
      return isOutwards ? takeTabBack(written) : typed(written, '\t');
    const isMeant = (one: string, index: number) =>
      first < last && index >= first && index <= last && one.trim() !== '' && signOf(one) === '';
    const indented = (one: string) => (isOutwards ? one.replace(/^\t/, '') : `\t${one}`);
    return withLines(
      written,
      lines.map((one, index) => (isMeant(one, index) ? indented(one) : one)),
    );
  }
  const depth = depthOf(line);
  if (isOutwards ? depth === 0 : !isItem(above) || depthOf(above) < depth) return written;
  let end = last;
  while (isItem(lines[end + 1]) && depthOf(lines[end + 1] ?? '') > depth) end++;
  const moved = lines.map((one, index) => {
    if (index < first || index > end || !isItem(one)) return one;
    return isOutwards ? outdented(one) : `\t${one}`;
  });
  return recounted(written, withLines(written, moved));
}

/** Takes away the tab before the caret, or else the one that its line begins with. */
function takeTabBack(written: Written): Written {
  const { text, caret } = written;
  const at = [caret.focus - 1, lineAt(written).start].find((place) => text[place] === '\t');
  if (at === undefined) return written;
  return { ...replaced(text, [at, at + 1], ''), caret: caretAt(Math.max(at, caret.focus - 1)) };
}

/** Gives the touched lines a sign in the place of their own, or takes it from them where all have it. */
function toggleSign(written: Written, sign: string): Written {
  const { lines, first, last } = linesIn(written);
  const touched = lines.slice(first, last + 1);
  const areBlank = touched.every((line) => !line.trim());
  const isMeant = (line: string) => areBlank || line.trim() !== '';
  const kindOf = (one: string) => one.trim().replace('-', '•');
  const areOn = touched.filter(isMeant).every((line) => kindOf(signOf(line)) === kindOf(sign));
  const isHeading = sign.startsWith('#');
  const changed = lines.map((line, index) => {
    if (index < first || index > last || !isMeant(line)) return line;
    const indent = isItem(line) && isItem(sign) ? (/^\s*/.exec(line)?.[0] ?? '') : '';
    const words = line.slice(signOf(line).length);
    return (areOn ? '' : indent + sign) + (isHeading ? withoutMarks(words).line : words);
  });
  return withLines(written, changed, isHeading ? wordsBehind : undefined);
}

function wordsBehind(line: string, offset: number): number {
  const { line: words, position } = withoutMarks(line, offset);
  return words.length - position;
}

export type Format = 'bold' | 'italic' | 'h1' | 'h2' | 'quote' | 'bullet' | 'hr';

/** What the formatting buttons do. */
export const FORMATS: Record<Format, (written: Written) => Written> = {
  bold: (written) => toggleMark(written, 'bold'),
  italic: (written) => toggleMark(written, 'italic'),
  h1: (written) => toggleSign(written, '# '),
  h2: (written) => toggleSign(written, '## '),
  quote: (written) => toggleSign(written, '> '),
  bullet: (written) => toggleSign(written, '• '),
  hr: (written) => typed(written, RULE),
};
