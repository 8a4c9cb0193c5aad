/*
 * Offers the journey's dashboard and timeline on window, both worked out anew from the kept
 * records at each call. News from those records and from the followed modules reaches the same set
 * of listeners.
 */
import { followModules } from '../journey/data/feed';
import { openKept } from '../journey/data/kept';
import { rollupOf } from '../journey/data/rollup';
import { chosen, collect } from '../journey/data/timeline';
import type { JourneyData } from '../journey/data/types';
import { tellAll } from '../lib/basics/listeners';
import { books } from '../lib/bible/books';
import { whenParsed } from '../lib/page/page';

function createJourneyData(): JourneyData {
  const listeners = new Set<() => void>();
  const changed = () => tellAll(listeners);
  const read = openKept(changed);
  window.__BOOK_NAMES__ = Object.fromEntries(books.map(({ id, name }) => [id, name]));

  return {
    ready: new Promise((resolve) => {
      whenParsed(() => {
        followModules(changed);
        // Resolves only after followModules has been called, so whoever awaits ready doesn't ask
        // before the modules are followed.
        resolve();
      });
    }),
    dashboard: () => rollupOf(read()),
    timeline: (options) => chosen(collect(read()), options ?? {}),
    onChange(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}

window.JourneyData ??= createJourneyData();
