/*
 * Turns a rich-text tree into the elements that an editor shows, and gives drawn lines their
 * direction. Blocks are drawn recursively; the words of paragraphs and headings are cut into runs
 * first, and each text is then wrapped in its marks from the inside out. Direction is no part of
 * the drawing: it is worked out in a separate pass over the finished elements, from the text that
 * they hold.
 */
import { directionOfLines, isCountedWord } from '../../lib/basics/direction';
import { cutToIsolate } from '../../lib/basics/runs';
import { phrase } from '../../lib/page/translate';
import { withCommandKey } from '../../lib/ui/command-key';
import {
  addressOfMark,
  asHighlight,
  attributeOf,
  CONTAINER_TAGS,
  isVerse,
  LINK_CLASS,
  levelOf,
  MARK_TAGS,
  ownNumber,
  paragraph,
  type RichMark,
  type RichNode,
  signsWithin,
  textOf,
  VERSE_CLASS,
} from '../core/rich-text/tree';

/** The elements that show a tree on the editing surface. */
export const jsonToDOM = (tree: RichNode): Node[] => blocksToShow(tree).flatMap(nodeToDOM);

/** A tree's blocks. The caret needs a line to stand on, also after a rule. */
export function blocksToShow({ content = [] }: RichNode): RichNode[] {
  // A tree without content gives one empty paragraph, and [rule] gives [rule, paragraph]. The
  // added line goes into a new array, so the tree itself stays as it was.
  const needsLine = content.length === 0 || content.at(-1)?.type === 'horizontalRule';
  return needsLine ? [...content, paragraph()] : content;
}

export const nodeToDOM = (node: RichNode): Node[] => drawn(node, 0);

function drawn(node: RichNode, numbersAround: number): Node[] {
  // The count is of the ordered lists outside this node, without itself. An outermost one is drawn
  // with 0, an ordered list within it with 1; other containers hand the count on unchanged.
  const isNumbered = node.type === 'orderedList';
  const children = () =>
    (node.content ?? []).flatMap((child) => drawn(child, numbersAround + Number(isNumbered)));
  // Pieces at odd places are those to isolate: of three, only the middle one goes into a bdi, so
  // that its direction can't reorder the words around it.
  const words = () =>
    cutToIsolate(node.content ?? []).flatMap((runs, place) => {
      const shown = runs.flatMap(nodeToDOM);
      return place % 2 ? [element('bdi', shown)] : shown;
    });
  switch (node.type) {
    case 'text':
      // The first mark ends up innermost, as each further one wraps what the earlier ones made. An
      // empty text gives no node at all.
      return node.text ? [(node.marks ?? []).reduce<Node>(marked, new Text(node.text))] : [];
    case 'hardBreak':
      return [element('br')];
    case 'horizontalRule':
      return [element('hr')];
    case 'heading':
      return [line(`h${levelOf(node)}`, words())];
    // Code is drawn as one plain text, so marks within it don't show.
    case 'codeBlock':
      return [element('pre', [line('code', [new Text(textOf(node))])])];
    case 'paragraph':
      return [withVerseOf(node, line('p', words()))];
    default: {
      // A type without a tag of its own still shows its children, unwrapped, so that no words are
      // lost.
      const tag = CONTAINER_TAGS.get(node.type);
      const shown = tag && element(tag, children());
      if (shown && ownNumber(node)) shown.setAttribute('start', String(ownNumber(node)));
      if (shown && isNumbered && signsWithin(numbersAround))
        shown.setAttribute('type', signsWithin(numbersAround));
      return shown ? [shown] : children();
    }
  }
}

/**
 * Nodes that already stand in the document are moved into the new element, not copied.
 */
export function element(tag: string, children: Iterable<Node> = []): HTMLElement {
  const made = document.createElement(tag);
  made.append(...children);
  return made;
}

const LINES = 'p, h1, h2, h3, h4, h5, h6';

/** Has each line run as its words do. A Hebrew list has its signs at its right, those of its inner lists too, and a quotation its bar. */
export function turnLines(surface: Element): void {
  // Elements come in document order, so a list or quotation has its direction before those within
  // it look for it.
  for (const block of surface.querySelectorAll<HTMLElement>(`${LINES}, ul, ol, blockquote`)) {
    const around = block.parentElement?.closest<HTMLElement>(':is(ul, ol, blockquote)[dir]')?.dir ?? 'ltr';
    const isLine = block.matches(LINES);
    const texts = isLine ? [block] : [...block.querySelectorAll(LINES)];
    const isAsAround =
      block.matches('li :is(ul, ol)') ||
      (block.matches('li *') && isLine && isCountedWord(block.textContent ?? ''));
    const own = isAsAround ? undefined : directionOfLines(texts.map((line) => line.textContent).join('\n'));
    // Only a difference from what is around gets written: within an rtl list an rtl line has no
    // dir, an ltr one has.
    const direction = own && own !== around ? own : '';
    if (block.dir === direction) continue;
    if (direction) block.dir = direction;
    else block.removeAttribute('dir');
  }
}

/** A line's element. Browsers show no empty line, and none after a last break, unless one more break holds it open. */
function line(tag: string, children: Node[]): HTMLElement {
  const last = children.at(-1);
  // So 'a' stays as it is, while 'a\n', a last br and a line without words each get one more br.
  const isOpen = !last || last instanceof HTMLBRElement || /(^|\n)$/.test(last.textContent ?? '');
  return element(tag, isOpen ? [...children, element('br')] : children);
}

function withVerseOf(node: RichNode, shown: HTMLElement): HTMLElement {
  if (!isVerse(node)) return shown;
  shown.className = VERSE_CLASS;
  const ref = attributeOf(node, 'data-ref');
  if (ref) shown.dataset.ref = ref;
  return shown;
}

function marked(inner: Node, mark: RichMark): Node {
  const { type, attrs } = mark;
  const address = addressOfMark(mark);
  if (address) return linked(inner, address);
  if (type === 'highlight') return highlighted([inner], asHighlight(attrs?.color));
  const tag = MARK_TAGS.get(type);
  return tag ? element(tag, [inner]) : inner;
}

/** A press puts the caret there, as in any text. */
function linked(inner: Node, address: string): Node {
  const link = element('a', [inner]);
  link.className = LINK_CLASS;
  link.setAttribute('href', address);
  link.title = phrase`Open with ${withCommandKey('click')}`;
  return link;
}

export function highlighted(children: Node[], colour: string): HTMLElement {
  // The data attribute keeps the colour as it was written; the style may give it back in another
  // notation, such as rgb().
  const mark = element('mark', children);
  mark.dataset.color = colour;
  mark.style.backgroundColor = colour;
  return mark;
}
