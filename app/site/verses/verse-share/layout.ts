import { firstVerses, readPassages, writePassages } from '../../lib/bible/references';

/** How a verse stands on its card. */
export interface Layout {
  lines: string[];
  /** The size of the letters, in pixels. */
  size: number;
  lineHeight: number;
  /** The first line's distance from the top of the card. */
  baseline: number;
  /** The card has no room for all of it. */
  isCut?: true;
}

/** A passage as its card has it. */
export interface Shown extends Layout {
  ref: string;
}

type Measure = (text: string) => number;

const CARD_HEIGHT = 480;
const LINE_WIDTH = 720;
const LARGEST = 30;
const SMALLEST = 18;
const LEADING = 44 / LARGEST;
/** The lines lie between these two, clear of the rule above the text and of the reference below it. */
const HIGHEST_BASELINE = 98;
const LOWEST_BASELINE = 376;

/**
 * Sets a text in lines. A long one has smaller letters; one that is too long even for the smallest ends where there is
 * no more room, with "…". `widthOf` measures in the largest letters.
 */
export function layOut(text: string, widthOf: Measure): Layout {
  const words = wordsOf(text);
  for (let size = LARGEST; ; size--) {
    const width = (LINE_WIDTH * LARGEST) / size;
    const room = Math.floor((LOWEST_BASELINE - HIGHEST_BASELINE) / (size * LEADING)) + 1;
    const lines = breakLines(words, width, widthOf);
    if (lines.length <= room && lines.every((line) => widthOf(line) <= width)) {
      return place(evenLines(words, width, widthOf), size);
    }
    if (size === SMALLEST) return { ...place(cutLines(lines, room, width, widthOf), size), isCut: true };
  }
}

/** Sets as many verses of a passage as there is room for, and cites these. One that is too long by itself goes on in "…". */
export function layOutPassage(ref: string, text: string, widthOf: Measure): Shown {
  const whole = { ref, ...layOut(text, widthOf) };
  if (!whole.isCut) return whole;
  const verses = text.split('\n');
  const room = whole.lines.join(' ').length;
  const count = verses.findIndex((_, index) => verses.slice(0, index + 1).join(' ').length > room);
  const shown = writePassages(firstVerses(readPassages(ref), count));
  return shown ? { ...layOut(verses.slice(0, count).join('\n'), widthOf), ref: shown, isCut: true } : whole;
}

/** The words of a text. A verse's number stays with its first word. */
function wordsOf(text: string): string[] {
  return text
    .replace(/(?<=\w)'/g, '’')
    .replace(/(\d\.)\s+/g, '$1\u00a0')
    .split(/[ \n]+/)
    .filter(Boolean);
}

/** Puts the lines in the middle of the card, a little higher for the eye. */
function place(lines: string[], size: number): Layout {
  const lineHeight = size * LEADING;
  const centred = (CARD_HEIGHT - lineHeight * lines.length) / 2 - 10;
  return { lines, size, lineHeight, baseline: Math.max(centred, HIGHEST_BASELINE) };
}

function breakLines(words: string[], width: number, widthOf: Measure): string[] {
  const lines: string[] = [];
  for (const word of words) {
    const longer = `${lines.at(-1)} ${word}`;
    if (lines.length > 0 && widthOf(longer) <= width) lines[lines.length - 1] = longer;
    else lines.push(word);
  }
  return lines;
}

/**
 * Breaks the text into as few lines as it needs, but of about the same length: no word is left alone on the last one.
 */
function evenLines(words: string[], width: number, widthOf: Measure): string[] {
  const { length } = breakLines(words, width, widthOf);
  let narrower = width / 2;
  while (breakLines(words, narrower, widthOf).length > length) narrower += 20;
  return breakLines(words, Math.min(narrower, width), widthOf);
}

function cutLines(lines: string[], room: number, width: number, widthOf: Measure): string[] {
  return lines.slice(0, room).map((line, index) => {
    const isLast = index === room - 1 && lines.length > room;
    return isLast || widthOf(line) > width ? cut(line, width, widthOf) : line;
  });
}

function cut(line: string, width: number, widthOf: Measure): string {
  const ended = `${line.replace(/[^\p{L}\p{N}]+$/u, '')}…`;
  if (widthOf(ended) <= width) return ended;
  return cut(line.includes(' ') ? line.slice(0, line.lastIndexOf(' ')) : line.slice(0, -1), width, widthOf);
}
