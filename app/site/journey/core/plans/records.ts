import { DAY } from '../../../lib/basics/dates';

export const UNFILED = 'unfiled';
export const COLORS = ['burgundy', 'gold', 'sage', 'slate', 'plum', 'sky'] as const;
export const STATUSES = ['generating', 'partial', 'complete'] as const;
export const TYPES = ['read', 'explorer', 'note', 'builder'] as const;
export const AUDIENCES = ['general', 'new-believer', 'youth', 'teacher', 'leadership'] as const;
export const DEPTHS = ['survey', 'standard', 'deep'] as const;
export const STYLES = ['devotional', 'expository', 'topical', 'doctrinal', 'character'] as const;
export const DAYS_PER_WEEK = [3, 5, 7] as const;
export const MINUTES_PER_DAY = [15, 30, 45, 60] as const;
export const MAX_WEEKS = 12;
export const MAX_COLLECTION_NAME = 60;
export const MAX_TAG_LENGTH = 24;
export const MAX_TAGS = 8;
export const TOMBSTONE_MAX_AGE = 90 * DAY;

/** Whether an id is surely one of the planner's: the reading plans are addressed in the same way. */
export const isOwnPlanId = (id: string) => /^(pln_|\d+$)/.test(id);

export type SessionType = (typeof TYPES)[number];
export type CollectionColor = (typeof COLORS)[number];

/** The settings that a plan was built with. */
export interface PlanConfig {
  weeks: number;
  daysPerWeek: (typeof DAYS_PER_WEEK)[number];
  /** "2026-03-05" */
  startDate: string | null;
  minutesPerDay: (typeof MINUTES_PER_DAY)[number];
  audience: (typeof AUDIENCES)[number];
  depth: (typeof DEPTHS)[number];
  style: (typeof STYLES)[number];
  sessionTypes: SessionType[];
}

/** One task of a day. */
export interface PlanSession {
  id: string;
  type: SessionType;
  title: string;
  instruction: string;
  passage: string;
  query: string;
  prompt: string;
  done: boolean;
}

export interface PlanDay {
  day: number;
  theme: string;
  sessions: PlanSession[];
}

export interface PlanWeek {
  week: number;
  theme: string;
  days: PlanDay[];
}

export interface StudyPlan {
  id: string;
  version: 2;
  title: string;
  overview: string;
  goal: string;
  config: PlanConfig;
  weeks: PlanWeek[];
  /** "generating" only in the page that is building it. */
  status: (typeof STATUSES)[number];
  /** May name a collection that is gone. */
  collectionId: string | null;
  tags: string[];
  pinned: boolean;
  createdAt: number;
  updatedAt: number;
}

export interface PlanCollection {
  id: string;
  name: string;
  color: CollectionColor;
  createdAt: number;
  updatedAt: number;
}

/**
 * By the id of what was deleted, when that version of it had last changed: what another device did with it meanwhile wasn't
 * meant. An older Quorvel notes the time of the deletion.
 */
export type Tombstones = Record<string, number>;

export interface StudyPlansPayload {
  version: 2;
  plans: StudyPlan[];
  collections: PlanCollection[];
  deleted: { plans: Tombstones; collections: Tombstones };
}

/** The weeks that are asked for in one request, both ends included. */
export interface WeekBatch {
  fromWeek: number;
  toWeek: number;
}
