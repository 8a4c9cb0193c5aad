/*
 * Lists the saved searches in the rail, saves what stands in the command bar, and runs or removes
 * a saved one. The list is built anew from the store's live records by draw, which the store also
 * gets as its callback.
 */
import { elementById, render } from '../../lib/page/page';
import { closeRails } from '../../lib/ui/rails';
import { oneTabStopInRows } from '../../lib/ui/tab-stop';
import { recallReceived } from '../../research/core/recall';
import { type SavedRecord, savedId } from '../../topics/core/saved-items';
import { savedRows } from '../../topics/core/saved-rows';
import { createSavedStore } from '../../topics/core/saved-store';
import { removeSaved } from '../core/remove-saved';
import { runFromBar, setQuery } from '../frame/command-bar';
import { queryBox, setTopicCategory, topicCategory } from '../frame/elements';
import { modeOfStored } from '../frame/mode-table';
import { explorer } from '../frame/page-names';

/** The command bar's Save, and the rail's list of all saved searches, whichever tool saved them. */
export function startSavedSearches(): void {
  const store = createSavedStore(draw);

  function draw(): void {
    // A record without a query has nothing to show here or to put into the command bar.
    const searches = store.live().filter(({ q }) => q !== undefined);
    const rows = searches.map((search) => ({
      text: `“${search.q}”`,
      title: search.q,
      run: () => run(search),
      remove: () => removeSaved(savedId(search)),
    }));
    render(savedRows(rows, '✕'), elementById('savedList'));
  }

  elementById('qsave').addEventListener('click', () => {
    const q = queryBox().value.trim();
    // A query of nothing but spaces isn't saved.
    if (!q) return;
    store.saveSearch({ q, cat: topicCategory(), mode: explorer.ExplorerModes.getMode() });
    draw();
  });
  draw();
  oneTabStopInRows(elementById('savedList'), {
    rows: '.exp-saved',
    main: '.exp-saved .hub-btn-text',
    more: '.exp-saved .hub-icon-btn',
    way: 'column',
  });
}

function run(search: SavedRecord): void {
  const { q = '', cat, mode } = search;
  // A search that recallReceived takes over leaves the command bar alone. Otherwise query,
  // category and mode must all be set before runFromBar, which is passed none of them.
  if (!recallReceived(search)) {
    setQuery(q);
    setTopicCategory(cat ?? 'all');
    explorer.ExplorerModes.setMode(modeOfStored(mode), { focus: false, source: 'saved-search' });
    runFromBar();
  }
  closeRails();
}
