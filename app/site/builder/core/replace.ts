import { escapeRegExp } from '../../lib/basics/markup';
import { isRichJSON, isVerse, parseTree, type RichNode } from './rich-text/tree';
import type { RichText } from './types';

export interface Query {
  /** The searched text, taken literally. */
  find: string;
  caseSensitive?: boolean;
}

/** What a keyboard has one sign for, and word processors write with another. Whoever looks for no words means the very sign. */
const SAME_SIGNS = [/['‘’ʼ]/g, /["“”„]/g];

export function patternOf({ find, caseSensitive }: Query): RegExp {
  const signs = /[\p{L}\p{N}]/u.test(find) ? SAME_SIGNS : [];
  const source = signs.reduce((made, sign) => made.replace(sign, sign.source), escapeRegExp(find));
  return new RegExp(source, caseSensitive ? 'g' : 'gi');
}

/** A replacement in small letters begins with a capital where what it replaces does, unless nothing but that was to change. */
function fitted(replacement: string, found: string): string {
  const [first = ''] = found;
  const isSmall = replacement === replacement.toLowerCase() && replacement !== found.toLowerCase();
  const isCapital = first !== first.toLowerCase();
  return isSmall && isCapital ? replacement.replace(/^./u, (letter) => letter.toUpperCase()) : replacement;
}

/**
 * Replaces in the writer's words, run by run: a match never spans two. Those of the Bible aren't the writer's. In the replacement "$&" stands for what was found,
 * and "$$" for a dollar sign. A field without changes comes back as it is.
 */
export function replaceIn(
  value: RichText,
  query: Query,
  replacement: string,
): { value: RichText; matches: number } {
  const pattern = patternOf(query);
  let matches = 0;
  let isChanged = false;
  const inRun = (text: string) => {
    const replaced = text.replace(pattern, (found) => {
      const own = found.replace(found, replacement);
      return query.caseSensitive ? own : fitted(own, found);
    });
    matches += text.match(pattern)?.length ?? 0;
    isChanged ||= replaced !== text;
    return replaced;
  };
  function inNode(node: RichNode): RichNode {
    if (isVerse(node)) return node;
    if (node.type === 'text') return { ...node, text: inRun(node.text ?? '') };
    return { ...node, content: node.content?.map(inNode) };
  }

  const tree = isRichJSON(value) && parseTree(value);
  const replaced = tree ? JSON.stringify(inNode(tree)) : inRun(value);
  return { value: isChanged ? replaced : value, matches };
}
