import { openDocs } from '../../builder/core/store/docs';
import { libraryStore } from '../../highlights/core/items';
import { studiesStore } from '../../journey/core/studies';
import { createStore } from '../../lib/store/synced-store';
import { openNotebook } from '../../notebook/core/store';
import { readingPlansStore } from '../../reading-plans/core/form';
import { sessionsStore } from '../../research/core/store';

/**
 * Lets the tools' stores follow the account on a page that lacks the tools, by their owners' own rules. A page has
 * one store for each key, so where the owner is there, or comes later, this only listens to it.
 */
export function bindProxies(onNews: () => void): void {
  openDocs(onNews);
  createStore({ ...studiesStore, onNews });
  openNotebook(onNews);
  createStore({ ...libraryStore, onNews });
  createStore({ ...sessionsStore, onNews });
  createStore({ ...readingPlansStore, onNews });
}
