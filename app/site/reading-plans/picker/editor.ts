import { keyed } from 'lit-html/directives/keyed.js';
import { live } from 'lit-html/directives/live.js';
import { fieldValue, html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { joinListed } from '../../lib/store/join/texts';
import { joinTitles } from '../../lib/store/versions';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { createDialog, type Dialog, dialogBox } from '../../lib/ui/overlays/dialog';
import { redraw } from '../../lib/ui/overlays/layers';
import { tellOfDiscarded, toastAction } from '../../lib/ui/overlays/notice';
import { customPlanById } from '../core/plans';
import type { CustomPlan } from '../core/types';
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
  cancel(): void;
  close(): void;
  leave(): void;
}

const titleOf = ({ id }: Draft) => phrase(id ? 'Edit Plan' : 'New Custom Plan');

/** A listener that hands over a field's text. */
const typing = (take: (text: string) => unknown) => (event: Event) => take(fieldValue(event));

function dayRow({ readings }: Draft, index: number, { removeDay }: Actions) {
  const day = index + 1;
  return html`<li class="zan-cpe-day">
    <label for="zanCpeDay${day}">Day ${day}</label>
    <input type="text" id="zanCpeDay${day}" data-takes="references" placeholder="e.g. Acts ${day + 1}" .value=${live(readings[index] ?? '')}
      @input=${typing((text) => readings.splice(index, 1, text))}>
    <button type="button" class="hub-icon-btn" aria-label="Remove day ${day}" @click=${() => removeDay(index)}>✕</button>
  </li>`;
}

function editorView(draft: Draft, actions: Actions) {
  const body = html`<div class="hub-stack">
    <label class="hub-field">Plan name
      <input type="text" class="zan-cpe-name" maxlength="120" placeholder="e.g. Acts Series" autofocus
        .value=${draft.name} @input=${typing((name) => Object.assign(draft, { name }))}>
    </label>
    <label class="hub-field"><span>Description <small>(optional)</small></span>
      <input type="text" maxlength="300" placeholder="What is this plan about?"
        .value=${draft.desc} @input=${typing((desc) => Object.assign(draft, { desc }))}>
    </label>
    <div class="hub-field" role="group" aria-labelledby="zanCpeDays">
      <span id="zanCpeDays">Daily readings</span>
      <small>Enter one reading per day — any text or Bible reference (e.g. "Acts 2" or "John 3:16–3:21").</small>
      <ol class="zan-cpe-days" @click=${ignoreSecondClick}>
        ${draft.readings.map((_, index) => dayRow(draft, index, actions))}
      </ol>
      <button type="button" class="zan-cpe-add hub-btn-small" @click=${actions.addDay}>+ Add day</button>
    </div>
  </div>`;
  const remove = { label: 'Delete plan', className: 'zan-cpe-delete', danger: true, action: actions.remove };
  const foot = [
    { label: 'Cancel', action: actions.cancel },
    { label: 'Save plan', primary: true, action: actions.save },
  ];
  return dialogBox(
    { title: titleOf(draft), boxClass: 'zan-cpe-modal', body, foot: draft.id ? [remove, ...foot] : foot },
    actions.close,
    actions.leave,
  );
}

/** What was changed in the form. Another page or device may have changed the rest since it was opened. */
function changesOf(
  { name, desc, days }: Omit<Draft, 'readings'> & { days: string[] },
  opened: Draft,
  today: CustomPlan,
) {
  return {
    ...(name !== opened.name && { name: joinTitles(opened.name, name, today.name) }),
    ...(desc !== opened.desc && { desc }),
    days: joinListed(
      opened.readings,
      days,
      today.days.map(({ reading }) => reading),
    ),
  };
}

/** The form in which the user writes a plan of their own. */
export function createEditor(plans: PlanOperations, closePicker: () => void) {
  let dialog: Dialog | undefined;
  let draft: Draft = { name: '', desc: '', readings: [] };
  let asOpened = '';

  const close = () => dialog?.close();
  const focusOn = (selector: string) => dialog?.element.querySelector<HTMLElement>(selector)?.focus();

  function draw(): void {
    if (dialog) redraw(keyed(draft, editorView(draft, actions)), dialog.element);
  }

  const actions: Actions = {
    close,
    cancel() {
      const [left, before, isLost] = [draft, asOpened, isWritten()];
      asOpened = JSON.stringify(draft);
      close();
      if (!isLost) return;
      tellOfDiscarded(() => {
        // What has been begun in its place can be had back in turn.
        actions.cancel();
        [draft, asOpened] = [left, before];
        show();
      });
    },
    leave: () => dialog?.leave(),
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
      if (edited) plans.updateCustom(edited.id, changesOf(plan, JSON.parse(asOpened), edited));
      else plans.createCustom(plan);
    },
    remove() {
      const plan = customPlanById(plans.getProgress(), draft.id);
      close();
      if (plan) toastAction(phrase`${plan.name} deleted.`, 'Undo', plans.deleteCustom(plan.id));
    },
  };

  const isWritten = () => JSON.stringify(draft) !== asOpened;

  function show(): void {
    dialog ??= createDialog({ escape: onEscape, backdrop: onBackdrop, holdsText: isWritten });
    dialog.element.ariaLabel = titleOf(draft);
    draw();
    dialog.open();
  }

  // Neither Escape in a field nor a click beside the form throws away what was typed.
  function onEscape(): void {
    if (!(document.activeElement instanceof HTMLInputElement)) closePicker();
  }
  function onBackdrop(): void {
    if (!isWritten()) close();
  }

  return {
    open(planId?: string): void {
      const { id, name = '', desc = '', days } = customPlanById(plans.getProgress(), planId) ?? {};
      draft = { id, name, desc, readings: days?.map(({ reading }) => reading) ?? [''] };
      asOpened = JSON.stringify(draft);
      show();
    },
  };
}
