/*
 * Drives the compare box in a Playwright page whose comparison service is replaced by a fixed
 * answer, and checks the service's book codes directly. Texts load only while the box is open, so
 * the browser tests expand it before they look at results.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPage } from '../../../../tools/testing/page';
import { serviceRef } from './texts';

/** The reader at John 3:16, with a service that has nothing but the World English Bible. */
async function openReader() {
  const asked: string[] = [];
  const answer = (route: Route) => {
    const { searchParams } = new URL(route.request().url());
    // A plus sign in a query reads as a space, so "joh+3:16" shows up here only if the page sent
    // it encoded.
    asked.push(`${searchParams.get('ref')} ${searchParams.get('versions')}`);
    return route.fulfill({ json: { results: [{ version: 'web', text: '<i>God</i> so loved' }] } });
  };
  const page = await openPage('/read/#b=JHN&c=3&v=16', { replies: { '**/api/compare-verse?*': answer } });
  await page.locator('#qvCompareBox').waitFor();
  return { page, asked };
}

const expand = (page: Page) => page.getByText('Compare Translations').click();
const texts = (page: Page) => page.locator('#qvCompareResults p').allInnerTexts();

test('the box follows the selected verse, as open as it was', async () => {
  const { page, asked } = await openReader();
  await expand(page);
  await expect.poll(() => texts(page)).toEqual(['<i>God</i> so loved', 'Unavailable']);
  await page.locator('#v-17').click();
  await expect.poll(() => texts(page)).toEqual(['<i>God</i> so loved', 'Unavailable']);
  expect(asked).toEqual(['joh+3:16 web,asv', 'joh+3:17 web,asv']);

  // Choosing 17 again lets it go, which removes the box and forgets that it was open; so the one
  // for 18 starts closed.
  await page.locator('#v-17').click();
  expect(await page.locator('#qvCompareBox').count()).toBe(0);
  await page.locator('#v-18').click();
  await page.locator('#qvCompareDet:not([open])').waitFor();
});

test('up to three translations are chosen, and shown in that order', async () => {
  const { page } = await openReader();
  await expand(page);
  const toggle = (label: string) => page.locator('.compare-picker').getByText(label).click();
  // From WEB and ASV, the first click takes WEB away and the third puts it back at the end; YLT
  // would be a fourth and is refused.
  for (const label of ['WEB', 'Darby', 'WEB', 'YLT']) await toggle(label);
  await expect
    .poll(() => page.locator('#qvCompareResults h4').allInnerTexts())
    .toEqual(['ASV (1901)', 'Darby (1890)', 'WEB (World English)']);

  // An empty choice lasts only until the reload, after which WEB and ASV are chosen again.
  for (const label of ['ASV', 'Darby', 'WEB']) await toggle(label);
  expect(await texts(page)).toEqual(['Select translations above.']);
  await page.reload();
  await page.locator('#qvCompareBox').waitFor();
  expect(await page.locator('.compare-picker .active').allTextContents()).toEqual([
    'WEB (World English)',
    'ASV (1901)',
  ]);
});

test('the service has codes of its own for some books', () => {
  const refs = [serviceRef('GEN', 1, 1), serviceRef('JOL', 2, 28), serviceRef('1JN', 4, 8)];
  expect(refs).toEqual(['gen+1:1', 'joe+2:28', '1jo+4:8']);
});
