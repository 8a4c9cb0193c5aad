/*
 * Checks how marks, names and pins are laid out, using plain numbers and no map. Each case gives
 * arrange a few marks in pixels and compares the results, which come back in the order of the
 * input: the shift of a mark, whether it is covered, and where its name goes. The sizes are fixed,
 * so the expected shifts can be worked out by hand.
 */
import { expect, test } from 'vitest';
import { arrange, leanPins, type MarkToPlace, type Scene } from './arrange';

/**
 * Positions are the middles of boxes, so this frame reaches from -200 to 200 both ways.
 */
const frame = { x: 0, y: 0, width: 400, height: 400 };
/**
 * A label is 60 by 14 whatever its text. Beside a badge its middle is 12 + 30 + 2 = 44 pixels
 * away: half the badge, half the label and a gap.
 */
const badge = (x: number, number = 1, text?: string): MarkToPlace => ({
  x,
  y: 0,
  size: 24,
  number,
  label: text ? { text, width: 60, height: 14 } : undefined,
});
const marksOf = (marks: MarkToPlace[], more: Partial<Scene> = {}) =>
  arrange({ marks, names: [], frame, isClose: false, ...more }).marks;

test('stops on one spot stand side by side, and are named once', () => {
  // The second badge moves 22, overlapping the first by 2. It then fills the room on the right, so
  // the shared name goes to the left.
  const [first, second] = marksOf([badge(0, 1, 'Antioch'), badge(0, 10, 'Antioch')]);
  expect(first).toMatchObject({ shift: [0, 0], isCovered: false, labelShift: [-44, 0] });
  expect(second).toMatchObject({ shift: [22, 0], isCovered: false });
  expect(second?.labelShift).toBeUndefined();
});

test('a near neighbour keeps its ground and shrinks, until the map is close', () => {
  // Eight pixels apart, the two badges overlap by 16. The lower number stays on top although it
  // comes second in the list.
  const neighbours = [badge(0, 2), badge(8, 1)];
  expect(marksOf(neighbours)).toMatchObject([{ shift: [0, 0], isCovered: true }, { isCovered: false }]);
  expect(marksOf(neighbours, { isClose: true })).toMatchObject([{ isCovered: false }, { shift: [0, 0] }]);
});

test('the place with most stops is never the one that is covered', () => {
  // Two stops share the spot at 0, which outweighs the lower number of the single stop beside
  // them.
  expect(marksOf([badge(-8, 1), badge(0, 3), badge(0, 6)]).map(({ isCovered }) => isCovered)).toEqual([
    true,
    false,
    false,
  ]);
});

test('a mark knows what covers it, and that one how many it covers', () => {
  // The value of under is an index into the input. The marks at 8 and 4 both lie under index 1,
  // which therefore counts 2.
  const marks = marksOf([badge(8, 1), badge(0, 2), badge(0, 3), badge(4, 4), badge(90, 5)]);
  expect(marks.map(({ under }) => under)).toEqual([1, undefined, undefined, 1, undefined]);
  expect(marks.map(({ covers }) => covers?.count)).toEqual([undefined, 2, undefined, undefined, undefined]);
});

test('a label stands to the right, unless the map ends there, and is never cut off', () => {
  const labels = (...marks: MarkToPlace[]) => marksOf(marks).map(({ labelShift }) => labelShift);
  // To the right of 170 the label would end at 170 + 44 + 30 = 244, beyond the edge at 200, so it
  // goes left.
  expect(labels(badge(0, 1, 'Susa'), badge(170, 2, 'Persepolis'))).toEqual([
    [44, 0],
    [-44, 0],
  ]);
  // With a neighbour on its left there is room below, as far in as the label fits.
  expect(labels(badge(176, 1, 'Persepolis'), badge(115, 2))).toEqual([[-11, 19], undefined]);
  // At 420 the label is wider than the whole frame, and no position can hold it.
  const wide = { ...badge(0), label: { text: 'Persepolis', width: 420, height: 14 } };
  expect(labels(wide)).toEqual([undefined]);
});

test("an area's name gives way to a mark, and goes where there is no room", () => {
  const name = { x: 0, y: 0, width: 60, height: 14 };
  const { names } = arrange({
    marks: [{ x: 0, y: 0, size: 13 }],
    names: Array(6).fill(name),
    frame,
    isClose: false,
  });
  // Moved up by 16, the name ends 9 pixels above the middle of the mark, which itself reaches 6.5.
  // Its five twins compete for the remaining room.
  expect(names[0]).toEqual([0, -16]);
  expect(names.at(-1)).toBeUndefined();
});

test.each([8, 15])(
  'a stop %i pixels from the badge over it has no name that would be taken for that one',
  (x) => {
    const [antioch, seleucia] = marksOf([badge(0, 1, 'Antioch'), badge(x, 2, 'Seleucia')]);
    expect(antioch).toMatchObject({ labelShift: expect.anything(), isUntold: false });
    expect(seleucia).toMatchObject({ isCovered: true, isUntold: true });
    expect(seleucia?.labelShift).toBeUndefined();
  },
);

test("no name stands nearer to another place's mark than to its own", () => {
  // On the right the name would end at 74, next to the middle of the neighbour at 75.
  const [first, second] = marksOf([badge(0, 1, 'Jezreel'), badge(75, 2)]);
  expect([first?.labelShift, second?.isCovered]).toEqual([[-44, 0], false]);
});

test('a name without room beside its mark stands farther off, and a clear line leads there', () => {
  // Two rows of five, with the badges at either side, close the ring around the middle one. The
  // filter below takes out the badge straight beneath it, and the name goes through that gap.
  const rows = [-26, 26].flatMap((y) => [-52, -26, 0, 26, 52].map((x) => ({ ...badge(x), y })));
  const nameAmid = (neighbours: MarkToPlace[]) =>
    marksOf([badge(0, 1, 'Ephesus'), badge(-26), badge(26), ...neighbours])[0];
  expect(nameAmid(rows)).toMatchObject({ isUntold: true });
  expect(nameAmid(rows.filter(({ x, y }) => x !== 0 || y < 0))).toMatchObject({
    isUntold: false,
    labelShift: [0, 50],
    lead: { from: [0, 11], to: [0, 43] },
  });
});

test('a capital stands over what lies in it and about it, until the map is close', () => {
  // The capital is a small mark without a number, and still prevails over both numbered badges.
  const town: MarkToPlace = {
    x: 1,
    y: 0,
    size: 13,
    label: { text: 'Jerusalem', width: 60, height: 14, isCapital: true },
  };
  const gate = badge(0, 1);
  gate.label = { text: 'Sheep Gate', width: 60, height: 14, isLocal: true };
  const marks = [gate, badge(1, 2, 'Gibeon'), town];
  const [covered, named] = [
    { isCovered: true, isUntold: true },
    { isCovered: false, isUntold: false },
  ];
  expect(marksOf(marks)).toMatchObject([covered, covered, named]);
  expect(marksOf(marks, { isClose: true }).some(({ isCovered }) => isCovered)).toBe(false);
});

test('a star hangs on the mark of its own place alone', () => {
  // A spare mark has no number. On its own place's badge it is worn at the corner, without a name,
  // since the badge already bears it. Standing alone, it is named like any other mark.
  const star = { ...badge(0, undefined, 'Samaria'), isSpare: true };
  const [worn, samaria, tirzah] = marksOf([star, badge(0, 1, 'Samaria'), badge(24, 2, 'Tirzah')]);
  expect(worn).toMatchObject({ isWorn: true, isCovered: false, shift: [-10, -10] });
  expect(worn?.labelShift).toBeUndefined();
  expect([samaria?.shift, samaria?.labelShift, tirzah?.labelShift]).toEqual([
    [0, 0],
    [-44, 0],
    [44, 0],
  ]);
  expect(marksOf([star])[0]).toMatchObject({ shift: [0, 0], labelShift: [44, 0] });
  // A place that has no room shows its star as soon as it has.
  expect(marksOf([star, badge(0, 3, 'Samaria'), badge(8, 1), badge(8, 2)])[0]).toMatchObject({
    isCovered: true,
  });
});

test('what was asked for stands over others and beside a capital, and is named', () => {
  // At 8 pixels the two overlap, so normally the smaller one is covered. Being asked for reverses
  // this, except that a capital is not covered in return.
  const [jerusalem, bethany] = [badge(0, 1, 'Jerusalem'), { ...badge(8, undefined, 'Bethany'), size: 13 }];
  const capital = { ...jerusalem, label: { text: 'Jerusalem', width: 60, height: 14, isCapital: true } };
  const asked = { ...bethany, isAsked: true };
  expect(marksOf([jerusalem, bethany])[1]).toMatchObject({ isCovered: true });
  expect(marksOf([jerusalem, asked])).toMatchObject([
    { isCovered: true },
    { shift: [0, 0], isUntold: false },
  ]);
  const seen = { isCovered: false, isUntold: false };
  expect(marksOf([capital, asked])).toMatchObject([{ ...seen, shift: [0, 0] }, seen]);
});

test('a star close by another place is small before it is covered', () => {
  const star = { ...badge(0, undefined, 'Carmel'), isSpare: true };
  // The marks are 12 apart and reach 12 and 6.5, so they overlap. The star shrinks where it stands
  // and does not move to a corner, as the dot is another place.
  const dot = { ...badge(12, undefined, 'Jonah'), size: 13 };
  expect(marksOf([star, dot])).toMatchObject([
    { isWorn: true, isCovered: false, shift: [0, 0] },
    { isCovered: false },
  ]);
});

test('no name stands under a button of the map', () => {
  // The button covers 40 to 80, and a name on the right would reach from 14 to 74.
  const above = [{ x: 60, y: 0, width: 40, height: 40 }];
  expect(marksOf([badge(0, 1, 'Jericho')], { above })[0]?.labelShift).toEqual([-44, 0]);
});

test('a pin leans away from what stands beside its spot, and from the pin before', () => {
  const box = (x: number, y: number) => ({ x, y, width: 24, height: 24 });
  const pin = { x: 100, y: 100 };
  // A box on the pin's own spot does not push it aside. The box at 120, 85 lies to the upper right
  // and does, and the second pin then avoids the first as well.
  expect(leanPins([pin], [box(100, 100)])).toEqual(['ne']);
  expect(leanPins([pin, pin], [box(100, 100), box(120, 85)])).toEqual(['nw', 'se']);
});
