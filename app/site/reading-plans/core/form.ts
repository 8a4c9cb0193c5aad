import { asText, asTime } from '../../lib/basics/values';
import { changeTime, latest } from '../../lib/store/latest';
import { mergeLists, mergeMaps } from '../../lib/store/merge';
import { asOrigin, joinTexts, originAfter, withOrigin, withRenewedText } from '../../lib/store/origin';
import { lastingInEach, lastingList } from '../../lib/store/parts';
import { parseList, parseMap, type Sieve, type Standing } from '../../lib/store/records';
import { isRecord, recordIn } from '../../lib/store/storage';
import type { StoreParts } from '../../lib/store/synced-store';
import { joinTextsOf } from '../../lib/store/versions';
import { dayNames, withPlans } from './marks';
import { customPlanById } from './plans';
import { progressIn } from './progress';
import type { CustomPlan, GroupMember, GroupPlan, PlanProgress, ReadingPlanState } from './types';

type Found = Record<string, unknown>;

/** The ids by which things are removed. A `run` is one's going through a plan: it holds the start and the days. */
export const recordIds = {
  run: (planId: string) => `plan/${planId}`,
  /** Of a day's mark: it is removed by all of them. The plan is given where it is the user's own. */
  day: (run: string, day: number, plan: CustomPlan | undefined) =>
    dayNames(plan).map((nameOf) => `${run}/${nameOf(String(day))}`),
  custom: (planId: string) => `custom/${planId}`,
  group: (groupId: string) => `group/${groupId}`,
  member: (groupId: string, memberId: string) => `group/${groupId}/member/${memberId}`,
  memberRun: (groupId: string, memberId: string) => `group/${groupId}/plan/${memberId}`,
};

function asProgress({ startedAt, done }: Found): PlanProgress {
  const finished = Object.entries(recordIn(done)).filter(([, isDone]) => isDone);
  return { startedAt: asTime(startedAt), done: Object.fromEntries(finished.map(([day]) => [day, true])) };
}

/** A plan's days from storage or from a caller. A day may also be given as its text alone. */
export function asDays(found: unknown): CustomPlan['days'] {
  if (!Array.isArray(found)) return [];
  return found.map((day) => ({ reading: asText(isRecord(day) ? day.reading : day) }));
}

const editTime = ({ updatedAt }: Found) => (asTime(updatedAt) ? { updatedAt: asTime(updatedAt) } : {});

function asCustomPlan(found: Found): CustomPlan | undefined {
  const id = asText(found.id);
  if (!id) return undefined;
  const texts = { id, name: asText(found.name), desc: asText(found.desc) };
  const times = { ...editTime(found), ...(asTime(found.namedAt) && { namedAt: asTime(found.namedAt) }) };
  return withOrigin<CustomPlan>({ ...found, ...texts, days: asDays(found.days), ...times }, asOrigin(found));
}

/** A plan's readings as one text, each of them a line between two others. */
const textOf = ({ days }: CustomPlan) =>
  `\n${days.map(({ reading }) => reading.replace(/\s+/g, ' ')).join('\n')}\n`;
const dated = (plan: CustomPlan) => ({ ...plan, text: textOf(plan), time: plan.updatedAt ?? 0 });
const readingsIn = (text: string) => text.slice(1, -1).split('\n');

/** A plan after a change, with what tells other devices which part of it is new. */
export function editedPlan(before: CustomPlan, after: CustomPlan): CustomPlan {
  const isRenamed = before.name !== after.name || before.desc !== after.desc;
  return {
    ...withOrigin(after, originAfter(dated(before), textOf(after))),
    updatedAt: changeTime(before.updatedAt),
    ...(isRenamed && { namedAt: changeTime(before.namedAt) }),
  };
}

/**
 * The later plan. What only the earlier one was given, by somebody who didn't know of the later, is in it too: its name,
 * and at the end the readings that it would lack.
 */
function joinPlans(later: CustomPlan, earlier: CustomPlan): CustomPlan {
  const { name, desc, namedAt } = (earlier.namedAt ?? 0) > (later.namedAt ?? 0) ? earlier : later;
  const plan = { ...later, name, desc, ...(namedAt && { namedAt }) };
  const both = joinTexts(dated(later), dated(earlier));
  if (!both) return plan;
  const [first = both.text, ...others] = both.texts?.map(({ body }) => body) ?? [];
  const days = [later, earlier].find((one) => textOf(one) === first)?.days ?? asDays(readingsIn(first));
  const known = new Set(readingsIn(first));
  const added = new Set(others.flatMap(readingsIn).filter((reading) => !known.has(reading)));
  return withOrigin({ ...plan, days: [...days, ...asDays([...added])] }, both);
}

/** Earlier plans for recovery, as new changes of all that they say. */
function renewPlans(earlier: ReadingPlanState, present: ReadingPlanState): ReadingPlanState {
  const renewed = earlier.custom_plans?.map((plan) => {
    const today = present.custom_plans?.find(({ id }) => id === plan.id);
    if (!today || (plan.updatedAt ?? 0) <= (today.updatedAt ?? 0)) return plan;
    return { ...withRenewedText(plan, today, 'updatedAt'), namedAt: changeTime(today.namedAt) };
  });
  return renewed ? { ...earlier, custom_plans: renewed } : earlier;
}

function asMember(found: Found): GroupMember | undefined {
  const id = asText(found.id);
  return id
    ? { id, name: asText(found.name), joinedAt: asTime(found.joinedAt), ...editTime(found) }
    : undefined;
}

function asGroup(found: Found): GroupPlan | undefined {
  if (!asText(found.id)) return undefined;
  return {
    ...found,
    id: asText(found.id),
    hostType: asText(found.hostType),
    hostId: asText(found.hostId),
    planId: asText(found.planId),
    name: asText(found.name),
    desc: asText(found.desc),
    members: parseList(found.members, asMember),
    progress: parseMap(found.progress, asProgress),
    createdAt: asTime(found.createdAt),
    updatedAt: asTime(found.updatedAt),
  };
}

function asPlans(found: unknown): ReadingPlanState {
  const { custom_plans: custom, group_plans: groups, ...started } = isRecord(found) ? found : ({} as Found);
  return {
    ...parseMap(started, asProgress),
    ...(custom !== undefined && { custom_plans: parseList(custom, asCustomPlan) }),
    ...(groups !== undefined && { group_plans: parseList(groups, asGroup) }),
  };
}

/** Joins two runs: the days of both, from the earlier start. A start on a second device doesn't set the first back. */
function joinProgress(one: PlanProgress, other: PlanProgress): PlanProgress {
  const startedAt = Math.min(one.startedAt || other.startedAt, other.startedAt || one.startedAt);
  return { startedAt, done: { ...one.done, ...other.done } };
}

const mergeProgress = (one: Record<string, PlanProgress>, other: Record<string, PlanProgress>) =>
  mergeMaps(one, other, { join: joinProgress });

const idOf = <R extends { id: string }>({ id }: R) => id;

function joinGroups(one: GroupPlan, other: GroupPlan): GroupPlan {
  const headOf = (group: GroupPlan) => ({ ...group, members: [], progress: {} });
  return {
    ...latest(headOf(one), headOf(other), ({ updatedAt }) => updatedAt),
    members: mergeLists(one.members, other.members, {
      id: idOf,
      time: 'updatedAt',
      order: (a, b) => a.joinedAt - b.joinedAt,
    }),
    progress: mergeProgress(one.progress, other.progress),
  };
}

function mergeGroupPlans(one: GroupPlan[] = [], other: GroupPlan[] = []): GroupPlan[] {
  return mergeLists(one, other, { id: idOf, order: (a, b) => a.createdAt - b.createdAt, join: joinGroups });
}

function mergePlans(one: ReadingPlanState, other: ReadingPlanState): ReadingPlanState {
  // These plans' ids begin with the time of writing, and so give the order.
  const plans = mergeLists(one.custom_plans ?? [], other.custom_plans ?? [], {
    id: idOf,
    time: 'updatedAt',
    order: () => 0,
    join: joinPlans,
  });
  const [here, there] = [withPlans(one, plans), withPlans(other, plans)];
  return {
    ...mergeProgress(progressIn(here), progressIn(there)),
    custom_plans: plans,
    group_plans: mergeGroupPlans(here.group_plans, there.group_plans),
  };
}

/**
 * Takes out runs that were stopped, which their start tells. But one by which another device has read a day unseen stays, with
 * all its days: whoever goes on reading has lost none. Recovery must not move the start as it does a time of change.
 */
function siftRuns(
  runs: Record<string, PlanProgress>,
  runId: (key: string) => string,
  planOf: (key: string) => CustomPlan | undefined,
  sieve: Sieve,
  isBack: (key: string) => boolean = () => false,
) {
  const marked = Object.entries(runs).map(([key, run]): [string, PlanProgress] => {
    const pass = (done: PlanProgress['done'], nameOf: (day: string) => string) =>
      sieve.map(done, (day) => `${runId(key)}/${nameOf(day)}`);
    return [key, { ...run, done: dayNames(planOf(key)).reduce(pass, run.done) }];
  });
  // Whoever removes a text has seen its writers, and whoever stops a plan its days.
  const begun = Object.fromEntries(
    marked.map(([key, { startedAt, done }]) => {
      const standing: Standing = isBack(key) ? 'needed' : 'begun';
      return [key, { startedAt, writers: done, standing }];
    }),
  );
  const going = sieve.map(begun, runId, 'startedAt', ({ standing }) => standing);
  /** What was read since the plan was begun anew on another device belongs to its new run. */
  function readSince(key: string, { done }: PlanProgress): PlanProgress | undefined {
    const names = dayNames(planOf(key)).map((nameOf) => (day: string) => `${runId(key)}/${nameOf(day)}`);
    const times = Object.keys(done).flatMap((day) => {
      const readAt = names.flatMap((nameOf) => sieve.givenSince(nameOf(day), runId(key)) ?? []);
      return readAt.length > 0 ? [[day, Math.max(...readAt)] as const] : [];
    });
    if (times.length === 0) return undefined;
    const startedAt = Math.min(...times.map(([, at]) => at));
    return { startedAt, done: Object.fromEntries(times.map(([day]) => [day, true])) };
  }
  return Object.fromEntries(
    marked.flatMap(([key, run]) => {
      const left = Object.hasOwn(going, key) ? run : readSince(key, run);
      return left ? [[key, left]] : [];
    }),
  );
}

function siftGroups(state: ReadingPlanState, groups: GroupPlan[], sieve: Sieve): GroupPlan[] {
  return sieve
    .list(groups, ({ id }) => recordIds.group(id), 'updatedAt')
    .map((group) => ({
      ...group,
      members: sieve.list(group.members, ({ id }) => recordIds.member(group.id, id), 'joinedAt'),
      progress: siftRuns(
        group.progress,
        (id) => recordIds.memberRun(group.id, id),
        () => customPlanById(state, group.planId),
        sieve,
      ),
    }));
}

function siftPlans(state: ReadingPlanState, sieve: Sieve): ReadingPlanState {
  const { custom_plans: custom, group_plans: groups } = state;
  const planOf = (id: string) => customPlanById(state, id);
  // A plan that was deleted, and that another device has changed unseen, is back with what was read by it.
  const isBack = (id: string) =>
    sieve.isBackWith(recordIds.run(id), recordIds.custom(id), planOf(id)?.updatedAt);
  const runs = siftRuns(progressIn(state), recordIds.run, planOf, sieve, isBack);
  // A plan that somebody still reads by stays with what they have read.
  const standing = ({ id }: CustomPlan) => (Object.hasOwn(runs, id) ? 'needed' : undefined);
  const plans = custom && sieve.list(custom, ({ id }) => recordIds.custom(id), 'updatedAt', standing);
  const sifted = {
    ...runs,
    ...(custom && { custom_plans: custom }),
    ...(groups && { group_plans: siftGroups(state, groups, sieve) }),
  };
  return plans ? withPlans(sifted, plans) : sifted;
}

/** What `createStore` needs to know of the plans. */
export const readingPlansStore = {
  key: 'zan_reading_plans_v1',
  tool: 'reading_plans',
  empty: {} as ReadingPlanState,
  parse: asPlans,
  merge: mergePlans,
  renew: renewPlans,
  written: 'days',
  joinRest: joinTextsOf({ texts: ['desc'], titles: ['name'] }),
  // The days of the two may have other numbers, and the merge has counted them anew.
  settled: ({ chosen }) => ('progress' in chosen ? { progress: chosen.progress } : undefined),
  records: siftPlans,
  // A year's plan that a dozen people follow takes 50,000 characters.
  lasting: lastingInEach<ReadingPlanState>({
    group_plans: lastingList<GroupPlan>(idOf, ({ updatedAt }) => updatedAt),
  }),
} satisfies StoreParts<ReadingPlanState>;
