import { tellAll } from '../lib/basics/listeners';
import { onNewHour } from '../lib/basics/timing';
import { whenParsed } from '../lib/page/page';
import { createStore } from '../lib/store/synced-store';
import {
  activityOf,
  chaptersByBook,
  coverageOf,
  lastDayOf,
  readingStore,
  type Streak,
  streakOf,
  totalChapters,
  withChapter,
} from '../progress/reading-progress/sessions';
import { showProgress } from '../progress/reading-progress/widget';

/** Which chapters the user has read, and when; and all that follows from it. */
export interface QvReadingProgress {
  /** Notes that the chapter has been read today. */
  trackChapter(bid: string, chapter: number): void;
  /** Fulfils when the chapters of earlier years are counted, too; with false where they are out of reach. */
  whole(): Promise<boolean>;
  getStreak(): Streak;
  /** Also the date of the last reading: "2026-03-01". */
  getStreakInfo(): Streak & { lastDay: string | null };
  /** How many different chapters have been read. */
  getTotalChapters(): number;
  getCoverage(): Record<string, Record<number, true>>;
  /** How many different chapters were read on each day, oldest first and ending today. */
  getWeeklyActivity(weeks?: number): number[];
  /** The books of which the most chapters have been read. */
  getTopBooks(n?: number): { bid: string; count: number }[];
  /** Calls back after every change; returns what unregisters it. */
  onChange(listener: () => void): () => void;
  /** Fills the page's progress box. */
  _refreshWidget(): void;
}

declare global {
  interface Window {
    QvReadingProgress?: QvReadingProgress;
  }
}

const listeners = new Set<() => void>();
const store = createStore({ ...readingStore, onNews: showChange });

const refreshWidget = () => showProgress(store.read);

function showChange(): void {
  refreshWidget();
  tellAll(listeners);
}

const getStreak = () => streakOf(store.read(), Date.now());

window.QvReadingProgress = {
  trackChapter(bid, chapter) {
    const sessions = store.read();
    const next = withChapter(sessions, bid, chapter, Date.now());
    if (next === sessions) return;
    store.write(next);
    showChange();
  },
  whole: store.whole,
  getStreak,
  getStreakInfo: () => ({ ...getStreak(), lastDay: lastDayOf(store.read(), Date.now()) }),
  getTotalChapters: () => totalChapters(store.read()),
  getCoverage: () => coverageOf(store.read()),
  getWeeklyActivity: (weeks) => activityOf(store.read(), weeks || 12, Date.now()),
  getTopBooks: (n) =>
    chaptersByBook(store.read())
      .sort((a, b) => b.count - a.count)
      .slice(0, n || 5),
  onChange(listener) {
    if (typeof listener !== 'function') return () => {};
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
  _refreshWidget: refreshWidget,
};
whenParsed(refreshWidget);
// A streak ends by itself, also in a window that stays open.
onNewHour(refreshWidget);
