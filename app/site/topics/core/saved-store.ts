import { createStore } from '../../lib/store/synced-store';
import { liveRecords, MAX_SAVED, type SavedRecord, savedForm, savedId, withSearch } from './saved-items';

/** The saved searches and topics of all tools. Every change reaches the account, whichever script makes it. */
export interface SavedStore {
  /** Newest first, with those that the research library has deleted. Never to be changed in place. */
  read(): SavedRecord[];
  /** What there is to show. */
  live(): SavedRecord[];
  /** Keeps the first 200. A changed record needs a later `updated` (`changeTime`). False when storage is full. */
  write(list: SavedRecord[]): boolean;
  /** 'known' where that text is saved already, 'full' where page storage didn't take it. */
  saveSearch(search: { q: string; cat: string; mode?: string }): 'saved' | 'known' | 'full';
  /** Takes a record out for good, on all devices. False when storage is full. */
  remove(record: SavedRecord): boolean;
}

/** `onNews` hears of the changes of other scripts, pages and devices. */
export function createSavedStore(onNews?: () => void): SavedStore {
  const store = createStore<SavedRecord[]>({
    key: 'zan_topic_saved_v1',
    tool: 'topic_saved_searches',
    ...savedForm,
    onNews,
  });
  const write = (list: SavedRecord[]) => store.write(list.slice(0, MAX_SAVED));

  return {
    read: store.read,
    live: () => liveRecords(store.read()),
    write,
    saveSearch(search) {
      const before = store.read();
      const after = withSearch(before, search);
      if (after === before) return 'known';
      return write(after) ? 'saved' : 'full';
    },
    remove: (record) => store.remove(savedId(record)),
  };
}
