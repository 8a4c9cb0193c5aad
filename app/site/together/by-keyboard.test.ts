/*
 * Drives the site's tools with real key presses and reads from the focused element where they have
 * led. `press` does both, and `skip` builds on it to pass the bar at the start of a page. The
 * focus carries over from one call to the next, so the order of the presses is itself under test
 * and an added step shifts what follows. The later tests also count rows and compare texts, to
 * show what a key must leave as it was.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { firstNotes, notesSketch, paste, withDocs } from '../../../tools/testing/builder';
import { openNotebookPage } from '../../../tools/testing/notebook-page';
import { openPage } from '../../../tools/testing/page';
import { asStorage } from '../../../tools/testing/storage';
import { wellFilled } from '../../../tools/testing/well-filled';
import { aNote } from '../notebook/core/test-notes';

/** Presses keys one after another, and tells what has the focus then. */
async function press(page: Page, ...keys: string[]): Promise<string> {
  // Without any keys the loop does nothing and the call just reads the present focus.
  for (const key of keys) await page.keyboard.press(key);
  return page.evaluate(() => {
    const { id = '', ariaLabel, textContent } = document.activeElement ?? {};
    // An `aria-label` goes before the text, so a button is known by its spoken name and a verse by
    // its reference.
    return (ariaLabel ?? textContent ?? id).trim();
  });
}

/** Goes past the bar and the rails, as whoever has no mouse does first. */
async function skip(page: Page, words: string): Promise<void> {
  // The link has to be the first stop, so this must run before anything else on the page has taken
  // the focus.
  expect(await press(page, 'Tab')).toBe(words);
  // The link must be fully visible once it is focused, for those who see the page but use no
  // mouse.
  expect(await page.locator('.hub-skip').evaluate((way) => getComputedStyle(way).opacity)).toBe('1');
  await press(page, 'Enter');
}

test('in the reader a verse is a few keys from the start, its note a few more, and each list one step', async () => {
  const page = await openPage('/read/#b=PSA&c=119');
  await page.locator('#v-176').waitFor();
  await page.locator('.votd-banner').getByRole('button', { name: 'Dismiss' }).click();
  // The click on “Dismiss” has moved the starting point of Tab; loading again puts it back to the
  // top, where `skip` needs it.
  await page.reload();
  await page.locator('#v-176').waitFor();
  await skip(page, 'Skip to the text');
  expect(await press(page, 'Tab')).toBe('Psalms 119:1');
  // Two steps down from verse 1 give verse 3, and Enter keeps the focus there, so that the next
  // Tab reaches its note.
  expect(await press(page, 'ArrowDown', 'ArrowDown', 'Enter')).toBe('Psalms 119:3');
  expect(await press(page, 'Tab')).toContain('Add my study note');

  await page.locator('#railBookSearch').focus();
  // Each list is a single stop that is entered at its current item: Psalms among the books, then
  // 119 among the chapters.
  expect(await press(page, 'Tab')).toBe('Psalms');
  expect(await press(page, 'Tab')).toBe('Chapter 119');
  // The keys that turn pages choose a chapter here, until the mouse is used.
  expect(await press(page, 'ArrowRight', 'Enter', 'Tab')).toBe('Psalms 120:1');
  // After a click the arrow turns pages again, from Psalm 120 to 121.
  await page.locator('#v-3').click();
  await press(page, 'ArrowDown', 'ArrowRight');
  await page.locator('.ch-title', { hasText: 'Psalms 121' }).waitFor();
});

test("in the atlas a place's card follows its mark, and Escape closes it", async () => {
  const page = await openPage('/atlas/#tool=paul');
  // The marks are needed before the first Tab, or the keys would pass over an empty map.
  await page.waitForFunction(() => window.AtlasCore?.isReady());
  await skip(page, 'Skip to the map');
  expect(await press(page, 'Tab', 'ArrowRight', 'ArrowDown')).toContain('Salamis');
  expect(await press(page, 'Enter', 'Tab')).toBe('Acts 13:5');
  expect(await press(page, 'Escape')).toContain('Salamis');
  expect(await page.locator('.leaflet-popup').count()).toBe(0);
  // One Tab leaves all the marks behind, so they count as a single stop as well.
  expect(await press(page, 'Tab')).toBe('Zoom in');
});

test("on the timeline an event's details follow its mark, and Escape leads back to it", async () => {
  const page = await openPage('/timeline/');
  await page.locator('.tl-marker').first().waitFor();
  await skip(page, 'Skip to content');
  // The first Enter opens an event and leaves the focus on its mark; otherwise the arrow could not
  // move on to the next one.
  expect(await press(page, 'Tab', 'Enter', 'ArrowRight', 'Enter')).toBe('The Fall');
  expect(await press(page, 'Tab')).toBe('Close event details');
  expect(await press(page, 'Tab', 'Escape')).toBe('The Fall');
  await page.locator('#tlDetail').waitFor({ state: 'hidden' });
});

test('in My Library the kinds are one step, the cards another, and a card has its box', async () => {
  // The times fall as 9, 8, 7, and Ruth 2:3 is expected as the second card.
  const marks = ['John 3:16', 'Ruth 2:3', 'Acts 2:38'].map((ref, n) => ({ id: `h${n}`, ref, at: 9 - n }));
  const page = await openPage('/my-library/', { storage: asStorage({ zan_library_v1: { items: marks } }) });
  await page.locator('.ml-card').nth(2).waitFor();
  await page.locator('#mlSearch').focus();
  expect(await press(page, 'Tab', 'ArrowRight')).toBe('Sermons');
  // The fourth Tab lands on the first card, and the arrow moves to the second.
  expect(await press(page, 'Tab', 'Tab', 'Tab', 'Tab', 'ArrowRight')).toContain('Ruth 2:3');
  expect(await press(page, 'Tab')).toBe('Select Ruth 2:3');
  await press(page, 'Space');
  await page.getByText('1 item selected').waitFor();
  expect(await press(page, 'Tab', 'Escape')).toContain('Ruth 2:3');
});

test('whoever follows a reference in the reader goes on from there, and hears where a turned page has led', async () => {
  const page = await openPage('/read/#b=JHN&c=3&v=16');
  await page.locator('#v-16').waitFor();
  await skip(page, 'Skip to the text');
  await page.getByTitle('Open 1 John 4:9').press('Enter');
  await page.getByText('In this was manifested').first().waitFor();
  // The next stop is the verse that was opened, not the top of the new chapter, so following a
  // reference moves the place that Tab goes on from.
  expect(await press(page, 'Tab')).toBe('1 John 4:9');

  await page.getByRole('button', { name: 'Next Chapter ›' }).press('Enter');
  await page.getByRole('group', { name: '1 John 5' }).waitFor();
  expect(await press(page, 'Tab')).toBe('1 John 5:1');

  await page.locator('#cnNext').press('Enter');
  await page.getByRole('status').getByText('2 John').waitFor();
  // Here the focus stays on the button, which can be pressed again, and the status line tells
  // where the page is now.
  expect(await press(page)).toBe('Next chapter');

  await page.locator('#refTrigger').press('Enter');
  // Typed at whatever has the focus, so this works if opening the picker has put the caret into
  // its field.
  await page.keyboard.type('ruth 2:3');
  expect(await page.locator('#refPopBooks').innerText()).toContain('Ruth');
});

test('when a row is removed by key, the focus passes to the next, which no held key can remove as well', async () => {
  const tray = ['John 3:16', 'Ruth 2:3', 'Acts 2:38'].map((ref, n) => ({
    ...{ id: `tray_${n}`, kind: 'verse', ref, text: '', source: 'Reader' },
    addedAt: n + 1,
  }));
  const page = await openPage('/strongs/?q=G25', { storage: asStorage({ builder_tray: tray }) });
  const removal = page.getByRole('complementary').getByRole('button', { name: 'Remove' });
  await removal.first().press('Enter');
  await expect.poll(() => removal.count()).toBe(2);
  expect(await press(page)).toContain('Ruth 2:3');
  // Two more presses stand for a key held too long. The count stays at two, so the focus is on the
  // row and not on its “Remove” button.
  await press(page, 'Enter', 'Enter');
  expect(await removal.count()).toBe(2);
});

test('“Undo” is one press of Tab away from where something was deleted, and leads back there', async () => {
  const page = await openPage('/builder/', { storage: wellFilled() });
  const sections = page.locator('.bx-sec-block');
  await sections.first().waitFor();
  // Counted beforehand, so the test does not depend on how many sections the stored sermon has.
  const count = await sections.count();
  await sections.first().getByRole('button', { name: 'Delete' }).press('Enter');
  await page.getByRole('button', { name: 'OK', exact: true }).press('Enter');
  await expect.poll(() => sections.count()).toBe(count - 1);
  expect(await press(page, 'Tab')).toBe('Undo');
  await press(page, 'Enter');
  await expect.poll(() => sections.count()).toBe(count);
  expect(await page.evaluate(() => document.activeElement?.className)).toContain('bx-editor-content');
});

test('whoever goes through the page by Tab goes on through a text, whose key it is for all others', async () => {
  const list = '<ul><li>one</li><li>two</li></ul>';
  const page = await openPage('/builder/', { storage: withDocs({ sections: [{ notes: '' }, {}] }) });
  await firstNotes(page).click();
  await paste(page, list);
  const before = await notesSketch(page);
  await page.locator('.bx-sec-title').first().focus();
  // Tab enters the text, and moving the caret alone does not claim the key: the second Tab leaves,
  // with the list unchanged.
  await press(page, 'Tab');
  expect(await firstNotes(page).evaluate((text) => text === document.activeElement)).toBe(true);
  await press(page, 'ArrowLeft', 'Tab');
  expect(await firstNotes(page).evaluate((text) => text === document.activeElement)).toBe(false);
  expect(await notesSketch(page)).toBe(before);
  // Typing is what makes Tab indent. After the “!” the second item moves under the first, which
  // the sketch shows as a list inside the item “one”.
  await press(page, 'Shift+Tab', 'End', '!', 'Tab');
  expect(await notesSketch(page)).toBe('ul(li(p(one)ul(li(p(two!)))))');

  const notebook = await openNotebookPage([aNote('a', { body: '• one\n• two' })]);
  const text = notebook.locator('#nb-body');
  await text.focus();
  // The notebook follows the same rule: passing through changes nothing, even with the caret at
  // the end. After “!” is typed there, Tab puts a tab character before the second line.
  await press(notebook, 'Escape', 'Tab', 'Shift+Tab', 'Control+End', 'Tab');
  expect(await text.inputValue()).toBe('• one\n• two');
  await text.focus();
  await press(notebook, '!', 'Tab');
  expect(await text.inputValue()).toBe('• one\n\t• two!');
});
