/*
 * Walks a browser through the views that an account opens: signing in, menu and profile,
 * collections, an academy's picture and a paper to mark. Each test signs up a user of its own,
 * brings the page into one state after another, and measures each under a name that tells which it
 * was. Where a state is slow to come, some part of it is awaited first, or the view before would
 * be measured instead. The faults are asked for last, and there may be none.
 */
import { expect, test } from 'vitest';
import { signUp } from '../../../backend/testing';
import { press } from '../page';
import { service, signedIn, withAccount } from '../service';
import { empty } from './storages';
import { visit } from './visit';

// What of the account shows only when its service answers.

test('the ways to sign in', async () => {
  // With a second factor set up, the right password leads on to the code and not straight into the
  // account.
  const user = await signUp(service, { secondFactor: 'totp' });
  const { page, go, measure, faults } = await visit(empty, withAccount());
  await go('/progress/');
  await press(page, 'Sign In');
  await page.getByRole('tab', { name: 'Sign Up' }).click();
  await measure('signing up');
  await page.getByRole('tab', { name: 'Sign In' }).click();
  await page.getByText('university SSO').click();
  await page.getByLabel('Email').fill(user.email);
  await page.getByLabel('Password').fill('not hers');
  await page.keyboard.press('Enter');
  await page.getByText('Invalid login credentials').waitFor();
  await measure('a wrong password');
  // The email still stands in the form after the refusal, so only the password is typed again.
  await page.getByLabel('Password').fill(user.password);
  await page.keyboard.press('Enter');
  await page.getByLabel('Authenticator Code').waitFor();
  await measure('the second factor');

  // No code was entered above, so that sign-in never finished, and this page has to ask for
  // everything anew.
  await go('/gallery/sign-in/');
  await page.getByLabel('Email').fill(user.email);
  await page.getByLabel('Password').fill(user.password);
  await page.keyboard.press('Enter');
  await page.getByLabel('Authenticator code').waitFor();
  await measure('the second factor of a page with a sign-in of its own');
  expect(faults()).toEqual([]);
});

test('the account’s menu, save points, profile and second factors', async () => {
  const user = await signUp(service);
  // Stored before the page opens, so the account already has a save when its recovery view is
  // measured.
  await user.client.from('user_saves').insert({ user_id: user.id, tool: 'notebook', data: {} });
  const { page, go, measure, faults } = await visit(empty, await signedIn(user));
  await go('/progress/');
  await page.locator('#acctBtn').click();
  await measure('the menu');
  await press(page, '🛡 Data recovery');
  await page.getByText('Full Account').waitFor();
  await measure('the save points');

  await go('/gallery/profile/');
  await page.getByLabel('How others see you').fill('1');
  await page.keyboard.press('Enter');
  await page.locator('#pwField').fill('Moab');
  // The two passwords differ on purpose: the profile is measured with a pair that does not match.
  await page.locator('#pwField2').fill('Judah');
  await measure('the profile');
  // The deletion is opened but not confirmed, since the same user is still needed for the security
  // page.
  await page.locator('#delOpen').click();
  await measure('the deletion');
  // With something unsaved, the page would ask before it is left.
  await page.locator('#unField').evaluate((field: HTMLInputElement) => {
    // Set directly, as this fires no input event, which typing would.
    field.value = '';
  });

  await go('/gallery/security/');
  await page.locator('#mfaStartTotp').click();
  await page.locator('#mfaTotpCode').waitFor();
  await measure('a new second factor');
  expect(faults()).toEqual([]);
});

test('the collections of My Library', async () => {
  const { page, go, measure, faults } = await visit(empty, await signedIn(await signUp(service)));
  await go('/my-library/');
  await press(page, '+ New Collection');
  await measure('a new collection');
  await page.getByLabel('Name').fill('Sermons on the letter to the Romans');
  await page.keyboard.press('Enter');
  await press(page, 'Manage collection');
  await measure('its menu');
  await page.getByRole('menuitem', { name: 'Delete' }).click();
  await measure('its deletion');
  // Escape leaves the question unanswered, so the collection is still there for the next view.
  await page.keyboard.press('Escape');
  // Nothing has been selected in this test, so the click is dispatched to the button, which does
  // not wait for it to be visible.
  await page.locator('#mlActionBar').getByText('Add to Collection').dispatchEvent('click');
  await measure('the collections of a selection');
  expect(faults()).toEqual([]);
});

test('a title of an academy’s library, and a paper to mark', async () => {
  const { page, go, measure, faults } = await visit(empty, await signedIn(await signUp(service)));
  await go('/gallery/academy/');
  // Neither this title nor the paper below is added here; the service must already hold both.
  await press(page.locator('.hub-card', { hasText: 'Hills in the evening' }), 'Read');
  await page.locator('#jxlrImage').waitFor();
  await press(page, 'Add note');
  await measure('a new note');
  await page.getByLabel('Note comment').fill('The light falls from the left');
  await press(page, 'Save note');
  await page.locator('.jxlr-note-item').waitFor();
  await measure('a picture with its note');
  await press(page, 'Cite');
  await measure('its citations');
  await press(page, 'Report an issue');
  await page.getByLabel('Report reason').waitFor();
  await measure('a report');

  await go('/gallery/submission/');
  await press(page.locator('.hub-row', { hasText: 'On Ruth' }), 'Mark');
  // Counted from zero, this is the second paragraph. Three clicks select the whole of it, and a
  // remark needs a selection to belong to.
  await page.locator('.dv-docx-area p').nth(1).click({ clickCount: 3 });
  await page.getByLabel('Annotation comment').fill('Well seen');
  await measure('a remark');
  await press(page, 'Save Note');
  await page.locator('.dv-sidebar-item').waitFor();
  await measure('a paper with a remark');
  expect(faults()).toEqual([]);
});
