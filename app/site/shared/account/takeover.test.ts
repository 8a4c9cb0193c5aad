/*
 * Checks what becomes of begun texts in two windows when somebody signs in on a device whose
 * storage belongs to another account. Declining in one window leaves both signed out and keeps the
 * draft; accepting in the other signs both in and takes the draft away. The second round needs the
 * draft that the first has left in place.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp, type TestUser } from '../../../../backend/testing';
import { openModule } from '../../../../tools/testing/page';
import { service, withAccount } from '../../../../tools/testing/service';

const DRAFT = 'qv_message_draft_v1';
const draftOn = (page: Page) => page.evaluate((key) => localStorage.getItem(key), DRAFT);
const questionOn = (page: Page) => page.getByRole('alertdialog');

async function signIn(page: Page, { email, password }: TestUser): Promise<void> {
  await page.getByRole('button', { name: 'Sign In' }).click();
  await page.getByLabel('Email').fill(email);
  await page.getByLabel('Password').fill(password);
  await page.keyboard.press('Enter');
}

test('whoever signs in is asked in each window about texts that another account has begun, and one answer does', async () => {
  const [naomi, boaz] = [await signUp(service), await signUp(service)];
  // The title alone makes it a text: `DRAFTS` looks at `title`, `body`, `verseRefs` and `tags` for
  // this key, and not at `category`.
  const draft = JSON.stringify({ title: 'Gleaning', body: '', category: 'note' });
  const storage = { zan_sync_owner_v1: naomi.id, [DRAFT]: draft };
  const page = await openModule(['shared/safe-storage', 'shared/account'], withAccount({ storage }));
  const other = await page.context().newPage();
  await other.goto('/empty/');
  await other.evaluate(() => {
    // Nothing is stored for a text of this window, so the listener alone stands for one.
    window.addEventListener('beforeunload', (event) => event.preventDefault());
    return window.CloudAccount?.ready;
  });

  await signIn(page, boaz);
  for (const text of ['The message that was begun', 'A text in another window'])
    await questionOn(page).getByText(text).waitFor();
  await questionOn(other).getByText('A text on this page').waitFor();
  await page.getByRole('button', { name: 'Don’t sign in' }).click();
  for (const each of [page, other])
    await expect.poll(() => each.getByRole('button', { name: 'Sign In' }).count()).toBe(1);
  await questionOn(other).waitFor({ state: 'detached' });
  expect(await draftOn(page)).toBe(draft);

  await signIn(page, boaz);
  await questionOn(page).waitFor();
  // The first answer came from `page`, this one comes from `other`: either window decides for
  // both.
  await other.getByRole('button', { name: 'Sign in and lose them' }).click();
  for (const each of [page, other]) await each.getByRole('button', { name: 'Account' }).waitFor();
  expect(await draftOn(page)).toBeNull();
});
