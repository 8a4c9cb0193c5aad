import type { Page } from 'playwright-core';
import type { Measurements } from '../measurement';
import { fullNotebook, timeToType } from '../notebook';

export const measurements: Measurements = async ({ newPage }) => {
  const page = await newPage({ storage: fullNotebook() });
  return [
    { name: 'open the drawer with 300 notes', target: 100, run: () => timeToDrawer(page) },
    {
      name: 'search its notes',
      target: 30,
      async run() {
        await timeToDrawer(page);
        return timeToType(page, '.bn-search input', '7');
      },
    },
    {
      name: 'type a key into a note',
      target: 16,
      async run() {
        await timeToDrawer(page);
        await page.locator('.bn-card-title').first().click();
        await page.locator('.bn-note-body').press('a');
        return timeToType(page, '.bn-note-body', 'b');
      },
    },
  ];
};

/** From the click on its button, in a reader that has just opened, to its first frame. */
async function timeToDrawer(page: Page): Promise<number> {
  await page.goto('about:blank');
  await page.goto('/read/', { waitUntil: 'networkidle' });
  return page.locator('.bn-fab').evaluate(async (button: HTMLElement) => {
    const start = performance.now();
    button.click();
    await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
    return performance.now() - start;
  });
}
