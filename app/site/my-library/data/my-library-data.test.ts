/*
 * Opens the library's data module in a browser page over prepared storage and checks what it
 * lists, finds, addresses, sums up and reports. `owned` goes into storage in both tests and
 * `ownedItems` holds the rows expected of it, so a change to one needs a change to the other. The
 * first test stays on a single signed-out page. The second gives one account two pages and lets
 * each change collections before it has seen what the other did.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { signUp } from '../../../../backend/testing';
import { openModule } from '../../../../tools/testing/page';
import { lookAgain, service, settle, signedIn } from '../../../../tools/testing/service';
import { asStorage } from '../../../../tools/testing/storage';
import type { MyLibraryData as Data } from './types';

declare const MyLibraryData: Data;

/**
 * The words stand two levels down in a document tree that is kept as a JSON string inside a
 * section. The preview expected of `d1` is the bare "Abide in me", so the tree has to be parsed
 * rather than shown.
 */
const words = [{ type: 'text', text: 'Abide in me' }];
const tree = JSON.stringify({ type: 'doc', content: [{ type: 'paragraph', content: words }] });
const turns = [{ q: 'Why?' }];

/**
 * Times mostly fall from 20 to 14, and equal ones test the order of the sources: at 18 the
 * notebook comes before the studies, at 14 the passage guides before the chats. `h2`, `c2`, `c3`
 * and `nt90` are there to be left out: deleted, without turns, deleted, and with a start of 0. The
 * custom plan is expected between 16 and 14, so its `startedAt` of 99 doesn't decide its place.
 */
const owned = {
  bx_docs_v1: [
    { id: 'd1', title: ' ', sections: [{ notes: tree }, { notes: 'The fatted calf' }], updated: 20 },
  ],
  bible_study_notebook_v1: {
    notes: [
      {
        id: 'n1',
        title: 'Grace',
        body: '## By <b>grace</b>\n────\n- **through** _faith_',
        refs: [{ ref: 'Ephesians 2:8-9', text: 'For by grace are ye saved through faith' }],
        gift: 'From Ruth',
        updatedAt: 19,
      },
      { id: 'n2', title: 'Diary', body: '__ENC__:{"salt":"abc"}', encrypted: true, updatedAt: 18 },
    ],
  },
  qv_journey_studies_v1: { studies: [{ id: 's1', description: 'Four evenings', updated: 18 }] },
  zan_library_v1: {
    items: [
      { id: 'h1', type: 'bookmark', ref: 'John 3:16', at: 17 },
      { id: 'h2', ref: 'John 3:17', at: 17, deleted: true, deletedAt: Date.now() },
    ],
  },
  zan_reading_plans_v1: {
    biy: { startedAt: 16 },
    nt90: { startedAt: 0 },
    custom_15_abcde: { startedAt: 99 },
    custom_plans: [{ id: 'custom_15_abcde', name: 'Acts', desc: 'Slowly' }],
  },
  qv_chat_sessions_v1: {
    sessions: [
      { id: 'c1', title: 'Why?', customTitle: 'Suffering', turns, created: 1, updated: 14 },
      { id: 'c4', mode: 'passage', title: 'Romans 8', turns, created: 1, updated: 14 },
      { id: 'c2', turns: [] },
      { id: 'c3', turns, deleted: true },
    ],
  },
  zan_topic_saved_v1: [
    { id: 'r1', type: 'chat', source: 'shared', title: 'Waiting', senderName: 'Ruth', updated: 14 },
    { q: 'grace', customTitle: 'Sunday evening', at: 14 },
  ],
};
/**
 * Each row is id, kind, title and preview, in the order of the list. `c4` precedes `c1` although
 * it is stored after it, because its mode moves it to the source of passage guides. The saved
 * search has no id of its own in storage, so only the beginning of the one it is given can be
 * checked.
 */
const ownedItems = [
  ['d1', 'sermon', 'Untitled Sermon', 'Abide in me'],
  ['n1', 'note', 'Grace', 'From Ruth · By grace through faith'],
  ['n2', 'note', 'Diary', ''],
  ['s1', 'study', 'Untitled Study', 'Four evenings'],
  ['h1', 'bookmark', 'John 3:16', ''],
  ['biy', 'reading_plan', 'Bible in a Year', ''],
  ['custom_15_abcde', 'reading_plan', 'Acts', 'Slowly'],
  ['c4', 'passage_guide', 'Romans 8', ''],
  ['c1', 'chat', 'Suffering', ''],
  ['r1', 'chat', 'Waiting', 'From Ruth'],
  [expect.stringMatching(/^srch_/), 'saved_topic', 'Sunday evening', ''],
];

/**
 * The fields are picked inside the page, as an item may bear `words`, a function, and that can't
 * be handed over from the browser to the test.
 */
const listed = (page: Page) =>
  page.evaluate(() => MyLibraryData.list().map(({ id, kind, title, preview }) => [id, kind, title, preview]));

test('every tool’s work is listed, newest first, less what is deleted, archived or locked away', async () => {
  // The times of what is added here run from 13 down to 1, so these rows follow those of `owned`
  // without mixing with them.
  const page = await openModule('shared/my-library-data', {
    storage: asStorage({
      ...owned,
      qv_passage_guides_v1: { guides: [{ id: 'g1', ref: 'Ruth 1', created: 13 }, { ref: 'no id' }] },
      qv_wordstudy_saved_v1: 'broken',
      qv_strongs_saved_v1: [{ id: 'w1', created: 12 }],
      qv_message_bank_v1: {
        messages: [
          { id: 'm 1', verseRefs: ['Psalms 23:1', { ref: 'Psalms 27:14' }], updatedAt: 11 },
          { id: 'm2', body: 'Old', archived: true },
        ],
      },
      qv_apologetics_library_v1: {
        a: { id: 'a', type: 'case', doctrineTag: 'Trinity', created: 10 },
        b: { id: 'b', type: 'path_progress' },
      },
      bible_user_notes_v1: {
        'RUT.1.1': { t: 'Letters of a friend', m: 1 },
        'JHN.3.16': { t: 'Like a letter', m: 2 },
        'JHN.3.17': { t: '', m: 3 },
      },
      zan_strongs_notes_v1: {
        lemmas: { G26: { text: 'Charity', updatedAt: 6 } },
        occ: { 'love|26136': { text: 'In a gospel', updatedAt: 5 } },
      },
      zan_wordstudy_notes_v1: { church: { text: 'Called out', updated: 4 } },
      zan_reader_bookmarks_v1: [{ id: 'p', bid: 'ACT', c: 3, v: null, scrollPct: 40, at: 3 }],
      cat_cme_v1: { nodes: { a: { interval: 7, repetitions: 2 }, b: { interval: 9, repetitions: 1 } } },
    }),
  });
  // Missing from these rows are the guide without an id, the archived message, the trainer's
  // `path_progress` entry and the verse note with an empty text.
  expect(await listed(page)).toEqual([
    ...ownedItems,
    ['g1', 'passage_guide', 'Ruth 1', 'Ruth 1'],
    ['w1', 'strongs', 'w1', ''],
    ['msg:m 1', 'message', 'Untitled Message', 'Psalms 23:1, Psalms 27:14'],
    ['cat:a', 'apologetics', 'Scripture Case · Trinity', 'Trinity'],
    ['strongs:G26', 'strongs', 'G26', 'Charity'],
    ['strongs:love|26136', 'strongs', 'love · John', 'In a gospel'],
    ['wordstudy:church', 'wordstudy', 'Church', 'Called out'],
    ['position:p', 'bookmark', 'Acts 3', 'Reading position'],
    ['verse:JHN.3.16', 'verse_note', 'John 3:16', 'Like a letter'],
    ['verse:RUT.1.1', 'verse_note', 'Ruth 1:1', 'Letters of a friend'],
  ]);
  // "salt" occurs only in the body of the encrypted note, so a hit would mean that locked text is
  // searched.
  expect(await page.evaluate(() => MyLibraryData.search('salt'))).toEqual([]);
  const found = (query: string) =>
    page.evaluate((text) => MyLibraryData.search(text).map(({ id }) => id), query);
  // The first query stands in the second section of the sermon, the second names a verse within
  // the note's range 2:8-9, and the third has the words of its verse in another order and form.
  expect(await Promise.all(['fatted calf', 'eph 2:9', 'you are saved by grace'].map(found))).toEqual([
    ['d1'],
    ['n1'],
    ['n1'],
  ]);
  // The words of a marked verse come with the first search.
  await expect.poll(() => found('begotten son')).toEqual(['h1']);
  const addresses = () => MyLibraryData.list().map((item) => MyLibraryData.addressOf(item, 'library'));
  // The last six of the 21 rows, from `strongs:G26` to `verse:RUT.1.1`.
  expect((await page.evaluate(addresses)).slice(-6)).toEqual([
    '/strongs/?s=G26',
    '/strongs/?s=love&verse=26136',
    '/wordstudy/#e=church',
    '/read/?ref=Acts%203',
    '/read/#b=JHN&c=3&v=16',
    '/read/#b=RUT&c=1&v=1',
  ]);
  // An item without an address of its own has null or nothing here, and `?? []` lets `flatMap`
  // drop both.
  expect(await page.evaluate(() => MyLibraryData.list().flatMap(({ url }) => url ?? []))).toEqual([
    '/explorer/#chat=c4',
    '/explorer/?item=r1',
    '/journey/message-bank.html?msg=m%201',
    '/apologetics/#/case-builder?openId=a',
  ]);
  // Counted from 0, sources 9 and 10 are the message bank and the trainer. Both hold two entries,
  // also those that aren't listed. Of the two reviews, 7 days with 2 repetitions passes as
  // retained, while 9 with 1 doesn't.
  expect(await page.evaluate(() => MyLibraryData.sources().slice(9, 11))).toMatchObject([
    { count: 2, stats: { total: 1 } },
    { count: 2, stats: { items: 1, cme: { total: 2, retained: 1 } } },
  ]);

  const signedOut = await page.evaluate(() => {
    let calls = 0;
    // Registering calls the listener at once, which is the one call that `afterWrites` counts. The
    // writes below add none, because signed out they change nothing.
    MyLibraryData.onChange(() => calls++);
    MyLibraryData.setMemberships('n1', [MyLibraryData.createCollection().id]);
    const afterWrites = calls;
    for (const _ of [1, 2]) dispatchEvent(new Event('focus'));
    // A page gets no storage event for its own removal, so it takes the next focus event to have
    // the module look.
    localStorage.removeItem('qv_strongs_saved_v1');
    dispatchEvent(new Event('focus'));
    return { afterWrites, afterChecks: calls, collections: MyLibraryData.getCollections() };
  });
  // Three focus events add only two calls, so a look alone doesn't call the listener.
  expect(signedOut).toEqual({ afterWrites: 1, afterChecks: 3, collections: [] });
});

test('a second device gets every store without its tool, and what is taken away stays away', async () => {
  const user = await signUp(service);
  // Only storage, account and library scripts are loaded, none of a tool, so the stores have to
  // follow the account through the library's own module.
  async function device(values = {}): Promise<Page> {
    const scripts = ['shared/safe-storage', 'shared/account', 'shared/my-library-data'];
    const page = await openModule(scripts, await signedIn(user, { storage: asStorage(values) }));
    await settle(page);
    return page;
  }
  // Its time of 13 lies below those of `owned`, which puts it last in the list that the laptop is
  // expected to show.
  const message = { id: 'm1', title: 'Be still', updatedAt: 13 };
  const desk = await device({ ...owned, qv_message_bank_v1: { messages: [message] } });
  const [lent, old] = await desk.evaluate(() => {
    const ids = ['Lent', 'Old'].map((name) => MyLibraryData.createCollection(name).id);
    MyLibraryData.setMemberships(['n1', 'd1'], ids);
    return ids as [string, string];
  });
  await settle(desk);
  // This device begins with empty storage, so whatever it lists has come through the account.
  const laptop = await device();
  await expect.poll(() => listed(laptop)).toEqual([...ownedItems, ['msg:m1', 'message', 'Be still', '']]);

  // From here each device changes the collections without having seen the other's change: the desk
  // deletes one and empties `n1`, the laptop renames the other and files `s1`.
  await desk.evaluate((id) => {
    MyLibraryData.deleteCollection(id);
    MyLibraryData.setMemberships('n1', []);
  }, old);
  await laptop.evaluate((id) => {
    MyLibraryData.renameCollection(id, ' Easter ');
    MyLibraryData.setMemberships('s1', [id]);
  }, lent);
  for (const page of [desk, laptop]) await settle(page);
  // The desk looks a second time at the end, for what the laptop may have saved after the desk's
  // first look.
  for (const page of [desk, laptop, desk]) await lookAgain(page);
  for (const page of [desk, laptop]) {
    const filed = () =>
      page.evaluate(() => [
        MyLibraryData.getCollections(),
        ...['n1', 'd1', 's1'].map((id) => MyLibraryData.getMemberships(id)),
      ]);
    // Both sides survive the merge: `n1` stays empty, `d1` has lost only the deleted collection,
    // `s1` is filed, and the new name has come without its outer spaces. Blue is the colour given
    // where none was named.
    await expect
      .poll(filed)
      .toMatchObject([[{ id: lent, name: 'Easter', color: 'blue' }], [], [lent], [lent]]);
  }
});
