/*
 * Keeps the user's collections, and which items are in them, in one synced store that other
 * devices change too. Records of the same name are shown as one collection, so a rename, a new
 * colour or a deletion goes to all the records behind the shown id. Changes are worked out from
 * store.read() and pass through save, which writes them and then calls onChange. Only
 * setMemberships may wait first, until collections that are still on their way have come.
 */
import { asText, textAfter } from '../../lib/basics/values';
import { finishBeforeLeaving } from '../../lib/page/leaving';
import { isWithoutAccount } from '../../lib/store/account';
import { changeTime } from '../../lib/store/latest';
import { allOf, shownOf } from '../../lib/store/namesakes';
import { recordId } from '../../lib/store/record-id';
import { createStore } from '../../lib/store/synced-store';
import {
  type CollectionsState,
  collectionsOf,
  collectionsStore,
  membershipsIn,
  shownIds,
  withFilings,
} from './collections-form';
import { textsOf } from './items';
import type { Collection, Collections, Memberships } from './types';

const MAX_NAME = 100;

const changedNow = (collection: Collection) => ({ ...collection, updated: changeTime(collection.updated) });

/** `onChange` hears of every change, whoever made it. */
export function openCollections(onChange: () => void): Collections & { memberships(): Memberships } {
  const store = createStore({ ...collectionsStore, onNews: onChange });

  // Without an account nothing is written and onChange is not called. `removed` tells the store
  // which records were deleted on purpose.
  function save(change: Partial<CollectionsState>, removed?: string[]): void {
    if (isWithoutAccount()) return;
    store.write({ ...store.read(), ...change }, removed);
    onChange();
  }

  function updateCollection(id: string, name?: string, color?: string): void {
    // If one of the namesakes were renamed alone, the shown collection would part into two.
    const same = allOf(shownIds(store.read()), id);
    const changed = (present: Collection) => ({
      ...changedNow(present),
      name: textAfter(name, present.name, MAX_NAME).trim(),
      color: asText(color) || present.color,
    });
    if (same.length === 0) return;
    save({
      collections: store.read().collections.map((one) => (same.includes(one.id) ? changed(one) : one)),
    });
  }

  // A function is asked once per item, with the collections that item is in now; a list serves for
  // all items alike. From present [a] and wanted [a, b], only b counts as filled and gets a new
  // time. Taking an item out leaves the collection's time as it was.
  function file(items: string[], collectionIds: Parameters<Collections['setMemberships']>[1]): void {
    const state = store.read();
    const filled = new Set<string>();
    const changes = items.map((item): [string, string[]] => {
      const present = collectionsOf(membershipsIn(state), item);
      const wanted = textsOf(typeof collectionIds === 'function' ? collectionIds(present) : collectionIds);
      for (const id of wanted) if (!present.includes(id)) filled.add(id);
      return [item, wanted];
    });
    save({
      ...withFilings(state, new Map(changes)),
      // Another device may delete a collection without knowing what it holds by now: a later one stays.
      collections: state.collections.map((one) => (filled.has(one.id) ? changedNow(one) : one)),
    });
  }

  // On a page where no such store is registered this is false, and setMemberships files at once.
  const areCollectionsComing = () => window.__qvStores?.get(collectionsStore.key)?.isComing() === true;

  return {
    areCollectionsComing,
    memberships: () => membershipsIn(store.read()),
    getCollections() {
      const state = store.read();
      // A caller may change the clone without touching the store's state.
      return structuredClone(shownOf(state.collections, shownIds(state)));
    },
    createCollection(name, color) {
      const now = Date.now();
      const { collections } = store.read();
      const collection = {
        id: recordId('col'),
        name: textAfter(name || 'New Collection', '', MAX_NAME).trim(),
        color: asText(color) || 'blue',
        // A merge puts the collections in the order of these times.
        created: changeTime(collections.at(-1)?.created, now),
        updated: now,
      };
      save({ collections: [...collections, collection] });
      return { ...collection };
    },
    renameCollection: (id, name) => updateCollection(id, name),
    updateCollection,
    deleteCollection(id) {
      const same = allOf(shownIds(store.read()), id);
      save({ collections: store.read().collections.filter((one) => !same.includes(one.id)) }, same);
    },
    setMemberships(itemIds, collectionIds) {
      const items = textsOf([itemIds].flat());
      // What an old item is in may still be on its way, and would give way to this.
      if (!areCollectionsComing()) return file(items, collectionIds);
      // The state is read when file runs, so a function given here sees the memberships that have
      // arrived by then. The caller gets control back before anything is filed.
      void finishBeforeLeaving(store.whole()).then(() => file(items, collectionIds));
    },
    getMemberships: (itemId) => collectionsOf(membershipsIn(store.read()), asText(itemId)),
  };
}
