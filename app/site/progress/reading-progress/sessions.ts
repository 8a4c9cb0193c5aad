import { DAY, dayNumber, isoDate } from '../../lib/basics/dates';
import { mergeLists } from '../../lib/store/merge';
import { lastingList } from '../../lib/store/parts';
import { isRecord } from '../../lib/store/storage';
import type { StoreParts } from '../../lib/store/synced-store';

/** A chapter that was read. */
export interface ReadingSession {
  bid: string;
  chapter: number;
  ts: number;
}

export interface Streak {
  /** Days in a row up to today; or up to yesterday, as long as nothing has been read today. */
  current: number;
  longest: number;
}

export function asSessions(found: unknown): ReadingSession[] {
  if (!Array.isArray(found)) return [];
  return found.filter((session) => isRecord(session) && session.bid && session.chapter && session.ts);
}

/** Adds a chapter, once a day. */
export function withChapter(
  sessions: ReadingSession[],
  bid: string,
  chapter: number,
  now: number,
): ReadingSession[] {
  const isKnown = sessions.some(
    (session) =>
      session.bid === bid && session.chapter === chapter && dayNumber(session.ts) === dayNumber(now),
  );
  return isKnown ? sessions : [...sessions, { bid, chapter, ts: now }];
}

const idOf = ({ bid, chapter, ts }: ReadingSession) => `${bid}|${chapter}|${ts}`;

/** All that was ever read, in the order of time: the coverage and the longest streak count it for good. */
export const readingStore = {
  key: 'zan_rp_sessions_v1',
  tool: 'zan_rp_sessions_v1',
  empty: [],
  parse: asSessions,
  merge: (one, other) => mergeLists(one, other, { id: idOf, order: (a, b) => a.ts - b.ts }),
  lasting: lastingList(idOf, ({ ts }) => ts),
} satisfies StoreParts<ReadingSession[]>;

/** The days of reading up to now: another device's clock may be ahead. */
function daysOf(sessions: ReadingSession[], now: number): Set<number> {
  return new Set(sessions.filter(({ ts }) => ts <= now).map(({ ts }) => dayNumber(ts)));
}

export function streakOf(sessions: ReadingSession[], now: number): Streak {
  const days = daysOf(sessions, now);
  const runUpTo = (day: number) => {
    let length = 0;
    while (days.has(day - length)) length += 1;
    return length;
  };
  const today = dayNumber(now);
  const lastDays = [...days].filter((day) => !days.has(day + 1));
  return {
    current: runUpTo(today) || runUpTo(today - 1),
    longest: Math.max(0, ...lastDays.map(runUpTo)),
  };
}

/** The date of the newest session: "2026-03-01". */
export function lastDayOf(sessions: ReadingSession[], now: number): string | null {
  const days = daysOf(sessions, now);
  return days.size > 0 ? isoDate(Math.max(...days) * DAY) : null;
}

/** The chapters read of each book. */
export function coverageOf(sessions: ReadingSession[]): Record<string, Record<number, true>> {
  const coverage: Record<string, Record<number, true>> = {};
  for (const { bid, chapter } of sessions) {
    coverage[bid] ??= {};
    coverage[bid][chapter] = true;
  }
  return coverage;
}

/** How many different chapters were read on each day, oldest first and ending today. */
export function activityOf(sessions: ReadingSession[], weeks: number, now: number): number[] {
  const days = Array.from({ length: weeks * 7 }, () => new Set<string>());
  const first = dayNumber(now) - days.length + 1;
  // Two devices that were apart have each noted the chapter.
  for (const { bid, chapter, ts } of sessions) days[dayNumber(ts) - first]?.add(`${bid}|${chapter}`);
  return days.map(({ size }) => size);
}

export function chaptersByBook(sessions: ReadingSession[]): { bid: string; count: number }[] {
  return Object.entries(coverageOf(sessions)).map(([bid, chapters]) => ({
    bid,
    count: Object.keys(chapters).length,
  }));
}

/** How many different chapters have been read. */
export function totalChapters(sessions: ReadingSession[]): number {
  return chaptersByBook(sessions).reduce((total, { count }) => total + count, 0);
}
