/*
 * Checks the calendar's layout with counts and a present moment that are handed in, so the results
 * don't depend on the day of the run.
 */
import { expect, test } from 'vitest';
import { calendarOf, monthBeginnings } from './calendar';

const SUNDAY = 1;
const march = (day: number) => new Date(2026, 2, day, 0, 30).getTime();

test.each([
  { weeks: 12, weekday: 0, cells: 78 },
  { weeks: 12, weekday: 6, cells: 84 },
  { weeks: 52, weekday: 3, cells: 361 },
])('$weeks weeks on weekday $weekday fill $cells places without a gap', ({ weeks, weekday, cells }) => {
  const days = calendarOf(new Array(weeks * 7).fill(0), march(SUNDAY + weekday));
  expect(days.map(({ column, row }) => 7 * column + row)).toEqual([...new Array(cells).keys()]);
  expect(days.at(-1)?.date.getDate()).toBe(SUNDAY + weekday);
});

test('the busiest day sets the scale, even one that is not drawn', () => {
  // Only today, a Sunday, is drawn, yet its 2 is divided by the undrawn 8.
  expect(calendarOf([8, 0, 0, 0, 0, 0, 2], march(SUNDAY))).toMatchObject([{ count: 2, share: 0.25 }]);
});

test('a month is named once, and not when the calendar begins late in it', () => {
  const named = (today: number) =>
    monthBeginnings(calendarOf(new Array(84).fill(0), march(today))).map(({ date }) => date.getMonth());
  // On 1 March the calendar begins on 14 December, past the seventh, so December goes unnamed. On
  // 22 March it begins on 4 January, early enough to name.
  expect([named(1), named(22)]).toEqual([
    [0, 1, 2],
    [0, 1, 2],
  ]);
});
