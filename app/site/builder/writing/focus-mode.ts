import { currentDoc, redraw, state, toast } from '../documents/state';
import { focusEditor } from './rich-field';

/** Dims every section but one. */
export function toggleFocusMode(sectionId: string): void {
  if (!currentDoc()) return;
  const isOn = state._focusSectionId !== sectionId;
  focusOn(isOn ? sectionId : '');
  redraw();
  focusEditor(document.getElementById(`rich_${sectionId}`));
  if (isOn) toast('Focus mode — press Esc or click again to exit');
}

export function exitFocusMode(): void {
  focusOn('');
  redraw();
}

/** Focus mode ends with a focus on no section. */
export function focusOn(sectionId: string): void {
  state._focusSectionId = sectionId;
  document.body.classList.toggle('bx-focus-mode', sectionId !== '');
  // Escape is caught on its way down: a dialog keeps the key to itself.
  if (sectionId) window.addEventListener('keydown', onKey, { capture: true });
  else window.removeEventListener('keydown', onKey, { capture: true });
}

function onKey({ key }: KeyboardEvent): void {
  if (key === 'Escape' && !document.querySelector('.bx-hl-palette')) exitFocusMode();
}
