import type { Page } from 'playwright-core';

/** From the address to what the user came for, in milliseconds. */
export async function timeToOpen(page: Page, address: string, awaited: string): Promise<number> {
  const start = performance.now();
  await page.goto(address, { waitUntil: 'commit' });
  await page.locator(awaited).first().waitFor();
  return performance.now() - start;
}
