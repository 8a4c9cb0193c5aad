/*
 * Drives the word-study page in a browser and checks what a reader would see, what lands in page
 * storage and what reaches the address, the clipboard or a file. The tests about notes stop the
 * page's clock, so a save that waits for a pause in typing happens only when the test moves time
 * on; that is how they tell a timed save from one caused by leaving the editor, by a button or by
 * leaving the page. Where a result arrives later, the tests poll for it instead of reading once.
 */
import { text } from 'node:stream/consumers';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../backend/testing';
import { expectText, openPage, origin, press, stopClock } from '../../../tools/testing/page';
import { lookAgain, service, settle, signedIn } from '../../../tools/testing/service';
import { exhaustDevice, stored } from '../../../tools/testing/storage';
import { WEBSITE_URL } from '../../settings';

/**
 * The storage key of the notes, a record by entry id. The tests seed it as well as read it, so it
 * must equal the key that the page's store uses.
 */
const NOTES = 'zan_wordstudy_notes_v1';

/**
 * Reads the heading once, without waiting for it to change. After a step back in the history it
 * has to be polled.
 */
const heading = (page: Page) => page.locator('#main h1').innerText();
const expectToast = (page: Page, message: string) =>
  expect.poll(() => page.locator('.hub-toast').textContent()).toBe(message);

test('a link opens an entry; a language, a search and the way back', async () => {
  const page = await openPage('/wordstudy/?e=abraham');
  expect(page.url()).toBe(`${origin}/wordstudy/#e=abraham`);
  expect(await heading(page)).toBe('Abraham');
  // Arriving by a link records no lookup; opening a card from the search further down does.
  expect(await stored(page, 'qv_activity_log_v1')).toBeNull();
  expect(await page.evaluate(() => 'L' in window), 'the map library waits for a map').toBe(false);

  await page.getByTitle('Show only entries with Hebrew').click();
  // The language goes into the query and the entry stays in the hash, so the reload below keeps
  // both.
  expect(page.url()).toBe(`${origin}/wordstudy/?lang=he#e=abraham`);
  await page.reload();
  expect(await page.locator('#catList small').first().innerText()).toBe('121');
  // The counts for all, Hebrew and Greek stay whole while a filter is on. They overlap: 121 + 179
  // is 300, so at least 98 of the 202 entries count under both languages.
  expect(await page.locator('#langBar small').allInnerTexts()).toEqual(['202', '121', '179']);
  expect((await page.locator('#azBar :disabled').allInnerTexts()).join('')).toBe('QUXYZ');

  const steps = await page.evaluate(() => history.length);
  // Markup in a search has to come out as plain text in the heading.
  await page.locator('#search').fill('"><b>zqx\'');
  expect(await heading(page)).toBe('Search: ""><b>zqx\'"');
  await page.locator('#search').fill('');
  expect(await heading(page)).toBe('All Entries (121)');
  await page.locator('#search').pressSequentially('Shadday');
  // Three searches in a row, one of them emptied again, add a single step to the history, so one
  // step back leaves the search altogether.
  expect(await page.evaluate(() => history.length)).toBe(steps + 1);

  await page.locator('.ws-entry-card').click();
  const numbers = page.getByTitle("Open in Strong's Concordance");
  expect(await numbers.evaluateAll((links) => links.map((link) => link.getAttribute('href')))).toEqual([
    '/strongs/?s=H410',
    '/strongs/?s=H7706',
  ]);
  // An array has to match in length too, so this also proves that exactly one lookup was recorded.
  expect((await stored(page, 'qv_activity_log_v1')).events).toMatchObject([
    { kind: 'wordstudy_lookup', payload: { lemma: 'El Shaddai / Almighty', lang: 'Hebrew' } },
  ]);

  await press(page, '‹ Back');
  await expect.poll(() => heading(page)).toBe('Search: "shadday" (1)');
  expect(await page.locator('#search').inputValue()).toBe('shadday');
  await page.goBack();
  await expect.poll(() => heading(page)).toBe('Abraham');
  // Somebody looks for a word, and goes on reading instead.
  await page.locator('#search').pressSequentially('veil');
  await page.goBack();
  await expect.poll(() => heading(page)).toBe('Abraham');
  expect(await page.locator('#search').inputValue()).toBe('');

  await page.evaluate(() => location.assign('#e=isaac'));
  await expect.poll(() => heading(page)).toBe('Isaac');
  // Every plain object inherits a property called constructor, so a bare lookup by id would find
  // something that is no entry.
  await page.evaluate(() => window.loadEntry?.('constructor'));
  expect(await page.locator('#main').innerText()).toBe('Entry not found.');
});

test('a word without an entry opens in the concordance', async () => {
  const page = await openPage('/journey/');
  // Another page comes first so that there is somewhere to go back to. Going back lands there only
  // if the redirect took the place of the word-study address in the history; otherwise the reader
  // would be sent forward again.
  await page.goto('/wordstudy/#strongs=G5046');
  await page.waitForURL('**/strongs/?s=G5046');
  await page.goBack();
  await page.waitForURL('**/journey/');
});

test('a note stays with the entry on which it was typed, until it is cleared', async () => {
  // Isaac's note is seeded in the oldest form, a plain text without a time. It has to be readable,
  // and its status stays blank because its time counts as 0.
  const page = await openPage('/wordstudy/?e=abraham', { storage: { [NOTES]: '{"isaac":"An old note"}' } });
  const editor = page.locator('#wsNoteInput');
  await stopClock(page);

  // The text is still waiting for its save when the entry changes. It is held under Abraham's id,
  // so it can't end up on Isaac.
  await editor.fill('x');
  await page.locator('.ws-see-also').getByText('Isaac').click();
  expect(await editor.inputValue()).toBe('An old note');
  expect(await page.locator('#wsNoteStatus').textContent()).toBe('');
  await editor.fill('<i>y</i> ');
  // 700 ms is the typing pause of the notes. The space at the end of the text is stored as typed,
  // since trimming only decides whether a note is blank.
  await page.clock.runFor(700);
  expect(await stored(page, NOTES)).toMatchObject({ abraham: { text: 'x' }, isaac: { text: '<i>y</i> ' } });
  expect(await page.locator('#wsNoteStatus').textContent()).toMatch(/^Saved \d/);

  await editor.fill('second');
  await press(page, 'Save');
  // Typing goes on without a new click because pressing Save leaves the focus in the editor.
  await page.keyboard.type(' thoughts');
  await press(page, 'Clear');
  // Clear takes back the waiting save before it asks. The clock stands still, so only the answer
  // Cancel can have stored the whole text again.
  await press(page, 'Cancel');
  await expect.poll(async () => (await stored(page, NOTES)).isaac.text).toBe('second thoughts');

  await editor.fill('about to go');
  await press(page, 'Clear');
  await press(page, 'OK');
  await expectToast(page, 'Note cleared');
  // Were the save of the cleared text still waiting, it would bring the note back now.
  await page.clock.runFor(700);
  expect(Object.keys(await stored(page, NOTES))).toEqual(['abraham']);
  expect(await editor.inputValue()).toBe('');

  await editor.fill('typed just before leaving');
  // No time passes and nothing is pressed: what was typed is saved by the act of leaving the page.
  await page.goto('/wordstudy/');
  await page.locator('#search').fill('before leaving');
  expect(await page.locator('.ws-entry-card h2').allInnerTexts()).toEqual(['Isaac ✎ Note']);
});

test('two panes keep each other’s notes and leave an editor alone in which somebody writes; a full storage is told', async () => {
  const page = await openPage('/wordstudy/?e=grace');
  // A second page in the same context shares the first one's storage, as two tabs do.
  const other = await page.context().newPage();
  await other.goto('/wordstudy/?e=grace');
  const write = async (where: Page, note: string) => {
    await where.locator('#wsNoteInput').fill(note);
    await press(where, 'Save');
  };

  await write(other, 'from the other pane');
  await expect.poll(() => page.locator('#wsNoteInput').inputValue()).toBe('from the other pane');
  // Focus alone doesn't count as writing. The editor still has what it was last filled with, so it
  // takes the news.
  await page.locator('#wsNoteInput').focus();
  await write(other, 'written there');
  await expect.poll(() => page.locator('#wsNoteInput').inputValue()).toBe('written there');
  await stopClock(page);
  await page.locator('#wsNoteInput').fill('written there and mine');
  await write(other, 'changed there');
  await expect.poll(async () => (await stored(page, NOTES)).grace.text).toBe('changed there');
  expect(await page.locator('#wsNoteInput').inputValue()).toBe('written there and mine');
  await press(page, 'Save');
  await page.clock.resume();
  // The save compares three texts: the editor last showed "written there", the user added " and
  // mine", and the store has "changed there" by now. The addition is carried over to the newer
  // text, and the editor is given the result.
  expect(await page.locator('#wsNoteInput').inputValue()).toBe('changed there and mine');

  await page.evaluate(() => window.loadEntry?.('faith'));
  await write(page, 'mine');
  await expectToast(page, 'Note saved');
  expect(await stored(page, NOTES)).toMatchObject({
    grace: { text: 'changed there and mine' },
    faith: { text: 'mine' },
  });

  await exhaustDevice(page);
  await write(page, 'mine, and much more than there is room for');
  await expectToast(page, 'Storage is full: this could not be saved.');
  expect(await page.locator('#wsNoteInput').inputValue()).toBe('mine, and much more than there is room for');
  expect(await page.isVisible('#wsNoteFlag'), 'what was refused isn’t called saved').toBe(false);
  // Blanks the message, or the next check would pass on the one that is still showing.
  await page.evaluate(() => window.Hub?.toast(''));
  await press(page, '＋ Builder');
  await expectToast(page, 'Storage is full: this could not be saved.');
});

test('a note follows the account, its removal too, and nothing of it outlasts a sign-out', async () => {
  const user = await signUp(service);
  const desk = await openPage('/wordstudy/?e=grace', await signedIn(user));
  const laptop = await openPage('/wordstudy/?e=grace', await signedIn(user));
  const noteAt = (page: Page) => page.locator('#wsNoteInput');
  // The editor keeps the focus after this save, and its text differs from what it was last filled
  // with, so it still counts as being written in. That is why the removal shows on this device
  // only after the blur below.
  await noteAt(desk).fill('Unearned');
  await desk.clock.runFor(700);
  await settle(desk);
  await lookAgain(laptop);
  expect(await noteAt(laptop).inputValue()).toBe('Unearned');

  await press(laptop, 'Clear');
  await press(laptop, 'OK');
  await settle(laptop);
  await lookAgain(desk);
  await noteAt(desk).blur();
  await expect.poll(() => noteAt(desk).inputValue()).toBe('');

  // With the clock paused the typing pause can't run out, so it is the blur that saves the text
  // before the sign-out begins.
  await desk.clock.pauseAt(Date.now() + 120_000);
  await noteAt(desk).fill('Typed last');
  await noteAt(desk).blur();
  // The promise is dropped on purpose: evaluate returns while the sign-out is still under way, and
  // the clock resumes after that.
  await desk.evaluate(() => void window.CloudAccount?.signOut());
  await desk.clock.resume();
  await expect.poll(() => stored(desk, NOTES)).toBe(null);
  // A save left waiting would put the note back into the storage that has just been emptied.
  await desk.clock.runFor(700);
  expect([await stored(desk, NOTES), await noteAt(desk).inputValue()]).toEqual([null, '']);
  await lookAgain(laptop);
  await noteAt(laptop).blur();
  await expect.poll(() => noteAt(laptop).inputValue()).toBe('Typed last');
});

test('an entry shows its map without a network, and goes to a file, the clipboard and the tray', async () => {
  const page = await openPage('/wordstudy/?e=galilee', {
    permissions: ['clipboard-read', 'clipboard-write'],
  });
  await page.locator('#map-galilee-0 canvas.painted').first().waitFor();
  await page.locator('.ws-pin').click();
  expect(await page.locator('.leaflet-popup-content').textContent()).toBe('The Sea of Galilee');
  // Being attached is enough, as the card needn't be visible. Waiting for it makes sure that the
  // visible cards are counted after one has turned out empty.
  await page.locator('.ws-media-card.empty').waitFor({ state: 'attached' });
  expect(await page.locator('.ws-media-card:visible').count()).toBe(1);

  await page.evaluate(() => window.loadEntry?.('tabernacle'));
  await page.getByAltText('Plan of the Tabernacle').waitFor();
  expect(await page.locator('.ws-entry-text').innerText()).toContain('‘tabernacle’ (Exod. 25:9');
  await page.locator('#wsNoteInput').fill('For Sunday');

  // The wait for the download starts before the button is pressed; the other way round, a quick
  // download could be missed.
  const [file] = await Promise.all([page.waitForEvent('download'), press(page, 'Export .md')]);
  expect(file.suggestedFilename()).toBe('Tabernacle.md');
  expect(await text(await file.createReadStream())).toContain('## My Note\n\nFor Sunday');

  const [pdf] = await Promise.all([page.waitForEvent('download'), press(page, 'PDF')]);
  expect(await text(await pdf.createReadStream())).toMatch(/^%PDF-/);
  await expectToast(page, 'PDF exported');

  await press(page, 'Share');
  await expectToast(page, 'Entry link copied');
  const shared = await page.evaluate(() => navigator.clipboard.readText());
  // The link carries the public address, not the one under test, and names the entry in the query,
  // the form that the first test opens.
  expect(shared).toContain(`\n${WEBSITE_URL}/wordstudy/?e=tabernacle`);
  expect(shared, 'a private note').not.toContain('For Sunday');

  await press(page, '＋ Builder');
  await expectToast(page, 'Added "Tabernacle" to Builder Tray');
  expect(await page.locator('#railRight .tool-rail-item strong').innerText()).toBe('Word Study: Tabernacle');

  await press(page, 'Actions for John 1:14');
  await page.getByRole('menuitem', { name: 'Send to Builder Tray' }).click();
  await expectText(page, '#railRight .tool-rail-item strong').toBe('John 1:14');
  // The first item's copy is the verse, though the entry was added before it, so the newest item
  // stands on top.
  await page.locator('#railRight').getByRole('button', { name: 'Copy' }).first().click();
  await expect
    .poll(() => page.evaluate(() => navigator.clipboard.readText()))
    .toMatch(/^John 1:14 — And the Word was made flesh, .* truth\.$/);
});

test('a Greek word finds its entry, and beside what answers a text nothing says that it was not found', async () => {
  const page = await openPage('/wordstudy/');
  await page.locator('#search').fill('λόγος');
  await expectText(page, '.ws-entry-card h2').toBe('Word');
  await page.locator('#search').fill('John 3:16');
  await page.getByRole('link', { name: 'Go to John 3:16' }).waitFor();
  await page.locator('#search').fill('Psalm 151');
  await page.getByText('Psalms has 150 chapters.').waitFor();
  // The name is no book, yet it is a word with something to show, so the explanation and the link
  // to it appear together.
  await page.locator('#search').fill('Hezekiah 3:16');
  await page.getByText('This Bible has no book called “Hezekiah”.').waitFor();
  await page.getByRole('link', { name: 'HEZEKIAH' }).waitFor();
  expect(await page.getByText('No entries match').count()).toBe(0);
});

test('a verse that somebody quotes in place of a word is offered', async () => {
  const page = await openPage('/wordstudy/');
  await page.locator('#search').fill('be still and know that I am God');
  await page.getByRole('link', { name: 'Psalms 46:10' }).waitFor();
  await page.locator('#search').fill('');
  // Typed key by key, the search passes through every unfinished wording on its way to the match.
  await page.locator('#search').pressSequentially('iron sharpens iron');
  await page.getByRole('link', { name: 'Proverbs 27:17' }).click();
  await expect.poll(() => page.url()).toContain('/read/?ref=Proverbs');
});

test('in a narrow window the drawer stays open while one types, and closes for a choice', async () => {
  const page = await openPage('/wordstudy/', { viewport: { width: 420, height: 800 } });
  const isOpen = () => page.locator('.hub-rail.left.open').count();
  await press(page, 'Toggle categories');
  await page.locator('#search').pressSequentially('veil');
  expect(await isOpen()).toBe(1);
  // Q can be pressed because no language filter is on; among the Hebrew entries alone, as in the
  // first test, that letter is disabled. Choosing a letter also empties the search.
  await press(page, 'Q');
  expect(await isOpen()).toBe(0);
  expect(await heading(page)).toBe('Entries — Q (1)');
  expect(await page.locator('#search').inputValue()).toBe('');
});
