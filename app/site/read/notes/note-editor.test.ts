/*
 * Tries the editor for verse notes in a browser, from the first letter to the saved note. Each
 * test opens the reader at the same verse and works through what a user sees: buttons, fields and
 * the marks in the text. Saved notes are checked in the page's localStorage, drafts by what the
 * fields show after a new drawing, a reload or in a second window. Further tests fill up the
 * storage, or sign a user in to see how notes travel to and from the account.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import { keys } from '../../../../tools/testing/builder';
import { asksBeforeLeaving, openPage } from '../../../../tools/testing/page';
import { service, settle, signedIn } from '../../../../tools/testing/service';
import { exhaustDevice } from '../../../../tools/testing/storage';

const address = '/read/#b=JHN&c=3&v=16';
/**
 * `t` is the text and `m` the time of the change; 1 is so early that a later note counts as newer.
 * Tests that start with it find "Edit" instead of "Add".
 */
const savedNote = { bible_user_notes_v1: JSON.stringify({ 'JHN.3.16': { t: 'Saved', m: 1 } }) };
/**
 * Read inside the page, as localStorage belongs to its origin. Before the first note there is no
 * entry, which counts as no notes.
 */
const storedNotes = (page: Page) =>
  page.evaluate(() => JSON.parse(localStorage.getItem('bible_user_notes_v1') ?? '{}'));

const addNote = (page: Page) => page.getByRole('button', { name: /Add my study note/ });
/**
 * A label is matched by a part of it, so this also finds the field when a reference stands before
 * the words.
 */
const text = (page: Page) => page.getByLabel('My study note');
const tags = (page: Page) => page.getByLabel('Tags');

test('a note is written, marked at its verse, and deleted after a question', async () => {
  const page = await openPage(address);
  await addNote(page).click();
  await text(page).fill('  Born again  ');
  // The sign "#" goes, and "grace" counts as the same tag as "Grace", whose spelling came first.
  await tags(page).fill('#Grace, grace, hope');
  await page.keyboard.press('Enter');
  expect(await storedNotes(page)).toMatchObject({ 'JHN.3.16': { t: 'Born again', tags: ['Grace', 'hope'] } });
  expect(await page.locator('#v-16.has-unote .unote-mark').count()).toBe(1);

  // After this, text and mark can come only from what was stored.
  await page.reload();
  expect(await page.locator('.unote-text').innerText()).toBe('Born again');
  expect(await page.locator('#v-16.has-unote .unote-mark').count()).toBe(1);
  await page.getByRole('button', { name: 'Delete' }).click();
  // The button that confirms has "Delete" in its name, too. The first click only asked.
  await page.getByRole('button', { name: 'Delete' }).click();
  await addNote(page).waitFor();
  expect(await page.locator('.has-unote, .unote-mark').count()).toBe(0);
});

test('tags that are saved before there is a text wait for it', async () => {
  const page = await openPage(address);
  await addNote(page).click();
  await tags(page).fill('Grace, hope');
  // Tags without a text make no note. The editor stays open with the cursor in the text, where the
  // next keys go without a click.
  await page.keyboard.press('Enter');
  await keys(page, 'Born again{Control+Enter}');
  expect(await storedNotes(page)).toMatchObject({ 'JHN.3.16': { t: 'Born again', tags: ['Grace', 'hope'] } });
});

test('a list in a note goes on, Tab moves its items or leads on to the tags, and one that was only begun is none', async () => {
  const page = await openPage(address);
  await addNote(page).click();
  // Enter after "good" and "news" begins a new item, and the first Tab moves the empty third one
  // in. The last Enter begins a fourth, which is left empty and so isn't saved. The second Tab is
  // pressed at the end of "for all" and leads on to the tags.
  await keys(page, '- good{Enter}news{Enter}{Tab}for all{Enter}{ArrowUp}{End}{Tab}grace{Control+Enter}');
  const note = { t: '- good\n- news\n\t- for all', tags: ['grace'] };
  expect(await storedNotes(page)).toMatchObject({ 'JHN.3.16': note });
});

test('a note being typed outlasts whatever draws the rail anew', async () => {
  const page = await openPage(address);
  await addNote(page).click();
  await tags(page).fill('gra');
  await text(page).fill('For God loved');
  // Puts the cursor before "loved". If a drawing replaced the field, "so " would land in the wrong
  // place or nowhere.
  for (let steps = 0; steps < 'loved'.length; steps++) await page.keyboard.press('ArrowLeft');

  await page.getByText('More — highlight').click();
  await text(page).focus();
  // Four reasons to draw anew, one after the other: a new highlight, a lost connection, the
  // chapter drawn again, and notes saved by another window.
  await page.evaluate(() => {
    window.ZanLibrary?.toggleHighlight('John 3:16', 'green');
    window.dispatchEvent(new Event('offline'));
    window.renderRead?.(0, { keepSelection: true });
    const news = JSON.stringify({
      'JHN.3.16': { t: 'From elsewhere', m: 1 },
      'JHN.3.17': { t: 'Other', m: 1 },
    });
    localStorage.setItem('bible_user_notes_v1', news);
    // The browser sends this event only to other windows, so the page has to be told by hand.
    window.dispatchEvent(new StorageEvent('storage', { key: 'bible_user_notes_v1' }));
  });
  // The mark at verse 17 shows that the foreign notes have arrived before typing goes on.
  await page.locator('#v-17.has-unote').waitFor();
  await page.keyboard.type('so ');
  expect(await text(page).inputValue()).toBe('For God so loved');
  expect(await tags(page).inputValue()).toBe('gra');

  // With another verse chosen the editor is gone. Coming back opens it with the draft and the
  // cursor at the end, so typing goes on without a click.
  await page.locator('#v-17').click();
  expect(await text(page).count()).toBe(0);
  await page.locator('#v-16').click();
  await page.keyboard.type(' the world');
  expect(await text(page).inputValue()).toBe('For God so loved the world');
  expect(await tags(page).inputValue()).toBe('gra');
});

test('a note that is open in two windows has in both what is typed in either, until it is saved', async () => {
  const page = await openPage(address);
  await addNote(page).click();
  await page.keyboard.type('God loved');
  // A page of the same context shares localStorage with the first and hears of its changes, as a
  // second window of one user does.
  const other = await page.context().newPage();
  await other.goto(page.url());
  await page.keyboard.type(' the whole');
  await expect.poll(() => text(other).inputValue()).toBe('God loved the whole');
  await keys(other, '{Control+End} world');
  await expect.poll(() => text(page).inputValue()).toBe('God loved the whole world');

  // This drops the stored draft, but the first window still holds the one open in it, so saving
  // there loses nothing.
  await other.getByRole('button', { name: 'Cancel' }).click();
  await addNote(other).waitFor();
  await page.getByRole('button', { name: 'Save', exact: true }).click();
  expect(await storedNotes(page)).toMatchObject({ 'JHN.3.16': { t: 'God loved the whole world' } });
  await other.getByText('God loved the whole world').waitFor();
  expect(await other.getByText('unsaved draft').count()).toBe(0);
});

test('whoever is writing a note goes on when the page is turned for them', async () => {
  const page = await openPage(address);
  await addNote(page).click();
  await page.keyboard.type('God loved');
  for (let steps = 0; steps < 'loved'.length; steps++) await page.keyboard.press('ArrowLeft');
  // The letters are typed across two turns of the page: "s" after the first and "o " after the
  // second make "God so loved", provided the cursor never moves.
  for (const [hash, verse, letters] of [
    ['#b=JHN&c=4&v=1', 'John 4:1', 's'],
    ['#b=ROM&c=8', 'Romans 8:1', 'o '],
  ] as const) {
    await page.evaluate((next) => Object.assign(location, { hash: next }), hash);
    // The new chapter must be there before the next letters, or they would be typed too early to
    // prove anything.
    await page.locator(`#verses [aria-label^="${verse}"]`).first().waitFor();
    await page.keyboard.type(letters);
  }
  // The reader is now in Romans, so the label says which verse the note belongs to.
  expect(await page.getByLabel('John 3:16 · My study note').inputValue()).toBe('God so loved');
  await page.getByRole('button', { name: 'Save', exact: true }).click();
  expect(await storedNotes(page)).toMatchObject({ 'JHN.3.16': { t: 'God so loved' } });
  expect(await text(page).count()).toBe(0);
});

test('a note that was never saved is found by its mark in the text', async () => {
  const page = await openPage(address);
  const mark = page.locator('#v-16 .unote-mark');
  await addNote(page).click();
  await page.keyboard.type('For God so lo');
  await mark.waitFor();
  // Another page ends all that the reader held in memory, so the mark can come back only from the
  // stored draft. The address after it names no verse: the mark needs no selection.
  await page.goto('/progress/');
  await page.goto('/read/#b=JHN&c=3');
  await mark.waitFor();
  await page.locator('#v-16').click();
  await page.getByRole('button', { name: 'Cancel' }).click();
  expect(await mark.count()).toBe(0);
});

test('Escape closes the editor and keeps what was typed; Cancel forgets it, unless that is undone', async () => {
  const page = await openPage(address, { storage: savedNote });
  const edit = page.getByRole('button', { name: 'Edit' });
  await edit.click();
  await page.keyboard.type(' and typed');
  await page.keyboard.press('Escape');
  // The card goes on showing the saved note while the draft waits for the editor.
  expect(await page.locator('.unote-text').innerText()).toBe('Saved');
  await page.reload();
  await edit.click();
  expect(await text(page).inputValue()).toBe('Saved and typed');
  await page.getByRole('button', { name: 'Cancel' }).click();
  await edit.click();
  expect(await text(page).inputValue()).toBe('Saved');
  // The editor is already open again with the saved text; undoing has to bring the draft back into
  // it.
  await page.getByRole('button', { name: 'Undo' }).click();
  expect(await text(page).inputValue()).toBe('Saved and typed');
});

test('a draft that was put aside shows on the card, and takes nothing from a note that has changed since', async () => {
  const page = await openPage(address, { storage: savedNote });
  const mark = page.locator('.study-verse').getByText('unsaved draft');
  await page.getByRole('button', { name: 'Edit' }).click();
  await text(page).fill('Typed');
  await page.keyboard.press('Escape');
  expect(await mark.count()).toBe(1);

  await page.evaluate(() => {
    // Changed after the draft was begun, with another text and a tag that the draft knows nothing
    // of.
    const newer = { 'JHN.3.16': { t: 'Newer', m: 2, tags: ['love'] } };
    localStorage.setItem('bible_user_notes_v1', JSON.stringify(newer));
  });
  await page.reload();
  await page.getByRole('button', { name: 'Edit' }).click();
  expect(await page.locator('.unote-newer').innerText()).toContain('Newer');
  // Only the text was typed, so the tags are those of the newer note.
  expect([await text(page).inputValue(), await tags(page).inputValue()]).toEqual(['Typed', 'love']);
  await page.getByRole('button', { name: 'Save', exact: true }).click();
  // Neither text is lost: the newer one comes first, then a blank line and what was typed.
  expect(await storedNotes(page)).toMatchObject({ 'JHN.3.16': { t: 'Newer\n\nTyped', tags: ['love'] } });
  expect(await mark.count()).toBe(0);
});

// With no room not even a beginning can be stored. With a little, the first letters may fit and
// the rest not, so a stored draft could be older than the one in memory.
test.each([0, 110])(
  'with room for %i characters the whole note stays, and the user is told',
  async (room) => {
    const page = await openPage(address);
    await addNote(page).click();
    await exhaustDevice(page, room);
    const note =
      'For God so loved the world, that he gave his only begotten Son, that whosoever believeth in him';
    // Written in two steps: "For God" first, then all the rest at once.
    await text(page).fill(note.slice(0, 7));
    await page.keyboard.insertText(note.slice(7));
    // A new drawing must take the full text from memory, not a shorter one from storage.
    await page.evaluate(() => window.renderStudy?.());
    await page.getByRole('button', { name: 'Save', exact: true }).click();
    expect(await page.locator('.unote-text').innerText()).toBe(note);
    await page.getByText('Storage is full').waitFor();
  },
);

test('the second click of a double click does not answer the question', async () => {
  const page = await openPage(address, { storage: savedNote });
  const remove = page.getByRole('button', { name: 'Delete' });
  await remove.click();
  // Browsers number the clicks in `detail`, and 2 marks the second of a double click. It is sent
  // directly to the button that has come in place of the first.
  await remove.dispatchEvent('click', { detail: 2 });
  // The button to keep the note is still there, so the question is still open.
  expect(await page.locator('.unote-keep').count()).toBe(1);
});

test('a new device says at a verse that the notes are still on their way', async () => {
  const user = await signUp(service);
  // Only the account has this note; the browser starts without it.
  const data = { 'JHN.3.16': { t: 'Born again', m: 1 } };
  const { error } = await user.client
    .from('user_saves')
    .insert({ user_id: user.id, tool: 'bible_notes', data });
  expect(error).toBeNull();
  let letThrough = () => {};
  const isOpen = new Promise<void>((resolve) => {
    letThrough = resolve;
  });
  // Holds back the account's answers until `letThrough` is called, so that the time of waiting can
  // be looked at.
  const hold = (route: Route) => isOpen.then(() => route.continue());
  const page = await openPage(address, await signedIn(user, { replies: { '**/rest/v1/user_saves*': hold } }));
  // A busy page may have drawn the verse before it knew who is signed in.
  await page.waitForFunction(() => window.CloudAccount?.getUser());
  // Going to another verse and back has the note's place drawn again, now with the user known.
  for (const verse of [17, 16]) await page.evaluate((verse) => window.selectVerse?.(verse), verse);
  const place = page.locator('.unote-add');
  // Offering to add a note would be wrong here, as there may be one that hasn't arrived.
  await expect.poll(() => place.innerText()).toMatch(/^✎ My study note\s+Fetching your work …$/);
  letThrough();
  await expect.poll(() => page.locator('.unote-text').innerText()).toBe('Born again');

  await settle(page);
  // Once all has arrived, a verse without a note offers to add one again.
  await page.evaluate(() => window.selectVerse?.(17));
  await expect.poll(() => place.innerText()).toBe('✎ Add my study note');
});

test('nobody reads that a note could not be saved once full storage has left it to the account', async () => {
  const page = await openPage(address, await signedIn(await signUp(service)));
  await settle(page);
  // Filled only after the first exchange with the account has settled, so that the note is what
  // meets the full storage.
  await exhaustDevice(page);
  await addNote(page).click();
  await text(page).fill('Born again');
  const refusal = page.locator('.hub-toast.show', { hasText: 'Storage is full' });
  await refusal.waitFor();
  // The page holds the only copy of the draft now, so closing it would lose the text.
  expect(await asksBeforeLeaving(page)).toBe(true);
  await page.keyboard.press('Control+Enter');
  expect(await refusal.count()).toBe(0);
  // Looked at again afterwards, since the exchange with the account might bring the message back.
  await settle(page);
  expect(await refusal.count()).toBe(0);

  // Without a connection the account can't take the change yet. The store must still report it as
  // kept, and no message may appear.
  await page.context().setOffline(true);
  await page.getByRole('button', { name: 'Edit' }).click();
  await text(page).fill('Born again, without a connection');
  await page.keyboard.press('Control+Enter');
  expect(await page.evaluate(() => window.__qvStores?.get('bible_user_notes_v1')?.isKept())).toBe(true);
  expect(await refusal.count()).toBe(0);
});
