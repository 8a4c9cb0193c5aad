import { clamp } from '../basics/values';
import { type Box, type FlatLine, project, TILE_SIZE, type TilePlace } from './flat-world';
import { type Ground, mapLines } from './ground';
import { hillsPath, writeNames } from './ground-signs';

export type FlatGround = Record<keyof Ground, FlatLine[]>;

export interface Inks {
  land: string;
  water: string;
  coast: string;
  hills: string;
  landNames: string;
  waterNames: string;
}

/** From this zoom on, the straight pieces of a line would show, and it is drawn as a curve through its points. */
const CURVED_FROM = 8;
/** A piece of so few steps looks the same when it is straight, and is much quicker to draw. */
const STRAIGHT_STEPS = 3;
const BROOKS_FROM = 7;
/** Widths of the washes of coast ink that darken the water towards the shore. */
const SHALLOWS = [22, 12, 5];

interface Tracing {
  closed: boolean;
  /** Points closer than this many pixels to the last are passed over. */
  step: number;
}
const OUTLINE: Tracing = { closed: true, step: 1 };
const COURSE: Tracing = { closed: false, step: 1 };
/** Broad strokes cost most of a tile's time, and show no detail. */
const WASH: Tracing = { closed: true, step: 6 };

export function flatten(ground: Ground): FlatGround {
  return mapLines(ground, project);
}

/** Fills a square canvas of any resolution with one tile of the ground. */
export function paintGround(
  pen: CanvasRenderingContext2D,
  ground: FlatGround,
  place: TilePlace,
  inks: Inks,
): void {
  const coasts = linesNear(ground.land, place);
  const land = pathOf(coasts, place, OUTLINE);
  const lakes = pathOf(linesNear(ground.lakes, place), place, OUTLINE);
  const rivers = pathOf(linesNear(ground.rivers, place), place, COURSE);

  function stroke(path: Path2D, width: number, strength = 1): void {
    pen.lineWidth = width;
    pen.globalAlpha = strength;
    pen.stroke(path);
    pen.globalAlpha = 1;
  }
  function washShallows(shore: Path2D): void {
    const narrowing = Math.min(1, place.z / 9);
    // From afar, the corners of a wash are too small to be seen.
    pen.lineJoin = place.z < CURVED_FROM ? 'bevel' : 'round';
    for (const width of SHALLOWS) stroke(shore, width * narrowing, 0.11);
    pen.lineJoin = 'round';
  }

  const resolution = pen.canvas.width / TILE_SIZE;
  pen.setTransform(resolution, 0, 0, resolution, 0, 0);
  pen.lineJoin = pen.lineCap = 'round';
  pen.strokeStyle = inks.coast;

  pen.fillStyle = inks.water;
  pen.fillRect(0, 0, TILE_SIZE, TILE_SIZE);
  washShallows(pathOf(coasts, place, WASH));
  pen.fillStyle = inks.land;
  pen.fill(land);
  pen.fillStyle = pen.strokeStyle = inks.hills;
  const hills = hillsPath(ground.ridges, place);
  pen.fill(hills);
  stroke(hills, 0.6);
  pen.strokeStyle = inks.coast;
  stroke(land, 0.8);
  if (place.z >= BROOKS_FROM)
    stroke(pathOf(linesNear(ground.brooks, place), place, COURSE), Math.min(1.6, place.z * 0.11));
  stroke(rivers, Math.min(2.5, 0.3 + place.z * 0.13));

  pen.fillStyle = inks.water;
  pen.fill(lakes);
  pen.save();
  pen.clip(lakes);
  washShallows(lakes);
  pen.restore();
  stroke(lakes, 0.8);
  writeNames(pen, place, inks);
}

/** A line, and the indexes of those of its points that a tile needs. */
type NearLine = [line: FlatLine, points: number[]];

/** The lines as a path, in the tile's own pixels. */
function pathOf(lines: NearLine[], place: TilePlace, tracing: Tracing): Path2D {
  const path = new Path2D();
  for (const [line, points] of lines) trace(path, line, points, place, tracing);
  return path;
}

/** What a tile needs of the lines. A continent has thousands of points, and a tile needs a few. */
function linesNear(lines: FlatLine[], place: TilePlace): NearLine[] {
  const tilesAcross = 2 ** place.z;
  // Wide enough for the washes, and for a curve that swings in from outside.
  const margin = place.z < 10 ? 0.15 : 2 ** (place.z - 12);
  const near: Box = [
    (place.x - margin) / tilesAcross,
    (place.y - margin) / tilesAcross,
    (place.x + 1 + margin) / tilesAcross,
    (place.y + 1 + margin) / tilesAcross,
  ];
  return lines
    .filter(({ box }) => !(sidesOf(near, box[0], box[1]) & sidesOf(near, box[2], box[3])))
    .map((line) => [line, pointsThatMatter(line, near)]);
}

/** One bit for each side of the box beyond which the point lies. */
function sidesOf(box: Box, x: number, y: number): number {
  return (x < box[0] ? 1 : 0) | (y < box[1] ? 2 : 0) | (x > box[2] ? 4 : 0) | (y > box[3] ? 8 : 0);
}

/** The points of a line that a box needs: of a stretch beyond one side, the ends. The way between stays there too. */
function pointsThatMatter({ xs, ys }: FlatLine, box: Box): number[] {
  const kept = [0];
  let previous = sidesOf(box, xs[0] ?? 0, ys[0] ?? 0);
  let shared = previous;
  for (let index = 1; index < xs.length; index++) {
    const sides = sidesOf(box, xs[index] ?? 0, ys[index] ?? 0);
    shared &= sides;
    if (!shared) {
      if (kept.at(-1) !== index - 1) kept.push(index - 1);
      shared = sides & previous;
    }
    previous = sides;
  }
  if (xs.length > 1) kept.push(xs.length - 1);
  return kept;
}

function trace(
  path: Path2D,
  { xs, ys }: FlatLine,
  points: number[],
  place: TilePlace,
  tracing: Tracing,
): void {
  const tilesAcross = 2 ** place.z;
  function at(index: number): Pixel {
    const within = clamp(index, 0, xs.length - 1);
    return [
      ((xs[within] ?? 0) * tilesAcross - place.x) * TILE_SIZE,
      ((ys[within] ?? 0) * tilesAcross - place.y) * TILE_SIZE,
    ];
  }

  let last = 0;
  let from = at(0);
  path.moveTo(...from);
  for (const index of points.slice(1)) {
    const to = at(index);
    const isNext = index === last + 1;
    last = index;
    const length = distance(from, to);
    if (isNext && index < xs.length - 1 && length < tracing.step) continue;
    if (isNext && place.z >= CURVED_FROM && length > STRAIGHT_STEPS * tracing.step) {
      path.bezierCurveTo(...handle(at(index - 2), from, to), ...handle(at(index + 1), to, from), ...to);
    } else {
      path.lineTo(...to);
    }
    from = to;
  }
  if (tracing.closed) path.closePath();
}

type Pixel = [x: number, y: number];

function distance(from: Pixel, to: Pixel): number {
  return Math.sqrt((to[0] - from[0]) ** 2 + (to[1] - from[1]) ** 2);
}

/**
 * The handle of a curve at a point. It leaves the point in the direction from its one neighbour to the other, and is
 * short beside a short piece, so that nothing loops.
 */
function handle(behind: Pixel, point: Pixel, ahead: Pixel): Pixel {
  const reach = Math.min(distance(behind, point), distance(point, ahead)) / 3;
  const share = reach / (distance(behind, point) + distance(point, ahead) || 1);
  return [point[0] + (ahead[0] - behind[0]) * share, point[1] + (ahead[1] - behind[1]) * share];
}
