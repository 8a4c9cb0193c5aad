/*
 * Checks the page opener itself: the built site loads with its desktop flag, a reply also answers
 * for a file whose address carries a fingerprint, and addresses outside the site fail to resolve.
 */
import type { Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { SUPABASE_URL } from '../../app/settings';
import { openPage } from './page';

test('a page opens on the real site, with the desktop flag set', async () => {
  const page = await openPage('/');
  expect(await page.title()).toBe('Quorvel · Desktop Edition');
  expect(await page.evaluate(() => window.QV_DESKTOP)).toBe(true);
});

test('a reply for a file is given whatever fingerprint its address carries', async () => {
  const reply = (route: Route) => route.fulfill({ body: 'window.name = "replaced"' });
  const page = await openPage('/progress/', { replies: { '**/progress/progress.js': reply } });
  await expect.poll(() => page.evaluate(() => window.name)).toBe('replaced');
});

test.each(['https://example.org/', 'http://192.0.2.1/', SUPABASE_URL])(
  'no page reaches %s',
  async (address) => {
    const page = await openPage('/');
    // The second address is numeric and would ordinarily need no lookup, yet it too must fail with
    // the name error.
    await expect(page.goto(address)).rejects.toThrow('ERR_NAME_NOT_RESOLVED');
  },
);
