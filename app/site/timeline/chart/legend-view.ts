/*
 * Draws the two parts of the chart's legend: a button for each era, which reports its id when
 * pressed, and a plain list of the event types with their shapes. The chosen era and the counts
 * come from the caller; nothing is kept here.
 */
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { ERAS, type TimelineEra } from '../core/eras';
import { markerShape } from './shapes';

/**
 * The first word goes to markerShape, which draws a circle for a type it has no case for, as it
 * does for "event".
 */
const TYPES = [
  ['event', 'Event / Person', 'var(--accent)'],
  ['covenant', 'Covenant', '#DAA520'],
  ['prophecy', 'Prophecy', '#9370DB'],
  ['fulfillment', 'Fulfillment', '#DC143C'],
  ['reign', 'Reign', '#4682B4'],
] as const;

export function erasView(activeEra: string, count: (era: string) => number, choose: (era: string) => void) {
  // With "all" active no era is dimmed, yet none is marked as current either.
  const row = ({ id, label, color }: TimelineEra) =>
    html`<button type="button" class="tl-legend-item hub-row compact ${['all', id].includes(activeEra) ? '' : 'dimmed'}"
      data-era-legend=${id} style="--era: ${color}" aria-current=${id === activeEra} @click=${() => choose(id)}>
      <span class="tl-swatch"></span>
      <span class="hub-row-main">${phrase(label)}</span>
      <small class="tl-legend-count" data-era-count=${id}>${count(id)}</small>
    </button>`;
  return ERAS.map(row);
}

export function typesView() {
  // The box reaches 8 from its centre. A diamond is 1.6 radii high, so 6.5 would reach 10.4 and be
  // cut off, while 4.5 reaches 7.2.
  return TYPES.map(
    ([type, label, color]) => html`<li class="hub-row compact" style="--era: ${color}">
      <svg viewBox="-8 -8 16 16" aria-hidden="true">${markerShape(type, 0, 0, /covenant|fulfillment/.test(type) ? 4.5 : 6.5)}</svg>
      ${phrase(label)}
    </li>`,
  );
}
