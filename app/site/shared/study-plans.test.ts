/*
 * Puts a plan without id or version into storage, lets the journey page repair it, and then plays
 * a second page that writes its outdated copy back.
 */
import { expect, test } from 'vitest';
import { openPage } from '../../../tools/testing/page';

test('an older store is repaired, and a removed tag stays away when another page writes it back', async () => {
  // The icon shares the site's storage but runs none of its modules, so the old form is there
  // before they first read it.
  const page = await openPage('/favicon.svg');
  const old = JSON.stringify([{ title: 'Paul', tags: ['Acts', 'Grace'], sessions: [{ day: 1 }] }]);
  await page.evaluate((text) => localStorage.setItem('qv_study_plans_v1', text), old);
  await page.goto('/journey/');
  const seen = await page.evaluate(() => {
    const repaired = localStorage.getItem('qv_study_plans_v1') ?? '';
    window.StudyPlans?.removeTag('pln_legacy_0', 'acts');
    localStorage.setItem('qv_study_plans_v1', repaired);
    const without = window.StudyPlans?.get('pln_legacy_0')?.tags;
    // The written text still holds Acts, yet the removal wins until the tag is added again, now at
    // the end.
    return [JSON.parse(repaired).version, without, window.StudyPlans?.addTag('pln_legacy_0', 'Acts')?.tags];
  });
  expect(seen).toEqual([2, ['Grace'], ['Grace', 'Acts']]);
});
