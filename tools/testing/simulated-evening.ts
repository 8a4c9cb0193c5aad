import { vi } from 'vitest';
import { normDoc } from '../../app/site/builder/core/normalise';
import { createAccount } from '../../app/site/shared/account/sync/test-device';
import { createWorld } from './simulated-devices';
import { createLocks } from './simulated-locks';

/** An evening on which Ruth's account has the sermon 'd', of these notes, and devices on which she and others open pages. */
export function beginEvening(random: () => number, notes: string, storageLag = () => 15) {
  const account = createAccount();
  const sermon = normDoc({ id: 'd', created: 1, updated: 1, sections: [{ id: 's', notes }] });
  account.rows.set('sermon_builder_docs', { data: [sermon], updated_at: new Date(1).toISOString() });
  const world = createWorld({
    accounts: new Map([['ruth', account]]),
    random,
    createStores: () => ({}),
    storageLag: storageLag(),
  });
  vi.stubGlobal('navigator', { locks: createLocks() });
  return {
    account,
    world,
    rest: (ms: number) => vi.advanceTimersByTimeAsync(ms),
    open: (clock = 0, user?: string) => world.openPage(Object.assign(world.createDevice(clock), { user })),
  };
}
