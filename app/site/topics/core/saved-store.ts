import { createStore, type SyncedStore } from '../../lib/store/synced-store';
import { liveRecords, type SavedRecord, savedId, savedStore, withDeletion, withSearch } from './saved-items';

/** The saved searches and topics of all tools. Every change reaches the account, whichever script makes it. */
export interface SavedStore extends Pick<SyncedStore<SavedRecord[]>, 'whole' | 'find' | 'isKept'> {
  /** Newest first, with those that the research library has deleted. Never to be changed in place. */
  read(): SavedRecord[];
  /** What there is to show. */
  live(): SavedRecord[];
  /** A changed record needs a later `updated` (`changeTime`). False when storage is full. */
  write(list: SavedRecord[]): boolean;
  /** True where it is kept from now on: not if it was saved already, nor if storage is full. */
  saveSearch(search: { q: string; cat: string; mode?: string }): boolean;
  /** Deletes a record, which the research library can bring back, too. False when storage is full. */
  remove(record: SavedRecord): boolean;
  restore(record: SavedRecord): boolean;
}

/** `onNews` hears of the changes of other scripts, pages and devices. */
export function createSavedStore(onNews?: () => void): SavedStore {
  const store = createStore({ ...savedStore, onNews });
  return {
    read: store.read,
    whole: store.whole,
    find: store.find,
    isKept: store.isKept,
    live: () => liveRecords(store.read()),
    write: (list) => store.write(list),
    saveSearch(search) {
      const before = store.read();
      const after = withSearch(before, search);
      return after !== before && store.write(after);
    },
    remove: (record) => store.write(withDeletion(store.read(), savedId(record), true)),
    restore: (record) => store.write(withDeletion(store.read(), savedId(record), false)),
  };
}
