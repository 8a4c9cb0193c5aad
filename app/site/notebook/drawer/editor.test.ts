/*
 * Drives the drawer in a real browser and checks three things: the toast, the fields on the page,
 * and the notebook as stored. Many of the tests are about which note receives a verse sent with
 * `pushRef`; that depends on what was opened, written or left before, and on how long ago, so the
 * order of the steps is the substance of each test. A toast is mostly awaited before the store is
 * read, since it marks the end of the work. `aNote` takes its first argument as id and, unless
 * told otherwise, as title, which is why notes can be opened by title here. A new note stands
 * first in the stored list.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { keys } from '../../../../tools/testing/builder';
import { choose, expectToast, openDrawer, press, stored } from '../../../../tools/testing/notebook-drawer';
import { openPage } from '../../../../tools/testing/page';
import { exhaustDevice } from '../../../../tools/testing/storage';
import { aNote, aNotebook } from '../core/test-notes';

test('a note is written, and an earlier version of it restored', async () => {
  const page = await openDrawer();
  // A new note has the focus in its title, so `Grace` is typed without looking for a field.
  await press(page, '+ New note');
  await page.keyboard.type('Grace');
  await page.locator('textarea').pressSequentially('abc');
  await page.locator('textarea').fill('other');
  // The three keystrokes of `abc` make one version, and the `fill` makes a second. Versions are
  // stored oldest first.
  const history = ['abc', 'other'].map((body) => ({ body, wc: 1 }));
  expect((await stored(page)).notes).toMatchObject([{ title: 'Grace', body: 'other', history }]);

  await press(page, 'Version history');
  // The dialog lists versions the other way round from the store, so the last entry is `abc`. The
  // difference runs from that version to the present text: `abc` goes, `other` comes.
  await page.locator('.nb-version').last().click();
  expect(await page.locator('.nb-diff-line').allTextContents()).toEqual(['− abc', '+ other']);
  await press(page, '↩ Restore this version');
  await expectToast(page, 'Version restored');
  expect(await page.locator('textarea').inputValue()).toBe('abc');

  // With the storage full the next write fails and is reported, yet the list has to show the new
  // text: what could not be stored is still held by the page.
  await exhaustDevice(page);
  await page.locator('textarea').fill('a text for which there is no room');
  await expectToast(page, 'Storage is full');
  await page.getByText('All notes').click();
  expect(await page.locator('.bn-card-snippet').innerText()).toBe('a text for which there is no room');
});

// Traces the cursor through a closed drawer. It starts at the end of `one four`, goes one word
// back and types `two `, which gives `one two four`. After the drawer is closed and a verse sent,
// `three ` has to land at that same place, behind `two `, and not at the end.
test('what is typed after a verse was sent stands in its note', async () => {
  const page = await openDrawer(aNotebook([aNote('Love', { body: 'one four' })]));
  await press(page, 'Love');
  await keys(page, '{Control+ArrowLeft}two ');
  await press(page, 'Close');
  await page.evaluate(() => window.BibleNotebook?.pushRef('John 11:35'));
  // Typed before the toast is awaited: the field has to take the keys without waiting for the
  // notice.
  await page.keyboard.type('three ');
  expect((await stored(page)).notes[0]?.body, 'where one was').toBe('one two three four');
  await expectToast(page, 'Added John 11:35 to “Love”');
});

test('what is sent goes into no note that was put away, locked, or never opened here', async () => {
  const away = aNote('Away', { status: 'archived' });
  const locked = aNote('Locked', { body: '__ENC__:{}', encrypted: true });
  // With `activeNoteId` null no note counts as opened, so the first verse can't fall to `Newest`
  // merely because that note leads the list.
  const page = await openDrawer({ ...aNotebook([aNote('Newest'), away, locked]), activeNoteId: null });
  const send = (ref: string) => page.evaluate((verse) => window.BibleNotebook?.pushRef(verse), ref);
  const refsOf = async () => (await stored(page)).notes.map(({ title, refs }) => [title, refs.length]);

  await send('John 11:35');
  await expectToast(page, 'Added John 11:35 to a new note');
  await page.keyboard.type('He wept');
  // The same verse again is refused by name and not attached twice. It is still in the note when
  // `He wept` has been written there.
  await send('John 11:35');
  await expectToast(page, 'John 11:35 is already in “John 11:35”');
  // Each note is really opened before the verse is sent, and the verse passes it by all the same:
  // an archived or locked note doesn't become the target by being looked at.
  for (const [title, ref] of Object.entries({ Away: 'John 1:1', Locked: 'John 1:2' })) {
    await page.evaluate((id) => window.BibleNotebook?.openNoteById(id), title);
    await send(ref);
    await expectToast(page, `Added ${ref} to “John 11:35”`);
  }
  const others = ['Newest', 'Away', 'Locked'].map((title) => [title, 0]);
  // Three references are 11:35, 1:1 and 1:2; the repeated 11:35 doesn't count. The title stays as
  // it was after the first verse, because something had been written by the time the others came.
  expect(await refsOf()).toEqual([['John 11:35', 3], ...others]);
  expect((await stored(page)).notes[0]?.body).toBe('He wept');
});

// The minutes in a row pass after its verse, so they decide what becomes of the next one. One
// minute after John 3:16 the second verse joins its note; forty minutes later Psalm 23 begins
// another. The last two rows are found in the older note, however much time has gone by, so a
// verse already collected is not attached again elsewhere.
test('a note that was only made for a verse takes what is sent right after it, and later nothing else', async () => {
  const page = await openDrawer(aNotebook([]));
  const send = (ref: string) => page.evaluate((verse) => window.BibleNotebook?.pushRef(verse), ref);
  for (const [ref, notice, minutes] of [
    ['John 3:16', 'Added John 3:16 to a new note', 1],
    ['John 3:18,20', 'Added John 3:18, 20 to “John 3:16; John 3:18, 20”', 40],
    ['Psalm 23', 'Added Psalms 23 to a new note', 1],
    ['John 3:16', 'John 3:16 is already in “John 3:16; John 3:18, 20”', 40],
    ['John 3:18, 20', 'John 3:18, 20 is already in “John 3:16; John 3:18, 20”', 40],
  ] as const) {
    await press(page, 'Close');
    await send(ref);
    await expectToast(page, notice);
    await page.clock.fastForward(minutes * 60_000);
  }
  // Five verses leave two notes. Titles show references in their normal form: `3:18,20` has gained
  // a space, and `Psalm 23` has become `Psalms 23`.
  expect((await stored(page)).notes.map(({ title }) => title)).toEqual([
    'Psalms 23',
    'John 3:16; John 3:18, 20',
  ]);
});

// The counterpart of the test before: two hours have passed, far more than the forty minutes that
// ended a note's turn there, but opening the note by hand makes it the target again.
test('a note that was only made for a verse takes what is sent once its user has turned to it', async () => {
  const page = await openDrawer(aNotebook([aNote('Youth camp')]));
  const open = (id = '') => page.evaluate((note) => window.BibleNotebook?.openNoteById(note), id);
  const send = (ref: string) => page.evaluate((verse) => window.BibleNotebook?.pushRef(verse), ref);
  await send('John 11:35');
  await expectToast(page, 'Added John 11:35 to a new note');
  await page.clock.fastForward('02:00:00');
  // A note made by `pushRef` gets an id of its own, so the test has to read it from the store.
  const made = (await stored(page)).notes[0]?.id;
  // `Youth camp` is opened first, so that the made note wins by being opened last and not by being
  // the only one opened.
  for (const id of ['Youth camp', made]) await open(id);
  await press(page, 'Close');
  await send('John 11:25-26');
  await expectToast(page, 'Added John 11:25-26 to “John 11:35; John 11:25-26”');
});

// Follows one note through three windows. The second window may add to it because the first has it
// on show. The first may go on after closing the drawer and reloading. The third opens when both
// others are gone, and so begins a new note.
test('a note takes what is sent while its user is at it, and in another window only while it is on show there', async () => {
  const page = await openDrawer(aNotebook([]));
  const send = (from: Page, ref: string) =>
    from.evaluate((verse) => window.BibleNotebook?.pushRef(verse), ref);
  await press(page, '+ New note');
  await page.keyboard.type('Prayer for Anna');
  // Enter in the title moves on to the text, where the prayer is then typed.
  await page.keyboard.press('Enter');
  await page.keyboard.type('Lord, heal her.');
  const other = await page.context().newPage();
  await other.goto(page.url());
  await send(other, 'James 5:15');
  await expectToast(other, 'Added James 5:15 to “Prayer for Anna”');

  await press(page, 'Close');
  await page.reload();
  await send(page, 'James 5:16');
  await expectToast(page, 'Added James 5:16 to “Prayer for Anna”');
  // Once both windows are closed, the note is on show nowhere. Their address and browser context
  // can still be read, and the later window needs both to reach the same store.
  await page.close();
  await other.close();
  const later = await other.context().newPage();
  await later.goto(page.url());
  await send(later, 'Leviticus 11:1-8');
  await expectToast(later, 'Added Leviticus 11:1-8 to a new note');
  await press(later, 'Undo');
  // Undo takes away the whole note that was made for Leviticus, and leaves the prayer with the two
  // verses it got from the first two windows.
  expect((await stored(later)).notes).toMatchObject([{ title: 'Prayer for Anna', refs: [{}, {}] }]);
});

test('who looks at what a friend has sent, or at a locked note, is still at what they collect', async () => {
  const gift = aNote('Ruth', { gift: 'From Ruth', updatedAt: 1, createdAt: 1 });
  const locked = aNote('Locked', { body: '__ENC__:{}', encrypted: true });
  const page = await openDrawer(aNotebook([gift, locked, aNote('Anna')]));
  // Opens a note and closes the drawer again without writing, so that a look is all that has
  // happened to it.
  const look = async (title: string) => {
    await page.evaluate((id) => window.BibleNotebook?.openNoteById(id), title);
    await press(page, 'Close');
  };
  const send = async (ref: string, place: string) => {
    await page.evaluate((verse) => window.BibleNotebook?.pushRef(verse), ref);
    await expectToast(page, `Added ${ref} to ${place}`);
    await press(page, 'Close');
  };
  // The look at a locked note comes before anything is collected, so the first verse has no note
  // to go to and makes one. The second verse joins it.
  await look('Locked');
  await send('James 5:13', 'a new note');
  await send('James 5:14', '“James 5:13; James 5:14”');
  // Ruth, a friend's gift, and the locked note are opened after Anna, yet the next verse goes to
  // Anna. Neither displaces her, while Anna, an ordinary note, does displace the one made for
  // James 5:13.
  for (const title of ['Anna', 'Ruth', 'Locked']) await look(title);
  await send('James 5:15', '“Anna”');
});

// Writing in a note doesn't hold it open forever: after two hours `Prayer list` no longer
// receives. The new note's title grows with its verses for as long as nothing is written in it.
test('whoever comes back two hours later begins a new note, called as all that they have left in it', async () => {
  const page = await openDrawer(aNotebook([aNote('Prayer list')]));
  await press(page, 'Prayer list');
  await page.locator('textarea').pressSequentially('Anna');
  await press(page, 'Close');
  await page.clock.fastForward('02:00:00');
  for (const [ref, place] of [
    ['James 5:13', 'a new note'],
    ['James 5:14', '“James 5:13; James 5:14”'],
  ]) {
    // The rows are plain arrays, so `ref` may be undefined by its type; the default satisfies
    // `pushRef`, and no row makes use of it.
    await page.evaluate((verse = '') => window.BibleNotebook?.pushRef(verse), ref);
    await expectToast(page, `Added ${ref} to ${place}`);
  }
  // Writes between a verse and its Undo. Undo must take back James 5:14 alone: the title shrinks
  // to `James 5:13`, and `Pray` stays.
  await page.locator('textarea').pressSequentially('Pray');
  await press(page, 'Undo');
  expect((await stored(page)).notes[0]).toMatchObject({ title: 'James 5:13', body: 'Pray' });
  // A note in which somebody has written keeps its name, whatever else comes and goes.
  for (const ref of ['James 5:15', 'James 5:16']) {
    await page.evaluate((verse) => window.BibleNotebook?.pushRef(verse), ref);
    await expectToast(page, `Added ${ref} to “James 5:13”`);
  }
  // Takes back James 5:16, the last verse sent, which leaves 5:13 and 5:15.
  await press(page, 'Undo');
  expect((await stored(page)).notes[0]).toMatchObject({ title: 'James 5:13', refs: [{}, {}] });
});

test('what was sent to a note that wasn’t on show can have a new one instead, which takes what follows', async () => {
  const page = await openDrawer(aNotebook([aNote('Elders')]));
  const contents = async () => (await stored(page)).notes.map(({ title, refs }) => [title, refs.length]);
  // Closes the drawer before sending, so the receiving note is not on show; that is the case in
  // which the toast offers a new note.
  const send = async (ref: string, place: string) => {
    await press(page, 'Close');
    await page.evaluate((verse) => window.BibleNotebook?.pushRef(verse, 'Study Bible'), ref);
    await expectToast(page, `Added ${ref} to ${place}`);
  };
  await press(page, 'Elders');
  await send('1 John 4:7-12', '“Elders”');
  // Moves the verse and doesn't copy it: `Elders` is back at none, and the new note has one.
  await press(page, 'New note');
  await expectToast(page, 'Added 1 John 4:7-12 to a new note');
  expect(await contents()).toEqual([
    ['1 John 4:7-12', 1],
    ['Elders', 0],
  ]);
  // Undo after the move removes the new note, and the verse doesn't return to `Elders`.
  await press(page, 'Undo');
  expect(await contents()).toEqual([['Elders', 0]]);

  await send('1 John 4:7-12', '“Elders”');
  await press(page, 'New note');
  // Writing here fixes the title `1 John 4:7-12`, so the next verse is reported under that name.
  // That verse is then moved out in turn, and Jude follows it into the newest note and not into
  // the one written in.
  await page.keyboard.type('God is love');
  await send('1 John 4:16', '“1 John 4:7-12”');
  await press(page, 'New note');
  await send('Jude 1:3', '“1 John 4:16; Jude 1:3”');
  expect(await contents()).toEqual([
    ['1 John 4:16; Jude 1:3', 2],
    ['1 John 4:7-12', 1],
    ['Elders', 0],
  ]);
});

// Going to the list ends a note's turn, even straight after writing in it. The second round closes
// and reopens the drawer between the writing and the leaving, and must come to the same.
test('what is sent goes into no note that one has left for the list', async () => {
  const page = await openDrawer(aNotebook([aNote('Prayer list')]));
  for (const [leave, ref] of [
    ['Back to notes', 'James 5:13'],
    ['All', 'James 5:14'],
  ] as const) {
    await press(page, 'Prayer list');
    await page.locator('textarea').pressSequentially('Anna');
    if (leave === 'All') {
      await press(page, 'Close');
      await press(page, 'Open notebook');
    }
    await page.getByRole('button', { name: leave }).first().click();
    await press(page, 'Close');
    await page.evaluate((verse) => window.BibleNotebook?.pushRef(verse), ref);
    await expectToast(page, `Added ${ref} to a new note`);
    // The verse has opened its new note; the next round needs the list again to press `Prayer
    // list`.
    await press(page, 'Back to notes');
  }
});

test('a note whose verse was taken back is there for the next one alone', async () => {
  const page = await openDrawer(aNotebook([]));
  const send = (ref: string) => page.evaluate((verse) => window.BibleNotebook?.pushRef(verse), ref);
  const titles = async () => (await stored(page)).notes.map(({ title }) => title);
  await send('Romans 12:9');
  await press(page, 'Remove');
  // Removing the only verse of a note made for it leaves the note in place, without a title.
  expect(await titles()).toEqual(['']);
  await press(page, 'Close');
  // Both verses are announced as going to a new note, but the first fills the empty one left
  // above; otherwise three notes would remain, one of them untitled. The forty minutes after each
  // round, 2,400,000 ms, keep the second verse from joining the first.
  for (const ref of ['Psalms 46:1', 'James 1:5']) {
    await send(ref);
    await expectToast(page, `Added ${ref} to a new note`);
    await press(page, 'Close');
    await page.clock.fastForward(2_400_000);
  }
  expect(await titles()).toEqual(['James 1:5', 'Psalms 46:1']);

  // James 1:5 is already in the notebook, so this brings its note up and adds nothing.
  await send('James 1:5');
  await page.getByLabel('Add scripture').fill('James 1:6');
  await page.keyboard.press('Enter');
  await expectToast(page, 'Added James 1:6');
  // The first button belongs to James 1:5. With that gone the title follows the verse that
  // remains, as nothing has been written in the note.
  await page.getByRole('button', { name: 'Remove' }).first().click();
  expect(await titles()).toEqual(['James 1:6', 'Psalms 46:1']);
});

// The title equals the one the program would have given, so a comparison of text can't tell them
// apart. Because it was typed, it must outlive the removal of John 11:35, where the note in the
// test before was renamed.
test('a note that its user has called like its first verse is their own', async () => {
  const page = await openDrawer(aNotebook([]));
  await press(page, '+ New note');
  await page.keyboard.type('John 11:35');
  await page.getByLabel('Add scripture').fill('John 11:35');
  await page.keyboard.press('Enter');
  await expectToast(page, 'Added John 11:35');
  await press(page, 'Close');
  await page.evaluate(() => window.BibleNotebook?.pushRef('John 11:36'));
  await expectToast(page, 'Added John 11:36 to “John 11:35”');
  await page.getByRole('button', { name: 'Remove' }).first().click();
  expect((await stored(page)).notes).toMatchObject([{ title: 'John 11:35', refs: [{ ref: 'John 11:36' }] }]);
});

test('scripture is attached, inserted and cross-referenced', async () => {
  // Genesis can't be fetched, so `Gen 1:1` is a valid reference whose text fails to load, a
  // different refusal from a name or number that doesn't exist.
  const page = await openDrawer(aNotebook([aNote('Love', { body: 'one two' })]), {
    replies: { '**/*-GEN.json': (route: { abort(): unknown }) => route.abort() },
  });
  await press(page, 'Love');
  const field = page.getByLabel('Add scripture');
  // The third entry is what the field holds afterwards: a refused reference stays there to be
  // corrected, and an accepted one clears the field.
  for (const [typed, message, left] of [
    ['Hezekiah 3:16', 'Could not parse "Hezekiah 3:16"', 'Hezekiah 3:16'],
    ['John 3:99', 'John 3 has 36 verses.', 'John 3:99'],
    ['Psalm 151', 'Psalms has 150 chapters.', 'Psalm 151'],
    ['Gen 1:1', 'Could not load Genesis 1:1', 'Gen 1:1'],
    ['John 3:16, 18', 'Added John 3:16, 18', ''],
  ] as const) {
    // What was refused gives way to the next one.
    await field.focus();
    await page.keyboard.type(typed);
    await page.keyboard.press('Enter');
    await expectToast(page, message);
    expect(await field.inputValue()).toBe(left);
  }

  // Position 3 lies between `one` and ` two`. The passage must go below the line and not split it,
  // as the expected body shows.
  await page.locator('textarea').evaluate((text: HTMLTextAreaElement) => text.setSelectionRange(3, 3));
  await press(page, 'Insert ↓');
  // The second press finds the passage in the text and changes nothing, so the history has one
  // version and a single Control+Z brings back `one two`.
  await press(page, 'Insert ↓');
  await expectToast(page, 'John 3:16, 18 is already there');
  const [note] = (await stored(page)).notes;
  expect(note?.body).toMatch(/^one two\nJohn 3:16, 18\n3:16 For God so loved.*\n\n3:18 He that.*\n$/);
  expect(note?.history).toHaveLength(1);
  await page.keyboard.press('Control+z');
  expect((await stored(page)).notes[0]?.body).toBe('one two');

  await page.getByText('Cross-References (0)').click();
  await page.getByLabel('Cross-reference').fill('Ps 23');
  await page.getByLabel('Reason').fill(' the shepherd ');
  await page.keyboard.press('Enter');
  await expectToast(page, 'Cross-ref added: Psalms 23');
  // `Ps 23` and `Psalm 23` are different strings for one reference, so the duplicate has to be
  // found after parsing.
  await page.getByLabel('Cross-reference').fill('Psalm 23');
  await page.keyboard.press('Enter');
  await expectToast(page, 'Psalms 23 is already attached');
  expect(await page.getByTitle('Open in Reader').getAttribute('href')).toBe('/bible/?ref=Psalms%2023');
  await press(page, 'Remove');
  // The scripture is gone and the cross-reference is still there: the two lists are separate. The
  // spaces typed around the reason were trimmed.
  expect((await stored(page)).notes[0]).toMatchObject({ refs: [], crossRefs: [{ reason: 'the shepherd' }] });

  // The text is sent empty. The stored one has to begin with the passages and go on with the
  // verses themselves, looked up by the notebook.
  await page.evaluate(() => {
    const [name, passages] = ['David and Goliath', '1 Samuel 17:45, 50'];
    window.BibleNotebook?.pushThing({ name, passages, text: '', source: 'Timeline', link: '/timeline/' });
  });
  await expectToast(page, 'Added David and Goliath');
  expect((await stored(page)).notes[0]?.refs[0]?.text).toMatch(/^1 Samuel 17:45, 50\n17:45 Then said David/);
});

test('the preview shows markup as text, and attaches what is clicked; notes link to each other', async () => {
  const body = '# Title\n> quote\n- a\n• b\n----\nsee **John 3:16**\n<img src=x onerror=alert(1)>';
  const page = await openDrawer(
    aNotebook([aNote('First', { body }), aNote('Sermon one'), aNote('Sermon two')]),
  );
  await press(page, 'First');
  await page.getByRole('tab', { name: 'Preview' }).click();
  const tags = await page
    .locator('.nb-preview *')
    .evaluateAll((all) => all.map(({ localName }) => localName).join(' '));
  // In order: heading, quotation, one list for both kinds of bullet, rule, the paragraph with the
  // reference as a button, and the last line. No `img` is among them, because that line became
  // text in a paragraph.
  expect(tags).toBe('h3 blockquote ul li div li div hr p strong button p');
  expect(await page.locator('.nb-preview p').last().innerText()).toBe('<img src=x onerror=alert(1)>');
  // Two clicks in quick succession must attach the verse once.
  await page.getByTitle('Click to attach').dblclick();
  await page.getByTitle('Already attached').waitFor();
  expect((await stored(page)).notes[0]?.refs).toMatchObject([{ ref: 'John 3:16', sourceTool: 'Preview' }]);

  await page.getByRole('tab', { name: 'Write' }).click();
  await page.locator('textarea').fill('[[ser');
  // Escape closes the suggestions and goes no further: no listbox is left, but the drawer is still
  // open.
  await page.keyboard.press('Escape');
  expect([await page.getByRole('listbox').count(), await page.locator('.bn-open').count()]).toEqual([0, 1]);
  // Typing `m` makes it `[[serm` and brings the suggestions back; two steps down reach `Sermon
  // two`, and Enter completes the link with its brackets.
  for (const key of ['m', 'ArrowDown', 'ArrowDown', 'Enter']) await page.keyboard.press(key);
  expect(await page.locator('textarea').inputValue()).toBe('[[Sermon two]]');
  await press(page, 'Back to notes');
  await press(page, 'Sermon two');
  // `Sermon two` offers `First` as a link back, since `First` now links to it.
  await press(page, 'First');
  expect(await page.getByLabel('Note title').inputValue()).toBe('First');
});

// The title lies outside the envelope and can change, while the body must come through untouched.
// The note has a scripture, so the missing `Insert ↓` is due to the lock and not to an empty list.
test('a locked note can be renamed, and neither edited nor exported', async () => {
  const envelope = '__ENC__:{"c":"abc"}';
  const refs = [{ ref: 'John 1:1', text: '1:1 In the beginning', sourceTool: '', addedAt: 1 }];
  const history = [{ ts: 1, body: 'secret', wc: 1 }];
  const page = await openDrawer(
    aNotebook([aNote('Diary', { body: envelope, encrypted: true, refs, history })]),
  );
  await press(page, 'Diary');
  await page.getByLabel('Note title').fill('Journal');
  expect(await page.locator('.bn-editor').innerHTML()).not.toContain('__ENC__');
  expect((await stored(page)).notes).toMatchObject([{ title: 'Journal', body: envelope }]);
  expect(await page.getByText('Insert ↓').count()).toBe(0);
  expect(await page.locator('.bn-locked a').getAttribute('href')).toBe('/notebook/?note=Diary');
  for (const form of ['Word', 'Markdown']) {
    await choose(page, `Export ${form}`);
    await expectToast(page, 'Unlock note before exporting');
  }
  // An old version with readable words is in the store, but the dialog must not offer it for a
  // locked note.
  await choose(page, 'Version history');
  await expectToast(page, 'No version history yet');
});

test('two pages each write to the note that they show, and a late answer finds its own', async () => {
  const first = await openDrawer(aNotebook([aNote('A'), aNote('B')]));
  const second = await first.context().newPage();
  await second.goto(first.url());
  await press(first, 'A');
  await press(second, 'Open notebook');
  await press(second, 'B');
  // The store now names B as the active note, while the first page still shows A. What is typed
  // there must go to A: each page writes to the note it shows, not to the one the store names.
  await expect.poll(async () => (await stored(first)).activeNoteId).toBe('B');
  await first.locator('textarea').fill('for A');
  await expect.poll(async () => (await stored(second)).notes.map(({ body }) => body)).toEqual(['for A', '']);

  // Catches the request for John and holds it, as the promise resolves with the route and nothing
  // answers yet. The reply is let go after B has been opened, and the verse must still reach A,
  // where it was asked for.
  const asked = new Promise<{ continue(): unknown }>((resolve) => void first.route('**/*-JHN.json', resolve));
  await first.getByLabel('Add scripture').fill('John 1:1');
  await first.keyboard.press('Enter');
  await press(first, 'Back to notes');
  await press(first, 'B');
  await (await asked).continue();
  await expectToast(first, 'Added John 1:1');
  expect((await stored(first)).notes.map(({ refs }) => refs.length)).toEqual([1, 0]);

  await second.locator('textarea').fill('for B');
  // Puts the cursor at 0 in the second page, so the check below can tell whether text arriving
  // from the first page moved it.
  await second.keyboard.press('Home');
  await expect.poll(() => first.locator('textarea').inputValue()).toBe('for B');
  await first.locator('textarea').fill('for B, and more');
  await expect.poll(() => second.locator('textarea').inputValue()).toBe('for B, and more');
  expect(
    await second.locator('textarea').evaluate((field: HTMLTextAreaElement) => field.selectionStart),
  ).toBe(0);

  await choose(first, 'Delete note');
  await press(first, 'Confirm');
  // The second page had B on show; once it is deleted elsewhere, that page has to fall back to the
  // list.
  await expect.poll(() => second.locator('.bn-card-title').allInnerTexts()).toEqual(['A']);
});

test('the reader opens it by address and by key, and sends it a verse', async () => {
  const page = await openPage('/read/?notebook=open#b=JHN&c=3&v=16');
  await page.getByText('No notes yet', { exact: true }).last().waitFor();
  // The parameter that opened the drawer is dropped from the address and the passage stays, so a
  // reload doesn't open the drawer again.
  await expect.poll(() => page.url()).toMatch(/\/read\/#b=JHN/);
  await page.keyboard.press('Shift+N');
  expect(await page.locator('.bn-open').count()).toBe(0);
  await page.getByRole('button', { name: '＋ Notebook' }).first().click();
  await expectToast(page, 'Added John 3:16');
  expect(await page.getByLabel('Note title').inputValue()).toBe('John 3:16');
  expect((await stored(page)).notes).toMatchObject([
    { refs: [{ ref: 'John 3:16', sourceTool: 'Study Bible' }] },
  ]);
});

test('whoever writes in a note that another device locks goes on beside it', async () => {
  const note = aNote('Ruth', { body: 'gleans', writers: { home: 1 }, updatedAt: 1 });
  const page = await openDrawer(aNotebook([note]));
  await press(page, 'Ruth');
  const text = page.locator('textarea');
  await text.fill('gleans on the train');
  // Position 6 is right behind `gleans`. The cursor has to survive the change of note, so that `
  // barley` lands there and not at the end.
  await text.evaluate((field: HTMLTextAreaElement) => field.setSelectionRange(6, 6));
  // Browsers send a storage event to the other windows and not to the one that wrote, so the
  // locked copy has to be stored from a second page.
  const other = await page.context().newPage();
  await other.goto(page.url());
  const locked = { ...note, body: '__ENC__:{}', encrypted: true, writers: { home: 2 }, updatedAt: 2 };
  await other.evaluate((note) => {
    const stored = JSON.parse(localStorage.getItem('bible_study_notebook_v1') ?? '');
    localStorage.setItem('bible_study_notebook_v1', JSON.stringify({ ...stored, notes: [note] }));
  }, locked);
  await expectToast(page, '“Ruth” was locked elsewhere. What you wrote is in this note.');
  await page.keyboard.type(' barley');
  // The unsaved words go on in a note beside the locked one, under a title that says they are not
  // locked.
  expect((await stored(page)).notes).toContainEqual(
    expect.objectContaining({ title: 'Ruth (not locked yet)', body: 'gleans barley on the train' }),
  );
});
