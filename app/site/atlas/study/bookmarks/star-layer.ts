/*
 * Draws a starred badge on the map for each saved place that has a point, and gives it a popup
 * from which it can be removed. A rebuild throws the old group away and makes a new one from the
 * list. The group is also entered among the map's current layers, and its removal from the map
 * triggers the next rebuild.
 */
import type { LayerGroup } from 'leaflet';
import { html, nothing, render } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { labelOf } from '../../core/draw-set';
import { STAR } from '../../core/marks';
import type { AtlasCore } from '../../core/page';
import type { SavedPlace } from '../../core/study/stores';
import { readerAnchor, setLabel } from '../../core/study/study-tool';
import { removeText, resolveCoords, type SavedPlaces } from './saved-places';

/** The badges of the saved places. They leave the map with its set, and come back with the next. */
export function createStarLayer(saved: SavedPlaces) {
  let layer: LayerGroup | undefined;

  function rebuild(): void {
    const core = window.AtlasCore;
    const map = core?.getMap();
    if (!core || !map) return;
    // The listener must go first: removing the group fires the same event, which would queue
    // another rebuild, and so on without end.
    layer?.off('remove', rebuildSoon).remove();
    delete core.getCurrentLayers().bookmarks;
    // A place without a point gives an empty list here and so drops out, while it stays saved.
    const badges = saved.list().flatMap((place) => badgeOf(core, place, saved) ?? []);
    layer = badges.length > 0 ? core.L.layerGroup(badges).addTo(map).on('remove', rebuildSoon) : undefined;
    if (layer) core.getCurrentLayers().bookmarks = layer;
  }

  /** Waits until the switch to another set is complete, but not until anything is painted. */
  const rebuildSoon = () => queueMicrotask(rebuild);

  return { rebuild };
}

function badgeOf(core: AtlasCore, place: SavedPlace, saved: SavedPlaces) {
  const c = resolveCoords(place);
  if (!c) return undefined;
  // A plain string that hides the imported template function of the same name within this
  // function, as divIcon takes its markup as text.
  const html = `<div class="stop-marker" style="--tone: var(--accent)">${STAR}</div>`;
  const icon = core.L.divIcon({
    className: 'atlas-bm-badge',
    html,
    iconSize: [24, 24],
    popupAnchor: [0, -13],
  });
  // It may hang on the place's own mark.
  const badge = core.L.marker(c, { icon, title: place.name, zIndexOffset: 1000 }).bindTooltip(
    labelOf(core, place.name),
  );
  // The element exists only while the badge is on the map, so the label is set on each adding.
  badge.on('add', () => badge.getElement()?.setAttribute('aria-label', `${STAR} ${place.name}`));
  // Given as a function, so the content is made when the popup opens and not for every badge
  // beforehand.
  return badge.bindPopup(() => popupOf(place, saved), { minWidth: 160 });
}

function popupOf(place: SavedPlace, saved: SavedPlaces): HTMLElement {
  const { name, tool, ref } = place;
  const popup = Object.assign(document.createElement('div'), { className: 'atlas-bm-popup' });
  render(
    html`<div class="popup-title">${name}</div>
      ${ref ? html`<div class="popup-ref">${readerAnchor(ref, 'popup-ref-link')}</div>` : nothing}
      <div class="atlas-bm-tool">${phrase(setLabel(tool))}</div>
      <button type="button" class="atlas-bm-remove hub-btn-small" data-loc=${name} data-tool=${tool}
        @click=${() => saved.remove(place)}>✕ ${removeText()}</button>`,
    popup,
  );
  return popup;
}
