/*
 * Tests the notebook drawer in a real page: listing, searching, keys, folders, the functions other
 * tools call, and the button that opens it. Each test opens a page with its own stored notebook,
 * acts through labels and keys as a user would, and checks both what is shown and what was stored.
 * Most begin from one small notebook, so the expected counts follow from its four notes.
 */
import { expect, test } from 'vitest';
import {
  choose,
  expectToast,
  KEY,
  openDrawer,
  press,
  stored,
  titles,
} from '../../../../tools/testing/notebook-drawer';
import { openPage } from '../../../../tools/testing/page';
import { aNote, aNotebook } from '../core/test-notes';

/**
 * Faith, Adam and Loose have falling updatedAt values, so the default order is known. Old is
 * archived but still filed in Romans, which is why some counts for that folder include it and
 * others don't.
 */
const db = aNotebook(
  [
    aNote('Faith', { folder: 'Romans', updatedAt: 3 }),
    aNote('Adam', { folder: 'Romans', updatedAt: 2, body: 'by one man' }),
    aNote('Old', { folder: 'Romans', status: 'archived' }),
    aNote('Loose', { updatedAt: 1 }),
  ],
  ['Romans'],
);

test('notes are searched, sorted, pinned, copied and started in the folder that is shown', async () => {
  // The remembered view is in lower case, yet the folder Romans is shown: names match regardless
  // of case.
  const page = await openDrawer(db, { storage: { zan_nb_folder_v1: 'romans' } });
  // Old is left out because it is archived, so Romans lists two notes.
  expect(await titles(page)).toEqual(['Faith', 'Adam']);
  await page.getByLabel('Sort notes').selectOption('title');
  expect(await titles(page)).toEqual(['Adam', 'Faith']);
  await page.getByLabel('Search notes').pressSequentially('zz');
  expect(await page.locator('.bn-count').innerText()).toBe('0 of 2 in Romans');
  await page.getByText('No matches for “zz”').waitFor();

  // The template chooser is opened while the search for "zz" still stands; starting a note has to
  // clear it, or the new note would be hidden.
  await press(page, 'Template');
  await press(page, 'Exegesis');
  expect(await page.locator('.nb-template strong').allInnerTexts()).toEqual([
    'Verse-by-Verse Study',
    'Character Study',
  ]);
  // A double click must make one note, not two; the count at the end would show a second.
  await page.getByText('Character Study').dblclick();
  // Typed without clicking anywhere first: the title is focused and selected, so "Ruth" replaces
  // the template's title.
  await page.keyboard.type('Ruth');
  await choose(page, 'Pin note');
  await choose(page, 'Duplicate');
  await expectToast(page, 'Duplicated: Ruth (copy)');
  // This archives the copy, which is the note now open, so the list below has Ruth but not "Ruth
  // (copy)".
  await page.getByLabel('Status').selectOption('archived');
  await press(page, 'Back to notes');
  expect(await titles(page)).toEqual(['📌 Ruth', 'Adam', 'Faith']);
  // New notes are stored ahead of the older ones. Were they added at the end, this place would
  // hold Adam, which has no template.
  expect((await stored(page)).notes[1]).toMatchObject({
    folder: 'Romans',
    studyType: 'character',
    templateId: 'character',
  });
  // The four notes of the fixture, Ruth and its copy make 6, so the button counts archived notes
  // too.
  expect(await page.locator('.bn-fab-count').textContent()).toBe('6');
});

test('among many folders the chosen one is in sight, and so are its notes', async () => {
  // The names run from "Folder 10" to "Folder 49", so the chosen folder is the last and would lie
  // out of sight without scrolling.
  const folders = Array.from({ length: 40 }, (_, index) => `Folder ${index + 10}`);
  const many = aNotebook([aNote('Ruth', { folder: 'Folder 49' })], folders);
  const page = await openDrawer(many, { storage: { zan_nb_folder_v1: 'folder 49' } });
  const isSeen = (selector: string) =>
    page.locator(selector).evaluate((element) => {
      // Takes a point ten pixels inside the element's corner and asks what is on top there.
      // Outside the window elementFromPoint gives null, which `contains` answers with false; an
      // element covered by another also counts as unseen.
      const { x, y } = element.getBoundingClientRect();
      return element.contains(document.elementFromPoint(x + 10, y + 10));
    });
  await expect.poll(() => isSeen('.bn-nav-row[aria-current="true"]')).toBe(true);
  expect(await isSeen('.bn-card')).toBe(true);
  await page.locator('.bn-card-title').click();
  await press(page, 'Back to notes');
  await expect.poll(() => isSeen('.bn-nav-row[aria-current="true"]')).toBe(true);
});

test('keys lead from the search to its notes, and Escape ends it before it closes the drawer', async () => {
  const page = await openDrawer(db);
  const search = page.getByLabel('Search notes');
  await search.fill('zz');
  // Escape clears the search but leaves the drawer open; otherwise the next key would have no list
  // to go to.
  await search.press('Escape');
  await search.press('ArrowDown');
  // However the keys between them move, Home comes last, so the first title must have the focus.
  for (const key of ['End', 'ArrowUp', 'ArrowDown', 'Home']) await page.keyboard.press(key);
  const first = (await titles(page))[0];
  expect(await page.locator('.bn-card-title:focus').textContent()).toContain(first);
  await search.fill('Adam');
  await search.press('Enter');
  // Enter opens the note with the cursor in its text, so the typing lands in the body and not in
  // the title.
  await page.keyboard.type('Dust');
  expect((await stored(page)).notes.find(({ title }) => title === 'Adam')?.body).toContain('Dust');
});

test('folders are made, renamed and deleted, and a move is no change of the note', async () => {
  const page = await openDrawer(db);
  const name = page.getByPlaceholder('Folder name').last();
  await choose(page, 'Move to folder…');
  await press(page, 'New folder…');
  // Differs from the existing Romans only in case, and so is refused; the dialog stays open for
  // another name.
  await name.fill('romans');
  await name.press('Enter');
  await page.getByText('A folder with that name already exists').waitFor();
  await name.fill('Psalms');
  await name.press('Enter');
  await expectToast(page, 'Moved to Psalms');
  // Polled because the picker closes only once the name dialog's promise has given true, which is
  // after the message appears.
  await expect.poll(() => page.locator('dialog[open]').count()).toBe(1);
  // Moving leaves updatedAt at 3, so filing a note doesn't bring it to the top of the list.
  expect((await stored(page)).notes[0]).toMatchObject({ folder: 'Psalms', updatedAt: 3 });

  // Faith has moved away and the archived Old isn't counted, which leaves 1.
  await press(page, 'Romans 1');
  await press(page, 'Folder actions');
  await page.getByRole('menuitem', { name: 'Rename' }).click();
  await page.keyboard.type('Rome');
  await page.keyboard.press('Enter');
  await expectToast(page, 'Folder renamed');
  expect(await titles(page)).toEqual(['Adam']);

  await press(page, 'Folder actions');
  await page.getByRole('menuitem', { name: 'Delete' }).click();
  // Two notes, though the list shows one: deleting also moves the archived Old, which is still
  // filed in the folder.
  await page.getByText('Delete “Rome”? 2 notes will move to Unfiled.').waitFor();
  await page.keyboard.press('Enter');
  await expectToast(page, 'Folder deleted — 2 notes moved to Unfiled');
  expect((await stored(page)).folders).toEqual(['Psalms']);
  // The deleted folder was on show, so the remembered view must have gone back to all notes.
  expect(await page.evaluate(() => localStorage.getItem('zan_nb_folder_v1'))).toBe('__all__');
});

test('beside the timeline, which has fewer scripts, it searches and files notes as anywhere', async () => {
  const page = await openPage('/timeline/', { storage: { [KEY]: JSON.stringify(db) } });
  await press(page, 'Open notebook');
  expect(await titles(page)).toEqual(['Faith', 'Adam', 'Loose']);
  await page.getByLabel('Search notes').fill('one man');
  expect(await titles(page)).toEqual(['Adam']);
  await choose(page, 'Move to folder…');
  // Only Loose has no folder yet, hence the 1 in the row's name.
  await press(page, 'Unfiled 1');
  await expectToast(page, 'Moved to Unfiled');
});

test('other tools hand notes over, and get the folder rules for a notebook of their own', async () => {
  // The folder name has spaces around it and no folder list is given; opening the notebook trims
  // the name and adds it to the folders, and keeps the unfamiliar session_id.
  const page = await openDrawer({
    notes: [{ id: 'cn_1', title: 'Session', folder: ' Group ', session_id: 's1' }],
  });
  expect(await stored(page)).toMatchObject({
    folders: ['Group'],
    notes: [{ folder: 'Group', session_id: 's1' }],
  });
  const answers = await page.evaluate(() => {
    const { BibleNotebook: notebook, NotebookFolders: folders } = window;
    const own = { notes: [null, { id: 'a', folder: 'x' }] };
    // Removes an entry from the returned list only. The length of 3 below, for the stored note,
    // the imported one and the made one, shows that the notebook itself lost nothing.
    notebook?.list().pop();
    return [
      notebook?.importNote('text' as never),
      notebook?.importNote({ id: 'cn_1', refs: [{ ref: 'John 1:1' }] }),
      notebook?.newNote({ title: 'Made', folder: 'GROUP' }).folder,
      [notebook?.list().length, notebook?.openNoteById('nobody'), notebook?.openNoteById('cn_1')],
      [folders?.ensure(own)._nbFoldersChanged, folders?.rename(own, 'X', 'Y'), JSON.stringify(own)],
    ];
  });
  // In order: text is no note and gives null; an id already in use is replaced by a new one;
  // "GROUP" finds the existing Group; opening an unknown id gives false. In the other tool's own
  // notebook the null entry survives, "X" finds the folder "x", and the object is changed in
  // place.
  expect(answers).toMatchObject([
    null,
    { id: expect.stringMatching(/^n/), title: 'Untitled note', refs: [{ sourceTool: 'Gatherwell' }] },
    'Group',
    [3, false, true],
    [true, { ok: true, name: 'Y' }, '{"notes":[null,{"id":"a","folder":"Y"}],"folders":["Y"]}'],
  ]);
  expect(await page.getByLabel('Note title').inputValue()).toBe('Session');
});

test('on a small screen the button is dragged from six pixels on, and stays in the window', async () => {
  const page = await openDrawer(undefined, { viewport: { width: 420, height: 800 } });
  const button = page.locator('.bn-fab');
  async function drag(pixels: number): Promise<number> {
    // Closes the drawer that an earlier drag may have opened, so the count returned tells about
    // this one alone: 1 if it opened, 0 if not.
    await page.keyboard.press('Escape');
    const { x = 0, y = 0 } = (await button.boundingBox()) ?? {};
    await page.mouse.move(x + 20, y + 20);
    await page.mouse.down();
    await page.mouse.move(x + 20, y + 20 - pixels);
    await page.mouse.up();
    return page.locator('.bn-open').count();
  }
  // Five pixels or none still count as a click and open the drawer; six or 300 move the button
  // instead.
  expect([await drag(5), await drag(6), await drag(300), await drag(0)]).toEqual([1, 0, 0, 1]);
  const before = await button.boundingBox();
  await page.setViewportSize({ width: 320, height: 800 });
  await page.reload();
  // The window is now 320 wide, less than the place where the button was. It comes back 44 pixels
  // from the right edge, at the same height.
  expect(await button.boundingBox()).toEqual({ ...before, x: 320 - 44 });
});
