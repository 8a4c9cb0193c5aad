/** The square world of web maps, and its tiles. */
import { clamp } from '../basics/values';
import type { Point } from './ground';

/** A tile's side in CSS pixels. The world is one tile wide at zoom 0, and twice as many with each step. */
export const TILE_SIZE = 256;

export interface TilePlace {
  x: number;
  y: number;
  z: number;
}

/** Left, top, right and bottom on a world one unit wide and high. */
export type Box = [number, number, number, number];

/** A line of the ground on that world. */
export interface FlatLine {
  xs: Float64Array;
  ys: Float64Array;
  box: Box;
}

/** Where the square world of web maps ends. */
const POLAR_LIMIT = 85.051;

export function flatPoint([lat, lng]: Point): [x: number, y: number] {
  const radians = (clamp(lat, -POLAR_LIMIT, POLAR_LIMIT) * Math.PI) / 180;
  return [lng / 360 + 0.5, 0.5 - Math.asinh(Math.tan(radians)) / (2 * Math.PI)];
}

export function project(line: Point[]): FlatLine {
  const xs = new Float64Array(line.length);
  const ys = new Float64Array(line.length);
  let [left, top, right, bottom] = [Infinity, Infinity, -Infinity, -Infinity];
  line.forEach((point, index) => {
    const [x, y] = flatPoint(point);
    xs[index] = x;
    ys[index] = y;
    left = Math.min(left, x);
    top = Math.min(top, y);
    right = Math.max(right, x);
    bottom = Math.max(bottom, y);
  });
  return { xs, ys, box: [left, top, right, bottom] };
}
