import type { Marker } from 'leaflet';
import type { LeafletMap, MapLibrary } from '../../lib/map/map';
import { arrange, type Box, type MarkToPlace } from './arrange';

/** From this zoom on, a step aside is hardly more than a mile. */
const CLOSE_ZOOM = 11;

interface Shown {
  marker: Marker;
  sign: HTMLElement;
  label: HTMLElement | undefined;
}

/** Keeps badges, dots and labels from covering each other. Only their look moves: every marker keeps its position. */
export function keepMarksApart(L: MapLibrary, map: LeafletMap): void {
  let isDue = false;
  function soon(): void {
    if (isDue) return;
    isDue = true;
    queueMicrotask(() => {
      isDue = false;
      const markers: Marker[] = [];
      map.eachLayer((layer) => layer instanceof L.Marker && markers.push(layer));
      moveApart(map, markers);
    });
  }
  map.on('layeradd layerremove', (event) => 'layer' in event && event.layer instanceof L.Marker && soon());
  map.on('zoomend resize', soon);
  document.fonts.addEventListener('loadingdone', soon);
}

function moveApart(map: LeafletMap, markers: Marker[]): void {
  const shown = markers.flatMap((marker): Shown | [] => {
    const sign = marker.getElement()?.querySelector<HTMLElement>('.stop-marker, .place-dot');
    const tooltip = marker.getTooltip();
    return sign ? { marker, sign, label: tooltip?.options.permanent ? tooltip.getElement() : undefined } : [];
  });
  const names = markers.flatMap((marker): Box | [] => {
    const name = marker.getElement()?.querySelector<HTMLElement>('.tribe-label');
    return name ? { ...map.latLngToLayerPoint(marker.getLatLng()), ...sizeOf(name) } : [];
  });
  const marks = shown.map(
    ({ marker, sign, label }): MarkToPlace => ({
      ...map.latLngToLayerPoint(marker.getLatLng()),
      size: sign.offsetWidth,
      label: label && { text: label.textContent, ...sizeOf(label) },
    }),
  );

  arrange(marks, names, map.getZoom() >= CLOSE_ZOOM).forEach(({ shift, isCovered, labelShift }, index) => {
    const { marker, label } = shown[index] ?? {};
    const icon = marker?.getElement();
    if (!icon) return;
    icon.style.translate = `${shift[0]}px ${shift[1]}px`;
    icon.classList.toggle('atlas-covered', isCovered);
    if (!label) return;
    label.classList.toggle('atlas-crowded-out', !labelShift);
    // The library has put its left edge beside the marker, by the label's offset.
    const [x, y] = labelShift ?? [0, 0];
    label.style.translate = `calc(${x - 6}px - 50%) ${y - 3}px`;
  });
}

function sizeOf({ offsetWidth, offsetHeight }: HTMLElement) {
  return { width: offsetWidth, height: offsetHeight };
}
