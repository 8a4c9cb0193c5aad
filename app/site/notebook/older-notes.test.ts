/*
 * Tests in a real browser how the notebook behaves while notes are still on their way, and with
 * ten years of them. Most of the tests follow one pattern: they store notes on the device or in an
 * account, hold back certain replies with a promise, act on the page meanwhile, then let the
 * replies through and look at the outcome. What is checked is that nothing is lost, miscounted or
 * announced too early.
 */
import { gzipSync } from 'node:zlib';
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../backend/testing';
import { expectToast, folderRow, press, shownTitle } from '../../../tools/testing/notebook-page';
import { asksBeforeLeaving, openPage } from '../../../tools/testing/page';
import { fillParts, onDevice } from '../../../tools/testing/parts';
import { service, signedIn, withAccount } from '../../../tools/testing/service';
import { asStorage } from '../../../tools/testing/storage';
import { tenYears } from '../../../tools/testing/ten-years';
import { partOf } from '../lib/store/parts';

test('among 1,500 notes an old one opens by its address, and a folder is renamed in all at once', async () => {
  // The notes are put in place from a page that is only an icon, so the notebook first runs when
  // everything is stored. Ids count from 0 and titles from 1: `n_300` is the note titled “(301)”.
  const device = onDevice(tenYears());
  const page = await openPage('/favicon.svg', { storage: device.storage });
  await fillParts(page, device);
  await page.goto('/notebook/?note=n_300');
  await expect.poll(() => shownTitle(page)).toMatch(/\(301\)$/);

  // `commit` returns as soon as the navigation has begun to deliver, so the renaming starts
  // without waiting for the page to finish loading.
  await page.goto('/notebook/', { waitUntil: 'commit' });
  await page.getByLabel('Options for Folder 3').click();
  await page.getByRole('menuitem', { name: 'Rename folder…' }).click();
  await page.locator('dialog[open] input').fill('Psalms');
  await press(page, 'Rename');
  await expectToast(page, 'Folder renamed');
  // This address names no note, so the one that was opened last is shown again.
  expect(await shownTitle(page)).toMatch(/\(301\)$/);

  await page.goto('/notebook/?note=n_1');
  await expect.poll(() => shownTitle(page)).toMatch(/\(2\)$/);
  // After a fresh load the new name has the folder's full count of 125 and the old name has no
  // row, so the notes were renamed along with the folder's entry.
  await expect.poll(() => folderRow(page, 'Psalms').innerText()).toContain('125');
  expect(await folderRow(page, 'Folder 3').count()).toBe(0);

  await page.goto('/notebook/?note=gone');
  await page.getByText('This note isn’t in your notebook').waitFor();
});

test('of what the disk has lost of a guest’s notes they hear once, and all others are there', async () => {
  const device = onDevice(tenYears());
  // The parts that hold older notes have names beginning with `notebook~`; the first of them is
  // the one to be damaged.
  const [lost = ''] = Object.keys(device.texts).filter((name) => name.startsWith('notebook~'));
  // This has to be counted while the part can still be parsed, as the next line replaces it with
  // JSON that breaks off. If the part held 100 notes, 1400 would be expected.
  const count = 1500 - JSON.parse(device.texts[lost] ?? '').notes.length;
  device.texts[lost] = '{"notes":[{"id":"n_1","ti';
  const page = await openPage('/favicon.svg', { storage: device.storage });
  await fillParts(page, device);
  await page.goto('/notebook/');
  await expectToast(
    page,
    'Some older entries in “Notebook” can’t be read on this device any more, and there is no copy of them.',
  );
  await page.getByText(`${count} notes in All`).waitFor();
  // The second visit finds the same number of notes but shows no toast, which is what “once” means
  // here.
  await page.reload();
  await page.getByText(`${count} notes in All`).waitFor();
  expect(await page.locator('.hub-toast.show').count()).toBe(0);
});

test('whoever signs in beside an empty notebook reads no number before the account’s notes are there', async () => {
  const user = await signUp(service);
  const data = { version: 1, folders: [], notes: [{ id: 'n1', title: 'Ruth', updatedAt: 5 }] };
  await user.client.from('user_saves').insert({ user_id: user.id, tool: 'notebook', data });
  const page = await openPage('/notebook/', withAccount());
  const count = () => page.locator('#nb-note-count').textContent();
  // Before the sign-in the empty notebook on the device is all there is, so a plain zero is right.
  await expect.poll(count).toBe('0 notes in All');
  let letThrough = () => {};
  // The promise runs its function at once, so `letThrough` is already the real resolver when the
  // routes below are set up.
  const isOpen = new Promise<void>((resolve) => {
    letThrough = resolve;
  });
  // Requests for the parts are held back in both forms, by an exact name and by a pattern. The
  // request for the row `notebook` itself isn't matched by this one, so recent notes can arrive
  // first.
  await page.route('**/rest/v1/user_saves*tool=eq.notebook~*', (route) =>
    isOpen.then(() => route.continue()),
  );
  await page.route('**/rest/v1/user_saves*tool=like.notebook*', (route) =>
    isOpen.then(() => route.continue()),
  );
  await page.evaluate(
    async ({ email, password }) => {
      const client = await window.CloudAccount?.connect();
      await client?.auth.signInWithPassword({ email, password });
    },
    { email: user.email, password: user.password },
  );
  await folderRow(page, '__all__').waitFor();
  // The account's note is already listed, but older ones could still follow, so the count shows
  // “…” rather than a number that might prove too low.
  await expect.poll(() => page.locator('.nb-card').count()).toBe(1);
  expect(await count()).toBe('…');
  letThrough();
  await expect.poll(count).toBe('1 note in All');
});

test('the window asks before it closes while a renamed folder waits for the account’s notes', async () => {
  const notes = [{ id: 'n1', title: 'Ruth', body: 'Entreat me not', folder: 'Old', updatedAt: 5 }];
  const storage = asStorage({ bible_study_notebook_v1: { version: 1, folders: ['Old'], notes } });
  const page = await openPage('/favicon.svg', await signedIn(await signUp(service), { storage }));
  let answer = () => {};
  const isAnswering = new Promise<void>((resolve) => {
    answer = resolve;
  });
  // Every request for the account's saves waits for `answer`, so the renaming below cannot be
  // completed yet.
  await page.route('**/rest/v1/user_saves*', (route) => isAnswering.then(() => route.continue()));
  await page.goto('/notebook/');
  await page.getByLabel('Options for Old').click();
  // Opening a menu changes nothing, so the window may still close without asking. This is the
  // baseline for the check after the renaming.
  expect(await asksBeforeLeaving(page)).toBe(false);
  await page.getByRole('menuitem', { name: 'Rename folder…' }).click();
  await page.locator('dialog[open] input').fill('New');
  await press(page, 'Rename');
  // The dialog goes away before the account has answered. From here on only the question on
  // leaving tells that work is still open.
  await page.locator('dialog[open]').waitFor({ state: 'detached' });
  await expect.poll(() => asksBeforeLeaving(page)).toBe(true);

  answer();
  await expectToast(page, 'Folder renamed');
  expect(await folderRow(page, 'New').count()).toBe(1);
  // Once the renaming is carried out the window no longer holds the user back.
  expect(await asksBeforeLeaving(page)).toBe(false);
});

test('a link that is opened before the sign-in leads to its note afterwards, and to no other meanwhile', async () => {
  const user = await signUp(service);
  const notes = ['Boaz', 'Ruth'].map((title) => ({ id: title, title, body: title, updatedAt: 5 }));
  const { error } = await user.client
    .from('user_saves')
    .insert({ user_id: user.id, tool: 'notebook', data: { version: 1, folders: [], notes } });
  expect(error).toBeNull();
  // The device has a note of its own, which must not be opened in place of the one that the link
  // names.
  const storage = asStorage({
    bible_study_notebook_v1: { version: 1, folders: [], notes: [{ id: 'own', title: 'Own', body: '' }] },
  });
  const page = await openPage('/notebook/?note=Ruth', withAccount({ storage }));
  await page.getByText('If it is in your account, it opens when you sign in.').waitFor();
  // Without an editor on the page, nothing can be typed into a wrong note while the linked one is
  // missing.
  expect(await page.locator('#nb-body').count()).toBe(0);
  const { email, password } = user;
  await page.evaluate(
    async (credentials) => {
      const client = await window.CloudAccount?.connect();
      await client?.auth.signInWithPassword(credentials);
    },
    { email, password },
  );
  // The address still names Ruth after the sign-in, so Ruth is shown and not Boaz, which is just
  // as old.
  await expect.poll(() => shownTitle(page)).toBe('Ruth');
});

/** A new device on which somebody has begun a folder before the account's of the same name has come. */
async function openWithNewFolder() {
  const user = await signUp(service);
  const notes = ['Boaz', 'Ruth'].map((id) => ({ id, title: id, body: id, folder: 'Lent', updatedAt: 5 }));
  const { error } = await user.client
    .from('user_saves')
    .insert({ user_id: user.id, tool: 'notebook', data: { version: 1, folders: ['Lent'], notes } });
  expect(error).toBeNull();
  let answer = () => {};
  // The account's row “Lent” with two notes is stored already, but no reply about saves gets
  // through until the caller uses `answer`. The folder created below is therefore a second, empty
  // “Lent”.
  const isAnswering = new Promise<void>((resolve) => {
    answer = resolve;
  });
  const replies = { '**/rest/v1/user_saves*': (route: Route) => isAnswering.then(() => route.continue()) };
  const page = await openPage('/notebook/', await signedIn(user, { replies }));
  await press(page, 'New folder');
  await page.locator('dialog[open] input').fill('Lent');
  await press(page, 'Create');
  return { page, answer: () => answer() };
}

/**
 * Leaves the question open, so that the caller can check its words or answer it. The page's clock
 * is moved on by half a second before that.
 */
async function askToDelete(page: Page, folder: string): Promise<void> {
  await page.getByLabel(`Options for ${folder}`).click();
  await page.getByRole('menuitem', { name: 'Delete folder' }).click();
  await page.clock.runFor(500);
}

test('a new folder that is deleted before the account’s of the same name has come leaves that with its notes', async () => {
  const { page, answer } = await openWithNewFolder();
  await askToDelete(page, 'Lent');
  await press(page, 'Delete');
  answer();
  // This toast names no moved notes, since the folder that was begun here had none.
  await expectToast(page, 'Folder deleted');
  // The account's folder appears with both its notes, untouched by the deletion of its namesake.
  await expect.poll(() => folderRow(page, 'Lent').innerText()).toContain('2');

  // Now the same steps are meant for the account's folder, and both notes move to Unfiled.
  await askToDelete(page, 'Lent');
  await press(page, 'Delete');
  await expectToast(page, 'Folder deleted · 2 notes moved to Unfiled');
});

test('a folder whose older notes are on their way is deleted with one question, and its notes are counted though other tools’ work is still to come', async () => {
  const user = await signUp(service);
  const notes = ['Boaz', 'Ruth'].map((id) => ({ id, title: id, body: id, folder: 'Lent', updatedAt: 5 }));
  const psalm = { id: 'Psalm', title: 'Psalm', body: '', folder: 'Psalms', updatedAt: 5 };
  // The folder's two notes are split: Ruth lies in the recent row, Boaz in an older part that is
  // packed with gzip and written as base64. Psalm is in another folder, for the second deletion.
  const notebook = { version: 1, folders: ['Lent', 'Psalms'], notes: [...notes.slice(1), psalm] };
  const older = gzipSync(JSON.stringify({ notes: notes.slice(0, 1) })).toString('base64');
  const { error } = await user.client.from('user_saves').insert([
    { user_id: user.id, tool: 'notebook', data: notebook },
    { user_id: user.id, tool: partOf('notebook', 'Boaz'), data: older },
  ]);
  expect(error).toBeNull();
  let letThrough = () => {};
  const isOpen = new Promise<void>((resolve) => {
    letThrough = resolve;
  });
  // The older part waits for `letThrough`. The handler for the other tool does nothing, so that
  // request is never answered, and the deletion must finish without it.
  const replies = {
    '**/rest/v1/user_saves*notebook~*': (route: Route) => isOpen.then(() => route.continue()),
    '**/rest/v1/user_saves*sermon_builder_docs*': () => {},
  };
  const page = await openPage('/notebook/', await signedIn(user, { replies }));
  await askToDelete(page, 'Lent');
  // The question gives no number, because Boaz hasn't arrived and a count would be wrong.
  await page.getByText('Delete folder “Lent”? Items will move to Unfiled.').waitFor();
  await press(page, 'Delete');
  await page.locator('dialog[open]').waitFor({ state: 'detached' });
  // The answer is given but the deletion is still waiting for the older part, so closing the
  // window now has to be questioned.
  await expect.poll(() => asksBeforeLeaving(page)).toBe(true);
  letThrough();
  // The toast counts Ruth from the recent row and Boaz from the part, 2 in all.
  await expectToast(page, 'Folder deleted · 2 notes moved to Unfiled');
  expect(await asksBeforeLeaving(page)).toBe(false);
  const unfiled = () => folderRow(page, '__unfiled__').innerText();
  await expect.poll(unfiled).toContain('2');

  // Another script adds a store to the page, and the next deletion must work beside it. It moves
  // Psalm, so Unfiled goes from 2 to 3.
  await page.addScriptTag({ url: '/shared/my-library-data.js' });
  await page.waitForFunction(() => window.__qvStores?.has('bx_docs_v1'));
  await askToDelete(page, 'Psalms');
  await press(page, 'Delete');
  await expect.poll(unfiled).toContain('3');
});

test('a new folder that is renamed before the account’s of the same name has come leaves that its name and its notes', async () => {
  const { page, answer } = await openWithNewFolder();
  await page.getByLabel('Options for Lent').click();
  await page.getByRole('menuitem', { name: 'Rename folder…' }).click();
  await page.locator('dialog[open] input').fill('Easter');
  await press(page, 'Rename');
  answer();
  await expectToast(page, 'Folder renamed');
  // Only the folder that was begun here took the new name. It stays empty, while the account's
  // “Lent” keeps its 2 notes.
  await expect.poll(() => folderRow(page, 'Lent').innerText()).toContain('2');
  await expect.poll(() => folderRow(page, 'Easter').innerText()).toContain('0');
});

test('on a new device the notebook opens the newest note, not one that comes before it', async () => {
  const user = await signUp(service);
  const { storage, parts, texts } = onDevice(tenYears());
  // The device's older parts become rows of the account, each packed again in the form in which
  // accounts hold them.
  const rows = parts
    .filter(({ name }) => name.startsWith('notebook~'))
    .map(({ name }) => ({ tool: name, data: gzipSync(texts[name] ?? '').toString('base64') }));
  // With no active note stored, the page has to choose one itself.
  const recent = { ...JSON.parse(storage.bible_study_notebook_v1 ?? ''), activeNoteId: null };
  const { error } = await user.client
    .from('user_saves')
    .insert([{ tool: 'notebook', data: recent }, ...rows].map((row) => ({ user_id: user.id, ...row })));
  expect(error).toBeNull();
  // They have signed in on another page.
  const page = await openPage(
    '/notebook/',
    await signedIn(user, { storage: { zan_sync_owner_v1: user.id } }),
  );
  // Titles run from 1 to 1500, so “(1500)” is the newest. The long limit leaves time for all parts
  // to arrive and be unpacked.
  await expect.poll(() => shownTitle(page), { timeout: 60_000 }).toMatch(/\(1500\)$/);
});
