import type { AtlasPlace, Point } from './records';

const R_KM = 6371;

const radians = (degrees: number) => (degrees * Math.PI) / 180;

/** Kilometres along the great circle. */
export function haversine(a?: Point | null, b?: Point | null): number {
  if (!a || !b) return 0;
  const h =
    Math.sin(radians(b[0] - a[0]) / 2) ** 2 +
    Math.cos(radians(a[0])) * Math.cos(radians(b[0])) * Math.sin(radians(b[1] - a[1]) / 2) ** 2;
  return 2 * R_KM * Math.asin(Math.min(1, Math.sqrt(h)));
}

export function pathLength(line: Point[]): number {
  if (!Array.isArray(line)) return 0;
  return line.reduce((sum, point, index) => sum + haversine(line[index - 1], point), 0);
}

const MI_PER_KM = 0.621371;
const MI2_PER_KM2 = 0.386102;

export function lengthText(km: number, between: string): string {
  return `${km.toFixed(2)} km ${between} ${(km * MI_PER_KM).toFixed(2)} mi`;
}

export function areaText(ring: Point[], between: string): string {
  const km2 = polygonArea(ring);
  return `${km2.toFixed(2)} km² ${between} ${(km2 * MI2_PER_KM2).toFixed(2)} mi²`;
}

/** Square kilometres, reckoned on a plane that touches the earth at the ring's mean latitude. */
export function polygonArea(ring: Point[]): number {
  const middle = centroid(ring);
  if (!middle || ring.length < 3) return 0;
  const narrowing = Math.cos(radians(middle[0]));
  const twice = ring.reduce((sum, [lat, lng], index) => {
    const [lastLat, lastLng] = ring.at(index - 1) ?? [lat, lng];
    return sum + radians(lastLng) * radians(lat) - radians(lng) * radians(lastLat);
  }, 0);
  return Math.abs((twice * narrowing * R_KM ** 2) / 2);
}

/** The mean of the points, which is not the centre of the area that they enclose. */
export function centroid(points: Point[]): Point | null {
  if (!Array.isArray(points) || points.length === 0) return null;
  const mean = (axis: 0 | 1) => points.reduce((sum, point) => sum + point[axis], 0) / points.length;
  return [mean(0), mean(1)];
}

/** The line from one stop to the next, as the map draws it: straight, or in a curve along the later one's `via`. */
export function legTo(stop: AtlasPlace, from: Point): Point[] {
  return rounded([from, ...(stop.via ?? []), stop.c]);
}

/** The whole line through a route's stops. */
export function wayThrough(stops: AtlasPlace[]): Point[] {
  return stops.flatMap((stop, index) => {
    const before = stops[index - 1];
    return before ? legTo(stop, before.c).slice(1) : [stop.c];
  });
}

/** Cuts a line's corners until it looks drawn by hand. Its ends stay. */
export function rounded(line: Point[], times = 3): Point[] {
  if (times === 0 || line.length < 3) return line;
  const cut = line.flatMap((corner, index) => {
    const [before, after] = [line[index - 1], line[index + 1]];
    return before && after ? [quarterWay(corner, before), quarterWay(corner, after)] : [corner];
  });
  return rounded(cut, times - 1);
}

function quarterWay(from: Point, to: Point): Point {
  return [from[0] + (to[0] - from[0]) / 4, from[1] + (to[1] - from[1]) / 4];
}

/** The beginning of a line, as far as this share of its length. */
export function lineUpTo(line: Point[], share: number): Point[] {
  let rest = pathLength(line) * share;
  for (const [index, to] of line.entries()) {
    const from = line[index - 1];
    const length = haversine(from, to);
    if (from && rest < length) {
      const between = (axis: 0 | 1) => from[axis] + ((to[axis] - from[axis]) * rest) / length;
      return [...line.slice(0, index), [between(0), between(1)]];
    }
    rest -= length;
  }
  return line;
}
