import type { LayerGroup } from 'leaflet';
import { C } from '../../core/palette';
import type { Measurement } from './figures';

let drawn: LayerGroup | undefined;

/** The drawing lies on the map itself, not in a map set, so that it stays when another set is chosen. */
export function drawMeasurement({ points, closed }: Measurement): void {
  const [map, L] = [window._atlasMap, window.L];
  if (!map || !L) return;
  drawn ??= L.layerGroup().addTo(map);
  drawn.clearLayers();
  const ink = { color: C.gold, interactive: false };
  if (closed)
    L.polygon(points, { ...ink, weight: 1.5, dashArray: '4 4', opacity: 0.8, fillOpacity: 0.15 }).addTo(
      drawn,
    );
  if (points.length >= 2) L.polyline(points, { ...ink, weight: 2.5, dashArray: '5 5' }).addTo(drawn);
  for (const [index, point] of points.entries()) {
    const icon = L.divIcon({
      className: 'amp-dot atlas-pin',
      html: String(index + 1),
      iconSize: [20, 20],
      // Its point is on the edge of a stop's badge, whose own number stays in sight.
      iconAnchor: [-5, 25],
    });
    L.marker(point, { icon, interactive: false, keyboard: false, zIndexOffset: 1100 }).addTo(drawn);
  }
}
