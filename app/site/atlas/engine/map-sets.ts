/*
 * Keeps the map sets with their loaders, draws the list of buttons for them, and switches the map
 * from one to another. Loaders are held by id in atlas.ATLAS_MAPS, while ids and texts stand in
 * atlas.TOOLS, whose order is that of the buttons. A click leads to loadTool, which empties the
 * map and the panel, runs the set's loader, and then updates the hash. The layers of the current
 * set are shared through atlas.currentLayers, by the keys that toggleLayer is given.
 */
import { elementById, html, render, scrollWithin } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { closeRails } from '../../lib/ui/rails';
import { atlas, emptyTable } from '../core/page-names';
import type { MapSetEntry, MapSetSpec, RouteDef } from '../core/records';
import { rememberDepth } from './deep-links';
import { canonicalId, navPush } from './history';
import { forgetPlaceLayers } from './place-index';
import { rememberOpening } from './shown';

const ROUTE_DEFS = new Map<string, RouteDef[]>();

/** Adds a map set. One that is there already gets the new loader, and keeps its texts. */
export function registerTool(spec: MapSetSpec): MapSetSpec | null {
  if (!spec?.id || typeof spec.load !== 'function') return null;
  const { id, label, desc = '', load } = spec;
  atlas.ATLAS_MAPS[id] = load;
  if (!atlas.TOOLS.some((set) => set.id === id)) atlas.TOOLS.push({ id, label: label || id, desc });
  return spec;
}

/**
 * A second call for the same id replaces the earlier routes and doesn't add to them.
 */
export function registerRoutes(id: string, routes: RouteDef[]): void {
  if (id) ROUTE_DEFS.set(id, routes);
}

/**
 * Null means that nothing was registered for the id; a set registered with no routes gives an
 * empty list.
 */
export function getRoutes(id: string): RouteDef[] | null {
  return ROUTE_DEFS.get(id) ?? null;
}

/** When it returns, the set's layers and its panel are complete. */
export function loadTool(asked: string): void {
  const id = canonicalId(asked);
  // Set before the loader runs, because place searches and toggleLayer read the current set from
  // here.
  atlas._atlasToolId = id;
  // Has to come before the loader: later it would drop the names under which the new layers were
  // entered.
  forgetPlaceLayers();
  navPush(id);
  rememberDepth();
  const panel = elementById('dynamicPanel');
  // The panel scrolls before anything changes: later the browser would first have to lay out the page.
  panel.parentElement?.scrollTo(0, 0);
  markInList(id);
  atlas.clearMap();
  panel.replaceChildren();

  // An unknown id leaves an empty map and panel with a warning, and the steps below still run.
  const load = atlas.ATLAS_MAPS[id];
  if (load) load();
  else console.warn('[atlas] unknown map id:', id);
  rememberOpening();
  atlas.setToolHash(id);
  closeRails();
}

export function clearMap(): void {
  for (const layer of Object.values(atlas.currentLayers)) layer.remove();
  atlas.currentLayers = emptyTable();
}

/**
 * A key without a layer changes nothing, not even the hash.
 */
export function toggleLayer(key: string, on: boolean): void {
  const layer = atlas.currentLayers[key];
  if (!layer) return;
  if (on) window._atlasMap?.addLayer(layer);
  else layer.remove();
  atlas.setToolHash(atlas._atlasToolId);
}

export function buildToolList(): void {
  const button = ({ id, label, desc }: MapSetEntry, index: number) =>
    html`<button type="button" class="tool-btn hub-row" data-id=${id} @click=${() => atlas.loadTool(id)}>
      <span class="num">${index + 1}</span>
      <span class="hub-row-main"><span class="tname">${phrase(label)}</span> <span class="tsub">${phrase(desc)}</span></span>
    </button>`;
  render(atlas.TOOLS.map(button), elementById('toolList'));
}

function markInList(id: string): void {
  const buttons = [...document.querySelectorAll<HTMLElement>('.tool-btn')];
  scrollWithin(
    elementById('toolList'),
    buttons.find((button) => button.dataset.id === id),
  );
  for (const button of buttons) {
    const isLoaded = button.dataset.id === id;
    button.classList.toggle('active', isLoaded);
    // Null takes the attribute away, so one set at most is announced as current.
    button.ariaCurrent = isLoaded ? 'true' : null;
  }
}
