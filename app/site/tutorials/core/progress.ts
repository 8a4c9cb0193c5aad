import { isRecord, recordIn } from '../../lib/store/storage';

/** What this device knows of the tutorials: which were finished, and which is under way. */
export interface TutorialProgress {
  version: 1;
  completed: Record<string, Completion>;
  active: ActiveTrack | null;
  lastTrack: string | null;
}

export interface Completion {
  /** When it was last finished. */
  at: number;
  /** How many steps it had then. */
  steps: number;
}

export interface ActiveTrack {
  track: string;
  /** Counted from 0. */
  step: number;
  at: number;
}

/** Makes the record of whatever was stored. */
export function asProgress(found: Record<string, unknown>): TutorialProgress {
  const { completed, active, lastTrack } = found;
  const entries = Object.entries(recordIn(completed)).filter(([, entry]) => isRecord(entry));
  const { track, step, at } = recordIn(active);
  return {
    version: 1,
    completed: Object.fromEntries(
      entries.map(([id, entry]) => {
        const { at, steps } = recordIn(entry);
        return [id, { at: numberOr0(at), steps: numberOr0(steps) }];
      }),
    ),
    active:
      typeof track === 'string'
        ? { track, step: Math.max(0, Math.trunc(numberOr0(step))), at: numberOr0(at) }
        : null,
    lastTrack: typeof lastTrack === 'string' ? lastTrack : null,
  };
}

function numberOr0(value: unknown): number {
  return typeof value === 'number' ? value : 0;
}
