/*
 * Changes the arrangement through the live layout and confirms it with a toast.
 */
import { applyState, layout, swapPages } from '../layout/live-layout';
import { toast } from '../shell';

export function cycleOrientation(): void {
  // A null orientation counts as side by side here, so the first change from it gives 'col'.
  const orient = layout().orient === 'col' ? 'row' : 'col';
  applyState({ orient });
  toast(orient === 'col' ? 'Switched to stacked layout' : 'Switched to side-by-side layout');
}

export function swapPanes(): void {
  swapPages();
  toast('Panels swapped');
}

export function setLink(link: boolean): void {
  applyState({ link });
  toast(link ? 'Verse link enabled' : 'Verse link disabled');
}
