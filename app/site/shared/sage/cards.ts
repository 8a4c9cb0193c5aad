/*
 * Finds the controls inside the settings cards, wires them to the store and writes the current
 * state into them. A click only changes the store; the cards show the result when drawCards runs
 * again, so the caller has to run it after each change.
 */
import { statusOf, summaryOf } from './rules';
import type { SageStore } from './store';

/** Brings every settings card of the page to life, `[data-sage-card]`, and shows the state in it. */
export function drawCards(store: SageStore): void {
  const { enabled, level } = store.get();
  for (const control of inCards('[data-sage-toggle]')) {
    // Reads the state at the moment of the click: the listener from the first draw stays for good,
    // and its `enabled` would be out of date by then.
    wire(control, () => store.change({ enabled: !store.get().enabled }));
    control.role ??= 'switch';
    control.ariaChecked = String(enabled);
    control.classList.toggle('on', enabled);
  }
  for (const control of inCards('[data-sage-level]')) {
    const ownLevel = Number(control.dataset.sageLevel);
    wire(control, () => store.change({ enabled: true, level: ownLevel }));
    control.ariaPressed = String(ownLevel === level);
    control.classList.toggle('active', ownLevel === level);
  }
  for (const preview of inCards('.sage-preview-text')) preview.textContent = summaryOf(level);
  for (const status of inCards('.sage-status')) status.textContent = statusOf(store.get());
}

function inCards(selector: string): NodeListOf<HTMLElement> {
  return document.querySelectorAll(`[data-sage-card] ${selector}`);
}

function wire(control: HTMLElement, action: () => void): void {
  // drawCards runs again at each change. Without this mark a second listener would join the first,
  // and one click would switch the display on and off again.
  if (control.dataset.sageWired === '1') return;
  control.dataset.sageWired = '1';
  control.addEventListener('click', action);
}
