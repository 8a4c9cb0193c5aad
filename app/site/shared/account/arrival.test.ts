import { gzipSync } from 'node:zlib';
import type { Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import { expectText, openPage } from '../../../../tools/testing/page';
import { service, settle, signedIn } from '../../../../tools/testing/service';
import { partOf } from '../../lib/store/parts';

test('a new device says that the work is on its way, and when it is here', async () => {
  const user = await signUp(service);
  const doc = { id: 'd_1', type: 'sermon', title: 'Boaz at the gate', updated: 1 };
  const { error } = await user.client
    .from('user_saves')
    .insert({ user_id: user.id, tool: 'sermon_builder_docs', data: [doc] });
  expect(error).toBeNull();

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
  await page.clock.runFor(5000);
  expect(await page.locator('.hub-toast.show').count()).toBe(0);
});

test('where the account holds nothing, that has arrived, too, and no later visit waits for it again', async () => {
  const user = await signUp(service);
  let isSlow = false;
  const answer = async (route: Route) => {
    if (isSlow) await new Promise((resolve) => setTimeout(resolve, 3000));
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
  await page.clock.runFor(2000);
  expect(await page.locator('.hub-toast.show').count()).toBe(0);
});

test('a look at the account that is overtaken by another isn’t taken for its end', async () => {
  const user = await signUp(service);
  const doc = { id: 'd_1', type: 'sermon', title: 'Boaz at the gate', updated: 1 };
  await user.client.from('user_saves').insert({ user_id: user.id, tool: 'sermon_builder_docs', data: [doc] });

  const ROW = '**/rest/v1/user_saves*tool=eq.sermon_builder_docs*';
  const letThrough: (() => void)[] = [];
  const gates = [0, 1].map(() => new Promise<void>((resolve) => letThrough.push(resolve)));
  let look = 0;
  const asked = new Set<number>();
  const hold = (route: Route) => {
    asked.add(look);
    return gates[look]?.then(() => route.continue());
  };
  const page = await openPage('/sermon/', await signedIn(user, { replies: { [ROW]: hold } }));
  await expect.poll(() => asked.size).toBe(1);
  await expectText(page, '.hub-toast').toBe('Fetching your work from your account …');

  look = 1;
  await page.evaluate(() => window.dispatchEvent(new Event('online')));
  await expect.poll(() => asked.size).toBe(2);
  const answered = page.waitForResponse(ROW);
  letThrough[0]?.();
  await answered;
  await page.clock.runFor(1000);
  await expectText(page, '.hub-toast').toBe('Fetching your work from your account …');

  letThrough[1]?.();
  await expectText(page, '.hub-toast').toBe('All that your account holds is here.');
});

test('what a new device fetches from the reader goes on after a break, and is all there when the connection is gone', async () => {
  const user = await signUp(service);
  const TOOL = 'sermon_builder_docs';
  const doc = (id: string, title: string) => ({ id, type: 'sermon', title, updated: 1 });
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
  const replies = { [`**/rest/v1/user_saves*tool=eq.${TOOL}~*`]: hold };
  const page = await openPage('/read/', await signedIn(user, { replies }));
  await expectText(page, '.hub-toast').toBe('Fetching your work from your account …');
  await page.context().setOffline(true);
  letThrough();
  await expectText(page, '.hub-toast').toContain('can’t be reached');

  // Browsers often say that the connection is back before anything gets through.
  const refuse = (route: Route) => route.abort();
  await page.context().route('**/rest/v1/**', refuse);
  await page.context().setOffline(false);
  await expect
    .poll(() => page.evaluate(() => window.CloudAccount?.getSyncStatus().retryIn))
    .toBeGreaterThan(0);
  await page.clock.runFor(3000);
  await page.context().unroute('**/rest/v1/**', refuse);
  await page.clock.runFor(10_000);
  await expectText(page, '.hub-toast').toBe('All that your account holds is here.');

  await page.context().route('**/rest/v1/**', refuse);
  await page.goto('/sermon/');
  await expectText(page, '#sa-list').toContain('Ruth gleans');
});
