/*
 * Drives the library's page in a browser as a user would, with prepared storage and, where an
 * account is needed, a test service behind it. The early tests work signed out: search, filters,
 * opening and long lists. Those in the middle sign up a user and follow collections through
 * dialogs, a lost session and a slow account. The later ones let two friends send work to each
 * other, and the last jumps from tool to tool. Each test opens its own pages, so none depends on
 * another having run.
 */
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { newClient, signUp, type TestUser } from '../../../backend/testing';
import { button, expectText, openPage, press } from '../../../tools/testing/page';
import { lateSaves, service, settle, signedIn, signInOn } from '../../../tools/testing/service';
import { asStorage, exhaustDevice, stored } from '../../../tools/testing/storage';
import { filledStores, signedInOffline } from '../../../tools/testing/well-filled';

const NOTEBOOK = 'bible_study_notebook_v1';

/**
 * Only `n1` and `h1` are to be seen; the deleted highlight, the archived message and the chat
 * without turns are there to be left out. The note is the newer of the two, with 2000 against
 * 1000, so it comes first.
 */
const storage = asStorage({
  zan_library_v1: {
    items: [
      { id: 'h1', type: 'highlight', ref: 'John 3:16', at: 1000 },
      { id: 'h2', type: 'highlight', ref: 'John 3:17', at: 1000, deleted: true, deletedAt: Date.now() },
    ],
  },
  qv_message_bank_v1: { messages: [{ id: 'm1', body: 'Old', archived: true }] },
  qv_chat_sessions_v1: { sessions: [{ id: 'c1', turns: [] }] },
  [NOTEBOOK]: { notes: [{ id: 'n1', title: 'Grace notes', body: 'Unearned', updatedAt: 2000 }] },
});

/**
 * Gives a polling expectation, not a list: the assertion that is called on it is tried again until
 * the cards have been drawn.
 */
const titles = (page: Page) => expect.poll(() => page.locator('.ml-card .hub-title').allTextContents());
/**
 * Takes the notices on show as a list, so a check with `toEqual` also fails on an extra one.
 */
const notice = (page: Page) => expect.poll(() => page.locator('.hub-toast').allTextContents());

test('signed out, the library is searched, filtered and opened', async () => {
  // The reader is answered with an empty reply, as only the address that a card leads to matters
  // here.
  const page = await openPage('/my-library/', { storage, replies: { '**/read/?*': {} } });
  await titles(page).toEqual(['Grace notes', 'John 3:16']);
  // Collections and inbox need an account, so a guest sees neither.
  for (const part of ['#mlSidebar', '#mlInboxBtn']) expect(await page.isVisible(part), part).toBe(false);

  await press(page, 'Studies');
  await expectText(page, '#mlGrid p').toBe('No Studies saved yet');
  // Typed while the empty filter for studies is on: the search goes through the whole library
  // nevertheless, and "All" is shown as pressed.
  await page.fill('#mlSearch', 'GRACE');
  await titles(page).toEqual(['Grace notes']);
  const pressed = () => page.locator('#mlKindFilters [aria-pressed=true]').allTextContents();
  expect(await pressed(), 'it is no study').toEqual(['All']);
  expect(new URL(page.url()).search).toBe('?q=GRACE');
  // The query is repeated in the message, where it has to appear as typed and not as markup.
  await page.fill('#mlSearch', '<b>');
  await expectText(page, '#mlGrid p').toBe('No results for ‘<b>’');
  // Emptying the box brings back the kind that was chosen before the search.
  await page.fill('#mlSearch', '');
  await expectText(page, '#mlGrid p').toBe('No Studies saved yet');
  await page.fill('#mlSearch', 'GRACE');
  await titles(page).toEqual(['Grace notes']);
  // The other way round, choosing a kind ends the search and empties its box.
  await press(page, 'Highlights');
  await titles(page).toEqual(['John 3:16']);
  expect([await pressed(), await page.inputValue('#mlSearch')]).toEqual([['Highlights'], '']);
  await press(page, 'All');
  await page.selectOption('#mlSort', 'oldest');
  await titles(page).toEqual(['John 3:16', 'Grace notes']);

  await page.getByLabel('Select Grace notes').check();
  // Space on a focused card selects it, just as its checkbox does.
  await page.locator('[data-id=h1]').press('Space');
  await expectText(page, '#mlActionBar strong').toBe('2 items selected');
  // The button takes items out of collections. A guest has none, so it isn't offered.
  expect(await button(page, 'Delete').isVisible(), 'with nothing to take them out of').toBe(false);
  await press(page, 'Sign in to share these or put them into a collection');
  await page.locator('#acctTitle').waitFor();
  // After the two presses, neither the dialog nor the selection keeps the click below from opening
  // the verse.
  await page.keyboard.press('Escape');
  await page.keyboard.press('Escape');
  await page.locator('[data-id=h1]').click();
  await page.waitForURL((url) => url.pathname + url.search === '/read/?ref=John%203%3A16');
});

test('a kept verse is found by the words in which it is half remembered', async () => {
  // The index is raised by one because a time of 0 means that it isn't known. The psalm gets 2 and
  // is the newer. Only the references are stored, so the words that are searched for have to be
  // fetched.
  const items = ['1 Corinthians 13:4-7', 'Psalms 51:1'].map((ref, at) => ({
    id: ref,
    type: 'bookmark',
    ref,
    at: at + 1,
  }));
  const page = await openPage('/my-library/', { storage: asStorage({ zan_library_v1: { items } }) });
  await page.fill('#mlSearch', 'love is patient love is kind');
  await titles(page).toEqual(['1 Corinthians 13:4-7']);
  // These words belong to the heading of the psalm. The preview nevertheless begins with the first
  // verse.
  await page.fill('#mlSearch', 'Psalm of David');
  await titles(page).toEqual(['Psalms 51:1']);
  await expectText(page, '.ml-card-preview').toMatch(/^Have mercy upon me, O God/);
});

test('a guest finds what they keep in any tool, also a note that was never saved, and a study opens', async () => {
  // The times fall from 10 to 4, which gives the order below. The study and the goal share 9, and
  // the study comes first as its source does. The verse note and the note on Babylon exist only as
  // drafts that were begun.
  const kept = {
    bx_docs_v1: [{ id: 'd1', type: 'study', title: '', sections: [], updated: 10 }],
    qv_journey_studies_v1: { studies: [{ id: 's1', title: 'Pentecost', updated: 9 }] },
    qv_journey_goals_v1: {
      goals: [{ id: 'g1', title: 'Read Acts', targetDate: '2025-03-01', updatedAt: 9 }],
    },
    qv_note_drafts_v1: { 'ACT.2.6': { text: { typed: 'Half a thou', before: '' }, isOpen: true, at: 8 } },
    qv_atlas_notes_v1: [{ loc: 'Corinth', text: 'Eighteen months', ts: 7 }],
    qv_map_note_draft_v1: { loc: 'Babylon', text: 'By the riv', at: 4 },
    zan_eov_journal_v1: [{ ref: 'John 3', text: 'Born again', at: 6 }],
    qv_atlas_study_v1: { paul: { best: 5, attempts: 1, last: 5, label: "Paul's Journeys", at: 5 } },
  };
  const page = await openPage('/my-library/', { storage: asStorage(kept) });
  await titles(page).toEqual([
    'Untitled Bible Study',
    'Pentecost',
    'Read Acts',
    'Acts 2:6',
    'Corinth',
    'John 3',
    "Atlas study — Paul's Journeys",
    'Babylon',
  ]);
  // The builder's document is of the type "study", which shows in its badge as well as in the
  // title that stands in for the empty one.
  await expectText(page, '[data-id=d1] .hub-badge').toBe('Bible Study');
  await expectText(page, '[data-kind=verse_note] .ml-card-preview').toBe('Not saved yet: Half a thou');
  await page.locator('[data-id=s1]').click();
  await page.getByRole('dialog', { name: 'Pentecost' }).waitFor();
  // A guest's own study opens without the gate of that page in front of it.
  expect(await page.locator('#jnGate').isVisible()).toBe(false);

  // Several kinds can be given in the address, parted by commas; their items are still sorted
  // together by time.
  await page.goto('/my-library/?kind=map_note,journal');
  await titles(page).toEqual(['Corinth', 'John 3', 'Babylon']);
  // The card of a draft leads to the box in which it was begun, with the words still in it.
  await page.getByText('Not saved yet: By the riv').click();
  await expect.poll(() => page.inputValue('#notesText')).toBe('By the riv');
});

test('a note of the journal, on the map or on a verse of a word opens from its card, however old, and so do a verse to learn and a quiz’s result', async () => {
  // Of the 70 notes of each sort, 66 are newer than number 3, which is the one looked for. A tool
  // that shows only its latest notes would fail to reveal it.
  const many = Array.from({ length: 70 }, (_, index) => index);
  const kept = {
    zan_eov_journal_v1: many.map((at) => ({ ref: '', text: `Journal note ${at}`, at: at + 1 })),
    zan_eov_mem_v1: many.map((at) => ({ ref: `Psalms 119:${at + 1}`, txt: 'word', streak: 0, added: at })),
    qv_atlas_notes_v1: many.map((at) => ({ loc: 'Corinth', text: `Map note ${at}`, ts: at + 1 })),
    qv_atlas_study_v1: { paul: { best: 7, attempts: 2, last: 6, label: 'Paul', total: 8, at: 1 } },
    zan_strongs_notes_v1: { v: 1, lemmas: {}, occ: { 'G25|26136': { text: 'So loved', updatedAt: 1 } } },
  };
  const page = await openPage('/my-library/', { storage: asStorage(kept) });
  // Each row gives the kind, the title on the card, the element that must be seen after the click,
  // and a text in it. The quiz has to show its last result, 6 of 8, and not the best, which is 7.
  for (const [kind, title, opened, text] of [
    ['journal', 'Journal note 3', '.zan-eov-note[aria-current]', 'Journal note 3'],
    ['memory_verse', 'Psalms 119:50', '.zan-eov-flashcard', 'Psalms 119:50'],
    ['map_note', 'Map note 3', '.atlas-note-item[aria-current]', 'Map note 3'],
    ['strongs', 'So loved', '.vcard[data-revealed]', 'So loved'],
    ['study', 'Atlas study — Paul', '.as-summary', '6 / 8'],
  ] as const) {
    await page.goto(`/my-library/?kind=${kind}`);
    await page.fill('#mlSearch', title);
    // The match must be exact: "Journal note 3" is also the beginning of "Journal note 30" to
    // "Journal note 39".
    await page.locator('.ml-card').getByText(title, { exact: true }).click();
    await expect.poll(() => page.locator(opened).textContent()).toContain(text);
    expect(await page.locator(opened).isVisible()).toBe(true);
  }
});

test('a long library is drawn as it is scrolled, and selected whole', async () => {
  // The first reference is filled up to 300 characters, and the others stay as they are, since
  // padding to 0 adds nothing. The long one is for the check of the row's height at the end.
  const items = Array.from({ length: 130 }, (_, index) => ({
    id: `h${index}`,
    ref: `Psalms 119:${index + 1}`.padEnd(index === 0 ? 300 : 0, ' and on'),
  }));
  const page = await openPage('/my-library/', { storage: asStorage({ zan_library_v1: { items } }) });
  // Ticking the card at index 1 and then clicking the one at index 4 with Shift selects the range
  // between them with both ends, which makes four.
  await page.locator('.ml-card input').nth(1).check();
  await page
    .locator('.ml-card')
    .nth(4)
    .click({ modifiers: ['Shift'] });
  await expectText(page, '#mlActionBar strong').toBe('4 items selected');
  // The number has to be 130 at once, although the cards further down have yet to be drawn.
  await press(page, 'Select All');
  await expectText(page, '#mlActionBar strong').toBe('130 items selected');
  async function ticksAtTheEnd(): Promise<number> {
    // Scrolling to the last card has more of them drawn. The poll repeats this, so 130 ticks are
    // reached only when the whole list is there and the late cards are ticked, too.
    await page.locator('.ml-card').last().scrollIntoViewIfNeeded();
    return page.locator('.ml-card :checked').count();
  }
  await expect.poll(ticksAtTheEnd).toBe(130);

  await press(page, 'List view');
  // The height is that of the box on the page, so a title that wrapped onto a second line would
  // make the two differ.
  const heightOf = async (id: string) => (await page.locator(`[data-id=${id}]`).boundingBox())?.height;
  expect(await heightOf('h0'), 'a long title keeps to its line').toBe(await heightOf('h1'));
});

test('a map note that is begun goes into no collection, which would lose it as it is added', async () => {
  const draft = { qv_map_note_draft_v1: { loc: 'Babylon', text: 'By the riv', at: 4 } };
  const kept = { ...storage, ...asStorage(draft) };
  // Signed in, since the button for collections would otherwise be absent for another reason than
  // the one tested.
  const page = await openPage('/my-library/', await signedIn(await signUp(service), { storage: kept }));
  const button = page.getByRole('button', { name: 'Add to Collection' });
  await page.getByLabel('Select Babylon').check();
  await expectText(page, '#mlActionBar strong').toBe('1 item selected');
  expect(await button.isVisible()).toBe(false);
  // With a saved note selected beside the draft, there is something to file, and the button comes.
  await page.getByLabel('Select Grace notes').check();
  await button.waitFor();
});

test('a collection is made, filled, renamed and deleted', async () => {
  const user = await signUp(service);
  const page = await openPage('/my-library/', await signedIn(user, { storage }));
  // The record of the collections is kept on the device under a key that contains the user's id.
  const meta = () => stored(page, `qv_my_library_meta_v1_${user.id}`);
  const row = page.locator('.ml-coll[data-id]');
  for (const title of ['Grace notes', 'John 3:16']) await page.getByLabel(`Select ${title}`).check();
  await expectText(page, '#mlActionBar strong').toBe('2 items selected');
  await press(page, 'Add to Collection');
  await page.getByRole('dialog').getByRole('button', { name: '+ New Collection' }).click();
  // A name of blanks is not accepted: the same dialog stays open and takes the real name next.
  await page.getByLabel('Name').fill('  ');
  await page.click('#mlNewCollSubmit');
  await page.getByLabel('Name').fill('Sunday Sermons');
  await press(page, 'Green');
  await page.click('#mlNewCollSubmit');
  expect((await meta()).collections).toMatchObject([
    { id: expect.stringMatching(/^col_/), name: 'Sunday Sermons', color: 'green' },
  ]);
  await notice(page).toEqual(['Collections updated.']);
  await expectText(page, '.ml-coll[data-id] small').toBe('2');

  // Both items are in the collection at first, so the box is ticked. The first click on it takes
  // both out and leaves 0, and the second round puts them back.
  for (const count of ['0', '2']) {
    await press(page, 'Add to Collection');
    await page.locator('#mlAddCollList input').click();
    await page.click('#mlAddCollSave');
    await expectText(page, '.ml-coll[data-id] small').toBe(count);
  }

  // What a filter hides is neither touched nor counted.
  await press(page, 'Notes');
  // Both items are still selected, but the filter for notes hides the verse. Only the note leaves
  // the collection, as the notice and the list below it confirm.
  await press(page, 'Delete');
  await press(page, 'OK');
  await notice(page).toEqual(['Took 1 item out of your collections.']);
  await press(page, 'All');
  await row.locator('.hub-row').click();
  await titles(page).toEqual(['John 3:16']);
  // The chosen collection is still the one shown after the page is loaded again.
  await page.reload();
  await titles(page).toEqual(['John 3:16']);

  await press(page, '+ New Collection');
  // Typed straight away, without a click into the box, so the dialog has to put the focus there.
  // The name differs from the existing one only in its capitals and is refused.
  await page.keyboard.type('sunday sermons\n');
  await page.getByText('A collection with that name already exists').waitFor();
  await press(page, 'Cancel');

  await press(page, 'Manage collection');
  await page.getByRole('menuitem', { name: 'Rename' }).click();
  // The old name isn't cleared first: what is typed must replace it, or the result would not be
  // "Lent" alone. The colour stays.
  await page.keyboard.type('Lent\n');
  expect((await meta()).collections).toMatchObject([{ name: 'Lent', color: 'green' }]);

  await press(page, 'Manage collection');
  await page.getByRole('menuitem', { name: 'Delete' }).click();
  await expectText(page, '#mlDeleteCollName').toBe('Lent');
  await page.click('#mlDeleteCollConfirm');
  // The collection that was on show is gone, so the page goes back to the whole library, with both
  // items still in it.
  await titles(page).toEqual(['Grace notes', 'John 3:16']);
  await settle(page);
  expect((await meta()).collections).toEqual([]);
});

test('whose sign-in ends goes on with their collections, and their account has all when they are back', async () => {
  const user = await signUp(service);
  const page = await openPage('/my-library/', await signedIn(user, { storage }));
  await settle(page);
  await press(page, '+ New Collection');
  // The dialog is filled in while the user is signed in, and sent below when they no longer are.
  await page.getByLabel('Name').fill('Lent');
  // The session is ended from another client and for all devices, so the page isn't told. The call
  // of `getUser` asks the service and thereby lets the page find out.
  await user.client.auth.signOut({ scope: 'global' });
  await page.evaluate(async () => (await window.CloudAccount?.connect())?.auth.getUser());
  const isSignedIn = async () => {
    // The page's clock is moved by hand here. Each try of the poll lets one second pass, so that
    // what waits on a timer gets its turn.
    await page.clock.runFor(1000);
    return page.evaluate(() => window.CloudAccount?.isSignedIn());
  };
  await expect.poll(isSignedIn).toBe(false);
  await page.click('#mlNewCollSubmit');
  await page.getByLabel('Select Grace notes').check();
  await press(page, 'Add to Collection');
  await page.getByRole('dialog').getByLabel('Lent').check();
  await page.click('#mlAddCollSave');
  await notice(page).toContain('Collections updated.');
  // The new collection and its item are still there after loading, so they were kept on the device
  // and not just in the open page.
  await page.reload();
  await expectText(page, '.ml-coll[data-id]').toMatch(/Lent\s*1/);

  await signInOn(page, user);
  await settle(page);
  // Read with the service's key straight from the table, so the check sees what the account holds
  // and not what the page believes.
  const { data } = await newClient(service, service.serviceKey)
    .from('user_saves')
    .select('data')
    .match({ user_id: user.id, tool: 'my_library_meta' })
    .single();
  const [{ id }] = data?.data.collections ?? [{}];
  // One item with the one collection: the work done without a session has arrived, and nothing is
  // doubled.
  expect(data?.data.memberships).toEqual({ n1: [id] });
});

test('dialogs of collections leave what nobody touches in them as it is by then', async () => {
  const user = await signUp(service);
  const page = await openPage('/my-library/', await signedIn(user, { storage }));
  await settle(page);
  const ids = await page.evaluate(() => {
    const names = ['Easter', 'Lent', 'Advent'];
    const ids = names.map((name) => window.MyLibraryData?.createCollection(name, 'green').id ?? '');
    // Only the note is put into Easter. With both items selected, the box for Easter is therefore
    // neither on nor off.
    window.MyLibraryData?.setMemberships('n1', ids.slice(0, 1));
    return ids;
  });
  const [easter = '', lent = '', advent = ''] = ids;
  for (const title of ['Grace notes', 'John 3:16']) await page.getByLabel(`Select ${title}`).check();
  await press(page, 'Add to Collection');
  const isHalf = (box: HTMLInputElement) => box.indeterminate;
  expect(await page.getByLabel('Easter').evaluate(isHalf as (box: unknown) => boolean)).toBe(true);
  // Lent is ticked in the open dialog, and then the verse is put into Advent behind it. Saving has
  // to add Lent to both and leave the rest: the note stays in Easter, the verse doesn't join it,
  // and Advent isn't lost.
  await page.getByLabel('Lent').check();
  await page.evaluate((id) => window.MyLibraryData?.setMemberships('h1', [id]), advent);
  await page.click('#mlAddCollSave');
  const filed = async () => (await stored(page, `qv_my_library_meta_v1_${user.id}`)).memberships;
  await expect.poll(filed).toEqual({ n1: [easter, lent], h1: [advent, lent] });

  await page
    .locator(`.ml-coll[data-id=${easter}]`)
    .getByRole('button', { name: 'Manage collection' })
    .click();
  await page.getByRole('menuitem', { name: 'Rename' }).click();
  // The name changes while the dialog still shows the old one. As only the colour is touched
  // there, saving must not write the old name back.
  await page.evaluate((id) => window.MyLibraryData?.renameCollection(id, 'Easter week'), easter);
  await press(page, 'Blue');
  await page.click('#mlNewCollSubmit');
  const { collections } = await stored(page, `qv_my_library_meta_v1_${user.id}`);
  expect(collections[0]).toMatchObject({ name: 'Easter week', color: 'blue' });
});

test('who files something on a new device chooses from their collections once these have arrived', async () => {
  const user = await signUp(service);
  // Put into the account before the page is opened, so this device has to fetch it first.
  const data = {
    collections: [{ id: 'c1', name: 'Easter', color: 'blue', created: 1, updated: 1 }],
    memberships: {},
  };
  const row = { user_id: user.id, tool: 'my_library_meta', data };
  expect((await user.client.from('user_saves').insert(row)).error).toBeNull();
  // Holds back the account's saves until `letThrough` is called, which makes the slow arrival last
  // exactly as long as the test needs.
  const { replies, letThrough } = lateSaves();
  const page = await openPage('/my-library/', await signedIn(user, { storage, replies }));
  await page.getByLabel('Select Grace notes').check();
  await press(page, 'Add to Collection');
  await notice(page).toEqual(['Preparing … Some of your work is still on its way.']);
  // The button isn't pressed again: the dialog that was asked for opens by itself once the
  // collections are there.
  letThrough();
  await page.getByRole('dialog').getByLabel('Easter').waitFor();
});

async function twoFriends(): Promise<[TestUser, TestUser]> {
  const [ruth, boaz] = [await signUp(service), await signUp(service)];
  // The friendship is entered as accepted with the service's key, which spares the tests the
  // request and its answer.
  await newClient(service, service.serviceKey)
    .from('friendships')
    .insert({ requester_id: ruth.id, addressee_id: boaz.id, status: 'accepted' });
  return [ruth, boaz];
}

test('a note is sent to a friend, who dismisses it', async () => {
  const [ruth, boaz] = await twoFriends();
  const hers = await openPage('/my-library/', await signedIn(ruth, { storage }));
  await hers.locator('#mlInboxBtn').waitFor();
  for (const title of ['Grace notes', 'John 3:16']) await hers.getByLabel(`Select ${title}`).check();
  await press(hers, 'Share');
  // Two items are selected, but only the note can be sent. The verse is named before sending and
  // again in the notice after it.
  await expectText(hers, '#mlShareSummary').toBe('Sharing 1 item: Grace notes');
  await hers.getByText('1 item can’t be shared with friends yet: John 3:16').waitFor();
  await press(hers, 'Send');
  await notice(hers).toEqual(['Select at least one friend to share with.']);
  await hers.locator('.ml-friend').click();
  // A message of blanks is sent as none, hence the `null` in the row below.
  await hers.fill('#mlShareMessage', '  ');
  await press(hers, 'Send');
  await notice(hers).toEqual(['Shared. 1 item can’t be shared with friends yet: John 3:16']);
  expect(await hers.isVisible('#mlActionBar')).toBe(false);
  // Read as the recipient, so this also shows that he may see the row. There is just one, since
  // the verse wasn't sent.
  const { data } = await boaz.client.from('document_shares').select('doc_type, message');
  expect(data).toEqual([{ doc_type: 'notebook_note', message: null }]);

  const his = await openPage('/my-library/', await signedIn(boaz));
  await expectText(his, '#mlInboxBadge').toBe('1');
  // The inbox is reached through the notification this time, not through its own button.
  await his.click('#qvNotifBtn');
  await his.getByText('shared “Grace notes”').click();
  await press(his, 'Dismiss');
  await expectText(his, '#mlInboxBody .hub-state-title').toBe('All caught up!');
  await his.locator('#mlInboxBadge').waitFor({ state: 'hidden' });

  await his.keyboard.press('Escape');
  // From here the shares can't be read, and the inbox must say so instead of looking empty.
  await his.route('**/document_shares*', (route) => route.fulfill({ status: 500, json: {} }));
  // Another notification leads to the same place.
  await his.evaluate(() => location.assign('/my-library/#inbox'));
  await expectText(his, '#mlInboxBody').toContain('Could not load inbox.');
});

test('a note, a sermon and research that are sent together arrive whole', async () => {
  const [ruth, boaz] = await twoFriends();
  // The sermon is taken from the well-filled stores, so that it has sections and passages which
  // could get lost on the way.
  const { bx_docs_v1 } = filledStores();
  const refs = [{ ref: 'Luke 15:11-32', text: 'A certain man had two sons' }];
  const turns = [{ id: 't1', q: 'Why wait?', a: 'Wait on the LORD (Psalm 27:14).' }];
  const work = asStorage({
    bx_docs_v1,
    [NOTEBOOK]: { notes: [{ id: 'n1', title: 'Two sons', body: 'He ran to him', refs, updatedAt: 2000 }] },
    qv_chat_sessions_v1: { sessions: [{ id: 'c1', title: 'Waiting', turns }] },
  });
  const hers = await openPage('/my-library/', await signedIn(ruth, { storage: work }));
  const sent = ['Two sons', 'The True Vine', 'Waiting'];
  for (const title of sent) await hers.getByLabel(`Select ${title}`).check();
  await press(hers, 'Share');
  await hers.locator('.ml-friend').click();
  await hers.fill('#mlShareMessage', 'For Sunday');
  await press(hers, 'Send');
  // This is the notice without the addition about items that can't be shared: all three were sent.
  await notice(hers).toEqual(['Shared successfully!']);

  const his = await openPage('/my-library/', await signedIn(boaz));
  await expectText(his, '#qvNotifBadge').toBe('3');
  await his.click('#mlInboxBtn');
  for (const title of sent) {
    const row = his.locator('.ml-share', { hasText: title });
    await row.getByRole('button', { name: 'Import' }).click();
    // A row leaves the inbox when its import is done, which also keeps the three imports from
    // overlapping.
    await row.waitFor({ state: 'detached' });
  }
  await his.locator('#qvNotifBadge').waitFor({ state: 'hidden' });
  const { notes, activeNoteId } = await stored(his, NOTEBOOK);
  const [note] = notes;
  const gift = expect.stringContaining('For Sunday');
  expect(note).toMatchObject({ title: 'Two sons', body: 'He ran to him', refs, gift });
  // The imported note must not become the open one in the notebook.
  expect(activeNoteId, 'it takes nothing that other tools send').toBeNull();
  const [sermon] = await stored(his, 'bx_docs_v1');
  expect(sermon).toMatchObject({ title: 'The True Vine', mainText: 'John 15:1-8' });
  for (const text of ['For Sunday', 'Nothing looks so dead.', 'John 15:5'])
    expect(JSON.stringify(sermon)).toContain(text);
  const research = JSON.stringify(await stored(his, 'zan_topic_saved_v1'));
  for (const text of ['Waiting', 'For Sunday', 'Wait on the LORD (Psalm 27:14).'])
    expect(research).toContain(text);
  // The message goes with the gift and is shown on its card together with the sender.
  const card = his.locator('.ml-card', { hasText: 'Waiting' });
  expect(await card.innerText()).toMatch(/From .+: “For Sunday”/);

  await his.keyboard.press('Escape');
  await his.getByLabel('Select Waiting').check();
  // He sends the research on to the one from whom it came. She already has it, so her import must
  // recognise it and leave a single card.
  await press(his, 'Share');
  await his.locator('.ml-friend').click();
  await press(his, 'Send');
  await notice(his).toContain('Shared successfully!');
  await hers.reload();
  await hers.click('#mlInboxBtn');
  await press(hers, 'Import');
  await notice(hers).toContain('Waiting is already in your library.');
  expect(await hers.locator('.ml-card', { hasText: 'Waiting' }).count()).toBe(1);
});

test('a long passage that was cut on its way to a friend is whole again', async () => {
  const [ruth, boaz] = await twoFriends();
  const hers = await openPage('/my-library/', await signedIn(ruth));
  // The 38 characters repeated 300 times make 11,400, too long to be sent whole. They are also not
  // the real text of the psalm, which lets the check below tell where the text came from.
  const text = 'Blessed are the undefiled in the way, '.repeat(300);
  await hers.evaluate(
    ([text, friend]) =>
      window.QvFriends?.shareResourceWithFriends([friend], { type: 'verse', ref: 'Psalms 119', text }),
    [text, boaz.id] as const,
  );
  const his = await openPage('/my-library/', await signedIn(boaz));
  await his.click('#mlInboxBtn');
  await press(his, 'Import');
  await notice(his).toEqual(['Item imported to your library.']);
  const { notes } = await stored(his, NOTEBOOK);
  // The note has the psalm from verse 1 to verse 176, so the words were fetched anew by the
  // reference and not taken from what was sent.
  expect(notes[0].refs).toMatchObject([
    { ref: 'Psalms 119', text: expect.stringMatching(/^119:1 Blessed .*\n119:176 .* thy commandments\.$/s) },
  ]);
});

test('what its sender has taken back isn’t imported from an inbox that was open before, nor what nobody can tell of', async () => {
  const [ruth, boaz] = await twoFriends();
  const gift = { doc_type: 'notebook_note', doc_snapshot: { id: 'n1', title: 'Gleanings', body: 'Barley' } };
  const shares = () => ruth.client.from('document_shares');
  await shares().insert({ sender_id: ruth.id, recipient_id: boaz.id, ...gift });
  const page = await openPage('/my-library/', await signedIn(boaz));
  await page.click('#mlInboxBtn');
  await page.locator('.ml-share').waitFor();
  // The inbox already shows the share, but before an import the page asks whether it still stands.
  // Without an answer nothing is taken in.
  await page.route('**/document_shares*', (route) => route.abort());
  await press(page, 'Import');
  await notice(page).toEqual(["The account service can't be reached. Check your connection and try again."]);
  await page.unroute('**/document_shares*');
  // Taken back while the open inbox still lists it. The next import learns of this, says so and
  // removes the row.
  await shares().delete().eq('sender_id', ruth.id);
  await press(page, 'Import');
  await notice(page).toEqual([expect.stringContaining('no longer shares “Gleanings”.')]);
  await expectText(page, '#mlInboxBody .hub-state-title').toBe('All caught up!');
  // The notebook may not have been created at all, which counts as having no notes.
  expect((await stored(page, NOTEBOOK))?.notes ?? []).toEqual([]);
});

test('a gift that the inbox still lists after its import is said to be in the library, and is there once', async () => {
  const [ruth, boaz] = await twoFriends();
  // The snapshot has no id, so a second import has to recognise the note by something else.
  const gift = { doc_type: 'notebook_note', doc_snapshot: { title: 'Gleanings', body: 'Barley' } };
  await ruth.client.from('document_shares').insert({ sender_id: ruth.id, recipient_id: boaz.id, ...gift });
  const page = await openPage('/my-library/', await signedIn(boaz));
  await page.click('#mlInboxBtn');
  // Only the change of the share is refused, while reading it still works. The note is thus
  // stored, but the share can't be marked as dealt with.
  const refuse = (route: Route) => (route.request().method() === 'PATCH' ? route.abort() : route.fallback());
  await page.route('**/document_shares*', refuse);
  await press(page, 'Import');
  await notice(page).toEqual(['Item imported to your library. The inbox still lists it.']);
  // With the way clear, the same import is repeated. It has to report success and must not store
  // the note a second time.
  await page.unroute('**/document_shares*', refuse);
  await press(page, 'Import');
  await notice(page).toEqual(['Item imported to your library.']);
  expect((await stored(page, NOTEBOOK)).notes).toHaveLength(1);
});

test('a friend’s event says what it is and where it comes from, and brings the words of its passages', async () => {
  const [ruth, boaz] = await twoFriends();
  const hers = await openPage('/timeline/#event=flood', await signedIn(ruth));
  await hers.getByRole('button', { name: 'Event actions' }).click();
  await hers.getByRole('menuitem', { name: 'Share to a friend' }).click();
  // There is one friend, hence a single checkbox to tick.
  await hers.getByRole('dialog').getByRole('checkbox').check();
  await hers.getByRole('dialog').getByRole('button', { name: 'Share' }).click();
  const his = await openPage('/my-library/', await signedIn(boaz));
  await his.click('#mlInboxBtn');
  await expectText(his, '.ml-share').toMatch(/Event\s+Timeline\s+The Flood/);
  await press(his, 'Import');
  await notice(his).toEqual(['Item imported to your library.']);
  const { notes } = await stored(his, NOTEBOOK);
  expect(notes[0].body, 'the passages stand in the card').toBe('');
  // The date and the words of the passages are in the text of the card, and the tool it came from
  // is kept beside them.
  expect(notes[0].refs).toMatchObject([
    {
      ref: 'The Flood',
      text: expect.stringMatching(/^~2348 BC\nWater .* Ararat\.$/s),
      sourceTool: 'Timeline',
    },
  ]);
});

test('an event and an entry of the dictionary arrive in the reader’s own language, each once', async () => {
  const [ruth, boaz] = await twoFriends();
  // The first two gifts have the same id, once with a Spanish and once with an English title. The
  // id has to decide, so the second is found to be in the library already.
  const event = { type: 'event', id: 'pentecost', ref: 'Acts 2:4' };
  const entry = { type: 'word', id: 'H5799', title: 'Scapegoat', url: '/wordstudy/?e=scapegoat' };
  const his = await openPage('/my-library/', await signedIn(boaz));
  for (const [doc_snapshot, became] of [
    [
      { ...event, title: 'El día de Pentecostés', text: 'El Espíritu Santo' },
      'Item imported to your library.',
    ],
    [{ ...event, title: 'Day of Pentecost' }, 'Day of Pentecost is already in your library.'],
    [{ ...entry, text: 'Significado: azazel' }, 'Item imported to your library.'],
  ] as const) {
    const gift = { doc_type: 'qv_resource', doc_snapshot, sender_id: ruth.id, recipient_id: boaz.id };
    await ruth.client.from('document_shares').insert(gift);
    await his.reload();
    await his.getByRole('button', { name: 'Notifications' }).click();
    // The notification is expected with the title in the reader's language. Only the Spanish one
    // changes here; the others pass through as they are.
    const own = doc_snapshot.title.replace('El día de Pentecostés', 'Day of Pentecost');
    // From the second round on, two notifications can bear this title, so the first is enough.
    await his.locator('.qv-notif-item').getByText(`shared “${own}”`).first().waitFor();
    await his.keyboard.press('Escape');
    await his.click('#mlInboxBtn');
    await press(his, 'Import');
    await notice(his).toEqual([became]);
  }
  // Three gifts, two notes, the latest first. The texts are the reader's own English ones: neither
  // "Significado" nor the Spanish title has been kept.
  expect((await stored(his, NOTEBOOK)).notes).toMatchObject([
    { title: 'Scapegoat', refs: [{ text: expect.stringMatching(/^Meaning: /) }] },
    { title: 'Day of Pentecost', refs: [{ text: expect.stringContaining('The Holy Ghost fills') }] },
  ]);
});

test('what a friend sends is imported once, beside the user’s own work, and reaches the account', async () => {
  const [ruth, boaz] = await twoFriends();
  const research = { schema: 'explorer_research_v1', title: 'Research', turns: [{ q: 'Why?' }] };
  // Each gift has something awkward: a sermon with a section that is null, and a note with markup
  // in its title and an encrypted body.
  const gifts = [
    ['explorer_research', research],
    ['builder_doc', { id: 'd1', title: 'Sermon', sections: [null] }],
    ['notebook_note', { id: 'n1', title: '<i>Note</i>', body: '__ENC__:{}' }],
  ].map(([doc_type, doc_snapshot]) => ({
    ...{ sender_id: ruth.id, recipient_id: boaz.id },
    ...{ doc_type, doc_snapshot },
  }));
  await ruth.client.from('document_shares').insert(gifts);
  const page = await openPage('/my-library/', await signedIn(boaz, { storage }));
  const rowOf = (title: string) => page.locator('.ml-share', { hasText: title });
  const takeIn = (title: string) => rowOf(title).getByRole('button', { name: 'Import' }).click();
  await page.click('#mlInboxBtn');
  await settle(page);

  // Fills the device's storage, so the note can't simply be written there. The import must still
  // succeed and reach the account before the room is made again.
  await exhaustDevice(page);
  await takeIn('<i>Note</i>');
  await rowOf('<i>Note</i>').waitFor({ state: 'detached' });
  await settle(page);
  await page.evaluate(() => localStorage.removeItem('ballast'));
  await page.reload();
  await page.click('#mlInboxBtn');
  for (const title of ['Sermon', 'Research']) {
    await takeIn(title);
    await rowOf(title).waitFor({ state: 'detached' });
  }
  await notice(page).toEqual(['Item imported to your library.']);
  // The latest import comes first, and the user's own note and verse remain below. The title with
  // markup is shown as it was written.
  await titles(page).toEqual(['Research', 'Sermon', '<i>Note</i>', 'Grace notes', 'John 3:16']);
  // The gift had no such flag; that the note is encrypted had to be recognised from its body.
  expect((await stored(page, NOTEBOOK)).notes).toMatchObject([{ encrypted: true }, { body: 'Unearned' }]);

  // Joins whatever the account has saved for him into one text, since the three titles lie in the
  // saves of different tools.
  async function inAccount(): Promise<string> {
    await settle(page);
    return JSON.stringify((await boaz.client.from('user_saves').select('data')).data);
  }
  for (const title of ['<i>Note</i>', 'Sermon', 'Research']) {
    await expect.poll(inAccount).toContain(`"${title}"`);
  }

  // What is said to it this time isn't lost.
  const further = { ...research, turns: [{ q: 'Why?' }, { q: 'How long?' }] };
  // The same three come again, each with something new: the research has a further question, the
  // other two a message. An import that merely said "already there" would drop these.
  const again = [
    { ...gifts[0], doc_snapshot: further },
    ...gifts.slice(1).map((gift) => ({ ...gift, message: 'Look' })),
  ];
  await ruth.client.from('document_shares').insert(again);
  await page.reload();
  await page.click('#mlInboxBtn');
  for (const title of ['<i>Note</i>', 'Sermon', 'Research']) {
    await takeIn(title);
    await rowOf(title).waitFor({ state: 'detached' });
    await notice(page).toContain(`${title} was already in your library. What is new was added to it.`);
  }
  const [[note], [sermon]] = [(await stored(page, NOTEBOOK)).notes, await stored(page, 'bx_docs_v1')];
  // The pattern allows one line only, so the message has been added once.
  for (const { gift } of [note, sermon]) expect(gift).toMatch(/^From [^\n]+: “Look”$/);
  // Same cards in the same order: the second round has added no item and moved none.
  await titles(page).toEqual(['Research', 'Sermon', '<i>Note</i>', 'Grace notes', 'John 3:16']);
});

test('Quick Jump finds a note, a sermon, a study and a goal by a word, and opens each in its tool', async () => {
  // None of the four is the first of its tool, which might be shown without being asked for.
  const other = { id: 'other', title: 'Other', updated: 2, updatedAt: 2 };
  // The word searched for stands in a different place each time: in the body of the note, the
  // title of the sermon, a tag of the study and the title of the goal.
  const work = asStorage({
    [NOTEBOOK]: { notes: [other, { id: 'n1', title: 'Gleanings', body: 'Among the barley' }] },
    bx_docs_v1: [other, { id: 'd1', title: 'The barley harvest', updated: 1 }],
    qv_journey_studies_v1: { studies: [other, { id: 's1', title: 'Bethlehem', tags: ['barley'] }] },
    qv_journey_goals_v1: { goals: [{ id: 'g1', title: 'Learn about barley' }] },
  });
  const page = await openPage('/my-library/', { storage: { ...work, ...signedInOffline() } });
  async function jumpTo(title: string, tool: string): Promise<void> {
    // Pressed on whatever page the last jump led to, so the shortcut is tried in the tools, too,
    // and not only in the library.
    await page.keyboard.press('Control+k');
    await page.fill('#qjmInput', 'barley');
    const rows = page.getByRole('dialog').getByRole('option');
    await rows.getByText('Gleanings').waitFor();
    await rows.getByText(title).click();
    // Only the path is compared, since what follows it differs with the item that is opened.
    await page.waitForURL((url) => url.pathname === tool);
  }

  await jumpTo('Gleanings', '/notebook/');
  await expect.poll(() => page.inputValue('#nb-body')).toBe('Among the barley');
  await jumpTo('The barley harvest', '/builder/');
  await expect.poll(() => page.inputValue('#docTitle')).toBe('The barley harvest');
  await jumpTo('Learn about barley', '/journey/');
  await expectText(page, '#jnApp').toContain('Learn about barley');
  // This jump starts and ends in the same tool, so the wait for the path proves nothing here. The
  // dialog below shows that the study was opened.
  await jumpTo('Bethlehem', '/journey/');
  await page.getByRole('dialog', { name: 'Bethlehem' }).waitFor();
});
