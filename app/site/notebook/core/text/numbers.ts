import { readPassages } from '../../../lib/bible/references';
import { depthOf, isItem, numberOf } from './signs';

// The numbers of a note's items.

/** The items with their numbers in order, from that of the first. Further in each list begins with 1. */
export function counted(lines: string[]): string[] {
  let numbers: number[] = [];
  return lines.map((line) => {
    const depth = depthOf(line);
    const number = numberOf(line);
    numbers = isItem(line) ? numbers.slice(0, depth + 1) : [];
    if (!number) {
      delete numbers[depth];
      return line;
    }
    const last = numbers[depth];
    numbers[depth] = last === undefined ? (depth > 0 ? 1 : Number(number)) : last + 1;
    return line.replace(/\d+/, String(numbers[depth]));
  });
}

/** Numbers that go on, also behind other lines, such as those that explain a point. */
interface Row {
  first: number;
}

/** Only the outermost go on behind other lines. */
const outerNumber = (line = '') => (depthOf(line) === 0 ? Number(numberOf(line) ?? 0) : 0);

/**
 * The row of each numbered line. A list that could go on with two of them is one of its own: below a point that a numbered list
 * explains, nobody knows which is meant.
 */
function rowsOf(lines: string[]): (Row | undefined)[] {
  let row: Row | undefined;
  let [next, nextBefore] = [0, 0];
  return lines.map((line, index) => {
    const number = outerNumber(line);
    if (!number) return undefined;
    const isDoubtful = number === nextBefore && !isItem(lines[index - 1]);
    if (!row || number !== next || isDoubtful) [row, nextBefore] = [{ first: number }, next];
    next = number + 1;
    return row;
  });
}

/**
 * The lines after a change of some, with the numbers in order of each row that it concerns. What has come into a row goes on
 * with its numbers, and so does a list that touches another now.
 */
export function countedInRows(before: string[], [from, to]: [number, number], after: string[]): string[] {
  const rows = rowsOf(before);
  const below = rows.slice(from);
  const [around, another] = new Set(rows.slice(0, to + 1).filter((row) => row && below.includes(row)));
  // What has come in above or below a line leaves that as it was.
  let [first, last, end] = [from, to, after.length - (before.length - to - 1)];
  if (after[end - 1] === before[last]) [last, end] = [last - 1, end - 1];
  else if (after[first] === before[first]) first++;
  const changed = after.slice(first, end);
  const isOne = around && !another && !hasSeveralLists(changed);
  let made = [
    ...rows.slice(0, first),
    ...(isOne ? changed.map(() => around) : rowsOf(changed)),
    ...rows.slice(last + 1),
  ];
  for (const seam of [first, end]) {
    let above = seam - 1;
    while (depthOf(after[above]) > 0) above--;
    const [row, joined] = [outerNumber(after[above]) ? made[above] : undefined, made[seam]];
    if (row && joined) made = made.map((one) => (one === joined ? row : one));
  }
  const counts = new Map<Row, number>();
  return after.map((line, index) => {
    const row = made[index];
    if (!row || !outerNumber(line)) return line;
    const number = counts.get(row) ?? row.first;
    counts.set(row, number + 1);
    return line.replace(/\d+/, String(number));
  });
}

/** Whether a numbered list begins anew below another. */
function hasSeveralLists(lines: string[]): boolean {
  const first = lines.findIndex((line) => outerNumber(line) > 0);
  return lines.some((line, index) => index > first && outerNumber(line) === 1 && !isItem(lines[index - 1]));
}

/** Verses are sentences, and longer than most points of a list. */
const USUAL_VERSE = 60;

/**
 * A text from elsewhere whose numbers are those of verses: they leave some out, are cited below, or stand before verses that don't
 * count from 1. The space behind them tells that they belong to no list, and nothing counts them anew.
 */
export function withVerseNumbers(text: string): string {
  const lines = text.split('\n');
  const verses = lines.filter((line) => outerNumber(line) > 0);
  const [first = 1, ...others] = verses.map(outerNumber);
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
    .map((line) => (outerNumber(line) ? line.replace(/(?<=\d[.)])[ \t]+/, '\u00a0') : line))
    .join('\n');
}
