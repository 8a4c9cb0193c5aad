/*
 * Takes the home page's card through its whole use: reading, a copy that works, one that fails,
 * and sharing without a share sheet. The steps build on one another, as the page's clipboard and
 * share functions are replaced along the way and not put back.
 */
import { expect, test } from 'vitest';
import { openModule } from '../../../../tools/testing/page';

test('the home page shows the verse of the day, to be read, copied and shared', async () => {
  const page = await openModule(['shared/verse-of-the-day', 'shared/verse-of-day'], {
    now: '2027-12-25T08:00',
    body: '<section class="home-hero-verse">Old</section>',
    permissions: ['clipboard-read', 'clipboard-write'],
  });
  const card = page.locator('.home-hero-verse');
  expect(await card.innerText()).toMatch(
    /^Verse of the Day · Saturday, December 25\s+"For unto you is born .*"\s+Luke 2:11 KJV\s+Read in context →/,
  );
  expect(await card.getByRole('link').getAttribute('href')).toBe('/read/?ref=Luke%202%3A11');

  // With the clock standing still, "Copied" can't vanish before it is seen. Moving on by 1400 ms,
  // the label's full time, then brings "Copy" back.
  await page.clock.pauseAt('2027-12-25T08:01');
  await card.getByRole('button', { name: 'Copy verse' }).click();
  await card.getByText('Copied').waitFor();
  expect(await page.evaluate(() => navigator.clipboard.readText())).toMatch(/^"For .*" — Luke 2:11 \(KJV\)$/);
  await page.clock.runFor(1400);
  expect(await card.locator('.votd-copy-label').innerText()).toBe('Copy');
  // Both ways to the clipboard are shut, so that no fallback can make the copy succeed.
  await page.evaluate(() => {
    navigator.clipboard.writeText = () => Promise.reject();
    document.execCommand = () => false;
  });
  await card.getByRole('button', { name: 'Copy verse' }).click();
  await page.getByText('Copy failed').waitFor();
  expect(await card.locator('.votd-copy-label').innerText()).toBe('Copy');

  // Without a share function the click ends in window.open, whose arguments are kept instead of a
  // window being opened. The address is the first of them.
  const shared = await page.evaluate(() => {
    Object.defineProperty(Navigator.prototype, 'share', { value: undefined });
    const opened: unknown[] = [];
    window.open = (...args) => {
      opened.push(...args);
      return null;
    };
    document.getElementById('votdShare')?.click();
    return opened;
  });
  const post = new URL(String(shared[0]));
  expect(post.pathname).toBe('/intent/tweet');
  // Reading the parameter decodes it once, so the link within still has its own "%20" and "%3A".
  expect(post.searchParams.get('text')).toMatch(/ — Luke 2:11 \(KJV\) https?:.*\/read\/\?ref=Luke%202%3A11$/);

  expect(await page.evaluate(() => window.ZanVOTD?.todayVerse() === window.ZanVOTD365?.pick())).toBe(true);
});
