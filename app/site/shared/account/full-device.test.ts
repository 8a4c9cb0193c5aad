/*
 * Checks in a real page that written text survives when the browser's storage is full. The first
 * test runs for a signed-in user of two tools and cuts the connection across a reload; the others
 * begin as a guest, one with room left in the device's database and one without any. Each compares
 * what the page shows or what the account's rows hold with the words that were typed, so the steps
 * of filling, typing and reloading have to keep their order.
 */
import { gunzipSync } from 'node:zlib';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import { openBuilder, withDocs } from '../../../../tools/testing/builder';
import { act, listed, openNotebookPage } from '../../../../tools/testing/notebook-page';
import type { PageOptions } from '../../../../tools/testing/page';
import {
  lookAgain,
  service,
  settle,
  signedIn,
  signInOn,
  withAccount,
} from '../../../../tools/testing/service';
import { collectToasts, exhaustDevice, exhaustStorage } from '../../../../tools/testing/storage';
import { aNote } from '../../notebook/core/test-notes';

const begun = 'Ruth gleans in the field.';
const section = { id: 's1', type: 'point', title: 'One', notes: begun };

test.each([
  {
    tool: 'notebook',
    open: (options: PageOptions) => openNotebookPage([aNote('ruth', { body: begun })], options),
    text: '#nb-body',
  },
  {
    tool: 'sermon_builder_docs',
    open: (options: PageOptions) =>
      openBuilder([], {
        ...options,
        storage: { ...options.storage, ...withDocs({ id: 'd1', sections: [section] }) },
      }),
    text: '.bx-editor-content',
  },
])(
  '$tool: what is written while storage is full is there after a reload without a connection, and stays',
  async ({ tool, open, text }) => {
    const user = await signUp(service);
    const page = await open(await signedIn(user));
    const type = async (words: string) => {
      await page.locator(text).first().click();
      await page.keyboard.press('Control+End');
      await page.keyboard.type(words);
    };
    // A textarea has a value; an editable element has none, so its textContent is taken instead.
    const shown = (where: Page) =>
      where
        .locator(text)
        .first()
        .evaluate((field) => (field as HTMLTextAreaElement).value ?? field.textContent);
    /** Its own row, and the parts, where the device's database had to keep the text meanwhile. */
    const inAccount = async () => {
      // The pattern finds the tool's own row and also rows whose names go on after it.
      const { data } = await user.client.from('user_saves').select('tool, data').like('tool', `${tool}%`);
      // The row under the tool's exact name holds plain JSON. The others hold base64 of gzipped
      // text and must be unpacked before words can be found in them.
      const textOf = (row: { tool: string; data: unknown }) =>
        row.tool === tool
          ? JSON.stringify(row.data)
          : gunzipSync(Buffer.from(String(row.data), 'base64')).toString();
      return (data ?? []).map(textOf).join();
    };
    await settle(page);
    await exhaustStorage(page);
    const long = ` She gathers among the sheaves ${'after the reapers '.repeat(3)}until even.`;
    await type(long);
    await settle(page);
    expect(await inAccount()).toContain(long);

    const anyOfService = `${service.origin}/**`;
    // With requests to the service aborted, the text that appears after the reload can only come
    // from this device.
    await page.context().route(anyOfService, (route) => route.abort());
    await page.reload();
    await expect.poll(() => shown(page)).toContain(long.trim());
    await type(' Boaz asks.');
    // The page's clock moves on three seconds while the service is still cut off, so the second
    // addition is also handled without a connection before the route is lifted.
    await page.clock.runFor(3000);
    await page.context().unroute(anyOfService);
    await lookAgain(page);
    const all = `${begun}${long} Boaz asks.`;
    // The whole text is compared, not just a part: words that were lost, doubled or put in another
    // order when device and account came together would show.
    expect((await shown(page)).trim()).toBe(all);
    expect(await inAccount()).toContain(all);
  },
);

test('a guest’s new note is there after a reload, however full page storage is, and nobody reads otherwise', async () => {
  const page = await openNotebookPage();
  await exhaustStorage(page);
  // Collecting begins before the note is made, so that a warning during the typing would be in the
  // list that has to be empty below.
  const told = await collectToasts(page);
  await act(page, 'new');
  await page.locator('#nb-title').fill('In the fields');
  await page.locator('#nb-body').pressSequentially(begun);
  await expect.poll(() => page.locator('#nb-save-state').textContent()).toBe('Saved just now');
  expect(await told.jsonValue()).toEqual([]);
  await page.reload();
  await expect.poll(() => listed(page)).toEqual(['In the fields']);
  expect(await page.locator('#nb-body').inputValue()).toBe(begun);
});

test('a guest’s note that the device has no room for at all is in the account once they sign up', async () => {
  const user = await signUp(service);
  const page = await openNotebookPage([aNote('ruth', { body: begun })], withAccount());
  const saveState = () => page.locator('#nb-save-state').textContent();
  // At first the device's database has room, and so it has something to bring together with the account.
  await exhaustStorage(page);
  const long = `${begun} She gathers ${'after the reapers '.repeat(5)}until even.`;
  await page.locator('#nb-body').fill(long);
  await expect.poll(saveState).toBe('Saved just now');
  // Now the database has no room either. The last two words are then only in the open page, and
  // the sign-in below has to bring them to the account from there.
  await exhaustDevice(page);
  await page.locator('#nb-body').fill(`${long} Boaz asks.`);
  await expect.poll(saveState).toContain('Not saved');
  await signInOn(page, user);
  await settle(page);
  const { data } = await user.client.from('user_saves').select('data').eq('tool', 'notebook').single();
  expect(JSON.stringify(data)).toContain('Boaz asks.');

  // Nor does the sign-in end with the page.
  await page.reload();
  await settle(page);
});
