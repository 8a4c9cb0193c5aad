import {
  type Goal,
  type GoalDraft,
  type GoalFields,
  type GoalProgress,
  goalsStore,
  inOrder,
  type Milestone,
  milestoneMark,
  newGoal,
  newMilestone,
  progressOf,
  stamped,
  tickMark,
  toggled,
  withFields,
} from '../journey/core/goals';
import { openStore, replacing } from '../journey/core/open-store';
import { asText } from '../lib/basics/values';

/** The user's goals. What it hands out are copies. */
export interface JourneyGoals {
  /** The open goals by their dates, those without one last; then the done ones, the latest first. */
  list(): Goal[];
  get(id: string): Goal | null;
  /** A goal that may be old, or still on its way from the account. Nothing once it surely isn't there. */
  seek(id: string): Promise<Goal | undefined>;
  /** Whether all changes are kept, once that is certain. */
  isKept(): Promise<boolean>;
  /** The goals of a scope; without one, the personal goals. */
  listByScope(scope?: string | null): Goal[];
  /** Null without a title. */
  create(draft?: GoalDraft): Goal | null;
  createShared(scope: string, draft?: GoalDraft): Goal | null;
  update(id: string, fields?: GoalFields): Goal | null;
  /** Marks it done, or opens it again. */
  complete(id: string): Goal | null;
  remove(id: string): boolean;
  addMilestone(goalId: string, label?: string): Milestone | null;
  /** Ticks it, or takes the tick away. */
  completeMilestone(goalId: string, milestoneId: string): void;
  removeMilestone(goalId: string, milestoneId: string): void;
  progress(id: string): GoalProgress;
  /** Calls back after every change; returns what unregisters it. */
  onChange(listener: () => void): () => void;
}

declare global {
  interface Window {
    JourneyGoals?: JourneyGoals;
  }
}

function createGoals(): JourneyGoals {
  const store = openStore(goalsStore);
  const all = () => store.read().goals;
  const find = (id: string) => all().find((goal) => goal.id === id);
  const get = (id: string) => structuredClone(find(id)) ?? null;
  const list = () => structuredClone(inOrder(all()));

  function create(draft?: GoalDraft): Goal | null {
    const goal = newGoal(draft ?? {});
    if (goal) store.save({ goals: [goal, ...all()] });
    return structuredClone(goal);
  }

  function change(id: string, changed: (goal: Goal) => Goal, removed?: string[]): Goal | null {
    const goal = find(id);
    if (goal) store.save({ goals: replacing(all(), stamped(changed(goal))) }, removed);
    return get(id);
  }

  function changeMilestones(
    id: string,
    changed: (milestones: Milestone[]) => Milestone[],
    removed?: string[],
  ) {
    return change(id, (goal) => ({ ...goal, milestones: changed(goal.milestones) }), removed);
  }

  return {
    list,
    get,
    seek: (id) => store.find(() => structuredClone(find(id))),
    isKept: store.isKept,
    listByScope: (scope) => list().filter((goal) => goal.scope === (scope || null)),
    create,
    createShared: (scope, draft) => create({ ...draft, scope }),
    update: (id, fields) => change(id, (goal) => withFields(goal, fields ?? {})),
    complete: (id) => change(id, toggled),
    remove(id) {
      if (!find(id)) return false;
      store.save(store.read(), [id]);
      return true;
    },
    addMilestone(goalId, label) {
      const milestone = newMilestone(asText(label).trim());
      return changeMilestones(goalId, (milestones) => [...milestones, milestone]) && { ...milestone };
    },
    completeMilestone(goalId, id) {
      const wasTicked = find(goalId)?.milestones.some((one) => one.id === id && one.doneAt);
      const marks = wasTicked ? [tickMark(goalId, id)] : [];
      changeMilestones(
        goalId,
        (milestones) => milestones.map((one) => (one.id === id ? toggled(one) : one)),
        marks,
      );
    },
    removeMilestone(goalId, id) {
      const marks = [milestoneMark(goalId, id)];
      changeMilestones(goalId, (milestones) => milestones.filter((one) => one.id !== id), marks);
    },
    progress(id) {
      const goal = find(id);
      if (!goal) return { pct: 0, activityCount: 0, daysLeft: null, daysTotal: null, overdue: false };
      const activityCount = window.JourneyData?.timeline({ since: goal.createdAt }).length ?? 0;
      return { ...progressOf(goal), activityCount };
    },
    onChange: store.onChange,
  };
}

window.JourneyGoals ??= createGoals();
