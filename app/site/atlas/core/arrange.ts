/** Who stands where on a crowded map. Everything is in pixels, and a box is given by its middle. */

import { clamp } from '../../lib/basics/values';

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
  label?: MarkLabel;
  /** It marks what another mark may show already, as a star does. That one keeps the spot, and names it. */
  isSpare?: boolean;
}

export interface MarkLabel {
  text: string;
  width: number;
  height: number;
  /** Of the number that stands before the name where the badge has no room for it. */
  numberWidth?: number;
  /** Only a close map has it: from afar it would be taken for the name of the town. */
  isLocal?: boolean;
}

export interface Placed {
  shift: Shift;
  /** It has no room, and shows as a small dot on its own spot until the user zooms in. */
  isCovered: boolean;
  /** The index of the mark that covers it. */
  under?: number;
  /** How many marks it covers, and where that is written: from the mark's own spot to the number's middle. */
  covers?: { count: number; shift: Shift };
  /** From the mark's own spot to the middle of its label; none where the label has no room in sight. */
  labelShift?: Shift;
  /** The map doesn't say which place it is, or which stop. */
  isUntold?: boolean;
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

/** From this zoom on, a map is close. */
export const CLOSE_ZOOM = 11;
/** Two marks may overlap by this share of their width, and both can still be read. */
const OVERLAP = 0.22;
const ONE_SPOT = 1.5;
const SMALL_DOT = 8;
const LABEL_GAP = 2;
/** Lettering may overlap so much, in square pixels: its box is higher than its letters. */
const SLIVER = 28;
/** Of "+3" beside a mark. */
const COUNT_SIZE = { width: 17, height: 13 };
/** Where it may stand, in degrees from the east: at a corner, above, below or beside. */
const COUNT_SPOTS = [-135, -45, 135, 45, -90, 90, 180, 0];
/** Lettering keeps so far from the frame's edge. */
const EDGE = 4;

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
export function arrange({ marks, names, frame: whole, isClose }: Scene): {
  marks: Placed[];
  names: (Shift | undefined)[];
} {
  const frame = { ...whole, width: whole.width - 2 * EDGE, height: whole.height - 2 * EDGE };
  const placing = marks.map((mark): Placing => ({ ...mark, shift: [0, 0], isCovered: true }));
  const ranked = byRank(placing);
  placeMarks(ranked, isClose);
  const standing = placing.filter(({ isCovered }) => !isCovered);

  const taken = ranked.map(boxOf);
  /** Lettering is in sight where its thing is, and never cut off by the frame's edge. */
  function letter(thing: Spot, spots: Box[]): Shift | undefined {
    const isInSight = liesIn(frame, { ...thing, width: 0, height: 0 });
    const spot = spots.find(
      (one) =>
        (isInSight ? liesIn(frame, one) : !overlaps(frame, one)) &&
        !taken.some((other) => sharedArea(one, other) > SLIVER),
    );
    if (!spot) return undefined;
    taken.push(spot);
    return shiftTo(thing, spot);
  }
  const nameSpots = (name: Box) => NAME_SHIFTS.map((shift) => shifted(name, shift));
  const nameShifts = names.map((name) => letter(name, nameSpots(name)));
  const hasName = ({ label }: Placing) => label !== undefined && (isClose || !label.isLocal);
  for (const mark of ranked.filter(hasName)) {
    const label = mark.label as MarkLabel;
    const hasLostNumber = mark.isCovered && Boolean(mark.number);
    // Stops on one spot need its name once.
    const isNamed =
      !hasLostNumber &&
      ranked.some(
        (other) =>
          other.labelShift && (mark.isSpare || other.label?.text === label.text) && onOneSpot(other, mark),
      );
    const over =
      mark.isCovered &&
      standing.find((other) => distance(mark, shifted(other, other.shift)) < other.size / 2);
    // A label beside a dot that can't be seen would be taken for that of the mark over it.
    if (!isNamed && !(over && hasName(over) && !hasLostNumber)) {
      const width = label.width + (hasLostNumber ? (label.numberWidth ?? 0) : 0);
      const spots = labelSpots(boxOf(over || mark), { ...label, width }, frame, mark.isCovered);
      mark.labelShift = letter(mark, spots);
    }
    mark.isUntold = !isNamed && !mark.labelShift;
  }
  for (const mark of ranked) {
    if (mark.label && !hasName(mark)) mark.isUntold = true;
    if (!liesIn(frame, { ...mark, width: 0, height: 0 })) mark.isUntold = false;
  }
  countCovered(placing, standing, taken);
  return { marks: placing, names: nameShifts };
}

/** Badges before dots, then the place that has most stops, then the start of a route before its end. */
function byRank(marks: Placing[]): Placing[] {
  const stops = new Map(marks.map((mark) => [mark, marks.filter((other) => onOneSpot(mark, other)).length]));
  return marks.toSorted(
    (a, b) =>
      Number(a.isSpare ?? false) - Number(b.isSpare ?? false) ||
      b.size - a.size ||
      (stops.get(b) ?? 0) - (stops.get(a) ?? 0) ||
      (a.number ?? 0) - (b.number ?? 0),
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
      (other) => distance(mark, other) < Math.abs(other.size - mark.size) / 2 + ONE_SPOT,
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

/** Tells each covered mark which one lies over it, and that one how many it covers. */
function countCovered(marks: Placing[], standing: Placing[], taken: Box[]): void {
  for (const mark of marks.filter(({ isCovered }) => isCovered)) {
    const distances = standing.map((other) => distance(mark, shifted(other, other.shift)));
    const cover = standing[distances.indexOf(Math.min(...distances))];
    if (!cover) continue;
    mark.under = marks.indexOf(cover);
    cover.covers = { count: (cover.covers?.count ?? 0) + 1, shift: [0, 0] };
  }
  for (const mark of standing) {
    if (!mark.covers) continue;
    const spots = COUNT_SPOTS.map((degrees) => ({
      ...shifted(boxOf(mark), polar(degrees, mark.size / 2 + 2)),
      ...COUNT_SIZE,
    }));
    const crowd = spots.map((spot) => taken.reduce((sum, other) => sum + sharedArea(spot, other), 0));
    const spot = spots[crowd.indexOf(Math.min(...crowd))];
    if (!spot) continue;
    mark.covers.shift = shiftTo(mark, spot);
    taken.push(spot);
  }
}

function boxOf(mark: Placing): Box {
  const size = mark.isCovered ? Math.min(SMALL_DOT, mark.size) : mark.size - 2;
  const { x, y } = shifted(mark, mark.shift);
  return { x, y, width: size, height: size };
}

/**
 * Where a mark's label may stand, the best spot first: to the right, to the left, below, above, there as far in as the
 * frame wants it, at a corner. That of a pile may be a line or two farther away, or beyond the badges beside it.
 */
function labelSpots(
  mark: Box,
  { width, height }: Omit<Box, 'x' | 'y'>,
  frame: Box,
  isInPile: boolean,
): Box[] {
  const across = (mark.width + width) / 2 + LABEL_GAP + 1;
  const down = (mark.height + height) / 2 + 1;
  const corner = across - mark.width / 3;
  const lines = isInPile ? [1, -1, 1.5, -1.5, 2, -2].map((line) => line * height) : [];
  const beside = [0, -height / 2, height / 2, ...lines].flatMap((y): Shift[] => [
    [across, y],
    [-across, y],
  ]);
  const room = (frame.width - width) / 2 - 1;
  const inwards = clamp(clamp(mark.x, frame.x - room, frame.x + room) - mark.x, -corner, corner);
  const beyond = [0, inwards, corner, -corner].flatMap((x): Shift[] => [
    [x, down],
    [x, -down],
  ]);
  const pastBadges = isInPile ? [across + mark.width, -across - mark.width].map((x): Shift => [x, 0]) : [];
  return [...beside, ...beyond, ...pastBadges].map((shift) => shifted({ ...mark, width, height }, shift));
}

function overlaps(a: Box, b: Box): boolean {
  return sharedArea(a, b) > 0;
}

function sharedArea(a: Box, b: Box): number {
  const across = (a.width + b.width) / 2 - Math.abs(a.x - b.x);
  const down = (a.height + b.height) / 2 - Math.abs(a.y - b.y);
  return Math.max(0, across) * Math.max(0, down);
}

function liesIn(frame: Box, box: Box): boolean {
  const { width, height } = frame;
  return overlaps({ ...frame, width: width - 2 * box.width, height: height - 2 * box.height }, box);
}

interface Spot {
  x: number;
  y: number;
}

function shifted<Thing extends Spot>(thing: Thing, [x, y]: Shift): Thing {
  return { ...thing, x: thing.x + x, y: thing.y + y };
}

function shiftTo(from: Spot, to: Spot): Shift {
  return [Math.round(to.x - from.x), Math.round(to.y - from.y)];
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
