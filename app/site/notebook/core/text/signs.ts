// How the lines of a note begin: as headings, quotations, or items of a list, which may be further in.

const SIGN = /^(?:(?:##?|>)[ \t]+|[ \t]*(?:[•-]|\d{1,3}[.)])[ \t]+)/;
const ITEM = /^([ \t]*)(?:[•-]|(\d{1,3})[.)])[ \t]/;

export const signOf = (line: string): string => SIGN.exec(line)?.[0] ?? '';

export const isItem = (line = ''): boolean => ITEM.test(line);

/** How many levels an item is further in than the outermost. */
export const depthOf = (line = ''): number => ITEM.exec(line)?.[1]?.match(/\t| {1,4}/g)?.length ?? 0;

export const numberOf = (line = ''): string | undefined => ITEM.exec(line)?.[2];

/** The blanks before a line's first letter or sign. */
export const indentOf = (line: string): string => /^[ \t]*/.exec(line)?.[0] ?? '';

export const outdented = (line: string): string => line.replace(/^(?:\t| {1,4})/, '');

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

/** A plain text from elsewhere, such as a mail, with lists as they are here: with our bullets, and not set in as a whole. */
export function withOurLists(text: string): string {
  const lines = withSignature(text.split('\n')).map((line) =>
    isItem(line) ? line : line.replace(FOREIGN_BULLET, '$1• '),
  );
  let indent = '';
  return lines
    .map((line, index) => {
      if (!isItem(lines[index - 1])) indent = indentOf(line);
      return isItem(line) && line.startsWith(indent) ? line.slice(indent.length) : line;
    })
    .join('\n');
}
