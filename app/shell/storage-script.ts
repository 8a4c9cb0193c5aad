/** Under this key, page storage counts its changes. If it has counted less than its copy, it has lost some. */
export const COUNTER = 'qv_changes_v1';

type Item<Value = string> = [key: string, value: Value];

/** How much is stored. */
export interface StorageState {
  /** How far page storage has counted. */
  count: number;
  /** The characters in it. */
  size: number;
}

/** What a frame tells the shell. */
export type StorageMessage =
  /** Without a value, the key has been removed. `isAll` says that nothing else is stored. */
  | { type: 'store'; items: Item<string | null>[]; isAll: boolean }
  /** A page opens, and finds this. */
  | ({ type: 'open' } & StorageState)
  /** A page finds less than there was, and waits until all is put back. */
  | { type: 'lost' };

/** What the shell tells the frames, as the type of the event `quorvel:storage`. */
export type StorageNews = 'tellAll' | 'diskFull' | 'diskHasRoom';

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
    if (found.count < copied.count || found.size < copied.size) {
      // None of the page's own scripts may run on what is left.
      window.stop();
      tell({ type: 'lost' });
      return;
    }
    tell({ type: 'open', ...found });
  }

  const { setItem, removeItem } = Storage.prototype;
  const changed = new Set<string>();
  let isDiskFull = false;
  let isClosing = false;
  let timer: number | undefined;
  /** A page that opens has better things to do. */
  let pause = 2000;

  function tellItems(keys: string[], isAll = false): void {
    const items = [counter, ...keys].map((key): Item<string | null> => [key, localStorage.getItem(key)]);
    tell({ type: 'store', items, isAll });
  }

  function tellChanges(): void {
    clearTimeout(timer);
    timer = undefined;
    if (changed.size === 0) return;
    const start = performance.now();
    tellItems([...changed]);
    changed.clear();
    // Large values may take their time, but not from who is typing.
    pause = Math.max(200, 50 * (performance.now() - start));
  }

  /** Counts before the first change that waits to be told. Should it never be, page storage has counted further. */
  function countChange(): void {
    if (changed.size > 0) return;
    try {
      setItem.call(localStorage, counter, `${count() + 1}`);
    } catch {
      // Page storage is full.
    }
  }

  function noteChange(key: string): void {
    changed.add(key);
    if (isClosing) tellChanges();
    else timer ??= window.setTimeout(requestIdleCallback, pause, tellChanges, { timeout: 1000 });
  }

  Storage.prototype.setItem = function (key, value) {
    if (this !== localStorage) return setItem.call(this, key, value);
    if (isDiskFull) throw new DOMException('The disk is full.', 'QuotaExceededError');
    countChange();
    setItem.call(this, key, value);
    noteChange(String(key));
  };
  Storage.prototype.removeItem = function (key) {
    if (this !== localStorage) return removeItem.call(this, key);
    countChange();
    removeItem.call(this, key);
    noteChange(String(key));
  };
  Storage.prototype.clear = function () {
    for (const key of Object.keys(this)) if (key !== counter) this.removeItem(key);
  };

  const answers: Record<StorageNews, () => void> = {
    tellAll: () =>
      void setTimeout(requestIdleCallback, pause, () => tellItems(Object.keys(localStorage), true)),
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

  /** The browser waits for what happens before it unloads a page, but not always for the rest. */
  function close(): void {
    isClosing = true;
    tellChanges();
    // The user may have chosen to stay.
    setTimeout(() => {
      isClosing = false;
    }, 1000);
  }
  addEventListener('beforeunload', close);
  addEventListener('pagehide', close);
}

/** Puts back what page storage has lost. If it still counts, it has only fallen back to an earlier state. */
export function restoreStorage(items: Item[], counter: string): void {
  if (localStorage.getItem(counter) !== null) localStorage.clear();
  for (const [key, value] of items) {
    // What was written since the loss is mostly less than what was there.
    if ((localStorage.getItem(key) ?? '').length <= value.length) localStorage.setItem(key, value);
  }
}
