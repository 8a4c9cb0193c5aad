/*
 * The first test starts a page with storage almost used up and expects one notice, which a reload
 * doesn't repeat. The second types into a note on an exhausted device and counts the toasts
 * collected along the way.
 */
import { expect, test } from 'vitest';
import { openDrawer } from '../../../../../tools/testing/notebook-drawer';
import { collectToasts, exhaustDevice } from '../../../../../tools/testing/storage';

test('people hear once that room is running out, while their work still fits', async () => {
  // Between the warning's threshold, 0.85 × 5,242,880 = 4,456,448 characters, and the full
  // 5,242,880: the warning is due, yet its own mark can still be written.
  const storage = { ballast: 'x'.repeat(4_500_000) };
  const page = await openDrawer({ notes: [{ id: 'a', title: 'A', body: '' }] }, { storage });
  const notice = async () => {
    await page.clock.runFor(11_000);
    await page.evaluate(() => new Promise((resolve) => requestIdleCallback(resolve)));
    return page.locator('.hub-toast').allTextContents();
  };
  await expect.poll(notice).toEqual([expect.stringContaining('signed in and online')]);
  await page.reload();
  expect(await notice()).toEqual([]);
});

test('that storage is full is told once for a text that is typed, and anew for each press', async () => {
  const page = await openDrawer({ notes: [{ id: 'a', title: 'A', body: '' }] });
  await page.locator('.bn-card').first().click();
  await exhaustDevice(page);
  const told = await collectToasts(page);
  const text = page.locator('textarea');
  await text.pressSequentially('words');
  const notices = () => told.jsonValue();
  await expect.poll(notices).toEqual(['Storage is full: this could not be saved.']);

  // The click ends the run of typing, so the four refused letters after it bring one more toast,
  // not four.
  await text.click();
  await text.pressSequentially('more');
  await expect.poll(notices).toHaveLength(2);
  await page.evaluate(() => localStorage.removeItem('ballast'));
  await text.pressSequentially('!');
  await page.clock.runFor(5000);
  expect(await notices()).toHaveLength(2);
});
