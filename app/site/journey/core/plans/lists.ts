/*
 * Picks and orders the plans that a list shows. The steps in filterPlans have a fixed order: the
 * collection is applied first and what remains is cloned, then tag, status and search text are
 * tested, then the plans are sorted, and a last sort brings the pinned ones forward. The plans
 * handed in stay as they are, since the work is done on clones or new arrays.
 */
import { asSearched, patternOf } from '../../../lib/basics/searched';
import { computeProgress, isCompleted, sessionsOf, settledStatus } from './progress';
import { type StudyPlan, UNFILED } from './records';
import { collapse, sameText } from './values';

export interface PlanFilter {
  /** An id, "unfiled" or "all". */
  collectionId?: string | null;
  status?: string;
  tag?: string;
  sort?: string;
  query?: string;
}

export const newestFirst = (a: StudyPlan, b: StudyPlan) => b.updatedAt - a.updatedAt;
export const hasTag = (plan: StudyPlan, tag: string) => plan.tags.some((one) => sameText(one, tag));

/** What a plan and its parts are called. */
export function headingsOf(plan: StudyPlan): string[] {
  const themes = plan.weeks.flatMap((week) => [week, ...week.days]).map(({ theme }) => theme);
  const titles = plan.weeks.flatMap(sessionsOf).map(({ title }) => title);
  return [plan.title, plan.overview, plan.goal, ...plan.tags, ...themes, ...titles];
}

/**
 * An empty query lets everything through, even null; with a query, null never matches. One heading
 * that fits is enough.
 */
export function matchesQuery(plan: StudyPlan | null, query?: string): boolean {
  const wanted = collapse(query);
  const pattern = patternOf(wanted);
  return !wanted || (!!plan && headingsOf(plan).some((text) => pattern.test(asSearched(text))));
}

/** Whether a plan is in a collection, given by its id, "unfiled" or "all". */
export function isInCollection(plan: StudyPlan, id?: string | null): boolean {
  if (!id || sameText(id, 'all')) return true;
  // Only plans without a collection count as unfiled; any other id must be exactly equal.
  return sameText(id, UNFILED) ? !plan.collectionId : plan.collectionId === id;
}

/** Copies of a collection's plans. */
export function collectionPlans(
  source: StudyPlan[] | { plans?: StudyPlan[] } | null,
  id?: string | null,
): StudyPlan[] {
  const plans = (Array.isArray(source) ? source : source?.plans) ?? [];
  return structuredClone(plans.filter((plan) => isInCollection(plan, id)));
}

/**
 * A status that is missing or unknown passes every plan, because the last line looks at the pin
 * for "starred" alone.
 */
function hasStatus(plan: StudyPlan, status?: string): boolean {
  if (status === 'completed') return isCompleted(plan);
  if (status === 'in-progress') return !isCompleted(plan);
  if (status === 'partial') return plan.status === 'partial' || settledStatus(plan) === 'partial';
  return status !== 'starred' || plan.pinned;
}

/** Sorts plans by "name", "progress" or "duration"; otherwise the last changed comes first. */
export function sortPlans(plans: StudyPlan[], sort?: string, collation?: Intl.CollatorOptions): StudyPlan[] {
  if (sort === 'name') return [...plans].sort((a, b) => a.title.localeCompare(b.title, undefined, collation));
  // Any other sort ranks all plans 0, which leaves the order to newestFirst; it also parts plans
  // of equal rank.
  const rankOf = (plan: StudyPlan) =>
    sort === 'progress' ? computeProgress(plan).pct : sort === 'duration' ? plan.config.weeks : 0;
  return plans
    .map((plan) => ({ plan, rank: rankOf(plan) }))
    .sort((a, b) => b.rank - a.rank || newestFirst(a.plan, b.plan))
    .map(({ plan }) => plan);
}

/** Copies of the plans that pass, the pinned ones first. */
export function filterPlans(
  plans: StudyPlan[],
  { collectionId, status, tag, sort, query }: PlanFilter,
): StudyPlan[] {
  const wanted = collapse(tag);
  const passing = collectionPlans(plans, collectionId).filter(
    (plan) => (!wanted || hasTag(plan, wanted)) && hasStatus(plan, status) && matchesQuery(plan, query),
  );
  // Sorting is stable, so each group keeps its order: A, B pinned, C, D pinned becomes B, D, A, C.
  return sortPlans(passing, sort).sort((a, b) => Number(b.pinned) - Number(a.pinned));
}
