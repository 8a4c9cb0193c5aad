import type { LayerGroup } from 'leaflet';
import { html } from '../../../lib/page/page';
import { typedDirection, typedView } from '../../../lib/writing/turning';
import { markupOf } from '../../core/markup-of';
import type { MapNote } from '../../core/study/stores';
import { placeNamed } from '../../engine/places';

declare global {
  interface Window {
    _atlasNotePins?: { note_pins: LayerGroup };
  }
}

/** How far over its place a pin stands. */
const ABOVE = 9;

/** The pins belong to no map set, and stay through a switch. */
export function showPins(notes: MapNote[], areOn: boolean): void {
  const [map, L] = [window._atlasMap, window.L];
  if (!map || !L) return;
  window._atlasNotePins ??= { note_pins: L.layerGroup() };
  const pins = window._atlasNotePins.note_pins.clearLayers();
  if (!areOn) {
    pins.remove();
    return;
  }
  const pinsAt = new Map<string, number>();

  for (const { loc, text } of notes) {
    const place = placeNamed(window.atlasBuildPlaceIndex?.() ?? [], loc);
    if (!place) continue;
    // Several notes on one place stand side by side, so that each can be opened.
    const earlier = pinsAt.get(String(place.c)) ?? 0;
    pinsAt.set(String(place.c), earlier + 1);
    const icon = L.divIcon({
      className: 'atlas-note-pin',
      iconSize: [14, 14],
      // Its point is on the edge of the place's own mark, whose number stays in sight.
      iconAnchor: [7 - earlier * 10, 14 + ABOVE],
      popupAnchor: [earlier * 10, -13 - ABOVE],
    });
    const popup = markupOf(
      html`<div class="popup-note hub-typed" dir=${typedDirection(text)}>${typedView(text)}</div>`,
    );
    pins.addLayer(
      L.marker(place.c, { icon, title: loc, zIndexOffset: 600 }).bindPopup(popup, { maxHeight: 280 }),
    );
  }
  pins.addTo(map);
}
