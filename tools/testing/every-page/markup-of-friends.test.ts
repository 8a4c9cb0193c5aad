/*
 * Plants markup in what other people can send, publish or say, and expects the pages to show it as
 * plain text. Each piece is made by markupFrom under the name of its source, and expectAsText
 * later looks for it by that same name, so the names on both sides must agree. The three tests
 * cover post from a friend, a published note, and a peer in a live session. Views are also
 * measured on the way, and the faults must be empty at the end.
 */
import { expect, test } from 'vitest';
import { newClient, signUp, type TestUser } from '../../../backend/testing';
import { fromMoreMenu } from '../notebook-page';
import { openPage, press } from '../page';
import { service, signedIn, signUpAs, withAccount } from '../service';
import { splitAddress } from '../split';
import { filledStores } from '../well-filled';
import { markupFrom, withMarkup } from './markup';
import { empty } from './storages';
import { visit } from './visit';

/**
 * Only the first note and the first document of these are sent, so both lists need at least one
 * entry.
 */
const work = filledStores() as { bible_study_notebook_v1: { notes: object[] }; bx_docs_v1: object[] };

/** What a friend can send. She may write what she likes into a reference, too. */
const SHARES = {
  notebook_note: { ...work.bible_study_notebook_v1.notes[0], refs: [{ ref: markupFrom('reference') }] },
  builder_doc: work.bx_docs_v1[0],
  explorer_research: {
    schema: 'explorer_research_v1',
    title: 'What is grace?',
    turns: [{ id: 't1', q: 'Grace?', a: 'A gift.' }],
  },
  qv_resource: { schema: 'qv_resource_v1', type: 'verse', ref: 'Ruth 1:16', title: 'Whither thou goest' },
};

/**
 * The plain word in front of the markup lets the tests find her in a list by "Naomi" alone.
 */
const signUpNaomi = () => signUpAs(`Naomi ${markupFrom('name')}`);

/** A user to whom a friend has sent one of each. */
async function userWithPost(): Promise<TestUser> {
  const [user, friend] = [await signUp(service), await signUpNaomi()];
  // The service key writes what no one does by hand in this test: a friendship that is already
  // accepted, and a notice.
  const tables = newClient(service, service.serviceKey);
  await tables
    .from('friendships')
    .insert({ requester_id: friend.id, addressee_id: user.id, status: 'accepted' });
  await tables.from('jx_notifications').insert({ user_id: user.id, title: markupFrom('notice') });
  // The type of a share also names its markup: the row for builder_doc carries the markup that is
  // later looked for as 'builder_doc'.
  const rows = Object.entries(SHARES).map(([doc_type, snapshot]) => ({
    sender_id: friend.id,
    recipient_id: user.id,
    doc_type,
    doc_snapshot: withMarkup(snapshot, doc_type),
    message: markupFrom('message'),
  }));
  // Sent with the friend's own client, as a real share would be. The client reports a refusal in
  // its result unless told to throw, and the test would then fail only later, at a text that never
  // comes.
  await friend.client.from('document_shares').insert(rows).throwOnError();
  return user;
}

test("markup in a friend's name, in what she sends and in the notice of it is text", async () => {
  const { page, go, expectAsText, measure, faults } = await visit(
    empty,
    await signedIn(await userWithPost()),
  );
  async function expectIn(view: string, sources: string[]): Promise<void> {
    // The texts are awaited first, so the view is measured with its content in place.
    for (const source of sources) await expectAsText(source);
    await measure(view);
  }

  await go(splitAddress());
  await page.click('#qvNotif button');
  await expectIn('the bell', ['notice']);
  await page.keyboard.press('Escape');
  await page.click('#split-costudy-btn');
  await page.click('#csm-start-btn');
  await page.getByRole('tab', { name: 'Inbox' }).click();
  await expectIn('the inbox of a session', ['name', 'message', 'notebook_note', 'builder_doc']);
  await page.locator('.csi-card', { hasText: 'Nicodemus' }).getByText('Add to Co-Study').click();
  await page.getByRole('tab', { name: 'Docs' }).click();
  // The document may be open already or still wait behind its button. Whichever is visible gets
  // the click, and first() keeps to one element, as a click on several is an error.
  await page
    .getByLabel('Document body')
    .or(page.getByRole('button', { name: 'Open', exact: true }))
    .filter({ visible: true })
    .first()
    .click();
  await expectIn('her note as a document', ['reference']);
  await press(page, 'Share');
  // Looked for inside the dialog, as her name may stand elsewhere on the page too.
  await page.locator('#cs-share-modal').getByText('Naomi').waitFor();
  await measure('friends in a session');

  await go('/my-library/');
  await page.click('#mlInboxBtn');
  await expectIn('the inbox of My Library', ['name', 'message', ...Object.keys(SHARES)]);
  // Three of the four shares are imported; the verse stays in the inbox. A row has to be gone
  // before the next is sought, so the list is not changing under the click.
  for (const title of ['Nicodemus', 'Vine', 'grace?']) {
    const row = page.locator('.ml-share', { hasText: title });
    await row.getByRole('button', { name: 'Import' }).click();
    await row.waitFor({ state: 'detached' });
  }
  await page.keyboard.press('Escape');
  // Sharing from the library needs a selection, and the imports above have given it something to
  // select.
  await page.locator('.ml-card input').first().check();
  await press(page, 'Share');
  await page.locator('.ml-friend').getByText('Naomi').waitFor();
  await measure('friends in My Library');

  await go('/builder/');
  // The selector waits until the page takes the hidden attribute off the button. The event is then
  // dispatched, which works even where the button is out of sight.
  await page.locator('#btnShareFriend:not([hidden])').dispatchEvent('click');
  await expectIn('her sermon, and friends in the builder', ['builder_doc', 'name']);

  await go('/notebook/');
  // The notebook is expected to open with the note imported in My Library, so this part depends on
  // the steps before it.
  await page.locator('.nb-card').first().click();
  await fromMoreMenu(page, 'share-friend');
  await expectIn('her note, and friends in the notebook', ['notebook_note', 'reference', 'name']);
  await page.keyboard.press('Escape');
  // If the page had no QvFriends, this call would do nothing, and the wait for her name would
  // fail.
  await page.evaluate(() => window.QvFriends?.openShareModal({ type: 'verse', ref: 'Ruth 1:16' }));
  await page.getByRole('dialog').getByText('Naomi').waitFor();
  await measure('friends to send a verse to');
  expect(faults()).toEqual([]);
});

test('markup in a published note is text', async () => {
  const author = await signUp(service);
  const note = {
    title: markupFrom('title'),
    body: markupFrom('body'),
    folder: markupFrom('folder'),
    tags: [markupFrom('tag')],
    refs: [{ ref: markupFrom('reference'), text: markupFrom('verse') }],
  };
  // The colour carries markup as well, but it is not among the texts looked for below.
  const { data } = await author.client
    .from('shared_notes')
    .insert({ ...note, user_id: author.id, note_id: 'n', color: markupFrom('colour') })
    .select('id')
    .single();
  // The reader is not signed in, unlike in the other two tests: the link alone has to be enough.
  const { go, expectAsText, measure, faults } = await visit(empty, withAccount());
  await go(`/notebook/?share=${data?.id}`);
  for (const source of ['title', 'body', 'folder', 'tag', 'reference', 'verse']) await expectAsText(source);
  await measure('the note');
  expect(faults()).toEqual([]);
});

test('markup in all that a peer of a session says, writes and is called is text', async () => {
  const { page, go, expectAsText, measure, faults } = await visit(
    empty,
    await signedIn(await signUp(service)),
  );
  await go(splitAddress());
  await page.click('#split-costudy-btn');
  await page.click('#csm-start-btn');
  await page.locator('#costudy-panel').waitFor();
  const code = await page.innerText('#cs-code-value');

  // The query has to stand before the fragment, so it goes in at the first "#": "/a#b" becomes
  // "/a?costudy=CODE#b".
  const peer = await openPage(
    splitAddress().replace('#', `?costudy=${code}#`),
    await signedIn(await signUpNaomi()),
  );
  await press(peer, 'Join');
  // Counted from zero, this is the second name. Once the peer sees both people she is in the
  // session, and what she says has somebody to reach.
  await peer.locator('#cs-presence-list .cs-name').nth(1).waitFor();
  // The function runs in the peer's page, where markupFrom does not exist, so the finished texts
  // are handed over as its argument.
  await peer.evaluate(
    ({ chat, place, title, body, ref }) => {
      window.CostudySession?.sendChat(chat);
      window.CostudySession?.setCurrentVerse(place);
      window.CostudySession?.broadcastVerseNav('L', place, place);
      window.CostudyDocs?.openDoc(window.CostudyDocs.createDoc({ title, body }));
      // This call names no document, so it comes after one has been opened.
      window.CostudyDocs?.addRef(ref);
    },
    {
      chat: markupFrom('chat'),
      place: markupFrom('place'),
      title: markupFrom('title'),
      body: markupFrom('body'),
      ref: markupFrom('reference'),
    },
  );
  for (const source of ['name', 'chat', 'place']) await expectAsText(source);
  await measure('the chat');
  await page.getByRole('tab', { name: 'Docs' }).click();
  // The list is checked for the title before the document is opened; body and reference are looked
  // for after that.
  await expectAsText('title');
  await measure('the documents');
  await press(page, 'Open');
  for (const source of ['body', 'reference']) await expectAsText(source);
  await press(page, 'Focus');
  await measure('her document in focus');
  expect(faults()).toEqual([]);
});
