import { DAY } from '../../lib/basics/dates';
import { percentOf } from '../../lib/basics/values';
import { phrase } from '../../lib/page/translate';
import type { PlanProgress, ReadingPlanState } from './types';

/** The members of the stored value that are no plan's progress. */
export const LISTS = ['custom_plans', 'group_plans'];

/** The started plans, by id. */
export function progressIn(state: ReadingPlanState): Record<string, PlanProgress> {
  const started = Object.entries(state).filter(([id]) => !LISTS.includes(id));
  return Object.fromEntries(started) as Record<string, PlanProgress>;
}

/** A plan's progress; nothing where it isn't started. */
export function progressOf(state: ReadingPlanState, planId: string): PlanProgress | undefined {
  const started = progressIn(state);
  return Object.hasOwn(started, planId) ? started[planId] : undefined;
}

/** The day that it is now, from 0: whole periods of 24 hours since the start. It goes on past the plan's end. */
export function planDayIndex({ startedAt }: PlanProgress, now = Date.now()): number {
  return startedAt ? Math.max(Math.floor((now - startedAt) / DAY), 0) : 0;
}

/** The days before the present one that aren't marked, both from 0. */
export function missedDays({ done }: Pick<PlanProgress, 'done'>, day: number): number[] {
  return Array.from({ length: day }, (_, earlier) => earlier).filter((earlier) => !done[earlier]);
}

/** How far somebody has come in a plan. */
export interface Standing {
  /** From 0. A plan past its length stays on its last day. */
  day: number;
  doneCount: number;
  pct: number;
  todayDone: boolean;
}

export function standingOf(progress: PlanProgress | undefined, days: number, now = Date.now()): Standing {
  const day = progress ? Math.min(planDayIndex(progress, now), Math.max(days - 1, 0)) : 0;
  const doneCount = Object.keys(progress?.done ?? {}).length;
  const pct = days > 0 ? percentOf(doneCount, days) : 0;
  return { day, doneCount, pct, todayDone: Boolean(progress?.done[day]) };
}

/** Whether there is nothing left to read in a plan. */
export function isAllRead(progress: PlanProgress | undefined, days: number): boolean {
  return days > 0 && standingOf(progress, days).doneCount >= days;
}

/** The progress with a day that is done or not. Marking one starts a plan that isn't started. */
export function withDay(progress: PlanProgress | undefined, day: number, isDone: boolean): PlanProgress {
  const { [day]: _, ...others } = progress?.done ?? {};
  return { startedAt: Date.now(), ...progress, done: isDone ? { ...others, [day]: true } : others };
}

/** How far a plan has come: "Day 12 of 365 · 10 done", or without a length "Day 12 · 10 done". */
export function planProgressLabel(progress: PlanProgress, days: number, now = Date.now()): string {
  const day =
    days > 0 ? `${standingOf(progress, days, now).day + 1} of ${days}` : planDayIndex(progress, now) + 1;
  return phrase(`Day ${day} · ${Object.keys(progress.done).length} done`);
}
