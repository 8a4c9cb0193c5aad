import { countWords as countPlainWords } from '../../../lib/basics/wording';
import { isRichJSON, numbered, numberWithin, parseTree, type RichNode } from './tree';

const ENDINGS = new Map([
  ['paragraph', '\n\n'],
  ['heading', '\n\n'],
  ['blockquote', '\n\n'],
  ['codeBlock', '\n\n'],
  ['listItem', '\n'],
  ['hardBreak', '\n'],
]);

/** The writer's words in a rich field, whether it holds a tree or plain text. */
export function plainText(value: string): string {
  return isRichJSON(value) ? jsonToPlain(value) : value;
}

export function countWords(value: string): number {
  return countPlainWords(plainText(value));
}

/** The words of a stored tree. What is no tree comes back as it is. */
export function jsonToPlain(json: string): string {
  const tree = parseTree(json);
  return tree ? withSingleBlankLines(nodeToPlain(tree)).trim() : json;
}

export function nodeToPlain({ type, text = '', content = [] }: RichNode): string {
  return type === 'text' ? text : content.map(nodeToPlain).join('') + (ENDINGS.get(type) ?? '');
}

/** A field as a text that is read without any formatting: lists have their signs, and their levels. */
export function layOut(value: string): string {
  const tree = isRichJSON(value) && parseTree(value);
  return tree ? withSingleBlankLines(nodeLaidOut(tree)).trim() : value;
}

export function nodeLaidOut(node: RichNode, numbersAround = 0): string {
  const { type, content = [] } = node;
  if (type === 'bulletList' || type === 'orderedList') {
    const signs = type === 'orderedList' ? 1 : 0;
    const items = numbered(node).map(([item, number = 0]) => {
      const sign = signs ? `${numberWithin(number, numbersAround)}. ` : '• ';
      return itemLaidOut(item, number ? sign : '  ', numbersAround + signs);
    });
    return `${items.join('')}\n`;
  }
  return type === 'doc' || type === 'blockquote'
    ? content.map((block) => nodeLaidOut(block, numbersAround)).join('')
    : nodeToPlain(node);
}

function itemLaidOut({ content = [] }: RichNode, sign: string, numbersAround: number): string {
  const lines = content.map((block) => nodeLaidOut(block, numbersAround).trimEnd()).join('\n');
  return `${sign}${lines.replace(/\n(?=.)/g, `\n${' '.repeat(sign.length)}`)}\n`;
}

export function withSingleBlankLines(text: string): string {
  return text.replace(/\n{3,}/g, '\n\n');
}
