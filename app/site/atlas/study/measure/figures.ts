/*
 * Turns a measurement into text: label and value pairs for its legs and totals, and a summary of
 * several lines. The length of the path as drawn and the perimeter are kept apart, for only the
 * perimeter goes through the closed outline.
 */
import { phrase } from '../../../lib/page/translate';
import { areaText, haversine, lengthText, pathLength } from '../../core/geometry';
import type { Point } from '../../core/records';
import type { ElevationProfile } from './elevation';

export interface Measurement {
  points: Point[];
  /** The path has been closed into an area, which takes three points. */
  closed: boolean;
}

/** An area's outline comes back to its start. */
export function outlineOf({ points, closed }: Measurement): Point[] {
  // An open path is handed on as the same array, not a copy. With no points, the slice adds
  // nothing.
  return closed ? [...points, ...points.slice(0, 1)] : points;
}

const perimeterText = (measurement: Measurement) => `${pathLength(outlineOf(measurement)).toFixed(2)} km`;

export type Figure = [label: string, value: string];

export function legsOf({ points }: Measurement): Figure[] {
  // Leaving out the first point shifts the index, so `points[leg]` is where a leg starts and `to`
  // where it ends. Three points give "1 → 2" and "2 → 3"; the closing side isn't listed.
  return points
    .slice(1)
    .map((to, leg) => [`${leg + 1} → ${leg + 2}`, lengthText(haversine(points[leg], to), '·')]);
}

export function totalsOf(measurement: Measurement): Figure[] {
  const total: Figure = ['Total', lengthText(pathLength(measurement.points), '·')];
  if (!measurement.closed) return [total];
  return [total, ['Perimeter', perimeterText(measurement)], ['Area', areaText(measurement.points, '·')]];
}

/** A measurement as text for the notebook and the builder. */
export function summaryText(measurement: Measurement, profile: ElevationProfile | undefined): string {
  const { points, closed } = measurement;
  // The zeros stand in only when there is no profile, and then the line that uses them isn't
  // printed.
  const [min, max, start, end] = [profile?.min, profile?.max, profile?.start, profile?.end].map(
    (metres = 0) => Math.round(metres),
  );
  return [
    phrase('Atlas measurement'),
    phrase`Points: ${points.length}`,
    phrase`Total distance: ${lengthText(pathLength(points), '/')}`,
    ...(closed
      ? [phrase`Perimeter: ${perimeterText(measurement)}`, phrase`Area: ${areaText(points, '/')}`]
      : []),
    profile
      ? phrase`Elevation: ${min}–${max} m (start ${start} m, end ${end} m)`
      : phrase('Elevation: unavailable'),
    phrase`Coords: ${points.map(([lat, lng]) => `[${lat.toFixed(5)},${lng.toFixed(5)}]`).join(' ')}`,
  ].join('\n');
}
