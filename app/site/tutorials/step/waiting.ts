import { debounced } from '../../lib/basics/timing';
import type { AwaitedAction } from '../core/tracks';

/** Between what the user does and the next step, so that they see what came of it. */
const PAUSE_MS = 300;

/** Waits for the user to act on the page, which gets the event as usual. */
export function awaitAction(
  { selector, event = 'click', timeoutMs }: AwaitedAction,
  signal: AbortSignal,
  { done, late }: { done(): void; late(): void },
): void {
  // A word is one act, however many letters it has.
  const finish = debounced(PAUSE_MS, done);
  const timer = timeoutMs ? setTimeout(late, timeoutMs) : undefined;
  const listener = ({ target }: Event) => {
    if (target instanceof Element && target.closest(selector)) finish();
  };
  document.addEventListener(event, listener, { capture: true, signal });
  signal.addEventListener('abort', () => {
    finish.cancel();
    clearTimeout(timer);
  });
}

/** The page's field in which the user is typing. */
export function fieldInUse(overlay: HTMLElement): HTMLElement | undefined {
  const { activeElement } = document;
  const isField = activeElement?.matches('input, textarea, [contenteditable]') && overlay.isConnected;
  return isField && !overlay.contains(activeElement) ? (activeElement as HTMLElement) : undefined;
}
