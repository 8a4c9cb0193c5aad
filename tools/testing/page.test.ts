import { expect, test } from 'vitest';
import { openPage } from './page';

test('a page opens on the real site, with the desktop flag set', async () => {
  const page = await openPage('/');
  expect(await page.title()).toBe('Quorvel · Desktop Edition');
  expect(await page.evaluate(() => window.QV_DESKTOP)).toBe(true);
});
