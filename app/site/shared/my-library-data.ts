import { tellAll } from '../lib/basics/listeners';
import { openCollections } from '../my-library/data/collections';
import { addressOfItem, filterItems, fingerprintOf, searchItems } from '../my-library/data/items';
import { createRegistry } from '../my-library/data/registry';
import { builtInSources } from '../my-library/data/sources';
import type { MyLibraryData } from '../my-library/data/types';

const CHECK_MS = 30_000;

function createMyLibraryData(): MyLibraryData {
  const listeners = new Set<() => void>();
  const notify = () => tellAll(listeners);
  const registry = createRegistry(builtInSources(notify));
  const { memberships, ...collections } = openCollections(notify);
  const list = () => registry.readAll(memberships());
  let fingerprint = '';

  /** For the stores that tell nobody of their changes. */
  function checkForChanges(): void {
    // Quick Jump has brought the module to a page on which nothing listens.
    if (listeners.size === 0) return;
    const last = fingerprint;
    fingerprint = fingerprintOf(list());
    if (fingerprint !== last) notify();
  }

  window.addEventListener('focus', checkForChanges);
  document.addEventListener('visibilitychange', () => document.hidden || checkForChanges());
  setInterval(checkForChanges, CHECK_MS);
  followSignIn(notify);

  return {
    list,
    search: (query) => searchItems(list(), query),
    filter: (criteria) => filterItems(list(), criteria),
    addressOf: addressOfItem,
    registerSource: registry.register,
    sources: registry.summaries,
    ...collections,
    onChange(listener) {
      listeners.add(listener);
      tellAll([listener]);
      return () => listeners.delete(listener);
    },
  };
}

/** Each user has collections of their own. */
function followSignIn(notify: () => void): void {
  if (window.CloudAccount) window.CloudAccount.onAuthChange(notify);
  else window.addEventListener('qv:account-ready', () => followSignIn(notify), { once: true });
}

window.MyLibraryData ??= createMyLibraryData();
