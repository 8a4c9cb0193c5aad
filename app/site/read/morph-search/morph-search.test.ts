import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModule } from '../../../../tools/testing/page';

/**
 * Chapter and verse are text here, and the verse holds angle brackets, to show that numbers reach
 * the reader and that the verse isn't taken for markup.
 */
const occurrence = {
  ref: 'John 3:16',
  book: 'JHN',
  chapter: '3',
  verse: '16',
  text: 'For God so loved <the> world',
  matchedWords: ['love'],
};

/** The drawer, opened, with a service that answers each search by the given reply and lists what it was asked. */
async function openDrawer(reply: (query: URLSearchParams) => Parameters<Route['fulfill']>[0]) {
  const asked: string[] = [];
  const answer = (route: Route) => {
    const { searchParams } = new URL(route.request().url());
    // Recorded as "G26 auto", so that a test can compare number, scope and order at once.
    asked.push(`${searchParams.get('strong')} ${searchParams.get('scope')}`);
    return route.fulfill(reply(searchParams));
  };
  const page = await openModule('shared/morph-search', {
    body: '<link rel="stylesheet" href="/shared/hub-chrome.css">',
    replies: { '**/api/morph-search?*': answer },
  });
  await page.evaluate(() => window.QvMorphSearch?.open());
  await page.clock.runFor(100);
  return { page, asked };
}

const status = (page: Page) => page.locator('#qvMsStatus').innerText();

test('a number is searched when the typing pauses, and its verses open in the reader', async () => {
  const { page, asked } = await openDrawer(({ size }) => ({ json: { results: size ? [occurrence] : [] } }));
  await page.keyboard.type('g');
  // As long as TYPING_PAUSE_MS in the drawer: a shorter step would leave the search waiting. The
  // "g" alone brings the hint and no request.
  await page.clock.runFor(400);
  expect(await status(page)).toBe("Enter a Strong's number (e.g. G26 or H430)");
  await page.keyboard.type('26');
  await page.clock.runFor(400);
  await page.getByText('1 occurrence of G26').waitFor();
  expect(await page.locator('mark').allInnerTexts()).toEqual(['love']);

  await page.getByRole('button', { name: 'NT Only' }).click();
  await page.getByRole('button', { name: 'Auto' }).click();
  // Three lists were shown for two requests: the return to Auto is answered from what the drawer
  // remembers.
  await expect.poll(() => asked).toEqual(['G26 auto', 'G26 NT']);

  // Not awaited yet, because the promise resolves only when the click below calls goToBook.
  // Awaiting it here would never end.
  const arrival = page.evaluate(
    () =>
      new Promise((resolve) => Object.assign(window, { goToBook: (...place: unknown[]) => resolve(place) })),
  );
  await page.getByText('For God so loved <the> world').click();
  expect(await arrival).toEqual(['JHN', 3, 16]);
  await page.getByRole('dialog').waitFor({ state: 'hidden' });
});

test('a search that fails says so, and asks again the next time', async () => {
  let isDown = true;
  // The empty object has no results field, which findOccurrences reads as an empty list once the
  // status is 200.
  const { page, asked } = await openDrawer(() => ({ status: isDown ? 503 : 200, json: {} }));
  await page.keyboard.type('H430');
  // Enter submits the form, so the search starts without the typing pause.
  await page.keyboard.press('Enter');
  await page.getByText('Search failed. Try again.').waitFor();
  expect(await page.getByText('Look it up in the concordance').getAttribute('href')).toBe('/strongs/?q=h430');
  isDown = false;
  await page.getByRole('button', { name: 'Search' }).click();
  await page.getByText('No results for H430').waitFor();
  // One request failed and one was answered. A third would mean that the delayed search from
  // typing had run as well.
  expect(asked.length).toBe(2);

  await page.getByRole('textbox').press('Escape');
  await page.getByRole('dialog').waitFor({ state: 'hidden' });
  await page.evaluate(() => window.QvMorphSearch?.open());
  expect(await page.getByRole('textbox').inputValue()).toBe('H430');
  expect(await status(page)).toBe('No results for H430');
});
