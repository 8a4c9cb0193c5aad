import type { CustomPlanDraft } from '../core/changes';
import type { GroupDraft, GroupProgressView, MemberDraft } from '../core/groups';
import type { ChapterRef } from '../core/readings';
import type { GroupMember, GroupPlan, ReadingPlanDef, ReadingPlanState } from '../core/types';

/** Days are counted from 0. Nothing that is handed out may be changed in place. */
export interface PlanOperations {
  /** The built-in plans, then the user's own. */
  list(): ReadingPlanDef[];
  /** The progress of all plans, in which `progressOf` finds one. */
  getProgress(): ReadingPlanState;
  /** A plan that is started stays as it is. */
  start(planId: string): void;
  /** Starts a plan that isn't started. */
  markDay(planId: string, day: number, isDone: boolean): void;
  /** Forgets a plan's start and its days, without asking. Returns what takes that back. */
  stop(planId: string): () => void;
  planDay(planId: string, day: number): string[];
  refsOf(chapters?: ChapterRef[]): string[];
  createCustom(draft?: CustomPlanDraft): ReadingPlanDef;
  updateCustom(planId: string, draft?: CustomPlanDraft): void;
  /** What gives a plan back as it is now, with its progress, should another device delete it. */
  holdCustom(planId: string): () => void;
  /** Deletes a plan and its progress, without asking. Returns what takes that back. */
  deleteCustom(planId: string): () => void;
}

export interface GroupOperations {
  listGroups(): GroupPlan[];
  getGroup(groupId: string): GroupPlan | null;
  groupsForHost(hostType: string, hostId?: string | number): GroupPlan[];
  /** Null unless the plan is listed and the host is a team or a family. */
  createGroup(draft?: GroupDraft): GroupPlan | null;
  /** Returns what takes that back. */
  removeGroup(groupId: string): () => void;
  joinGroup(groupId: string, member?: MemberDraft): GroupMember | null;
  leaveGroup(groupId: string, memberId: string): void;
  groupPlanDay(groupId: string, day: number): string[];
  groupDaysTotal(groupId: string): number;
  markGroupDay(groupId: string, memberId: string, day: number, isDone: boolean): void;
  groupProgress(groupId: string): GroupProgressView | null;
}

/** The reading plans: built in, written by the user, or followed in a group. */
export interface ZanPlans extends PlanOperations, GroupOperations {
  /** Calls back at once, and after every change; returns what unregisters it. */
  onChange(listener: (state: ReadingPlanState) => void): () => void;
  /** All plans, at this one where it is named. `onClose` hears when the user has done with them. */
  openPicker(planId?: string, onClose?: () => void): void;
  closePicker(): void;
  /** Opens the editor on one of the user's plans, or without an id on a new one. */
  openCustomEditor(planId?: string): void;
  /** The picker, by the names that all panels have. */
  open(): void;
  close(): void;
}

declare global {
  interface Window {
    ZanPlans?: ZanPlans;
  }
}
