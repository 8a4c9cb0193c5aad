import { after } from '../../lib/basics/timing';
import { html, scrollBehavior } from '../../lib/page/page';
import { isPageCovered } from '../../lib/ui/overlays/layers';
import type { PlanCollection } from '../core/plans/records';

export type Choices<Value> = (readonly [value: Value, label: string])[];

export const isTicked = ({ target }: Event) => (target as HTMLInputElement).checked;

export function focusOn(id: string): void {
  document.getElementById(id)?.focus({ preventScroll: true });
}

export function scrollToTop(id: string): void {
  document.getElementById(id)?.scrollIntoView({ block: 'start', behavior: scrollBehavior() });
}

const LOOK_AGAIN_MS = 500;

/** Waits while the user is writing somewhere on the page, or has left a tag half written. */
export async function whileWriting(): Promise<void> {
  const tag = () => (document.getElementById('plTag') as HTMLInputElement | null)?.value;
  while (isPageCovered() || tag() || document.activeElement?.matches(':read-write'))
    await after(LOOK_AGAIN_MS);
}

export const colorOf = (collection?: PlanCollection) => collection?.color ?? 'slate';

/** A ring that fills clockwise from the top, around the percentage. */
export function progressRing(pct: number, size: number, stroke: number) {
  const [middle, radius] = [size / 2, (size - stroke) / 2];
  const length = 2 * Math.PI * radius;
  return html`<span class="pl-ring" role="img" aria-label="${pct}% complete">
    <svg width=${size} height=${size} viewBox="0 0 ${size} ${size}" stroke-width=${stroke} aria-hidden="true">
      <circle class="pl-ring-track" cx=${middle} cy=${middle} r=${radius}></circle>
      <circle class="pl-ring-value" cx=${middle} cy=${middle} r=${radius} stroke-dasharray=${length.toFixed(2)}
        stroke-dashoffset=${(length * (1 - pct / 100)).toFixed(2)} transform="rotate(-90 ${middle} ${middle})"></circle>
      <text x=${middle} y=${middle + 4}>${pct}%</text>
    </svg>
  </span>`;
}
