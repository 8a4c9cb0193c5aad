import { areLines, type Was } from '../../lib/writing/spaces';
import {
  forOtherFields,
  inlineMarkdown,
  isRule as isRuleOfNote,
  withoutBrackets,
  writtenRun,
} from '../../notebook/core/text/markdown';
import { withVerseNumbers } from '../../notebook/core/text/numbers';
import {
  depthOf,
  isItem as isItemOfNote,
  numberOf,
  signOf,
  withOurLists,
} from '../../notebook/core/text/signs';
import { type Around, isItem, isList, isPlain, isRule, type Line, rowOf } from '../core/rich-text/lines';
import { firstNumber, type RichNode } from '../core/rich-text/tree';
import { lineOf, type Piece, pieceOf, pieceOfLines, textPiece } from './text/piece';

// A text on its way between a note and a sermon, where it keeps its look.

/** What has been copied out of a note, as a piece of a sermon. */
export function pieceOfNote(text: string, was: Was): Piece {
  const isWhole = areLines(was);
  const lines = linesOfNote(linesOfText(withoutBrackets(text).replace(/\n$/, ''), signOf));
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

/**
 * Plain text as lines. A blank line only parts two paragraphs; beside a stanza, whose lines follow each other, it stays. So does
 * it beside what isn't seen to be a list, which signs make of its lines.
 */
export function linesOfText(text: string, signIn: (line: string) => unknown): string[] {
  const parts = text.split('\n\n').map((part) => part.split('\n'));
  const isInList = (line: string, part: string[]) =>
    signIn(line) || (signIn(part[0] ?? '') && /^(?: {2}|\t)/.test(line));
  const isStanza = (part: string[] = []) => part.filter((line) => line && !isInList(line, part)).length > 1;
  return parts.flatMap((part, index) =>
    index > 0 && (isStanza(part) || isStanza(parts[index - 1])) ? ['', ...part] : part,
  );
}

function linesOfNote(texts: string[]): Line[] {
  /** The lists that the last line was in, outermost first, with its items. */
  let lists: { list: Around; item: Around }[] = [];
  /** The quotation that the last line was in. */
  let quotation: Around | undefined;
  return texts.map((text) => {
    const sign = signOf(text);
    quotation = sign.startsWith('>') ? (quotation ?? { type: 'blockquote' }) : undefined;
    const line = lineOf(inlineMarkdown(text.slice(sign.length)).map(runOf));
    if (isItemOfNote(text)) {
      const number = numberOf(text);
      const type = number ? 'orderedList' : 'bulletList';
      const depth = Math.min(depthOf(text), lists.length);
      const last = lists[depth]?.list;
      const start = Number(number) > 1 && { attrs: { start: Number(number) } };
      const list = last?.type === type ? last : { type, ...start };
      lists = [...lists.slice(0, depth), { list, item: { type: 'listItem' } }];
      return { ...line, around: lists.flatMap(({ list, item }) => [list, item]) };
    }
    lists = [];
    if (quotation) return { ...line, around: [quotation] };
    if (sign.startsWith('#'))
      return { ...line, kind: { type: 'heading', attrs: { level: sign.trim().length } } };
    return isRuleOfNote(text) ? lineOf([], { type: 'horizontalRule' }) : line;
  });
}

function runOf({ text, bold, italic }: { text: string; bold: boolean; italic: boolean }): RichNode {
  const marks = [...(bold ? [{ type: 'bold' }] : []), ...(italic ? [{ type: 'italic' }] : [])];
  return { type: 'text', text, ...(marks.length > 0 && { marks }) };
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
