import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPage } from '../../../../tools/testing/page';
import { researchReplies } from '../../../../tools/testing/research';

const titles = (page: Page) => page.locator('.lib-card h2').allTextContents();

test('in this edition the library says that it could not be loaded', async () => {
  const page = await openPage('/library/#/a%20book/3');
  await page.getByText('Failed to open. /api/dr-doc?slug=a%20book → 404').waitFor();
  await page.keyboard.press('Escape');
  await page.selectOption('#lib-work-type', 'tract');
  expect(await page.textContent('#lib-content')).toMatch(
    /Couldn't load the library. Try refreshing.\s*\/api\/dr-\w+ → 404/,
  );
  expect(await page.isHidden('#lib-topics')).toBe(true);
});

test('the corpus is browsed, searched and read', async () => {
  const page = await openPage('/library/', { replies: researchReplies });
  await page.selectOption('#lib-work-type', 'tract');
  await expect.poll(() => titles(page)).toEqual(['What Shall We Do?']);
  expect(await page.textContent('.lib-card .hub-hint')).toBe('J. T. Whitlow · 1919 · 8 pp.');

  await page.getByRole('button', { name: 'Holiness' }).click();
  await expect.poll(() => titles(page)).toEqual(['The Latter Rain Herald, June 1917']);
  expect(await page.textContent('[role="tab"].active')).toBe('Search Results');
  await page.click('.hub-card-link');
  const distance = () =>
    page.evaluate(() => {
      const top = (id: string) => document.getElementById(id)?.getBoundingClientRect().top ?? Number.NaN;
      return Math.abs(top('chunk-14') - top('lib-reader-body'));
    });
  await expect.poll(distance).toBeLessThan(2);
  expect(await page.textContent('#lib-reader-meta')).toBe('June 1917 · periodical-issue');
  await page.click('#lib-reader-close');
  await page.getByRole('button', { name: 'All topics' }).click();

  const waiting: Route[] = [];
  await page.route('**/api/dr-search?*', (route) => void waiting.push(route));
  await page.fill('#lib-search', 'slow');
  await expect.poll(() => waiting.length).toBe(1);
  await page.fill('#lib-search', '');
  await expect.poll(() => titles(page)).toEqual(['What Shall We Do?']);
  await waiting[0]?.fulfill({ json: { results: [] } });

  await page.goto('/library/#/one-lord');
  await page.locator('#lib-reader-title', { hasText: 'One Lord' }).waitFor();
  await page.goBack();
  await page.locator('#lib-reader').waitFor({ state: 'hidden' });
  expect(await titles(page), 'a late search paints nothing').toEqual(['What Shall We Do?']);
});
