import { isForField } from './field-keys';
import { focusWhole } from './keep-focus';
import { isInLayer, isPageCovered } from './overlays/layers';

const SCROLL_KEYS = ['PageUp', 'PageDown', 'ArrowUp', 'ArrowDown', 'Home', 'End', ' '];
/** What Space presses. */
const PRESSED = 'button, summary, [role="button"]';

/** The parts that the page names as its content. Where one lies in another, the size of the window may decide which scrolls. */
const contents = () =>
  [...document.querySelectorAll<HTMLElement>('[data-content]')].filter((one) => one.checkVisibility());

/** What the way past the bar leads to. */
export const namedContent = (): HTMLElement | undefined => contents()[0];

/**
 * The browser's keys scroll what has the focus, and a page's text lies in a column of its own. So the text takes a key
 * that scrolls, unless something else has a use for it. A button that was clicked, or that a closed panel has given the
 * focus back to, has none: the user reads on. Only whoever goes by the Tab key keeps their place among the buttons.
 */
export function scrollTextByKeys(): void {
  let goesByTab = false;
  window.addEventListener('pointerdown', () => (goesByTab = false), { capture: true });
  // On the window, it is heard last.
  window.addEventListener('keydown', (event) => {
    const { key, target, defaultPrevented } = event;
    if (key === 'Tab') goesByTab = true;
    if (!SCROLL_KEYS.includes(key) || defaultPrevented || !(target instanceof Element)) return;
    if (isPageCovered() || isInLayer(event) || isForField(event)) return;
    const isButton = target.matches(PRESSED);
    const isInScroller = scrollerOf(target) !== undefined;
    const isInUse = isButton ? goesByTab && (key === ' ' || isInScroller) : isInScroller;
    if (!isInUse) focusText();
  });
}

function focusText(): void {
  const columns = 'main.hub-content, main .hub-content, main:not(:has(.hub-content))';
  const named = contents();
  const text = (named.length > 0 ? named : [...document.querySelectorAll<HTMLElement>(columns)]).find(
    canScroll,
  );
  if (text) focusWhole(text);
}

const canScroll = (element: Element) => /auto|scroll/.test(getComputedStyle(element).overflowY);

/** What an element scrolls in: itself, or what is around it. */
export function scrollerOf(element: Element): Element | undefined {
  for (let one: Element | null = element; one; one = one.parentElement) {
    if (one.scrollHeight > one.clientHeight && canScroll(one)) return one;
  }
  return undefined;
}

/** The part of a scrolled text that is in sight between the bars over it, in the window. */
export function sightOf(scroller: Element): { top: number; bottom: number } {
  const { top } = scroller.getBoundingClientRect();
  const { scrollPaddingTop, scrollPaddingBottom } = getComputedStyle(scroller);
  return {
    top: top + (Number.parseFloat(scrollPaddingTop) || 0),
    bottom: top + scroller.clientHeight - (Number.parseFloat(scrollPaddingBottom) || 0),
  };
}

/** How far a page leads, in pixels: the last lines of the one before stay in sight. */
export function pageOf(scroller: Element): number {
  const { top, bottom } = sightOf(scroller);
  return 0.875 * (bottom - top);
}
