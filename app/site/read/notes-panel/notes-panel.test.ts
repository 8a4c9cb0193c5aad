/*
 * Drives the notes panel in a browser page, from notes and marks put into the page's storage
 * beforehand. Each test opens a page of its own, so what one deletes is still there for the next.
 * Elements are mostly found by role and visible text, which makes the labels part of what is
 * tested.
 */
import { text } from 'node:stream/consumers';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPage } from '../../../../tools/testing/page';

/**
 * A note is either a bare string or an object. The empty one and the one whose key is no verse
 * must not be listed, which leaves three.
 */
const notes = {
  'JHN.3.3': 'Born <b>again</b>',
  'JHN.3.16': { t: 'So loved', m: 3, tags: ['love'] },
  'PSA.23.1': { t: 'He leads us', m: 2, tags: ['trust'] },
  'GEN.1.1': { t: '', m: 9 },
  'not a verse': { t: 'Lost', m: 9 },
};
/**
 * The bookmark has a Spanish book name, and the list is expected to show it as "Psalms 23".
 */
const items = [
  { id: 'h', type: 'highlight', ref: 'John 3:16', color: 'green', note: '', tool: 'read', at: 4 },
  { id: 'b', type: 'bookmark', ref: 'Salmos 23', color: '', note: '', tool: 'read', at: 1 },
];

async function openPanel(): Promise<Page> {
  const page = await openPage('/read/#b=GEN&c=1&v=2', {
    storage: { bible_user_notes_v1: JSON.stringify(notes), zan_library_v1: JSON.stringify({ items }) },
  });
  // Waits until the reader has opened its verse, so that its start can't interfere with the panel.
  await page.locator('#v-2.sel').waitFor();
  await page.getByRole('tab', { name: 'Saved' }).click();
  await page.locator('#btnNotesPanel').click();
  return page;
}

const panel = (page: Page) => page.getByRole('dialog', { name: 'Notes & Highlights' });
const row = (page: Page, text: string) => panel(page).getByRole('listitem').filter({ hasText: text });
const refs = (page: Page) => panel(page).getByRole('listitem').getByRole('link').allTextContents();
/**
 * Without `exact`, "✕ Delete" would also match the "✕ Delete?" that confirms it.
 */
const press = (page: Page, text: string, button: string) =>
  row(page, text).getByRole('button', { name: button, exact: true }).click();

test('notes and marks are found, tagged, deleted and removed', async () => {
  const page = await openPanel();
  const search = panel(page).getByRole('searchbox');
  // Notes and marks are mixed by their numbers, highest first: 4, 3, 2, 1, and last the bare
  // string, which has none.
  expect(await refs(page)).toEqual(['John 3:16', 'John 3:16', 'Psalms 23:1', 'Psalms 23', 'John 3:3']);
  await panel(page).getByText('5 items').waitFor();
  await row(page, 'Born <b>again</b>').waitFor();
  const copied = await row(page, 'He leads us').evaluate((element) => {
    getSelection()?.selectAllChildren(element);
    return String(getSelection()).split(/\n+/);
  });
  expect(copied.slice(0, 2), 'without dates and buttons').toEqual(['Psalms 23:1', 'He leads us']);

  await press(page, 'He leads us', '# Tags');
  // The locator matches only while the field has the focus, so each later use of it also checks
  // that a redraw has not taken the focus away.
  const field = page.locator('#ntTagInput:focus');
  await field.press('End');
  await page.keyboard.type(', rest');
  // A change of the note moves it to the top of the list.
  await page.evaluate(() => window.QvNotesAPI?.setTags('PSA.23.1', ['trust', 'other']));
  // The tags changed to "trust, other" in the meantime, but what was being typed has to survive,
  // with the caret still at its end.
  await page.keyboard.type('!');
  expect(await field.inputValue()).toBe('trust, rest!');
  await search.focus();
  await page.evaluate(() => window.QvNotesPanel?.refresh());
  expect(await search.evaluate((element) => element === document.activeElement)).toBe(true);
  await panel(page).getByLabel('Filter by tag').selectOption('trust');
  // Saving takes "trust" from the only note that had it, so the filter has nothing left to match.
  // Of "#Rest" and "rest" the first spelling stays, without its sign.
  await page.locator('#ntTagInput').fill(' #Rest, rest');
  await page.keyboard.press('Enter');
  expect(await refs(page), 'the filter went with its last tag').toHaveLength(5);
  expect(await page.evaluate(() => window.QvNotesAPI?.tags('PSA.23.1'))).toEqual(['Rest']);

  await press(page, 'So loved', '✕ Delete');
  // The pressed button is gone, and the focus passes to the harmless choice.
  expect(await page.evaluate(() => document.activeElement?.textContent?.trim())).toBe('Cancel');
  await press(page, 'So loved', '✕ Delete?');
  await press(page, 'highlight', '✕ Remove');
  expect(await refs(page)).toEqual(['Psalms 23:1', 'Psalms 23', 'John 3:3']);
  expect(await page.evaluate(() => window.ZanLibrary?.has('John 3:16'))).toBe(false);
});

test('the keyboard stays in the panel, and Escape closes one thing at a time', async () => {
  const page = await openPanel();
  const search = panel(page).getByRole('searchbox');
  await search.fill('leads us');
  // Going back twice from the search passes the start of the dialog and comes round to its end,
  // the last button of the one row that was found.
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('Shift+Tab');
  expect(await page.evaluate(() => document.activeElement?.textContent?.trim())).toBe('✕ Delete');
  await press(page, 'He leads us', '# Tags');
  // The first Escape closes only the tag field. The one below, with no field open, closes the
  // panel.
  await page.keyboard.press('Escape');
  expect(await page.locator('#ntTagInput').count()).toBe(0);
  await search.focus();
  for (const key of ['ArrowRight', 'Control+f', 'Escape']) await page.keyboard.press(key);
  expect(await panel(page).count()).toBe(0);
  // The keys pressed in the panel must not have moved the reader behind it.
  expect(await page.evaluate(() => [window.state?.c, window.state?.v])).toEqual([1, 2]);
  await page.locator('#btnNotesPanel').click();
  expect(await refs(page), 'the filters stay').toEqual(['Psalms 23:1']);
});

test('an entry opens in the reader, and a note there for editing', async () => {
  const page = await openPanel();
  await row(page, 'bookmark').getByRole('link').click();
  await page.getByRole('heading', { name: 'Psalms 23' }).waitFor();
  expect(await panel(page).count()).toBe(0);
  await page.locator('#btnNotesPanel').click();
  // The reader is at Psalms 23 now, so John has to be opened before the note's editor can appear.
  await press(page, 'So loved', '✎ Edit');
  await page.locator('#unote-area:focus').waitFor();
  expect(await page.locator('#unote-area').inputValue()).toBe('So loved');
});

test('what the list shows is saved as a file', async () => {
  const page = await openPanel();
  await panel(page).getByRole('tab', { name: 'Notes' }).click();
  for (const [button, name] of [
    ['CSV', 'quorvel-notes-20260301.csv'],
    ['Markdown', 'quorvel-notes-20260301.md'],
  ]) {
    // Listens before the click and awaits afterwards, as a quick download could otherwise be
    // missed.
    const download = page.waitForEvent('download');
    await panel(page).getByRole('button', { name: button }).click();
    expect((await download).suggestedFilename()).toBe(name);
    await page.getByText(`Exported ${name}`).waitFor();
  }
});

test('a file has what marked verses say, and a colour for those alone that have one', async () => {
  const page = await openPanel();
  // Adds a bookmark on a single verse, because the stored one is for a whole chapter and has no
  // words to export.
  await page.evaluate(() => window.ZanLibrary?.toggleBookmark('John 11:35'));
  const download = page.waitForEvent('download');
  await panel(page).getByRole('button', { name: 'CSV' }).click();
  const file = await text(await (await download).createReadStream());
  expect(file).toMatch(/^highlight,John 3:16,green,.*"For God so loved the world, .*"$/m);
  // The four commas in a row enclose empty colour, tags and note. This verse has no comma of its
  // own and so stands without quotes, unlike the one above.
  expect(file).toMatch(/^bookmark,John 11:35,,,,.*,Jesus wept\.$/m);
});

test('a double click neither confirms a deletion nor removes the next mark too', async () => {
  const page = await openPanel();
  // The second click falls where the first has just changed the buttons. Cancel still being there
  // shows that nothing was confirmed.
  await row(page, 'So loved').getByRole('button', { name: '✕ Delete' }).dblclick();
  expect(await row(page, 'So loved').getByRole('button', { name: 'Cancel' }).count()).toBe(1);

  await page.evaluate(() => {
    for (const ref of ['Mark 1:1', 'Mark 1:2']) window.ZanLibrary?.add({ ref });
  });
  await panel(page).getByRole('button', { name: '✕ Remove' }).first().dblclick();
  // Two highlights were added to the stored one, and the double click may take only one of the
  // three.
  expect(await page.evaluate(() => window.ZanLibrary?.list('highlight').length)).toBe(2);
});

test('a marked verse is known by its words', async () => {
  const page = await openPanel();
  await row(page, 'highlight').getByText('For God so loved the world').waitFor();
  expect(await row(page, 'bookmark').locator('p').count(), 'a chapter has none').toBe(0);
  await panel(page).getByRole('searchbox').fill('begotten');
  // The word stands in the verse and not in the user's note on it, so only the highlight is found.
  // The list is polled because the verses may still be loading.
  await expect.poll(() => refs(page)).toEqual(['John 3:16']);
});

test('a long passage is cut short on the screen, but not on paper', async () => {
  const page = await openPanel();
  await page.evaluate(() => window.ZanLibrary?.add({ ref: 'Psalms 119:1-24' }));
  const shownOf = async (place: string) => {
    const verses = page.locator(`${place} .hub-quote`, { hasText: /^Blessed are .* my counsellors\.$/ });
    // The share of the text that is in sight: 1 when all of it shows, less when it is cut off.
    return verses.evaluate(({ clientHeight, scrollHeight }) => clientHeight / scrollHeight);
  };
  expect(await shownOf('.qv-ntp-dialog')).toBeLessThan(0.5);
  // Sent by hand, the event has the sheet for printing made without a print dialog.
  await page.evaluate(() => window.dispatchEvent(new Event('beforeprint')));
  await page.emulateMedia({ media: 'print' });
  expect(await shownOf('.hub-on-paper')).toBeCloseTo(1, 1);
});

test('on paper stands the whole list, also what has yet to be scrolled to', async () => {
  const many = Array.from({ length: 170 }, (_, index) => [`PSA.119.${index + 1}`, { t: 'Thy word', m: 1 }]);
  const page = await openPage('/read/', {
    storage: { bible_user_notes_v1: JSON.stringify(Object.fromEntries(many)) },
  });
  await page.evaluate(() => window.QvNotesPanel?.open());
  await panel(page).getByText('170 items').waitFor();
  // Only the first rows are drawn at once, though the count above already covers all 170.
  expect(await panel(page).getByRole('listitem').count()).toBeLessThan(170);
  await page.evaluate(() => {
    // Stands in for the browser's printing. Without an `afterprint` the sheet stays, so that it
    // can be counted and measured.
    window.print = () => window.dispatchEvent(new Event('beforeprint'));
  });
  await panel(page).getByRole('button', { name: 'Print' }).click();
  expect(await page.locator('.hub-on-paper .qv-ntp-row').count()).toBe(170);
  await page.emulateMedia({ media: 'print' });
  const widthOf = async (selector: string) => (await page.locator(selector).boundingBox())?.width;
  expect(await widthOf('.hub-on-paper > .qv-ntp-dialog'), 'short notes fill the sheet').toBe(
    await widthOf('.hub-on-paper'),
  );
  // Once printing is over, the list goes back to drawing only a part of its rows.
  await page.evaluate(() => window.dispatchEvent(new Event('afterprint')));
  expect(await panel(page).getByRole('listitem').count()).toBeLessThan(170);
});
