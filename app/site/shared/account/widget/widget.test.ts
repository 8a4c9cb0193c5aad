/*
 * Runs the account's widget in a real browser page against a test service: what the menu tells of
 * saving, what a sign-out asks, waits for and clears away, and where the button lands. Most of the
 * work to save comes from bindNotebook, which writes a note and registers it for syncing. Tests
 * hold back or abort requests to reach the states in between, and move the page's clock instead of
 * waiting. Pages of one browser context share their storage, and so play the part of several
 * windows of one device.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../../../backend/testing';
import { expectText, openModule, openPage } from '../../../../../tools/testing/page';
import { service, signedIn, withAccount } from '../../../../../tools/testing/service';
import { splitAddress } from '../../../../../tools/testing/split';

const scripts = ['shared/desktop-shell', 'shared/safe-storage', 'shared/account'];

test('the menu tells how the saving stands, and has only what this edition has', async () => {
  const user = await signUp(service);
  const page = await openModule(scripts, await signedIn(user));
  await bindNotebook(page);
  await page.getByRole('button', { name: 'Account. All changes saved' }).click();
  const menu = page.locator('#acctDd');
  const texts = [
    user.email,
    'All changes saved',
    'just now',
    '🛡 Data recovery',
    'Sign Out',
    'Your notes save automatically',
  ];
  // The texts must follow each other with nothing but white space between, so a visible Profile,
  // Friends or Mail link would break the match.
  expect(await menu.innerText()).toMatch(new RegExp(texts.join('\\s+')));
  // Eight seconds let the menu's ticker redraw it and take the age past the 5 seconds up to which
  // it reads "just now".
  await page.clock.runFor(8000);
  expect(await menu.innerText()).toMatch(/\d+s ago/);

  await page.context().setOffline(true);
  await menu.getByText('changes will sync when online').waitFor();
  await page.keyboard.press('Escape');
  expect(await menu.isVisible()).toBe(false);
});

test('the menu names the tool that isn’t saved, and the other device knows that it lacks something', async () => {
  const user = await signUp(service);
  let answer = () => {};
  const late = new Promise<void>((resolve) => {
    answer = resolve;
  });
  // Holds each request for saved work until answer is called. The promise stays resolved after
  // that, so later requests pass at once.
  const slowly = (route: Route) => late.then(() => route.continue());
  const home = await openModule(
    scripts,
    await signedIn(user, { replies: { '**/rest/v1/user_saves*': slowly } }),
  );
  // On a slow line the page says meanwhile that work is on its way, which is over for all that the account has.
  await home.getByText('Fetching your work from your account …').waitFor();
  // With 600,000 characters the note is too large to save, which puts the notebook among the
  // failed tools.
  await bindNotebook(home, 'x'.repeat(600_000));
  await home.getByText('“Notebook” holds more than your account takes.').waitFor();
  answer();
  await home.clock.runFor(15_000);
  await expectText(home, '.hub-toast').toBe('All that your account holds is here.');
  await home.getByRole('button', { name: 'Account. Sync error' }).click();
  const menu = home.locator('#acctDd');
  await menu.getByText('Not saved to your account: Notebook.').waitFor();
  expect(await menu.innerText()).not.toContain('save automatically');

  const isTold = async () =>
    (await user.client.from('user_saves').select('data').eq('tool', 'unsent_changes')).data;
  // A failure is told to other devices only after PATIENCE_MS, the same 15 seconds, so the row
  // appears once the clock has passed them.
  await home.clock.runFor(15_000);
  await expect.poll(isTold).toHaveLength(1);
  const openOffice = async () => openModule(scripts, await signedIn(user));
  const office = await openOffice();
  await office.getByRole('button', { name: 'Account. Newer work waits on another device' }).click();
  await office.getByText('which couldn’t send it: Notebook.').waitFor();
  // The binding reads the key anew on each call, so a plain write is enough to make the next save
  // small.
  await home.evaluate(() => {
    localStorage.setItem('bible_study_notebook_v1', '["short"]');
    return window.CloudAccount?.cloudSaveNow();
  });
  await home.getByRole('button', { name: 'Account. All changes saved' }).waitFor();
  // The row itself stays: with no tools left to name, the device's entry is dropped and an empty
  // object is saved.
  await expect.poll(isTold).toEqual([{ data: {} }]);
  // The office is opened afresh because a page whose failed tools haven't changed doesn't read the
  // row again for CHECK_MS, five minutes.
  await (await openOffice()).getByRole('button', { name: 'Account. All changes saved' }).waitFor();
});

test('a sign-out asks before it throws away what could not be saved, and then needs no service', async () => {
  const page = await openModule(scripts, await signedIn(await signUp(service)));
  // Set before the note is written, so that its save is sure to fail, but after the page has
  // loaded with its sign-in.
  await page.route(`${service.origin}/**`, (route) => route.abort());
  await bindNotebook(page);
  const notes = () => page.evaluate(() => localStorage.getItem('bible_study_notebook_v1'));
  // Ends with the question on screen, so it suits only a page that still has an unsaved notebook.
  const signOut = async () => {
    await page.getByRole('button', { name: 'Account' }).click();
    await page.getByRole('button', { name: 'Sign Out' }).click();
    await page.getByRole('alertdialog').getByText('Notebook').waitFor();
  };

  await signOut();
  // Neither Escape nor Enter may lose anything: the note must survive both, and goes only when the
  // button that names the loss is pressed.
  await page.keyboard.press('Escape');
  await signOut();
  await page.keyboard.press('Enter');
  expect(await notes()).toBe('["new"]');
  await signOut();
  await page.getByRole('button', { name: 'Sign out and lose them' }).click();
  await page.getByRole('button', { name: 'Sign In' }).waitFor();
  expect(await notes()).toBeNull();
  // The stored sign-in goes as well, although every request to the service is still aborted.
  expect(await page.evaluate(() => localStorage.getItem('zan-auth-v1'))).toBeNull();
});

test('a sign-out asks about a note on a verse that isn’t saved yet', async () => {
  const page = await openModule(scripts, await signedIn(await signUp(service)));
  // The draft is written straight to storage and no tool is bound for it, yet the question has to
  // name it.
  const drafts = JSON.stringify({ 'JHN.3.16': { text: { typed: 'so loved', before: '' }, isOpen: true } });
  await page.evaluate((text) => localStorage.setItem('qv_note_drafts_v1', text), drafts);
  await page.getByRole('button', { name: 'Account' }).click();
  await page.getByRole('button', { name: 'Sign Out' }).click();
  await page.getByRole('alertdialog').getByText('Notes on verses that aren’t saved yet').waitFor();
  await page.getByRole('button', { name: 'Stay signed in' }).click();
  await page.getByRole('button', { name: 'Account' }).waitFor();
  expect(await page.evaluate(() => localStorage.getItem('qv_note_drafts_v1'))).toBe(drafts);
});

/** Signs out in one window while another one is saving. The requests wait to be let go. */
async function signOutWhileSaving(path: string) {
  const page = await openModule(scripts, await signedIn(await signUp(service)));
  const other = await page.context().newPage();
  await other.goto('/empty/');
  const requests: (() => Promise<void>)[] = [];
  // The route is set on the context, so it catches requests from both windows. Each one is kept as
  // a function that lets it continue when called.
  await page.context().route(path, (route) => void requests.push(() => route.continue()));
  await bindNotebook(other);
  await other.clock.runFor(1000);
  // The sign-out must not start before the other window's save is under way, or there would be
  // nothing to wait for.
  await expect.poll(() => requests.length).toBe(1);
  await page.getByRole('button', { name: 'Account' }).click();
  await page.getByRole('button', { name: 'Sign Out' }).click();
  await page.getByText('Signing out…').waitFor();
  return { page, other, requests };
}

test('a sign-out waits for what another open page is saving, and takes along what the page still writes', async () => {
  const { page, other, requests } = await signOutWhileSaving('**/rpc/qv_batch_save');
  // While the save is held, the other window must still be signed in, as the save belongs to that
  // user.
  expect(await other.evaluate(() => window.CloudAccount?.isSignedIn())).toBe(true);
  await page.evaluate(() => {
    // Writes at the last moment, when the page is being left. The key must be gone afterwards too,
    // so clearing the storage before leaving wouldn't be enough.
    window.addEventListener('pagehide', () => localStorage.setItem('qv_ab_pos_v2', 'Ruth 2'));
  });
  await requests[0]?.();
  await page.getByRole('button', { name: 'Sign In' }).waitFor();
  expect(await page.evaluate(() => localStorage.getItem('qv_ab_pos_v2'))).toBeNull();
});

// The second address shows two tools side by side, so the reader sits in a frame; that is why the
// addresses of all frames are looked at below.
test.each(['/read/#b=JHN&c=3', splitAddress('/read/#b=JHN&c=3', '/strongs/#g=G26')])(
  'after a sign-out no trace of the reading at %s is left, which was open in another window',
  async (address) => {
    const reader = await openPage(address, await signedIn(await signUp(service)));
    const page = await reader.context().newPage();
    await page.goto('/timeline/');
    const stored = () => page.evaluate(() => JSON.stringify(localStorage));
    // Makes sure that there is a trace to remove. The stored JSON is turned into JSON once more,
    // hence the backslash before the quote.
    await expect.poll(stored).toContain('"chapter\\":3');
    await page.getByRole('button', { name: 'Account' }).click();
    await page.getByRole('button', { name: 'Sign Out' }).click();
    await page.getByRole('button', { name: 'Sign In' }).waitFor();
    // The reader begins anew, as for anybody else.
    const addresses = () => reader.frames().map((frame) => frame.url());
    await expect.poll(addresses).toContainEqual(expect.stringContaining('b=GEN&c=1'));
    expect(await stored()).not.toMatch(/JHN|John|G26/);
  },
);

test('a sign-out that has to ask goes on by itself once another window has saved what it asks about', async () => {
  const { page, requests } = await signOutWhileSaving('**/rpc/qv_*save*');
  await page.clock.runFor(5000);
  // It names the tool, or the page that is still saving it.
  await page.getByRole('alertdialog').waitFor();
  // The route goes first, so that a save which follows the held ones isn't caught in its turn. No
  // button of the dialog is pressed after this.
  await page.context().unroute('**/rpc/qv_*save*');
  for (const send of requests) await send();
  await page.getByRole('button', { name: 'Sign In' }).waitFor();
});

// The slot wins even if there is a header, the menu button comes next with the bell placed before
// the account's button, and a page with neither gets a floating one.
test.each([
  ['<span id="acctSlot"></span><header class="app"></header>', '#acctSlot > #acctFab.in-slot'],
  ['<header class="app"><i></i><b class="menu-btn"></b></header>', 'header > i + #qvNotif + #acctFab + b'],
  ['', '.acct-root > #acctFab.floating'],
])('on a page with "%s" the button is at %s', async (body, place) => {
  const page = await openModule('shared/account', { ...withAccount(), body });
  expect(await page.locator(place).count()).toBe(1);
});

test('a pane of the split view has no button and no dialog', async () => {
  const page = await openModule('shared/account', withAccount());
  await page.goto('/empty/?embed=split');
  // Even a direct call to open the dialog must not create one in a pane.
  await page.evaluate(() => window.CloudAccount?.openModal());
  expect(await page.locator('#acctFab, dialog').count()).toBe(0);
});

/** A store with a note in it that was written just now. */
async function bindNotebook(page: Page, text = 'new'): Promise<void> {
  await page.evaluate(async (note) => {
    // The account has to be ready before the tool is bound.
    await window.CloudAccount?.ready;
    const key = 'bible_study_notebook_v1';
    localStorage.setItem(key, JSON.stringify([note]));
    const binding = {
      getLocal: () => JSON.parse(localStorage.getItem(key) ?? '[]'),
      // Takes no value and just removes the key, after which getLocal gives the same empty list as
      // emptyValue.
      setLocal: () => localStorage.removeItem(key),
      emptyValue: [],
    };
    // Binding alone doesn't mark the note as new work; the notice says that it has changed and
    // should be sent.
    window.CloudAccount?.bindSync('notebook', binding).notifyLocalChange();
  }, text);
}
