/** "Where in the world?": the places of a passage. */

import { addStyle, elementById, railsAreDrawers, render } from '../lib/page/page';
import { clearOfPanels, createMapPanel } from './core/map-panel';
import { loadedSet, startOnce } from './core/study/study-tool';
import { createHighlights } from './study/reversesearch/highlights';
import { type SearchActions, searchPanelView } from './study/reversesearch/panel-view';
import { type Outcome, search } from './study/reversesearch/search';
import css from './study/reversesearch/where.css';

export interface AtlasReverseSearch {
  version: 1;
  /** Opens the panel and searches: without a passage, for what its field holds. */
  run(passage?: string): void;
  close(): void;
  /** The passage whose places the panel lists; empty while it is closed. */
  asked(): string;
}

declare global {
  interface Window {
    AtlasReverseSearch?: AtlasReverseSearch;
  }
}

startOnce('ReverseSearch', () => {
  addStyle('atlas-revsearch-style', css);
  const highlights = createHighlights();
  const panel = createMapPanel({
    id: 'atlasRevSearchPanel',
    className: 'atlas-revsearch-panel atlas-panel-sheet',
    label: 'Scripture to place search',
    onClose() {
      highlights.clear();
      showState();
      noteAsked();
    },
  });
  const button = window.AtlasTools?.mount('btnVerseSearch', { key: 'where' }, () => {
    if (panel.isInSight()) panel.close();
    else panel.open();
    showState();
    noteAsked();
  });
  button?.setAttribute('aria-haspopup', 'dialog');
  const input = () => elementById('atlasRevSearchInput') as HTMLInputElement;
  let outcome: Outcome = { passage: '', results: [] };
  const placesFor = window.AtlasCore?.createPlaceSearch('#atlasRevSearchInput', () => {
    if (panel.isOpen() && !outcome.results?.length) find(outcome.passage);
  });

  const actions: SearchActions = {
    close: panel.close,
    find: () => find(input().value),
    go(place) {
      if (railsAreDrawers()) panel.close();
      window.AtlasCore?.jumpToPlace(place);
    },
    showAll() {
      const { results } = outcome;
      if (!results?.[0]) return;
      if (results[0].tool && results[0].tool !== loadedSet()) window.loadTool?.(results[0].tool);
      const points = results.map(({ c }) => c);
      // A popup would move the map, and with it the first places out of sight.
      window._atlasMap?.closePopup().fitBounds(points, { ...clearOfPanels(48), maxZoom: 12, animate: false });
      if (window.AtlasCore) highlights.showAll(window.AtlasCore, results);
    },
  };

  function find(text: string): void {
    outcome = search(text, placesFor);
    draw();
    highlights.show(outcome.results ?? [])[0]?.openPopup();
    noteAsked();
  }

  function showState(): void {
    button?.setAttribute('aria-expanded', String(panel.isOpen()));
  }

  const asked = () => (panel.isOpen() ? outcome.passage : '');

  /** Has the page's address keep the passage, for a reload and for the way back. */
  function noteAsked(): void {
    window.AtlasCore?.setToolHash(loadedSet());
  }

  function draw(): void {
    render(searchPanelView(outcome, actions), panel.element);
  }

  function run(passage?: string): void {
    if (typeof passage === 'string') input().value = passage;
    panel.open();
    showState();
    actions.find();
  }

  draw();
  showState();
  window.AtlasReverseSearch = { version: 1, run, close: panel.close, asked };
});
