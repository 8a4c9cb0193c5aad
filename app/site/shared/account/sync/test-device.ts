import { after } from '../../../lib/basics/timing';
import type { SyncHandle } from '../types';
import { bindSync } from './binding';
import { handleSignedIn } from './session';
import {
  createSync,
  Refusal,
  type SaveAnswer,
  type SavedRow,
  type SaveEntry,
  type Sync,
  type SyncService,
} from './state';
import { MOST_COPIES, type SentCopy, type UnstoredValue, type Vault, type VaultRecord } from './vault';

/** The account as the service holds it, shared by all devices of a test. */
export interface TestAccount {
  rows: Map<string, SavedRow>;
  /** For each row the times of those before it, the latest first. */
  earlier: Map<string, string[]>;
  /** What the devices asked for, in order: 'read notes', 'batch notes,plans'. */
  requests: string[];
  /** Makes every request fail: the service refuses, or isn't reached. Or a batch is broken off after its first tool. */
  trouble: 'refused' | 'unreached' | 'half' | undefined;
  /** How long a request takes to arrive, and the answer to come back, in milliseconds. */
  latency: number;
}

export interface Store {
  value: unknown;
  handle: Pick<SyncHandle, 'notifyLocalChange'>;
  refreshed: number;
}

/** One page on a device. */
export interface TestDevice {
  sync: Sync;
  copies: Map<string, VaultRecord>;
  storage: Map<string, string>;
  stores: Record<string, Store>;
  /** Each time the page has asked to be opened anew: whether the next one is to wipe. */
  reopened: boolean[];
  /** Changes a store as its user would. */
  edit(tool: string, value: unknown): void;
}

export function createAccount(): TestAccount {
  return { rows: new Map(), earlier: new Map(), requests: [], trouble: undefined, latency: 0 };
}

interface DeviceOptions {
  /** Another page that is open on the same device. */
  beside?: TestDevice;
  /** False for stores whose value the account's replaces. */
  merges?: boolean;
}

/** A page with the named stores, which hold lists of words and merge by taking all words of both. */
export function createDevice(
  account: TestAccount,
  tools: string[],
  { beside, merges = true }: DeviceOptions = {},
): TestDevice {
  const storage = beside?.storage ?? new Map<string, string>();
  const copies = beside?.copies ?? new Map<string, VaultRecord>();
  const reopened: boolean[] = [];
  const sync = createSync({
    service: createService(account),
    reopen: (wipes) => void reopened.push(wipes),
    isOnline: () => account.trouble !== 'unreached',
    alone: (_, work) => work(),
    tell() {},
    storage: {
      get length() {
        return storage.size;
      },
      key: (index) => [...storage.keys()][index] ?? null,
      getItem: (key) => storage.get(key) ?? null,
      setItem: (key, value) => void storage.set(key, value),
      removeItem: (key) => void storage.delete(key),
    },
    vault: beside?.sync.vault ?? createVault(copies),
    parts: {
      read: async () => [],
      write: async () => true,
      clear: async () => {},
      pack: async (text) => text,
      unpack: async (packed) => packed,
    },
  });
  const stores: Record<string, Store> = {};
  for (const tool of tools) {
    const key = `value of ${tool}`;
    const store: Store = {
      get value() {
        return JSON.parse(storage.get(key) ?? '[]');
      },
      set value(value) {
        storage.set(key, JSON.stringify(value));
      },
      handle: { notifyLocalChange() {} },
      refreshed: 0,
    };
    stores[tool] = store;
    store.handle = bindSync(sync, tool, {
      getLocal: () => store.value,
      setLocal: (value) => {
        store.value = value;
      },
      ...(merges && {
        mergeLocal: (local, remote) => [...new Set([...(local as string[]), ...(remote as string[])])].sort(),
      }),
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
  return { sync, copies, storage, stores, reopened, edit };
}

export function createVault(copies = new Map<string, VaultRecord>()): Vault {
  const queue = new Map<string, number>();
  const sent = new Map<string, SentCopy[]>();
  const unstored = new Map<string, UnstoredValue>();
  function write(copy: VaultRecord): void {
    copies.set(copy.tool, copy);
    for (const all of [sent, unstored]) all.delete(copy.tool);
  }
  return {
    opened: Promise.resolve(),
    read: async (tool) => copies.get(tool) ?? null,
    write,
    renew(copy) {
      if ((copies.get(copy.tool)?.savedAt ?? copy.savedAt) !== copy.savedAt) return;
      copies.set(copy.tool, copy);
      unstored.delete(copy.tool);
    },
    keepSent: (copy) => void sent.set(copy.tool, [...(sent.get(copy.tool) ?? []), copy].slice(-MOST_COPIES)),
    readSent: async (tool) => sent.get(tool) ?? [],
    keepUnstored: (value) => void unstored.set(value.tool, structuredClone(value)),
    readUnstored: async (tool) => structuredClone(unstored.get(tool)) ?? null,
    drop: (tool) => [copies, sent, unstored].forEach((all) => void all.delete(tool)),
    clear: () => [copies, sent, unstored].forEach((all) => void all.clear()),
    readQueue: async () => new Map(queue),
    queue: (tool, dirtyAt) => void queue.set(tool, dirtyAt),
    unqueue: (tool, upTo) => void ((queue.get(tool) ?? 0) <= upTo && queue.delete(tool)),
    clearQueue: () => queue.clear(),
  };
}

export function signIn({ sync }: TestDevice, userId = 'ruth'): Promise<void> {
  return handleSignedIn(sync, userId);
}

export function createService(account: TestAccount): SyncService {
  const travel = () => account.latency && after(account.latency);
  /** Does what is asked at the moment when the request arrives. */
  const ask = async <T>(request: string, answer: () => T): Promise<T> => {
    account.requests.push(request);
    await travel();
    if (account.trouble === 'refused') throw new Refusal('the service refuses');
    if (account.trouble === 'unreached') throw new TypeError('Failed to fetch');
    const result = structuredClone(answer());
    await travel();
    return result;
  };
  const timesOf = (isMeant: (name: string) => boolean) => {
    const rows = [...account.rows].filter(([name]) => isMeant(name));
    return new Map(rows.map(([name, { updated_at }]) => [name, updated_at ?? '']));
  };
  /** False where another row stands than the one that the entry follows on. */
  const store = ({ tool, data, updated_at, seen }: SaveEntry): boolean => {
    const row = account.rows.get(tool);
    if (row && seen !== undefined && seen !== row.updated_at) return false;
    if (row) account.earlier.set(tool, [row.updated_at ?? '', ...(account.earlier.get(tool) ?? [])]);
    account.rows.set(tool, { data, updated_at });
    return true;
  };
  return {
    read: (tool) => ask(`read ${tool}`, () => account.rows.get(tool)),
    times: () => ask('times', () => timesOf((name) => !name.includes('~'))),
    partTimes: (tool) => ask(`parts ${tool}`, () => timesOf((name) => name.startsWith(`${tool}~`))),
    earlierTimes: (tool) => ask(`earlier ${tool}`, () => account.earlier.get(tool) ?? []),
    save: (_, entry) => {
      const sent = structuredClone(entry);
      return ask(`save ${entry.tool}`, () => store(sent));
    },
    saveBatch: (entries) => {
      const sent = structuredClone(entries);
      return ask(`batch ${entries.map(({ tool }) => tool)}`, () =>
        (account.trouble === 'half' ? sent.slice(0, 1) : sent).map((entry): SaveAnswer => {
          const ok = store(entry);
          return { tool: entry.tool, ok, error: ok ? undefined : 'changed_elsewhere' };
        }),
      );
    },
    saveOnUnload(entries) {
      account.requests.push(`unload ${entries.map(({ tool }) => tool)}`);
      if (!account.trouble) for (const entry of structuredClone(entries)) store(entry);
    },
    takeSnapshot: () => void account.requests.push('snapshot'),
    updateLastSeen: () => {},
  };
}
