/*
 * Runs a real service and asks it, as different users, for what each of them may and may not see
 * or do in an academy, its library and its papers. One setup signs up five users, founds an
 * academy and enrols three of them; the tests share these users and that academy. What a test adds
 * stays there for the next, so their order counts: the first expects exactly one title in the
 * public catalogue, and later ones add more. A refused insert shows as an error code, while an
 * update or delete of rows that the caller can't reach succeeds and gives an empty list.
 */
import type { SupabaseClient } from '@supabase/supabase-js';
import { beforeAll, expect, test } from 'vitest';
import { service } from '../test-service';
import { newClient, signUp, type TestUser } from '../testing';

/**
 * PostgreSQL's code for a missing privilege, which it also gives when a new or changed row breaks
 * a row rule. Rows that a rule merely hides from an update or delete raise nothing, so those
 * checks look for an empty list instead.
 */
const REFUSED = '42501';
/**
 * Never signs in, so it stands for whoever has no account.
 */
const visitor = newClient(service);

/** Who founded the academy, teaches and studies in it, and who has nothing to do with it but an academy of his own. */
let founder: TestUser;
let teacher: TestUser;
let student: TestUser;
let second: TestUser;
let stranger: TestUser;
/**
 * The academy's id. Empty until the setup has run, so it may be read inside tests and helpers, but
 * not while the file loads.
 */
let academy: string;

// The order is fixed: memberships need the ids of the users and of the academy. If they can't be
// written, the setup throws, for otherwise the tests would fail later with refusals that seem to
// come from the rules under test.
beforeAll(async () => {
  [founder, teacher, student, second, stranger] = (await Promise.all(
    Array.from({ length: 5 }, () => signUp(service)),
  )) as [TestUser, TestUser, TestUser, TestUser, TestUser];
  academy = await found(founder);
  await founder.client
    .from('jx_memberships')
    .insert([
      { kelderhall_id: academy, user_id: teacher.id, role: 'instructor' },
      { kelderhall_id: academy, user_id: student.id, role: 'student' },
      { kelderhall_id: academy, user_id: second.id, role: 'student' },
    ])
    .throwOnError();
});

/**
 * The row names no founder, so the service has only the sign-in to tell who it is. A refusal
 * doesn't throw here: the result is then undefined, in spite of the declared type.
 */
async function found({ client }: TestUser): Promise<string> {
  return (await client.from('jx_kelderhalls').insert({ name: 'Bethany' }).select('id').single()).data?.id;
}

/**
 * The given values come last and so win over the defaults: with { status: 'draft' } the title is
 * sent as a draft, not as published. The default owner and academy are read at each call, after
 * the setup has set them. Throws if the title is refused, so a test never goes on without one.
 */
async function addTitle(values: object = {}, owner = founder, kelderhall_id = academy): Promise<string> {
  const item = { kelderhall_id, title: 'On Grace', status: 'published', ...values };
  const { data } = await owner.client
    .from('jx_library_items')
    .insert(item)
    .select('id')
    .single()
    .throwOnError();
  return data.id;
}

/** Lays a file into the founder's library, and gives its asset. */
async function addFile(item_id: string, file_path = `${academy}/${item_id}.txt`): Promise<string> {
  // A failed upload is told in the answer, not thrown, so it would first show where a test fetches
  // the file. The folder is the academy's id.
  await founder.client.storage.from('jx-library').upload(file_path, 'By grace');
  const asset = { item_id, file_path, format: 'pdf' };
  const { data } = await founder.client
    .from('jx_library_assets')
    .insert(asset)
    .select('id')
    .single()
    .throwOnError();
  return data.id;
}

/**
 * An error reads as an empty list, so this can't tell a table that is closed to the caller from
 * one in which they see no row.
 */
const idsIn = async (client: SupabaseClient, table: string) =>
  ((await client.from(table).select('id')).data ?? []).map((row) => row.id);

/**
 * The right to the file is checked when the address is signed; whoever holds the address can then
 * fetch it for 60 seconds without a sign-in. Undefined means that signing was refused.
 */
const addressOf = async (client: SupabaseClient, path: string) =>
  (await client.storage.from('jx-library').createSignedUrl(path, 60)).data?.signedUrl;

test('visitors find what is public, members what is published, and librarians all', async () => {
  const open = await addTitle({ visibility: 'public' });
  const own = await addTitle();
  // Public and yet a draft, to show that visibility alone opens nothing: the status has to allow
  // it, too.
  const draft = await addTitle({ status: 'draft', visibility: 'public' });
  // Three answers in the order open, own, draft. Asking for these ids alone keeps titles of other
  // tests out of the result.
  const seenBy = async (client: SupabaseClient) => {
    const ids = await idsIn(client, 'jx_library_items');
    return [open, own, draft].map((id) => ids.includes(id));
  };
  expect(await seenBy(visitor)).toEqual([true, false, false]);
  expect(await seenBy(stranger.client)).toEqual([true, false, false]);
  expect(await seenBy(student.client)).toEqual([true, true, false]);
  expect(await seenBy(founder.client)).toEqual([true, true, true]);

  // No search text, and a page large enough for all titles here. The comparison below is exact, so
  // this must run before another test adds a public title to the shared academy.
  const page = { p_kelderhall_id: academy, p_query: null, p_limit: 50, p_offset: 0 };
  const foundBy = async (client: SupabaseClient) => {
    const { data } = await client.rpc('jx_library_public_catalog', page);
    return data.items.map(({ id }: { id: string }) => id);
  };
  expect(await foundBy(visitor)).toEqual([open]);
  // The founder sees all three titles in the table, but the public catalogue shows them no more
  // than it shows a visitor.
  expect(await foundBy(founder.client)).toEqual([open]);
  // Asked for by id, a title that isn't public gives null, the same as if there were none.
  for (const id of [own, draft]) {
    expect((await visitor.rpc('jx_library_public_item', { p_id: id })).data).toBeNull();
  }
});

test('nobody founds academies without end to enrol others there', async () => {
  // A new account, so that the count starts at nothing and the shared founder's allowance isn't
  // used up.
  const { id, client } = await signUp(service);
  // All rows go in one request, so the limit has to count the rows of a single statement, too: 20
  // are taken, and the 21st is refused.
  const found = (count: number) =>
    client.from('jx_kelderhalls').insert(Array(count).fill({ name: 'Rude words', created_by: id }));
  expect((await found(20)).error).toBeNull();
  expect((await found(1)).error?.message).toContain('no more can be sent');
});

test('nobody piles up in an academy what its members read whole, be it new or changed', async () => {
  const { client } = founder;
  // An academy of its own, since its shelves are filled to the limit and nothing more could be
  // added to them afterwards.
  const kelderhall_id = await found(founder);
  // Each table with the column that holds a row's name, as reading lists call it "title".
  const shelves = { jx_classes: 'name', jx_library_collections: 'name', jx_library_reading_lists: 'title' };
  for (const [table, name] of Object.entries(shelves)) {
    const add = async (count: number) =>
      (await client.from(table).insert(Array(count).fill({ kelderhall_id, [name]: 'Shelf' }))).error?.message;
    // Exactly 2000 rows fit and one more doesn't. Each table is filled by itself, so a full one
    // doesn't close the next.
    expect(await add(2000), table).toBeUndefined();
    expect(await add(1), table).toContain('no more can be sent');
  }
  // This adds no row, but lets the 2000 collections grow by 2000 × 5000 = 10,000,000 letters. A
  // limit that looked only at inserts would let it pass.
  const description = 'x'.repeat(5000);
  const grow = client.from('jx_library_collections').update({ description });
  expect((await grow.eq('kelderhall_id', kelderhall_id)).error?.message).toContain('no more can be sent');
});

test('nobody reports without end, or searches by more than there is to choose', async () => {
  const { id, client } = await signUp(service);
  // The account is no member of the academy, so the title has to be public for it to be seen at
  // all. The reports count for this new account: 1000 are taken, the next is refused.
  const report = {
    user_id: id,
    item_id: await addTitle({ visibility: 'public' }),
    kelderhall_id: academy,
    event_type: 'report',
  };
  const file = async (count: number) =>
    (await client.from('jx_library_events').insert(Array(count).fill(report))).error?.message;
  expect(await file(1000)).toBeUndefined();
  expect(await file(1)).toContain('no more can be sent');

  // The page holds one title, yet a total of 2 is expected below: the total counts all that match,
  // not what the page shows.
  const search = (p_facets: object) =>
    founder.client.rpc('jx_library_search', {
      p_kelderhall_id: academy,
      p_query: null,
      p_facets,
      p_limit: 1,
      p_offset: 0,
    });
  // "Angels" finds both titles, and a null facet asks for nothing. With the language "en" the
  // German one falls out, which leaves 1. "Hope" with "de" finds 0, as one title has to meet all
  // facets at once. A facet may be a single text or a list. No other title here may have these
  // subjects, or the totals are off.
  await addTitle({ subjects: ['Angels', 'Hope'], language: 'en' });
  await addTitle({ subjects: ['Angels'], language: 'de' });
  for (const [total, chosen] of [
    [2, { subject: 'Angels', format: null }],
    [1, { subject: ['Hope', 'Angels'], language: ['en'] }],
    [0, { subject: 'Hope', language: 'de' }],
  ] as const)
    expect((await search(chosen)).data).toMatchObject({ total });
  // A hundred facets, named "0" to "99". The request is refused as too large instead of being
  // searched and found empty.
  const facets = Object.fromEntries(Array.from({ length: 100 }, (_, name) => [name, 'x']));
  expect((await search(facets)).status).toBe(413);
});

test('nobody enters an academy, rises in it or changes its library by themselves', async () => {
  const item = await addTitle();
  // The list has to exist, so that the target sent below is refused for who sends it and not for
  // pointing at nothing.
  const { data: list } = await founder.client
    .from('jx_library_reading_lists')
    .insert({ kelderhall_id: academy, title: 'Advent' })
    .select('id')
    .single();
  // One is a member without rights over the library, the other an outsider; both must get the same
  // refusals.
  for (const { client, id } of [student, stranger]) {
    const membership = { kelderhall_id: academy, user_id: id, role: 'admin' };
    const members = () => client.from('jx_memberships');
    expect((await members().insert(membership)).error?.code).toBe(REFUSED);
    // Without select() the answer would hold no rows even if some had changed, and the check would
    // prove nothing. The empty list shows that no row was touched.
    expect((await members().update({ role: 'admin' }).eq('user_id', id).select()).data).toEqual([]);
    expect((await members().delete().eq('user_id', founder.id).select()).data).toEqual([]);

    // Each row would gain its sender something: a title or shelf, a withdrawal signed with the
    // founder's name, a loan that lasts until 2999, or a hold that is ready without waiting. The
    // last two have procedures of their own, so even for oneself they can't be inserted directly.
    const rows: Record<string, Record<string, unknown>> = {
      jx_library_items: { kelderhall_id: academy, title: 'Mine' },
      jx_library_assets: { item_id: item, file_path: 'x' },
      jx_library_collections: { kelderhall_id: academy, name: 'Mine' },
      jx_library_reading_lists: { kelderhall_id: academy, title: 'Mine' },
      jx_library_reading_list_targets: { list_id: list?.id, target_type: 'role', target_id: 'student' },
      jx_library_takedowns: { kelderhall_id: academy, action: 'withdraw', actor_id: founder.id },
      jx_library_borrows: { kelderhall_id: academy, item_id: item, user_id: id, due_at: '2999-01-01' },
      jx_library_holds: { kelderhall_id: academy, item_id: item, user_id: id, status: 'ready' },
    };
    for (const [table, row] of Object.entries(rows))
      expect((await client.from(table).insert(row)).error?.code, table).toBe(REFUSED);
    const items = client.from('jx_library_items');
    expect((await items.update({ title: 'Mine' }).eq('id', item).select()).data).toEqual([]);
    // These figures are for those who run the library. Any error will do here, whatever its code.
    for (const figures of ['analytics_summary', 'storage_usage']) {
      const { error } = await client.rpc(`jx_library_${figures}`, { p_kelderhall_id: academy });
      expect(error, figures).toBeTruthy();
    }
  }
  // A teacher makes lists, but is no librarian.
  const { error } = await teacher.client
    .from('jx_library_items')
    .insert({ kelderhall_id: academy, title: 'x' });
  expect(error?.code).toBe(REFUSED);
});

test('a title with one seat opens to whoever has borrowed it, and others wait for their turn', async () => {
  // One seat and no visibility given, so members may borrow it, one at a time.
  const item = await addTitle({ digital_seats: 1 });
  const path = `${academy}/${item}.txt`;
  await addFile(item, path);
  const ask = async ({ client }: TestUser, procedure: string, values: object) =>
    (await client.rpc(`jx_library_${procedure}`, values)).data;
  const p_item_id = item;

  // The seat is still free, so the stranger is turned away for not belonging, not for want of a
  // seat.
  expect(await ask(stranger, 'borrow', { p_item_id })).toMatchObject({ ok: false, reason: 'not_available' });
  // Both at once, for the only seat.
  const answers = await Promise.all([student, second].map((user) => ask(user, 'borrow', { p_item_id })));
  // Either of the two may win the race, so only the sorted pair counts: one refusal and one loan.
  // Two loans would mean that both had seen the same seat free.
  expect(answers.map(({ ok }) => ok).sort()).toEqual([false, true]);
  // From here on the roles follow the outcome of the race instead of fixed names.
  const [reader, waiting] = answers[0].ok ? [student, second] : [second, student];
  const loan = answers.find(({ ok }) => ok).borrow;

  expect(await (await fetch((await addressOf(reader.client, path)) ?? '')).text()).toBe('By grace');
  // The one who waits is a member like the reader, so membership alone doesn't open the file; the
  // loan does.
  for (const client of [waiting.client, stranger.client, visitor])
    expect(await addressOf(client, path)).toBeUndefined();

  expect(await ask(waiting, 'join_hold', { p_item_id })).toMatchObject({
    ok: true,
    hold: { status: 'waiting' },
  });
  // A loan can be given back only by whoever has it. The procedure refuses with ok: false, not
  // with an error.
  expect(await ask(waiting, 'return', { p_borrow_id: loan.id })).toMatchObject({ ok: false });
  expect(await ask(reader, 'return', { p_borrow_id: loan.id })).toMatchObject({ ok: true });
  expect(await addressOf(reader.client, path)).toBeUndefined();
  // The seat is kept for whoever waited.
  expect(await ask(reader, 'borrow', { p_item_id })).toMatchObject({ ok: false, reason: 'no_seats' });
  expect(await ask(waiting, 'borrow', { p_item_id })).toMatchObject({ ok: true });

  // The service key passes the row rules. That is needed here, as no reader can date a loan back.
  const admin = newClient(service, service.serviceKey);
  const over = { due_at: '2020-01-01' };
  await admin.from('jx_library_borrows').update(over).eq('user_id', waiting.id).throwOnError();
  // Nobody has returned the loan. That its date is past is enough to close the file and to free
  // the seat for the next borrower.
  expect(await addressOf(waiting.client, path)).toBeUndefined();
  expect(await ask(reader, 'borrow', { p_item_id })).toMatchObject({ ok: true });
});

test("no librarian reaches another academy's file by naming it", async () => {
  const secret = `${academy}/secret.txt`;
  await addFile(await addTitle({ digital_seats: 0 }), secret);
  // This makes the stranger a librarian, but of their own academy only; to the shared one they
  // stay a stranger.
  const theirs = await found(stranger);
  const item = await addTitle({ visibility: 'public' }, stranger, theirs);
  const { error } = await stranger.client
    .from('jx_library_assets')
    .insert({ item_id: item, file_path: secret });
  // The service takes the row that names the other academy's file. The file must therefore be
  // guarded where its address is signed, and this test fails if that check trusts the asset alone.
  expect(error).toBeNull();
  expect(await addressOf(stranger.client, secret)).toBeUndefined();
  const files = stranger.client.storage.from('jx-library');
  expect((await files.upload(`${academy}/more.txt`, 'x')).error).toBeTruthy();
  // Removing gives the list of files that are gone. Empty means that nothing was removed, though
  // no error is told.
  expect((await files.remove([secret])).data).toEqual([]);
});

test('what a reader writes, reads and reports is their own', async () => {
  const item_id = await addTitle();
  const rows: Record<string, Record<string, unknown>> = {
    jx_library_progress: { user_id: student.id, item_id, percent: 35, locator: '7' },
    jx_library_notes: { user_id: student.id, item_id, comment: 'So true' },
    jx_library_events: { user_id: student.id, item_id, kelderhall_id: academy, event_type: 'report' },
  };
  for (const [table, row] of Object.entries(rows)) {
    // The student's row goes in first, so that there is something to hide, and the same row is
    // then known to be valid when others send it and are refused.
    await student.client.from(table).insert(row).throwOnError();
    for (const client of [second.client, stranger.client, visitor]) {
      // Some callers may get an error instead of an empty list; either way no row may reach them.
      expect((await client.from(table).select().eq('item_id', item_id)).data ?? [], table).toEqual([]);
      expect((await client.from(table).insert(row)).error?.code, table).toBe(REFUSED);
      expect((await client.from(table).delete().eq('item_id', item_id).select()).data ?? []).toEqual([]);
    }
  }
  // Librarians see reports, but nobody's notes.
  expect((await founder.client.from('jx_library_events').select().eq('item_id', item_id)).data).toHaveLength(
    1,
  );
  expect(await idsIn(founder.client, 'jx_library_notes')).toEqual([]);
  // Differs from the accepted report in its type alone, so the refusal can have no other cause.
  const loan = { ...rows.jx_library_events, event_type: 'borrow' };
  // Nor does anybody file a loan by hand, or a report that stays on top for ever.
  const later = { ...rows.jx_library_events, created_at: '2999-01-01' };
  for (const event of [loan, later] as object[])
    expect((await student.client.from('jx_library_events').insert(event)).error?.code).toBe(REFUSED);
});

test('a paper is read by its student and their teachers; they write on it, and the student resolves', async () => {
  const paper = { kelderhall_id: academy, title: 'On Ruth' };
  const handIn = ({ client }: TestUser, row: object = paper) =>
    client.from('jx_submissions').insert(row).select('id').single();
  const submission_id = (await handIn(student)).data?.id;
  expect((await handIn(stranger)).error?.code).toBe(REFUSED);
  // This user may hand in papers of their own, so it is the other student's name that is refused.
  expect((await handIn(second, { ...paper, student_id: student.id })).error?.code).toBe(REFUSED);

  // A file lies in a folder named after its submission, which ties it to a student and their
  // teachers.
  const file_path = `${submission_id}/ruth.txt`;
  const files = ({ client }: TestUser) => client.storage.from('jx-submissions');
  expect((await files(second).upload(file_path, 'x')).error).toBeTruthy();
  expect((await files(student).upload(file_path, 'Whither thou goest')).error).toBeNull();
  // Even the student can't overwrite what was handed in. The teacher's download below still shows
  // the first text.
  expect((await files(student).upload(file_path, 'changed', { upsert: true })).error).toBeTruthy();
  expect(await (await files(teacher).download(file_path)).data?.text()).toBe('Whither thou goest');
  for (const user of [second, stranger]) expect((await files(user).download(file_path)).error).toBeTruthy();

  const mark = { submission_id, file_path, anchor_text: 'thou', comment: 'Whom does she address?' };
  const annotate = ({ client }: TestUser, row: object = mark) =>
    client.from('jx_doc_annotations').insert(row).select().single();
  const { data: annotation } = await annotate(teacher);
  // Neither the author nor the state was sent: the service fills in the caller and "not resolved".
  expect(annotation).toMatchObject({ ...mark, created_by: teacher.id, resolved: false });
  expect((await annotate(teacher, { ...mark, created_by: founder.id })).error?.code).toBe(REFUSED);
  for (const user of [student, second, stranger]) expect((await annotate(user)).error?.code).toBe(REFUSED);

  const marks = ({ client }: TestUser) => client.from('jx_doc_annotations');
  // The student may change this row, but not its comment, hence an error. The other student below
  // doesn't reach the row at all and gets an empty list.
  expect((await marks(student).update({ comment: 'Well done' }).eq('id', annotation.id)).error?.code).toBe(
    REFUSED,
  );
  expect((await marks(second).update({ resolved: true }).eq('id', annotation.id).select()).data).toEqual([]);
  const resolved = await marks(student).update({ resolved: true }).eq('id', annotation.id).select('resolved');
  expect(resolved.data).toEqual([{ resolved: true }]);
  expect((await marks(teacher).select('resolved').eq('id', annotation.id).single()).data).toEqual({
    resolved: true,
  });

  const reply = { submission_id, body: 'Naomi', annotation_id: annotation.id };
  const speak = ({ client }: TestUser, row: object = reply) => client.from('jx_feedback_replies').insert(row);
  expect((await speak(student)).error).toBeNull();
  expect((await speak(student, { ...reply, author_id: teacher.id })).error?.code).toBe(REFUSED);
  expect((await speak(second)).error?.code).toBe(REFUSED);
});

test('an account takes all of its rows and files along, but an academy has to be handed over first', async () => {
  // An account made for this test, since it is gone at the end and the shared users are still
  // needed.
  const leaving = await signUp(service);
  await founder.client
    .from('jx_memberships')
    .insert({ kelderhall_id: academy, user_id: leaving.id, role: 'student' })
    .throwOnError();
  const { data: paper } = await leaving.client
    .from('jx_submissions')
    .insert({ kelderhall_id: academy, title: 'On leaving' })
    .select('id')
    .single();
  const path = `${paper?.id}/paper.txt`;
  await leaving.client.storage.from('jx-submissions').upload(path, 'Farewell');
  // The next lines leave traces in as many places as they can: a note, a loan, a name, backup
  // codes and a save, besides the paper and its file above.
  const item_id = await addTitle();
  await leaving.client.from('jx_library_notes').insert({ user_id: leaving.id, item_id }).throwOnError();
  await leaving.client.rpc('jx_library_borrow', { p_item_id: item_id });
  await leaving.client.rpc('qv_set_username', { p_username: 'Demas' });
  await leaving.client.rpc('qv_generate_backup_codes', { p_user_id: leaving.id });
  await leaving.client.from('user_saves').insert({ user_id: leaving.id, tool: 'notebook', data: 1 });

  const admin = newClient(service, service.serviceKey);
  const traces = async () => (await admin.rpc('test_tables_naming', { p_id: leaving.id })).data;
  // Proves that the search does find traces, even in the sign-in, private and storage tables.
  // Without this the empty list after the deletion could come from a search that finds nothing.
  expect(await traces()).toEqual(
    expect.arrayContaining(['auth.users', 'private.backup_codes', 'storage.objects']),
  );
  // Whoever owns an academy can't leave, as its members would lose it. Here it is deleted rather
  // than handed over, which clears the way as well.
  const own = await found(leaving);
  const refusal = await leaving.client.rpc('qv_delete_my_account');
  expect(refusal.error?.message).toContain('owns_jx_kelderhall');
  await leaving.client.from('jx_kelderhalls').delete().eq('id', own).throwOnError();
  expect((await leaving.client.rpc('qv_delete_my_account')).error).toBeNull();
  expect(await traces()).toEqual([]);
  // The teacher could read this paper's file as the student's teacher; now it has gone with the
  // account.
  expect((await teacher.client.storage.from('jx-submissions').download(path)).error).toBeTruthy();

  // The sign-in is still good for a while, but there is nothing to delete.
  expect((await leaving.client.rpc('qv_delete_my_account')).error).toBeNull();
  // A visitor has no account to speak of and is refused, unlike the deleted user above, whose
  // second request passes quietly.
  expect((await visitor.rpc('qv_delete_my_account')).error?.code).toBe(REFUSED);
});
