import { caretAt } from '../../../lib/writing/caret';
import { isSentenceEnded } from '../../../lib/writing/spaces';
import {
  type Around,
  hasWords,
  isExplaining,
  isList,
  isPlain,
  type Line,
  lengthOf,
  lengthOfAll,
  letterAt,
  linesOf,
  placeAt,
  startOf,
  wordsBeside,
  wordsOf,
} from '../../core/rich-text/lines';
import { isVerse, type RichNode } from '../../core/rich-text/tree';
import {
  besideSentence,
  betweenVerses,
  enter,
  erase,
  inBegunLine,
  insert,
  isBlank,
  withoutBlankAfter,
} from './edits';
import { isNewPoint, isPoint, lineOf, pieceOf } from './piece';
import { endsOf, isAtVerseEnd, isBehindVerse, type Writing } from './writing';

/**
 * Verses on lines of their own, in the place of what is selected. One goes on behind them, in a paragraph of one's own: between two lines
 * the first letter begins it, and no empty one is left there. Whoever asks for verses while writing has their sentence kept whole, and what
 * is selected: they do that elsewhere, and may no longer see it.
 */
export function insertVerses(before: Writing, blocks: RichNode[], whileWriting = false): Writing {
  const [from, to] = endsOf(before);
  if (from < to && whileWriting) {
    const end = placeAt(before.lines, to).offset === 0 ? to - 1 : to;
    return insertVerses({ ...before, caret: caretAt(end) }, blocks, true);
  }
  if (from < to) {
    // Between one's own words and a verse nothing is erased, and the selection stays.
    const rest = erase(before, from, to);
    return insertVerses({ ...rest, caret: caretAt(endsOf(rest)[0]) }, blocks);
  }
  const writing = inNextPoint(inBegunLine(before));
  const { lines, caret } = writing;
  const position = caret.focus;
  if (isNewPoint(lines, placeAt(lines, position).index)) return insert(writing, pieceOf(linesOf(blocks)));
  const place = whileWriting ? besideSentence(lines, position) : position;
  const space = whileWriting && letterAt(lines, place) === ' ' ? 1 : 0;
  const verses = { lines: [...linesOf(blocks), lineOf([])], isOpen: { start: false, end: false } };
  const made = insert({ ...writing, caret: caretAt(place + space) }, verses);
  const own = placeAt(made.lines, made.caret.focus).index;
  const next = made.lines[own + 1];
  const spared = withoutBlankAfter(made);
  if (!next || spared !== made) return { ...spared, isVersesLine: true };
  return { lines: made.lines.toSpliced(own, 1), caret: caretAt(made.caret.focus - 1) };
}

/** The text with a new point for what comes behind a verse that is one itself: verses in a row are a list of readings. */
function inNextPoint(writing: Writing): Writing {
  const { index } = placeAt(writing.lines, writing.caret.focus);
  return isAtVerseEnd(writing) && isPoint(writing.lines, index) ? enter(writing) : writing;
}

/**
 * Verses that have been asked for at a place, and come when the writer has gone on from there, or elsewhere. They stand where they
 * would have stood at once: behind the sentence with which a line ended then, else below the line. The caret stays among its words.
 */
export function insertLate(writing: Writing, blocks: RichNode[], asked: number, wasEnd = false): Writing {
  const { lines, caret } = writing;
  const own = placeAt(lines, caret.focus).index;
  const [begun, since] = wordsBeside(lines, asked);
  const sentence = isSentenceEnded(begun) ? 0 : SENTENCE.exec(since)?.[0].length;
  // The end of that sentence, where others have followed it since.
  const between = wasEnd && since && sentence !== undefined ? asked + sentence : undefined;
  let { index } = placeAt(lines, asked);
  const isVerseAt = (at: number) => isVerse(lines[at]?.kind ?? { type: '' });
  if (between === undefined)
    while (isVerseAt(index + 1)) {
      index++;
      if (own === index) break;
    }
  const line = lines[index] as Line;
  const isStillThere = isSentenceEnded(begun) && caret.focus === asked;
  if (isStillThere || (own === index && (!hasWords(line) || isVerseAt(index))))
    return insertVerses({ ...writing, caret: caretAt(caret.focus) }, blocks, true);
  const place = between ?? startOf(lines, index) + lengthOf(line);
  const made = insertVerses({ lines, caret: caretAt(place) }, blocks, true);
  const next = placeAt(made.lines, made.caret.focus).index;
  // Nobody goes on in the line that has been begun for that.
  const isLast = next === made.lines.length - 1 && isBlank(made.lines[next]);
  const isSpare = !hasWords(made.lines[next] as Line) && made.lines.length > lines.length + blocks.length;
  const rest = isSpare && !isLast ? made.lines.toSpliced(next, 1) : made.lines;
  const moved = (at: number) => (at > place ? at + lengthOfAll(rest) - lengthOfAll(lines) : at);
  const after = { anchor: moved(caret.anchor), focus: moved(caret.focus) };
  const late = placeAt(rest, after.focus).index;
  return {
    ...writing,
    lines: rest,
    caret: after,
    late: isVerse(rest[late + 1]?.kind ?? line.kind) ? late : undefined,
  };
}

/** A text up to the end of its first sentence, where another follows. */
const SENTENCE = /^.*?[.!?…]["'”’)]*(?=\s)/;

/** The text with a line of the writer's own for what isn't meant for the verse beside the caret, or for the line behind it. */
export function inOwnLine(writing: Writing): Writing {
  const between = betweenVerses(writing);
  if (between) return { ...inOwnLine(between), parted: between.parted };
  if (isBehindVerse({ ...writing, inVerse: undefined })) return enter(writing);
  const { lines, caret, beside } = writing;
  const { index, offset } = placeAt(lines, caret.focus);
  const isBefore =
    caret.anchor === caret.focus && offset === 0 && isVerse(lines[index]?.kind ?? { type: '' });
  // Enter leaves an empty line above the verse.
  return isBefore && beside !== 'line behind' ? { ...enter(writing), caret } : inBegunLine(writing);
}

/** One's own words in the line before the selection, or the caret, and behind it. Those of a verse are none. */
export function ownWordsBeside(writing: Writing): [before: string, behind: string] {
  const { lines } = writing;
  const [from, to] = endsOf(writing);
  const isInVerse = [from, to].some((at) => isVerse(lines[placeAt(lines, at).index]?.kind ?? { type: '' }));
  return isInVerse ? ['', ''] : wordsBeside(lines, from, to);
}

/**
 * Puts verses in the place of the line that is nothing but their reference, be it one that explains a point, or a point below a verse. The
 * caret stays among its words.
 */
export function quoteLine(writing: Writing, reference: string, blocks: RichNode[]): Writing | undefined {
  const { lines, caret } = writing;
  const last = placeAt(lines, caret.focus).index;
  const index = lines.findLastIndex(
    ({ runs }, at) => at <= last && wordsOf(runs) === reference && aroundVerse(lines, at),
  );
  const around = aroundVerse(lines, index);
  if (!around) return undefined;
  const verses = linesOf(blocks).map((line) => ({ ...line, around }));
  const end = startOf(lines, index) + reference.length;
  const moved = (at: number) => (at < end ? at : at + lengthOfAll(verses) - reference.length);
  return {
    lines: lines.toSpliced(index, 1, ...verses),
    caret: { anchor: moved(caret.anchor), focus: moved(caret.focus) },
  };
}

/** What is around a verse in the place of a line. Undefined where that is more than a line of words. */
function aroundVerse(lines: Line[], index: number): Around[] | undefined {
  const [above, line] = [lines[index - 1], lines[index]];
  if (!line) return undefined;
  if (above && isVerse(above.kind) && isPoint(lines, index))
    return isPoint(lines, index - 1) ? line.around : above.around;
  return isPlain(isExplaining(lines, index) ? { ...line, around: [] } : line) ? line.around : undefined;
}

/** A text that nobody has been in yet, with the caret below everything: behind a list, of which an empty last item gives way. */
export function belowAll(writing: Writing): Writing {
  const { lines } = writing;
  const last = lines.at(-1);
  if (!last?.around.some(isList)) return writing;
  const made = [...(hasWords(last) ? lines : lines.slice(0, -1)), lineOf([])];
  return { lines: made, caret: caretAt(lengthOfAll(made)) };
}

/** Blocks at the end, where they take the place of an empty last paragraph. Whoever writes on begins a line below them. */
export function append(writing: Writing, blocks: RichNode[]): Writing {
  const last = writing.lines.at(-1);
  const kept = isBlank(last) ? writing.lines.slice(0, -1) : writing.lines;
  const lines = [...kept, ...linesOf(blocks)];
  return { lines, caret: caretAt(lengthOfAll(lines)), beside: 'own line' };
}
