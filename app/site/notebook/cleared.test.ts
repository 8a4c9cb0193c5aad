/*
 * Two browser tests clear localStorage from a second page while a notebook page is open. One does
 * it in the middle of the typing and compares both the field and the stored note, the other does
 * it with a signed-in user and waits for the message.
 */
import { expect, test } from 'vitest';
import { signUp } from '../../../backend/testing';
import { another, openNotebookPage, storedNote } from '../../../tools/testing/notebook-page';
import { expectText } from '../../../tools/testing/page';
import { service, settle, signedIn } from '../../../tools/testing/service';
import { aNote } from './core/test-notes';

test('an open note outlasts that the browser’s storage is cleared, and what is typed next is kept', async () => {
  const page = await openNotebookPage([aNote('ruth', { body: 'Ruth gleans.' })]);
  const other = await another(page, '/strongs/');
  await page.locator('#nb-body').click();
  await page.keyboard.press('Control+End');
  await page.keyboard.type(' Boaz asks.');
  // The browser reports a change of localStorage only to the other pages of the site, so the
  // clearing has to come from a second page.
  await other.evaluate(() => localStorage.clear());
  await page.keyboard.type(' She answers.');
  const text = 'Ruth gleans. Boaz asks. She answers.';
  expect(await page.locator('#nb-body').inputValue()).toBe(text);
  expect((await storedNote(page, 'ruth'))?.body).toBe(text);
});

test('whoever is signed out because the browser’s storage was cleared is told so', async () => {
  const user = await signUp(service);
  const page = await openNotebookPage([aNote('ruth', { body: 'Ruth gleans.' })], await signedIn(user));
  await settle(page);
  const other = await another(page, '/strongs/');
  await other.evaluate(() => localStorage.clear());
  await expectText(page, '.hub-toast.show').toContain('storage was cleared');
});
