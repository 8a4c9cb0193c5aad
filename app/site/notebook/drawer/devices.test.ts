/*
 * Tests the drawer of a signed-in user against a service with accounts. The first test lets two
 * devices change the same notebook and compares what both hold in the end. The second holds the
 * service's answers back to see what the drawer does meanwhile. The third follows one note to a
 * goal, a public link and a friend, and checks the rows this leaves in the service.
 */
import { expect, test } from 'vitest';
import { newClient, signUp } from '../../../../backend/testing';
import {
  choose,
  expectToast,
  openDrawer,
  press,
  SCRIPTS,
  stored,
} from '../../../../tools/testing/notebook-drawer';
import { expectText } from '../../../../tools/testing/page';
import { lateSaves, lookAgain, service, settle, signedIn } from '../../../../tools/testing/service';
import { aNote, aNotebook } from '../core/test-notes';

/**
 * The account's script goes in second place; toSpliced returns a new array and leaves the shared
 * SCRIPTS as it was.
 */
const scripts = SCRIPTS.toSpliced(1, 0, 'shared/account');

test('what is deleted or moved on one device is so on the other, and stays so', async () => {
  const user = await signUp(service);
  const db = aNotebook(
    [aNote('Gone', { updatedAt: 2 }), aNote('Kept', { updatedAt: 1 })],
    ['Sermons', 'Unused'],
  );
  // Both devices start with the same item in the tray, so its removal on one has to reach the
  // other as well.
  const storage = { builder_tray: JSON.stringify([{ id: 't1', kind: 'verse', ref: 'Ruth 1', addedAt: 1 }]) };
  const home = await openDrawer(db, { ...(await signedIn(user, { storage })), scripts });
  const office = await openDrawer(db, { ...(await signedIn(user, { storage })), scripts });
  await lookAgain(home);
  await lookAgain(office);

  await press(home, 'Remove');
  await choose(home, 'Delete note');
  await press(home, 'Confirm');
  await choose(home, 'Move to folder…');
  await press(home, 'Sermons 0');
  await press(home, 'Folder actions');
  await home.getByRole('menuitem', { name: 'Delete' }).click();
  await press(home, 'Confirm');
  await press(office, 'Kept');
  await office.locator('textarea').fill('written at the office');

  // Two rounds are needed: home looks first, before the office has sent its text, and can hear of
  // it only in the second.
  for (const device of [home, office, home, office]) await lookAgain(device);
  for (const device of [home, office]) {
    // The one note left has its folder from home and its text from the office: neither change may
    // overwrite the other.
    expect(await stored(device)).toMatchObject({
      folders: ['Sermons'],
      notes: [{ id: 'Kept', folder: 'Sermons', body: 'written at the office' }],
    });
    expect(await device.locator('.bt-count').innerText()).toBe('0');
  }
});

test('before the account has answered, a folder’s deletion is asked for at once, and the tray cleared', async () => {
  const user = await signUp(service);
  // The answers wait until letThrough is called, so up to then the notebook can't count as whole.
  const { replies, letThrough } = lateSaves();
  const storage = { builder_tray: JSON.stringify([{ id: 't1', kind: 'verse', ref: 'Ruth 1', addedAt: 1 }]) };
  const db = aNotebook([aNote('Gleaning', { folder: 'Sermons' })], ['Sermons']);
  const page = await openDrawer(db, { ...(await signedIn(user, { storage, replies })), scripts });
  await press(page, 'Clear');
  await page.clock.runFor(500);
  await expectText(page, '.bt-count').toBe('0');
  await page.getByRole('button', { name: /^Sermons/ }).click();
  await press(page, 'Folder actions');
  await page.getByRole('menuitem', { name: 'Delete' }).click();
  await page.clock.runFor(500);
  // The question names no number, as mayDeleteFolder leaves the count out while it is uncertain.
  // It still remembers 1 note as seen; when the whole notebook is there the count is 1 again, so
  // nobody is asked twice.
  await page.getByText('Delete “Sermons”? Items will move to Unfiled.').waitFor();
  await press(page, 'Confirm');
  letThrough();
  await expectToast(page, 'Folder deleted — 1 note moved to Unfiled');
});

test('signed in, a note is linked to a goal, published, and sent to a friend', async () => {
  const [user, friend] = [await signUp(service), await signUp(service)];
  // The service key writes the friendship as already accepted, which spares the test the request
  // and its answer.
  const admin = newClient(service, service.serviceKey);
  await admin
    .from('friendships')
    .insert({ requester_id: user.id, addressee_id: friend.id, status: 'accepted' });
  const rows = async (table: string) => (await user.client.from(table).select()).data;
  // The title holds markup on purpose: it has to be found on the page as plain text, and to reach
  // the friend unchanged.
  const db = aNotebook([
    aNote('a', { title: '<b>Diary</b>', body: 'In the field' }),
    aNote('locked', { body: '__ENC__:{}', encrypted: true }),
  ]);
  const page = await openDrawer(db, { ...(await signedIn(user)), scripts });
  await settle(page);
  await page.waitForFunction(() => window.JourneyGoals);
  const goal = await page.evaluate(() => {
    const goals = window.JourneyGoals;
    // A goal that is already complete must be missing from the choices below, where only the open
    // one is offered.
    goals?.complete(goals.create({ title: 'Read Mark' })?.id ?? '');
    return goals?.create({ title: 'Read Ruth' })?.id;
  });
  await press(page, '<b>Diary</b>');
  expect(await page.locator('.nb-goal-row option').allTextContents()).toEqual([
    '— No goal linked —',
    'Read Ruth',
  ]);
  await page.getByLabel('Journey Goal').selectOption('Read Ruth');
  await expectToast(page, 'Linked to goal: Read Ruth');

  await choose(page, 'Share link');
  await expectToast(page, '/notebook/?share=');
  // Polled, because the link may reach the service later than the toast appears.
  await expect.poll(() => rows('notebook_goal_links')).toMatchObject([{ note_id: 'a', goal_id: goal }]);
  const published = await rows('shared_notes');
  expect(published).toMatchObject([{ note_id: 'a', body: 'In the field', tags: [] }]);
  await expectToast(page, `?share=${published?.[0].id}`);

  await choose(page, 'Share with Friend');
  await press(page, 'Share');
  await press(page, 'OK');
  await page.getByRole('radio').check();
  await press(page, 'Share');
  await expectToast(page, /^Shared!$/);
  // Read with the friend's own client, which shows that the recipient can get at the note.
  const { data } = await friend.client.from('document_shares').select('doc_type, doc_snapshot');
  expect(data).toMatchObject([{ doc_type: 'notebook_note', doc_snapshot: { title: '<b>Diary</b>' } }]);

  await press(page, 'Back to notes');
  await press(page, 'locked');
  for (const way of ['Share link', 'Share with Friend']) {
    await choose(page, way);
    await expectToast(page, 'An encrypted note can’t be shared.');
    // Empties the toast, or the second way would pass on the message left by the first.
    await page.evaluate(() => document.querySelector('.hub-toast')?.replaceChildren());
  }
  // Still the one row from before: the locked note was refused without being published.
  expect(await rows('shared_notes')).toHaveLength(1);
});
