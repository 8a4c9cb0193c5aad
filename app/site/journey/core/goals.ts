import { DAY, daysBetween } from '../../lib/basics/dates';
import { asText, asTime, cut, percentOf, textAfter } from '../../lib/basics/values';
import { changeTime, compareTexts } from '../../lib/store/latest';
import { mergeLists } from '../../lib/store/merge';
import { lastingIn, lastingList } from '../../lib/store/parts';
import { idIn, recordId } from '../../lib/store/record-id';
import { parseList } from '../../lib/store/records';
import { isRecord } from '../../lib/store/storage';
import type { StoreParts } from '../../lib/store/synced-store';
import { joinTextsOf } from '../../lib/store/versions';

/** Something that the user wants to reach in their study. */
export interface Goal {
  id: string;
  title: string;
  /** "2026-03-05" */
  targetDate: string | null;
  linkedStudyId: string | null;
  note: string;
  /** Null for a personal goal; else what it belongs to, such as a group. */
  scope: string | null;
  milestones: Milestone[];
  doneAt: number | null;
  createdAt: number;
  updatedAt: number;
}

export interface Milestone {
  id: string;
  label: string;
  doneAt: number | null;
}

export interface GoalsState {
  goals: Goal[];
}

export interface GoalProgress {
  /** From 0 to 100. */
  pct: number;
  /** What the user has done in all tools since the goal was set. */
  activityCount: number;
  /** 0 on the target date, negative after it. Null for a goal that is done or has no date. */
  daysLeft: number | null;
  daysTotal: number | null;
  overdue: boolean;
}

export type GoalFields = Partial<Pick<Goal, 'title' | 'targetDate' | 'linkedStudyId' | 'note' | 'scope'>>;
export type GoalDraft = GoalFields & { milestones?: (string | { label?: string })[] };

export const MAX_GOAL_TITLE = 200;
export const MAX_GOAL_NOTE = 1000;
const MAX_SCOPE = 120;
const MAX_LABEL = 200;

const idOf = ({ id }: Goal) => id;

/** The name under which a milestone's removal is marked. */
export const milestoneMark = (goalId: string, milestoneId: string) => `${goalId}/${milestoneId}`;
/** The name under which it is marked that a milestone's tick was taken away. */
export const tickMark = (goalId: string, milestoneId: string) => `${goalId}/${milestoneId}/done`;

export const goalsStore: StoreParts<GoalsState> = {
  key: 'qv_journey_goals_v1',
  tool: 'journey_goals',
  empty: { goals: [] },
  parse: (found) => ({ goals: parseList(isRecord(found) && found.goals, asGoal) }),
  merge: mergeGoals,
  renew: renewGoals,
  joinRest: joinTextsOf({ texts: ['note'], titles: ['title'] }),
  lasting: lastingIn(
    'goals',
    lastingList(idOf, ({ updatedAt }) => updatedAt),
  ),
  records: ({ goals }, sieve) => ({
    goals: sieve.list(goals, idOf, 'updatedAt').map((goal) => ({
      ...goal,
      milestones: sieve
        .list(goal.milestones, ({ id }) => milestoneMark(goal.id, id))
        .map((one) =>
          one.doneAt && !sieve.keeps(tickMark(goal.id, one.id)) ? { ...one, doneAt: null } : one,
        ),
    })),
  }),
};

/** Merges two devices' goals: each in its later version, with the ticks of both. */
function mergeGoals(one: GoalsState, other: GoalsState): GoalsState {
  const both = [...one.goals, ...other.goals];
  const ticks = new Map<string, number>();
  for (const goal of both) {
    for (const { id, doneAt } of goal.milestones) {
      const name = tickMark(goal.id, id);
      if (doneAt) ticks.set(name, Math.max(doneAt, ticks.get(name) ?? 0));
    }
  }
  const ticked = both.map((goal) => ({
    ...goal,
    milestones: goal.milestones.map((own) => ({
      ...own,
      doneAt: ticks.get(tickMark(goal.id, own.id)) ?? null,
    })),
  }));
  return { goals: mergeLists(ticked, [], { id: idOf, time: 'updatedAt' }) };
}

/** Earlier goals for recovery, with the milestones that were added since. */
function renewGoals({ goals }: GoalsState, present: GoalsState): GoalsState {
  const today = new Map(present.goals.map((goal) => [goal.id, goal.milestones]));
  const withAdded = (goal: Goal): Goal => {
    const known = new Set(goal.milestones.map(({ id }) => id));
    const added = today.get(goal.id)?.filter(({ id }) => !known.has(id)) ?? [];
    return { ...goal, milestones: [...goal.milestones, ...added] };
  };
  return { goals: goals.map(withAdded) };
}

function asGoal(found: Record<string, unknown>): Goal {
  return {
    ...found,
    id: idIn(found),
    title: asText(found.title),
    targetDate: asText(found.targetDate) || null,
    linkedStudyId: asText(found.linkedStudyId) || null,
    note: asText(found.note),
    scope: asText(found.scope) || null,
    milestones: parseList(found.milestones, (one) => ({
      id: idIn(one),
      label: asText(one.label),
      doneAt: asTime(one.doneAt) || null,
    })),
    doneAt: asTime(found.doneAt) || null,
    createdAt: asTime(found.createdAt),
    updatedAt: asTime(found.updatedAt),
  };
}

/** The open goals by their dates, those without one last; then the done ones, the latest first. */
export function inOrder(goals: Goal[]): Goal[] {
  const open = goals.filter(({ doneAt }) => !doneAt);
  const dated = open.filter(({ targetDate }) => targetDate);
  return [
    ...dated.sort((a, b) => compareTexts(a.targetDate ?? '', b.targetDate ?? '')),
    ...open.filter(({ targetDate }) => !targetDate),
    ...goals.filter(({ doneAt }) => doneAt).sort((a, b) => (b.doneAt ?? 0) - (a.doneAt ?? 0)),
  ];
}

/** A new goal; nothing without a title. */
export function newGoal({ milestones, ...fields }: GoalDraft, now = Date.now()): Goal | null {
  const labels = Array.isArray(milestones) ? milestones.map((one) => (isRecord(one) ? one.label : one)) : [];
  const blank: Goal = {
    id: recordId('goal', 7),
    title: '',
    targetDate: null,
    linkedStudyId: null,
    note: '',
    scope: null,
    milestones: labels.map((label) => newMilestone(asText(label))),
    doneAt: null,
    createdAt: now,
    updatedAt: now,
  };
  const goal = withFields(blank, fields);
  return goal.title ? goal : null;
}

export function newMilestone(label: string): Milestone {
  return { id: recordId('ms', 7), label: cut(label, MAX_LABEL), doneAt: null };
}

/** The goal with these fields. What isn't named stays; an empty date, study or scope takes the present one away. */
export function withFields(goal: Goal, fields: GoalFields): Goal {
  const { targetDate, linkedStudyId, scope } = { ...goal, ...fields };
  return {
    ...goal,
    title: textAfter(fields.title, goal.title, MAX_GOAL_TITLE).trim(),
    targetDate: asText(targetDate) || null,
    linkedStudyId: asText(linkedStudyId) || null,
    note: textAfter(fields.note, goal.note, MAX_GOAL_NOTE),
    scope: cut(asText(scope), MAX_SCOPE) || null,
  };
}

/** A goal or milestone that was open is done now, and the other way round. */
export function toggled<Thing extends Goal | Milestone>(thing: Thing, now = Date.now()): Thing {
  return { ...thing, doneAt: thing.doneAt ? null : now };
}

export function stamped(goal: Goal): Goal {
  return { ...goal, updatedAt: changeTime(goal.updatedAt) };
}

/** How far a goal has come: by its milestones, or without any by the share of its time that has passed. */
export function progressOf(goal: Goal, now = Date.now()): Omit<GoalProgress, 'activityCount'> {
  const { milestones, doneAt, targetDate, createdAt } = goal;
  const ticked = milestones.filter((milestone) => milestone.doneAt).length;
  const share = milestones.length > 0 ? percentOf(ticked, milestones.length) : undefined;
  const target = doneAt ? 0 : asTime(`${targetDate}T23:59:59`);
  if (!target) return { pct: share ?? (doneAt ? 100 : 0), daysLeft: null, daysTotal: null, overdue: false };

  const daysFrom = (time: number) => Math.max(Math.ceil((target - time) / DAY), 0);
  const daysTotal = Math.max(daysFrom(createdAt), 1);
  const elapsed = Math.max(daysTotal - daysFrom(now), 0);
  const daysLeft = daysBetween(now, target);
  // Time alone never completes a goal.
  return {
    pct: share ?? Math.min(percentOf(elapsed, daysTotal), 99),
    daysLeft,
    daysTotal,
    overdue: daysLeft < 0,
  };
}
