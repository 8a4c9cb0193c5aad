/*
 * Computes the notebook's statistics from its notes and a point in time, without changing the
 * notes. statsOf sums the words itself and leaves the rest to three helpers: ranked tallies
 * folders, tags and references, lastMonths counts notes by month, and streaks finds runs of active
 * days. Months and streaks are both reckoned from the same `now`, which tests can fix.
 */
import { dateWriter, dayKey, dayNumber } from '../../lib/basics/dates';
import { phrase } from '../../lib/page/translate';
import { nameOfCard } from '../core/references/parse';
import { countNoteWords } from '../core/text/word-count';
import type { NotebookNote } from '../core/types';

/** Names with how often each is used, the most used first. */
export type Ranking = [name: string, count: number][];

export interface NotebookStats {
  totalNotes: number;
  totalWords: number;
  avgWords: number;
  topFolder: string;
  topTags: Ranking;
  topRefs: Ranking;
  /** How many notes were last touched in each month, oldest first. */
  months: { key: string; label: string; count: number }[];
  /**
   * The highest of the monthly counts, but at least 1, so that it can serve as a divisor.
   */
  maxMonth: number;
  currentStreak: number;
  longestStreak: number;
}

const [TOP_TAGS, TOP_REFS, MONTHS] = [7, 5, 6];

const monthName = dateWriter({ month: 'short' });
/**
 * Cuts the day off the key: '2026-03-31' becomes '2026-03'.
 */
const monthKey = (time: number) => dayKey(new Date(time)).slice(0, -3);

export function statsOf(notes: NotebookNote[], now = Date.now()): NotebookStats {
  const totalWords = notes.reduce((sum, { body }) => sum + countNoteWords(body), 0);
  const months = lastMonths(notes, new Date(now));
  // Without notes the average is 0/0, and `|| 0` turns that NaN into 0. References without a name
  // become empty arrays, which flatMap drops.
  return {
    totalNotes: notes.length,
    totalWords,
    avgWords: Math.round(totalWords / notes.length) || 0,
    topFolder: ranked(notes.map(({ folder }) => folder || phrase('(Uncategorised)')))[0]?.[0] ?? '—',
    topTags: ranked(notes.flatMap(({ tags = [] }) => tags)).slice(0, TOP_TAGS),
    topRefs: ranked(notes.flatMap(({ refs }) => refs.flatMap((card) => nameOfCard(card) || []))).slice(
      0,
      TOP_REFS,
    ),
    months,
    maxMonth: Math.max(1, ...months.map(({ count }) => count)),
    ...streaks(notes, now),
  };
}

/** Ranks names by their use. Of two that are used as often, the one first met comes first. */
function ranked(names: string[]): Ranking {
  // A Map keeps the order in which names were first met, and the sort is stable, so ties stay in
  // that order.
  const tally = new Map<string, number>();
  for (const name of names) tally.set(name, (tally.get(name) ?? 0) + 1);
  return [...tally].sort(([, a], [, b]) => b - a);
}

function lastMonths(notes: NotebookNote[], today: Date): NotebookStats['months'] {
  // A note counts once, in the month of its last change or else of its creation; one with neither
  // time is dropped.
  const touched = notes.flatMap(({ updatedAt, createdAt }) => updatedAt || createdAt || []).map(monthKey);
  return Array.from({ length: MONTHS }, (_, index) => {
    // Date carries months below zero into the year before: for January 2026 the first is 0 - 6 + 1
    // = -5, August 2025.
    const first = new Date(today.getFullYear(), today.getMonth() - MONTHS + 1 + index, 1).getTime();
    const key = monthKey(first);
    return { key, label: monthName(first), count: touched.filter((month) => month === key).length };
  });
}

function streaks(notes: NotebookNote[], now: number) {
  // Creation and last change each make a day active.
  const days = notes
    .flatMap(({ createdAt, updatedAt }) => [createdAt || [], updatedAt || []].flat())
    .map(dayNumber);
  // Ascending order matters, since a day builds on the finished run of the day before. Days 10,
  // 11, 11, 13 give runs of 1, 2, 2, 1; a repeated day just sets the same value again.
  const runEndingOn = new Map<number, number>();
  for (const day of days.sort((a, b) => a - b)) runEndingOn.set(day, (runEndingOn.get(day - 1) ?? 0) + 1);
  // The current streak is 0 until something is created or changed today, even after a run that
  // ended yesterday.
  return {
    currentStreak: runEndingOn.get(dayNumber(now)) ?? 0,
    longestStreak: Math.max(0, ...runEndingOn.values()),
  };
}
