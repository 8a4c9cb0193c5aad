import { romanOf } from '../../../lib/basics/roman';
import { opensForFriends, ownLink } from '../../../lib/links/resource';
import { phrase } from '../../../lib/page/translate';
import { isRecord } from '../../../lib/store/storage';

/** A block, a run of text or a line break. Other tools write trees too, so any type may occur anywhere. */
export interface RichNode {
  type: string;
  attrs?: Record<string, unknown>;
  content?: RichNode[];
  text?: string;
  /** How a run of text looks. The order of marks means nothing. */
  marks?: RichMark[];
}

export interface RichMark {
  type: string;
  attrs?: Record<string, unknown>;
}

export const VERSE_CLASS = 'bx-verse-inline';
export const DEFAULT_HIGHLIGHT = '#FFF176';

/** The elements that stand for marks and for blocks that hold blocks, in markup and in the editor. */
export const MARK_TAGS = new Map([
  ['bold', 'strong'],
  ['italic', 'em'],
  ['underline', 'u'],
  ['strike', 's'],
  ['code', 'code'],
  ['highlight', 'mark'],
]);
export const CONTAINER_TAGS = new Map([
  ['bulletList', 'ul'],
  ['orderedList', 'ol'],
  ['listItem', 'li'],
  ['blockquote', 'blockquote'],
]);

export function isRichJSON(value: unknown): boolean {
  return typeof value === 'string' && value.startsWith('{');
}

/** How deep a tree may be. Nothing that people write is nested so deeply, and every reader goes down by recursion. */
const MAX_DEPTH = 100;

/** The tree of a JSON text, whose nodes all have the form that their type promises; nothing where it is none. */
export function parseTree(json: string): RichNode | undefined {
  try {
    const found: unknown = JSON.parse(json);
    return isRecord(found) ? asNode(found, 0) : undefined;
  } catch {
    return undefined;
  }
}

function asNode(
  { type, attrs, content, text, marks, ...rest }: Record<string, unknown>,
  depth: number,
): RichNode {
  if (depth > MAX_DEPTH) throw new RangeError('Nested too deeply');
  return {
    ...asMark({ type, attrs }),
    ...(Array.isArray(content) && {
      content: content.filter(isRecord).map((child) => asNode(child, depth + 1)),
    }),
    ...(typeof text === 'string' && { text }),
    ...(Array.isArray(marks) && { marks: marks.filter(isRecord).map(asMark) }),
    ...rest,
  };
}

function asMark({ type, attrs }: Record<string, unknown>): RichMark {
  return { type: typeof type === 'string' ? type : '', ...(isRecord(attrs) && { attrs }) };
}

/** Any stored value as a tree. Plain text, and a tree that is damaged, become one paragraph. */
export function parseInitialContent(value: unknown): RichNode {
  const text = typeof value === 'string' ? value.trim() : '';
  return (isRichJSON(text) && parseTree(text)) || { type: 'doc', content: [paragraph(text)] };
}

/** The number of a list's first item: a list may go on after an explanation. */
export function firstNumber({ attrs }: RichNode): number {
  const start = Number(attrs?.start);
  return Number.isInteger(start) && start > 1 && start < 1000 ? start : 1;
}

/** The first number that a list says itself: any but 1, and also that where it begins anew right below others. */
export const ownNumber = (list: RichNode): number | undefined =>
  Number(list.attrs?.start) === 1 || firstNumber(list) > 1 ? firstNumber(list) : undefined;

/** A list's items with their numbers. Above the first one, points may stand further in, in none that has a sign. */
export function numbered(list: RichNode): [item: RichNode, number: number | undefined][] {
  let next = firstNumber(list);
  return (list.content ?? []).map((node) =>
    node.type === 'listItem' ? [node, next++] : [{ type: 'listItem', content: [node] }, undefined],
  );
}

/** The signs of numbers within numbers, as markup names them: 1., then a., then i. */
export const signsWithin = (numbersAround: number): string => ['', 'a', 'i'][numbersAround % 3] ?? '';

/** A number as it is shown within so many others: 2, b or ii. */
export const numberWithin = (number: number, numbersAround: number): string =>
  numberAs(signsWithin(numbersAround), number);

/** The number that such a sign means: "i" is the ninth behind "h", and else the first. */
export function numberOfSign(sign: string, next: number): number {
  const numbers = [next, ...Array.from({ length: 26 }, (_, index) => index + 1)];
  const isMeant = (number: number) => [1, 2].some((around) => numberWithin(number, around) === sign);
  return Number(sign) || (numbers.find(isMeant) ?? 0);
}

/** A number with such signs as markup names: "I" has it as III. */
export function numberAs(signs: string, number: number): string {
  if (/[AI]/.test(signs)) return numberAs(signs.toLowerCase(), number).toUpperCase();
  if (signs === 'a') return lettersOf(number);
  return signs === 'i' ? romanOf(number) : `${number}`;
}

/** After z comes aa. */
const lettersOf = (number: number): string =>
  number > 0 ? lettersOf(Math.floor((number - 1) / 26)) + String.fromCharCode(97 + ((number - 1) % 26)) : '';

export function paragraph(text = ''): RichNode {
  return { type: 'paragraph', ...(text && { content: [{ type: 'text', text }] }) };
}

/** A quoted verse, which begins with its reference: in the page's language, as everything around it. */
export function verseParagraph(ref: string, text: string): RichNode {
  const name = phrase(ref);
  const { type, content } = paragraph(`${name} — ${text}`);
  return { type, attrs: { class: VERSE_CLASS, 'data-ref': name }, content };
}

export const isVerse = (node: RichNode) => node.type === 'paragraph' && node.attrs?.class === VERSE_CLASS;
export const isInline = ({ type }: RichNode) => type === 'text' || type === 'hardBreak';

/** Whether a block is one line: it holds no other blocks. */
export const isOfWords = ({ content = [] }: RichNode) => content.every(isInline);

/** A run as the editor has it: a plain text has its line breaks among its words, until somebody writes in it. */
export function withBreaks({ text, ...run }: RichNode): RichNode[] {
  if (!text?.includes('\n')) return [{ ...run, ...(text !== undefined && { text }) }];
  const pieces = text.split(/(\n)/).filter(Boolean);
  return pieces.map((piece) => (piece === '\n' ? { ...run, type: 'hardBreak' } : { ...run, text: piece }));
}

export function isEmptyParagraph({ type, content = [] }: RichNode): boolean {
  return type === 'paragraph' && content.every((child) => isInline(child) && !child.text);
}

/** A stored value as it stands below a heading: its own ones are lower, and no list has an item in which nothing stands. */
export function belowHeading(value: string): string {
  const tree = isRichJSON(value) && parseTree(value);
  return tree ? JSON.stringify(withHeadingsBelow(withFilledItems(tree))) : value;
}

/** A stored value in which each added verse names its passage as `nameOf` does. */
export function withRefs(value: string, nameOf: (ref: string) => string): string {
  const rename = (node: RichNode): RichNode => {
    const ref = attributeOf(node, 'data-ref');
    const [first, ...others] = node.content ?? [];
    if (!isVerse(node) || !ref || !first?.text?.startsWith(ref))
      return { ...node, ...(node.content && { content: node.content.map(rename) }) };
    const name = nameOf(ref);
    const attrs = { ...node.attrs, 'data-ref': name };
    return { ...node, attrs, content: [{ ...first, text: name + first.text.slice(ref.length) }, ...others] };
  };
  const tree = isRichJSON(value) && parseTree(value);
  return tree ? JSON.stringify(rename(tree)) : value;
}

/** A stored value without the links that wouldn't open for a friend: their words stay. */
export function withLinksForFriends(value: string): string {
  const goes = (mark: RichMark) => mark.type !== 'link' || opensForFriends(addressOfMark(mark));
  const strip = ({ marks, content, ...node }: RichNode): RichNode => ({
    ...node,
    ...(marks && { marks: marks.filter(goes) }),
    ...(content && { content: content.map(strip) }),
  });
  const tree = value.includes('"link"') && parseTree(value);
  return tree ? JSON.stringify(strip(tree)) : value;
}

/** A text as it stands below a heading of the second level. */
export const withHeadingsBelow = (text: RichNode): RichNode => withLowerHeadings(withoutTitle(text));

/** A text without headings of the first level, which is a title's. Where it has one, all its headings are a level lower. */
export function withoutTitle(text: RichNode): RichNode {
  const hasTitle = (node: RichNode): boolean =>
    node.type === 'heading' ? levelOf(node) === 1 : (node.content ?? []).some(hasTitle);
  return hasTitle(text) ? withLowerHeadings(text) : text;
}

/** From the fifth level on, headings look alike. */
function withLowerHeadings({ content, ...node }: RichNode): RichNode {
  const level = Math.min(levelOf(node) + 1, 5);
  const attrs = node.type === 'heading' && { attrs: { ...node.attrs, level } };
  return { ...node, ...attrs, ...(content && { content: content.map(withLowerHeadings) }) };
}

function withFilledItems({ content, ...node }: RichNode): RichNode {
  const isFilled = (child: RichNode) => child.type !== 'listItem' || textOf(child).trim() !== '';
  return { ...node, ...(content && { content: content.filter(isFilled).map(withFilledItems) }) };
}

/** A stored value with blocks added at its end, where they take the place of an empty last paragraph. */
export function withBlocks(value: string, blocks: RichNode[]): string {
  const { content = [] } = parseInitialContent(value);
  const kept = content.filter((block, index) => index < content.length - 1 || !isEmptyParagraph(block));
  return JSON.stringify({ type: 'doc', content: [...kept, ...blocks] });
}

export function levelOf({ attrs }: RichNode): number {
  return [1, 2, 3, 4, 5, 6].find((level) => level === attrs?.level) ?? 2;
}

export function attributeOf({ attrs }: RichNode, name: string): string {
  const value = attrs?.[name];
  return typeof value === 'string' ? value : '';
}

export function textOf({ type, text = '', content = [] }: RichNode): string {
  if (type === 'hardBreak') return '\n';
  return type === 'text'
    ? text
    : content.map(textOf).join(type === 'paragraph' || type === 'heading' ? '\n' : '');
}

/** Whether a text may enter a style: a shared document may hold anything in the place of a colour. */
export function isColour(found: unknown): found is string {
  return (
    typeof found === 'string' && /^(#([\da-f]{3,4}|[\da-f]{6}|[\da-f]{8})|rgba?\([\d\s.,%/]+\))$/i.test(found)
  );
}

/** The class of a link to where something was found. Others' links are no part of a text, and lose all but their words. */
export const LINK_CLASS = 'bx-link';

/** Where a link leads that only our own editors can follow, since no website has its page. */
export const OWN_ADDRESS = 'data-address';

/** Where a link leads, which is always one of our own tools. Empty for any other mark. */
export const addressOfMark = ({ type, attrs }: RichMark): string =>
  type === 'link' ? ownLink(attrs?.href) : '';

/** The blocks with a link on a name with which they begin, or which follows one sign. */
export function withLink([first, ...others]: RichNode[], name: string, href: string): RichNode[] {
  const [run, ...runs] = first?.content ?? [];
  const at = run?.text?.indexOf(name) ?? -1;
  if (!first || !run?.text || !name || !href || at < 0 || at > 1) return first ? [first, ...others] : [];
  const [before, after] = [run.text.slice(0, at), run.text.slice(at + name.length)];
  const link = { type: 'link', attrs: { href } };
  const content = [
    { ...run, text: before },
    { ...run, text: name, marks: [...(run.marks ?? []), link] },
    { ...run, text: after },
  ];
  return [{ ...first, content: [...content.filter(({ text }) => text), ...runs] }, ...others];
}

export function asHighlight(found: unknown): string {
  return isColour(found) ? found : DEFAULT_HIGHLIGHT;
}
