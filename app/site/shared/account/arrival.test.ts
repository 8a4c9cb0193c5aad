/*
 * Checks in a real browser what a user sees while their work comes from the account to a new
 * device. Most tests sign up a user, put rows into `user_saves`, and hold or refuse the page's
 * requests by route handlers, so that the moment before an answer can be looked at. The page's
 * clock is moved by hand where a notice has to appear, or must not. The notices belong to
 * `tellOfArrival`, which waits a second before it says anything.
 */
import { gzipSync } from 'node:zlib';
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import { expectText, openPage } from '../../../../tools/testing/page';
import { lateSaves, service, settle, signedIn } from '../../../../tools/testing/service';
import { MINUTE } from '../../lib/basics/dates';
import { partOf } from '../../lib/store/parts';

test('a new device says that the work is on its way, and when it is here', async () => {
  const user = await signUp(service);
  const doc = { id: 'd_1', type: 'sermon', title: 'Boaz at the gate', updated: 1 };
  const { error } = await user.client
    .from('user_saves')
    .insert({ user_id: user.id, tool: 'sermon_builder_docs', data: [doc] });
  // A failed insert would otherwise show up later as a title that never comes.
  expect(error).toBeNull();

  // A gate: requests for the saves wait for `isOpen`, so the loading state lasts until
  // `letThrough` is called. The executor runs at once, so the empty function is replaced before
  // anybody can call it.
  let letThrough = () => {};
  const isOpen = new Promise<void>((resolve) => {
    letThrough = resolve;
  });
  const hold = (route: Route) => isOpen.then(() => route.continue());
  const replies = { '**/rest/v1/user_saves*': hold };
  const page = await openPage('/sermon/', await signedIn(user, { replies }));
  await expectText(page, '#sa-list').toContain('Loading…');
  await expectText(page, '.hub-toast').toBe('Fetching your work from your account …');

  letThrough();
  await expectText(page, '#sa-list').toContain('Boaz at the gate');
  await expectText(page, '.hub-toast').toBe('All that your account holds is here.');

  await settle(page);
  await page.reload();
  // Five seconds are well past the pause of one second before the notice, so a notice that was
  // still due would be on show by now.
  await page.clock.runFor(5000);
  expect(await page.locator('.hub-toast.show').count()).toBe(0);
});

test('no rail of a new device says that there is nothing before that is known', async () => {
  const user = await signUp(service);
  for (const [address, box, none] of [
    ['/strongs/', '#railRight', 'Nothing collected yet.'],
    ['/builder/', '#railRight', 'Nothing collected yet.'],
    ['/read/', '#bookmarkList', 'No bookmarks yet.'],
    ['/read/', '#railPlans', 'No active reading plan.'],
  ] as const) {
    const { replies, letThrough } = lateSaves();
    const page = await openPage(address, await signedIn(user, { replies }));
    await expectText(page, '.hub-toast').toBe('Fetching your work from your account …');
    // Waits for the toast first, so that the box is looked at while the answer is still held. Only
    // after `letThrough` may it say that there is nothing.
    await expect.poll(() => page.locator(box).textContent(), { message: address }).not.toContain(none);
    letThrough();
    await expectText(page, box).toContain(none);
  }
});

test('a rail that was drawn before it was known who is signed in takes back that there is nothing', async () => {
  const user = await signUp(service);
  const { replies, letThrough } = lateSaves();
  const railOf = (page: Page) => expect.poll(() => page.locator('#railRight').textContent());
  // Holds back the client's script until the rail has drawn its empty text. That forces the order
  // the test is about: drawn first, signed in afterwards.
  const onceDrawn = async (route: Route) => {
    await railOf(route.request().frame().page()).toContain('Nothing collected yet.');
    await route.continue();
  };
  const page = await openPage(
    '/strongs/',
    await signedIn(user, { replies: { ...replies, '**/hosted-client.js*': onceDrawn } }),
  );
  await railOf(page).toContain('Fetching your work');
  letThrough();
  await railOf(page).toContain('Nothing collected yet.');
});

test('where the account holds nothing, that has arrived, too, and no later visit waits for it again', async () => {
  const user = await signUp(service);
  let isSlow = false;
  const answer = async (route: Route) => {
    // This timer runs in the test's process, not on the page's clock, so `runFor` doesn't shorten
    // it.
    if (isSlow) await new Promise((resolve) => setTimeout(resolve, 3000));
    // The page may have gone by the time the delay ends, and an error from that says nothing about
    // the test.
    await route.continue().catch(() => {});
  };
  const page = await openPage(
    '/strongs/',
    await signedIn(user, { replies: { '**/rest/v1/user_saves*': answer } }),
  );
  await settle(page);
  isSlow = true;
  await page.reload();
  await page.locator('#search').waitFor();
  // Two seconds outlast the pause of one second, so a visit that waited for the slow answer would
  // show its notice here.
  await page.clock.runFor(2000);
  expect(await page.locator('.hub-toast.show').count()).toBe(0);
});

test('a look at the account that is overtaken by another isn’t taken for its end', async () => {
  const user = await signUp(service);
  const doc = { id: 'd_1', type: 'sermon', title: 'Boaz at the gate', updated: 1 };
  await user.client.from('user_saves').insert({ user_id: user.id, tool: 'sermon_builder_docs', data: [doc] });

  const ROW = '**/rest/v1/user_saves*tool=eq.sermon_builder_docs*';
  const letThrough: (() => void)[] = [];
  // `map` runs both executors at once and in order, so `letThrough[0]` opens `gates[0]` and
  // `letThrough[1]` opens `gates[1]`.
  const gates = [0, 1].map(() => new Promise<void>((resolve) => letThrough.push(resolve)));
  let look = 0;
  // A set, because one look may send several requests: its size counts the looks that have asked,
  // not the requests.
  const asked = new Set<number>();
  const hold = (route: Route) => {
    asked.add(look);
    // The gate is picked when the request comes in. One sent during look 0 goes on waiting for
    // `gates[0]` even after `look` has become 1.
    return gates[look]?.then(() => route.continue());
  };
  const page = await openPage('/sermon/', await signedIn(user, { replies: { [ROW]: hold } }));
  await expect.poll(() => asked.size).toBe(1);
  await expectText(page, '.hub-toast').toBe('Fetching your work from your account …');

  look = 1;
  // The page takes this for a returned connection and begins a second look while the first still
  // hangs.
  await page.evaluate(() => window.dispatchEvent(new Event('online')));
  await expect.poll(() => asked.size).toBe(2);
  // Begins to wait before the gate opens, or the response could pass unseen.
  const answered = page.waitForResponse(ROW);
  letThrough[0]?.();
  await answered;
  // Leaves the page time to announce the end too early. The first look has its answer, the second
  // hasn't, so the old notice must still stand.
  await page.clock.runFor(1000);
  await expectText(page, '.hub-toast').toBe('Fetching your work from your account …');

  letThrough[1]?.();
  await expectText(page, '.hub-toast').toBe('All that your account holds is here.');
});

test('what a new device fetches from the reader goes on after a break, and is all there when the connection is gone', async () => {
  const user = await signUp(service);
  const TOOL = 'sermon_builder_docs';
  const doc = (id: string, title: string) => ({ id, type: 'sermon', title, updated: 1 });
  // The older document goes into a row of its own, packed with gzip and written as base64, under
  // the name that `partOf` gives.
  const older = gzipSync(JSON.stringify([doc('d_old', 'Ruth gleans')])).toString('base64');
  const { error } = await user.client.from('user_saves').insert([
    { user_id: user.id, tool: TOOL, data: [doc('d_new', 'Boaz at the gate')] },
    { user_id: user.id, tool: partOf(TOOL, 'd_old'), data: older },
  ]);
  expect(error).toBeNull();

  let letThrough = () => {};
  const isOpen = new Promise<void>((resolve) => {
    letThrough = resolve;
  });
  const hold = (route: Route) => isOpen.then(() => route.continue());
  // The `~` in the pattern leaves the tool's main row alone and holds the rows of its parts: the
  // new document gets through, the old one doesn't.
  const replies = { [`**/rest/v1/user_saves*tool=eq.${TOOL}~*`]: hold };
  const page = await openPage('/read/', await signedIn(user, { replies }));
  await expectText(page, '.hub-toast').toBe('Fetching your work from your account …');
  // The connection goes while the part is still held, so the request that is let go afterwards
  // fails.
  await page.context().setOffline(true);
  letThrough();
  await expectText(page, '.hub-toast').toContain('can’t be reached');

  // Browsers often say that the connection is back before anything gets through.
  const refuse = (route: Route) => route.abort();
  await page.context().route('**/rest/v1/**', refuse);
  await page.context().setOffline(false);
  // A retry that is due shows that the page has tried, failed and planned another go by itself.
  // The browser won't announce the connection a second time.
  await expect
    .poll(() => page.evaluate(() => window.CloudAccount?.getSyncStatus().retryIn))
    .toBeGreaterThan(0);
  await page.clock.runFor(3000);
  await page.context().unroute('**/rest/v1/**', refuse);
  // Time enough for a planned retry to come round, now that requests get through again.
  await page.clock.runFor(10_000);
  await expectText(page, '.hub-toast').toBe('All that your account holds is here.');

  // With the service refused once more, the title can come only from what the device has kept.
  await page.context().route('**/rest/v1/**', refuse);
  await page.goto('/sermon/');
  await expectText(page, '#sa-list').toContain('Ruth gleans');
});

test('what another device writes in a tool comes to a page without it, and is there when the connection is gone', async () => {
  const user = await signUp(service);
  // Writes straight to the service, as another device would. Each call replaces the same document
  // with a higher `updated`, 1, then 2, then 3, so the later title is the newer one.
  const save = (title: string, updated: number) =>
    user.client.from('user_saves').upsert({
      user_id: user.id,
      tool: 'sermon_builder_docs',
      data: [{ id: 'd_1', type: 'sermon', title, updated }],
      updated_at: new Date().toISOString(),
    });
  await save('Boaz at the gate', 1);
  const page = await openPage('/read/', await signedIn(user));
  // Reads the stored documents themselves, since the reading page has no list that would show
  // them.
  const stored = () => page.evaluate(() => localStorage.bx_docs_v1);
  await expect.poll(stored).toContain('Boaz at the gate');
  await settle(page);
  await save('Ruth gleans', 2);
  // No reload here: a minute passes and the mouse moves, and the open page has to fetch the
  // change. The third title is fetched by a reload instead.
  await page.clock.runFor(MINUTE);
  await page.mouse.move(300, 300);
  await expect.poll(stored).toContain('Ruth gleans');
  await save('Naomi', 3);
  await page.reload();
  await expect.poll(stored).toContain('Naomi');
});
