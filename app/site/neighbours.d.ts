/**
 * What shared modules call of tools that a page may or may not have. A tool with a module of its own in the
 * shared folder declares itself there.
 */
interface Window {
  ZanPlans?: {
    openPicker?(): void;
    closePicker?(): void;
    list(): ReadingPlan[];
    /** By plan id; beside the plans it holds other things. */
    getProgress(): Record<string, PlanProgress>;
    /** What is to be read on a day of a plan, counted from 0. */
    planDay(planId: string, day: number): string[];
    /** Calls back at once, and after each change. */
    onChange(listener: () => void): void;
  };
  QvCollab?: {
    isActive?(): boolean;
    session?(): { title?: string | null; invite_code?: string | null } | null;
    isFacilitator?(): boolean;
    endSession?(): unknown;
    leaveSession?(): unknown;
    on?(event: string, listener: () => void): unknown;
  };
  QvCollabModals?: { showStart?(): void; showJoin?(): void };
  QvCollabPanel?: { open?(): void };
  ZANTour?: { openPicker?(): void };
}

interface ReadingPlan {
  id: string;
  name: string;
  /** How many it has. */
  days: number;
}

interface PlanProgress {
  startedAt: number;
  /** The days that were read, by their number. */
  done: Record<string, boolean>;
}
