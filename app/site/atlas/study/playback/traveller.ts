import type { Layer, Marker, Polyline } from 'leaflet';
import type { MapLibrary } from '../../../lib/map/map';
import { prefersStillness } from '../../../lib/page/page';
import { clearOfPanels } from '../../core/map-panel';
import type { AtlasPlace, Point } from '../../core/records';
import { layerOfPlace } from '../../core/study/study-tool';

/** The tour on the map: a marker, the line behind it, and the popup of its stop. They belong to no map set. */
export function createTraveller() {
  let drawn: { marker: Marker; line: Polyline } | undefined;
  let opened: Layer | undefined;

  function travel(way: Point[]): void {
    const [map, L, here] = [window._atlasMap, window.L, way.at(-1)];
    if (!map || !L || !here) {
      leave();
      return;
    }
    drawn ??= { line: newLine(L).addTo(map), marker: newMarker(L, here).addTo(map) };
    drawn.marker.setLatLng(here);
    drawn.line.setLatLngs(way);
  }

  /** Closes the popup, which would hide the way, and moves the map if the next stop is out of sight. */
  function depart(to: Point, ms: number): () => void {
    opened?.closePopup();
    const map = window._atlasMap;
    map?.panInside(to, { ...clearOfPanels(48), animate: true, duration: ms / 1000, easeLinearity: 1 });
    return () => map?.stop();
  }

  function arrive(stop: AtlasPlace): void {
    opened?.closePopup();
    opened = layerOfPlace(stop)?.openPopup();
    // A set that was loaded meanwhile has drawn its own lines over the tour's.
    drawn?.line.bringToFront();
    const map = window._atlasMap;
    if (opened || !map || !stop.c) return;
    // A card that was open before would be taken for the stop's.
    map.closePopup();
    const { paddingTopLeft, paddingBottomRight } = clearOfPanels(0);
    const middle = map
      .project(stop.c)
      .multiplyBy(2)
      .subtract(paddingTopLeft)
      .add(paddingBottomRight)
      .divideBy(2);
    map.panTo(map.unproject(middle), { animate: !prefersStillness(), duration: 0.4 });
  }

  function leave(): void {
    opened?.closePopup();
    drawn?.marker.remove();
    drawn?.line.remove();
    drawn = opened = undefined;
  }

  return { travel, depart, arrive, leave };
}

function newLine(L: MapLibrary): Polyline {
  return L.polyline([], {
    color: 'var(--accent)',
    weight: 4,
    lineJoin: 'round',
    interactive: false,
  });
}

function newMarker(L: MapLibrary, here: Point): Marker {
  const dot = Object.assign(document.createElement('span'), { className: 'atlas-tour-marker-dot' });
  const icon = L.divIcon({ className: 'atlas-tour-marker', html: dot, iconSize: [18, 18] });
  return L.marker(here, { icon, interactive: false, keyboard: false, zIndexOffset: 1200 });
}
