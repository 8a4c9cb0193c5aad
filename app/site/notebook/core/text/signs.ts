// How the lines of a note begin: as headings, quotations, or items of a list, which may be further in.

const SIGN = /^(?:(?:##?|>)[ \t]+|[ \t]*(?:[•-]|\d{1,3}[.)])[ \t]+)/;
const ITEM = /^([ \t]*)(?:[•-]|(\d{1,3})[.)])[ \t]/;

export const signOf = (line: string): string => SIGN.exec(line)?.[0] ?? '';

export const isItem = (line = ''): boolean => ITEM.test(line);

/** How many levels an item is further in than the outermost. */
export const depthOf = (line = ''): number => ITEM.exec(line)?.[1]?.match(/\t| {1,4}/g)?.length ?? 0;

export const numberOf = (line = ''): string | undefined => ITEM.exec(line)?.[2];

export const outdented = (line: string): string => line.replace(/^(?:\t| {1,4})/, '');

/** A text up to its last words: an item that Enter has begun, and nobody has written, is none. */
export const withoutBegunItem = (text: string) =>
  text.replace(/(?<=\n)[ \t]*(?:[•-]|\d{1,3}[.)])\s*$/, '').trimEnd();
