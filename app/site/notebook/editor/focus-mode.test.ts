/*
 * Runs focus mode in a real page and compares the screen with what reached storage. Several tests
 * stop the clock, so that the 1500 ms pause before a save passes only when the test moves it on. A
 * second page on the same notebook plays the part of another tab that edits, files or deletes
 * notes meanwhile. Typing goes through the keyboard wherever the caret matters, since a wrong
 * focus would then put the letters in the wrong place.
 */
import { expect, test } from 'vitest';
import {
  act,
  another,
  card,
  fromCardMenu,
  openNotebookPage,
  press,
  stored,
  storedNote,
  storedText,
} from '../../../../tools/testing/notebook-page';
import { stopClock } from '../../../../tools/testing/page';
import { printedSheets } from '../../../../tools/testing/paper';
import { exhaustDevice } from '../../../../tools/testing/storage';
import { aNote } from '../core/test-notes';

test('focus mode stores after a pause, on leaving and when the page is left, and opens again', async () => {
  const page = await openNotebookPage([aNote('A', { body: 'one' }), aNote('B')]);
  const body = async () => (await storedNote(page, 'A'))?.body;
  await stopClock(page);
  await page.keyboard.press('Control+Shift+F');
  await page.keyboard.type(' two');
  // The word count follows each keystroke, but storage still has the old text: typing redraws the
  // overlay at once and leaves the save to the timer.
  expect([await body(), await page.locator('#nb-focus-count').textContent()]).toEqual(['one', '2 words']);
  await page.clock.runFor(1500);
  expect(await body()).toBe('one two');

  await page.keyboard.type(' three');
  // The pause has not run out, so " three" can be stored only by the handler that runs as the page
  // is left. Focus mode was not exited either, so its layout key remains and the overlay reopens
  // 50 ms after the notebook has opened.
  await page.reload();
  await page.clock.runFor(50);
  expect(await page.locator('#nb-focus-text').inputValue()).toBe('one two three');

  await page.locator('#nb-focus-title').fill('');
  await page.locator('#nb-focus').getByTitle('Heading', { exact: true }).click();
  await page.keyboard.press('Escape');
  // No field is clicked first. The "!" reaches the end of the body because leaving focus mode
  // hands its caret over to the editor's text area.
  await page.keyboard.type('!');
  await card(page, 'B').click();
  await page.clock.runFor(2000);
  expect((await stored(page)).notes).toMatchObject([{ title: '', body: '# one two three!' }, { body: '' }]);
  // Leaving focus mode removes the key, so the next visit starts in the normal layout.
  expect(await storedText(page, 'zan_nb_layout_v1')).toBeNull();
});

test('what another page writes while somebody is typing stays beside what was typed', async () => {
  const page = await openNotebookPage([aNote('A', { body: 'one' })]);
  const second = await another(page);
  await stopClock(page);
  await page.keyboard.press('Control+Shift+F');
  await page.keyboard.type(' two');
  // The other page writes while " two" is still waiting here. The later save passes on both the
  // text before typing, "one", and the typed "one two", so the addition can be joined to
  // "Elsewhere.\none" instead of replacing it.
  await second.locator('#nb-body').fill('Elsewhere.\none');
  await expect.poll(async () => (await storedNote(page, 'A'))?.body).toBe('Elsewhere.\none');
  await page.clock.runFor(1500);
  expect((await storedNote(page, 'A'))?.body).toBe('Elsewhere.\none two');
  // Once nothing is pending, a draw takes the stored text over into the overlay, which is how the
  // joined text gets on the screen.
  expect(await page.locator('#nb-focus-text').inputValue()).toBe('Elsewhere.\none two');
});

test('whatever is drawn while somebody is typing leaves the caret and the undo alone', async () => {
  const page = await openNotebookPage([aNote('A', { body: 'one' }), aNote('B')]);
  const text = page.locator('#nb-focus-text');
  const second = await another(page);
  await stopClock(page);
  await page.keyboard.press('Control+Shift+F');
  await page.keyboard.type(' two');
  await card(second, 'B').click();
  await second.locator('#nb-title').fill('Elsewhere');
  await expect.poll(async () => (await storedNote(page, 'B'))?.title).toBe('Elsewhere');
  // Typing in the title causes changes of its own in this page, on top of the news about note B,
  // while the text still has an unsaved addition.
  await page.locator('#nb-focus-title').press('!');
  await text.focus();
  await page.keyboard.type(' three');
  expect(await text.inputValue()).toBe('one two three');
  // The two pieces of typing are two undo steps. Had a redraw set the field's value again, the
  // browser would have dropped its undo history and "one" could not come back.
  await page.keyboard.press('Control+Z');
  await page.keyboard.press('Control+Z');
  expect(await text.inputValue()).toBe('one');
});

test('a note that is filed elsewhere while somebody writes in it stays theirs, and writing without a pause is stored', async () => {
  const page = await openNotebookPage([aNote('A', { body: 'one' }), aNote('B')]);
  const second = await another(page);
  await stopClock(page);
  await page.keyboard.press('Control+Shift+F');
  await second.getByLabel('Status').selectOption('Archived');
  await expect.poll(async () => (await storedNote(page, 'A'))?.status).toBe('archived');
  // Each gap of 1000 ms is shorter than the pause of 1500 ms. A timer simply restarted by each
  // letter would still have 500 ms to go after the last one, with nothing stored. The time of the
  // first unsaved letter is kept for this reason and counts towards the delay.
  for (const letter of ' two') {
    await page.keyboard.type(letter);
    await page.clock.runFor(1000);
  }
  expect((await storedNote(page, 'A'))?.body).toBe('one two');
  // Archiving can take the note out of the current view, and the render on exit may then choose
  // another. The note is selected again, so "!" belongs in A and B stays empty.
  await page.keyboard.press('Escape');
  await page.keyboard.type('!');
  expect((await stored(page)).notes).toMatchObject([
    { id: 'A', body: 'one two!' },
    { id: 'B', body: '' },
  ]);
});

test('it follows what another page writes, and keeps the words of a note that is deleted there', async () => {
  const page = await openNotebookPage([aNote('A', { body: 'old' }), aNote('B')]);
  const text = page.locator('#nb-focus-text');
  const second = await another(page);
  await act(page, 'focus');
  await second.locator('#nb-body').fill('newer');
  // Nothing typed is pending here, so the overlay takes over the other page's text as it is.
  await expect.poll(() => text.inputValue()).toBe('newer');

  await fromCardMenu(second, 'A', 'Delete note');
  await press(second, 'Delete');
  await page.getByText('What you write here becomes a note of its own').waitFor();
  await text.fill('newer still');
  // The pause ends without a note to update. The words are marked as standing alone and stay on
  // the screen until focus mode is left.
  await page.clock.runFor(1500);
  expect(await text.inputValue()).toBe('newer still');
  await press(page, 'Save & Exit');
  // The first entry is checked without an id, because the kept words form a new note that takes
  // over just the title and text of the deleted one.
  expect((await stored(page)).notes).toMatchObject([
    { title: 'A', body: 'newer still' },
    { id: 'B', body: '' },
  ]);
});

test('that storage is full stands in focus mode too, until there is room', async () => {
  const page = await openNotebookPage([aNote('a')]);
  const warning = page.locator('#nb-focus').getByText('Not saved: storage is full');
  await act(page, 'focus');
  await exhaustDevice(page);
  await page.keyboard.type('no room');
  await page.clock.runFor(10_000);
  await warning.waitFor();

  // Frees the room again. The next save carries the whole text and not just the "!", so the words
  // typed while storage was full arrive with it.
  await page.evaluate(() => localStorage.removeItem('ballast'));
  await page.keyboard.type('!');
  await page.clock.runFor(1500);
  expect([await warning.count(), (await storedNote(page, 'a'))?.body]).toEqual([0, 'no room!']);
});

test('from focus mode, the whole note is printed, once', async () => {
  const lines = Array.from({ length: 100 }, (_, index) => `Line ${index + 1}.`);
  const page = await openNotebookPage([aNote('A', { body: lines.join('\n') })]);
  await page.keyboard.press('Control+Shift+F');
  await page.locator('#nb-focus-text').waitFor();
  // The matches from all sheets must equal the 100 lines in order, so a line cut off by the
  // field's height fails the test, and so does one printed twice from the editor behind the
  // overlay.
  expect((await printedSheets(page)).join(' ').match(/Line \d+\./g)).toEqual(lines);
});
