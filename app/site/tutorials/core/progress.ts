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
