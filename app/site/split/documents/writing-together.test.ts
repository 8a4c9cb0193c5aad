/*
 * Lets two or three peers write in one document at the same time, while their messages arrive late
 * and unevenly. The first peer moves lines about, adds some and undoes; the others type numbered
 * words marked with their own letter, and now and then write the last ones anew. Each writer's
 * record tells which words must be found, what is still to be typed, and which line is held after
 * a cut. Only when all of that has been written out does the room settle, and the texts are
 * compared.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { playBySeed } from '../../../../tools/testing/by-seed';
import { createRoom, type Field } from '../../../../tools/testing/costudy-peers';
import type { Written } from '../../lib/writing/written';
import { enter } from '../../notebook/core/text/commands';
import { recounted, typed } from '../../notebook/core/text/lines';

/** Longer: `SERIES=1000 FIRST=31 ./test split/documents/writing-together`. */
const SERIES = Number(process.env.SERIES ?? 30);
const FIRST = Number(process.env.FIRST ?? 1);
const STEPS = 150;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/** A writer, whose words have a letter of their own: "b0b b1b b2b." */
interface Writer {
  letter: string;
  field: Field;
  hear(): void;
  words: string[];
  /** What is still to be typed of the last one. */
  coming: string;
  /** The line that they have cut. */
  taken: string;
}

const lineAt = ({ value }: Field, line: number) => {
  const lines = value.split('\n');
  const from = lines.slice(0, line).join('\n').length + (line > 0 ? 1 : 0);
  return { from, to: from + (lines[line] ?? '').length, isLast: line === lines.length - 1 };
};

/** Types so many letters, as they come in one go from a quick writer. */
function typeNext(writer: Writer, count: number): void {
  const { letter, field, words } = writer;
  if (!writer.coming) {
    // The word is listed before its letters are typed, so the rest of it has to be typed before
    // the texts are compared. The sixth word of b is "b5b" and comes as " b5b.", with the full
    // stop that every sixth gets.
    words.push(`${letter}${words.length}${letter}`);
    const isEnd = words.length % 6 === 0;
    writer.coming = ` ${words.at(-1)}${isEnd ? '.' : ''}`;
  }
  field.type(writer.coming.slice(0, count));
  writer.coming = writer.coming.slice(count);
}

/** Takes out the last words, to write them anew. */
function rewrite({ field, words, coming }: Writer, count: number): string {
  // Builds the words just as typeNext has typed them. With seven words of b and a count of 3 this
  // is " b4b b5b. b6b".
  const last = words
    .slice(-count)
    .map((word, at) => ` ${word}${(words.length - count + at + 1) % 6 === 0 ? '.' : ''}`);
  const [text, end] = [last.join(''), field.selectionStart];
  // Nothing is taken out while a word is half typed, or when something else stands before the
  // caret. What was coming is then given back unchanged.
  if (coming || count > words.length || field.value.slice(end - text.length, end) !== text) return coming;
  field.setSelectionRange(end - text.length, end);
  field.type('');
  // The words stay listed, and the caller makes this text the coming one, so typeNext types it
  // again before it begins a new word.
  return text;
}

/** What is typed there, in a list with all numbers in order. */
const putIn = (text: string) => (written: Written) => recounted(written, typed(written, text));

/** A line that goes to another place at once. */
function dragged(below: (count: number) => number, { value }: Field) {
  const lines = value.split('\n');
  const [line = ''] = lines.splice(below(lines.length), 1);
  // The place is drawn among the lines that remain, and may be behind the last. It can also be
  // where the line came from.
  const before = lines.slice(0, below(lines.length + 1));
  const text = [...before, line, ...lines.slice(before.length)].join('\n');
  // The moved line ends up selected: "Three." brought to the top has its anchor at 0 and its focus
  // at 6.
  const end = [...before, line].join('\n').length;
  return (written: Written) => recounted(written, { text, caret: { anchor: end - line.length, focus: end } });
}

test.each([
  ['one text', 'One.\nTwo.\nThree.\nFour.', false],
  ['a numbered list', '1. One.\n2. Two.\n3. Three.\n4. Four.', false],
  ['one text over a line that breaks', 'One.\nTwo.\nThree.\nFour.', true],
])(
  `in ${SERIES} evenings, people type, move lines and undo in %s, and every sentence stays its writer's`,
  (_, begun, breaks) => {
    for (let seed = FIRST; seed < FIRST + SERIES; seed++) {
      const random = playBySeed(seed);
      const below = (count: number) => Math.floor(random() * count);
      vi.clearAllTimers();
      const room = createRoom();
      const peers = ['Ann', 'Ben', 'Cy'].slice(0, 2 + (seed % 2)).map((name) => room.addJoined(name));
      const id = peers[0]?.page.docs.createDoc({ body: begun }) ?? '';
      room.settle();
      const writers = peers.map(({ page, line }, index): Writer => {
        page.docs.openDoc(id);
        // Each begins at the end of a line of their own: Ann in the first, Ben in the second, Cy
        // in the third.
        const { to } = lineAt(page.body, index);
        page.body.setSelectionRange(to, to);
        return {
          letter: 'abc'[index] ?? '',
          field: page.body,
          hear: line.hear,
          coming: '',
          words: [],
          taken: '',
        };
      });
      const [mover, ...others] = writers as [Writer, ...Writer[]];
      for (let step = 0; step < STEPS; step++) {
        // Ben is cut off from step 21 to 49 of every fifty. With 150 steps the last one joins him
        // again, so no evening ends during an outage.
        if (breaks && step % 50 === 21) peers[1]?.loseChannel();
        if (breaks && step % 50 === 49) peers[1]?.join();
        // The seed sets the pace: seed 4 types single letters, seed 7 up to ten in one go.
        for (const writer of others)
          for (let count = below(3); count > 0; count--) typeNext(writer, 1 + below(1 + (seed % 4) * 3));
        const { field } = mover;
        // Nobody cuts a line again before all have heard of the last time.
        if (step % 10 === 0) {
          room.deliver();
          for (const writer of others)
            if (!breaks && !mover.taken && below(3) === 0) writer.coming = rewrite(writer, 1 + below(8));
          // The mover must hear which words were taken out before the next cut. The held line is a
          // plain copy, and would bring them back beside those written anew.
          room.deliver();
        }
        // The mover acts at most once in ten steps. 4 and 9 match no branch below, so nothing is
        // moved then.
        const deed = step % 10 === 3 ? below(5) : 9;
        if (deed === 0 && !mover.taken) {
          const { from, to, isLast } = lineAt(field, below(field.value.split('\n').length));
          // Without its line break, the cut leaves an empty line behind. The last line has no
          // break to take.
          field.setSelectionRange(from, isLast || below(3) === 0 ? to : to + 1);
          mover.taken = field.value.slice(from, to);
          field.run(putIn(''));
          if (mover.taken && below(4) === 0) {
            field.press('z');
            // The undo has brought the line back, so it must not be put in a second time.
            mover.taken = '';
          }
        } else if (deed === 1 && mover.taken) {
          const { to } = lineAt(field, below(field.value.split('\n').length));
          field.setSelectionRange(to, to);
          field.run(putIn(`\n${mover.taken}`));
          mover.taken = '';
        } else if (deed === 2) {
          const { to } = lineAt(field, below(field.value.split('\n').length));
          field.setSelectionRange(to, to);
          field.run(enter, '\n');
          if (below(3) === 0) field.press('z');
          else field.type('More.');
        } else if (deed === 3 && !mover.taken) {
          field.run(dragged(below, field));
        }
        // Each hears from none to four times a step, so the peers fall behind one another by
        // different amounts.
        for (const { hear } of writers) for (let count = below(5); count > 0; count--) hear();
        vi.advanceTimersByTime(50);
      }
      // A line still held contains words that the comparison below would miss.
      if (mover.taken) mover.field.type(`\n${mover.taken}`, mover.field.value.length);
      for (const writer of others) while (writer.coming) typeNext(writer, 1);
      room.settle();
      const text = mover.field.value;
      const where = `evening ${seed}: ${text}`;
      for (const { field, words, letter } of others) {
        expect(field.value, where).toBe(text);
        const own = text.match(/\w+/g)?.filter((word) => word.includes(letter) && /\d/.test(word)) ?? [];
        // What was moved twice during an outage may leave the beginning of a sentence behind, but never tears one.
        const whole = own.filter((word) => word.lastIndexOf(letter) > 0);
        // Sorted, since moved lines change the order of the words. Without an outage a word found
        // twice fails too; with one, repeats are dropped first.
        expect((breaks ? [...new Set(whole)] : own).sort(), where).toEqual(words.sort());
        // The caret must still stand behind the writer's own last word or its full stop, wherever
        // the line has gone.
        expect(text[field.selectionStart - 1], where).toMatch(new RegExp(`[${letter}.]`));
      }
      // Words of b and c may not run into each other, as in "b1c". Nor may a line begin with a
      // full stop or consist of a bare number.
      expect(text, where).not.toMatch(/b\d*c|c\d*b|^\.|^\d+$/m);
    }
  },
);
