import { caretAt } from '../../../../lib/writing/caret';
import { closesWord, fillsGap, isBelowLine, isEndSign, isMissing } from '../../../../lib/writing/spaces';
import {
  hasWords,
  isItem,
  isPlain,
  type Line,
  letterAt,
  placeAt,
  wordsBeside,
} from '../../../core/rich-text/lines';
import { marksOf, marksToType, spaceBeside, withLooks } from '../marks';
import { copyOut, put, textPiece } from '../piece';
import {
  endsOf,
  goesOnInVerse,
  isAtVerseEnd,
  isBehindVerse,
  type Writing,
  withWhatLasts,
  wordsAt,
} from '../writing';
import { erase, eraseWords } from './erasing';
import { beforeSpace, withinVerse } from './going-on';
import { betweenVerses, replacedBy, toReplace } from './inserting';

/** Types into a gap, which gets its space back, on the side of the new words where it belongs. */
function fillGap({ beside, ...writing }: Writing, text: string): Writing {
  const at = writing.caret.focus;
  const [looks, isBefore] = [marksToType(writing), beside === 'gap before'];
  const space = (letter: number) => spaceBeside(writing.lines, letter, looks);
  // The space that stands there already has parted other words.
  const own = !isBefore && letterAt(writing.lines, at - 1) === ' ' ? [space(at - 2)] : [];
  const piece = {
    ...textPiece(...own, space(isBefore ? at - 1 : at)),
    isInVerse: goesOnInVerse(writing, ' '),
  };
  const { lines, end } = put(writing.lines, at - own.length, at, piece);
  // Beside a verse a line is begun, which parts one's words from it without a space.
  if (lines.length > writing.lines.length) return type(writing, text);
  const filled = beforeSpace({ ...writing, lines, caret: caretAt(isBefore ? end : at) });
  return text === ' ' ? filled : type(filled, text);
}

/** Whether what is typed at a verse's last letter closes it, as nobody begins a line: a full stop, or the other quotation mark. */
function endsVerse(writing: Writing, text: string): boolean {
  const isQuoteOpen = text === '"' && wordsAt(writing).split(text).length % 2 === 0;
  return isAtVerseEnd(writing) && !isBehindVerse(writing) && (isQuoteOpen || [...text].every(isEndSign));
}

export function type({ filled, ...before }: Writing, text: string): Writing {
  const made = typeHere(before, text);
  const isFilled = isMissing(before.beside) && before.caret.anchor === before.caret.focus;
  return isFilled && (text === ' ' || isEndSign(text))
    ? { ...made, filled: { from: before, to: made } }
    : made;
}

function typeHere(before: Writing, text: string): Writing {
  // Nobody's paragraph begins with a space.
  if (text === ' ' && before.isVersesLine) return before;
  const [start, end] = endsOf(before);
  if (start < end && isMissing(before.beside))
    return type(withWhatLasts(eraseWords(before, start, end), before), text);
  const between = isEndSign(text) ? undefined : betweenVerses(before);
  if (between) return { ...type(between, text), parted: between.parted };
  const writing = toReplace(before);
  if (text === ' ' && isBelowLine(before.beside)) return writing;
  const { beside } = writing;
  const [from, to] = endsOf(writing);
  const isBeforeSpace = beside === 'space behind' && from === to;
  if (isBeforeSpace && text === ' ')
    return withLooks({ ...writing, caret: caretAt(to + 1), beside: 'gap behind' }, marksToType(writing));
  if (closesWord(beside, wordsBeside(writing.lines, from)[0], text))
    return type({ ...writing, caret: caretAt(from - 1), beside: 'space behind' }, text);
  if (beside && fillsGap(beside, text)) return fillGap(writing, text);
  const marks = marksToType(writing);
  const isInVerse = goesOnInVerse(writing, text) || endsVerse(writing, text);
  const looks = marksOf(text, writing);
  const run = { type: 'text', text, ...(looks.length > 0 && { marks: looks }) };
  const piece = { ...textPiece(run), isInVerse };
  const made = put(writing.lines, ...replacedBy(writing, piece), piece);
  const next = { lines: made.lines, caret: caretAt(made.end) };
  const begun = withLooks(withinVerse(writing, next), marks);
  const areWords = isBeforeSpace || (from < to && copyOut(writing.lines, from, to).was === 'words');
  if (made.lines.length <= writing.lines.length) {
    const typed = areWords ? beforeSpace(begun) : begun;
    const { lines, caret, beside, isAboveRule } = before;
    const isLineBegun = writing.lines.length > lines.length;
    return isLineBegun ? { ...typed, begun: { lines, caret, beside, isAboveRule } } : typed;
  }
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
