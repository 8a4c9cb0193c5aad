/*
 * Draws the goals card and the study card of the dashboard. renderGoals takes the first open goals
 * and turns each into a row with a due label and a bar, or draws an invitation when there are
 * none. renderStudy reads the active study from the dashboard data and falls back to a row that
 * leads to '/journey/'. Both read their sources afresh on each call and keep no state between
 * calls.
 */
import { percentOf } from '../../lib/basics/values';
import { html } from '../../lib/page/page';
import { t } from '../../lib/page/translate';
import { onceWhole } from '../../lib/ui/none-yet';
import { addressOf } from '../../my-library/core/title-and-address';
import type { OpenGoal } from '../day';
import { getDashboard, openGoals } from '../sources';
import { studyTexts } from '../words';
import { bar, draw, invitation, sign } from './parts';

const SHOWN_GOALS = 2;

/**
 * The order of the cases matters. Zero days left is falsy, so it needs its own test before the one
 * for a positive number. With daysLeft 0 the label is "Due today", with 3 it is "3d left"; a
 * missing or negative number that is not marked overdue falls through to the target date, or to an
 * empty label.
 */
function dueLabel({ overdue, daysLeft, targetDate }: OpenGoal): string {
  if (overdue) return t('dashboard.goals.overdue', 'Overdue');
  if (daysLeft === 0) return t('dashboard.goals.dueToday', 'Due today');
  if (daysLeft && daysLeft > 0) return t('dashboard.goals.left', '{daysLeft}d left', { daysLeft });
  return targetDate ?? '';
}

function goalRow(goal: OpenGoal) {
  // Urgent covers the same two cases that dueLabel puts first, so style and wording agree.
  const [isUrgent, pct] = [goal.overdue || goal.daysLeft === 0, percentOf(goal.pct)];
  return html`<a class="dbx-goal hub-row" href=${addressOf('goal', goal, 'journey')} aria-description="${pct}%">
    <span class="hub-row-main hub-excerpt">${goal.title || t('dashboard.goals.unnamed', 'Goal')}</span>
    <small class=${isUrgent ? 'is-urgent' : ''}>${dueLabel(goal)}</small>
    ${bar(pct)}
  </a>`;
}

export function renderGoals(): void {
  const goals = openGoals().slice(0, SHOWN_GOALS);
  draw(
    'dbxGoalsList',
    goals.length > 0
      ? goals.map(goalRow)
      : invitation(
          t('dashboard.goals.empty', 'No goals yet'),
          t('dashboard.goals.emptySub', 'Set a target and keep your study moving.'),
          { label: t('dashboard.goals.emptyLink', 'Set a goal →'), href: '/journey/#goal=new' },
        ),
  );
}

export function renderStudy(): void {
  const study = getDashboard()?.activeStudy;
  const { name, line, href } = study
    ? studyTexts(study)
    : {
        name: t('dashboard.study.empty', 'No study yet'),
        line: t('dashboard.study.emptySub', 'Create one to organize your work'),
        href: '/journey/',
      };
  const row = () =>
    html`<a class="hub-row" id="dbxStudyRow" href=${href}>
      ${sign('▤')}
      <span class="hub-row-main">
        <span class="hub-excerpt" id="dbxStudyName">${name}</span><small id="dbxStudySub">${line}</small>
      </span>
    </a>`;
  // The active one may be among those that arrive last.
  draw('dbxStudy', onceWhole(row));
}
