import { sessionsOf } from './progress';
import type { StudyPlan, StudyPlansPayload } from './records';

/** The name under which it is marked that a tick was taken away. No tag's mark has a capital. */
const tickMark = (planId: string, sessionId: string) => `${planId}/Done/${sessionId}`;

/** The names of a plan's ticks. */
export function ticksOf(plan: StudyPlan): string[] {
  return plan.weeks.flatMap(sessionsOf).flatMap(({ id, done }) => (done ? tickMark(plan.id, id) : []));
}

/** The plan with each session ticked or not, as is said of the name of its tick. */
export function withTicks(plan: StudyPlan, isDone: (name: string, wasDone: boolean) => boolean): StudyPlan {
  const weeks = plan.weeks.map((week) => ({
    ...week,
    days: week.days.map((day) => ({
      ...day,
      sessions: day.sessions.map((one) => ({ ...one, done: isDone(tickMark(plan.id, one.id), one.done) })),
    })),
  }));
  return { ...plan, weeks };
}

/** The first payload, with the ticks of the second as well. */
export function withTicksOf(payload: StudyPlansPayload, other: StudyPlansPayload): StudyPlansPayload {
  const ticks = new Set(other.plans.flatMap(ticksOf));
  const plans = payload.plans.map((plan) => withTicks(plan, (name, wasDone) => wasDone || ticks.has(name)));
  return { ...payload, plans };
}
