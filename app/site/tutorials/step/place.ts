import { clamp } from '../../lib/basics/values';
import type { Placement } from '../core/tracks';

/** Where something stands in the window, in its pixels. */
export interface Box {
  left: number;
  top: number;
  width: number;
  height: number;
}

export type Size = Pick<Box, 'width' | 'height'>;

/** Up to this width or height, which a zoom leaves of many a window, the card is docked at its foot. */
const [NARROW, LOW] = [640, 520];
/** Up to this width the top bar has some of its buttons in the Tools menu, of which the steps then speak. */
const MENU_FOR_BAR = 720;
/** The part of a small window that the docked card leaves free. */
const ABOVE_THE_CARD = 0.55;
/** So much of a tall target tells what it is. */
const ENOUGH = 100;
/** Between the ring and what it shows. */
const RING = 8;
/** Between the card and what it speaks of, and between the card and the window's edges. */
const GAP = 16;
const EDGE = 8;
/** The card's corners are round. */
const ARROW_INSET = 20;

export function isSmall({ width, height }: Size): boolean {
  return width <= NARROW || height <= LOW;
}

export function hasMenuForBar({ width }: Size): boolean {
  return width <= MENU_FOR_BAR;
}

/** The lowest line to which a small window's ring reaches. */
export function ringLimit({ height }: Size): number {
  return Math.floor(height * ABOVE_THE_CARD);
}

/** The smallest box that holds all of them. */
export function boxAround(boxes: Box[]): Box | undefined {
  if (boxes.length === 0) return undefined;
  const left = Math.min(...boxes.map((box) => box.left));
  const top = Math.min(...boxes.map((box) => box.top));
  const right = Math.max(...boxes.map((box) => box.left + box.width));
  const bottom = Math.max(...boxes.map((box) => box.top + box.height));
  return { left, top, width: right - left, height: bottom - top };
}

export function ringAround(target: Box, view: Size): Box {
  const { left, top, width, height } = isSmall(view) ? cutAboveTheCard(target, view) : target;
  const ring = {
    left: left - RING,
    top: top - RING,
    width: width + 2 * RING,
    height: height + 2 * RING,
  };
  return isSmall(view) ? clipped(ring, view) : ring;
}

/** Whether the docked card would leave too little to see of the target, and has to give way. */
export function isUnderCard({ top, height }: Box, view: Size): boolean {
  return isSmall(view) && top + Math.min(height, ENOUGH) > ringLimit(view);
}

function cutAboveTheCard(target: Box, view: Size): Box {
  const limit = ringLimit(view);
  if (target.top + target.height + RING <= limit || isUnderCard(target, view)) return target;
  const top = Math.max(target.top, 0);
  return { ...target, top, height: limit - top - RING };
}

function clipped(box: Box, view: Size): Box {
  const [left, top] = [Math.max(box.left, 0), Math.max(box.top, 0)];
  const right = Math.min(box.left + box.width, view.width);
  const bottom = Math.min(box.top + box.height, view.height);
  return { left, top, width: right - left, height: bottom - top };
}

/**
 * On the wanted side of the target, or the first of the others where the card fits, slid along it as far as the window
 * asks; else in the middle or the corner of the window where it hides least. The field in which the user is typing stays free
 * as well.
 */
export function cardBeside(
  target: Box | undefined,
  wanted: Placement,
  card: Size,
  view: Size,
  field?: Box,
): { placement: Placement; left: number; top: number } {
  const middle = { left: (view.width - card.width) / 2, top: (view.height - card.height) / 2 };
  if (!target || wanted === 'center') return { placement: 'center', ...inside(middle, card, view) };

  // Of what is larger than the window, the card stands beside the part in sight.
  const seen = clipped(target, view);
  const sides: Placement[] = [wanted, 'bottom', 'top', 'right', 'left'];
  const { width, height } = card;
  const ring = ringAround(seen, view);
  const covered = (spot: Spot, box?: Box) => (box ? sharedArea({ ...spot, width, height }, box) : 0);
  const places = sides.map((placement) => ({
    placement,
    ...inside(besideOf(seen, placement, card), card, view),
  }));
  const beside = places.find((place) => covered(place, ring) + covered(place, field) === 0);
  if (beside) return beside;
  const [right, bottom] = [view.width - width - GAP, view.height - height - GAP];
  const corners = [bottom, GAP].flatMap((top) => [right, GAP].map((left) => ({ left, top })));
  const spots = [middle, ...corners].map((spot) => inside(spot, card, view));
  const losses = spots.map((spot) => covered(spot, seen) + covered(spot, field));
  return { placement: 'center', ...(spots[losses.indexOf(Math.min(...losses))] ?? middle) };
}

/** How far along the card's side its little arrow stands, to point at the middle of what is seen of the target. */
export function arrowAlong(target: Box, card: Box, placement: Placement, view: Size): number {
  const seen = clipped(target, view);
  const isBeside = placement === 'left' || placement === 'right';
  const at = isBeside ? seen.top + seen.height / 2 - card.top : seen.left + seen.width / 2 - card.left;
  return clamp(at, ARROW_INSET, (isBeside ? card.height : card.width) - ARROW_INSET);
}

type Spot = Pick<Box, 'left' | 'top'>;

/** The nearest spot at which the card is wholly in the window. */
function inside({ left, top }: Spot, card: Size, view: Size): Spot {
  return {
    left: clamp(left, EDGE, view.width - card.width - EDGE),
    top: clamp(top, EDGE, view.height - card.height - EDGE),
  };
}

function sharedArea(one: Box, other: Box): number {
  const across = Math.min(one.left + one.width, other.left + other.width) - Math.max(one.left, other.left);
  const down = Math.min(one.top + one.height, other.top + other.height) - Math.max(one.top, other.top);
  return Math.max(0, across) * Math.max(0, down);
}

function besideOf(target: Box, side: Placement, card: Size): Spot {
  const middle = target.left + target.width / 2 - card.width / 2;
  const level = target.top + target.height / 2 - card.height / 2;
  if (side === 'top') return { left: middle, top: target.top - card.height - GAP };
  if (side === 'right') return { left: target.left + target.width + GAP, top: level };
  if (side === 'left') return { left: target.left - card.width - GAP, top: level };
  return { left: middle, top: target.top + target.height + GAP };
}
