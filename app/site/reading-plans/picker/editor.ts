import { keyed } from 'lit-html/directives/keyed.js';
import { live } from 'lit-html/directives/live.js';
import { fieldValue, html, nothing } from '../../lib/page/page';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { createDialog } from '../../lib/ui/overlays/dialog';
import { type Overlay, redraw } from '../../lib/ui/overlays/layers';
import { customPlanById } from '../core/plans';
import { closeButton } from './close-button';
import type { PlanOperations } from './types';

/** What has been typed. The store hears of it only on saving. */
interface Draft {
  /** None for a new plan. */
  id?: string;
  name: string;
  desc: string;
  readings: string[];
}

interface Actions {
  addDay(): void;
  removeDay(index: number): void;
  save(): void;
  remove(): void;
  close(): void;
}

const titleOf = ({ id }: Draft) => (id ? 'Edit Plan' : 'New Custom Plan');

/** A listener that hands over a field's text. */
const typing = (take: (text: string) => unknown) => (event: Event) => take(fieldValue(event));

function dayRow({ readings }: Draft, index: number, { removeDay }: Actions) {
  const day = index + 1;
  return html`<li class="zan-cpe-day">
    <label for="zanCpeDay${day}">Day ${day}</label>
    <input type="text" id="zanCpeDay${day}" placeholder="e.g. Acts ${day + 1}" .value=${live(readings[index] ?? '')}
      @input=${typing((text) => readings.splice(index, 1, text))}>
    ${closeButton(() => removeDay(index), `Remove day ${day}`)}
  </li>`;
}

function editorView(draft: Draft, actions: Actions) {
  const { addDay, save, remove, close } = actions;
  return html`<div class="hub-modal zan-cpe-modal">
    <div class="hub-modal-head"><h2>${titleOf(draft)}</h2>${closeButton(close)}</div>
    <div class="hub-modal-body hub-stack">
      <label class="hub-field">Plan name
        <input type="text" class="zan-cpe-name" maxlength="120" placeholder="e.g. Acts Series" autofocus
          .value=${draft.name} @input=${typing((name) => Object.assign(draft, { name }))}>
      </label>
      <label class="hub-field"><span>Description <small>(optional)</small></span>
        <input type="text" class="zan-cpe-desc" maxlength="300" placeholder="What is this plan about?"
          .value=${draft.desc} @input=${typing((desc) => Object.assign(draft, { desc }))}>
      </label>
      <div class="hub-field" role="group" aria-labelledby="zanCpeDays">
        <span id="zanCpeDays">Daily readings</span>
        <small>Enter one reading per day — any text or Bible reference (e.g. "Acts 2" or "John 3:16–3:21").</small>
        <ol class="zan-cpe-days" @click=${ignoreSecondClick}>
          ${draft.readings.map((_, index) => dayRow(draft, index, actions))}
        </ol>
        <button type="button" class="zan-cpe-add hub-btn-small" @click=${addDay}>+ Add day</button>
      </div>
    </div>
    <div class="hub-modal-foot">
      ${draft.id ? html`<button type="button" class="zan-cpe-delete hub-btn-danger" @click=${remove}>Delete plan</button>` : nothing}
      <button type="button" @click=${close}>Cancel</button>
      <button type="button" class="hub-btn-primary" @click=${save}>Save plan</button>
    </div>
  </div>`;
}

/** The form in which the user writes a plan of their own. */
export function createEditor(plans: PlanOperations, closePicker: () => void) {
  let dialog: Overlay | undefined;
  let draft: Draft = { name: '', desc: '', readings: [] };

  const close = () => dialog?.close();
  const focusOn = (selector: string) => dialog?.element.querySelector<HTMLElement>(selector)?.focus();

  function draw(): void {
    if (dialog) redraw(keyed(draft, editorView(draft, actions)), dialog.element);
  }

  const actions: Actions = {
    close,
    addDay() {
      draft.readings.push('');
      draw();
      focusOn('.zan-cpe-day:last-of-type input');
    },
    removeDay(index) {
      draft.readings.splice(index, 1);
      draw();
      if (index === draft.readings.length) focusOn('.zan-cpe-add');
    },
    save() {
      const name = draft.name.trim();
      if (!name) return focusOn('.zan-cpe-name');
      const readings = draft.readings.filter((reading) => reading.trim());
      const plan = { name, desc: draft.desc.trim(), days: readings.length > 0 ? readings : [''] };
      // Another device may have deleted it meanwhile: what was typed is then a new plan.
      const edited = customPlanById(plans.getProgress(), draft.id);
      close();
      if (edited) plans.updateCustom(edited.id, plan);
      else plans.createCustom(plan);
    },
    remove() {
      close();
      if (draft.id) plans.deleteCustom(draft.id);
    },
  };

  /** Escape does nothing in a field, so that it never throws away what was typed. */
  function onEscape(): void {
    if (!(document.activeElement instanceof HTMLInputElement)) closePicker();
  }

  return {
    open(planId?: string): void {
      const { id, name = '', desc = '', days } = customPlanById(plans.getProgress(), planId) ?? {};
      draft = { id, name, desc, readings: days?.map(({ reading }) => reading) ?? [''] };
      dialog ??= createDialog({ className: 'zan-cpe-overlay', escape: onEscape });
      dialog.element.ariaLabel = titleOf(draft);
      draw();
      dialog.open();
    },
  };
}
