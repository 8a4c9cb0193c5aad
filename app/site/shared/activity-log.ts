import { createLog } from '../journey/activity-log/activity-log';
import type { ActivityEvent, ActivityState } from '../journey/core/activity';

/** The study actions that leave no record of their own: passages opened, words looked up. */
export interface ActivityLog {
  /** Adds an event, unless it only repeats the newest one. */
  log(kind: string, payload?: Record<string, unknown> | null): ActivityEvent | null;
  list(options?: { since?: number; kinds?: string[]; limit?: number }): ActivityEvent[];
  byKind(kind: string, limit?: number): ActivityEvent[];
  clear(): void;
  onChange(listener: () => void): () => void;
  state(): ActivityState;
}

declare global {
  interface Window {
    ActivityLog?: ActivityLog;
  }
}

window.ActivityLog ??= createLog();
