/*
 * Checks `relativeTime` against a table of ages in seconds, each subtracted from one fixed moment,
 * so the real clock plays no part. Many rows sit at or just below a threshold, and a second test
 * covers inputs that hold no time.
 */
import { expect, test } from 'vitest';
import { numericDate, type RelativeTimeOptions, relativeTime } from './dates';

/**
 * At one in the morning, 25 hours ago is the very start of yesterday and still reads "Yesterday",
 * while 26 hours ago falls a calendar day earlier.
 */
const now = Date.parse('2026-03-12T01:00:00');
const [minute, hour, day] = [60, 3600, 86_400];
/**
 * Noon without a zone is local time, so the day stays the same wherever the tests run.
 */
const written = (date: string, options?: Intl.DateTimeFormatOptions) =>
  new Date(`${date}T12:00`).toLocaleDateString(undefined, options);
const short = { month: 'short', day: 'numeric' } as const;

const cases: [seconds: number, RelativeTimeOptions, string][] = [
  [-5 * minute, {}, 'just now'],
  [59.9, {}, 'just now'],
  [minute, {}, '1m ago'],
  [hour - 1, {}, '59m ago'],
  [hour, {}, '1h ago'],
  [day, {}, '1d ago'],
  [7 * day - 1, {}, '6d ago'],
  [7 * day, {}, written('2026-03-05', short)],
  [44, { justNow: 45 }, 'just now'],
  [45, { justNow: 45 }, '45s ago'],
  [29, { rounded: true }, 'just now'],
  [30, { rounded: true }, '1m ago'],
  [59.6 * minute, { rounded: true }, '1h ago'],
  [36 * hour, { rounded: true }, '2d ago'],
  [6.6 * day, { rounded: true, date: numericDate }, written('2026-03-05')],
  [23 * hour, { yesterday: true }, '23h ago'],
  [25 * hour, { yesterday: true }, 'Yesterday'],
  [26 * hour, { yesterday: true }, '1d ago'],
  [30 * hour, { upTo: 'hours' }, '30h ago'],
  [400 * day, { upTo: 'days' }, '400d ago'],
  [365 * day, {}, written('2025-03-12', { ...short, year: 'numeric' })],
];

test.each(cases)('%d seconds ago with %o reads "%s"', (seconds, options, text) => {
  expect(relativeTime(now - seconds * 1000, { now, ...options })).toBe(text);
});

test('a time may be a text, and one that is none gives nothing', () => {
  expect(relativeTime(new Date(now - 120_000).toISOString(), { now })).toBe('2m ago');
  // Zero counts as missing, and 1e20 is beyond what a Date can hold.
  for (const none of [undefined, null, 0, '', 'soon', Number.NaN, 1e20, {}, true]) {
    expect(relativeTime(none, { now })).toBe('');
  }
});
