import { keyed } from 'lit-html/directives/keyed.js';
import { repeat } from 'lit-html/directives/repeat.js';
import { directionOf } from '../../lib/live/bound-field';
import { fieldValue, html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { joinListed } from '../../lib/store/join/texts';
import { joinTitles } from '../../lib/store/versions';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { goOnByKey } from '../../lib/ui/go-on-by-key';
import { createDialog, type Dialog, dialogBox } from '../../lib/ui/overlays/dialog';
import { redraw } from '../../lib/ui/overlays/layers';
import { tellOfDiscarded, toastAction } from '../../lib/ui/overlays/notice';
import { verseOfTransfer } from '../../lib/writing/clipboard';
import { ownHistory, shownText } from '../../lib/writing/written-field';
import { signOf, withOurLists } from '../../notebook/core/text/signs';
import { customPlanById } from '../core/plans';
import type { CustomPlan, ReadingPlanDef } from '../core/types';
import type { PlanOperations } from './types';

interface Day {
  reading: string;
}

/** What has been typed. The store hears of it only on saving. */
interface Draft {
  /** None for a new plan. */
  id?: string;
  name: string;
  desc: string;
  days: Day[];
}

/** All days at one time, what was written in them, and where the writer was. */
interface Stand {
  days: Day[];
  written: string;
  place: string;
}

interface Actions {
  /** Where one goes on from a field. Behind the last reading that is another day. */
  next(field: HTMLElement): HTMLElement | undefined;
  addDay(): void;
  pasteDays(event: ClipboardEvent, index: number): void;
  /** Takes back that days were pasted or removed, or does it again, where nothing has been written since. */
  travel(event: KeyboardEvent): void;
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

const readingsOf = (days: Day[]) => days.map(({ reading }) => reading);
const withReading = (readings: string[]) => readings.filter((reading) => reading.trim());
const fieldOf = (day: number) => `#zanCpeDay${day}`;

/** What would be kept of it. */
const inWords = ({ days, ...rest }: Draft) =>
  JSON.stringify({ ...rest, days: withReading(readingsOf(days)) });

/** The entries of a list that was written elsewhere, without its bullets or numbers. */
const entriesIn = (text: string) =>
  withOurLists(text)
    .split('\n')
    .map((line) => line.slice(signOf(line).length).trim())
    .filter(Boolean);

function dayRow(written: Day, index: number, { next, pasteDays, removeDay }: Actions) {
  const day = index + 1;
  return html`<li class="zan-cpe-day">
    <label for="zanCpeDay${day}">Day ${day}</label>
    <input type="text" id="zanCpeDay${day}" data-takes="references" placeholder="e.g. Acts ${day + 1}"
      ${ownHistory()} .value=${shownText(written.reading)}
      @input=${typing((reading) => Object.assign(written, { reading }))} @keydown=${goOnByKey(next)}
      @paste=${(event: ClipboardEvent) => pasteDays(event, index)}>
    <button type="button" class="hub-icon-btn" aria-label="Remove day ${day}" @click=${() => removeDay(index)}>✕</button>
  </li>`;
}

function editorView(draft: Draft, actions: Actions) {
  const body = html`<div class="hub-stack">
    <label class="hub-field">Plan name
      <input type="text" class="zan-cpe-name" maxlength="120" placeholder="e.g. Acts Series" autofocus
        ${ownHistory()} .value=${shownText(draft.name)} @input=${typing((name) => Object.assign(draft, { name }))} @keydown=${goOnByKey(actions.next)}>
    </label>
    <label class="hub-field"><span>Description <small>(optional)</small></span>
      <input type="text" maxlength="300" placeholder="What is this plan about?"
        ${ownHistory()} .value=${shownText(draft.desc)} @input=${typing((desc) => Object.assign(draft, { desc }))} @keydown=${goOnByKey(actions.next)}>
    </label>
    <div class="hub-field" role="group" aria-labelledby="zanCpeDays" @keydown=${{ handleEvent: actions.travel, capture: true }}>
      <span id="zanCpeDays">Daily readings</span>
      <small>Enter one reading per day — any text or Bible reference (e.g. "Acts 2" or "John 3:16–3:21").</small>
      <ol class="zan-cpe-days" @click=${ignoreSecondClick}>
        ${repeat(
          draft.days,
          (day) => day,
          (day, index) => dayRow(day, index, actions),
        )}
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
  { name, desc, days }: Omit<Draft, 'days'> & { days: string[] },
  opened: Draft,
  today: CustomPlan,
) {
  return {
    ...(name !== opened.name && { name: joinTitles(opened.name, name, today.name) }),
    ...(desc !== opened.desc && { desc }),
    days: joinListed(readingsOf(opened.days), days, readingsOf(today.days)),
  };
}

/** The form in which the user writes a plan of their own. `onNew` hears of each that wasn't there before. */
export function createEditor(
  plans: PlanOperations,
  closePicker: () => void,
  onNew: (plan: ReadingPlanDef) => void,
) {
  let dialog: Dialog | undefined;
  let draft: Draft = { name: '', desc: '', days: [] };
  let asOpened = '';
  let giveBack: (() => void) | undefined;
  /** Each change of the list of days, and how many of them stand. */
  let changes: Record<'undo' | 'redo', Stand>[] = [];
  let done = 0;

  const close = () => dialog?.close();
  const focusOn = (selector: string) => dialog?.element.querySelector<HTMLElement>(selector)?.focus();

  function draw(): void {
    if (dialog) redraw(keyed(draft, editorView(draft, actions)), dialog.element);
  }

  const standAt = (place: string): Stand => ({
    days: [...draft.days],
    written: JSON.stringify(draft.days),
    place,
  });

  /** Puts days in the place of others. `from` is where the writer was, and `to` where they go on. */
  function replaceDays(index: number, removed: number, days: Day[], from: string, to: string): void {
    const undo = standAt(from);
    draft.days.splice(index, removed, ...days);
    changes = [...changes.slice(0, done), { undo, redo: standAt(to) }];
    done = changes.length;
    draw();
    focusOn(to);
  }

  const actions: Actions = {
    close,
    cancel() {
      const [left, before, giveLeftBack, isLost] = [draft, asOpened, giveBack, isWritten()];
      asOpened = JSON.stringify(draft);
      close();
      if (!isLost) return;
      tellOfDiscarded(() => {
        // What has been begun in its place can be had back in turn.
        actions.cancel();
        [draft, asOpened, giveBack] = [left, before, giveLeftBack];
        show();
      });
    },
    leave: () => dialog?.leave(),
    next(field) {
      const fields = () => [...(dialog?.element.querySelectorAll<HTMLElement>('input') ?? [])];
      if (field === fields().at(-1) && draft.days.at(-1)?.reading.trim() !== '') actions.addDay();
      return fields()[fields().indexOf(field) + 1];
    },
    addDay() {
      draft.days.push({ reading: '' });
      draw();
      focusOn('.zan-cpe-day:last-of-type input');
    },
    pasteDays(event, index) {
      const entries = entriesIn(event.clipboardData?.getData('text/plain') ?? '');
      // Copied verses are one reading, however many lines they have.
      if (entries.length < 2 || verseOfTransfer(event.clipboardData)) return;
      event.preventDefault();
      const { value, selectionStart, selectionEnd } = event.currentTarget as HTMLInputElement;
      const [before, behind] = [value.slice(0, selectionStart ?? 0), value.slice(selectionEnd ?? 0)];
      const days = withReading([before, ...entries, behind]).map((reading) => ({ reading }));
      const last = index + withReading([before, ...entries]).length;
      replaceDays(index, 1, days, fieldOf(index + 1), fieldOf(last));
    },
    travel(event) {
      const direction = directionOf(event as KeyboardEvent & InputEvent);
      const change = direction && changes[direction === 'undo' ? done - 1 : done];
      if (!change) return;
      const { days, place } = change[direction];
      const { written } = change[direction === 'undo' ? 'redo' : 'undo'];
      if (JSON.stringify(draft.days) !== written) return;
      event.preventDefault();
      event.stopPropagation();
      done += direction === 'undo' ? -1 : 1;
      draft.days.splice(0, draft.days.length, ...days);
      draw();
      focusOn(place);
    },
    removeDay(index) {
      const isLast = index === draft.days.length - 1;
      const next = isLast ? '.zan-cpe-add' : `.zan-cpe-day:nth-of-type(${index + 1}) button`;
      replaceDays(index, 1, [], fieldOf(index + 1), next);
    },
    save() {
      const name = draft.name.trim();
      if (!name) return focusOn('.zan-cpe-name');
      const readings = withReading(readingsOf(draft.days));
      const plan = { name, desc: draft.desc.trim(), days: readings.length > 0 ? readings : [''] };
      const present = () => customPlanById(plans.getProgress(), draft.id);
      // Another device may have deleted it meanwhile. Who goes on with it has it back.
      if (!present()) giveBack?.();
      const edited = present();
      close();
      if (edited) plans.updateCustom(edited.id, changesOf(plan, JSON.parse(asOpened), edited));
      else onNew(plans.createCustom(plan));
    },
    remove() {
      const plan = customPlanById(plans.getProgress(), draft.id);
      close();
      if (plan) toastAction(phrase`${plan.name} deleted.`, 'Undo', plans.deleteCustom(plan.id));
    },
  };

  const isWritten = () => inWords(draft) !== inWords(JSON.parse(asOpened));

  function show(): void {
    dialog ??= createDialog({ escape: onEscape, backdrop: onBackdrop, holdsText: isWritten });
    dialog.element.ariaLabel = titleOf(draft);
    [changes, done] = [[], 0];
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
      draft = { id, name, desc, days: days?.map(({ reading }) => ({ reading })) ?? [{ reading: '' }] };
      asOpened = JSON.stringify(draft);
      giveBack = id ? plans.holdCustom(id) : undefined;
      show();
    },
  };
}
