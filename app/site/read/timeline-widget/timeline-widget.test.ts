/*
 * Tries the timeline box and its dialog in a real page, from a book's events to the selected verse
 * and back. The first test is one chain: each step starts from what the step before it left on the
 * page.
 */
import { expect, test } from 'vitest';
import { openPage } from '../../../../tools/testing/page';

test("the events of the reader's book, and the way from one of them to its verse", async () => {
  const page = await openPage('/read/#b=NAM&c=1&v=1');
  // The box must be a direct child of the rail. Locators search anew at each use, so this one
  // still fits after the box is rebuilt.
  const box = page.locator('#studyPane > #qvTimelineWidget');
  const title = box.getByText('Biblical Timeline');
  await title.click();
  expect(await box.getByRole('button').allInnerTexts()).toEqual([
    expect.stringContaining('~660 BC · Nahum 1:1'),
  ]);
  await box.getByRole('button').click();
  const dialog = page.getByRole('dialog');
  expect(await dialog.innerText()).toContain('MONARCHY · ~660 BC');
  await page.keyboard.press('Escape');
  expect(await dialog.count()).toBe(0);
  expect(await page.locator('#v-1.sel').count()).toBe(1);

  // Two events in a row: the second has to replace the first, or a dialog would be left at the
  // count below.
  await page.evaluate(() => {
    window.QvTimeline?.showDetail('nahum');
    window.QvTimeline?.showDetail('david_anointed');
  });
  await dialog.getByText('1 Samuel 16:13').click();
  await page.locator('#v-13.sel').waitFor();
  expect(new URL(page.url()).hash).toBe('#b=1SA&c=16&v=13');
  expect(await dialog.count()).toBe(0);
  // The list was opened for Nahum; the box for 1 Samuel is a new one and starts folded.
  expect(await box.locator('details[open]').count()).toBe(0);

  await page.evaluate(() => window.goToBook?.('JOB'));
  await title.click();
  await box.getByText('No timeline events for this book.').waitFor();
});

test('the events are properties of the page, for tools that wait for them', async () => {
  const page = await openPage('/read/');
  // Reads them through `window`, where a script's top-level `const` would not appear.
  const found = await page.evaluate(() => [window.TIMELINE_EVENTS?.length, window.BOOK_EVENTS?.NAM]);
  expect(found).toEqual([106, ['nahum']]);
});
