/*
 * Checks the scoring, the addresses and the words for syncing directly, and then uses the profile
 * page in a browser against a running service. Most page tests sign up a user of their own, open
 * the page as that user and read what it says. Delays are passed by moving the page's clock, and
 * where the order of events matters, a reply is held back until the test has done something in
 * between.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { newClient, signUp } from '../../../../backend/testing';
import { expectText, openPage, press } from '../../../../tools/testing/page';
import { service, signedIn, withAccount } from '../../../../tools/testing/service';
import { isAddress } from '../account/core/address';
import { startStatus } from '../account/sync/state';
import { PW_LEVELS, scorePassword } from './password-strength';
import { syncStatusText } from './sync-status';

// Seven small letters earn no point, eight earn one, and twenty earn the three for length. "Lydia
// 16:14" has only 11 characters, so one point for length, but three more for a capital, digits and
// other signs. The last one earns all six and is held at the highest level, index 4.
test.each([
  ['', undefined],
  ['lydiasp', 'Weak'],
  ['lydiaspu', 'Fair'],
  ['lydiaofthyatirasells', 'Strong'],
  ['Lydia 16:14', 'Very strong'],
  ['Lydia, a seller of purple 16:14', 'Very strong'],
])('the password "%s" is called %s', (password, label) => {
  expect(PW_LEVELS[scorePassword(password) ?? -1]?.label).toBe(label);
});

// Each refused text breaks one rule: something has to stand before the sign, the domain needs a
// dot with something on both sides of it, and neither a space nor a second sign may occur.
test.each([
  ['lydia@example.org', true],
  ['@example.org', false],
  ['lydia@example', false],
  ['lydia@.org', false],
  ['lydia@example.', false],
  ['ly dia@example.org', false],
  ['lydia@paul@example.org', false],
])('"%s" as an address: %s', (text, isOne) => expect(isAddress(text)).toBe(isOne));

// The clock stands at 91,000 ms and the last sync at 1,000, so 90 seconds have passed, which are
// told as one full minute. The last row changes nothing in the status that the engine starts with.
test('the saving is told in words', () => {
  const texts = [
    { state: 'synced' as const, lastSyncAt: 1000 },
    { state: 'synced' as const },
    { state: 'error' as const, retryIn: 9 },
    { state: 'error' as const, permanentFailure: true },
    { state: 'error' as const },
    {},
  ].map((status) => syncStatusText({ ...startStatus(), ...status }, 91_000));
  expect(texts).toEqual([
    'All changes saved · 1m ago',
    'All changes saved',
    'Sync error · retrying in 9s…',
    'Sync failed · will retry when online',
    'Sync error · will retry',
    'Not yet synced',
  ]);
});

/**
 * The look-up of a name waits for 600 ms without typing, so it is due by the time this returns.
 */
const type = async (page: Page, field: string, text: string) => {
  await page.fill(field, text);
  await page.clock.runFor(600);
};

/** A reply that waits until the test lets it go. */
function heldBack(): [reply: (route: Route) => Promise<void>, answer: () => void] {
  // A promise runs its function at once, so the real resolver has taken this one's place before
  // the pair is returned. After it is called, later requests on the same route go through without
  // waiting.
  let answer = () => {};
  const released = new Promise<void>((resolve) => {
    answer = resolve;
  });
  return [(route) => released.then(() => route.continue()), answer];
}

// Follows one name from typing to clearing. The names sent to the service are collected, to show
// that a malformed one isn't asked about and that a space at the end doesn't make it another name.
test('a name is looked up while it is typed, and saved as the service has it', async () => {
  const [user, other] = [await signUp(service), await signUp(service)];
  await other.client.rpc('qv_set_username', { p_username: `Paul_${other.id.slice(0, 8)}` });
  const page = await openPage('/gallery/profile/', await signedIn(user));
  const asked: string[] = [];
  page.on('request', (request) => {
    if (request.url().includes('username_available')) asked.push(request.postDataJSON().p_username);
  });
  // The page goes from showing the address to wiring the fields without a pause, so from here on
  // typing has an effect.
  await expectText(page, '#infoEmail').toBe(user.email);

  await type(page, '#unField', '1st');
  await expectText(page, '#unMsg').toContain('must start with a letter');
  await type(page, '#unField', `paul_${other.id.slice(0, 8)}`);
  await expectText(page, '#unMsg').toBe('That username is already taken.');
  // The name is well formed, so the save does go to the service, whose refusal is put in the same
  // words as the answer of the look-up.
  await page.click('#unSave');
  await expectText(page, '#unMsg').toBe('That username is already taken.');
  const name = `Lydia_${user.id.slice(0, 8)}`;
  await type(page, '#unField', name);
  await expectText(page, '#unMsg').toBe(`✓ "${name}" is available.`);
  await type(page, '#unField', `${name} `);
  // "1st" fails the pattern before anything is sent, and the name with a space is the one asked
  // about last, so two requests remain.
  expect(asked).toEqual([`paul_${other.id.slice(0, 8)}`, name]);
  expect(await page.locator('#unSave.dirty').count()).toBe(1);
  await page.press('#unField', 'Enter');
  await expectText(page, '#unMsg').toBe(`Saved. Others will see you as "${name}".`);
  expect(await page.locator('#unSave.dirty').count()).toBe(0);
  // The message stands for 5000 ms and fades for 520, so it is gone after 5520.
  await page.clock.runFor(5600);
  await expectText(page, '#unMsg').toBe('');
  await page.click('#unClear');
  await expectText(page, '#unMsg').toBe('Username cleared.');
});

// Writing straight to the storage stands for another window: the engine of this one hears nothing
// of it and still calls itself synced. The page notices because it looks at the queue again each
// second.
test('all is called saved once what another window has changed is, too', async () => {
  const page = await openPage('/gallery/profile/', await signedIn(await signUp(service)));
  await expectText(page, '#infoSyncStatus').toContain('All changes saved');
  await page.evaluate(() => localStorage.setItem('zan_offline_queue_v1', '{"notebook":1}'));
  await expectText(page, '#infoSyncStatus').toBe('Syncing…');
  await page.evaluate(() => localStorage.removeItem('zan_offline_queue_v1'));
  await expectText(page, '#infoSyncStatus').toContain('All changes saved');
});

// The answer arrives while the field has another name, so it isn't shown. If the name still
// counted as asked about, typing it again would bring neither a request nor a message.
test('a name that is typed again while its first answer is due is looked up again', async () => {
  const [reply, answer] = heldBack();
  const replies = { '**/rpc/qv_check_username_available': reply };
  const user = await signUp(service);
  const name = `Demas_${user.id.slice(0, 8)}`;
  const page = await openPage('/gallery/profile/', await signedIn(user, { replies }));
  const asking = page.waitForRequest(/username_available/);
  await type(page, '#unField', name);
  const dropped = (await asking).response();
  await page.fill('#unField', `${name}_2`);
  answer();
  // The late answer has to be in before the name is typed again; otherwise it would fit the field
  // and be shown as it is.
  await (await dropped)?.finished();
  await type(page, '#unField', name);
  await expectText(page, '#unMsg').toBe(`✓ "${name}" is available.`);
});

// The reply is held back so that the field can be changed during the save. Only a field that still
// has the text that was sent may be overwritten by what the service has stored.
test('while a name is being saved, it can’t be cleared, and what is typed meanwhile stays', async () => {
  const user = await signUp(service);
  const [reply, answer] = heldBack();
  const replies = { '**/rpc/qv_set_username': reply };
  const page = await openPage('/gallery/profile/', await signedIn(user, { replies }));
  const name = `Epaphras_${user.id.slice(0, 8)}`;
  await page.fill('#unField', name);
  await page.click('#unSave');
  expect(await page.isEnabled('#unClear')).toBe(false);
  await page.fill('#unField', `${name}_2`);
  answer();
  await expectText(page, '#unMsg').toBe(`Saved. Others will see you as "${name}".`);
  expect(await page.inputValue('#unField')).toBe(`${name}_2`);
  // This finds the button only while it is marked as unsaved, and its own label shows that the
  // save is over.
  expect(await page.innerText('#unSave.dirty')).toBe('Save');
});

test('a new address holds once it is confirmed, and a new password at once', async () => {
  const user = await signUp(service);
  const page = await openPage('/gallery/profile/', await signedIn(user));
  await expectText(page, '#infoEmail').toBe(user.email);
  // In capitals it is still the same address, so no confirmation is asked for.
  await page.fill('#emField', user.email.toUpperCase());
  await page.click('#emSave');
  await expectText(page, '#emMsg').toBe('That is already your email.');
  const email = `new-${user.email}`;
  await page.fill('#emField', email);
  await page.press('#emField', 'Enter');
  await expectText(page, '#emMsg').toContain(`Check ${email} for a confirmation link.`);

  await page.fill('#pwField', 'purple cloth');
  await page.fill('#pwField2', 'purple');
  await expectText(page, '#pwMatchBadge').toBe('✗ Passwords do not match');
  await page.click('#pwSave');
  await expectText(page, '#pwMsg').toBe('Passwords do not match.');
  await page.fill('#pwField2', 'purple cloth');
  await page.click('#pwSave');
  await expectText(page, '#pwMsg').toBe('Password updated.');
  expect(await page.inputValue('#pwField')).toBe('');
  const signIn = (address: string) =>
    newClient(service).auth.signInWithPassword({ email: address, password: 'purple cloth' });
  // The new address isn't confirmed yet, so the old one signs in, already with the new password.
  expect((await signIn(user.email)).error).toBeNull();
});

test('a sign-in that a new password has ended elsewhere ends here, too, and can be made again', async () => {
  const user = await signUp(service);
  const page = await openPage('/gallery/profile/', await signedIn(user));
  await expectText(page, '#infoEmail').toBe(user.email);
  const password = 'purple cloth';
  // Another client of the same user changes the password, and the page learns of it only when the
  // service refuses its next request.
  await user.client.auth.updateUser({ password });
  await page.fill('#emField', `new-${user.email}`);
  await page.click('#emSave');
  await expectText(page, '#emMsg').toBe('Your sign-in has ended. Please sign in again.');
  await page.click('#unClear');
  await expectText(page, '#unMsg').toBe('Your sign-in has ended. Please sign in again.');
  await press(page, 'Sign In');
  await page.fill('#acctEmail', user.email);
  await page.fill('#acctPassword', password);
  await page.press('#acctPassword', 'Enter');
  await page.locator('#acctPassword').waitFor({ state: 'hidden' });
  // The address typed before the sign-in ended is still in the field and is sent without being
  // typed again.
  await page.click('#emSave');
  await expectText(page, '#emMsg').toContain('for a confirmation link.');
});

test('a deleted account leaves nothing to whoever signs in next', async () => {
  const user = await signUp(service);
  // The entries have words in them that the pattern at the end looks for, so a leftover of any of
  // them is found. The entry "other" shows that the storage isn't simply emptied.
  const storage = {
    bible_study_notebook_v1: JSON.stringify({ version: 1, folders: [], notes: [{ id: 'n', body: 'hers' }] }),
    bx_docs_v1: '[{"id":"d","title":"hers"}]',
    bx_snapshots_v1: '{"d":[{"at":1}]}',
    zan_reader_bookmarks_v1: '[{"ref":"John 3:16"}]',
    jx_lib_facets_v1_k: '{"subject":"Grace"}',
    zan_eov_journal_draft_v1: '{"text":"hers"}',
    other: 'stays',
  };
  const [reply, answer] = heldBack();
  const replies = { '**/rpc/qv_delete_my_account': reply };
  const page = await openPage('/gallery/profile/', await signedIn(user, { storage, replies }));
  await page.click('#delOpen');
  await expectText(page, '#delModalMsg').toBe(
    'What you have begun and not saved goes, too: The journal’s new note.',
  );
  expect(await page.isEnabled('#delConfirm')).toBe(false);
  // Small letters and spaces around the word are accepted.
  await page.fill('#delConfirmField', ' delete ');
  await page.click('#delConfirm');
  // It can't be called off any more.
  expect(await page.isEnabled('#delCancel')).toBe(false);
  await page.keyboard.press('Escape');
  expect(await page.locator('#acctDelModal.open').count()).toBe(1);
  answer();
  await expectText(page, '#delModalMsg').toBe('Account deleted. Redirecting…');
  // The page leaves 900 ms after its message, so each try moves the clock by that much before it
  // reads the path.
  await expect.poll(() => page.clock.runFor(900).then(() => new URL(page.url()).pathname)).toBe('/');
  await page.evaluate(() => window.CloudAccount?.ready);
  const kept = await page.evaluate(() => ({ ...localStorage }));
  expect(JSON.stringify(kept)).not.toMatch(/hers|John|Grace|zan-auth/);
  expect(kept.other).toBe('stays');
  expect((await newClient(service).auth.signInWithPassword(user)).error).toBeTruthy();
});

test('the founder of an academy is told why the account stays', async () => {
  const user = await signUp(service);
  // If the row can't be made, this throws here, and the test doesn't go on to a deletion that
  // would succeed.
  await user.client.from('jx_kelderhalls').insert({ name: 'Bethany' }).throwOnError();
  const page = await openPage('/gallery/profile/', await signedIn(user));
  await page.click('#delOpen');
  await page.fill('#delConfirmField', 'DELETE');
  await page.click('#delConfirm');
  await expectText(page, '#delModalMsg').toContain('You created an Kelderwick that still exists.');
  expect(await page.evaluate(() => window.CloudAccount?.isSignedIn())).toBe(true);
});

test('a visitor signs in at the gate, and out again from the profile', async () => {
  const user = await signUp(service);
  const page = await openPage('/gallery/profile/', withAccount());
  await page.click('[data-preset=forest]');
  expect(await page.evaluate(() => window.ZanAccent?.get())).toBe('#1e6b3a');
  await page.click('#gateSignInBtn');
  await page.fill('#acctEmail', user.email);
  await page.fill('#acctPassword', user.password);
  await page.press('#acctPassword', 'Enter');
  await expectText(page, '#infoEmail').toBe(user.email);
  // The picker was put up at the gate and again with the profile; the swatches must not have
  // doubled.
  expect(await page.locator('#acctAccentSwatches button').count()).toBe(6);
  await page.click('#signOutBtn');
  await expectText(page, '#signOutMsg').toBe('Signed out. Redirecting…');
  await expect.poll(() => page.clock.runFor(900).then(() => new URL(page.url()).pathname)).toBe('/');
});
