/*
 * Builds, changes and reads the group plans that a team or family follows together. Each change
 * returns a new state and leaves the given one as it was. `newGroup` only makes the group, which
 * enters the state once it is passed to `withGroup`. Joining, leaving and marking days go through
 * `withChanged`, which swaps the group in by id and sets its `updatedAt`. Where something is taken
 * away, `removed` carries the record ids beside the new state.
 */
import { asText, cut } from '../../lib/basics/values';
import { changeTime } from '../../lib/store/latest';
import { randomTail } from '../../lib/store/record-id';
import { recordIds } from './form';
import { customPlanById, planById } from './plans';
import { type Standing, standingOf, withDay } from './progress';
import type { GroupMember, GroupPlan, PlanProgress, PlansChange, ReadingPlanState } from './types';

/**
 * In lower case, because a draft's host type is lower-cased before it is looked up here.
 */
const GROUP_HOST_TYPES = ['team', 'family'];
const MAX_NAME = 120;
const MAX_DESC = 300;
const MAX_MEMBER_NAME = 80;

export interface GroupDraft {
  hostType?: string;
  hostId?: string | number;
  planId?: string;
  name?: string;
  desc?: string;
  /** The creator's name. */
  hostName?: string;
}

export interface MemberDraft {
  id?: string | number;
  name?: string;
}

/**
 * `joinedAt` stays for whoever shows the members, while the time of a name change is left out.
 */
export type MemberStatus = Pick<GroupMember, 'id' | 'name' | 'joinedAt'> & Standing;

export interface GroupProgressView extends Omit<GroupPlan, 'members' | 'progress'> {
  /** 0 where the plan is gone. */
  days: number;
  members: MemberStatus[];
}

/**
 * Trimming comes before the cut, so leading spaces don't use up the length. A name of nothing but
 * spaces ends up empty, which lets the callers' `||` go on to the next choice.
 */
const safeName = (value: unknown, length = MAX_NAME) => cut(asText(value).trim(), length);
const freshId = (prefix: string) => `${prefix}_${Date.now().toString(36)}_${randomTail(5)}`;

/**
 * The own-key check matters because member ids can come from a draft: an id such as "constructor"
 * would otherwise find what every object inherits.
 */
function progressOfMember({ progress }: GroupPlan, memberId: string): PlanProgress | undefined {
  return Object.hasOwn(progress, memberId) ? progress[memberId] : undefined;
}

export function groupById(state: ReadingPlanState, groupId: string): GroupPlan | undefined {
  return state.group_plans?.find(({ id }) => id === groupId);
}

export function groupsOfHost(state: ReadingPlanState, type: unknown, id: unknown): GroupPlan[] {
  // The type and the id go through the same conversion as in `newGroup`, so "Team" finds a group
  // that was stored under "team".
  return (state.group_plans ?? []).filter(
    ({ hostType, hostId }) => hostType === asText(type).toLowerCase() && hostId === asText(id),
  );
}

/** A new group; nothing where the plan or the kind of host is unknown. `user` is whoever is signed in. */
export function newGroup(
  state: ReadingPlanState,
  draft: GroupDraft,
  user: MemberDraft,
): GroupPlan | undefined {
  const plan = planById(state, asText(draft.planId));
  const hostType = asText(draft.hostType).toLowerCase();
  if (!plan || !GROUP_HOST_TYPES.includes(hostType)) return undefined;
  const now = Date.now();
  // This id keys both the member and the member's run in `progress`, so the two have to stay the
  // same.
  const id = asText(user.id) || freshId('mbr');
  const name = safeName(draft.hostName, MAX_MEMBER_NAME) || safeName(user.name, MAX_MEMBER_NAME) || 'You';
  return {
    id: freshId('grp'),
    hostType,
    hostId: asText(draft.hostId),
    planId: plan.id,
    name: safeName(draft.name) || safeName(`${plan.name || 'Reading plan'} group`),
    desc: safeName(draft.desc, MAX_DESC),
    members: [{ id, name, joinedAt: now }],
    progress: { [id]: { startedAt: now, done: {} } },
    createdAt: now,
    updatedAt: now,
  };
}

export function withGroup(state: ReadingPlanState, group: GroupPlan): PlansChange {
  return { state: { ...state, group_plans: [...(state.group_plans ?? []), group] } };
}

export function withoutGroup(state: ReadingPlanState, groupId: string): PlansChange {
  // An unknown id gives back the very same state and reports no removal.
  if (!groupById(state, groupId)) return { state };
  return {
    state: { ...state, group_plans: state.group_plans?.filter(({ id }) => id !== groupId) },
    removed: [recordIds.group(groupId)],
  };
}

/**
 * The new version is built from `group`, not from the entry in the list, so an outdated copy would
 * undo later changes. `updatedAt` is set last and can't be overridden by `parts`.
 */
function withChanged(state: ReadingPlanState, group: GroupPlan, parts: Partial<GroupPlan>): ReadingPlanState {
  const next = { ...group, ...parts, updatedAt: changeTime(group.updatedAt) };
  return { ...state, group_plans: state.group_plans?.map((other) => (other.id === group.id ? next : other)) };
}

/** Adds somebody to a group. Whoever is a member already only takes the new name. */
export function joined(
  state: ReadingPlanState,
  group: GroupPlan,
  draft: MemberDraft,
): PlansChange & { member: GroupMember } {
  const id = asText(draft.id) || freshId('mbr');
  const name = safeName(draft.name, MAX_MEMBER_NAME);
  const known = group.members.find((member) => member.id === id);
  if (known) {
    // Without a new name the member stays the same object, though the group still gets a new
    // `updatedAt`.
    const member = name ? { ...known, name, updatedAt: changeTime(known.updatedAt) } : known;
    const members = group.members.map((other) => (other === known ? member : other));
    return { state: withChanged(state, group, { members }), member };
  }
  const member = { id, name: name || 'Member', joinedAt: changeTime(group.members.at(-1)?.joinedAt) };
  // The stored runs are spread last: a run that already exists under this id is kept instead of
  // the empty one.
  const progress = { [id]: { startedAt: Date.now(), done: {} }, ...group.progress };
  return { state: withChanged(state, group, { members: [...group.members, member], progress }), member };
}

export function left(state: ReadingPlanState, groupId: string, memberId: string): PlansChange {
  const group = groupById(state, groupId);
  if (!group) return { state };
  // Takes the member's run out by copying the others, since the given group must stay unchanged.
  const { [memberId]: _, ...progress } = group.progress;
  return {
    state: withChanged(state, group, {
      members: group.members.filter(({ id }) => id !== memberId),
      progress,
    }),
    removed: [recordIds.member(groupId, memberId), recordIds.memberRun(groupId, memberId)],
  };
}

export function markedInGroup(
  state: ReadingPlanState,
  { groupId, memberId }: { groupId: string; memberId: string },
  day: number,
  isDone: boolean,
): PlansChange {
  const group = groupById(state, groupId);
  if (!group) return { state };
  // A member without a run gets one that starts now, even when the day is being unmarked: see
  // `withDay`.
  const progress = { ...group.progress, [memberId]: withDay(progressOfMember(group, memberId), day, isDone) };
  // Only unmarking takes a record away. The plan is passed along for naming the day, and is
  // undefined for a built-in one.
  return {
    state: withChanged(state, group, { progress }),
    removed: isDone
      ? []
      : recordIds.day(recordIds.memberRun(groupId, memberId), day, customPlanById(state, group.planId)),
  };
}

export function groupProgressOf(state: ReadingPlanState, group: GroupPlan): GroupProgressView {
  const { progress: _, members, ...head } = group;
  // With a length of 0 the standing has day 0 and 0 percent, but `doneCount` still counts the
  // marks. In a plan of 30 days that began 40 days ago, a member stays on day 29.
  const days = planById(state, group.planId)?.days ?? 0;
  return {
    ...head,
    days,
    members: members.map(({ id, name, joinedAt }) => ({
      id,
      name,
      joinedAt,
      ...standingOf(progressOfMember(group, id), days),
    })),
  };
}
