import type { CircleMarker, LatLng, Marker, PathOptions, Polyline } from 'leaflet';
import { clamp } from '../../../lib/basics/values';
import type { LeafletMap, MapLibrary } from '../../../lib/map/map';
import { RIM_WIDTH } from '../../../lib/map/rimmed-lines';
import { colourOf } from '../../../lib/ui/colour';
import {
  arrange,
  CLOSE_ZOOM,
  type MarkToPlace,
  type Placed,
  type Shift,
  WORN_SIZE,
} from '../../core/arrange';
import { type KeyEntry, keyOf, nameOf, shownMark, weightOf } from '../../core/marks';
import { C } from '../../core/palette';
import type { Pen } from './pen';

/** In pixels of the screen, as all sizes here. A picture is projected as large as the map is on a screen. */
const [BADGE, DOT, LABEL_SIZE, LINE] = [24, 13, 14, 16];

type Spot = Pick<MarkToPlace, 'x' | 'y'>;

interface Lettering {
  text: string;
  font: string;
  width: number;
  height: number;
}

/**
 * Lines and areas from their geometry, and over them the marks, each with its name. Gives what there was no room to say.
 */
export function drawVectors(pen: Pen, L: MapLibrary, map: LeafletMap): KeyEntry[] {
  const markers: Marker[] = [];
  const shapes: [path: Path2D, style: PathOptions][] = [];
  pen.lineJoin = pen.lineCap = 'round';
  map.eachLayer((layer) => {
    if (layer instanceof L.Marker) {
      if (layer.options.opacity !== 0) markers.push(layer);
    } else if (layer instanceof L.Polyline) {
      const isClosed = layer instanceof L.Polygon;
      const style = { ...layer.options, fill: isClosed && layer.options.fill };
      shapes.push([pathOf(layer, map, isClosed), style]);
    } else if (layer instanceof L.CircleMarker) {
      shapes.push([discOf(layer, map, layer instanceof L.Circle), layer.options]);
    }
  });
  const rim = { color: colourOf('--map-rim', 'light'), fill: false, opacity: 1 };
  for (const [path, { weight = 3, stroke }] of shapes) {
    paint(pen, path, { ...rim, stroke, weight: weight + RIM_WIDTH });
  }
  for (const [path, style] of shapes) paint(pen, path, style);
  return drawMarkers(pen, map, markers);
}

function ringsOf(vertices: unknown[]): LatLng[][] {
  return Array.isArray(vertices[0])
    ? vertices.flatMap((inner) => ringsOf(inner as unknown[]))
    : [vertices as LatLng[]];
}

function pathOf(line: Polyline, map: LeafletMap, isClosed: boolean): Path2D {
  // The library's own way to a pixel rounds to the screen's, which would make curves jagged.
  const corner = map.getPixelBounds().getTopLeft();
  const path = new Path2D();
  for (const ring of ringsOf(line.getLatLngs())) {
    ring.forEach((vertex, index) => {
      const { x, y } = map.project(vertex).subtract(corner);
      path[index === 0 ? 'moveTo' : 'lineTo'](x, y);
    });
    if (isClosed) path.closePath();
  }
  return path;
}

function discOf(circle: CircleMarker, map: LeafletMap, isInMetres: boolean): Path2D {
  const { lat, lng } = circle.getLatLng();
  const { x, y } = map.latLngToContainerPoint([lat, lng]);
  const north = map.latLngToContainerPoint([lat + circle.getRadius() / 111_320, lng]);
  const path = new Path2D();
  path.arc(x, y, isInMetres ? Math.abs(y - north.y) : circle.getRadius(), 0, 2 * Math.PI);
  return path;
}

function paint(pen: Pen, path: Path2D, style: PathOptions): void {
  const { color, fillColor, fill, fillOpacity = 0.2, stroke, opacity = 1, weight, dashArray } = style;
  if (opacity === 0) return;
  pen.save();
  if (fill) {
    pen.globalAlpha = fillOpacity;
    pen.fillStyle = inkOf(fillColor || color);
    pen.fill(path, 'evenodd');
  }
  if (stroke !== false) {
    pen.globalAlpha = opacity;
    pen.strokeStyle = inkOf(color);
    pen.lineWidth = weight || 3;
    pen.setLineDash(
      String(dashArray ?? '')
        .match(/[\d.]+/g)
        ?.map(Number) ?? [],
    );
    pen.stroke(path);
  }
  pen.restore();
}

function inkOf(colour: string | undefined): string {
  const token = /^var\(--([\w-]+)\)$/.exec(colour ?? '')?.[1];
  return token ? colourOf(`--${token}`, 'light') : colour || C.gold;
}

/** A place's mark, as it is drawn. */
interface Sign extends MarkToPlace {
  name: string;
  colour: string;
  /** Its number, or a star. */
  text: string;
}

/** Gives what there was no room to say. */
function drawMarkers(pen: Pen, map: LeafletMap, markers: Marker[]): KeyEntry[] {
  const face = getComputedStyle(map.getContainer()).fontFamily;
  const spotOf = (marker: Marker) => map.latLngToContainerPoint(marker.getLatLng());
  const areaName = (marker: Marker) => marker.getElement()?.querySelector('.tribe-label');
  function measured(text: string, font: string): Lettering {
    pen.font = font;
    const widths = text.split('\n').map((line) => pen.measureText(line).width);
    return { text, font, width: Math.max(...widths), height: widths.length * LINE };
  }
  const labelFont = `600 ${LABEL_SIZE}px ${face}`;

  // The name of an area is lettering, and marks no spot.
  const names = markers.flatMap((marker) => {
    const name = areaName(marker);
    if (!name) return [];
    const font = `600 ${LABEL_SIZE}px ${getComputedStyle(name).fontFamily}`;
    // On the screen, too, it breaks at every blank that lets it.
    return { ...spotOf(marker), ...measured(name.textContent.replaceAll(' ', '\n'), font) };
  });
  const signs = markers.flatMap((marker): Sign | [] => {
    const shown = shownMark(marker);
    if (!shown) return [];
    const { colour, number, isSpare, isAsked, sign } = shown;
    const [text, name] = [sign.textContent.trim(), nameOf(marker)];
    const label = name ? { ...measured(name, labelFont), ...weightOf(marker) } : undefined;
    return {
      ...spotOf(marker),
      size: text ? BADGE : DOT,
      name,
      colour,
      number,
      isSpare,
      isAsked,
      text,
      label,
    };
  });

  const { x: width, y: height } = map.getSize();
  const placed = arrange({
    marks: signs,
    names,
    frame: { x: width / 2, y: height / 2, width, height },
    isClose: map.getZoom() >= CLOSE_ZOOM,
  });
  const drawn = signs.map((sign, index) => ({ ...sign, ...(placed.marks[index] as Placed) }));
  for (const { x, y, lead } of drawn) if (lead) drawLead(pen, { x, y }, lead);
  for (const { isCovered, isWorn, shift, size, text, ...sign } of drawn.toSorted(byCover)) {
    const spot = { x: sign.x + shift[0], y: sign.y + shift[1] };
    const look = isCovered
      ? { size: Math.min(size, DOT - 3), text: '' }
      : { size: isWorn ? WORN_SIZE : size, text };
    drawBadge(pen, { ...sign, ...spot, ...look }, face);
  }
  for (const [index, name] of names.entries()) write(pen, name, name, placed.names[index]);
  for (const sign of drawn) write(pen, { text: sign.name, font: labelFont }, sign, sign.labelShift);
  const corner = map.getContainer().getBoundingClientRect();
  // What the user has laid on the map, as the points of a measurement, keeps its spot above all else.
  for (const marker of markers.filter((one) => !shownMark(one) && !areaName(one))) {
    const icon = marker.getElement();
    if (!icon) continue;
    // A pin's point is where its box is nearest to its place, so that the place's own number stays in sight.
    const { left, top, width: size } = icon.getBoundingClientRect();
    const [spot, reach] = [spotOf(marker), size / 2];
    const head = { x: left - corner.left + reach, y: top - corner.top + reach, size };
    drawPoint(pen, head, {
      x: clamp(spot.x, head.x - reach, head.x + reach),
      y: clamp(spot.y, head.y - reach, head.y + reach),
    });
    drawBadge(pen, { ...head, colour: 'var(--accent)', text: icon.textContent.trim() }, face);
  }
  return keyOf(drawn);
}

/** What lies under others comes first, and the stars that they wear last. */
const byCover = (a: Placed, b: Placed) =>
  Number(b.isCovered) - Number(a.isCovered) || Number(a.isWorn ?? false) - Number(b.isWorn ?? false);

/** Draws the line from a mark to a name that stands apart. */
function drawLead(pen: Pen, { x, y }: Spot, { from, to }: NonNullable<Placed['lead']>): void {
  pen.beginPath();
  pen.moveTo(x + from[0], y + from[1]);
  pen.lineTo(x + to[0], y + to[1]);
  for (const [ink, width] of [
    ['#ffffff', 3.5],
    ['#1f1f1f', 1.5],
  ] as const) {
    pen.strokeStyle = ink;
    pen.lineWidth = width;
    pen.stroke();
  }
}

/** Draws the point of a pin, from its round head to its tip. */
function drawPoint(pen: Pen, { x, y, size }: Pick<Sign, 'x' | 'y' | 'size'>, tip: Spot): void {
  const [radius, reach] = [size / 2 - 1, Math.hypot(tip.x - x, tip.y - y)];
  if (reach <= radius) return;
  const [towards, aside] = [Math.atan2(tip.y - y, tip.x - x), Math.acos(radius / reach)];
  pen.beginPath();
  pen.moveTo(tip.x, tip.y);
  for (const angle of [towards + aside, towards - aside])
    pen.lineTo(x + radius * Math.cos(angle), y + radius * Math.sin(angle));
  pen.closePath();
  pen.strokeStyle = '#ffffff';
  pen.lineWidth = 2;
  pen.stroke();
  pen.fillStyle = inkOf('var(--accent)');
  pen.fill();
}

/** Draws a badge with its number, or a dot. */
export function drawBadge(
  pen: Pen,
  { x, y, size, colour, text }: Pick<Sign, 'x' | 'y' | 'size' | 'colour' | 'text'>,
  face: string,
): void {
  pen.beginPath();
  pen.arc(x, y, size / 2 - 1, 0, 2 * Math.PI);
  pen.fillStyle = inkOf(colour);
  pen.fill();
  pen.strokeStyle = '#ffffff';
  pen.lineWidth = 2;
  pen.stroke();
  pen.font = `700 ${Math.round(size / 2)}px ${face}`;
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.fillStyle = '#ffffff';
  pen.fillText(text, x, y + 0.5);
}

/** Writes a name or a label beside its spot. One without a shift has no room, and is left out. */
function write(
  pen: Pen,
  { text, font }: Pick<Lettering, 'text' | 'font'>,
  spot: { x: number; y: number },
  shift?: Shift,
): void {
  if (!shift) return;
  const lines = text.split('\n');
  const x = spot.x + shift[0];
  const top = spot.y + shift[1] - ((lines.length - 1) * LINE) / 2;
  pen.font = font;
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.strokeStyle = '#ffffff';
  pen.lineWidth = 4;
  pen.fillStyle = '#1f1f1f';
  for (const [index, line] of lines.entries()) pen.strokeText(line, x, top + index * LINE);
  for (const [index, line] of lines.entries()) pen.fillText(line, x, top + index * LINE);
}
