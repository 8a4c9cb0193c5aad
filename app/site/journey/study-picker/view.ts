/*
 * Draws the inside of the picker's dialog from a state and keeps nothing itself. `pickerView` puts
 * together a hint, the event to be filed, the form for a new study and the list of studies, while
 * typing, creating and picking go back through the actions. The caller then draws it again with
 * the new state. The mode decides the wording, the sign on each row and what an empty list shows.
 */
import { yearIfOther } from '../../lib/basics/dates';
import { countOf } from '../../lib/basics/wording';
import { fieldValue, html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { noneYet } from '../../lib/ui/none-yet';
import { titleOf } from '../../my-library/core/title-and-address';
import { nearDay } from '../core/dates';
import { MAX_STUDY_TITLE, type Study } from '../core/studies';
import type { FiledEvent } from '../core/study-items';

export type PickerMode = 'add' | 'selector';

interface PickerState {
  mode: PickerMode;
  event: FiledEvent | null | undefined;
  studies: Study[];
  /**
   * Undefined while no study is active, so then no row is marked and the closing hint is left out.
   */
  activeId: string | undefined;
  /** The title of a new study, so far. */
  typed: string;
}

interface PickerActions {
  type(text: string): void;
  create(): void;
  pick(study: Study): void;
}

export function pickerView(state: PickerState, actions: PickerActions) {
  const { mode, event, activeId } = state;
  return html`<div class="hub-stack">
    <p class="hub-hint">${phrase(subtitleOf(state))}</p>
    ${event?.title ? eventChip(event) : nothing} ${newStudyForm(state, actions)} ${studyList(state, actions)}
    ${
      mode === 'selector' && activeId
        ? html`<p class="hub-hint">Items added from any tool will go into the active study. You can change this at any time.</p>`
        : nothing
    }
  </div>`;
}

/**
 * In the mode `selector` the number of studies makes no difference; in `add`, 0 studies ask for a
 * first one and 1 or more offer the choice.
 */
function subtitleOf({ mode, studies }: PickerState): string {
  if (mode === 'selector') return 'Items from all tools will be added to this study';
  return studies.length > 0 ? 'Choose a study or create a new one' : 'Create a study to get started';
}

function eventChip({ source, title }: FiledEvent) {
  return html`<p class="sp-chip hub-message hub-accent">${source ? html`<small>${source} · </small>` : nothing}${title}</p>`;
}

/**
 * The field keeps its own text, as no value is bound to it; `typed` only decides whether the
 * button can be pressed. Three spaces trim to nothing, so the button stays disabled.
 */
function newStudyForm({ typed }: PickerState, { type, create }: PickerActions) {
  const submit = (event: Event) => {
    // Without this the browser would send the form and load the page anew, and the dialog would be
    // gone.
    event.preventDefault();
    create();
  };
  return html`<form @submit=${submit}>
    <label class="hub-eyebrow" for="spNewTitle">New study</label>
    <div class="sp-new hub-field-row">
      <input id="spNewTitle" placeholder="Study title…" maxlength=${MAX_STUDY_TITLE} autocomplete="off" autofocus
        @input=${(event: Event) => type(fieldValue(event))}>
      <button class="hub-btn-primary" ?disabled=${!typed.trim()}>+ Create</button>
    </div>
  </form>`;
}

function studyList(state: PickerState, { pick }: PickerActions) {
  const { mode, studies, activeId } = state;
  if (studies.length === 0) {
    const hint = 'Create your first study above to start organizing.';
    // The selector shows nothing here, as its form already stands above; only `add` explains the
    // empty list.
    return mode === 'add' ? noneYet(hint, { title: 'No studies yet', className: 'sp-empty' }) : nothing;
  }
  const row = (study: Study) => {
    const { id, items, updated } = study;
    const title = titleOf('study', study.title);
    // A study without a time, or with the time 0, gets no date. Otherwise `nearDay` has the first
    // word, as in "1 item · Today", and `yearIfOther` steps in where it gives null or undefined.
    const date = updated ? ` · ${nearDay(updated) ?? yearIfOther(updated)}` : '';
    // The label replaces the row's content as its accessible name, so the count, the date and the
    // badge aren't part of it. "Set active: Romans" is the whole name, and the tests find rows by
    // it.
    return html`<button type="button" class="sp-study hub-row" aria-current=${id === activeId}
      aria-label="${phrase(mode === 'add' ? 'Add to' : 'Set active')}: ${title}" @click=${() => pick(study)}>
      <span class="hub-dot hub-accent"></span>
      <span class="hub-row-main">
        <span class="hub-title">${title}</span>
        <small>${countOf(items.length, 'item')}${date}</small>
      </span>
      ${id === activeId ? html`<span class="hub-badge hub-accent">Active</span>` : nothing}
      <span class="sp-sign" aria-hidden="true">${mode === 'add' ? '+' : '◉'}</span>
    </button>`;
  };
  return html`<section><h3 class="hub-eyebrow">Your studies</h3>${studies.map(row)}</section>`;
}
