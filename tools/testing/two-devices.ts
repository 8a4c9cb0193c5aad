import { vi } from 'vitest';
import { handleOnline } from '../../app/site/shared/account/sync/page-events';
import { heldNow, restoreTools } from '../../app/site/shared/account/sync/restore';
import { createAccount } from '../../app/site/shared/account/sync/test-device';
import { createWorld, onPage, type Page } from './simulated-devices';

/**
 * Two devices of one account, without a browser: for stories of what becomes of a store's records when they meet. Without
 * a name, a device's user has yet to sign in.
 */
export function openTwoDevices<Stores>(
  createStores: () => Stores,
  users = ['ruth', 'ruth'] as (string | undefined)[],
  storageLag = 15,
) {
  const account = createAccount();
  const world = createWorld({
    accounts: new Map([['ruth', account]]),
    random: () => 0.5,
    createStores,
    storageLag,
  });
  const openDevice = (user?: string) => world.openPage(Object.assign(world.createDevice(0), { user }));
  const [home, away] = [openDevice(users[0]), openDevice(users[1])];
  const rest = (ms = 5000) => vi.advanceTimersByTimeAsync(ms);
  return {
    home,
    away,
    rest,
    openWindow: (beside: Page<Stores>) => world.openPage(beside.device),
    closeWindow: world.crash,
    signIn(page: Page<Stores>): void {
      page.device.user = 'ruth';
      world.publish(page, 'ruth');
    },
    expire(page: Page<Stores>): void {
      page.device.user = undefined;
      world.publish(page, undefined);
    },
    /** Brings both online, and gives each the time to hear of what the other has done. */
    async meet(): Promise<void> {
      for (const page of [home, away, home]) {
        await rest();
        page.device.network = 'good';
        onPage(page, () => handleOnline(page.sync));
      }
      await rest();
    },
    /** What the account holds now, as a save point would keep it. */
    savePoint: () =>
      structuredClone(Object.fromEntries([...account.rows].map(([tool, { data }]) => [tool, data]))),
    async restore(
      page: Page<Stores>,
      savePoint: Record<string, unknown>,
      onProgress?: (share: number) => void,
    ): Promise<void> {
      const at = Date.now();
      const held = onPage(page, () => heldNow(page.sync, at));
      await rest();
      void onPage(page, async () => restoreTools(page.sync, savePoint, { at, held: await held }, onProgress));
      await rest();
    },
  };
}

/** What a script gives on both pages. */
export function onBoth<Stores, Result>(pages: Page<Stores>[], script: (stores: Stores) => Result): Result[] {
  return pages.map((page) => onPage(page, () => script(page.stores)));
}
