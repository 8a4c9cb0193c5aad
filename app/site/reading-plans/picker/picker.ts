/*
 * Shows the plans in a dialog, sorted into sections by whether they are started and whether they
 * are the user's own, with groups last. The dialog is made on the first opening and then reused,
 * while its content is worked out from the operations at each draw. Nothing here listens for
 * changes, so whoever changes a plan has to call `refresh`, which draws only while the dialog is
 * open.
 */
import { repeat } from 'lit-html/directives/repeat.js';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { closeButtonView, createDialog } from '../../lib/ui/overlays/dialog';
import { type Overlay, redraw } from '../../lib/ui/overlays/layers';
import { progressOf } from '../core/progress';
import type { ReadingPlanDef } from '../core/types';
import { groupCard, planCard } from './cards';
import type { GroupOperations, PlanOperations } from './types';

/**
 * Cards are keyed by id within their section, so a card that stays keeps its element, while one
 * that changes sections gets a new one.
 */
function section<Card extends { id: string }>(label: string, cards: Card[], view: (card: Card) => unknown) {
  if (cards.length === 0) return nothing;
  return html`<section class="zan-plans-section">
    <h3 class="hub-eyebrow">${label}</h3>
    ${repeat(cards, ({ id }) => id, view)}
  </section>`;
}

const cardOf = (planId: string) => `[data-plan="${CSS.escape(planId)}"]`;

/** All plans with their progress and today's readings. `edit` opens the editor, on a new plan without an id. */
export function createPicker(plans: PlanOperations & GroupOperations, edit: (planId?: string) => void) {
  let dialog: Overlay | undefined;
  let whenClosed: (() => void) | undefined;
  const close = () => dialog?.close();

  function view() {
    const isStarted = ({ id }: ReadingPlanDef) => progressOf(plans.getProgress(), id);
    const waiting = plans.list().filter((plan) => !isStarted(plan));
    const builtIn = waiting.filter(({ custom }) => !custom);
    const own = waiting.filter(({ custom }) => custom);
    // A group that can't be found yields null, which becomes an empty list and drops out.
    const groups = plans.listGroups().flatMap(({ id }) => plans.groupProgress(id) ?? []);
    const card = (plan: ReadingPlanDef) => planCard(plan, plans, edit);
    return html`<div class="hub-modal zan-plans-modal">
      <div class="hub-modal-head">
        <hgroup>
          <h2>Reading Plans</h2>
          <p class="hub-hint">Track your daily progress${phrase(SUPABASE_URL ? ' across devices' : '')}.</p>
        </hgroup>
        <button type="button" class="zan-btn-custom" @click=${() => edit()}>+ Custom plan</button>
        ${closeButtonView(close)}
      </div>
      <div class="hub-modal-body" @click=${ignoreSecondClick}>
        ${section('Active plans', plans.list().filter(isStarted), card)}
        ${section('Start a plan', builtIn, card)}
        ${section('My custom plans', own, card)}
        ${section('Group plans', groups, (group) => groupCard(group, plans))}
      </div>
    </div>`;
  }

  const goTo = (planId = '') =>
    dialog?.element.querySelector<HTMLElement>(`${cardOf(planId)} button`)?.focus();

  /** Draws the plans. One that is started or stopped moves to another section, and the focus goes with it. */
  function draw({ element }: Overlay): void {
    // Must be noted before the redraw: a focused button that is taken out of the page loses its
    // focus, and its card could no longer be found.
    const focused = document.activeElement?.closest<HTMLElement>('.zan-plan-card');
    redraw(view(), element);
    // A card still in the page is left alone. Otherwise the focus goes to the first button of the
    // plan's new card, if there is one.
    if (focused && !focused.isConnected) goTo(focused.dataset.plan);
  }

  return {
    /** Opens it, at this plan where one is named. */
    open(planId?: string, onClose?: () => void): void {
      whenClosed = onClose;
      // The dialog outlives one opening, so it looks up `whenClosed` at closing time. Passing
      // `onClose` itself would tie it to the first caller.
      dialog ??= createDialog({ label: 'Reading Plans', onClose: () => whenClosed?.() });
      draw(dialog);
      dialog.open();
      if (planId) dialog.element.querySelector<HTMLElement>(cardOf(planId))?.scrollIntoView();
    },
    close,
    /** Brings a plan in sight, with the focus on what can be done with it. */
    goTo,
    refresh(): void {
      if (dialog?.isOpen()) draw(dialog);
    },
  };
}
