import type { BibleTimelineEvent } from '../../../bible/timeline-events';
import { clamp } from '../../../lib/basics/values';
import { fmtYear } from '../../../timeline/core/eras';

/** Years from one to the other, both included. */
export interface Years {
  min: number;
  max: number;
}

type Dated = Partial<Pick<BibleTimelineEvent, 'dateStart' | 'dateEnd'>>;

/** The year that is given as a number, or as a text that begins with a whole one. */
export function asYear(value: unknown): number | undefined {
  const year = typeof value === 'string' ? Number.parseInt(value, 10) : value;
  return typeof year === 'number' && Number.isFinite(year) ? year : undefined;
}

/** From the first year of any of the events to the last. Nothing where none has a year. */
export function spanOf(...events: Dated[]): Years | undefined {
  const years = events.flatMap(({ dateStart, dateEnd }) =>
    [dateStart, dateEnd].flatMap((year) => asYear(year) ?? []),
  );
  return years.length > 0 ? { min: Math.min(...years), max: Math.max(...years) } : undefined;
}

export function isInRange(event: Dated, range: Years): boolean {
  const { min, max } = spanOf(event) ?? range;
  return max >= range.min && min <= range.max;
}

/** Two years in either order, as a range within the domain. */
export function rangeOf(one: number, other: number, domain?: Years): Years {
  const within = (year: number) => (domain ? clamp(year, domain.min, domain.max) : year);
  return { min: within(Math.min(one, other)), max: within(Math.max(one, other)) };
}

export const rangeText = ({ min, max }: Years) => `${fmtYear(min)} – ${fmtYear(max)}`;

/** The upper bounds through which a sweep passes: about 30 years apart, or few for those who want little motion. */
export function sweepYears({ min, max }: Years, isCalm: boolean): number[] {
  const span = Math.max(1, max - min);
  const steps = isCalm ? 24 : clamp(Math.round(span / 30), 24, 160);
  return Array.from({ length: steps }, (_, step) => Math.round(min + (span * (step + 1)) / steps));
}
