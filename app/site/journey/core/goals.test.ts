/*
 * Pins down how goals are read, merged, edited, recovered, ordered and measured. Most fixtures go
 * through goalsStore.parse, so the functions under test get goals in the shape that stored ones
 * have, with left-out fields filled in. The progress cases pass their own clock, which keeps them
 * independent of the day they run on.
 */
import { expect, test } from 'vitest';
import { checkMerge } from '../../../../tools/testing/merge';
import { type Goal, goalsStore, inOrder, newGoal, progressOf, withFields } from './goals';

const stored = (...goals: object[]) => goalsStore.parse({ goals });
const goalWith = (fields: object) => stored({ id: 'g', ...fields }).goals[0] as Goal;
/**
 * Without a zone the time is read as local, like the T23:59:59 that progressOf puts after a target
 * date.
 */
const at = (time: string) => new Date(`2026-${time}`).getTime();

// The version at 30 has no tick, yet m must keep its doneAt of 20 when merged with the ticked one:
// mergeGoals gathers ticks from both sides before mergeLists chooses.
checkMerge('goals', goalsStore, {
  open: stored({ id: 'a', title: 'Gospels', updatedAt: 10, milestones: [{ id: 'm' }] }),
  ticked: stored({ id: 'a', title: 'Gospels', updatedAt: 20, milestones: [{ id: 'm', doneAt: 20 }] }),
  renamed: stored({ id: 'a', title: 'Acts', updatedAt: 20, milestones: [{ id: 'm' }] }),
  'with another step': stored({ id: 'a', updatedAt: 30, milestones: [{ id: 'm' }, { id: 'n' }] }),
  another: stored({ id: 'b', updatedAt: 20 }),
});

test('a goal needs a title, and takes milestones as texts or records', () => {
  expect(newGoal({ title: '  ' })).toBeNull();
  expect(
    newGoal({ title: ' Gospels ', targetDate: '', milestones: ['Mark', { label: 'Luke' }] }),
  ).toMatchObject({
    title: 'Gospels',
    targetDate: null,
    milestones: [{ label: 'Mark', doneAt: null }, { label: 'Luke' }],
  });
});

test('a date goes only where a change names it', () => {
  const goal = goalWith({ targetDate: '2026-04-01', scope: 'group:1' });
  expect(withFields(goal, { note: 'Slowly' })).toMatchObject({ targetDate: '2026-04-01', scope: 'group:1' });
  expect(withFields(goal, { targetDate: '' })).toMatchObject({ targetDate: null, scope: 'group:1' });
});

test('a title stays as it is while something else is changed, also where it was cut or joined of two', () => {
  // 400 characters against a limit of 200, so newGoal has to cut. Changing only the note must not
  // cut or trim the title again.
  const long = newGoal({ title: 'Read it '.repeat(50) }) ?? expect.unreachable();
  const joined = { ...long, title: `${long.title} / ${long.title}` };
  for (const goal of [long, joined]) expect(withFields(goal, { note: 'Slowly' }).title).toBe(goal.title);
});

test('recovery keeps the milestones that were added since', () => {
  const [before, now] = [['Mark'], ['Mark', 'Luke']].map((ids) =>
    stored({ id: 'g', milestones: ids.map((id) => ({ id })) }),
  );
  const ids = before && now && goalsStore.renew?.(before, now, 1).goals[0]?.milestones.map(({ id }) => id);
  expect(ids).toEqual(['Mark', 'Luke']);
});

test('what is due first stands first, and what is done last', () => {
  const { goals } = stored(
    { id: 'done early', doneAt: 1, targetDate: '2026-01-01' },
    { id: 'some day' },
    { id: 'done late', doneAt: 2 },
    { id: 'May', targetDate: '2026-05-01' },
    { id: 'April', targetDate: '2026-04-01' },
  );
  // The done goals ignore their dates: "done early" has the earliest one but comes last, as doneAt
  // 2 goes before 1.
  expect(inOrder(goals).map(({ id }) => id)).toEqual(['April', 'May', 'some day', 'done late', 'done early']);
});

/**
 * Exactly ten days to the end of the target day, so each full day that passes adds 10 percent.
 */
const tenDays = { createdAt: at('06-01T23:59:59'), targetDate: '2026-06-11' };
const oneOfThree = [{ id: '1', doneAt: 5 }, { id: '2' }, { id: '3' }];

// Time counts in days begun, daysLeft by the calendar. Just after midnight on the target day one
// begun day remains, so 9 of 10 have passed: 90. A day later it would be 100, but time alone stops
// at 99. Milestones outrank both time and doneAt, hence 33 even for a done goal.
test.each([
  ['at its start', tenDays, '06-01T23:59:59', { pct: 0, daysLeft: 10, daysTotal: 10 }],
  ['half-way', tenDays, '06-06T23:59:59', { pct: 50, daysLeft: 5 }],
  ['the evening before', tenDays, '06-10T23:30', { daysLeft: 1 }],
  ['on its day', tenDays, '06-11T00:01', { pct: 90, daysLeft: 0, overdue: false }],
  ['the day after', tenDays, '06-12T00:01', { pct: 99, daysLeft: -1, overdue: true }],
  ['by a clock that is behind', tenDays, '05-20T09:00', { pct: 0 }],
  ['with milestones', { ...tenDays, milestones: oneOfThree }, '06-20T09:00', { pct: 33, daysLeft: -9 }],
  ['done, with milestones', { doneAt: 1, milestones: oneOfThree }, '06-20T09:00', { pct: 33 }],
  [
    'done',
    { ...tenDays, doneAt: 1 },
    '06-20T09:00',
    { pct: 100, daysLeft: null, daysTotal: null, overdue: false },
  ],
  ['without a date', {}, '06-20T09:00', { pct: 0, daysLeft: null }],
  ['with a date that is none', { targetDate: 'soon' }, '06-20T09:00', { pct: 0, daysLeft: null }],
])('progress %s', (_, fields, now, progress) => {
  expect(progressOf(goalWith(fields), at(now))).toMatchObject(progress);
});
