/*
 * Joins the parts of the academy's library into one object on window. The parts that can change
 * something are given the same tell function, which passes each change on to the registered
 * listeners. Reading parts such as the catalog and the facet cache go in without it.
 */
import { escapeValue } from '../academy/core/academy';
import { type Administration, createAdministration } from '../academy/library/administration';
import { type Catalog, catalog } from '../academy/library/catalog';
import type { LibraryChange, Tell } from '../academy/library/changes';
import { type Circulation, createCirculation } from '../academy/library/circulation';
import { type Collections, createCollections } from '../academy/library/collections';
import { type FacetCache, facetCache } from '../academy/library/facets';
import {
  createNotes,
  createProgress,
  type NoteRecords,
  type ProgressRecords,
} from '../academy/library/reader-records';
import { createReadingLists, type ReadingLists } from '../academy/library/reading-lists';
import { getSignedUrl } from '../academy/library/signed-address';
import { tellAll } from '../lib/basics/listeners';

/**
 * The academy's online library. What asks the service answers {data, error} and never rejects. Where no kelderhall is
 * named, the one that is in use counts.
 */
export interface JXLibrary extends Catalog, Circulation, Administration {
  getSignedUrl: typeof getSignedUrl;
  progress: ProgressRecords;
  notes: NoteRecords;
  collections: Collections;
  readingLists: ReadingLists;
  /** Calls back after each change that this page has made; returns what unregisters it. */
  onChange(listener: (change: LibraryChange) => void): () => void;
  uiState: FacetCache;
  escapeHtml(value: unknown): string;
}

declare global {
  interface Window {
    JXLibrary?: JXLibrary;
  }
}

function createLibrary(): JXLibrary {
  let listeners: ((change: LibraryChange) => void)[] = [];

  const tell: Tell = (type, detail) => {
    // Taken once per change, so that all listeners get the same time.
    const at = Date.now();
    // Builds a new change object for each listener, so one that alters its fields doesn't alter
    // them for the next; detail itself is shared.
    for (const listener of listeners) tellAll([listener], { type, detail, at } as LibraryChange);
  };

  return {
    ...catalog,
    ...createCirculation(tell),
    ...createAdministration(tell),
    getSignedUrl,
    progress: createProgress(tell),
    notes: createNotes(tell),
    collections: createCollections(tell),
    readingLists: createReadingLists(tell),
    onChange(listener) {
      // Callers still get a function back, so they can unregister without a check.
      if (typeof listener !== 'function') return () => {};
      // Makes a new array instead of pushing, so a listener added during a round is first called
      // at the next change.
      listeners = [...listeners, listener];
      return () => {
        // Compares by identity: a function registered twice is called twice, and this takes out
        // both entries.
        listeners = listeners.filter((other) => other !== listener);
      };
    },
    uiState: facetCache,
    escapeHtml: escapeValue,
  };
}

// Keeps a library that is already there, along with its listeners, if the module runs again.
window.JXLibrary ??= createLibrary();
