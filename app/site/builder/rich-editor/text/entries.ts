import { isVerse, parseInitialContent } from '../../core/rich-text/tree';
import type { RichText } from '../../core/types';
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
} from './lines';
import { put, textPiece } from './piece';

// Some lists have a text of its own for each entry. They are to be written as if all were in one.

const linesIn = (text: RichText) => linesOf(parseInitialContent(text).content ?? []);
const textOf = (lines: Line[]): RichText => JSON.stringify({ type: 'doc', content: blocksOf(lines) });

/** Whether a place is one at which a key joins an entry to the one above, or to the one below. */
export function isEnd(text: RichText, at: number, isBackward: boolean): boolean {
  const lines = linesIn(text);
  // What is more than a line of words is first of all made one.
  return isBackward ? at === 0 && lines.slice(0, 1).every(isPlain) : at === lengthOfAll(lines);
}

/** Two entries as one, and the place between their words. */
export function joined(one: RichText, other: RichText): { text: RichText; at: number } {
  const [above, below] = [linesIn(one), linesIn(other)];
  const end = lengthOfAll(above);
  const { lines } = put([...above, ...below], end, end + 1, textPiece());
  // Nobody's own words become a part of a verse.
  const isApart = lines.length === above.length + below.length;
  return { text: textOf(lines), at: isApart ? end + 1 : end };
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
