export interface VaultRecord {
  tool: string;
  /** The account's row as this device saved or took it in last; null once the user has emptied the store. */
  data: unknown;
  /** The time of the account's row that it belongs to. */
  savedAt: number;
  userId: string;
  /** By what name the windows know the value that has met the row. */
  value?: string | undefined;
}

/** What has left for the account, when, and the time of the row that it follows on. */
export interface SentCopy extends VaultRecord {
  /** An older Quorvel didn't note it. */
  sentAt?: string;
}

/** A tool's value that page storage had no room for, and the row that it had met last. */
export interface UnstoredValue {
  tool: string;
  data: unknown;
  /** By what names the windows know it and those that it goes on from. */
  line?: string[];
  userId: string;
  met: { stamp: string; copy: VaultRecord };
}

/**
 * This device's own copy of what the account holds, and a mirror of the offline queue for the case that page storage
 * refuses it. Writes wait until it is open, reads don't; nothing here ever rejects.
 */
export interface Vault {
  read(tool: string): Promise<VaultRecord | null>;
  write(copy: VaultRecord): void;
  /**
   * Writes a copy of the same row anew. Where another window has gone on to another row, that one's stays; and so does what has left since
   * the row, which may have arrived.
   */
  renew(copy: VaultRecord): void;
  /** Keeps what leaves for the account, until the next `write` or `drop`. */
  keepSent(copy: SentCopy): void;
  /** The last of them, in the order in which they left. */
  readSent(tool: string): Promise<SentCopy[]>;
  /** Keeps what page storage has refused, until the next `write` or `drop`: a window that opens goes on from there. */
  keepUnstored(value: UnstoredValue): void;
  readUnstored(tool: string): Promise<UnstoredValue | null>;
  drop(tool: string): void;
  clear(): void;
  readQueue(): Promise<Map<string, number>>;
  queue(tool: string, dirtyAt: number): void;
  /** What was queued later than the given moment stays. */
  unqueue(tool: string, upTo: number): void;
  clearQueue(): void;
  /** Fulfils once it is open; never where the browser has no database for us. */
  opened: Promise<void>;
}

/** On a bad line, so many saves in a row are kept that have no answer. */
export const MOST_COPIES = 8;

const sentName = (tool: string, sentAt = '') => `${tool}>${sentAt}`;
/** An older Quorvel has kept one, without its time. */
const sentNames = (tool: string) => IDBKeyRange.bound(sentName(tool), sentName(tool, '~'));
const unstoredName = (tool: string) => `${tool}+`;

/** Puts a copy in the place of all that was kept since the one before. */
function putCopy(saves: IDBObjectStore, copy: VaultRecord): void {
  saves.put(copy);
  for (const name of [sentNames, unstoredName]) saves.delete(name(copy.tool));
}

type Store = 'saves' | 'offline_queue';

export function openVault(): Vault {
  let database: IDBDatabase | undefined;
  const opened = new Promise<void>((resolve) => {
    openDatabase()
      .then((open) => {
        database = open;
        resolve();
      })
      .catch((error) => console.warn('[Account] no device copies:', error));
  });

  /**
   * Operations reach the database in the order in which they were asked for. They are done once they are asked for, though the
   * window be killed: page storage has noted already what they go with. But one that `asksFirst` needs the window to go on.
   */
  const change = (store: Store, run: (objects: IDBObjectStore) => void, asksFirst = false) => {
    opened.then(() => {
      try {
        const objects = database?.transaction(store, 'readwrite').objectStore(store);
        if (objects) run(objects);
        if (!asksFirst) objects?.transaction.commit();
      } catch (error) {
        console.warn('[Account] device copy not written:', error);
      }
    });
  };
  const get = async <T>(store: Store, ask: (objects: IDBObjectStore) => IDBRequest): Promise<T | null> => {
    try {
      if (!database) return null;
      return ((await answer(ask(database.transaction(store).objectStore(store)))) as T | undefined) ?? null;
    } catch {
      return null;
    }
  };

  /** What waits for the write before it, by tool. A write for each key would still be under way when the window closes. */
  const unstored = new Map<string, UnstoredValue | undefined>();
  const writeUnstored = (tool: string) =>
    change('saves', (saves) => {
      const value = unstored.get(tool);
      if (!value) return void unstored.delete(tool);
      unstored.set(tool, undefined);
      const { transaction } = saves;
      transaction.oncomplete = transaction.onabort = () => writeUnstored(tool);
      saves.put({ ...value, tool: unstoredName(tool) });
    });
  const forgetUnstored = (tool: string) => unstored.has(tool) && unstored.set(tool, undefined);

  return {
    opened,
    read: (tool) => get('saves', (saves) => saves.get(tool)),
    write(copy) {
      forgetUnstored(copy.tool);
      change('saves', (saves) => putCopy(saves, copy));
    },
    renew(copy) {
      forgetUnstored(copy.tool);
      change(
        'saves',
        (saves) => {
          const known = saves.get(copy.tool);
          known.onsuccess = () => {
            if ((known.result?.savedAt ?? copy.savedAt) !== copy.savedAt) return;
            saves.put(copy);
            saves.delete(unstoredName(copy.tool));
          };
        },
        true,
      );
    },
    keepSent: (copy) =>
      change(
        'saves',
        (saves) => {
          saves.put({ ...copy, tool: sentName(copy.tool, copy.sentAt) });
          const names = saves.getAllKeys(sentNames(copy.tool));
          names.onsuccess = () => names.result.slice(0, -MOST_COPIES).map((name) => saves.delete(name));
        },
        true,
      ),
    readSent: async (tool) =>
      (await get<SentCopy[]>('saves', (saves) => saves.getAll(sentNames(tool)))) ?? [],
    keepUnstored(value) {
      const isBusy = unstored.has(value.tool);
      unstored.set(value.tool, value);
      if (!isBusy) writeUnstored(value.tool);
    },
    readUnstored: (tool) => get('saves', (saves) => saves.get(unstoredName(tool))),
    drop(tool) {
      forgetUnstored(tool);
      change('saves', (saves) => {
        for (const name of [tool, sentNames(tool), unstoredName(tool)]) saves.delete(name);
      });
    },
    clear() {
      for (const tool of unstored.keys()) forgetUnstored(tool);
      change('saves', (saves) => saves.clear());
    },
    async readQueue() {
      const entries = await get<{ tool: string; dirtyAt?: number }[]>('offline_queue', (queue) =>
        queue.getAll(),
      );
      return new Map((entries ?? []).map(({ tool, dirtyAt = 0 }) => [tool, dirtyAt]));
    },
    queue: (tool, dirtyAt) => change('offline_queue', (queue) => queue.put({ tool, dirtyAt })),
    unqueue(tool, upTo) {
      if (upTo === Number.POSITIVE_INFINITY) return change('offline_queue', (queue) => queue.delete(tool));
      change(
        'offline_queue',
        (queue) => {
          const known = queue.get(tool);
          known.onsuccess = () => known.result?.dirtyAt <= upTo && queue.delete(tool);
        },
        true,
      );
    },
    clearQueue: () => change('offline_queue', (queue) => queue.clear()),
  };
}

async function openDatabase(): Promise<IDBDatabase> {
  const request = indexedDB.open('qv-vault-v1', 2);
  request.onupgradeneeded = () => {
    const { objectStoreNames } = request.result;
    for (const store of ['saves', 'offline_queue'] satisfies Store[]) {
      if (!objectStoreNames.contains(store)) request.result.createObjectStore(store, { keyPath: 'tool' });
    }
  };
  const database = (await answer(request)) as IDBDatabase;
  // Another page may want to renew the database one day: this one doesn't stand in its way.
  database.onversionchange = () => database.close();
  return database;
}

function answer(request: IDBRequest): Promise<unknown> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}
