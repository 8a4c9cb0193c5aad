import { ACTION_MS, toastAction } from './overlays/notice';

/**
 * Watches from now on whether the user goes on to something else. What opens after a wait, or takes the focus, would come in
 * the midst of what they write then, and the next Enter would answer it.
 */
export function watchUser(): () => boolean {
  let hasGoneOn = false;
  const end = new AbortController();
  function note(event: Event): void {
    if (!isAct(event)) return;
    hasGoneOn = true;
    end.abort();
  }
  for (const type of ['keydown', 'pointerdown', 'blur'])
    window.addEventListener(type, note, { capture: true, signal: end.signal });
  return () => {
    end.abort();
    return hasGoneOn;
  };
}

/** One who waits presses the same keys once more, such as Ctrl+P, or the button that is busy with what they asked for. */
function isAct(event: Event): boolean {
  if (event instanceof KeyboardEvent) return !event.repeat && !event.ctrlKey && !event.metaKey;
  // Inside a frame nothing is heard but that the focus has gone there.
  if (event.type === 'blur')
    return event.target === window && document.activeElement instanceof HTMLIFrameElement;
  return !(event.target instanceof Element && event.target.closest('[aria-busy="true"]'));
}

/** Offers what comes too late to open by itself. False where the user lets it lapse. */
export function isStillWanted(message = 'What you asked for is ready.', label = 'Open'): Promise<boolean> {
  return new Promise((resolve) => {
    toastAction(message, label, () => resolve(true));
    setTimeout(resolve, ACTION_MS, false);
  });
}
