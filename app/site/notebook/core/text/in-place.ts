import { caretAt, endsOf } from '../../../lib/writing/caret';
import { areLines, spacesFor, type Was } from '../../../lib/writing/spaces';
import { lineAt, type Written } from '../../../lib/writing/written';
import {
  beforeSign,
  beginningOf,
  behindSign,
  cutOff,
  isLineStart,
  recounted,
  throughSign,
  wordsBeside,
} from './lines';
import { cutLine, putAmong } from './marks';
import { countedAnew, countedList } from './numbers';
import {
  asFarInAs,
  beforeWords,
  indentOf,
  isQuotation,
  isQuotedBeside,
  lastLineOf,
  numberOf,
  signOf,
  withBulletsOf,
} from './signs';

// What is pasted over a selection.

/**
 * Puts a piece exactly where the selected one stands, and selects it. An end of the piece that was a line's begins or ends one here, and an
 * open one joins the words beside it. So a piece that is put in its own place changes nothing, and no other line changes, but for its number.
 */
export function putInPlace(written: Written, given: string, was: Was = 'letters'): Written {
  const { text } = written;
  const [first, last] = endsOf(written.caret);
  const words = given.replace(/\n$/, '');
  const head = lineAt({ text, caret: caretAt(first) });
  if (head.offset > 0 && areOnlyWords(written, words, was))
    return putInPlace(written, words.slice(beforeWords(words).length), 'words');

  const isAtStart = !wordsAround(text, first)[0];
  const hasSign = signOf(words) !== '' && (isAtStart || words.includes('\n'));
  const beginsLine = areLines(was) || hasSign || isQuotedBeside(words, head.line);
  const endsLine = was !== 'one line' && (areLines(was) || given.endsWith('\n'));
  const to = endFor(written, isAtStart || beginsLine || endsLine);
  const tail = lineAt({ text, caret: caretAt(to) });
  const [, behind] = wordsAround(text, to);
  const isParted = behind !== '' && (endsLine || isQuotedBeside(lastLineOf(words), tail.line));
  const rest = cutOff(text, to);
  const parting = isParted ? `\n${rest.sign}` : '';
  const lineEnd = tail.start + tail.line.length;
  const end = isParted ? rest.start : beginsLine && !behind ? lineEnd : to;

  const put = beginsLine
    ? putAmong(text, [isAtStart ? head.start : first, end], inPlaceOf(head, text, words), [
        isAtStart ? '' : '\n',
        parting,
      ])
    : putWords(text, [behindSign(text, [first, end]), end], words, was, parting);
  const { anchor, focus } = put.caret;
  // Whoever has put in the end of a line, too, goes on behind that.
  const isBelow = isParted || (to < last && given.endsWith('\n') && !areLines(was));
  return recounted(written, { text: put.text, caret: { anchor, focus: isBelow ? focus + 1 : focus } });
}

/** A text in which a line whose words are all to give way to lines waits for these, as one does that has only begun. */
export function emptiedFor(written: Written, words: string, was?: Was): Written {
  const { text, caret } = written;
  const [first, last] = endsOf(caret);
  const { line, start, offset } = lineAt({ text, caret: caretAt(first) });
  const sign = beginningOf({ text, caret: caretAt(first) });
  const isAll =
    first < last &&
    last <= start + line.length &&
    offset >= sign.length &&
    !wordsAround(text, first)[0] &&
    !wordsAround(text, last)[1];
  const comeLines = was !== 'one line' && (areLines(was) || signOf(words) !== '');
  return sign && isAll && comeLines
    ? { ...written, ...putAmong(text, [first, start + line.length], '') }
    : written;
}

/** Whether a piece leaves its line's sign: one that was cut by its words, among others, or a part of a quotation within another. */
function areOnlyWords({ text, caret }: Written, words: string, was: Was): boolean {
  const [first, last] = endsOf(caret);
  if (was === 'one line') return !text.slice(first, last).includes('\n');
  const isPart = isQuotation(words) && !words.includes('\n') && !areLines(was);
  return isPart && lineAt({ text, caret: caretAt(first) }).line.startsWith('>');
}

/** Where the selected words end. The end of their last line stays, unless the next one is to join them. */
function endFor(written: Written, isLineKept: boolean): number {
  const { text, caret } = written;
  const [first, last] = endsOf(caret);
  const below = beforeSign(text, last);
  const isUpToLine = below > first && isLineStart(text, below);
  return isUpToLine && isLineKept ? below - 1 : endsOf(throughSign(written).caret)[1];
}

/** The words of a line on both sides of a place, without its sign, and those of marks. */
function wordsAround(text: string, at: number): [before: string, behind: string] {
  const { line, offset } = lineAt({ text, caret: caretAt(at) });
  const { before, after } = cutLine(line, offset);
  return [before.slice(beforeWords(line).length).trim(), after.trim()];
}

/** Lines that come in the place of one, as far in as that, and with its bullet or, where these are counted, its number. */
function inPlaceOf({ line, start, index }: ReturnType<typeof lineAt>, text: string, words: string): string {
  const above = text.slice(0, start).split('\n').slice(0, -1);
  const isOwnNumber = numberOf(words) && !countedList(text.split('\n'), [index, index]);
  const points = withBulletsOf(asFarInAs(isOwnNumber ? indentOf(line) : line, words), [line]);
  return countedAnew(points.split('\n'), above, text.slice(start).split('\n')).join('\n');
}

/** Puts words in the place of others, with what parts them from those around them. */
function putWords(
  text: string,
  [from, to]: [number, number],
  words: string,
  was: Was,
  parting: string,
): Written {
  const gone = text.slice(from, to);
  const behind = parting ? '' : wordsBeside(text, to)[1];
  const [before, after] = spacesFor(wordsBeside(text, from)[0], words, behind, was);
  // A space that is spare elsewhere has its place where there was one.
  const [isBefore, isBehind] = [before < 0 && !/^\s/.test(gone), after < 0 && !/\s$/.test(gone)];
  const own = words.slice(isBefore ? 1 : 0, isBehind ? -1 : undefined);
  return putAmong(text, [from, to], own, [before > 0 ? ' ' : '', (after > 0 ? ' ' : '') + parting]);
}
