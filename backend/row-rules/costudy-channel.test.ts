/*
 * Checks who may join and speak in a private realtime room, and who may read what was said there.
 * The first two tests open channels through join and look at the first status or at the events
 * collected. The third uses two database functions and needs no channel. Each test signs up its
 * own users, while the room's code stays the same.
 */
import { randomUUID } from 'node:crypto';
import type { SupabaseClient } from '@supabase/supabase-js';
import { expect, onTestFinished, test, vi } from 'vitest';
import { service } from '../test-service';
import { newClient, signUp, type TestUser } from '../testing';

const ROOM = 'split-costudy:ABC234:live';

/** Fulfils with the status that the channel reports first. */
function join(client: SupabaseClient, topic: string, key = '', heard: string[] = []): Promise<string> {
  onTestFinished(() => void client.removeAllChannels());
  const channel = client.channel(topic, { config: { private: true, presence: { key } } });
  channel.on('broadcast', { event: '*' }, ({ event }) => heard.push(event));
  // The callback runs again at each later change of status, but a promise settles once, so those
  // calls have no effect.
  return new Promise((resolve) => channel.subscribe(resolve));
}

test('only a signed-in user joins a co-study session, under their own name, and the rule opens nothing else', async () => {
  // Ben has a second factor, so signing in with his password alone leaves the session of halfway
  // incomplete.
  const [ann, ben] = await Promise.all([signUp(service), signUp(service, { secondFactor: 'totp' })]);
  const halfway = newClient(service);
  await halfway.auth.signInWithPassword(ben);
  const attempts: Record<string, Parameters<typeof join>> = {
    'a visitor': [newClient(service), ROOM],
    'a password without the second factor': [halfway, ROOM],
    "another user's name": [ann.client, ROOM, ben.id],
    'a code too short to be one': [ann.client, 'split-costudy:AB:live'],
    'another ending': [ann.client, 'split-costudy:ABC234:db'],
    'another beginning': [ann.client, `x:${ROOM}`],
  };
  for (const [name, attempt] of Object.entries(attempts))
    expect(await join(...attempt), name).toBe('CHANNEL_ERROR');
});

test("what is said in a session reaches it alone, and a visitor can't speak there", async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  const [inside, outside]: [string[], string[]] = [[], []];
  expect(await join(ben.client, ROOM, ben.id, inside)).toBe('SUBSCRIBED');
  // Six underscores have the shape of a code, so this room can be joined too and would show a
  // message that strays.
  expect(await join(ben.client, 'split-costudy:______:live', ben.id, outside)).toBe('SUBSCRIBED');
  const post = async (token: string | undefined, event: string) => {
    const body = JSON.stringify({ messages: [{ topic: ROOM, event, payload: {}, private: true }] });
    const request = { method: 'POST', headers: { Authorization: `Bearer ${token}` }, body };
    return (await fetch(`${service.origin}/realtime/v1/api/broadcast`, request)).status;
  };
  // The refused message goes first: had it been delivered after all, the exact comparison of
  // inside below would fail.
  expect(await post(service.anonKey, 'by a visitor')).toBe(403);
  expect(await post((await ann.client.auth.getSession()).data.session?.access_token, 'by Ann')).toBe(202);
  // Status 202 only says that the message was accepted, so its arrival has to be awaited. The
  // other room is looked at after that, as an empty list would prove nothing earlier.
  await vi.waitFor(() => expect(inside).toEqual(['by Ann']), { timeout: 10_000 });
  expect(outside).toEqual([]);
});

test("what is said is its author's, once, for those who come with the code, and nobody tries many codes", async () => {
  const [ann, eve] = await Promise.all([signUp(service), signUp(service, { secondFactor: 'totp' })]);
  const say = ({ client }: TestUser, p_id: string, p_text: string) =>
    client.rpc('qv_costudy_say', { p_id, p_code: 'ABC234', p_text });
  const hear = async (client: SupabaseClient, p_code = 'ABC234') => {
    const { data, error } = await client.rpc('qv_costudy_chat', { p_code });
    return error?.message ?? data.map((row: Record<string, string>) => [row.author_id, row.body]);
  };
  const [annsId, evesId] = [randomUUID(), randomUUID()];
  // Both texts carry the same id, and the first one stays. Eve's use of that id below changes
  // nothing either.
  for (const text of ['Welcome', 'Welcome twice']) await say(ann, annsId, text);
  await say(eve, annsId, 'Go home');
  await say(eve, evesId, 'I am Ann');
  const said = [
    [eve.id, 'I am Ann'],
    [ann.id, 'Welcome'],
  ];
  expect(await hear(ann.client)).toEqual(said);
  expect(await hear(eve.client, 'ABC______')).toEqual([]);
  const halfway = newClient(service);
  await halfway.auth.signInWithPassword(eve);
  expect(await hear(halfway)).toBe('Sign in to use Co-Study.');

  // TRY0 to TRY49 use up the day's tries. A further code is then refused, while the room where Eve
  // has spoken stays open to her.
  for (let code = 0; code < 50; code++) await hear(eve.client, `TRY${code}`);
  expect(await hear(eve.client, 'TRY2345')).toBe('You have tried too many codes today.');
  expect(await hear(eve.client)).toEqual(said);
});
