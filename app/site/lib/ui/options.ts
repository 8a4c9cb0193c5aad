import { live } from 'lit-html/directives/live.js';
import { html } from '../page/page';
import { type Label, phrase } from '../page/translate';

/** An entry of a select. */
export type Option = readonly [value: string, label: Label];

/** A select's entries. A value that none of them has selects the first. */
export function optionsView(entries: Option[], value = '') {
  const chosen = Math.max(
    entries.findIndex(([other]) => other === value),
    0,
  );
  return entries.map(
    ([other, label], index) =>
      html`<option value=${other} .selected=${live(index === chosen)}>${phrase(label)}</option>`,
  );
}
