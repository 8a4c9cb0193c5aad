/*
 * Runs the plan and group operations together against a state held in memory, without a page or a
 * store. Each test begins with its own state, and every save replaces it whole, so that later
 * calls read what earlier ones left.
 */
import { expect, test } from 'vitest';
import type { ReadingPlanState } from '../core/types';
import { groupOperations, type Keeper, planOperations } from './operations';

function plansOf(state: ReadingPlanState = {}, user = {}) {
  let present = state;
  const keeper: Keeper = {
    read: () => present,
    save(change) {
      present = change.state;
    },
  };
  return { ...planOperations(keeper), ...groupOperations(keeper, () => user) };
}

test('only a listed plan starts, and only once; marking a day starts one too', () => {
  const biy = { startedAt: 5, done: { 3: true as const } };
  const plans = plansOf({ biy });
  // `biy` already runs and must keep its start of 5, and `custom_plans` is a key of the state but
  // no plan.
  for (const id of ['biy', 'unknown', 'custom_plans']) plans.start(id);
  plans.markDay('group_plans', 0, true);
  expect(plans.getProgress()).toEqual({ biy });
  plans.markDay('nt90', 2, true);
  expect(plans.getProgress().nt90).toEqual({ startedAt: expect.any(Number), done: { 2: true } });
});

test('an own plan keeps what an edit leaves out, and its progress goes only with it', () => {
  const plans = plansOf();
  const { id, ...plan } = plans.createCustom({});
  expect(plan).toEqual({ name: 'My Plan', desc: '', days: 1, kind: 'custom', custom: true });
  plans.markDay(id, 0, true);
  plans.updateCustom(id, { days: ['Ruth 1', 'Ruth 2'] });
  // The readings are left out here, so both days have to stay, and the spaces around the name go.
  plans.updateCustom(id, { name: ' Ruth ' });
  expect(plans.list().at(-1)).toMatchObject({ name: 'Ruth', days: 2 });
  expect(plans.getProgress()[id]).toMatchObject({ done: { 0: true } });
  plans.deleteCustom(id);
  expect(plans.getProgress()).toEqual({ custom_plans: [] });
});

test('a group needs a listed plan and a team or a family', () => {
  const plans = plansOf();
  expect(plans.createGroup({ hostType: 'club', planId: 'biy' })).toBeNull();
  expect(plans.createGroup({ hostType: 'team', planId: 'none' })).toBeNull();
  expect([plans.joinGroup('none'), plans.groupProgress('none'), plans.getProgress()]).toEqual([
    null,
    null,
    {},
  ]);
  // The type is written with a capital and the host's id as a number. The lookup below finds the
  // group by “TEAM” and “7” all the same, but finds none without an id.
  const group = plans.createGroup({ hostType: 'Team', hostId: 7, planId: 'biy', desc: 'x'.repeat(400) });
  expect(group).toMatchObject({
    name: 'Bible in a Year group',
    desc: 'x'.repeat(300),
    members: [{ id: expect.stringMatching(/^mbr_/), name: 'You' }],
  });
  expect([plans.groupsForHost('TEAM', '7'), plans.groupsForHost('team')]).toEqual([[group], []]);
});

test('members join once, read and leave; the group outlasts its plan', () => {
  const plans = plansOf({}, { id: 'ann', name: 'Ann' });
  const { id: planId } = plans.createCustom({ days: ['Ruth 1', 'Ruth 2', 'Ruth 3'] });
  const id = plans.createGroup({ hostType: 'family', planId })?.id ?? '';
  expect(plans.joinGroup(id, { id: 'ben' })?.name).toBe('Member');
  plans.markGroupDay(id, 'ben', 0, true);
  // Joining again under the same id fills in the name and leaves day 0 marked: 1 of 3 days makes
  // 33 percent.
  plans.joinGroup(id, { id: 'ben', name: 'Ben' });
  // Someone who hasn't joined isn't added by marking a day.
  plans.markGroupDay(id, 'stranger', 0, true);
  expect(plans.groupProgress(id)?.members).toMatchObject([
    { id: 'ann', name: 'Ann', pct: 0, todayDone: false },
    { id: 'ben', name: 'Ben', day: 0, doneCount: 1, pct: 33, todayDone: true },
  ]);
  expect([plans.groupPlanDay(id, 1), plans.groupDaysTotal(id)]).toEqual([['Ruth 2'], 3]);

  plans.leaveGroup(id, 'ben');
  // Without its plan the group has 0 days and no readings, but keeps its remaining member.
  plans.deleteCustom(planId);
  expect(plans.getGroup(id)?.progress).not.toHaveProperty('ben');
  expect(plans.groupProgress(id)).toMatchObject({ days: 0, members: [{ id: 'ann' }] });
  expect(plans.groupPlanDay(id, 0)).toEqual([]);
});
