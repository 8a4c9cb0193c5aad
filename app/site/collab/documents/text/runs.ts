import {
  isInline,
  isVerse,
  parseInitialContent,
  type RichMark,
  type RichNode,
} from '../../../builder/core/rich-text/tree';
import type { RichText } from '../../../builder/core/types';
import { asText } from '../../../lib/basics/values';
import { isRecord, listIn, parseJson, recordIn } from '../../../lib/store/storage';

/**
 * A rich text as one line of characters, which is the form in which several people's edits merge. Each character carries
 * its looks as attributes, and the feed at the end of a block says what kind of block it was.
 */
export interface Run {
  text: string;
  attributes: Attributes;
}

export type Attributes = Record<string, string>;

/** Ends a block, and carries it as its attribute `block`. */
const BLOCK_END = '\n';
/** A new line within a block. With the attribute `break` it is one of the tree's own, and else a feed in its text. */
const LINE = '\u2028';

/** A block: how many of the blocks around it also hold the one before, and all of them from the outermost to itself. */
type Place = [kept: number, ...path: Omit<RichNode, 'content'>[]];

export function runsOf(notes: RichText): Run[] {
  const runs: Run[] = [];
  let last: RichNode[] = [];

  function addBlock(path: RichNode[], line: RichNode[]): void {
    runs.push(...line.map(inlineRun));
    const kept = path.findIndex((node, depth) => node !== last[depth]);
    const place: Place = [Math.max(kept, 0), ...path.map(({ content: _, ...node }) => node)];
    runs.push({ text: BLOCK_END, attributes: { block: JSON.stringify(place) } });
    last = path;
  }

  function walk(node: RichNode, path: RichNode[]): void {
    const content = node.content ?? [];
    if (content.every(isInline)) {
      addBlock(path, content);
      return;
    }
    for (const child of content) {
      if (isInline(child)) addBlock([...path, { type: 'paragraph' }], [child]);
      else walk(child, [...path, child]);
    }
  }

  for (const block of parseInitialContent(notes).content ?? []) {
    if (isInline(block)) addBlock([{ type: 'paragraph' }], [block]);
    else walk(block, [block]);
  }
  return runs.filter(({ text }) => text);
}

/** The text of a tree whose blocks are these. */
export function notesOf(runs: Run[]): RichText {
  const content: RichNode[] = [];
  let open: RichNode[] = [];
  let line: RichNode[] = [];

  function endBlock(found: string | undefined): void {
    const [kept, ...path] = placeFrom(found);
    const isSame = (node: RichNode, depth: number) => depth < kept && node.type === path[depth]?.type;
    const differs = open.findIndex((node, depth) => !isSame(node, depth));
    // The block itself is always a new one.
    open = open.slice(0, Math.min(differs < 0 ? open.length : differs, path.length - 1));
    for (const node of path.slice(open.length)) {
      const block: RichNode = { ...node };
      const parent = open.at(-1);
      if (parent) parent.content = [...(parent.content ?? []), block];
      else content.push(block);
      open.push(block);
    }
    const block = open.at(-1);
    if (block && line.length > 0) block.content = line;
    line = [];
  }

  for (const { text, attributes } of runs) {
    for (const piece of text.split(/(\n|\u2028)/)) {
      if (piece === BLOCK_END) endBlock(attributes.block);
      else if (piece) line.push(inlineNode(piece, attributes));
    }
  }
  if (line.length > 0) endBlock(undefined);
  return JSON.stringify({ type: 'doc', content: content.map(withJoinedText) });
}

/** The place of a block that begins where another is parted in two: in a list, a new entry. */
export function placeAfter(block: string | undefined): string {
  const [, ...path] = placeFrom(block);
  const item = path.findLastIndex(({ type }) => type === 'listItem');
  return JSON.stringify([item < 0 ? path.length - 1 : item, ...path]);
}

/** Whether a block is a quotation. */
export function isQuotation(block: string | undefined): boolean {
  const node = placeFrom(block).at(-1);
  return typeof node === 'object' && isVerse(node);
}

function inlineRun({ type, text = '', marks = [] }: RichNode): Run {
  const looks = Object.fromEntries(
    marks.map((mark) => [`mark:${mark.type}`, JSON.stringify(mark.attrs ?? {})]),
  );
  return type === 'hardBreak'
    ? { text: LINE, attributes: { ...looks, break: '1' } }
    : { text: text.replaceAll('\n', LINE), attributes: looks };
}

function inlineNode(text: string, attributes: Attributes): RichNode {
  const marks = Object.entries(attributes).flatMap(([name, value]): RichMark[] => {
    if (!name.startsWith('mark:')) return [];
    const attrs = plainMembers(parseJson(value));
    return [{ type: name.slice(5), ...(Object.keys(attrs).length > 0 && { attrs }) }];
  });
  const looks = marks.length > 0 && { marks };
  if (text === LINE && attributes.break) return { type: 'hardBreak', ...looks };
  return { type: 'text', ...looks, text: text.replaceAll(LINE, '\n') };
}

/** A strange page may put anything into an attribute, nested without end. What trees know is a text or a number. */
const plainMembers = (found: unknown) =>
  Object.fromEntries(Object.entries(recordIn(found)).filter(([, value]) => Object(value) !== value));

/** A tree that is nested much deeper isn't read as one. */
const MAX_PLACE_DEPTH = 50;

function placeFrom(found: string | undefined): Place {
  const [kept, ...path] = listIn(parseJson(found ?? null));
  const nodes = path.slice(0, MAX_PLACE_DEPTH).flatMap((found): Place[1][] => {
    const { type, attrs } = recordIn(found);
    return typeof type === 'string' ? [{ type, ...(isRecord(attrs) && { attrs: plainMembers(attrs) }) }] : [];
  });
  return nodes.length > 0
    ? [Number(asText(kept)) || 0, ...(nodes as unknown as RichNode[])]
    : [0, { type: 'paragraph' }];
}

function withJoinedText(node: RichNode): RichNode {
  if (!node.content) return node;
  const content: RichNode[] = [];
  for (const child of node.content.map(withJoinedText)) {
    const last = content.at(-1);
    const isOneText =
      last?.type === 'text' &&
      child.type === 'text' &&
      JSON.stringify(last.marks) === JSON.stringify(child.marks);
    if (isOneText) content[content.length - 1] = { ...last, text: `${last.text}${child.text}` };
    else content.push(child);
  }
  return { ...node, content };
}
