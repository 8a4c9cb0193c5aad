/*
 * Plays friendships, sharing and the inbox through in browser pages against a test service.
 * `openDevice` gives a signed-in user's page, `befriend` makes a friendship without opening the
 * friend's page, and `openPicker` opens the share dialog with what the tests read and press in it.
 * Within a test the steps build on each other, so a request, a friendship or a routed failure left
 * by one step is what the next starts from.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp, type TestUser } from '../../../../backend/testing';
import { openModule, press, stopClock } from '../../../../tools/testing/page';
import { service, signedIn, signUpAs, withAccount } from '../../../../tools/testing/service';
import { NO_FRIENDS } from './core/friend-choice';
import type { QvFriends as Friends } from './types';

/**
 * Only the type is declared here. The object lives in the page, where Playwright runs the
 * functions given to `evaluate`; these can't see the test's variables, so ids are passed as
 * arguments.
 */
declare const QvFriends: Friends;

const scripts = ['shared/safe-storage', 'shared/account', 'shared/friends', 'shared/links'];
const body = '<button id="opener">Share</button>';
/**
 * The tags in the title must show as text: the picker is expected to contain them literally.
 */
const verse = { type: 'verse', ref: 'Ruth 1:16', title: '<b>x</b>' };

async function openDevice(user: TestUser): Promise<Page> {
  const page = await openModule(scripts, { body, ...(await signedIn(user)) });
  // Calls to the service take the client and the user from the account, so the page is handed on
  // only when that has settled.
  await page.evaluate(() => window.CloudAccount?.ready);
  return page;
}

async function befriend(page: Page, other: TestUser): Promise<void> {
  await page.evaluate((id) => QvFriends.sendRequest(id), other.id);
  // The friend's own client accepts, since an acceptance by the one who asked has no effect. It
  // accepts whatever requests were sent to this friend.
  await other.client.from('friendships').update({ status: 'accepted' }).eq('addressee_id', other.id);
}

async function openPicker(page: Page) {
  // The opener gets the focus first, so that a test can check that closing the dialog gives it
  // back.
  await page.focus('#opener');
  await page.evaluate((resource) => QvFriends.openShareModal(resource), verse);
  const picker = page.getByRole('dialog', { name: 'Share to a friend' });
  // Polls until the status is exactly this text, as it changes while the picker loads and sends.
  const says = (text: string) => expect.poll(() => picker.locator('.qv-share-status').innerText()).toBe(text);
  return { picker, says, share: picker.getByRole('button', { name: 'Share' }) };
}

test('a request is sent, taken back, declined and accepted, and either friend can end the friendship', async () => {
  const [ruth, boaz] = [await signUpAs('Ruth'), await signUpAs('Boaz')];
  const [hers, his] = [await openDevice(ruth), await openDevice(boaz)];
  const found = await hers.evaluate((email) => QvFriends.searchUsers(` ${email} `), boaz.email);
  // The address that was searched for, here with spaces around it, must not come back with the
  // profile.
  expect(found).toEqual([{ user_id: boaz.id, full_name: 'Boaz', avatar_url: null }]);
  const pending = (page: Page) => page.evaluate(() => QvFriends.getPendingRequests());
  const names = (page: Page) =>
    page.evaluate(async () => (await QvFriends.getFriends()).map((one) => one.full_name));
  // Sends a request, checks that it stands on both sides, and gives its id as the sender sees it.
  async function ask(): Promise<string> {
    await hers.evaluate((id) => QvFriends.sendRequest(id), boaz.id);
    expect(await pending(his)).toMatchObject({ sent: [], received: [{ other_user_id: ruth.id }] });
    return (await pending(hers)).sent[0]?.id ?? '';
  }

  // `ask` expects exactly one received request, so the second and third calls also prove that
  // cancelling and declining left nothing behind.
  await hers.evaluate((id) => QvFriends.cancelRequest(id), await ask());
  await his.evaluate((id) => QvFriends.declineRequest(id), await ask());
  const request = await ask();
  await expect(ask(), 'a second request').rejects.toThrow();
  // This must neither fail nor make a friendship: the request stays open for the other to accept
  // below.
  await hers.evaluate((id) => QvFriends.acceptRequest(id), request);
  expect(await names(hers), 'accepted by the one who asked').toEqual([]);
  await his.evaluate((id) => QvFriends.acceptRequest(id), request);
  expect([await names(hers), await names(his)]).toEqual([['Boaz'], ['Ruth']]);
  await his.evaluate((id) => QvFriends.removeFriend(id), request);
  expect(await names(hers)).toEqual([]);
});

test('three friends are ticked, one of them online, and one refused', async () => {
  const [boaz, naomi, orpah] = [
    await signUpAs('Boaz'),
    await signUpAs('<i>Naomi</i>'),
    await signUpAs('Orpah'),
  ];
  const page = await openDevice(await signUpAs('Ruth'));
  for (const friend of [boaz, naomi, orpah]) await befriend(page, friend);
  const { picker, says, share } = await openPicker(page);
  await picker.getByText('"<b>x</b>"').waitFor();
  const marker = picker.locator('label', { hasText: 'Boaz' }).getByRole('img');
  expect([await marker.getAttribute('title'), await share.isEnabled()]).toEqual(['Offline', false]);
  const his = await openDevice(boaz);
  await expect.poll(() => marker.getAttribute('title')).toBe('Online');
  // Only the channel is closed while his page stays open, as when a connection drops.
  await his.evaluate(() => window.CloudAccount?.getSupabaseClient()?.getChannels()[0]?.unsubscribe());
  await expect.poll(() => marker.getAttribute('title')).toBe('Offline');
  // Fires the page's timers for the next five seconds at once, so the test needn't wait for the
  // channel to reopen.
  await his.clock.runFor(5000);
  await expect
    .poll(() => marker.getAttribute('title'), { message: 'his channel opens again' })
    .toBe('Online');

  for (const name of ['Boaz', '<i>Naomi</i>', 'Orpah']) await picker.getByText(name).click();
  await says('3 selected');
  // The spaces must be gone when the message arrives; the inbox is checked for this below.
  await picker.getByLabel('Message (optional)').fill('  For Sunday ');
  // The route aborts three requests and then lets the rest through, so the same dialog can be used
  // for a second try with its ticks and message kept.
  await page.route('**/document_shares*', (route) => route.abort(), { times: 3 });
  await share.click();
  await says("Couldn't share right now. Please try again.");

  // One friend ends the friendship while she is still ticked, so of three recipients two are
  // reached and one is refused.
  await orpah.client.from('friendships').delete().eq('addressee_id', orpah.id);
  // With the clock stopped, the dialog can't close itself before its last status has been read.
  await stopClock(page);
  // The second click must not send again: the inbox below holds a single item.
  await share.dblclick();
  await says("Shared with 2 friends. 1 couldn't be reached.");
  await page.clock.runFor(900);
  expect(
    await page.evaluate(() => [document.activeElement?.id, document.querySelector('#qvFriendsModal')]),
  ).toEqual(['opener', null]);
  // The dialog has gone, so the toast still has to name who wasn't reached.
  expect(await page.locator('.hub-toast').innerText()).toBe("Orpah couldn't be reached.");
  await page.clock.resume();
  const again = await openPicker(page);
  for (const name of ['Boaz', '<i>Naomi</i>']) await again.picker.getByText(name).click();
  await again.picker.getByLabel('Message (optional)').fill('For Sunday');
  await press(page, 'Cancel');
  // Undo must bring back the dialog with its ticks and message, as nothing is chosen again before
  // the next click on Share.
  await press(page, 'Undo');
  await stopClock(page);
  await again.share.click();
  await again.says('2 friends had it already.');
  await page.keyboard.press('Escape');
  // After sharing there is nothing left to lose, so Escape closes the dialog without a question.
  expect(await page.getByRole('dialog').or(page.getByRole('alertdialog')).count(), 'nobody is asked').toBe(0);

  const inbox = await his.evaluate(() => QvFriends.getInbox());
  expect(inbox).toMatchObject([{ sender_name: 'Ruth', doc_type: 'qv_resource', message: 'For Sunday' }]);
  // `map` calls the method detached from its object. A `javascript:` address gives an empty string
  // instead of a link.
  const addresses = await his.evaluate(
    (received) => [received, { url: 'javascript:alert(1)' }].map(QvFriends.resourceShareUrl),
    inbox[0]?.doc_snapshot,
  );
  expect(addresses).toEqual(['/read/?ref=Ruth%201%3A16', '']);
  await his.evaluate((id) => QvFriends.markImported(id), inbox[0]?.id ?? '');
  expect(await his.evaluate(() => QvFriends.getInbox())).toEqual([]);

  await his.evaluate(() => window.CloudAccount?.signOut());
  // Signing out must show on both sides: he is missing from her online friends, and his own count
  // falls to 0.
  await expect.poll(() => page.evaluate((id) => QvFriends.getOnlineFriendIds()[id], boaz.id)).toBeUndefined();
  await expect.poll(() => his.evaluate(() => QvFriends.getOnlineFriendCount())).toBe(0);
});

test('an inbox in which friends have piled up much is read in pieces, of which none is too much for the service', async () => {
  const [ruth, boaz] = [await signUpAs('Ruth'), await signUpAs('Boaz')];
  const his = await openDevice(boaz);
  await his.evaluate((id) => QvFriends.sendRequest(id), ruth.id);
  await ruth.client.from('friendships').update({ status: 'accepted' }).eq('addressee_id', ruth.id);
  // Each gift has a verse of its own, so 99 different snapshots in the inbox prove that none was
  // lost between the pieces.
  const gifts = Array.from({ length: 99 }, (_, verse) => ({
    sender_id: ruth.id,
    recipient_id: boaz.id,
    doc_type: 'qv_resource',
    doc_snapshot: { ref: `Psalms 119:${verse + 1}` },
  }));
  expect((await ruth.client.from('document_shares').insert(gifts)).error).toBeNull();
  const asked: number[] = [];
  his.on('request', (request) => {
    const { pathname, searchParams } = new URL(request.url());
    // A request without a limit counts as infinite and fails the check for 50 at the end.
    if (pathname.endsWith('/document_shares')) asked.push(Number(searchParams.get('limit') ?? 'Infinity'));
  });
  const inbox = await his.evaluate(() => QvFriends.getInbox());
  expect(new Set(inbox.map(({ doc_snapshot }) => JSON.stringify(doc_snapshot))).size).toBe(99);
  expect(Math.max(...asked)).toBeLessThanOrEqual(50);
});

test('the picker says why it can’t share, and a list that failed is not an empty one', async () => {
  // An account without a session: the picker has to ask for a sign-in before it speaks of friends.
  const visitor = await openModule(scripts, { body, ...withAccount() });
  await (await openPicker(visitor)).says('Sign in to share with friends.');

  const page = await openDevice(await signUp(service));
  await (await openPicker(page)).says(NO_FRIENDS);
  expect(await page.getByRole('dialog').getByText(NO_FRIENDS).count()).toBe(1);
  // From here the list fails with a 500, which must read differently from having no friends.
  await page.route('**/friendships*', (route) => route.fulfill({ status: 500, json: { message: 'broken' } }));
  await (await openPicker(page)).says("Couldn't load your friends. Please try again.");
  expect(await page.getByRole('dialog').count(), 'the second has replaced the first').toBe(1);
  await page.keyboard.press('Escape');
  expect(await page.evaluate(() => document.activeElement?.id)).toBe('opener');

  // Each attempt breaks one rule in turn: recipients that are no list, none left once the blanks
  // are dropped, an unknown type, and a snapshot that is an array. The last is well formed, but
  // its recipients are no friends.
  const codes = await page.evaluate(() => {
    const attempts = [
      ['a', 'qv_resource', {}],
      [['', null], 'qv_resource', {}],
      [['a'], 'letter', {}],
      [['a'], 'qv_resource', []],
      [['a', 'a', '', 'b'], 'qv_resource', {}],
    ] as Parameters<Friends['shareWithFriends']>[];
    return Promise.all(
      attempts.map((given) => QvFriends.shareWithFriends(...given).catch((error) => error.message)),
    );
  });
  // Blanks and repeats are dropped, so `a, a, '', b` becomes two recipients. Being refused puts
  // them in `failed` and doesn't reject the call.
  const refused = { sent: [], failed: ['a', 'b'], hadIt: [] };
  expect(codes).toEqual([
    'invalid_recipients',
    'no_recipients',
    'invalid_doc_type',
    'invalid_snapshot',
    refused,
  ]);
});
