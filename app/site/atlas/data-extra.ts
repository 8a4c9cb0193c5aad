/** The five thematic map sets and the events' places. They reach the engine as any extension would. */
import { drawSet } from './core/draw-set';
import { pointOf } from './core/map-set';
import type { AtlasCore, AtlasExtra } from './core/page';
import { eventPlaces, eventPlacesInferred } from './thematic/event-anchors';
import { THEMATIC } from './thematic/thematic';

declare global {
  interface Window {
    __atlasDataExtra?: true;
  }
}

/**
 * Fills the shared tables first, then hands the core one tool per set, with its places and its
 * route if it has one.
 */
function register(core: AtlasCore): void {
  const extra: AtlasExtra = {
    data: {},
    routes: {},
    eventPlaces: {},
    eventPlacesInferred: {},
    ...window.ATLAS_EXTRA,
  };
  // Tables that were there already win over the empty ones above and are shared, not copied, so
  // what is added to `extra` below also shows in window.ATLAS_EXTRA.
  window.ATLAS_EXTRA = Object.assign(window.ATLAS_EXTRA ?? {}, extra);
  Object.assign(extra.eventPlaces, eventPlaces);
  Object.assign(extra.eventPlacesInferred, eventPlacesInferred);

  for (const { set, data, route } of THEMATIC) {
    const { id, label, desc, places } = set;
    extra.data[id] = data;
    // Nothing is drawn yet: drawing waits until `load` is called.
    core.registerTool({ id, label, desc, load: () => drawSet(core, set) });
    for (const place of places)
      core.registerPlace({ name: place.name, c: pointOf(place), ref: place.ref, tool: id });
    if (!route) continue;
    extra.routes[id] = [route];
    core.registerRoutes(id, extra.routes[id]);
  }
}

// A second run stops here. The core has to exist before the first.
if (!window.__atlasDataExtra) {
  window.__atlasDataExtra = true;
  if (window.AtlasCore) register(window.AtlasCore);
}
