import { nodeToHTML } from '../core/rich-text/html';
import { nodeToPlain, withSingleBlankLines } from '../core/rich-text/plain';
import { isEmptyParagraph, paragraph, type RichNode } from '../core/rich-text/tree';
import { elementOf } from './caret';
import { element } from './draw';
import { markOf } from './marks';
import { domToJSON, readSurface } from './read';

/** Markup as blocks of a tree. A document that is only parsed runs no script and loads no picture. */
export function blocksOfMarkup(html: string): RichNode[] {
  const { body } = new DOMParser().parseFromString(html, 'text/html');
  const { content = [] } = readSurface(body, false).tree;
  return content.every(isEmptyParagraph) ? [] : content;
}

/** Plain text as blocks: each line is a paragraph, also where a blank line parts them. */
function blocksOfText(text: string): RichNode[] {
  return text ? text.replace(/\r\n?/g, '\n').split(/\n\n?/).map(paragraph) : [];
}

export function blocksOfClipboard(data: DataTransfer): RichNode[] {
  const blocks = blocksOfMarkup(data.getData('text/html'));
  return blocks.length > 0 ? blocks : blocksOfText(data.getData('text/plain'));
}

/** Copies a range. The browser's own copy would take the page's colours along, and lose those of the highlights. */
export function copyRange(surface: Element, range: Range, data: DataTransfer): void {
  let copy: Node = range.cloneContents();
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
  data.setData('text/html', `<div style="white-space:pre-wrap">${nodeToHTML(withOpenLines(tree))}</div>`);
  data.setData('text/plain', withSingleBlankLines(nodeToPlain(tree)).replace(/\n+$/, ''));
}

/** The tree with a break in every empty line: without one, markup shows no line there. */
function withOpenLines(node: RichNode): RichNode {
  if (isEmptyParagraph(node)) return { ...node, content: [{ type: 'hardBreak' }] };
  return { ...node, content: node.content?.map(withOpenLines) };
}
