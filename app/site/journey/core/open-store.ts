import { tellAll } from '../../lib/basics/listeners';
import { createStore, type StoreParts } from '../../lib/store/synced-store';

/** What the modules of studies, goals and messages have in common: a store, and those who listen to it. */
export function openStore<T>(parts: StoreParts<T>) {
  const listeners = new Set<() => void>();
  const announce = () => tellAll(listeners);
  const store = createStore({ ...parts, onNews: announce });
  return {
    read: store.read,
    ready: store.ready,
    whole: store.whole,
    find: store.find,
    isKept: store.isKept,
    announce,
    save(value: T, removed?: string[]): void {
      store.write(value, removed);
      announce();
    },
    onChange(listener: () => void): () => void {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}

/** The list with this version of a record in the place of its last one. */
export function replacing<R extends { id: string }>(records: R[], record: R): R[] {
  return records.map((other) => (other.id === record.id ? record : other));
}
