import { plainLines } from '../../../lib/ask/prose';
import { asText } from '../../../lib/basics/values';
import { recordId } from '../../../lib/store/record-id';
import { listIn, recordIn } from '../../../lib/store/storage';
import type { PlanSession, PlanWeek, StudyPlan } from '../../core/plans/records';
import { numbersFrom, toInt } from '../../core/plans/values';
import { normalizeSessionType, SESSION_TYPES } from '../view-model';
import type { PlanContext, PlanOutline } from './protocol';

/** A text of the service's, without the signs of bold text: a plan has its own letters. */
const words = (found: unknown) => plainLines(asText(found));

/** The outline in a reply, with exactly `weekCount` weeks, however many the service has sent. */
export function normalizeOutline(raw: unknown, weekCount: number, goal: string): PlanOutline {
  const { title, overview, weeks } = recordIn(raw);
  return {
    title: words(title) || goal || 'Study plan',
    overview: words(overview),
    weeks: numbersFrom(1, weekCount).map((position) => {
      const { week, theme } = recordIn(listIn(weeks)[position - 1]);
      return { week: toInt(week, position), theme: words(theme) || `Week ${position}` };
    }),
  };
}

/** Another device may build a week of the same plan, and the service count from one again: so each session has an id of its own. */
function normalizeSession(value: unknown): PlanSession {
  const raw = recordIn(value);
  const type = normalizeSessionType(raw.type || raw.action);
  return {
    id: recordId('s'),
    type,
    title: words(raw.title) || SESSION_TYPES[type].label,
    instruction: words(raw.instruction),
    passage: asText(raw.passage),
    query: asText(raw.query),
    prompt: words(raw.prompt),
    done: Boolean(raw.done),
  };
}

export function normalizeWeek(value: unknown, week: number): PlanWeek {
  const raw = recordIn(value);
  const days = listIn(raw.days)
    .map(recordIn)
    .map((one, position) => {
      const sessions = listIn(one.sessions).map(normalizeSession);
      return { day: toInt(one.day, position + 1), theme: words(one.theme), sessions };
    });
  return { week, theme: words(raw.theme) || `Week ${week}`, days };
}

/** What the service was told when it built a stored plan, as far as the plan still shows it. */
export function contextOf({ title, overview, goal, config, weeks }: StudyPlan): PlanContext {
  const themes = numbersFrom(1, config.weeks).map((week) => ({
    week,
    theme: weeks.find((one) => one.week === week)?.theme || `Week ${week}`,
  }));
  return {
    goal: goal || title,
    config,
    outline: { title, overview: overview || `A study of ${title}.`, weeks: themes },
  };
}
