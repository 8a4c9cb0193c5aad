import { areLines, type Was } from '../../lib/writing/spaces';
import { forOtherFields, writtenRun } from '../../notebook/core/text/markdown';
import { withVerseNumbers } from '../../notebook/core/text/numbers';
import { withOurLists } from '../../notebook/core/text/signs';
import { linesOfNote } from '../core/rich-text/from-note';
import { type Around, isItem, isList, isPlain, isRule, type Line, rowOf } from '../core/rich-text/lines';
import { firstNumber, type RichNode } from '../core/rich-text/tree';
import { type Piece, pieceOf, pieceOfLines, textPiece } from './text/piece';

// A text on its way between a note and a sermon, where it keeps its look.

/** What has been copied out of a note, as a piece of a sermon. */
export function pieceOfNote(text: string, was: Was): Piece {
  const isWhole = areLines(was);
  const lines = linesOfNote(text.replace(/\n$/, ''));
  const [first] = lines;
  if (!isWhole && lines.length === 1 && first && isPlain(first)) return { ...textPiece(...first.runs), was };
  return isWhole ? pieceOfLines(lines, was) : pieceOf(lines);
}

/** Words between two asterisks, which are as good as underscores. */
const STARRED = /(?<![*\w])\*([^*\s](?:[^*\n]*[^*\s])?)\*(?![*\w])/g;

/** A plain text with signs that mean a look, as whole notes and many programs copy it. Undefined where it has none. */
export function pieceOfMarkdown(text: string): Piece | undefined {
  const signed = text.replace(/^#{3,6}(?=[ \t])/gm, '##').replace(STARRED, '_$1_');
  return forOtherFields(signed) === signed
    ? undefined
    : pieceOfNote(withOurLists(withVerseNumbers(signed)), 'words');
}

/** A piece of a sermon in the signs of a note. */
export function noteTextOf(lines: Line[]): string {
  /** The next number of each row: a list that was interrupted goes on with that of another. */
  const counts = new Map<Around, number>();
  const begun = new Set<Around>();
  const signOfLine = ({ kind, around }: Line): string => {
    const item = around.findLast(isItem);
    const list = around.findLast(isList);
    if (item && list && !begun.has(item)) {
      begun.add(item);
      const row = rowOf(list) ?? list;
      const number = counts.get(row) ?? firstNumber(row);
      counts.set(row, number + 1);
      const indent = '\t'.repeat(around.filter(isList).length - 1);
      return `${indent}${list.type === 'orderedList' ? `${number}.` : '•'} `;
    }
    if (kind.type === 'heading') return kind.attrs?.level === 1 ? '# ' : '## ';
    return around.some(({ type }) => type === 'blockquote') ? '> ' : '';
  };
  return lines
    .map((line) => (isRule(line) ? '────' : signOfLine(line) + line.runs.map(wordsOfRun).join('')))
    .join('\n');
}

function wordsOfRun({ text = '\n', marks = [] }: RichNode): string {
  const has = (type: string) => marks.some((mark) => mark.type === type);
  return writtenRun({ text, bold: has('bold'), italic: has('italic') });
}
