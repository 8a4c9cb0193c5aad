import { parseProse, type Run } from '../../../lib/ask/prose';
import { paragraph, type RichNode } from './tree';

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
