import { cutToIsolate } from '../../lib/basics/runs';
import { ownLink } from '../../lib/links/resource';
import { sameJson } from '../../lib/store/json';
import { PLAIN_BLOCKS, UNSEEN } from '../../lib/writing/foreign-markup';
import { linesOfText } from '../core/rich-text/from-note';
import { inOrder, isItem, isList, wordsOf } from '../core/rich-text/lines';
import {
  CONTAINER_TAGS,
  isVerse,
  ownNumber,
  paragraph,
  type RichMark,
  type RichNode,
  textOf,
  VERSE_CLASS,
} from '../core/rich-text/tree';
import { markOf, marksWithin } from './marks';
import { hasSign } from './text/typed-lists';

/** A text, a line break or a rule, and how many characters stand before it. The end of a line counts as one. */
export interface Leaf {
  node: Node;
  at: number;
}

export interface Reading {
  tree: RichNode;
  leaves: Leaf[];
  /** Whether the elements say nothing but what the tree says: drawn from it, they would look the same. */
  isTidy: boolean;
}

/** Where a node stands. */
interface Place {
  /** What takes the next block. */
  blocks: RichNode[];
  /** The kind of line that its text becomes part of; none between blocks. */
  shape?: RichNode;
  marks: RichMark[];
  /** Whether spaces count. In markup from elsewhere they are only layout. */
  keepsSpaces: boolean;
  /** Whether the ends of lines do. */
  keepsLines: boolean;
}

const TYPE_OF_CONTAINER = new Map([...CONTAINER_TAGS].map(([type, tag]) => [tag, type]));

/**
 * Reduces any markup to a tree and loses no word of it: what the tree doesn't know gives up its text, blocks within
 * lines come to stand side by side, and text between blocks becomes a paragraph. So does each line of a text that was typed elsewhere.
 */
export function readSurface(root: Element, isOurs = true): Reading {
  const content: RichNode[] = [];
  const leaves: Leaf[] = [];
  let isTidy = true;
  let at = 0;
  let line: (RichNode & { content: RichNode[] }) | undefined;
  let lineAt = 0;
  /** Where the line's isolated words begin and end. */
  let isolated: number[] = [];
  /** The marks of a white space that waits: one of the layout counts once, and only where more follows on its line. */
  let space: RichMark[] | undefined;

  function addToLine(node: RichNode, { blocks, shape }: Place): void {
    if (!line) {
      isTidy &&= shape !== undefined;
      line = { ...(shape ?? paragraph()), content: [] };
      lineAt = at;
      blocks.push(line);
    }
    const last = line.content.at(-1);
    if (last?.text && node.text && sameJson(last.marks, node.marks)) last.text += node.text;
    else line.content.push(node);
    at += node.text?.length ?? 1;
    space = undefined;
  }

  function addRule({ blocks }: Place): void {
    blocks.push({ type: 'horizontalRule' });
    at += 1;
  }

  function endLine(): void {
    space = undefined;
    if (!line) return;
    // A last break only holds its line open.
    if (line.content.at(-1)?.type === 'hardBreak') line.content.pop();
    else at += 1;
    const ended: RichNode = line;
    if (!sameJson(isolated, line.type === 'codeBlock' ? [] : endsToIsolate(line.content, lineAt)))
      isTidy = false;
    isolated = [];
    if (line.content.length === 0) {
      // What is typed after a verse or after code is the writer's own again.
      if (isVerse(line) || line.type === 'codeBlock') {
        isTidy = false;
        ended.type = 'paragraph';
        delete ended.attrs;
      }
      delete ended.content;
    } else if (line.type === 'codeBlock') {
      line.content = [{ type: 'text', text: textOf(line) }];
    }
    line = undefined;
  }

  function readText(node: Text, place: Place): void {
    if (node.data) leaves.push({ node, at });
    if (!place.keepsLines) {
      readWords(node.data, place);
      return;
    }
    const isForeign = !isOurs && place.shape?.type !== 'codeBlock';
    const lines = isForeign ? linesOfText(node.data, hasSign) : node.data.split('\n');
    for (const [index, words] of lines.entries()) {
      if (index > 0) addToLine({ type: 'hardBreak' }, place);
      if (index > 0 && isForeign) endLine();
      readWords(words, place);
    }
  }

  function readWords(words: string, place: Place): void {
    const add = (text: string, marks: RichMark[]) =>
      addToLine({ type: 'text', text, ...(marks.length > 0 && { marks: inOrder(marks) }) }, place);
    if (place.keepsSpaces) {
      if (words) add(words, place.marks);
      return;
    }
    for (const piece of words.split(/([\t\n\r ]+)/).filter(Boolean)) {
      if (/^[\t\n\r ]/.test(piece)) {
        if (line?.content.at(-1)?.text) space ??= place.marks;
      } else {
        if (space) add(' ', space);
        add(piece.replaceAll('\u00a0', ' '), place.marks);
      }
    }
  }

  function readContainer(element: Element, type: string, place: Place): void {
    const blocks: RichNode[] = [];
    readChildren(element, { ...place, blocks, shape: undefined });
    endLine();
    if (blocks.length === 0) {
      isTidy = false;
      if (type !== 'listItem') return;
      blocks.push(paragraph());
      at += 1;
    }
    const items = isList({ type }) ? asItems(blocks) : blocks;
    if (items.length !== blocks.length || items.some((item, index) => item !== blocks[index])) isTidy = false;
    const start =
      type === 'orderedList' && ownNumber({ type, attrs: { start: element.getAttribute('start') } });
    // Other programs say at every list that it begins with 1.
    const isSaid = start && (isOurs || start > 1);
    place.blocks.push({ type, ...(isSaid && { attrs: { start } }), content: items });
  }

  function readElement(element: HTMLElement, outer: Place): void {
    const tag = element.localName;
    const shape = shapeOf(element);
    const container =
      tag === 'li' && !element.parentElement?.matches('ul, ol') ? undefined : TYPE_OF_CONTAINER.get(tag);
    const isBlock = shape || container || tag === 'hr' || tag === 'li' || PLAIN_BLOCKS.test(tag);
    const isKnown = shape || container || tag === 'hr' || tag === 'br' || tag === 'bdi' || markOf(element);
    if (!isKnown || !hasOwnAttributes(element) || (isBlock ? outer.shape : !outer.shape)) isTidy = false;
    if (UNSEEN.test(tag) || element.style?.display === 'none') return;

    const spaces = element.style?.whiteSpaceCollapse ?? '';
    const place = {
      ...outer,
      marks: marksWithin(element, outer.marks),
      keepsSpaces: outer.keepsSpaces || tag === 'pre' || spaces === 'preserve',
      keepsLines: outer.keepsLines || tag === 'pre' || /^preserve/.test(spaces),
    };
    if (outer.shape?.type === 'codeBlock' && tag !== 'code' && tag !== 'br') isTidy = false;
    // A highlight doesn't go on into the next paragraph, where nothing could end it.
    if (tag === 'mark' && !element.textContent) isTidy = false;
    if (isBlock) endLine();
    if (tag === 'br' || tag === 'hr') leaves.push({ node: element, at });
    const before = at;
    if (tag === 'br') addToLine({ type: 'hardBreak' }, place);
    else if (tag === 'hr') addRule(place);
    else if (container) readContainer(element, container, place);
    else readChildren(element, { ...place, shape: shape ?? outer.shape });
    if (tag === 'bdi') isolated.push(before, at);
    if (isBlock) endLine();
    if (shape && at === before) isTidy = false;
  }

  function readChildren(parent: Element, place: Place): void {
    for (const child of parent.childNodes) {
      if (child instanceof Text) readText(child, place);
      else if (child instanceof Element) readElement(child as HTMLElement, place);
    }
  }

  readChildren(root, { blocks: content, marks: [], keepsSpaces: isOurs, keepsLines: isOurs });
  endLine();
  if (content.length === 0 || content.at(-1)?.type === 'horizontalRule') {
    isTidy = false;
    content.push(paragraph());
  }
  return { tree: { type: 'doc', content }, leaves, isTidy };
}

/** Where the words of a line that begins at a position are to be isolated. */
function endsToIsolate(runs: RichNode[], start: number): number[] {
  let at = start;
  return cutToIsolate(runs).flatMap((stretch, place) => {
    const from = at;
    at += wordsOf(stretch).length;
    return place % 2 ? [from, at] : [];
  });
}

/** The text in which a caret's position counts: the end of a line is one character. */
export function textOfLeaves(leaves: Leaf[]): string {
  return leaves.reduce((text, { node, at }) => text.padEnd(at, '\n') + node.textContent, '');
}

/** The kind of line that an element is, if it is one. */
function shapeOf({ localName, classList, dataset }: HTMLElement): RichNode | undefined {
  if (/^h[1-6]$/.test(localName)) return { type: 'heading', attrs: { level: Number(localName[1]) } };
  if (localName === 'pre') return { type: 'codeBlock' };
  if (localName !== 'p') return undefined;
  if (!classList.contains(VERSE_CLASS)) return paragraph();
  return {
    type: 'paragraph',
    attrs: { class: VERSE_CLASS, ...(dataset.ref && { 'data-ref': dataset.ref }) },
  };
}

/** Whether an element bears only the attributes that drawing would have given it. */
function hasOwnAttributes(element: HTMLElement): boolean {
  const { localName, attributes, className, dataset, style, dir } = element;
  const own = attributes.length - (dir ? 1 : 0);
  if (localName === 'mark')
    return own === 2 && !!dataset.color && style.length === 1 && !!style.backgroundColor;
  // Its class, where it leads, and what it says of that.
  if (localName === 'a')
    return own === 3 && element.getAttribute('href') === ownLink(element.getAttribute('href'));
  if (localName === 'ol')
    return own === Number(Number(element.getAttribute('start')) > 0) + Number(element.hasAttribute('type'));
  if (localName === 'p' && className === VERSE_CLASS) return own === (dataset.ref ? 2 : 1);
  return own === 0;
}

/**
 * A list's blocks as items. What stands between items, such as a list within the list, belongs to the item before. Above the first one a
 * list stays as it is: the point around it has lost its sign.
 */
function asItems(blocks: RichNode[]): RichNode[] {
  const items: RichNode[] = [];
  for (const block of blocks) {
    if (isItem(block) || (isList(block) && !items.some(isItem))) items.push(block);
    else if (items.length > 0) items.at(-1)?.content?.push(block);
    else items.push({ type: 'listItem', content: [block] });
  }
  return items;
}
