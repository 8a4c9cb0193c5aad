import { isOrdinal } from './ordinals';

// How the lines of a note begin: as headings, quotations, or items of a list, which may be further in.

const HEADING_OR_QUOTATION = /^(?:##?|>)[ \t]+/;
const ITEM = /^([ \t]*)(?:[•-]|(\d{1,3})[.)])[ \t]+/;

/** The sign of an item, with how far in it stands, and its number. */
function itemSign(line: string): RegExpExecArray | undefined {
  const sign = ITEM.exec(line) ?? undefined;
  return sign?.[2] && isOrdinal(sign[2], line.slice(sign[0].length)) ? undefined : sign;
}

export const signOf = (line: string): string =>
  (HEADING_OR_QUOTATION.exec(line) ?? itemSign(line))?.[0] ?? '';

/**
 * The sign of a heading from elsewhere, in a text that has headings of these levels. A note has two: the upper one is for a title, and for
 * whatever has others below it and none above.
 */
export function signOfHeading(level: number, levels: number[]): string {
  const isUpper = level === Math.min(...levels) && level < Math.max(...levels);
  return level === 1 || isUpper ? '#' : '##';
}

export const isItem = (line = ''): boolean => itemSign(line) !== undefined;

/** How many levels an item is further in than the outermost. */
export const depthOf = (line = ''): number => itemSign(line)?.[1]?.match(/\t| {1,4}/g)?.length ?? 0;

export const numberOf = (line = ''): string | undefined => itemSign(line)?.[2];

/** The blanks before a line's first letter or sign. */
export const indentOf = (line: string): string => /^[ \t]*/.exec(line)?.[0] ?? '';

/** What stands before a line's words: its sign or, where it has none, its blanks. */
export const beforeWords = (line: string): string => signOf(line) || indentOf(line);

export const outdented = (line: string): string => line.replace(/^(> )?(?:\t| {1,4})/, '$1');

/** Lines that come to stand further in. A quotation has its tabs behind its sign, and no heading is set in. */
export const setIn = (lines: string, indent: string): string =>
  lines.replace(/^(> )?(?!##? )(?=.*\S)/gm, `$1${indent}`);

/** A line so many levels further in or, where that is less than none, out. */
export const furtherIn = (line: string, levels: number): string =>
  levels < 0 ? furtherIn(outdented(line), levels + 1) : setIn(line, '\t'.repeat(levels));

/** Whether a text is nothing but quoted lines. */
export const isQuotation = (text: string): boolean =>
  text.startsWith('> ') && text.split('\n').every((line) => /^(?:>|\s*$)/.test(line));

/** The last line of a text, be it with its end. */
export const lastLineOf = (text: string): string => text.slice(text.lastIndexOf('\n', text.length - 2) + 1);

/** Whether a line is quoted beside another that isn't: nobody's own words join a quotation. */
export const isQuotedBeside = (line: string, other: string): boolean =>
  line.startsWith('>') && !other.startsWith('>');

/** A text up to its last words: a last line of which only the sign is there has none. But a single number may be all that is said. */
export const withoutBegunItem = (text: string) =>
  text.replace(/(?:(?<=\n)|^(?=.*\s$))[ \t]*(?:##?|[•>-]|\d{1,3}[.)])\s*$/, '').trimEnd();

/** A bullet that is none here, as others write it, or within a quotation. */
export const FOREIGN_BULLET = /^([ \t]*)[*·◦▪‣•-][ \t]+(?=[^\s*]|\*\*\S)/;

/** A number sign, and not that of a heading: "# of chairs", "# needed: 40". */
const COUNT = /^# (?=of |\p{Ll}[^\d:]*: *\d)/u;

/** What may be words where no such line is beside it: a name below a mail, a frost, a footnote, and "more than". */
const LONE = /^(?:- (?=\p{Lu}[\p{L}\p{M}.' -]{0,40}$|\d)|\* |> (?=\p{Sc}?\d[\d.,]*(?: ?%| \p{Ll}|$)))/u;
const NOTED = /[^\s*]\*(?![*\p{L}])/u;

/** A text from elsewhere, in which a space that is firm tells which signs are words. */
export function withWordsForSigns(text: string): string {
  const lines = text.split('\n');
  const isListed = (line: string) => isItem(line) || FOREIGN_BULLET.test(line);
  const isWord = (line: string, index: number) => {
    const [sign] = LONE.exec(line) ?? [];
    if (!sign) return COUNT.test(line);
    const [above, below] = [lines.slice(0, index), lines.slice(index + 1)].map((all) =>
      all.filter((other) => other.trim()),
    ) as [string[], string[]];
    const last = above.at(-1);
    const isSuch = sign === '> ' ? (other: string) => other.startsWith('>') : isListed;
    if ([last, below[0]].some((other) => other && isSuch(other))) return false;
    if (sign === '* ') return !last || above.some((other) => NOTED.test(other));
    return sign === '> ' || (last !== undefined && !last.endsWith(':'));
  };
  return lines.map((line, index) => (isWord(line, index) ? line.replace(' ', '\u00a0') : line)).join('\n');
}

/** A point of an outline with a sign that isn't counted here: "II." or "b)". */
const OTHER_ITEM = /^[ \t]*(?:[a-z]|[ivx]+)[.)][ \t]/i;

export const isOtherItem = (line: string): boolean => OTHER_ITEM.test(line);

/** How far in a line begins that has these blanks. */
export const widthOf = (indent: string) => indent.replaceAll('\t', '    ').length;

/** How far in the words or the sign of a line begin. A quotation has its blanks behind its sign. */
export const widthBefore = (line: string) => widthOf(indentOf(line.replace(/^> /, '')));

/** Whether a line belongs to a list: as a point, or as what explains one. */
const isInList = (line: string) => isItem(line) || /^[ \t]+\S/.test(line);

/**
 * Points that come below a line, with the bullets of its list, or else of the line that follows them. Further in there may be others than
 * at the margin.
 */
export function withBulletsOf(points: string, above: string[], below = ''): string {
  const hasBullet = (line: string) => isItem(line) && !numberOf(line);
  const list = above.slice(above.findLastIndex((line) => !isInList(line)) + 1);
  const beside = [below, ...list].filter(hasBullet);
  const first = points.split('\n').find(hasBullet);
  const other = beside.findLast((line) => depthOf(line) === depthOf(first)) ?? beside.at(-1);
  if (!first || !other) return points;
  const [own, bullet] = [first, other].map((line) => signOf(line).trim());
  const signs = new RegExp(`^([ \\t]*)${own}(?=[ \\t])`, 'gm');
  return points.replace(signs, `$1${bullet}`);
}

/** Whether lines are a point, and what is below that. */
export function isOnePoint(lines: string): boolean {
  const [first = '', ...others] = lines.split('\n');
  return isItem(first) && others.every((one) => widthBefore(one) > widthBefore(first));
}

/** Lines that come in the place of another: as far in as that, and a single point is one of its list. */
export function asFarInAs(line: string, lines: string): string {
  const own = indentOf(lines);
  const moved = lines
    .split('\n')
    .map((one) => (one.startsWith(own) ? setIn(one.slice(own.length), indentOf(line)) : one))
    .join('\n');
  return isItem(line) && isOnePoint(moved) ? signOf(line) + moved.slice(signOf(moved).length) : moved;
}

/** A text with our bullets in the place of others. An "o" before a tab is a word processor's for points within others. */
export const withOurBullets = (text: string): string =>
  text
    .replace(/^([ \t]*)o\t/gm, '$1\t• ')
    .split('\n')
    .map((line) => (isItem(line) ? line : line.replace(FOREIGN_BULLET, '$1• ')))
    .join('\n');

const isListed = (line: string) => isItem(line) || isOtherItem(line);

/** How far in those points of a list stand that are further out than its first one. Of numbers below each other, longer ones may begin before. */
function outerWidths(lines: string[]): number[] {
  const [first = ''] = lines;
  const end = lines.findIndex((line) => /^(\S|$)/.test(line) && !isListed(line));
  const widths = lines
    .slice(0, end < 0 ? undefined : end)
    .filter(isListed)
    .map(widthBefore);
  return [...new Set(widths)].filter((width) => width < widthBefore(first) - 1);
}

/**
 * A plain text from elsewhere, such as a mail, with lists as they are here: with our bullets, a tab for each level, also before what
 * explains a point, and not set in as a whole.
 */
export function withOurLists(text: string): string {
  /** How far in the points of the last list stand. It goes on behind other lines with one that is as far in. */
  let widths: number[] = [];
  /** Whether a line has followed that explains none of its points, being as far out as they are. */
  let isLeft = false;
  /** How far in the words begin that explain the last point. Those of a stanza may be further in. */
  let start = Number.POSITIVE_INFINITY;
  return withOurBullets(withWordsForSigns(text))
    .split('\n')
    .map((line, index, lines) => {
      const indent = indentOf(line);
      const own = widthBefore(line);
      if (isListed(line)) {
        if (isLeft || widths.length === 0) widths = outerWidths(lines.slice(index));
        if (!widths.includes(own)) widths = [...widths, own];
        isLeft = false;
        start = Number.POSITIVE_INFINITY;
      } else {
        isLeft ||= line.trim() !== '' && own <= Math.min(...widths);
        if (isLeft || !/^\s+\S/.test(line)) return line;
        start = Math.min(start, own);
      }
      const level = widths.filter((width) => width < own).length;
      return '\t'.repeat(level) + ' '.repeat(Math.max(0, own - start)) + line.slice(indent.length);
    })
    .join('\n');
}
