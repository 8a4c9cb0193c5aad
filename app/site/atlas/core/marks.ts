import type { Marker } from 'leaflet';
import { unescapeHtml } from '../../lib/basics/markup';
import type { LabelWeight, MarkToPlace, Placed } from './arrange';

/** What the map shows for a place: its sign, and what the arrangement has to know of it. */
export interface ShownMark {
  icon: HTMLElement;
  sign: HTMLElement;
  /** The sign's ink. */
  colour: string;
  number: number | undefined;
  isSpare: boolean;
  isAsked: boolean;
}

/** On the badge of a saved place. */
export const STAR = '★';

/** The class of a marker that the user has asked for, and the event by which the map hears of it. */
export const ASKED = 'atlas-asked';

/** Nothing for a marker that shows no place, as the name of an area or a point that was measured. */
export function shownMark(marker: Marker): ShownMark | undefined {
  const icon = marker.getElement();
  const sign = icon?.querySelector<HTMLElement>('.stop-marker, .place-dot');
  if (!icon || !sign) return undefined;
  const colour = sign.style.getPropertyValue('--tone');
  const isSpare = icon.classList.contains('atlas-bm-badge');
  const isAsked = icon.classList.contains(ASKED);
  return { icon, sign, colour, number: Number(sign.textContent) || undefined, isSpare, isAsked };
}

/** The name that a map writes beside a marker. */
export function nameOf(marker: Marker): string {
  const name = marker.getTooltip()?.getContent();
  return typeof name === 'string' ? unescapeHtml(name) : '';
}

/** A label keeps its weight in its class. */
export const classOf = ({ isLocal, isCapital }: LabelWeight) =>
  isCapital ? 'is-capital' : isLocal ? 'is-in-town' : '';

export function weightOf(marker: Marker): LabelWeight {
  const className = marker.getTooltip()?.options.className ?? '';
  return { isLocal: className.includes('is-in-town'), isCapital: className.includes('is-capital') };
}

/** What a map has no room to say, beside the nearest name that it does say; none where that is far off. */
export interface KeyEntry {
  near: string;
  marks: { name: string; colour: string; sign?: string }[];
}

type Told = MarkToPlace & Placed & { name: string; colour: string };

/** In pixels: so near, one finds a mark by its neighbour's name. */
const NEAR = 60;

export function keyOf(marks: Told[]): KeyEntry[] {
  const named = marks.filter(({ labelShift }) => labelShift);
  const key = new Map<string, KeyEntry>();
  for (const { x, y, name, colour, number, isSpare } of marks.filter(({ isUntold }) => isUntold)) {
    const distances = named.map((other) => Math.hypot(other.x - x, other.y - y));
    const nearest = Math.min(NEAR, ...distances);
    const near = named[distances.indexOf(nearest)]?.name ?? '';
    const entry = key.get(near) ?? { near, marks: [] };
    const sign = isSpare ? STAR : String(number ?? '');
    if (!entry.marks.some((other) => other.name === name && other.sign === sign && other.colour === colour))
      entry.marks.push({ name, colour, sign });
    key.set(near, entry);
  }
  return [...key.values()];
}
