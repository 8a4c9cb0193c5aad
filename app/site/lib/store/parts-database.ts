import { fromBase64, toBase64 } from '../basics/base64';
import { OWNER_KEY } from './account';
import { readText } from './storage';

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
}

/** The parts of all stores on this device. */
export interface PartsDatabase {
  /** A tool's parts, with the texts of those that aren't known in this version. */
  read(tool: string, known: Map<string, StoredPart>): Promise<{ part: StoredPart; text?: string }[]>;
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
}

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

  return {
    read: (tool, known) =>
      use('readonly', (parts, texts) => {
        const found: { part: StoredPart; text?: string }[] = [];
        listen(parts.getAll(IDBKeyRange.bound(`${tool}~`, `${tool}~~`)), (all: StoredPart[]) => {
          for (const part of all) {
            const entry: (typeof found)[number] = { part };
            found.push(entry);
            if (known.get(part.name)?.version === part.version) continue;
            listen(texts.get(part.name), (text) => {
              entry.text = text;
            });
          }
        });
        return found;
      }),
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
    clear: (who) =>
      use('readwrite', (parts, texts) =>
        listen(parts.getAll(), (all: StoredPart[]) => {
          for (const part of all.filter((each) => who === 'all' || !isOurs(each))) {
            parts.delete(part.name);
            texts.delete(part.name);
          }
        }),
      ),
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
