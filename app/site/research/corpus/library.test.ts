/*
 * Drives the library page in a real browser, with the service's replies made up by the tests. It
 * covers the page without its service, a retry after a failure, browsing, searching and reading,
 * and what copying out of a book puts on the clipboard. Since the page paints in its own time, the
 * tests wait or poll for a state before they check what depends on it.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPage } from '../../../../tools/testing/page';
import { researchReplies } from '../../../../tools/testing/research';

const titles = (page: Page) => page.locator('.lib-card h2').allTextContents();

test('this edition has no books, and says where they are', async () => {
  // Opens straight at a place in a book, with an encoded space in its slug, so the explanation has
  // to appear for a deep link as well as for the search below.
  const page = await openPage('/library/#/a%20book/3');
  const why = page.getByText('They belong to the website, which this edition doesn’t ask.');
  await why.waitFor();
  await page.fill('#lib-search', 'grace');
  await page.getByRole('tab', { name: 'Search Results', selected: true }).waitFor();
  await why.waitFor();
  expect([await page.isHidden('#lib-topics'), await page.isVisible('#lib-reader')]).toEqual([true, false]);
});

test('a service that is down can be asked again', async () => {
  // The route reads this flag at each request, so changing it later brings the service back
  // without a new route.
  let isDown = true;
  const topics = (route: Route) =>
    isDown ? route.fulfill({ status: 503 }) : route.fulfill({ json: { topics: [] } });
  // The topics route comes after the spread and so replaces any reply listed there under the same
  // pattern.
  const page = await openPage('/library/', { replies: { ...researchReplies, '**/api/dr-topics': topics } });
  await page.getByText('/api/dr-topics → 503').waitFor();
  isDown = false;
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect.poll(() => titles(page)).toContain('What Shall We Do?');
});

test('the corpus is browsed, searched and read', async () => {
  const page = await openPage('/library/', { replies: researchReplies });
  await page.selectOption('#lib-work-type', 'tract');
  await expect.poll(() => titles(page)).toEqual(['What Shall We Do?']);
  expect(await page.textContent('.lib-card .hub-hint')).toBe('J. T. Whitlow · 1919 · 8 pp.');

  // A topic is pressed with no words typed, and the page still moves to the search results.
  await page.getByRole('button', { name: 'Holiness' }).click();
  await expect.poll(() => titles(page)).toEqual(['The Latter Rain Herald, June 1917']);
  expect(await page.textContent('[role="tab"].active')).toBe('Search Results');
  await page.click('.hub-card-link');
  const distance = () =>
    page.evaluate(() => {
      // A missing element gives NaN, which is not less than 2, so the poll goes on until both
      // exist and the passage stands at the top of the reader.
      const top = (id: string) => document.getElementById(id)?.getBoundingClientRect().top ?? Number.NaN;
      return Math.abs(top('chunk-14') - top('lib-reader-body'));
    });
  await expect.poll(distance).toBeLessThan(2);
  expect(await page.textContent('#lib-reader-meta')).toBe('June 1917 · periodical-issue');
  await page.click('#lib-reader-close');
  await page.getByRole('button', { name: 'All topics' }).click();

  // Routes are kept here unanswered, which holds the search open for as long as the test likes. A
  // route added later is asked before the earlier ones.
  const waiting: Route[] = [];
  await page.route('**/api/dr-search?*', (route) => void waiting.push(route));
  await page.fill('#lib-search', 'slow');
  // The request must be caught before the field is cleared. Otherwise `waiting[0]` could be
  // undefined below, and the late reply would never be sent.
  await expect.poll(() => waiting.length).toBe(1);
  await page.fill('#lib-search', '');
  await expect.poll(() => titles(page)).toEqual(['What Shall We Do?']);
  // The answer is empty on purpose: if the page painted it, the card would vanish, and the last
  // check of this test would fail.
  await waiting[0]?.fulfill({ json: { results: [] } });

  await page.goto('/library/#/one-lord');
  await page.locator('#lib-reader-title', { hasText: 'One Lord' }).waitFor();
  await page.goBack();
  await page.locator('#lib-reader').waitFor({ state: 'hidden' });
  expect(await titles(page), 'a late search paints nothing').toEqual(['What Shall We Do?']);
});

test('a sentence out of a book is quoted with its source in a sermon or a note, and others get the words', async () => {
  const page = await openPage('/library/#/what-shall-we-do', { replies: researchReplies });
  const text = page.locator('#chunk-14 p');
  await text.waitFor();
  const copied = await text.evaluate(({ childNodes }) => {
    // Offsets in a text node count characters, while those in an element count children, so the
    // selection needs the paragraph's own text node.
    const words = [...childNodes].find((node) => node instanceof Text);
    if (!words) return [];
    getSelection()?.setBaseAndExtent(words, 0, words, 40);
    const clipboardData = new DataTransfer();
    // The event carries its own `DataTransfer`, so what the page's copy handler writes can be read
    // back without the system's clipboard.
    words.dispatchEvent(new ClipboardEvent('copy', { clipboardData, bubbles: true, cancelable: true }));
    return ['text/plain', 'application/x-qv-note'].map((type) => clipboardData.getData(type));
  });
  // Exactly the 40 selected characters, with no source added: this is what other programs receive.
  expect(copied[0]).toBe('Grace is not the wages of the worker but');
  expect(copied[1]).toBe(`“${copied[0]}” — What Shall We Do? · J. T. Whitlow · 1919 · §14`);
});
