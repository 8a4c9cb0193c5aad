import type { Page } from 'playwright-core';
import type { Measurements } from '../measurement';
import { timeToOpen } from '../timing';

export const measurements: Measurements = async ({ newPage }) => {
  const page = await newPage();
  return [
    {
      name: 'open the concordance at G26',
      target: 500,
      run: () => timeToOpen(page, '/strongs/?s=G26', '.vcard'),
    },
    { name: 'look up H3068', target: 200, run: () => timeToResults(page, 'H3068') },
    { name: 'find the word "the"', target: 300, run: () => timeToResults(page, 'the') },
    { name: 'turn a page of results', target: 50, run: () => timeToTurn(page) },
    { name: 'suggest words', target: 16, run: () => timeToSuggest(page, '/strongs/') },
    { name: 'suggest entries', target: 16, run: () => timeToSuggest(page, '/strongs/?tab=hb') },
  ];
};

/** At its own address a page would bring back the results that it was left with, and have their verses already. */
async function openAnew(page: Page, address: string): Promise<void> {
  await page.goto('about:blank');
  await page.goto(address, { waitUntil: 'networkidle' });
}

/** From a search to the frame with its verses, on a page that has shown an entry and is back at its home. */
async function timeToResults(page: Page, query: string): Promise<number> {
  await openAnew(page, '/strongs/?s=G26');
  await page.locator('#tab-conc').click();
  return page.evaluate(async (text) => {
    const start = performance.now();
    await window.doSearch?.(text);
    await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
    return performance.now() - start;
  }, query);
}

async function timeToTurn(page: Page): Promise<number> {
  await openAnew(page, '/strongs/?s=H3068');
  return page
    .getByRole('button', { name: 'Next ›' })
    .first()
    .evaluate(async (next: HTMLElement) => {
      const start = performance.now();
      next.click();
      do await new Promise((drawn) => requestAnimationFrame(() => setTimeout(drawn)));
      while (!document.querySelector('[data-occ="61"]'));
      return performance.now() - start;
    });
}

/** From a word's second key until its suggestions are laid out. */
async function timeToSuggest(page: Page, address: string): Promise<number> {
  await page.goto(address, { waitUntil: 'networkidle' });
  await page.locator('#search').fill('s');
  await page.locator('#suggest').waitFor();
  return page.locator('#search').evaluate(async (field: HTMLInputElement) => {
    const box = document.querySelector('#suggest') as HTMLElement;
    const changed = new Promise((resolve) => {
      new MutationObserver(resolve).observe(box, { subtree: true, characterData: true });
    });
    const start = performance.now();
    field.value = 'sp';
    field.dispatchEvent(new Event('input'));
    await changed;
    box.getBoundingClientRect();
    return performance.now() - start;
  });
}
