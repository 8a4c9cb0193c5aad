/*
 * Checks how the planner dates its days, searches its plans and tells their status. The plans go
 * through the normalizers first, so each case gives just the fields it is about.
 */
import { expect, test } from 'vitest';
import { dayKey } from '../../lib/basics/dates';
import { normalizeConfig, planFrom } from '../core/plans/normalize';
import { weekOfPaul } from '../core/plans/test-plans';
import { dayDate, planStatus, visiblePlans, workspaceWeeks } from './view-model';

// March 4 is a Wednesday, so a plan of fewer than seven days waits 5 days, until Monday the 9th.
// Week 2, day 3 is then 4 + 5 + 7 + 2 = 18. With three days a week, days 1 to 3 fall on Monday,
// Wednesday and Friday, while a fourth gets the plain offset of 3, Thursday the 12th.
test.each([
  [5, 1, 1, '2026-03-09'],
  [5, 2, 3, '2026-03-18'],
  [7, 2, 1, '2026-03-11'],
  [3, 1, 3, '2026-03-13'],
  [3, 1, 4, '2026-03-12'],
])('begun on a Wednesday with %i days a week, week %i day %i is %s', (daysPerWeek, week, day, key) => {
  const date = dayDate(normalizeConfig({ startDate: '2026-03-04', daysPerWeek }), week, day);
  expect(date && dayKey(date)).toBe(key);
});

// Spelling variants and slips must still match. A verse is found when it lies inside a session's
// passage: 4:6 is within 4:4-9, and 4:13 is not.
test.each([
  ['neighbor', 'letters'],
  ['phillipians', 'letters'],
  ['phil 4:6', 'letters'],
  ['thanks neighbours', 'letters'],
  ['opposition companions', 'paul'],
  ['tarsis', 'paul'],
  ['Phil 4:13', ''],
])('a search for "%s" finds the plans "%s"', (query, found) => {
  const session = { title: 'Thanks', passage: 'Philippians 4:4-9', instruction: 'Gratitude for neighbours' };
  const letters = planFrom({ id: 'letters', weeks: [{ week: 1, days: [{ day: 1, sessions: [session] }] }] });
  const paul = planFrom({ id: 'paul', weeks: [weekOfPaul(1)] });
  const filter = { collectionId: 'all', tag: '', query, status: 'all', sort: 'recent' };
  expect(
    visiblePlans([paul, letters], filter)
      .map(({ id }) => id)
      .join(' '),
  ).toBe(found);
});

test('a plan with a gap counts as in progress, an untouched one does not, and prompts are searched', () => {
  // Three weeks are configured and week 2 alone exists, so weeks 1 and 3 are filled in as empty
  // ones.
  const gapped = planFrom({ id: 'gapped', config: { weeks: 3 }, weeks: [weekOfPaul(2)] });
  const fresh = planFrom({ id: 'fresh', weeks: [weekOfPaul(1)] });
  expect([gapped, fresh].map(planStatus)).toEqual(['partial', 'new']);
  expect(workspaceWeeks(gapped).map(({ days }) => days.length)).toEqual([0, 5, 0]);
  const filter = { collectionId: 'unfiled', tag: '', query: ' THREE sent', status: 'progress', sort: 'name' };
  expect(visiblePlans([gapped, fresh], filter)).toEqual([gapped]);
});
