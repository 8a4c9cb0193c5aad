/*
 * Signs in on a new device, holds back what its account answers, and asks for an export or a
 * printout right away. The result must still have the words that were saved elsewhere. Each entry
 * of `EXPORTS` gives a page, the rows of the account and the way to a button; `openNewDevice`
 * stores the rows, opens the page and hands back `letThrough`, which releases the held requests.
 * Until that call a press may bring no more than a notice, and after it there must be exactly one
 * file or one printout.
 */
import { text as textOf } from 'node:stream/consumers';
import type { Download, Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../backend/testing';
import { button, expectText, openPage } from '../../../tools/testing/page';
import { service, signedIn } from '../../../tools/testing/service';
import { session, stateOf } from '../research/core/test-library';

/**
 * These words are put into the account and not into the device's storage, so a file that has them
 * must have waited for the account.
 */
const WORDS = 'Written on another device';
const verseNotes = { bible_notes: { 'JHN.3.16': { t: WORDS, m: 3 } } };
const openNotesPanel = (page: Page) => page.evaluate(() => window.QvNotesPanel?.open());

interface Export {
  address: string;
  /** What the account holds, by tool. */
  saved: Record<string, unknown>;
  /**
   * Brings the button into view. It does nothing where the address alone shows the button.
   */
  open(page: Page): Promise<unknown>;
  press: string;
}

const EXPORTS: Record<string, Export> = {
  'notes and highlights as CSV': {
    address: '/read/',
    saved: verseNotes,
    open: openNotesPanel,
    press: '⬇ CSV',
  },
  'notes and highlights as Markdown': {
    address: '/read/',
    saved: verseNotes,
    open: openNotesPanel,
    press: '⬇ Markdown',
  },
  'the research library': {
    address: '/explorer/',
    saved: { qv_chat_sessions_v1: stateOf([session(WORDS)]) },
    open: (page) => page.click('#expLibBtn'),
    press: 'Export',
  },
  'the journal': {
    address: '/progress/#journal=1',
    saved: { zan_eov_journal_v1: [{ ref: '', text: WORDS, at: 1 }] },
    open: async () => {},
    press: '⤓ Export all',
  },
  'a word’s entry with the user’s note': {
    address: '/wordstudy/?e=god',
    saved: { zan_wordstudy_notes_v1: { god: { text: WORDS, updated: 1 } } },
    open: async () => {},
    press: 'Export .md',
  },
};

/** A device that has just signed in. The account answers it only when it is let. */
async function openNewDevice({ address, saved }: Pick<Export, 'address' | 'saved'>) {
  const user = await signUp(service);
  const rows = Object.entries(saved).map(([tool, data]) => ({ user_id: user.id, tool, data }));
  // The client reports a failed insert in `error` and doesn't throw, so without this check the
  // test would go on with an empty account.
  expect((await user.client.from('user_saves').insert(rows)).error).toBeNull();
  let letThrough = () => {};
  // A promise runs its executor at once, so `letThrough` is already the real resolver when it is
  // returned.
  const isOpen = new Promise<void>((resolve) => {
    letThrough = resolve;
  });
  // The matching requests wait for one shared promise. Those that come after it has resolved go
  // straight on.
  const hold = (route: Route) => isOpen.then(() => route.continue());
  const page = await openPage(address, await signedIn(user, { replies: { '**/rest/v1/user_saves*': hold } }));
  return { page, letThrough };
}

test.each(Object.entries(EXPORTS))('an export has all that is on its way: %s', async (_, one) => {
  const { page, letThrough } = await openNewDevice(one);
  await one.open(page);
  const files: Download[] = [];
  // Listening starts before the first press, so that a file offered too early is counted too.
  page.on('download', (file) => files.push(file));
  const offered = button(page, one.press);
  await offered.click();
  await expectText(page, '.hub-toast').toMatch(/^Preparing …/);
  // A second press during the wait must neither begin another export nor end it: the button stays
  // busy and there is no file yet.
  await offered.click();
  expect([await offered.getAttribute('aria-busy'), files.length]).toEqual(['true', 0]);

  letThrough();
  await expectText(page, '.hub-toast').toMatch(/exported/i);
  await expect.poll(() => offered.getAttribute('aria-busy')).toBeNull();
  const texts = await Promise.all(files.map(async (file) => textOf(await file.createReadStream())));
  // Comparing with a list of one also proves that the two presses gave a single file.
  expect(texts).toEqual([expect.stringContaining(WORDS)]);
});

test('a page is printed once all that it shows is there, however often that is asked for', async () => {
  const saved = { notebook: { version: 1, folders: [], notes: [{ id: 'n', title: WORDS, updatedAt: 5 }] } };
  const { page, letThrough } = await openNewDevice({ address: '/my-library/', saved });
  // The handle points to an array that lives in the page. Each printing adds the body's text as it
  // is at that moment, and `jsonValue` reads the array afresh at each poll.
  const sheets = await page.evaluateHandle(() => {
    const printed: string[] = [];
    addEventListener('beforeprint', () => printed.push(document.body.textContent));
    return printed;
  });
  await page.keyboard.press('Control+p');
  await expectText(page, '.hub-toast').toMatch(/^Preparing …/);
  await page.keyboard.press('Control+p');
  letThrough();
  // The keys were pressed twice, but one entry is expected, and it must have the title that came
  // from the account.
  await expect.poll(() => sheets.jsonValue()).toEqual([expect.stringContaining(WORDS)]);
});
