/*
 * Drives the progress page in a browser with a set clock. The first test follows one tracked
 * chapter into the figures, tiles and charts, then lets two days pass; the second blocks the
 * script that keeps the records.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { expectText, openPage } from '../../../tools/testing/page';

const WEDNESDAY = '2026-03-04T09:00:00';
const figures = (page: Page) => page.locator('#statRow strong').allTextContents();

test('the first chapter shows in every section, and the charts can be read by keyboard', async () => {
  const page = await openPage('/progress/', { now: WEDNESDAY, viewport: { width: 1440, height: 900 } });
  await expect.poll(() => figures(page)).toEqual(['0', '0', '0', '0']);
  await expectText(page, '#topBooksList').toMatch(/No chapters read yet\.\s+Start reading →/);

  await page.evaluate(() => window.QvReadingProgress?.trackChapter('GEN', 1));
  await expect.poll(() => figures(page)).toEqual(['1', '1', '1', '1']);
  await expectText(page, '[data-book=GEN] small').toBe('2%');
  const count = (selector: string) => page.locator(selector).count();
  expect(await count('.pg-book')).toBe(66);
  expect(await count('[data-book=GEN] [title]')).toBe(50);
  expect(await count('[data-book=PSA] [title]')).toBe(0);
  // 51 full weeks and the four days from Sunday to Wednesday: 357 + 4 = 361.
  expect(await count('.pg-day')).toBe(358 + 3);
  expect(await page.locator('.pg-weeks rect').last().getAttribute('height')).toBe('100');

  await page.locator('#heatmapWrap .qv-chart').focus();
  await expectText(page, '#heatmapWrap output').toBe('Mar 4, 2026: 1 chapter read');
  // Today is the last mark, so ArrowRight changes nothing. ArrowLeft goes back a week and ArrowUp
  // a day, eight days in all, from 4 March to 24 February.
  for (const key of ['ArrowRight', 'ArrowLeft', 'ArrowUp']) await page.keyboard.press(key);
  await expectText(page, '#heatmapWrap output').toBe('Feb 24, 2026: 0 chapters read');
  await page.keyboard.press('Tab');
  await expectText(page, '#weeklyChartWrap output').toBe('3/4: 1 chapter');

  await page.evaluate(() => window.QvReadingProgress?.trackChapter('<b>X', 1));
  await expectText(page, '#topBooksList').toMatch(/Genesis\s+1\s+<b>X\s+1/);
  await page.getByRole('link', { name: 'Bible Coverage' }).click();
  expect(await page.locator('#sectionLinks [aria-current]').allTextContents()).toEqual([
    expect.stringContaining('Bible Coverage'),
  ]);

  // It is Friday now: Wednesday is neither today nor yesterday, so the streak is over, and the
  // page has to redraw by itself to show it.
  await page.clock.fastForward('48:00:00');
  await expect.poll(() => figures(page).then(([streak]) => streak)).toBe('0');
});

test('without the reading records the page points to the reader', async () => {
  const page = await openPage('/progress/', {
    replies: { '**/shared/reading-progress.js': (route: Route) => route.abort() },
  });
  // Twenty looks have 19 waits of 150 ms between them, so the page gives up after 2850 ms.
  await page.clock.runFor(3000);
  await expect.poll(() => figures(page)).toEqual(['0', '0', '0', '0']);
  expect(await page.getByRole('link', { name: 'Open Reader →' }).count()).toBe(4);
});
