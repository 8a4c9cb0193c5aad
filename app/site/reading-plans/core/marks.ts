import { grouped } from '../../lib/basics/grouped';
import { hash32 } from '../../lib/basics/hash';
import { commonParts } from '../../lib/store/join/lists';
import { sameJson } from '../../lib/store/json';
import { progressIn } from './progress';
import type { CustomPlan, PlanProgress, ReadingPlanState } from './types';

type Runs = Record<string, PlanProgress>;

const readingsOf = ({ days }: CustomPlan) => days.map(({ reading }) => reading);

/**
 * For the days of a plan, those that their readings have after a change. One that is written anew, or for the first time, keeps
 * its place.
 */
function daysAfter(before: string[], after: string[]): Map<number, number> {
  const common = commonParts(before, after);
  const days = new Map(common);
  const free = new Set(after.keys());
  for (const [, day] of common) free.delete(day);
  function move(day: number, next: number | undefined): void {
    if (next !== undefined && !days.has(day) && free.delete(next)) days.set(day, next);
  }

  const elsewhere = grouped(free, (day) => after[day]);
  before.forEach((reading, day) => {
    if (!days.has(day)) move(day, elsewhere.get(reading)?.shift());
  });
  let [from, to] = [0, 0];
  for (const [end, newEnd] of [...common, [before.length, after.length] as const]) {
    const isSameCount = end - from === newEnd - to;
    for (let day = from; day < end; day++) if (isSameCount || !before[day]) move(day, day - from + to);
    [from, to] = [end + 1, newEnd + 1];
  }
  return days;
}

/**
 * The value with these versions of the user's plans. A mark is stored by the number of its day, but belongs to the reading: where
 * that has another day than in the value's own version, the mark goes along.
 */
export function withPlans(state: ReadingPlanState, plans: CustomPlan[]): ReadingPlanState {
  const own = new Map(state.custom_plans?.map((plan) => [plan.id, plan]));
  const changed = new Map<string, Map<number, number>>();
  for (const plan of plans) {
    const before = own.get(plan.id);
    if (before && before !== plan && !sameJson(before.days, plan.days))
      changed.set(plan.id, daysAfter(readingsOf(before), readingsOf(plan)));
  }
  const next = { ...state, custom_plans: plans };
  if (changed.size === 0) return next;

  const moved = (runs: Runs, planOf: (key: string) => string): Runs =>
    Object.fromEntries(
      Object.entries(runs).map(([key, run]) => {
        const days = changed.get(planOf(key));
        if (!days) return [key, run];
        const done = Object.keys(run.done).flatMap((day) => days.get(Number(day)) ?? []);
        return [key, { ...run, done: Object.fromEntries(done.map((day) => [day, true])) }];
      }),
    );
  const groups = state.group_plans?.map((group) =>
    changed.has(group.planId) ? { ...group, progress: moved(group.progress, () => group.planId) } : group,
  );
  return { ...next, ...moved(progressIn(state), (id) => id), ...(groups && { group_plans: groups }) };
}

/**
 * What the days of a plan are called where marks are taken away. In one of the user's own it is the reading that tells which is
 * meant, on whatever day other devices have it; the number does so only until the plan is first changed.
 */
export function dayNames(plan: CustomPlan | undefined): ((day: string) => string)[] {
  const byNumber = (day: string) => day;
  if (!plan) return [byNumber];
  const counts = new Map<string, number>();
  const names = readingsOf(plan).map((reading) => {
    const count = (counts.get(reading) ?? 0) + 1;
    counts.set(reading, count);
    return `${hash32(reading)}-${count}`;
  });
  const byReading = (day: string) => names[Number(day)] ?? day;
  return plan.updatedAt ? [byReading] : [byNumber, byReading];
}
