import { openStore } from '../journey/core/open-store';
import { collectionPlans, filterPlans, matchesQuery, type PlanFilter } from '../journey/core/plans/lists';
import { mergePayload } from '../journey/core/plans/merge';
import { migratePayload, normalizePlan } from '../journey/core/plans/normalize';
import { collectionOperations, planOperations, type Shelf } from '../journey/core/plans/operations';
import { computeProgress, makeBatches } from '../journey/core/plans/progress';
import { COLORS, type StudyPlan, type StudyPlansPayload, UNFILED } from '../journey/core/plans/records';
import { plansStore } from '../journey/core/plans/store';
import { readJson } from '../lib/store/storage';

/** The plans that the user has built with the planner. What it hands out are copies. */
export type StudyPlans = ReturnType<typeof createStudyPlans>;

declare global {
  interface Window {
    StudyPlans?: StudyPlans;
  }
}

function createStudyPlans() {
  const store = openStore<StudyPlansPayload>(plansStore);
  const shelf: Shelf = {
    read: store.read,
    save: (payload, removed) => store.save(migratePayload(payload), removed),
  };
  const plans = planOperations(shelf);

  // An older form is stored anew, or the ids and times that it lacks would be others at each visit.
  const stored = readJson(plansStore.key);
  if (stored !== undefined && JSON.stringify(stored) !== JSON.stringify(store.read()))
    store.save(store.read());

  return {
    /** Fulfils when the account's plans have come, or have been waited for long enough. */
    ready: store.ready(),
    /** Fulfils when all plans are here; with false where some are out of reach. */
    whole: store.whole,
    ...plans,
    /** A plan that may be old, or still on its way from the account. Null once it surely isn't there. */
    async seek(id: string): Promise<StudyPlan | null> {
      await store.find((payload) => payload.plans.find((plan) => plan.id === id));
      return plans.get(id);
    },
    ...collectionOperations(shelf),
    progress: (plan: StudyPlan | string) =>
      computeProgress(typeof plan === 'string' ? plans.get(plan) : plan),
    batches: makeBatches,
    filterPlans: (filter: PlanFilter = {}) => filterPlans(plans.list(), filter),
    /** Calls back after every change; returns what unregisters it. */
    onChange: store.onChange,
    normalizePlan,
    migratePayload,
    mergePayload,
    computeProgress,
    makeBatches,
    matchesQuery,
    collectionPlans,
    UNFILED,
    COLORS,
  };
}

window.StudyPlans ??= createStudyPlans();
