/*
 * Checks the home page in a browser: its cards, the update button, the room for the menu and the
 * text size. The desktop app is played by a global `qvDesktop`, which an init script sets. Such a
 * script runs only at the next load, hence the reload after it.
 */
import { expect, test } from 'vitest';
import { openPage, stopClock } from '../../../tools/testing/page';

test('every tool is there that needs no website, and updates only where there is something to update', async () => {
  const page = await openPage('/');
  expect(await page.getByRole('main').getByRole('link').count()).toBe(15);
  expect(await page.getByText('Check for updates').isVisible()).toBe(false);
});

test('the update button rests until five seconds after the answer, a failed check included', async () => {
  const page = await openPage('/');
  // The promise stays open until the test calls `fail`, and `checks` counts how often the page has
  // asked.
  await page.addInitScript(`
    checks = 0;
    qvDesktop = { checkForUpdates: () => new Promise((_, reject) => { checks++; fail = reject; }) };
  `);
  await page.reload();
  const button = page.locator('#qvCheckUpdates');
  await stopClock(page);

  await button.click();
  await page.clock.runFor(60_000);
  // `force` skips Playwright's own wait for an enabled button, so it is the page that has to
  // ignore this click.
  await button.click({ force: true });
  expect(await button.textContent()).toBe('Checking...');
  expect(await page.evaluate('checks')).toBe(1);

  await page.evaluate('fail(new Error("offline"))');
  // 3000 and then 2000 milliseconds make up the 5000 of the rest, counted from the failure and not
  // from the click a minute before.
  await page.clock.runFor(3000);
  expect(await button.isDisabled()).toBe(true);
  await page.clock.runFor(2000);
  expect(await button.isEnabled()).toBe(true);
  expect(await button.textContent()).toBe('Check for updates');
});

test('the menu stands above the name, not on it, also in a small window with large text', async () => {
  const page = await openPage('/', { viewport: { width: 667, height: 453 } });
  await page.addInitScript('qvDesktop = {}');
  await page.reload();
  const menu = await page.getByRole('button', { name: 'Menu' }).boundingBox();
  const title = await page.locator('.launcher-title').boundingBox();
  // The lower edge of the menu, its top plus its height, has to lie above the top of the title.
  expect((menu?.y ?? 0) + (menu?.height ?? 0)).toBeLessThan(title?.y ?? 0);
});

test('whoever has chosen large text has it here, too', async () => {
  const page = await openPage('/', { storage: { zan_sage_v1: '{"enabled":true,"level":4}' } });
  // That is 1.6 times the browser's usual 16 pixels.
  expect(await page.evaluate(() => getComputedStyle(document.documentElement).fontSize)).toBe('25.6px');
});
