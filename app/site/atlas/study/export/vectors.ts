import type { CircleMarker, LatLng, Marker, PathOptions, Polyline } from 'leaflet';
import type { LeafletMap, MapLibrary } from '../../../lib/map/map';
import { colourOf } from '../../../lib/ui/colour';
import { arrange, type Shift } from '../../core/arrange';
import { C } from '../../core/palette';
import { type Pen, SERIF } from './pen';

const MAX_LABELS = 80;
const DOT_RADIUS = 4;
const LABEL_SIZE = 10;

interface Lettering {
  text: string;
  font: string;
  width: number;
  height: number;
}

/** Lines and areas from their geometry, and over them a dot for each marker. */
export function drawVectors(pen: Pen, L: MapLibrary, map: LeafletMap): void {
  const markers: Marker[] = [];
  pen.lineJoin = pen.lineCap = 'round';
  map.eachLayer((layer) => {
    if (layer instanceof L.Marker) {
      if (layer.options.opacity !== 0) markers.push(layer);
    } else if (layer instanceof L.Polyline) {
      const isClosed = layer instanceof L.Polygon;
      paint(pen, pathOf(layer, map, isClosed), { ...layer.options, fill: isClosed && layer.options.fill });
    } else if (layer instanceof L.CircleMarker) {
      paint(pen, discOf(layer, map, layer instanceof L.Circle), layer.options);
    }
  });
  drawMarkers(pen, map, markers);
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

function drawMarkers(pen: Pen, map: LeafletMap, markers: Marker[]): void {
  const spotOf = (marker: Marker) => map.latLngToContainerPoint(marker.getLatLng());
  const areaName = (marker: Marker) => marker.getElement()?.querySelector('.tribe-label')?.textContent;
  function measured(text: string, font: string): Lettering {
    pen.font = font;
    return { text, font, width: pen.measureText(text).width, height: LABEL_SIZE + 3 };
  }

  // The name of an area is lettering, and marks no spot.
  const names = markers.flatMap((marker) => {
    const text = areaName(marker);
    return text ? { ...spotOf(marker), ...measured(text, `italic ${LABEL_SIZE + 2}px ${SERIF}`) } : [];
  });
  const dots = markers.filter((marker) => !areaName(marker));
  const hasLabels = dots.filter((marker) => marker.getTooltip()?.options.permanent).length <= MAX_LABELS;
  const marks = dots.map((marker) => {
    const tooltip = marker.getTooltip();
    const text = hasLabels && tooltip?.options.permanent && tooltip.getElement()?.textContent.trim();
    const label = text ? measured(text, `${LABEL_SIZE}px ${SERIF}`) : undefined;
    return { ...spotOf(marker), size: 2 * DOT_RADIUS + 2, label };
  });
  for (const { x, y } of marks) drawDot(pen, x, y);

  // A label stands to the right of its dot, unless another label or dot is there.
  const { x: width, y: height } = map.getSize();
  const placed = arrange({
    marks,
    names,
    frame: { x: width / 2, y: height / 2, width, height },
    isClose: false,
  });
  for (const [index, name] of names.entries()) write(pen, name, name, placed.names[index]);
  for (const [index, mark] of marks.entries()) write(pen, mark.label, mark, placed.marks[index]?.labelShift);
}

function drawDot(pen: Pen, x: number, y: number): void {
  pen.beginPath();
  pen.arc(x, y, DOT_RADIUS, 0, 2 * Math.PI);
  pen.fillStyle = C.gold;
  pen.fill();
  pen.strokeStyle = 'rgb(255 255 255 / 0.9)';
  pen.lineWidth = 1;
  pen.stroke();
}

/** Writes a name or a label beside its spot. One without a shift has no room, and is left out. */
function write(
  pen: Pen,
  lettering: Lettering | undefined,
  spot: { x: number; y: number },
  shift?: Shift,
): void {
  if (!lettering || !shift) return;
  const [x, y] = [spot.x + shift[0], spot.y + shift[1]];
  pen.font = lettering.font;
  pen.textAlign = 'center';
  pen.textBaseline = 'middle';
  pen.strokeStyle = 'rgb(255 255 255 / 0.85)';
  pen.lineWidth = 2.5;
  pen.strokeText(lettering.text, x, y);
  pen.fillStyle = '#2b2b2b';
  pen.fillText(lettering.text, x, y);
}
