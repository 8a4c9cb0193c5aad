import {
  type GuideMemory,
  memoryStore,
  withInteraction,
  withName,
  withPreference,
} from '../guide/memory/memory';
import { removeKey } from '../lib/store/storage';
import { createStore } from '../lib/store/synced-store';

/** What the guide remembers of its user, from page to page and from device to device. */
export interface QvGuideMemory {
  load(): GuideMemory;
  /** Remembers a question, and the name of the page on which it was asked. */
  addInteraction(topic?: string, page?: string): void;
  /** A few sentences, or nothing. */
  getSummary(): string;
  setName(name?: string | null): void;
  addPreference(preference?: string): void;
  /** Forgets everything on this device. What the account has saved stays there. */
  clear(): void;
}

declare global {
  interface Window {
    QvGuideMemory?: QvGuideMemory;
  }
}

function createMemory(): QvGuideMemory {
  const store = createStore(memoryStore);
  const { read } = store;

  function keep(memory: GuideMemory): void {
    if (memory !== read()) store.write(memory);
  }

  return {
    load: read,
    addInteraction: (topic, page) => keep(withInteraction(read(), topic, page)),
    getSummary: () => read().summary,
    setName: (name) => keep(withName(read(), name)),
    addPreference: (preference) => keep(withPreference(read(), preference)),
    clear: () => removeKey(memoryStore.key),
  };
}

window.QvGuideMemory ??= createMemory();
