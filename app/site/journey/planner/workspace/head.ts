/*
 * Draws the top of an open plan: the way back, progress, title, collection, status and tags. Most
 * actions go to the store or to a dialog, and the head is drawn again from the plan that results.
 * The one thing kept in the planner's state here is the tag error, which a successful tag, a
 * removal or further typing clears.
 */
import { elementById, html, nothing } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { ignoreSecondClick } from '../../../lib/ui/double-click';
import { toggleMenu } from '../../../lib/ui/overlays/menu';
import { progressRing } from '../../../lib/ui/ring';
import { computeProgress } from '../../core/plans/progress';
import { MAX_TAG_LENGTH, MAX_TAGS, type StudyPlan } from '../../core/plans/records';
import { showDeletePlan, showMovePlan, showRenamePlan } from '../dialogs';
import { colorOf } from '../parts';
import type { Planner } from '../state';
import { collectionOf, planStatus, STATUS_LABELS } from '../view-model';

/**
 * Keyed by what planStatus returns, so a new status needs an entry here as well as in
 * STATUS_LABELS.
 */
const STATUS_TONES = {
  completed: 'hub-ok',
  generating: 'hub-accent',
  partial: 'hub-warn',
  progress: 'hub-accent',
  new: '',
};

/**
 * The rows are made at the click from the plan as last drawn, which is how the first one knows
 * whether to offer pinning or unpinning.
 */
function toggleActions(planner: Planner, plan: StudyPlan, button: Element): void {
  const rows = [
    { label: plan.pinned ? 'Unpin plan' : 'Pin plan', run: () => planner.plans.togglePinned(plan.id) },
    { label: 'Rename', run: () => showRenamePlan(planner, plan) },
    { label: 'Move to collection', run: () => showMovePlan(planner, plan) },
    { label: 'Delete plan', danger: true, run: () => showDeletePlan(planner, plan) },
  ];
  toggleMenu(button, rows, { label: 'Plan actions', align: 'end' });
}

function addTag({ plans, update }: Planner, plan: StudyPlan): void {
  // The text being typed is not in the state, so it is read from the field itself.
  const field = elementById('plTag') as HTMLInputElement;
  // Submitting a blank field does nothing, and raises no error.
  if (!field.value.trim()) return;
  if (plans.addTag(plan.id, field.value)) {
    // Cleared on success alone, so that a refused tag stays in the field to be corrected.
    field.value = '';
    update({ tagError: '' });
  } else {
    // The store's refusal carries no reason, so a full list is told apart by counting. The message
    // spells out its number, which has to be kept in step with MAX_TAGS.
    const isFull = plan.tags.length >= MAX_TAGS;
    update({
      tagError: isFull ? 'You can add up to 8 tags. Remove one first.' : 'That tag could not be added.',
    });
  }
}

function tagRow(planner: Planner, plan: StudyPlan) {
  const { plans, state, update } = planner;
  function onSubmit(event: Event): void {
    // Without this the browser would submit the form itself and load the page anew.
    event.preventDefault();
    addTag(planner, plan);
  }
  function remove(tag: string): void {
    // Set directly, without a drawing of its own, and before the removal, so that the drawing
    // which follows the store's change already lacks the message.
    state.tagError = '';
    plans.removeTag(plan.id, tag);
  }
  const chip = (tag: string) => html`<span class="hub-chip">${tag}
    <button type="button" aria-label="Remove tag ${tag}" @click=${() => remove(tag)}>×</button></span>`;
  // After a removal the next chip can slide under the pointer, where a second click would remove
  // it too. The field's input handler updates just while an error shows, so ordinary typing causes
  // no drawing.
  return html`<div class="pl-tags hub-chips" role="group" aria-label="Plan tags" @click=${ignoreSecondClick}>
    ${plan.tags.map(chip)}
    <form class="hub-chips" data-adds autocomplete="off" @submit=${onSubmit}>
      <input id="plTag" maxlength=${MAX_TAG_LENGTH} placeholder="Add tag" aria-label="Add a tag"
        aria-describedby="plTagError" @input=${() => state.tagError && update({ tagError: '' })}>
      <button class="hub-btn-small">Add</button>
    </form>
    <p class="hub-field-error" id="plTagError" role="status">${state.tagError || nothing}</p>
  </div>`;
}

export function workspaceHead(planner: Planner, plan: StudyPlan) {
  const { done, total, pct } = computeProgress(plan);
  // Undefined for a plan without a collection, or with one that is no longer in the list; the chip
  // then reads Unfiled.
  const collection = collectionOf(plan, planner.plans.collections());
  const status = planStatus(plan);
  // The menu is given currentTarget, which is the button that has the handler, whatever inside it
  // was clicked. The title's tabindex of -1 lets a script focus it while keeping it out of the tab
  // order.
  return html`<header class="pl-ws-head">
    <button type="button" class="pl-back hub-btn-quiet" @click=${planner.closeWorkspace}>
      <span aria-hidden="true">←</span> Library
    </button>
    <div class="pl-ws-corner">
      ${progressRing(pct, { label: `${pct}% complete` })}
      <button type="button" class="hub-icon-btn" aria-label="Plan actions" aria-haspopup="menu" aria-expanded="false"
        @click=${({ currentTarget }: Event) => toggleActions(planner, plan, currentTarget as Element)}>⋯</button>
    </div>
    <div class="pl-ws-name">
      <h3 class="hub-title" id="plTitle" tabindex="-1">${plan.title}</h3>
      ${plan.overview ? html`<p class="pl-overview">${plan.overview}</p>` : nothing}
    </div>
    <div class="pl-ws-facts">
      <div class="pl-meta hub-actions">
        <button type="button" class="hub-chip" title="Move to another collection" @click=${() => showMovePlan(planner, plan)}>
          <span class="hub-dot" data-pl-color=${colorOf(collection)}></span> ${collection?.name ?? phrase('Unfiled')}
        </button>
        <span class="hub-badge ${STATUS_TONES[status]}">${STATUS_LABELS[status]}</span>
        <small>${total > 0 ? phrase`${done} of ${total} sessions complete` : phrase('No sessions built yet')}</small>
      </div>
      ${tagRow(planner, plan)}
    </div>
  </header>`;
}
