import { inlineMarkdown, isRule, withoutBrackets } from '../../../notebook/core/text/markdown';
import { depthOf, isItem, numberOf, signOf } from '../../../notebook/core/text/signs';
import type { Around, Line } from './lines';
import { paragraph, type RichNode } from './tree';

/** A note's text as the lines of a sermon, with its look and its outline. */
export function linesOfNote(text: string): Line[] {
  /** The lists that the last line was in, outermost first, with its items. */
  let lists: { list: Around; item: Around }[] = [];
  /** The quotation that the last line was in. */
  let quotation: Around | undefined;
  return linesOfText(withoutBrackets(text), signOf).map((text) => {
    const sign = signOf(text);
    quotation = sign.startsWith('>') ? (quotation ?? { type: 'blockquote' }) : undefined;
    const line: Line = { around: [], kind: paragraph(), runs: runsOfNote(text.slice(sign.length)) };
    if (isItem(text)) {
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
    return isRule(text) ? { ...line, kind: { type: 'horizontalRule' }, runs: [] } : line;
  });
}

/** A line of a note, without its sign, as that of a sermon. */
export const runsOfNote = (line: string): RichNode[] =>
  inlineMarkdown(line).map(({ text, bold, italic }) => {
    const marks = [...(bold ? [{ type: 'bold' }] : []), ...(italic ? [{ type: 'italic' }] : [])];
    return { type: 'text', text, ...(marks.length > 0 && { marks }) };
  });

/**
 * Plain text as lines. A blank line only parts two paragraphs; beside a stanza, whose lines follow each other, it stays, but for a
 * heading's. So does it beside what isn't seen to be a list, which signs make of its lines.
 */
export function linesOfText(text: string, signIn: (line: string) => unknown): string[] {
  const parts = text.split('\n\n').map((part) => part.split('\n'));
  const isInList = (line: string, part: string[]) =>
    signIn(line) || (signIn(part[0] ?? '') && /^(?: {2}|\t)/.test(line));
  const isStanza = (part: string[]) => part.filter((line) => line && !isInList(line, part)).length > 1;
  const isHeading = (line = '') => /^##?[ \t]/.test(line);
  return parts.flatMap((part, index) => {
    const above = parts[index - 1];
    const isApart = above && (isStanza(above) || isStanza(part));
    return isApart && !isHeading(above.at(-1)) && !isHeading(part[0]) ? ['', ...part] : part;
  });
}
