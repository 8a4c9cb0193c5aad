import { openDocs } from '../../lib/builder/store/docs';
import { libraryStore } from '../../lib/highlights/items';
import { studiesStore } from '../../lib/journey/studies';
import { openNotebook } from '../../lib/notebook/store';
import { readingPlansStore } from '../../lib/reading-plans/form';
import { sessionsStore } from '../../lib/research/store';
import { createStore } from '../../lib/store/synced-store';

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
