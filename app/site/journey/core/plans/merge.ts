/*
 * Unites the plans and collections of two devices, and brings back records of an earlier payload.
 * mergePayload gives both sides one form, unites the tombstones, then the records, and at the end
 * drops those that a tombstone covers. A plan on both sides goes through mergePlan, which picks a
 * winner and fills it up from the loser week by week. Tombstones are weighed against updatedAt, so
 * renewPayload gives its records new times to make them prevail.
 */
import { sameJson } from '../../../lib/store/json';
import { changeTime, compareTexts, latest } from '../../../lib/store/latest';
import { mergeLists } from '../../../lib/store/merge';
import { migratePayload, normalizeTags } from './normalize';
import { sessionsOf, settledStatus } from './progress';
import type { PlanCollection, PlanWeek, StudyPlan, StudyPlansPayload, Tombstones } from './records';

type Stamped = { id: string; updatedAt: number };

const isBegun = (week: PlanWeek) => sessionsOf(week).some(({ done }) => done);

/** Whether two devices have each had the week built: then one version holds, unless the user has begun both. */
function areRivals(one: PlanWeek, other: PlanWeek): boolean {
  const [own, others] = [sessionsOf(one), sessionsOf(other)];
  const areBuilt = own.length > 0 && others.length > 0;
  // One shared session id makes it the same build, and its sessions are united. A week without
  // sessions is no rival either, so an outline is filled from the built one.
  const isSameBuild = own.some(({ id }) => others.some((session) => session.id === id));
  return areBuilt && !isSameBuild && !(isBegun(one) && isBegun(other));
}

function mergeWeekPair(winner: PlanWeek, loser: PlanWeek): PlanWeek {
  if (areRivals(winner, loser)) return latest(winner, loser, (week) => Number(isBegun(week)));
  const days = structuredClone(winner.days);
  // A session that both have stays as the winner has it, its tick included; only sessions with
  // other ids are added.
  const known = new Set(sessionsOf(winner).map(({ id }) => id));
  for (const { day, theme, sessions } of loser.days) {
    const added = sessions.filter(({ id }) => !known.has(id));
    const own = days.filter((one) => one.day === day).at(-1);
    if (own) {
      own.theme ||= theme;
      own.sessions.push(...added);
    } else if (sessions.length > 0) {
      days.push({ day, theme, sessions: added });
    }
  }
  return { week: winner.week, theme: winner.theme || loser.theme, days: days.sort((a, b) => a.day - b.day) };
}

function mergeWeeks(winner: PlanWeek[], loser: PlanWeek[]): PlanWeek[] {
  const weeks = new Map<number, PlanWeek>();
  // The winner's weeks come first, so they are the ones filled up: 1 and 2 with 2 and 3 give 1, a
  // merged 2, and 3.
  for (const week of [...winner, ...loser]) {
    const own = weeks.get(week.week);
    weeks.set(week.week, own ? mergeWeekPair(own, week) : week);
  }
  return [...weeks.values()].sort((a, b) => a.week - b.week);
}

/** The later copy, with the tags and sessions that only the earlier one has. */
function mergePlan(later: StudyPlan, earlier: StudyPlan): StudyPlan {
  if (sameJson(later, earlier)) return later;
  const isTie = later.updatedAt === earlier.updatedAt;
  // With equal times the content decides, not the side it came from, or two devices could each
  // keep their own copy.
  const [winner, loser] = isTie && winsTie(earlier, later) ? [earlier, later] : [later, earlier];
  const plan = {
    ...winner,
    weeks: mergeWeeks(winner.weeks, loser.weeks),
    tags: normalizeTags([...winner.tags, ...loser.tags]),
    createdAt: Math.min(winner.createdAt, loser.createdAt),
  };
  // The status is worked out anew, since the loser may have brought sessions that the winner
  // lacked.
  return { ...plan, status: winner.status === 'generating' ? 'generating' : settledStatus(plan) };
}

/** Decides a tie by what a merge doesn't unite, so that the result wins again when it meets the loser once more. */
function winsTie(one: StudyPlan, other: StudyPlan): boolean {
  const own = ({ title, overview, goal, config, collectionId, pinned }: StudyPlan) => [
    title,
    overview,
    goal,
    config,
    collectionId,
    pinned,
  ];
  const [mine, theirs] = [own(one), own(other)];
  if (!sameJson(mine, theirs)) return latest(mine, theirs, () => 0) === mine;
  const size = (plan: StudyPlan) => plan.weeks.flatMap(sessionsOf).length + plan.tags.length;
  return latest(one, other, size) === one;
}

function mergeTombstones(one: Tombstones, other: Tombstones): Tombstones {
  // Sorted by id and then by time, so the later deletion wins: 100 and 250 for one id leave 250.
  const all = [...Object.entries(one), ...Object.entries(other)];
  // Of two entries with one id the last holds.
  return Object.fromEntries(all.sort(([a, first], [b, second]) => compareTexts(a, b) || first - second));
}

/**
 * Looks at own keys only; an id such as "constructor" would otherwise find something inherited.
 */
const deletedAt = (deleted: Tombstones, id: string) => (Object.hasOwn(deleted, id) ? deleted[id] : undefined);

/**
 * An equal time falls too: with a tombstone of 200, a record of 200 goes and one of 201 stays.
 * Removing a plan stores its own updatedAt, so a later change elsewhere survives.
 */
function surviving<R extends Stamped>(records: R[], deleted: Tombstones): R[] {
  return records.filter(({ id, updatedAt }) => updatedAt > (deletedAt(deleted, id) ?? -Infinity));
}

/** Merges two payloads, each in any form that was ever stored. */
export function mergePayload(local: unknown, remote: unknown): StudyPlansPayload {
  // A plan that is being built keeps "generating", which mergePlan looks for.
  const one = migratePayload(local, { fresh: false });
  const other = migratePayload(remote, { fresh: false });
  const deleted = {
    plans: mergeTombstones(one.deleted.plans, other.deleted.plans),
    collections: mergeTombstones(one.deleted.collections, other.deleted.collections),
  };
  const rules = { id: ({ id }: Stamped) => id, time: 'updatedAt' } as const;
  const plans = mergeLists<StudyPlan>(one.plans, other.plans, { ...rules, join: mergePlan });
  const collections = mergeLists<PlanCollection>(one.collections, other.collections, {
    ...rules,
    order: (a, b) => compareTexts(a.name.toLowerCase(), b.name.toLowerCase()),
  });
  return {
    version: 2,
    plans: surviving(plans, deleted.plans),
    collections: surviving(collections, deleted.collections),
    deleted,
  };
}

function renewed<R extends Stamped>(earlier: R[], present: R[], deleted: Tombstones, until: number): R[] {
  return earlier.flatMap((record) => {
    const rival = present.find(({ id }) => id === record.id);
    const changedAt = Math.max(rival?.updatedAt ?? 0, deletedAt(deleted, record.id) ?? 0);
    // Left out is what was changed or deleted after the limit, or differs from the present record
    // only in time. With a limit of 600, a change at 500 is overridden and one at 700 stands.
    if (changedAt > until || sameJson({ ...record, updatedAt: rival?.updatedAt }, rival)) return [];
    return [{ ...record, updatedAt: changeTime(changedAt) }];
  });
}

/** An earlier payload whose records prevail over the present ones and their tombstones, up to the given time. */
export function renewPayload(
  earlier: StudyPlansPayload,
  present: StudyPlansPayload,
  until: number,
): StudyPlansPayload {
  return {
    ...present,
    plans: renewed(earlier.plans, present.plans, present.deleted.plans, until),
    collections: renewed(earlier.collections, present.collections, present.deleted.collections, until),
  };
}
