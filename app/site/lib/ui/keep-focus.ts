import { isForWriting } from './field-keys';
import { enterText } from './stay-in-text';

/** Where something stands: its place among the elements beside it. */
interface Place {
  element: Element;
  before: Element | null;
}

/**
 * On the whole page, the focus stays where the user is when what has it leaves the page, as "Delete" does with its row.
 * Otherwise whoever hears the page would begin again at its top. What now stands there gets it as a whole, and Tab leads
 * into it: a key that is still held down must not press the next row's "Delete". A module that knows a better place has
 * given the focus to that by then.
 */
export function keepFocus(): void {
  let isByKey = false;
  keepWriting();
  window.addEventListener('keydown', () => (isByKey = true), { capture: true });
  window.addEventListener('pointerdown', () => (isByKey = false), { capture: true });
  // The browser tells of it just before the element goes.
  window.addEventListener('focusout', ({ target, relatedTarget }) => {
    if (!isByKey || relatedTarget || !(target instanceof Element)) return;
    const places = placesAround(target);
    queueMicrotask(() => {
      const hasGone = !target.isConnected && document.activeElement === document.body;
      if (hasGone && document.hasFocus()) focusHeir(places);
    });
  });
}

/** Where the keys are for reading on. */
const CONTENT = '[data-content], main:not(:has([data-content]))';

/** A click on nothing, in a bar, a list or a drawer, leaves the writer in their text. Otherwise the next words would go nowhere. */
function keepWriting(): void {
  let text: Element | null = null;
  window.addEventListener('mousedown', () => (text = document.activeElement), { capture: true });
  // On the window, it is heard last.
  window.addEventListener('click', (event) => {
    const around = event.composedPath().filter((one) => one instanceof HTMLElement);
    const focused = around.find((one) => one === document.activeElement);
    // A panel may take the focus as a whole.
    const isOnNothing = focused && focused.tabIndex < 0 && !focused.matches(CONTROLS);
    if (!isOnNothing || !event.detail || String(getSelection()).trim()) return;
    if (!(text instanceof HTMLElement && isForWriting(text) && text.checkVisibility())) return;
    const contents = around.filter((one) => one.matches(CONTENT));
    if (contents.length === 0 || contents.some((one) => one.matches('[data-content]') && one.contains(text)))
      enterText(text, { preventScroll: true });
  });
}

/** The places of an element and all those around it, from the inside out. */
function placesAround(element: Element): Place[] {
  const places: Place[] = [];
  for (let one: Element | null = element; one; one = one.parentElement) {
    places.push({ element: one, before: one.previousElementSibling });
  }
  return places;
}

function focusHeir(places: Place[]): void {
  const index = places.findIndex(({ element }) => element.isConnected);
  const around = places[index]?.element;
  const before = places[index - 1]?.before;
  // What lies over the page gives the focus back when it goes.
  if (!around || around === document.body) return;
  const beside = before?.isConnected ? (before.nextElementSibling ?? before) : around.firstElementChild;
  const heir = [beside, ...places.slice(index).map(({ element }) => element)].find(
    (one) => one instanceof HTMLElement && !one.matches(CONTROLS) && one.checkVisibility(),
  );
  if (heir instanceof HTMLElement) focusWhole(heir);
}

const CONTROLS = 'a, button, summary, input, select, textarea, [role="button"]';

/** Gives the focus to something that isn't made for it, only this once: a click there must leave the focus where it is. */
export function focusWhole(element: HTMLElement, options: FocusOptions = { preventScroll: true }): void {
  if (!element.hasAttribute('tabindex')) {
    element.tabIndex = -1;
    element.addEventListener('blur', () => element.removeAttribute('tabindex'), { once: true });
  }
  element.focus(options);
}
