import type { LatLng, Layer } from 'leaflet';
import { phrase } from '../../../lib/page/translate';
import type { KeyEntry } from '../marks';

/** Some marks under a map on paper. Those that explain its colours have no heading. */
export interface KeyPart {
  heading: string;
  marks: KeyEntry['marks'];
}

/**
 * What stands under a map that leaves the screen: of its panel's legend what explains something on it, and the places that
 * it can't name.
 */
export function paperKey(untold: KeyEntry[]): KeyPart[] {
  const rows = [...document.querySelectorAll<HTMLElement>('#dynamicPanel .legend-row')];
  const legend = rows.filter(explainsMap).map((row) => ({
    name: row.textContent.replace(/\s+/g, ' ').trim(),
    colour: row.querySelector<HTMLElement>('[style]')?.style.getPropertyValue('--tone') ?? '',
  }));
  const places = untold.map(({ near, marks }) => ({
    heading: near ? `${phrase('Near')} ${near}:` : phrase('Also here:'),
    marks,
  }));
  return legend.length > 0 ? [{ heading: '', marks: legend }, ...places] : places;
}

function explainsMap({ dataset }: HTMLElement): boolean {
  if (!dataset.layer) return true;
  const layer = window.AtlasCore?.getCurrentLayers()[dataset.layer];
  return layer !== undefined && isInSight(layer);
}

/** Whether some of a layer lies in the part of the map that shows. */
function isInSight(layer: Layer): boolean {
  const { L, _atlasMap: map } = window;
  if (!L || !map?.hasLayer(layer)) return false;
  if (layer instanceof L.LayerGroup) return layer.getLayers().some(isInSight);
  if (layer instanceof L.Marker) return map.getBounds().contains(layer.getLatLng());
  if (!(layer instanceof L.Polyline)) return true;
  const frame = L.bounds([0, 0], map.getSize());
  const points = (layer.getLatLngs() as LatLng[][]).flat().map((point) => map.latLngToContainerPoint(point));
  if (layer instanceof L.Polygon) return L.PolyUtil.clipPolygon(points, frame).length > 0;
  return points.some((point, index) => L.LineUtil.clipSegment(points[index - 1] ?? point, point, frame));
}
