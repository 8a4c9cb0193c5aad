import { expect, test } from 'vitest';
import { arrange, type MarkToPlace, type Scene } from './arrange';

const frame = { x: 0, y: 0, width: 400, height: 400 };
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
  const [first, second] = marksOf([badge(0, 1, 'Antioch'), badge(0, 10, 'Antioch')]);
  expect(first).toMatchObject({ shift: [0, 0], isCovered: false, labelShift: [-44, 0] });
  expect(second).toMatchObject({ shift: [22, 0], isCovered: false });
  expect(second?.labelShift).toBeUndefined();
});

test('a near neighbour keeps its ground and shrinks, until the map is close', () => {
  const neighbours = [badge(0, 2), badge(8, 1)];
  expect(marksOf(neighbours)).toMatchObject([{ shift: [0, 0], isCovered: true }, { isCovered: false }]);
  expect(marksOf(neighbours, { isClose: true })).toMatchObject([{ isCovered: false }, { shift: [0, 0] }]);
});

test('the place with most stops is never the one that is covered', () => {
  expect(marksOf([badge(-8, 1), badge(0, 3), badge(0, 6)]).map(({ isCovered }) => isCovered)).toEqual([
    true,
    false,
    false,
  ]);
});

test('a mark knows what covers it, and that one how many it covers', () => {
  const marks = marksOf([badge(8, 1), badge(0, 2), badge(0, 3), badge(4, 4), badge(90, 5)]);
  expect(marks.map(({ under }) => under)).toEqual([1, undefined, undefined, 1, undefined]);
  expect(marks.map(({ covers }) => covers?.count)).toEqual([undefined, 2, undefined, undefined, undefined]);
});

test('a label stands to the right, unless the map ends there, and is never cut off', () => {
  const labels = (...marks: MarkToPlace[]) => marksOf(marks).map(({ labelShift }) => labelShift);
  expect(labels(badge(0, 1, 'Susa'), badge(170, 2, 'Persepolis'))).toEqual([
    [44, 0],
    [-44, 0],
  ]);
  // With a neighbour on its left there is room below, as far in as the label fits.
  expect(labels(badge(176, 1, 'Persepolis'), badge(145, 2))).toEqual([[-11, 19], undefined]);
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
  expect(names[0]).toEqual([0, -16]);
  expect(names.at(-1)).toBeUndefined();
});

test('a stop without room for its badge has its number before its name, and a nameless pile that of its town', () => {
  const named = (x: number, number: number, text: string, more = {}) => {
    const mark = badge(x, number, text);
    return { ...mark, label: { text, width: 60, height: 14, numberWidth: 10, ...more } };
  };
  const [antioch, seleucia] = marksOf([named(0, 1, 'Antioch'), named(-8, 2, 'Seleucia')]);
  expect([antioch?.labelShift, seleucia?.isCovered]).toEqual([[44, 0], true]);
  expect(seleucia?.labelShift, 'wider by its number').toEqual([-41, 0]);

  const gate = named(0, 1, 'Sheep Gate', { isLocal: true });
  const town: MarkToPlace = { x: 1, y: 0, size: 13, label: { text: 'Jerusalem', width: 60, height: 14 } };
  expect(marksOf([gate, town])).toMatchObject([{ isUntold: true }, { isUntold: false }]);
  expect(marksOf([gate, town], { isClose: true })[0]).toMatchObject({ isUntold: false });
});

test('a star leaves the spot and the name to the place itself', () => {
  const star = { ...badge(0, undefined, 'Antioch (Syria)'), isSpare: true };
  const [starred, place] = marksOf([star, badge(0, 1, 'Antioch')]);
  expect([starred?.shift, starred?.labelShift, place?.shift]).toEqual([[22, 0], undefined, [0, 0]]);
  expect(marksOf([star])[0]?.labelShift).toBeDefined();
});
