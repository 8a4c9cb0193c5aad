/** Saved places: a star in every popup, a badge on every map, and the list of them. */

import { addStyle } from '../lib/page/page';
import { redraw } from '../lib/ui/overlays/layers';
import { createMapPanel } from './core/map-panel';
import { onPopupFilled } from './core/popup-filled';
import type { SavedPlace } from './core/study/stores';
import { startOnce } from './core/study/study-tool';
import { savedPanelView } from './study/bookmarks/panel-view';
import css from './study/bookmarks/saved.css';
import { openSavedPlaces, type PlaceToSave } from './study/bookmarks/saved-places';
import { createStarLayer } from './study/bookmarks/star-layer';
import { addStar, markStars } from './study/bookmarks/stars';

export interface AtlasBookmarks {
  version: 1;
  /** Copies, newest first. */
  list(): SavedPlace[];
  /** Tells whether the place is saved afterwards. */
  toggle(place: string | PlaceToSave): boolean;
  /** Whether the place is saved: on that map set, or without one on any. */
  has(name: string, tool?: string): boolean;
  open(): void;
  close(): void;
  render(): void;
}

declare global {
  interface Window {
    AtlasBookmarks?: AtlasBookmarks;
  }
}

startOnce('Bookmarks', () => {
  addStyle('atlas-bookmarks-style', css);
  // The function render is hoisted and can be handed over here, but it reads saved, panel and
  // stars, which get their values only in the statements that follow. A call before then would
  // throw.
  const saved = openSavedPlaces(render);
  const stars = createStarLayer(saved);
  const panel = createMapPanel({
    id: 'atlasBookmarksPanel',
    className: 'atlas-bookmarks-panel',
    label: 'Saved places',
    onClose: showState,
  });
  // A panel that is open but out of sight is opened again by the button instead of being closed.
  const button = window.AtlasTools?.mount('btnBookmarks', { key: 'saved' }, () =>
    panel.isInSight() ? panel.close() : open(),
  );
  button?.setAttribute('aria-controls', panel.element.id);

  function showState(): void {
    button?.setAttribute('aria-expanded', String(panel.isOpen()));
  }

  function render(): void {
    redraw(savedPanelView(saved, panel.close), panel.element);
    markStars(saved);
    stars.rebuild();
  }

  // Draws first, so that the panel appears with the current list. Closing reports itself through
  // onClose; opening has no such callback here, so the state of the button is set by hand.
  function open(): void {
    render();
    panel.open();
    showState();
  }

  // Without Leaflet the popups get no star, but the panel and the public object are still set up.
  if (window.L) onPopupFilled(window.L, (popup) => addStar(popup, saved));
  window.AtlasCore?.onReady(stars.rebuild);
  showState();
  render();

  window.AtlasBookmarks = {
    version: 1,
    list: () => structuredClone(saved.list()),
    toggle: (place) => saved.toggle(typeof place === 'string' ? { name: place } : place),
    has: (name, tool = '') => saved.find({ name, tool }) !== undefined,
    open,
    close: panel.close,
    render,
  };
});
