import { progressOf } from '../journey/core/goals';
import type { DashboardRollup } from '../journey/data/types';
import { dayKey } from '../lib/basics/dates';
import { attemptWith } from '../lib/basics/errors';
import { percentOf } from '../lib/basics/values';
import { books, chapterCount } from '../lib/bible/books';
import { readText, writeText } from '../lib/store/storage';
import { createStore } from '../lib/store/synced-store';
import { dateBefore, sumOf } from '../progress/core/calendar';
import { bookmarksStore } from '../read/core/kept-places';
import { type Day, type OpenGoal, type PlanContext, planContextOf } from './day';

export const KJV_TOTAL_CHAPTERS = sumOf(books.map(chapterCount));
export const GOAL_CHOICES = [1, 2, 3, 5];
const GOAL_KEY = 'dbx_daily_goal_v1';

/** Asks a source of the dashboard. Each is optional, and one that fails has nothing to say. */
export const attempt = attemptWith('A source of the dashboard failed:');

const positions = createStore(bookmarksStore);

let cached: DashboardRollup | undefined;

/**
 * What the journey tells of all tools. It is made of all their stores, so the cards share one until something has
 * changed.
 */
export function getDashboard(): DashboardRollup | undefined {
  cached ??= attempt(() => window.JourneyData?.dashboard());
  return cached;
}

export function invalidateDashboard(): void {
  cached = undefined;
}

export function getPlanContext(): PlanContext | null {
  const readings = (id: string, day: number) => attempt(() => window.ZanPlans?.planDay(id, day)) ?? [];
  return planContextOf(getDashboard()?.planStatus, readings);
}

function readStreakInfo() {
  const info = attempt(() => window.QvReadingProgress?.getStreakInfo());
  if (info) return info;
  const current = getDashboard()?.streakDays ?? 0;
  return { current, longest: current, lastDay: null };
}

/** Chapters read on each day, oldest first and ending today. */
export function getWeeklyCounts(weeks: number): number[] {
  const counts = attempt(() => window.QvReadingProgress?.getWeeklyActivity(weeks));
  return counts?.length ? counts : new Array(weeks * 7).fill(0);
}

/** A daily goal that storage had no room for. */
let unsavedGoal: number | undefined;

function getDailyGoal(): number {
  const goal = unsavedGoal ?? Number(readText(GOAL_KEY));
  return GOAL_CHOICES.includes(goal) ? goal : 1;
}

export function keepDailyGoal(goal: number): void {
  unsavedGoal = writeText(GOAL_KEY, String(goal)) ? undefined : goal;
}

export function readDay(): Day {
  const rollup = getDashboard();
  const { current, lastDay } = readStreakInfo();
  return {
    plan: getPlanContext(),
    lastPassage: rollup?.lastPassage ?? null,
    study: rollup?.activeStudy ?? null,
    streak: current,
    isStreakAtStake: current > 0 && lastDay === dayKey(dateBefore(Date.now(), 1)),
    chapters: getWeeklyCounts(1).at(-1) ?? 0,
    goal: getDailyGoal(),
  };
}

/**
 * The goals that aren't done, in the order of their dates. Their own `progress` would also go through the whole
 * timeline for each.
 */
export function openGoals(): OpenGoal[] {
  const goals = attempt(() => window.JourneyGoals?.list()) ?? [];
  return goals.filter(({ doneAt }) => !doneAt).map((goal) => ({ ...goal, ...progressOf(goal) }));
}

export const libraryItems = (type: 'highlight' | 'bookmark') =>
  attempt(() => window.ZanLibrary?.list(type)) ?? [];

export function readStats() {
  const rollup = getDashboard();
  const { current: streak, longest } = readStreakInfo();
  const coverage = attempt(() => window.QvReadingProgress?.getCoverage()) ?? {};
  const readCount = sumOf(Object.values(coverage).map((chapters) => Object.keys(chapters).length));
  return {
    streak,
    longest,
    chapters: attempt(() => window.QvReadingProgress?.getTotalChapters()) ?? 0,
    readCount,
    coveragePct: percentOf(readCount, KJV_TOTAL_CHAPTERS),
    notes: rollup?.allNotes ?? 0,
    highlights: libraryItems('highlight').length,
    bookmarks: libraryItems('bookmark').length + positions.read().length,
  };
}
