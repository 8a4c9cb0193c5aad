/*
 * Tests the dashboard in a real browser, once as a visitor and once as a member. The member's test
 * is one long story: each step builds on what the earlier ones stored, so steps can't be moved or
 * removed alone. It starts from prepared storage, then checks the plan, the activity, the goal,
 * the saved verse and the behaviour when storage is full.
 */
import type { Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../backend/testing';
import { expectText, openPage, origin } from '../../../tools/testing/page';
import { service, settle, signedIn } from '../../../tools/testing/service';
import { exhaustDevice, stored } from '../../../tools/testing/storage';
import { DAY } from '../lib/basics/dates';

test('a visitor is sent home and told why, and Back does not return to the dashboard', async () => {
  const page = await openPage('/progress/');
  // The dashboard leaves for the launcher by itself, so the test waits only for the navigation to
  // begin and then for the final address.
  await page.goto('/dashboard/', { waitUntil: 'commit' });
  await page.waitForURL(`${origin}/`);
  expect(await page.locator('.hub-toast').textContent()).toContain('The dashboard needs an account.');
  // Landing on the progress page shows that the dashboard left no entry of its own in the history.
  await page.goBack();
  expect(page.url()).toBe(`${origin}/progress/`);
});

test('a member catches up on a plan, reads, and keeps the verse of the day', async () => {
  const user = await signUp(service);
  // Marks days 0 to 9 as done, which makes ten.
  const done = Object.fromEntries(Array.from({ length: 10 }, (_, day) => [day, true]));
  // The plan began 45 days ago but has 30 days, so it stands at day 30. Of the 29 days before it
  // 10 are done, which leaves 19 behind. The title holds markup and is very long, to check that it
  // is shown as text and cut short. The stored goal of 4 is expected to be read as 1.
  const storage = {
    zan_reading_plans_v1: JSON.stringify({ gospels30: { startedAt: Date.now() - 45 * DAY, done } }),
    bible_study_notebook_v1: JSON.stringify({
      notes: [{ id: 'n1', title: `<b>Grace${' and truth'.repeat(300)}`, updatedAt: Date.now() }],
    }),
    dbx_daily_goal_v1: '4',
  };
  // Blocking this script makes the card use its fixed verse, so the text expected below doesn't
  // change from day to day.
  const replies = { '**/shared/verse-of-day.js': (route: Route) => route.abort() };
  const page = await openPage('/dashboard/', await signedIn(user, { storage, replies }));
  const ring = (id: string) => page.locator(id).getAttribute('data-pct');
  await expectText(page, '#dbxPlanProgress').toBe('Day 30 of 30 · 10 done');
  await expectText(page, '#dbxGreeting').toContain(`, ${user.email.split('@')[0]}`);
  await expectText(page, '#dbxPlanStatus').toBe('19 days behind');
  await expectText(page, '#dbxPlanRefs').toBe('Acts 25–28');
  // 10 of 30 days make 33 percent; with the day marked below, 11 of 30 round to 37.
  expect(await ring('#dbxPlanRing')).toBe('33');
  // The double click must mark the day once, as a second toggle would undo it. Day 30 has the
  // index 29.
  await page.getByRole('button', { name: 'Mark today done' }).dblclick();
  expect((await stored(page, 'zan_reading_plans_v1')).gospels30.done[29]).toBe(true);
  await expectText(page, '#dbxPlanDone').toBe('Undo today');
  expect(await ring('#dbxPlanRing')).toBe('37');

  await expectText(page, '#dbxActivity').toContain('<b>Grace');
  const row = await page.locator('#dbxActivity li', { hasText: 'Grace' }).boundingBox();
  expect(row?.height, 'a title that fills no page').toBeLessThan(120);
  await expectText(page, '#dbxStatNotes').toBe('1');
  await expectText(page, '#dbxGoalText').toBe('0 of 1 chapter today');
  await page.locator('#dbxGoalPicker').getByRole('button', { name: '5' }).click();
  expect(await stored(page, 'dbx_daily_goal_v1')).toBe(5);
  await page.evaluate(() => window.QvReadingProgress?.trackChapter('ACT', 25));
  await expectText(page, '#dbxGoalText').toBe('1 of 5 chapters today');
  await expectText(page, '#dbxHeatmapSummary').toBe('1 chapter in the last 7 days');
  // The only chapter read is also the highest count, so its cell has the full share and the top
  // level.
  expect(await page.locator('.dbx-hm-cell').last().getAttribute('class')).toContain('is-l5');
  // Reading, the note and the plan are done. The bookmark saved below is the fourth step and hides
  // the card; removing it brings the card back, so that Dismiss can be pressed.
  await expectText(page, '#dbxOnboardingProgress').toBe('3 of 4 complete');

  /** A notice goes by itself, so it is read in the same breath as the press. */
  const noticeOfSaving = () =>
    page.locator('#dbxVotdSave').evaluate(async (button: HTMLElement) => {
      button.click();
      await new Promise((done) => setTimeout(done));
      return document.querySelector('.hub-toast')?.textContent;
    });
  await expectText(page, '#dbxVotdText').toBe('“Thy word is a lamp unto my feet, and a light unto my path.”');
  expect(await noticeOfSaving()).toBe('Verse saved to your library');
  await expectText(page, '#dbxLibrary').toMatch(/Psalm 119:105\s+Bookmarked verse/);
  await page.locator('#dbx-onboarding').waitFor({ state: 'hidden' });
  expect(await noticeOfSaving()).toBe('Verse removed from your library');
  await page.getByRole('button', { name: 'Dismiss' }).click();
  expect(await page.locator('#dbx-onboarding').isVisible()).toBe(false);

  await settle(page);
  await exhaustDevice(page);
  const news = await page.locator('#dbxVotdSave').evaluate(
    (button: HTMLElement) =>
      new Promise<string>((told) => {
        // The listeners are in place before the click, and the promise keeps the first event that
        // comes.
        for (const type of ['qv:storage-taken', 'qv:storage-full'])
          window.addEventListener(type, () => told(type));
        button.click();
      }),
  );
  expect(news, 'the account keeps the verse').toBe('qv:storage-taken');
  await expectText(page, '#dbxVotdSave').toBe('Saved');
  // A toggle that changes nothing leaves the verse saved as before, which is how the card detects
  // a failure.
  await page.evaluate('ZanLibrary.toggleBookmark = () => false');
  expect(await noticeOfSaving()).toBe('Your library could not be changed');
});
