import { expect, test, vi } from 'vitest';
import { onPage } from '../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../tools/testing/two-devices';
import { DAY } from '../../lib/basics/dates';
import { createStore } from '../../lib/store/synced-store';
import { readingPlansStore } from '../core/form';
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

  vi.setSystemTime(Date.now() + 3 * DAY);
  onPage(away, () => away.stores.stop('biy'));
  await rest();
  onPage(away, () => away.stores.markDay('biy', 0, true));
  const begunAgain = { startedAt: Date.now(), done: { 0: true } };
  expect(await progressOnBoth()).toEqual([begunAgain, begunAgain]);

  await restore(home, saved);
  expect(await progressOnBoth()).toEqual(before);
});
