import { DAY } from '../dates';

/** The day of a reading plan that it is now, counted from 0. It goes on past the plan's end. */
export function planDayIndex({ startedAt }: PlanProgress, now = Date.now()): number {
  return Math.max(Math.floor((now - startedAt) / DAY), 0);
}

/** "Day 12 of 365 · 10 done"; without a length, "Day 12 · 10 done". */
export function planProgressLabel(progress: PlanProgress, days: number, now = Date.now()): string {
  const length = days > 0 ? ` of ${days}` : '';
  return `Day ${planDayIndex(progress, now) + 1}${length} · ${Object.keys(progress.done).length} done`;
}
