import { type Caret, caretAt, endsOf } from '../../../lib/writing/caret';
import {
  areSentences,
  closesWord,
  erasesGap,
  fillsGap,
  gapAt,
  isBelowLine,
  isMissing,
} from '../../../lib/writing/spaces';
import { type Command, lineAt, replaced, stillWithin, type Written } from '../../../lib/writing/written';
import { copyOut, toMove } from './copying';
import { eraseSign } from './formats';
import {
  behindSign,
  inBegunLine,
  indentInPoint,
  isLineStart,
  letterAt,
  linesIn,
  placeOf,
  pointAround,
  recounted,
  signBelow,
  throughSign,
  typed,
  withLines,
  wordsBeside,
} from './lines';
import { besideSign, cutLine, endMarks, isAmidSign, joinAround, partSigns, withItsMarks } from './marks';
import { withSpare } from './moving';
import { keepingGap, keepingMarks, marksToType, markTyped } from './next-letter';
import { beforeWords, indentOf, isItem, outdented, signOf } from './signs';

// What keys write and erase in a note's text.

/** Any that begins a word. */
const LETTER = 'a';

/** Leaves the list, the quotation or the point that an empty line has begun to go on with. What follows a list or a quotation stands by itself. */
function leaveBlock(written: Written): Written | undefined {
  const { lines, first } = linesIn(written);
  const line = lines[first] ?? '';
  const left = signOf(line) ? eraseSign(written) : withLines(written, lines.with(first, outdented(line)));
  const isOutermost = !pointAround(lines, first);
  const isWithin = (line = '') => isItem(line) || line.startsWith('>');
  const isEnd = isOutermost && isWithin(lines[first - 1]) && !isWithin(lines[first + 1]);
  return left && isEnd ? replaced(left.text, endsOf(left.caret), '\n') : left;
}

/** Enter goes on with a list or a quotation, and ends it on an empty line. Undefined where it only begins a line. */
export const enter = cutting(goOnBelow);

/** A command that cuts a line in two. A space at the caret stays at its end, where nobody sees it, and parts the two if they join again. */
function cutting(command: Command): Command {
  return keepingMarks((written) => {
    if (isBelowLine(written.gap)) return inBegunLine(written);
    const isSpaced = written.gap === 'space behind' || written.gap === 'gap before';
    const spaced = stillWithin((isSpaced && typeInGap(written, ' ')) || behindSpace(written), written);
    const isBrowsers = spaced === written && !written.gap;
    return keepingGap(command(spaced) ?? (isBrowsers ? undefined : typed(spaced, '\n')), spaced);
  });
}

/** A text that is cut between a word and a space: the next line begins with the word behind that, and what is typed there is parted from it. */
function behindSpace(written: Written): Written {
  const { text, caret, gap } = written;
  const [before, behind] = wordsBeside(text, ...endsOf(caret));
  const [from, to] = endsOf(caret);
  // Signs that end at the caret belong to the words before it.
  const areEnding = from === to && marksToType(written).length > 0;
  const spaces = (areEnding ? /^[*_]* +(?=\S)/ : /^ +(?=\S)/).exec(behind)?.[0].length;
  // Those before a line's sign part no words.
  if (gap || !spaces || (from < to && isLineStart(text, to))) return written;
  // What is left of another line stays one.
  if (text.slice(from, to).includes('\n'))
    return { text, caret: { anchor: from, focus: to + spaces }, gap: 'gap behind' };
  if (from < to) return behindSpace(erase(written) ?? typed(written, ''));
  return /\S$/.test(before) ? { text, caret: caretAt(caret.focus + spaces), gap: 'gap behind' } : written;
}

function goOnBelow(target: Written): Written | undefined {
  const written = inBegunLine(target);
  const { text, gap } = written;
  const { focus } = written.caret;
  // The end of a line that has just been pasted is there already.
  if (gap === 'end behind' || (written !== target && !lineAt(written).line)) {
    const sign = signOf(lineAt({ text, caret: caretAt(focus + 1) }).line);
    return { text, caret: caretAt(focus + 1 + sign.length), gap: 'line behind' };
  }
  if (written.caret.anchor !== written.caret.focus) {
    const parted = withItsMarks(written);
    const rest = recounted(parted, joinAround(parted.text, endsOf(parted.caret)));
    return beforeLine(parted) ?? goOnBelow(rest) ?? typed(rest, '\n');
  }
  const { line, start, offset } = lineAt(written);
  const indent = indentInPoint(written);
  const sign = signOf(line) || indent;
  const { before, after, signs } = cutLine(line, offset);
  const isAsItWas = before === line.slice(0, offset) && after === line.slice(offset);
  if (offset < sign.length) return undefined;
  // What only looks like a sign where it begins a line is a word again when that joins the one above.
  const isWord = offset > sign.length && beforeWords(after) !== '';
  const isHeading = sign.startsWith('#');
  const whole = signs > 0 || isWord || isHeading ? { text, caret: written.caret, gap } : undefined;
  if (!sign && isAsItWas) return whole && { ...typed(written, '\n'), whole };
  if (sign && line === sign && written.above !== undefined)
    return recounted(written, replaced(text, [start, start + line.length], signBelow(written)));
  if (sign && line === sign) return leaveBlock(written);
  // A heading is pushed down as a whole.
  if (isHeading && offset === sign.length)
    return {
      text: replaced(written.text, [start, start], '\n').text,
      caret: caretAt(written.caret.focus + 1),
    };
  // Three stars part two thoughts. The first has become the sign of an item, and taken the second for that.
  if (line === '• *') return replaced(written.text, [start, start + line.length], '* * *\n');
  const begun = `${before}\n${signBelow(written)}`;
  const made = replaced(text, [start, start + line.length], begun + after);
  const next = recounted(written, {
    ...made,
    caret: caretAt(start + begun.length + (isAsItWas ? 0 : signs)),
  });
  return whole ? { ...next, whole } : next;
}

/** Enter for what is selected from one line to another: what is left of that stays a line of its own sort. Undefined anywhere else. */
function beforeLine(written: Written): Written | undefined {
  const { text, caret } = written;
  const to = endsOf(caret)[1];
  const [from, start] = placeOf(written, '\n');
  const { line, offset } = lineAt({ text, caret: caretAt(to) });
  const isStart = isLineStart(text, start);
  if (!text.slice(from, start).includes('\n') || (!isStart && offset === line.length)) return undefined;
  const made = replaced(text, [from, start], `\n${isStart ? '' : beforeWords(line)}`);
  return recounted(written, { ...made, caret: caretAt(made.caret.focus + to - start) });
}

/** The text before a line was begun in which nothing is written any more without what stands between two places. */
function beforeBegun({ text, begun }: Written, [from, to]: [number, number]): Written | undefined {
  const { line, start, offset } = lineAt({ text, caret: caretAt(from) });
  const rest = line.slice(0, offset) + line.slice(to - start);
  return begun && from < to && to <= start + line.length && rest === beforeWords(rest) ? begun : undefined;
}

/**
 * Takes away what is selected: whole lines with their signs, as they would be cut, and words with the space that would be left over.
 * Undefined where the browser does as well.
 */
export const erase = keepingMarks((written: Written): Written | undefined => {
  if (written.caret.anchor === written.caret.focus) return undefined;
  const before = beforeBegun(written, endsOf(written.caret));
  if (before) return before;
  const areWhole = copyOut(written, true).was === 'lines';
  const selected = areWhole ? toMove(written) : withItsMarks(throughSign(written));
  const { gone, gap } = withSpare(selected);
  const made = recounted(selected, joinAround(selected.text, gone));
  const isBrowsers = made.text === typed(written, '').text && !isMissing(written.gap);
  return isBrowsers ? undefined : { ...made, ...(gap && { gap }) };
});

/**
 * A key that erases one letter. Where that is the end of a line, the next one's words come without their sign. Undefined where the browser
 * does as well.
 */
export const eraseBeside = keepingMarks((written: Written, isBackward: boolean): Written | undefined => {
  const { text, caret } = written;
  const at = isBackward ? caret.focus - 1 : caret.focus;
  const isLetter = caret.anchor === caret.focus && letterAt(text, at) !== '';
  const letter = isLetter ? wholeEmoji({ text, caret: { anchor: at, focus: at + 1 } }) : { text, caret };
  const made = beforeBegun(written, endsOf(letter.caret)) ?? eraseLetter(written, isBackward);
  return made ?? (isMissing(written.gap) ? typed(letter, '') : undefined);
});

function eraseLetter({ text, caret, gap, whole }: Written, isBackward: boolean): Written | undefined {
  // Before the caret stand signs that nobody has typed.
  if (isBackward && whole) return whole;
  const { anchor, focus } = caret;
  const at = isBackward ? focus - 1 : focus;
  if (anchor !== focus) return undefined;
  // The line in which the caret is seen gives way to the next one.
  if (isBelowLine(gap) && !isBackward) return { text, caret: caretAt(besideSign(text, at + 1)) };
  if (erasesGap(gap, isBackward, text[at]))
    return beforeSpace({ text, caret: caretAt(gap === 'gap behind' ? at : at + 1) });
  const letter = { text, caret: { anchor: at, focus: at + 1 } };
  if (gap === 'space behind' && isBackward && copyOut(letter).was === 'words') return erase(letter);
  if (text[at] !== '\n') return eraseSignAt({ text, caret }, isBackward) ?? eraseMarked(letter, caret);
  const [above = '', below = ''] = [at, at + 1].map((place) => lineAt({ text, caret: caretAt(place) }).line);
  const sign = above ? beforeWords(below).length : 0;
  const areParted = areSentences(above, below.slice(sign));
  const joined = joinAround(text, [at, at + 1 + sign], areParted ? ' ' : '');
  const made = recounted({ text, caret: caretAt(at + 1) }, joined);
  return areParted ? beforeSpace(made) : made;
}

/** Erases a letter with the signs that would be left around nothing. Undefined where the browser does as well. */
function eraseMarked(character: Written, { marks }: Caret): Written | undefined {
  const letter = wholeEmoji(character);
  const [from, to] = endsOf(letter.caret);
  const isAlone = /^[*_][^*_]+[*_]$/.test(letter.text.slice(from - 1, to + 1));
  // Marks that wait stay behind a space. Whoever goes back into a word means that one's.
  const isKept = marks && letter.text[from] === ' ';
  return isAlone || isKept ? typed(withItsMarks(letter), '') : undefined;
}

/** One character, or all those of the emoji to which it belongs: a key erases that as a whole. */
function wholeEmoji(character: Written): Written {
  const { text, caret } = character;
  const from = endsOf(caret)[0];
  const { line, start } = lineAt({ text, caret: caretAt(from) });
  const { index = 0, segment = '' } = new Intl.Segmenter().segment(line).containing(from - start) ?? {};
  if (!/\p{Extended_Pictographic}|\p{RI}/u.test(segment)) return character;
  return { text, caret: { anchor: start + index, focus: start + index + segment.length } };
}

/** A key before a line's sign, or amid that, means all of it. Undefined anywhere else. */
function eraseSignAt(written: Written, isBackward: boolean): Written | undefined {
  const { line, start, offset } = lineAt(written);
  const sign = signOf(line).length;
  const isThere = offset < sign && (offset > 0 || !isBackward);
  return isThere ? eraseSign({ text: written.text, caret: caretAt(start + sign) }) : undefined;
}

/**
 * A key that erases up to another place, as far as a word reaches, and at a line's end only that. What is left of marked words keeps its
 * signs. Undefined where the browser does as well.
 */
export const eraseWord = keepingMarks((written: Written, place: number): Written | undefined => {
  const { text, caret, gap, whole } = written;
  const isBackward = place < caret.focus;
  if (caret.anchor !== caret.focus) return undefined;
  const before = beforeBegun(written, endsOf({ anchor: caret.focus, focus: place }));
  if (before) return before;
  const atEdge =
    (isBackward && eraseSign(written)) ||
    eraseBeside({ text, caret: caretAt(caret.focus), whole }, isBackward);
  const reach = { anchor: caret.focus, focus: place };
  const selected = { text, caret: reach, gap: gapAt(gap, caret, reach) };
  // At a line's end the space before it stays, for whoever goes on there.
  if (!atEdge && wordsBeside(text, ...endsOf(selected.caret))[1]) return erase(selected);
  const marked = withItsMarks(selected);
  return atEdge || (marked === selected && !isMissing(selected.gap) ? undefined : typed(marked, ''));
});

/** A text in which a space parts what has been written from the words behind it. That is the one that is typed next. */
const beforeSpace = (written: Written): Written => ({
  ...written,
  gap: written.text[written.caret.focus] === ' ' ? 'space behind' : undefined,
});

/** Types beside whole lines that have been put in, as somebody does who has begun a line there. */
function typeInOwnLine(written: Written, words: string): Written {
  const begun = inBegunLine(written);
  if (isBelowLine(written.gap) && words === ' ') return begun;
  return { ...(putOver(begun, words) ?? typed(begun, words)), begun: written };
}

/** Types where words were taken out. A letter or a sign is taken back with all that has come of it. Undefined where the browser does as well. */
function typeInGap({ text, caret, gap }: Written, words: string): Written | undefined {
  const made = fillGap({ text, caret, gap }, words);
  if (!isMissing(gap) || words.length > 1) return made;
  return { ...(made ?? typed({ text, caret }, words)), whole: { text, caret, gap } };
}

function fillGap({ text, caret, gap }: Written, words: string): Written | undefined {
  if (gap === 'line behind' || isBelowLine(gap)) return typeInOwnLine({ text, caret, gap }, words);
  if (gap === 'line begun' && words === ' ') return { text, caret };
  if (gap === 'space behind' && words === ' ')
    return { text, caret: caretAt(caret.focus + 1), gap: 'gap behind' };
  if (closesWord(gap, wordsBeside(text, caret.focus)[0], words))
    return { ...replaced(text, [caret.focus - 1, caret.focus - 1], words), gap: 'space behind' };
  if (!gap || !fillsGap(gap, words)) return undefined;
  const filled = replaced(text, endsOf(caret), ' ');
  const begun = gap === 'gap before' ? filled : { ...filled, caret };
  return beforeSpace(words === ' ' ? begun : typed(begun, words));
}

/** Nobody means to type between the two asterisks of a sign, or a word before that of a line, which a space ends. Undefined anywhere else. */
function typeBesideSign({ text, caret }: Written, words: string): Written | undefined {
  const { line, start, offset } = lineAt({ text, caret });
  const sign = /^[^\s\d#>•*_-]/.test(words) ? signOf(line).replace(/\s+$/, ' ').length : 0;
  if (offset >= sign && !isAmidSign(line, offset)) return undefined;
  const place = start + Math.max(offset + 1, sign);
  return replaced(text, [place, place], words);
}

/** Types what looks as the marks that wait, or the words in whose place it comes. Undefined where the browser does as well. */
export function typeOver(written: Written, words: string): Written | undefined {
  const { anchor, focus, marks } = written.caret;
  const erased = isMissing(written.gap) ? erase(written) : undefined;
  if (erased) return typeOver(erased, words) ?? typed(erased, words);
  const selected = anchor === focus ? written : withItsMarks(throughSign(written));
  const rest = joinAround(selected.text, endsOf(selected.caret));
  const parted = partSigns(rest, words);
  const isPlain = selected === written && !marks && !parted && rest.text === typed(written, '').text;
  if (isPlain) return putOver(written, words);
  return markTyped(putOver(selected, words) ?? parted ?? typed(rest, words), words, marksToType(written));
}

/** Types over what is selected. Undefined where the browser does as well. */
function putOver(written: Written, words: string): Written | undefined {
  const { text, caret } = written;
  if (caret.anchor === caret.focus) return typeInGap(written, words) ?? typeBesideSign(written, words);
  const [from, to] = placeOf(written, words);
  const made = recounted(written, replaced(text, [behindSign(text, [from, to]), to], words));
  return made.text === replaced(text, endsOf(caret), words).text ? undefined : made;
}

/**
 * Puts the end of a line in the place of what is selected, and goes on within the same point. Undefined where the browser does as well.
 */
export const breakLine = cutting((written) => {
  const parted = endMarks(inBegunLine(written));
  const isSelection = written.caret.anchor !== written.caret.focus;
  const sign = signWithin(parted);
  if (!sign && !isSelection && parted === written && !written.caret.marks) return undefined;
  const made = (isSelection && putOver(parted, '\n')) || typed(parted, '\n');
  if (!sign) return made;
  const { text, caret } = made;
  const begun = replaced(text, endsOf(caret), sign);
  const isInPoint = isItem(lineAt(parted).line) || written.above !== undefined;
  return { ...begun, whole: written, above: isInPoint ? text.slice(0, caret.focus) : undefined };
});

/** What a line begins with that goes on within the caret's point. Empty elsewhere, and where what is left of another line follows. */
function signWithin({ text, caret }: Written): string {
  const [from, to] = endsOf(caret);
  const place = { text, caret: caretAt(from) };
  const { line, offset } = lineAt(place);
  if (offset < signOf(line).length || text.slice(from, to).includes('\n')) return '';
  return isItem(line) ? `${indentOf(line)}\t` : indentInPoint(place);
}

/** Makes room for a letter that is about to be composed, as one that is typed would. Undefined likewise. */
export function makeRoom(written: Written): Written | undefined {
  const made = typeOver(written, LETTER);
  return made && replaced(made.text, [made.caret.focus - LETTER.length, made.caret.focus], '');
}
