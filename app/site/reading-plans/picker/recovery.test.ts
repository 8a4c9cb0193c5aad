import { expect, test, vi } from 'vitest';
import { createWorld, onPage } from '../../../../tools/testing/simulated-devices';
import { DAY } from '../../lib/basics/dates';
import { createStore } from '../../lib/store/synced-store';
import { handleOnline } from '../../shared/account/sync/page-events';
import { restoreTools } from '../../shared/account/sync/restore';
import { createAccount } from '../../shared/account/sync/test-device';
import { readingPlansStore } from '../core/form';
import { planOperations } from './operations';

function createPlans() {
  const store = createStore(readingPlansStore);
  return planOperations({ read: store.read, save: ({ state, removed }) => void store.write(state, removed) });
}

test('a plan that was stopped and begun again gets its days back with their own start, on both devices', async () => {
  const account = createAccount();
  const accounts = new Map([['ruth', account]]);
  const world = createWorld({ accounts, random: () => 0.5, createStores: createPlans });
  const openDevice = () => world.openPage(Object.assign(world.createDevice(0), { user: 'ruth' }));
  const [home, office] = [openDevice(), openDevice()];
  async function progressOnBoth() {
    for (const page of [home, office, home]) {
      await vi.advanceTimersByTimeAsync(5000);
      onPage(page, () => handleOnline(page.sync));
    }
    await vi.advanceTimersByTimeAsync(5000);
    return [home, office].map((page) => onPage(page, () => page.stores.getProgress().biy));
  }

  for (const day of [0, 1, 2]) onPage(home, () => home.stores.markDay('biy', day, true));
  const before = await progressOnBoth();
  const savePoint = { reading_plans: account.rows.get('reading_plans')?.data };

  vi.setSystemTime(Date.now() + 3 * DAY);
  onPage(office, () => office.stores.stop('biy'));
  await vi.advanceTimersByTimeAsync(5000);
  onPage(office, () => office.stores.markDay('biy', 0, true));
  const begunAgain = { startedAt: Date.now(), done: { 0: true } };
  expect(await progressOnBoth()).toEqual([begunAgain, begunAgain]);

  void onPage(home, () => restoreTools(home.sync, savePoint));
  expect(await progressOnBoth()).toEqual(before);
});
