import type { Text as SharedText } from 'yjs';
import { strayNumbers } from '../../lib/live/begun-lines';
import { lettersIn, placesOf } from '../../lib/live/letters';
import { areCounted, counted, countedList } from '../../notebook/core/text/numbers';
import { depthOf, isItem, numberOf } from '../../notebook/core/text/signs';
import type { CrdtLibrary } from './library';

/** A line with the number of an item. */
interface Item {
  at: number;
  digits: string;
  /** The line with what one of those has written who have numbered it. */
  line: string;
  isOwn: boolean;
  /** Whether several have numbered it at once. */
  hasSeveral: boolean;
}

/**
 * Puts the numbers of a list in order again that several have counted anew at once: such a one may have got two, or the same as the next. Each is
 * mended by the page that has written its first digit, and by no other: `isOwn` tells whether that was this one.
 */
export function mendNumbers(text: SharedText, origin: unknown, isOwn: (writer?: number) => boolean): void {
  const writers = writersOf(text);
  const lists: Item[][] = [];
  let isAmongOthers = true;
  let start = 0;
  for (const line of text.toString().split('\n')) {
    const [before = '', indent = '', digits = ''] = /^([ \t]*)(\d*)/.exec(line) ?? [];
    const at = start + indent.length;
    start += line.length + 1;
    const numbers = numbersOf([...digits], writers.slice(at, at + digits.length));
    const versions = numbers.map((number) => indent + number + line.slice(before.length));
    const list = lists.at(-1) ?? [];
    const next = versions.find((one) => goesOn(list, one));
    const own = next ?? versions[0] ?? line;
    if (isItem(own)) {
      const item = { at, digits, line: own, isOwn: isOwn(writers[at]), hasSeveral: numbers.length > 1 };
      if (isAmongOthers && !next) lists.push([item]);
      else list.push(item);
    }
    isAmongOthers = !isItem(own);
  }
  const edits = lists.flatMap((list) => {
    const lines = list.map(({ line }) => line);
    // What looks like the beginning of another one may be what is left of a 12.
    const isCounted = countedList(lines, [0, lines.length - 1]) && areCounted(lines, true);
    if (!isCounted && !list.some(({ hasSeveral }) => hasSeveral)) return [];
    const numbers = counted(lines, true).map((line) => numberOf(line) ?? '');
    return list.flatMap(({ isOwn, at, digits }, index) => {
      const number = numbers[index] ?? '';
      return isOwn && index > 0 && number !== digits ? { at, removed: digits.length, number } : [];
    });
  });
  if (edits.length === 0) return;
  text.doc?.transact(() => {
    for (const { at, removed, number } of edits.reverse()) {
      text.insert(at, number);
      text.delete(at + number.length, removed);
    }
  }, origin);
}

/** Takes out numbers whose points are gone, each with its line where it stands alone. */
export function removeStrayNumbers(
  Y: CrdtLibrary['Y'],
  text: SharedText,
  origin: unknown,
  isOwn: (writer?: number) => boolean = () => true,
): void {
  const letters = strayNumbers(Y, text).filter(({ id }) => isOwn(id.client));
  if (letters.length === 0) return;
  text.doc?.transact(() => {
    for (const { at, length } of placesOf(text, letters.map(lettersIn))) {
      const all = text.toString();
      const isLine = all[at - 1] === '\n' && (all[at + length] ?? '\n') === '\n';
      text.delete(at - Number(isLine), length + Number(isLine));
    }
  }, origin);
}

/** So many letters tell a place in a text apart from others. */
const MANY_LETTERS = 8;

/** A text in which an undo has left no point behind the words of another, and no number without its point. */
export const withPointsApart = (before: string, after: string) =>
  after
    .replace(/(?<=[^\s\d])(?:\d+[.)]|•)[ \t]/g, (sign, at) => {
      const beside = after.slice(Math.max(at - MANY_LETTERS, 0), at + sign.length);
      return before.includes(beside) ? sign : `\n${sign}`;
    })
    .replace(/\n[ \t]*\d+(?=\n|$)/g, (number) => (`${before}\n`.includes(`${number}\n`) ? number : ''));

/** The numbers that several have given one item, each with digits of their own. */
function numbersOf(digits: string[], writers: number[]): string[] {
  const numbers: string[] = [];
  for (const [index, digit] of digits.entries()) {
    const isSame = index > 0 && writers[index] === writers[index - 1];
    numbers.push((isSame ? (numbers.pop() ?? '') : '') + digit);
  }
  return numbers;
}

/** Whether an item has the number behind the last one of a list, be it behind other lines, or the same: somebody else may have added that. */
function goesOn(list: Item[], line: string): boolean {
  const last = list.findLast((item) => depthOf(item.line) === depthOf(line));
  const [before, number] = [Number(numberOf(last?.line)), Number(numberOf(line))];
  return number > 1 && (number === before || number === before + 1);
}

/** Who has written each letter of a text. */
function writersOf(text: SharedText): number[] {
  const writers: number[] = [];
  for (let item = text._start; item; item = item.right) {
    if (item.deleted || !item.countable) continue;
    for (let left = item.length; left > 0; left--) writers.push(item.id.client);
  }
  return writers;
}
