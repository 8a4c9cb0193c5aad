/*
 * Bundles scripts as for a release that names no service for accounts, serves them in place of the
 * usual ones, and checks what pages then offer. The first two tests cover the account module and
 * the tools of members; the other two look for entries that would lead to studying together, and
 * must find none.
 */
import { resolve } from 'node:path';
import type { Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { bundleScripts } from '../../../../tools/building/bundles';
import { textOf } from '../../../../tools/building/files';
import { openModule, openPage, origin } from '../../../../tools/testing/page';

/** Replies with these scripts as they are in a release that names no service for accounts. */
async function inRelease(...names: string[]): Promise<Record<string, (route: Route) => Promise<void>>> {
  const { files } = await bundleScripts(resolve('app/site'), names, true);
  const replyWith = (body: string) => (route: Route) =>
    route.fulfill({ contentType: 'text/javascript; charset=utf-8', body });
  return Object.fromEntries(names.map((name) => [`**/${name}.js`, replyWith(textOf(files, `${name}.js`))]));
}

test('a release without a service for accounts offers no sign-in, and asks nobody', async () => {
  // Collects the addresses of requests and passes them on, so noting them changes nothing for the
  // page.
  const asked: string[] = [];
  const note = (route: Route) => {
    asked.push(route.request().url());
    return route.fallback();
  };
  const page = await openModule('shared/account', {
    replies: { '**': note, ...(await inRelease('shared/account')) },
  });
  expect(await page.locator('button:visible').count()).toBe(0);
  await page.evaluate(() => window.CloudAccount?.openModal());
  await page.getByText('This copy of Quorvel has no accounts').waitFor();
  expect(await page.getByLabel('Password').count()).toBe(0);
  // Only the page itself was asked for. A request to any service, also one that failed, would be a
  // second entry.
  expect(asked).toEqual([`${origin}/empty/`]);
});

test('there, what members keep is open to whoever uses the device', async () => {
  const scripts = [
    'shared/account',
    'dashboard/dashboard',
    'journey/journey-page',
    'journey/message-bank-app',
  ];
  // The first page and those that follow by goto share these replies, so all four scripts are
  // bundled up front.
  const page = await openPage('/dashboard/', { replies: await inRelease(...scripts) });
  await page.getByRole('heading', { name: 'Good morning', exact: true }).waitFor();
  await page.goto('/journey/');
  await page.getByRole('button', { name: 'New study' }).waitFor();
  await page.goto('/journey/message-bank.html');
  await page.getByLabel('Quick note').waitFor();
});

test('nor does the split view offer to study with others there', async () => {
  const page = await openPage('/split/', { replies: await inRelease('split/split') });
  // “Swap” shows that the controls are there; without this wait, a count of 0 could come from a
  // page that is still empty.
  await page.getByRole('button', { name: 'Swap' }).first().waitFor();
  expect(await page.getByRole('button', { name: 'Live Co-Study' }).count()).toBe(0);
});

test('nor do the menu of tools and Quick Jump', async () => {
  const page = await openPage('/read/', { replies: await inRelease('shared/topbar', 'shared/quick-jump') });
  await page.getByRole('button', { name: 'Tools' }).click();
  // Waits for an entry that does belong there, for the same reason.
  await page.getByRole('menuitem', { name: 'Atlas' }).waitFor();
  expect(await page.getByRole('menuitem', { name: /Collaboration|Session/ }).count()).toBe(0);
  await page.keyboard.press('Escape');
  await page.keyboard.press('Control+k');
  await page.keyboard.type('join session');
  // Some row must have come for these words before the missing one tells anything.
  await page.locator('.qjm-row').first().waitFor();
  expect(await page.getByText('Join Session…').count()).toBe(0);
});
