import { clamp } from '../../../lib/basics/values';
import { isRecord } from '../../../lib/store/storage';
import { lineUpTo, pathLength } from '../../core/geometry';
import type { Point } from '../../core/records';

/** Evenly spaced points of a path. Distances are kilometres from its start. */
export interface ProfileSamples {
  points: Point[];
  distances: number[];
  total: number;
}

/** Heights are in metres; null where the service has none. */
export interface ElevationProfile extends Omit<ProfileSamples, 'points'> {
  values: (number | null)[];
  min: number;
  max: number;
  start: number;
  end: number;
}

const MAX_SAMPLES = 100;
const ELEV_TIMEOUT_MS = 8000;

/** Samples of a path: about one for each kilometre, and both ends. */
export function buildSamples(path: Point[]): ProfileSamples {
  const total = pathLength(path);
  if (total === 0) return { points: path.slice(0, 1), distances: [0], total };
  const count = clamp(Math.round(total) + 1, 2, MAX_SAMPLES);
  const shares = Array.from({ length: count }, (_, index) => index / (count - 1));
  return {
    points: shares.flatMap((share) => lineUpTo(path, share).slice(-1)),
    distances: shares.map((share) => total * share),
    total,
  };
}

/** The profile in the service's answer; nothing for an answer without a single height. */
export function profileOf(
  { distances, total }: ProfileSamples,
  answer: unknown,
): ElevationProfile | undefined {
  const given: unknown[] = [isRecord(answer) ? answer.elevation : []].flat();
  const values = distances.map((_, index) =>
    Number.isFinite(given[index]) ? (given[index] as number) : null,
  );
  const known = values.filter((value) => value !== null);
  const [start, end] = [known[0], known.at(-1)];
  if (start === undefined || end === undefined) return undefined;
  return { distances, total, values, min: Math.min(...known), max: Math.max(...known), start, end };
}

/** Asks the service for the heights along a path. Fulfils with nothing, however it fails. */
export async function fetchProfile(
  path: Point[],
  stop: AbortController,
): Promise<ElevationProfile | undefined> {
  const samples = buildSamples(path);
  const degrees = (axis: 0 | 1) => samples.points.map((point) => point[axis].toFixed(6)).join(',');
  const timer = setTimeout(() => stop.abort(), ELEV_TIMEOUT_MS);
  try {
    const address = `${ELEVATION_SERVICE}/v1/elevation?latitude=${degrees(0)}&longitude=${degrees(1)}`;
    const response = await fetch(address, { signal: stop.signal });
    return response.ok ? profileOf(samples, await response.json()) : undefined;
  } catch {
    return undefined;
  } finally {
    clearTimeout(timer);
  }
}
