import { nodeToHTML } from '../core/rich-text/html';
import { nodeToPlain, withSingleBlankLines } from '../core/rich-text/plain';
import { isEmptyParagraph, paragraph, type RichMark, type RichNode } from '../core/rich-text/tree';
import { LINES } from './blocks';
import { elementOf } from './caret';
import { element } from './draw';
import { LINE_END, readForeignWays, takeLineEnd } from './foreign-markup';
import { markOf } from './marks';
import { domToJSON, readSurface } from './read';

/**
 * Markup as blocks of a tree, and a break after them where it ended with its line. A document that is only parsed runs
 * no script and loads no picture.
 */
export function blocksOfMarkup(html: string): RichNode[] {
  const { body } = new DOMParser().parseFromString(html, 'text/html');
  const isLineEnd = takeLineEnd(body);
  readForeignWays(body);
  const blocks = joinLists(readSurface(body, false).tree.content ?? []);
  if (blocks.every(isEmptyParagraph)) return [];
  return isLineEnd ? [...blocks, { type: 'hardBreak' }] : blocks;
}

/** Lists that touch become one: some programs write one for each item, and each would be number 1. */
function joinLists(blocks: RichNode[]): RichNode[] {
  const joined: RichNode[] = [];
  for (const block of blocks) {
    const last = joined.at(-1);
    if (last?.type === block.type && /List$/.test(block.type))
      last.content = [...(last.content ?? []), ...(block.content ?? [])];
    else joined.push(block);
  }
  return joined;
}

/** Plain text as blocks: each line is a paragraph, also where a blank line parts them. */
function blocksOfText(text: string, marks: RichMark[]): RichNode[] {
  const lines = text ? text.replace(/\r\n?/g, '\n').split(/\n\n?/) : [];
  return lines.map((line) => ({
    ...paragraph(),
    ...(line && { content: [{ type: 'text', text: line, marks }] }),
  }));
}

/** What the clipboard holds, as blocks. A text without a look of its own gets the marks that typing would get. */
export function blocksOfClipboard(data: DataTransfer, marks: RichMark[]): RichNode[] {
  const blocks = blocksOfMarkup(data.getData('text/html'));
  return blocks.length > 0 ? blocks : blocksOfText(data.getData('text/plain'), marks);
}

/** Copies a range. The browser's own copy would take the page's colours along, and lose those of the highlights. */
export function copyRange(surface: Element, range: Range, data: DataTransfer): void {
  const copied = range.cloneContents();
  const lines = [...copied.querySelectorAll(LINES)];
  const isCut = (line?: Element) => line && !line.textContent && !line.querySelector('br');
  // Of the first line and of the last, there may be no more than the end or the beginning.
  const isLineEnd = lines.length > 1 && isCut(lines.at(-1));
  if (isCut(lines[0])) lines[0]?.append(element('br'));
  let copy: Node = copied;
  for (
    let around = elementOf(range.commonAncestorContainer);
    around && around !== surface;
    around = around.parentElement
  ) {
    // Words out of a line stay words; items stay items of their list.
    const isWholeVerse = around.matches('p[data-ref]') && around.textContent === copy.textContent;
    const holdsItems = around.matches('ul, ol') && around === range.commonAncestorContainer;
    if (!markOf(around) && !isWholeVerse && !holdsItems) continue;
    const shell = around.cloneNode();
    shell.appendChild(copy);
    copy = shell;
  }
  const tree = domToJSON(element('div', [copy]));
  const markup = nodeToHTML(withOpenLines(tree)) + (isLineEnd ? LINE_END : '');
  data.setData('text/html', `<div style="white-space:pre-wrap">${markup}</div>`);
  data.setData('text/plain', withSingleBlankLines(nodeToPlain(tree)).replace(/\n+$/, ''));
}

/** The tree with a break in every empty line: without one, markup shows no line there. */
function withOpenLines(node: RichNode): RichNode {
  if (isEmptyParagraph(node)) return { ...node, content: [{ type: 'hardBreak' }] };
  return { ...node, content: node.content?.map(withOpenLines) };
}
