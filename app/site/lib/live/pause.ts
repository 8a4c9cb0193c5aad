import { tellAll } from '../basics/listeners';

/** The browser tells of a drag many times a second, but not always of its end: words that have moved are no longer there to hear of it. */
const DRAGGED_MS = 1000;

/**
 * Lets others' changes wait while a letter is half made, as after an accent's key, or words are being dragged: a changed text would break off
 * the one, and the other would go to a wrong place.
 */
export function createPause() {
  let waiting: (() => void)[] | undefined;
  /** Ends the pause for what is being dragged. */
  let dragging: ReturnType<typeof setTimeout> | undefined;

  function end(): void {
    clearTimeout(dragging);
    dragging = undefined;
    const due = waiting ?? [];
    waiting = undefined;
    tellAll(due);
  }

  return {
    /** To be called when a letter is begun, and again and again while something is dragged. */
    begin({ type }: Pick<Event, 'type'>): void {
      waiting ??= [];
      clearTimeout(dragging);
      dragging = type === 'compositionstart' ? undefined : setTimeout(end, DRAGGED_MS);
    },
    end,
    isOn: () => waiting !== undefined,
    /** Does the work as soon as it disturbs nothing. What the user has just dropped is their own, and doesn't wait. */
    between(work: () => void, isOwn = false): void {
      if (waiting && !(isOwn && dragging)) waiting.push(work);
      else work();
    },
  };
}
