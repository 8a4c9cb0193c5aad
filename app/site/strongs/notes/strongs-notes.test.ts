/*
 * Checks the notes first as plain data, by merging and parsing, and then in real browser pages.
 * Pages of one context share their storage, so they stand for panes or windows open side by side.
 * Most steps go through `type` and `save`, and the outcome is read from the page or, by `stored`,
 * from storage. Waiting for a text in one page often ensures that news from another has arrived
 * before the next step.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import { keys } from '../../../../tools/testing/builder';
import { checkMerge } from '../../../../tools/testing/merge';
import { asksBeforeLeaving, expectText, focusedText, openPage } from '../../../../tools/testing/page';
import { lateSaves, service, signInOn, withAccount } from '../../../../tools/testing/service';
import { exhaustDevice, exhaustStorage } from '../../../../tools/testing/storage';
import { notesForm } from '../core/notes-form';

const note = (text: string, updatedAt: number) => ({ text, updatedAt });

// The three versions of `G26` have the times 5, 9 and 9, so the merge is tried with a newer note
// and with a tie between different texts.
checkMerge("Strong's notes", notesForm, {
  home: { v: 1, lemmas: { G26: note('charity', 5) }, occ: { 'love|7': note('here', 1) } },
  office: { v: 1, lemmas: { G26: note('love', 9), H1: note('father', 2) }, occ: {} },
  'at the same time': { v: 1, lemmas: { G26: note('affection', 9) }, occ: { 'love|7': note('there', 1) } },
});

// Each case is wrapped in a list because `test.each` spreads it into arguments: `[[]]` passes an
// empty array. The last case has a list for a record, a null note and a text that is a number.
test.each([[[]], ['text'], [{ lemmas: [], occ: { 'a|1': null, 'b|2': { text: 3 } } }]])(
  'a damaged value reads as no notes: %j',
  (found) => expect(notesForm.parse(found)).toEqual({ v: 1, lemmas: {}, occ: {} }),
);

/**
 * Throws while nothing has been stored, so it is called only after a save.
 */
const stored = (page: Page) => page.evaluate(() => JSON.parse(localStorage.zan_strongs_notes_v1));

/**
 * `first` is needed for openers that stand on every verse card. `fill` replaces the whole text and
 * fires an input event, by which the editor keeps its draft.
 */
async function type(page: Page, opener: string, text: string): Promise<void> {
  await page.locator(opener).first().click();
  await page.getByLabel('Note text').fill(text);
}

const save = (page: Page) => page.getByRole('button', { name: 'Save note' }).click();

test('a note is saved trimmed and cleared by blanks, and two panes lose nothing', async () => {
  const page = await openPage('/strongs/?s=G26');
  await type(page, '#lexNoteBtn', '  charity  ');
  await save(page);
  await expectText(page, '.hub-toast').toBe('Note saved');
  await expectText(page, '#lexNoteBtn').toBe('📝 Note ●');
  expect(await stored(page)).toMatchObject({ v: 1, lemmas: { G26: { text: 'charity' } }, occ: {} });

  const other = await page.context().newPage();
  await other.goto('/strongs/?s=G26');
  await type(other, '.vcard [title^="Private note"]', '<i>cold</i>');
  // Blanks are trimmed to an empty text, which removes the note instead of storing it.
  await type(page, '#lexNoteBtn', '   ');
  await save(page);
  await expectText(page, '.hub-toast').toBe('Note cleared');
  // The other pane has an editor open meanwhile. It must hear of the removal and still save its
  // own note without bringing `charity` back.
  await expectText(other, '#lexNoteBtn').toBe('📝 Add note');
  await save(other);
  // The tags are expected as typed, for a note is shown as text and not as markup.
  await expectText(page, '.stnote-inline').toBe('📝 <i>cold</i>');
  // The key joins the query that found the verse and the verse's number. The time of saving
  // varies, so the value may be anything.
  expect(await stored(page)).toEqual({ v: 1, lemmas: {}, occ: { 'G26|23969': expect.anything() } });

  await type(page, '#lexNoteBtn', 'cancelled');
  // Delete is offered only where there was a note when the editor opened.
  expect(await page.getByRole('button', { name: 'Delete' }).count()).toBe(0);
  await page.getByRole('button', { name: 'Cancel' }).click();
  // Undo opens the editor again with the discarded text, still unsaved, so the second Cancel
  // leaves no note.
  await page.getByRole('button', { name: 'Undo' }).click();
  expect(await page.getByLabel('Note text').inputValue()).toBe('cancelled');
  await page.getByRole('button', { name: 'Cancel' }).click();
  await type(other, '#lexNoteBtn', 'left in haste');
  // Leaving the page saves what was typed, unlike Cancel.
  await other.goto('/');
  await expectText(page, '#lexNoteBlock p').toBe('📝 left in haste');
});

test('Tab leads out of a list after an Escape, also where that has asked whether the note is to be kept', async () => {
  const page = await openPage('/strongs/?s=G26');
  await page.locator('#lexNoteBtn').click();
  // Enter continues the list and Tab indents the new item, which gives `- pray`, then a tab and `-
  // fast`. Escape asks first, since the text differs from the empty note.
  await keys(page, '- pray{Enter}fast{Tab}{Escape}');
  await page.getByRole('button', { name: 'Keep writing' }).press('Enter');
  await keys(page, '{Tab}');
  expect(await page.getByLabel('Note text').inputValue()).toBe('- pray\n\t- fast');
  expect(await focusedText(page)).toBe('Save note');
});

test('a note that was written elsewhere while another was typed stays above it', async () => {
  const page = await openPage('/strongs/?s=G26');
  const other = await page.context().newPage();
  await other.goto('/strongs/?s=G26');
  // Both editors open on an empty note, so the one that saves last finds a text that it didn't
  // start from.
  await type(page, '#lexNoteBtn', 'typed here');
  await type(other, '#lexNoteBtn', 'written there');
  await save(other);
  // The news has reached this page, but its editor keeps `typed here`, because someone has begun
  // to write there.
  await expectText(page, '#lexNoteBlock p').toBe('📝 written there');
  await save(page);
  await expectText(page, '#lexNoteBlock p').toBe('📝 written there\n\ntyped here');

  await type(page, '#lexNoteBtn', 'on leaving');
  await type(other, '#lexNoteBtn', 'changed there');
  await save(other);
  await expectText(page, '#lexNoteBlock p').toBe('📝 changed there');
  // Saving on leaving takes the joined text as the editor's new starting point. A repeated leaving
  // then finds nothing new, and the last check sees each text once.
  expect(await asksBeforeLeaving(page), 'asks about what is kept').toBe(false);
  await page.goto('/');
  await expectText(other, '#lexNoteBlock p').toBe('📝 changed there\n\non leaving');
});

test('a note that was being written when its window crashed is there in the next one', async () => {
  const page = await openPage('/strongs/?s=G5485');
  await type(page, '#lexNoteBtn', 'grace');
  const next = await page.context().newPage();
  await next.goto('/strongs/?s=G5485');
  // The draft is in storage already, but the living window holds its lock, so the next one leaves
  // it alone.
  await expectText(next, '#lexNoteBtn').toBe('📝 Add note');
  const other = await page.context().newPage();
  await other.goto('/strongs/?s=G26');
  await type(other, '#lexNoteBtn', 'love');
  const session = await page.context().newCDPSession(page);
  // Not awaited, as the page that would answer is gone; the catch keeps a rejection from failing
  // the test.
  session.send('Page.crash').catch(() => {});
  await page.waitForEvent('crash');
  // Left drafts are looked for when the page loads, and the crash has released the lock.
  await next.reload();
  await expectText(next, '#lexNoteBlock p').toBe('📝 grace');
  // The draft `love` belongs to a window that is still open and may stay under the same key, so
  // only `grace` is looked for.
  expect(await next.evaluate(() => localStorage.getItem('qv_strongs_drafts_v1'))).not.toMatch('grace');
});

test('an entry offers to add a note once it is known that there is none', async () => {
  const user = await signUp(service);
  const data = { v: 1, lemmas: { G26: note('charity', 5) }, occ: {} };
  const { error } = await user.client
    .from('user_saves')
    .insert({ user_id: user.id, tool: 'zan_strongs_notes_v1', data });
  expect(error).toBeNull();
  const { replies, letThrough } = lateSaves();
  const page = await openPage('/strongs/?s=G26', withAccount({ replies }));
  await expectText(page, '#lexNoteBtn').toBe('📝 Add note');
  await signInOn(page, user);
  await expectText(page, '#lexNoteBlock').toBe('Fetching your work …');
  await expectText(page, '#lexNoteBtn').toBe('📝 Note');
  // Opened before the stored note has arrived. Nothing is typed, so the editor may take over
  // `charity` when it comes.
  await page.locator('#lexNoteBtn').click();
  letThrough();
  await expect.poll(() => page.getByLabel('Note text').inputValue()).toBe('charity');
  await page.getByRole('button', { name: 'Cancel' }).click();
  // `void` keeps the page from handing back the promise, so the test waits for the button's text
  // instead.
  await page.evaluate(() => void window.loadStrong?.('G25'));
  await expectText(page, '#lexNoteBtn').toBe('📝 Add note');
});

test('a note that storage has no room for stays in the editor', async () => {
  const page = await openPage('/strongs/?s=G26');
  await type(page, '#lexNoteBtn', 'love');
  await exhaustStorage(page);
  await save(page);
  await expectText(page, '.hub-toast').toBe('Note saved');
  await type(page, '#lexNoteBtn', 'charity');
  await exhaustDevice(page);
  await save(page);
  // Looked for inside the dialog, which shows that the refused save hasn't closed it.
  await expectText(page, '#strongsNote .hub-toast').toContain('Storage is full');
  expect(await page.getByLabel('Note text').inputValue()).toBe('charity');

  // With room made again, the same editor can save the text that it kept.
  await page.evaluate(() => localStorage.removeItem('ballast'));
  await save(page);
  expect((await stored(page)).lemmas.G26.text).toBe('charity');
});
