import { expect, test } from 'vitest';
import { planCurrentDay, planTodayRefs } from './plan-day';

const DAY = 86_400_000;
const now = Date.UTC(2026, 2, 1);

test.each([
  { story: 'ten days into a year', days: 366, startedAt: now - 10 * DAY, today: 10 },
  { story: 'long past its end', days: 366, startedAt: now - 400 * DAY, today: 365 },
  { story: 'started on a clock that was ahead', days: 30, startedAt: now + DAY, today: 0 },
  { story: 'without a start', days: 30, startedAt: undefined, today: 0 },
  { story: 'without days', days: 0, startedAt: now - DAY, today: 0 },
])('a plan $story is on day $today', ({ days, startedAt, today }) => {
  expect(planCurrentDay(days, startedAt, now)).toBe(today);
});

test('a day without readings offers those of the next day that has some', () => {
  const readings = [['Genesis 1'], [], [], ['Genesis 2']];
  const from = (day: number) => planTodayRefs(readings.length, day, (at) => readings[at] ?? []);
  expect([from(0), from(1), from(4)]).toEqual([['Genesis 1'], ['Genesis 2'], []]);
});
