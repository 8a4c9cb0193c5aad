/*
 * Walks a forgotten password through the mailed link in a real page: without a second factor, with
 * an app's code and with a mailed one. It then checks that both the link and the token in its
 * address are spent. The second test covers how often a link can be asked for.
 */
import { expect, test } from 'vitest';
import { openPage } from '../../tools/testing/page';
import { service, withAccount } from '../../tools/testing/service';
import { choosePassword, mailedLink, newClient, openLink, signUp } from '../testing';

test.each([undefined, 'totp', 'email'] as const)(
  'a forgotten password (second factor: %s)',
  async (secondFactor) => {
    const { email, code } = await signUp(service, { secondFactor });
    await newClient(service).auth.resetPasswordForEmail(email);
    const link = mailedLink(service, email);
    const page = await openPage(link, withAccount());
    const address = page.url();
    const save = () => page.getByRole('button', { name: 'Save password' }).click();
    await page.getByLabel('New password').fill('a new password');
    if (secondFactor) {
      // A wrong code leaves the page's challenge and the typed password in place, so only the code
      // has to be entered again.
      await page.getByLabel('Code').fill('000000');
      await save();
      await page.getByText('Invalid code — try again.').waitFor();
      await page.getByLabel('Code').fill(code());
    }
    await save();
    await page.getByText('Your new password is saved.').waitFor();
    const { error } = await newClient(service).auth.signInWithPassword({ email, password: 'a new password' });
    expect(error).toBeNull();
    // The browser may not be theirs.
    await page.waitForURL((url) => !url.hash);
    // The page clears its address before it asks for the logout, so the old token may still work
    // for a moment; hence the poll.
    await expect.poll(() => choosePassword(service, address, 'not theirs')).toBe(403);

    await page.goto('about:blank');
    await page.goto(link);
    await page.getByText('Email link is invalid or has expired').waitFor();
  },
);

test('an address gets a few links, and whoever asked for them all, its owner opens the last', async () => {
  const { email } = await signUp(service);
  const ask = () => newClient(service).auth.resetPasswordForEmail(email);
  // Ten requests use up what one address gets. The next one reports no error but sends no new
  // mail.
  for (let count = 0; count < 10; count++) await ask();
  const link = mailedLink(service, email);
  expect((await ask()).error).toBeNull();
  expect(mailedLink(service, email)).toBe(link);
  expect(await openLink(link)).toContain('access_token=');
});
