import { countWords as countPlainWords } from '../../../lib/basics/wording';
import { isRichJSON, parseTree, type RichNode } from './tree';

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

export function withSingleBlankLines(text: string): string {
  return text.replace(/\n{3,}/g, '\n\n');
}
