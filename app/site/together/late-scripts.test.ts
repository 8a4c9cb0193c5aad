/*
 * Holds back two scripts and the chapter's data so that the chapter is drawn before the scripts
 * run, then checks that they make up for it. The visit has to be logged, the chapter has to count
 * as read, and the verse has to get its action exactly once.
 */
import { expect, test } from 'vitest';
import { openPage } from '../../../tools/testing/page';
import { stored } from '../../../tools/testing/storage';

test('a chapter drawn before the other scripts have run is logged, counts as read, and its verse has its menu', async () => {
  const page = await openPage('/');
  // An init script runs before the page's own scripts on the next load, so the listener can't miss
  // the event.
  await page.addInitScript(() =>
    document.addEventListener('i18n:changed', () => document.body.classList.add('translated')),
  );
  // Being attached is enough, as the mount for the verse may be empty, and so not visible, until
  // the held script fills it.
  const holdUntil = (script: string, selector: string) =>
    page.route(new RegExp(`/shared/${script}\\.js`), async (route) => {
      await page.locator(selector).waitFor({ state: 'attached' });
      await route.continue();
    });
  await page.route(
    /strongs\/v\/\d+-JHN\.json/,
    async (route) => {
      // The data waits until the reader's document has been parsed, so the chapter can't be drawn
      // earlier than that.
      await page.waitForFunction(() => location.pathname === '/read/' && document.readyState !== 'loading');
      await route.continue();
    },
    { times: 1 },
  );
  const selectedVerse = '#studyPane [data-qv-mount="verse"]';
  await holdUntil('activity-log', selectedVerse);
  // The translations draw the chapter again, so they too must have come before.
  await holdUntil('actions', `.translated ${selectedVerse}`);
  await page.goto('/read/?ref=John+3:16');

  await expect.poll(() => stored(page, 'zan_rp_sessions_v1')).toMatchObject([{ bid: 'JHN', chapter: 3 }]);
  await expect
    .poll(() => stored(page, 'qv_activity_log_v1'))
    .toMatchObject({ events: [{ kind: 'reader_open' }] });
  await expect.poll(() => page.locator('#studyPane .qv-verse-action').count()).toBe(1);
});
