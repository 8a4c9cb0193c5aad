import { runsBetween } from '../../../lib/basics/runs';
import { goesOnWithSigns } from '../../../lib/writing/outline-signs';
import { withVerseNumbers } from '../../../notebook/core/text/numbers';
import { isOrdinal } from '../../../notebook/core/text/ordinals';
import { isOtherItem, widthBefore, widthOf } from '../../../notebook/core/text/signs';
import { isBroken } from '../../core/rich-text/from-note';
import {
  type Around,
  canExplain,
  goingOnBelow,
  isNumbered,
  isPlain,
  isQuoted,
  type Line,
  placeAt,
  wordsOf,
} from '../../core/rich-text/lines';
import { numberOfSign, numberWithin } from '../../core/rich-text/tree';
import type { Writing } from './writing';

// Lists as people type them where there are none, as in a mail.

/**
 * Letters only count what is set in: else they are somebody's initials. Nor does "i. e." count anything. An "o" before a tab is a word
 * processor's second bullet.
 */
const SIGN =
  /^([ \t]*)(?:[•●◦▪·*–-]|o(?=\t)|(\d{1,3}|(?<=[ \t])(?:[a-z](?!\. [a-z]\.)|[ivx]{2,5}))[.)])[ \t]+(?=\S)/i;

/** How long the lines of a mail are where their rest is set below them. */
const WRAPPED = { from: 60, to: 80 };
/** How deep the points are that most programs give these bullets. Where a text has lost its blanks, only they tell. */
const LEVELS = new Map([
  ['o', 1],
  ['◦', 1],
  ['▪', 2],
]);

/** How far in a point stands. */
function indentOf(words: string): number {
  const [sign = '', blanks = ''] = SIGN.exec(words) ?? [];
  return widthOf(blanks) + (LEVELS.get(sign.trim()) ?? 0) / 10;
}

/** Whether a line begins with a bullet that can be nothing else, as a dash or a star can. */
const hasBullet = ({ runs }: Line) => /^\s*[•●◦▪]/.test(wordsOf(runs));

export const hasSign = (text: string) => SIGN.test(text);

/** A line without the sign that it was typed with, for a place that has its own. */
export function withoutSign(line: Line): Line {
  const [sign = ''] = (isPlain(line) && SIGN.exec(wordsOf(line.runs))) || [];
  return sign ? { ...line, runs: runsBetween(line.runs, sign.length) } : line;
}

/**
 * Whether a line is set in below a point that its writer counts by themselves, such as "A.", and that is set in, too: a list would begin
 * further out than that.
 */
export function isBelowOwnSign(lines: Line[], index: number): boolean {
  let width = widthBefore(wordsOf(lines[index]?.runs ?? []));
  for (let at = index - 1; at >= 0 && width > 0; at--) {
    const line = lines[at] as Line;
    const words = wordsOf(line.runs);
    const own = widthBefore(words);
    if (!words.trim() || own >= width) continue;
    if (!isPlain(line)) return false;
    if (own > 0 && isOtherItem(words)) return true;
    width = own;
  }
  return false;
}

/** Lines that may be a list: as they were, and as its points. */
interface Block {
  was: Line[];
  made: Line[];
  points: number;
  /** Whether it begins right below another list. */
  isBelowOther: boolean;
  /** The lists that the last point is in, outermost first. */
  open: { indent: number; around: [list: Around, item: Around]; number: number }[];
}

/**
 * Makes lists of lines that have signs, where at least two follow each other, and numbers go on. What is set in below a point
 * explains it, or is the rest of its line. Verses keep their numbers as they are. Gives the same lines back where there are none.
 */
export function withTypedLists(lines: Line[]): Line[] {
  const blocks: Block[] = [];
  const parts = lines.flatMap(atSigns);
  const texts = parts.map((line) => (isPlain(line) ? wordsOf(line.runs).replaceAll('\n', ' ') : ''));
  const words = withVerseNumbers(texts.join('\n')).split('\n');
  for (const [index, line] of parts.entries()) {
    const last = blocks.at(-1);
    if (!last || !goOn(last, line, words[index])) {
      const open = pointsAround(blocks, words[index]);
      const isBelowOther = last !== undefined && last.points > 1;
      const block: Block = { was: [], made: [], points: open.length, isBelowOther, open };
      blocks.push(block);
      if (isBelowOwnSign(parts, index) || !goOn(block, line, words[index])) block.was.push(line);
    }
  }
  const areBullets = blocks.some(({ points, was }) => points > 1 && was.some(hasBullet));
  const isList = ({ points, was }: Block) =>
    points > 1 || (points === 1 && areBullets && was.some(hasBullet));
  return blocks.some(isList) ? blocks.flatMap((block) => (isList(block) ? block.made : block.was)) : lines;
}

/** The points in which the first of a list stands that goes on below an explanation: one as far in has been above that. */
function pointsAround(blocks: Block[], words = ''): Block['open'] {
  if (!hasSign(words)) return [];
  const at = blocks.findLastIndex(({ points }) => points > 0);
  const between = blocks.slice(at + 1).flatMap(({ was }) => was);
  const indent = indentOf(words);
  const { was = [], open = [] } = blocks[at] ?? {};
  const isKnown = was.some(({ runs }) => indentOf(wordsOf(runs)) === indent);
  if (!isKnown || between.length === 0 || !between.every(canExplain)) return [];
  return open
    .filter((row) => row.indent < indent)
    .map(({ around: [list, item], ...row }) => ({
      ...row,
      around: [goingOnBelow(list), goingOnBelow(item)],
    }));
}

/** Adds a line to a list, if it is its next point, or belongs to one. */
function goOn(block: Block, line: Line, words = ''): boolean {
  const [sign, , count] = SIGN.exec(words) ?? [];
  if (block.made.length === 0 && block.was.length > 0) return false;
  // The dates of a diary are no list.
  if (sign && count && isOrdinal(count, words.slice(sign.length))) return false;
  if (!sign) return goOnWithin(block, line, words);
  const indent = indentOf(words);
  const outer = block.open.filter((row) => row.indent < indent);
  const beside = block.open[outer.length];
  const number = count ? numberOfSign(count.toLowerCase(), (beside?.number ?? 0) + 1) : 0;
  // Capitals count what stands in a point here. Else they are an outline of the writer's own, or somebody's initials.
  const isCounting = outer.length > 0 && number === (beside?.number ?? 0) + 1;
  if (/[A-Z]/.test(count ?? '') && !isCounting) return goOnWithin(block, line, words);
  const isSame = beside !== undefined && isNumbered(beside.around[0]) === number > 0;
  if (isSame && number > 0 && number !== beside.number + 1) return false;
  const isSaid = number > 1 || (block.isBelowOther && block.made.length === 0);
  const list: Around = count
    ? { type: 'orderedList', ...(isSaid && { attrs: { start: number } }) }
    : { type: 'bulletList' };
  block.open = [
    ...outer,
    { indent, around: [isSame ? beside.around[0] : list, { type: 'listItem' }], number },
  ];
  const around = block.open.flatMap((row) => row.around);
  block.was.push(line);
  block.made.push({ ...line, around, runs: runsBetween(line.runs, sign.length) });
  block.points++;
  return true;
}

/** Adds a line without a sign to a list: the rest of the one above, or one that explains the point that it is set in below. */
function goOnWithin(block: Block, line: Line, words: string): boolean {
  const indent = /^(?: {2,}|\t)\s*(?=\S)/.exec(words)?.[0] ?? '';
  const [above, last] = [block.was.at(-1), block.made.at(-1)];
  if (!above || !last) return false;
  const runs = runsBetween(line.runs, indent.length);
  const begun = wordsOf(above.runs);
  const isRest = isBroken(begun, words);
  if (!indent && !isRest) return false;
  if (isRest || (begun.length >= WRAPPED.from && begun.length <= WRAPPED.to)) {
    block.made.splice(-1, 1, { ...last, runs: [...last.runs, { type: 'text', text: ' ' }, ...runs] });
  } else {
    const open = block.open.filter((row) => row.indent < widthOf(indent));
    if (open.length === 0) return false;
    block.open = open;
    block.made.push({ ...line, around: open.flatMap((row) => row.around), runs });
  }
  block.was.push(line);
  return true;
}

/** A line whose breaks part the points of a list, as several. */
function atSigns(line: Line): Line[] {
  const parts = wordsOf(line.runs).split('\n');
  if (!isPlain(line) || parts.filter(hasSign).length < 2) return [line];
  let at = 0;
  return parts.map((part) => {
    const runs = runsBetween(line.runs, at, at + part.length);
    at += part.length + 1;
    return { ...line, runs };
  });
}

/** A sign that a line has been typed with, or pasted as plain text, be it further in than others. */
const TYPED_SIGN = /^([ \t]*)(?:[•●◦▪·*–-]|(\d{1,3}|[a-z]{1,5}|[A-Z]{1,5})[.)])[ \t]+/;

interface TypedSign {
  length: number;
  /** Below how many others its line stands. */
  level: number;
}

/** Such signs of the touched lines, where these are to get others from their list. Numbers may be words behind a bullet: "1. Samuel". */
export function typedSigns(lines: Line[], [first, last]: [number, number], type: string): TypedSign[] {
  let indents: number[] = [];
  const counts: number[] = [];
  const texts = lines.slice(first, last + 1).map(({ runs }) => wordsOf(runs));
  return lines.map((line, index) => {
    const none = { length: 0, level: 0 };
    if (index < first || index > last || line.around.length > 0 || isQuoted(line)) return none;
    const words = wordsOf(line.runs);
    const [sign = '', indent = '', number] = TYPED_SIGN.exec(words) ?? [];
    const width = widthOf(indent);
    indents = [...indents.filter((outer) => sign && outer < width), width];
    const level = indents.length - 1;
    counts.length = Math.min(counts.length, level + 1);
    const count = (counts[level] ?? 0) + Number(number !== undefined);
    counts[level] = count;
    if (!number) return { length: sign.length, level };
    const isNext = [0, 1, 2].some((around) => numberWithin(count, around) === number.toLowerCase());
    // A single capital letter may be an initial.
    const isCounting = (other: string) => goesOnWithSigns(other, [words]) || goesOnWithSigns(words, [other]);
    if (!isNext || (/[A-Z]/.test(number) && !texts.some(isCounting))) return none;
    return { length: (type === 'bulletList' ? indent : sign).length, level };
  });
}

export function withoutTypedSigns({ lines, caret, ...writing }: Writing, signs: TypedSign[]): Writing {
  const moved = (position: number) => {
    const { index, offset } = placeAt(lines, position);
    const gone = signs.slice(0, index).reduce((sum, { length }) => sum + length, 0);
    return position - gone - Math.min(offset, signs[index]?.length ?? 0);
  };
  return {
    ...writing,
    lines: lines.map((line, index) => ({ ...line, runs: runsBetween(line.runs, signs[index]?.length ?? 0) })),
    caret: { anchor: moved(caret.anchor), focus: moved(caret.focus) },
  };
}
