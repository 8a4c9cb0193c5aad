import { parseProse, type Run } from '../../../lib/ask/prose';
import { nodeToHTML } from './html';
import { paragraph, type RichNode, withLink } from './tree';

/**
 * What an AI has written, or another tool has collected, as blocks of a document: its headings, lists and bold text are
 * ours, and each of its lines is a paragraph.
 */
export function blocksOfProse(markdown: string): RichNode[] {
  return parseProse(markdown).flatMap((block): RichNode[] => {
    if ('heading' in block) {
      return [{ ...paragraph(block.heading.trim()), type: 'heading', attrs: { level: 3 } }];
    }
    if ('runs' in block) return linesOf(block.runs).map(paragraphOf);
    const content = block.items.map((item) => ({ type: 'listItem', content: [paragraphOf(item)] }));
    const { first } = block;
    if (!first) return [{ type: 'bulletList', content }];
    return [{ type: 'orderedList', ...(first > 1 && { attrs: { start: first } }), content }];
  });
}

/** The same as markup, for what is copied: the name with which it begins leads back to what it is about. */
export const markupOfProse = (markdown: string, name = '', link = ''): string =>
  nodeToHTML({ type: 'doc', content: withLink(blocksOfProse(markdown), name, link) });

function linesOf(runs: Run[]): Run[][] {
  const lines: Run[][] = [[]];
  for (const { text, isBold } of runs) {
    for (const [place, piece] of text.split('\n').entries()) {
      if (place > 0) lines.push([]);
      if (piece) lines.at(-1)?.push({ text: piece, isBold });
    }
  }
  return lines.filter((line) => line.some(({ text }) => text.trim()));
}

function paragraphOf(runs: Run[]): RichNode {
  const content = runs.map(({ text, isBold }) => ({
    type: 'text',
    text,
    ...(isBold && { marks: [{ type: 'bold' }] }),
  }));
  return { type: 'paragraph', content };
}
