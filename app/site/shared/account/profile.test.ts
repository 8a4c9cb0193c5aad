/*
 * Marks a new user's profile as deactivated, opens a page with that user's session, and follows
 * the way from the message to a page that offers signing in again.
 */
import { expect, test } from 'vitest';
import { newClient, signUp } from '../../../../backend/testing';
import { openModule } from '../../../../tools/testing/page';
import { service, signedIn } from '../../../../tools/testing/service';

test('a user whose account was deactivated is signed out, and told why', async () => {
  const user = await signUp(service);
  const options = await signedIn(user);
  const profiles = newClient(service, service.serviceKey).from('user_profiles');
  await profiles.upsert({ user_id: user.id, email: user.email, deactivated: true }).throwOnError();

  const page = await openModule(['shared/safe-storage', 'shared/account'], options);
  await page.getByRole('alertdialog', { name: 'This account has been deactivated.' }).waitFor();
  // Polled, as the message doesn't wait for the session to end: both are started together.
  await expect.poll(() => page.evaluate(() => localStorage.getItem('zan-auth-v1'))).toBeNull();
  await page.getByRole('button', { name: 'OK' }).click();
  await page.getByRole('button', { name: 'Sign In' }).click();
});
