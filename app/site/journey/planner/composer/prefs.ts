import { dayKey } from '../../../lib/basics/dates';
import { asText, clamp } from '../../../lib/basics/values';
import { readJson, recordIn, writeJson } from '../../../lib/store/storage';
import { normalizeStartDate } from '../../core/plans/normalize';
import {
  AUDIENCES,
  DAYS_PER_WEEK,
  DEPTHS,
  MAX_WEEKS,
  MINUTES_PER_DAY,
  type PlanConfig,
  STYLES,
  TYPES,
} from '../../core/plans/records';
import { oneOf } from '../../core/plans/values';

/** The composer's settings belong to the device, not to the account. */
const KEY = 'qv_planner_prefs_v1';
export const DEFAULT_WEEKS = 4;

/** The composer's settings. A start date that the user has cleared is an empty text. */
export type Selection = PlanConfig;

/** A number of weeks that a plan can have: the nearest to the given one. */
export function weeksFrom(value: unknown, fallback: number): number {
  const weeks = Number(asText(value) || Number.NaN);
  return Number.isFinite(weeks) ? clamp(Math.round(weeks), 1, MAX_WEEKS) : fallback;
}

/** The types of sessions that were chosen. Reading is always among them. */
export const withReading = (chosen: unknown[]) =>
  TYPES.filter((type) => type === 'read' || chosen.includes(type));

/** The settings as they were stored. A field that makes no sense costs only itself. */
export function selectionFrom(found: unknown, today: Date): Selection {
  const raw = recordIn(found);
  const startDate = normalizeStartDate(raw.startDate);
  const isDate = startDate && dayKey(new Date(`${startDate}T12:00`)) === startDate;
  return {
    style: oneOf(STYLES, raw.style) ?? 'expository',
    audience: oneOf(AUDIENCES, raw.audience) ?? 'general',
    depth: oneOf(DEPTHS, raw.depth) ?? 'standard',
    weeks: weeksFrom(raw.weeks, DEFAULT_WEEKS),
    daysPerWeek: oneOf(DAYS_PER_WEEK, Number(asText(raw.daysPerWeek))) ?? 5,
    minutesPerDay: oneOf(MINUTES_PER_DAY, Number(asText(raw.minutesPerDay))) ?? 30,
    sessionTypes: Array.isArray(raw.sessionTypes) ? withReading(raw.sessionTypes) : [...TYPES],
    startDate: isDate ? startDate : dayKey(today),
  };
}

export const loadPrefs = () => selectionFrom(readJson(KEY), new Date());

export function savePrefs(selection: Selection): void {
  writeJson(KEY, selection);
}
