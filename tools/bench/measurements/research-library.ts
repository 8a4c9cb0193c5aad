import type { Page } from 'playwright-core';
import { libraryExport } from '../../../app/site/research/core/backup';
import { libraryInUse } from '../../testing/research';
import type { Measurements } from '../measurement';

export const measurements: Measurements = async ({ newPage }) => {
  const page = await newPage();
  const fresh = () => page.goto('/explorer/', { waitUntil: 'networkidle' });
  await fresh();
  await page.evaluate(
    (file) => window.ChatHistory?.importLibrary(file),
    libraryExport(libraryInUse(50, 200), 0),
  );
  return [
    { name: 'open a full research library', target: 50, run: () => fresh().then(() => timeToList(page)) },
    {
      name: 'search a full research library',
      target: 50,
      async run() {
        await fresh();
        await timeToList(page);
        await page.locator('.exp-lib-row').nth(249).waitFor();
        return timeToList(page, 'grace');
      },
    },
  ];
};

/** To the first frame with rows: from the wish to open the drawer, or from a query's last key. */
function timeToList(page: Page, query?: string): Promise<number> {
  return page.evaluate(async (query) => {
    const field = document.querySelector<HTMLInputElement>('.exp-lib input[type="search"]');
    const start = performance.now();
    if (field && query) Object.assign(field, { value: query }).dispatchEvent(new Event('input'));
    else window.ChatHistoryUI?.open();
    const hasRows = () =>
      new Promise((drawn) =>
        requestAnimationFrame(() => {
          const isThere = document.querySelector('.exp-lib-row') !== null;
          const afterFrame = new MessageChannel();
          afterFrame.port1.onmessage = () => drawn(isThere);
          afterFrame.port2.postMessage(0);
        }),
      );
    while (!(await hasRows()));
    return performance.now() - start;
  }, query);
}
