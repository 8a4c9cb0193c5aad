/*
 * Switches a mode in which one section stands out, kept as that section's id in the shared state,
 * with '' for off. Each change sets the body's class and repaints the document, and a listener for
 * Escape is added on entry and removed on exit.
 */
import { repaintDoc } from '../writing/centre';
import { currentDoc, state, toast } from './state';

/** Dims every section but one. */
export function toggleFocusMode(sectionId: string): void {
  if (!currentDoc()) return;
  if (state._focusSectionId === sectionId) {
    exitFocusMode();
    return;
  }
  // May also run while another section has the focus. Adding the same listener again has no
  // effect, so one removal is enough.
  focusOn(sectionId);
  toast('Focus mode — press Esc or click again to exit');
  // On its way down: a dialog keeps the key to itself.
  window.addEventListener('keydown', onKey, { capture: true });
}

export function exitFocusMode(): void {
  focusOn('');
  window.removeEventListener('keydown', onKey, { capture: true });
}

function focusOn(sectionId: string): void {
  state._focusSectionId = sectionId;
  document.body.classList.toggle('bx-focus-mode', sectionId !== '');
  repaintDoc();
}

function onKey({ key }: KeyboardEvent): void {
  // While the highlight palette is open, Escape doesn't end the mode.
  if (key === 'Escape' && !document.querySelector('.bx-hl-palette')) exitFocusMode();
}
