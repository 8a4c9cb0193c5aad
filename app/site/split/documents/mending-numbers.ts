import type { Text as SharedText } from 'yjs';
import { areCounted, counted } from '../../notebook/core/text/numbers';
import { isItem, numberOf } from '../../notebook/core/text/signs';

/** A line with the number of an item. */
interface Item {
  at: number;
  digits: string;
  /** The line with what the first of those has written who have numbered it. */
  line: string;
  isOwn: boolean;
}

/**
 * Puts the numbers of a list in order again that several have counted anew at once: such a one may have got two, or the same as the next. Each is
 * mended by the page that has written its first digit, and by no other.
 */
export function mendNumbers(text: SharedText, origin: unknown): void {
  const writers = writersOf(text);
  const lists: Item[][] = [[]];
  let start = 0;
  for (const line of text.toString().split('\n')) {
    const [before = '', indent = '', digits = ''] = /^([ \t]*)(\d*)/.exec(line) ?? [];
    const at = start + indent.length;
    start += line.length + 1;
    const writer = digits && writers[at];
    const length = [...digits].findIndex((_, index) => writers[at + index] !== writer);
    const own = indent + digits.slice(0, length < 0 ? undefined : length) + line.slice(before.length);
    if (isItem(own)) lists.at(-1)?.push({ at, digits, line: own, isOwn: writer === text.doc?.clientID });
    else lists.push([]);
  }
  const edits = lists.flatMap((list) => {
    const lines = list.map(({ line }) => line);
    if (!areCounted(lines)) return [];
    const numbers = counted(lines).map((line) => numberOf(line) ?? '');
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

/** Who has written each letter of a text. */
function writersOf(text: SharedText): number[] {
  const writers: number[] = [];
  for (let item = text._start; item; item = item.right) {
    if (item.deleted || !item.countable) continue;
    for (let left = item.length; left > 0; left--) writers.push(item.id.client);
  }
  return writers;
}
