import { addressHere, linkOf, parseLink } from '../../lib/links/resource';
import { phrase } from '../../lib/page/translate';
import type { Caret } from '../../lib/writing/caret';
import { isChosen } from '../../lib/writing/chosen';
import { NOTE_TYPE, noteIn, WAS_TYPE } from '../../lib/writing/clipboard';
import { withWhatItWas } from '../../lib/writing/copied';
import {
  LINE_END,
  notesIn,
  ROW,
  readForeignWays,
  takeLineEnd,
  withSymbols,
} from '../../lib/writing/foreign-markup';
import { type Was, wasElsewhere } from '../../lib/writing/spaces';
import { writeForeignSigns } from '../core/rich-text/foreign-signs';
import { asCited, linesOfText } from '../core/rich-text/from-note';
import { nodeToHTML } from '../core/rich-text/html';
import {
  blocksOf,
  hasWords,
  isItem,
  isList,
  isQuoted,
  isRule,
  type Line,
  linesOf,
  textIn,
} from '../core/rich-text/lines';
import { nodeLaidOut, withSingleBlankLines } from '../core/rich-text/plain';
import { paragraph, type RichMark, type RichNode, withoutTitle } from '../core/rich-text/tree';
import { noteTextOf, pieceOfMarkdown, pieceOfNote } from './note-text';
import { readSurface } from './read';
import { copyLines, copyToMove, copyWords, isBlank } from './text/edits';
import { lineOf, type Piece, pieceOf, pieceOfLines } from './text/piece';
import { hasSign, withTypedLists } from './text/typed-lists';

/** Says of markup that an editor of ours has written it, and which ends of it are open. */
const OPEN_ENDS = 'data-bx-open';
/** And what it was there. */
const WAS = 'data-bx-was';
/** And that its first points go on with the numbers of their new place. */
const GOES_ON = 'data-bx-goes-on';
/** And for each line, in how many points it stood that haven't come along. */
const WITHIN = 'data-bx-within';

const LINES = 'p, li, h1, h2, h3, h4, h5, h6, blockquote, pre, td, th';

/**
 * Markup as a piece of a text; nothing where it has no words. A document that is only parsed runs no script and loads no
 * picture.
 */
export function pieceOfMarkup(html: string, plain = ''): Piece | undefined {
  const { body } = new DOMParser().parseFromString(html, 'text/html');
  const ours = body.querySelector(`[${OPEN_ENDS}]`);
  const openEnds = ours?.getAttribute(OPEN_ENDS)?.split(' ');
  const isLineEnd = takeLineEnd(body);
  if (!openEnds) {
    readForeignWays(body, plain);
    writeForeignSigns(body);
  }
  const { tree, leaves } = readSurface(ours ?? body, ours !== null);
  const read = linesOf((openEnds ? tree : withoutTitle(tree)).content ?? []);
  const lines = openEnds ? read : withoutOuterPoints(read).map(asCited);
  if (!openEnds && !lines.some((line) => hasWords(line) || line.kind.type === 'horizontalRule'))
    return undefined;
  if (openEnds) {
    // The line that was drawn for the caret, behind a rule.
    if (body.querySelector(`[${OPEN_ENDS}] > hr:last-child`)) lines.pop();
    const within = body.querySelector(`[${WITHIN}]`)?.getAttribute(WITHIN)?.split(' ').map(Number) ?? [];
    const own: Line[] = lines.map((line, index) => ({ ...line, within: within[index] }));
    if (isLineEnd) own.push(lineOf([]));
    const was = body.querySelector(`[${WAS}]`)?.getAttribute(WAS) as Piece['was'];
    const goesOn = body.querySelector(`[${GOES_ON}]`) !== null;
    return {
      lines: own,
      was,
      goesOn,
      isOpen: { start: openEnds.includes('start'), end: openEnds.includes('end') },
    };
  }
  // Several paragraphs are meant as such, unless the last one's end wasn't selected: then its words stand there alone.
  const last = leaves.findLast(({ node }) => node.textContent?.trim() || node.nodeName === 'HR');
  const notes = notesIn(body);
  const note = leaves.find(({ node }) => notes?.contains(node));
  const typed = note ? undefined : pieceOfTyped(lines);
  if (typed) return typed;
  const isRow = last?.node.parentElement?.matches(ROW);
  if (lines.length > 1 && last?.node.parentElement?.closest(LINES))
    return {
      ...pieceOfLines(lines, isRow ? 'lines' : 'open lines'),
      isFromElsewhere: true,
      ...(note && note.at > 0 && { textEnd: note.at - 1 }),
    };
  return pieceOf(isLineEnd ? [...lines, lineOf([])] : lines);
}

/** Of the points within which all lines have stood, and whose own lines haven't come along, only the number is known. */
function withoutOuterPoints(lines: Line[]): Line[] {
  const [, point, list] = lines[0]?.around ?? [];
  const areWithin = isItem(point) && isList(list) && lines.every(({ around }) => around[1] === point);
  if (!areWithin) return lines;
  return withoutOuterPoints(
    lines.map((line) => ({ ...line, around: line.around.slice(2), within: (line.within ?? 0) + 1 })),
  );
}

/** The lists that have been typed with signs, with the lines around them. */
function pieceOfTyped(lines: Line[]): Piece | undefined {
  const listed = withTypedLists(lines);
  if (listed === lines) return undefined;
  const own = listed.slice(0, listed.findLastIndex(hasWords) + 1);
  // Whoever has taken the last line's end along goes on below it.
  return own.length < listed.length ? pieceOf([...own, lineOf([])]) : pieceOfLines(own);
}

/** A copied address of ours as a link. That of a passage is called so. */
function pieceOfLink(text: string, marks: RichMark[]): Piece | undefined {
  const { resource } = parseLink(addressHere(text.trim()));
  const href = linkOf(resource);
  if (!href) return undefined;
  const name = phrase(resource.ref) || text.trim();
  return pieceOf([
    lineOf([{ type: 'text', text: name, marks: [...marks, { type: 'link', attrs: { href } }] }]),
  ]);
}

/** Plain text as a piece: each line is a paragraph, or a point. */
function pieceOfText(text: string, marks: RichMark[]): Piece | undefined {
  if (!text) return undefined;
  const texts = linesOfText(text.replace(/\r\n?/g, '\n'), hasSign);
  const run = (line: string) => ({ type: 'text', text: line, ...(marks.length > 0 && { marks }) });
  const lines = texts.map((line) => lineOf(line ? [run(line)] : []));
  return pieceOfTyped(lines) ?? pieceOf(lines);
}

/**
 * A single line from elsewhere, which joins a sentence whatever it was there, also where its end has come along. Undefined for mere words,
 * and for several lines.
 */
function asOneLine({ lines, isOpen, was }: Piece, isEnded: boolean): Piece | undefined {
  const [line, ...others] = lines;
  const isWhole = isEnded || !isOpen.start || !isOpen.end || others.length > 0;
  const isOne = line && hasWords(line) && others.every(isBlank) && !textIn([line]).includes('\n');
  if (was || !isWhole || !isOne) return undefined;
  return { ...pieceOfLines([line], isQuoted(line) ? 'open lines' : 'one line'), isFromElsewhere: true };
}

/**
 * What is pasted or dropped. A text without a look of its own gets the marks that typing would get. Nobody puts letters of
 * another program into a word. `before` stands in the line already.
 */
export function pieceOfTransfer(data: DataTransfer, marks: RichMark[], before = ''): Piece | undefined {
  function ofText(): Piece | undefined {
    const [note, was] = [noteIn(data, before), data.getData(WAS_TYPE)];
    if (note && was) return pieceOfNote(note, was as Was);
    const text = withSymbols(data.getData('text/plain'));
    return pieceOfLink(text, marks) ?? pieceOfMarkdown(text) ?? pieceOfText(text, marks);
  }
  const found = pieceOfMarkup(data.getData('text/html'), data.getData('text/plain')) ?? ofText();
  return found && toPaste(found, data);
}

/** What has come from elsewhere, with what it is to be here. */
function toPaste(found: Piece, data: DataTransfer): Piece {
  // Only its plain text tells that others have taken the last line's end along.
  const isEnded = /\n$/.test(data.getData('text/plain'));
  const piece = asOneLine(found, isEnded) ?? found;
  const areWhole = isEnded && piece.was === 'open lines';
  return { ...piece, was: areWhole ? 'lines' : (piece.was ?? wasElsewhere(textIn(piece.lines))) };
}

/**
 * The same without any look but that of typing: neither bold nor a heading or a colour, and with signs that mean one elsewhere. Lines, their
 * lists and the spaces around words are none.
 */
export function plainPieceOfTransfer(
  data: DataTransfer,
  marks: RichMark[],
  before: string,
): Piece | undefined {
  const known = withWhatItWas(data);
  const own = known && pieceOfTransfer(known, marks, before);
  if (own) return { ...own, lines: own.lines.map((line) => withoutLook(line, marks)) };
  const found = pieceOfText(withSymbols(data.getData('text/plain')), marks);
  return found && toPaste(found, data);
}

function withoutLook(line: Line, marks: RichMark[]): Line {
  const runs = line.runs.map(({ marks: _, ...run }) => ({ ...run, ...(marks.length > 0 && { marks }) }));
  return { ...line, runs, kind: line.kind.type === 'heading' ? paragraph() : line.kind };
}

/** How what is selected is copied: a line that was chosen by clicks is one, and a word none, whatever else their line says. */
export function wayToCopy(el: HTMLElement, selected: Caret): typeof copyToMove {
  // A point that has an editor of its own is only its words.
  if (el.dataset.sign === undefined && isChosen('line', el, selected)) return copyLines;
  return isChosen('word', el, selected) ? copyWords : copyToMove;
}

/** Writes a piece for pasting, here or in other programs. */
export function writeTransfer({ lines, isOpen, was = 'letters', goesOn }: Piece, data: DataTransfer): void {
  const within = lines.flatMap((line) => line.within ?? []).join(' ');
  const [last, before] = [lines.at(-1), lines.at(-2)];
  const isLineEnd = before !== undefined && last !== undefined && !hasWords(last) && !isRule(last);
  const blocks = blocksOf(isLineEnd ? lines.slice(0, -1) : lines);
  const shown = blocks.map(withOpenLines);
  // Words out of a line are only words, for others too.
  const isText = lines.length === 1 && isOpen.start && isOpen.end;
  const markup = (isText ? (shown[0]?.content ?? []) : shown).map((node) => nodeToHTML(node)).join('');
  const openEnds = Object.entries(isOpen).flatMap(([end, isOne]) => (isOne ? end : []));
  data.setData(
    'text/html',
    `<div ${OPEN_ENDS}="${openEnds.join(' ')}" ${WAS}="${was}"${goesOn ? ` ${GOES_ON}` : ''}${within && ` ${WITHIN}="${within}"`} style="white-space:pre-wrap">${markup}${isLineEnd ? LINE_END : ''}</div>`,
  );
  data.setData(WAS_TYPE, was);
  data.setData(NOTE_TYPE, noteTextOf(isLineEnd ? lines.slice(0, -1) : lines));
  // Of a single line other fields get its words without a sign.
  const seen = was === 'one line' ? blocksOf([lineOf(lines[0]?.runs ?? [])]) : blocks;
  const text = nodeLaidOut({ type: 'doc', content: seen });
  data.setData('text/plain', withSingleBlankLines(text).replace(/\n+$/, ''));
}

/** The tree with one more break in a line that is empty, or ends with one: without it, markup shows no line there. */
function withOpenLines(node: RichNode): RichNode {
  const { type, content = [] } = node;
  const isLine = type === 'paragraph' || type === 'heading' || type === 'codeBlock';
  const isOpen = /(^|\n)$/.test(content.at(-1)?.text ?? '');
  if (isLine && isOpen) return { ...node, content: [...content, { type: 'hardBreak' }] };
  return { ...node, content: node.content?.map(withOpenLines) };
}
