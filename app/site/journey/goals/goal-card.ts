/*
 * Turns goals into templates: a small chip for the strip and a full card for the list. Both take
 * the percentage and the remaining days from progressOf and share the same bar and badge. The
 * buttons call window.JourneyGoals and draw nothing themselves; the journey page listens to that
 * store and draws the goals again.
 */
import { html, nothing } from '../../lib/page/page';
import { asWritten, phrase } from '../../lib/page/translate';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { confirm } from '../../lib/ui/overlays/questions';
import { typedDirection, typedView } from '../../lib/writing/turning';
import { fmtDate } from '../core/dates';
import { type Goal, type Milestone, progressOf } from '../core/goals';

/** A goal in the strip above the tabs. */
export function goalChip(goal: Goal) {
  const { pct, daysLeft } = progressOf(goal);
  return html`<li class="jn-goal-chip">
    <span class="hub-one-line" title=${asWritten(goal.title)}>${goal.title}</span> ${daysBadge(daysLeft)} ${bar(pct)}
  </li>`;
}

export function goalCard(goal: Goal) {
  const { id, title, note, milestones, doneAt } = goal;
  const { pct, daysLeft } = progressOf(goal);
  return html`<li class="jn-goal hub-card ${doneAt ? 'done' : ''}" data-id=${id} tabindex="-1">
    <header>
      ${checkButton(doneAt, 'Mark complete', () => window.JourneyGoals?.complete(id))}
      <div class="hub-row-main">
        <h2 class="hub-title">${title}</h2>
        ${note ? html`<p class="hub-hint hub-typed" dir=${typedDirection(note)}>${typedView(note)}</p>` : nothing}
      </div>
      ${doneAt ? html`<small class="jn-goal-done">Done ${fmtDate(doneAt)}</small>` : daysBadge(daysLeft)}
    </header>
    ${doneAt ? nothing : html`<div class="jn-goal-progress">${bar(pct)} <small>${pct}%</small></div>`}
    ${milestones.length > 0 ? html`<ul class="jn-milestones">${milestones.map((one) => milestoneRow(id, one))}</ul>` : nothing}
    <footer><button type="button" class="hub-btn-text" @click=${() => deleteGoal(goal)}>Delete</button></footer>
  </li>`;
}

/**
 * The goal's id comes along because completeMilestone is called with both, the goal's first.
 */
function milestoneRow(goalId: string, { id, label, doneAt }: Milestone) {
  return html`<li class=${doneAt ? 'done' : nothing}>
    ${checkButton(doneAt, 'Check off', () => window.JourneyGoals?.completeMilestone(goalId, id))} <span>${phrase(label)}</span>
  </li>`;
}

/**
 * One toggle serves both states; only the label, the class and the tick follow doneAt.
 */
function checkButton(doneAt: number | null, whenOpen: string, toggle: () => void) {
  return html`<button type="button" class="jn-check ${doneAt ? 'on' : ''}" aria-label=${doneAt ? 'Mark incomplete' : whenOpen}
    @click=${toggle}><span>${doneAt ? icon(icons.check) : nothing}</span></button>`;
}

function bar(pct: number) {
  return html`<progress value=${pct} max="100" aria-label="Progress"></progress>`;
}

/**
 * Null means there are no days to count, which is not the same as zero, so the comparisons are
 * strict. With -1 the sign is turned and it reads “1d overdue”; 3 gives “3d left”.
 */
function daysBadge(daysLeft: number | null) {
  if (daysLeft === null) return nothing;
  if (daysLeft < 0) return html`<span class="hub-badge hub-warn">${-daysLeft}d overdue</span>`;
  if (daysLeft === 0) return html`<span class="hub-badge hub-accent">Due today</span>`;
  return html`<span class="hub-badge">${daysLeft}d left</span>`;
}

/**
 * The id is taken before the question is asked, so a redraw in the meantime can't change which
 * goal goes.
 */
async function deleteGoal({ id, title }: Goal): Promise<void> {
  if (await confirm({ message: `Delete goal “${title}”?`, ok: 'Delete', danger: true }))
    window.JourneyGoals?.remove(id);
}
