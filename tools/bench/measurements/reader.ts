import type { Page } from 'playwright-core';
import type { Measurements } from '../measurement';
import { timeToOpen } from '../timing';

export const measurements: Measurements = async ({ newPage }) => {
  const page = await newPage();
  return [
    { name: 'open the reader', target: 250, run: () => timeToOpen(page, '/read/?ref=John+3:16', '#v-16') },
    { name: 'open a book', target: 200, run: () => timeToChapter(page, 'GEN', ['PSA', 23]) },
    { name: 'turn to its longest chapter', target: 50, run: () => timeToChapter(page, 'PSA', ['PSA', 119]) },
    { name: 'search the whole Bible', target: 300, run: () => timeToSearch(page) },
  ];
};

/** From the wish for a chapter to its first frame, in milliseconds, in a reader that has a book open. */
async function timeToChapter(
  page: Page,
  openBook: string,
  to: [book: string, chapter: number],
): Promise<number> {
  // The reader is opened from another page, or only the fragment would change and books would stay in memory.
  await page.goto('about:blank');
  await page.goto(`/read/#b=${openBook}&c=1`, { waitUntil: 'networkidle' });
  return page.evaluate(async ([book, chapter]) => {
    const start = performance.now();
    await window.goToBook?.(book, chapter);
    await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
    return performance.now() - start;
  }, to);
}

/** How long the reader waits for more to be typed. */
const TYPING_PAUSE_MS = 300;

/** From the start of a search through the whole Bible, which has been loaded, to the frame with its verses. */
async function timeToSearch(page: Page): Promise<number> {
  await page.goto('about:blank');
  await page.goto('/read/', { waitUntil: 'networkidle' });
  await page.keyboard.press('Control+f');
  await page.locator('#irsInput').fill('xqzvk');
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
