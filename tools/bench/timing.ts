import type { Page } from 'playwright-core';

/** From the address to what the user came for, in milliseconds. */
export async function timeToOpen(page: Page, address: string, awaited: string): Promise<number> {
  // The last page goes first. It might be taken for the new one, or stay when only the fragment differs.
  await page.goto('about:blank');
  const start = performance.now();
  await page.goto(address, { waitUntil: 'commit' });
  // `waitForFunction` looks in every frame. A locator pauses ever longer, soon half a second, and that would count as
  // the page's time.
  await page.waitForFunction(
    (selector) => document.querySelector(selector)?.getClientRects().length,
    awaited,
  );
  return performance.now() - start;
}
