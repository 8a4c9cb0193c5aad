import { type Direction, directionOf } from '../../../lib/basics/direction';
import { escapeHtml as esc } from '../../../lib/basics/markup';
import { publicLink } from '../../../lib/links/resource';
import { nodeToPlain } from './plain';
import {
  addressOfMark,
  asHighlight,
  attributeOf,
  CONTAINER_TAGS,
  firstNumber,
  LINK_CLASS,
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

/**
 * `list` is the direction of the list around the node, where there is one. Links are made for whoever gets the markup elsewhere,
 * unless `addressFor` says otherwise.
 */
export function nodeToHTML(node: RichNode, list?: Direction, addressFor = publicLink): string {
  const isList = node.type === 'bulletList' || node.type === 'orderedList';
  const around = list ?? 'ltr';
  /** Lines and lists run as their words do, but a list within a list as that one. */
  const own = () => (isList && list) || directionOf(nodeToPlain(node)) || around;
  const turned = () => (own() === around ? '' : ` dir="${own()}"`);
  const children = () =>
    (node.content ?? []).map((child) => nodeToHTML(child, isList ? own() : list, addressFor)).join('');
  const marked = (inner: string, mark: RichMark) => withMark(inner, mark, addressFor);
  switch (node.type) {
    case 'text':
      return (node.marks ?? []).reduce(marked, esc(node.text ?? '').replaceAll('\n', '<br>'));
    case 'paragraph':
      return `<p${attribute(node, 'class')}${attribute(node, 'data-ref')}${turned()}>${children()}</p>`;
    case 'heading':
      return wrapped(`h${levelOf(node)}`, children(), turned());
    case 'codeBlock':
      return `<pre><code>${esc(textOf(node))}</code></pre>`;
    case 'hardBreak':
      return '<br>';
    case 'horizontalRule':
      return '<hr>';
    default:
      return wrapped(CONTAINER_TAGS.get(node.type), children(), isList ? turned() + startOf(node) : '');
  }
}

const startOf = (list: RichNode) => (firstNumber(list) > 1 ? ` start="${firstNumber(list)}"` : '');

function withMark(inner: string, mark: RichMark, addressFor: typeof publicLink): string {
  const { type, attrs } = mark;
  const address = addressOfMark(mark);
  if (address) return `<a class="${LINK_CLASS}" href="${esc(addressFor(address))}">${inner}</a>`;
  if (type !== 'highlight') return wrapped(MARK_TAGS.get(type), inner);
  const colour = asHighlight(attrs?.color);
  return `<mark data-color="${colour}" style="background:${colour}">${inner}</mark>`;
}

function wrapped(tag: string | undefined, inner: string, attributes = ''): string {
  return tag ? `<${tag}${attributes}>${inner}</${tag}>` : inner;
}

function attribute(node: RichNode, name: string): string {
  const value = attributeOf(node, name);
  return value && ` ${name}="${esc(value)}"`;
}
