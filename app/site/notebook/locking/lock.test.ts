/*
 * Drives the notebook page through Playwright to check that a locked note's text reaches no
 * storage in the clear, and that no typed word is lost. Most scenarios set up notes, unlock or
 * lock them through the dialogs, and then compare three places: the field on the page, the stored
 * note, and localStorage as a whole. A second window on the same storage plays the other writer
 * that locks, deletes or signs out in between. The order of steps within a test matters, since
 * each builds on the state that the one before has left.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import {
  act,
  another,
  card,
  expectToast,
  fromCardMenu,
  fromMoreMenu,
  openNotebookPage,
  press,
  stored,
  storedNote,
} from '../../../../tools/testing/notebook-page';
import { asksBeforeLeaving, stopClock } from '../../../../tools/testing/page';
import { service, settle, signedIn } from '../../../../tools/testing/service';
import { aNote } from '../core/test-notes';
import { decryptBody, encryptBody } from './cipher';

/**
 * Fills the inputs of the open dialog in order and submits with Enter: one passphrase for
 * unlocking, two for locking, where it has to be repeated.
 */
async function answer(page: Page, ...passphrases: string[]): Promise<void> {
  for (const [index, text] of passphrases.entries())
    await page.locator('dialog[open] input').nth(index).fill(text);
  await page.keyboard.press('Enter');
}

/**
 * A note that isn't stored gives an empty text, so a comparison fails plainly instead of throwing.
 */
const storedBody = async (page: Page, id: string) => (await storedNote(page, id))?.body ?? '';
/**
 * All keys go into one string, so a search finds a word wherever it was left, not only in the
 * notebook's own entry.
 */
const allStored = (page: Page) => page.evaluate(() => JSON.stringify(localStorage));

test('a note is locked, opens by its passphrase alone, and keeps changes only by being locked again', async () => {
  const gift = 'From Ann: “A secret between us”';
  // The summary and the gift contain the word “secret” too, so the searches of the storage below
  // cover them along with the text.
  const page = await openNotebookPage([aNote('A', { aiSummary: 'about a secret', gift })]);
  const body = page.locator('#nb-body');
  await body.fill('secret');
  await act(page, 'lockbtn');
  // Seven characters are one too few. The dialog stays open after a refusal, which is why the next
  // answers go into the same inputs.
  await answer(page, 'passwor', 'passwor');
  await page.getByText('Passphrase must be at least 8 characters').waitFor();
  await answer(page, 'password1', 'password2');
  await page.getByText('Passphrases do not match').waitFor();
  await answer(page, 'password1', 'password1');
  await expectToast(page, 'Note locked');
  const envelope = await storedBody(page, 'A');
  expect(envelope).toMatch(/^__ENC__:\{"c":"/);
  // The history has to be emptied with the locking, since earlier versions would hold the text in
  // the clear.
  expect(await storedNote(page, 'A')).toMatchObject({ encrypted: true, history: [] });
  expect(await allStored(page)).not.toContain('secret');

  await page.reload();
  await page.getByText('This note is encrypted').waitFor();
  // Searched again after the reload, because the page may write to storage while it starts. The
  // second argument only labels a failure.
  expect(await allStored(page), 'of its steps back').not.toContain('secret');
  expect(await page.locator('.hub-gift').count()).toBe(0);
  // The attempts are wrapped in functions so that each starts in its turn and its toast can be
  // told from the one before.
  for (const [attempt, refusal] of [
    [() => fromMoreMenu(page, 'md'), 'Unlock note before exporting'],
    [() => fromMoreMenu(page, 'builder'), 'Unlock note before sending to Builder'],
    [() => act(page, 'focus'), 'Unlock note to use Focus Mode'],
  ] as const) {
    await attempt();
    await expectToast(page, refusal);
  }
  await press(page, 'Unlock Note');
  await answer(page, 'password2');
  await expectToast(page, 'Wrong passphrase or corrupted data');
  await press(page, 'Unlock');
  await answer(page, 'password1');
  expect(await body.inputValue()).toBe('secret');
  expect(await page.locator('.hub-gift p').innerText()).toBe(gift);
  await page.getByText('kept only by locking it again').waitFor();

  await body.fill('secret two');
  await act(page, 'focus');
  await page.keyboard.type(' three');
  await page.keyboard.press('Escape');
  await page.locator('#nb-title').fill('Diary');
  // While the note is unlocked its title is saved as usual, but the stored text remains the
  // envelope from the first locking.
  expect(await storedNote(page, 'A')).toMatchObject({ title: 'Diary', body: envelope });
  expect(await allStored(page)).not.toContain('secret');
  const [file] = await Promise.all([page.waitForEvent('download'), fromMoreMenu(page, 'md')]);
  const exported = String(await (await file.createReadStream()).toArray());
  // The export takes the text as it stands on the page, unsaved words included, but leaves the
  // gift out. “between us” occurs in the gift alone.
  expect([exported.includes('secret two three'), exported.includes('between us')]).toEqual([true, false]);

  await act(page, 'lockbtn');
  await answer(page, 'password3', 'password3');
  await expectToast(page, 'Note locked');
  // Locking again may use another passphrase, and the gift must move to it together with the text,
  // or it could no longer be opened with the note.
  expect(await decryptBody(await storedBody(page, 'A'), 'password3')).toBe('secret two three');
  expect(await decryptBody((await storedNote(page, 'A'))?.gift ?? '', 'password3')).toBe(gift);
});

test('a note that is locked on the way stays in no copy of the account’s on this device', async () => {
  const page = await openNotebookPage([], await signedIn(await signUp(service)));
  await press(page, 'New note');
  await page.locator('#nb-body').fill('secret');
  await settle(page);
  // Reads every record of the device's copy in IndexedDB as one string. It is polled, since that
  // copy is written some time after the page has changed.
  const copy = () =>
    page.evaluate(async () => {
      const { result } = await new Promise<IDBOpenDBRequest>((resolve) => {
        const request = indexedDB.open('qv-vault-v1');
        request.onsuccess = () => resolve(request);
      });
      const saves = result.transaction('saves').objectStore('saves').getAll();
      return new Promise<string>((resolve) => {
        saves.onsuccess = () => resolve(JSON.stringify(saves.result));
      });
    });
  // The word has to be seen in the copy first. Otherwise its absence at the end would prove
  // nothing.
  await expect.poll(copy).toContain('secret');
  // Without a connection no answer from the service can replace the copy, so the locking itself
  // has to clear it.
  await page.context().setOffline(true);
  await act(page, 'lockbtn');
  await answer(page, 'password1', 'password1');
  await expectToast(page, 'Note locked');
  await expect.poll(copy).not.toContain('secret');
});

test('no word is lost that is written while a note is being locked, here or elsewhere', async () => {
  // The text of each locked note is its own id, so it is plain later which note was opened.
  const locked = async (id: string) =>
    aNote(id, { body: await encryptBody(id, 'password1'), encrypted: true });
  // The browser grants reading the clipboard only with these, and the last step needs it.
  const permissions = ['clipboard-read', 'clipboard-write'];
  const page = await openNotebookPage([await locked('Open'), aNote('Plain'), await locked('Other')], {
    permissions,
  });
  const body = page.locator('#nb-body');
  await press(page, 'Unlock Note');
  await answer(page, 'password1');
  await body.fill('not locked yet');

  await card(page, 'Plain').click();
  // The dialog for “Plain” is now open, and the other window changes the note behind it. What gets
  // locked must be the text after that change, not the one from when the dialog opened.
  await act(page, 'lockbtn');
  await (await another(page)).locator('#nb-body').fill('one');
  await expect.poll(() => body.inputValue()).toBe('one');
  // Holds back every encryption until the gate is opened, so the test can type while one is
  // running. The original has to be bound, as it fails without its own object. Once the gate is
  // open it stays open, and a second encryption passes at once.
  const cipher = await page.evaluateHandle(() => {
    const encrypt = crypto.subtle.encrypt.bind(crypto.subtle);
    const gate = { open() {} };
    const opened = new Promise<void>((resolve) => Object.assign(gate, { open: resolve }));
    crypto.subtle.encrypt = (...given) => opened.then(() => encrypt(...given));
    return gate;
  });
  await answer(page, 'password1', 'password1');
  // The encryption was begun with “one”. When it ends the text is “one two”, so the first envelope
  // has to be thrown away and the text encrypted again.
  await body.fill('one two');
  // With another card chosen, the locking also has to finish for a note that is no longer shown.
  await card(page, 'Other').click();
  await cipher.evaluate((gate) => gate.open());
  await expectToast(page, 'Note locked');
  expect(await decryptBody(await storedBody(page, 'Plain'), 'password1')).toBe('one two');

  // Unlocking “Other” would drop the changed text of “Open”, hence the question. Escape cancels,
  // and the text must still be there.
  await press(page, 'Unlock Note');
  await page.getByText('Your changes to “Open” will be lost').waitFor();
  await page.keyboard.press('Escape');
  await card(page, 'Open').click();
  expect(await body.inputValue()).toBe('not locked yet');
  expect(await asksBeforeLeaving(page)).toBe(true);
  await fromMoreMenu(page, 'copy');
  await expectToast(page, 'Note copied to clipboard');
  // The copy is the title, an empty line and the unlocked text.
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe('Open\n\nnot locked yet');
});

test('what another window has locked meanwhile stays beside what is locked here', async () => {
  const note = aNote('Ruth', { body: await encryptBody('gleans', 'password1'), encrypted: true });
  const page = await openNotebookPage([note]);
  const other = await another(page);
  // Both windows open the same envelope and write different texts, neither of which is in storage
  // yet.
  for (const [each, text] of [
    [page, 'gleans here'],
    [other, 'gleans there'],
  ] as const) {
    await press(each, 'Unlock Note');
    await answer(each, 'password1');
    await each.locator('#nb-body').fill(text);
  }
  // The other window locks first. The page then finds an envelope that isn't the one it had
  // opened, and must keep it as a second note rather than overwrite it.
  for (const each of [other, page]) {
    await act(each, 'lockbtn');
    await answer(each, 'password1', 'password1');
    await expectToast(each, 'Note locked');
  }
  const stored = await page.evaluate(() =>
    JSON.parse(localStorage.getItem('bible_study_notebook_v1') ?? '').notes.map(
      ({ body }: { body: string }) => body,
    ),
  );
  const texts = await Promise.all(stored.map((body: string) => decryptBody(body, 'password1')));
  // Sorted, because only the presence of both texts matters here, not the order of the notes.
  expect(texts.sort()).toEqual(['gleans here', 'gleans there']);
});

test('an unlocked note that another window deletes comes back with what is being written in it', async () => {
  const note = aNote('Ruth', {
    body: await encryptBody('gleans', 'password1'),
    encrypted: true,
    updatedAt: 1,
  });
  const page = await openNotebookPage([note, aNote('Boaz')]);
  await card(page, 'Ruth').click();
  await press(page, 'Unlock Note');
  await answer(page, 'password1');
  // From here on these words exist only in the page's memory, since an unlocked text isn't saved.
  await page.locator('#nb-body').fill('gleans all day');
  const other = await another(page);
  await fromCardMenu(other, 'Ruth', 'Delete note');
  await press(other, 'Delete');
  await expectToast(page, '“Ruth” was deleted elsewhere. It is back, with what you are writing.');
  expect(await page.locator('#nb-body').inputValue()).toBe('gleans all day');
  // The note that came back must be a full one again: it can be locked, and its new envelope holds
  // the words written before the deletion.
  await act(page, 'lockbtn');
  await answer(page, 'password1', 'password1');
  await expectToast(page, 'Note locked');
  expect(await decryptBody(await storedBody(page, 'Ruth'), 'password1')).toBe('gleans all day');
});

test('focus mode puts no word of an unlocked note into storage, whatever another window does to the note', async () => {
  const note = aNote('Ruth', { body: await encryptBody('gleans', 'password1'), encrypted: true });
  const page = await openNotebookPage([note, aNote('Boaz')]);
  const other = await another(page);
  const open = async (each: Page) => {
    await press(each, 'Unlock Note');
    await answer(each, 'password1');
    await each.locator('#nb-body').waitFor();
  };
  await open(page);
  await act(page, 'focus');
  // The other window opens the note and locks it again without a change. That still gives a new
  // envelope, so the page's unlocked copy no longer fits. As nothing was typed, the page can
  // simply show the note as locked.
  await open(other);
  await act(other, 'lockbtn');
  await answer(other, 'password1', 'password1');
  await page.getByText('This note is encrypted').waitFor();

  // In the second round words have been typed, so the deletion must not end the writing.
  await open(page);
  await act(page, 'focus');
  await page.keyboard.type(' all day');
  await fromCardMenu(other, 'Ruth', 'Delete note');
  await press(other, 'Delete');
  await expectToast(page, '“Ruth” was deleted elsewhere. It is back, with what you are writing.');
  // Typing goes on after the note has come back, and has to land in the same text without a gap.
  await page.keyboard.type(' long');
  await page.keyboard.press('Escape');
  await expect.poll(() => page.locator('#nb-body').inputValue()).toBe('gleans all day long');
  // The word was on the page all along, in focus mode and outside it, but storage may hold it only
  // within an envelope.
  expect(await allStored(page)).not.toContain('gleans');
});

test('an unlocked note that stays while somebody clears the browser’s storage is locked there', async () => {
  const note = aNote('Ruth', { body: await encryptBody('gleans', 'password1'), encrypted: true });
  const page = await openNotebookPage([note]);
  await press(page, 'Unlock Note');
  await answer(page, 'password1');
  await page.locator('#nb-body').fill('gleans all day');
  // The picture has the same origin, and so the same storage, but runs none of the notebook's
  // code. Nothing but the clearing happens in that window.
  await (await another(page, '/favicon.svg')).evaluate(() => localStorage.clear());
  await page.locator('#nb-body').fill('gleans until evening');
  // The change makes the page store its notebook again. Waiting for the title first makes sure
  // that the search for the text looks at a filled storage.
  await expect.poll(() => allStored(page)).toContain('Ruth');
  expect(await allStored(page)).not.toContain('gleans');
  await page.reload();
  await press(page, 'Unlock Note');
  await answer(page, 'password1');
  // Only the beginning is compared, which all the texts of this test share.
  await expect.poll(() => page.locator('#nb-body').inputValue()).toMatch(/^gleans/);
});

test('a sign-out in another window asks about an unlocked note first, and whoever stays has lost nothing', async () => {
  const note = aNote('Ruth', { body: await encryptBody('gleans', 'password1'), encrypted: true });
  const page = await openNotebookPage([note], await signedIn(await signUp(service)));
  await settle(page);
  // Collects the browser's own dialogs, such as the question before leaving. With a listener
  // registered, Playwright leaves them to the test, so each must be dismissed or the page would
  // hang.
  const questions: string[] = [];
  page.on('dialog', (dialog) => {
    questions.push(dialog.type());
    void dialog.dismiss();
  });
  await press(page, 'Unlock Note');
  await answer(page, 'password1');
  const body = page.locator('#nb-body');
  await body.fill('gleans all day');
  const other = await another(page);
  // Goes only as far as the question that names the note, and leaves the answer to the caller.
  const signOut = async (where = other) => {
    await where.getByRole('button', { name: /^Account/ }).click();
    await where.getByRole('button', { name: 'Sign Out' }).click();
    await where.getByRole('alertdialog').getByText('“Ruth”').waitFor();
  };
  await signOut(page);
  await press(page, 'Stay signed in');
  // The second time the question comes up in a window that hasn't unlocked the note itself, so it
  // has to learn of the changes from the first.
  await signOut();
  await press(other, 'Stay signed in');
  await other.getByRole('button', { name: /^Account/ }).waitFor();
  expect(await body.inputValue()).toBe('gleans all day');
  expect(await allStored(page)).toContain('Ruth');

  await signOut();
  await press(other, 'Sign out and lose them');
  await page.getByRole('button', { name: 'Sign In' }).first().waitFor();
  // The changed note must not come back as it does after a deletion elsewhere, because the storage
  // may belong to somebody else next.
  await expect.poll(() => card(page, 'Ruth').count()).toBe(0);
  expect(await allStored(page)).not.toContain('Ruth');
  // The page's own question has been answered by then, so the browser must not have asked a second
  // time.
  expect(questions).toEqual([]);
});

// Runs once in the ordinary field and once in that of focus mode, as each has to carry the writing
// over to the new note.
test.each(['#nb-body', '#nb-focus-text'])(
  'whoever writes in a note that another device locks goes on beside it: %s',
  async (field) => {
    const note = aNote('Ruth', { body: 'gleans', writers: { home: 1 }, updatedAt: 1 });
    const page = await openNotebookPage([note]);
    if (field !== '#nb-body') await act(page, 'focus');
    await page.locator(field).fill('gleans on the train');
    // Puts the caret right behind “gleans”. If the move to another note lost the caret or the
    // focus, “ barley” would end up elsewhere or nowhere.
    await page.locator(field).evaluate((text: HTMLTextAreaElement) => text.setSelectionRange(6, 6));
    // Lets timers that fall due within 1.5 seconds run before the locked version arrives.
    await page.clock.runFor(1500);
    // The higher count for the same writer and the later time make this a successor of the note,
    // not a rival. Its envelope is empty, since nobody opens it here.
    const locked = { ...note, body: '__ENC__:{}', encrypted: true, writers: { home: 2 }, updatedAt: 2 };
    // Written from a second window, because the browser reports a change of localStorage only to
    // the other windows of the same origin.
    await (await another(page)).evaluate((note) => {
      const stored = JSON.parse(localStorage.getItem('bible_study_notebook_v1') ?? '');
      localStorage.setItem('bible_study_notebook_v1', JSON.stringify({ ...stored, notes: [note] }));
    }, locked);
    await expectToast(page, '“Ruth” was locked elsewhere. What you wrote is in this note.');
    await page.keyboard.type(' barley');
    expect(await page.locator(field).inputValue()).toBe('gleans barley on the train');
    await page.keyboard.press('Escape');
    // The words live on under a title of their own, while the note called “Ruth” stays locked, as
    // the last steps check.
    expect((await stored(page)).notes).toContainEqual(
      expect.objectContaining({ title: 'Ruth (not locked yet)', body: 'gleans barley on the train' }),
    );
    await card(page, 'Ruth').click();
    await page.getByText('This note is encrypted').waitFor();
  },
);

test('in focus mode, too, only what is being written goes on beside a note that another window locks', async () => {
  const page = await openNotebookPage([aNote('Ruth', { body: 'gleans' })]);
  const other = await another(page);
  const lock = async () => {
    await act(other, 'lockbtn');
    await answer(other, 'password1', 'password1');
    await expectToast(other, 'Note locked');
  };
  // With the clock stopped, the page's timers run only when the test moves it on, so the lock
  // arrives at a known point of the writing.
  await stopClock(page);
  await act(page, 'focus');
  await page.keyboard.type(' all day');
  await lock();
  await expectToast(page, 'Kept as a note of its own');
  // These words come after the split, so they belong to the new note and not to the locked one.
  await page.keyboard.type(' long');
  await page.clock.runFor(1500);
  const { notes } = await stored(page);
  // Comparing the whole list also proves its length: there is one split-off note and the locked
  // one, and no third.
  expect(notes).toMatchObject([
    { title: 'Ruth (not locked yet)', body: 'gleans all day long' },
    { id: 'Ruth', encrypted: true },
  ]);

  // Now the caret is in the title, and the text has been saved. When this note is locked elsewhere
  // as well, there is no writing in its text to rescue, so the page shows the locked note instead
  // of splitting off another.
  await page.locator('#nb-focus-title').press('End');
  await card(other, notes[0]?.id ?? '').click();
  await lock();
  await page.getByText('This note is encrypted').waitFor();
  // The key still has to reach the title, although the text field has made way for the panel.
  await page.keyboard.type('!');
  expect(await page.locator('#nb-title').inputValue()).toBe('Ruth (not locked yet)!');
  // Both notes are locked by now, so the word may stand nowhere in the clear.
  expect(await allStored(page)).not.toContain('gleans');
});
