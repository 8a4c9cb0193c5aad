import type { CustomPlan, ReadingPlanDef, ReadingPlanState } from './types';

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

/** The built-in plans, then the user's own. */
export function listPlans(state: ReadingPlanState): ReadingPlanDef[] {
  return [...BUILTIN_PLANS, ...(state.custom_plans ?? []).map(definitionOf)];
}

export function planById(state: ReadingPlanState, planId: string): ReadingPlanDef | undefined {
  return listPlans(state).find(({ id }) => id === planId);
}

export function customPlanById(state: ReadingPlanState, planId?: string): CustomPlan | undefined {
  return state.custom_plans?.find(({ id }) => id === planId);
}

/** When the user wrote a plan, which its id tells; 0 where it doesn't. */
export function writtenAt({ id }: CustomPlan): number {
  return Number(/^custom_(\d{1,15})_/.exec(id)?.[1] ?? 0);
}
