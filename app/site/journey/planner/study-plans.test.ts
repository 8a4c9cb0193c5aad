/*
 * Exercises the stored study plans through window.StudyPlans in browser pages. One test starts
 * from storage in an older shape and follows a tag that is removed, written back and added again.
 * The other signs two pages in to one account, changes the plans in each, and polls until both
 * hold the same merged result. The settle calls between the steps fix which page's changes come
 * first.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import { openModule, openPage } from '../../../../tools/testing/page';
import { lookAgain, service, settle, signedIn } from '../../../../tools/testing/service';
import { storedPlans, weekOfPaul } from '../core/plans/test-plans';

test('an older store is repaired, and a removed tag stays away when another page writes it back', async () => {
  const page = await openPage('/favicon.svg');
  // A bare list with no version, and a plan without an id. The repair has to supply both: the test
  // expects version 2 and finds the plan as pln_legacy_0.
  const old = JSON.stringify([{ title: 'Paul', tags: ['Acts', 'Grace'], sessions: [{ day: 1 }] }]);
  await page.evaluate((text) => localStorage.setItem('qv_study_plans_v1', text), old);
  await page.goto('/journey/');
  const seen = await page.evaluate(() => {
    const repaired = localStorage.getItem('qv_study_plans_v1') ?? '';
    window.StudyPlans?.removeTag('pln_legacy_0', 'acts');
    // The text saved before the removal still has the tag Acts, so this write acts like a page
    // that knows nothing of the removal. The plan read next must still lack the tag, though adding
    // it by hand afterwards must work.
    localStorage.setItem('qv_study_plans_v1', repaired);
    const without = window.StudyPlans?.get('pln_legacy_0')?.tags;
    return [JSON.parse(repaired).version, without, window.StudyPlans?.addTag('pln_legacy_0', 'Acts')?.tags];
  });
  expect(seen).toEqual([2, ['Grace'], ['Grace', 'Acts']]);
});

/**
 * Sorting by name keeps the order the same on both devices, so the results can be compared whole.
 */
const kept = (page: Page) =>
  page.evaluate(() => ({
    plans: window.StudyPlans?.filterPlans({ sort: 'name' }).map((plan) => {
      return [plan.title, plan.tags.join(), plan.weeks.length, window.StudyPlans?.progress(plan).done];
    }),
    collections: window.StudyPlans?.collections().map(({ name }) => name),
  }));

test('two devices that work apart end with the weeks and ticks of both, and without what either has removed', async () => {
  const scripts = ['shared/safe-storage', 'shared/account', 'shared/study-plans'];
  const user = await signUp(service);
  const home = await openModule(scripts, await signedIn(user, { storage: storedPlans() }));
  await settle(home);
  // This page is given no storage of its own, so the three plans awaited below can reach it only
  // through the account.
  const office = await openModule(scripts, await signedIn(user));
  await expect.poll(() => office.evaluate(() => window.StudyPlans?.list().length)).toBe(3);
  await settle(office);

  await home.evaluate((week) => {
    window.StudyPlans?.remove('pln_damascus');
    window.StudyPlans?.removeCollection('col_acts');
    window.StudyPlans?.removeTag('pln_paul', 'Rome');
    window.StudyPlans?.toggleSession('pln_paul', 's_w1_d1_read', false);
    for (const day of [1, 2, 3]) window.StudyPlans?.toggleSession('pln_paul', `s_w3_d${day}_read`);
    // Home puts in week 2 of this plan and the office week 3. The expected count of 3 weeks shows
    // that neither replacement has pushed out the other.
    window.StudyPlans?.replaceWeek('pln_antioch', week);
  }, weekOfPaul(2));
  await settle(home);
  // Each page has a clock of its own, and the office's changes are to be the later ones.
  await office.clock.fastForward(600_000);
  await office.evaluate((week) => {
    window.StudyPlans?.toggleSession('pln_paul', 's_w2_d1_read');
    window.StudyPlans?.replaceWeek('pln_antioch', week);
  }, weekOfPaul(3));
  await settle(office);

  for (const device of [home, office]) {
    await lookAgain(device);
    await expect
      .poll(() => kept(device))
      .toEqual({
        plans: [
          ['Antioch', '', 3, 0],
          ['The Life of Paul', 'Mission,Grace', 5, 13],
        ],
        collections: [],
      });
  }
});
