/*
 * Brings the built-in plans and the user's own into one shape, `ReadingPlanDef`, and finds them by
 * id. A definition of a custom plan holds only the number of its days, so whoever needs the
 * readings goes to `customPlanById`. Started plans are read from the progress in the state and
 * matched with their definitions afterwards.
 */
import { phrase } from '../../lib/page/translate';
import { progressIn } from './progress';
import type { CustomPlan, PlanProgress, ReadingPlanDef, ReadingPlanState } from './types';

/**
 * Progress is stored under these ids and marks by day number. Another id would cut a started plan
 * off from its definition, and another length would put other readings under the marks.
 */
const BUILTIN_PLANS: ReadingPlanDef[] = [
  {
    id: 'biy',
    name: 'Bible in a Year',
    desc: 'Genesis → Revelation, roughly 3 chapters a day for 366 days.',
    days: 366,
    kind: 'seq_full',
  },
  {
    id: 'nt90',
    name: 'New Testament in 90 Days',
    desc: 'Matthew → Revelation at a brisk 3 chapters a day.',
    days: 90,
    kind: 'seq_nt',
  },
  {
    id: 'gospels30',
    name: 'Gospels & Acts in 30 Days',
    desc: 'The life of Christ + the birth of the Church in one month.',
    days: 30,
    kind: 'seq_gospels',
  },
  {
    id: 'psalms31',
    name: 'Psalms & Proverbs Monthly',
    desc: 'A Proverb a day + roughly 5 Psalms — resets every month.',
    days: 31,
    kind: 'psalms_proverbs',
  },
  {
    id: 'chron52',
    name: 'Chronological Highlights (52 weeks)',
    desc: 'A curated weekly walk through the whole redemption story.',
    days: 52,
    kind: 'chron_curated',
  },
];

export function definitionOf({ id, name, desc, days }: CustomPlan): ReadingPlanDef {
  return { id, name, desc, days: days.length, kind: 'custom', custom: true };
}

/** The built-in plans, in the page's language, then the user's own. */
export function listPlans(state: ReadingPlanState): ReadingPlanDef[] {
  const builtIn = BUILTIN_PLANS.map((plan) => ({
    ...plan,
    name: phrase(plan.name),
    desc: phrase(plan.desc),
  }));
  // The order decides in `planById`, which takes the first match: a built-in plan wins over a
  // custom one with the same id.
  return [...builtIn, ...(state.custom_plans ?? []).map(definitionOf)];
}

export function planById(state: ReadingPlanState, planId: string): ReadingPlanDef | undefined {
  return listPlans(state).find(({ id }) => id === planId);
}

export function customPlanById(state: ReadingPlanState, planId?: string): CustomPlan | undefined {
  return state.custom_plans?.find(({ id }) => id === planId);
}

/** When the user wrote a plan, which its id tells; 0 where it doesn't. */
export function writtenAt({ id }: CustomPlan): number {
  // "custom_1700000000000_x" gives 1700000000000, while "custom_2" has no second underscore and
  // gives 0. Fifteen digits still fit a number exactly.
  return Number(/^custom_(\d{1,15})_/.exec(id)?.[1] ?? 0);
}

export interface StartedPlan {
  id: string;
  name: string;
  progress: PlanProgress;
  /** Null where there is no such plan any more. */
  definition: ReadingPlanDef | null;
}

/** In the order in which they are stored. */
export function startedPlans(state: ReadingPlanState): StartedPlan[] {
  // Marks whose start is stored as 0 don't count as a started plan here.
  return Object.entries(progressIn(state))
    .filter(([, { startedAt }]) => startedAt)
    .map(([id, progress]) => {
      // Progress outlives its plan: the entry stays in the list, with the id in place of the name.
      const definition = planById(state, id) ?? null;
      return { id, name: definition?.name || id, progress, definition };
    });
}
