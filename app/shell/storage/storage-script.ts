/**
 * Under this key, page storage counts its changes. If it has counted less than its copy, it has lost some. If it has
 * counted as far, it holds the very same, or one value has fallen back to an earlier one.
 */
export const COUNTER = 'qv_changes_v1';

/**
 * A changed value: the given text stands in place of what stood between `start` and `end` of one that was `length` long.
 * Without a text, the key has been removed.
 */
export interface StorageChange {
  key: string;
  text: string | null;
  start: number;
  end: number;
  length: number;
}

/** How much is stored. */
export interface StorageState {
  /** How far page storage has counted. */
  count: number;
  /** The characters in it. */
  size: number;
}

/** What a frame tells the shell. */
export type StorageMessage =
  /** How far page storage has counted, and what has changed. */
  | { type: 'store'; count: number; changes: StorageChange[] }
  /** All values have been told, and these are the only ones. */
  | { type: 'all'; keys: string[] }
  /** A page opens, and finds this. */
  | ({ type: 'open' } & StorageState)
  /** A page finds less than there was, and waits until all is put back. */
  | { type: 'lost' };

/** What the shell tells the frames, as the type of the event `quorvel:storage`. */
export type StorageNews = 'tellAll' | 'diskFull' | 'diskHasRoom';

interface StorageFollower {
  /** Carries out a change. */
  change(key: string, write: () => void): void;
  isDiskFull(): boolean;
  /** Tells at once what has changed, and all that still changes. */
  close(): void;
}

// The functions below travel to the page as text, so they can use nothing from outside themselves.

/**
 * Tells the shell what the frame writes to page storage, while the page is idle. To hear it by the debugging protocol
 * would take longer than the writing itself, and miss what a closing page writes.
 */
export function followStorage(
  tell: (message: StorageMessage) => void,
  origin: string,
  counter: string,
  copied: StorageState,
): void {
  if (self.origin !== origin) return;
  const count = () => Number(localStorage.getItem(counter));
  const sizeOf = (items: [string, string][]) =>
    items.reduce((size, [key, value]) => size + key.length + value.length, 0);

  if (window === top) {
    // After a change there is nothing to compare the size with.
    const found = {
      count: count(),
      size: count() === copied.count ? sizeOf(Object.entries(localStorage)) : copied.size,
    };
    if (found.count < copied.count || (copied.size > 0 && found.size !== copied.size)) {
      // None of the page's own scripts may run on what is left.
      window.stop();
      tell({ type: 'lost' });
      return;
    }
    tell({ type: 'open', ...found });
  }

  const { setItem, removeItem } = Storage.prototype;

  /** Follows the page with all its frames. */
  function createFollower(): StorageFollower {
    /** What has changed, as it was when the shell last heard of it. */
    const changed = new Map<string, string | null>();
    let isDiskFull = false;
    let isClosing = false;
    let timer: number | undefined;
    /** Short enough that little is lost with a browser that crashes: it waits a second itself before it writes. */
    let pause = 100;

    /** Tells only what differs: long messages take long, and may come too late from a page that closes. */
    function changeOf(key: string, before: string): StorageChange {
      const text = localStorage.getItem(key);
      const { length } = before;
      if (text === null) return { key, text, start: 0, end: length, length };
      const shorter = Math.min(length, text.length);
      let start = 0;
      while (start < shorter && before.charCodeAt(start) === text.charCodeAt(start)) start++;
      let rest = 0;
      while (
        rest < shorter - start &&
        before.charCodeAt(length - rest - 1) === text.charCodeAt(text.length - rest - 1)
      )
        rest++;
      return { key, text: text.slice(start, text.length - rest), start, end: length - rest, length };
    }

    function tellChanges(): void {
      clearTimeout(timer);
      timer = undefined;
      if (changed.size === 0) return;
      const start = performance.now();
      const changes = [...changed].map(([key, before]) => changeOf(key, before ?? ''));
      changed.clear();
      tell({ type: 'store', count: count(), changes });
      // A long value takes longer to compare, but mustn't hold up who is typing.
      pause = Math.max(100, 20 * (performance.now() - start));
    }

    async function tellAll(): Promise<void> {
      // A page that opens has better things to do.
      await new Promise((resolve) => setTimeout(resolve, 2000));
      for (const key of Object.keys(localStorage)) {
        await new Promise((resolve) => requestIdleCallback(resolve));
        // What still waits to be told has been counted already.
        const told = changed.size > 0 ? count() - 1 : count();
        tell({ type: 'store', count: told, changes: [changeOf(key, '')] });
        if (changed.has(key)) changed.set(key, localStorage.getItem(key));
      }
      tell({ type: 'all', keys: Object.keys(localStorage) });
    }

    const answers: Record<StorageNews, () => void> = {
      tellAll,
      diskFull() {
        isDiskFull = true;
      },
      diskHasRoom() {
        isDiskFull = false;
        // Stores then write what was refused.
        dispatchEvent(new StorageEvent('storage'));
      },
    };
    addEventListener('quorvel:storage', (event) => answers[(event as CustomEvent<StorageNews>).detail]());

    return {
      change(key, write) {
        // Counted first: should the change never be told, page storage has counted further than its copy.
        if (changed.size === 0) {
          try {
            setItem.call(localStorage, counter, `${count() + 1}`);
          } catch {
            // Page storage is full.
          }
        }
        if (!changed.has(key)) changed.set(key, localStorage.getItem(key));
        write();
        if (isClosing) tellChanges();
        else timer ??= window.setTimeout(requestIdleCallback, pause, tellChanges, { timeout: 200 });
      },
      isDiskFull: () => isDiskFull,
      close() {
        isClosing = true;
        tellChanges();
        // The user may have chosen to stay, or only a frame has gone.
        setTimeout(() => {
          isClosing = false;
        }, 1000);
      },
    };
  }

  const name = Symbol.for('quorvel:storage');
  if (window === top) Object.defineProperty(window, name, { value: createFollower() });
  const follower: StorageFollower | undefined = Reflect.get(top ?? window, name);
  // The page came before its script, and is about to open anew.
  if (!follower) return;

  function refuseIfFull(): void {
    if (follower?.isDiskFull()) throw new DOMException('The disk is full.', 'QuotaExceededError');
  }

  Storage.prototype.setItem = function (key, value) {
    if (this !== localStorage) return setItem.call(this, key, value);
    refuseIfFull();
    follower.change(String(key), () => setItem.call(this, key, value));
  };
  // After one write that failed, the browser throws all databases away.
  const { put } = IDBObjectStore.prototype;
  IDBObjectStore.prototype.put = function (...entry) {
    refuseIfFull();
    return put.apply(this, entry);
  };
  Storage.prototype.removeItem = function (key) {
    if (this !== localStorage) return removeItem.call(this, key);
    follower.change(String(key), () => removeItem.call(this, key));
  };
  Storage.prototype.clear = function () {
    for (const key of Object.keys(this)) if (key !== counter) this.removeItem(key);
  };
  // The browser waits for what happens before it unloads a page, but not always for the rest.
  for (const event of ['beforeunload', 'pagehide']) addEventListener(event, follower.close);
}

/** Puts back what page storage has lost. If it still counts, it has only fallen back to an earlier state. */
export function restoreStorage(items: [key: string, value: string][], counter: string): void {
  const isEmptied = localStorage.getItem(counter) === null;
  if (!isEmptied) localStorage.clear();
  for (const [key, value] of items) {
    // What was written since the loss is mostly less than what was there.
    if ((localStorage.getItem(key) ?? '').length <= value.length) localStorage.setItem(key, value);
  }
  // The copy has yet to hear of that.
  if (isEmptied) localStorage.setItem(counter, `${Number(localStorage.getItem(counter)) + 1}`);
}
