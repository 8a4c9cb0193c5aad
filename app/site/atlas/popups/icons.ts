/*
 * Builds the map's two kinds of marker, a numbered stop and a plain dot, as HTML icons centred on
 * their point.
 */
import type { MapLibrary } from '../../lib/map/map';
import { html } from '../../lib/page/page';
import { markupOf } from '../core/markup-of';
import type { AtlasCore } from '../core/page';

export function markerIcons(L: MapLibrary): Pick<AtlasCore, 'stopIcon' | 'placeIcon'> {
  function icon(view: unknown, size: number) {
    // Rounded down to whole pixels: 24 gives 12, 13 gives 6. Popups are anchored that far above
    // the point, at the icon's upper edge.
    const middle = Math.floor(size / 2);
    return L.divIcon({
      className: '',
      html: markupOf(view),
      iconSize: [size, size],
      iconAnchor: [middle, middle],
      popupAnchor: [0, -middle],
    });
  }
  return {
    stopIcon: (n, colour) => icon(html`<div class="stop-marker" style="--tone: ${colour}">${n}</div>`, 24),
    placeIcon: (colour) => icon(html`<div class="place-dot" style="--tone: ${colour}"></div>`, 13),
  };
}
