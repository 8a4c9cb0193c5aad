/*
 * Draws the form in which a user describes a study plan, and hands its goal and settings to the
 * pipeline that builds it. The goal lives in the text field itself, while the settings, the form's
 * message and the folding live in the planner's state. While the pipeline has a run, the form is
 * hidden and the progress panel takes its place. The form stays in the document all the while, so
 * the goal is still there when the user comes back to edit it.
 */
import { elementById, html, nothing } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { icon } from '../../../lib/ui/icon';
import * as icons from '../../../lib/ui/icons';
import { normalizeConfig } from '../../core/plans/normalize';
import type { PlanConfig } from '../../core/plans/records';
import { focusOn, scrollToTop } from '../parts';
import type { Planner } from '../state';
import { genPanelView } from './progress-panel';
import { settingsView } from './settings';

/**
 * The form's hint and the error message name the number 500 in words, so a new limit needs new
 * texts too.
 */
const MAX_GOAL = 500;
const EXAMPLES = [
  'Life of Paul',
  'Sermon on the Mount',
  'Oneness in the New Testament',
  'Fruit of the Spirit',
];
const STATUS_TONES = { error: 'hub-danger', muted: '', warn: 'hub-warn', ok: 'hub-ok' };

/** The windows in which the composer stands above the library, and folds. */
export const narrowWindow = matchMedia('(width < 960px)');

/**
 * Read from the document on each call, so the composer must have been rendered before.
 */
const goalField = () => elementById('plGoal') as HTMLTextAreaElement;

/** Whether a goal is written of which no plan has come yet. */
export function isGoalAstray({ plans }: Planner): boolean {
  // An example that was picked and left as it is does not count as the user's own writing. The
  // chips fill in the translated text, so the comparison has to translate the examples too.
  const goal = goalField().value.trim();
  return (
    goal !== '' &&
    !EXAMPLES.some((example) => goal === phrase(example)) &&
    !plans.list().some((plan) => plan.goal === goal)
  );
}

export function syncComposerCollapse({ state, pipeline }: Planner, hasPlans: boolean): void {
  // A wide window and a run in progress always open the composer. In a narrow one it is open only
  // while there are no plans, until the user has folded or unfolded it; from then on their choice
  // stands.
  if (!narrowWindow.matches || pipeline.gen()) state.composerOpen = true;
  else if (!state.composerTouched) state.composerOpen = !hasPlans;
}

/** Goes back to the form, with the goal and the settings as they were. */
export function showComposerForEditing({ pipeline, update }: Planner): void {
  // The form is hidden as long as there is a run, and a hidden field cannot take the focus. So the
  // run is dismissed first, then the composer opened, and the field focused last.
  pipeline.dismiss();
  update({ composerOpen: true, composerTouched: true });
  goalField().focus();
}

export function startAPlan({ update }: Planner): void {
  update({ composerOpen: true });
  focusOn('plGoal');
  scrollToTop('plComposer');
}

function build({ state, pipeline }: Planner, goal: string, config: PlanConfig): void {
  // Both the form and "Try again" come through here, so this check keeps either from starting a
  // second run beside the first.
  if (pipeline.isBusy()) return;
  state.formStatus = undefined;
  void pipeline.beginGeneration(goal, config);
  focusOn('plGenCancel');
  // The progress would be out of sight above: the form is much longer than what takes its place.
  elementById('plComposer').scrollIntoView({ block: 'nearest' });
}

function faultOf(goal: string): string | undefined {
  // Expects a trimmed goal, so one of spaces only counts as empty. 500 characters pass, 501 do
  // not.
  if (!goal) return 'Describe what you want to study first.';
  return goal.length > MAX_GOAL ? 'Keep the study goal under 500 characters.' : undefined;
}

function startGenerationFromForm(planner: Planner): void {
  const goal = goalField().value.trim();
  const message = faultOf(goal);
  if (message) {
    planner.update({ formStatus: { message, kind: 'error' } });
    goalField().focus();
  } else {
    build(planner, goal, normalizeConfig(planner.state.selection));
  }
}

function exampleChip(example: string) {
  // Writes into the field directly, replacing what was there; no state has to change.
  function take(): void {
    goalField().value = example;
    goalField().focus();
  }
  return html`<button type="button" class="hub-chip" @click=${take}>${example}</button>`;
}

function formView(planner: Planner) {
  const { formStatus } = planner.state;
  const gen = planner.pipeline.gen();
  // A failed run still counts as a run and hides the form, but nothing is being built any more.
  const isBuilding = gen !== undefined && gen.phase !== 'error';
  function onSubmit(event: Event): void {
    // Stops the browser from sending the form, which would load the page anew. This has to happen
    // even when the pipeline is busy.
    event.preventDefault();
    if (!planner.pipeline.isBusy()) startGenerationFromForm(planner);
  }
  return html`<form class="pl-form" novalidate ?hidden=${!!gen} @submit=${onSubmit}>
    <div class="pl-form-head">
      <p class="hub-eyebrow">Study studio</p>
      <h3 class="hub-title">Build study plan</h3>
      <p class="hub-hint">Set the passage and pace. We will shape the outline, then build it week by week.</p>
    </div>
    <div class="hub-field">
      <label for="plGoal">What do you want to study?</label>
      <textarea id="plGoal" rows="3" maxlength=${MAX_GOAL} aria-describedby="plGoalHint"
        placeholder="e.g. The life of Paul, the Sermon on the Mount, or oneness in the New Testament…"></textarea>
      <div class="hub-chips" role="group" aria-label="Example study topics">${EXAMPLES.map((example) => exampleChip(phrase(example)))}</div>
      <small id="plGoalHint">Up to 500 characters. A person, passage, theme, or question all work.</small>
    </div>
    ${settingsView(planner)}
    <div class="pl-form-foot">
      <button class="hub-btn-primary" ?disabled=${isBuilding}>
        <span aria-hidden="true">✦</span> ${phrase(isBuilding ? 'Building plan…' : 'Build study plan')}
      </button>
      <p class="pl-form-status ${formStatus ? STATUS_TONES[formStatus.kind] : ''}" role="status"
        data-kind=${formStatus?.kind ?? nothing}>${formStatus?.message ?? nothing}</p>
    </div>
  </form>`;
}

export function composerView(planner: Planner) {
  const { state, pipeline, update } = planner;
  const gen = pipeline.gen();
  const panel =
    gen &&
    genPanelView(gen, {
      cancel: pipeline.cancelGeneration,
      edit: () => showComposerForEditing(planner),
      // Tries again with the goal and settings of the failed run, not with what the form holds
      // now.
      retry: () => build(planner, gen.goal, gen.config),
    });
  return html`<div class="pl-composer hub-card" id="plComposer">
    <button type="button" class="pl-composer-toggle pl-toggle" aria-expanded=${state.composerOpen}
      aria-controls="plComposerBody" @click=${() => update({ composerOpen: !state.composerOpen, composerTouched: true })}>
      <span class="hub-row-main">
        <span class="hub-title">Build study plan</span> <small>Shape the goal, pace, and rhythm</small>
      </span>
      ${icon(icons.chevronDown)}
    </button>
    <div id="plComposerBody" ?hidden=${!state.composerOpen}>
      ${formView(planner)}
      <div class="hub-stack" id="plGenPanel" ?hidden=${!gen}>${panel ?? nothing}</div>
    </div>
  </div>`;
}
