import type { SyncHandle } from '../types';
import { bindSync } from './binding';
import { handleSignedIn } from './session';
import { createSync, Refusal, type SavedRow, type Sync, type SyncService } from './state';
import type { VaultRecord } from './vault';

/** The account as the service holds it, shared by all devices of a test. */
export interface TestAccount {
  rows: Map<string, SavedRow>;
  /** What the devices asked for, in order: 'read notes', 'batch notes,plans'. */
  requests: string[];
  /** Makes every request fail: the service refuses, or isn't reached. */
  trouble: 'refused' | 'unreached' | undefined;
}

export interface Store {
  value: unknown;
  handle: SyncHandle;
  refreshed: number;
}

export interface TestDevice {
  sync: Sync;
  copies: Map<string, VaultRecord>;
  storage: Map<string, string>;
  stores: Record<string, Store>;
  /** Changes a store as its user would. */
  edit(tool: string, value: unknown): void;
}

export function createAccount(): TestAccount {
  return { rows: new Map(), requests: [], trouble: undefined };
}

/** A page with the named stores, which hold lists of words and merge by taking all words of both. */
export function createDevice(account: TestAccount, tools: string[]): TestDevice {
  const storage = new Map<string, string>();
  const copies = new Map<string, VaultRecord>();
  const queue = new Map<string, number>();
  const sync = createSync({
    service: createService(account),
    isOnline: () => account.trouble !== 'unreached',
    storage: {
      get length() {
        return storage.size;
      },
      key: (index) => [...storage.keys()][index] ?? null,
      getItem: (key) => storage.get(key) ?? null,
      setItem: (key, value) => void storage.set(key, value),
      removeItem: (key) => void storage.delete(key),
    },
    vault: {
      opened: Promise.resolve(),
      read: async (tool) => copies.get(tool) ?? null,
      write: (tool, data) => void copies.set(tool, { tool, data, savedAt: Date.now() }),
      clear: () => copies.clear(),
      readQueue: async () => queue,
      queue: (tool, dirtyAt) => void queue.set(tool, dirtyAt),
      unqueue: (tool) => void queue.delete(tool),
      clearQueue: () => queue.clear(),
    },
  });
  const stores: Record<string, Store> = {};
  for (const tool of tools) {
    const store: Store = { value: [], handle: { notifyLocalChange() {} }, refreshed: 0 };
    stores[tool] = store;
    store.handle = bindSync(sync, tool, {
      getLocal: () => store.value,
      setLocal: (value) => {
        store.value = value;
      },
      mergeLocal: (local, remote) => [...new Set([...(local as string[]), ...(remote as string[])])].sort(),
      emptyValue: [],
      onRemoteUpdate: () => {
        store.refreshed += 1;
      },
    });
  }
  const edit = (tool: string, value: unknown) => {
    const store = stores[tool];
    if (!store) throw new Error(`The device has no ${tool}.`);
    store.value = value;
    store.handle.notifyLocalChange();
  };
  return { sync, copies, storage, stores, edit };
}

export function signIn({ sync }: TestDevice, userId = 'ruth'): Promise<void> {
  return handleSignedIn(sync, { userId, token: `token of ${userId}` });
}

function createService(account: TestAccount): SyncService {
  const ask = async (request: string) => {
    account.requests.push(request);
    if (account.trouble === 'refused') throw new Refusal('the service refuses');
    if (account.trouble === 'unreached') throw new TypeError('Failed to fetch');
  };
  return {
    async read(tool) {
      await ask(`read ${tool}`);
      return structuredClone(account.rows.get(tool));
    },
    async readTimes(tools) {
      await ask(`times ${tools}`);
      return new Map(tools.map((tool) => [tool, account.rows.get(tool)?.updated_at ?? '']));
    },
    async save(body) {
      const { tool, data, updated_at } = JSON.parse(body);
      await ask(`save ${tool}`);
      account.rows.set(tool, { data, updated_at });
    },
    async saveBatch(entries) {
      await ask(`batch ${entries.map(({ tool }) => tool)}`);
      for (const { tool, data, updated_at } of structuredClone(entries))
        account.rows.set(tool, { data, updated_at });
      return entries.map(({ tool }) => ({ tool, ok: true }));
    },
    saveOnUnload: (entries) => void account.requests.push(`unload ${entries.map(({ tool }) => tool)}`),
    takeSnapshot: () => void account.requests.push('snapshot'),
    updateLastSeen: () => {},
  };
}
