/*
 * Runs two simulated devices that share one plan, and checks what both list after they have built
 * weeks apart. The setup files the plan on one device and lets the two meet, so that each test
 * starts from the same outline on both. A test then cuts a device off, changes the plan on either
 * side and calls meet before it compares. Both devices have to end with the same list, whichever
 * side made the change.
 */
import { expect, test } from 'vitest';
import { onPage } from '../../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../../tools/testing/two-devices';
import { createStore } from '../../../lib/store/synced-store';
import { planOperations } from '../../core/plans/operations';
import { sessionsOf } from '../../core/plans/progress';
import { plansStore } from '../../core/plans/store';
import { normalizeWeek } from './shaping';

/** Two devices that have the outline of one plan, and build its weeks. */
async function openPlan() {
  const devices = openTwoDevices(() => {
    const { read, write } = createStore(plansStore);
    return planOperations({ read, save: write });
  });
  const { home, away, meet } = devices;
  await meet();
  const outline = { title: 'Ruth', weeks: [{ week: 1 }, { week: 2 }] };
  const { id } = onPage(home, () => home.stores.createFromOutline(outline, { weeks: 2 }));
  await meet();
  return {
    ...devices,
    id,
    /** Answers with the id of the week's first session. */
    build: (page: typeof home, week: number, title: string, day = 1) =>
      onPage(page, () => {
        // The service may begin to count anew in each week.
        const sessions = ['s1', 's2'].map((id) => ({ id, type: 'read', title }));
        // The ids 's1' and 's2' do not survive normalizeWeek, which gives each session a new one.
        // The id to tick therefore has to be read back from the stored week.
        const plan = page.stores.replaceWeek(id, normalizeWeek({ days: [{ day, sessions }] }, week));
        return plan?.weeks.find((one) => one.week === week)?.days[0]?.sessions[0]?.id ?? '';
      }),
    shown: () =>
      onBoth([home, away], (plans) =>
        plans
          .list()
          .flatMap(({ weeks }) => weeks.flatMap(sessionsOf))
          .map(({ title, done }) => `${title}${done ? ', done' : ''}`)
          .sort(),
      ),
  };
}

// Week 2 from the second device lies beside week 1 from the first, which makes four sessions. When
// both build week 1, one version has to give way, and the one with a ticked session stays: two
// sessions, not four.
test.each([
  ['different weeks are both there', 2, ['At home', 'At home', 'At work', 'At work, done']],
  ['the same week is there once', 1, ['At work', 'At work, done']],
])('of what two devices build apart, %s, with what was ticked', async (_, week, expected) => {
  const { home, away, meet, id, build, shown } = await openPlan();
  away.device.network = 'none';
  build(home, 1, 'At home');
  const built = build(away, week, 'At work');
  onPage(away, () => away.stores.toggleSession(id, built));
  await meet();
  expect(shown()).toEqual([expected, expected]);
});

test('a week that is begun while another device’s version takes its place is back, without tasks of that', async () => {
  const { home, away, rest, meet, id, build, shown } = await openPlan();
  home.device.network = 'none';
  // Of two that nobody has begun, the later day makes this the one that holds.
  build(home, 1, 'At home', 2);
  const built = build(away, 1, 'At work');
  await rest();
  away.device.network = 'none';
  onPage(away, () => away.stores.toggleSession(id, built));
  await meet();
  // Day 2 alone would let the version built at home win over day 1. The tick made on the other
  // device outweighs that, so no 'At home' is left on either.
  expect(shown()).toEqual(Array(2).fill(['At work', 'At work, done']));
});

test('a plan that is deleted on one device stays deleted, though another goes on building it', async () => {
  const { home, away, meet, id, build } = await openPlan();
  home.device.network = 'none';
  onPage(away, () => away.stores.remove(id));
  build(home, 1, 'At home');
  build(home, 2, 'At home');
  onPage(home, () => home.stores.update(id, { status: 'complete' }));
  await meet();
  // Neither the two weeks nor the later change of status brings the plan back.
  expect(onBoth([home, away], (plans) => plans.list())).toEqual([[], []]);
});
