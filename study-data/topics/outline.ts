import type { TopicRef } from '../../app/site/topics/core/topic-files';
import { readCitations, type VerseCount } from './citations';

/** A line of an entry, with the lines that stand under it. */
export interface Line {
  /** Plain text, without the line's number and citations. */
  words: string;
  /** A number tells namesakes apart. */
  isNumbered: boolean;
  refs: TopicRef[];
  /** The names in it that the module marks as other entries. */
  links: string[];
  under: Line[];
}

/**
 * How deep a line stands. The module has kept only part of the book's indentation: an arrow or a number opens a main
 * line, lists hold its items, and a line with neither is a detail of the item before. An item in capitals that cites
 * nothing heads the items that follow it.
 */
const DEPTH = { main: 0, section: 1, item: 2, detail: 3 };

const NUMBER = /^\d+[.,](?!\d) ?/;

/** Slips of the module's typist that spoil a heading or hide a citation. */
const MISPRINTS: [wrong: string | RegExp, right: string][] = [
  [/&amp;gt;|=$/g, ''],
  [/' ([sS])\b/g, "'$1"],
  [/“[ ;]/g, '“'],
  [/,\)/g, ')'],
  [/\b0F\b/g, 'OF'],
  [/\bONNI/g, 'OMNI'],
  ['S h) aron', 'Sharon'],
  [/^Oi(?= )/, 'For oil'],
  [/^See(?=[A-Z])/, 'See '],
  ['REVERENCEGe', 'REVERENCE Ge'],
  ['2 2 Ch ', '2Ch '],
];

/** Reads an entry's markup into its main lines. */
export function readOutline(markup: string, verseCount: VerseCount): Line[] {
  const outline: Line[] = [];
  const open: { depth: number; line: Line }[] = [];
  for (const source of sourceLines(markup)) {
    const line = readLine(source, verseCount);
    let depth = depthOf(source, line);
    // Details that the module has set as items cite verses, and begin like the one before: "Of Jericho", "Of Ai".
    const [item, detail] = open.slice(-2);
    const word = firstWord(line);
    const runsOn = detail?.depth === DEPTH.detail && firstWord(detail.line) === word;
    if (depth === DEPTH.item && line.refs.length > 0 && runsOn && item && firstWord(item.line) !== word)
      depth = DEPTH.detail;

    while ((open.at(-1)?.depth ?? -1) >= depth) open.pop();
    (open.at(-1)?.line.under ?? outline).push(line);
    open.push({ depth, line });
  }
  return outline;
}

/**
 * The lines of an entry's markup, each with the tag that opens it. Where the module lost a line break, its mark is
 * still there: " .Abraham".
 */
function sourceLines(markup: string): string[] {
  return markup
    .replace(/\s+/g, ' ')
    .replace(/<lb\/>\.(?=[A-Z])/g, '<item>')
    .replace(/ -(?=[A-Z]|1\. )/g, '<lb/>→ ')
    .replace(/(<item>[^<]*?) \.(?=[A-Z])/g, '$1<lb/>')
    .replace(/ \.(?=[A-Z])/g, '<item>')
    .split(/(?=<lb\/>|<item>)/)
    .filter((source) => source.trim());
}

function readLine(source: string, verseCount: VerseCount): Line {
  let text = source
    .replace(/<[^>]*>/g, '')
    .replace(/&#(\d+);/g, (_, code) => String.fromCodePoint(Number(code)))
    .replace(/ +/g, ' ')
    .replace(/^ ?→? ?| $/g, '');
  for (const [wrong, right] of MISPRINTS) text = text.replace(wrong, right);
  const links = [...source.matchAll(/<ref target="[^"]*">([^<]*)/g)].map(([, name = '']) => name.trim());
  return {
    ...readCitations(text.replace(NUMBER, ''), verseCount),
    isNumbered: NUMBER.test(text),
    links,
    under: [],
  };
}

function depthOf(source: string, { words, refs, links }: Line): number {
  if (/^<lb\/>(→|\d+\.)/.test(source)) return DEPTH.main;
  if (refs.length + links.length === 0 && !/[a-z]/.test(words)) return DEPTH.section;
  return source.startsWith('<item>') ? DEPTH.item : DEPTH.detail;
}

/** Who has less than this part of what is cited for the one with most is hardly meant by the name. */
const MINOR = 1 / 5;

/**
 * What an entry cites for those who only share the name that people mean. Of many, of whom none has more than half, it is
 * nobody's.
 */
export function citedForNamesakes(outline: Line[]): Set<TopicRef> {
  const bearers = outline.filter(({ isNumbered }) => isNumbered).map(citationsOf);
  const most = Math.max(...bearers.map((refs) => refs.length));
  if (bearers.length >= 5 && most <= bearers.flat().length / 2) return new Set(outline.flatMap(citationsOf));
  const [minor, meant] = [true, false].map((isMinor) =>
    bearers.filter((refs) => refs.length < most * MINOR === isMinor).flat(),
  );
  return new Set(minor?.filter((ref) => !meant?.includes(ref)));
}

function citationsOf({ refs, under }: Line): TopicRef[] {
  return [...refs, ...under.flatMap(citationsOf)];
}

function firstWord({ words }: Line): string | undefined {
  return /\w+/.exec(words)?.[0];
}
