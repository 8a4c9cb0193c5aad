/*
 * Drives the account dialog in a real page against a test backend, from the password through
 * second factors, mailed links and university sign-in to refusals. The tests mostly go through
 * `openAccount`, which waits until the account is ready, and `signIn`, which opens the dialog and
 * submits the form. Where the moment of an answer matters, a test catches the request with
 * `page.route` and delays, replaces or drops the answer. What a test expects is read from the
 * visible text, the page's account and storage, or the mail that the backend has sent.
 */
import type { Page } from 'playwright-core';
import { expect, onTestFinished, test } from 'vitest';
import {
  lastMail,
  mailedLink,
  type ServiceAddress,
  signUp,
  startTestBackend,
} from '../../../../backend/testing';
import { openModule } from '../../../../tools/testing/page';
import { service, withAccount } from '../../../../tools/testing/service';
import type { Credentials } from './dialog/sign-in';

test('a sign-in with a second factor', async () => {
  const user = await signUp(service, { secondFactor: 'totp' });
  const page = await openAccount();
  await signIn(page, user);
  await page.getByText('Enter the 6-digit code from your authenticator app.').waitFor();
  const code = page.getByLabel('Authenticator Code');
  await code.fill('000000');
  await page.keyboard.press('Enter');
  await page.getByText('Invalid code — try again.').waitFor();
  // A refused code is cleared, so that the next one can be typed without deleting it first.
  expect(await code.inputValue()).toBe('');

  await page.getByRole('button', { name: 'Close' }).click();
  await page.reload();
  // The password was right, but the second step was not done. Nothing of such a half-finished
  // sign-in may come back after a reload.
  expect(await isSignedIn(page)).toBe(false);

  // The handle keeps the array in the page, so it can be counted later with the events that have
  // come in since.
  const completions = await page.evaluateHandle(() => {
    const seen: Event[] = [];
    window.addEventListener('qv:auth-complete', (event) => seen.push(event));
    return seen;
  });
  await signIn(page, user);
  // Puts spaces around the first three digits, as 123456 becomes “ 123 456”. The dialog has to
  // accept a code typed that way.
  await code.fill(user.code().replace(/(...)/, ' $1 '));
  await page.getByRole('button', { name: 'Verify' }).click();
  await page.getByRole('button', { name: 'Account' }).waitFor();
  expect(await isSignedIn(page)).toBe(true);
  // Two steps, password and code, but the page is told only once.
  expect(await completions.evaluate((seen) => seen.length)).toBe(1);
  expect(await page.getByRole('dialog').count()).toBe(0);
});

test('a mailed code does in place of the authenticator app', async () => {
  const user = await signUp(service, { secondFactor: 'totp' });
  // The cast gets the value past the client's types. What is sent is still `email`.
  const byMail = await user.client.auth.mfa.enroll({ factorType: 'email' as 'totp' });
  const factorId = byMail.data?.id ?? '';
  // The first group of exactly six digits in the latest mail, so it changes as soon as a newer
  // mail arrives.
  const mailedCode = () => /\b\d{6}\b/.exec(lastMail(service, user.email))?.[0] ?? '';
  const { data: challenge } = await user.client.auth.mfa.challenge({ factorId });
  // Finishes the enrolment with the mailed code, so that the dialog has a verified mail factor to
  // offer.
  await user.client.auth.mfa.verify({ factorId, challengeId: challenge?.id ?? '', code: mailedCode() });

  const page = await openAccount();
  await signIn(page, user);
  // Remembers the code from the enrolment, since a new mail can only be told by its different
  // code.
  const before = mailedCode();
  await page.getByRole('button', { name: 'Use email code instead' }).click();
  await page.getByText('Enter the code sent to your email.').waitFor();
  await expect.poll(mailedCode).not.toBe(before);
  const late = mailedCode();
  // The answer comes from another origin than the page, so without the header the browser would
  // hide it and the dialog would see a broken connection instead of this error code.
  const expired = {
    status: 422,
    headers: { 'Access-Control-Allow-Origin': '*' },
    json: { error_code: 'mfa_challenge_expired' },
  };
  // Only the first attempt is answered this way. The next one reaches the service and is judged
  // there.
  await page.route('**/verify', (route) => route.fulfill(expired), { times: 1 });
  await page.getByLabel('Email Code').fill(late);
  await page.keyboard.press('Enter');
  await page.getByText('That took too long. Enter a new code.').waitFor();
  // Nobody has pressed anything since the refusal: the dialog asks for a new mail by itself.
  await expect.poll(mailedCode).not.toBe(late);
  await page.getByLabel('Email Code').fill(mailedCode());
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'Account' }).waitFor();
});

test('whoever closes the dialog before the answer comes is not signed in by it', async () => {
  const user = await signUp(service);
  const page = await openAccount();
  // Holds the service's answers back. The service has already granted the sign-in, but the page
  // learns of it only when the test releases the answer.
  const answers: (() => Promise<void>)[] = [];
  await page.route('**/auth/v1/token?**', async (route) => {
    const response = await route.fetch();
    answers.push(() => route.fulfill({ response }));
  });
  await signIn(page, user);
  // The request has to be answered by the service before the dialog closes, or there would be no
  // late sign-in to test.
  await expect.poll(() => answers.length).toBe(1);
  await page.getByRole('button', { name: 'Close' }).click();
  // Listens before the answer is released, so the logout can't slip by. It shows that the late
  // session is ended at the service and not merely ignored in the page.
  const isEnded = page.waitForResponse('**/auth/v1/logout?**');
  await answers[0]?.();
  await isEnded;
  expect(await isSignedIn(page)).toBe(false);
  await expect.poll(() => page.evaluate(() => localStorage.getItem('zan-auth-v1'))).toBeNull();
});

test('a new account whose address has to be confirmed first', async () => {
  // A backend of its own, because the shared one is started without this setting. It is closed
  // even when the test fails.
  const strict = await startTestBackend({ confirmSignUps: true });
  onTestFinished(strict.close);
  const user = { email: 'ruth@example.org', password: 'correct horse' };
  const page = await openAccount(strict);
  const welcomed = await page.evaluateHandle(() => {
    const users: (string | undefined)[] = [];
    window.CloudAccount?.onFirstSignup(({ email }) => users.push(email));
    return users;
  });
  await page.getByRole('button', { name: 'Sign In' }).click();
  await page.getByRole('tab', { name: 'Sign Up' }).click();
  await fillForm(page, user);
  await page.getByText('Account created! Check your email to confirm, then sign in.').waitFor();

  // Opens the link as the user's mail program would, but stops at the service's redirect, as only
  // the confirmation is needed.
  await page.request.get(mailedLink(strict, user.email), { maxRedirects: 0 });
  await page.getByRole('tab', { name: 'Sign In' }).click();
  // The service takes its time with what the device sends.
  await page.route('**/rest/v1/user_saves*', () => {});
  await fillForm(page, user);
  await page.getByRole('button', { name: 'Account' }).waitFor();
  await page.clock.runFor(2000);
  // The callback comes with the first sign-in, exactly once, and not with the sign-up before it.
  expect(await welcomed.jsonValue()).toEqual([user.email]);
  // With `ifAvailable`, the callback gets null when somebody else holds the lock, so true means
  // that a fetch is under way. The requests above are left unanswered, so a fetch that had begun
  // would still hold it.
  const isFetching = () => navigator.locks.request('acctArrival', { ifAvailable: true }, (lock) => !lock);
  expect(await page.evaluate(isFetching), 'A new account holds nothing.').toBe(false);
});

test('a forgotten password', async () => {
  const { email } = await signUp(service);
  const page = await openAccount();
  await page.getByRole('button', { name: 'Sign In' }).click();
  const ask = () => page.getByRole('button', { name: 'Forgot password?' }).click();
  await ask();
  await page.getByText('Enter your email above first, then click Forgot password.').waitFor();
  // Lacks a dot in the domain, and is refused before any mail is asked for.
  await page.getByLabel('Email').fill('ruth@example');
  await ask();
  await page.getByText("That email address doesn't look right.").waitFor();
  await page.getByLabel('Email').fill(email);
  await ask();
  await page.getByText(`Reset link sent to ${email}. Check your inbox.`).waitFor();
  expect(mailedLink(service, email)).toContain('http');
});

test('a university that does not vouch for its people here', async () => {
  const page = await openAccount();
  await page.getByRole('button', { name: 'Sign In' }).click();
  await page.getByRole('button', { name: 'Sign in with your university SSO' }).click();
  // Types without choosing a field, so the domain field has to take the focus when it opens.
  await page.keyboard.type('my university.example');
  await page.keyboard.press('Enter');
  await page.getByText('Enter a valid university domain, for example university.example.').waitFor();
  await page.getByLabel('University domain').fill(' @@Theology.Example ');
  const request = page.waitForRequest('**/auth/v1/sso');
  await page.keyboard.press('Enter');
  expect((await request).postDataJSON()).toMatchObject({ domain: 'theology.example' });
  await page.getByText('No SSO provider is configured for that domain.').waitFor();
});

test('what the service or the connection refuses is said in the dialog, which keeps what was typed', async () => {
  const page = await openAccount();
  await signIn(page, { email: 'nobody@example.org', password: 'wrong password' });
  await page.getByText('Invalid login credentials').waitFor();
  await page.route('**/auth/v1/token?**', (route) => route.abort());
  await page.getByLabel('Password').press('Enter');
  await page.getByText("can't be reached").waitFor();
  expect(await page.getByLabel('Email').inputValue()).toBe('nobody@example.org');

  // The route added last is tried first, so this one replaces the abort above. It never answers,
  // and only the dialog's own time limit can end the request.
  await page.route('**/auth/v1/token?**', () => {});
  await page.evaluate(() => {
    const { timeout } = AbortSignal;
    // Shortens every limit to a fifteenth, so that one of 15 seconds would run out after one.
    AbortSignal.timeout = (ms) => timeout.call(AbortSignal, ms / 15);
  });
  await page.getByLabel('Password').press('Enter');
  await page.getByText('Signing In…').waitFor();
  await page.getByText("can't be reached").waitFor();

  // Matches a focused element that is neither inside the dialog nor the body itself, where the
  // focus may rest on its way round.
  const outside = page.locator(':focus:not(dialog *, body)');
  for (let step = 0; step < 12; step++) {
    await page.keyboard.press('Tab');
    expect(await outside.count()).toBe(0);
  }
  await page.keyboard.press('Escape');
  // Something is typed, so Escape asks first, and this answer keeps both the dialog and its text.
  await page.getByRole('button', { name: 'Keep writing' }).click();
  expect(await page.getByLabel('Email').inputValue()).toBe('nobody@example.org');
  for (const field of ['Email', 'Password']) await page.getByLabel(field).fill('');
  await page.keyboard.press('Escape');
  // With empty fields Escape closes without a question, and the focus goes back to the button that
  // opened the dialog.
  expect(await page.evaluate(() => document.activeElement?.id)).toBe('acctBtn');
});

async function openAccount(at?: ServiceAddress): Promise<Page> {
  const page = await openModule(['shared/safe-storage', 'shared/account'], withAccount({}, at));
  await page.evaluate(() => window.CloudAccount?.ready);
  return page;
}

/**
 * Needs a page where nobody is signed in and the dialog is closed, since it begins with the page's
 * own button.
 */
async function signIn(page: Page, credentials: Credentials): Promise<void> {
  await page.getByRole('button', { name: 'Sign In' }).click();
  await fillForm(page, credentials);
}

/**
 * Serves signing in and signing up alike: both tabs use the same two fields, and Enter submits
 * whichever is open.
 */
async function fillForm(page: Page, { email, password }: Credentials): Promise<void> {
  await page.getByLabel('Email').fill(email);
  await page.getByLabel('Password').fill(password);
  await page.keyboard.press('Enter');
}

/**
 * Waits for `ready` first, because the answer isn't settled while the page is still loading its
 * account.
 */
function isSignedIn(page: Page): Promise<boolean | undefined> {
  return page.evaluate(async () => {
    await window.CloudAccount?.ready;
    return window.CloudAccount?.isSignedIn();
  });
}
