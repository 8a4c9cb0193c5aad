/*
 * Drives the notebook in a browser, mostly through its sidebar: searching, the keyboard, folders,
 * actions on several notes and narrow windows. Each test opens a page with its own notes, acts as
 * a user would, and then compares what is shown and often what is stored. Within a test the steps
 * build on each other, so one that is moved or left out changes what the later ones find.
 */
import { expect, test } from 'vitest';
import {
  act,
  card,
  expectToast,
  folderRow,
  fromCardMenu,
  listed,
  openNotebookPage,
  press,
  shownTitle,
  stored,
  storedNote,
  storedText,
  withNotes,
} from '../../../../tools/testing/notebook-page';
import { openPage } from '../../../../tools/testing/page';
import { exhaustStorage } from '../../../../tools/testing/storage';
import { aNote } from '../core/test-notes';

/**
 * The first argument serves as both id and title, so a note is still found by it after its title
 * has changed. By date they stand as Vine, Law, Ruth. Old is archived, and therefore missing from
 * All and from the counts of its folder.
 */
const NOTES = [
  aNote('Vine', { folder: 'Sermons', body: 'by grace', updatedAt: 4 }),
  aNote('Law', { folder: 'Sermons', updatedAt: 3 }),
  aNote('Ruth', { body: 'found grace', updatedAt: 2 }),
  aNote('Old', { folder: 'Sermons', status: 'archived', updatedAt: 1 }),
];

test('a search begins at its best notes, however far down the open one stands', async () => {
  // Vine is the latest and so the open one, but has the word only in its body. The 40 with it in
  // their titles come before, and Vine falls outside the 12 cards that are drawn at first.
  const named = Array.from({ length: 40 }, (_, index) => aNote(`Grace ${index}`, { updatedAt: index + 1 }));
  const page = await openNotebookPage([aNote('Vine', { body: 'by grace', updatedAt: 99 }), ...named]);
  await page.locator('#nb-search').fill('grace');
  expect([await shownTitle(page), await card(page, 'Vine').count()]).toEqual(['Vine', 0]);
});

test('a note is found by the words of the verse that it cites, and by none that only look like its own', async () => {
  const page = await openNotebookPage([
    aNote('Funeral', { body: 'Read Psalm 23 at the graveside' }),
    aNote('Perdón', { body: '$10 for flowers' }),
  ]);
  // It polls, as the results may come some time after the typing.
  const titles = () => expect.poll(() => page.locator('.nb-card-title').allTextContents());
  await page.locator('#nb-search').fill('the lord is my shepherd');
  await titles().toEqual(['Funeral']);
  // Both this and "person" are one letter away from "perdon". Only the slip may find the note, not
  // the other word.
  await page.locator('#nb-search').fill('perdom');
  await titles().toEqual(['Perdón']);
  await page.locator('#nb-search').fill('person');
  await titles().toEqual([]);
});

test('notes are searched, sorted and gone through by keyboard', async () => {
  const page = await openNotebookPage(NOTES);
  const search = page.locator('#nb-search');
  await folderRow(page, 'Sermons').press('Enter');
  // The spaces around the word mustn't count. Law is the one match of the two notes in Sermons
  // that aren't archived.
  await search.fill(' law ');
  expect(await page.locator('#nb-search-count, #nb-note-count').allTextContents()).toEqual([
    '1 of 2 in Sermons',
    '1 of 2 in Sermons',
  ]);
  expect(await shownTitle(page), 'the open note, whatever is searched').toBe('Vine');
  await card(page, 'Law').click();
  await expect.poll(async () => (await stored(page)).activeNoteId).toBe('Law');
  // The note stays in the editor when what is typed makes it drop out of the search.
  await page.locator('#nb-title').fill('');
  // The search for "law" still stands while this is typed, and the list is drawn anew under it.
  await page.keyboard.type('Moses');
  expect((await storedNote(page, 'Law'))?.title).toBe('Moses');

  await search.fill('grace');
  // Enter leads from the search to the text of its match, where the next key is added at the end.
  await search.press('Enter');
  await page.keyboard.type('!');
  expect((await storedNote(page, 'Vine'))?.body).toBe('by grace!');
  await search.fill('<zz>');
  // What was typed has to appear as text, and not be taken for markup.
  expect(await page.locator('#nb-list').innerText()).toContain('<zz>');
  expect(await shownTitle(page)).toBe('Vine');
  await act(page, 'clearsearch');
  await search.fill('zz');
  await search.press('Escape');
  await folderRow(page, '__all__').click();
  await page.locator('[data-nb="sort"]').selectOption('Title A→Z');
  await fromCardMenu(page, 'Vine', 'Pin to top');
  // By title Vine would come last, after Moses and Ruth. The pin puts it first, under a heading of
  // its own.
  expect(await page.locator('.nb-list-label, .nb-card-title').allTextContents()).toEqual([
    'Pinned',
    'Vine',
    'Notes',
    'Moses',
    'Ruth',
  ]);

  await search.press('ArrowDown');
  // End goes to Ruth, ArrowUp to the card above, which is Law under its new title Moses, and Enter
  // into its empty text. So the body is just the "x".
  for (const key of ['End', 'ArrowUp', 'Enter', 'x']) await page.keyboard.press(key);
  expect((await storedNote(page, 'Law'))?.body).toBe('x');

  await folderRow(page, '__archived__').click();
  await act(page, 'template');
  await page.keyboard.press('Escape');
  await page.getByText('Sermon Outline').click();
  await expectToast(page, 'Created from template: Sermon Outline');
  // The view was Archived, where a new note wouldn't show, so the page has turned to All: Vine,
  // Law, Ruth and the new one.
  expect(await page.locator('#nb-note-count').textContent()).toBe('4 notes in All');
  expect(await page.locator('#nb-title:focus').inputValue()).toBe('Sermon Outline');
  // The first word replaces the whole title, Enter goes on to the body, and the passage lands
  // below the template's first heading.
  for (const part of ['Lost', 'Enter', 'Luke 15']) {
    if (part === 'Enter') await page.keyboard.press(part);
    else await page.keyboard.type(part);
  }
  expect(await shownTitle(page)).toBe('Lost');
  expect(await page.locator('#nb-body').inputValue()).toMatch(/^📖 TEXT\nLuke 15\n/);
});

test('a long list grows as it is scrolled, and keeps the shown note in sight', async () => {
  // n0 is the latest, and n50 has 50 notes above it. The list is therefore drawn down to about the
  // 62nd card, enough to show n50 but fewer than all.
  const notes = Array.from({ length: 100 }, (_, number) => aNote(`n${number}`, { updatedAt: 100 - number }));
  const page = await openPage('/notebook/?note=n50', withNotes(notes));
  const isInSight = () =>
    card(page, 'n50').evaluate((shown) => {
      const { x, y, width, height } = shown.getBoundingClientRect();
      // The middle of the card has to belong to the card. That fails when it is scrolled away and
      // also when something covers it.
      return shown.contains(document.elementFromPoint(x + width / 2, y + height / 2));
    });
  await expect.poll(isInSight).toBe(true);
  expect((await listed(page)).length).toBeLessThan(100);
  await page.locator('#nb-body').press('a');
  // Writing makes n50 the latest, so it jumps to the top, and the list has to scroll after it.
  await expect.poll(async () => (await listed(page))[0]).toBe('n50');
  await expect.poll(isInSight).toBe(true);
  // The last card isn't drawn yet when End is pressed. All 100 have to be there before n99 can
  // take the focus.
  await card(page, 'n50').getByRole('button').press('End');
  expect(await listed(page)).toHaveLength(100);
  await page.locator('.nb-card[data-id="n99"] :focus').waitFor();
});

test('folders are made, filled, renamed and deleted', async () => {
  // The page opens in the folder that storage names. The renaming below has to change this entry
  // too.
  const page = await openNotebookPage(NOTES, { storage: { zan_nb_folder_v1: 'Sermons' } });
  const name = page.locator('dialog[open] input');
  await act(page, 'newfolder');
  // Names that differ only in their capitals count as the same.
  await name.fill('SERMONS');
  await name.press('Enter');
  await page.getByText('A folder with that name already exists').waitFor();
  await name.fill('Never');
  // With a name typed in, Escape doesn't close the dialog at once but asks first. Cancel then
  // closes it, and the focus returns to the button that opened it.
  await name.press('Escape');
  await press(page, 'Keep writing');
  await page.getByRole('button', { name: 'Cancel' }).press('Enter');
  expect(await page.locator('[data-nb="newfolder"]:focus').count()).toBe(1);

  await page.getByLabel('Folder', { exact: true }).selectOption('+ New folder…');
  // Choosing this entry files nothing yet: the field shows the old folder until the new one is
  // made.
  expect(await page.getByLabel('Folder', { exact: true }).inputValue()).toBe('Sermons');
  await name.fill('John');
  await press(page, 'Create');
  await expectToast(page, 'Created "John" and moved 1 note');
  expect(await shownTitle(page), 'the next words are meant for the note that was filed').toBe('Vine');
  // A card that is dropped on the text mustn't write anything into it, which the empty body below
  // confirms.
  await card(page, 'Law').dragTo(page.locator('#nb-body'));
  await card(page, 'Law').dragTo(folderRow(page, '__unfiled__'));
  await expectToast(page, 'Moved to Unfiled');
  // Vine is in John by now, Law is unfiled, and Old is archived, so Sermons looks empty.
  await page.locator('#nb-list').getByText('No notes in this folder.').waitFor();
  expect(await storedNote(page, 'Law')).toMatchObject({ folder: '', body: '', updatedAt: 3 });

  await page.getByLabel('Options for Sermons').click();
  await page.getByRole('menuitem', { name: 'Rename folder…' }).click();
  // A folder may take its own name in other capitals, although a second folder may not.
  await name.fill('sermons');
  await press(page, 'Rename');
  await expectToast(page, 'Folder renamed');
  expect(await storedText(page, 'zan_nb_folder_v1')).toBe('sermons');

  await page.getByLabel('Options for sermons').click();
  await page.getByRole('menuitem', { name: 'Delete folder' }).click();
  await page.keyboard.press('Escape');
  // The one note is Old: archived notes still belong to their folder and are counted here.
  await page.getByText('Delete folder “sermons”? 1 note will move to Unfiled.').waitFor();
  await press(page, 'Delete');
  await expectToast(page, 'Folder deleted · 1 note moved to Unfiled');
  expect([(await stored(page)).folders, await listed(page)]).toEqual([['John'], ['Vine', 'Law', 'Ruth']]);
});

test('several notes are tagged, moved, exported and deleted at once, and "All" means those in sight', async () => {
  const page = await openNotebookPage(NOTES);
  const bar = page.locator('#nb-bulk-bar');
  await act(page, 'selectmode');
  await act(page, 'bulkdelete');
  // With nothing ticked there is no question, only this message.
  await expectToast(page, 'No notes selected');
  await page.getByLabel('Select Ruth').check();
  await page.getByLabel('Select Law').check();
  expect(await shownTitle(page)).toBe('Vine');
  await act(page, 'bulkaddtag');
  // The answer becomes a single tag, trimmed and in small letters. The comma doesn't divide it.
  await page.getByRole('textbox', { name: 'Add tag to 2 note(s):' }).fill(' Grace, Law ');
  await page.keyboard.press('Enter');
  await expectToast(page, 'Tag "grace, law" added to 2 note(s)');
  const ruth = await storedNote(page, 'Ruth');
  expect([ruth?.tags, ruth?.history]).toEqual([['grace, law'], undefined]);
  expect(ruth?.updatedAt, 'later than before, and as far down the list').toBe(3);
  await bar.getByText('0 selected').waitFor();

  await act(page, 'bulkselectall');
  await act(page, 'bulkexport');
  await expectToast(page, 'Exported 3 note(s)');
  await act(page, 'bulkmove');
  await page.locator('dialog[open]').getByText('Sermons').click();
  await expectToast(page, 'Moved 3 notes to "Sermons"');
  // Unlike tagging, moving ends select mode, so it has to be turned on again below.
  expect(await bar.count()).toBe(0);

  await act(page, 'selectmode');
  // This finds Law by its title and Ruth by the tag that was added above. Vine never got that tag,
  // and so outlives the deletion.
  await page.locator('#nb-search').fill('law');
  await act(page, 'bulkselectall');
  await act(page, 'bulkdelete');
  await page.getByText('Delete 2 note(s)? This cannot be undone.').waitFor();
  await press(page, 'Delete');
  await expectToast(page, 'Deleted 2 note(s)');
  expect((await stored(page)).notes.map(({ id }) => id)).toEqual(['Vine', 'Old']);
});

test('what is done with "All" waits until that has them', async () => {
  const page = await openNotebookPage(NOTES);
  await act(page, 'selectmode');
  // Both clicks happen in one go inside the page, before "All" can have its notes. An export that
  // didn't wait would say that no notes are selected.
  await page.evaluate(() => {
    for (const action of ['bulkselectall', 'bulkexport'])
      document.querySelector<HTMLElement>(`[data-nb=${action}]`)?.click();
  });
  await expectToast(page, 'Exported 3 note(s)');
});

test('that many older notes are deleted is said where storage has room for it only a moment later', async () => {
  // Each body has 3,000 characters, 600,000 in all. The 150 called Old are also the earliest by
  // date.
  const notes = Array.from({ length: 200 }, (_, index) =>
    aNote(`${index < 150 ? 'Old' : 'New'} ${index}`, { body: 'grace '.repeat(500), updatedAt: index }),
  );
  const page = await openNotebookPage(notes);
  await page.locator('#nb-search').fill('old');
  await act(page, 'selectmode');
  await act(page, 'bulkselectall');
  await page.locator('#nb-bulk-bar').getByText('150 selected').waitFor();
  // Storage is filled up only now, when the page has loaded and its selection is complete, so that
  // only the deletion meets the lack of room.
  await exhaustStorage(page);
  await page.evaluate(() => localStorage.setItem('qv_removals_room_v1', ''));
  await act(page, 'bulkdelete');
  await press(page, 'Delete');
  await expectToast(page, 'Deleted 150 note(s)');
});

test('a narrow window has the list as a drawer, and the menu of a note as a sheet', async () => {
  // One pixel makes the difference: at 769 the list stands beside the text, 220 wide, and at 768
  // it is a drawer that closes when a note is chosen.
  const page = await openNotebookPage(NOTES, { viewport: { width: 769, height: 700 } });
  const sidebar = page.locator('#nb-sidebar');
  await card(page, 'Law').click();
  expect((await sidebar.boundingBox())?.width).toBe(220);
  await page.setViewportSize({ width: 768, height: 700 });
  await page.getByLabel('Toggle sidebar').click();
  await card(page, 'Ruth').click();
  await sidebar.waitFor({ state: 'hidden' });

  await page.setViewportSize({ width: 400, height: 700 });
  await page.getByLabel('Toggle sidebar').click();
  await card(page, 'Vine').click({ button: 'right' });
  const { x, y = 0, width, height = 0 } = (await page.locator('#nb-ctx-menu').boundingBox()) ?? {};
  // The sheet begins at the left edge, is as wide as the window, and ends at its bottom, at 700.
  expect([x, width, Math.round(y + height), await page.getByRole('menuitem').count()]).toEqual([
    0, 400, 700, 10,
  ]);
  await act(page, 'duplicate');
  await expectToast(page, 'Duplicated: Vine (copy)');
  expect(await shownTitle(page)).toBe('Vine (copy)');
});
