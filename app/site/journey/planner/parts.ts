/*
 * Small helpers that the planner's views share, for reading events, moving the focus, scrolling
 * and waiting until the user has stopped writing.
 */
import { after } from '../../lib/basics/timing';
import { scrollBehavior } from '../../lib/page/page';
import { isPageCovered } from '../../lib/ui/overlays/layers';
import type { PlanCollection } from '../core/plans/records';

export type Choices<Value> = (readonly [value: Value, label: string])[];

export const isTicked = ({ target }: Event) => (target as HTMLInputElement).checked;

export function focusOn(id: string): void {
  // Scrolling is left to scrollToTop. An id that is not on the page is passed over.
  document.getElementById(id)?.focus({ preventScroll: true });
}

export function scrollToTop(id: string): void {
  document.getElementById(id)?.scrollIntoView({ block: 'start', behavior: scrollBehavior() });
}

const LOOK_AGAIN_MS = 500;

/** Waits while the user is writing somewhere on the page, or has left a tag half written. */
export async function whileWriting(): Promise<void> {
  // Looked up afresh on each round, since the field may have gone meanwhile; a missing one holds
  // nothing up.
  const tag = () => (document.getElementById('plTag') as HTMLInputElement | null)?.value;
  while (isPageCovered() || tag() || document.activeElement?.matches(':read-write'))
    await after(LOOK_AGAIN_MS);
}

export const colorOf = (collection?: PlanCollection) => collection?.color ?? 'slate';
