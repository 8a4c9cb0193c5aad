import type { Page } from 'playwright-core';
import { isRecord } from '../../../app/site/lib/store/storage';
import { filledStores, type Stores, signedInOffline, wellFilled } from '../well-filled';
import { markupFrom, withMarkup } from './markup';

export interface Preparation {
  dispose(): Promise<void>;
}

/** What a page finds in page storage. */
export interface StorageState {
  values?: Record<string, string>;
  /** Changes how page storage behaves, from the next page on. */
  prepare?(page: Page): Promise<Preparation>;
}

const WRONG_VALUES = [null, 7, { an: 'object' }, [null], markupFrom('damage')];

export const empty: StorageState = {};

export const filled: StorageState = { values: wellFilled() };

/** What a store's markup is called: 'zan_eov_journal_v1' is "eov_journal". Short, for titles have their limits. */
const sourceOf = (key: string) => key.replace(/^(zan|qv|bible)_|_v\d.*/g, '');

export const filledWithMarkup: StorageState = {
  values: {
    ...wellFilled(eachStore((value, key) => withMarkup(value, sourceOf(key)))),
    ...signedInOffline(`Miriam ${markupFrom('account')}`),
  },
};

/**
 * A storage in which broken records stand beside each sound one, and what the fixture doesn't know of is a list of
 * rubbish.
 */
export const damaged: StorageState = {
  values: wellFilled(eachStore(withDamage)),
  prepare: (page) =>
    page.addInitScript(findInEveryKey, {
      text: '[null,7,"x",[],{},{"id":{},"ref":7}]',
      known: Object.keys(wellFilled()),
    }),
};

export const unreadable: StorageState = {
  prepare: (page) => page.addInitScript(findInEveryKey, { text: '{"items":[{"id":"cut o', known: [] }),
};

export const refused: StorageState = {
  prepare: (page) =>
    page.addInitScript(() => {
      for (const name of ['localStorage', 'sessionStorage', 'indexedDB']) {
        Object.defineProperty(window, name, {
          get() {
            throw new DOMException('Access is denied for this document.', 'SecurityError');
          },
        });
      }
    }),
};

function eachStore(change: (value: unknown, key: string) => unknown): Stores {
  return Object.fromEntries(Object.entries(filledStores()).map(([key, value]) => [key, change(value, key)]));
}

/** Runs in each page. No list of keys is needed: all but the known ones hold the text, until this page changes them. */
function findInEveryKey({ text, known }: { text: string; known: string[] }): void {
  const { getItem, setItem, removeItem } = Storage.prototype;
  const sound = new Set(known);
  Storage.prototype.getItem = function (key) {
    return sound.has(key) ? getItem.call(this, key) : text;
  };
  Storage.prototype.setItem = function (key, value) {
    sound.add(key);
    setItem.call(this, key, value);
  };
  Storage.prototype.removeItem = function (key) {
    sound.add(key);
    removeItem.call(this, key);
  };
}

/** Every list gets rubbish, and copies of its first record in which every other member is of a wrong kind. */
function withDamage(value: unknown): unknown {
  if (Array.isArray(value)) {
    if (typeof value[0] === 'number') return value;
    return [...value.map(withDamage), null, 7, ...brokenCopies(value[0])];
  }
  if (!isRecord(value)) return value;
  const members = Object.entries(value).map(([name, member]) => [name, withDamage(member)]);
  return { ...Object.fromEntries(members), rubbish: null };
}

function brokenCopies(record: unknown): object[] {
  if (!isRecord(record)) return [];
  return WRONG_VALUES.flatMap((wrong, kind) =>
    [0, 1].map((half) => {
      const members = Object.entries(record).map(([name, member], n) => [
        name,
        n % 2 === half ? wrong : member,
      ]);
      // Under the sound record's id a copy would only be merged away.
      return { ...Object.fromEntries(members), ...('id' in record && { id: `broken_${kind}_${half}` }) };
    }),
  );
}
