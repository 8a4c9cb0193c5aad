/*
 * Runs two drawers as two devices of one account, and checks that what was removed, moved or
 * written on either ends up the same on both. Both open with the same notebook, tray and user, and
 * meet the account once before anything changes. Then each makes its own changes, they take turns
 * with the account again, and what each has stored is compared.
 */
import type { Page } from 'playwright-core';
import { expect, test, vi } from 'vitest';
import { signUp } from '../../../../backend/testing';
import { choose, openDrawer, press, SCRIPTS, stored } from '../../../../tools/testing/notebook-drawer';
import { service, signedIn } from '../../../../tools/testing/service';
import { aNote, aNotebook } from '../../lib/notebook/test-notes';

// Two devices take their time on a busy machine.
vi.setConfig({ testTimeout: 90_000 });

/**
 * Goes in second place and replaces nothing. `toSpliced` returns a copy, so the shared `SCRIPTS`
 * stays as it was.
 */
const scripts = SCRIPTS.toSpliced(1, 0, 'shared/account');

/** Lets a device fetch what is new, and send what waits. */
async function meetAccount(page: Page): Promise<void> {
  await page.evaluate(() => window.dispatchEvent(new Event('online')));
  // Each poll moves the page's clock on by a second, which fires the timers due in it, and only
  // then reads the state.
  const afterPause = async () => {
    await page.clock.runFor(1000);
    return page.evaluate(() => window.CloudAccount?.getSyncStatus().state);
  };
  await expect.poll(afterPause).toBe('synced');
}

test('what is deleted or moved on one device is so on the other, and stays so', async () => {
  const user = await signUp(service);
  const db = aNotebook(
    [aNote('Gone', { updatedAt: 2 }), aNote('Kept', { updatedAt: 1 })],
    ['Sermons', 'Unused'],
  );
  const storage = { builder_tray: JSON.stringify([{ id: 't1', kind: 'verse', ref: 'Ruth 1', addedAt: 1 }]) };
  const home = await openDrawer(db, { ...(await signedIn(user, { storage })), scripts });
  const office = await openDrawer(db, { ...(await signedIn(user, { storage })), scripts });
  await meetAccount(home);
  await meetAccount(office);

  // Both trays begin with one verse and only this device presses Remove, so the 0 expected at the
  // office has to come through the account.
  await press(home, 'Remove');
  await choose(home, 'Delete note');
  await press(home, 'Confirm');
  await choose(home, 'Move to folder…');
  await press(home, 'Sermons 0');
  await press(home, 'Folder actions');
  await home.getByRole('menuitem', { name: 'Delete' }).click();
  await press(home, 'Confirm');
  await press(office, 'Kept');
  await office.locator('textarea').fill('written at the office');

  // One round is not enough: home goes first, so it can fetch the office's text only on its second
  // turn. That turn also shows whether the office has brought anything deleted back.
  for (const device of [home, office, home, office]) await meetAccount(device);
  for (const device of [home, office]) {
    // `toMatchObject` still compares the length of arrays, so a leftover "Gone" or "Unused" fails
    // here.
    expect(await stored(device)).toMatchObject({
      folders: ['Sermons'],
      notes: [{ id: 'Kept', folder: 'Sermons', body: 'written at the office' }],
    });
    expect(await device.locator('.bt-count').innerText()).toBe('0');
  }
});
