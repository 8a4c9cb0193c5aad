/*
 * Covers what becomes of a user's request when the account's data comes late or not at all.
 * `openWaiting` opens a signed-in page and holds its requests until the test calls `answer`; in
 * between, the tests press buttons, answer questions or type. Questions have to come without
 * waiting, and a clearing must spare what was added after the user agreed to it. A dialog or a
 * printout that becomes possible only after the user has gone on is offered in a toast.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../backend/testing';
import { expectText, openPage, press } from '../../../tools/testing/page';
import { service, signedIn } from '../../../tools/testing/service';
import { asStorage } from '../../../tools/testing/storage';
import { folder, libraryOf, session, stored } from '../research/core/test-library';

/** Opens a page whose account answers only when the test lets it. */
async function openWaiting(address: string, storage: Record<string, string>) {
  // The executor below replaces this function before it is returned. Called without an argument it
  // lets the requests through; `false` makes them fail. A promise settles once, so just the first
  // call counts.
  let answer = (_isThere = true) => {};
  const answers = new Promise<boolean>((resolve) => {
    answer = (isThere = true) => resolve(isThere);
  });
  const reply = async (route: Route) => ((await answers) ? route.continue() : route.abort());
  const replies = { '**/rest/v1/user_saves*': reply };
  const page = await openPage(address, await signedIn(await signUp(service), { storage, replies }));
  return { page, answer };
}

const questions = (page: Page) => page.getByRole('alertdialog');

/**
 * Waits for the focus to reach the close button, so that the presses that follow meet an open
 * library.
 */
async function openLibrary(page: Page): Promise<void> {
  await page.click('#expLibBtn');
  await page.locator('.exp-lib-close:focus').waitFor();
}

/**
 * One session inside folder f1 serves both for clearing everything and for deleting a folder that
 * isn't empty.
 */
const research = stored(libraryOf([session('First', { folderId: 'f1' })], [], [folder('f1')]));

test.each([
  {
    name: 'all research is cleared',
    address: '/explorer/',
    storage: research,
    async ask(page: Page) {
      await openLibrary(page);
      await press(page, 'Clear all');
    },
    done: 'Library cleared.',
  },
  {
    name: 'recent research is cleared',
    address: '/explorer/',
    storage: stored(libraryOf([session('First', { updated: Date.now() })])),
    async ask(page: Page) {
      await openLibrary(page);
      await press(page, 'Clear recent');
    },
    done: 'Cleared 1 item.',
  },
  {
    name: 'a folder of the research is deleted',
    address: '/explorer/',
    storage: research,
    async ask(page: Page) {
      await openLibrary(page);
      await page.getByRole('button', { name: /^f1/ }).click();
      await page.getByLabel('Folder options').click();
      await page.getByRole('menuitem', { name: 'Delete folder' }).click();
    },
    done: 'Folder deleted.',
  },
])('before $name, the user is asked at once, whether or not the account answers', async (story) => {
  const { page, answer } = await openWaiting(story.address, story.storage);
  await story.ask(page);
  await page.clock.runFor(500);
  // `answer` has not been called yet. A question that waited for the account would never appear,
  // and this line would time out.
  await questions(page).waitFor({ timeout: 5000 });
  await press(questions(page), 'OK');
  // Agreeing is not enough for the work to be reported as done; the toast is looked for only after
  // the account has answered.
  answer();
  await expectText(page, '.hub-toast').toContain(story.done);
});

test.each([
  {
    name: 'is cleared but for what was asked meanwhile',
    isThere: true,
    says: 'Library cleared.',
    left: ['Who was Ruth?'],
  },
  {
    name: 'stays where some is out of reach',
    isThere: false,
    says: 'so nothing was changed',
    left: ['First', 'Who was Ruth?'],
  },
])('research that is yet to arrive $name', async ({ isThere, says, left }) => {
  const { page, answer } = await openWaiting('/explorer/', research);
  await openLibrary(page);
  await press(page, 'Clear all');
  await press(questions(page), 'OK');
  await page.clock.runFor(1000);
  // This is asked after the user has agreed to the clearing and before the clearing can be carried
  // out. It wasn't part of what the user agreed to lose, so it has to be left in both cases.
  await page.evaluate(() => window.ChatHistory?.saveTurn('ai', { id: 'new', q: 'Who was Ruth?' }));
  answer(isThere);
  await expectText(page, '.hub-toast').toContain(says);
  // When the requests fail, “First” has to be there still: nothing is cleared by halves.
  expect(await page.evaluate(() => window.ChatHistory?.listItems().map(({ title }) => title))).toEqual(left);
});

test.each(['Open', 'Add to Collection'])(
  'what can only open later doesn’t open over the next words, but is offered: %s',
  async (button) => {
    // The index serves as the end of the id and as the time, which gives `h0` with time 0 and `h1`
    // with time 1.
    const items = ['John 3:16', 'John 3:17'].map((ref, at) => ({ id: `h${at}`, type: 'highlight', ref, at }));
    const storage = asStorage({ zan_library_v1: { items } });
    const { page, answer } = await openWaiting('/my-library/', storage);
    await page.getByLabel('Select John 3:16').check();
    await press(page, 'Select All');
    await press(page, 'Add to Collection');
    // Typing in another field shows that the user has gone on. “Jo” comes before the answer and
    // “hn” after it, so the field reads “John” only if nothing took the focus in between.
    await page.locator('#mlSearch').pressSequentially('Jo');
    answer();
    await expectText(page, '.hub-toast').toContain('What you asked for is ready.');
    expect(await page.getByRole('dialog').count()).toBe(0);
    await page.keyboard.type('hn');
    expect(await page.inputValue('#mlSearch')).toBe('John');
    // `Open` takes up the offer, while `Add to Collection` asks anew now that the data is there.
    // Both have to end in the same dialog.
    await press(page, button);
    await page.getByText('Choose collections for the selected items:').waitFor();
  },
);

test('notes that are printed late are offered to whoever has gone on, and no page in their place', async () => {
  const notes = asStorage({ bible_user_notes_v1: { 'RUT.2.3': { t: 'Gleaned', m: 1 } } });
  const { page, answer } = await openWaiting('/read/', notes);
  await page.evaluate(() => {
    // Marks the body in place of printing, so that a printout of the reader page itself would
    // leave a trace.
    window.print = () => document.body.setAttribute('data-printed', '');
    window.QvNotesPanel?.open();
  });
  const panel = page.getByRole('dialog', { name: 'Notes & Highlights' });
  await press(panel, 'Print');
  await panel.getByRole('searchbox').pressSequentially('Glean');
  answer();
  await expectText(page, '.hub-toast').toContain('What you asked for is ready.');
  // The panel is closed before the offer is taken up, so its notes are no longer open to be
  // printed. The press must not print the page behind it instead.
  await press(panel, 'Close');
  await press(page.locator('.hub-toast'), 'Print');
  expect(await page.locator('[data-printed]').count()).toBe(0);
});
