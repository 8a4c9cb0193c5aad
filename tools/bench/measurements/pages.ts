import type { Page } from 'playwright-core';
import { pages } from '../../../app/site/pages';
import { wellFilled } from '../../testing/well-filled';
import type { Measurements } from '../measurement';

/** Every page of a release, with work in every store. What a tool must show by when stands in the tool's own file. */
export const measurements: Measurements = async ({ newPage }) => {
  const page = await newPage({ storage: wellFilled(), viewport: { width: 1440, height: 900 } });
  return pages
    .filter(({ developmentOnly }) => !developmentOnly)
    .map(({ path }) => ({ name: `open ${path}`, run: () => timeToLoad(page, path) }));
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
