/*
 * Tests the reading record in the browser: first in the reader, with two days already in storage,
 * then between two pages of one browser context, which share their storage and must hear of each
 * other's chapters.
 */
import { expect, test } from 'vitest';
import { openModule, openPage } from '../../../../tools/testing/page';

const KEY = 'zan_rp_sessions_v1';
const read = (...days: string[]) =>
  JSON.stringify(days.map((day) => ({ bid: 'GEN', chapter: 1, ts: Date.parse(`${day}T12:00:00Z`) })));

test('opening a chapter continues the streak, which the reader tells and shows', async () => {
  const page = await openPage('/read/#b=JHN&c=3', {
    now: '2026-03-01T12:00:00Z',
    storage: { [KEY]: read('2026-02-27', '2026-02-28') },
  });
  await page.getByText('3 day streak! 🔥').waitFor();
  const box = page.locator('#qvRpWidget');
  // Two stored days and today make a streak of 3. Genesis 1 was read on both stored days and
  // counts once, so with John 3 there are 2 chapters.
  expect(await box.locator('strong').allTextContents()).toEqual(['3', '2']);
  expect(await box.getByText('View All →').getAttribute('href')).toBe('/progress/');
});

test('two open pages keep each other’s chapters, and hear of them', async () => {
  const page = await openModule('shared/reading-progress');
  const other = await page.context().newPage();
  await other.goto(page.url());
  // The handle keeps the array alive in the page, where later changes go on filling it.
  const totals = await page.evaluateHandle(() => {
    const heard: (number | undefined)[] = [];
    window.QvReadingProgress?.onChange(() => heard.push(window.QvReadingProgress?.getTotalChapters()));
    return heard;
  });
  await other.evaluate(() => window.QvReadingProgress?.trackChapter('GEN', 1));
  await page.waitForFunction((heard) => heard[0] === 1, totals);
  await page.evaluate(() => window.QvReadingProgress?.trackChapter('GEN', 2));
  // The same chapter on the same day adds nothing, so the total stays at 2.
  await page.evaluate(() => window.QvReadingProgress?.trackChapter('GEN', 2));
  await other.waitForFunction(() => window.QvReadingProgress?.getTotalChapters() === 2);
  expect(await other.evaluate(() => window.QvReadingProgress?.getTopBooks())).toEqual([
    { bid: 'GEN', count: 2 },
  ]);
  expect(await other.evaluate(() => window.QvReadingProgress?.getWeeklyActivity(1).at(-1))).toBe(2);
});
