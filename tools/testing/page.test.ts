import type { Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPage } from './page';

test('a page opens on the real site, with the desktop flag set', async () => {
  const page = await openPage('/');
  expect(await page.title()).toBe('Quorvel · Desktop Edition');
  expect(await page.evaluate(() => window.QV_DESKTOP)).toBe(true);
});

test('a reply for a file is given whatever fingerprint its address carries', async () => {
  const reply = (route: Route) => route.fulfill({ body: 'document.title = "Replaced"' });
  const page = await openPage('/', { replies: { '**/launcher/launcher.js': reply } });
  expect(await page.title()).toBe('Replaced');
});
