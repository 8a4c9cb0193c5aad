import type { Page } from 'playwright-core';
import type { Measurements } from '../measurement';

export const measurements: Measurements = async ({ newPage }) => {
  const page = await newPage();
  return [
    { name: 'open Quick Jump', target: 50, run: () => timeToOpen(page) },
    { name: 'follow a key in Quick Jump', target: 16, run: () => slowestKey(page, '1 Corinthians 13:4') },
    {
      name: 'follow a key while it answers',
      target: 16,
      run: () => slowestKey(page, 'weeping may stay for the night'),
    },
    {
      name: 'answer what is typed, the first time',
      target: 1000,
      run: () => timeToOpen(page).then(() => timeToAnswer(page, 'the truth will set you free')),
    },
    {
      name: 'answer what is typed, afterwards',
      target: 150,
      async run() {
        await timeToOpen(page);
        await timeToAnswer(page, 'the truth will set you free');
        return timeToAnswer(page, 'how do I forgive someone');
      },
    },
  ];
};

/** From a fresh page's first Ctrl+K to the frame in which the field has the focus. */
async function timeToOpen(page: Page): Promise<number> {
  await page.goto('about:blank');
  await page.goto('/read/#b=JHN&c=3', { waitUntil: 'networkidle' });
  // On a busy machine the scripts may still run when the network rests.
  await page.waitForFunction(() => window.QuickJump);
  return page.evaluate(async () => {
    const start = performance.now();
    document.dispatchEvent(new KeyboardEvent('keydown', { key: 'k', ctrlKey: true }));
    const frame = () => new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
    await frame();
    while (document.activeElement?.id !== 'qjmInput' && performance.now() < start + 10_000) await frame();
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

/** From the last key of a text to the frame with the verses that answer it. */
function timeToAnswer(page: Page, text: string): Promise<number> {
  return page.evaluate(async (text) => {
    const field = document.activeElement as HTMLInputElement;
    const verses = () =>
      [...document.querySelectorAll('.qjm-verse')].map((verse) => verse.textContent).join();
    const before = verses();
    const start = performance.now();
    field.value = text;
    field.dispatchEvent(new Event('input'));
    do await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
    while (verses() === before);
    return performance.now() - start;
  }, text);
}
