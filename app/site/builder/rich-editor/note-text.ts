import { areLines, type Was } from '../../lib/writing/spaces';
import { forOtherFields, writtenRun } from '../../notebook/core/text/markdown';
import { countedAnew, countedInRows, withVerseNumbers } from '../../notebook/core/text/numbers';
import {
  depthOf,
  isItem as isItemOfNote,
  numberOf,
  signOfHeading,
  withOurLists,
  withWordsForSigns,
} from '../../notebook/core/text/signs';
import { linesOfNote, withWholePoints } from '../core/rich-text/from-note';
import {
  type Around,
  isItem,
  isList,
  isPlain,
  isQuoted,
  isRule,
  type Line,
  rowOf,
} from '../core/rich-text/lines';
import { firstNumber, levelOf, type RichNode, withoutTitle } from '../core/rich-text/tree';
import { type Piece, pieceOf, pieceOfLines, textPiece, withoutPointsAround } from './text/piece';

// A text on its way between a note and a sermon, where it keeps its look.

/** Enter has begun another point there. Whoever goes on means that. */
const BEGUN_POINT = /\n[ \t]*(?:[•-]|\d+[.)])[ \t]*$/;

/** What has been copied out of a note, as a piece of a sermon. Songs and verses keep their numbers, which no list there would give them. */
export function pieceOfNote(note: string, copiedAs: Was, areListsLoose?: boolean): Piece {
  const text = withVerseNumbers(note);
  const was = areLines(copiedAs) && BEGUN_POINT.test(text) ? 'lines' : copiedAs;
  const isWhole = areLines(was);
  const all = linesWithin(isWhole ? countedFrom(text.replace(/\n$/, '')) : text, areListsLoose);
  // In Markdown from elsewhere, what explains a point is a paragraph.
  const found = areListsLoose ? all : withWholePoints(all);
  const { content: kinds = [] } = withoutTitle({ type: 'doc', content: found.map(({ kind }) => kind) });
  const lines = found.map((line, index) => ({ ...line, kind: kinds[index] ?? line.kind }));
  const [first] = lines;
  if (!isWhole && lines.length === 1 && first && isPlain(first)) return { ...textPiece(...first.runs), was };
  return isWhole ? pieceOfLines(lines, was) : pieceOf(lines);
}

/** A text in which copied points are counted as they would be in an empty note. */
const countedFrom = (text: string) =>
  countedInRows([''], [0, 0], countedAnew(text.split('\n'), [])).join('\n');

/** A note's lines, of which the first may have stood within points that haven't come along. Such as these may follow. */
function linesWithin(text: string, areListsLoose?: boolean): Line[] {
  const points = text.split('\n').filter(isItemOfNote);
  const signAt = (depth: number) => (numberOf(points.find((line) => depthOf(line) === depth)) ? '1. ' : '• ');
  // What is set in above points explains one.
  const explained = points.length > 0 ? /^\t*/.exec(text)?.[0].length : 0;
  const depth = Math.max(depthOf(text), explained ?? 0);
  const outer = Array.from({ length: depth }, (_, level) => `${'\t'.repeat(level)}${signAt(level)}\n`);
  const lines = linesOfNote(outer.join('') + text, areListsLoose);
  const copied = lines.slice(outer.length);
  return outer.length > 0 ? withoutPointsAround(lines, { index: outer.length, offset: 0 }, copied) : lines;
}

/** Words between two asterisks, which are as good as underscores. */
const STARRED = /(?<![*\w])\*([^*\s](?:[^*\n]*[^*\s])?)\*(?![*\w])/g;

/** And between two underscores on either side, which are as good as asterisks. */
const STRONG = /(?<![_\w])__([^_\s](?:[^_\n]*[^_\s])?)__(?![_\w])/g;

const HEADINGS = /^#{1,6}(?=[ \t])/gm;

/** Underscores that are letters for other programs. */
const WITHIN_WORD = /(?<=[\p{L}\p{N}]_*)_(?=_*[\p{L}\p{N}])/gu;
/** What stands in their place while the signs are read. No text has it. */
const LETTER = '\uE05F';

/** A plain text with signs that mean a look, as whole notes and many programs copy it. Undefined where it has none. */
export function pieceOfMarkdown(given: string): Piece | undefined {
  const text = withWordsForSigns(given);
  const levels = (text.match(HEADINGS) ?? []).map(({ length }) => length);
  const signed = text
    .replace(HEADINGS, ({ length }) => signOfHeading(length, levels))
    .replace(STARRED, '_$1_')
    .replace(STRONG, '**$1**')
    .replace(WITHIN_WORD, LETTER);
  if (forOtherFields(signed) === signed) return undefined;
  const piece = pieceOfNote(withOurLists(withVerseNumbers(signed)), 'words', true);
  const written = (run: RichNode) => ({ ...run, text: run.text?.replaceAll(LETTER, '_') });
  return { ...piece, lines: piece.lines.map((line) => ({ ...line, runs: line.runs.map(written) })) };
}

/** A piece of a sermon in the signs of a note. */
export function noteTextOf(lines: Line[]): string {
  /** The next number of each row: a list that was interrupted goes on with that of another. */
  const counts = new Map<Around, number>();
  const begun = new Set<Around>();
  const levels = lines.flatMap(({ kind }) => (kind.type === 'heading' ? levelOf(kind) : []));
  const levelOfLine = ({ around, within = 0 }: Line) => around.filter(isList).length + within;
  /** What explains a point is as far in as its words. */
  const signWithin = (line: Line) => (isQuoted(line) ? '> ' : '') + '\t'.repeat(levelOfLine(line));
  const signOfLine = (line: Line): string => {
    const { kind, around } = line;
    const item = around.findLast(isItem);
    const list = around.findLast(isList);
    if (item && list && !begun.has(item)) {
      begun.add(item);
      const row = rowOf(list) ?? list;
      const number = counts.get(row) ?? firstNumber(row);
      counts.set(row, number + 1);
      const indent = '\t'.repeat(levelOfLine(line) - 1);
      return `${indent}${list.type === 'orderedList' ? `${number}.` : '•'} `;
    }
    if (kind.type === 'heading') return `${signOfHeading(levelOf(kind), levels)} `;
    return signWithin(line);
  };
  const wordsOfLine = (line: Line) =>
    line.runs
      .map(wordsOfRun)
      .join('')
      .replaceAll('\n', `\n${signWithin(line)}`);
  return lines.map((line) => (isRule(line) ? '────' : signOfLine(line) + wordsOfLine(line))).join('\n');
}

function wordsOfRun({ text = '\n', marks = [] }: RichNode): string {
  const has = (type: string) => marks.some((mark) => mark.type === type);
  return writtenRun({ text, bold: has('bold'), italic: has('italic') });
}
