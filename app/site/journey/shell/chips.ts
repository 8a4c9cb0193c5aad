import { html } from '../../lib/page/page';

/** A row of filters of which one is chosen, each a value and its label. */
export function filterChips(
  name: string,
  filters: (readonly [value: string, label: string])[],
  chosen: string,
  choose: (value: string) => void,
) {
  const chip = ([value, label]: readonly [string, string]) =>
    html`<button type="button" class="hub-chip ${value === chosen ? 'active' : ''}" data-kind=${value}
      aria-pressed=${value === chosen} @click=${() => choose(value)}>${label}</button>`;
  return html`<div class="hub-chips" role="group" aria-label=${name}>${filters.map(chip)}</div>`;
}
