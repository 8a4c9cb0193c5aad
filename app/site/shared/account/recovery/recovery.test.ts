/*
 * Runs data recovery in real pages against the test service, from the click on a save point to
 * what the devices and the account hold afterwards. Most tests give a user saves that are a day
 * old, change or delete something, and restore the last point in the list. Others hold, refuse or
 * drop single requests to stop a restore at a chosen moment, and then write elsewhere. The local
 * key “qv_restoring_v1” is there while a restore is under way, so the tests wait for it to go
 * where no dialog can tell them.
 */
import { gunzipSync, gzipSync } from 'node:zlib';
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import { newClient, signUp, type TestUser } from '../../../../../backend/testing';
import { firstNotes, openBuilder, withDocs } from '../../../../../tools/testing/builder';
import { shareToWrite, studyTogether } from '../../../../../tools/testing/collab';
import { card, fromCardMenu, press, stored } from '../../../../../tools/testing/notebook-page';
import { asksBeforeLeaving, openModule, openPage } from '../../../../../tools/testing/page';
import { lookAgain, service, settle, signedIn } from '../../../../../tools/testing/service';
import { HOUR } from '../../../lib/basics/dates';
import { partOf } from '../../../lib/store/parts';
import { notesBeforeLocks } from './locked-texts';

const note = { t: 'God so loved', m: 1 };
const highlight = {
  id: 'h',
  type: 'highlight',
  ref: 'John 3:16',
  color: 'blue',
  note: '',
  tool: 'read',
  at: 1,
};
/**
 * Two tools that the reader's page can both show and change, so one page is enough to delete them
 * and to see them come back.
 */
const saves = { library: { items: [highlight], recent: [] }, bible_notes: { 'JHN.3.16': note } };

/** An account that held these tools yesterday, and holds them still. */
async function userWith(data: Record<string, unknown>): Promise<TestUser> {
  // The rows are written as the user, but only the service's key may move them into the past. The
  // age puts their save point behind whatever a test saves later, so it is the last one in the
  // list.
  const user = await signUp(service);
  const rows = Object.entries(data).map(([tool, value]) => ({ user_id: user.id, tool, data: value }));
  await user.client.from('user_saves').insert(rows);
  await newClient(service, service.serviceKey).rpc('test_age_saves', { p_user: user.id, p_by: '1 day' });
  return user;
}

/**
 * Each call signs in anew and opens a page of its own, so two calls for one user stand for two
 * devices. For a second window of the same device, the tests take newPage() from the context
 * instead.
 */
async function openReader(user: TestUser): Promise<Page> {
  const page = await openPage('/read/#b=JHN&c=3', await signedIn(user));
  await settle(page);
  return page;
}

/**
 * Gives the highlight's colour and the note's text: “blue” and “God so loved” while both are
 * there, undefined and an empty text once they are deleted.
 */
const kept = (page: Page) =>
  page.evaluate(() => [window.ZanLibrary?.list('highlight')[0]?.color, window.QvNotesAPI?.text('JHN.3.16')]);

/**
 * Waits for both to be there first: toggling a highlight that hasn't arrived yet would add it
 * instead of taking it away.
 */
async function deleteBoth(page: Page): Promise<void> {
  await expect.poll(() => kept(page)).toEqual(['blue', note.t]);
  await page.evaluate(() => {
    window.ZanLibrary?.toggleHighlight('John 3:16');
    window.QvNotesAPI?.remove('JHN.3.16');
  });
  await settle(page);
}

/** A page without any tool's store. */
async function openPlain(page: Page): Promise<void> {
  // The address lies within the site, so the page shares storage and sign-in with the other pages
  // of its context, though it loads nothing but the account's script.
  await page.route('**/plain/', (route) =>
    route.fulfill({
      contentType: 'text/html',
      body: '<meta charset="utf-8"><body><script src="/shared/account.js"></script>',
    }),
  );
  await page.goto('/plain/');
}

/**
 * Gives the dialog without waiting for its list. A test that counts rows or expects none has to
 * wait for something in it first.
 */
async function openRecovery(page: Page) {
  await page.locator('#acctBtn').click();
  await page.getByRole('button', { name: 'Data recovery' }).click();
  return page.getByRole('dialog', { name: 'Data Recovery' });
}

// The accent is a third tool that is changed, not deleted, so the test also sees an older value
// replace a newer one. The first two tries meet one refusal each, which shows that “Retry” goes on
// from a partial failure.
test('deleted highlights and notes are back on both devices, and stay', async () => {
  const user = await userWith({ ...saves, accent: { accent: '#225588' } });
  const [home, office] = [await openReader(user), await openReader(user)];
  await home.evaluate(() => window.ZanAccent?.set('#118833'));
  await deleteBoth(home);
  // The other device must have taken over the deletion before the restore. Otherwise its old copy
  // could pass for one that came back.
  await lookAgain(office);
  expect(await kept(office)).toEqual([undefined, '']);

  const yesterday = (await openRecovery(home)).getByRole('listitem').last();
  await yesterday.getByText('Full Account — 3 tools').waitFor();
  const refuse = (route: Route) => route.fulfill({ status: 500, json: { message: 'broken' } });
  // Answers one request only, so the next try reaches the service.
  await home.route('**/qv_get_account_snapshot*', refuse, { times: 1 });
  await yesterday.getByRole('button', { name: 'Restore All' }).click();
  await yesterday.getByText(/Could not be restored: .*Highlights and bookmarks/).waitFor();
  // This time the save point can be read and only the verse notes fail, so the message must name
  // them alone.
  await home.route('**/user_saves*bible_notes*', (route) => route.abort(), { times: 1 });
  await yesterday.getByRole('button', { name: 'Retry' }).click();
  await yesterday.getByText('Could not be restored: Verse notes.').waitFor();
  await yesterday.getByRole('button', { name: 'Retry' }).click();
  await yesterday.getByRole('button', { name: '✓ All Restored', disabled: true }).waitFor();

  // Each device looks again after the other. The second look at the office shows that nothing
  // which home did in between has deleted the things once more.
  for (const page of [office, home, office]) {
    await lookAgain(page);
    expect(await kept(page)).toEqual(['blue', note.t]);
    expect(await page.evaluate(() => localStorage.zan_accent_v1)).toBe('#225588');
  }

  // Opening the dialog anew drops the result of the last restore. This one finds everything as the
  // save point has it, which counts as done, with nothing changed.
  await home.getByRole('button', { name: 'Close', exact: true }).click();
  const again = (await openRecovery(home)).getByRole('listitem').last();
  await again.getByRole('button', { name: 'Restore All' }).click();
  await again.getByRole('button', { name: 'Nothing to restore', disabled: true }).waitFor();
});

// Goes through the three outcomes of keeping the present: changes that can't be sent, a save point
// that can't be made, and success. Only the last may touch the goal.
test('what stood there right before a restore can be had back, and none begins where the account can’t keep it', async () => {
  const goal = { id: 'g', title: 'Read Ruth', note: 'As it was yesterday', createdAt: 1, updatedAt: 1 };
  const page = await openPage(
    '/journey/',
    await signedIn(await userWith({ journey_goals: { goals: [goal] } })),
  );
  await settle(page);
  const note = () => page.evaluate(() => window.JourneyGoals?.get('g')?.note);
  const write = (note: string) =>
    page.evaluate((note) => void window.JourneyGoals?.update('g', { note }), note);
  await expect.poll(note).toBe(goal.note);
  await write('Boaz');
  await settle(page);
  // Not settled on purpose: this text is still to be sent when the restore begins, so keeping the
  // present has to send it first.
  await write('Boaz redeems the field');

  const dialog = await openRecovery(page);
  const restore = () =>
    dialog
      .getByRole('listitem')
      .last()
      .getByRole('button', { name: /Restore All|Retry/ })
      .click();
  // Reading still works, so the page knows the account's state and only fails to write to it.
  const refuse = (route: Route) =>
    route.request().method() === 'GET' ? route.fallback() : route.fulfill({ status: 500, json: {} });
  // Changes can go out by either of two ways, and both have to be closed for the tool to be named
  // as lacking.
  await page.route('**/user_saves*journey_goals*', refuse);
  await page.route('**/qv_batch_save*', refuse);
  await restore();
  await dialog.getByText('your account still lacks your latest changes in: Goals.').waitFor();
  await page.unroute('**/user_saves*journey_goals*');
  // Now the goal can be saved, but the request for a save point fails once. That gives an empty
  // list of lacking tools, and so the other message.
  await page.route('**/qv_snapshot_before_restore*', refuse, { times: 1 });
  await restore();
  await dialog.getByText('your account couldn’t first keep what you have now').waitFor();
  // Neither of the two refused tries has changed what stands on the device.
  expect(await note()).toBe('Boaz redeems the field');
  await restore();
  await dialog.getByRole('button', { name: '✓ All Restored' }).waitFor();
  expect(await note()).toBe(goal.note);

  await dialog.getByRole('button', { name: 'Close' }).click();
  // The save point that was made right before the restore. It must hold the last text, which had
  // not been sent when the first try began.
  const before = (await openRecovery(page)).getByRole('listitem').filter({ hasText: 'before a restore' });
  await before.getByRole('button', { name: 'Restore All' }).click();
  await before.getByRole('button', { name: '✓ All Restored' }).waitFor();
  expect(await note()).toBe('Boaz redeems the field');
});

// The restore itself works; only saving its result is refused. So the row counts as done, but its
// button speaks of this device alone, and the reason stands below.
test('what is back on this device, but has no room in the account, is told', async () => {
  const page = await openReader(await userWith(saves));
  await deleteBoth(page);
  const json = { message: 'An account holds at most 48 megabytes.' };
  // Only writes of this one tool are refused, so the notes reach the account and aren't named in
  // the message.
  await page.route('**/user_saves*library*', (route) =>
    route.request().method() === 'GET' ? route.fallback() : route.fulfill({ status: 400, json }),
  );
  const yesterday = (await openRecovery(page)).getByRole('listitem').last();
  await yesterday.getByRole('button', { name: 'Restore All' }).click();
  await yesterday.getByRole('button', { name: '✓ Restored on this device', disabled: true }).waitFor();
  expect(await yesterday.getByRole('status').innerText()).toBe(
    'Your account is full, so “Highlights and bookmarks” can’t all be saved. Delete something in any tool, and all of it is saved.',
  );
});

test('of several save points of one minute, each tells which is from before a deletion', async () => {
  const tools = ['notebook', 'library'];
  // From the latest to the earliest, as the view expects them. 09:18:40 is the last of its minute
  // and stays plain; the two before it share that minute, so they get seconds and a reason. 39.999
  // must be shown as 39, not rounded up to 40.
  const points = ['09:19:02', '09:18:40', '09:18:39.999', '09:18:07'].map((time, id) => ({
    id,
    snapshot_at: `2026-03-01T${time}Z`,
    tools,
  }));
  const replies = { '**/user_account_snapshots*': points };
  const page = await openPage('/read/', await signedIn(await signUp(service), { replies }));
  const dialog = await openRecovery(page);
  await dialog.getByRole('listitem').first().waitFor();
  const moments = await dialog.getByRole('listitem').locator('small').allTextContents();
  // Cuts off the day up to the first dot, and leaves a second dot with the reason in place.
  expect(moments.map((moment) => moment.replace(/^.*? · /, ''))).toEqual([
    '09:19 AM',
    '09:18 AM',
    '09:18:39 AM · before a deletion',
    '09:18:07 AM · before a deletion',
  ]);
});

// Three notes, three cases: Boaz is deleted before the restore and comes back, Ruth is rewritten
// during it and keeps the new text, Naomi is deleted during it and stays away.
test('what one writes while a save point comes back stays, here and on another device', async () => {
  const notes = ['Ruth', 'Boaz', 'Naomi'].map((id) => ({
    id,
    title: id,
    body: `${id} gleans`,
    updatedAt: 1,
  }));
  const user = await userWith({ ...saves, notebook: { version: 1, folders: [], notes } });
  const [page, office] = [await openPage('/notebook/', await signedIn(user)), await openReader(user)];
  await settle(page);
  // Deletes as a user does, by the card's menu and the question after it, and settles the page so
  // that the deletion is over before the next step.
  const remove = async (id: string) => {
    await fromCardMenu(page, id, 'Delete note');
    await press(page, 'Delete');
    await settle(page);
  };
  await remove('Boaz');
  await card(page, 'Ruth').click();
  await expect.poll(() => page.locator('#nb-body').inputValue()).toBe('Ruth gleans');
  const yesterday = (await openRecovery(page)).getByRole('listitem').last();
  let goOn = () => {};
  // The function given to a Promise runs at once, so goOn already ends the wait by the time
  // anything can call it.
  const held = new Promise<void>((resolve) => {
    goOn = resolve;
  });
  // The restore has begun but can't learn what the save point holds until goOn is called.
  // Everything up to there happens while it is under way.
  await page.route('**/qv_get_account_snapshot*', (route) => held.then(() => route.continue()));
  await yesterday.getByRole('button', { name: 'Restore All' }).click();
  // The restore doesn't depend on the dialog and goes on without it.
  await page.getByRole('button', { name: 'Close', exact: true }).click();

  await page.locator('#nb-title').fill('Ruth and Naomi');
  await page.locator('#nb-body').fill('Ruth gleans until even');
  await remove('Naomi');
  // A change from another device during the restore counts as well: the highlight that it takes
  // away must not return, though the save point has it.
  await office.evaluate(() => window.ZanLibrary?.toggleHighlight('John 3:16'));
  await settle(office);
  goOn();
  // With the dialog closed, this key is the sign that the restore is over.
  await expect.poll(() => page.evaluate(() => localStorage.qv_restoring_v1)).toBeUndefined();
  const present = await stored(page);
  expect(present.notes.map(({ title, body }) => `${title}: ${body}`).sort()).toEqual([
    'Boaz: Boaz gleans',
    'Ruth and Naomi: Ruth gleans until even',
  ]);
  await lookAgain(office);
  expect(await kept(office)).toEqual([undefined, note.t]);
});

// The restore runs in a plain page that has no notebook, while the notebook is open beside it in
// the same browser. What is written there after the click is newer than the wish to restore, so it
// wins.
test('what one writes in another window right after "Restore All" stays, too', async () => {
  const ruth = { id: 'Ruth', title: 'Ruth', body: 'Ruth gleans', updatedAt: 1 };
  const user = await userWith({ notebook: { version: 1, folders: [], notes: [ruth] } });
  const notebook = await openPage('/notebook/', await signedIn(user));
  await settle(notebook);
  await card(notebook, 'Ruth').click();
  // The same context, so both windows work on one storage.
  const page = await notebook.context().newPage();
  let goOn = () => {};
  const held = new Promise<void>((resolve) => {
    goOn = resolve;
  });
  // It is still to hear what the account has.
  await page.route('**/rest/v1/user_saves*', (route) => held.then(() => route.continue()));
  await openPlain(page);
  const yesterday = (await openRecovery(page)).getByRole('listitem').last();
  // Clicked while the answers about the account's saves are still held back. The text below is
  // written after this click, but before the restore can do its work.
  await yesterday.getByRole('button', { name: 'Restore All' }).click();

  await notebook.locator('#nb-body').fill('Ruth gleans until even');
  await settle(notebook);
  goOn();
  await expect.poll(() => page.evaluate(() => localStorage.qv_restoring_v1)).toBeUndefined();
  expect((await stored(notebook)).notes.map(({ body }) => body)).toEqual(['Ruth gleans until even']);
});

// An old note lies in a part, which is kept in a database instead of with the recent notes. The
// test makes that database slow, and checks that a restore can't start from an incomplete picture
// and so bring back what is deleted right after.
test('an old note that one deletes in another window right after "Restore All" stays deleted, however slow the disk', async () => {
  const old = { id: 'old', title: 'Grace upon grace', body: 'John 1:16', updatedAt: 1 };
  // A part is JSON, packed with gzip and written as base64. Its name follows from the note's id,
  // so it is asked from partOf and not written out.
  const part = gzipSync(JSON.stringify({ notes: [old] })).toString('base64');
  const user = await userWith({ [partOf('notebook', 'old')]: part });
  const notebook = await openPage('/notebook/', await signedIn(user));
  await settle(notebook);
  await card(notebook, 'old').waitFor();
  const page = await notebook.context().newPage();
  // Must come before the plain page opens, so that the page's first look into the database has to
  // wait.
  await notebook.evaluate(holdParts);
  await openPlain(page);
  const dialog = await openRecovery(page);
  // The plain page has a store for the notebook although it shows none. From here on, it waits for
  // the disk alone.
  await page.waitForFunction(() => window.__qvStores?.has('bible_study_notebook_v1'));
  await settle(page, 'syncing');
  await page.clock.runFor(1000);
  // After a second on the page's clock there is still no save point to click, as the older notes
  // haven't been read.
  expect(await dialog.getByRole('listitem').count()).toBe(0);
  await notebook.evaluate(() => dispatchEvent(new Event('test:parts')));

  await dialog.getByRole('listitem').last().getByRole('button', { name: 'Restore All' }).click();
  // The deletion falls after the click and before the restore has ended, so it must outlast it.
  await fromCardMenu(notebook, 'old', 'Delete note');
  await press(notebook, 'Delete');
  await expect.poll(() => page.evaluate(() => localStorage.qv_restoring_v1)).toBeUndefined();
  expect(await card(notebook, 'old').count()).toBe(0);
});

/** Lets nobody read the database of older records until the event "test:parts". */
async function holdParts(): Promise<void> {
  // Runs inside the page, so it can use nothing from this module. Without a version, open() takes
  // the database as it is.
  const request = indexedDB.open('qv-parts-v1');
  await new Promise((resolve) => request.addEventListener('success', resolve));
  const parts = request.result.transaction('parts', 'readwrite').objectStore('parts');
  let isHeld = true;
  const goOn = () => {
    // A transaction ends when no request is left in it. Asking for the next count from within the
    // answer to the last keeps it open, and as it may write, all others on this store have to
    // wait. Once isHeld is false no request follows, and it ends by itself.
    if (isHeld) parts.count().onsuccess = goOn;
  };
  goOn();
  addEventListener('test:parts', () => {
    isHeld = false;
  });
}

// The restore runs on a page that has only the account's script. Its results must reach an open
// reader on the same device, a new device, and a tool whose page was never opened here.
test('tools that the page doesn’t have are restored with it, and no page has to be opened for them', async () => {
  const user = await userWith({
    ...saves,
    zan_rp_sessions_v1: [{ bid: 'RUT', chapter: 1, ts: 1 }],
    split_workspaces: [{ id: 'w1', name: 'Acts Study', ts: 1, L: '/read/', R: '/atlas/', r: 50 }],
  });
  const reader = await openReader(user);
  await deleteBoth(reader);
  // Empties the workspaces in the account directly, since no page with that tool is open to do it.
  await user.client.from('user_saves').update({ data: [] }).eq('tool', 'split_workspaces');
  const page = await reader.context().newPage();
  await openPlain(page);
  const yesterday = (await openRecovery(page)).getByRole('listitem').last();
  await yesterday.getByRole('button', { name: 'Restore All' }).click();
  await yesterday.getByRole('button', { name: '✓ All Restored' }).waitFor();

  await expect.poll(() => kept(reader)).toEqual(['blue', note.t]);
  await settle(reader);
  // A new device has nothing but what the account gives it, so this shows that the restored things
  // were saved and not only put on the first device.
  expect(await kept(await openReader(user))).toEqual(['blue', note.t]);
  await page.goto('/split/');
  await expect.poll(() => page.evaluate(() => localStorage.qv_split_workspaces_v1)).toContain('Acts Study');
});

// The account has a part with older notes but no row for the notebook itself, and a restore
// mustn't take that for having no notes at all.
test('older notes are back though no recent one was ever saved', async () => {
  const note = { id: 'old', title: 'Grace upon grace', body: 'John 1:16', updatedAt: 1 };
  const part = gzipSync(JSON.stringify({ notes: [note] })).toString('base64');
  const user = await userWith({ 'notebook~05': part });
  // Comes after userWith has aged the saves, so yesterday's save point still holds the part while
  // the present doesn't.
  await user.client.from('user_saves').delete().eq('tool', 'notebook~05');
  const page = await openPage('/notebook/', await signedIn(user));
  await settle(page);
  const yesterday = (await openRecovery(page)).getByRole('listitem').last();
  await yesterday.getByRole('button', { name: 'Restore All' }).click();
  await yesterday.getByRole('button', { name: '✓ All Restored' }).waitFor();
  await page.getByText('Grace upon grace').first().waitFor();
});

// The question before a sign-out names what would be lost. Here that is the restore, and no text,
// since nothing is being written.
test('a sign-out that would cut a restore short says so', async () => {
  const page = await openReader(await userWith(saves));
  const yesterday = (await openRecovery(page)).getByRole('listitem').last();
  // A handler that neither answers nor passes on leaves the request open, so the restore stays
  // under way until the test ends.
  await page.route('**/qv_get_account_snapshot*', () => {});
  await yesterday.getByRole('button', { name: 'Restore All' }).click();
  await page.getByRole('button', { name: 'Close' }).click();
  await page.locator('#acctBtn').click();
  await page.getByRole('button', { name: 'Sign Out' }).click();
  const question = page.getByRole('alertdialog');
  await question.getByText('Data recovery, which is still under way').waitFor();
  expect(await question.innerText()).not.toContain('A text on this page');
});

// The first window is closed in the middle of its work. The next page of the same device has to
// find the unfinished restore, end it and say so.
test('a restore whose window is closed goes on with the next page', async () => {
  const user = await userWith(saves);
  const page = await openReader(user);
  await deleteBoth(page);
  const yesterday = (await openRecovery(page)).getByRole('listitem').last();
  // Resolves as soon as the restore asks for the verse notes. The request gets no answer, so the
  // window is closed at just that point.
  const isHeld = new Promise<void>((resolve) => {
    void page.route('**/user_saves*bible_notes*', () => resolve());
  });
  await yesterday.getByRole('button', { name: 'Restore All' }).click();
  await isHeld;
  expect(await asksBeforeLeaving(page)).toBe(true);
  const next = await page.context().newPage();
  await page.close();

  // What the device has is back, however long the account takes.
  const refuse = (route: Route) => (route.request().method() === 'GET' ? route.continue() : route.abort());
  // The account takes no writes from this page, so the message can only depend on what is back on
  // the device.
  await next.route('**/rest/v1/user_saves*', refuse);
  await next.goto('/read/#b=JHN&c=3');
  await next.getByText('Data recovery was cut short, and is complete now.').waitFor();
  expect(await kept(next)).toEqual(['blue', note.t]);
  expect(await next.evaluate(() => localStorage.qv_restoring_v1)).toBeUndefined();
});

// The window is closed once before the save point is read and once while tools are being written.
// In both cases a change that another device makes in the gap has to outlast the restore's second
// half.
test.each([
  ['before anything is back', '**/qv_get_account_snapshot*'],
  ['amid its work', '**/user_saves*bible_notes*'],
])(
  'a restore that is closed %s leaves what another device writes before the next page goes on with it, whatever its clock says',
  async (_, request) => {
    const user = await userWith(saves);
    const page = await openReader(user);
    const setTag = (on: Page, tag: string) =>
      on.evaluate((tag) => window.QvNotesAPI?.setTags('JHN.3.16', [tag]), tag);
    await expect.poll(() => kept(page)).toEqual(['blue', note.t]);
    // Gives the note a state that is newer than the save point. In the end neither this tag nor
    // the save point's lack of one may stand, only what the office writes.
    await setTag(page, 'harvest');
    await settle(page);
    const office = await openReader(user);
    // The office's clock is an hour behind, so by its times the tag “grace” would seem older than
    // the restore and even older than “harvest”. Whoever decides by comparing those times alone
    // loses it.
    await office.clock.setSystemTime(Date.now() - HOUR);
    const yesterday = (await openRecovery(page)).getByRole('listitem').last();
    await yesterday.waitFor();
    const isHeld = new Promise<void>((resolve) => {
      void page.route(request, () => resolve());
    });
    await yesterday.getByRole('button', { name: 'Restore All' }).click();
    await isHeld;
    const next = await page.context().newPage();
    await page.close();

    // Written after the first window is gone and before the next page takes over the restore.
    await setTag(office, 'grace');
    await settle(office);
    await next.goto('/read/#b=JHN&c=3');
    await next.getByText('Data recovery was cut short, and is complete now.').waitFor();
    await settle(next);
    expect(await next.evaluate(() => window.QvNotesAPI?.tags('JHN.3.16'))).toEqual(['grace']);
  },
);

// Two people have one sermon open, and its owner restores it. The older text must reach both, and
// what the friend has added since must still be there.
test('a sermon that all write in just now is back for all, and what a friend is writing there stays', async () => {
  const notes = 'He calls his own sheep by name.';
  const sermon = { id: 'd', title: 'Shepherd', sections: [{ id: 's', kind: 'point', notes }] };
  // withDocs gives the documents as the text that local storage would hold; the account stores the
  // value itself, so it is parsed first.
  const user = await userWith({ sermon_builder_docs: JSON.parse(withDocs(sermon).bx_docs_v1 ?? '') });
  const ann = await openBuilder([], await signedIn(user));
  const ben = await openPage('/read/', await signedIn(await signUp(service)));
  await settle(ann);
  await ben.evaluate(() => window.CloudAccount?.ready);
  await studyTogether(ann, ben);
  await shareToWrite(ann, 'Shepherd');
  await ben.evaluate(() => window.QvCollabPanel?.open('mirror'));
  const text = ben.locator('.qv-collab-panel [data-section="s"]');
  // The friend sees yesterday's text before the owner spoils it, so the next check can't pass on a
  // panel that was never filled.
  await expect.poll(() => text.inputValue()).toBe(notes);
  await firstNotes(ann).fill('Oops.');
  await expect.poll(() => text.inputValue()).toBe('Oops.');
  await ben.clock.runFor(60_000);
  await ann.clock.runFor(60_000);
  await settle(ann);
  // Puts the cursor at the end, so the words are added to the text and don't land inside it.
  await text.press('Control+End');
  await ben.keyboard.type(' Ben is here.');
  await expect.poll(() => firstNotes(ann).innerText()).toBe('Oops. Ben is here.');

  const yesterday = (await openRecovery(ann)).getByRole('listitem').last();
  await yesterday.getByRole('button', { name: 'Restore All' }).click();
  await yesterday.getByRole('button', { name: '✓ All Restored' }).waitFor();
  // The restore undoes “Oops.” and leaves the friend's addition: “Oops. Ben is here.” becomes “He
  // calls his own sheep by name. Ben is here.” Putting back the whole older text would have lost
  // the last words.
  for (const shown of [() => text.inputValue(), () => firstNotes(ann).innerText()])
    await expect.poll(shown).toBe(`${notes} Ben is here.`);
});

// Fills a notebook until older notes move into parts, locks one of them and deletes all. After the
// restore, each other note has its text again, the locked one is back as locked, and its words are
// in no save point.
test('one locked note costs no other its past, and its own text is nowhere', async () => {
  const user = await signUp(service);
  // Each text has more than 1,500 characters, which makes over 200,000 for the 150 notes. Only n3
  // begins with “secret”, so that word betrays its text wherever it is left.
  const text = (id: string) => `${id === 'n3' ? 'secret' : id} ${'and the word '.repeat(120)}`;
  // Each note is a little newer than the one before, so n0 is the oldest and n3 is among the older
  // ones.
  const notes = Array.from({ length: 150 }, (_, index) => ({
    id: `n${index}`,
    title: `Note ${index}`,
    body: text(`n${index}`),
    updatedAt: index + 1,
  }));
  const storage = { bible_study_notebook_v1: JSON.stringify({ version: 1, folders: [], notes }) };
  const page = await openPage('/notebook/', await signedIn(user, { storage }));
  /** Lets the older notes go into their parts, and those into the account. */
  const rest = async () => {
    // The page's clock goes on by single seconds, which gives the page a chance to work between
    // them, and the last step settles what came of it.
    for (let seconds = 0; seconds < 25; seconds++) await page.clock.runFor(1000);
    await settle(page);
  };
  const partsAfterOpening = async () => {
    await settle(page);
    await page.reload();
    await rest();
    return (await user.client.from('user_saves').select('tool').like('tool', 'notebook~%')).data;
  };
  /** Changes the notebook, and gives the texts that it had. */
  const notebook = (change?: 'lock' | 'delete') =>
    page.evaluate((change) => {
      type Notebook = { notes: { id: string; body: string }[] };
      type Store = { read(): Notebook; write(value: Notebook, removed: string[]): void };
      // Works on the store that the page itself uses, so its changes go the same way to the disk
      // and the account as those of the notebook.
      const store = (window.__qvStores as Map<string, unknown>).get('bible_study_notebook_v1') as Store;
      const { notes, ...rest } = store.read();
      const ids = notes.map(({ id }) => id);
      // A locked note as the store keeps it: a sealed body, no history, and a new time that makes
      // it the latest version.
      const sealed = { body: '__ENC__:{}', encrypted: true, history: [], updatedAt: Date.now() };
      const withLocked = notes.map((note) => (note.id === 'n3' ? { ...note, ...sealed } : note));
      // The ids go along, as a note that is merely missing from the new value isn't thereby named
      // as removed.
      if (change === 'delete') store.write({ ...rest, notes: [] }, ids);
      if (change === 'lock') store.write({ ...rest, notes: withLocked }, []);
      // The notes were read before the change, so these are the texts from before it. A call
      // without a change just reads.
      return Object.fromEntries(notes.map(({ id, body }) => [id, body]));
    }, change);
  // A notebook that opens before the account has answered keeps all notes together until it opens again.
  await expect.poll(partsAfterOpening, { timeout: 150_000 }).not.toEqual([]);
  // Only now does the past begin: the parts exist, and the save point of yesterday holds n3 still
  // unlocked.
  await newClient(service, service.serviceKey).rpc('test_age_saves', { p_user: user.id, p_by: '1 day' });
  await notebook('lock');
  await rest();
  await notebook('delete');
  await rest();
  // Everything is gone from the notebook, so whatever is there after the restore has come from the
  // save point.
  expect(await notebook()).toEqual({});

  const yesterday = (await openRecovery(page)).getByRole('listitem').last();
  await yesterday.getByRole('button', { name: 'Restore All' }).click();
  await yesterday.getByRole('button', { name: '✓ All Restored' }).waitFor();
  // The restore gives n3 back in its locked form, not with the text that the save point first had.
  const bodies = notes.map(({ id, body }) => [id, id === 'n3' ? '__ENC__:{}' : body]);
  expect(await notebook()).toEqual(Object.fromEntries(bodies));

  const earlierParts = async () => {
    const { data } = await user.client.from('user_account_snapshots').select('data');
    expect(JSON.stringify(data)).not.toContain('secret');
    // A tilde in the name marks a part. Its data stays packed, so the search just above can't see
    // into it; the loop below unpacks it for that.
    return (data ?? []).flatMap((point) =>
      Object.entries(point.data).flatMap(([name, part]) => (name.includes('~') ? [part] : [])),
    );
  };
  // What is being sealed is in no save point.
  await expect.poll(earlierParts).not.toContain(null);
  const packed = await earlierParts();
  // Without any part the loop would check nothing and pass.
  expect(packed).not.toEqual([]);
  for (const part of packed)
    expect(gunzipSync(Buffer.from(String(part), 'base64')).toString()).not.toMatch(/secret/);
});

// Locking a note leaves earlier versions in the account that still have to be sealed. The session
// ends before that happens, once by a sign-out and once by hours going by, and no such version may
// be left over in either case.
test.each(['sign-out', 'night'])('a %s right after a lock leaves nothing to seal', async (end) => {
  // Looks for an id whose notes go into just this part, because the rows below name it outright.
  const [id] = Array.from({ length: 100 }, (_, n) => `n${n}`).filter(
    (name) => partOf('notebook', name) === 'notebook~05',
  );
  const note = { id, title: 'Grace upon grace', body: 'secret', updatedAt: 1 };
  const packed = (notes: object[]) => gzipSync(JSON.stringify({ notes })).toString('base64');
  // The part is saved with two notes and then with one. So the account has an earlier version
  // besides the present one, and the lock has something in the past to seal.
  const user = await userWith({ 'notebook~05': packed([note, { ...note, id: 'other' }]) });
  await user.client
    .from('user_saves')
    .update({ data: packed([note]) })
    .eq('tool', 'notebook~05');
  const page = await openPage('/notebook/', await signedIn(user));
  await settle(page);
  await page.getByText('Grace upon grace').first().waitFor();
  // The page can't fetch what it should seal, so the versions are still waiting when it closes.
  if (end === 'night') await page.route('**/qv_versions_to_seal*', (route) => route.abort());
  await page.evaluate((id) => {
    type Notebook = { notes: { id: string }[] };
    type Store = { read(): Notebook; write(value: Notebook, removed: string[]): void };
    const store = (window.__qvStores as Map<string, unknown>).get('bible_study_notebook_v1') as Store;
    const { notes, ...rest } = store.read();
    const sealed = { body: '__ENC__:{}', encrypted: true, history: [], updatedAt: Date.now() };
    // Replaces only the chosen note, and names none as removed.
    store.write(
      { ...rest, notes: notes.map((note) => (note.id === id ? { ...note, ...sealed } : note)) },
      [],
    );
  }, id);
  const admin = newClient(service, service.serviceKey);
  // Gives the tables in which the note's id occurs, private ones included, which takes the
  // service's key.
  const tables = async () => (await admin.rpc('test_tables_naming', { p_id: user.id })).data;
  if (end === 'sign-out') {
    await page.evaluate(() => window.CloudAccount?.signOut());
  } else {
    await settle(page);
    // Shows that there was something to seal. Without this, its absence at the end would prove
    // nothing.
    expect(await tables()).toContain('private.versions_to_seal');
    // The sign-in becomes nine hours old, and the page renews its session afterwards so that it
    // goes on with the aged one.
    await admin.rpc('test_age_sign_ins', { p_user: user.id, p_by: '9 hours' });
    await page.evaluate(async () => (await window.CloudAccount?.connect())?.auth.refreshSession());
    const next = await page.context().newPage();
    await page.close();
    // The saves must age as well, so that the next one comes more than an hour after the last.
    await admin.rpc('test_age_saves', { p_user: user.id, p_by: '9 hours' });
    await next.goto('/notebook/');
    await settle(next);
    // The first save after an hour ends what the sign-in may seal.
    await next.waitForFunction(() => window.ZanAccent);
    await next.evaluate(() => window.ZanAccent?.set('#118833'));
    await settle(next);
    await expect.poll(tables).not.toContain('private.versions_to_seal');
  }
  // What the note said is still kept for its owner for a while; only the versions that waited for
  // sealing are gone.
  expect(await tables()).toContain('private.texts_before_locks');
  expect(await tables()).not.toContain('private.versions_to_seal');
});

// The first half ticks the box right after signing in and gets the texts back as new notes. The
// second lets the sign-in grow old while the dialog is open, so the box can still be ticked but
// the service refuses the texts.
test('notes that a thief has locked come back readable, for who has just signed in', async () => {
  const notes = ['Grace upon grace', 'Ruth gleans'].map((body, n) => ({
    id: `n${n}`,
    title: body,
    body,
    updatedAt: 1,
  }));
  const user = await userWith({ notebook: { version: 1, activeNoteId: null, folders: [], notes } });
  const locked = notes.map((note) => ({ ...note, body: '__ENC__:{}', encrypted: true, updatedAt: 2 }));
  const notebook = { version: 1, activeNoteId: null, folders: [], notes: locked };
  // Locks both notes by writing to the account directly, so the page opened next knows them only
  // as locked.
  await user.client.from('user_saves').update({ data: notebook }).eq('tool', 'notebook');
  const page = await openPage('/notebook/', await signedIn(user));
  await settle(page);
  const dialog = await openRecovery(page);
  // Ticked before the click on the save point, as the choice belongs to the restore that follows.
  await dialog.getByRole('checkbox', { name: /before they were locked/ }).check();
  await dialog.getByRole('listitem').last().getByRole('button', { name: 'Restore All' }).click();
  await dialog.getByRole('button', { name: '✓ All Restored' }).waitFor();
  await dialog.getByRole('button', { name: 'Close' }).click();
  // The text comes as a note beside the locked one, with this addition to its title. The locked
  // note itself isn't opened.
  await page.getByText('Ruth gleans (before it was locked)').first().click();
  await expect.poll(() => page.locator('#nb-body').inputValue()).toBe('Ruth gleans');

  const later = await openPage('/notebook/', await signedIn(user));
  await settle(later);
  const stillOpen = await openRecovery(later);
  await stillOpen.getByRole('checkbox', { name: /before they were locked/ }).check();
  // The dialog was drawn while the sign-in was new enough, so only the service can notice that it
  // no longer is. Renewing the session doesn't count as signing in again.
  await newClient(service, service.serviceKey).rpc('test_age_sign_ins', { p_user: user.id, p_by: '1 hour' });
  await later.evaluate(async () => (await window.CloudAccount?.connect())?.auth.refreshSession());
  await stillOpen.getByRole('button', { name: 'Restore All' }).last().click();
  // The tools are as the save point has them and the texts were refused, so both messages have to
  // appear together.
  await stillOpen.getByText('Nothing to restore').waitFor();
  await stillOpen.getByText(/For what notes said before .* sign out and in again/).waitFor();
  await stillOpen.getByRole('button', { name: 'Close' }).click();
  // Opened again, the dialog asks anew and shows the hint in place of the box.
  await (await openRecovery(later)).getByText(/sign out and in again/).waitFor();
});

// Asks for the texts directly, without a page. The last text was saved and locked right away, so
// no save point shows it, and it must be found all the same.
test('what a note said last comes back, also where it was written and locked within a minute', async () => {
  const user = await userWith({ notebook: { notes: [{ id: 'a', body: 'Grace' }] } });
  // First the new text, then the lock. A save point stands for a whole minute, so the lock takes
  // the place of the text that came just before it.
  for (const changes of [{ body: 'Grace upon grace' }, { body: '__ENC__:{}', encrypted: true }]) {
    const data = { notes: [{ id: 'a', ...changes }] };
    await user.client.from('user_saves').update({ data }).eq('tool', 'notebook');
  }
  const { data: points } = await user.client.from('user_account_snapshots').select('id').order('snapshot_at');
  const found = await Promise.all((points ?? []).map(({ id }) => notesBeforeLocks(user.client, id)));
  // The first point, a day old, gives what the note said then and what it said last. In the second
  // the note is already locked, so only the last text is left: “Grace upon grace”.
  expect(found).toMatchObject([
    [{ body: 'Grace' }, { body: 'Grace upon grace' }],
    [{ body: 'Grace upon grace' }],
  ]);
});

// An empty list and a failed request must read differently: someone who is told that there are no
// snapshots would give up, though they may only be out of reach.
test('a save that has failed for good leads to the dialog, which tells no snapshots from no answer', async () => {
  const scripts = ['shared/safe-storage', 'shared/account', 'shared/library'];
  const page = await openModule(scripts, await signedIn(await signUp(service)));
  await settle(page);
  const dialog = await openRecovery(page);
  await dialog.getByText('No account snapshots yet.').waitFor();
  await page.keyboard.press('Escape');
  // The dialog is still there after Escape, so its button can close it.
  await dialog.getByRole('button', { name: 'Close' }).click();

  // From here on every request for data fails, both the save below and the list of save points.
  await page.route('**/rest/v1/**', (route) => route.fulfill({ status: 500, json: { message: 'broken' } }));
  await page.evaluate(() => window.ZanLibrary?.toggleHighlight('John 3:16'));
  const hasGivenUp = async () => {
    // Jumps ahead on the page's clock with each poll, so the pauses between tries pass quickly
    // until the page stops trying.
    await page.clock.fastForward(30_000);
    return page.evaluate(() => window.CloudAccount?.getSyncStatus().permanentFailure);
  };
  await expect.poll(hasGivenUp, { interval: 200 }).toBe(true);
  await page.locator('#acctBtn').click();
  // This button leads to the same dialog from the news of the failed save, and not by the usual
  // entry of the menu.
  await page.getByRole('button', { name: 'View recovery' }).click();
  await dialog.getByText('Failed to load snapshots.').waitFor();
});
