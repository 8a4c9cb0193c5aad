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
  runsBetween,
  startOf,
  wordsBeside,
  wordsOf,
} from '../../core/rich-text/lines';
import { isVerse, type RichNode } from '../../core/rich-text/tree';
import { enter, erase, inBegunLine, insert, isBlank, withoutBlankAfter } from './edits';
import { isPoint, lineOf } from './piece';
import { endsOf, isBehindVerse, type Writing } from './writing';

/**
 * Verses on lines of their own. One goes on behind them, in a paragraph of one's own: between two lines the first letter begins
 * it, and no empty one is left there. Whoever asks for verses while writing has their sentence kept whole. A new point is still there.
 */
export function insertVerses(before: Writing, blocks: RichNode[], whileWriting = false): Writing {
  const writing = inBegunLine(before);
  const { lines } = writing;
  const [, position] = endsOf(writing);
  const { index, offset } = placeAt(lines, position);
  if (isNewPoint(lines, index)) return aboveNewPoint(writing, index, blocks);
  const runs = lines[index]?.runs ?? [];
  const isBetween = !whileWriting || isSentenceEnded(wordsOf(runsBetween(runs, 0, offset)));
  const space = whileWriting && letterAt(lines, position) === ' ' ? 1 : 0;
  const place = isBetween ? position + space : position - offset + lengthOf({ runs });
  const verses = { lines: [...linesOf(blocks), lineOf([])], isOpen: { start: false, end: false } };
  const made = insert({ ...writing, caret: caretAt(place) }, verses);
  const own = placeAt(made.lines, made.caret.focus).index;
  const next = made.lines[own + 1];
  const spared = withoutBlankAfter(made);
  if (!next || spared !== made) return { ...spared, isVersesLine: true };
  return { lines: made.lines.toSpliced(own, 1), caret: caretAt(made.caret.focus - 1) };
}

/** Whether a line is a point that waits for its words. One that has been begun above others is rather a line for a verse. */
function isNewPoint(lines: Line[], index: number): boolean {
  const line = lines[index];
  const item = line?.around.at(-1);
  return (
    !!item && isPoint(lines, index) && !hasWords(line as Line) && !lines[index + 1]?.around.includes(item)
  );
}

/** Verses that explain the point above a new one, or stand above its list. */
function aboveNewPoint({ lines, marks }: Writing, index: number, blocks: RichNode[]): Writing {
  const { around } = lines[index] as Line;
  const above = lines[index - 1]?.around ?? [];
  const depth = around.length - 2;
  const point = above[depth] === around[depth] ? above.slice(0, depth + 2) : around.slice(0, depth);
  const verses = linesOf(blocks).map((line) => ({ ...line, around: [...point, ...line.around] }));
  const made = lines.toSpliced(index, 0, ...verses);
  return { lines: made, caret: caretAt(startOf(made, index + verses.length)), marks };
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
    return insertVerses(writing, blocks, true);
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

/** The text with a line of the writer's own for what isn't meant for the verse before the caret, or for the line behind it. */
export const inOwnLine = (writing: Writing): Writing =>
  isBehindVerse({ ...writing, inVerse: undefined }) ? enter(writing) : inBegunLine(writing);

/** One's own words in the line before the selection, or the caret, and behind it. Those of a verse are none. */
export function ownWordsBeside(writing: Writing): [before: string, behind: string] {
  const { lines } = writing;
  const [from, to] = endsOf(writing);
  const isInVerse = [from, to].some((at) => isVerse(lines[placeAt(lines, at).index]?.kind ?? { type: '' }));
  return isInVerse ? ['', ''] : wordsBeside(lines, from, to);
}

/** Puts a copied verse in the place of the selection, on a line of its own. */
export function pasteVerse(writing: Writing, verse: RichNode): Writing {
  const [from, to] = endsOf(writing);
  return insertVerses(from < to ? erase(writing, from, to) : writing, [verse]);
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
  if (above && isVerse(above.kind) && isPoint(lines, index)) return above.around;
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

/** Blocks at the end, where they take the place of an empty last paragraph. */
export function append(writing: Writing, blocks: RichNode[]): Writing {
  const last = writing.lines.at(-1);
  const kept = isBlank(last) ? writing.lines.slice(0, -1) : writing.lines;
  const lines = [...kept, ...linesOf(blocks)];
  return { lines, caret: caretAt(lengthOfAll(lines)) };
}
