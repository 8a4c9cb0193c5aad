import type { SafeStorage } from '../safe-storage';

const memory = new Map<string, string>();

const inMemory: SafeStorage = {
  get length() {
    return memory.size;
  },
  getItem: (key) => memory.get(String(key)) ?? null,
  setItem: (key, value) => void memory.set(String(key), String(value)),
  removeItem: (key) => void memory.delete(String(key)),
  key: (index) => [...memory.keys()][index] ?? null,
};

/** Page storage itself, unless the browser refuses it. One that is merely full still holds all that was written. */
function persistentStorage(): Storage | undefined {
  try {
    const probe = '__safe_ls_test__';
    localStorage.setItem(probe, '1');
    localStorage.removeItem(probe);
    return localStorage;
  } catch (error) {
    const isFull = error instanceof DOMException && error.name === 'QuotaExceededError';
    return isFull && localStorage.length > 0 ? localStorage : undefined;
  }
}

const store: SafeStorage = (persistentStorage() as SafeStorage | undefined) ?? inMemory;

/** Makes a call of page storage. One that it refuses, such as a write when it is full, goes to the memory instead. */
function attempt<T>(call: (storage: SafeStorage) => T): T {
  try {
    return call(store);
  } catch {
    return call(inMemory);
  }
}

export const safeStorage: SafeStorage = {
  get length() {
    return attempt((storage) => storage.length);
  },
  getItem: (key) => attempt((storage) => storage.getItem(key)),
  setItem: (key, value) => attempt((storage) => storage.setItem(key, value)),
  removeItem: (key) => attempt((storage) => storage.removeItem(key)),
  key: (index) => attempt((storage) => storage.key(index)),
};
