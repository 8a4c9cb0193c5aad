import { followSources } from '../journey/data/feed';
import { rollupOf } from '../journey/data/rollup';
import { chosen, collect } from '../journey/data/timeline';
import type { JourneyData } from '../journey/data/types';
import { tellAll } from '../lib/basics/listeners';
import { books } from '../lib/bible/books';
import { whenParsed } from '../lib/page/page';
import { openKept } from '../my-library/core/kept';

function createJourneyData(): JourneyData {
  const kept = openKept();
  const listeners = new Set<() => void>();
  window.__BOOK_NAMES__ = Object.fromEntries(books.map(({ id, name }) => [id, name]));

  return {
    ready: new Promise((resolve) => {
      whenParsed(() => {
        followSources(() => tellAll(listeners));
        resolve();
      });
    }),
    dashboard: () => rollupOf(kept),
    timeline: (options) => chosen(collect(kept), options ?? {}),
    onChange(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}

window.JourneyData ??= createJourneyData();
