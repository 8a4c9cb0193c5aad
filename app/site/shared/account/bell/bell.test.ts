/*
 * Drives the bell in a page against a running service, with one user and 150 unread notices. The
 * steps build on each other and can't be reordered: 150 unread, 149 after the first notice is
 * followed, and none after clearing. At the end the user signs out.
 */
import { expect, test } from 'vitest';
import { newClient, signUp } from '../../../../../backend/testing';
import { openModule } from '../../../../../tools/testing/page';
import { service, signedIn } from '../../../../../tools/testing/service';

test('the bell counts what is unread, leads only where it is safe, and clears', async () => {
  const user = await signUp(service);
  const notifications = () => newClient(service, service.serviceKey).from('jx_notifications');
  // The age is in seconds: 90 reads as "1m ago", and 200,000, over two days, sorts the 147 fillers
  // behind the three named notices.
  const notice = (age: number, title: string, link: string | null = null) => ({
    user_id: user.id,
    title,
    link,
    created_at: new Date(Date.now() - age * 1000).toISOString(),
  });
  await notifications().insert([
    notice(90, '<b>x</b>', 'javascript:alert(1)'),
    notice(100, 'Naomi shared something', '/empty/?shared'),
    notice(110, 'Your paper is marked', '/kelderhall/papers/7'),
    ...Array.from({ length: 147 }, () => notice(200_000, 'Older')),
  ]);
  const body = '<span id="acctSlot"></span>';
  const replies = { '**/empty/?shared': {} };
  const page = await openModule(['shared/desktop-shell', 'shared/safe-storage', 'shared/account'], {
    body,
    ...(await signedIn(user, { replies })),
  });
  const [bell, badge] = [
    page.locator('#acctSlot > #qvNotif:first-child button'),
    page.locator('#qvNotifBadge'),
  ];
  const unread = async () =>
    (await user.client.from('jx_notifications').select('id').is('read_at', null)).data?.length;
  await badge.getByText('99+').waitFor();

  await bell.click();
  const first = page.getByRole('link', { name: '<b>x</b> 1m ago' });
  // Opening sets the badge to the number listed, 20 at most, until the next count.
  expect([await first.getAttribute('href'), await badge.innerText()]).toEqual(['#', '20']);
  // It leads into a section that this edition lacks, and still is news.
  await page.getByRole('link', { name: 'Your paper is marked' }).waitFor();
  await first.click();
  await badge.getByText('19').waitFor();
  // The address gains no "#", as the click's default was prevented.
  expect([await page.isVisible('#qvNotifDd'), page.url()]).toEqual([
    false,
    expect.stringMatching(/empty\/$/),
  ]);
  // One interval of the bell's timer passes, and the fresh count of 149 shows as "99+" again.
  await page.clock.runFor(60_000);
  await badge.getByText('99+').waitFor();
  // Polled, because the bell doesn't wait for its request that marks a notice read.
  await expect.poll(unread).toBe(149);

  await bell.click();
  await page.getByRole('link', { name: 'Naomi shared something' }).click();
  await page.waitForURL('**/?shared');
  await page.goto('/empty/');
  await bell.click();
  await page.getByRole('button', { name: 'Clear all' }).click();
  await page.getByText('All caught up.').waitFor();
  expect([await unread(), await badge.isVisible()]).toEqual([0, false]);

  await page.evaluate(() => window.CloudAccount?.signOut());
  expect([await bell.isVisible(), await page.isVisible('#qvNotifDd')]).toEqual([false, false]);
});
