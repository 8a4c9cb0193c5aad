/** Latitude and longitude in degrees, in the order of the atlas's places. */
export type Point = [lat: number, lng: number];

/**
 * Land and water of the whole world, to be drawn in this order over the colour of the sea: in detail from Spain to
 * Persia, in rough outline elsewhere. An outline has no holes, and its last point joins its first. None jumps at the
 * date line: what lies across it is two outlines.
 */
export interface Ground {
  land: Point[][];
  lakes: Point[][];
  rivers: Point[][];
  /** Lesser rivers, for a closer look. */
  brooks: Point[][];
  /** The crests along which hills are sketched. */
  ridges: Point[][];
}

/** Each line as the steps from point to point, north and east by turns, in thousandths of a degree. */
export type GroundFile = Record<keyof Ground, number[][]>;

/** Where the site has the `GroundFile`, as JSON. */
export const GROUND_PATH = '/atlas/ground.json';

const STEPS_IN_A_DEGREE = 1000;

export function packGround(ground: Ground): GroundFile {
  return mapLines(ground, toSteps);
}

export function unpackGround(file: GroundFile): Ground {
  return mapLines(file, toPoints);
}

/** The ground with each of its lines in another form. */
export function mapLines<From, To>(ground: Record<keyof Ground, From[]>, change: (line: From) => To) {
  const kinds = Object.entries(ground).map(([kind, lines]) => [kind, lines.map(change)]);
  return Object.fromEntries(kinds) as Record<keyof Ground, To[]>;
}

/** A line as it is written by hand: '31.78 35.22, 31.70 35.20'. */
export function points(table: string): Point[] {
  return table.split(',').map((pair) => pair.trim().split(/\s+/).map(Number) as Point);
}

function toSteps(line: Point[]): number[] {
  const whole = line.flat().map((degrees) => Math.round(degrees * STEPS_IN_A_DEGREE));
  return whole.map((value, index) => value - (whole[index - 2] ?? 0));
}

function toPoints(steps: number[]): Point[] {
  const line: Point[] = [];
  let [north, east] = [0, 0];
  for (let index = 0; index < steps.length; index += 2) {
    north += steps[index] ?? 0;
    east += steps[index + 1] ?? 0;
    line.push([north / STEPS_IN_A_DEGREE, east / STEPS_IN_A_DEGREE]);
  }
  return line;
}

export function isOnLand({ land, lakes }: Ground, point: Point): boolean {
  const holdsPoint = (outline: Point[]) => encloses(outline, point);
  return land.some(holdsPoint) && !lakes.some(holdsPoint);
}

/** Whether a point lies inside an outline: a line due east from it then crosses that an odd number of times. */
function encloses(outline: Point[], [lat, lng]: Point): boolean {
  const crossings = outline.filter(([toLat, toLng], index) => {
    const [fromLat, fromLng] = outline.at(index - 1) ?? [toLat, toLng];
    if (fromLat > lat === toLat > lat) return false;
    return lng < fromLng + ((lat - fromLat) / (toLat - fromLat)) * (toLng - fromLng);
  });
  return crossings.length % 2 === 1;
}
