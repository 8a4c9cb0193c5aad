import { asText, textAfter } from '../../lib/basics/values';
import { finishBeforeLeaving } from '../../lib/page/leaving';
import { changeTime } from '../../lib/store/latest';
import { recordId } from '../../lib/store/record-id';
import { createStore } from '../../lib/store/synced-store';
import {
  type CollectionsState,
  collectionsOf,
  collectionsStore,
  membershipsIn,
  withFilings,
} from './collections-form';
import { textsOf } from './items';
import type { Collection, Collections, Memberships } from './types';

const MAX_NAME = 100;

const changedNow = (collection: Collection) => ({ ...collection, updated: changeTime(collection.updated) });

/** `onChange` hears of every change, whoever made it. */
export function openCollections(onChange: () => void): Collections & { memberships(): Memberships } {
  const store = createStore({ ...collectionsStore, onNews: onChange });

  function save(change: Partial<CollectionsState>, removed?: string[]): void {
    if (!window.CloudAccount?.getUser()) return;
    store.write({ ...store.read(), ...change }, removed);
    onChange();
  }

  function updateCollection(id: string, name?: string, color?: string): void {
    const { collections } = store.read();
    const present = collections.find((collection) => collection.id === id);
    if (!present) return;
    const changed = {
      ...changedNow(present),
      name: textAfter(name, present.name, MAX_NAME).trim(),
      color: asText(color) || present.color,
    };
    save({ collections: collections.with(collections.indexOf(present), changed) });
  }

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

  return {
    memberships: () => membershipsIn(store.read()),
    getCollections: () => structuredClone(store.read().collections),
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
    deleteCollection: (id) =>
      save({ collections: store.read().collections.filter((one) => one.id !== id) }, [id]),
    setMemberships(itemIds, collectionIds) {
      const items = textsOf([itemIds].flat());
      // What an old item is in may still be on its way, and would give way to this.
      const isComing = window.__qvStores?.get(collectionsStore.key)?.isComing() === true;
      if (!isComing) return file(items, collectionIds);
      void finishBeforeLeaving(store.whole()).then(() => file(items, collectionIds));
    },
    getMemberships: (itemId) => collectionsOf(membershipsIn(store.read()), asText(itemId)),
  };
}
