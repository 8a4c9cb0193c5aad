import { linkForOthers } from '../../../lib/links/resource';
import { withSingleBlankLines } from './plain';
import {
  addressOfMark,
  firstNumber,
  isInline,
  levelOf,
  numbered,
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

/** Stands for a tab before a line, which would make code of it. */
const INDENT = '&emsp;';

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
      return inlineToMarkdown([node]);
    case 'paragraph':
      return `${inlineToMarkdown(content)}\n\n`;
    case 'heading':
      return `${'#'.repeat(levelOf(node))} ${inlineToMarkdown(content)}\n\n`;
    case 'bulletList':
    case 'orderedList': {
      const signOf = (number: number) => (node.type === 'orderedList' ? `${number}. ` : '- ');
      return `${numbered(node)
        .map(([item, number]) => nodeToMarkdown(item, number ? signOf(number) : ''))
        .join('')}\n`;
    }
    case 'listItem':
      return itemToMarkdown(sign, linesOfItem(content));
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

/** An item's blocks. A blank line before a list within it would set all items of the outer one apart, as paragraphs. */
function linesOfItem(blocks: RichNode[]): string {
  const [line, list, ...others] = blocks;
  const isList = list?.type === 'bulletList' || list?.type === 'orderedList';
  const [first] = list?.content ?? [];
  // Any other number, and a sign without words, would be taken for a part of the line.
  const isClose =
    line?.type === 'paragraph' && isList && firstNumber(list) === 1 && first && textOf(first).trim();
  if (!isClose || others.length > 0) return blocksToMarkdown(blocks);
  return `${inlineToMarkdown(line.content ?? [])}\n${nodeToMarkdown(list)}`;
}

/** A word, a space or a break, and the signs that close its marks. */
interface Piece {
  text: string;
  signs: string[];
}

const closingSign = (mark: RichMark): string => {
  const address = linkForOthers(addressOfMark(mark));
  return address ? `](${address})` : (SIGNS.get(mark.type) ?? '');
};
const openingSign = (closing: string) => (closing.startsWith(']') ? '[' : closing);
/** A link in brackets, as a text has the name of what was added to it. */
const BRACKETED_LINK = /\[(\[[^[\]]+\]\(\S+?\))\]/g;
const isSpace = ({ text }: Piece) => !text.trim();

function piecesOf(node: RichNode): Piece[] {
  if (node.type !== 'text') return [{ text: nodeToMarkdown(node), signs: [] }];
  const signs = [...new Set((node.marks ?? []).map(closingSign).filter(Boolean))];
  return (node.text ?? '')
    .split(/(\s+)/)
    .filter(Boolean)
    .map((text) => ({ text, signs }));
}

/** Signs mean something only where they touch a word: a space keeps the marks that what stands before it has as well. */
function keepSignsAtWords(pieces: Piece[]): void {
  let beside: string[] = [];
  for (const piece of pieces) {
    if (isSpace(piece)) piece.signs = piece.signs.filter((sign) => beside.includes(sign));
    beside = piece.signs;
  }
}

/** Marks that go on from one run to the next stay open, and those that last longer stand around the others. */
function inlineToMarkdown(runs: RichNode[]): string {
  const pieces = runs.flatMap(piecesOf);
  keepSignsAtWords(pieces);
  keepSignsAtWords(pieces.toReversed());
  const open: string[] = [];
  let written = '';
  for (const [index, piece] of [...pieces, { text: '', signs: [] }].entries()) {
    const { text, signs } = piece;
    const ended = open.findIndex((sign) => !signs.includes(sign));
    if (ended >= 0) written += open.splice(ended).reverse().join('');
    if (!isSpace(piece)) {
      const endOf = (sign: string) => {
        const end = pieces.findIndex((next, at) => at > index && !next.signs.includes(sign));
        // Within code, signs are letters.
        return sign === '`' ? 0 : end < 0 ? pieces.length : end;
      };
      const begun = signs.filter((sign) => !open.includes(sign)).reverse();
      begun.sort((one, other) => endOf(other) - endOf(one));
      written += begun.map(openingSign).join('');
      open.push(...begun);
    }
    written += text;
  }
  return written
    .replace(BRACKETED_LINK, '$1')
    .replace(/^[ \t]+/gm, (indent) => indent.replace(/\t| {4}/g, INDENT));
}

function blocksToMarkdown(blocks: RichNode[]): string {
  return blocks
    .map((node, index) => {
      const before = blocks[index - 1];
      // Two lists in a row would be one, if their signs were the same.
      const isBelowOther = node.type === 'orderedList' && before?.type === node.type;
      if (isBelowOther) return nodeToMarkdown(node).replace(/^(\d+)\./gm, '$1)');
      if (!isInline(node)) return nodeToMarkdown(node);
      // Runs that stand among blocks are written as the paragraph that they look like.
      if (before && isInline(before)) return '';
      const end = blocks.findIndex((next, at) => at > index && !isInline(next));
      return `${inlineToMarkdown(blocks.slice(index, end < 0 ? undefined : end))}\n\n`;
    })
    .join('');
}

function fenced(code: string): string {
  let fence = '```';
  while (code.includes(fence)) fence += '`';
  return `${fence}\n${code}\n${fence}\n\n`;
}
