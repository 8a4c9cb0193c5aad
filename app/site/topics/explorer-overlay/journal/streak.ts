import { dayKey } from '../../../lib/basics/dates';
import { readJson, recordIn, writeJson } from '../../../lib/store/storage';

export interface StudyStreak {
  /** The local dates on which the overlay was opened: "2025-03-07". */
  days: string[];
  /** Days in a row, up to the one that was counted last. */
  streak: number;
  best: number;
}

const KEY = 'zan_eov_streak_v1';

export function readStreak(): StudyStreak {
  const found = readJson(KEY);
  const { days, streak, best } = recordIn(found);
  return {
    days: Array.isArray(days) ? days.filter((day) => typeof day === 'string') : [],
    streak: Number(streak) || 0,
    best: Number(best) || 0,
  };
}

export function logSession(): void {
  const before = readStreak();
  const after = withDay(before, new Date());
  if (after !== before) writeJson(KEY, after);
}

/** The record with today; the very same one where the day has been counted. */
export function withDay(record: StudyStreak, today: Date): StudyStreak {
  const days = new Set(record.days);
  if (days.has(dayKey(today))) return record;
  days.add(dayKey(today));
  let streak = 0;
  while (days.has(dayKey(new Date(today.getFullYear(), today.getMonth(), today.getDate() - streak))))
    streak++;
  return { days: [...days], streak, best: Math.max(record.best, streak) };
}
