import { escapeHtml as esc } from '../../../lib/basics/markup';
import {
  asHighlight,
  attributeOf,
  CONTAINER_TAGS,
  levelOf,
  MARK_TAGS,
  parseTree,
  type RichMark,
  type RichNode,
  textOf,
} from './tree';

/** Markup in which every word of the writer's is escaped. What is no tree comes back escaped as a whole. */
export function jsonToHTML(json: string): string {
  const tree = parseTree(json);
  return tree ? nodeToHTML(tree) : esc(json);
}

export function nodeToHTML(node: RichNode): string {
  const children = () => (node.content ?? []).map(nodeToHTML).join('');
  switch (node.type) {
    case 'text':
      return (node.marks ?? []).reduce(marked, esc(node.text ?? '').replaceAll('\n', '<br>'));
    case 'paragraph':
      return `<p${attribute(node, 'class')}${attribute(node, 'data-ref')}>${children()}</p>`;
    case 'heading':
      return wrapped(`h${levelOf(node)}`, children());
    case 'codeBlock':
      return `<pre><code>${esc(textOf(node))}</code></pre>`;
    case 'hardBreak':
      return '<br>';
    case 'horizontalRule':
      return '<hr>';
    default:
      return wrapped(CONTAINER_TAGS.get(node.type), children());
  }
}

function marked(inner: string, { type, attrs }: RichMark): string {
  if (type !== 'highlight') return wrapped(MARK_TAGS.get(type), inner);
  const colour = asHighlight(attrs?.color);
  return `<mark data-color="${colour}" style="background:${colour}">${inner}</mark>`;
}

function wrapped(tag: string | undefined, inner: string): string {
  return tag ? `<${tag}>${inner}</${tag}>` : inner;
}

function attribute(node: RichNode, name: string): string {
  const value = attributeOf(node, name);
  return value && ` ${name}="${esc(value)}"`;
}
