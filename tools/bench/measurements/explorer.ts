import type { Page } from 'playwright-core';
import type { Measurements } from '../measurement';
import { timeToOpen } from '../timing';

/** A phrase that fewer than 200 verses have, so the search reads all books. */
const PHRASE = '"in the beginning"';

export const measurements: Measurements = async ({ newPage }) => {
  const page = await newPage();
  const fresh = () => page.goto('/explorer/?mode=search', { waitUntil: 'networkidle' });
  const firstSearch = (until: 'first row' | 'end') => fresh().then(() => timeToFind(page, PHRASE, until));
  return [
    {
      name: 'open the explorer',
      target: 300,
      run: () => timeToOpen(page, '/explorer/', '#letterList button'),
    },
    { name: 'search the Bible: the first rows', target: 100, run: () => firstSearch('first row') },
    { name: 'search the whole Bible the first time', target: 500, run: () => firstSearch('end') },
    {
      name: 'search the whole Bible again',
      target: 50,
      run: () => firstSearch('end').then(() => timeToFind(page, 'grace', 'end')),
    },
    {
      name: 'find a verse that is remembered nearly right',
      target: 150,
      run: async () => {
        await firstSearch('end');
        await timeToFind(page, 'love is patient', 'end');
        return timeToFind(page, 'the truth will set you free', 'end');
      },
    },
  ];
};

function timeToFind(page: Page, query: string, until: 'first row' | 'end'): Promise<number> {
  return page.evaluate(
    async ([query, until]) => {
      const isThere = () =>
        until === 'end'
          ? document.querySelector('#kjvSearchStatus')?.textContent.includes('result')
          : document.querySelector('.exp-hit');
      const start = performance.now();
      window.ExplorerModes?.runCurrent(query);
      do await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
      while (!isThere());
      return performance.now() - start;
    },
    [query, until] as const,
  );
}
