/*
 * Renders the form controls for a plan's style, audience, depth, length, weekly rhythm, daily
 * time, session mix and start date. The controls take their values from `planner.state.selection`
 * and hand a change to `markSelection`, which merges it into the selection and then saves the
 * preferences. The custom length is the one field with a state of its own: `weeksText` holds what
 * is being typed, apart from the number of weeks in the selection.
 */
import { live } from 'lit-html/directives/live.js';
import { fieldValue, html, nothing } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { optionsView } from '../../../lib/ui/options';
import {
  AUDIENCES,
  DAYS_PER_WEEK,
  DEPTHS,
  MAX_WEEKS,
  MINUTES_PER_DAY,
  type SessionType,
  STYLES,
  TYPES,
} from '../../core/plans/records';
import { isTicked } from '../parts';
import type { Planner } from '../state';
import { SESSION_TYPES, STYLE_LABELS } from '../view-model';
import { DEFAULT_WEEKS, type Selection, savePrefs, weeksFrom, withReading } from './prefs';

const LENGTHS = [1, 2, 4, 8, 12];
const DEPTH_LABELS = { survey: 'Survey', standard: 'Standard', deep: 'Deep dive' };
const AUDIENCE_LABELS = {
  general: 'General',
  'new-believer': 'New believers',
  youth: 'Youth',
  teacher: 'Teachers',
  leadership: 'Leadership',
};

/** Takes a choice over. The field for another length shows the chosen one, unless its text is given. */
function markSelection({ state, update }: Planner, patch: Partial<Selection>, weeksText?: string): void {
  // Left out, `weeksText` is passed on as undefined, which drops typed text: after a press on 8w
  // the custom field falls back to the selection and shows 8.
  update({ selection: { ...state.selection, ...patch }, weeksText });
  // Relies on `update` having written the new selection into this same `state` object. Saved
  // before the update, the preferences would lack the patch.
  savePrefs(state.selection);
}

/**
 * `Key` is limited to these two because a select yields text and `labels` is looked up by the
 * value itself.
 */
function dropDown<Key extends 'style' | 'audience'>(
  planner: Planner,
  label: string,
  key: Key,
  values: readonly Selection[Key][],
  labels: Record<Selection[Key], string>,
) {
  const choices = values.map((value) => [value, labels[value]] as const);
  return html`<label class="hub-field">${label}
    <select @change=${(event: Event) => markSelection(planner, { [key]: fieldValue(event) })}>
      ${optionsView(choices, planner.state.selection[key])}
    </select>
  </label>`;
}

function segmented<Key extends keyof Selection>(
  planner: Planner,
  label: string,
  key: Key,
  values: readonly Selection[Key][],
  format: (value: Selection[Key]) => string,
) {
  function button(value: Selection[Key]) {
    // A custom length such as 6 equals none of `LENGTHS`, so no length button is marked then.
    const isActive = value === planner.state.selection[key];
    // The click hands over `value` from the closure and not the text in `data-value`, so weeks,
    // days and minutes stay numbers.
    return html`<button type="button" class=${isActive ? 'is-active' : nothing} data-value=${value}
      aria-pressed=${isActive} @click=${() => markSelection(planner, { [key]: value })}>${phrase(format(value))}</button>`;
  }
  return html`<div class="segments" role="group" aria-label=${label}>${values.map(button)}</div>`;
}

function customWeeks(planner: Planner) {
  const { selection, weeksText } = planner.state;
  function onInput(event: Event): void {
    // The raw text goes along with the number, so that the field keeps what the user has typed so
    // far instead of jumping to the parsed value.
    markSelection(planner, { weeks: weeksFrom(fieldValue(event), selection.weeks) }, fieldValue(event));
  }
  function onLeave({ target }: Event): void {
    // A number input reports an empty value for text that is not a number. `badInput` tells that
    // case from a field that was really emptied, and only then is `DEFAULT_WEEKS` handed on
    // instead of the present length.
    const { value, validity } = target as HTMLInputElement;
    // No text is given here, so on leaving the field shows the number that was settled on.
    markSelection(planner, { weeks: weeksFrom(value, validity.badInput ? DEFAULT_WEEKS : selection.weeks) });
  }
  // `live` compares with what the input holds now, not with what was rendered last. Without it,
  // typed text could stay when the weeks end up unchanged.
  return html`<label class="pl-custom">Custom
    <input type="number" min="1" max=${MAX_WEEKS} aria-label="Custom length in weeks"
      .value=${live(weeksText ?? String(selection.weeks))} @input=${onInput} @blur=${onLeave}>
    weeks</label>`;
}

function typeChip(planner: Planner, type: SessionType) {
  const chosen = planner.state.selection.sessionTypes;
  const { icon, label } = SESSION_TYPES[type];
  function onChange(event: Event): void {
    // A newly ticked type goes to the end of the list; the stored list is copied or filtered, not
    // changed in place.
    const types = isTicked(event) ? [...chosen, type] : chosen.filter((one) => one !== type);
    markSelection(planner, { sessionTypes: withReading(types) });
  }
  return html`<label class="pl-mix-chip hub-check">
    <input type="checkbox" .checked=${live(chosen.includes(type))} ?disabled=${type === 'read'} @change=${onChange}>
    <span aria-hidden="true">${icon}</span> ${phrase(label)} ${type === 'read' ? html`<small>Always</small>` : nothing}
  </label>`;
}

/** The fields for everything but the goal. */
export function settingsView(planner: Planner) {
  // Lengths and minutes get a suffix through their format function (8 becomes 8w), while days pass
  // through `String`. The `max` of the date keeps years at four digits, as date fields otherwise
  // accept longer ones.
  return html`<div class="pl-pair">
      ${dropDown(planner, 'Study style', 'style', STYLES, STYLE_LABELS)}
      ${dropDown(planner, 'Audience', 'audience', AUDIENCES, AUDIENCE_LABELS)}
    </div>
    <div class="hub-field">Depth ${segmented(planner, 'Depth', 'depth', DEPTHS, (depth) => DEPTH_LABELS[depth])}</div>
    <div class="hub-field">Length
      ${segmented(planner, 'Length in weeks', 'weeks', LENGTHS, (weeks) => `${weeks}w`)}
      ${customWeeks(planner)}
    </div>
    <div class="hub-field">Days per week
      ${segmented(planner, 'Days per week', 'daysPerWeek', DAYS_PER_WEEK, String)}
      <small>3 uses Mon / Wed / Fri. 5 uses weekdays. 7 is daily.</small>
    </div>
    <div class="hub-field">Daily time
      ${segmented(planner, 'Daily minutes', 'minutesPerDay', MINUTES_PER_DAY, (minutes) => `${minutes}m`)}
    </div>
    <div class="hub-field">Session mix
      <div class="hub-chips" role="group" aria-label="Session mix">${TYPES.map((type) => typeChip(planner, type))}</div>
      <small>Read is always included. Add Explore, Notebook, or Builder sessions as your time allows.</small>
    </div>
    <div class="hub-field">
      <label for="plStartDate">Start date (optional)</label>
      <input type="date" id="plStartDate" max="9999-12-31" aria-describedby="plStartHint"
        .value=${live(planner.state.selection.startDate ?? '')}
        @input=${(event: Event) => markSelection(planner, { startDate: fieldValue(event) })}>
      <small id="plStartHint">Dates on day cards follow this start date and your weekly rhythm.</small>
    </div>`;
}
