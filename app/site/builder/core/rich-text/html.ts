import {
  type Direction,
  directionInList,
  directionOf,
  directionOfLines,
} from '../../../lib/basics/direction';
import { escapeHtml as esc } from '../../../lib/basics/markup';
import { cutToIsolate, type Run } from '../../../lib/basics/runs';
import { linkForOthers } from '../../../lib/links/resource';
import { nodeToPlain } from './plain';
import {
  addressOfMark,
  asHighlight,
  attributeOf,
  CONTAINER_TAGS,
  LINK_CLASS,
  levelOf,
  MARK_TAGS,
  OWN_ADDRESS,
  ownNumber,
  parseTree,
  type RichMark,
  type RichNode,
  signsWithin,
  textOf,
} from './tree';

/** Markup in which every word of the writer's is escaped. What is no tree comes back escaped as a whole. */
export function jsonToHTML(json: string, addressFor?: AddressFor): string {
  const tree = parseTree(json);
  return tree ? nodeToHTML(tree, undefined, addressFor) : esc(json);
}

/** Where a link of ours leads in the markup. An empty address leaves it to our own editors, and without any it is no link. */
type AddressFor = (address: string) => string | undefined;

/** The lists around a node. */
interface Lists {
  direction?: Direction;
  /** How many of them are numbered. */
  numbered: number;
}

/** Links are made for whoever gets the markup elsewhere, unless `addressFor` says otherwise. */
export function nodeToHTML(
  node: RichNode,
  lists: Lists = { numbered: 0 },
  addressFor: AddressFor = linkForOthers,
): string {
  const isNumbered = node.type === 'orderedList';
  const isList = node.type === 'bulletList' || isNumbered;
  const around = lists.direction ?? 'ltr';
  /** Lines and lists run as their words do, but a list within a list as that one. */
  const own = () => {
    if (isList) return lists.direction ?? directionOfLines(nodeToPlain(node)) ?? around;
    return (
      (lists.direction ? directionInList(nodeToPlain(node), around) : directionOf(nodeToPlain(node))) ??
      around
    );
  };
  const turned = () => (own() === around ? '' : ` dir="${own()}"`);
  const children = () => {
    const within = isList ? { direction: own(), numbered: lists.numbered + Number(isNumbered) } : lists;
    return (node.content ?? []).map((child) => nodeToHTML(child, within, addressFor)).join('');
  };
  const words = () => runsToHTML(node.content ?? [], (run) => nodeToHTML(run, lists, addressFor));
  const signs = isNumbered ? signsWithin(lists.numbered) : '';
  const marked = (inner: string, mark: RichMark) => withMark(inner, mark, addressFor);
  switch (node.type) {
    case 'text':
      return (node.marks ?? []).reduce(marked, esc(node.text ?? '').replaceAll('\n', '<br>'));
    case 'paragraph':
      return `<p${attribute(node, 'class')}${attribute(node, 'data-ref')}${turned()}>${words()}</p>`;
    case 'heading':
      return wrapped(`h${levelOf(node)}`, words(), turned());
    case 'codeBlock':
      return `<pre><code>${esc(textOf(node))}</code></pre>`;
    case 'hardBreak':
      return '<br>';
    case 'horizontalRule':
      return '<hr>';
    default:
      return wrapped(
        CONTAINER_TAGS.get(node.type),
        children(),
        isList ? turned() + (signs && ` type="${signs}"`) + startOf(node) : '',
      );
  }
}

/** A line's runs as markup, with those words isolated behind which a number would else be drawn before them. */
function runsToHTML<Own extends Run>(runs: Own[], toHTML: (run: Own) => string): string {
  return cutToIsolate(runs)
    .map((stretch, place) => wrapped(place % 2 ? 'bdi' : undefined, stretch.map(toHTML).join('')))
    .join('');
}

/** The same for a text without looks. */
export const textToHTML = (text: string) => runsToHTML([{ text }], (run) => esc(run.text));

const startOf = (list: RichNode) => (ownNumber(list) ? ` start="${ownNumber(list)}"` : '');

function withMark(inner: string, mark: RichMark, addressFor: AddressFor): string {
  const { type, attrs } = mark;
  const address = addressOfMark(mark);
  if (address) {
    const shown = addressFor(address);
    if (shown === undefined) return inner;
    return `<a class="${LINK_CLASS}" ${shown ? 'href' : OWN_ADDRESS}="${esc(shown || address)}">${inner}</a>`;
  }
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
