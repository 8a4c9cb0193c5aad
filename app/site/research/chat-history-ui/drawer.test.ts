/*
 * Drives the research library's drawer in a real browser page and checks what the user sees, what
 * is stored and what is exported. Each test fills the storage, opens the drawer through
 * `openDrawer` and works it by its labels and buttons, as a user would. The steps of a test build
 * on one another: later counts depend on the entries that earlier steps renamed, filed or removed.
 * Where timers matter, the page's clock is stopped or run on by hand.
 */
import { text as textOf } from 'node:stream/consumers';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { addressOf } from '../../../../tools/testing/explorer';
import { expectText, openPage, stopClock } from '../../../../tools/testing/page';
import { GUIDE, libraryInUse } from '../../../../tools/testing/research';
import { exhaustAll } from '../../../../tools/testing/storage';
import { libraryOf, session, stored } from '../core/test-library';
import type { Library } from '../core/types';

async function openDrawer(library: Library): Promise<Page> {
  const page = await openPage('/explorer/', { storage: stored(library) });
  await page.click('#expLibBtn');
  // The close button has the focus once the drawer is open, so waiting for that keeps later key
  // presses from going elsewhere.
  await page.locator('.exp-lib-close:focus').waitFor();
  return page;
}

const titles = (page: Page) => page.locator('.exp-lib-title').allTextContents();
const toast = (page: Page) => expectText(page, '.hub-toast');
/**
 * Looks in the last dialog, so that a question asked over the drawer is answered rather than the
 * drawer behind it. The exact name tells “New folder” from “New folder…”, which a looser match
 * would confuse.
 */
const press = (page: Page, name: string) =>
  page.getByRole('dialog').last().getByRole('button', { name, exact: true }).click();
const agree = (page: Page) => page.getByRole('button', { name: 'OK', exact: true }).click();
/**
 * The name and the count stand apart in the markup; with the white space drawn together a row
 * reads “Grace 1”.
 */
const railRows = async (page: Page) =>
  (await page.locator('.exp-lib-rail-row').allTextContents()).map((text) => text.trim().replace(/\s+/g, ' '));
const search = (page: Page, query: string) => page.getByLabel('Search research library').fill(query);
/**
 * The time of the export is set to 0, or two exports of the same records would differ.
 */
const recordsOf = (page: Page) =>
  page.evaluate(() => ({ ...window.ChatHistory?.exportLibrary(), exportedAt: 0 }));

async function choose(page: Page, title: string, action: string): Promise<void> {
  await page.getByLabel(`More actions for ${title}`).click();
  await page.getByRole('menuitem', { name: action, exact: true }).click();
}

async function answer(page: Page, text: string): Promise<void> {
  await page.locator('.hub-question input:focus').fill(text);
  await page.keyboard.press('Enter');
}

/**
 * Sets the file on the hidden input directly, which fires its change event without a file chooser.
 * It returns without waiting for the import, so callers wait for the toast or poll.
 */
async function importFile(page: Page, text: string): Promise<void> {
  await page.setInputFiles('.exp-lib-foot input', {
    name: 'a.json',
    mimeType: 'application/json',
    buffer: Buffer.from(text),
  });
}

test('tags, a search, and a deletion that is undone', async () => {
  const page = await openDrawer(
    libraryOf([
      session('Law & <i>gospel</i> camp', { tags: ['Grace'] }),
      session('Gifts of God', { tags: ['grace'] }),
    ]),
  );
  expect((await railRows(page)).slice(-2)).toEqual(['Grace 1', 'grace 1']);
  // Tags that differ in case have a row and a count each, yet either row lists both entries, and
  // only the pressed one is active.
  for (const tag of ['Grace 1', 'grace 1']) {
    await press(page, tag);
    expect([await titles(page), await page.locator('.exp-lib-rail-row.active').count()]).toEqual([
      ['Law & <i>gospel</i> camp', 'Gifts of God'],
      1,
    ]);
  }
  // “of” alone finds nothing, though it stands in “Gifts of God”.
  await search(page, 'of');
  expect(await page.textContent('.exp-lib-list')).toContain('Nothing in your library matches “of”.');
  // One mark is expected, the “amp” in “camp”. A second would mean that the title was searched in
  // its escaped form, where & is written with the same letters.
  await search(page, '-amp');
  expect(await page.locator('.exp-lib mark').allTextContents()).toEqual(['amp']);
  await search(page, '');

  await choose(page, 'Gifts of God', 'Delete');
  await toast(page).toBe('Item deleted.Undo');
  expect(await titles(page)).toHaveLength(1);
  expect(await page.locator('.exp-lib:focus-within').count(), 'the focus stays in the drawer').toBe(1);
  await press(page, 'Undo');
  // Undo has to clear the deletion mark and leave no tombstone behind, not merely show the row
  // again.
  expect(await page.evaluate(() => window.ChatHistory?.load())).toMatchObject({
    sessions: [{ deleted: false }, { deleted: false }],
    tombstones: [],
  });

  await choose(page, 'Gifts of God', 'Delete');
  await page.clock.runFor(10_000);
  expect(await page.getByRole('button', { name: 'Undo' }).count()).toBe(0);
  // Escape closes the drawer, and the focus goes back to the button that opened it.
  await page.keyboard.press('Escape');
  expect(await page.locator('html:not(.exp-lib-open) #expLibBtn:focus').count()).toBe(1);
});

test('what a friend said with their research stays out of a file of that', async () => {
  const turns = [{ id: 't1', q: 'Why?', a: 'Grace' }];
  // These fields come from the friend who shared the search. The drawer shows them, but the
  // exported file may hold only the research itself.
  const gift = { sharedKey: 'k', senderName: 'Ann', sharedMessage: 'I am hoarse' };
  const page = await openDrawer(libraryOf([], [{ id: 's1', type: 'search', q: 'Why?', turns, ...gift }]));
  await page.getByText('From Ann: “I am hoarse”').waitFor();
  // The wait for the download begins before the click, or a quick download could be missed.
  const [download] = await Promise.all([page.waitForEvent('download'), choose(page, 'Why?', 'Export')]);
  const file = await textOf(await download.createReadStream());
  expect(file).toContain('Grace');
  expect(file).not.toMatch(/Ann|hoarse/);
});

test('a backup restores: into empty storage, and after Clear all', async () => {
  const page = await openDrawer(libraryInUse());
  const [download] = await Promise.all([page.waitForEvent('download'), press(page, 'Export')]);
  const file = await textOf(await download.createReadStream());
  expect([download.suggestedFilename(), JSON.parse(file).schema]).toEqual([
    'research-library.json',
    'qv_explorer_library_v1',
  ]);
  await toast(page).toBe('Library exported.');
  // The library already holds all that is in its own backup, so importing it adds nothing.
  await importFile(page, file);
  await toast(page).toBe('Nothing to import.');

  const elsewhere = await openDrawer(libraryOf([]));
  expect(await elsewhere.textContent('.exp-lib-list')).toContain('Nothing here yet');
  await importFile(elsewhere, file);
  await toast(elsewhere).toBe('Imported 9 items.');
  expect(await recordsOf(elsewhere)).toEqual(await recordsOf(page));

  const folders = (await railRows(page)).slice(3);
  // The first round brings the library back by Undo, and the second clears it again and imports
  // the file. Both must end with the same folders and tags, in the same order.
  for (const bringBack of [() => press(page, 'Undo'), () => importFile(page, file)]) {
    await press(page, 'Clear all');
    await agree(page);
    await toast(page).toBe('Library cleared.Undo');
    expect(await titles(page)).toEqual([]);
    await bringBack();
    await expect.poll(async () => (await railRows(page)).slice(3)).toEqual(folders);
  }
});

test('entries are renamed, tagged, filed and cleared away, alone and together', async () => {
  const page = await openDrawer(
    libraryOf([session('One'), session('Two'), session('Three')], [{ n: 'FAITH' }]),
  );
  await choose(page, 'One', 'Rename');
  // The spaces around the name are dropped, as the next steps find the entry as “First”.
  await answer(page, ' First ');
  await press(page, 'Select');
  // While selecting, pressing an entry's title selects it instead of opening it. FAITH is ticked
  // by its checkbox, and stays selected when the search for “first” no longer lists it.
  await press(page, 'Open First');
  await page.getByLabel('Select FAITH').check();
  await search(page, 'first');
  expect(await page.textContent('.exp-lib-bulk > span')).toBe('2 selected');
  await press(page, 'Tag');
  await answer(page, 'Sunday');
  await press(page, 'Move');
  await press(page, 'New folder…');
  // A blank name makes no folder, and “New folder…” can be pressed again.
  await answer(page, ' ');
  await page.getByRole('button', { name: 'New folder…' }).click();
  await answer(page, 'Romans');
  // First and FAITH are now in Romans and tagged Sunday; Two and Three remain unfiled. The first
  // three rows of the rail are skipped.
  await expect
    .poll(async () => (await railRows(page)).slice(3))
    .toEqual(['Unfiled 2', 'Romans 2', 'Sunday 2']);

  await page.locator('.exp-lib').getByRole('button', { name: 'Done' }).click();
  await search(page, '');
  await press(page, 'New folder');
  // Clashes with “Romans”, since neither case nor the space at the end makes a name different.
  await answer(page, 'romans ');
  await page.getByText('A folder with that name already exists').waitFor();
  await press(page, 'Cancel');
  await page.getByRole('button', { name: 'Romans 2' }).click();
  await page.getByLabel('Folder options').click();
  await page.getByRole('menuitem', { name: 'Delete folder' }).click();
  await agree(page);
  // Deleting the folder that is open keeps its entries, and the list shows all four again. Undo
  // then brings back the folder, but without entries in it.
  expect(await titles(page)).toHaveLength(4);
  await page.getByRole('button', { name: 'Undo' }).click();
  expect(await railRows(page)).toContain('Romans 0');

  // First and FAITH are in no folder now, but their tag still keeps them. Two and Three have
  // neither, so they are the 2 that go.
  await page.getByRole('button', { name: 'Clear recent' }).click();
  await page.getByText('Remove 2 recent unorganised items?').waitFor();
  await agree(page);
  await toast(page).toBe('Cleared 2 items.Undo');
  expect((await titles(page)).sort()).toEqual(['FAITH', 'First']);

  // Comes last, because from here on nothing new can be saved.
  await exhaustAll(page);
  await page.getByRole('button', { name: 'New folder' }).click();
  await answer(page, 'No room');
  await toast(page).toMatch(/^Storage is full/);
});

test('a guide that was opened from the library doesn’t follow the user into another mode', async () => {
  const page = await openDrawer(libraryInUse());
  await stopClock(page);
  await page.getByLabel(`Open ${GUIDE.ref}`).click();
  // The mode is changed while the clock stands, before timers set by opening the guide can run.
  // The 200 ms then let them run, and neither the address nor the card may show the guide.
  await page.click('#expTabDeep');
  await page.clock.runFor(200);
  expect([await addressOf(page), await page.isVisible('.pg-card')]).toEqual(['?mode=deep', false]);
});

test('all of a long library is listed, and what a search has found is shown in its mode', async () => {
  const page = await openDrawer(libraryInUse(50, 200));
  // 50 and 200 records make 250 rows. They are polled for, as a long list isn't drawn in full at
  // once.
  await expect.poll(async () => (await titles(page)).length).toBe(250);
  await search(page, 'plough');
  await stopClock(page);
  await page.locator('.exp-lib-title').first().press('Enter');
  await page.clock.runFor(200);
  // The turn that holds the searched word is marked, and no other.
  expect(await page.locator('.dr-turn.exp-recall-hit').count()).toBe(1);
  await page.clock.resume();
  expect(await page.evaluate(() => [window.ExplorerModes?.getMode(), window.DR?.isOn()])).toEqual([
    'mode:deep',
    true,
  ]);

  await page.click('#expLibBtn');
  // The query outlasts the closing of the drawer.
  expect(await page.getByLabel('Search research library').inputValue()).toBe('plough');
  await search(page, 'verses about prayer');
  await page.getByLabel('Open verses about prayer', { exact: true }).click();
  await page.getByText('Sign in to use AI features.').waitFor();
  // The search is opened while deep research is on, so opening it has to turn that off.
  expect(await page.evaluate(() => window.DR?.isOn())).toBe(false);
});
