import { debounced } from '../../lib/basics/timing';
import { takesLetters } from '../../lib/ui/field-keys';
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
  const finish = debounced(PAUSE_MS, () => {
    if (isSuggesting()) finish();
    else done();
  });
  const timer = timeoutMs ? setTimeout(late, timeoutMs) : undefined;
  const listener = ({ target }: Event) => {
    if (target instanceof Element && target.closest(selector)) finish();
  };
  document.addEventListener(event, listener, { capture: true, signal });
  if (event === 'click') {
    // A verse, and whatever else only acts as a button, hears the key itself.
    const onKey = (press: KeyboardEvent) => ['Enter', ' '].includes(press.key) && listener(press);
    document.addEventListener('keydown', onKey, { capture: true, signal });
  }
  signal.addEventListener('abort', () => {
    finish.cancel();
    clearTimeout(timer);
  });
}

/** Whether the field in use suggests something. The user looks at that first, and it would lie over the next step. */
function isSuggesting(): boolean {
  return document.activeElement?.matches('[role="combobox"][aria-expanded="true"]') ?? false;
}

/**
 * For whom Tab is the way: it leads from the card's last button straight to what the step asks for, where it would go
 * through all of the page.
 */
export function leadFrom(card: HTMLElement, { selector }: AwaitedAction, signal: AbortSignal): void {
  const listener = (event: KeyboardEvent) => {
    const isLast = event.target === card.querySelector('#zanTourNext');
    const wanted = document.querySelector<HTMLElement>(selector);
    if (event.key !== 'Tab' || event.shiftKey || !isLast || !wanted) return;
    event.preventDefault();
    // One thing of a list takes the Tab key, and the others the focus alone.
    const takesFocus = wanted.tabIndex >= 0 || wanted.hasAttribute('tabindex');
    const stop = takesFocus ? wanted : wanted.querySelector<HTMLElement>('button, a, input');
    stop?.focus();
  };
  card.addEventListener('keydown', listener, { signal });
}

/** The page's field in which the user is typing. */
export function fieldInUse(overlay: HTMLElement): HTMLElement | undefined {
  const { activeElement } = document;
  const isField = activeElement instanceof HTMLElement && takesLetters(activeElement) && overlay.isConnected;
  return isField && !overlay.contains(activeElement) ? activeElement : undefined;
}

/** Calls back when the user has done with a field. */
export function whenLeft(field: HTMLElement, signal: AbortSignal, left: () => void): void {
  const ended = new AbortController();
  signal.addEventListener('abort', () => ended.abort());
  const end = () => {
    if (ended.signal.aborted || field === document.activeElement) return;
    ended.abort();
    left();
  };
  const onTab = (event: KeyboardEvent) => {
    if (event.key !== 'Tab') return;
    event.preventDefault();
    // From a title, it would lead into the text below.
    event.stopImmediatePropagation();
    field.blur();
    end();
  };
  field.addEventListener('keydown', onTab, { signal: ended.signal, capture: true });
  // A press beside the field comes first: it may be meant for one of the field's suggestions.
  field.addEventListener('blur', () => setTimeout(end, PAUSE_MS), { signal: ended.signal });
}
