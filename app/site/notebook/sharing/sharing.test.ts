/*
 * Drives real pages against a test service to follow a note once it leaves its author: by public
 * link, to a friend, into a session and onto a second device. Each test signs up its own user and
 * fills that user's notebook before the page opens. Changes reach the service some time after the
 * click, so the tests poll its tables, and they cut the page's connection to see what is made up
 * for later.
 */
import { expect, test } from 'vitest';
import { newClient, signUp } from '../../../../backend/testing';
import {
  act,
  card,
  expectToast,
  fromCardMenu,
  fromMoreMenu,
  KEY,
  listed,
  press,
  storedNote,
  storedText,
  withNotes,
} from '../../../../tools/testing/notebook-page';
import { openPage } from '../../../../tools/testing/page';
import {
  lookAgain,
  service,
  settle,
  signedIn,
  signUpAs,
  withAccount,
} from '../../../../tools/testing/service';
import { aNote } from '../core/test-notes';

test('a published note is read by a visitor, whose own notebook stays out of it', async () => {
  // The first text ends in "+ 3.3 or, from above", which the visitor doesn't get to see, while the
  // "1.5" inside the verse stays.
  const refs = [
    { ref: 'John 3:3', text: 'born 1.5 again + 3.3 or, from above', sourceTool: '', addedAt: 1 },
    { ref: 'John 3:7', text: '3:7 Marvel not', sourceTool: '', addedAt: 2 },
    { ref: 'G26 · ἀγάπη', text: 'love', sourceTool: '', addedAt: 3 },
    { ref: 'Pentecost', text: 'wind', link: '/timeline/#event=pentecost', sourceTool: '', addedAt: 4 },
  ];
  const note = aNote('n', { title: '<i>Night</i>', body: 'first', folder: 'John', tags: ['birth'], refs });
  const author = await openPage('/notebook/', await signedIn(await signUp(service), withNotes([note])));
  // Gives the path out of the toast, or an empty string if none is found there.
  const publish = async () => {
    await fromMoreMenu(author, 'share');
    await expectToast(author, '/notebook/?share=');
    return /\/notebook\/\?share=[\w-]+/.exec(await author.locator('.hub-toast').innerText())?.[0] ?? '';
  };
  await author.getByLabel('Journey Goal').waitFor();
  const link = await publish();
  // The text changes after the first publishing. It now holds John 3:7 with its words, so that
  // card moves into the body and is missing under "Scriptures" below.
  await author.locator('#nb-body').fill('## second\n<img src=x>\nJohn 3:7\n3:7 Marvel not');
  // Publishing again keeps the address, so a link that was given away shows the newer text.
  expect(await publish()).toBe(link);
  await fromMoreMenu(author, 'share-friend');
  await author.getByRole('dialog', { name: 'Share note' }).getByText('<i>Night</i>').waitFor();

  // The visitor has a note and a stored layout of their own, and the address even names that note.
  // Neither may show up in the shared view or be changed by it.
  const own = withNotes([aNote('mine')], { storage: { zan_nb_layout_v1: 'focus' } });
  const visitor = await openPage(`${link}&note=mine`, withAccount(own));
  const shown = await visitor.locator('.nb-shared').innerText();
  // innerText gives the text as styled, hence "JOHN 3:3" in capitals, while the Greek word keeps
  // its small letters and accents. The markup in title and body appears as typed.
  expect(shown.split(/\n+/)).toEqual([
    '<i>Night</i>',
    '📁 John',
    'birth',
    'second',
    '<img src=x>',
    'John 3:7 — Marvel not',
    'Scriptures',
    'JOHN 3:3',
    'born 1.5 again',
    'G26 · ἀγάπη',
    'love',
    'Pentecost',
    'wind',
    'Shared via Quorvel',
  ]);
  // Reads the attribute and not the resolved address, so the expected links stay relative to the
  // site. They come in page order: body, cards, footer.
  const links = visitor
    .locator('.nb-shared a')
    .evaluateAll((all) => all.map((one) => one.getAttribute('href')));
  expect(await links).toEqual([
    '/read/?ref=John%203%3A7',
    '/read/?ref=John%203%3A3',
    '/strongs/?s=G26',
    '/timeline/#event=pentecost',
    '/',
  ]);
  expect(await visitor.locator('.nb-shared-body h4').innerText()).toBe('second');
  // Keys pressed here must not call up an editor or a list of cards, and the stored notebook must
  // equal what it was at the start.
  for (const key of ['Control+Shift+F', 'Escape']) await visitor.keyboard.press(key);
  expect(await visitor.locator('textarea, .nb-card').count()).toBe(0);
  expect(await storedText(visitor, KEY)).toBe(own.storage?.[KEY]);

  // Three failures in turn: an unknown id is refused, a broken request gets no answer, and without
  // the client's script there is no connection at all.
  await visitor.goto('/notebook/?share=nothing');
  await visitor.getByText('Note not found.').waitFor();
  await visitor.route('**/rpc/qv_get_shared_note', (route) => route.abort());
  await visitor.goto(link);
  await visitor.getByText('Failed to load shared note.').waitFor();
  await visitor.route('**/hosted-client.js*', (route) => route.abort());
  await visitor.reload();
  // Moves the page's clock on by twelve seconds, so the wait for the script ends without the test
  // waiting that long.
  await visitor.clock.runFor(12_000);
  await visitor.getByText('Could not load this note.').waitFor();
});

test('what others got to read of a note goes with it, also when it was deleted or locked without a connection', async () => {
  const [user, friend] = [await signUp(service), await signUpAs('Boaz')];
  // Written with the service key as already accepted, which spares the test the request and its
  // answer.
  await newClient(service, service.serviceKey)
    .from('friendships')
    .insert({ requester_id: user.id, addressee_id: friend.id, status: 'accepted' });
  const page = await openPage(
    '/notebook/',
    await signedIn(user, withNotes(['A', 'B', 'C'].map((id) => aNote(id)))),
  );
  await page.getByLabel('Journey Goal').waitFor();
  for (const id of ['A', 'B', 'C']) {
    await fromCardMenu(page, id, 'Share with friend…');
    const picker = page.getByRole('dialog', { name: 'Share note' });
    await picker.getByText('Boaz').click();
    await picker.getByRole('button', { name: 'Share' }).click();
    await picker.waitFor({ state: 'detached' });
    await fromCardMenu(page, id, 'Share note link…');
    await expectToast(page, '/notebook/?share=');
    // Empties the toast, or the next round would take the old link for its own.
    await page.evaluate(() => document.querySelector('.hub-toast')?.replaceChildren());
  }
  const { data } = await user.client.rpc('qv_collab_create_session', {
    ...{ p_title: 'John 3', p_passage_anchor: '', p_study_objective: '', p_max_participants: 9 },
    ...{ p_facilitator_name: 'Ann', p_facilitator_color: '' },
  });
  // The same three notes are also brought into a session, straight through the table.
  const brought = ['A', 'B', 'C'].map((resource_id) => ({ resource_type: 'notebook_note', resource_id }));
  const rows = () => user.client.from('gw_collab_shared_resources');
  await rows().insert(brought.map((row) => ({ ...row, session_id: data.session.id })));
  // Asks through the test's own client and not the page, so it still works while the page is
  // offline. Three links and three session rows make the six expected below.
  const published = async () => [
    ...((await user.client.from('shared_notes').select('note_id')).data ?? []),
    ...((await rows().select('resource_id')).data ?? []),
  ];
  expect(await published()).toHaveLength(6);
  // Offline, A is deleted and B is locked; C stays untouched to show that nothing more is
  // withdrawn than should be.
  await page.context().setOffline(true);
  await fromCardMenu(page, 'A', 'Delete note');
  await press(page, 'Delete');
  await card(page, 'B').click();
  await act(page, 'lockbtn');
  // Fills each field of the dialog with the same password, so that a repeated one matches.
  for (const field of await page.locator('dialog[open] input').all()) await field.fill('password1');
  await page.keyboard.press('Enter');
  await expectToast(page, 'Note locked');
  // Still six, since the page could not yet tell the service.
  expect(await published()).toHaveLength(6);
  await page.context().setOffline(false);
  await expect.poll(published).toEqual([{ note_id: 'C' }, { resource_id: 'C' }]);
  // The friend's copies follow another rule than links and sessions: A outlives its deletion, and
  // only the locked B is taken back.
  const waiting = async () =>
    (await friend.client.from('document_shares').select('doc_snapshot').order('created_at')).data?.map(
      ({ doc_snapshot }) => doc_snapshot.title,
    );
  await expect.poll(waiting, { message: 'what was given stays, unless it is locked' }).toEqual(['A', 'C']);
});

test('what others read of a note in a session is what it says now, also when it was changed without a connection', async () => {
  const user = await signUp(service);
  const notes = withNotes([aNote('A', { body: 'He drinks again.' }), aNote('B')]);
  const page = await openPage('/notebook/', await signedIn(user, notes));
  await settle(page);
  const { data } = await user.client.rpc('qv_collab_create_session', {
    ...{ p_title: 'John 3', p_passage_anchor: '', p_study_objective: '', p_max_participants: 9 },
    ...{ p_facilitator_name: 'Ann', p_facilitator_color: '' },
  });
  const rows = () => user.client.from('gw_collab_shared_resources');
  // Two rows share the id "A" but differ in type. Only the note's row may get the text; the other
  // one sorts first and keeps a snapshot without a body, hence the "undefined" below.
  const kinds = ['notebook_note', 'builder_doc'];
  await rows().insert(
    kinds.map((resource_type) => ({ session_id: data.session.id, resource_type, resource_id: 'A' })),
  );
  const read = async () => {
    // Each poll moves the page's clock on by a second, so that delayed saving gets its turn.
    await page.clock.runFor(1000);
    const { data } = await rows().select('snapshot').order('resource_type');
    return data?.map(({ snapshot }) => snapshot.body);
  };
  const write = async (text: string) => {
    await card(page, 'A').click();
    await page.locator('#nb-body').fill(text);
  };
  await write('Pray for him.');
  await expect.poll(read).toEqual([undefined, 'Pray for him.']);
  await page.context().setOffline(true);
  await write('Pray.');
  // Gives the page five seconds to try while it is offline, so the change has to wait for the
  // connection.
  await page.clock.runFor(5000);
  await page.context().setOffline(false);
  // The notebook is left before the change has arrived, so another page of the site must deliver
  // it.
  await page.goto('/timeline/');
  await expect.poll(read).toEqual([undefined, 'Pray.']);
});

test('a note serves a goal, and once deleted on one device stays gone on the other', async () => {
  const user = await signUp(service);
  // Each device starts with its own copy of the same two notes, under one user.
  const device = async () =>
    openPage('/notebook/', await signedIn(user, withNotes([aNote('A'), aNote('B')])));
  const [desk, laptop] = [await device(), await device()];
  const goal = await desk.evaluate(() => window.JourneyGoals?.create({ title: 'Read John' }));
  await card(desk, 'B').click();
  await desk.getByLabel('Journey Goal').selectOption('Read John');
  await expectToast(desk, 'Linked to goal: Read John');
  const links = async () => (await user.client.from('notebook_goal_links').select('note_id,goal_id')).data;
  await expect.poll(links).toEqual([{ note_id: 'B', goal_id: goal?.id }]);
  // Unlinking leaves an empty string in the stored note rather than removing the field.
  await act(desk, 'goalunlink');
  expect((await storedNote(desk, 'B'))?.studyGoalId).toBe('');

  await fromCardMenu(desk, 'A', 'Delete note');
  await desk.getByText('Delete "A"? This cannot be undone.').waitFor();
  await press(desk, 'Delete');
  // The deletion must have reached the service before the laptop looks, or the laptop would find
  // nothing to follow.
  await settle(desk);
  await lookAgain(laptop);
  await expect.poll(() => listed(laptop)).toEqual(['B']);
  // The laptop still held A when it looked. The desk looks once more to show that the laptop
  // didn't send the note back.
  await lookAgain(desk);
  expect(await listed(desk)).toEqual(['B']);
});
