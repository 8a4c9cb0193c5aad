import { fieldValue, html } from '../../lib/page/page';

/** Filled drawings on a 24 × 24 grid, their corners rounded by a stroke of the same colour. */
const drawings = {
  play: 'M8.5 5.5v13l10-6.5Z',
  pause: 'M7.5 6h2.5v12H7.5ZM14 6h2.5v12H14Z',
  stop: 'M7.5 7.5h9v9h-9Z',
  previous: 'M17.5 7v10L10 12ZM6.75 7v10',
  next: 'M6.5 7v10L14 12ZM17.25 7v10',
  hide: 'M7 10l5 5 5-5',
};

export function playerSign(name: keyof typeof drawings) {
  return html`<svg class="ab-icon ab-icon-${name}" viewBox="0 0 24 24" aria-hidden="true"><path d=${drawings[name]}></path></svg>`;
}

/** The choice of a speed. It shows none when the one in force is none of these. */
export function speedChoice(rate: number, choose: (rate: number) => void) {
  const take = (event: Event) => choose(Number(fieldValue(event)));
  return html`<select aria-label="Speed" .value=${String(rate)} @change=${take}>
    <option value="0.75">0.75×</option>
    <option value="0.9">0.9×</option>
    <option value="1">1×</option>
    <option value="1.1">1.1×</option>
    <option value="1.25">1.25×</option>
    <option value="1.5">1.5×</option>
  </select>`;
}
