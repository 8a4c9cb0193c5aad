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
  /** It marks what another mark may show already, as a star does. That one then keeps the spot, names it and bears it. */
  isSpare?: boolean;
  /** The user has asked where it is: it shows, and has its name, before all others but capitals. */
  isAsked?: boolean;
}

export interface MarkLabel extends LabelWeight {
  text: string;
  width: number;
  height: number;
}

export interface LabelWeight {
  /** Only a close map has it, for it lies in a town: from afar it would be taken for the town's name. */
  isLocal?: boolean;
  /** It has its room before all others. */
  isCapital?: boolean;
}

export interface Placed {
  shift: Shift;
  /** It has no room, and shows as a small dot on its own spot until the user zooms in. */
  isCovered: boolean;
  /** It is small: it hangs on the corner of the mark of its own place, or has no room for more. */
  isWorn?: boolean;
  /** The index of the mark that covers it. */
  under?: number;
  /** How many marks it covers, and where that is written: from the mark's own spot to the number's middle. */
  covers?: { count: number; shift: Shift };
  /** From the mark's own spot to the middle of its label; none where the label has no room in sight. */
  labelShift?: Shift;
  /** The line to a label that stands apart, from the rim of the mark to the lettering, both from the mark's own spot. */
  lead?: { from: Shift; to: Shift };
  /** The map doesn't say which place it is, or which stop. */
  isUntold?: boolean;
}

export interface Scene {
  marks: MarkToPlace[];
  /** The names of areas. */
  names: Box[];
  /** What the user sees of the map. */
  frame: Box;
  /** What lies over the map, and would hide lettering. */
  above?: Box[];
  /** The map is zoomed in so far that a step aside is hardly a mile. */
  isClose: boolean;
}

/** From this zoom on, a map is close. */
export const CLOSE_ZOOM = 11;
/** Two marks may overlap by this share of their width, and both can still be read. */
const OVERLAP = 0.22;
const ONE_SPOT = 1.5;
const SMALL_DOT = 8;
/** The diameter of a star that another mark wears, or that stands close by one. */
export const WORN_SIZE = 16;
const LABEL_GAP = 2;
/** Lettering may overlap so much, in square pixels: its box is higher than its letters. */
const SLIVER = 28;
/** Two names closer than this on one line read as one. */
const WORD_GAP = 3;
/** A mark above or below lettering is as far from it, to the eye, as one so many pixels farther away on its line. */
const OFF_LINE = 4;
/** Of "+3" beside a mark. */
const COUNT_SIZE = { width: 17, height: 13 };
/** On a mark smaller than this, it hangs farther out, or there would be nothing left of the mark. */
const SMALL_RIM = 11;
/** Where that or a star may hang, in degrees from the east: at a corner, above, below or beside. */
const CORNERS = [-135, -45, 135, 45, -90, 90, 180, 0];
/** So far from a mark stands a label that has no room beside it, the nearest first, and in these directions. */
const REACHES = [8, 16, 24, 32, 44, 56, 72, 88, 104];
const WAYS = [
  0, 180, 90, -90, 45, -45, 135, -135, 22, -22, 158, -158, 68, -68, 112, -112, 80, -80, 100, -100,
];
/** Whatever else lies on the map keeps so far from the line between them. */
const LEAD_ROOM = 2;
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
export function arrange({ marks, names, frame: whole, above = [], isClose }: Scene): {
  marks: Placed[];
  names: (Shift | undefined)[];
} {
  const frame = { ...whole, width: whole.width - 2 * EDGE, height: whole.height - 2 * EDGE };
  const placing = marks.map((mark): Placing => ({ ...mark, shift: [0, 0], isCovered: true }));
  const hasName = ({ label }: MarkToPlace) => label !== undefined && (isClose || !label.isLocal);
  const ranked = byRank(placing, hasName);
  /** The mark on whose spot a star lies: that of the place, else another star. */
  function placeOf(mark: Placing): Placing | undefined {
    const first = mark.isSpare ? ranked.find((other) => onOneSpot(other, mark)) : mark;
    return first === mark ? undefined : first;
  }
  const own = ranked.filter((mark) => !placeOf(mark));
  placeMarks(own, isClose);
  const standing = own.filter(({ isCovered }) => !isCovered);

  const taken = [...own.map(boxOf), ...above];
  for (const star of ranked) {
    const place = placeOf(star);
    if (!place || place.isCovered) continue;
    const spot = cornerOf(place, { width: WORN_SIZE, height: WORN_SIZE }, taken);
    Object.assign(star, { shift: shiftTo(star, spot), isCovered: false, isWorn: true });
    taken.push(spot);
  }
  const coverOf = (mark: Placing) =>
    mark.isCovered
      ? standing.find((other) => distance(mark, shifted(other, other.shift)) < other.size / 2)
      : undefined;
  const visible = ranked.filter((mark) => !coverOf(mark));
  const written: Box[] = [];
  /** What the lines to names that stand apart pass over. */
  const leads: Box[] = [];
  /** Lettering is in sight where its thing is, and never cut off by the frame's edge. */
  function letter(thing: Spot, spots: Box[], isFit = (_: Box) => true): Shift | undefined {
    const isInSight = liesIn(frame, { ...thing, width: 0, height: 0 });
    const spot = spots.find(
      (one) =>
        (isInSight ? liesIn(frame, one) : !overlaps(frame, one)) &&
        !taken.some((other) => sharedArea(one, other) > SLIVER) &&
        !written.some((other) => sharedArea({ ...one, width: one.width + 2 * WORD_GAP }, other) > SLIVER) &&
        !leads.some((dot) => overlaps(one, dot)) &&
        isFit(one),
    );
    if (!spot) return undefined;
    taken.push(spot);
    written.push(spot);
    return shiftTo(thing, spot);
  }
  const nameSpots = (name: Box) => NAME_SHIFTS.map((shift) => shifted(name, shift));
  const nameShifts = names.map((name) => letter(name, nameSpots(name)));
  const hasLostNumber = (mark: Placing) => mark.isCovered && Boolean(mark.number);
  /** Stops on one spot need its name once. */
  const isTold = (mark: Placing) =>
    !hasLostNumber(mark) && own.some((other) => other.labelShift && isSamePlace(other, mark));
  // A label beside a small dot would be taken for that of the mark over it.
  const lacksName = (mark: Placing) => hasName(mark) && !mark.isCovered && !isTold(mark);
  /** Gives names their room, so many times as near to their own mark as to any other. */
  function nameMarks(times: number): void {
    for (const mark of own) {
      const { label } = mark;
      if (!label || !lacksName(mark)) continue;
      const sign = boxOf(mark);
      const others = visible.filter((other) => !isSamePlace(other, mark)).map(boxOf);
      // A capital would rather stand near another's mark than lack its name.
      const spots = (label.isCapital ? [times, 1, 0] : [times]).flatMap((least) =>
        labelSpots(sign, label, frame).filter((spot) =>
          others.every((other) => apartness(spot, other) >= least * apartness(spot, sign)),
        ),
      );
      mark.labelShift = letter(mark, spots);
    }
  }
  nameMarks(2);
  // Where the map is crowded, what is left may stand nearer to its neighbours. Any nearer, it would be taken for theirs.
  nameMarks(1.4);
  // What still has no name has it a little farther off, at the end of a line. The longest finds room in the fewest spots.
  for (const mark of own.toSorted((a, b) => (b.label?.width ?? 0) - (a.label?.width ?? 0))) {
    const { label } = mark;
    if (!label || !lacksName(mark)) continue;
    const sign = boxOf(mark);
    const others = [...taken, ...leads].filter((other) => !onOneSpot(other, sign));
    let lead: Line | undefined;
    mark.labelShift = letter(mark, farSpots(sign, label), (spot) => {
      lead = linesTo(sign, spot).find((line) =>
        dotsOf(line).every((dot) => !others.some((other) => overlaps(other, dot))),
      );
      return lead !== undefined;
    });
    if (!mark.labelShift || !lead) continue;
    leads.push(...dotsOf(lead));
    mark.lead = { from: shiftTo(mark, lead.from), to: shiftTo(mark, lead.to) };
  }
  for (const mark of own) {
    const isInSight = liesIn(frame, { ...mark, width: 0, height: 0 });
    mark.isUntold = mark.label !== undefined && isInSight && !(hasName(mark) && isTold(mark));
  }
  countCovered(placing, standing, [...taken, ...leads]);
  return { marks: placing, names: nameShifts };
}

/**
 * Capitals first, then what was asked for, and last what has no name from afar: it lies in a town. Badges before dots,
 * then the place that has most stops, then the start of a route before its end.
 */
function byRank(marks: Placing[], hasName: (mark: Placing) => boolean): Placing[] {
  const isInTown = (mark: Placing) => mark.label !== undefined && !hasName(mark);
  const stops = new Map(marks.map((mark) => [mark, marks.filter((other) => onOneSpot(mark, other)).length]));
  return marks.toSorted(
    (a, b) =>
      Number(a.isSpare ?? false) - Number(b.isSpare ?? false) ||
      Number(b.label?.isCapital ?? false) - Number(a.label?.isCapital ?? false) ||
      Number(b.isAsked ?? false) - Number(a.isAsked ?? false) ||
      Number(isInTown(a)) - Number(isInTown(b)) ||
      b.size - a.size ||
      (stops.get(b) ?? 0) - (stops.get(a) ?? 0) ||
      (a.number ?? 0) - (b.number ?? 0),
  );
}

/**
 * A mark that another would hide altogether steps beside it. One that is merely near would stand on the wrong ground
 * there, and does so only on a close map or when it was asked for, as do a star and whatever lies by a capital.
 */
function placeMarks(ranked: Placing[], isClose: boolean): void {
  const standing: MarkToPlace[] = [];
  const around = (mark: Placing, host: MarkToPlace, ways?: number) => {
    const step = (mark.size + host.size) / 2 - 2;
    return NEIGHBOURS.slice(0, ways).map(([x, y]): Shift => [Math.round(x * step), Math.round(y * step)]);
  };
  function stand(mark: Placing, shifts: Shift[], size = mark.size): void {
    const isFree = (spot: Spot) =>
      standing.every((other) => distance(spot, other) >= ((size + other.size) / 2) * (1 - OVERLAP));
    const shift = shifts.find((one) => isFree(shifted(mark, one)));
    if (!shift) return;
    standing.push({ ...shifted(mark, shift), size });
    Object.assign(mark, { shift, isCovered: false, isWorn: size < mark.size });
  }

  for (const mark of ranked) {
    stand(mark, [[0, 0]]);
    const nearest = () => standing.reduce((a, b) => (distance(b, mark) < distance(a, mark) ? b : a));
    if (mark.isAsked && mark.isCovered) stand(mark, around(mark, nearest()));
    if (mark.isSpare && mark.isCovered) stand(mark, [[0, 0]], WORN_SIZE);
  }
  const onTheirSpots = [...standing];
  for (const mark of ranked.filter(({ isCovered }) => isCovered)) {
    const host = onTheirSpots.find(
      (other) => distance(mark, other) < Math.abs(other.size - mark.size) / 2 + ONE_SPOT,
    );
    const givesWay = host?.label?.isCapital && !isSamePlace(host, mark);
    if ((!host || mark.isSpare || givesWay) && !isClose) continue;
    stand(mark, around(mark, host ?? mark, isClose ? undefined : 3));
  }
}

/** How wide a pin's head is, and where it may stand from the spot at which the pin points. */
const HEAD = 20;
const LEANS = { ne: [15, -15], nw: [-15, -15], se: [15, 15], sw: [-15, 15] } satisfies Record<string, Shift>;
export type Lean = keyof typeof LEANS;

/** To which side each pin leans: where its head covers least of what is taken, and of the pins before it. */
export function leanPins(pins: Spot[], taken: Box[]): Lean[] {
  const all = [...taken];
  const headOf = (pin: Spot, lean: Lean): Box => ({
    ...shifted(pin, LEANS[lean]),
    width: HEAD,
    height: HEAD,
  });
  return pins.map(({ x, y }) => {
    const loss = (lean: Lean) =>
      all.reduce((sum, other) => sum + sharedArea(headOf({ x, y }, lean), other), 0);
    const best = (Object.keys(LEANS) as Lean[]).reduce((one, other) =>
      loss(other) < loss(one) ? other : one,
    );
    all.push(headOf({ x, y }, best));
    return best;
  });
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
    const spot = cornerOf(mark, COUNT_SIZE, taken);
    mark.covers.shift = shiftTo(mark, spot);
    taken.push(spot);
  }
}

/** Where on its rim a mark has most room for something small. */
function cornerOf(mark: Placing, size: Omit<Box, 'x' | 'y'>, taken: Box[]): Box {
  const crowd = (spot: Box) => taken.reduce((sum, other) => sum + sharedArea(spot, other), 0);
  return CORNERS.map((degrees) => ({
    ...shifted(boxOf(mark), polar(degrees, Math.max(mark.size / 2, SMALL_RIM) + 2)),
    ...size,
  })).reduce((best, spot) => (crowd(spot) < crowd(best) ? spot : best));
}

function boxOf(mark: Placing): Box {
  const full = mark.isWorn ? WORN_SIZE : mark.size - 2;
  const size = mark.isCovered ? Math.min(SMALL_DOT, mark.size) : full;
  const { x, y } = shifted(mark, mark.shift);
  return { x, y, width: size, height: size };
}

/**
 * Where a mark's label may stand, the best spot first: to the right, to the left, below, above, there as far in as the
 * frame wants it, at a corner. All of them touch the mark, or the label would be taken for a neighbour's.
 */
function labelSpots(mark: Box, { width, height }: Omit<Box, 'x' | 'y'>, frame: Box): Box[] {
  const across = (mark.width + width) / 2 + LABEL_GAP + 1;
  const down = (mark.height + height) / 2 + 1;
  const corner = across - mark.width / 3;
  const beside = [0, -height / 2, height / 2].flatMap((y): Shift[] => [
    [across, y],
    [-across, y],
  ]);
  const room = (frame.width - width) / 2 - 1;
  const inwards = clamp(clamp(mark.x, frame.x - room, frame.x + room) - mark.x, -corner, corner);
  const beyond = [0, inwards, corner, -corner].flatMap((x): Shift[] => [
    [x, down],
    [x, -down],
  ]);
  return [...beside, ...beyond].map((shift) => shifted({ ...mark, width, height }, shift));
}

/** Where its label may stand apart from it. */
function farSpots(mark: Box, { width, height }: Omit<Box, 'x' | 'y'>): Box[] {
  return REACHES.flatMap((reach) =>
    WAYS.map((degrees) => {
      const [x, y] = polar(degrees, 1);
      const [across, down] = [(mark.width + width) / 2 + reach, (mark.height + height) / 2 + reach];
      return shifted({ ...mark, width, height }, [x * across, y * down]);
    }),
  );
}

interface Line {
  from: Spot;
  to: Spot;
}

/** From a mark's rim to lettering: the shortest line, and those to the middle of its sides. */
function linesTo(mark: Box, text: Box): Line[] {
  const [right, down] = [text.width / 2, text.height / 2];
  const near = {
    x: clamp(mark.x, text.x - right, text.x + right),
    y: clamp(mark.y, text.y - down, text.y + down),
  };
  return [near, { ...near, x: text.x }, { ...near, y: text.y }].map((to) => {
    const share = mark.width / 2 / distance(mark, to);
    return { from: shifted(mark, [(to.x - mark.x) * share, (to.y - mark.y) * share]), to };
  });
}

/** The room that a line takes. */
function dotsOf({ from, to }: Line): Box[] {
  const steps = Math.ceil(distance(from, to) / LEAD_ROOM);
  return Array.from({ length: steps + 1 }, (_, step) => ({
    x: from.x + ((to.x - from.x) * step) / steps,
    y: from.y + ((to.y - from.y) * step) / steps,
    width: 2 * LEAD_ROOM,
    height: 2 * LEAD_ROOM,
  }));
}

/** How far lettering is from a mark, to the eye: it is taken for that of the nearest. */
function apartness(text: Box, mark: Box): number {
  const across = Math.abs(text.x - mark.x) - (text.width + mark.width) / 2;
  const down = Math.abs(text.y - mark.y) - (text.height + mark.height) / 2;
  return down < 0 ? across : Math.max(across, down) + OFF_LINE;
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

/** Two stops at one place, or it and its star. */
function isSamePlace(a: MarkToPlace, b: MarkToPlace): boolean {
  return onOneSpot(a, b) && (a.isSpare || b.isSpare || a.label?.text === b.label?.text);
}

function distance(a: Spot, b: Spot): number {
  return Math.hypot(a.x - b.x, a.y - b.y);
}

function polar(degrees: number, reach: number): Shift {
  return [Math.cos((degrees * Math.PI) / 180) * reach, Math.sin((degrees * Math.PI) / 180) * reach];
}
