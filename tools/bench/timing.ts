import type { Page } from 'playwright-core';

/** From the address to the first frame with what the user came for, in milliseconds. */
export async function timeToOpen(page: Page, address: string, awaited: string): Promise<number> {
  // The last page goes first. It might be taken for the new one, or stay when only the fragment differs.
  await page.goto('about:blank');
  // The page notes the frame itself. From outside one would see it only when its other scripts have run.
  const watch = await page.addInitScript(noteFirstFrame, awaited);
  const start = Date.now();
  await page.goto(address, { waitUntil: 'commit' });
  await page.waitForFunction(() => 'shownAt' in window);
  await watch.dispose();
  return (await page.evaluate(() => Number(Reflect.get(window, 'shownAt')))) - start;
}

function noteFirstFrame(selector: string): void {
  requestAnimationFrame(function look() {
    const isThere = document.querySelector(selector)?.getClientRects().length;
    if (isThere) Reflect.set(window, 'shownAt', performance.timeOrigin + performance.now());
    else requestAnimationFrame(look);
  });
}

/** From the click on a button, in a page that has opened and come to rest, to the first frame after it, in milliseconds. */
export async function timeOfClick(page: Page, address: string, button: string): Promise<number> {
  await page.goto('about:blank');
  await page.goto(address, { waitUntil: 'networkidle' });
  return page.locator(button).evaluate(async (element: HTMLElement) => {
    const start = performance.now();
    element.click();
    await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
    return performance.now() - start;
  });
}

/** From a key in a field until all that follows from it is stored and laid out, in milliseconds. */
export function timeToType(page: Page, field: string, key: string): Promise<number> {
  return page.locator(field).evaluate((element, text) => {
    element.focus();
    const start = performance.now();
    document.execCommand('insertText', false, text);
    element.getBoundingClientRect();
    return performance.now() - start;
  }, key);
}
