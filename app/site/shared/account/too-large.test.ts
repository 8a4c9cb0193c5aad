/*
 * Follows one oversized reading plan through a real page: the user is told, isn't told again after
 * a reload, and deleting the plan lets saving succeed.
 */
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import { expectText, openPage } from '../../../../tools/testing/page';
import { service, settle, signedIn } from '../../../../tools/testing/service';

test('that a tool holds more than the account takes is told once, and all is saved once there is room', async () => {
  const page = await openPage('/read/', await signedIn(await signUp(service)));
  await settle(page);
  // 18 characters repeated 30,000 times make 540,000 in a single description.
  const desc = 'In the beginning. '.repeat(30_000);
  const plan = await page.evaluate((desc) => window.ZanPlans?.createCustom({ name: 'Genesis', desc }), desc);
  await settle(page, 'error');
  const message =
    '“Reading plans” holds more than your account takes. Delete something there, and all of it is saved.';
  await expectText(page, '.hub-toast').toBe(message);

  await page.reload();
  // Wait for the failure first: notices come with that state, so an earlier count would prove
  // nothing.
  await settle(page, 'error');
  expect(await page.locator('.hub-toast.show').count()).toBe(0);
  await page.evaluate((id) => window.ZanPlans?.deleteCustom(id), plan?.id ?? '');
  await settle(page);
});
