// How the lines of a note begin: as headings, quotations, or items of a list, which may be further in.

const SIGN = /^(?:(?:##?|>)[ \t]+|[ \t]*(?:[•-]|\d{1,3}[.)])[ \t]+)/;
const ITEM = /^([ \t]*)(?:[•-]|(\d{1,3})[.)])[ \t]/;

export const signOf = (line: string): string => SIGN.exec(line)?.[0] ?? '';

/**
 * The sign of a heading from elsewhere, in a text that has headings of these levels. A note has two: the upper one is for a title, and for
 * whatever has others below it and none above.
 */
export function signOfHeading(level: number, levels: number[]): string {
  const isUpper = level === Math.min(...levels) && level < Math.max(...levels);
  return level === 1 || isUpper ? '#' : '##';
}

export const isItem = (line = ''): boolean => ITEM.test(line);

/** How many levels an item is further in than the outermost. */
export const depthOf = (line = ''): number => ITEM.exec(line)?.[1]?.match(/\t| {1,4}/g)?.length ?? 0;

export const numberOf = (line = ''): string | undefined => ITEM.exec(line)?.[2];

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

/** A text up to its last words: a last line of which only the sign is there has none. But a single number may be all that is said. */
export const withoutBegunItem = (text: string) =>
  text.replace(/(?:(?<=\n)|^(?=.*\s$))[ \t]*(?:##?|[•>-]|\d{1,3}[.)])\s*$/, '').trimEnd();

/** A bullet that is none here, as others write it, or within a quotation. */
export const FOREIGN_BULLET = /^([ \t]*)[*·◦▪‣•-][ \t]+(?=[^\s*]|\*\*\S)/;

const NAME = /^- (?=\p{Lu}[\p{L}\p{M}.' -]{0,40}$)/u;

/** Lines in which a name that stands by itself, as below a mail, is no item: "- Ruth". */
function withSignature(lines: string[]): string[] {
  const hasWords = (line: string) => line.trim() !== '';
  return lines.map((line, index) => {
    if (!NAME.test(line)) return line;
    const [above, below] = [lines.slice(0, index).findLast(hasWords), lines.slice(index + 1).find(hasWords)];
    const isAlone = above && !above.endsWith(':') && !isItem(above) && !isItem(below);
    return isAlone ? line.replace(NAME, '-\u00a0') : line;
  });
}

/** A point of an outline with a sign that isn't counted here: "II." or "b)". */
const OTHER_ITEM = /^[ \t]*(?:[a-z]|[ivx]+)[.)][ \t]/i;

export const isOtherItem = (line: string): boolean => OTHER_ITEM.test(line);

/** How far in a line begins that has these blanks. */
export const widthOf = (indent: string) => indent.replaceAll('\t', '    ').length;

/** How far in the words or the sign of a line begin. A quotation has its blanks behind its sign. */
export const widthBefore = (line: string) => widthOf(indentOf(line.replace(/^> /, '')));

/** A text with our bullets in the place of others. */
export const withOurBullets = (text: string): string =>
  withSignature(text.split('\n'))
    .map((line) => (isItem(line) ? line : line.replace(FOREIGN_BULLET, '$1• ')))
    .join('\n');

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
  return withOurBullets(text)
    .split('\n')
    .map((line) => {
      const indent = indentOf(line);
      const own = widthBefore(line);
      if (isItem(line) || isOtherItem(line)) {
        if (!widths.includes(own)) widths = isLeft ? [own] : [...widths, own];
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
