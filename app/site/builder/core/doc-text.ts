import { asQuotation } from '../../notebook/core/references/quotations';
import { writtenRun } from '../../notebook/core/text/markdown';
import { type Block, blocksOf, linesForReaders } from './blocks';
import { quoteOf } from './quoted';
import { nodeToHTML } from './rich-text/html';
import { nodeLaidOut, withSingleBlankLines } from './rich-text/plain';
import { isVerse, paragraph, parseInitialContent, type RichNode, verseParagraph } from './rich-text/tree';
import type { Doc, RichText } from './types';

// A document as one text, which other tools get of it.

/** As markup, in which headings and quotations are such to a sermon, too. */
export function markupOfDoc(doc: Doc, title = ''): string {
  const content = [...(title ? [heading(1, title)] : []), ...contentOf(doc)];
  return nodeToHTML({ type: 'doc', content });
}

/** For a text that bears its title already. Its verses are cited as in a message, which knows them by that. */
export const textBelowTitle = (doc: Doc): string => laidOut(contentOf(doc).map(withRefsBehind));

/** The same in the signs of a note. */
export const noteBelowTitle = (doc: Doc): string => laidOut(contentOf(doc).map(withSigns));

const laidOut = (content: RichNode[]) => withSingleBlankLines(nodeLaidOut({ type: 'doc', content })).trim();

function withRefsBehind(node: RichNode): RichNode {
  const { ref, txt } = quoteOf(node);
  if (isVerse(node) && ref) return paragraph(`${txt}  — ${ref}`);
  return { ...node, ...(node.content && { content: node.content.map(withRefsBehind) }) };
}

function withSigns(node: RichNode): RichNode {
  const { ref, txt } = quoteOf(node);
  if (isVerse(node) && ref) return paragraph(asQuotation(ref, txt));
  const { type, text, marks = [] } = node;
  const has = (look: string) => marks.some((mark) => mark.type === look);
  if (text) return { type, text: writtenRun({ text, bold: has('bold'), italic: has('italic') }) };
  const content = node.content?.map(withSigns) ?? [];
  return type === 'heading'
    ? { ...paragraph(), content: [{ type: 'text', text: '## ' }, ...content] }
    : { ...node, content };
}

function contentOf(doc: Doc): RichNode[] {
  const about = linesForReaders(doc).map(([label, value]) => `${label} ${value}`);
  return [...(about.length > 0 ? [paragraph(about.join('\n'))] : []), ...blocksOf(doc).flatMap(partOf)];
}

const partOf = ({ named = '', text, bullets = [], questions = [], verses = [], ...block }: Block) => [
  heading(2, block.heading + named),
  ...linesOf(text),
  ...(bullets.length > 0 ? [{ type: 'bulletList', content: bullets.map(itemOf) }] : []),
  ...listsOf(questions),
  ...verses.map(({ ref, txt }) => verseParagraph(ref, txt)),
];

const heading = (level: number, text: string): RichNode => ({
  ...paragraph(text),
  type: 'heading',
  attrs: { level },
});
const linesOf = (text?: RichText) => (text ? (parseInitialContent(text).content ?? []) : []);
const itemOf = (text: RichText): RichNode => ({ type: 'listItem', content: linesOf(text) });

/** Where a question is blank, a list with the next one's number goes on. */
function listsOf(questions: { number: number; text: RichText }[]): RichNode[] {
  const lists: (RichNode & { content: RichNode[] })[] = [];
  let next = 0;
  for (const { number, text } of questions) {
    if (number !== next) lists.push({ type: 'orderedList', attrs: { start: number }, content: [] });
    lists.at(-1)?.content.push(itemOf(text));
    next = number + 1;
  }
  return lists;
}
