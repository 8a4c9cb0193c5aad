import type { Page } from 'playwright-core';
import type { Measurements } from '../measurement';

export const measurements: Measurements = async ({ newPage }) => {
  const page = await newPage();
  return [
    { name: 'open Quick Jump', target: 50, run: () => timeToOpen(page) },
    { name: 'follow a key in Quick Jump', target: 16, run: () => slowestKey(page, '1 Corinthians 13:4') },
  ];
};

/** From a fresh page's first Ctrl+K to the frame in which the field has the focus. */
async function timeToOpen(page: Page): Promise<number> {
  await page.goto('about:blank');
  await page.goto('/read/#b=JHN&c=3', { waitUntil: 'networkidle' });
  return page.evaluate(async () => {
    const start = performance.now();
    document.dispatchEvent(new KeyboardEvent('keydown', { key: 'k', ctrlKey: true }));
    await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
    if (document.activeElement?.id !== 'qjmInput') throw new Error('Quick Jump is not ready for keys.');
    return performance.now() - start;
  });
}

/** The most that any key of the text takes until its rows are laid out. */
async function slowestKey(page: Page, text: string): Promise<number> {
  await timeToOpen(page);
  return page.evaluate(async (text) => {
    const field = document.activeElement as HTMLInputElement;
    let slowest = 0;
    for (const character of text) {
      await new Promise(requestAnimationFrame);
      const start = performance.now();
      field.value += character;
      field.dispatchEvent(new Event('input'));
      field.getBoundingClientRect();
      slowest = Math.max(slowest, performance.now() - start);
    }
    return slowest;
  }, text);
}
