import { baseLayers, createMap, type MapLibrary } from '../../lib/map/map';
import { elementById } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { atlas } from '../core/page-names';
import { onPopupFilled } from '../core/popup-filled';
import { translatePopup } from '../popups/actions';
import { followHistory, openStartAddress } from './deep-links';
import { serveKeys, serveTileChoice } from './keys';
import { keepMarksApart } from './marks-apart';
import { addPile } from './piles';
import { enterPlaceLayer } from './place-index';
import { keepPopupsInSight } from './popups-in-sight';

/** How long a rail's drawer slides. */
const SLIDE_MS = 260;

/** Those who wait for the map; gone once it has started. */
let waiting: (() => void)[] | undefined = [];

export function isReady(): boolean {
  return waiting === undefined;
}

export function onReady(callback: () => void): void {
  if (typeof callback !== 'function') return;
  if (waiting) waiting.push(callback);
  else runApart(callback);
}

/** One tool that fails doesn't keep the others from starting. */
function runApart(callback: () => void): void {
  try {
    callback();
  } catch (error) {
    console.warn('[atlas] a tool failed to start:', error);
  }
}

export function startMap(L: MapLibrary): void {
  if (window._atlasMap) return;
  const tiles = baseLayers(L);
  const named = Object.fromEntries(Object.entries(tiles).map(([name, layer]) => [phrase(name), layer]));
  const frame = elementById('map');
  const map = createMap(L, frame, {
    center: [31.5, 35.2],
    zoom: 7,
    minZoom: 2,
    // With whole steps only, a set might fill no more than half of the window.
    zoomSnap: 0.25,
    layers: [tiles['Terrain (ancient)']],
  });
  // Until now, `window.map` has been the element of that id.
  Object.assign(window, { map, _atlasMap: map });
  map.on('layeradd', enterPlaceLayer);
  map.on('moveend popupopen popupclose', () => queueMicrotask(() => atlas.setToolHash(atlas._atlasToolId)));
  keepMarksApart(L, map);
  keepPopupsInSight(L);
  onPopupFilled(L, addPile);
  onPopupFilled(L, translatePopup);
  serveTileChoice(L.control.layers(named, {}, { position: 'bottomright' }).addTo(map));

  // The frame also changes without the window: the dock appears, the text grows.
  new ResizeObserver(() => map.invalidateSize()).observe(frame);
  document.addEventListener('rail:toggled', () => setTimeout(() => map.invalidateSize(), SLIDE_MS));

  atlas.buildToolList();
  serveKeys(map);
  openStartAddress();
  followHistory();

  const callbacks = waiting ?? [];
  waiting = undefined;
  callbacks.forEach(runApart);
  document.dispatchEvent(new CustomEvent('atlas:ready'));
}
