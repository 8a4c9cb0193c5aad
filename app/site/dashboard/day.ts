import type { Goal, GoalProgress } from '../journey/core/goals';
import type { Study } from '../journey/core/studies';
import type { DashboardRollup, TimelineEvent } from '../journey/data/types';
import { readerLink } from '../lib/links/resource';
import { t } from '../lib/page/translate';
import { isAllRead, missedDays, standingOf } from '../reading-plans/core/progress';
import { streakText } from './words';

/** The running plan, or else the one that was started last, as it stands today. */
export interface PlanContext {
  id: string;
  name: string;
  days: number;
  /** From 1, as people count; `dayIdx` from 0, as the store does. */
  day: number;
  dayIdx: number;
  doneCount: number;
  doneToday: boolean;
  pct: number;
  refs: string[];
  /** The days before today that aren't marked. */
  missed: number;
  allDone: boolean;
}

export type OpenGoal = Pick<Goal, 'id' | 'title' | 'targetDate'> &
  Pick<GoalProgress, 'pct' | 'daysLeft' | 'overdue'>;

/** What the greeting and the next steps are made of. */
export interface Day {
  plan: PlanContext | null;
  lastPassage: TimelineEvent | null;
  study: Study | null;
  streak: number;
  /** The last reading was yesterday. */
  isStreakAtStake: boolean;
  /** Read today, and how many the user aims at. */
  chapters: number;
  goal: number;
}

export function planContextOf(
  status: DashboardRollup['planStatus'] | undefined,
  readings: (planId: string, day: number) => string[],
  now = Date.now(),
): PlanContext | null {
  if (!status || !(status._days > 0)) return null;
  const { id, _name, _days: days } = status;
  const { day: dayIdx, doneCount, pct, todayDone } = standingOf(status, days, now);
  return {
    id,
    name: _name || id || 'Reading plan',
    days,
    day: dayIdx + 1,
    dayIdx,
    doneCount,
    doneToday: todayDone,
    pct,
    refs: readings(id, dayIdx),
    missed: missedDays(status, dayIdx).length,
    allDone: isAllRead(status, days),
  };
}

export const planDayText = ({ day, days }: PlanContext) =>
  t('dashboard.plan.day', 'Day {day} of {days}', { day, days });

export function statusLine({ plan, streak, isStreakAtStake, chapters, goal }: Day): string {
  const parts = [
    plan && `${planDayText(plan)} · ${plan.name}`,
    streak > 0 && streakText(streak),
    chapters >= goal
      ? t('dashboard.hero.goalComplete', 'Today’s goal complete')
      : isStreakAtStake && t('dashboard.hero.keepStreak', 'Read today to keep your streak'),
  ].filter(Boolean);
  return parts.join(' · ') || t('dashboard.hero.fresh', 'A fresh page. Start with a short reading today.');
}

/** The way back to what was read last. */
export function continueLink({ lastPassage }: Day): { title: string; href: string } | undefined {
  const passage = lastPassage?.ref || lastPassage?.title;
  if (!passage) return undefined;
  const title = t('dashboard.hero.continue', 'Continue {passage}', { passage });
  return { title, href: lastPassage?.url || readerLink(passage) };
}
