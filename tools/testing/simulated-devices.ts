import { AsyncLocalStorage } from 'node:async_hooks';
import { setMaxListeners } from 'node:events';
import { onTestFinished, vi } from 'vitest';
import {
  isFreeFor,
  isOurs,
  type PartsDatabase,
  type StoredPart,
} from '../../app/site/lib/store/parts-database';
import { parseJson } from '../../app/site/lib/store/storage';
import { otherWindows } from '../../app/site/lib/store/windows';
import { bindSync } from '../../app/site/shared/account/sync/binding';
import { handleStorage, handleUnload, restoreQueue } from '../../app/site/shared/account/sync/page-events';
import { sendAlone } from '../../app/site/shared/account/sync/push';
import { clearLeftovers, handleLostSignIn, handleSignedIn } from '../../app/site/shared/account/sync/session';
import { currentUser, hearPassingRow } from '../../app/site/shared/account/sync/stamps';
import {
  createSync,
  type PassingRow,
  Refusal,
  type Sync,
  type SyncService,
} from '../../app/site/shared/account/sync/state';
import { createService, createVault, type TestAccount } from '../../app/site/shared/account/sync/test-device';
import type { Vault } from '../../app/site/shared/account/sync/vault';
import type { SyncBinding } from '../../app/site/shared/account/types';

/**
 * Devices without a browser, on which the real stores and the real engine run by simulated time. Each page is a process
 * of its own: it sees the others' writes to storage a moment late, and its timers and requests end with it.
 */
export interface Device<Stores> {
  pages: Page<Stores>[];
  /** Whose session the device keeps. */
  user: string | undefined;
  /** How far its clock is off, in milliseconds. */
  clock: number;
  /** A bad one loses requests and answers, and lets them overtake each other; a slow one only takes its time. */
  network: 'good' | 'slow' | 'bad' | 'none';
  /** Storage takes nothing that needs more room than was freed since. */
  isFull: boolean;
  freed: number;
  storage: Map<string, string>;
  vault: Vault;
  /** What pages do one at a time, by the tool that it is about. */
  turns: Map<string, Promise<unknown>>;
  parts: Map<string, { part: StoredPart; text: string }>;
  partsBusyUntil: number;
}

export interface Page<Stores> {
  device: Device<Stores>;
  sync: Sync;
  stores: Stores;
  /** The user whom the page has published. */
  user: string | undefined;
  isOpen: boolean;
  /** Fulfils when it isn't open any more. */
  closed: Promise<unknown>;
  close(value?: unknown): void;
  window: EventTarget;
  /** Where it hears what other pages of the device tell. */
  channel: EventTarget;
  /** Takes another page's write to storage, or hears that one of its own has arrived. */
  hear(key: string, text: string | null, isOwn: boolean): void;
}

interface WorldParts<Stores> {
  accounts: Map<string, TestAccount>;
  random(): number;
  /** Runs on each page that opens. */
  createStores(): Stores;
  /** So late a page sees what another one has stored, in milliseconds. */
  storageLag?: number;
}

const running = new AsyncLocalStorage<Page<unknown> | undefined>();

/** Runs something as a script of the page. */
export const onPage = <Result>(page: Page<unknown>, script: () => Result) => running.run(page, script);

export const pageNow = () => running.getStore();

/** Gives the running page its window, its clock and its timers, until the test ends. */
function simulateProcesses(): (ms: number, happen: () => void) => void {
  vi.useFakeTimers({ now: Date.parse('2026-03-01T09:00:00Z') });
  const { setTimeout, setInterval, Date: WorldDate } = globalThis;
  const now = () => WorldDate.now() + (running.getStore()?.device.clock ?? 0);
  const ofPage =
    (start: (call: () => void, ms: number) => unknown) =>
    (call: () => void, ms: number): unknown => {
      const page = running.getStore();
      return start(() => page?.isOpen !== false && running.run(page, call), ms);
    };
  vi.stubGlobal('setTimeout', ofPage(setTimeout));
  vi.stubGlobal('setInterval', ofPage(setInterval));
  vi.stubGlobal(
    'Date',
    class extends WorldDate {
      static override now = now;
      constructor(time = now()) {
        super(time);
      }
    },
  );
  Object.defineProperty(globalThis, 'window', { configurable: true, get: () => running.getStore()?.window });
  onTestFinished(() => {
    Reflect.deleteProperty(globalThis, 'window');
    vi.unstubAllGlobals();
    vi.useRealTimers();
  });
  return (ms, happen) => void setTimeout(happen, ms);
}

export function createWorld<Stores>({ accounts, random, createStores, storageLag = 15 }: WorldParts<Stores>) {
  const after = simulateProcesses();

  function createDevice(clock: number): Device<Stores> {
    const storage = new Map<string, string>();
    return {
      pages: [],
      user: undefined,
      clock,
      network: 'good',
      isFull: false,
      freed: 0,
      storage,
      vault: createVault(),
      turns: new Map(),
      parts: new Map(),
      partsBusyUntil: 0,
    };
  }

  /** The next page has its turn when it sees what the one before it has written. */
  function alone<Result>(page: Page<Stores>, tool: string, work: () => Promise<Result>): Promise<Result> {
    const { turns } = page.device;
    const turn = (turns.get(tool) ?? Promise.resolve()).then(() =>
      page.isOpen ? onPage(page, work) : new Promise<Result>(() => {}),
    );
    const seen = () => new Promise<void>((resolve) => after(storageLag + 1, resolve));
    turns.set(tool, Promise.race([turn, page.closed]).then(seen, seen));
    return turn;
  }

  function openPage(device: Device<Stores>, followsSignOut = false): Page<Stores> {
    const page = { device, isOpen: true, window: new EventTarget() } as Page<Stores>;
    setMaxListeners(0, page.window);
    page.closed = new Promise((resolve) => {
      page.close = resolve;
    });
    const storage = storageOf(page);
    const parts = partsOf(page);
    const sync = createSync({
      service: serviceOf(page),
      vault: device.vault,
      parts,
      storage,
      isOnline: () => device.network !== 'none',
      alone: (tool, work) => alone(page, tool, work),
      tell: (row) => otherWindows().postMessage(row),
      reopen: (wipes) => after(50, () => reopen(page, wipes)),
    });
    page.sync = sync;
    let know = () => {};
    const CloudAccount = {
      ready: new Promise<void>((resolve) => {
        know = resolve;
      }),
      bindSync: (tool: string, binding: SyncBinding<unknown>) => bindSync(sync, tool, binding),
      cloudSaveNow: () => Promise.all([...sync.bindings.keys()].map((tool) => sendAlone(sync, tool))),
      getUser: () => page.user && { id: page.user },
      /** No page of theirs speaks to the service by itself. */
      getSupabaseClient: () => null,
    };
    Object.assign(page.window, {
      safeLS: storage,
      CloudAccount,
      __qvParts: parts,
      __qvWindows: channelOf(page),
    });
    page.window.addEventListener('storage', () => {
      if (page.user && !currentUser(sync)) publish(page, undefined);
      handleStorage(sync);
    });
    page.channel.addEventListener('message', (event) =>
      hearPassingRow(sync, (event as MessageEvent<PassingRow>).data),
    );
    device.pages.push(page);
    onPage(page, () => {
      if (followsSignOut) clearLeftovers(sync);
      page.stores = createStores();
      setTimeout(() => void restoreQueue(sync), 10);
      setTimeout(() => {
        if (device.user) publish(page, device.user);
        know();
      }, 30);
    });
    return page;
  }

  /** What the page does when its client reports a sign-in, or the end of one. */
  function publish(page: Page<Stores>, user: string | undefined): void {
    page.user = user;
    onPage(page, () => (user ? void handleSignedIn(page.sync, user) : handleLostSignIn(page.sync)));
  }

  function crash(page: Page<Stores>): void {
    page.isOpen = false;
    page.close();
    page.device.pages = page.device.pages.filter((other) => other !== page);
  }

  function reopen(page: Page<Stores>, followsSignOut = false): void {
    if (!page.isOpen) return;
    const leaving = new Event('beforeunload', { cancelable: true });
    onPage(page, () => page.window.dispatchEvent(leaving));
    onPage(page, () => handleUnload(page.sync));
    crash(page);
    after(2 * storageLag, () => openPage(page.device, followsSignOut));
  }

  /**
   * Page storage as a page sees it. As in a browser, its own write hides those of others until it has arrived itself.
   */
  function storageOf(page: Page<Stores>): Sync['storage'] {
    const { device } = page;
    const seen = new Map(device.storage);
    const onTheirWay = new Map<string, number>();
    const put = (into: Map<string, string>, key: string, text: string | null) =>
      text === null ? into.delete(key) : into.set(key, text);
    function write(key: string, text: string | null): void {
      const before = seen.get(key) ?? null;
      const sizeOf = (value: string | null) => (value === null ? 0 : key.length + value.length);
      const growth = sizeOf(text) - sizeOf(before);
      if (text === before || (device.isFull && growth > Math.max(device.freed, 0))) return;
      device.freed = device.isFull ? device.freed - growth : 0;
      put(seen, key, text);
      onTheirWay.set(key, (onTheirWay.get(key) ?? 0) + 1);
      after(storageLag, () => {
        put(device.storage, key, text);
        for (const each of device.pages) each.hear(key, text, each === page);
      });
    }
    page.hear = (key, text, isOwn) => {
      const waiting = onTheirWay.get(key) ?? 0;
      if (isOwn) onTheirWay.set(key, waiting - 1);
      if (isOwn) return;
      if (waiting === 0) put(seen, key, text);
      onPage(page, () =>
        page.window.dispatchEvent(Object.assign(new Event('storage'), { key, newValue: text })),
      );
    };
    return {
      get length() {
        return seen.size;
      },
      key: (index) => [...seen.keys()][index] ?? null,
      getItem: (key) => seen.get(key) ?? null,
      setItem: write,
      removeItem: (key) => write(key, null),
    };
  }

  /** How a page tells the others of its device what storage has refused. */
  function channelOf(page: Page<Stores>) {
    page.channel = new EventTarget();
    setMaxListeners(0, page.channel);
    return Object.assign(page.channel, {
      postMessage(message: unknown) {
        const data = structuredClone(message);
        after(storageLag, () => {
          for (const other of page.device.pages) {
            if (other === page) continue;
            onPage(other, () => other.channel.dispatchEvent(Object.assign(new Event('message'), { data })));
          }
        });
      },
    });
  }

  /**
   * The device's database of parts: it shows all pages the same, does one thing after the other, and may be slower than the
   * service.
   */
  function partsOf(page: Page<Stores>): PartsDatabase {
    const { device } = page;
    const { parts } = device;
    const use = <Result>(run: () => Result): Promise<Result> =>
      new Promise((resolve) => {
        const now = performance.now();
        device.partsBusyUntil = Math.max(device.partsBusyUntil, now + random() ** 3 * 2000);
        after(device.partsBusyUntil - now, () => {
          if (page.isOpen) resolve(onPage(page, run));
        });
      });
    return {
      read: (tool, known) =>
        use(() =>
          [...parts.values()]
            .filter(({ part }) => part.name.startsWith(`${tool}~`))
            .flatMap(({ part, text }) => {
              if (known.get(part.name)?.version === part.version) return [{ part }];
              const value = parseJson(text);
              if (value === undefined) parts.delete(part.name);
              return value === undefined ? [] : [{ part, value }];
            }),
        ),
      write: (part, since, text) =>
        use(() => {
          const found = parts.get(part.name);
          const isFree = isFreeFor(part, found?.part, since);
          if (isFree) parts.set(part.name, { part, text: text ?? found?.text ?? '' });
          return isFree;
        }),
      clear: (who) =>
        use(() => {
          for (const { part } of parts.values()) if (who === 'all' || !isOurs(part)) parts.delete(part.name);
        }),
      pack: async (text) => text,
      unpack: async (packed) => packed,
    };
  }

  function serviceOf(page: Page<Stores>): SyncService {
    const { device } = page;
    const delay = () => {
      if (device.network === 'slow') return 350 + random() * 650;
      return device.network === 'bad' ? random() ** 3 * 8000 : 20;
    };
    const isLost = () => device.network === 'none' || (device.network === 'bad' && random() < 0.2);
    function send<Answer>(request: (service: SyncService) => Answer): Promise<Awaited<Answer>> {
      const account = accounts.get(page.user ?? '');
      return new Promise((resolve, reject) => {
        const answer = (deliver: () => void) => after(delay(), () => page.isOpen && deliver());
        const fail = () => reject(new TypeError('Failed to fetch'));
        after(delay(), async () => {
          if (isLost()) return answer(fail);
          if (!account) return answer(() => reject(new Refusal('not signed in')));
          const result = await request(createService(account));
          answer(isLost() ? fail : () => resolve(result));
        });
      });
    }
    return {
      read: (tool) => send((service) => service.read(tool)),
      times: () => send((service) => service.times()),
      partTimes: (tool) => send((service) => service.partTimes(tool)),
      earlierTimes: (tool) => send((service) => service.earlierTimes(tool)),
      save: (user, entry) => send((service) => service.save(user, entry)),
      saveBatch: (entries) => send((service) => service.saveBatch(entries)),
      saveOnUnload: (entries) => void send((service) => service.saveOnUnload(entries)).catch(() => {}),
      takeSnapshot() {},
      updateLastSeen() {},
    };
  }

  return { createDevice, openPage, publish, reopen, crash };
}
