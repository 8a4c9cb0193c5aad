import { percentOf } from '../basics/values';
import { addStyle, html, nothing } from '../page/page';
import css from './ring.css';

interface RingOptions {
  /** Its name for those who can't see it. */
  label: string;
  id?: string;
  /** The id of the number in its middle. */
  textId?: string;
}

/** A circle that fills clockwise, with the percentage in its middle. */
export function progressRing(percent: number, { label, id, textId }: RingOptions) {
  addStyle('hub-ring-style', css);
  const pct = percentOf(percent);
  return html`<span class="hub-ring" id=${id ?? nothing} role="img" aria-label=${label}
    style="--pct: ${pct}" data-pct=${pct}><span id=${textId ?? nothing}>${pct}%</span></span>`;
}
