import { live } from 'lit-html/directives/live.js';
import { html } from '../page/page';
import { phrase } from '../page/translate';

/** An entry of a select. What the user has named stays as it is in every language. */
export type Option = readonly [value: string, label: string, isUsers?: true];

/** A select's entries. A value that none of them has selects the first. */
export function optionsView(entries: Option[], value = '') {
  const chosen = Math.max(
    entries.findIndex(([other]) => other === value),
    0,
  );
  return entries.map(
    ([other, label, isUsers], index) =>
      html`<option value=${other} .selected=${live(index === chosen)}>${isUsers ? label : phrase(label)}</option>`,
  );
}
