import type { Page } from 'playwright-core';
import { pages } from '../../../app/site/pages';
import { fillParts, onDevice } from '../../testing/parts';
import { tenYears } from '../../testing/ten-years';
import { wellFilled } from '../../testing/well-filled';
import type { Measurements } from '../measurement';

/**
 * Every page of a release, with some work in every store and with that of ten years. What a tool must show by when stands
 * in the tool's own file.
 */
export const measurements: Measurements = async ({ newPage }) => {
  const viewport = { width: 1440, height: 900 };
  const page = await newPage({ storage: wellFilled(), viewport });
  const data = onDevice(tenYears(Date.now()));
  const full = await newPage({ storage: { ...wellFilled(), ...data.storage }, viewport });
  await fillParts(full, data);
  return pages
    .filter(({ developmentOnly }) => !developmentOnly)
    .flatMap(({ path }) => [
      { name: `open ${path}`, run: () => timeToLoad(page, path) },
      { name: '  after ten years', run: () => timeToLoad(full, path) },
    ]);
};

/** From the address to the first frame after all scripts have run; where a page leads on, those of the next. */
async function timeToLoad(page: Page, address: string): Promise<number> {
  await page.goto('about:blank');
  const start = performance.now();
  await page.goto(address, { waitUntil: 'commit' });
  // A page that only leads on has no styles.
  await page.waitForFunction(() => document.readyState === 'complete' && document.styleSheets.length > 0);
  await page.evaluate(() => new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn))));
  return performance.now() - start;
}
