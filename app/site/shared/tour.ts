import { whenParsed } from '../lib/page/page';
import type { ActiveTrack, TutorialProgress } from '../tutorials/core/progress';
import type { ZANTourTracks } from '../tutorials/core/tracks';
import { createTour, greet } from '../tutorials/engine';

/** Leads the user through a tool step by step, on its real page and with their own text. */
export interface ZANTour {
  readonly __engine: 2;
  /** Starts a tutorial, on its own page; "Start Here" without a name. Opens the picker for a name that it doesn't know. */
  start(track?: string, options?: StartOptions): void;
  /** Goes on with the tutorial that was under way, if this is its page and it was left less than ten minutes ago. */
  resume(): void;
  /** Takes the step from the screen. Skipped by the user, the tutorial doesn't come back by itself. */
  stop(userSkipped?: boolean): void;
  openPicker(): void;
  /** Whether a step is on the screen. */
  isActive(): boolean;
  /** Whether that tutorial was finished on this device; without a name, whether any was. */
  hasCompleted(track?: string): boolean;
  progress(): ProgressSummary;
  /** Forgets which tutorials were finished. */
  resetProgress(): void;
}

export interface StartOptions {
  /** Counted from 0. */
  step?: number;
  /** Where the user left it, if this one is under way. */
  resume?: boolean;
}

export interface ProgressSummary {
  completed: TutorialProgress['completed'];
  done: number;
  total: number;
  active: ActiveTrack | null;
}

declare global {
  interface Window {
    ZANTour?: ZANTour;
    /** Loaded with the first tutorial that is started, or with the picker. */
    ZANTourTracks?: ZANTourTracks;
  }
  interface WindowEventMap {
    'zantour:complete': CustomEvent<{ track: string }>;
    'zantour:reset': Event;
  }
}

if (window.ZANTour?.__engine !== 2) {
  const tour = createTour();
  window.ZANTour = tour;
  whenParsed(() => greet(tour));
}
