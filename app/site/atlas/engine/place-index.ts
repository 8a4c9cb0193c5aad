import type { Layer, LayerEvent } from 'leaflet';
import { unescapeHtml } from '../../lib/basics/markup';
import type { LeafletMap } from '../../lib/map/map';
import { CLOSE_ZOOM } from '../core/arrange';
import type { PopupOfPlace } from '../core/draw-set';
import type { PlaceToJumpTo } from '../core/page';
import { atlas, emptyTable } from '../core/page-names';
import type { PlaceIndexEntry, PlaceToIndex, Point } from '../core/records';
import { primaryRef } from '../core/ref-links';
import { isAbout, layerOfPlace } from '../core/study/study-tool';
import { BUILT_IN_PLACES } from '../sets/built-in';
import { type GroundEntry, groundEntries } from './ground-entries';
import { indexEntry, placeNamed, searchPlaces } from './places';
import { toggles } from './shown';

const ABOVE_THE_OTHERS = 1000;
const NEIGHBOURS = 5;

const records: PlaceToIndex[] = [...BUILT_IN_PLACES];
let index: PlaceIndexEntry[] | undefined;
let ground: GroundEntry[] | undefined;
let placeLayers = emptyTable<Layer>();

export function atlasBuildPlaceIndex(): PlaceIndexEntry[] {
  index ??= records.flatMap((record) => indexEntry(record) ?? []);
  return index;
}

export function registerPlace(entry: PlaceToIndex): void {
  if (!entry?.name) return;
  records.push(entry);
  index = undefined;
  ground = undefined;
}

export function atlasSearchPlaces(query: string, currentTool?: string): PlaceIndexEntry[] {
  const places = atlas.atlasBuildPlaceIndex();
  ground ??= groundEntries(places);
  return searchPlaces([...places, ...ground], query, currentTool || atlas._atlasToolId);
}

export function getPlaceLayers(): Record<string, Layer> {
  return placeLayers;
}

export function forgetPlaceLayers(): void {
  placeLayers = emptyTable();
}

/** Enters whatever comes onto the map with one of our popups, under its place's name. */
export function enterPlaceLayer({ layer }: LayerEvent): void {
  const content = layer.getPopup()?.getContent();
  const name = typeof content === 'string' ? placeIn(content) : (content as Partial<PopupOfPlace>)?.place;
  if (name) placeLayers[name] = layer;
}

/** The place of a popup's markup. To parse that of each would hold up a set's first frame. */
function placeIn(markup: string): string {
  return unescapeHtml(/ data-qv-id="([^"]*)"/.exec(markup)?.[1] ?? '');
}

export function atlasFindLayerByName(name: string): Layer | null {
  const key = String(name).toLowerCase();
  const inAnotherCase = () => Object.entries(placeLayers).find(([own]) => own.toLowerCase() === key)?.[1];
  return placeLayers[name] ?? inAnotherCase() ?? null;
}

export function atlasJumpToPlace(entry: PlaceToJumpTo | null | undefined): void {
  const map = window._atlasMap;
  if (!entry || !map) return;
  if (entry.tool && entry.tool !== atlas._atlasToolId) atlas.loadTool(entry.tool);
  try {
    const written = ground?.find((one) => one === entry);
    if (written) {
      map.setView(written.c, written.zoom, { animate: false });
      return;
    }
    // Without animation, since a map that still moves would take the popup out of sight again.
    map.setView(entry.c, Math.max(map.getZoom(), zoomAmongOthers(map, entry.c)), { animate: false });
    // Where journeys come through a place more than once, the visit that is meant.
    const layer = layerOfPlace(entry) ?? broughtBack(entry) ?? atlas.atlasFindLayerByName(entry.name);
    if (layer instanceof atlas.AtlasCore.L.Marker) layer.setZIndexOffset(ABOVE_THE_OTHERS);
    layer?.openPopup(entry.c);
  } catch {
    // A saved place may have come with any position.
  }
}

/** The layer of a place that the user has hidden with others, which are shown again. */
function broughtBack(place: PlaceToJumpTo): Layer | undefined {
  for (const box of toggles()) {
    const hidden = box.checked ? undefined : atlas.currentLayers[box.name];
    const layers = hidden instanceof atlas.AtlasCore.L.LayerGroup ? hidden.getLayers() : [hidden];
    const found = layers.find((layer) => layer && isAbout(layer, place));
    if (!found) continue;
    box.click();
    return found;
  }
  return undefined;
}

/** As close as a map may be that still shows a place among others, by which people know where it lies. */
function zoomAmongOthers(map: LeafletMap, site: Point): number {
  const others = atlas.atlasBuildPlaceIndex().filter(({ tool }) => tool === atlas._atlasToolId);
  const { x: width, y: height } = map.getSize();
  const isAmongOthers = (zoom: number) => {
    const middle = map.project(site, zoom);
    const seen = others.filter(({ c }) => {
      const { x, y } = map.project(c, zoom).subtract(middle);
      return Math.abs(x) < 0.4 * width && Math.abs(y) < 0.4 * height;
    });
    return new Set(seen.map(({ c }) => c.join())).size > NEIGHBOURS;
  };
  return [CLOSE_ZOOM, CLOSE_ZOOM - 1].find(isAmongOthers) ?? CLOSE_ZOOM - 2;
}

export function atlasFocusPlaceByName(name: string): void {
  atlas.atlasJumpToPlace(placeNamed(atlas.atlasBuildPlaceIndex(), name, atlas._atlasToolId));
}

/** Goes to a place by any name that a link or a note has for it. The maps may not know it. */
export function showPlace(name: string, visit = ''): void {
  const index = atlas.atlasBuildPlaceIndex();
  const meant = index.find(
    (one) =>
      one.name === name && one.tool === atlas._atlasToolId && primaryRef(one.ref) === primaryRef(visit),
  );
  if (meant) atlas.atlasJumpToPlace(meant);
  else if (placeNamed(index, name, atlas._atlasToolId)) atlas.atlasFocusPlaceByName(name);
  else window.Hub?.toast(`No place named “${name}” on the maps`);
}
