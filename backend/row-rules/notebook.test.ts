/*
 * Checks what row rules and constraints let people do with published notes and with links from
 * notes to goals. Requests go out through the clients of an author, of another user and of a
 * visitor, and the tests compare rows or error codes. Attempts by others are followed by a read
 * that shows the stored rows unchanged.
 */
import { expect, test } from 'vitest';
import { service } from '../test-service';
import { newClient, signUp, type TestUser } from '../testing';

/**
 * PostgreSQL's code for insufficient privilege, which a row that violates a row-level security
 * policy raises as well.
 */
const REFUSED = '42501';

/**
 * The members come last, so a test can override note_id or user_id, or add an id. Publishing the
 * same note again updates its row because of the conflict target. Errors are returned, not thrown.
 */
function publish({ id, client }: TestUser, members: object) {
  const row = { user_id: id, note_id: 'n1', ...members };
  return client.from('shared_notes').upsert(row, { onConflict: 'user_id,note_id' }).select('id').single();
}

test('a published note is read by whoever has its id, and listed or changed by nobody but its author', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  const id = (await publish(ann, { body: 'first' })).data?.id;
  expect((await publish(ann, { body: 'second', tags: ['grace'] })).data).toEqual({ id });
  expect((await publish(ben, { body: 'his own' })).data?.id).not.toBe(id);

  for (const client of [ben.client, newClient(service)]) {
    const notes = () => client.from('shared_notes');
    // Ben's own note is left out, since he may list that one.
    expect((await notes().select().neq('user_id', ben.id)).data).toEqual([]);
    // Either outcome passes here: an error, which leaves data null, or an update that matched no
    // row.
    expect((await notes().update({ body: 'his' }).eq('id', id).select()).data ?? []).toEqual([]);
    expect((await notes().delete().eq('id', id).select()).data).toEqual([]);
    // Ann's id goes out with someone else's session, so the upsert aims at her existing row.
    expect((await publish({ ...ann, client }, { body: 'his' })).error?.code).toBe(REFUSED);

    const { data } = await client.rpc('qv_get_shared_note', { p_id: id });
    expect(data).toMatchObject([{ body: 'second', tags: ['grace'] }]);
    expect(JSON.stringify(data)).not.toContain(ann.id);
    for (const p_id of [null, '%', ann.id])
      expect((await client.rpc('qv_get_shared_note', { p_id })).data ?? []).toEqual([]);
  }
});

test('a note that was deleted, and is published again, has the link that its author has given to people', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  const { data } = await publish(ann, {});
  await ann.client.from('shared_notes').delete().eq('note_id', 'n1');
  // The id belongs to the pair of author and note: another note of Ann's, or Ben's note of the
  // same name, gets a different one, while Ann's n1 gets its old one back.
  expect((await publish(ann, { note_id: 'n2' })).data).not.toEqual(data);
  expect((await publish(ben, {})).data).not.toEqual(data);
  expect((await publish(ann, {})).data).toEqual(data);
});

test('an author chooses neither the link of a note nor another author, and publishes no more than a megabyte', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  const id = '00000000-0000-4000-8000-000000000001';
  expect((await publish(ann, { id })).error?.code).toBe(REFUSED);
  // The updates below need a row to act on; without one they would match nothing and raise no
  // error.
  await publish(ann, {});
  for (const change of [{ id }, { user_id: ben.id }]) {
    const { error } = await ann.client.from('shared_notes').update(change).eq('user_id', ann.id);
    expect(error?.code).toBe(REFUSED);
  }
  // The body alone has 1,048,576 characters, so the row as a whole is larger still.
  expect((await publish(ann, { body: 'x'.repeat(2 ** 20) })).error?.message).toContain('size_check');
});

test('published notes that grow later count like new ones', async () => {
  const { id: user_id, client } = await signUp(service);
  const notes = Array.from({ length: 70 }, (_, index) => ({ user_id, note_id: `n${index}` }));
  expect((await client.from('shared_notes').insert(notes)).error).toBeNull();
  const grow = async (length: number, ids: string) =>
    (
      await client
        .from('shared_notes')
        .update({ body: 'x'.repeat(length) })
        .like('note_id', ids)
    ).error?.message;
  // In LIKE, an underscore stands for one character: n1_ matches n10 to n19. Six rounds of ten
  // notes make 60 million characters. The ten notes n0 to n9 would add 10 million more and are
  // refused, though 10,000 characters each still fit.
  for (const tens of [1, 2, 3, 4, 5, 6]) expect(await grow(1_000_000, `n${tens}_`)).toBeUndefined();
  expect(await grow(1_000_000, 'n_')).toContain('no more can be sent');
  expect(await grow(10_000, 'n_')).toBeUndefined();
});

test('a link to a goal is recorded once, and is its user’s alone', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  // The row names Ann whichever client sends it, so from another client it is a forgery.
  const link = (client: TestUser['client'], goal_id: string) =>
    client
      .from('notebook_goal_links')
      .upsert({ user_id: ann.id, note_id: 'n1', goal_id }, { onConflict: 'user_id,note_id,goal_id' });
  for (const goal of ['g', 'g', 'h']) expect((await link(ann.client, goal)).error).toBeNull();

  for (const client of [ben.client, newClient(service)]) {
    const links = () => client.from('notebook_goal_links');
    expect((await link(client, 'his')).error?.code).toBe(REFUSED);
    expect((await links().select()).data).toEqual([]);
    expect((await links().update({ goal_id: 'his' }).eq('user_id', ann.id).select()).data).toEqual([]);
    expect((await links().delete().eq('user_id', ann.id).select()).data).toEqual([]);
  }
  // Two rows after three upserts show that the repeated g was merged, and that no attempt of the
  // others left a trace.
  const { data } = await ann.client.from('notebook_goal_links').select('goal_id').order('goal_id');
  expect(data).toEqual([{ goal_id: 'g' }, { goal_id: 'h' }]);
});
