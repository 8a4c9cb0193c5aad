/*
 * Binds the rules for reading plans to a keeper: a change is worked out by a core function from
 * the present state and then saved. No state is held here, so plans and groups that share a keeper
 * see each other's changes. Stopping or deleting a plan and removing a group return a function
 * that gives the removed records back. Those records have to be gathered before the save, since
 * afterwards the state no longer has them.
 */
import {
  edited,
  marked,
  newCustomPlan,
  started,
  stopped,
  withCustomPlan,
  withoutCustomPlan,
} from '../core/changes';
import { readingPlansStore } from '../core/form';
import {
  groupById,
  groupProgressOf,
  groupsOfHost,
  joined,
  left,
  type MemberDraft,
  markedInGroup,
  newGroup,
  withGroup,
  withoutGroup,
} from '../core/groups';
import { customPlanById, definitionOf, listPlans, planById } from '../core/plans';
import { progressOf } from '../core/progress';
import { planDay, refsOf } from '../core/readings';
import type { PlansChange, ReadingPlanState } from '../core/types';
import type { GroupOperations, PlanOperations } from './types';

export interface Keeper {
  read(): ReadingPlanState;
  save(change: PlansChange): void;
}

/** What gives records back as they are now. They are joined, since they may be there again by then. */
const givingBack =
  ({ read, save }: Keeper, records: ReadingPlanState) =>
  () =>
    save({ state: readingPlansStore.merge(read(), records) });

/** Makes a change, and returns what gives back the records that it removes. */
function withUndo(keeper: Keeper, change: PlansChange, removed: ReadingPlanState): () => void {
  // The caller has already worked out `removed`, as arguments are evaluated before the call, so
  // this save can't empty it.
  keeper.save(change);
  return givingBack(keeper, removed);
}

export function planOperations(keeper: Keeper): PlanOperations {
  const { read, save } = keeper;
  // Undefined for a plan that isn't started, which spreads to nothing where it is used.
  const runOf = (planId: string) => {
    const progress = progressOf(read(), planId);
    return progress && { [planId]: progress };
  };
  // An own plan goes together with its progress, so Undo brings back both. For an id that is no
  // own plan there is nothing to give back.
  const wholePlan = (planId: string): ReadingPlanState => {
    const plan = customPlanById(read(), planId);
    return plan ? { ...runOf(planId), custom_plans: [plan] } : {};
  };
  return {
    list: () => listPlans(read()),
    getProgress: read,
    start(planId) {
      if (planById(read(), planId)) save(started(read(), planId));
    },
    markDay: (planId, day, isDone) => save(marked(read(), planId, day, isDone)),
    stop: (planId) => withUndo(keeper, stopped(read(), planId), { ...runOf(planId) }),
    planDay: (planId, day) => planDay(read(), planId, day),
    refsOf,
    createCustom(draft) {
      const plan = newCustomPlan(read(), draft);
      save(withCustomPlan(read(), plan));
      return definitionOf(plan);
    },
    updateCustom: (planId, draft) => save(edited(read(), planId, draft)),
    // Removes nothing itself: the records are taken at this call and merged in only if the
    // returned function is run, as the editor does when the plan was deleted while its form was
    // open.
    holdCustom: (planId) => givingBack(keeper, wholePlan(planId)),
    deleteCustom: (planId) => withUndo(keeper, withoutCustomPlan(read(), planId), wholePlan(planId)),
  };
}

/** What can be done with groups. `currentUser` says who creates one. */
export function groupOperations(keeper: Keeper, currentUser: () => MemberDraft): GroupOperations {
  const { read, save } = keeper;
  const getGroup = (groupId: string) => groupById(read(), groupId) ?? null;
  const planIdOf = (groupId: string) => getGroup(groupId)?.planId ?? '';
  return {
    // A copy, so that sorting or cutting the list doesn't touch the state. The groups in it are
    // still the same objects.
    listGroups: () => [...(read().group_plans ?? [])],
    getGroup,
    groupsForHost: (hostType, hostId) => groupsOfHost(read(), hostType, hostId),
    createGroup(draft) {
      const group = newGroup(read(), draft ?? {}, currentUser());
      if (group) save(withGroup(read(), group));
      return group ?? null;
    },
    removeGroup(groupId) {
      const group = getGroup(groupId);
      return withUndo(keeper, withoutGroup(read(), groupId), group ? { group_plans: [group] } : {});
    },
    joinGroup(groupId, member) {
      const group = getGroup(groupId);
      if (!group) return null;
      const change = joined(read(), group, member ?? {});
      // The change carries the member beside the state, so the caller learns who joined without
      // another lookup.
      save(change);
      return change.member;
    },
    leaveGroup: (groupId, memberId) => save(left(read(), groupId, memberId)),
    groupPlanDay: (groupId, day) => planDay(read(), planIdOf(groupId), day),
    groupDaysTotal: (groupId) => planById(read(), planIdOf(groupId))?.days ?? 0,
    markGroupDay: (groupId, memberId, day, isDone) =>
      save(markedInGroup(read(), { groupId, memberId }, day, isDone)),
    groupProgress(groupId) {
      const group = getGroup(groupId);
      return group && groupProgressOf(read(), group);
    },
  };
}
