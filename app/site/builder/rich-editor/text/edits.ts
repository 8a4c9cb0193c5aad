import { sameJson } from '../../../lib/store/json';
import { type Caret, caretAt } from '../../../lib/writing/caret';
import {
  areLines,
  fillsGap,
  type Gap,
  gapOf,
  isOpenLine,
  isSentenceEnded,
  needSpace,
  spacesFor,
  spareSpace,
  wordAround,
} from '../../../lib/writing/spaces';
import { isVerse, paragraph, type RichMark, type RichNode } from '../../core/rich-text/tree';
import {
  type Around,
  blocksOf,
  GOES_ON,
  hasWords,
  inOrder,
  isItem,
  isList,
  isPlain,
  isRule,
  itemOf,
  type Line,
  lengthOf,
  lengthOfAll,
  letterAt,
  linesOf,
  nextNumber,
  placeAt,
  runsBetween,
  startOf,
  wordsOf,
} from './lines';
import { copyOut, isToEnd, lineOf, type Piece, put, textPiece } from './piece';

/** What is being written. Every command makes another of it, and knows nothing of a page. */
export interface Writing {
  lines: Line[];
  caret: Caret;
  /** The marks that wait for the next letter, where it isn't to look like its neighbour. They go with the caret. */
  marks?: RichMark[];
  /** What the last command has left at the caret, for as long as that stays there: the verse before it, or a gap. */
  beside?: 'verse' | Gap | undefined;
  /** The text before a key took the caret's line out of an item or a quote, and behind it. */
  left?: { from: Line[]; to: Line[] };
}

export const endsOf = ({ caret: { anchor, focus } }: Writing): [from: number, to: number] => [
  Math.min(anchor, focus),
  Math.max(anchor, focus),
];

/** What is cut or dragged: several lines, selected from the first letter to the last, take their last end along. */
export function endsToMove(writing: Writing): [from: number, to: number] {
  const { lines } = writing;
  const [from, to] = endsOf(writing);
  const [start, end] = [placeAt(lines, from), placeAt(lines, to)];
  const areWhole = start.offset === 0 && start.index < end.index && end.offset > 0;
  return areWhole && letterAt(lines, to) === '' && to < lengthOfAll(lines) ? [from, to + 1] : [from, to];
}

export function copyToMove(writing: Writing): Piece {
  const [from, to] = endsToMove(writing);
  const piece = copyOut(writing.lines, from, to);
  return to > endsOf(writing)[1] ? { ...piece, was: 'open lines' } : piece;
}

/** The marks that the next letter gets: of the letter before it, or of the first that it replaces. */
export function marksToType(writing: Writing): RichMark[] {
  const [from, to] = endsOf(writing);
  if (writing.marks) return writing.marks;
  const { index, offset } = placeAt(writing.lines, from);
  const runs = writing.lines[index]?.runs ?? [];
  const before = from === to && offset > 0 ? runsBetween(runs, offset - 1, offset)[0] : undefined;
  const neighbour = before?.text ? before : runsBetween(runs, offset, offset + 1)[0];
  return neighbour?.marks ?? [];
}

/** Moves the marks along to where a command has put the caret. */
function carry(writing: Writing, lines: Line[], position: number): Writing {
  const next = { lines, caret: caretAt(position) };
  const { index, offset } = placeAt(lines, position);
  const line = lines[index];
  const isBare = !line || runsBetween(line.runs, offset - 1, offset + 1).every(({ text }) => !text);
  // A highlight doesn't go on into the next line, where nothing could end it.
  const marks =
    writing.marks ??
    (isBare ? marksToType(writing).filter(({ type }) => type !== 'highlight' && type !== 'code') : []);
  return writing.marks || marks.length > 0 ? { ...next, marks } : next;
}

/** What a piece replaces. Whole lines are selected with their ends, but words for them don't go on into the next line. */
function replacedBy(writing: Writing, { lines, isOpen }: Piece): [from: number, to: number] {
  const [from, to] = endsOf(writing);
  const isLineStart = (position: number) => placeAt(writing.lines, position).offset === 0;
  const last = lines.at(-1);
  const areWords = isOpen.end && last !== undefined && hasWords(last);
  return areWords && from < to && isLineStart(from) && isLineStart(to) ? [from, to - 1] : [from, to];
}

/** Puts a piece in the place of the selection. */
export function insert(writing: Writing, piece: Piece): Writing {
  const { lines, end } = place(writing, piece);
  const isEndSpared = isOpenLine(piece.was) && end > 0 && placeAt(lines, end).offset === 0;
  return carry(writing, lines, isEndSpared ? end - 1 : end);
}

/** Puts a piece in, and tells where it begins and ends. */
function place(writing: Writing, piece: Piece): { lines: Line[]; start: number; end: number } {
  const { lines } = writing;
  let [from, to] = replacedBy(writing, piece);
  const { index, offset } = placeAt(lines, from);
  const line = lines[index];
  // A verse is never cut in two by what stands by itself.
  if (from === to && offset > 0 && !piece.isOpen.start && line && isVerse(line.kind))
    from = to = startOf(lines, index) + lengthOf(line);
  const fitted = withEnds(lines, from, to, piece);
  const [before, after] = spacesAround(lines, from, to, fitted);
  const spaced = withSpaces(fitted, before, after);
  const made = put(lines, from, to, spaced);
  const end = made.end - Math.max(0, after);
  return { lines: made.lines, start: made.end - lengthOfAll(spaced.lines) + Math.max(0, before), end };
}

/** A piece with the line ends that it needs at a place. */
function withEnds(lines: Line[], from: number, to: number, piece: Piece): Piece {
  const { was, isOpen } = piece;
  if (!areLines(was)) return piece;
  const [start, end] = [placeAt(lines, from), placeAt(lines, to)];
  const isLineEnd = end.offset === lengthOf(lines[end.index] as Line);
  const own = piece.lines.slice(0, -1);
  const [first, last] = [own[0], own.at(-1)] as [Line, Line];
  const isParted = start.offset > 0 && needSpace(letterAt(lines, from - 1), wordsOf(first.runs));
  const isAmidWords = isLineEnd ? start.offset > 0 && !isParted : start.offset > 0 || from < to;
  if (was === 'last line' && isAmidWords) return { ...textPiece(...first.runs), was: 'words' };
  // An empty line above others stays, as it does below what is pasted there.
  const isFilled = was === 'last line' || start.offset > 0 || from < to || end.index === lines.length - 1;
  if (!isLineEnd || !isFilled || isVerse(last.kind)) return piece;
  return { lines: own, isOpen: { start: isOpen.start && !isParted, end: true } };
}

function spacesAround(
  lines: Line[],
  from: number,
  to: number,
  { was, isOpen, lines: own }: Piece,
): [number, number] {
  if (was !== 'words') return [0, 0];
  const words = own.map(({ runs }) => wordsOf(runs)).join('\n');
  const [before, after] = spacesFor(letterAt(lines, from - 1), words, letterAt(lines, to));
  return [isOpen.start ? before : 0, isOpen.end ? after : 0];
}

/** Words with a space more or less at their ends. */
function withSpaces(piece: Piece, before: number, after: number): Piece {
  const space = { type: 'text', text: ' ' };
  const lines = piece.lines.map((line, index, { length }) => {
    const [atStart, atEnd] = [index === 0 ? before : 0, index === length - 1 ? after : 0];
    if (atStart === 0 && atEnd === 0) return line;
    const words = runsBetween(line.runs, atStart < 0 ? 1 : 0, lengthOf(line) - (atEnd < 0 ? 1 : 0));
    return { ...line, runs: [...(atStart > 0 ? [space] : []), ...words, ...(atEnd > 0 ? [space] : [])] };
  });
  return { ...piece, lines };
}

/**
 * Takes out what is cut, or dragged elsewhere: words with the space that would be left over, and the text's last lines with
 * the end of the one above them.
 */
export function takeOut(writing: Writing, from: number, to: number): Writing {
  const { lines } = writing;
  const above = lines[placeAt(lines, from).index - 1];
  if (above && hasWords(above) && isToEnd(lines, from, to)) return erase(writing, from - 1, to);
  return eraseWords(writing, from, to);
}

/** Takes out words with the space that would be left over. Whoever types others there gets it back. */
export function eraseWords(writing: Writing, from: number, to: number): Writing {
  const { lines } = writing;
  const { lines: taken, was } = copyOut(lines, from, to);
  const words = was === 'words' ? wordsOf(taken.flatMap(({ runs }) => runs)) : '';
  const spare = spareSpace(letterAt(lines, from - 1), words, letterAt(lines, to));
  const made = erase(writing, spare < 0 ? from - 1 : from, spare > 0 ? to + 1 : to);
  return spare === 0 ? made : { ...made, beside: gapOf(spare) };
}

/** Gives a gap its space back, and puts the caret on the side of the new words. */
function fillGap({ beside, ...writing }: Writing): Writing {
  const at = writing.caret.focus;
  const { lines, end } = put(writing.lines, at, at, textPiece({ type: 'text', text: ' ' }));
  return { ...writing, lines, caret: caretAt(beside === 'gap before' ? end : at) };
}

/** Puts a dropped piece in at a position, and selects it. What was dragged within the text leaves its old place. */
export function drop(
  writing: Writing,
  dropped: Piece,
  at: number,
  dragged?: { from: number; to: number },
): Writing | undefined {
  if (dragged && at >= dragged.from && at <= dragged.to) return undefined;
  const rest = dragged ? takeOut(writing, dragged.from, dragged.to) : writing;
  const gone = lengthOfAll(writing.lines) - lengthOfAll(rest.lines);
  const caret = caretAt(dragged && at > dragged.to ? at - gone : at);
  const made = place({ lines: rest.lines, caret }, dropped);
  return { lines: made.lines, caret: { anchor: made.start, focus: made.end } };
}

/** Where Control and an arrow lead: to the beginning of the line, or of the one before or behind it. */
export function lineBeside({ lines, caret }: Writing, isBelow: boolean): number {
  const { index, offset } = placeAt(lines, caret.focus);
  if (isBelow) return index < lines.length - 1 ? startOf(lines, index + 1) : lengthOfAll(lines);
  return startOf(lines, offset > 0 ? index : Math.max(0, index - 1));
}

export function type(writing: Writing, text: string): Writing {
  const { beside } = writing;
  if (beside && beside !== 'verse' && fillsGap(beside, text))
    return text === ' ' ? fillGap(writing) : type(fillGap(writing), text);
  const marks = marksToType(writing);
  const piece = textPiece({ type: 'text', text, ...(marks.length > 0 && { marks }) });
  const made = put(writing.lines, ...replacedBy(writing, piece), piece);
  const caret = caretAt(made.end);
  // Behind a verse a line has been begun.
  if (made.lines.length > writing.lines.length) return withoutBlankAfter({ lines: made.lines, caret });
  return { lines: made.lines, caret };
}

const isBlank = (line?: Line) => line !== undefined && isPlain(line) && !hasWords(line);

/** Spares an empty paragraph after the line that has just been begun: the writer's own was there already. */
function withoutBlankAfter(writing: Writing): Writing {
  const next = placeAt(writing.lines, writing.caret.focus).index + 1;
  return isBlank(writing.lines[next]) ? { ...writing, lines: writing.lines.toSpliced(next, 1) } : writing;
}

export const breakLine = (writing: Writing) => insert(writing, textPiece({ type: 'hardBreak' }));

/** Takes out what stands between two positions. */
export function erase(writing: Writing, from: number, to: number): Writing {
  if (writing.beside === 'verse' && from < to && to === writing.caret.focus)
    return besideVerse(writing, from, to);
  const made = put(writing.lines, from, to, textPiece());
  // A verse and one's own words don't join.
  if (lengthOfAll(made.lines) === lengthOfAll(writing.lines)) return besideVerse(writing, from, to);
  // Whoever selects everything, and deletes it, begins anew.
  if (from === 0 && to > 1 && lengthOfAll(made.lines) === 0) return { lines: made.lines, caret: caretAt(0) };
  return carry(writing, made.lines, made.end);
}

/** Where a key finds a verse beside the caret, it selects that, and takes it away the next time. Out of one it only leads. */
function besideVerse(writing: Writing, from: number, to: number): Writing {
  const { lines, caret } = writing;
  const next = caret.focus === from ? to : from;
  const [own, index] = [placeAt(lines, caret.focus).index, placeAt(lines, next).index];
  const verse = lines[index];
  if (caret.anchor !== caret.focus || (own === index && writing.beside !== 'verse') || !verse) return writing;
  if (!isVerse(verse.kind)) return { lines, caret: caretAt(next) };
  const start = startOf(lines, index);
  const end = Math.min(start + lengthOf(verse) + 1, lengthOfAll(lines));
  return { lines, caret: next < caret.focus ? { anchor: start, focus: end } : { anchor: end, focus: start } };
}

/** Backspace at a line's beginning: first it leaves the item or the quote that it begins. Undefined anywhere else. */
export function eraseBeginning(writing: Writing): Writing | undefined {
  const { lines, caret } = writing;
  const { index, offset } = placeAt(lines, caret.focus);
  const [line, before] = [lines[index], lines[index - 1]];
  if (caret.anchor !== caret.focus || offset > 0 || !line) return undefined;
  const block = line.around.at(-1);
  if (block && !before?.around.includes(block)) return leaveBlock(writing, index);
  if (!before) return { ...writing, lines: lines.with(index, { ...line, kind: paragraph() }) };
  const isJoined = hasWords(before) && !isVerse(before.kind) && !isVerse(line.kind);
  const joined = isJoined ? linesToJoin(writing) : lines;
  return erase({ ...writing, lines: joined }, caret.focus - 1, caret.focus);
}

/** Enter: an empty line leaves its list or its quote, any other is cut in two. */
export function enter(writing: Writing): Writing {
  const { lines } = writing;
  const [from, to] = endsOf(writing);
  const { index } = placeAt(lines, from);
  const line = lines[index];
  if (from === to && line && !hasWords(line) && line.around.length > 0) return leaveBlock(writing, index);
  return insert(writing, { lines: [lineOf([]), lineOf([])], isOpen: { start: true, end: true } });
}

function leaveBlock(writing: Writing, index: number): Writing {
  const lines = outOfBlock(writing.lines, index);
  return { ...writing, lines, left: { from: linesToJoin(writing), to: lines } };
}

/**
 * The text as it was before the caret's line left its item, unless it has changed since. Whoever joins that line to the one
 * above only leaves the item on the way, and what stood below it is to stay as far in.
 */
function linesToJoin({ lines, left }: Writing): Line[] {
  return left && sameJson(blocksOf(left.to), blocksOf(lines)) ? left.from : lines;
}

/** Takes a line out of the innermost block around it, which goes on below. */
function outOfBlock(lines: Line[], index: number): Line[] {
  const line = lines[index] as Line;
  const block = line.around.at(-1);
  if (!isItem(block)) return lines.with(index, { ...line, around: line.around.slice(0, -1) });
  if (lines[index - 1]?.around.includes(block as Around)) {
    const item = { ...(block as Around) };
    return lines.map((other, at) =>
      at < index ? other : { ...other, around: other.around.map((node) => (node === block ? item : node)) },
    );
  }
  return (
    moveItems(lines, index, index, true) ?? lines.with(index, { ...line, around: line.around.slice(0, -2) })
  );
}

/** The lines that a selection touches, without a last one of which that is only the beginning. */
function touched(writing: Writing): [first: number, last: number] {
  const [from, to] = endsOf(writing);
  const [first, last] = [placeAt(writing.lines, from).index, placeAt(writing.lines, to)];
  return [first, last.offset === 0 && last.index > first ? last.index - 1 : last.index];
}

/** Makes headings of the touched lines; where all are such headings already, paragraphs. */
export function toggleHeading(writing: Writing, level: number): Writing {
  const [first, last] = touched(writing);
  const isOn = ({ kind }: Line) => kind.type === 'heading' && kind.attrs?.level === level;
  const areOn = writing.lines.slice(first, last + 1).every((line) => isOn(line) || isRule(line));
  const lines = writing.lines.map((line, index) => {
    if (index < first || index > last || isRule(line)) return line;
    if (areOn) return { ...line, kind: paragraph() };
    return { ...line, kind: { type: 'heading', attrs: { level } }, around: itemOf(line) ? [] : line.around };
  });
  return { ...writing, lines };
}

/** Makes one list of the touched blocks. Lists of the other kind change theirs, and items of this kind become paragraphs. */
export function toggleList(
  writing: Writing,
  listType: 'bulletList' | 'orderedList',
  attrs?: Around['attrs'],
): Writing {
  const { lines } = writing;
  let [first, last] = touched(writing);
  const isLoneRule = (line: Line) => isRule(line) && line.around.length === 0;
  const items = lines.slice(first, last + 1).filter((line) => !isLoneRule(line));
  const lists = items.map(({ around }) => around.findLast(isList));
  if (lists.every((list) => list?.type === listType)) {
    const outside = ({ around }: Line) => around.slice(0, around.findIndex(isList));
    const left = lines.map((line) => (items.includes(line) ? { ...line, around: outside(line) } : line));
    return { ...writing, lines: left };
  }
  if (lists.every(isList)) {
    const made = new Map(lists.map((list) => [list, { type: listType }]));
    const changed = lines.map((line) => ({
      ...line,
      around: line.around.map((node) => made.get(node) ?? node),
    }));
    return { ...writing, lines: changed };
  }
  const isOneBlock = (index: number) =>
    lines[index]?.around[0] !== undefined && lines[index]?.around[0] === lines[index + 1]?.around[0];
  while (isOneBlock(first - 1)) first--;
  while (isOneBlock(last)) last++;
  const list = { type: listType, ...(attrs && { attrs }) };
  const itemsOf = new Map<Around | undefined, Around>();
  const itemFor = (block?: Around) => {
    const item = itemsOf.get(block) ?? { type: 'listItem' };
    if (block) itemsOf.set(block, item);
    return item;
  };
  const changed = lines.map((line, index) => {
    if (index < first || index > last || isLoneRule(line)) return line;
    const [outer, ...inner] = line.around;
    if (isList(outer)) return { ...line, around: [list, ...inner] };
    const kind = outer ? line.kind : paragraph();
    return { ...line, kind, around: [list, itemFor(outer), ...line.around] };
  });
  return { ...writing, lines: changed };
}

/**
 * Tab moves the touched items of a list a level in, or out again; where the list has no such level, they stay. In any other
 * line it is a letter, which is taken back likewise.
 */
export function tab(writing: Writing, isOutwards: boolean): Writing {
  const [first, last] = touched(writing);
  if (writing.lines[first]?.around.some(isList)) {
    const lines = moveItems(writing.lines, first, last, isOutwards);
    return lines ? { ...writing, lines } : writing;
  }
  // Selected words are never meant to give way to it.
  if (writing.caret.anchor !== writing.caret.focus) return writing;
  return isOutwards ? takeTabBack(writing) : type(writing, '\t');
}

/** Takes away the tab before the caret, or else the one that its line begins with. */
function takeTabBack(writing: Writing): Writing {
  const { lines, caret } = writing;
  const places = [caret.focus - 1, startOf(lines, placeAt(lines, caret.focus).index)];
  const at = places.find((place) => letterAt(lines, place) === '\t');
  if (at === undefined) return writing;
  return { ...erase(writing, at, at + 1), caret: caretAt(Math.max(at, caret.focus - 1)) };
}

function moveItems(lines: Line[], from: number, to: number, isOutwards: boolean): Line[] | undefined {
  const around = lines[from]?.around ?? [];
  const depth = around.findLastIndex(isList);
  const list = around[depth];
  if (!list) return undefined;
  const itemIn = (line?: Line) => (line?.around[depth] === list ? line.around[depth + 1] : undefined);
  const items = new Set(lines.slice(from, to + 1).map(itemIn));
  const isMoved = (line: Line) => itemIn(line) !== undefined && items.has(itemIn(line));
  const [first, last] = [lines.findIndex(isMoved), lines.findLastIndex(isMoved)];

  if (!isOutwards) {
    const above = lines[first - 1];
    const parent = itemIn(above);
    if (!parent) return undefined;
    const inner = above?.around[depth + 2];
    const into = [parent, isList(inner) ? (inner as Around) : { type: list.type }];
    return lines.map((line) =>
      isMoved(line)
        ? { ...line, around: [...line.around.slice(0, depth + 1), ...into, ...line.around.slice(depth + 1)] }
        : line,
    );
  }

  const outer = around[depth - 1];
  const lowest = itemIn(lines[last]);
  if (!isItem(outer) || !lowest) return undefined;
  return lines.map((line, index) => {
    const outside = line.around.slice(0, depth - 1);
    if (isMoved(line)) return { ...line, around: [...outside, ...line.around.slice(depth + 1)] };
    // What follows stays below the item that it stood below.
    const isBelow = index > last && line.around[depth - 1] === outer;
    return isBelow ? { ...line, around: [...outside, lowest, ...line.around.slice(depth)] } : line;
  });
}

/** Changes the marks of the letters between two positions. Code has none. */
function mark(lines: Line[], from: number, to: number, change: (marks: RichMark[]) => RichMark[]): Line[] {
  let at = 0;
  return lines.map((line) => {
    const [start, end] = [Math.max(0, from - at), to - at];
    at += lengthOf(line) + 1;
    if (end <= start || start > lengthOf(line) || line.kind.type === 'codeBlock') return line;
    const marked = runsBetween(line.runs, start, end).map(({ marks = [], ...run }) => {
      const changed = run.text ? inOrder(change(marks)) : [];
      return changed.length > 0 ? { ...run, marks: changed } : run;
    });
    return {
      ...line,
      runs: [...runsBetween(line.runs, 0, start), ...marked, ...runsBetween(line.runs, end)],
    };
  });
}

const without = (marks: RichMark[], type: string) => marks.filter((one) => one.type !== type);
const has = (marks: RichMark[] | undefined, type: string) => marks?.some((one) => one.type === type) ?? false;

/** Switches a mark: of the selected words, of the word that the caret is in, or else of the next letter. */
export function toggleMark(writing: Writing, type: string): Writing {
  const [from, to] = endsOf(writing);
  const set = (marks: RichMark[], isOn: boolean) => [...without(marks, type), ...(isOn ? [{ type }] : [])];
  if (from === to) {
    const { index, offset } = placeAt(writing.lines, from);
    const runs = writing.lines[index]?.runs ?? [];
    const word = wordAround(wordsOf(runs), offset);
    const [before, behind] = [offset - 1, offset].map((at) => runsBetween(runs, at, at + 1)[0]?.marks);
    // Where looks change, or wait, they are switched for what is typed.
    if (word && !writing.marks && sameJson(before, behind)) {
      const [anchor, focus] = word.map((at) => from - offset + at) as [number, number];
      return { ...toggleMark({ ...writing, caret: { anchor, focus } }, type), caret: writing.caret };
    }
    const marks = marksToType(writing);
    return { ...writing, marks: inOrder(set(marks, !has(marks, type))) };
  }
  const words = copyOut(writing.lines, from, to).lines.flatMap(({ kind, runs }) =>
    kind.type === 'codeBlock' ? [] : runs.filter(({ text }) => text),
  );
  const isOn = words.some(({ marks }) => !has(marks, type));
  return { ...writing, marks: undefined, lines: mark(writing.lines, from, to, (marks) => set(marks, isOn)) };
}

/** Highlights the selected words, or takes their highlight away. A caret within a highlight means all of it. */
export function highlight(writing: Writing, color?: string): Writing {
  const [from, to] = selectedOrHighlight(writing);
  if (from === to) return writing;
  const set = (marks: RichMark[]) => [
    ...without(marks, 'highlight'),
    ...(color ? [{ type: 'highlight', attrs: { color } }] : []),
  ];
  return { ...writing, marks: undefined, lines: mark(writing.lines, from, to, set) };
}

const colourOf = ({ marks }: RichNode) => marks?.find(({ type }) => type === 'highlight')?.attrs?.color;

function selectedOrHighlight(writing: Writing): [number, number] {
  const [from, to] = endsOf(writing);
  const { index, offset } = placeAt(writing.lines, from);
  const runs = writing.lines[index]?.runs ?? [];
  const colour =
    from === to && colourOf({ type: 'text', marks: marksToType({ ...writing, marks: undefined }) });
  if (!colour) return [from, to];
  const isIn = (at: number) => {
    const run = runsBetween(runs, at, at + 1)[0];
    return run !== undefined && colourOf(run) === colour;
  };
  let [start, end] = [offset, offset];
  while (start > 0 && isIn(start - 1)) start--;
  while (isIn(end)) end++;
  return [from - offset + start, from - offset + end];
}

/**
 * Verses on lines of their own. Whoever asks for them while writing goes on behind them, in a paragraph of their own, and has
 * their sentence kept whole. What is put between two lines leaves no empty one there.
 */
export function insertVerses(writing: Writing, blocks: RichNode[], whileWriting = false): Writing {
  const { lines } = writing;
  const [, position] = endsOf(writing);
  const { index, offset } = placeAt(lines, position);
  const runs = lines[index]?.runs ?? [];
  const before = wordsOf(runsBetween(runs, 0, offset));
  const isBetween = !whileWriting || isSentenceEnded(before);
  const space = whileWriting && letterAt(lines, position) === ' ' ? 1 : 0;
  const place = isBetween ? position + space : position - offset + lengthOf({ runs });
  const verses = { lines: [...linesOf(blocks), lineOf([])], isOpen: { start: false, end: false } };
  const made = insert(belowList(lines, place) ?? { ...writing, caret: caretAt(place) }, verses);
  const own = placeAt(made.lines, made.caret.focus).index;
  const next = made.lines[own + 1];
  if (whileWriting || !next || isBlank(next)) return withoutBlankAfter(made);
  return { lines: made.lines.toSpliced(own, 1), caret: caretAt(made.caret.focus - 1), beside: 'verse' };
}

/** Puts a copied verse in the place of the selection, on a line of its own. */
export function pasteVerse(writing: Writing, verse: RichNode): Writing {
  const [from, to] = endsOf(writing);
  return insertVerses(from < to ? erase(writing, from, to) : writing, [verse]);
}

/** Puts verses in the place of the line that is nothing but their reference. The caret stays among its words. */
export function quoteLine(writing: Writing, reference: string, blocks: RichNode[]): Writing | undefined {
  const { lines, caret } = writing;
  const isIt = (line: Line) => isPlain(line) && wordsOf(line.runs) === reference;
  const index = lines.findLastIndex((line, at) => at <= placeAt(lines, caret.focus).index && isIt(line));
  if (index < 0) return undefined;
  const verses = linesOf(blocks);
  const end = startOf(lines, index) + reference.length;
  const moved = (at: number) => (at < end ? at : at + lengthOfAll(verses) - reference.length);
  return {
    lines: lines.toSpliced(index, 1, ...verses),
    caret: { anchor: moved(caret.anchor), focus: moved(caret.focus) },
  };
}

/** A new line below a list that ends here. An empty last item gives way to it. */
function belowList(lines: Line[], position: number): Writing | undefined {
  const { index, offset } = placeAt(lines, position);
  const line = lines[index];
  const depth = line?.around.findIndex(isList) ?? -1;
  if (!line || depth < 0 || offset < lengthOf(line)) return undefined;
  if (lines[index + 1]?.around[depth] === line.around[depth]) return undefined;
  const below = { ...lineOf([]), around: line.around.slice(0, depth) };
  const at = hasWords(line) ? index + 1 : index;
  const made = lines.toSpliced(at, index + 1 - at, below);
  return { lines: made, caret: caretAt(startOf(made, at)) };
}

/** Blocks at the end, where they take the place of an empty last paragraph. */
export function append(writing: Writing, blocks: RichNode[]): Writing {
  const last = writing.lines.at(-1);
  const kept = isBlank(last) ? writing.lines.slice(0, -1) : writing.lines;
  const lines = [...kept, ...linesOf(blocks)];
  return { lines, caret: caretAt(lengthOfAll(lines)) };
}

/** What a list begins with where it is typed as on a typewriter. */
const LIST_SIGN = /^(?:([-*•])|(\d{1,3})[.)])\s$/;

/** Makes a list of a line that has just begun as one, and takes the sign from an item that has its own. Undefined elsewhere. */
export function beginList(writing: Writing): Writing | undefined {
  const { lines, caret } = writing;
  const { index, offset } = placeAt(lines, caret.focus);
  const line = lines[index];
  const [, bullet, number] = LIST_SIGN.exec(wordsOf(runsBetween(line?.runs ?? [], 0, offset))) ?? [];
  if (caret.anchor !== caret.focus || !line || !(bullet || number)) return undefined;
  const listType = bullet ? 'bulletList' : 'orderedList';
  const [list, item] = line.around.slice(-2);
  const isItsOwn =
    isItem(item) && list?.type === listType && (!number || Number(number) === numberOf(lines, index));
  const goesOn = Number(number) > 1 && Number(number) === nextNumber(blocksOf(lines.slice(0, index)));
  if (!isItsOwn && !(isPlain(line) && (bullet || number === '1' || goesOn))) return undefined;
  const begun = erase(writing, caret.focus - offset, caret.focus);
  return isItsOwn ? begun : toggleList(begun, listType, goesOn ? GOES_ON : undefined);
}

/** The number of the item that a line is in. */
function numberOf(lines: Line[], index: number): number {
  let [blocks, number] = [blocksOf(lines.slice(0, index + 1)), 0];
  for (let last = blocks.at(-1); last; last = blocks.at(-1)) {
    if (isList(last)) number = nextNumber([last]) - 1;
    blocks = last.content ?? [];
  }
  return number;
}

/** Types lines that have been begun elsewhere, and may begin a list. */
export function typeOn(writing: Writing, lines: string[]): Writing {
  return lines.reduce((before, words, index) => {
    const [sign = ''] = /^\S+\s/.exec(words) ?? [];
    const begun = type(index > 0 ? enter(before) : before, sign);
    return type(beginList(begun) ?? begun, words.slice(sign.length));
  }, writing);
}
