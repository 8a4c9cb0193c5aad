import { caretAt, endsOf } from '../../../lib/writing/caret';
import { isBelowLine } from '../../../lib/writing/spaces';
import { lineAt, placeFor, replaced, type Written } from '../../../lib/writing/written';
import { citedIn } from '../references/quotations';
import { counted, countedInRows, countedList } from './numbers';
import { beforeWords, indentOf, isItem, numberOf, signOf, widthBefore } from './signs';

// The lines of a note's text, as its commands take them.

/** The text with something in the place of the selection. */
export const typed = ({ text, caret }: Written, put: string) => replaced(text, endsOf(caret), put);

/** A text as lines, and the places of its selection among them. */
interface Lines {
  lines: string[];
  first: number;
  /** Not the last one of which only the beginning is selected. */
  last: number;
}

export function linesIn({ text, caret }: Written): Lines {
  const [from, to] = endsOf(caret);
  const lineAt = (position: number) => text.slice(0, position).split('\n').length - 1;
  const isEndOfLine = to > from && text[to - 1] === '\n';
  return { lines: text.split('\n'), first: lineAt(from), last: lineAt(isEndOfLine ? to - 1 : to) };
}

/** The lines that a command for whole ones means: not one of which only the sign is selected, unless everything is. */
export function linesMeant({ text, caret }: Written): Lines {
  const [from, to] = endsOf(caret);
  if (from === 0 && to === text.length) return linesIn({ text, caret });
  return linesIn({ text, caret: { anchor: from, focus: Math.max(from, beforeSign(text, to)) } });
}

/**
 * The text with other signs before its lines. The caret stays among its words, by how many letters of the line are behind
 * it, and whole lines stay selected as such.
 */
export function withLines(
  { text, caret }: Written,
  lines: string[],
  lettersBehind = (line: string, offset: number) => line.length - offset,
): Written {
  const before = text.split('\n');
  const isSelection = caret.anchor !== caret.focus;
  function moved(position: number): number {
    const above = text.slice(0, position).split('\n');
    const index = above.length - 1;
    const [was = '', is = ''] = [before[index], lines[index]];
    const offset = above[index]?.length ?? 0;
    const behind = lettersBehind(was, offset);
    const start = lines.slice(0, index).join('\n').length + (index > 0 ? 1 : 0);
    if (isSelection && offset === 0) return start;
    return start + Math.max(is.length - behind, Math.min(signOf(is).length, is.length));
  }
  return { text: lines.join('\n'), caret: { anchor: moved(caret.anchor), focus: moved(caret.focus) } };
}

/**
 * The point of a list within which a line stands: a point below that, or what explains it. An empty line ends a list, unless that goes
 * on right behind it.
 */
export const pointAround = (lines: string[], index: number): string | undefined =>
  lines[placeOfPoint(lines, index)];

function placeOfPoint(lines: string[], index: number): number {
  const line = lines[index] ?? '';
  const isEnd = (one: string, at: number) => at < index && !one.trim() && !isItem(lines[at + 1]);
  const end = lines.findLastIndex(isEnd);
  const isAround = (above: string, at: number) =>
    at > end &&
    at < index &&
    above.trim() !== '' &&
    widthBefore(above) < widthBefore(line) &&
    (isItem(above) || !isItem(line));
  const place = lines.findLastIndex(isAround);
  return isItem(lines[place]) ? place : -1;
}

/** The points around a line, outermost first, with its own. */
export function pointsAt(lines: string[], index: number): string[] {
  const line = lines[index];
  if (line === undefined) return [];
  return [...pointsAt(lines, placeOfPoint(lines, index)), ...(isItem(line) ? [line] : [])];
}

/**
 * Where words come in the place of others. The first line keeps its sign, as it would if that were none of the text. But whoever replaces
 * everything begins anew.
 */
export function behindSign(text: string, [from, to]: [number, number]): number {
  const { line, offset } = lineAt({ text, caret: caretAt(from) });
  const place = from + signOf(line).length;
  return offset === 0 && place < to && !(from === 0 && to === text.length) ? place : from;
}

/** The tabs of a line that stands within a point of a list, and explains that. Empty for any other. */
export function indentInPoint(written: Written): string {
  const { line, index } = lineAt(written);
  const isWithin = !isItem(line) && pointAround(written.text.split('\n'), index);
  return isWithin ? indentOf(line.replace(/^> /, '')) : '';
}

/** What the lines begin with that go on with the caret's: its sign or, within a point, its tabs. */
export const beginningOf = (written: Written) => signOf(lineAt(written).line) || indentInPoint(written);

/** Counts the items around the caret anew after a command, where they were counted before. */
export function recounted(before: Written, after: Written): Written {
  const { lines, first, last } = linesIn(before);
  const list = countedList(lines, [first, last]);
  if (!list) return after;
  const [start, end] = list;
  const [from, to] = endsOf(before.caret);
  // The line behind the selection has become the end of the first one.
  const isJoined = from < to && !isLineStart(before.text, from) && isLineStart(before.text, to);
  const now = countedInRows(lines, [first, isJoined ? last + 1 : last], after.text.split('\n'));
  const newEnd = now.length - (lines.length - end - 1);
  return withLines(after, [
    ...now.slice(0, start),
    ...counted(now.slice(start, newEnd)),
    ...now.slice(newEnd),
  ]);
}

/** The sign of the point behind another. */
const nextSign = (point = ''): string => signOf(point).replace(/\d+/, (number) => `${Number(number) + 1}`);

/**
 * What a line begins with that is begun at the caret: the sign of the one above, but not behind a heading or a verse. Behind that the
 * writer's own words go on, and stay within the point that it explains.
 */
export function signBelow(written: Written): string {
  const { line, index, offset } = lineAt(written);
  const lines = written.text.split('\n');
  if (written.above !== undefined) return nextSign(pointAround(lines, index));
  const indent = indentInPoint(written);
  // Counted points are counted anew. Those with numbers of the writer's own go on from the last, unless all have the same.
  const isSameForAll = [index - 1, index + 1].some((at) => signOf(lines[at] ?? '') === signOf(line));
  const next = nextSign(line);
  // Where the next one is there, and stays, nobody means a second: behind a verse its reader's words follow.
  const isThere = isItem(line) && !isSameForAll && signOf(lines[index + 1] ?? '') === next;
  if (isThere && numberOf(line) && !countedList(lines, [index, index])) return indentOf(line);
  const sign = (isSameForAll ? signOf(line) : next) || indent;
  return offset === line.length && (sign.startsWith('#') || citedIn(line)) ? indent : sign;
}

/** The text with the line in which the caret is seen, where it has been begun only by the end of a pasted one, or by Enter behind that. */
export function inBegunLine(written: Written): Written {
  const { text, caret, gap } = written;
  if (!isBelowLine(gap) && gap !== 'line behind') return written;
  if (gap === 'line behind' && caret.focus === 0) return { text: `\n${text}`, caret };
  const end = isBelowLine(gap) ? caret.focus : lineAt(written).start - 1;
  const place = { text, caret: caretAt(end) };
  const sign = gap === 'own words' ? indentInPoint(place) : signBelow(place);
  return recounted(written, replaced(text, [end, end], `\n${sign}`));
}

export const isLineStart = (text: string, at: number) => at === 0 || text[at - 1] === '\n';
export const letterAt = (text: string, at: number) => (text[at] ?? '').replace('\n', '');

/** The words of a line before a place, and behind another. */
export function wordsBeside(text: string, from: number, to = from): [before: string, behind: string] {
  const [start, end] = [lineAt({ text, caret: caretAt(from) }), lineAt({ text, caret: caretAt(to) })];
  return [start.line.slice(0, start.offset), end.line.slice(end.offset)];
}

/** Where a line begins for whoever is at its first word, or before that. Any other place stays. */
export function beforeSign(text: string, at: number): number {
  const { line, start, offset } = lineAt({ text, caret: caretAt(at) });
  return offset <= beforeWords(line).length && offset < line.length ? start : at;
}

/** What is selected from the first word of a line up to that of another, as by Shift and Down: whole lines, with their signs and ends. */
export function asLines(written: Written): Written {
  const { text, caret } = written;
  const [from, to] = endsOf(caret);
  const [start, end] = [beforeSign(text, from), beforeSign(text, to)];
  const areLines = from < end && isLineStart(text, start) && isLineStart(text, end);
  return areLines ? { text, caret: { anchor: start, focus: end } } : written;
}

/** What is selected up to a line that joins the first one without it. That line's sign goes along, for whoever selects up to that. */
export function throughSign(written: Written): Written {
  const { text, caret } = written;
  const [from, to] = endsOf(caret);
  const { line, start, offset } = lineAt({ text, caret: caretAt(to) });
  const end = start + signOf(line).length;
  const areJoined = from < start && !isLineStart(text, from) && offset < end - start;
  return areJoined ? { text, caret: { anchor: from, focus: end } } : written;
}

/**
 * What words take the place of. Those for whole lines leave the first one's sign, and the last one's end. A line that still begins behind
 * them keeps its sign.
 */
export function placeOf(written: Written, words: string): [from: number, to: number] {
  const lines = asLines(written);
  const [from, to] = endsOf(placeFor(lines, words));
  if (words.endsWith('\n')) return [from, Math.max(from, beforeSign(written.text, to))];
  return [endsOf(written.caret)[0], to];
}

/** Where words go on behind lines that have come amid their own: without the space before them, and with the sign that this has. */
export function cutOff(text: string, at: number): { sign: string; start: number } {
  const written = { text, caret: caretAt(at) };
  const { offset } = lineAt(written);
  const sign = beginningOf(written);
  const isWithin = offset > 0 && offset >= sign.length && !sign.startsWith('#');
  return { sign: isWithin ? sign : '', start: offset > 0 && text[at] === ' ' ? at + 1 : at };
}
