import { runsBetween } from '../../../lib/basics/runs';
import type { TextEdit } from '../../../lib/live/text-edit';
import { sameJson } from '../../../lib/store/json';
import { caretAt } from '../../../lib/writing/caret';
import type { RichText, VerseQuote } from '../types';
import { isBetweenVerses, isCited, withCitations } from './citing';
import {
  type Around,
  blocksOf,
  goingOn,
  hasWords,
  isItem,
  isNumbered,
  isPlain,
  itemOf,
  type Line,
  lengthOf,
  letterAt,
  linesOf,
  nextNumber,
  placeAt,
  startOf,
  wordsOf,
} from './lines';
import { isVerse, paragraph, parseInitialContent, type RichNode, verseParagraph } from './tree';

/**
 * A text after an edit within a quotation, or at its ends, in a field that shows its plain words. As in the editor, the lines that are begun
 * there are the writer's own and stay so, and the quotation cites what it holds. Undefined where nothing but words has changed.
 */
export function typedInQuotation(
  notes: RichText,
  { at, removed, inserted }: TextEdit,
): { notes: RichText; caret: number } | undefined {
  const lines = linesOf(parseInitialContent(notes).content ?? []);
  const [start, end] = [placeAt(lines, at), placeAt(lines, at + removed)];
  const [first, last] = [lines[start.index], lines[end.index]];
  if (!first || !last || ![first, last].some(({ kind }) => isVerse(kind))) return undefined;
  const isAcross = first !== last;
  // Two halves of one verse are one again.
  if (isAcross && sameJson(first.kind, last.kind) && !isCited(last)) return undefined;
  const isBehind = removed === 0 && isBehindVerse(first, start.offset, inserted);
  // What parts one's words from a verse is their line, and no space.
  const typedWords = isBehind ? inserted.trimStart() : inserted;
  const [words = '', ...others] = typedWords.split('\n');
  // Nobody changes a verse before its number, or before the reference.
  const isBetween =
    words.trim() !== '' && isBetweenVerses(first, start.offset) && letterAt(lines, at - 1) === ' ';
  const isBefore = removed === 0 && start.offset === 0 && isCited(first);
  const isOwn = isAcross || isBefore || isBehind || (removed === 0 && isBetween);
  const own = isOwn && inserted ? [words, ...others] : others;
  const looks = runsBetween(first.runs, start.offset - 1, start.offset)[0];
  const changed = words && !isOwn ? [{ ...looks, type: 'text', text: words }] : [];
  const head = { ...first, runs: [...runsBetween(first.runs, 0, start.offset), ...changed] };
  const tail = { ...last, runs: runsBetween(last.runs, end.offset) };
  const ownLine = (text = '') => ({
    ...first,
    kind: paragraph(),
    runs: runsOf(text),
  });
  // The last line's end is there already.
  const isEnded = own.at(-1) === '' && hasWords(tail);
  const isParted = isAcross || own.length > 0;
  const above = isOwn && !hasWords(head) ? [] : [head];
  const parts = [
    ...above,
    ...own.slice(0, isEnded ? -1 : undefined).map((text) => ownLine(text)),
    ...(hasWords(tail) ? [tail] : []),
  ];
  const whole = parts.length > 0 ? parts : [ownLine()];
  const made = isParted ? whole : [{ ...first, runs: [...head.runs, ...tail.runs] }];
  const isBelow = isOwn && inserted !== '' && above.length > 0;
  const next = lines[end.index + 1];
  // An empty line that is there already is the one that is begun.
  const isThere = isBehind && next !== undefined && isPlain(next) && !hasWords(next);
  const typed = {
    lines: lines.toSpliced(start.index, end.index - start.index + (isThere ? 2 : 1), ...made),
    caret: caretAt(at + typedWords.length + (isBelow ? 1 : 0)),
  };
  const cited = withCitations(typed, { lines, caret: caretAt(at) });
  if (!isParted && cited === typed) return undefined;
  return { notes: JSON.stringify({ type: 'doc', content: blocksOf(cited.lines) }), caret: cited.caret.focus };
}

/**
 * A text after lines were begun in such a field before a heading, or at the end of a heading, a list or a quote. Nobody sees these there. So
 * beside a heading comes a paragraph, a line that is typed as a point is one, and an empty line ends whatever it is in. Undefined elsewhere.
 */
export function typedBeside(
  notes: RichText,
  { at, removed, inserted }: TextEdit,
): { notes: RichText; caret: number } | undefined {
  const lines = linesOf(parseInitialContent(notes).content ?? []);
  const { index, offset } = placeAt(lines, at);
  const line = lines[index];
  if (!line || removed > 0) return undefined;
  const behind = lengthOf(line) - offset;
  const typed = inserted.split('\n');
  const isHeading = line.kind.type === 'heading';
  const isBefore = isHeading && offset === 0 && behind > 0;
  if (behind > 0 && !isBefore) return undefined;
  const made = isBefore ? linesBefore(line, typed) : linesBelow(lines.slice(0, index), line, typed);
  if (!isHeading && [line, ...made].every(({ around }) => around.length === 0)) return undefined;
  const all = lines.toSpliced(index, 1, ...made);
  return {
    notes: JSON.stringify({ type: 'doc', content: blocksOf(all) }),
    caret: startOf(all, index + made.length) - 1 - behind,
  };
}

/** A text in the place of all that stood in such a field. Nobody sees there what that was, and whoever replaces everything begins anew. */
export function typedAnew(inserted: string): { notes: RichText; caret: number } {
  const made = linesBelow([], { around: [], kind: paragraph(), runs: [] }, inserted.split('\n'));
  return {
    notes: JSON.stringify({ type: 'doc', content: blocksOf(made) }),
    caret: startOf(made, made.length) - 1,
  };
}

function linesBefore(heading: Line, typed: string[]): Line[] {
  const above = typed.slice(0, -1).map((text) => ({ ...heading, kind: paragraph(), runs: runsOf(text) }));
  return [...above, { ...heading, runs: [...runsOf(typed.at(-1)), ...heading.runs] }];
}

function linesBelow(before: Line[], line: Line, [words, ...others]: string[]): Line[] {
  const made = [asPoint(before, { ...line, runs: [...line.runs, ...runsOf(words)] })];
  for (const text of others) {
    const above = made.at(-1) ?? line;
    const isEnd = !hasWords(above) && above.around.length > 0;
    if (isEnd) made.splice(-1, 1, { ...above, around: [], kind: paragraph() });
    const next = { around: isEnd ? [] : aroundNext(above), kind: paragraph(), runs: runsOf(text) };
    made.push(asPoint([...before, ...made], next));
  }
  return made;
}

/** What points begin with where they are typed as on a typewriter. */
const POINT_SIGN = /^(?:[-*•]|(\d{1,3})[.)])\s/;

/** Whether somebody has just typed such a sign, or the first letters behind it, at the end of a line. */
export function beginsPoint(line: string, typed: string): boolean {
  const [sign] = POINT_SIGN.exec(line) ?? [];
  return sign !== undefined && line.length - typed.length <= sign.length;
}

/** A line that is typed as a point, as one. Where it is one already, it has a sign of its own. */
function asPoint(above: Line[], line: Line): Line {
  const [sign = '', digits] = POINT_SIGN.exec(wordsOf(line.runs)) ?? [];
  const [list, item] = line.around.slice(-2);
  const isPoint = isItem(item) && !above.at(-1)?.around.includes(item as Around);
  const number = Number(digits ?? 0);
  const next = number > 0 ? nextNumber(blocksOf(above)) : 0;
  const runs = runsBetween(line.runs, sign.length);
  if (isPoint) return sign && isNumbered(list) === number > 0 && number === next ? { ...line, runs } : line;
  const isBegun = sign && isPlain(line) && runs.length > 0 && (number < 2 || number === next);
  if (!isBegun) return line;
  const begun = number === 0 ? { type: 'bulletList' } : number === 1 ? { type: 'orderedList' } : goingOn();
  return { ...line, around: [begun, { type: 'listItem' }], runs };
}

/** What is taken out of a text in such a field: its lines, as blocks. Of words out of a line, only their own looks. */
export function takenOut(notes: RichText, { at, removed }: TextEdit): RichNode[] {
  const lines = linesOf(parseInitialContent(notes).content ?? []);
  const [start, end] = [placeAt(lines, at), placeAt(lines, at + removed)];
  const left = new Set(lines.slice(0, start.index).map(itemOf));
  const taken = lines.slice(start.index, end.index + 1).map((line, index): Line => {
    const isLast = start.index + index === end.index;
    const runs = runsBetween(line.runs, index === 0 ? start.offset : 0, isLast ? end.offset : undefined);
    const isPart = start.index === end.index && lengthOf({ runs }) < lengthOf(line);
    if (isPart || runs.length === 0) return { around: [], kind: paragraph(), runs };
    // What explains a point that stays behind is none itself.
    return { ...line, around: left.has(itemOf(line)) ? [] : line.around, runs };
  });
  return blocksOf(taken);
}

/**
 * A text after that is put in elsewhere, with the spaces that it has there. Whole lines are what they were, and words go on in the line that
 * they join.
 */
export function putBack(
  notes: RichText,
  { at, removed, inserted }: TextEdit,
  taken: RichNode[],
): { notes: RichText; caret: number } | undefined {
  const lines = linesOf(parseInitialContent(notes).content ?? []);
  const [start, end] = [placeAt(lines, at), placeAt(lines, at + removed)];
  const [first, last] = [lines[start.index], lines[end.index]];
  if (!first || !last || [first, last].some(({ kind }) => isVerse(kind))) return undefined;
  const [before, behind] = [runsBetween(first.runs, 0, start.offset), runsBetween(last.runs, end.offset)];
  const put = linesOf(taken);
  const head = [...before, ...runsOf(/^ */.exec(inserted)?.[0])];
  const tail = [...runsOf(/ *$/.exec(inserted)?.[0]), ...behind];
  const made = put.map((line, index): Line => {
    const [isFirst, isLast] = [index === 0, index === put.length - 1];
    const runs = [...(isFirst ? head : []), ...line.runs, ...(isLast ? tail : [])];
    const isWhole = runs.length === line.runs.length && hasWords(line) && (put.length > 1 || !isPlain(line));
    if (isWhole) return line;
    if (isFirst) return { ...first, runs };
    return { ...last, around: before.length > 0 ? aroundNext(last) : last.around, runs };
  });
  const all = lines.toSpliced(start.index, end.index - start.index + 1, ...made);
  return { notes: JSON.stringify({ type: 'doc', content: blocksOf(all) }), caret: at + inserted.length };
}

const runsOf = (text = '') => (text ? [{ type: 'text', text }] : []);

/** What is around the line that follows one: in a list, another point. */
const aroundNext = ({ around }: Line) =>
  around.map((node) => (node === around.findLast(isItem) ? { type: 'listItem' } : node));

/** Whether what is typed comes behind a whole verse. Whoever mends its last word, or its full stop, goes on with it. */
function isBehindVerse({ runs }: Line, offset: number, typed: string): boolean {
  const words = wordsOf(runs);
  const isMended = /[\p{L}\p{N}]\s*$/u.test(words) && !/^\s/.test(typed);
  return offset > 0 && offset === words.length && !typed.startsWith('\n') && !isMended;
}

/** A text with a verse below the line in which somebody writes in such a field, and a line of their own behind it. */
export function quotedBelow(notes: RichText, at: number, { ref, txt }: VerseQuote) {
  const lines = linesOf(parseInitialContent(notes).content ?? []);
  const { index } = placeAt(lines, at);
  const line = lines[index] as Line;
  const { content = [], ...kind } = verseParagraph(ref, txt);
  const isBegun = !hasWords(line);
  const place = isBegun ? index : index + 1;
  const next = lines[index + 1];
  const own = next && !hasWords(next) ? [] : [{ ...line, kind: paragraph(), runs: [] }];
  const made = lines.toSpliced(place, isBegun ? 1 : 0, { ...line, kind, runs: content }, ...own);
  return {
    notes: JSON.stringify({ type: 'doc', content: blocksOf(made) }),
    caret: startOf(made, place + 1),
  };
}
