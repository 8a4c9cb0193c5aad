import { runsBetween } from '../../../lib/basics/runs';
import { sameJson } from '../../../lib/store/json';
import { wordAround } from '../../../lib/writing/spaces';
import { inOrder, type Line, lengthOf, letterAt, placeAt, wordsOf } from '../../core/rich-text/lines';
import type { RichMark, RichNode } from '../../core/rich-text/tree';
import { copyOut } from './piece';
import { endsOf, type Writing } from './writing';

/** The marks that the next letter gets: those that wait, else of the letter before it, or of the first that it replaces. */
export function marksToType(writing: Writing): RichMark[] {
  const waiting = writing.marks ?? writing.looks;
  if (waiting) return waiting;
  const { before, next, marks } = marksBeside(writing);
  const isWithin = (mark: RichMark) => before?.text && next?.marks?.some((one) => sameJson(one, mark));
  // What is typed before a link or behind it is the writer's own, and a highlight ends with its words.
  const isEdged = ({ type }: RichMark) =>
    type === 'link' || (type === 'highlight' && writing.caret.anchor === writing.caret.focus);
  return marks.some(isEdged) ? marks.filter((mark) => !isEdged(mark) || isWithin(mark)) : marks;
}

/** The marks of what is typed. Letters that go on with a highlighted word are highlighted, too. */
export function marksOf(text: string, writing: Writing): RichMark[] {
  const marks = marksToType(writing);
  const { before } = marksBeside(writing);
  const highlight = before?.marks?.find(({ type }) => type === 'highlight');
  const isInWord = wordAround(`${before?.text}${text}`, 1) && !(writing.marks ?? writing.looks);
  return highlight && isInWord ? inOrder([...without(marks, 'highlight'), highlight]) : marks;
}

/** Whether a link or a highlight ends or begins at the caret, with which the browser would go on. */
export const isAtEdge = (writing: Writing) => !sameJson(marksToType(writing), marksBeside(writing).marks);

/** The letters beside what is typed, and the marks of the one to which it belongs. */
function marksBeside(writing: Writing): {
  before?: RichNode | undefined;
  next?: RichNode | undefined;
  marks: RichMark[];
} {
  const [from, to] = endsOf(writing);
  const { index, offset } = placeAt(writing.lines, from);
  const runs = writing.lines[index]?.runs ?? [];
  const before = from === to && offset > 0 ? runsBetween(runs, offset - 1, offset)[0] : undefined;
  const [next] = runsBetween(runs, offset, offset + 1);
  return { before, next, marks: (before?.text ? before : next)?.marks ?? [] };
}

/** What is left of a text without some letters of a line. What is typed there next looks as if it were typed over them. */
export function withLooksOf(lines: Line[], from: number, to: number, left: Writing): Writing {
  // A break has no looks.
  const isLetter = /./.test(letterAt(lines, from));
  if (!isLetter || placeAt(lines, from).index !== placeAt(lines, to).index) return left;
  return withLooks(left, marksToType({ lines, caret: { anchor: from, focus: to } }));
}

/** A text with these looks for what is typed next, where its neighbour has others. */
export function withLooks(writing: Writing, looks: RichMark[]): Writing {
  const others = marksToType({ lines: writing.lines, caret: writing.caret });
  return { ...writing, looks: sameJson(looks, others) ? undefined : looks };
}

/** A space between words with some looks and another's letter: it looks as both do. */
export function spaceBeside(lines: Line[], letter: number, looks: RichMark[]): RichNode {
  const { index, offset } = placeAt(lines, letter);
  const [other] = runsBetween(lines[index]?.runs ?? [], offset, offset + 1);
  const marks = looks.filter((mark) => other?.marks?.some((own) => sameJson(own, mark)));
  return { type: 'text', text: ' ', ...(marks.length > 0 && { marks }) };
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
    if (word && !(writing.marks ?? writing.looks) && sameJson(before, behind)) {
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

/**
 * Highlights the selected words, or takes their highlight away. A caret within a highlight means all of it, and any other the next
 * letters: the colour that they have already is switched off.
 */
export function highlight(writing: Writing, color?: string): Writing {
  const [from, to] = selectedOrHighlight(writing);
  const set = (marks: RichMark[]) => [
    ...without(marks, 'highlight'),
    ...(color ? [{ type: 'highlight', attrs: { color } }] : []),
  ];
  if (from < to)
    return { ...writing, marks: undefined, looks: undefined, lines: mark(writing.lines, from, to, set) };
  const marks = marksToType(writing);
  const isOn = colourOf({ type: 'text', marks }) === color;
  return { ...writing, marks: isOn ? without(marks, 'highlight') : inOrder(set(marks)) };
}

const colourOf = ({ marks }: RichNode) => marks?.find(({ type }) => type === 'highlight')?.attrs?.color;

function selectedOrHighlight(writing: Writing): [number, number] {
  const [from, to] = endsOf(writing);
  const { index, offset } = placeAt(writing.lines, from);
  const runs = writing.lines[index]?.runs ?? [];
  const colour =
    from === to &&
    colourOf({ type: 'text', marks: marksToType({ lines: writing.lines, caret: writing.caret }) });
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
