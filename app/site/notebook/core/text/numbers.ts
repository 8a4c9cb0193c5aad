import { readPassages } from '../../../lib/bible/references';
import { depthOf, isItem, numberOf, widthBefore } from './signs';

// The numbers of a note's items.

/**
 * The items with their numbers in order, from that of the first. Below another item each list begins with 1, and so does one right below
 * another list, unless that is known to be the same. Behind bullets beside them numbers may go on.
 */
export function counted(lines: string[], isOneList = false): string[] {
  let lists: { last: number; isParted: boolean }[] = [];
  let outermost = Number.POSITIVE_INFINITY;
  return lines.map((line) => {
    const depth = depthOf(line);
    const number = numberOf(line);
    lists = isItem(line) ? lists.slice(0, depth + 1) : [];
    outermost = isItem(line) ? Math.min(outermost, depth) : Number.POSITIVE_INFINITY;
    const list = lists[depth];
    if (!number) {
      if (list) lists[depth] = { ...list, isParted: true };
      return line;
    }
    const next = (list?.last ?? 0) + 1;
    const isAnew = !isOneList && next > 2 && Number(number) === 1;
    const goesOn = list && !isAnew && (!list.isParted || Number(number) === next);
    const first = depth > outermost ? 1 : Number(number);
    const last = goesOn ? next : first;
    lists[depth] = { last, isParted: false };
    return line.replace(/\d+/, String(last));
  });
}

/**
 * Whether the items are in order, but for what several have written at once: then numbers stand there twice, or a line has both that it got.
 * Whoever leaves numbers out, or begins anew, means that.
 */
export function areCounted(lines: string[], isOneList = false): boolean {
  const outermost = Number(lines.map((line) => numberAt(line)).find(Boolean));
  return counted(lines, isOneList).every((line, index) => {
    const [own, next] = [numberOf(lines[index]), Number(numberOf(line))];
    const first = depthOf(line) > 0 ? 1 : outermost;
    const isNear = (number: number) => number > first && number <= next + 1;
    const areBoth = [1, 2].some((at) => [own?.slice(0, at), own?.slice(at)].map(Number).every(isNear));
    return !own || Number(own) === next || (Number(own) > first && Number(own) < next) || areBoth;
  });
}

/** Numbers that go on, also behind other lines, such as those that explain a point. */
interface Row {
  first: number;
}

/** The number of an item that stands so far in. Any other line has none. */
const numberAt = (line = '', depth = 0) => (depthOf(line) === depth ? Number(numberOf(line) ?? 0) : 0);

/** Whether a line is an item that those so far in may stand below. */
const isAround = (line: string, depth: number) => isItem(line) && depthOf(line) < depth;

/**
 * The row of each line that is numbered so far in. A list that could go on with two of them is one of its own: below a point that a
 * numbered list explains, nobody knows which is meant. Those `from` a line on are new, and begin with 1 within other points.
 */
function rowsOf(lines: string[], depth = 0, from = lines.length): (Row | undefined)[] {
  let row: Row | undefined;
  let [next, nextBefore] = [0, 0];
  return lines.map((line, index) => {
    if (isAround(line, depth)) [row, next, nextBefore] = [undefined, 0, 0];
    const number = numberAt(line, depth);
    if (!number) return undefined;
    const isDoubtful = number === nextBefore && !isItem(lines[index - 1]);
    if (!row || number !== next || isDoubtful)
      [row, nextBefore] = [{ first: depth > 0 && index >= from ? 1 : number }, next];
    next = number + 1;
    return row;
  });
}

/**
 * The first and the last line of the list in which some lines stand, or which one would join between two. Undefined where its numbers are the
 * writer's own, and nothing changes them: they leave some out or, as those of verses, don't begin with 1, be it behind other lines.
 */
export function countedList(lines: string[], [first, last]: [number, number]): [number, number] | undefined {
  let [start, end] = [first, last];
  while (isItem(lines[start - 1])) start--;
  while (isItem(lines[end + 1])) end++;
  const number = lines.findIndex((line, index) => index >= start && index <= end && numberOf(line));
  const isFromOne = number < 0 || rowsOf(lines, depthOf(lines[number]))[number]?.first === 1;
  return isFromOne && areCounted(lines.slice(start, end + 1)) ? [start, end] : undefined;
}

/** Whether a line's number goes on with those above it, be it behind others. */
export function isCountedOn(lines: string[], index: number): boolean {
  const rows = rowsOf(lines, depthOf(lines[index]));
  return rows[index] !== undefined && rows.indexOf(rows[index]) < index;
}

/**
 * How far in the numbers are amid which something comes below so many lines: they go on behind it, with no bullets among them. -1 where there
 * are none.
 */
export function depthOfNumbers(lines: string[], above: number): number {
  const depth = depthOf(lines.slice(0, above).findLast(isItem));
  const isNext = (line: string) => isItem(line) && depthOf(line) <= depth;
  const next = lines.findIndex((line, index) => index >= above && isNext(line));
  const rows = rowsOf(lines, depth);
  const [row, first] = [rows[next], rows.indexOf(rows[next])];
  const list = lines.slice(first, rows.lastIndexOf(row) + 1);
  const areNumbers = list.filter(isNext).every((line) => numberAt(line, depth) > 0);
  return row && first < above && areNumbers ? depth : -1;
}

/** The same for bullets right above and below. Those explain no point, and have none of their own between them. */
export function depthOfBullets(lines: string[], above: number): number {
  const next = lines[above] ?? '';
  const last = lines.slice(0, above).findLast((line) => widthBefore(line) <= widthBefore(next));
  return [last, next].every((line) => isItem(line) && !numberOf(line)) ? depthOf(next) : -1;
}

/** Points with numbers in the place of their outermost bullets, or with bullets for numbers, unless these stood further in than others do. */
export function asOthers(points: string, depthOfOthers: number, areNumbers: boolean): string {
  const lines = points.split('\n');
  const depth = Math.min(...lines.filter(isItem).map(depthOf));
  const isOutermost = (line: string) => isItem(line) && depthOf(line) === depth;
  const isSuch = (line: string) => (numberOf(line) !== undefined) === areNumbers;
  if (depth > depthOfOthers || lines.filter(isOutermost).some(isSuch)) return points;
  let number = 0;
  const sign = () => (areNumbers ? `${++number}.` : '•');
  return lines.map((line) => (isOutermost(line) ? line.replace(/[•-]|\d+[.)]/, sign) : line)).join('\n');
}

/**
 * The lines that a change has touched: those from the first to the last, and up to the end of what is there now. Where a line is there
 * several times, such as an empty one, it is the one that was meant.
 */
function changedLines(before: string[], [from, to]: [number, number], after: string[]) {
  const least = Math.min(before.length, after.length);
  const isSame = (index: number) => before.at(index) === after.at(index);
  let [above, below] = [0, 0];
  while (above < Math.min(from, least) && isSame(above)) above++;
  while (below < Math.min(before.length - to - 1, least - above) && isSame(-1 - below)) below++;
  // What has come in above or below a line leaves that as it was.
  while (above + below < least && isSame(-1 - below)) below++;
  while (above + below < least && isSame(above)) above++;
  return { first: above, last: before.length - below - 1, end: after.length - below };
}

/**
 * The lines after a change of some, with the numbers in order of each row that it concerns. What has come into a row goes on
 * with its numbers, and so does a list that touches another now.
 */
export function countedInRows(before: string[], changed: [number, number], after: string[]): string[] {
  const depths = [...new Set(after.map(depthOf))];
  const made = new Map(depths.map((depth) => [depth, countedAt(depth, before, changed, after)]));
  return after.map((line, index) => made.get(depthOf(line))?.[index] ?? line);
}

function countedAt(depth: number, before: string[], meant: [number, number], after: string[]): string[] {
  // Numbers that don't begin with 1 are the writer's own, such as those of verses.
  const rows = rowsOf(before, depth).map((row) => (row?.first === 1 ? row : undefined));
  const below = rows.slice(meant[0]);
  const [around, another] = new Set(rows.slice(0, meant[1] + 1).filter((row) => row && below.includes(row)));
  const { first, last, end } = changedLines(before, meant, after);
  const changed = after.slice(first, end);
  const isOne = around && !another && !hasSeveralLists(changed, depth);
  const rowsNow = rowsOf(after.slice(0, end), depth, first);
  const known = new Map(rowsNow.slice(0, first).map((row, index) => [row, rows[index]]));
  let made = [
    ...rows.slice(0, first),
    ...(isOne ? changed.map(() => around) : rowsNow.slice(first).map((row) => known.get(row) ?? row)),
    ...rows.slice(last + 1),
  ];
  /** Whether a row stood right below another one before, and was none of that. */
  const isApart = (row: Row) => {
    const start = rows.indexOf(row);
    const above = before.slice(0, Math.max(0, start)).findLast((line) => depthOf(line) <= depth);
    return numberAt(above, depth) > 0;
  };
  const join = (below: number, above: number) => {
    const [joined, row] = [below, above].map((index) => numberAt(after[index], depth) && made[index]);
    if (row && joined && !isApart(joined)) made = made.map((one) => (one === joined ? row : one));
  };
  for (const seam of [first, end]) {
    let [above, below] = [seam - 1, seam];
    while (depthOf(after[above]) > depth) above--;
    while (depthOf(after[below]) > depth) below++;
    join(below, above);
  }
  // Items whose own one is gone, or only explains now, go on with those of the one above.
  const hasAround = (lines: string[]) => lines.some((line) => isAround(line, depth));
  if (hasAround(before.slice(first, last + 1)) && !hasAround(changed)) {
    const isNext = (line: string) => isItem(line) && depthOf(line) <= depth;
    const below = after.findIndex((line, index) => index >= end && isNext(line));
    join(
      below,
      after.findLastIndex((line, index) => index < first && isNext(line)),
    );
  }
  const counts = new Map<Row, number>();
  return after.map((line, index) => {
    if (isAround(line, depth)) counts.clear();
    const row = made[index];
    if (!row || !numberAt(line, depth)) return line;
    const number = counts.get(row) ?? row.first;
    counts.set(row, number + 1);
    return line.replace(/\d+/, String(number));
  });
}

/** The highest number of all lists that begin with 1. */
function lastCounted(lines: string[]): number {
  const depths = [...new Set(lines.map(depthOf))];
  const numbers = depths.flatMap((depth) =>
    rowsOf(lines, depth).map((row, index) => (row?.first === 1 ? numberAt(lines[index], depth) : 0)),
  );
  return Math.max(0, ...numbers);
}

/** Whether an empty line parts words from the point above them. */
const areParted = (lines: string[]) =>
  lines.some((line, index) => line.trim() && !isItem(line) && lines[index - 1]?.trim() === '');

/**
 * Points that were moved to others: as a list, they begin with 1, or with the number of the one that they come before. They go on with
 * those above where these do so behind lines that explain them, and no other words stand between. Among numbers of the writer's own they keep
 * theirs, and so does what no list here can have counted, such as a song.
 */
export function countedAnew(moved: string[], above: string[], below: string[] = []): string[] {
  const lines = [...above, ...below];
  const number = numberAt(moved.find((line) => numberAt(line)));
  const isOwn = lines.length > 0 && number > lastCounted(lines) + 1;
  if (isOwn || !countedList(lines, [above.length, above.length - 1])) return moved;
  const [own, rows] = [rowsOf(moved), rowsOf(above)];
  const row = own.find(Boolean);
  const last = rows.findLastIndex(Boolean);
  const list = above.slice(rows.indexOf(rows[last]), last + 1);
  const isExplained =
    list.some((line) => !isItem(line)) && (areParted(list) || !areParted(above.slice(last)));
  const first = numberAt(below[0]) || (isExplained ? numberAt(above[last]) + 1 : 1);
  return moved.map((line, index) =>
    row && own[index] === row ? line.replace(/\d+/, String(numberAt(line) - row.first + first)) : line,
  );
}

/** Whether a numbered list begins anew below another. */
function hasSeveralLists(lines: string[], depth: number): boolean {
  const first = lines.findIndex((line) => numberAt(line, depth) > 0);
  return lines.some(
    (line, index) => index > first && numberAt(line, depth) === 1 && !isItem(lines[index - 1]),
  );
}

/** Verses are sentences, and longer than most points of a list. */
const USUAL_VERSE = 30;

/**
 * A text from elsewhere whose numbers are those of verses: they leave some out, are cited below, or stand before verses that don't
 * count from 1. The space behind them tells that they belong to no list, and nothing counts them anew.
 */
export function withVerseNumbers(text: string): string {
  const lines = text.split('\n');
  const verses = lines.filter((line) => numberAt(line) > 0);
  const [first = 1, ...others] = verses.map((line) => numberAt(line));
  if (others.length === 0) return text;
  const isRow = others.every(
    (number, index) => number === 1 || number === ([first, ...others][index] ?? 0) + 1,
  );
  const areSentences = verses.every((line) => /[.,;:?!]\P{L}*$|— /u.test(line));
  const areVerses = first > 1 && areSentences && verses.join('').length > USUAL_VERSE * verses.length;
  const [cited, another] = readPassages(/\s— ([^—\n]{1,80})$/.exec(text.trimEnd())?.[1] ?? '');
  const areCited = cited?.v === first && cited.v2 === others.at(-1) && !another;
  if (isRow && !areVerses && !areCited) return text;
  return lines
    .map((line) => (numberAt(line) ? line.replace(/(?<=\d[.)])[ \t]+/, '\u00a0') : line))
    .join('\n');
}
