/*
 * Runs the plan operations on two simulated devices, home and away, and checks what both report
 * once they have met. In each test the devices first meet with the same plan, then one stops or
 * deletes it, and after a restore or an edit on the other they meet again. The results are
 * compared as pairs, home before away, so a change that reaches one device alone fails the test.
 */
import { expect, test, vi } from 'vitest';
import { onPage } from '../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../tools/testing/two-devices';
import { DAY } from '../../lib/basics/dates';
import { createStore } from '../../lib/store/synced-store';
import { readingPlansStore } from '../core/form';
import { progressOf } from '../core/progress';
import { planOperations } from './operations';

function createPlans() {
  const store = createStore(readingPlansStore);
  return planOperations({ read: store.read, save: ({ state, removed }) => void store.write(state, removed) });
}

test('a plan that was stopped and begun again gets its days back with their own start, on both devices', async () => {
  const { home, away, meet, rest, savePoint, restore } = openTwoDevices(createPlans);
  async function progressOnBoth() {
    await meet();
    return onBoth([home, away], (plans) => plans.getProgress().biy);
  }

  for (const day of [0, 1, 2]) onPage(home, () => home.stores.markDay('biy', day, true));
  const before = await progressOnBoth();
  const saved = savePoint();

  // Three days pass so that the second run gets another `startedAt` than the first. With the same
  // time, a restore that brought back the days but kept the newer start would go unnoticed.
  vi.setSystemTime(Date.now() + 3 * DAY);
  onPage(away, () => away.stores.stop('biy'));
  await rest();
  onPage(away, () => away.stores.markDay('biy', 0, true));
  const begunAgain = { startedAt: Date.now(), done: { 0: true } };
  expect(await progressOnBoth()).toEqual([begunAgain, begunAgain]);

  // Only home is restored. Away has to get days 0, 1 and 2 and the old start by meeting it, in
  // place of the newer run with day 0 alone.
  await restore(home, saved);
  expect(await progressOnBoth()).toEqual(before);
});

test.each([
  ['hasn’t heard', false],
  ['has heard', true],
])(
  'a plan that is changed where one %s of its deletion is back, with what was read by it',
  async (_, hasHeard) => {
    const { home, away, meet, rest } = openTwoDevices(createPlans);
    const { id } = onPage(home, () =>
      home.stores.createCustom({ name: 'Jonah', days: ['Jonah 1', 'Jonah 2'] }),
    );
    onPage(home, () => home.stores.markDay(id, 0, true));
    await meet();
    const giveBack = onPage(home, () => home.stores.holdCustom(id));
    // Without a network, home still has the plan when it edits it. In the other case the deletion
    // has reached home, so `giveBack` must run before `updateCustom`.
    if (!hasHeard) home.device.network = 'none';
    onPage(away, () => away.stores.deleteCustom(id));
    if (hasHeard) await meet();
    await rest();
    onPage(home, () => {
      if (hasHeard) giveBack();
      home.stores.updateCustom(id, { days: ['Jonah 1', 'Jonah 2:1-9'] });
    });
    await meet();
    const found = () =>
      onBoth([home, away], ({ getProgress }) => {
        const [state, run] = [getProgress(), progressOf(getProgress(), id)];
        // Gives the second day's reading of each custom plan and the days done. Object keys are
        // strings, so day 0 appears as '0'; a plan without a run gives undefined.
        return [state.custom_plans?.map(({ days }) => days[1]?.reading), run && Object.keys(run.done)];
      });
    expect(found()).toEqual(Array(2).fill([['Jonah 2:1-9'], ['0']]));

    onPage(away, () => away.stores.stop(id));
    await meet();
    expect(found(), 'stopped').toEqual(Array(2).fill([['Jonah 2:1-9'], undefined]));
    onPage(home, () => home.stores.deleteCustom(id));
    await meet();
    expect(found(), 'deleted').toEqual(Array(2).fill([[], undefined]));
  },
);

test('a plan that is stopped stays so, though another device has changed its readings', async () => {
  const { home, away, meet, rest } = openTwoDevices(createPlans);
  const { id } = onPage(home, () =>
    home.stores.createCustom({ name: 'Jonah', days: ['Jonah 1', 'Jonah 2'] }),
  );
  onPage(home, () => home.stores.markDay(id, 0, true));
  await meet();
  home.device.network = 'none';
  onPage(away, () => away.stores.stop(id));
  await rest();
  onPage(home, () => home.stores.updateCustom(id, { days: ['Jonah 1', 'Jonah 2:1-9'] }));
  await meet();
  // The edit comes after the stop, yet it must not bring back the run in which day 0 was done.
  expect(onBoth([home, away], ({ getProgress }) => getProgress()[id])).toEqual([undefined, undefined]);
});
