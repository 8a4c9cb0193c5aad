/*
 * Drives the second factor in a real browser from both ends: the card where it is set up and
 * removed, and the gate that asks for it at sign-in. The first three tests sign up a user of their
 * own at the test service and follow them through the pages. The last one needs no user: it hands
 * made-up clients to the gate's check and compares its answers.
 */
import { text } from 'node:stream/consumers';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { authenticatorApp, codeFor, newClient, signUp } from '../../../../backend/testing';
import { expectText, openPage, press, textsIn } from '../../../../tools/testing/page';
import { service, signedIn, withAccount } from '../../../../tools/testing/service';

test('an authenticator app that was set up on the card is asked for by the gate of a sign-in page', async () => {
  const user = await signUp(service);
  const page = await openPage('/gallery/security/', await signedIn(user));
  await page.click('#mfaStartTotp');
  await page.locator('#mfaTotpCode').waitFor();
  const app = authenticatorApp(await page.innerText('#mfaTotpSecret'));
  expect(await page.getAttribute('#mfaTotpQr', 'src')).toContain('svg');
  // The space is taken out before sending, so the service gets six digits and refuses them. The
  // panel has to stay usable for the right code that follows.
  await page.fill('#mfaTotpCode', '000 000');
  await page.click('#mfaTotpConfirm');
  await expectText(page, '#mfaTotpMsg').toBe('Invalid code — try again.');
  await page.fill('#mfaTotpCode', app());
  // Enter stands for the Confirm button here, which the wrong code above went through.
  await page.press('#mfaTotpCode', 'Enter');

  await page.waitForSelector('#mfaBackupModal.open');
  const codes = await textsIn(page, '#mfaBackupList li');
  // A set drops duplicates, so a size of ten proves ten different codes.
  expect(new Set(codes).size).toBe(10);
  // Escape must not close the codes: the download button is pressed right after it.
  await page.keyboard.press('Escape');
  // The wait begins before the click and is awaited after it; begun later, it could miss the
  // download.
  const saving = page.waitForEvent('download');
  await page.click('#mfaBackupDownload');
  const file = await text(await (await saving).createReadStream());
  expect(file).toBe(`Quorvel backup codes\n\n${codes.join('\n')}\n`);
  await page.click('#mfaBackupDone');
  await expectText(page, '#mfaFactorList').toContain('Authenticator app (TOTP)');
  // `textContent` also reads hidden elements, so this shows that the codes were removed and not
  // merely covered.
  expect(await page.textContent('#mfaBackupList')).not.toContain(codes[0]);
  await page.click('#mfaRegen');
  await page.waitForSelector('#mfaBackupModal.open');
  // Renewing has to replace the codes, so the first of the old ones may not come back.
  expect(await textsIn(page, '#mfaBackupList li')).not.toContain(codes[0]);
  await page.click('#mfaBackupDone');
  await expectText(page, '#mfaActiveMsg').toBe('New backup codes generated.');

  // A second page that starts without the user's session, so that the password form and then the
  // gate have to be passed.
  const gate = await openPage('/gallery/sign-in/', withAccount());
  await signInAs(gate, user);
  // The service's question empties the field when it comes.
  await gate.locator('.qvmfa button:enabled', { hasText: 'Verify' }).waitFor();
  await gate.fill('#qvmfaCode', '000000');
  await gate.press('#qvmfaCode', 'Enter');
  await gate.getByText('Invalid code — try again.').waitFor();
  const code = app();
  // Typed in two groups, as in "123 456", to show that the gate takes a space as well.
  await gate.fill('#qvmfaCode', `${code.slice(0, 3)} ${code.slice(3)}`);
  await press(gate, 'Verify');
  await expectText(gate, '#signInNews').toBe(`You are signed in as ${user.email}.`);
  await gate.getByRole('button', { name: 'Account. ' }).waitFor();
});

async function signInAs(page: Page, { email, password }: { email: string; password: string }): Promise<void> {
  await page.fill('#signInForm [name=email]', email);
  await page.fill('#signInForm [name=password]', password);
  await page.click('#signInForm button');
}

test('codes by e-mail are set up, taken back half way, and removed again', async () => {
  const user = await signUp(service);
  const page = await openPage('/gallery/security/', await signedIn(user));
  // A proven factor ends all other sign-ins.
  const factors = async () =>
    (await newClient(service).auth.signInWithPassword(user)).data.user?.factors ?? [];
  await page.click('#mfaStartEmail');
  await page.locator('#mfaEmailCode').waitFor();
  await page.click('#mfaEmailCancel');
  await page.locator('#mfaStartEmail').waitFor();
  // Cancelling changes the page first and asks the service afterwards, so the removal may arrive a
  // little later and has to be polled for.
  await expect.poll(factors).toEqual([]);

  await page.click('#mfaStartEmail');
  await page.locator('#mfaEmailCode').waitFor();
  await page.fill('#mfaEmailCode', codeFor(service, user.email));
  await page.click('#mfaEmailConfirm');
  await page.click('#mfaBackupDone');
  await page.click('#mfaFactorList button');
  // Declining the question must leave the factor in place, hence the count of one before the
  // second attempt.
  await press(page.getByRole('alertdialog'), 'Cancel');
  expect(await factors()).toHaveLength(1);
  await page.click('#mfaFactorList button');
  await press(page.getByRole('alertdialog'), 'Remove');
  // The choice of methods comes back only after the service has removed the factor and the list
  // was read again, so the next check needs no polling.
  await page.locator('#mfaStartTotp').waitFor();
  expect(await factors()).toEqual([]);
});

test('whoever cancels at the gate is signed out and told so', async () => {
  const user = await signUp(service, { secondFactor: 'email' });
  const page = await openPage('/gallery/sign-in/', withAccount());
  await signInAs(page, user);
  await page.getByText('Enter the code sent to your email.').waitFor();
  // The user has the e-mail factor alone, so the gate has no other method to offer.
  expect(await page.getByText('instead').isVisible()).toBe(false);
  await page.keyboard.press('Escape');
  await page.getByRole('alertdialog').getByText('You were not signed in.').waitFor();
  await press(page.getByRole('alertdialog'), 'OK');
  await expectText(page, '#signInNews').toBe('You are not signed in.');
  // Signing out has to clear the stored session too, or a reload could bring it back.
  expect(await page.evaluate(() => localStorage.getItem('zan-auth-v1'))).toBeNull();
});

test('what can’t be established stops the sign-in', async () => {
  const page = await openPage('/gallery/sign-in/', withAccount());
  const answers = await page.evaluate(async () => {
    const gate = window.QVMfaSignIn;
    // Stands in each place that a case should not reach or that should fail in it. A call to it
    // rejects, so the answer shows how the gate treats the failure.
    const fail = async () => {
      throw new Error('planted');
    };
    // Builds a token of three parts joined by dots, as a JWT has them. Only the middle one carries
    // data, such as {"aal":"aal1"} in base64.
    const sessionOf = (aal: string) => async () => ({
      data: { session: { access_token: `e.${btoa(JSON.stringify({ aal }))}.s` } },
      error: null,
    });
    const mfa = { getAuthenticatorAssuranceLevel: fail, challenge: fail, verify: fail, listFactors: fail };
    const userWith =
      (...factors: object[]) =>
      async () => ({ data: { user: { factors } }, error: null });
    const clients = [
      {},
      { auth: { mfa, getSession: fail } },
      { auth: { mfa, getSession: async () => ({ data: { session: null }, error: null }) } },
      { auth: { mfa, getSession: sessionOf('aal2') } },
      { auth: { mfa, getSession: sessionOf('aal1'), getUser: fail } },
      { auth: { mfa, getSession: sessionOf('aal1'), getUser: userWith({ status: 'unverified' }) } },
      { auth: { mfa, getSession: sessionOf('aal1'), getUser: userWith({ status: 'verified' }) } },
    ];
    // The cast lets incomplete clients past the type checker. Without a gate on the page every
    // answer would be undefined and the comparison would fail.
    return Promise.all(clients.map((client) => gate?.needsVerification(client as never)));
  });
  // In the order of the clients: no `auth` and a failing session ask for a code; no session and a
  // session at aal2 don't. At aal1 a failing user lookup asks, an unverified factor doesn't, and a
  // verified one does. Whatever fails therefore counts as a need for verification.
  expect(answers).toEqual([true, true, false, false, true, false, true]);
});
