/*
 * Runs the status line and the agenda over the same made-up days, so that each case shows which
 * steps a state yields, in which order, and what is cut off. The helpers place their times
 * relative to now, which keeps texts such as "3h ago" stable whenever the tests run.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Study } from '../journey/core/studies';
import type { TimelineEvent } from '../journey/data/types';
import { DAY } from '../lib/basics/dates';
import { buildAgenda } from './agenda';
import { type Day, type OpenGoal, planContextOf, statusLine } from './day';

beforeEach(() => void vi.stubGlobal('window', {}));

/**
 * A day with nothing on it; a case names only the facts in which it differs.
 */
const fresh: Day = {
  plan: null,
  lastPassage: null,
  study: null,
  streak: 0,
  isStreakAtStake: false,
  chapters: 0,
  goal: 1,
};
/**
 * Started a day and a half ago, so the cases expect day 2 of 2. The marks in `done` count from 0:
 * `{ 1: true }` means that today's reading is done. The same `refs` are given for whichever day is
 * asked.
 */
const planWith = (done: Record<string, true>, refs = ['Ruth 2', 'Ruth 3']) =>
  planContextOf({ id: 'r', _name: 'Ruth', _days: 2, startedAt: Date.now() - 1.5 * DAY, done }, () => refs);
const lastPassage = { ref: 'John 3', ts: Date.now() - 3.5 * 3_600_000 } as TimelineEvent;
const study = { id: 's', title: 'Grace', items: [{}], updated: 0 } as Study;
/**
 * An undated goal has `null` for its days, which is read as 0 here, so it is never overdue.
 */
const goal = (title: string, daysLeft: number | null) => ({
  id: title,
  title,
  targetDate: null,
  pct: 0,
  daysLeft,
  overdue: (daysLeft ?? 0) < 0,
});

// Some cases sit on a limit. A goal 8 days away is just too far to be a step. "Near" is taken and
// "Late" is not, because the first fitting goal in the list wins. The study drops out as the
// fourth step. A plan without a reading today yields no step, yet still keeps the daily goal away.
test.each<[string, Partial<Day>, OpenGoal[], string, string[]]>([
  [
    'nothing yet',
    {},
    [],
    'A fresh page. Start with a short reading today.',
    ['Read 1 more chapter today: Daily goal · 0 of 1'],
  ],
  [
    'all done',
    { chapters: 1, streak: 1 },
    [goal('Far', 8), goal('Undated', null)],
    '1-day streak · Today’s goal complete',
    [expect.stringContaining('Explore a passage'), expect.stringContaining('Write your first note')],
  ],
  [
    'more than three things to do',
    { plan: planWith({}), lastPassage, study },
    [goal('Far', 8), goal('Near', 1), goal('Late', -1)],
    'Day 2 of 2 · Ruth',
    [
      'Today’s reading · Ruth 2, Ruth 3: Day 2 of 2 in Ruth',
      'Continue John 3: Last opened 3h ago',
      'Goal: Near: 1 day left',
    ],
  ],
  [
    'the plan read, and a goal missed',
    { plan: planWith({ 1: true }), study },
    [goal('Late', -1)],
    'Day 2 of 2 · Ruth',
    [
      'Today’s plan complete · Ruth 2, Ruth 3: Nice work — tomorrow is waiting.',
      'Goal: Late: Overdue — take a step today',
      'Study: Grace: 1 saved item',
    ],
  ],
  [
    'a plan that is all read',
    { plan: planWith({ 0: true, 1: true }) },
    [],
    'Day 2 of 2 · Ruth',
    ['Read 1 more chapter today: Daily goal · 0 of 1'],
  ],
  [
    'a streak at stake on a day without a reading',
    { plan: planWith({}, []), streak: 4, isStreakAtStake: true },
    [goal('Now', 0)],
    'Day 2 of 2 · Ruth · 4-day streak · Read today to keep your streak',
    ['Goal: Now: Due today', expect.stringContaining('keep your 4-day streak')],
  ],
])('the status and the next steps with %s', (_, facts, goals, status, steps) => {
  const day = { ...fresh, ...facts };
  expect(statusLine(day)).toBe(status);
  expect(buildAgenda(day, goals).map(({ title, meta }) => `${title}: ${meta}`)).toEqual(steps);
});

// Two marks for two days make 100 percent, although mark 7 lies outside the plan and the first day
// counts as missed.
test('a plan is complete with as many marks as it has days, whichever they are', () => {
  expect(planWith({ 1: true, 7: true })).toMatchObject({ allDone: true, missed: 1, pct: 100 });
});
