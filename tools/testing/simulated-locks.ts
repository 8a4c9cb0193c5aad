/*
 * Stands in for the Web Locks API in tests. Each device has one queue of requests, held and
 * waiting, and a request is granted once nothing ahead of it conflicts. A request leaves the queue
 * when its callback settles, its page closes or its signal aborts, and the rest are then looked at
 * again.
 */
import { AsyncLocalStorage } from 'node:async_hooks';
import { type Device, pageNow } from './simulated-devices';

interface Request {
  name: string;
  isShared: boolean;
  isHeld: boolean;
  grant(): void;
}

/** A browser's locks: the pages of each device share theirs, in the order in which they ask. A page that closes gives them back. */
export function createLocks(): Pick<LockManager, 'request'> {
  const devices = new WeakMap<Device<unknown>, Request[]>();

  function request(name: string, ...rest: unknown[]): Promise<unknown> {
    const page = pageNow();
    if (!page) throw new Error('Only pages have locks.');
    const { signal, mode, ifAvailable } = (rest.length > 1 ? rest[0] : {}) as LockOptions;
    const act = rest.at(-1) as (lock: object | null) => unknown;
    const asked = devices.get(page.device) ?? [];
    devices.set(page.device, asked);
    const onThisPage = AsyncLocalStorage.snapshot();
    return new Promise((resolve, reject) => {
      const own = { name, isShared: mode === 'shared', isHeld: false, grant };
      function end(): void {
        if (asked.includes(own)) asked.splice(asked.indexOf(own), 1);
        // After a held shared lock A, an exclusive B and a shared C, C waits for B, though A alone
        // would let it in.
        for (const each of asked) if (!each.isHeld && isFree(each)) each.grant();
      }
      const isFree = (one: Request) =>
        asked
          .slice(0, asked.includes(one) ? asked.indexOf(one) : undefined)
          .every((other) => other.name !== one.name || (other.isShared && one.isShared));
      function grant(): void {
        // Set before the callback runs, so that `end` can't grant the same request twice.
        own.isHeld = true;
        const acting = Promise.resolve().then(() => onThisPage(act, { name }));
        acting.then(resolve, reject);
        void Promise.race([acting, page?.closed]).then(end, end);
      }
      // Not yet queued, so `isFree` compares it with the whole queue.
      if (ifAvailable && !isFree(own)) return resolve(onThisPage(act, null));
      asked.push(own);
      signal?.addEventListener('abort', () => {
        if (own.isHeld) return;
        end();
        reject(signal.reason);
      });
      if (isFree(own)) grant();
    });
  }
  return { request: request as LockManager['request'] };
}
