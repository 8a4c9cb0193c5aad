import { attributeOf, isVerse, parseTree, type RichNode } from '../core/rich-text/tree';
import type { RichText } from '../core/types';

/** A rich text in which each added verse begins with its reference in bold, as in the lists of verses, after a `lead`. */
export function withBoldRefs(value: RichText, lead = ''): RichText {
  const tree = parseTree(value);
  return tree ? JSON.stringify(withBoldRef(tree, lead)) : value;
}

function withBoldRef(node: RichNode, lead: string): RichNode {
  const { content } = node;
  if (!isVerse(node) || !content)
    return { ...node, content: content?.map((child) => withBoldRef(child, lead)) };
  const ref = attributeOf(node, 'data-ref');
  const [first, ...others] = content;
  const rest =
    first?.text?.startsWith(ref) && !first.marks?.length ? first.text.slice(ref.length) : undefined;
  const runs: RichNode[] =
    rest === undefined
      ? content
      : [{ type: 'text', text: ref, marks: [{ type: 'bold' }] }, { type: 'text', text: rest }, ...others];
  return { ...node, content: [{ type: 'text', text: lead }, ...runs] };
}
