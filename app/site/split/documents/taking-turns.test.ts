/*
 * Plays with a numbered list that several peers of one room have open, on fake timers. Two tests
 * follow a fixed course, in which people touch the same point one after the other. The long one
 * draws deeds from a seed and lets one peer act at a time. After each deed the room settles, and
 * every peer must then have the text that the acting one saw. The deeds so far are collected in a
 * log, which a failed comparison prints along with the seed.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { playBySeed } from '../../../../tools/testing/by-seed';
import { createRoom, type Field } from '../../../../tools/testing/costudy-peers';
import { enter } from '../../notebook/core/text/commands';
import { copyOut } from '../../notebook/core/text/copying';
import { cut, move, putIn } from '../../notebook/core/text/moving';

/** Longer: `SERIES=1000 ./test taking-turns`. */
const SERIES = Number(process.env.SERIES ?? 40);
/**
 * The seed of the first evening. A failure names its evening, so FIRST=17 with SERIES=1 plays
 * number 17 alone.
 */
const FIRST = Number(process.env.FIRST ?? 1);

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * Three points begin with the same word, so a point has to be looked up by its whole text.
 */
const POINTS = ['Mercy sees first', 'Mercy moves closer', 'Mercy pays the price', 'Hope sends out'];
/**
 * Twelve entries, so that the numbers of this list reach two digits, which those of POINTS don't.
 */
const BOOKS = 'Joshua Judges Ruth Samuel Kings Chronicles Ezra Nehemiah Esther Job Psalms Proverbs'.split(
  ' ',
);

/**
 * The lines after the list bear no numbers, so pointsIn finds nothing in them, and a deed can type
 * behind "Prayer" without touching a point.
 */
const orderOf = (points: string[]) =>
  `Order\n${points.map((point, index) => `${index + 1}. ${point}`).join('\n')}\n\nPrayer\nLord, teach us.`;

/** Where the words of each point begin and end. */
const pointsIn = ({ value }: Field) =>
  [...value.matchAll(/^(\d+\. )(.+)$/gm)].map(({ index, 1: sign = '', 2: words = '' }) => {
    // The number stays outside: "10. Job" at index 50 gives from 54 and to 57. A number with no
    // words behind it is no point at all.
    const from = index + sign.length;
    return { from, to: from + words.length };
  });

/** Two who have a list open, and one of them drags a point. */
function openList() {
  const room = createRoom();
  const [ann, ben] = ['Ann', 'Ben'].map((name) => room.addJoined(name).page) as [Page, Page];
  const id = ann.docs.createDoc({ body: orderOf(POINTS) });
  // Ben gets the document through the room, so this comes before he opens it.
  room.settle();
  for (const { docs } of [ann, ben]) docs.openDoc(id);
  return { room, ann: ann.body, ben: ben.body };
}
type Page = ReturnType<ReturnType<typeof createRoom>['addJoined']>['page'];

function select(field: Field, point: string): void {
  const from = field.value.indexOf(point);
  // One more than the words, to take the line break behind them along. The number in front isn't
  // selected.
  field.setSelectionRange(from, from + point.length + 1);
}

function drag(field: Field, point: string, before: string): void {
  select(field, point);
  field.run((written) => move(written, field.value.indexOf(before)));
}

test('a point that somebody else has moved on stands once when its first place is taken back', () => {
  const { room, ann, ben } = openList();
  drag(ann, 'Mercy pays the price', 'Mercy sees first');
  room.settle();
  drag(ben, 'Mercy pays the price', 'Hope sends out');
  room.settle();
  // Ann's undo would put the point back before "Hope sends out", where Ben has meanwhile dragged
  // it himself. A second copy must not appear there.
  ann.press('z');
  room.settle();
  expect([ann.value, ben.value]).toEqual([orderOf(POINTS), orderOf(POINTS)]);
});

test('a point that somebody takes out while it is written in is one again, in its place', () => {
  const { room, ann, ben } = openList();
  ben.type(' for', ben.value.indexOf('\n4. '));
  select(ann, 'Mercy pays the price');
  ann.run(cut);
  // Ben has typed " for" at the end of the point and goes on with " all" after the cut is
  // delivered. Both have to end up in the one point.
  room.deliver();
  for (const letter of ' all') ben.type(letter);
  room.settle();
  expect(ann.value).toMatch(
    /^2\. Mercy moves closer\n3\. Mercy pays the price for all\n4\. Hope sends out$/m,
  );
});

test(`in ${SERIES} evenings, people who take turns at a list have it as one of them would alone`, () => {
  for (let seed = FIRST; seed < FIRST + SERIES; seed++) {
    const random = playBySeed(seed);
    // A whole number from 0 to count - 1. For a count of 0 it is 0, so a draw from an empty list
    // of points gives undefined.
    const below = (count: number) => Math.floor(random() * count);
    vi.clearAllTimers();
    const room = createRoom();
    // An odd seed has three peers and the short list, an even one two peers and the long list.
    const peers = ['Ann', 'Ben', 'Cy'].slice(0, 2 + (seed % 2)).map((name) => room.addJoined(name));
    const id = peers[0]?.page.docs.createDoc({ body: orderOf(seed % 2 ? POINTS : BOOKS) }) ?? '';
    room.settle();
    for (const { page } of peers) page.docs.openDoc(id);
    const done: string[] = [];
    function expectSame(field: Field, deed: string): void {
      const who = peers.findIndex(({ page }) => page.body === field);
      done.push(`${who} ${deed}: ${JSON.stringify(field.value)}`);
      // Read before the room settles: nobody else has acted, so what the others send must not
      // change this text any more.
      const written = field.value;
      room.settle();
      // What has come only just now may go along with what it was written behind.
      vi.advanceTimersByTime(2000);
      // An undo may bring back a letter that somebody else has taken back since. That one goes again.
      const value = deed === 'taken back later' ? field.value : written;
      for (const { page } of peers)
        expect(page.body.value, `evening ${seed}\n${done.join('\n')}`).toBe(value);
      const all = pointsIn(field).map(({ from, to }) => value.slice(from, to));
      // The points differ from the start, and added ones bear their step, so equal words mean a
      // copy. In a, b, a the third is found, since indexOf gives 0 for it.
      const twice = all.filter((point, index) => all.indexOf(point) < index);
      expect(twice, `evening ${seed}\n${done.join('\n')}`).toEqual([]);
    }
    /** Takes back at once what was just done. */
    function undo(field: Field, before: string): void {
      // Goes on in one case of three. The text given as before must be the one right before the
      // last change.
      if (below(3) > 0) return;
      field.press('z');
      expect(field.value, `evening ${seed}\n${done.join('\n')}`).toBe(before);
      expectSame(field, 'taken back');
    }
    for (let step = 0; step < 25; step++) {
      const field = (peers[below(peers.length)] as (typeof peers)[number]).page.body;
      const points = pointsIn(field);
      const point = points[below(points.length)];
      // 0 adds a point, 1 types and undoes, 2 cuts, 3 cuts and puts in elsewhere, 4 only undoes, 5
      // drags. Without any point in the list, each number adds one.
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
        // A single undo has to take back the whole " no", even after the room has settled and two
        // seconds have passed.
        field.press('z');
        expect(field.value, `evening ${seed}\n${done.join('\n')}`).toBe(value);
        expectSame(field, 'undone');
      } else if (deed === 5) {
        field.setSelectionRange(point.from, Math.min(point.to + 1, field.value.length));
        // The target may be the dragged point itself.
        const target = points[below(points.length)] ?? point;
        field.run((written) => move(written, target.from));
        expectSame(field, 'dragged');
      } else if (deed === 4) {
        field.press('z');
        expectSame(field, 'taken back later');
        // The numbers of a list rise, and nothing of it stands in another line.
        for (const list of field.value.match(/(?:^\d+.*\n?)+/gm) ?? []) {
          // The space lost to trimEnd is added again, so that a last line with nothing but "3. "
          // still gives its number.
          const numbers = list
            .trimEnd()
            .split('\n')
            .map((line) => Number(/^(\d+)\. /.exec(`${line} `)?.[1]));
          // Gaps are allowed: 1, 2, 4 rises, while 1, 3, 3 doesn't. A later line without a proper
          // number gives NaN, and fails as well.
          const isRising = numbers.every(
            (number, index) => index === 0 || number > (numbers[index - 1] ?? 0),
          );
          expect(isRising && !/[a-z]\d+\. /.test(list), `evening ${seed}\n${done.join('\n')}`).toBe(true);
        }
      } else {
        field.setSelectionRange(point.from, Math.min(point.to + 1, field.value.length));
        const written = { text: field.value, caret: { anchor: point.from, focus: field.selectionEnd } };
        // Copied before the cut, while the words still stand in the text; putIn needs both parts
        // later.
        const { words, was } = copyOut(written, true);
        field.run(cut);
        expectSame(field, 'cut');
        if (deed === 2) {
          undo(field, written.text);
          continue;
        }
        // The cut has left one point fewer, hence the - 1: of four points three remain, and 0 to 2
        // is drawn. When none remains, the words go to the end of the text.
        const target = pointsIn(field)[below(points.length - 1)];
        const at = target?.from ?? field.value.length;
        field.setSelectionRange(at, at);
        // The text without the cut point: the undo below takes back the putting in, and not the
        // cut.
        const { value } = field;
        field.run((rest) => putIn(rest, words, was));
        expectSame(field, 'put in');
        undo(field, value);
      }
    }
  }
});
