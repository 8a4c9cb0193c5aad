import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPage } from '../../../tools/testing/page';

/** Presses keys one after another, and tells what has the focus then. */
async function press(page: Page, ...keys: string[]): Promise<string> {
  for (const key of keys) await page.keyboard.press(key);
  return page.evaluate(() => {
    const { id = '', ariaLabel, textContent } = document.activeElement ?? {};
    return (ariaLabel ?? textContent ?? id).trim();
  });
}

/** Goes past the bar and the rails, as whoever has no mouse does first. */
async function skip(page: Page, words: string): Promise<void> {
  expect(await press(page, 'Tab')).toBe(words);
  expect(await page.locator('.hub-skip').evaluate((way) => getComputedStyle(way).opacity)).toBe('1');
  await press(page, 'Enter');
}

test('in the reader a verse is a few keys from the start, its note a few more, and each list one step', async () => {
  const page = await openPage('/read/#b=PSA&c=119');
  await page.locator('#v-176').waitFor();
  await page.locator('.votd-banner').getByRole('button', { name: 'Dismiss' }).click();
  await page.reload();
  await page.locator('#v-176').waitFor();
  await skip(page, 'Skip to the text');
  expect(await press(page, 'Tab')).toBe('Psalms 119:1');
  expect(await press(page, 'ArrowDown', 'ArrowDown', 'Enter')).toBe('Psalms 119:3');
  expect(await press(page, 'Tab', 'Tab', 'Tab')).toContain('Add my study note');

  await page.locator('#railBookSearch').focus();
  expect(await press(page, 'Tab')).toBe('Psalms');
  expect(await press(page, 'Tab')).toBe('Chapter 119');
  // The keys that turn pages choose a chapter here, until the mouse is used.
  expect(await press(page, 'ArrowRight', 'Enter', 'Tab')).toBe('Psalms 120:1');
  await page.locator('#v-3').click();
  await press(page, 'ArrowDown', 'ArrowRight');
  await page.locator('.ch-title', { hasText: 'Psalms 121' }).waitFor();
});

test("in the atlas a place's card follows its mark, and Escape closes it", async () => {
  const page = await openPage('/atlas/#tool=paul');
  await page.waitForFunction(() => window.AtlasCore?.isReady());
  await skip(page, 'Skip to the map');
  expect(await press(page, 'Tab', 'ArrowRight', 'ArrowDown')).toContain('Salamis');
  expect(await press(page, 'Enter', 'Tab')).toBe('Acts 13:5');
  expect(await press(page, 'Escape')).toContain('Salamis');
  expect(await page.locator('.leaflet-popup').count()).toBe(0);
  expect(await press(page, 'Tab')).toBe('Zoom in');
});

test("on the timeline an event's details follow its mark, and Escape leads back to it", async () => {
  const page = await openPage('/timeline/');
  await page.locator('.tl-marker').first().waitFor();
  await skip(page, 'Skip to content');
  expect(await press(page, 'Tab', 'Enter', 'ArrowRight', 'Enter')).toBe('The Fall');
  expect(await press(page, 'Tab')).toBe('Close event details');
  expect(await press(page, 'Tab', 'Escape')).toBe('The Fall');
  await page.locator('#tlDetail').waitFor({ state: 'hidden' });
});
