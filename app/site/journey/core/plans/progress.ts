/*
 * Counts the ticked sessions of a plan, and works out which of its weeks are still lacking and in
 * which runs they are asked for. The counts for a week and for the whole plan come from one tally
 * over their sessions. The status rests on them: a plan is settled as complete once each week that
 * its config promises has a session, and it is completed when all its sessions are done as well.
 * Sorting works on copies, so the order of the plan's own weeks is left alone.
 */
import { percentOf } from '../../../lib/basics/values';
import { recordIn } from '../../../lib/store/storage';
import { MAX_WEEKS, type PlanSession, type PlanWeek, type StudyPlan, type WeekBatch } from './records';
import { lowered, numbersFrom, toInt } from './values';

export interface Tally {
  done: number;
  total: number;
  pct: number;
}

export interface StudyPlanProgress extends Tally {
  weeks: ({ week: number } & Tally)[];
}

export const sessionsOf = (week: PlanWeek) => week.days.flatMap((day) => day.sessions);
/**
 * Nothing out of nothing isn't done, or a plan without sessions would count as finished.
 */
export const isAllDone = ({ done, total }: Tally) => total > 0 && done === total;

export function tally(sessions: PlanSession[]): Tally {
  const done = sessions.filter((session) => session.done).length;
  return { done, total: sessions.length, pct: percentOf(done, sessions.length) };
}

export function computeProgress(plan?: Partial<StudyPlan> | null): StudyPlanProgress {
  const weeks = Array.isArray(plan?.weeks) ? [...plan.weeks].sort((a, b) => a.week - b.week) : [];
  return {
    ...tally(weeks.flatMap(sessionsOf)),
    weeks: weeks.map((week) => ({ week: week.week, ...tally(sessionsOf(week)) })),
  };
}

export function weekHasContent(plan: StudyPlan | null, number: number): boolean {
  return plan?.weeks.some((week) => week.week === number && sessionsOf(week).length > 0) ?? false;
}

export function missingWeekNumbers(plan: StudyPlan): number[] {
  return numbersFrom(1, plan.config.weeks).filter((number) => !weekHasContent(plan, number));
}

export const settledStatus = (plan: StudyPlan) =>
  missingWeekNumbers(plan).length > 0 ? 'partial' : 'complete';
export const isCompleted = (plan: StudyPlan) =>
  settledStatus(plan) === 'complete' && isAllDone(computeProgress(plan));

/** How many weeks one request asks for: two, unless the weeks are full or deep, and too long for that. */
export function batchSizeFor(config: unknown): number {
  const { daysPerWeek, depth } = recordIn(config);
  return toInt(daysPerWeek, 5) === 7 || lowered(depth) === 'deep' ? 1 : 2;
}

/** Groups weeks into runs of neighbours. */
export function batchesOf(weeks: number[], config: unknown): WeekBatch[] {
  const batches: WeekBatch[] = [];
  for (const week of [...weeks].sort((a, b) => a - b)) {
    const last = batches.at(-1);
    // With two weeks to a batch, 1, 2, 3 and 5 become 1-2, 3-3 and 5-5: for week 3 the difference
    // 3 - 1 isn't below 2, and week 5 has no neighbour before it.
    if (last?.toWeek === week - 1 && week - last.fromWeek < batchSizeFor(config)) last.toWeek = week;
    else batches.push({ fromWeek: week, toWeek: week });
  }
  return batches;
}

export function makeBatches(config: unknown): WeekBatch[] {
  // Without a usable number of weeks the range runs from 1 to 0, which is empty, so there are no
  // batches.
  return batchesOf(numbersFrom(1, Math.min(toInt(recordIn(config).weeks, 0), MAX_WEEKS)), config);
}
