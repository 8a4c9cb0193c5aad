/*
 * Checks the rules for reading sessions as plain functions, with the present moment passed in.
 * Days are meant by the local calendar, so the time zone is set before the dates below are made,
 * and several cases lie a few minutes on either side of midnight or close to a clock change. The
 * merge of two lists is tested as well, with damaged entries among them.
 */
import { expect, test, vi } from 'vitest';
import { checkMerge } from '../../../../tools/testing/merge';
import {
  activityOf,
  asSessions,
  coverageOf,
  lastDayOf,
  readingStore,
  streakOf,
  withChapter,
} from './sessions';

vi.stubEnv('TZ', 'Europe/Berlin');

const at = (local: string) => new Date(local).getTime();
const read = (...times: string[]) =>
  times.map((time, index) => ({ bid: 'GEN', chapter: index + 1, ts: at(time) }));

test.each([
  ['nothing read', [], 0, 0],
  ['today only', ['2026-03-10T08:00'], 1, 1],
  ['three days, and not yet today', ['2026-03-07T08:00', '2026-03-08T08:00', '2026-03-09T23:59'], 3, 3],
  ['three days, and a day missed', ['2026-03-06T08:00', '2026-03-07T08:00', '2026-03-08T08:00'], 0, 3],
  ['a day that another device’s clock has begun', ['2026-03-10T08:00', '2026-03-11T08:00'], 1, 1],
  ['a gap', ['2026-03-06T08:00', '2026-03-09T08:00', '2026-03-10T08:00', '2026-03-10T09:00'], 2, 2],
])('streak: %s', (_, times, current, longest) => {
  // The present is noon on 10 March. A session of the 11th lies ahead of it and is left out, so
  // that case gives 1 and not 2.
  expect(streakOf(read(...times), at('2026-03-10T12:00'))).toEqual({ current, longest });
});

test.each([
  // The night of the 29th of March has 23 hours, that of the 25th of October 25.
  ['forward', ['2026-03-28T12:00', '2026-03-29T12:00', '2026-03-30T00:10'], '2026-03-30T00:30'],
  ['back', ['2026-10-24T12:00', '2026-10-25T00:10', '2026-10-26T23:40'], '2026-10-26T23:50'],
])('a streak lasts when clocks go %s', (_, times, now) => {
  // Shows that the time zone has taken effect; without a short day the cases would prove nothing.
  const hours = (at('2026-03-30T00:00') - at('2026-03-29T00:00')) / 3_600_000;
  expect(hours, 'hours of a day on which the clocks change').toBe(23);
  expect(streakOf(read(...times), at(now))).toEqual({ current: 3, longest: 3 });
});

test('a chapter counts once a day, by the local calendar', () => {
  const [first] = read('2026-03-10T23:50');
  if (!first) throw new Error();
  expect(withChapter([first], 'GEN', 1, at('2026-03-10T23:59'))).toEqual([first]);
  expect(withChapter([first], 'GEN', 2, at('2026-03-10T23:59'))).toHaveLength(2);
  expect(withChapter([first], 'GEN', 1, at('2026-03-11T00:01'))).toHaveLength(2);
  expect(lastDayOf([first], at('2026-03-11T12:00'))).toBe('2026-03-10');
});

test('activity counts each chapter once a day, by the local calendar', () => {
  const sessions = [
    ...read(
      '2026-03-10T00:01',
      '2026-03-09T23:59',
      '2026-03-09T00:01',
      '2026-03-04T00:00',
      '2026-03-03T23:59',
    ),
    // Another device, which hadn't heard of it, has noted the same chapter.
    { bid: 'GEN', chapter: 1, ts: at('2026-03-10T11:00') },
    { bid: 'GEN', chapter: 9, ts: at('2026-03-11T00:00') },
  ];
  // The seven days run from 4 to 10 March. The 3rd and the 11th fall outside, the 9th has two
  // chapters, and chapter 1 is noted twice on the 10th but counts once.
  expect(activityOf(sessions, 1, at('2026-03-10T12:00'))).toEqual([1, 0, 0, 0, 0, 2, 1]);
});

const [first, second, third] = read('2016-03-08T08:00', '2026-03-09T08:00', '2026-03-10T08:00');

// `first` is in both lists, and the three times differ, so the time alone can serve as an id here.
checkMerge(
  'what was read',
  { ...readingStore, ids: (sessions) => sessions.map(({ ts }) => String(ts)) },
  { here: asSessions([third, first]), there: asSessions([second, first]) },
);

test('what was read ten years ago still counts, and what is damaged does not', () => {
  const broken = [null, {}, { bid: 'GEN', chapter: 0, ts: 5 }, { bid: 'GEN', chapter: 1 }];
  const sessions = readingStore.merge(asSessions([third, ...broken]), asSessions([first]));
  expect([sessions, coverageOf(sessions)]).toEqual([[first, third], { GEN: { 1: true, 3: true } }]);
});
