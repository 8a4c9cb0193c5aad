/*
 * Checks how a plan's next readings are found.
 */
import { expect, test } from 'vitest';
import { planTodayRefs } from './plan-day';

test('a day without readings offers those of the next day that has some', () => {
  const readings = [['Genesis 1'], [], [], ['Genesis 2']];
  const from = (day: number) => planTodayRefs(readings.length, day, (at) => readings[at] ?? []);
  // Day 1 skips to day 3; day 4 is past the end.
  expect([from(0), from(1), from(4)]).toEqual([['Genesis 1'], ['Genesis 2'], []]);
});
