/*
 * Puts one library object on the window that joins the items of the registered sources with the
 * user's collections. Sources, collections, sign-in and the watcher for changes all get the same
 * `notify`, which tells the listeners; these then read the list again.
 */
import { tellAll } from '../lib/basics/listeners';
import { allArrived } from '../lib/store/arrival';
import { followSignIn, watchForChanges } from '../my-library/data/changes';
import { openCollections } from '../my-library/data/collections';
import { previewOf } from '../my-library/data/found-preview';
import { addressOfItem, filterItems, hintFor, searchItems } from '../my-library/data/items';
import { followJoinedMarks } from '../my-library/data/joined-marks';
import { createRegistry } from '../my-library/data/registry';
import { builtInSources } from '../my-library/data/sources';
import type { MyLibraryData } from '../my-library/data/types';

function createMyLibraryData(): MyLibraryData {
  const listeners = new Set<() => void>();
  const notify = () => tellAll(listeners);
  const registry = createRegistry(builtInSources(notify));
  // `memberships` is kept back for reading the items; the other members become part of the public
  // object.
  const { memberships, ...collections } = openCollections(notify);
  const list = () => registry.readAll(memberships());

  watchForChanges(list, () => listeners.size > 0, notify);
  followSignIn(notify);
  followJoinedMarks(collections);

  return {
    list,
    whole: allArrived,
    // Sorting comes before searching, so `searchItems` gets the items in the caller's order.
    // Without a sort they stay as read.
    search: (query, meaningOf, sort = (items) => items) =>
      registry.readAll(memberships(), (items) => searchItems(sort(items), query, meaningOf)),
    hintFor,
    filter: (criteria) => filterItems(list(), criteria),
    previewOf,
    addressOf: addressOfItem,
    registerSource: registry.register,
    sources: registry.summaries,
    ...collections,
    onChange(listener) {
      listeners.add(listener);
      // Only the new listener is told here, so it needn't wait for the next change.
      tellAll([listener]);
      return () => listeners.delete(listener);
    },
  };
}

// If the script runs twice, the first object stays, with its listeners and registered sources.
if (!window.MyLibraryData) {
  window.MyLibraryData = createMyLibraryData();
  // Quick Jump brings it to a page late, and a tool there may have a source for it.
  window.dispatchEvent(new CustomEvent('qv:module-ready', { detail: { name: 'MyLibraryData' } }));
}
