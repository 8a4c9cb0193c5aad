import { endsOf } from '../../../lib/writing/caret';
import type { Choice } from '../../../lib/writing/chosen';
import { areLines, areWords, isOpenLine, type Was } from '../../../lib/writing/spaces';
import type { Written } from '../../../lib/writing/written';
import { asLines, beforeSign, isLineStart, letterAt, throughSign, wordsBeside } from './lines';
import { besideSigns, partedMarks, withItsMarks } from './marks';
import { isQuotation } from './signs';

// What is cut, copied or dragged out of a note's text.

/**
 * The whole lines that were selected from behind the words above them to behind their own. They come with their own end, and not with the one
 * above. Undefined for anything else.
 */
export function linesBelow({ text, caret }: Written): Written | undefined {
  const [from, to] = endsOf(caret);
  const areLineEnds = [from, to].every((at) => !isLineStart(text, at) && letterAt(text, at) === '');
  return areLineEnds && from < to ? { text, caret: { anchor: from + 1, focus: to } } : undefined;
}

/**
 * What is cut or dragged: lines all of whose words are selected take their first sign and their last end along, with a space that
 * nobody sees before it, and marked words their signs.
 */
export function toMove(selected: Written): Written {
  const written = asLines(linesBelow(selected) ?? withItsMarks(throughSign(selected)));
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
export function copyOut(selected: Written, isMoved = false): { words: string; was: Was } {
  const written = isMoved ? partedMarks(selected) : selected;
  const { text, caret } = isMoved ? toMove(written) : written;
  const [from, to] = endsOf(caret);
  const words = text.slice(from, to);
  const isWhole = isLineStart(text, from) && words.trim() !== '';
  if (isWhole && (words.endsWith('\n') || to === text.length)) {
    const hasEnd = words.endsWith('\n') && to === endsOf(asLines(written).caret)[1];
    const isEndSelected = hasEnd || (isMoved && linesBelow(selected) !== undefined);
    const isOpen = /\n./s.test(words) || isQuotation(words);
    return { words, was: isEndSelected ? 'lines' : isOpen ? 'open lines' : 'one line' };
  }
  const [before, next] = wordsBeside(text, from, to);
  // Behind the end of a line, another begins.
  return { words, was: areWords(before, words, words.endsWith('\n') ? '' : next) ? 'words' : 'letters' };
}

/**
 * What a copy or a cut gives of a note, or of a text that has no marks, and the words that are seen to be selected. A word or a line that
 * was chosen by clicks is one, though it may be all that its line or its text says.
 */
export function copy(
  target: Written,
  {
    isNote = true,
    isCut = false,
    chosen,
  }: { isNote?: boolean; isCut?: boolean; chosen?: Choice | undefined } = {},
): { words: string; seen: string; was: Was } {
  const written = besideSigns(target);
  const selected = throughSign(written);
  const [moved, seen] = [
    copyOut(written, true),
    copyOut(asLines(isNote ? withItsMarks(selected) : selected)),
  ];
  // What is copied leaves its line's sign, but takes a last line's end along, too.
  const isWord = !isCut || chosen === 'word';
  const { words, was } =
    chosen === 'line'
      ? { ...moved, was: 'lines' as const }
      : isWord && moved.was === 'one line'
        ? { ...seen, was: 'words' as const }
        : isCut || areLines(moved.was)
          ? moved
          : seen;
  return { words: isOpenLine(was) ? words.replace(/\n$/, '') : words, seen: seen.words, was };
}
