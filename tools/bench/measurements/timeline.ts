/*
 * Times the opening of the timeline and the slowest of several filter changes on it. Both share
 * one page, and the filter run opens the timeline anew first, so each begins with an unfiltered
 * list.
 */
import type { Page } from 'playwright-core';
import type { Measurements } from '../measurement';
import { timeToOpen } from '../timing';

export const measurements: Measurements = async ({ newPage }) => {
  const page = await newPage({ viewport: { width: 1440, height: 900 } });
  const open = () => timeToOpen(page, '/timeline/', '.tl-marker');
  return [
    { name: 'open the timeline', target: 300, run: open },
    { name: 'filter the timeline', target: 50, run: () => open().then(() => slowestFilter(page)) },
  ];
};

/** From a key in the search field to its frame. Emptying the field brings all events back, which costs most. */
function slowestFilter(page: Page): Promise<number> {
  return page.locator('#tlSearch').evaluate(async (field: HTMLInputElement) => {
    let slowest = 0;
    for (const value of ['j', 'jer', 'zzzz', '']) {
      // A rest lets work left over from the previous value finish before the clock starts.
      await new Promise((rested) => setTimeout(rested, 200));
      const start = performance.now();
      Object.assign(field, { value }).dispatchEvent(new Event('input'));
      // The timeout set within the frame callback runs after that callback, so the frame's
      // rendering can be counted too.
      await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
      slowest = Math.max(slowest, performance.now() - start);
    }
    return slowest;
  });
}
