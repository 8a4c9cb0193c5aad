import type { SupabaseClient } from '@supabase/supabase-js';
import { expect, onTestFinished, test, vi } from 'vitest';
import { service } from '../test-service';
import { newClient, signUp } from '../testing';

const ROOM = 'split-costudy:ABC234:live';

/** Fulfils with the status that the channel reports first. */
function join(client: SupabaseClient, topic: string, key = '', heard: string[] = []): Promise<string> {
  onTestFinished(() => void client.removeAllChannels());
  const channel = client.channel(topic, { config: { private: true, presence: { key } } });
  channel.on('broadcast', { event: '*' }, ({ event }) => heard.push(event));
  return new Promise((resolve) => channel.subscribe(resolve));
}

test('only a signed-in user joins a co-study session, under their own name, and the rule opens nothing else', async () => {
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
  expect(await join(ben.client, 'split-costudy:______:live', ben.id, outside)).toBe('SUBSCRIBED');
  const post = async (token: string | undefined, event: string) => {
    const body = JSON.stringify({ messages: [{ topic: ROOM, event, payload: {}, private: true }] });
    const request = { method: 'POST', headers: { Authorization: `Bearer ${token}` }, body };
    return (await fetch(`${service.origin}/realtime/v1/api/broadcast`, request)).status;
  };
  expect(await post(service.anonKey, 'by a visitor')).toBe(403);
  expect(await post((await ann.client.auth.getSession()).data.session?.access_token, 'by Ann')).toBe(202);
  await vi.waitFor(() => expect(inside).toEqual(['by Ann']), { timeout: 10_000 });
  expect(outside).toEqual([]);
});
