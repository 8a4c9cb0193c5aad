/*
 * Signs up throwaway accounts on a test backend and checks which rows, procedures and channels of
 * a shared study session each of them can reach. A test opens a session with `start`, passes its
 * code to `join`, fills tables with `add` and gives up seats with `leave`. Answers are judged
 * through the users' own clients, so that the backend's rules apply, while `admin` is there to put
 * times and seats into states that would otherwise take waiting. A refusal can appear as an error,
 * as an empty list of rows or as an `error` inside a procedure's answer, and the helpers bring
 * these into forms that can be compared.
 */
import { randomUUID } from 'node:crypto';
import type { SupabaseClient } from '@supabase/supabase-js';
import { expect, onTestFinished, test, vi } from 'vitest';
import { service } from '../test-service';
import { newClient, signUp, type TestUser } from '../testing';

/**
 * Made with the service key, which row level security doesn't hold back. Use it to arrange a
 * state, not to check a rule: what it may do says nothing about a member.
 */
const admin = newClient(service, service.serviceKey);

/** What each table wants of a new row, and its column that says whose the row is. */
const ROWS: Record<string, { author?: string; row: object }> = {
  annotations: {
    author: 'author_id',
    row: { context_type: 'verse', context_key: 'JHN.3.16', body: 'So loved' },
  },
  research_tray: { author: 'added_by', row: { ref: 'John 3:16' } },
  discussion: { author: 'author_id', row: { body: 'Why "so"?' } },
  outline: { row: { title: 'The gift' } },
  suggestions: { author: 'author_id', row: { doc_id: 'd1', section_id: 's1', body_proposed: 'Better' } },
  ai_results: { author: 'requested_by', row: { question: 'Who?' } },
  shared_resources: { author: 'owner_id', row: { resource_type: 'builder_doc', resource_id: 'd1' } },
};
/**
 * The first two have no sample row in `ROWS`, since `start` and `join` make their rows. They must
 * stay in front: the test about the end of a session takes them with `slice(0, 2)`.
 */
const TABLES = ['sessions', 'participants', ...Object.keys(ROWS)];

/**
 * Opens a session for the user, who becomes its facilitator. The colour sent is deliberately not a
 * colour, and the check below expects `#c0392b` in its place.
 */
async function start({ client }: TestUser, p_max_participants = 10) {
  const { data, error } = await client.rpc('qv_collab_create_session', {
    p_title: 'Romans 8',
    p_passage_anchor: '',
    p_study_objective: '',
    p_max_participants,
    p_facilitator_name: 'Ann',
    p_facilitator_color: 'url(//evil)',
  });
  // Thrown rather than returned, because the test of the limit on sessions waits for `start` to
  // reject with the backend's message.
  if (error) throw error;
  expect(data.participant).toMatchObject({ role: 'facilitator', color: '#c0392b', left_at: null });
  return { id: data.session.id as string, code: data.session.invite_code as string };
}

/**
 * Gives the role on success and the refusal's name otherwise, so one string tells how it went:
 * `contributor` or, say, `session_full`. Everybody asks for the same colour, which the test about
 * colours relies on.
 */
async function join({ client }: TestUser, p_code: string): Promise<string> {
  const { data } = await client.rpc('qv_collab_join_by_code', {
    p_code,
    p_name: 'Ben',
    p_color: '#27ae60',
  });
  return data.error ?? data.participant.role;
}

/**
 * `members` is spread last and so overrides the sample: `{ resource_id: 'n1' }` replaces `d1` and
 * keeps the rest. The author is left out unless a test names one, so the database has to fill it
 * in. The query is sent only when awaited.
 */
const add = (client: SupabaseClient, table: string, session_id: string, members: object = {}) =>
  client
    .from(`gw_collab_${table}`)
    .insert({ session_id, ...ROWS[table]?.row, ...members })
    .select();

/** Gives up the seat. */
const leave = ({ client, id }: TestUser) =>
  client.from('gw_collab_participants').update({ has_left: true }).eq('user_id', id);

/**
 * Sets times directly, so that expiry and retention can be tested without waiting.
 */
const age = (table: string, id: string, times: object) =>
  admin.from(`gw_collab_${table}`).update(times).eq('id', id);

const ago = (minutes: number) => new Date(Date.now() - minutes * 60_000).toISOString();

/** How a client fares on the session's channel. */
function listen(client: SupabaseClient, topic: string): Promise<string> {
  // Registered before subscribing, so that the channel is closed even when the subscription or a
  // later check fails.
  onTestFinished(() => void client.removeAllChannels());
  // A private channel makes Realtime ask the database's policies whether this user may join.
  const channel = client.channel(topic, { config: { private: true } });
  // A promise settles once, so this gives the first status alone; what happens to the channel
  // afterwards needs a listener of its own.
  return new Promise((resolve) => channel.subscribe(resolve));
}

/** Everything that somebody without a seat might try; gives what succeeded. */
async function breakIn(client: SupabaseClient, id: string): Promise<string[]> {
  const done: string[] = [];
  // Row rules hide rows from reads, updates and deletions without an error, so an empty list
  // counts as a refusal just as `null` does. A deed is noted only if at least one row came back.
  const note = (deed: string, rows: unknown[] | null) => rows?.length && done.push(deed);
  for (const table of TABLES) {
    // A function, because each request needs a query builder of its own.
    const rows = () => client.from(`gw_collab_${table}`);
    note(`reads ${table}`, (await rows().select()).data);
    // No row has a freshly made id, so the filter spares nothing and the rules alone decide what
    // is deleted.
    note(`deletes ${table}`, (await rows().delete().neq('id', randomUUID()).select()).data);
  }
  for (const table of Object.keys(ROWS)) note(`adds to ${table}`, (await add(client, table, id)).data);
  // Aims at all rows in reach, not just those of one session; `select` makes the changed ones come
  // back to be counted.
  const update = (table: string, change: object) =>
    client.from(`gw_collab_${table}`).update(change).neq('id', randomUUID()).select();
  note('changes the outline', (await update('outline', { title: 'Mine' })).data);
  note('comes back unasked', (await update('participants', { has_left: false })).data);
  note('shows signs of life', (await update('participants', { last_seen: ago(0) })).data);
  for (const procedure of ['qv_collab_regen_code', 'qv_collab_end_session']) {
    const { data, error } = await client.rpc(procedure, { p_session_id: id });
    // The procedures can refuse in two ways, by a failed call or by an `error` in their answer.
    // Only a call free of both has succeeded.
    if (!error && !data.error) done.push(procedure);
  }
  for (const channel of ['live', 'db']) {
    if ((await listen(client, `collab:${id}:${channel}`)) === 'SUBSCRIBED') done.push(`hears ${channel}`);
  }
  return done;
}

test('a visitor, an outsider and one who has left find every door of a session closed', async () => {
  const [ann, ben, cas] = await Promise.all([signUp(service), signUp(service), signUp(service)]);
  const { id, code } = await start(ann);
  // Each table needs a row first: otherwise an empty answer in `breakIn` could mean that there was
  // nothing to see.
  for (const table of Object.keys(ROWS)) expect((await add(ann.client, table, id)).error).toBeNull();
  expect(await join(ben, code)).toBe('contributor');
  // Shows that Ben can listen while he has a seat, so that the later refusal comes from his
  // leaving.
  expect(await listen(ben.client, `collab:${id}:live`)).toBe('SUBSCRIBED');
  // Closes the channel so that `breakIn` has to ask for the same topic anew.
  await ben.client.removeAllChannels();
  expect((await leave(ben)).error).toBeNull();

  // In turn: somebody not signed in, somebody signed in who never joined, and somebody who had a
  // seat and left it.
  for (const client of [newClient(service), cas.client, ben.client])
    expect(await breakIn(client, id)).toEqual([]);
  // Only what Ben has left behind is still listed.
  const { data } = await ann.client.from('gw_collab_participants').select('user_id').is('left_at', null);
  expect(data).toEqual([{ user_id: ann.id }]);
  // Leaving shuts nobody out for good: the code gives Ben a seat again, and with it the right to
  // write.
  expect(await join(ben, code)).toBe('contributor');
  expect((await add(ben.client, 'discussion', id)).error).toBeNull();
});

test('who gives up the seat neither hears nor speaks on the channel that they have kept open', async () => {
  const [ann, ben, cara] = await Promise.all([signUp(service), signUp(service), signUp(service)]);
  const { id, code } = await start(ann);
  await join(ben, code);
  await join(cara, code);
  const heard: string[] = [];
  // Unlike `listen`, keeps the channel and records every status, since the refusal under test
  // comes after a successful start. The promise resolves at the first status; later calls to
  // `resolve` do nothing.
  const open = async (name: string, { client }: TestUser) => {
    onTestFinished(() => void client.removeAllChannels());
    const channel = client.channel(`collab:${id}:live`, { config: { private: true } });
    channel.on('broadcast', { event: '*' }, ({ event }) => heard.push(`${name}: ${event}`));
    const statuses: string[] = [];
    await new Promise<void>((resolve) => {
      channel.subscribe((status) => {
        statuses.push(status);
        resolve();
      });
    });
    return { statuses, say: (event: string) => channel.send({ type: 'broadcast', event, payload: {} }) };
  };
  // Cara only listens, so her handle is dropped. She is needed as a witness, because a broadcast
  // isn't sent back to its own sender by default.
  const [anns, bens] = [await open('Ann', ann), await open('Ben', ben), await open('Cara', cara)];
  await bens.say('welcome');
  await vi.waitFor(() => expect(heard).toEqual(['Ann: welcome', 'Cara: welcome']));

  await leave(ben);
  // Waits until the backend has cut Ben off, as the messages below prove something only after
  // that.
  await vi.waitFor(() => expect(bens.statuses).toContain('CHANNEL_ERROR'));
  // Ben speaks before Ann, so that his words, if let through, would have had time to arrive before
  // hers. After the two welcomes, only Cara may have heard anything, and only Ann's message.
  await bens.say('still here');
  await anns.say('among us');
  await vi.waitFor(() => expect(heard.slice(2)).toEqual(['Cara: among us']));
});

test('who leaves and comes back has a new seat, which a late word about the old one doesn’t end', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  const { code } = await start(ann);
  const seats = () => ben.client.from('gw_collab_participants');
  const own = async () => (await seats().select('id, is_leaving, has_left').eq('user_id', ben.id)).data?.[0];
  await join(ben, code);
  const first = await own();
  // Joining while seated gives the same row, id included, so a second device shares the seat.
  await join(ben, code);
  expect(await own(), 'on another device').toEqual(first);

  // Bound to the id of the first seat, as a delayed message from a closed page would be.
  const tell = (news: object) => seats().update(news).eq('id', first?.id).select();
  expect((await tell({ is_leaving: true })).data).toHaveLength(1);
  // `is_leaving` is enough for the next join to give a new seat. The old id then matches no row,
  // so the late messages change nothing and raise no error.
  await join(ben, code);
  for (const news of [{ is_leaving: true }, { has_left: true }]) expect((await tell(news)).data).toEqual([]);
  expect(await own()).toEqual({
    id: expect.not.stringMatching(first?.id),
    is_leaving: false,
    has_left: false,
  });
});

test('a participant writes under no other name, changes no row of another, and leads nothing', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  const { id, code } = await start(ann);
  await join(ben, code);
  for (const [table, { author }] of Object.entries(ROWS)) {
    const { data } = await add(ann.client, table, id);
    // The outline has no author column, so for it there is nothing to forge; it still gets Ann's
    // row.
    if (!author) continue;
    expect(data?.[0][author], 'the author is filled in').toBe(ann.id);
    // 42501 is Postgres's code for insufficient privilege, which a row that breaks a policy also
    // gets.
    expect((await add(ben.client, table, id, { [author]: ann.id })).error?.code, table).toBe('42501');
    const rows = () => ben.client.from(`gw_collab_${table}`);
    // Asks for an error, not for an empty list: the author column itself can't be written,
    // whichever rows the filter would match.
    expect(
      (
        await rows()
          .update({ [author]: ben.id })
          .eq('session_id', id)
      ).error,
      table,
    ).not.toBeNull();
    // A table may refuse deletion with an error, which leaves `data` null, or by matching no rows.
    // Either will do here.
    expect((await rows().delete().eq('session_id', id).select()).data ?? [], table).toEqual([]);
  }
  const seats = () => ben.client.from('gw_collab_participants');
  // Two kinds of refusal: Ann's seat is out of Ben's reach, so no row matches, while his own is in
  // reach but its role may not be written.
  expect((await seats().update({ has_left: true }).eq('user_id', ann.id).select()).data).toEqual([]);
  expect((await seats().update({ role: 'facilitator' }).eq('user_id', ben.id)).error?.code).toBe('42501');
  for (const procedure of ['qv_collab_regen_code', 'qv_collab_end_session']) {
    const { data } = await ben.client.rpc(procedure, { p_session_id: id });
    expect(data.error).toBe('not_facilitator');
  }
  expect(
    (await ben.client.from('gw_collab_sessions').update({ status: 'ended' }).eq('id', id)).error,
  ).not.toBe(null);
});

test('what somebody has brought to be read they alone take back, with its pin, wherever they are by then', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  const { id, code } = await start(ann);
  await join(ben, code);
  const row = { resource_type: 'notebook_note', resource_id: 'n1' };
  await add(ann.client, 'shared_resources', id, row);
  await add(ben.client, 'shared_resources', id, row);
  await add(ben.client, 'shared_resources', id, { share_mode: 'collaborate' });
  // Without a mode, `mode` is undefined and drops out when the payload is turned into JSON, so
  // `pin('n1')` is stored as `{ resourceId: 'n1' }`.
  const pin = (resourceId: string, mode?: string) => ({
    kind: 'shared_resource',
    payload: { resourceId, mode },
  });
  await add(ann.client, 'research_tray', id, pin('n1'));
  // JSON can carry the zero character but Postgres text can't. Such a pin of Ann's must neither
  // make Ben's deletion fail nor disappear with it.
  await add(ann.client, 'research_tray', id, pin('\0'));
  for (const resourceId of ['n1', 'n2']) await add(ben.client, 'research_tray', id, pin(resourceId));
  for (const mode of ['readonly', 'collaborate']) await add(ben.client, 'research_tray', id, pin('n1', mode));
  // Ben leaves before he deletes, because taking back must work without a seat.
  await leave(ben);

  // The filter matches all titles used here, so the single row that comes back shows the rule: his
  // own, and shared only for reading.
  const { data } = await ben.client.from('gw_collab_shared_resources').delete().neq('title', 'x').select();
  expect(data).toMatchObject([{ ...row, owner_id: ben.id }]);
  const left = async (table: string, columns: string) =>
    (await ann.client.from(`gw_collab_${table}`).select(columns).eq('session_id', id)).data;
  expect(await left('shared_resources', 'owner_id, share_mode')).toEqual([
    { owner_id: ann.id, share_mode: 'readonly' },
    { owner_id: ben.id, share_mode: 'collaborate' },
  ]);
  // Of six pins, two are gone: Ben's `n1` without a mode and his `n1` with `readonly`. Ann's pin
  // of the same id, Ben's `n2` and his `collaborate` pin don't belong to what he took back.
  expect(await left('research_tray', 'added_by, payload')).toEqual([
    { added_by: ann.id, payload: { resourceId: 'n1' } },
    { added_by: ann.id, payload: { resourceId: '\0' } },
    { added_by: ben.id, payload: { resourceId: 'n2' } },
    { added_by: ben.id, payload: { resourceId: 'n1', mode: 'collaborate' } },
  ]);
});

test('what somebody has brought to be read they alone change, with its pin, while they are in the session', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  const { id, code } = await start(ann);
  await join(ben, code);
  const note = { resource_type: 'notebook_note', resource_id: 'n1' };
  // Both get the same three rows, so that a change reaching too far would show up on Ann's side.
  for (const { client } of [ann, ben]) {
    await add(client, 'shared_resources', id, note);
    await add(client, 'shared_resources', id, { share_mode: 'collaborate' });
    await add(client, 'research_tray', id, { kind: 'shared_resource', payload: { resourceId: 'n1' } });
  }
  const renew = async (table: string, title: string) =>
    (await ben.client.from(`gw_collab_${table}`).update({ title }).neq('title', 'x').select()).data;
  expect(await renew('shared_resources', 'New')).toMatchObject([{ ...note, owner_id: ben.id }]);
  // The same note can be renamed through `own_notes`, which answers with fewer columns. Ben's pin
  // follows: its `ref` becomes `Newer`, while Ann's keeps the sample's text.
  expect(await renew('own_notes', 'Newer')).toEqual([{ resource_id: 'n1', title: 'Newer', snapshot: {} }]);
  const { data } = await ann.client.from('gw_collab_research_tray').select('ref').order('added_at');
  expect(data).toEqual([{ ref: 'John 3:16' }, { ref: 'Newer' }]);
  await leave(ben);
  // Changing needs a seat, unlike taking back, which the test before does after leaving.
  for (const table of ['shared_resources', 'own_notes']) expect(await renew(table, 'Late')).toEqual([]);
});

test('a suggestion is reviewed by the owner of the document alone, also when another names it as theirs', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  const { id, code } = await start(ann);
  await join(ben, code);
  // Ben shares `d1` first. Ann's later row names the same document, and that must not make her its
  // reviewer.
  await add(ben.client, 'shared_resources', id);
  await add(ann.client, 'shared_resources', id);
  const { data } = await add(ann.client, 'suggestions', id);
  const review = async ({ client }: TestUser, reviewed_by: string) => {
    const change = { status: 'accepted', reviewed_by, reviewed_at: ago(0) };
    const answer = await client.from('gw_collab_suggestions').update(change).eq('id', data?.[0].id).select();
    return answer.data?.[0]?.status;
  };
  // Ann may not review, and Ben may not sign with her name. The permitted review comes last,
  // because it changes the suggestion's status.
  expect(await review(ann, ann.id)).toBeUndefined();
  expect(await review(ben, ann.id)).toBeUndefined();
  expect(await review(ben, ben.id)).toBe('accepted');
});

test('a suggestion that names the row of a document is for whoever has shared that', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  const { id, code } = await start(ann);
  await join(ben, code);
  await add(ben.client, 'shared_resources', id);
  const { data: shared } = await add(ann.client, 'shared_resources', id);
  // Sets up the clash: Ben shares a document whose `resource_id` is the id of Ann's row, and the
  // suggestion then names that id. Read as a row it points to Ann, read as a document to Ben, and
  // Ann has to win.
  await add(ben.client, 'shared_resources', id, { resource_id: shared?.[0].id });
  const { data } = await add(ben.client, 'suggestions', id, { doc_id: shared?.[0].id });
  for (const { client, id: reviewed_by } of [ben, ann]) {
    const change = { status: 'accepted', reviewed_by, reviewed_at: ago(0) };
    await client.from('gw_collab_suggestions').update(change).eq('id', data?.[0].id);
  }
  const { data: rows } = await ann.client.from('gw_collab_suggestions').select('reviewed_by');
  expect(rows).toEqual([{ reviewed_by: ann.id }]);
});

test('a code lets in while it is good and there is room, and guessing ends after ten attempts', async () => {
  const [ann, ben, cas, dan] = (await Promise.all([1, 2, 3, 4].map(() => signUp(service)))) as [
    TestUser,
    TestUser,
    TestUser,
    TestUser,
  ];
  const { id, code } = await start(ann, 2);
  expect(await join(ben, code)).toBe('contributor');
  expect(await join(cas, code)).toBe('session_full');
  // The session is full, but Ben already has one of its two seats.
  expect(await join(ben, code)).toBe('contributor');

  const { data: renewed } = await ann.client.rpc('qv_collab_regen_code', { p_session_id: id });
  expect(renewed.invite_code).toMatch(/^\d{6}$/);
  expect(await join(dan, code)).toBe('unknown_code');
  await age('sessions', id, { code_expires_at: ago(1) });
  expect(await join(dan, renewed.invite_code)).toBe('code_expired');
  await ann.client.rpc('qv_collab_end_session', { p_session_id: id });
  // The code is still expired at this point; that the session has ended takes precedence in the
  // answer.
  expect(await join(dan, renewed.invite_code)).toBe('session_ended');

  const open = await start(ann);
  // Dan has failed three times above: unknown, expired, ended. Attempts 3 to 9 add seven, which
  // makes ten, so even a good code is refused next. Cas gets in with the same code, as the count
  // is kept for each account.
  for (let attempt = 3; attempt < 10; attempt++) expect(await join(dan, 'no')).toBe('unknown_code');
  expect(await join(dan, open.code)).toBe('too_many_attempts');
  expect(await join(cas, open.code)).toBe('contributor');
});

test('one account has a limited number of sessions open, and goes on once it has ended one', async () => {
  const ann = await signUp(service);
  const first = await start(ann);
  // With the first, these 29 make 30 sessions, so the next call is the one that fails. Ending one
  // makes room again.
  for (let count = 1; count < 30; count++) await start(ann);
  await expect(start(ann)).rejects.toThrow('You have started 30 sessions within a day.');
  await ann.client.rpc('qv_collab_end_session', { p_session_id: first.id });
  await start(ann);
  await start(await signUp(service));
});

test('nobody has another’s colour, and who comes again keeps theirs', async () => {
  const [ann, ben, cas] = await Promise.all([signUp(service), signUp(service), signUp(service)]);
  const { id, code } = await start(ann);
  // Each asks for `#27ae60`. Ben gets it, Cas gets another, and the second round neither changes a
  // colour nor adds a row.
  for (const user of [ben, cas, ben, cas]) await join(user, code);
  const { data } = await ann.client
    .from('gw_collab_participants')
    .select('color')
    .eq('session_id', id)
    .order('joined_at');
  expect(data).toEqual(['#c0392b', '#27ae60', '#e67e22'].map((color) => ({ color })));
});

test('two minutes of silence free a seat, until the next sign of life', async () => {
  const [ann, ben, cas] = await Promise.all([signUp(service), signUp(service), signUp(service)]);
  const { id, code } = await start(ann, 2);
  const seat = {
    session_id: id,
    user_id: ben.id,
    role: 'contributor',
    display_name: 'Ben',
    color: '#27ae60',
  };
  // Inserted by `admin`, since the seat must already have been silent for three minutes, one more
  // than the limit.
  await admin.from('gw_collab_participants').insert({ ...seat, last_seen: ago(3) });
  const showLife = async ({ client, id: user_id }: TestUser) => {
    // The participant's own clock may be far off.
    await client
      .from('gw_collab_participants')
      .update({ last_seen: ago(9999) })
      .eq('user_id', user_id);
    const { data } = await client
      .from('gw_collab_participants')
      .select('user_id')
      .is('left_at', null)
      .order('joined_at');
    return data?.map((row) => row.user_id);
  };
  expect(await join(cas, code)).toBe('contributor');
  expect(await showLife(ann)).toEqual([ann.id, cas.id]);
  // Ben's sign of life brings him back in his old place by `joined_at`, even though Cas has taken
  // the free seat and three are now present where two may join.
  expect(await showLife(ben)).toEqual([ann.id, ben.id, cas.id]);
});

test('after the end, those who were there still read, and nobody writes, speaks or listens', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  const { id, code } = await start(ann);
  await join(ben, code);
  await add(ann.client, 'discussion', id);
  expect((await ann.client.rpc('qv_collab_end_session', { p_session_id: id })).data).toEqual({
    status: 'ended',
  });
  // Only the discussion was filled, so the other tables have nothing to show. The order follows
  // `TABLES`, as `breakIn` goes through them in that order.
  const reads = TABLES.slice(0, 2)
    .concat('discussion')
    .map((table) => `reads ${table}`);
  for (const { client } of [ann, ben]) {
    const done = await breakIn(client, id);
    // Ending the session once more is left out of the comparison, as it opens nothing.
    expect(done.filter((deed) => deed !== 'qv_collab_end_session')).toEqual(reads);
  }
  // 31 days after the end, the discussion is no longer readable even for those who were there.
  await age('sessions', id, { ended_at: ago(31 * 24 * 60) });
  expect((await ben.client.from('gw_collab_discussion').select()).data).toEqual([]);
});

test('one member fills the outline neither with new points nor by changing them, and the others go on', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  const { id, code } = await start(ann);
  await join(ben, code);
  const insert = async ({ client }: TestUser, count: number) => {
    // All points go in one statement, so a refused batch leaves none of its rows behind.
    const points = Array(count).fill({ session_id: id, title: 'A point' });
    return (await client.from('gw_collab_outline').insert(points)).error?.message;
  };
  const change = async ({ client }: TestUser, members: object) =>
    (await client.from('gw_collab_outline').update(members).eq('session_id', id)).error?.message;
  const refusal = expect.stringContaining('no more can be sent');
  expect(await insert(ben, 1900)).toBeUndefined();
  expect(await insert(ben, 200)).toEqual(refusal);
  // Adds no rows, but 5000 characters on each of 1900 points, so growth by editing has to count as
  // well.
  expect(await change(ben, { notes: 'x'.repeat(5000) })).toEqual(refusal);
  expect(await insert(ann, 200)).toBeUndefined();
  expect(await change(ann, { completed: true }), 'what others wrote stays theirs').toBeUndefined();
  // Ann's update above touched Ben's 1900 points too. If they had been put to her account, these
  // 1700 wouldn't fit; with her own 200 she reaches just the 1900 that Ben was allowed.
  expect(await insert(ann, 1700)).toBeUndefined();
});

test('who comes with many accounts fills no session so that its members can’t go on, or read it at its end', async () => {
  const [ann, ...legion] = await Promise.all(Array.from({ length: 7 }, () => signUp(service)));
  if (!ann) throw new Error('Nobody has signed up.');
  const { id, code } = await start(ann);
  const post = async ({ client }: TestUser, count: number) => {
    const posts = Array.from({ length: count }, () => ({ session_id: id, body: 'Legion' }));
    return (await client.from('gw_collab_discussion').insert(posts)).error?.message;
  };
  const answers: unknown[] = [];
  // One after the other, each leaving before the next, so that seats never run out and only the
  // amount written can stop them. Five times 2000 posts fit, and the sixth guest is refused:
  // leaving gives no room back.
  for (const guest of legion) {
    await join(guest, code);
    answers.push(await post(guest, 2000));
    await leave(guest);
  }
  expect(answers).toEqual([...Array(5).fill(undefined), 'This session is full. Start another one to go on.']);
  // Ann can still write, so what guests use up doesn't take the members' last room.
  expect(await post(ann, 200)).toBeUndefined();
});

test('a common text is kept by each of its writers’ pages, some days after the end, too, and read by those who were there', async () => {
  const [ann, ben, cas] = await Promise.all([signUp(service), signUp(service), signUp(service)]);
  const { id, code } = await start(ann);
  await join(ben, code);
  const rows = await Promise.all(
    ['collaborate', 'readonly'].map((share_mode) => add(ann.client, 'shared_resources', id, { share_mode })),
  );
  // `Promise.all` keeps the order of the modes, so the first id belongs to the text for writing
  // together and the second to the one for reading.
  const [text, toRead] = rows.map(({ data }) => data?.[0].id);
  const texts = ({ client }: TestUser) => client.from('gw_collab_texts');
  // One row for each text, writer and page: a second save from the same page replaces the first,
  // as `b2` does `b`. The writer is left to the database unless a test names one.
  const keep = async (user: TestUser, edits: string, members = {}) => {
    const row = { resource_id: text, session_id: id, page: 'one', edits, ...members };
    return (await texts(user).upsert(row, { onConflict: 'resource_id,writer_id,page' })).error?.code;
  };
  const read = async (user: TestUser) => (await texts(user).select('edits').order('edits')).data;
  expect([await keep(ann, 'a'), await keep(ben, 'b'), await keep(ben, 'b2')]).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
  expect(await keep(ben, 'x', { writer_id: ann.id, outline: {} }), 'in another’s name').toBe('42501');
  expect(await keep(ben, 'x', { resource_id: toRead }), 'what is only to be read').toBe('42501');
  expect(await keep(cas, 'x'), 'an outsider').toBe('42501');
  expect([await read(ann), await read(cas)]).toEqual([[{ edits: 'a' }, { edits: 'b2' }], []]);
  await keep(ben, 'c', { page: 'two', save: 2 });
  // A save with a lower number than the stored one is passed over without an error, so `c` stays.
  await keep(ben, 'c1', { page: 'two', save: 1 });
  expect(await read(ann), 'on a bad line, the earlier save comes later').toEqual([
    { edits: 'a' },
    { edits: 'b2' },
    { edits: 'c' },
  ]);

  const late = { resource_id: text, session_id: id, page: 'two', edits: 'c1', save: 1 };
  // Built here and sent at the `await` below. Asking for `save` back is how a page can tell: an
  // empty list means that its save was skipped.
  const skipped = texts(ben).upsert(late, { onConflict: 'resource_id,writer_id,page' }).select('save');
  expect((await skipped).data, 'its page learns of that').toEqual([]);

  await ann.client.rpc('qv_collab_end_session', { p_session_id: id });
  expect([await keep(ben, 'b3'), await keep(ben, 'b4')], 'last words').toEqual([undefined, undefined]);
  // A plain update, past the upsert, with a higher save number. The last check still finds `c`, so
  // it must have had no effect.
  await texts(ben).update({ edits: 'x', save: 9 }).match({ resource_id: text, page: 'two' });
  // 49 hours after the end, saving is over, but reading isn't.
  await age('sessions', id, { ended_at: ago(49 * 60) });
  expect(await keep(ben, 'b5')).toBe('42501');
  // `b2` is how Ben's page stood at the end and is kept beside his last words, where `b4` replaced
  // `b3`. `b5` came too late to appear.
  expect(await read(ben), 'how the text was at the end stays known').toEqual(
    ['a', 'b2', 'b4', 'c'].map((edits) => ({ edits })),
  );
});
