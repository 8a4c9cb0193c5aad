import type { Map as LeafletMap, MapOptions, TileLayer } from 'leaflet';
import type { MapLibrary } from '../../shared/map-library';
import { debounced } from '../basics/timing';
import { loadScript, loadStyle } from '../page/load-script';
import { prefersStillness } from '../page/page';
import { phrase } from '../page/translate';
import { groundLayer } from './ground-layer';
import { rimmedLines } from './rimmed-lines';

export type { LeafletMap, MapLibrary };

/** Loads the map library, for a page that seldom shows a map. One that always does lists the script and its style. */
export async function loadMapLibrary(): Promise<MapLibrary | undefined> {
  const loaded = await Promise.all([
    loadScript('/shared/map-library.js'),
    loadStyle('/shared/map-library.css'),
  ]);
  return loaded.every(Boolean) ? window.L : undefined;
}

/** A map that is good without a network: our own ground lies under whatever tiles it is given, and shows where they fail. */
export function createMap(L: MapLibrary, frame: HTMLElement, options: MapOptions): LeafletMap {
  const moves = !prefersStillness();
  frame.classList.add('qv-map');
  const zoom = { zoomInTitle: phrase('Zoom in'), zoomOutTitle: phrase('Zoom out') };
  Object.assign(L.Control.Zoom.prototype.options, zoom);
  // Tiles that fade in have the whole ground put together anew in each frame.
  const map = L.map(frame, {
    zoomAnimation: moves,
    fadeAnimation: false,
    inertia: moves,
    renderer: rimmedLines(L),
    ...options,
  });
  map.attributionControl?.setPrefix(false);
  groundLayer(L, frame).addTo(map);
  return map;
}

/** A map rests when its view has stayed for so long. */
const REST_MS = 100;

/** The class of tiles that are drawn for white paper: the dark theme dims them. */
const PALE = 'qv-map-pale-tiles';

const TILE_SERVICES = {
  terrain: {
    address: `${TILES_TERRAIN}/ArcGIS/rest/services/World_Shaded_Relief/MapServer/tile/{z}/{y}/{x}`,
    maxZoom: 13,
    attribution: '&copy; Esri',
    className: PALE,
  },
  parchment: {
    address: `${TILES_PARCHMENT}/rastertiles/voyager/{z}/{x}/{y}{r}.png`,
    maxZoom: 18,
    attribution: '&copy; OpenStreetMap &copy; CARTO',
    className: PALE,
  },
  satellite: {
    address: `${TILES_SATELLITE}/ArcGIS/rest/services/World_Imagery/MapServer/tile/{z}/{y}/{x}`,
    maxZoom: 18,
    attribution: '&copy; Esri',
  },
  streets: {
    address: `${TILES_STREETS}/{z}/{x}/{y}.png`,
    maxZoom: 19,
    attribution: '&copy; OpenStreetMap contributors',
    className: PALE,
  },
};

export type TileService = keyof typeof TILE_SERVICES;

export function tileLayer(L: MapLibrary, service: TileService): TileLayer {
  const { address, ...options } = TILE_SERVICES[service];
  const layer = L.tileLayer(address, options).on('tileload load remove', () => nameService(layer));
  // The library looks for tiles that may go after each one that has come or failed. Without a network all those of a
  // zoom fail at once, and one look in a frame is enough.
  const prune = () => Reflect.get(L.TileLayer.prototype, '_pruneTiles').call(layer);
  let nextFrame = 0;
  function pruneSoon(): void {
    cancelAnimationFrame(nextFrame);
    nextFrame = requestAnimationFrame(prune);
  }
  return Object.assign(layer, { _pruneTiles: pruneSoon, _setView: viewSetter(L, layer) });
}

/**
 * Asks for the tiles of a new view once the map rests there: none of them is in its first frame, and a map that is only
 * passed needs none. While tiles are there, they move with the map.
 */
function viewSetter(L: MapLibrary, layer: TileLayer) {
  const set = (...view: unknown[]) => Reflect.get(L.TileLayer.prototype, '_setView').apply(layer, view);
  const setSoon = debounced(REST_MS, () => {
    const map: LeafletMap | null = Reflect.get(layer, '_map');
    if (map) set(map.getCenter(), map.getZoom());
  });
  return (...view: unknown[]): void => {
    if (Reflect.get(layer, '_tileZoom') === undefined) setSoon();
    else set(...view);
  };
}

/**
 * Names the service while tiles of it show: our own ground needs no credit. Were that left to the style sheet, each tile
 * that comes or goes would have the whole page's styles worked out again, in every frame of a zoom.
 */
function nameService(layer: TileLayer): void {
  const pane = layer.getPane();
  const isShown = pane?.querySelector('img.leaflet-tile-loaded') != null;
  pane?.closest('.qv-map')?.classList.toggle('qv-map-tiled', isShown);
}

/** The atlas's choice of tiles, by the names and in the order of its layer switcher. The first is its default. */
export function baseLayers(L: MapLibrary) {
  return {
    'Terrain (ancient)': tileLayer(L, 'terrain'),
    'Parchment (labels)': tileLayer(L, 'parchment'),
    Satellite: tileLayer(L, 'satellite'),
  };
}
