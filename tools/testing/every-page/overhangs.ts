import type { Frame } from 'playwright-core';

/** What is meant to be wider than its window, and is moved about in it. */
const PANNED = '.leaflet-container, #tlScrollWrap';

/** What the window's edge cuts through. A strip of tabs or a table may scroll sideways; a page or a dialog may not. */
export function overhangsIn(frame: Frame): Promise<string[]> {
  return frame.evaluate(async (panned) => {
    await document.fonts.ready;
    // Animations end first: a drawer on its way out would cross the edge.
    for (const animation of document.getAnimations()) animation.cancel();
    function search(element: Element): string[] {
      const { display, visibility, overflowX } = getComputedStyle(element);
      if (display === 'none' || visibility === 'hidden') return [];
      const { left, right, height } = element.getBoundingClientRect();
      const name = element.cloneNode() as Element;
      const crosses = (edge: number) => height > 1 && left < edge - 1 && right > edge + 1;
      if (crosses(0) || crosses(innerWidth)) {
        return [`${name.outerHTML.slice(0, 120)} reaches from ${Math.round(left)} to ${Math.round(right)}`];
      }
      const isPage = height > innerHeight / 2 || element.matches('html, body, dialog > *, :popover-open');
      if (element.matches(panned) || (overflowX !== 'visible' && !isPage)) return [];
      const within = [...element.children].flatMap(search);
      const scrolls = overflowX === 'auto' || element.matches('html');
      if (within.length > 0 || !scrolls || element.scrollWidth <= element.clientWidth + 1) return within;
      return [`${name.outerHTML.slice(0, 120)} scrolls sideways, to ${element.scrollWidth}`];
    }
    return search(document.documentElement);
  }, PANNED);
}
