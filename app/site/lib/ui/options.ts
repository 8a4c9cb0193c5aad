import { live } from 'lit-html/directives/live.js';
import { html } from '../page/page';
import { phrase } from '../page/translate';

/** A select's entries. A value that none of them has selects the first. */
export function optionsView(entries: (readonly [value: string, label: string])[], value = '') {
  const chosen = Math.max(
    entries.findIndex(([other]) => other === value),
    0,
  );
  return entries.map(
    ([other, label], index) =>
      html`<option value=${other} .selected=${live(index === chosen)}>${phrase(label)}</option>`,
  );
}
