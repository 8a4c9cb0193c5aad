import { fromBase64, toBase64 } from '../basics/base64';
import { waitAtMost } from '../basics/timing';
import { OWNER_KEY } from './account';
import { parseJson, readText } from './storage';

/** What a device notes of a part; its text lies beside it. */
export interface StoredPart {
  /** "notebook~07", as its row in the account. */
  name: string;
  /** Another one for each text. */
  version: string;
  /** Whose data the device held; null where nobody had signed in. */
  owner: string | null;
  /** The time of the account's row that it follows on. */
  follows: string | null;
  /** Whether it holds anything that this row lacks. */
  isChanged: boolean;
  /**
   * Of each record that was changed here since, what the account has; null for nothing, or the same. Once the row has them
   * all, what it had before.
   */
  before?: Record<string, unknown>;
  /**
   * By what names its last texts have left for the account. One whose answer got lost comes back from there as if another device had
   * saved it.
   */
  sent?: string[];
}

type Noted = Pick<StoredPart, 'name'> & Partial<StoredPart>;

export interface FoundPart {
  part: StoredPart;
  value?: unknown;
}

/** The parts of all stores on this device. */
export interface PartsDatabase {
  /**
   * A tool's parts, with the values of those that aren't known in this version. One that the disk has lost is taken out, so
   * that it comes back as a new one does: from the application's copy, or else from the account.
   */
  read(tool: string, known: Map<string, StoredPart>): Promise<FoundPart[]>;
  /** Without a text, the last one stays. False where another page has written the part since the given version. */
  write(part: StoredPart, since: string | undefined, text?: string): Promise<boolean>;
  /** Removes the parts of everybody, or of all but whom the device's data belongs to. */
  clear(who: 'all' | 'others'): Promise<void>;
  /** Makes of a text what its row holds. */
  pack(text: string): Promise<string>;
  unpack(packed: string): Promise<string>;
}

declare global {
  interface Window {
    /** The page's way to the parts. Its scripts share one. */
    __qvParts?: PartsDatabase;
  }
  interface WindowEventMap {
    /** The disk has lost older records of a tool, and the application had no copy. */
    'qv:records-lost': CustomEvent<{ tool: string; areInAccount: boolean }>;
  }
}

/** What the browser calls it where a file of its database is gone or damaged. */
const DAMAGES = new Set(['NotReadableError', 'UnknownError', 'DataError']);
const RESTORE_MS = 10_000;

const partsOf = (tool: string) => IDBKeyRange.bound(`${tool}~`, `${tool}~~`);

export function partsDatabase(): PartsDatabase {
  window.__qvParts ??= createPartsDatabase();
  return window.__qvParts;
}

function createPartsDatabase(): PartsDatabase {
  let opened: Promise<IDBDatabase> | undefined;

  async function use<Result>(
    mode: IDBTransactionMode,
    run: (parts: IDBObjectStore, texts: IDBObjectStore) => Result,
  ): Promise<Result> {
    opened ??= openDatabase(() => {
      opened = undefined;
    });
    const transaction = (await opened).transaction(['parts', 'texts'], mode);
    const result = run(transaction.objectStore('parts'), transaction.objectStore('texts'));
    return new Promise((resolve, reject) => {
      // Only then is it on the disk.
      transaction.oncomplete = () => resolve(result);
      transaction.onabort = () => reject(transaction.error);
    });
  }

  const readAll = (tool: string, known: Map<string, StoredPart>) =>
    use('readonly', (parts, texts) => {
      const found: FoundPart[] = [];
      listen(parts.getAll(partsOf(tool)), (all: StoredPart[]) => {
        for (const part of all) {
          const entry: FoundPart = { part };
          found.push(entry);
          if (known.get(part.name)?.version === part.version) continue;
          listen(texts.get(part.name), (text) => {
            entry.value = parseJson(text ?? null);
            if (entry.value === undefined) texts.transaction.abort();
          });
        }
      });
      return found;
    });

  /** What is still known of a part that can't be read any more; nothing of a sound one. */
  async function damaged(name: string): Promise<Noted | undefined> {
    let noted: Noted = { name };
    let value: unknown;
    try {
      await use('readonly', (parts, texts) => {
        listen(parts.get(name), (part) => {
          noted = part ?? noted;
        });
        listen(texts.get(name), (text) => {
          value = parseJson(text ?? null);
        });
      });
    } catch (error) {
      if (error instanceof DOMException && DAMAGES.has(error.name)) return noted;
      throw error;
    }
    return value === undefined ? noted : undefined;
  }

  async function takeOutDamaged(range?: IDBKeyRange): Promise<Noted[]> {
    const names: string[] = [];
    await use('readonly', (parts) =>
      listen(parts.getAllKeys(range), (keys) => names.push(...keys.map(String))),
    );
    const lost: Noted[] = [];
    for (const name of names) {
      const noted = await damaged(name);
      if (noted) lost.push(noted);
    }
    await use('readwrite', (parts, texts) => {
      for (const { name } of lost) for (const store of [parts, texts]) store.delete(name);
    });
    return lost;
  }

  async function read(
    tool: string,
    known: Map<string, StoredPart>,
    restore = () => window.qvDesktop?.restoreParts(),
  ): Promise<FoundPart[]> {
    try {
      return await readAll(tool, known);
    } catch (error) {
      const lost = await takeOutDamaged(partsOf(tool));
      if (lost.length === 0) throw error;
      console.warn('[Store] lost on this disk:', ...lost.map(({ name }) => name));
      await waitAtMost(RESTORE_MS, restore()).catch(() => {});
      const found = await read(tool, known, async () => {});
      const isHere = ({ name }: Noted) => known.has(name) || found.some(({ part }) => part.name === name);
      const missing = lost.filter((part) => !isHere(part));
      if (missing.length > 0) {
        const areInAccount = missing.every(({ follows }) => follows !== null);
        window.dispatchEvent(new CustomEvent('qv:records-lost', { detail: { tool, areInAccount } }));
      }
      return found;
    }
  }

  return {
    read: (tool, known) => read(tool, known),
    async write(part, since, text) {
      const answer = await use('readwrite', (parts, texts) => {
        const result = { isFree: false };
        listen(parts.get(part.name), (found) => {
          result.isFree = isFreeFor(part, found, since);
          if (!result.isFree) return;
          parts.put(part);
          if (text !== undefined) texts.put(text, part.name);
        });
        return result;
      });
      return answer.isFree;
    },
    async clear(who) {
      // Whose they are, nobody could tell.
      if (who === 'others') await takeOutDamaged();
      await use('readwrite', (parts, texts) => {
        if (who === 'all') for (const store of [parts, texts]) store.clear();
        else
          listen(parts.getAll(), (all: StoredPart[]) => {
            for (const { name } of all.filter((part) => !isOurs(part)))
              for (const store of [parts, texts]) store.delete(name);
          });
      });
    },
    async pack(text) {
      const packed = new Blob([text]).stream().pipeThrough(new CompressionStream('gzip'));
      return toBase64(new Uint8Array(await new Response(packed).arrayBuffer()));
    },
    unpack(packed) {
      const stream = new Blob([fromBase64(packed)]).stream();
      return new Response(stream.pipeThrough(new DecompressionStream('gzip'))).text();
    },
  };
}

function listen<Result>(request: IDBRequest<Result>, take: (result: Result) => void): void {
  request.onsuccess = () => take(request.result);
}

/** Whether a part may take the place of what is found there. */
export function isFreeFor(
  part: StoredPart,
  found: StoredPart | undefined,
  since: string | undefined,
): boolean {
  // Another page may have signed the user out, and the next one in.
  if (part.owner !== readText(OWNER_KEY)) return false;
  return found?.version === since || (found !== undefined && !isOurs(found));
}

/** Whether a part belongs to whom the device's data belongs to. What lay there before the sign-in has joined it. */
export function isOurs({ owner }: StoredPart): boolean {
  return owner === null || owner === readText(OWNER_KEY);
}

function openDatabase(onLost: () => void): Promise<IDBDatabase> {
  return new Promise((resolve, reject) => {
    const request = indexedDB.open('qv-parts-v1', 1);
    request.onupgradeneeded = () => {
      request.result.createObjectStore('parts', { keyPath: 'name' });
      request.result.createObjectStore('texts');
    };
    request.onerror = () => reject(request.error);
    request.onsuccess = () => {
      // Another page may want to renew the database one day: this one doesn't stand in its way.
      request.result.onversionchange = () => request.result.close();
      request.result.onclose = onLost;
      resolve(request.result);
    };
  });
}
