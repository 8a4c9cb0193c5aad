import type { BibleTimelineEvent } from '../../bible/timeline-events';
import { areOverlapping, type Box } from '../../lib/basics/boxes';
import { clamp } from '../../lib/basics/values';
import { withEllipsis } from '../../lib/basics/wording';
import { axisY, rowFinder, rowY, type Size, yearToX } from './scale';

export interface Marker {
  event: BibleTimelineEvent;
  x: number;
  y: number;
  text: string;
  /** The middle of its label's base line. A marker that has no room for a label is named in a crowd. */
  label?: { x: number; y: number; room: Box };
}

/** Markers that lie on top of each other. They are named in columns under the axis. */
export interface Crowd {
  piles: Marker[][];
  box: Box;
  names: { marker: Marker; x: number; y: number }[];
}

const MAX_LABEL = 22;
/**
 * The width that a label takes for each letter, at the usual text size. A letter is a little narrower on average, which
 * keeps neighbours apart.
 */
const LETTER = 6.6;
const LINE = 15;
/** Half of the largest shape. */
const MARKER_ROOM = 9;
const EDGE = 8;
const CROWD_GAP = 20;
const UNDER_THE_YEARS = 30;
/** How many times wider than usual a drawing may become. */
const WIDEST = 7;

export function labelText(name: string): string {
  return withEllipsis(name, MAX_LABEL, MAX_LABEL - 1);
}

/** Places the events' markers, their labels, and the crowds. `zoom` is how many times larger than usual the text is. */
export function layOut(events: BibleTimelineEvent[], size: Size, zoom = 1) {
  const findRow = rowFinder();
  const placed = events.map((event) => {
    const x = yearToX(event.dateStart, size.width);
    const { row, isCrowded } = findRow(x);
    return { row, isCrowded, marker: { event, x, y: rowY(row, size.height), text: labelText(event.name) } };
  });
  const taken = placed.map(({ marker }) => roomOf(marker));
  // The label "AD/BC" stands at the head of its line.
  taken.push({ left: yearToX(0, size.width), right: yearToX(0, size.width) + 42, top: 0, bottom: 18 });

  const markers = placed.map(({ marker, row, isCrowded }): Marker => {
    const free = labelBoxes(marker, row, size, zoom).find(
      (box) => !taken.some((other) => areOverlapping(box, other)),
    );
    if (isCrowded || !free) return marker;
    taken.push(free);
    return { ...marker, label: { x: (free.left + free.right) / 2, y: free.bottom - 3, room: free } };
  });
  return { markers, crowds: crowdsOf(markers, size, zoom) };
}

function roomOf({ x, y }: Pick<Marker, 'x' | 'y'>): Box {
  return { left: x - MARKER_ROOM, right: x + MARKER_ROOM, top: y - MARKER_ROOM, bottom: y + MARKER_ROOM };
}

const isNamed = ({ markers, crowds }: ReturnType<typeof layOut>) =>
  markers.filter(({ label }) => !label).length === crowds.flatMap(({ names }) => names).length;

/** The width, from this one on, at which every event has its name: large text and a low window need a longer drawing. */
export function widthForNames(events: BibleTimelineEvent[], { width, height }: Size, zoom: number): number {
  for (let times = 1; times < WIDEST; times += 0.1) {
    const wider = Math.round(width * times);
    if (isNamed(layOut(events, { width: wider, height }, zoom))) return wider;
  }
  return width;
}

/**
 * Where a marker's label may stand: above it; else below or beside it, or a line higher where those lie in the eras'
 * band.
 */
function labelBoxes({ x, y, text }: Marker, row: number, { width }: Size, zoom: number): Box[] {
  const [half, line] = [(text.length * LETTER * zoom) / 2, LINE * zoom];
  const box = (middle: number, bottom: number) => ({
    left: middle - half,
    right: middle + half,
    top: bottom - line,
    bottom,
  });
  const inside = clamp(x, half + 2, width - half - 2);
  const above = y - (row > 0 ? 10 : 15);
  const others = [
    box(inside, y + 10 + line),
    box(x - half - MARKER_ROOM, y + line / 2),
    box(x + half + MARKER_ROOM, y + line / 2),
  ];
  return [box(inside, above), ...(row > 0 ? others : [box(inside, above - line)])].filter(
    ({ top, left, right }) => top >= 0 && left >= 0 && right <= width,
  );
}

/**
 * Where the name of the chosen event stands, whatever lies there: at its ring, above, beside or below, where it covers the
 * fewest other markers and names.
 */
export function plateOf(chosen: Marker, ring: number, markers: Marker[], size: Size, zoom: number): Box {
  const { x, y, text } = chosen;
  const [wide, line] = [text.length * LETTER * zoom + 2 * EDGE, LINE * zoom + 4];
  const taken = markers.flatMap((other) =>
    other === chosen ? [] : [roomOf(other), ...(other.label ? [other.label.room] : [])],
  );
  const box = (from: number, top: number): Box => {
    const left = clamp(from, 0, size.width - wide);
    return { left, right: left + wide, top, bottom: top + line };
  };
  const across = [x - wide / 2, x + ring - wide, x - ring];
  const [above, beside, below] = [y - ring - line, y - line / 2, y + ring];
  const spots = [
    ...across.map((left) => box(left, above)),
    box(x - ring - wide, beside),
    box(x + ring, beside),
    ...across.map((left) => box(left, below)),
  ].filter(({ top, bottom }) => top >= 0 && bottom <= size.height);
  const covered = spots.map((spot) => taken.filter((other) => areOverlapping(spot, other)).length);
  return spots[covered.indexOf(Math.min(...covered))] ?? box(x - wide / 2, below);
}

/**
 * Crowds whose names would meet share one box. One that a low window has no room for is left out: the list has its
 * names.
 */
function crowdsOf(markers: Marker[], size: Size, zoom: number): Crowd[] {
  const crowds: Crowd[] = [];
  for (const pile of neighbours(markers.filter(({ label }) => !label))) {
    let crowd = crowdOf([pile], size, zoom);
    for (let last = crowds.at(-1); last && last.box.right + EDGE > crowd.box.left; last = crowds.at(-1)) {
      crowds.pop();
      crowd = crowdOf([...last.piles, ...crowd.piles], size, zoom);
    }
    crowds.push(crowd);
  }
  return crowds.filter(({ box }) => box.left >= 0);
}

function crowdOf(piles: Marker[][], { width, height }: Size, zoom: number): Crowd {
  const all = piles.flat();
  const [top, line] = [axisY(height) + UNDER_THE_YEARS, (LINE + 2) * zoom];
  const room = Math.max(1, Math.floor((height - top - EDGE - 4) / line));
  const columns = Math.ceil(all.length / room);
  const lines = Math.ceil(all.length / columns);
  const column = Math.max(...all.map(({ text }) => text.length)) * LETTER * zoom + 18;
  const { from, to } = extentOf(all);
  const wide = Math.max(columns * column + EDGE, to - from + 2 * EDGE);
  const right = Math.min(width - 4, Math.max(wide, (from + to + wide) / 2));
  const names = all.map((marker, index) => ({
    marker,
    x: right - wide + 4 + Math.floor(index / lines) * column,
    y: top + ((index % lines) + 1) * line,
  }));
  return { piles, names, box: { left: right - wide, right, top, bottom: top + lines * line + EDGE } };
}

/** Where some markers begin and end. */
export function extentOf(markers: Marker[]) {
  const xs = markers.map(({ x }) => x);
  return { from: Math.min(...xs), to: Math.max(...xs) };
}

function neighbours(markers: Marker[]): Marker[][] {
  const groups: Marker[][] = [];
  for (const marker of markers) {
    const group = groups.at(-1);
    if (group?.some(({ x }) => Math.abs(x - marker.x) <= CROWD_GAP)) group.push(marker);
    else groups.push([marker]);
  }
  return groups;
}
