import type { Page } from 'playwright-core';
import type { Measurements } from '../measurement';
import { fullNotebook } from '../notebook';
import { timeToOpen, timeToType } from '../timing';

export const measurements: Measurements = async ({ newPage }) => {
  const page = await newPage({ storage: fullNotebook() });
  const open = (itsPage = page) => itsPage.goto('/notebook/', { waitUntil: 'networkidle' });
  const fullPage = await newPage({ storage: fullNotebook(1500) });
  /** The last key of a word, among the notes that its beginning has left. */
  const search = async (beginning: string, key: string) => {
    await open(fullPage);
    await fullPage.locator('#nb-search').fill(beginning);
    return timeToType(fullPage, '#nb-search', key);
  };
  const typeKey = async (itsPage: Page) => {
    await open(itsPage);
    await itsPage.locator('#nb-body').press('a');
    return timeToType(itsPage, '#nb-body', 'b');
  };
  return [
    {
      name: 'open the page with 300 notes',
      target: 300,
      run: () => timeToOpen(page, '/notebook/', '#nb-body'),
    },
    {
      name: 'search its notes',
      target: 30,
      async run() {
        await open();
        return timeToType(page, '#nb-search', '7');
      },
    },
    { name: 'search 1,500 notes', target: 50, run: () => search('fait', 'h') },
    { name: 'search 1,500 notes for a misspelt word', target: 100, run: () => search('thuogh', 't') },
    {
      name: 'take the search back',
      target: 30,
      async run() {
        await open();
        await page.locator('#nb-search').fill('7');
        await page.locator('#nb-search').selectText();
        return timeToType(page, '#nb-search', ' ');
      },
    },
    { name: 'type a key into a note', target: 16, run: () => typeKey(page) },
    { name: 'type a key among 1,500 notes', target: 16, run: () => typeKey(fullPage) },
  ];
};
