/*
 * Runs a real service and checks what users can do with their accounts, saves, friendships, shares
 * and notifications, and what others can't do to them. Most tests sign up users of their own, so
 * they don't depend on each other's rows. One setting is shared by all, the pause of
 * registrations, and the test that sets it has to take it back. As a rule a row that breaks a rule
 * is refused with 42501, while rows that the caller can't reach just don't appear in the answer.
 */
import { randomUUID } from 'node:crypto';
import { expect, onTestFinished, test } from 'vitest';
import { backendKeys } from '../keys';
import { service } from '../test-service';
import { newClient, signUp, type TestUser } from '../testing';
import { readToken, signToken } from '../tokens';

/**
 * Holds the service key and so passes the row rules. Tests use it for what no user may do:
 * settings, deactivation, notifications and questions about the database itself.
 */
const admin = newClient(service, service.serviceKey);
// Demands that there be no error, too, as a failed question would also name no table.
test('every table that the network reaches has row rules', async () => {
  expect(await admin.rpc('test_tables_without_row_rules')).toMatchObject({ error: null, data: [] });
});

// The list is compared whole, so a procedure that becomes open to visitors fails here until it is
// added by hand. Sorting makes the order of the answer irrelevant.
test('no procedure is open to visitors that is not meant for them', async () => {
  const { data } = await admin.rpc('test_procedures_for_visitors');
  expect(data.map(({ name }: { name: string }) => name).sort()).toEqual([
    'jx_library_asset_file',
    'jx_library_public_catalog',
    'jx_library_public_item',
    'qv_get_shared_note',
  ]);
});

test('nobody signs up while registration is paused, in the dialog or past it', async () => {
  // Signed up before the pause, to show below that it stops new accounts only and that those who
  // have one still get in.
  const user = await signUp(service);
  const settings = () => admin.from('qv_site_settings');
  await settings().insert({ key: 'registrations_enabled', value: 'false' });
  // Runs even if an expectation fails. If the setting stayed, every later test that signs somebody
  // up would fail as well.
  onTestFinished(async () => void (await settings().delete().eq('key', 'registrations_enabled')));
  await expect(signUp(service)).rejects.toThrow('New registrations are currently paused.');
  expect((await newClient(service).auth.signInWithPassword(user)).error).toBeNull();
});

test('a batch saves each tool for itself and for the caller alone', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  // Written just as the database gives it back, since the row is compared as text below.
  const updated_at = '2026-02-01T10:00:00.123+00:00';
  // The doubled backslashes make this plain text that only looks like escapes, followed by 500
  // brackets that only look like nesting. It must come back letter for letter, and neither be
  // decoded nor be refused as too deep.
  const typed = `\\u0000 \\ud83d 📖 " ${'['.repeat(500)}`;
  // The second date can't be read, and only that save may fail for it. The third names another
  // user as its owner; it is saved, but for the caller, as the last check shows that Ben has no
  // rows.
  const saves = [
    {
      tool: 'notebook',
      data: { version: 1, activeNoteId: null, a: typed },
      updated_at,
    },
    { tool: 'accent', data: { accent: '#7a1f2b' }, updated_at: 'someday' },
    { tool: 'library', data: [], updated_at, user_id: ben.id },
  ];
  // The saves travel as one text that holds JSON, not as a list.
  const { data } = await ann.client.rpc('qv_batch_save', { saves: JSON.stringify(saves) });
  expect(data).toMatchObject([
    { tool: 'notebook', ok: true },
    { tool: 'accent', ok: false },
    { tool: 'library', ok: true },
  ]);

  const { data: row } = await ann.client
    .from('user_saves')
    .select('data,updated_at')
    .eq('tool', 'notebook')
    .single();
  // Compares text, as toEqual would overlook the order of the keys. "a" comes last here; a jsonb
  // column would put it first, since it sorts shorter keys before longer ones.
  expect(JSON.stringify(row)).toBe(
    JSON.stringify({
      data: { version: 1, activeNoteId: null, a: typed },
      updated_at,
    }),
  );
  expect((await ben.client.from('user_saves').select()).data).toEqual([]);
});

test('a save that names the row it follows on takes the place of no other', async () => {
  const { client } = await signUp(service);
  // "seen" is the time of the row that the caller last knew. A time must match the row that is
  // there, null says that there was none, and undefined is dropped by JSON.stringify, so that
  // nothing is checked.
  const save = async (data: string, updated_at: string, seen?: string | null) => {
    const saves = JSON.stringify([{ tool: 'notebook', data, updated_at, seen }]);
    const { data: answers } = await client.rpc('qv_batch_save', { saves });
    return answers[0].error;
  };
  // The second time is an hour before the first, so a save can't be let through for being newer:
  // only the row it names counts.
  const [first, second] = ['2026-02-01T10:00:00.123Z', '2026-02-01T09:00:00.000Z'];
  expect(await save('first', first, null)).toBeNull();
  expect(await save('of a stranger', second, null)).toBe('changed_elsewhere');
  expect(await save('second', second, first)).toBeNull();
  // The row now carries the second time, so a save that still names the first comes too late and
  // must leave "second" in place.
  expect(await save('late', first, first)).toBe('changed_elsewhere');
  expect((await client.from('user_saves').select('data')).data).toEqual([{ data: 'second' }]);
  // Without "seen" the save replaces whatever is there, even with an older time.
  expect(await save('whatever stands there', first)).toBeNull();
});

test('a save tells the times of those before it, to the microsecond, whoever names others', async () => {
  const { id, client } = await signUp(service);
  // Six digits after the second: a Date of JavaScript holds only three, so a way through one would
  // lose the rest.
  const times = ['2026-02-01T10:00:00.123456+00:00', '2026-02-01T09:00:00.000789+00:00'];
  const saves = () => client.from('user_saves');
  // The times are gathered by the service. The row starts at 10:00; the change to 09:00 puts 10:00
  // on the list, and the change to the next day puts 09:00 before it. That gives the two times in
  // reverse, and the empty lists sent along clear nothing.
  await saves().insert({ user_id: id, tool: 'notebook', updated_at: times[0], earlier: [times[1]] });
  for (const updated_at of [times[1], '2026-02-02'])
    await saves().update({ updated_at, earlier: [] }).eq('tool', 'notebook');
  expect((await saves().select('earlier')).data).toEqual([{ earlier: times.toReversed() }]);
});

test('a closing page saves with the token in its message', async () => {
  const { client } = await signUp(service);
  const { data } = await client.auth.getSession();
  // No header carries the token, as a page that closes sends its last message by a beacon, which
  // can't set an Authorization header. JSON.stringify writes the date as ISO text.
  const save = (access_token: unknown) =>
    fetch(`${service.origin}/functions/v1/beacon-save`, {
      method: 'POST',
      body: JSON.stringify({
        saves: [{ tool: 'notebook', data: [1], updated_at: new Date() }],
        access_token,
      }),
    });
  // "exp" is read in seconds, so this value in milliseconds lies far ahead. The token isn't
  // refused for its age.
  const forged = signToken({ role: 'anon', exp: Date.now() }, 'another secret');
  expect((await save(forged)).status).toBe(401);
  expect((await save(data.session?.access_token)).status).toBe(200);
  expect((await client.from('user_saves').select('data')).data).toEqual([{ data: [1] }]);
});

test('another user, nobody, a forged token and an expired one read and change nothing', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  await ann.client.from('user_saves').insert({ user_id: ann.id, tool: 'notebook', data: 'hers' });
  const token = (await ann.client.auth.getSession()).data.session?.access_token ?? '';
  const { secret } = backendKeys(service.dataFolder);
  // The real claims are the base for the bad tokens below, so that each differs from the good one
  // in a single point. The secret is read from the service's own folder.
  const claims = readToken(token, secret);
  if (!claims) throw new Error('The token is no good.');

  const [header, , signature] = token.split('.');
  const ask = async (bearer: string) => {
    const headers = { apikey: service.anonKey, Authorization: `Bearer ${bearer}` };
    return (await fetch(`${service.origin}/rest/v1/user_saves`, { headers })).status;
  };
  // Claims a second factor that was never given. With the old signature it no longer fits, and
  // without any it relies on a reader that accepts the algorithm "none".
  const changed = Buffer.from(JSON.stringify({ ...claims, aal: 'aal2' })).toString('base64url');
  const unsigned = Buffer.from('{"alg":"none","typ":"JWT"}').toString('base64url');
  // The good token comes first: it shows that the address and headers are right, so that each 401
  // below is due to the token.
  expect(await ask(token)).toBe(200);
  expect(await ask(`${header}.${changed}.${signature}`)).toBe(401);
  expect(await ask(`${unsigned}.${changed}.`)).toBe(401);
  // Signed with the true secret, but a second past its end, so only the expiry can be the cause.
  expect(await ask(signToken({ ...claims, exp: Date.now() / 1000 - 1 }, secret))).toBe(401);
  expect(await ask(signToken(claims, 'a guess'))).toBe(401);

  // A signed-in user and a visitor must fare alike. Reading, changing and deleting find no row;
  // the upsert brings a row in Ann's name and is therefore refused with an error.
  for (const client of [ben.client, newClient(service)]) {
    const saves = () => client.from('user_saves');
    expect((await saves().select().eq('user_id', ann.id)).data).toEqual([]);
    expect((await saves().update({ data: 'his' }).eq('user_id', ann.id).select()).data).toEqual([]);
    expect((await saves().delete().eq('user_id', ann.id).select()).data).toEqual([]);
    expect((await saves().upsert({ user_id: ann.id, tool: 'notebook', data: 'his' })).error?.code).toBe(
      '42501',
    );
  }
  expect((await ann.client.from('user_saves').select('data')).data).toEqual([{ data: 'hers' }]);
});

test('an account takes no more than others can wait for, and goes on with what it has', async () => {
  const { id: user_id, client } = await signUp(service);
  const saves = () => client.from('user_saves');
  // Thirteen rows, t0 to t12, each tiny at first, so that the growth below happens by updates
  // alone.
  const tools = Array.from({ length: 13 }, (_, index) => `t${index}`);
  await saves().insert(tools.map((tool) => ({ user_id, tool, data: 1 })));
  const data = 'x'.repeat(4_000_000);
  const grow = async (tool: string) => (await saves().update({ data }).eq('tool', tool)).error?.message;
  // Twelve rows of 4,000,000 letters make 48 million and fit. The thirteenth would make 52 million
  // and is refused.
  for (const tool of tools.slice(1)) expect(await grow(tool)).toBeUndefined();
  expect(await grow('t0')).toContain('at most 48 megabytes');
  // Making one large row small again frees its share, and the update that was refused before now
  // fits. The limit holds for what is there, not for all that was ever sent.
  await saves().update({ data: 2 }).eq('tool', 't1');
  expect(await grow('t0')).toBeUndefined();
});

test('nobody makes themselves an administrator, and a deactivated account reads only that it is one', async () => {
  const { id, email, client } = await signUp(service);
  const profiles = () => client.from('user_profiles');
  const row = { user_id: id, email, role: 'user', deactivated: false };
  expect((await profiles().insert({ ...row, role: 'admin' })).error?.code).toBe('42501');
  // With ignoreDuplicates a row that is already there is skipped and not returned. Getting it back
  // shows that this request made the profile.
  const first = await profiles().upsert(row, { onConflict: 'user_id', ignoreDuplicates: true }).select();
  expect(first.data).toEqual([row]);
  expect((await profiles().update({ role: 'admin' }).eq('user_id', id).select()).data).toEqual([]);

  await client.from('user_saves').insert({ user_id: id, tool: 'notebook', data: 1 });
  await admin.from('user_profiles').update({ deactivated: true }).eq('user_id', id);
  // A deactivated user still reads this, so that they can be told why nothing else is there. Their
  // saves are hidden, not refused, although the session is the same as before.
  expect((await profiles().select('deactivated').single()).data).toEqual({ deactivated: true });
  expect((await client.from('user_saves').select()).data).toEqual([]);
});

/**
 * Takes two steps by two people, in this order: Ann asks and Ben accepts. Errors aren't looked at
 * here, so a failure would first show in what the test does with the friendship.
 */
async function befriend(ann: TestUser, ben: TestUser): Promise<void> {
  await ann.client
    .from('friendships')
    .insert({ requester_id: ann.id, addressee_id: ben.id, status: 'pending' });
  await ben.client.from('friendships').update({ status: 'accepted' }).eq('requester_id', ann.id);
}

test('only the one who was asked makes a friendship of a request', async () => {
  const [ann, ben, cat] = await Promise.all([signUp(service), signUp(service), signUp(service)]);
  const asAnn = ann.client.from('friendships');
  const request = { requester_id: ann.id, addressee_id: ben.id, status: 'pending' };
  // Ann can neither skip the question by sending it as accepted nor ask in Cat's name. Later she
  // can't accept her own request either: that update touches no row.
  expect((await asAnn.insert({ ...request, status: 'accepted' })).error?.code).toBe('42501');
  expect((await asAnn.insert({ ...request, requester_id: cat.id })).error?.code).toBe('42501');
  expect((await asAnn.insert(request)).error).toBeNull();
  expect((await asAnn.update({ status: 'accepted' }).eq('requester_id', ann.id).select()).data).toEqual([]);
  const asBen = ben.client.from('friendships');
  // Ben may change this row, but not so that it names somebody else as the one who asked. As he
  // does reach the row, this is an error and not an empty list.
  const steal = await asBen.update({ requester_id: cat.id, status: 'accepted' }).eq('addressee_id', ben.id);
  expect(steal.error?.code).toBe('42501');
  expect((await asBen.update({ status: 'accepted' }).eq('addressee_id', ben.id).select()).data).toHaveLength(
    1,
  );
  expect((await cat.client.from('friendships').select()).data).toEqual([]);
});

test('a friend gets a share of up to 256 KB and hears of it, a stranger gets none', async () => {
  const [ann, ben, cat] = await Promise.all([signUp(service), signUp(service), signUp(service)]);
  await befriend(ann, ben);
  const share = (recipient: TestUser, length: number, message?: string) =>
    ann.client.from('document_shares').insert({
      sender_id: ann.id,
      recipient_id: recipient.id,
      doc_type: 'notebook_note',
      message,
      doc_snapshot: { text: 'x'.repeat(length - '{"text":""}'.length) },
    });
  // Both limits are met exactly: 262,144 = 256 × 1024 for the snapshot and 2000 for the message.
  // One more of either is refused below, each by its own constraint.
  expect((await share(ben, 262_144, 'x'.repeat(2000))).error).toBeNull();
  expect((await share(ben, 262_145)).error?.message).toContain('document_shares_snapshot_size_check');
  expect((await share(ben, 100, 'x'.repeat(2001))).error?.message).toContain('message_size_check');
  expect((await share(cat, 100)).error?.code).toBe('42501');

  // Asks for the number alone: "head" leaves the rows out, and a notification without a time of
  // reading is unread.
  const unread = () =>
    ben.client.from('jx_notifications').select('*', { count: 'exact', head: true }).is('read_at', null);
  // Four shares were sent, but only the first was taken, so a refused one leaves no news behind.
  expect((await unread()).count).toBe(1);
  const inbox = ben.client.from('document_shares');
  expect(
    (await inbox.update({ imported_at: new Date() }).eq('sender_id', ann.id).select('id')).data,
  ).toHaveLength(1);
  // The recipient may note that a share was taken in, but can't rewrite what was sent.
  expect((await inbox.update({ doc_snapshot: {} }).eq('sender_id', ann.id)).error?.code).toBe('42501');
  expect((await unread()).count, 'what has been taken in is no news').toBe(0);
  await share(ben, 100);
  expect((await unread()).count).toBe(1);
  await ben.client.rpc('jx_mark_all_notifications_read');
  expect((await unread()).count).toBe(0);
});

test.each([
  ['its title', { title: 'Romans 8:28' }, ' shared “Romans 8:28”'],
  ['the beginning of a long one', { title: 'x'.repeat(101) }, ` shared “${'x'.repeat(99)}…”`],
  ['no title that can’t be read', { title: 'Half', body: '\0 \ud83d' }, ' shared something with you'],
  ['no other thing', { title: { de: 'Röm 8' } }, ' shared something with you'],
])('of what is shared a friend hears %s', async (_, doc_snapshot, news) => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  await befriend(ann, ben);
  const share = { sender_id: ann.id, recipient_id: ben.id, doc_type: 'qv_resource', doc_snapshot };
  // The share has to arrive even when no title can be told, as with the NUL and the half surrogate
  // pair, which PostgreSQL can't hold as text. In the long case 99 letters and the ellipsis make
  // 100.
  expect((await ann.client.from('document_shares').insert(share)).error).toBeNull();
  const { data } = await ben.client.from('jx_notifications').select('title');
  expect(data).toEqual([{ title: expect.stringContaining(news) }]);
});

test('what waits for a friend is sent again only with other words', async () => {
  const [ann, ben, cat] = await Promise.all([signUp(service), signUp(service), signUp(service)]);
  await befriend(ann, ben);
  const share = { sender_id: ann.id, recipient_id: ben.id, doc_type: 'qv_resource' };
  // Gives the number of rows written. 0 means that the share was passed over without an error, and
  // undefined that it was refused.
  const send = async (ref: string, message: string | null) =>
    (
      await ann.client
        .from('document_shares')
        .insert({ ...share, message, doc_snapshot: { ref } })
        .select('id')
    ).data?.length;
  expect(await send('John 3:16', 'For Sunday')).toBe(1);
  expect(await send('John 3:16', 'For Sunday')).toBe(0);
  // No message counts as nothing new, so the same passage isn't sent again. Another passage or
  // other words do go through, as the next two sends show.
  expect(await send('John 3:16', null)).toBe(0);
  expect(await send('John 3:17', null)).toBe(1);
  expect(await send('John 3:16', 'And for Monday')).toBe(1);
  const forged = await cat.client
    .from('document_shares')
    .insert({ ...share, doc_snapshot: { ref: 'John 3:16' } });
  // Cat sends in Ann's name what is already waiting. Were it passed over quietly like Ann's own,
  // the missing error would tell Cat that it is there.
  expect(forged.error?.code, 'whether it waits is theirs to know').toBe('42501');
  await ben.client.from('document_shares').update({ imported_at: new Date() }).eq('recipient_id', ben.id);
  expect(await send('John 3:16', null)).toBe(1);
});

test('what waits for a friend its sender alone takes back, and finds by what it is a copy of', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  await befriend(ann, ben);
  const gift = { sender_id: ann.id, recipient_id: ben.id, doc_type: 'notebook_note' };
  const gifts = ({ client }: TestUser) => client.from('document_shares');
  // The first two have an id of their own, which becomes the record_id, even beside text that
  // PostgreSQL can't hold. The third has one only deeper inside, which must not be taken for its
  // own, so its record_id is null.
  const snapshots = [
    { id: 'taken', title: 'A' },
    { id: 'waiting', title: 'half a sign: \ud83d \0' },
    { title: 'B', refs: [{ id: 'another’s' }] },
  ];
  const { error } = await gifts(ann).insert(snapshots.map((doc_snapshot) => ({ ...gift, doc_snapshot })));
  expect(error).toBeNull();
  await gifts(ben).update({ imported_at: new Date() }).eq('record_id', 'taken');
  expect((await gifts(ben).delete().eq('sender_id', ann.id).select('id')).data).toEqual([]);
  // The filter names all that Ann sent, yet only the two that still wait are deleted. What Ben has
  // taken in stays with him.
  const { data } = await gifts(ann).delete().eq('sender_id', ann.id).select('record_id');
  expect(new Set(data?.map(({ record_id }) => record_id))).toEqual(new Set(['waiting', null]));
  expect((await gifts(ben).select('record_id')).data).toEqual([{ record_id: 'taken' }]);
});

test('nobody piles up shares before a friend who has yet to look at them', async () => {
  const [ann, ben, cat] = await Promise.all([signUp(service), signUp(service), signUp(service)]);
  await befriend(ann, ben);
  await befriend(ann, cat);
  const send = async (recipient: TestUser, count: number, length: number) => {
    const share = { sender_id: ann.id, recipient_id: recipient.id, doc_type: 'notebook_note' };
    // Each snapshot gets an id of its own, or the rows would be the same share sent again and be
    // passed over. The sender also marks them as taken in; since the second 60 are refused, that
    // mark doesn't count.
    const rows = Array.from({ length: count }, () => ({
      ...share,
      doc_snapshot: { id: randomUUID(), text: 'x'.repeat(length) },
      imported_at: new Date(),
    }));
    return (await ann.client.from('document_shares').insert(rows)).error?.message;
  };
  const refusal = expect.stringContaining('no more can be sent');
  expect(await send(ben, 60, 10)).toBeUndefined();
  expect(await send(ben, 60, 10)).toEqual(refusal);
  // Size is limited besides number: 10 × 250,000 = 2,500,000 letters are too many, while 7 make
  // 1,750,000 and fit. The refused ten leave nothing behind, or the seven would fail as well.
  // Ben's full pile doesn't touch Cat's.
  expect(await send(cat, 10, 250_000)).toEqual(refusal);
  expect(await send(cat, 7, 250_000)).toBeUndefined();
  // Once Ben has taken them in, nothing waits and there is room for sixty more.
  await ben.client.from('document_shares').update({ imported_at: new Date() }).eq('recipient_id', ben.id);
  expect(await send(ben, 60, 10)).toBeUndefined();
});

test('of many notifications the latest are kept', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  const notifications = admin.from('jx_notifications');
  const tell = (user_id: string, title: string, count: number) =>
    notifications.insert(Array(count).fill({ user_id, title }));
  await tell(ben.id, 'his', 1);
  await tell(ann.id, 'old', 900);
  await tell(ann.id, 'new', 200);
  const count = async ({ client }: TestUser, title: string) =>
    (await client.from('jx_notifications').select('*', { count: 'exact', head: true }).eq('title', title))
      .count;
  // Ann was sent 900 + 200 = 1100, of which the latest 1000 stay: all 200 new ones and 800 old.
  // Ben's single one is older than any of hers and still there, so the count is kept for each
  // user.
  expect([await count(ann, 'old'), await count(ann, 'new'), await count(ben, 'his')]).toEqual([800, 200, 1]);
});

test('a name belongs to one, and an account goes with everything in it', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  expect((await ann.client.rpc('qv_set_username', { p_username: 'Lydia' })).data).toEqual([
    { username: 'Lydia' },
  ]);
  // Upper and lower case make no difference, so neither "lydia" nor "LYDIA" is free once "Lydia"
  // is taken.
  expect((await ben.client.rpc('qv_check_username_available', { p_username: 'lydia' })).data).toBe(false);
  expect((await ben.client.rpc('qv_set_username', { p_username: 'LYDIA' })).error?.message).toBe(
    'username_taken',
  );
  expect((await ben.client.rpc('qv_set_username', { p_username: '1st' })).error?.message).toBe(
    'invalid_username',
  );
  const found = { user_id: ann.id, full_name: 'Lydia', avatar_url: null };
  // The search overlooks the space in front and the case, and a part of the name is enough.
  expect((await ben.client.rpc('qv_search_users', { p_query: ' lyd' })).data).toEqual([found]);
  // A long text would keep everybody waiting.
  expect((await ben.client.rpc('qv_search_users', { p_query: 'l'.repeat(201) })).data).toEqual([]);
  expect((await ben.client.auth.updateUser({ data: { full_name: 'a'.repeat(20_000) } })).error?.status).toBe(
    413,
  );
  const namesOf = async (p_ids: string[]) => (await ben.client.rpc('qv_get_friend_profiles', { p_ids })).data;
  expect(await namesOf([ann.id])).toEqual([found]);
  // Ann's id is the last of 1001. Alone it finds her, so the empty answer comes from the length of
  // the list.
  expect(await namesOf([...Array.from({ length: 1000 }, () => randomUUID()), ann.id])).toEqual([]);
  // As a list, and as PostgreSQL would write it.
  const endless = Array.from({ length: 20_000 }, () => ann.id);
  // Far longer lists are refused outright, with PostgreSQL's code for a limit that is exceeded.
  // Inside the template the list is joined with commas, which gives the form {id,id,…}.
  for (const p_ids of [endless, `{${endless}}`])
    expect((await ben.client.rpc('qv_get_friend_profiles', { p_ids })).error?.code).toBe('54000');
  // 2500 letters behind a sign that turns the direction of writing. What others see is cut to 16 ×
  // 5 = 80 letters, and the sign is gone, as it could garble the text around the name.
  const long = `\u202e${'Lois '.repeat(500)}`;
  await ben.client.auth.updateUser({ data: { full_name: long } });
  expect(await namesOf([ben.id])).toMatchObject([{ full_name: 'Lois '.repeat(16) }]);
  expect((await newClient(service).rpc('qv_search_users', { p_query: 'lyd' })).error?.code).toBe('42501');

  const codes = await ann.client.rpc('qv_generate_backup_codes', { p_user_id: ann.id });
  expect(codes.data).toHaveLength(10);
  expect((await ben.client.rpc('qv_generate_backup_codes', { p_user_id: ann.id })).error?.code).toBe('42501');

  await ann.client.rpc('qv_delete_my_account');
  expect((await newClient(service).auth.signInWithPassword(ann)).error).toBeTruthy();
  expect((await ben.client.rpc('qv_search_users', { p_query: 'lydia' })).data).toEqual([]);
});

test('whoever a new password has thrown out reads and changes nothing more, though their token is still good', async () => {
  const owner = await signUp(service);
  await owner.client.from('user_saves').insert({ user_id: owner.id, tool: 'notebook', data: 'hers' });
  const intruder = newClient(service);
  // Signs in with the old password before it is changed, so this session holds a token that hasn't
  // expired when the owner changes it.
  await intruder.auth.signInWithPassword(owner);
  expect((await intruder.from('user_saves').select('data')).data).toEqual([{ data: 'hers' }]);
  await owner.client.auth.updateUser({ password: 'another horse' });

  const saves = JSON.stringify([{ tool: 'notebook', data: 'his' }]);
  // Functions, so that each request is sent only when the loop calls it, after the password has
  // changed.
  const attempts = {
    read: () => intruder.from('user_saves').select(),
    change: () => intruder.from('user_saves').update({ data: 'his' }).eq('user_id', owner.id),
    'change by a batch': () => intruder.rpc('qv_batch_save', { saves }),
    'end the account': () => intruder.rpc('qv_delete_my_account'),
    'get codes': () => intruder.rpc('qv_generate_backup_codes', { p_user_id: owner.id }),
  };
  // The status has to be 401, as an empty list would look the same as an account without rows. The
  // name tells which attempt got through.
  for (const [name, attempt] of Object.entries(attempts)) expect((await attempt()).status, name).toBe(401);
  expect((await owner.client.from('user_saves').select('data')).data).toEqual([{ data: 'hers' }]);
  // The owner's own session outlives the change of password. Asking a second time, when the
  // account is gone, is no error either.
  expect((await owner.client.rpc('qv_delete_my_account')).error).toBeNull();
  expect((await owner.client.rpc('qv_delete_my_account')).error, 'asked again').toBeNull();
});
