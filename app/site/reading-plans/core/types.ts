import type { Origin } from '../../lib/store/origin';

export interface PlanProgress {
  /** 0 where a stored record doesn't say. */
  startedAt: number;
  /** The finished days, by their index from 0. */
  done: Record<string, true>;
}

/** A plan that the user wrote. Its origin is that of its readings. */
export interface CustomPlan extends Origin {
  id: string;
  name: string;
  desc: string;
  /** Any text, or a reference. */
  days: { reading: string }[];
  /** Only once it was edited. */
  updatedAt?: number;
  /** When its name or description last changed. */
  namedAt?: number;
}

export interface GroupMember {
  id: string;
  name: string;
  joinedAt: number;
  /** Only once the name was changed. */
  updatedAt?: number;
}

/** A plan that the members of a team or a family follow together. */
export interface GroupPlan {
  id: string;
  hostType: string;
  hostId: string;
  planId: string;
  name: string;
  desc: string;
  /** In the order of joining. */
  members: GroupMember[];
  /** By member id. */
  progress: Record<string, PlanProgress>;
  createdAt: number;
  updatedAt: number;
}

/** The stored value. Beside its two lists it holds each started plan's progress: see `progressOf`. */
export interface ReadingPlanState {
  /** Oldest first. */
  custom_plans?: CustomPlan[];
  group_plans?: GroupPlan[];
  [planId: string]: PlanProgress | CustomPlan[] | GroupPlan[] | undefined;
}

export interface ReadingPlanDef {
  id: string;
  name: string;
  desc: string;
  /** How many it has. */
  days: number;
  kind: 'seq_full' | 'seq_nt' | 'seq_gospels' | 'psalms_proverbs' | 'chron_curated' | 'custom';
  custom?: true;
}

/** A change as the store takes it. */
export interface PlansChange {
  state: ReadingPlanState;
  /** The ids of the records that the user removed by it. */
  removed?: string[];
}
