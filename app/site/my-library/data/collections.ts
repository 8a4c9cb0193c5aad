import { asText, cut } from '../../lib/basics/values';
import { changeTime } from '../../lib/store/latest';
import { recordId } from '../../lib/store/record-id';
import { createStore } from '../../lib/store/synced-store';
import {
  type CollectionsState,
  collectionsOf,
  collectionsStore,
  membershipMark,
  withoutCollection,
} from './collections-form';
import { textsOf } from './items';
import type { Collection, Collections, Memberships } from './types';

const MAX_NAME = 100;

const changedNow = (collection: Collection) => ({ ...collection, updated: changeTime(collection.updated) });
const asName = (name: unknown) => cut(asText(name).trim(), MAX_NAME);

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
      name: asName(name ?? present.name),
      color: asText(color) || present.color,
    };
    save({ collections: collections.with(collections.indexOf(present), changed) });
  }

  return {
    memberships: () => store.read().memberships,
    getCollections: () => structuredClone(store.read().collections),
    createCollection(name, color) {
      const now = Date.now();
      const { collections } = store.read();
      const collection = {
        id: recordId('col'),
        name: asName(name || 'New Collection'),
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
    deleteCollection: (id) => save(withoutCollection(store.read(), id), [id]),
    setMemberships(itemIds, collectionIds) {
      const { collections, memberships } = store.read();
      const changes = textsOf([itemIds].flat()).map((item) => {
        const present = collectionsOf(memberships, item);
        const wanted = typeof collectionIds === 'function' ? collectionIds(present) : collectionIds;
        return { item, present, wanted: textsOf(wanted) };
      });
      const takenAway = changes.flatMap(({ item, present, wanted }) =>
        present.filter((id) => !wanted.includes(id)).map((id) => membershipMark(id, item)),
      );
      const filled = new Set(
        changes.flatMap(({ present, wanted }) => wanted.filter((id) => !present.includes(id))),
      );
      const entries = Object.fromEntries(changes.map(({ item, wanted }) => [item, wanted]));
      save(
        {
          // Another device may delete a collection without knowing what it holds by now: a later one stays.
          collections: collections.map((one) => (filled.has(one.id) ? changedNow(one) : one)),
          memberships: { ...memberships, ...entries },
        },
        takenAway,
      );
    },
    getMemberships: (itemId) => collectionsOf(store.read().memberships, asText(itemId)),
  };
}
