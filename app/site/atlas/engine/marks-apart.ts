import type { Layer, Marker } from 'leaflet';
import type { LeafletMap, MapLibrary } from '../../lib/map/map';
import { arrange, CLOSE_ZOOM, type Shift } from '../core/arrange';

interface Shown {
  x: number;
  y: number;
  marker: Marker;
  icon: HTMLElement;
  sign: HTMLElement;
  label: HTMLElement | undefined;
}

/** By each of its marks, a pile of them: the one that shows, and those that it covers. */
let piles = new WeakMap<Layer, Marker[]>();
let isDue = false;
let arrangeAll = () => {};

/** The marks that lie on one pile with this one, itself among them. */
export function pileOf(marker: Layer): Marker[] {
  if (isDue) arrangeMarks();
  return piles.get(marker) ?? [];
}

/** Arranges the map's marks and labels at once. After a move, and when marks come and go, that happens by itself. */
export function arrangeMarks(): void {
  isDue = false;
  arrangeAll();
}

/** Keeps badges, dots and labels from covering each other. Only their look moves: every marker keeps its position. */
export function keepMarksApart(L: MapLibrary, map: LeafletMap): void {
  let isGliding = false;
  arrangeAll = () => {
    const markers: Marker[] = [];
    map.eachLayer((layer) => layer instanceof L.Marker && markers.push(layer));
    moveApart(map, markers);
  };
  function soon(): void {
    if (!isDue) queueMicrotask(() => isDue && arrangeMarks());
    isDue = true;
  }
  map.on('layeradd layerremove', (event) => 'layer' in event && event.layer instanceof L.Marker && soon());
  map.on('resize', soon);
  map.on('zoomanim', () => {
    isGliding = true;
  });
  // Every zoom ends as a move, too.
  map.on('moveend', () => {
    // The last frame of an animated zoom has enough to do, so the marks are arranged after it.
    if (isGliding) requestAnimationFrame(() => setTimeout(soon));
    else soon();
    isGliding = false;
  });
  document.fonts.addEventListener('loadingdone', soon);
}

function moveApart(map: LeafletMap, markers: Marker[]): void {
  function showing(selector: string): Shown[] {
    return markers.flatMap((marker) => {
      const [icon, tooltip] = [marker.getElement(), marker.getTooltip()];
      const sign = icon?.querySelector<HTMLElement>(selector);
      if (!icon || !sign) return [];
      const { x, y } = map.project(marker.getLatLng());
      const label = tooltip?.options.permanent ? tooltip.getElement() : undefined;
      return { x, y, marker, icon, sign, label };
    });
  }
  const [marks, names] = [showing('.stop-marker, .place-dot'), showing('.tribe-label')];
  const size = map.getSize();
  const placed = arrange({
    marks: marks.map(({ x, y, sign, label }) => ({
      x,
      y,
      size: sign.offsetWidth,
      number: Number(sign.textContent),
      label: label && { text: label.textContent, ...sizeOf(label) },
    })),
    names: names.map(({ x, y, sign }) => ({ x, y, ...sizeOf(sign) })),
    frame: { ...map.project(map.getCenter()), width: size.x, height: size.y },
    isClose: map.getZoom() >= CLOSE_ZOOM,
  });

  piles = new WeakMap();
  placed.marks.forEach(({ shift, isCovered, covers, labelShift }, index) => {
    const { icon, label } = marks[index] ?? {};
    move(icon, shift);
    icon?.classList.toggle('atlas-covered', isCovered);
    // A label has its corner on the marker's spot, and the shift is that of its middle.
    move(label, labelShift, '50%');

    if (!covers || !icon) {
      icon?.removeAttribute('data-covers');
      return;
    }
    icon.setAttribute('data-covers', `+${covers.count}`);
    const [x, y] = covers.shift.map((one, axis) => one - (shift[axis] ?? 0));
    icon.style.setProperty('--covers-at', `${x}px ${y}px`);
    const pile = marks.flatMap(({ marker }, other) =>
      other === index || placed.marks[other]?.under === index ? marker : [],
    );
    for (const marker of pile) piles.set(marker, pile);
  });
  placed.names.forEach((shift, index) => {
    move(names[index]?.icon, shift);
  });
}

/** Moves a mark, a label or a name to where it has room. One without a shift has none, and is hidden. */
function move(element: HTMLElement | undefined, shift: Shift | undefined, back = '0px'): void {
  element?.classList.toggle('atlas-crowded-out', !shift);
  if (element && shift)
    element.style.translate = `calc(${shift[0]}px - ${back}) calc(${shift[1]}px - ${back})`;
}

function sizeOf({ offsetWidth, offsetHeight }: HTMLElement) {
  return { width: offsetWidth, height: offsetHeight };
}
