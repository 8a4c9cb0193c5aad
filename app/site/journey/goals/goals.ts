import { repeat } from 'lit-html/directives/repeat.js';
import { elementById, html, render } from '../../lib/page/page';
import { t } from '../../lib/page/translate';
import { allArrived } from '../../lib/store/arrival';
import { filterChips } from '../../lib/ui/choices';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { noneYet } from '../../lib/ui/none-yet';
import type { Goal } from '../core/goals';
import { drawList } from '../core/views/parts';
import { goalCard, goalChip } from './goal-card';
import { openNewGoal } from './new-goal';

const FILTERS: [string, string][] = [
  ['active', 'Active'],
  ['done', 'Completed'],
  ['all', 'All'],
];
const GOALS_IN_STRIP = 3;

let filter = 'active';
/** The goal that an address has led to, while others may yet come above it. */
let linked: HTMLElement | undefined;

function goalsUnder(name: string) {
  const goals = window.JourneyGoals?.list() ?? [];
  return name === 'all' ? goals : goals.filter(({ doneAt }) => Boolean(doneAt) === (name === 'done'));
}

export function renderGoalsStrip(): void {
  const goals = goalsUnder('active').slice(0, GOALS_IN_STRIP);
  elementById('jnOpenGoals').hidden = goals.length === 0;
  render(goals.map(goalChip), elementById('jnGoalsStrip'));
}

export function renderGoals(): void {
  drawList(
    html`<div class="hub-head">
        <button type="button" id="jnNewGoal" @click=${openNewGoal}>+ ${t('journey.dialog.newGoal', 'New goal')}</button>
        ${filterChips('Filter goals', FILTERS, filter, choose)}
      </div>
      ${list()}`,
    elementById('jnGoals'),
  );
  reveal();
}

function choose(name: string): void {
  filter = name;
  renderGoals();
}

/** Turns to the goals, and sets another. */
export function beginGoal(): void {
  elementById('jnTabGoals').click();
  openNewGoal();
}

/** Turns to the goals, and there to this one. */
export function showGoal({ id, doneAt }: Goal): void {
  filter = doneAt ? 'done' : 'active';
  elementById('jnTabGoals').click();
  linked = [...elementById('jnGoals').querySelectorAll<HTMLElement>('.jn-goal')].find(
    ({ dataset }) => dataset.id === id,
  );
  linked?.focus({ preventScroll: true });
  reveal();
  void allArrived().then(() => {
    linked = undefined;
  });
}

/** At once: what still arrives draws the list anew, and would end a slow way there. Whoever has turned to something else stays there. */
function reveal(): void {
  if (linked && linked === document.activeElement) linked.scrollIntoView({ block: 'center' });
}

function list() {
  const goals = goalsUnder(filter);
  if (goals.length > 0) {
    return html`<ul class="jn-goals hub-cards" @click=${ignoreSecondClick}>${repeat(goals, ({ id }) => id, goalCard)}</ul>`;
  }
  return filter === 'done'
    ? noneYet('Mark a goal done when you’ve finished it.', { title: 'No completed goals' })
    : noneYet('Create a goal to track what you want to accomplish in your studies.', {
        title: 'No active goals',
      });
}
