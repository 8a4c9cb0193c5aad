/*
 * Works out changes to the reading plans without saving them: the given state is left as it was,
 * and a new one is returned. Where something is taken away, `removed` names its records as well,
 * because a merge unites the runs and days of two devices and would bring back what is merely
 * absent. A new custom plan is made first and put into the state by a second call.
 */
import { asText } from '../../lib/basics/values';
import { changeTime } from '../../lib/store/latest';
import { randomTail } from '../../lib/store/record-id';
import { asDays, editedPlan, recordIds } from './form';
import { withPlans } from './marks';
import { customPlanById, writtenAt } from './plans';
import { LISTS, progressOf, withDay } from './progress';
import type { CustomPlan, PlansChange, ReadingPlanState } from './types';

export interface CustomPlanDraft {
  name?: string;
  desc?: string;
  days?: (string | { reading?: string })[];
}

/** Starts a plan. One that is started already keeps its start and its days. */
export function started(state: ReadingPlanState, planId: string): PlansChange {
  // A start of 0 counts as none and becomes the present time.
  const { startedAt, done = {} } = progressOf(state, planId) ?? {};
  return { state: { ...state, [planId]: { startedAt: startedAt || Date.now(), done } } };
}

export function marked(state: ReadingPlanState, planId: string, day: number, isDone: boolean): PlansChange {
  // Runs share one object with the lists of custom and group plans, so an id that is in `LISTS`
  // changes nothing.
  if (LISTS.includes(planId)) return { state };
  return {
    state: { ...state, [planId]: withDay(progressOf(state, planId), day, isDone) },
    removed: isDone ? [] : recordIds.day(recordIds.run(planId), day, customPlanById(state, planId)),
  };
}

export function stopped(state: ReadingPlanState, planId: string): Required<PlansChange> {
  const progress = progressOf(state, planId);
  const { [planId]: _, ...others } = state;
  // A plan without progress gives back the same state and no ids.
  return { state: progress ? others : state, removed: progress ? [recordIds.run(planId)] : [] };
}

export function newCustomPlan(state: ReadingPlanState, draft: CustomPlanDraft = {}): CustomPlan {
  // A plan has at least one day: with no days in the draft, it gets a single empty reading.
  const days = asDays(draft.days);
  const last = state.custom_plans?.at(-1);
  return {
    id: `custom_${changeTime(last && writtenAt(last))}_${randomTail(5)}`,
    name: asText(draft.name).trim() || 'My Plan',
    desc: asText(draft.desc),
    days: days.length > 0 ? days : [{ reading: '' }],
  };
}

/**
 * The plan goes to the end, where `newCustomPlan` looks for the last one when it makes the next
 * id.
 */
export function withCustomPlan(state: ReadingPlanState, plan: CustomPlan): PlansChange {
  return { state: { ...state, custom_plans: [...(state.custom_plans ?? []), plan] } };
}

/** Edits a plan of the user's. What the draft doesn't give stays, and so does what was read. */
export function edited(state: ReadingPlanState, planId: string, draft: CustomPlanDraft = {}): PlansChange {
  const plan = customPlanById(state, planId);
  if (!plan) return { state };
  // Only null or undefined counts as not given: a `desc` of '' clears the description, while a
  // draft without `desc` keeps it.
  const next = editedPlan(plan, {
    ...plan,
    name: asText(draft.name ?? plan.name).trim(),
    desc: asText(draft.desc ?? plan.desc),
    days: Array.isArray(draft.days) ? asDays(draft.days) : plan.days,
  });
  // Compares the objects themselves, so this relies on `customPlanById` giving the very one that
  // is in the list.
  const plans = (state.custom_plans ?? []).map((other) => (other === plan ? next : other));
  return { state: withPlans(state, plans) };
}

/** Deletes a plan of the user's, and its progress with it. */
export function withoutCustomPlan(state: ReadingPlanState, planId: string): PlansChange {
  if (!customPlanById(state, planId)) return { state };
  // The run goes first, so its id is removed along with the plan's: `plan/x` and `custom/x`, or
  // `custom/x` alone if the plan has no progress.
  const { state: rest, removed } = stopped(state, planId);
  return {
    state: { ...rest, custom_plans: state.custom_plans?.filter(({ id }) => id !== planId) },
    removed: [...removed, recordIds.custom(planId)],
  };
}
