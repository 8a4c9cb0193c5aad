/*
 * Tries out `window.Hub` in a real browser: its notices, its dialogs and the side rails. Most
 * tests open the gallery page and use its own buttons, while the first loads the module alone.
 * They move the page's clock on by hand with `runFor`, so that waiting for a notice or a closing
 * dialog costs no real time.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openModule, openPage } from '../../../tools/testing/page';
import type {} from './hub-chrome';

test('a second notice takes the place of the first, and has its full time', async () => {
  const page = await openModule('shared/hub-chrome');
  const notice = page.locator('.hub-toast.show');
  await page.clock.pauseAt('2026-03-01T10:00:00');
  await page.evaluate(() => window.Hub?.toast('Saved'));
  await page.clock.runFor(1000);
  await page.evaluate(() => window.Hub?.toast('<b>Copied</b>'));
  // The first notice is now 3300 ms old and the second 2300 ms. At 2500 ms the second must be
  // gone, so had the first one's timer gone on, it would have taken the second away by now.
  await page.clock.runFor(2300);
  // The tags come back as letters, which shows that the message isn't read as markup.
  expect(await notice.textContent()).toBe('<b>Copied</b>');
  await page.clock.runFor(200);
  expect(await notice.count()).toBe(0);
});

test('a dialog keeps the focus, leaves closing to its actions, and gives the focus back', async () => {
  const page = await openPage('/gallery/');
  const dialogs = page.getByRole('dialog').and(page.locator('.hub-modal'));
  const opener = page.getByRole('button', { name: 'Notice' });
  await opener.focus();
  await page.evaluate(() => {
    const nothing = () => {};
    // "Try" has an action that does nothing, so the dialog must stay open after it. "Cancel" has
    // none and closes.
    window.Hub?.modal({
      title: 'Delete <it>?',
      foot: [{ label: 'Try', action: nothing }, { label: 'Cancel' }],
    });
  });
  await page.clock.runFor(300);
  expect(await dialogs.getByRole('heading').textContent()).toBe('Delete <it>?');

  await dialogs.getByRole('button', { name: 'Try' }).click();
  // Five steps are more than the foot has buttons, so the focus has to come round within the
  // dialog. Null means that it is in neither the page's content nor its top bar.
  for (let step = 0; step < 5; step++) {
    await page.keyboard.press('Tab');
    expect(await page.evaluate(() => document.activeElement?.closest('.hub-main, .hub-topbar'))).toBeNull();
  }
  await dialogs.getByRole('button', { name: 'Cancel' }).click();
  await page.clock.runFor(300);
  expect(await dialogs.count()).toBe(0);
  expect(await opener.evaluate((button) => button === document.activeElement)).toBe(true);
});

test('a click beside two dialogs closes the upper one, Escape closes all', async () => {
  const page = await openPage('/gallery/');
  const titles = () => page.locator('.hub-modal h2').allTextContents();
  const openThree = () =>
    page.evaluate(() => {
      for (const title of ['first', 'second', 'third']) window.Hub?.modal({ title });
    });
  await openThree();
  await page.clock.runFor(300);
  // The window's corner lies outside the dialog's box.
  await page.mouse.click(5, 5);
  await page.clock.runFor(300);
  expect(await titles()).toEqual(['first', 'second']);
  await page.keyboard.press('Escape');
  await page.clock.runFor(300);
  expect(await titles()).toEqual([]);
});

test('on a narrow window the rails are drawers, one at a time', async () => {
  const page = await openPage('/gallery/', { viewport: { width: 840, height: 600 } });
  const toggled = await watchRails(page);
  const left = page.getByRole('complementary', { name: 'Sections' });
  const right = page.getByRole('complementary', { name: 'Study' });
  expect(await left.or(right).filter({ visible: true }).count()).toBe(0);

  await page.getByRole('button', { name: 'Toggle navigation' }).click();
  await left.waitFor();
  await page.getByRole('button', { name: 'Toggle study panel' }).click();
  await right.waitFor();
  await left.waitFor({ state: 'hidden' });
  // A click beside the open drawer closes it too.
  await page.mouse.click(100, 300);
  await right.waitFor({ state: 'hidden' });
  // Only the two button clicks are reported. Neither the left rail's giving way nor the click
  // outside sends an event.
  expect(await toggled()).toEqual(['left true', 'right true']);
});

test('a wide window has its rails beside the page, and as drawers only in large text', async () => {
  const page = await openPage('/gallery/', { viewport: { width: 1100, height: 600 } });
  const left = page.getByRole('complementary', { name: 'Sections' });
  const toggle = page.getByRole('button', { name: 'Toggle navigation' });
  expect(await left.isVisible()).toBe(true);
  expect(await toggle.isVisible()).toBe(false);

  // The window keeps its width: this attribute alone turns the rails into drawers.
  await page.evaluate(() => {
    document.documentElement.dataset.sage = 'on';
  });
  await left.waitFor({ state: 'hidden' });
  await toggle.click();
  await page.clock.runFor(300);
  expect(await left.isVisible()).toBe(true);
});

/**
 * The array lives in the page and goes on filling. The returned function fetches a copy of it as
 * it is at that moment, so this must be called before the first click that is to be seen.
 */
async function watchRails(page: Page): Promise<() => Promise<string[]>> {
  const seen = await page.evaluateHandle(() => {
    const events: string[] = [];
    document.addEventListener('rail:toggled', (event) => {
      const { side, open } = (event as CustomEvent).detail;
      events.push(`${side} ${open}`);
    });
    return events;
  });
  return () => seen.jsonValue();
}
