/** Who stands where on a crowded map. Everything is in pixels, and a box is given by its middle. */

export type Shift = [x: number, y: number];

export interface Box {
  x: number;
  y: number;
  width: number;
  height: number;
}

export interface MarkToPlace {
  x: number;
  y: number;
  /** Its diameter. */
  size: number;
  /** On its badge. */
  number?: number;
  label?: { text: string; width: number; height: number };
}

export interface Placed {
  shift: Shift;
  /** It has no room, and shows as a small dot on its own spot until the user zooms in. */
  isCovered: boolean;
  /** From the mark's own spot to the middle of its label; none where the label has no room. */
  labelShift?: Shift;
}

export interface Scene {
  marks: MarkToPlace[];
  /** The names of areas. */
  names: Box[];
  /** What the user sees of the map. */
  frame: Box;
  /** The map is zoomed in so far that a step aside is hardly a mile. */
  isClose: boolean;
}

/** Two marks may overlap by this share of their width, and both can still be read. */
const OVERLAP = 0.22;
const ONE_SPOT = 1.5;
const SMALL_DOT = 8;
const LABEL_GAP = 2;

/** The spots to which a mark may step aside: six around its own, beginning in the east, and twelve around those. */
const NEIGHBOURS: Shift[] = [
  ...[0, -60, 60, 180, -120, 120].map((degrees) => polar(degrees, 1)),
  ...[30, -30, 90, -90, 150, -150].map((degrees) => polar(degrees, Math.sqrt(3))),
  ...[0, -60, 60, 180, -120, 120].map((degrees) => polar(degrees, 2)),
];

/** How far the name of an area may move, the nearest spots first. */
const NAME_SHIFTS: Shift[] = [0, -8, 8, -16, 16, -24, 24, -32, 32]
  .flatMap((y) => [0, -8, 8, -16, 16].map((x): Shift => [x, y]))
  .sort((a, b) => Math.hypot(...a) - Math.hypot(...b));

type Placing = MarkToPlace & Placed;

/**
 * Finds a place for each mark, its label and the names of areas. The results stand in the order of the scene, and a
 * name that has no room has no shift.
 */
export function arrange({ marks, names, frame, isClose }: Scene): {
  marks: Placed[];
  names: (Shift | undefined)[];
} {
  const placing = marks.map((mark): Placing => ({ ...mark, shift: [0, 0], isCovered: true }));
  const ranked = byRank(placing);
  placeMarks(ranked, isClose);

  const taken = ranked.map(boxOf);
  function take(spots: Box[]): Box | undefined {
    const free = spots.filter((spot) => !taken.some((other) => overlaps(spot, other)));
    const spot = free.find((one) => liesIn(frame, one)) ?? free[0];
    if (spot) taken.push(spot);
    return spot;
  }
  const nameShifts = names.map((name) =>
    shiftTo(name, take(NAME_SHIFTS.map((shift) => shifted(name, shift)))),
  );
  for (const mark of ranked) {
    // Stops on one spot need its name once.
    const isNamed = ranked.some(
      (other) => other.labelShift && other.label?.text === mark.label?.text && onOneSpot(other, mark),
    );
    if (mark.label && !isNamed) mark.labelShift = shiftTo(mark, take(labelSpots(boxOf(mark), mark.label)));
  }
  return { marks: placing, names: nameShifts };
}

/** Badges before dots, then the place that has most stops, then the start of a route before its end. */
function byRank(marks: Placing[]): Placing[] {
  const stops = new Map(marks.map((mark) => [mark, marks.filter((other) => onOneSpot(mark, other)).length]));
  return marks.toSorted(
    (a, b) =>
      b.size - a.size || (stops.get(b) ?? 0) - (stops.get(a) ?? 0) || (a.number ?? 0) - (b.number ?? 0),
  );
}

/**
 * A mark that another would hide altogether steps beside it. One that is merely near would
 * stand on the wrong ground there, and does so only on a close map.
 */
function placeMarks(ranked: Placing[], isClose: boolean): void {
  const standing: MarkToPlace[] = [];
  function stand(mark: Placing, shifts: Shift[]): void {
    const isFree = (spot: MarkToPlace) =>
      standing.every((other) => distance(spot, other) >= ((spot.size + other.size) / 2) * (1 - OVERLAP));
    const shift = shifts.find((one) => isFree(shifted(mark, one)));
    if (!shift) return;
    standing.push(shifted(mark, shift));
    Object.assign(mark, { shift, isCovered: false });
  }

  for (const mark of ranked) stand(mark, [[0, 0]]);
  const onTheirSpots = [...standing];
  for (const mark of ranked.filter(({ isCovered }) => isCovered)) {
    const host = onTheirSpots.find(
      (other) => distance(mark, other) < (other.size - mark.size) / 2 + ONE_SPOT,
    );
    if (!host && !isClose) continue;
    const step = (mark.size + (host ?? mark).size) / 2 - 2;
    const around = NEIGHBOURS.slice(0, isClose ? undefined : 3);
    stand(
      mark,
      around.map(([x, y]) => [Math.round(x * step), Math.round(y * step)]),
    );
  }
}

function boxOf(mark: Placing): Box {
  const size = mark.isCovered ? Math.min(SMALL_DOT, mark.size) : mark.size - 2;
  const { x, y } = shifted(mark, mark.shift);
  return { x, y, width: size, height: size };
}

/** Where a mark's label may stand, the best spot first: to the right, to the left, below, above, at a corner. */
function labelSpots(mark: Box, { width, height }: Omit<Box, 'x' | 'y'>): Box[] {
  const across = (mark.width + width) / 2 + LABEL_GAP + 1;
  const down = (mark.height + height) / 2 + 1;
  const corner = across - mark.width / 3;
  const beside = [0, -height / 2, height / 2].flatMap((y): Shift[] => [
    [across, y],
    [-across, y],
  ]);
  const beyond = [0, corner, -corner].flatMap((x): Shift[] => [
    [x, down],
    [x, -down],
  ]);
  return [...beside, ...beyond].map((shift) => shifted({ ...mark, width, height }, shift));
}

function overlaps(a: Box, b: Box): boolean {
  return Math.abs(a.x - b.x) < (a.width + b.width) / 2 && Math.abs(a.y - b.y) < (a.height + b.height) / 2;
}

function liesIn(frame: Box, box: Box): boolean {
  return overlaps(
    { ...frame, width: frame.width - 2 * box.width, height: frame.height - 2 * box.height },
    box,
  );
}

interface Spot {
  x: number;
  y: number;
}

function shifted<Thing extends Spot>(thing: Thing, [x, y]: Shift): Thing {
  return { ...thing, x: thing.x + x, y: thing.y + y };
}

function shiftTo(from: Spot, to: Spot | undefined): Shift | undefined {
  return to && [Math.round(to.x - from.x), Math.round(to.y - from.y)];
}

function onOneSpot(a: Spot, b: Spot): boolean {
  return distance(a, b) < ONE_SPOT;
}

function distance(a: Spot, b: Spot): number {
  return Math.hypot(a.x - b.x, a.y - b.y);
}

function polar(degrees: number, reach: number): Shift {
  return [Math.cos((degrees * Math.PI) / 180) * reach, Math.sin((degrees * Math.PI) / 180) * reach];
}
