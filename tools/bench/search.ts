import type { Page } from 'playwright-core';

/** So long the reader waits for more to be typed. */
const TYPING_PAUSE_MS = 300;

/** From the start of a search through the whole Bible, which has been loaded, to the frame with its verses. */
export async function timeToSearch(page: Page, app: string): Promise<number> {
  await page.goto('about:blank');
  await page.goto(`${app}/read/`, { waitUntil: 'networkidle' });
  await page.keyboard.press('Control+f');
  await page.locator('#irsInput').fill('no such words');
  await page.getByText('No results').waitFor();
  return page.evaluate(async (pause) => {
    const field = document.querySelector<HTMLInputElement>('#irsInput');
    const results = document.querySelector('#irsResults');
    if (!field || !results) throw new Error('The reader has no search.');
    const shown = new Promise<void>((resolve) => {
      const observer = new MutationObserver(() => requestAnimationFrame(() => setTimeout(resolve)));
      observer.observe(results, { childList: true });
    });
    const start = performance.now();
    field.value = 'melchisedec';
    field.dispatchEvent(new Event('input'));
    await shown;
    return performance.now() - start - pause;
  }, TYPING_PAUSE_MS);
}
