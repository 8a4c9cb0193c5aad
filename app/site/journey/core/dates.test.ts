/*
 * Checks a time's short form and its day heading against a fixed now.
 */
import { expect, test } from 'vitest';
import { dayLabel, fmtDate } from './dates';

/**
 * Half past midnight shows that calendar days count, not hours: 23:59 on Mar 7 is already two days
 * back.
 */
const now = new Date('2026-03-09T00:30').getTime();

test.each([
  ['2026-03-09T00:05', 'Today 12:05 AM', 'Today'],
  ['2026-03-08T00:01', 'Yesterday', 'Yesterday'],
  ['2026-03-07T23:59', 'Mar 7', 'Sat, Mar 7'],
  ['2026-03-10T08:00', 'Mar 10', 'Tue, Mar 10'],
  ['2025-03-09T08:00', 'Mar 9, 2025', 'Sun, Mar 9, 2025'],
  [0, '', ''],
])('%s is "%s", under "%s"', (when, date, day) => {
  const time = new Date(when).getTime();
  // The blank before "AM" may be a special one, depending on the formatter's data, so each is made
  // a plain space.
  expect([fmtDate(time, now).replace(/\s/g, ' '), dayLabel(time, now)]).toEqual([date, day]);
});
