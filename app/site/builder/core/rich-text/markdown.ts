import { publicLink } from '../../../lib/links/resource';
import { withSingleBlankLines } from './plain';
import {
  addressOfMark,
  firstNumber,
  isInline,
  levelOf,
  parseTree,
  type RichMark,
  type RichNode,
  textOf,
} from './tree';

const SIGNS = new Map([
  ['bold', '**'],
  ['italic', '*'],
  ['underline', '_'],
  ['code', '`'],
  ['highlight', '=='],
]);

/** A stored tree as Markdown. What is no tree comes back as it is. */
export function jsonToMarkdown(json: string): string {
  const tree = parseTree(json);
  return tree ? withSingleBlankLines(nodeToMarkdown(tree)) : json;
}

/** An item of a list behind its sign, "- " or "1. ". Further lines stand below its text: so a list within it stays one. */
export function itemToMarkdown(sign: string, text: string): string {
  return `${sign}${text.replace(/\n+$/, '').replace(/\n(?=.)/g, `\n${' '.repeat(sign.length)}`)}\n`;
}

/** `sign` is what a list gives to its item. */
function nodeToMarkdown(node: RichNode, sign = '- '): string {
  const { content = [] } = node;
  switch (node.type) {
    case 'doc':
      return blocksToMarkdown(content);
    case 'text':
      return (node.marks ?? []).reduce(marked, node.text ?? '');
    case 'paragraph':
      return `${inlineToMarkdown(node)}\n\n`;
    case 'heading':
      return `${'#'.repeat(levelOf(node))} ${inlineToMarkdown(node)}\n\n`;
    case 'bulletList':
      return `${content.map((item) => nodeToMarkdown(item)).join('')}\n`;
    case 'orderedList':
      return `${content.map((item, index) => nodeToMarkdown(item, `${index + firstNumber(node)}. `)).join('')}\n`;
    case 'listItem':
      return itemToMarkdown(sign, blocksToMarkdown(content));
    case 'blockquote':
      return `> ${blocksToMarkdown(content).replaceAll('\n', '\n> ')}\n`;
    case 'codeBlock':
      return fenced(textOf(node));
    case 'hardBreak':
      return '  \n';
    case 'horizontalRule':
      return '\n---\n\n';
    default:
      return '';
  }
}

function marked(inner: string, mark: RichMark): string {
  const [sign, address] = [SIGNS.get(mark.type) ?? '', addressOfMark(mark)];
  return address ? `[${inner}](${publicLink(address)})` : sign + inner + sign;
}

function inlineToMarkdown({ content = [] }: RichNode): string {
  return content.map((child) => nodeToMarkdown(child)).join('');
}

/** Runs that stand among blocks are written as the paragraph that they look like. */
function blocksToMarkdown(blocks: RichNode[]): string {
  const endsRuns = (node: RichNode, next?: RichNode) => isInline(node) && !(next && isInline(next));
  return blocks
    .map((node, index) => nodeToMarkdown(node) + (endsRuns(node, blocks[index + 1]) ? '\n\n' : ''))
    .join('');
}

function fenced(code: string): string {
  let fence = '```';
  while (code.includes(fence)) fence += '`';
  return `${fence}\n${code}\n${fence}\n\n`;
}
