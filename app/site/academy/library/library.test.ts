/*
 * Runs the whole library against a test service, through the object that it places on the window,
 * as a page would use it. One librarian and one reader share one kelderhall for all tests, and
 * openFor decides whose client the library finds on the page. A listener gathers the changes told
 * since the last openFor, so tests can also check what was or wasn't announced. Rows outlive the
 * test that made them, which is why tests add titles of their own and look for those.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { service } from '../../../../backend/test-service';
import { newClient, signUp, type TestUser } from '../../../../backend/testing';
import type { JXLibrary } from '../../shared/jx-library';
import type { LibraryChange } from './changes';

/** The window of a page, with what the academy provides there. */
const page: Pick<Window, 'JX' | 'JXLibrary'> = {};
// The window has to be in place before the library loads, because loading puts JXLibrary on it. A
// static import would be hoisted above this line, hence the awaited import below.
vi.stubGlobal('window', page);
await import('../../shared/jx-library');
const library = page.JXLibrary as JXLibrary;

let librarian: TestUser;
let reader: TestUser;
let kelderhall: string;
/**
 * One array for all tests. It is emptied in place, since the listener below holds on to this very
 * array.
 */
const changes: LibraryChange[] = [];
library.onChange((change) => changes.push(change));

beforeAll(async () => {
  [librarian, reader] = await Promise.all([signUp(service), signUp(service)]);
  const founding = librarian.client.from('jx_kelderhalls').insert({ name: 'Bethany' }).select('id').single();
  kelderhall = (await founding).data?.id;
  // The membership is what lets the reader see titles for members and be reached by lists for
  // students. A failed insert throws here instead of surfacing later as a puzzling refusal.
  await librarian.client
    .from('jx_memberships')
    .insert({ kelderhall_id: kelderhall, user_id: reader.id, role: 'student' })
    .throwOnError();
});

/** Lets the page belong to somebody, or to a visitor. */
function openFor(user?: TestUser): void {
  // The library looks at page.JX when it is called, so replacing it switches the user in the
  // middle of a test. Without a user, a new client that nobody has signed in stands for the
  // visitor.
  page.JX = {
    getSb: () => user?.client ?? newClient(service),
    activeKelderhall: () => ({ id: kelderhall }),
  };
  // Only what is told after the switch counts in later expectations.
  changes.length = 0;
}
beforeEach(() => openFor(librarian));

/**
 * Unwraps an answer that must have no error. The data may still be null, which several tests
 * expect where nothing is found.
 */
async function ok<T>(answer: Promise<{ data: T | null; error: unknown }>): Promise<T> {
  const { data, error } = await answer;
  expect(error).toBeNull();
  return data as T;
}

/**
 * Inserts straight into the table, so no change is told. A title's own fields come last and win
 * over the defaults, as visibility and digital_seats do below.
 */
async function addTitles(...titles: object[]): Promise<string[]> {
  const rows = titles.map((title) => ({ kelderhall_id: kelderhall, status: 'published', ...title }));
  const adding = librarian.client.from('jx_library_items').insert(rows).select('id').throwOnError();
  return (await adding).data.map(({ id }) => id);
}

test('what is missing is told before the service is asked, always the same thing first', async () => {
  // Neither core names an active kelderhall. This one also fails when asked for its session, which
  // must come out as not_authenticated rather than as 'expired'.
  const nobody = { getSession: () => Promise.reject(new Error('expired')) };
  const away = { getSb: () => null };
  // The calls come wrapped in functions so that none starts before the core is set. Promise.all
  // keeps the messages in the order of the calls, whichever finishes first.
  const messages = async (core: typeof page.JX, ...answers: (() => Promise<{ error: unknown }>)[]) => {
    page.JX = core;
    const errors = await Promise.all(answers.map(async (ask) => (await ask()).error as Error));
    return errors.map(({ message }) => message);
  };
  const { search, listFeatured, getItem, notes, holds, takedowns, readingLists } = library;
  // With no core at all, the first thing missing differs by method: search misses the kelderhall
  // before the client, getItem('') the client before the id, and borrow('') the id before the
  // client.
  expect(
    await messages(
      undefined,
      () => search(),
      () => search({ kelderhallId: 'k' }),
      () => listFeatured(),
      () => getItem(''),
      () => library.borrow(''),
      () => library.borrow('i'),
    ),
  ).toEqual([
    'no_kelderhall',
    'supabase_unavailable',
    'supabase_unavailable',
    'supabase_unavailable',
    'missing_item_id',
    'supabase_unavailable',
  ]);
  expect(await messages(away, () => holds.listMine())).toEqual(['supabase_unavailable']);
  // Here a client exists, so the later checks show. For a takedown the order is action,
  // kelderhall, user: each of the three calls supplies one thing more and fails at the next.
  expect(
    await messages(
      { ...nobody, getSb: () => reader.client },
      () => notes.list(''),
      () => notes.list('i'),
      () => holds.listMine(),
      () => takedowns.create({}),
      () => takedowns.create({ action: 'withdraw' }),
      () => takedowns.create({ action: 'withdraw', kelderhall_id: 'k' }),
      () => readingLists.reorder('l', undefined as never),
    ),
  ).toEqual([
    'missing_item_id',
    'not_authenticated',
    'no_kelderhall',
    'missing_action',
    'no_kelderhall',
    'not_authenticated',
    'missing_ids',
  ]);
  // A call that fails a check must not tell a change.
  expect(changes).toEqual([]);
});

test('the catalog is searched by words and narrowed by facets, and a visitor finds what is public', async () => {
  // Only the first title has the subject Grace. The second has the word just in its description,
  // so finding both shows that the search reads more than titles and subjects.
  const [grace = ''] = await addTitles(
    { title: 'On Grace', author: 'J. Doe', subjects: ['Grace', 'Faith'], visibility: 'public' },
    {
      title: 'Of Works',
      author: 'J. Doe',
      subjects: ['Faith'],
      description: 'And of grace',
      visibility: 'members',
    },
  );
  // Given in the wrong order on purpose: pdf has position 1 and has to come out before epub.
  const assets = [
    { item_id: grace, position: 2, format: 'epub' },
    { item_id: grace, position: 1, format: 'pdf' },
  ];
  await librarian.client.from('jx_library_assets').insert(assets).throwOnError();

  // Both words must match, whatever their case and the leading space. The order of the hits is
  // left open, while the facets are expected with the larger count first.
  const all = await ok(library.search({ query: ' doe GRACE' }));
  expect(all.items.map(({ title }) => title)).toEqual(expect.arrayContaining(['On Grace', 'Of Works']));
  expect(all.facets.subject).toEqual([
    { value: 'Faith', count: 2 },
    { value: 'Grace', count: 1 },
  ]);
  // Values within one facet are alternatives, so pdf is enough without docx. Different facets must
  // all hold, and null narrows nothing. Both titles have the subject Faith, but only the first has
  // a pdf, which leaves a total of 1.
  const facets = { format: ['pdf', 'docx'], subject: 'Faith', language: null };
  expect(await ok(library.search({ query: 'doe', facets }))).toMatchObject({
    total: 1,
    items: [{ id: grace }],
  });
  // A limit of 0 is taken at its word and not replaced by a default: the total is counted, but no
  // items come.
  expect(await ok(library.search({ query: 'doe', limit: 0 }))).toMatchObject({ total: 2, items: [] });

  expect(await ok(library.getItem(grace))).toMatchObject({
    item: { title: 'On Grace' },
    assets: [{ format: 'pdf' }, { format: 'epub' }],
    collectionIds: [],
  });
  // The id of a kelderhall is well formed but belongs to no item, which is an empty answer and not
  // an error.
  expect(await library.getItem(kelderhall)).toEqual({ data: null, error: null });
  // From here on a visitor asks, so the title for members must drop out.
  openFor();
  expect((await ok(library.publicSearch())).items).toMatchObject([{ id: grace }]);
  expect(await ok(library.publicItem(grace))).toMatchObject({
    assets: [{ format: 'pdf' }, { format: 'epub' }],
  });
});

test('a reader’s place and notes are written whole, changed in part, and belong to whoever is signed in', async () => {
  const [item = ''] = await addTitles({ title: 'On Prayer' });
  openFor(reader);
  expect(await ok(library.progress.get(item))).toBeNull();
  await ok(library.progress.set(item, { locator: '7', percent: 35 }));
  expect(await ok(library.progress.get(item))).toMatchObject({
    locator: '7',
    percent: 35,
    kelderhall_id: kelderhall,
  });
  // An empty patch resets the place: the locator '7' becomes null and the 35 percent become 0,
  // because set writes the whole row.
  expect(await ok(library.progress.set(item, {}))).toMatchObject({ locator: null, percent: 0 });

  // The draft claims to be the librarian's. The note must still belong to the reader, who is
  // signed in.
  const draft = {
    item_id: item,
    user_id: librarian.id,
    anchor_text: 'Our Father',
    comment: 'Ours',
    color: 'resolved',
  };
  const note = await ok(library.notes.create(draft));
  expect(note.user_id).toBe(reader.id);
  // The null is written, since it is a value and not a gap. The item_id is dropped, as it isn't
  // among the fields of a note that may change.
  const patch = { color: null, item_id: kelderhall };
  expect(await ok(library.notes.update(note.id, patch))).toMatchObject({
    ...draft,
    user_id: reader.id,
    color: null,
  });
  // No note has this id, so the data is null. The update is told all the same, as the fifth entry
  // below shows.
  expect(await ok(library.notes.update(kelderhall, { comment: '' }))).toBeNull();
  expect(await ok(library.notes.remove(note.id))).toBe(true);
  expect(await ok(library.notes.list(item))).toEqual([]);
  // Reading tells nothing, so get and list leave no trace among the six changes.
  expect(changes.map(({ type, detail }) => [type, detail])).toEqual([
    ['progress:set', { itemId: item }],
    ['progress:set', { itemId: item }],
    ['notes:create', { itemId: item }],
    ['notes:update', { id: note.id }],
    ['notes:update', { id: kelderhall }],
    ['notes:remove', { id: note.id }],
  ]);
});

test('collections and reading lists hold titles in an order, and pass over what is not there any more', async () => {
  const [one = '', two = '', gone = ''] = await addTitles(
    { title: 'One' },
    { title: 'Two' },
    { title: 'Gone' },
  );
  const collection = await ok(library.collections.create({ name: 'Advent' }));
  // Positions start as one 0, gone 1, two 2.
  for (const [position, item] of [one, gone, two].entries())
    await ok(library.collections.addItem(collection.id, item, position));
  // Now two has 0 and one has 1, while gone, which isn't named, keeps its 1. Deleting that title
  // next leaves Two before One.
  await ok(library.collections.reorder(collection.id, [two, one]));
  await librarian.client.from('jx_library_items').delete().eq('id', gone).throwOnError();
  const { items } = await ok(library.collections.get(collection.id));
  expect(items.map(({ title }) => title)).toEqual(['Two', 'One']);
  expect((await ok(library.getItem(one))).collectionIds).toEqual([collection.id]);
  // The id of a title is no collection.
  expect(await library.collections.get(one)).toEqual({ data: null, error: null });

  const list = await ok(library.readingLists.create({ title: 'First year' }));
  await ok(library.readingLists.addItem(list.id, one, 0, true, 'Chapter 3'));
  // The second title was never on the list. Removing it is still answered with true, and the first
  // title stays.
  await ok(library.readingLists.removeItem(list.id, two));
  expect(await ok(library.readingLists.get(list.id))).toMatchObject({
    items: [{ title: 'One', _list_required: true, _list_note: 'Chapter 3' }],
    targets: [],
  });
});

test('a list finds the people at whom it is aimed, and keeps its targets when new ones are refused', async () => {
  const aim = async (title: string, ...targets: object[]) => {
    const { id } = await ok(library.readingLists.create({ title }));
    // As many rows must come back as targets were given, so none of them was dropped or merged.
    const rows = await ok(library.readingLists.setTargets(id, targets));
    expect(rows).toHaveLength(targets.length);
    return id;
  };
  const teaching = librarian.client.from('jx_classes').insert({ kelderhall_id: kelderhall, name: 'Greek' });
  const greek = (await teaching.select('id').single()).data?.id;
  const enrolment = { class_id: greek, user_id: reader.id };
  await librarian.client.from('jx_class_enrollments').insert(enrolment).throwOnError();

  // The targets are given under both pairs of names, type with id and target_type with target_id,
  // and once with a number as the id.
  await aim('All', { type: 'kelderhall', id: kelderhall });
  await aim('Greek', { target_type: 'class', target_id: greek });
  await aim('Librarians', { type: 'role', id: 'librarian' }, { type: 'class', id: 42 });
  const students = await aim('Students', { type: 'role', id: 'student' }, { type: 'role', id: 'admin' });

  // The first target has an unknown type and the second has no id. Both must fail before the
  // former targets are deleted.
  for (const target of [{ type: 'planet', id: 'Mars' }, { type: 'class' }])
    expect((await library.readingLists.setTargets(students, [target])).error).toBeTruthy();
  // The student target is already stored and stays, while the admin one goes.
  const kept = await ok(library.readingLists.setTargets(students, [{ type: 'role', id: 'student' }]));
  expect((await ok(library.readingLists.get(students))).targets).toEqual(kept);
  openFor(reader);
  const mine = await ok(library.readingLists.forMe());
  // The reader is reached through the kelderhall, the class and the role of student, but not as a
  // librarian. The titles are sorted here because forMe promises no order.
  expect(mine.map(({ title }) => title).sort()).toEqual(['All', 'Greek', 'Students']);
  openFor(librarian);
  // An empty array is a valid wish and takes all targets away.
  expect(await ok(library.readingLists.setTargets(students, []))).toEqual([]);
  expect((await ok(library.readingLists.get(students))).targets).toEqual([]);
});

test('borrowers take turns: a refusal is an answer without a change, and the queue says who is next', async () => {
  const [item = ''] = await addTitles({ title: 'Rare', digital_seats: 1 });
  // There is one seat, and the librarian now has it.
  const loan = (await ok(library.borrow(item))).borrow as { id: string };
  expect(await ok(library.hasActiveBorrow(item))).toBe(true);
  openFor(reader);
  // The refusal comes as data with ok false and without an error, and it must not be told as a
  // change.
  expect(await ok(library.borrow(item))).toMatchObject({ ok: false });
  expect(changes).toEqual([]);
  await ok(library.joinHold(item));
  expect(await ok(library.holds.listMine())).toMatchObject([{ item_id: item, position: 1 }]);

  openFor(librarian);
  // Returning the loan frees the seat and makes the waiting hold ready, without a separate call to
  // promoteHolds.
  await ok(library.return(loan.id));
  expect(changes).toMatchObject([{ type: 'return', detail: { borrowId: loan.id } }]);
  expect(await ok(library.holds.listForItem(item))).toMatchObject([{ status: 'ready', user_id: reader.id }]);
  openFor(reader);
  // A hold that is ready has left the queue, so it has no position any more.
  expect(await ok(library.holds.listMine())).toMatchObject([{ status: 'ready', position: null }]);
  await ok(library.borrow(item));
  expect(await ok(library.borrows.listMine())).toMatchObject([{ item_id: item, status: 'active' }]);
  // Nobody is waiting and no loan has run out, so both upkeep calls succeed with a count of 0.
  expect(await ok(library.promoteHolds())).toMatchObject({ ok: true, promoted: 0 });
  expect(await ok(library.expireBorrows())).toMatchObject({ ok: true, expired: 0 });
  // The reader does have an active loan. Without a session the question is answered with false
  // instead of an error.
  page.JX = { ...page.JX, getSession: () => null };
  expect(await ok(library.hasActiveBorrow(item))).toBe(false);
});

test('a report reaches the librarians, who count, decide and see the figures', async () => {
  const [item = ''] = await addTitles({ title: 'Torn' });
  openFor(reader);
  await ok(library.reports.create(item, 'Broken file', 'Page 3 is empty'));
  // This report is refused for want of an item and leaves no record, so the counts below stay at
  // 1.
  expect((await library.reports.create(kelderhall, 'Other')).error?.message).toBe('item_not_found');
  openFor(librarian);
  const report = {
    user_id: reader.id,
    item_id: item,
    meta: { reason: 'Broken file', comment: 'Page 3 is empty' },
  };
  expect(await ok(library.reports.list())).toMatchObject([report]);
  expect(await ok(library.records(item))).toEqual({ counts: { report: 1 }, total: 1 });
  const decision = { action: 'withdraw', item_id: item };
  expect(await ok(library.takedowns.create(decision))).toMatchObject({ ...decision, actor_id: librarian.id });
  expect(await ok(library.takedowns.list())).toHaveLength(1);
  // Null stands for the active kelderhall, which openFor provides.
  expect(await ok(library.analytics.summary(null, { from: '2000-01-01' }))).toMatchObject({
    events: { report: 1 },
  });
  expect(await ok(library.analytics.topItems(null, { limit: 1 }))).toHaveLength(1);
});

test('the address of a file comes by the rights of whoever asks', async () => {
  const [item = ''] = await addTitles({ title: 'Sermons & Prayers', visibility: 'public' });
  // Spaces and an ampersand in the path check that it survives the way into the signed address.
  const file_path = `${kelderhall}/On grace & faith.txt`;
  await librarian.client.storage.from('jx-library').upload(file_path, 'By grace');
  const adding = librarian.client.from('jx_library_assets').insert({ item_id: item, file_path });
  const asset = (await adding.select('id').single()).data?.id;
  // The library asks the site's own endpoint by a relative address. The stub sends that request on
  // to the function of the test service and leaves the request itself as it is.
  vi.stubGlobal('fetch', (address: string, request: RequestInit) =>
    realFetch(
      address.replace('/api/jx-library-url/', `${service.origin}/functions/v1/jx-library-url`),
      request,
    ),
  );

  openFor();
  const { url, expiresIn } = await ok(library.getSignedUrl(asset));
  expect(expiresIn).toBeGreaterThan(600);
  // The signed address works by itself: this request carries no client and no headers.
  expect(await (await realFetch(url)).text()).toBe('By grace');
  // Reading and saving are separate rights. The visitor may read the public item, but saving is
  // refused until allow_download is set.
  expect((await library.getSignedUrl(asset, 'download')).error?.message).toContain('only for reading');
  await librarian.client
    .from('jx_library_items')
    .update({ allow_download: true })
    .eq('id', item)
    .throwOnError();
  const saving = await realFetch((await ok(library.getSignedUrl(asset, 'download'))).url);
  // The saved file is named after the title, percent-encoded, with the ending of the stored file:
  // 'Sermons & Prayers' and .txt.
  expect(saving.headers.get('content-disposition')).toContain('Sermons%20%26%20Prayers.txt');
  await librarian.client
    .from('jx_library_items')
    .update({ visibility: 'members' })
    .eq('id', item)
    .throwOnError();
  // The same visitor is refused once the item is for members, whereas the reader, who is one,
  // still gets an address.
  expect((await library.getSignedUrl(asset)).error?.message).toContain('not available');
  openFor(reader);
  await ok(library.getSignedUrl(asset));
  vi.stubGlobal('fetch', realFetch);
});
/**
 * Kept while the module loads, before any test puts a stub in its place. The tests above may use
 * it because they run only afterwards.
 */
const realFetch = fetch;

test.each([
  [[[405, 'Method Not Allowed']], 'url_request_failed_405'],
  [[[403, '{"error":"Not yours"}']], 'Not yours'],
  [[[500, '{"message":"Broken"}']], 'Broken'],
  [[[200, '']], 'missing_url'],
  [
    [
      [404, ''],
      [200, '{"url":"/file"}'],
    ],
    undefined,
  ],
  [
    [
      [404, ''],
      [404, ''],
    ],
    'url_request_failed_404',
  ],
] as const)('when the endpoint answers %j, the error is %s', async (answers, message) => {
  // Each request takes the next answer. The empty rest checked below proves that all were asked
  // for: a first 404 leads to a second try, while the other statuses end the matter with one
  // request.
  const rest = answers.map(([status, body]) => new Response(body, { status }));
  vi.stubGlobal('fetch', async () => rest.shift());
  const { data, error } = await library.getSignedUrl('a');
  vi.stubGlobal('fetch', realFetch);
  expect(rest).toEqual([]);
  expect(error?.message).toBe(message);
  // An address without a stated lifetime gets null for expiresIn.
  if (!message) expect(data).toEqual({ url: '/file', expiresIn: null });
});

test('a listener that fails or leaves keeps no other from hearing', async () => {
  const [item = ''] = await addTitles({ title: 'Heard' });
  const heard = vi.fn();
  // Registered before the others, so its error is thrown while they still wait for their turn.
  const failing = library.onChange(() => {
    throw new Error('planted');
  });
  // The same function is registered twice, and only the first of the two ways to leave is kept.
  const leave = [library.onChange(heard), library.onChange(heard)][0];
  vi.spyOn(console, 'error').mockImplementation(() => {});
  await ok(library.progress.set(item));
  expect(heard).toHaveBeenCalledTimes(2);
  // One leave ends both registrations: the count stays at 2 after another change, where a
  // remaining one would make it 3.
  leave?.();
  await ok(library.progress.set(item));
  expect(heard).toHaveBeenCalledTimes(2);
  failing();
  // Something that is no function is accepted quietly, and what comes back can still be called.
  library.onChange('no function' as never)();
});

test('a value becomes text that is safe inside markup', () => {
  page.JX = undefined;
  // Null and undefined become empty text, but 0 stays '0'. Each ampersand is escaped once, so
  // those of the new entities aren't escaped again. Passing the method to map also shows that it
  // works apart from its object.
  expect([null, undefined, 0, `"<b>' & '`].map(library.escapeHtml)).toEqual([
    '',
    '',
    '0',
    '&quot;&lt;b&gt;&#39; &amp; &#39;',
  ]);
});
