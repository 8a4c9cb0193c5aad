import { type Caret, caretAt, endsOf } from './caret';
import type { Gap } from './spaces';

/** A plain text, and what is selected in it. */
export interface Written {
  text: string;
  caret: Caret;
  /** What the last command has left at the caret, for as long as that stays there. */
  gap?: Gap | undefined;
  /** The text from which something has just been cut there, with that selected, for as long. */
  cut?: Written | undefined;
  /** The text before a key has cut marked words in two there, or has written where others were erased, for as long. */
  whole?: Written | undefined;
  /** How Tab or Shift+Tab has just moved lines, for as long as the same are selected: the other of the two takes that back. */
  moved?: { isOutwards: boolean; from: Written; to: string } | undefined;
  /** The text above a line with which somebody goes on within a point, for as long as they are in it: behind that comes the next point. */
  above?: string | undefined;
  /** The text before what is typed there has begun a line, for as long as somebody is in that: if they erase all of it, it was none. */
  begun?: Written | undefined;
  /** The text before a capital letter became the sign of a line, for as long as somebody is in that: with another one behind it, it is an initial. */
  initial?: Written | undefined;
}

/** What has been written, by somebody who may still be in the same line within a point, or in one that they have begun. */
export function stillWithin(made: Written, { above, begun, initial }: Written): Written {
  const isInPoint = above !== undefined && made.above === undefined && isBelow(made, above);
  const isBegun = begun !== undefined && made.begun === undefined && withoutLine(made) === begun.text;
  const isInitial = initial && !made.initial && withoutLine(made) === withoutLine(initial);
  return { ...made, ...(isInPoint && { above }), ...(isBegun && { begun }), ...(isInitial && { initial }) };
}

function isBelow({ text, caret }: Written, above: string): boolean {
  const [from, to] = endsOf(caret);
  return text.startsWith(above) && from >= above.length && !text.slice(above.length, to).includes('\n');
}

const withoutLine = (written: Written) =>
  written.text.split('\n').toSpliced(lineAt(written).index, 1).join('\n');

/** What a key or a button makes of a text. Undefined where it means nothing there. */
export type Command = (written: Written) => Written | undefined;

/** A text with something else between two places, and the caret behind it. */
export function replaced(text: string, [from, to]: [number, number], put: string): Written {
  return { text: text.slice(0, from) + put + text.slice(to), caret: caretAt(from + put.length) };
}

/** What words take the place of. Whole lines are selected with their ends, but the next line isn't to go on from words. */
export function placeFor({ text, caret }: Written, words: string): Caret {
  const [from, to] = endsOf(caret);
  const isLineStart = (at: number) => at === 0 || text[at - 1] === '\n';
  const areLines = from < to && to < text.length && isLineStart(from) && isLineStart(to);
  return areLines && words && !words.endsWith('\n') ? { anchor: from, focus: to - 1 } : caret;
}

/** The line with the caret, and where that stands in it. */
export function lineAt({ text, caret: { focus } }: Written) {
  const above = text.slice(0, focus).split('\n');
  const index = above.length - 1;
  const offset = above[index]?.length ?? 0;
  return { line: text.split('\n')[index] ?? '', index, start: focus - offset, offset };
}
