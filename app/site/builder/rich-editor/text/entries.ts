import { runsBetween } from '../../../lib/basics/runs';
import { type Caret, endsOf } from '../../../lib/writing/caret';
import { arePoints, type Gap, isMissing, needSpace } from '../../../lib/writing/spaces';
import { isBetweenVerses } from '../../core/rich-text/citing';
import {
  blocksOf,
  hasWords,
  isItem,
  isList,
  isPlain,
  type Line,
  lengthOfAll,
  linesOf,
  placeAt,
  wordsBeside,
} from '../../core/rich-text/lines';
import { isVerse, parseInitialContent } from '../../core/rich-text/tree';
import type { RichText } from '../../core/types';
import { isBlank } from './edits';
import { put, textPiece } from './piece';
import type { Writing } from './writing';

// Some lists have a text of its own for each entry. They are to be written as if all were in one.

const linesIn = (text: RichText) => linesOf(parseInitialContent(text).content ?? []);
const textOf = (lines: Line[]): RichText => JSON.stringify({ type: 'doc', content: blocksOf(lines) });

/** Whether a place is one at which a key joins an entry to the one above, or to the one below. */
export function isEnd(text: RichText, at: number, isBackward: boolean): boolean {
  const lines = linesIn(text);
  // What is more than a line of words is first of all made one.
  return isBackward ? at === 0 && lines.slice(0, 1).every(isPlain) : at === lengthOfAll(lines);
}

/** Whether a caret is between two verses of one quotation. */
export function isAmidVerses(text: RichText, { anchor, focus }: Caret): boolean {
  const lines = linesIn(text);
  const { index, offset } = placeAt(lines, focus);
  return anchor === focus && isBetweenVerses(lines[index] as Line, offset);
}

/** Two entries as one, the place between their words, and the space that parts them there, or that the next ones lack as they did before. */
export function joined(
  one: RichText,
  other: RichText,
  before?: Gap,
): { text: RichText; at: number; beside?: Gap | undefined } {
  const [above, below] = [linesIn(one), linesIn(other)];
  const end = lengthOfAll(above);
  const { lines } = put([...above, ...below], end, end + 1, textPiece());
  // Nobody's own words become a part of a verse.
  const isApart = lines.length === above.length + below.length;
  if (isApart) return { text: textOf(lines), at: end + 1 };
  const missing = isMissing(before) ? before : undefined;
  if (!(missing ? needSpace : arePoints)(...wordsBeside(lines, end)))
    return { text: textOf(lines), at: end, beside: missing };
  const spaced = put(lines, end, end, textPiece({ type: 'text', text: ' ' }));
  const text = textOf(spaced.lines);
  return missing ? { text, at: spaced.end, beside: 'gap behind' } : { text, at: end, beside: 'space behind' };
}

/**
 * An entry as the two that Enter makes of it: what stands behind the caret begins the next. At a line's end that is a new one, and no
 * verse is cut in two.
 */
export function cutAt(text: RichText, caret: Caret): [RichText, RichText] {
  const lines = linesIn(text);
  const [from, to] = endsOf(caret);
  const [start, end] = [placeAt(lines, from), placeAt(lines, to)];
  const [first, last] = [lines[start.index], lines[end.index]];
  const [before, behind] = wordsBeside(lines, from, to);
  const isEnd = from === to && !behind;
  // The next entry takes the place of the line that came with a verse.
  const above = lines[start.index - 1];
  if (isEnd && above && isVerse(above.kind) && isBlank(first) && last === lines.at(-1))
    return [textOf(lines.slice(0, -1)), ''];
  if (!first || !last || isEnd || isVerse(first.kind) || isVerse(last.kind)) return [text, ''];
  // The space that has parted two points goes with their line.
  const isSpare = behind.startsWith(' ') && arePoints(before, behind.slice(1));
  const begun = { ...first, runs: runsBetween(first.runs, 0, start.offset) };
  const rest = { ...last, runs: runsBetween(last.runs, end.offset + Number(isSpare)) };
  return [textOf([...lines.slice(0, start.index), begun]), textOf([rest, ...lines.slice(end.index + 1)])];
}

/** The lines of an entry as entries of their own, and where a place in it has gone. Around a verse they stay together. */
export function parted(text: RichText, at: number): { texts: RichText[]; index: number; at: number } {
  const lines = linesIn(text);
  const place = placeAt(lines, at);
  const entries: Line[][] = [[]];
  let caret = { index: 0, at: 0 };
  for (const [index, line] of lines.entries()) {
    const last = entries.at(-1) as Line[];
    const above = lines[index - 1];
    const goesOn = last.length === 0 || isVerse(line.kind) || (above && isVerse(above.kind));
    const isKept = hasWords(line) || (above && isVerse(above.kind));
    const entry = goesOn || !isKept ? last : [];
    if (entry !== last) entries.push(entry);
    if (isKept) entry.push({ ...line, around: line.around.filter((node) => !isList(node) && !isItem(node)) });
    const end = Math.max(0, lengthOfAll(entry));
    if (index === place.index)
      caret = { index: entries.length - 1, at: isKept ? end - lengthOfAll([line]) + place.offset : end };
  }
  return { texts: entries.map(textOf), ...caret };
}

/** Whether a text is one entry as it stands: a line with its verses, and in no list. */
export const isEntry = (text: RichText): boolean => parted(text, 0).texts.join() === textOf(linesIn(text));

export interface PlaceInEntries {
  index: number;
  at: number;
}

const lengthOfEntry = (text: RichText) => lengthOfAll(linesIn(text));

/** Entries as the points of one list, for commands on what is selected across them. */
export function asOneText(
  texts: RichText[],
  anchor: PlaceInEntries,
  focus: PlaceInEntries,
  isNumbered = false,
): Writing {
  const list = { type: isNumbered ? 'orderedList' : 'bulletList' };
  const lines = texts.flatMap((text) => {
    const item = { type: 'listItem' };
    return linesIn(text).map((line) => ({ ...line, around: [list, item, ...line.around] }));
  });
  const positionOf = ({ index, at }: PlaceInEntries) =>
    texts.slice(0, index).reduce((sum, text) => sum + lengthOfEntry(text) + 1, 0) +
    Math.min(at, lengthOfEntry(texts[index] ?? ''));
  return { lines, caret: { anchor: positionOf(anchor), focus: positionOf(focus) } };
}

/** The entries that such a list has become, and where its caret is among them. */
export function entriesOf({ lines, caret }: Writing) {
  const points = blocksOf(lines).flatMap((block) =>
    isList(block) ? (block.content ?? []) : { ...block, content: [block] },
  );
  const texts: RichText[] = points.map(({ content }) => JSON.stringify({ type: 'doc', content }));
  function placeIn(position: number): PlaceInEntries {
    let [index, at] = [0, position];
    for (; at > lengthOfEntry(texts[index] ?? ''); index++) at -= lengthOfEntry(texts[index] ?? '') + 1;
    return { index, at };
  }
  return { texts, anchor: placeIn(caret.anchor), focus: placeIn(caret.focus) };
}
