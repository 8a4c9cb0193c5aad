/*
 * Lays out every built-in and thematic set as it would open in four sizes, with no map drawn, and
 * checks that its marks can be told apart. The zoom and frame come from the set's view; the marks
 * are projected, given labels of estimated size and passed to arrange, and the outcome is held
 * against the key from keyOf.
 */
import { describe, expect, test } from 'vitest';
import { LOADERS } from '../sets/built-in';
import { THEMATIC } from '../thematic/thematic';
import { arrange, CLOSE_ZOOM, type MarkToPlace, type Placed } from './arrange';
import type { MapSet } from './map-set';
import { keyOf } from './marks';
import type { Point } from './records';
import { isCapital, at as sites } from './sites';

/** The map's room in windows of 1440, 1024 and 700 pixels, and at 200 %. */
const SIZES = [
  [1160, 799],
  [744, 667],
  [700, 799],
  [720, 349],
] as const;
/**
 * Labels aren't measured here: each character counts as so many pixels, so a name of ten is 72
 * wide.
 */
const LETTER = 7.2;

/**
 * Web Mercator in pixels: the world is 256 wide at zoom 0 and doubles with each zoom, and y grows
 * southwards. Latitude 0, longitude 0 falls on 128, 128 at zoom 0.
 */
function project([lat, lng]: Point, zoom: number) {
  const scale = 256 * 2 ** zoom;
  const north = Math.log(Math.tan(Math.PI / 4 + (lat * Math.PI) / 360)) / (2 * Math.PI);
  return { x: (lng / 360 + 0.5) * scale, y: (0.5 - north) * scale };
}

/** As the map opens: the nearest quarter of a zoom at which all that it is fitted to has room. */
function openingOf({ view: { around, margin } }: MapSet, [width, height]: readonly [number, number]) {
  const spots = around.map((point) => project(point, 0));
  const [xs, ys] = [spots.map(({ x }) => x), spots.map(({ y }) => y)];
  const [west, east, north, south] = [Math.min(...xs), Math.max(...xs), Math.min(...ys), Math.max(...ys)];
  const scale = Math.min((width - 2 * margin) / (east - west), (height - 2 * margin) / (south - north));
  // Rounded down, or the outermost points would lose their margin: a scale of 10 gives 3.32, hence
  // zoom 3.25, which enlarges only 9.5 times.
  const zoom = Math.floor(Math.log2(scale) * 4) / 4;
  const middle = { x: ((west + east) / 2) * 2 ** zoom, y: ((north + south) / 2) * 2 ** zoom };
  return { zoom, frame: { ...middle, width, height } };
}

function arranged(set: MapSet, size: readonly [number, number]) {
  const { zoom, frame } = openingOf(set, size);
  const { width, height } = frame;
  const shapes = Object.values(set.layers).flat();
  const marks = shapes.flatMap((shape) => {
    if (shape.kind !== 'mark') return [];
    const { place, colour, number, isInTown: isLocal, label: text = place.name } = shape;
    const label = { text, width: text.length * LETTER, height: 14, isLocal, isCapital: isCapital(place.c) };
    const spot = project(place.c, zoom);
    const isInSight = Math.abs(spot.x - frame.x) < width / 2 && Math.abs(spot.y - frame.y) < height / 2;
    return { ...spot, size: number ? 24 : 13, number, label, place, name: text, colour, isInSight };
  });
  const placed = arrange({ marks, names: [], frame, isClose: zoom >= CLOSE_ZOOM }).marks;
  // The results of arrange stand in the order of its marks, so the index joins them.
  return marks.map((mark, index) => ({ ...mark, ...(placed[index] as Placed) }));
}

describe.each([...Object.values(LOADERS), ...THEMATIC.map(({ set }) => set)])('$id', (set) => {
  test.each(SIZES)('names its capital and tells each of its numbers in %i × %i pixels', (...size) => {
    const marks = arranged(set, size);
    const named = marks.filter(({ labelShift }) => labelShift);
    // Arrays are compared by identity: a place counts only if it holds the very point from sites,
    // not an equal copy.
    const at = (site: Point) => marks.filter(({ place }) => place.c === site);
    const capitals = [sites.jerusalem, ...(set.id === 'kings' ? [sites.samaria] : [])];
    for (const capital of capitals.map(at)) {
      if (capital.length > 0) expect(named.some((mark) => capital.includes(mark))).toBe(true);
    }

    const key = keyOf(marks).flatMap((entry) => entry.marks.map((mark) => ({ ...mark, near: entry.near })));
    for (const mark of marks.filter(({ isInSight, number }) => isInSight && number)) {
      const entry = key.find(({ name, sign }) => name === mark.name && sign === String(mark.number));
      const isNamed = named.some((other) => other.name === mark.name && distance(other, mark) < 2);
      // A number is told by its entry in the key, or by its name on the same spot, provided the
      // mark isn't covered.
      expect(entry !== undefined || (isNamed && !mark.isCovered), mark.name).toBe(true);
      const neighbours = named.filter(({ name }) => name === entry?.near);
      // If the neighbour that the key refers to has no label, the minimum of nothing is Infinity
      // and this fails.
      if (entry?.near) expect(Math.min(...neighbours.map((one) => distance(one, mark)))).toBeLessThan(60);
    }
  });
});

const distance = (a: MarkToPlace, b: MarkToPlace) => Math.hypot(a.x - b.x, a.y - b.y);
