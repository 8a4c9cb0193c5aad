/*
 * Checks that stored settings are repaired field by field: a value that makes no sense falls back
 * to its default, and the others stay.
 */
import { expect, test } from 'vitest';
import { selectionFrom } from './prefs';

/**
 * Months count from 0, so this is 4 March.
 */
const TODAY = new Date(2026, 2, 4);

test.each([
  [null, { style: 'expository', weeks: 4, daysPerWeek: 5, minutesPerDay: 30, startDate: '2026-03-04' }],
  [
    { style: 'lyrical', depth: 'deep', daysPerWeek: 6, minutesPerDay: '45' },
    { style: 'expository', depth: 'deep', daysPerWeek: 5, minutesPerDay: 45 },
  ],
  [{ weeks: 40 }, { weeks: 12 }],
  [{ weeks: '2.6' }, { weeks: 3 }],
  [{ sessionTypes: ['builder', 'song', 'explorer'] }, { sessionTypes: ['read', 'explorer', 'builder'] }],
  [{ startDate: '2026-09-01' }, { startDate: '2026-09-01' }],
  [{ startDate: '' }, { startDate: '2026-03-04' }],
  [{ startDate: '2026-13-01' }, { startDate: '2026-03-04' }],
])('the stored settings %j', (found, selection) => {
  // Compares only the fields that a case names.
  expect(selectionFrom(found, TODAY)).toMatchObject(selection);
});
