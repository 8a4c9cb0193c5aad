import type { Page } from 'playwright-core';

/** From the address to what the user came for, in milliseconds. */
export async function timeToOpen(page: Page, address: string, awaited: string): Promise<number> {
  // Otherwise the page that was there might be taken for the new one, or stay when only the fragment differs.
  await page.goto('about:blank');
  const start = performance.now();
  await page.goto(address, { waitUntil: 'commit' });
  await page.locator(awaited).first().waitFor();
  return performance.now() - start;
}
