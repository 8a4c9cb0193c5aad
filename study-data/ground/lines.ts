import type { Point } from '../../app/site/lib/map/ground';

export interface Box {
  south: number;
  north: number;
  west: number;
  east: number;
}

/** Where the atlas's maps lie. The rest is thinned, not cut off: the cut would show as a coast. */
const DETAILED: Box = { south: 8, north: 52, west: -12, east: 66 };
/** Degrees between the points that are kept outside that area. */
const ROUGH_STEP = 0.4;

export function isIn({ south, north, west, east }: Box, [lat, lng]: Point): boolean {
  return lat >= south && lat <= north && lng >= west && lng <= east;
}

/**
 * Makes an outline run on past 180°. The source writes 180° east as −180°, which would draw a line across the world.
 * Antarctica is closed at the pole.
 */
export function unwrap(outline: Point[]): Point[] {
  let previous = outline[0]?.[1] ?? 0;
  const running = outline.map(([lat, lng]): Point => {
    previous = lng + 360 * Math.round((previous - lng) / 360);
    return [lat, previous];
  });
  const first = running[0]?.[1] ?? 0;
  if (Math.abs(previous - first) > 180) running.push([-90, previous], [-90, first]);

  // An outline that begins on the far side is turned back: all of Asia would lie a whole turn to the west.
  const middle = running.reduce((sum, [, lng]) => sum + lng, 0) / running.length;
  const turns = Math.round(middle / 360);
  return running.map(([lat, lng]) => [lat, lng - 360 * turns]);
}

/** Keeps a line's ends, all of it where the maps are, and a point now and then elsewhere. */
export function thin(line: Point[]): Point[] {
  const kept: Point[] = [];
  for (const [index, point] of line.entries()) {
    const last = kept.at(-1);
    const isFar = !last || Math.hypot(point[0] - last[0], point[1] - last[1]) >= ROUGH_STEP;
    if (isFar || isIn(DETAILED, point) || index === line.length - 1) kept.push(point);
  }
  return kept;
}
