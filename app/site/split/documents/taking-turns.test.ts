import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { playBySeed } from '../../../../tools/testing/by-seed';
import { createRoom, type Field } from '../../../../tools/testing/costudy-peers';
import { enter } from '../../notebook/core/text/commands';
import { copyOut, cut, move, putIn } from '../../notebook/core/text/moving';

/** Longer: `SERIES=1000 ./test taking-turns`. */
const SERIES = Number(process.env.SERIES ?? 40);
const FIRST = Number(process.env.FIRST ?? 1);

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const POINTS = ['Mercy sees first', 'Mercy moves closer', 'Mercy pays the price', 'Hope sends out'];
const BOOKS = 'Joshua Judges Ruth Samuel Kings Chronicles Ezra Nehemiah Esther Job Psalms Proverbs'.split(
  ' ',
);

const orderOf = (points: string[]) =>
  `Order\n${points.map((point, index) => `${index + 1}. ${point}`).join('\n')}\n\nPrayer\nLord, teach us.`;

/** Where the words of each point begin and end. */
const pointsIn = ({ value }: Field) =>
  [...value.matchAll(/^(\d+\. )(.+)$/gm)].map(({ index, 1: sign = '', 2: words = '' }) => {
    const from = index + sign.length;
    return { from, to: from + words.length };
  });

test(`in ${SERIES} evenings, people who take turns at a list have it as one of them would alone`, () => {
  for (let seed = FIRST; seed < FIRST + SERIES; seed++) {
    const random = playBySeed(seed);
    const below = (count: number) => Math.floor(random() * count);
    vi.clearAllTimers();
    const room = createRoom();
    const peers = ['Ann', 'Ben', 'Cy'].slice(0, 2 + (seed % 2)).map((name) => room.addJoined(name));
    const id = peers[0]?.page.docs.createDoc({ body: orderOf(seed % 2 ? POINTS : BOOKS) }) ?? '';
    room.settle();
    for (const { page } of peers) page.docs.openDoc(id);
    const done: string[] = [];
    function expectSame(field: Field, deed: string): void {
      done.push(`${deed}: ${JSON.stringify(field.value)}`);
      const { value } = field;
      room.settle();
      // What has come only just now may go along with what it was written behind.
      vi.advanceTimersByTime(2000);
      for (const { page } of peers)
        expect(page.body.value, `evening ${seed}\n${done.join('\n')}`).toBe(value);
    }
    /** Takes back at once what was just done. */
    function undo(field: Field, before: string): void {
      if (below(3) > 0) return;
      field.press('z');
      expect(field.value, `evening ${seed}\n${done.join('\n')}`).toBe(before);
      expectSame(field, 'taken back');
    }
    for (let step = 0; step < 25; step++) {
      const field = (peers[below(peers.length)] as (typeof peers)[number]).page.body;
      const points = pointsIn(field);
      const point = points[below(points.length)];
      const deed = below(6);
      if (!point || deed === 0) {
        const at = point?.to ?? field.value.length;
        field.setSelectionRange(at, at);
        field.run(enter, '\n');
        for (const letter of `Point ${step} stays`) field.type(letter);
        expectSame(field, 'added');
      } else if (deed === 1) {
        const { value } = field;
        const at = value.indexOf('Prayer') + 'Prayer'.length;
        field.type(` no`, at);
        expectSame(field, 'typed');
        field.press('z');
        expect(field.value, `evening ${seed}\n${done.join('\n')}`).toBe(value);
        expectSame(field, 'undone');
      } else if (deed === 5) {
        field.setSelectionRange(point.from, Math.min(point.to + 1, field.value.length));
        const target = points[below(points.length)] ?? point;
        field.run((written) => move(written, target.from));
        expectSame(field, 'dragged');
      } else if (deed === 4) {
        field.press('z');
        expectSame(field, 'taken back later');
        // The numbers of a list rise, and nothing of it stands in another line.
        for (const list of field.value.match(/(?:^\d+.*\n?)+/gm) ?? []) {
          const numbers = list
            .trimEnd()
            .split('\n')
            .map((line) => Number(/^(\d+)\. /.exec(`${line} `)?.[1]));
          const isRising = numbers.every(
            (number, index) => index === 0 || number > (numbers[index - 1] ?? 0),
          );
          expect(isRising && !/[a-z]\d+\. /.test(list), `evening ${seed}\n${done.join('\n')}`).toBe(true);
        }
      } else {
        field.setSelectionRange(point.from, Math.min(point.to + 1, field.value.length));
        const written = { text: field.value, caret: { anchor: point.from, focus: field.selectionEnd } };
        const { words, was } = copyOut(written, true);
        field.run(cut);
        expectSame(field, 'cut');
        if (deed === 2) {
          undo(field, written.text);
          continue;
        }
        const target = pointsIn(field)[below(points.length - 1)];
        const at = target?.from ?? field.value.length;
        field.setSelectionRange(at, at);
        const { value } = field;
        field.run((rest) => putIn(rest, words, was));
        expectSame(field, 'put in');
        undo(field, value);
      }
    }
  }
});
