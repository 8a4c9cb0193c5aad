import type { Layer, Marker } from 'leaflet';
import type { LeafletMap, MapLibrary } from '../../lib/map/map';
import {
  arrange,
  type Box,
  CLOSE_ZOOM,
  leanPins,
  type MarkLabel,
  type Placed,
  type Shift,
} from '../core/arrange';
import { ASKED, type KeyEntry, keyOf, nameOf, type ShownMark, shownMark, weightOf } from '../core/marks';

interface Shown extends ShownMark {
  x: number;
  y: number;
  marker: Marker;
  /** The element of its name, if that is always shown. */
  label: HTMLElement | undefined;
}

/** By each of its marks, a pile of them: the one that shows, and those that it covers. */
let piles = new WeakMap<Layer, Marker[]>();
let isDue = false;
let arrangeAll = () => {};
let untold: KeyEntry[] = [];

/** The marks that lie on one pile with this one, itself among them. */
export function pileOf(marker: Layer): Marker[] {
  if (isDue) arrangeMarks();
  return piles.get(marker) ?? [];
}

/** What the map has no room to say. */
export const keyOfMap = () => untold;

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
  map.on(`resize ${ASKED}`, soon);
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
  const spotOf = (marker: Marker) => {
    const { x, y } = map.project(marker.getLatLng());
    return { x, y };
  };
  const marks = markers.flatMap((marker): Shown | [] => {
    const [shown, tooltip] = [shownMark(marker), marker.getTooltip()];
    const label = tooltip?.options.permanent ? tooltip.getElement() : undefined;
    return shown ? { ...shown, ...spotOf(marker), marker, label } : [];
  });
  const names = markers.flatMap((marker) => {
    const icon = marker.getElement();
    const name = icon?.querySelector<HTMLElement>('.tribe-label');
    return icon && name ? { icon, ...spotOf(marker), ...sizeOf(name) } : [];
  });
  const size = map.getSize();
  const frame = { ...map.project(map.getCenter()), width: size.x, height: size.y };
  const placed = arrange({
    marks: marks.map((mark) => ({ ...mark, size: mark.sign.offsetWidth, label: measured(mark) })),
    names,
    frame,
    above: controlsOver(map, frame),
    isClose: map.getZoom() >= CLOSE_ZOOM,
  });

  piles = new WeakMap();
  untold = keyOf(
    marks.map((mark, index) => ({
      ...mark,
      ...(placed.marks[index] as Placed),
      name: nameOf(mark.marker),
      size: 0,
      label: undefined,
    })),
  );
  placed.marks.forEach(({ shift, isCovered, isWorn = false, covers, labelShift, lead }, index) => {
    const { icon, label } = marks[index] ?? {};
    move(icon, shift);
    icon?.classList.toggle('atlas-covered', isCovered);
    icon?.classList.toggle('atlas-worn', isWorn);
    // A label has its corner on the marker's spot, and the shift is that of its middle.
    move(label, labelShift, '50%');
    label?.classList.toggle('atlas-led', Boolean(lead));
    if (label && labelShift && lead) drawLead(label, labelShift, lead);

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

  const pins = markers.flatMap((marker) => {
    const icon = marker.getElement();
    return icon?.matches('.atlas-pin') ? { icon, ...spotOf(marker) } : [];
  });
  if (pins.length > 0) leanAway(pins, marks, placed.marks);
}

/** The buttons that stand on the map, where the frame's middle is as given. */
function controlsOver(map: LeafletMap, { x, y }: Box): Box[] {
  const middleOf = (element: Element) => {
    const { left, top, width, height } = element.getBoundingClientRect();
    return { x: left + width / 2, y: top + height / 2, width, height };
  };
  const whole = middleOf(map.getContainer());
  return [...document.querySelectorAll('.atlas-map-toolbar, #map .leaflet-control')]
    .map(middleOf)
    .map((box) => ({ ...box, x: x + box.x - whole.x, y: y + box.y - whole.y }));
}

/** Has pins lean to where they cover least of the marks and their labels. */
function leanAway(
  pins: { icon: HTMLElement; x: number; y: number }[],
  marks: Shown[],
  placed: Placed[],
): void {
  const taken = marks.flatMap(({ x, y, sign, label }, index) => {
    const { shift, labelShift } = placed[index] as Placed;
    const box = (element: HTMLElement, [right, down]: Shift) => ({
      x: x + right,
      y: y + down,
      ...sizeOf(element),
    });
    return [box(sign, shift), ...(label && labelShift ? [box(label, labelShift)] : [])];
  });
  leanPins(pins, taken).forEach((lean, index) => {
    pins[index]?.icon.setAttribute('data-lean', lean);
  });
}

/** Moves a mark, a label or a name to where it has room. One without a shift has none, and is hidden. */
function move(element: HTMLElement | undefined, shift: Shift | undefined, back = '0px'): void {
  element?.classList.toggle('atlas-crowded-out', !shift);
  if (element && shift)
    element.style.translate = `calc(${shift[0]}px - ${back}) calc(${shift[1]}px - ${back})`;
}

/** The line to a label that stands apart is a part of the label, and measured from its middle. */
function drawLead(label: HTMLElement, [x, y]: Shift, { from, to }: NonNullable<Placed['lead']>): void {
  const [across, down] = [from[0] - to[0], from[1] - to[1]];
  label.style.setProperty('--lead-at', `${to[0] - x}px ${to[1] - y}px`);
  label.style.setProperty('--lead-length', `${Math.hypot(across, down)}px`);
  label.style.setProperty('--lead-turn', `${Math.atan2(down, across)}rad`);
}

function measured({ label, marker }: Shown): MarkLabel | undefined {
  return label && { text: label.textContent, ...sizeOf(label), ...weightOf(marker) };
}

function sizeOf({ offsetWidth, offsetHeight }: HTMLElement) {
  return { width: offsetWidth, height: offsetHeight };
}
