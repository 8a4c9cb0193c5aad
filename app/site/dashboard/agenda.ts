/*
 * Works out what the dashboard suggests doing next. Small functions each look at one side of the
 * day and give a step, or `undefined` where there is nothing to do. `buildAgenda` calls them in
 * order of urgency, drops the gaps and keeps the first few, so the order of that list decides what
 * is cut. General suggestions appear only when no step is left. Nothing is stored or changed here.
 */
import { t } from '../lib/page/translate';
import { addressOf } from '../my-library/core/title-and-address';
import { readingLink } from '../reading-plans/core/readings';
import { continueLink, type Day, type OpenGoal, planDayText } from './day';
import { agoText, daysText, studyTexts } from './words';

export interface AgendaItem {
  icon: string;
  title: string;
  meta: string;
  href: string;
  label: string;
}

const MOST_STEPS = 3;
const DUE_SOON_DAYS = 7;

/**
 * A function, so that the wording is looked up when a step is built and not once on loading.
 */
const readLabel = () => t('dashboard.agenda.read', 'Read');
const openLabel = () => t('dashboard.agenda.open', 'Open');

function planStep({ plan }: Day): AgendaItem | undefined {
  // Covers three cases: no plan, a plan with no reading today, and one that is read to the end.
  if (!plan?.refs[0] || plan.allDone) return undefined;
  // The text names all of today's passages, but the link opens the first. Where that one has no
  // reading link, it leads to the journey page.
  const [href, refs] = [readingLink(plan.refs[0]) ?? '/journey/', plan.refs.join(', ')];
  if (plan.doneToday) {
    return {
      icon: '✓',
      title: t('dashboard.agenda.planDone', 'Today’s plan complete · {refs}', { refs }),
      meta: t('dashboard.agenda.planDoneSub', 'Nice work — tomorrow is waiting.'),
      href,
      label: t('dashboard.agenda.review', 'Review'),
    };
  }
  return {
    icon: '▮',
    title: t('dashboard.agenda.plan', 'Today’s reading · {refs}', { refs }),
    meta: t('dashboard.agenda.planSub', '{day} in {plan}', { day: planDayText(plan), plan: plan.name }),
    href,
    label: readLabel(),
  };
}

function passageStep(day: Day): AgendaItem | undefined {
  const link = continueLink(day);
  if (!link) return undefined;
  const when = agoText(day.lastPassage?.ts);
  const meta = when
    ? t('dashboard.agenda.lastOpened', 'Last opened {when}', { when })
    : day.lastPassage?.subtitle || t('dashboard.agenda.pickUp', 'Pick up where you left off');
  // `link` brings the title and the address; what stands after it would win over fields of the
  // same name.
  return { icon: '⌂', ...link, meta, label: openLabel() };
}

function dailyGoalStep({ plan, chapters, goal }: Day): AgendaItem | undefined {
  // An unfinished plan takes the place of the daily goal, even on a day for which it has no
  // reading. Once it is all read the goal counts again: 1 chapter of 3 gives "Read 2 more chapters
  // today".
  const isReadByPlan = plan && !plan.allDone;
  if (isReadByPlan || chapters >= goal) return undefined;
  const n = goal - chapters;
  return {
    icon: '◎',
    title:
      n === 1
        ? t('dashboard.agenda.oneMore', 'Read 1 more chapter today')
        : t('dashboard.agenda.more', 'Read {n} more chapters today', { n }),
    meta: t('dashboard.agenda.moreSub', 'Daily goal · {chapters} of {goal}', { chapters, goal }),
    href: '/read/',
    label: readLabel(),
  };
}

function dueText({ overdue, daysLeft }: OpenGoal): string {
  if (overdue) return t('dashboard.agenda.overdue', 'Overdue — take a step today');
  // Means 0 days. A goal without a date has `null`, but `goalStep` lets that through only if it is
  // overdue, which is answered above.
  if (!daysLeft) return t('dashboard.goals.dueToday', 'Due today');
  return t('dashboard.agenda.left', '{days} left', { days: daysText(daysLeft) });
}

function goalStep(goals: OpenGoal[]): AgendaItem | undefined {
  // Takes the first that fits, not the most urgent, so the order in which the caller passes the
  // goals matters. Seven days left still fits, eight doesn't. The check for `null` is needed
  // because `null <= 7` is true in JavaScript, which would let undated goals in.
  const goal = goals.find(
    ({ overdue, daysLeft }) => overdue || (daysLeft !== null && daysLeft <= DUE_SOON_DAYS),
  );
  if (!goal) return undefined;
  return {
    icon: '⌖',
    title: t('dashboard.agenda.goal', 'Goal: {title}', { title: goal.title }),
    meta: dueText(goal),
    href: addressOf('goal', goal, 'journey'),
    label: t('dashboard.agenda.view', 'View'),
  };
}

function studyStep({ study }: Day): AgendaItem | undefined {
  if (!study) return undefined;
  const { name, line, href } = studyTexts(study);
  const title = t('dashboard.agenda.study', 'Study: {name}', { name });
  return { icon: '▤', title, meta: line, href, label: openLabel() };
}

function streakStep({ chapters, streak, isStreakAtStake }: Day): AgendaItem | undefined {
  // One chapter today is enough to drop this reminder, even if the daily goal isn't reached yet.
  if (chapters > 0 || !isStreakAtStake) return undefined;
  return {
    icon: '✦',
    title:
      streak === 1
        ? t('dashboard.agenda.streakOne', 'Read today to keep your 1-day streak')
        : t('dashboard.agenda.streak', 'Read today to keep your {streak}-day streak', { streak }),
    meta: t('dashboard.agenda.streakSub', 'A few minutes in the Word keeps the streak alive.'),
    href: '/read/',
    label: readLabel(),
  };
}

function suggestions(): AgendaItem[] {
  return [
    {
      icon: '◈',
      title: t('dashboard.agenda.atlas', 'Explore a passage in the Atlas'),
      meta: t('dashboard.agenda.atlasSub', 'See the people, places, and story behind the text.'),
      href: '/atlas/',
      label: t('dashboard.agenda.explore', 'Explore'),
    },
    {
      icon: '✎',
      title: t('dashboard.agenda.note', 'Write your first note'),
      meta: t('dashboard.agenda.noteSub', 'Capture a thought and it will show up in your notebook.'),
      href: '/notebook/',
      label: t('dashboard.agenda.write', 'Write'),
    },
  ];
}

/** The next steps, the most pressing first. There is always at least one. */
export function buildAgenda(day: Day, goals: OpenGoal[]): AgendaItem[] {
  // The order is the ranking. With a plan, a passage, a near goal and a study there are four
  // steps, and the study, being last, is cut.
  const steps = [
    planStep(day),
    passageStep(day),
    dailyGoalStep(day),
    goalStep(goals),
    studyStep(day),
    streakStep(day),
  ].filter((step) => step !== undefined);
  // The suggestions never fill up a short list: a single step stands alone.
  return steps.length > 0 ? steps.slice(0, MOST_STEPS) : suggestions();
}
