/** What is written and sketched on the ground: its hills and its names. Both go on across the edges of tiles. */

import { clamp } from '../basics/values';
import { type FlatLine, flatPoint, TILE_SIZE, type TilePlace } from './flat-world';
import { GROUND_NAMES } from './ground-names';
import type { Inks } from './ground-picture';

/** Pixels from one hill to the next. */
const HILL_STEP = 13;
/** How far hills stand from their crest: some 13 km, on a world one unit wide, and never less than these pixels. */
const HILL_REACH = 0.00038;
const LEAST_REACH = 8;
const HILLS_FROM = 5;
const BROAD_FROM = 9;

export const FONTS = { water: 'italic 500 12px "EB Garamond"', land: '500 11px "EB Garamond"' };
const SPACING = { water: '1px', land: '3px' };
/** No name is longer than twice this. */
const NAME_REACH = 80;

type Segment = [x1: number, y1: number, x2: number, y2: number];

/** Little hills as on an old map, strewn along the ridges. */
export function hillsPath(ridges: FlatLine[], { x, y, z }: TilePlace): Path2D {
  const path = new Path2D();
  const world = TILE_SIZE * 2 ** z;
  const [left, top] = [x * TILE_SIZE, y * TILE_SIZE];
  const reach = Math.max(LEAST_REACH, HILL_REACH * world);
  const crests = z < HILLS_FROM ? [] : crestsNear(ridges, world, left, top, reach + 4 * HILL_STEP);
  if (crests.length === 0) return path;

  // Close by, they stand wider apart and are larger, or a town would lie in a wallpaper.
  const scale = clamp(1 + (z - 7) * 0.36, 0.85, 3.2);
  const step = HILL_STEP * scale;
  const cells = (from: number) =>
    [Math.floor(from / step) - 2, Math.ceil((from + TILE_SIZE) / step) + 1] as const;
  const [[firstRow, lastRow], [firstColumn, lastColumn]] = [cells(top), cells(left)];
  for (let row = firstRow; row <= lastRow; row++) {
    const inRow = crests.filter(([, y1, , y2]) =>
      spans(y1, y2, row * step - reach, (row + 1) * step + reach),
    );
    if (inRow.length === 0) continue;
    for (let column = firstColumn; column <= lastColumn; column++) {
      const hillX = (column + (row % 2) / 2 + chance(row, column, 1) * 0.4) * step;
      const hillY = (row + chance(row, column, 2) * 0.4) * step;
      let nearness = 0;
      for (const crest of inRow) nearness = Math.max(nearness, 1 - distanceTo(crest, hillX, hillY) / reach);
      // They thin out towards the foot of a broad range.
      if (nearness <= (z < BROAD_FROM ? 0 : chance(row, column, 4) * 0.7)) continue;
      const size = scale ** 0.7 * (3.6 + 2 * nearness + chance(row, column, 3));
      addHill(path, hillX - left, hillY - top, size);
    }
  }
  return path;
}

/** Draws a hill: thin on the side of the light, broad on the other. */
function addHill(path: Path2D, x: number, y: number, size: number): void {
  const [foot, peak] = [y + size * 0.45, y - size * 0.7];
  path.moveTo(x - size, foot);
  path.quadraticCurveTo(x - size * 0.45, y, x, peak);
  path.quadraticCurveTo(x + size * 0.45, y, x + size * 1.1, foot);
  path.lineTo(x + size * 0.3, foot);
  path.lineTo(x - size * 0.03, peak + size * 0.3);
  path.quadraticCurveTo(x - size * 0.4, y + size * 0.2, x - size, foot);
}

function crestsNear(ridges: FlatLine[], world: number, left: number, top: number, margin: number): Segment[] {
  const isNear = (a: number, b: number, from: number) =>
    spans(a, b, from - margin, from + TILE_SIZE + margin);
  const near = ridges.filter(
    ({ box }) => isNear(box[0] * world, box[2] * world, left) && isNear(box[1] * world, box[3] * world, top),
  );
  return near.flatMap(({ xs, ys }) => {
    const pixel = (index: number) => [(xs[index] ?? 0) * world, (ys[index] ?? 0) * world] as const;
    const segments = Array.from(
      { length: xs.length - 1 },
      (_, index): Segment => [...pixel(index), ...pixel(index + 1)],
    );
    return segments.filter(([x1, y1, x2, y2]) => isNear(x1, x2, left) && isNear(y1, y2, top));
  });
}

/** Whether the stretch between a and b reaches into that from one to another. */
function spans(a: number, b: number, from: number, to: number): boolean {
  return Math.max(a, b) > from && Math.min(a, b) < to;
}

function distanceTo([x1, y1, x2, y2]: Segment, x: number, y: number): number {
  const [dx, dy] = [x2 - x1, y2 - y1];
  const along = clamp(((x - x1) * dx + (y - y1) * dy) / (dx * dx + dy * dy), 0, 1);
  return Math.sqrt((x1 + along * dx - x) ** 2 + (y1 + along * dy - y) ** 2);
}

/** A number between 0 and 1 that looks random, and is the same in every tile that asks. */
function chance(row: number, column: number, which: number): number {
  const mixed = Math.sin(row * 127.1 + column * 311.7 + which * 74.7) * 43758.5453;
  return mixed - Math.floor(mixed);
}

export function writeNames(pen: CanvasRenderingContext2D, place: TilePlace, inks: Inks): void {
  for (const { text, kind, lat, lng, from, to, turn } of GROUND_NAMES) {
    if (Math.round(place.z) < from || Math.round(place.z) > to) continue;
    const [flatX, flatY] = flatPoint([lat, lng]);
    const x = (flatX * 2 ** place.z - place.x) * TILE_SIZE;
    const y = (flatY * 2 ** place.z - place.y) * TILE_SIZE;
    if (Math.min(x, y) < -NAME_REACH || Math.max(x, y) > TILE_SIZE + NAME_REACH) continue;
    pen.save();
    pen.translate(x, y);
    pen.rotate((turn * Math.PI) / 180);
    pen.font = FONTS[kind];
    pen.letterSpacing = SPACING[kind];
    pen.textAlign = 'center';
    pen.textBaseline = 'middle';
    if (kind === 'land') {
      // A rim of bare ground keeps the hills off the letters.
      pen.strokeStyle = inks.land;
      pen.lineWidth = 4;
      pen.strokeText(text, 0, 0);
    }
    pen.fillStyle = kind === 'land' ? inks.landNames : inks.waterNames;
    pen.fillText(text, 0, 0);
    pen.restore();
  }
}
