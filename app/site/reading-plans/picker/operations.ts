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
import { definitionOf, listPlans, planById } from '../core/plans';
import { progressOf } from '../core/progress';
import { planDay, refsOf } from '../core/readings';
import type { PlansChange, ReadingPlanState } from '../core/types';
import type { GroupOperations, PlanOperations } from './types';

export interface Keeper {
  read(): ReadingPlanState;
  save(change: PlansChange): void;
}

export function planOperations({ read, save }: Keeper): PlanOperations {
  return {
    list: () => listPlans(read()),
    getProgress: read,
    start(planId) {
      if (planById(read(), planId)) save(started(read(), planId));
    },
    markDay: (planId, day, isDone) => save(marked(read(), planId, day, isDone)),
    stop(planId) {
      const progress = progressOf(read(), planId);
      save(stopped(read(), planId));
      return () => {
        // Joined, since the plan may have been started again meanwhile.
        if (progress) save({ state: readingPlansStore.merge(read(), { [planId]: progress }) });
      };
    },
    planDay: (planId, day) => planDay(read(), planId, day),
    refsOf,
    createCustom(draft) {
      const plan = newCustomPlan(read(), draft);
      save(withCustomPlan(read(), plan));
      return definitionOf(plan);
    },
    updateCustom: (planId, draft) => save(edited(read(), planId, draft)),
    deleteCustom: (planId) => save(withoutCustomPlan(read(), planId)),
  };
}

/** What can be done with groups. `currentUser` says who creates one. */
export function groupOperations({ read, save }: Keeper, currentUser: () => MemberDraft): GroupOperations {
  const getGroup = (groupId: string) => groupById(read(), groupId) ?? null;
  const planIdOf = (groupId: string) => getGroup(groupId)?.planId ?? '';
  return {
    listGroups: () => [...(read().group_plans ?? [])],
    getGroup,
    groupsForHost: (hostType, hostId) => groupsOfHost(read(), hostType, hostId),
    createGroup(draft) {
      const group = newGroup(read(), draft ?? {}, currentUser());
      if (group) save(withGroup(read(), group));
      return group ?? null;
    },
    removeGroup: (groupId) => save(withoutGroup(read(), groupId)),
    joinGroup(groupId, member) {
      const group = getGroup(groupId);
      if (!group) return null;
      const change = joined(read(), group, member ?? {});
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
