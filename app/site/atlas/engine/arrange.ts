/** Who stands where on a crowded map. Everything is in pixels. */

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
  label?: { text: string; width: number; height: number };
}

export interface Placed {
  shift: Shift;
  /** It has no room, and shows as a small dot on its own spot until the user zooms in. */
  isCovered: boolean;
  /** From the mark's own spot to the middle of its label; none where the label has no room. */
  labelShift?: Shift;
}

/** Two marks may overlap by this share of their width, and both can still be read. */
const OVERLAP = 0.15;
const SMALL_DOT = 8;
const LABEL_GAP = 2;

/** The six that touch a circle, from the east on, and the twelve around those. */
const NEIGHBOURS: Shift[] = [
  ...[0, -60, 60, 180, -120, 120].map((degrees) => polar(degrees, 1)),
  ...[30, -30, 90, -90, 150, -150].map((degrees) => polar(degrees, Math.sqrt(3))),
  ...[0, -60, 60, 180, -120, 120].map((degrees) => polar(degrees, 2)),
];

function polar(degrees: number, reach: number): Shift {
  return [Math.cos((degrees * Math.PI) / 180) * reach, Math.sin((degrees * Math.PI) / 180) * reach];
}

/**
 * The earlier mark keeps its spot. A later one on the very same spot steps beside it, since no zoom would part them;
 * one that is merely near would stand on the wrong ground there, and does so only when the map is `close`.
 */
export function arrange(marks: MarkToPlace[], fixed: Box[], close: boolean): Placed[] {
  const standing: MarkToPlace[] = [];
  const isFree = (mark: MarkToPlace) =>
    standing.every((other) => distance(mark, other) >= ((mark.size + other.size) / 2) * (1 - OVERLAP));

  const placed = marks.map((mark): Placed => {
    const isCovered = !isFree(mark);
    if (!isCovered) standing.push(mark);
    return { shift: [0, 0], isCovered };
  });

  const onTheirSpots = [...standing];
  marks.forEach((mark, index) => {
    const mayStep = close || onTheirSpots.some((other) => distance(mark, other) < 1);
    if (!placed[index]?.isCovered || !mayStep) return;
    const step = mark.size * (1 - OVERLAP) + 1;
    const shift = NEIGHBOURS.slice(0, close ? undefined : 3)
      .map(([x, y]): Shift => [Math.round(x * step), Math.round(y * step)])
      .find((candidate) => isFree(shifted(mark, candidate)));
    if (!shift) return;
    standing.push(shifted(mark, shift));
    placed[index] = { shift, isCovered: false };
  });

  return withLabels(marks, placed, fixed);
}

function withLabels(marks: MarkToPlace[], placed: Placed[], fixed: Box[]): Placed[] {
  const shown = marks.map((mark, index) =>
    placed[index]?.isCovered ? { ...mark, size: SMALL_DOT } : shifted(mark, placed[index]?.shift ?? [0, 0]),
  );
  const taken: Box[] = [
    ...fixed,
    ...shown.map(({ x, y, size }) => ({ x, y, width: size - 2, height: size - 2 })),
  ];
  const labelled: MarkToPlace[] = [];

  return placed.map((place, index) => {
    const [own, mark] = [marks[index], shown[index]];
    if (!own?.label || !mark) return place;
    // Stops on one spot need its name once.
    if (labelled.some((other) => other.label?.text === own.label?.text && distance(other, own) < 1))
      return place;
    const { width, height } = own.label;
    const box = labelSpots(mark, width, height).find((spot) => !taken.some((other) => overlaps(spot, other)));
    if (!box) return place;
    taken.push(box);
    labelled.push(own);
    return { ...place, labelShift: [Math.round(box.x - own.x), Math.round(box.y - own.y)] };
  });
}

/** To the right where there is room, else to the left, at a corner, below or above. */
function labelSpots({ x, y, size }: MarkToPlace, width: number, height: number): Box[] {
  const [across, down] = [(size + width) / 2 + LABEL_GAP, (size + height) / 2];
  const corner = across - size / 4;
  const shifts: Shift[] = [
    [across, 0],
    [-across, 0],
    [across, -height / 2],
    [across, height / 2],
    [-across, -height / 2],
    [-across, height / 2],
    [0, down],
    [0, -down],
    [corner, -down],
    [corner, down],
    [-corner, -down],
    [-corner, down],
  ];
  return shifts.map(([dx, dy]) => ({ x: x + dx, y: y + dy, width, height }));
}

/** Boxes are given by their middles. */
function overlaps(a: Box, b: Box): boolean {
  return Math.abs(a.x - b.x) < (a.width + b.width) / 2 && Math.abs(a.y - b.y) < (a.height + b.height) / 2;
}

function shifted(mark: MarkToPlace, [x, y]: Shift): MarkToPlace {
  return { ...mark, x: mark.x + x, y: mark.y + y };
}

function distance(a: MarkToPlace, b: MarkToPlace): number {
  return Math.hypot(a.x - b.x, a.y - b.y);
}
