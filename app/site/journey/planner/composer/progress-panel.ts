/*
 * Draws a generation run as a panel: its goal, the share of weeks that are ready, a line of
 * status, and either the steps and weeks or, after a failure, the ways on. It keeps no state of
 * its own and reads everything from the run, so it has to be drawn again whenever the run changes.
 * Until the outline is there the run has no filling, and each view has a stand-by for that.
 */
import { percentOf } from '../../../lib/basics/values';
import { html, nothing } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { STAR } from '../../../lib/ui/states';
import type { WeekBatch } from '../../core/plans/records';
import { numbersFrom } from '../../core/plans/values';
import { type BatchStatus, readyWeeks } from '../generation/filling';
import type { GenerationRun } from '../generation/pipeline';

type PanelActions = Record<'cancel' | 'edit' | 'retry', () => void>;

/**
 * The keys are the statuses of a week in the filling, so a new status needs an entry here or its
 * row cannot be drawn.
 */
const WEEK_STATES = {
  pending: { label: 'Queued', tone: '' },
  generating: { label: 'Building', tone: 'hub-accent' },
  ready: { label: 'Ready', tone: 'hub-ok' },
  failed: { label: 'Needs retry', tone: 'hub-warn' },
};
const STEP_TONES = { pending: '', active: 'hub-accent', done: 'hub-ok', failed: 'hub-warn' };

/**
 * A batch from week 3 to week 3 gives 3, one from 3 to 4 gives "3–4".
 */
const spanOf = ({ fromWeek, toWeek }: WeekBatch) =>
  fromWeek === toWeek ? fromWeek : `${fromWeek}–${toWeek}`;

function genStatusText({ phase, cancelled, error, filling }: GenerationRun): string {
  // The order decides. During the outline this line wins even if the run is cancelled, and a
  // cancelled run says so before any error is shown.
  if (phase === 'outline') return 'Shaping the outline…';
  if (cancelled) return 'Cancelling and keeping completed weeks…';
  if (phase === 'error') return error;
  return filling?.activeBatch
    ? `Building weeks ${spanOf(filling.activeBatch)}…`
    : 'Building the remaining weeks…';
}

function stepView(key: string, label: string, status: BatchStatus) {
  return html`<li class="hub-chip" data-step=${key} data-status=${status}
    aria-current=${status === 'active' ? 'step' : nothing}><span class="hub-dot ${STEP_TONES[status]}"></span>${phrase(label)}</li>`;
}

function weekRow({ filling }: GenerationRun, week: number) {
  // Before there is a filling, every week counts as queued.
  const status = filling?.weekStatus.get(week) ?? 'pending';
  // If the outline names a week twice, the later entry wins. A missing or empty theme shows the
  // waiting text.
  const theme = filling?.context.outline.weeks.findLast((one) => one.week === week)?.theme;
  return html`<li class="hub-row" data-status=${status}>
    <small>Week ${week}</small>
    <span class="hub-row-main">${theme || phrase('Waiting for the outline')}</span>
    <span class="hub-badge ${WEEK_STATES[status].tone}">${WEEK_STATES[status].label}</span>
  </li>`;
}

function stepsAndWeeks(run: GenerationRun) {
  // The outline is the only step until the batches are known. The weeks come from the settings
  // instead, so a plan of 4 weeks shows its 4 rows from the start.
  return html`<ol class="pl-steps hub-chips" aria-label="Generation steps">
      ${stepView('outline', 'Outline', run.phase === 'outline' ? 'active' : 'done')}
      ${run.filling?.batches.map((batch, index) => stepView(`batch-${index}`, `Weeks ${spanOf(batch)}`, batch.status))}
    </ol>
    <ul class="pl-gen-weeks hub-list" aria-label="Week status">
      ${numbersFrom(1, run.config.weeks).map((week) => weekRow(run, week))}
    </ul>`;
}

const spinner = html`<svg class="qv-spin__star" width="14" height="14" viewBox="0 0 32 32" aria-hidden="true">
  <path d=${STAR} fill="var(--accent-ink)"></path>
</svg>`;

/** How far the building of a plan has come, or why it has failed. */
export function genPanelView(run: GenerationRun, { cancel, edit, retry }: PanelActions) {
  // After a failure the button at the top closes the panel by going back to the form, since there
  // is nothing left to cancel.
  const hasFailed = run.phase === 'error';
  const ready = readyWeeks(run.filling);
  const progress = percentOf(ready, run.config.weeks);
  const waysOn = html`<div class="hub-actions">
    <button type="button" class="hub-btn-primary" data-focus-key="gen:retry" @click=${retry}>Try again</button>
    <button type="button" data-focus-key="gen:edit" @click=${edit}>Edit details</button>
  </div>`;
  // The composer puts the focus on plGenCancel when a build starts, so that id has to stay on the
  // button.
  return html`<div class="pl-gen-head">
      <div class="hub-row-main">
        <p class="hub-eyebrow">Building study plan</p>
        <h3 class="hub-title">${run.goal || phrase('Your study plan')}</h3>
      </div>
      <button type="button" class="hub-btn-small" id="plGenCancel" data-focus-key="gen:cancel"
        @click=${hasFailed ? edit : cancel}>${hasFailed ? 'Close' : 'Cancel'}</button>
    </div>
    <div>
      <progress max="100" value=${progress} aria-label="Study plan build progress"></progress>
      <p class="pl-gen-figures hub-hint"><span>${ready} of ${run.config.weeks} weeks ready</span> <span>${progress}%</span></p>
    </div>
    <p class="pl-gen-status ${hasFailed ? 'is-error hub-message hub-danger' : ''}" role="status">
      ${hasFailed ? nothing : spinner}${phrase(genStatusText(run))}
    </p>
    ${hasFailed ? waysOn : stepsAndWeeks(run)}`;
}
