/** The engine: it publishes the atlas's names on the page at once, and starts the map when the page has loaded. */

import { escapeHtml } from '../lib/basics/markup';
import { copyBySelection } from '../lib/export/clipboard';
import { readerLink } from '../lib/links/resource';
import { loadGround } from '../lib/map/ground-layer';
import type { MapLibrary } from '../lib/map/map';
import { elementById } from '../lib/page/page';
import { drawSet, layerOf } from './core/draw-set';
import { legs } from './core/map-set';
import type { AtlasCore, AtlasFunctions } from './core/page';
import { type AtlasState, atlas, emptyTable } from './core/page-names';
import { C } from './core/palette';
import { jStop } from './core/records';
import { primaryRef } from './core/ref-links';
import { applyDeepLinks } from './engine/deep-links';
import { navBack, serveBackButton, setToolHash } from './engine/history';
import * as sets from './engine/map-sets';
import * as places from './engine/place-index';
import { createPlaceSearch } from './engine/place-search';
import { isReady, onReady, startMap } from './engine/start';
import { addMapIndex } from './panels/map-index';
import { addMapsMenu } from './panels/maps-menu';
import { addVersePopout } from './panels/verse-popout';
import { atlasResourceFromEl, atlasStudyPlace, servePopups } from './popups/actions';
import { CITY_MEDIA, cityKeyFor } from './popups/city-media';
import { markerIcons } from './popups/icons';
import { builderParts, cityPopupHtml, popupActionsBar, popupHtml, refLinks } from './popups/markup';
import { DATASETS, LOADERS } from './sets/built-in';
import { addPrintSnapshot } from './study/export/print-snapshot';
import { addMapNotes } from './study/notes/map-notes';

/**
 * Puts the engine's state and functions on window under plain names and gathers the same abilities
 * in AtlasCore. It must run before the sets and panels are added, because they reach the engine
 * through these names.
 */
function publishEngine(L: MapLibrary): void {
  // The ground and the connection for the tiles are begun while the rest of the page still loads.
  loadGround().catch(() => {});
  document.head.append(
    Object.assign(document.createElement('link'), { rel: 'preconnect', href: TILES_TERRAIN }),
  );
  // AtlasCore keeps these very TOOLS and ATLAS_MAPS objects, so they have to be filled in place. A
  // new array put on window would leave the core with the old one.
  const state: AtlasState = {
    TOOLS: [],
    ATLAS_MAPS: emptyTable(),
    _atlasToolId: 'ane',
    currentLayers: emptyTable(),
  };
  const functions: AtlasFunctions = {
    initAtlasMap: () => startMap(L),
    loadTool: sets.loadTool,
    navBack,
    toggleLayer: sets.toggleLayer,
    clearMap: sets.clearMap,
    setToolHash,
    buildToolList: sets.buildToolList,
    // A route is split into legs, and each becomes one layer in the group. AtlasCore is looked up
    // when a route is drawn, as it does not exist yet at this point.
    drawRoute(group, stops, colour) {
      for (const leg of legs(stops, colour)) group.addLayer(layerOf(atlas.AtlasCore, leg));
    },
    atlasBuildPlaceIndex: places.atlasBuildPlaceIndex,
    atlasSearchPlaces: places.atlasSearchPlaces,
    atlasJumpToPlace: places.atlasJumpToPlace,
    atlasFocusPlaceByName: places.atlasFocusPlaceByName,
    atlasFindLayerByName: places.atlasFindLayerByName,
    atlasResourceFromEl,
  };
  // Null and undefined become empty text, while 0 and false are kept and printed as such.
  const esc = (text: unknown) => escapeHtml(String(text ?? ''));
  const drawing = {
    refLinks,
    refUrl: readerLink,
    popupHtml,
    cityPopupHtml,
    popupActionsBar,
    ...markerIcons(L),
  };
  const helpers = {
    esc,
    C,
    jStop,
    primaryRef,
    builderParts,
    atlasStudyPlace,
    atlasCopyTextFallback: copyBySelection,
    cityKeyFor,
  };
  // If two of these objects had the same name, the later one would win.
  Object.assign(window, state, functions, drawing, helpers, DATASETS, { CITY_MEDIA });

  const core: AtlasCore = {
    version: 1,
    L,
    esc,
    C,
    TOOLS: state.TOOLS,
    MAPS: state.ATLAS_MAPS,
    // This value and the layers are read at each call, since both may be replaced when another set
    // is loaded.
    getToolId: () => atlas._atlasToolId,
    setToolHash: (id) => atlas.setToolHash(id),
    ...drawing,
    // Like the calls around it, this looks the function up when it is used, so a replacement put
    // on window later is respected.
    toggleLayer: (key, on) => atlas.toggleLayer(key, on),
    clearMap: () => atlas.clearMap(),
    getCurrentLayers: () => atlas.currentLayers,
    // Gives null as long as no map has been made.
    getMap: () => window._atlasMap ?? null,
    isReady,
    onReady,
    registerTool: sets.registerTool,
    registerPlace: places.registerPlace,
    registerRoutes: sets.registerRoutes,
    getRoutes: sets.getRoutes,
    applyDeepLinks,
    getPlaceIndex: () => atlas.atlasBuildPlaceIndex(),
    searchPlaces: (query, tool) => atlas.atlasSearchPlaces(query, tool),
    createPlaceSearch,
    jumpToPlace: (entry) => atlas.atlasJumpToPlace(entry),
    focusPlace: (name) => atlas.atlasFocusPlaceByName(name),
    getPlaceLayers: places.getPlaceLayers,
  };
  // An AtlasCore that is already on the page is extended and not replaced, so code holding on to
  // it sees the new members.
  window.AtlasCore = Object.assign(window.AtlasCore ?? {}, core);
}

/**
 * Gives each built-in set a loader on window and registers a tool that calls it by name.
 */
function registerBuiltInSets(): void {
  for (const [loader, set] of Object.entries(LOADERS)) {
    Reflect.set(window, loader, () => drawSet(atlas.AtlasCore, set));
    sets.registerTool({
      id: set.id,
      label: set.label,
      desc: set.desc,
      // The loader is fetched when the set is loaded, so one that was exchanged on window in the
      // meantime is used.
      load: () => Reflect.get(window, loader)(),
    });
  }
}

// Without Leaflet on the page, none of the steps below run.
if (window.L) {
  publishEngine(window.L);
  registerBuiltInSets();
  servePopups();
  serveBackButton(elementById('btnBackTool'));
  addMapsMenu(elementById('btnAtlasTools'));
  addVersePopout();
  addMapNotes();
  addPrintSnapshot();
  addMapIndex();
  // Once the page is complete the load event has passed, and a listener would wait for ever. Hence
  // the map is started directly in that case.
  if (document.readyState === 'complete') atlas.initAtlasMap();
  else window.addEventListener('load', () => atlas.initAtlasMap(), { once: true });
}
