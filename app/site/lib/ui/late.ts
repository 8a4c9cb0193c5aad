import { ACTION_MS, endNotice, toastAction } from './overlays/notice';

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
  return !isOnBusy(event);
}

const isOnBusy = ({ target }: Event) =>
  target instanceof Element && target.closest('[aria-busy="true"]') !== null;

/**
 * Offers what comes too late to open by itself. False where the user lets it lapse. Whoever presses the button again that is
 * still busy with it wants it, too, and may have seen no offer, since another notice took its place: `again` is their answer.
 */
export function isStillWanted(
  message = 'What you asked for is ready.',
  label = 'Open',
  again: () => boolean | Promise<boolean> = () => true,
): Promise<boolean> {
  return new Promise((resolve) => {
    const end = new AbortController();
    function answer(isWanted: boolean | Promise<boolean>): void {
      end.abort();
      resolve(isWanted);
    }
    /** Told before the press reaches another button, which would then be busy, too. */
    let isAgain = false;
    const notePress = (event: Event) => {
      isAgain = isOnBusy(event);
    };
    function askAgain(): void {
      if (!isAgain) return;
      endNotice(message);
      answer(again());
    }
    toastAction(message, label, () => answer(true));
    window.addEventListener('click', notePress, { capture: true, signal: end.signal });
    window.addEventListener('click', askAgain, { signal: end.signal });
    setTimeout(answer, ACTION_MS, false);
  });
}
