import type { Page, Route } from 'playwright-core';
import { expect } from 'vitest';
import { service } from '../../backend/test-service';
import { newClient, type ServiceAddress, signUp, type TestUser } from '../../backend/testing';
import type { PageOptions } from './page';
import { pointAt } from './point-at';

export { service };

/** Options of a page whose account lives at the test's service, rather than at the one the site was built for. */
export function withAccount(options: PageOptions = {}, address: ServiceAddress = service): PageOptions {
  return {
    // The page judges by its own clock whether a sign-in is still good.
    now: new Date().toISOString(),
    // A page that a test makes up comes from nowhere, and browsers keep such pages from this machine's services.
    permissions: ['local-network-access'],
    ...options,
    replies: {
      '**/shared/account.js': pointAt(address),
      ...options.replies,
    },
  };
}

/** Options of a page on which the user is signed in, as on a device of its own. */
export async function signedIn(
  user: { email: string; password: string },
  options: PageOptions = {},
): Promise<PageOptions> {
  const { data, error } = await newClient(service).auth.signInWithPassword(user);
  if (error) throw error;
  const storage = { ...options.storage, 'zan-auth-v1': JSON.stringify(data.session) };
  return withAccount({ ...options, storage });
}

/** Replies that keep what the account has saved on its way, until it is let through. */
export function lateSaves() {
  let letThrough = () => {};
  const isOpen = new Promise<void>((resolve) => {
    letThrough = resolve;
  });
  const replies = { '**/rest/v1/user_saves*': (route: Route) => isOpen.then(() => route.continue()) };
  return { replies, letThrough };
}

/** Signs in on a page that is open, as by its dialog. */
export const signInOn = (page: Page, { email, password }: { email: string; password: string }) =>
  page.evaluate(
    (who) => void window.CloudAccount?.connect().then((client) => client?.auth.signInWithPassword(who)),
    { email, password },
  );

/** Lets the page send what waits, until it has no more to do. */
export async function settle(page: Page, state = 'synced'): Promise<void> {
  const afterPause = async () => {
    await page.clock.runFor(1000);
    return page.evaluate(() => window.CloudAccount?.getSyncStatus().state);
  };
  await expect.poll(afterPause).toBe(state);
}

/** Lets the page take over what other devices have saved. */
export async function lookAgain(page: Page): Promise<void> {
  await page.evaluate(() => window.dispatchEvent(new Event('online')));
  await settle(page);
}

/** A new user whom others see by this name. */
export async function signUpAs(full_name: string): Promise<TestUser> {
  const user = await signUp(service);
  await user.client.auth.updateUser({ data: { full_name } });
  return user;
}
