/*
 * Runs a live service against signed-up users and checks who may join a channel, what each of them
 * hears there, and where the limits bite. Callbacks gather what arrives in lists such as `heard`,
 * and `eventually` looks at these again and again until they hold what is expected. What the
 * client library wouldn't send goes through a bare web socket from `joinByHand`. The tests share
 * one service, and several share the channel in `FRIENDS`, so each takes its clients off when it
 * ends, or they would show up in the next one's presence.
 */
import { once } from 'node:events';
import type { RealtimeChannel, RealtimeChannelOptions, SupabaseClient } from '@supabase/supabase-js';
import { expect, onTestFinished, test, vi } from 'vitest';
import WebSocket from 'ws';
import { service } from '../test-service';
import { newClient, signUp, type TestUser } from '../testing';

/** Patient, because other tests may keep the machine busy. */
const eventually = (check: () => void) => vi.waitFor(check, { timeout: 10_000 });

/**
 * A join without `private: true` is refused by `requirePrivate`, before any row rule is asked.
 */
const PRIVATE = { config: { private: true } };
/**
 * Here the row rules let a signed-in user be present but not broadcast, which the tests below rely
 * on.
 */
const FRIENDS = 'qv:friends:presence';

/** Fulfils with the status that the channel reports first. */
function subscribe(client: SupabaseClient, channel: RealtimeChannel): Promise<string> {
  // Has to be called while a test runs. The leaving isn't waited for.
  onTestFinished(() => void client.removeAllChannels());
  // The callback is called again for later statuses, but a promise settles only once, so the first
  // one counts.
  return new Promise((resolve) => channel.subscribe(resolve));
}

test('everyone on a channel sees who is there, one name for all windows of a user, until they leave', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  const join = async ({ id, client }: typeof ann) => {
    // The key has to be the user's own id: `newMember` refuses another's and makes up a random one
    // if there is none. With a random key the lists of ids below would never match.
    const channel = client.channel(FRIENDS, { config: { private: true, presence: { key: id } } });
    channel.on('presence', { event: 'sync' }, () => {});
    expect(await subscribe(client, channel)).toBe('SUBSCRIBED');
    await channel.track({ userId: id });
    return channel;
  };
  const annsChannel = await join(ann);
  const bensChannel = await join(ben);
  const both = [ann.id, ben.id].sort();
  await eventually(() => expect(Object.keys(annsChannel.presenceState()).sort()).toEqual(both));
  await eventually(() => expect(Object.keys(bensChannel.presenceState()).sort()).toEqual(both));

  // This ends the connection instead of leaving the channel, so it is the socket's close handler
  // in `serve` that has to take Ben off.
  ben.client.realtime.disconnect();
  await eventually(() => expect(Object.keys(annsChannel.presenceState())).toEqual([ann.id]));
});

// The attempts fail at different steps of `newMember`. The public channel and the echo are refused
// before the row rules are asked, the other user's name only after they have let Ann listen.
test('only a signed-in user joins, and only a channel that a row rule names', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service, { secondFactor: 'totp' })]);
  // Ben has a second factor. A new client that signs in with his password alone holds a session in
  // which that factor is still missing.
  const halfway = newClient(service);
  await halfway.auth.signInWithPassword(ben);
  const attempts: Record<string, [SupabaseClient, string, RealtimeChannelOptions]> = {
    'the public key alone': [newClient(service), FRIENDS, PRIVATE],
    'a password without the second factor': [halfway, FRIENDS, PRIVATE],
    'a channel without a rule': [ann.client, 'elsewhere', PRIVATE],
    'a public channel': [ann.client, 'test:public', { config: {} }],
    "another user's name": [ann.client, FRIENDS, { config: { private: true, presence: { key: ben.id } } }],
    'an echo': [ann.client, 'test:echo', { config: { private: true, broadcast: { self: true } } }],
  };
  for (const [name, [client, topic, options]] of Object.entries(attempts)) {
    // The name goes along as the message, so that a failure tells which attempt got through.
    expect(await subscribe(client, client.channel(topic, options)), name).toBe('CHANNEL_ERROR');
  }
});

test('nobody follows so much that the news of others have to wait', async () => {
  const { client } = await signUp(service);
  const follow = (topic: string, count: number) => {
    const channel = client.channel(`test:${topic}`, PRIVATE);
    const filter = { event: '*', schema: 'public', table: 'test_comments', filter: 'id=gt.0' } as const;
    for (let index = 0; index < count; index++) channel.on('postgres_changes', filter, () => {});
    return subscribe(client, channel);
  };
  // At about 75 bytes for each filter the join is some 375,000 bytes long, more than the 131,072
  // of `LONGEST_TEXT`. The user is on no channel yet, so `boundArrivals` ends the connection
  // before any subscription is counted.
  expect(await follow('all', 5000)).toBe('CHANNEL_ERROR');
  expect(await follow('some', 60)).toBe('SUBSCRIBED');
  // Alone, 60 would pass. `refuseTooMany` adds up the user's channels, and 60 + 60 = 120 is above
  // `MOST_SUBSCRIPTIONS`, which is 100.
  expect(await follow('more', 60)).toBe('CHANNEL_ERROR');
});

/** A client of the user's own making, on a channel. */
async function joinByHand({ client }: TestUser, topic: string): Promise<WebSocket> {
  const access_token = (await client.auth.getSession()).data.session?.access_token;
  const address = `${service.origin}/realtime/v1/websocket?apikey=${service.anonKey}`;
  // Only the first match is replaced, so https becomes wss as well.
  const socket = new WebSocket(address.replace('http', 'ws'));
  onTestFinished(() => socket.terminate());
  await once(socket, 'open');
  const join = { config: { private: true }, access_token };
  // The five places are those that `answer` takes apart. The client library puts `realtime:`
  // before a topic by itself; here it has to be written out.
  socket.send(JSON.stringify(['1', '1', `realtime:${topic}`, 'phx_join', join]));
  // The first message is the answer to the join. Its status isn't looked at, so the topic must be
  // one that the row rules open to the user.
  await once(socket, 'message');
  return socket;
}

test('whoever stops reading is off, and the others on the channel stay', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  const socket = await joinByHand(ann, 'test:long');
  socket.pause();

  const heard = vi.fn();
  const channel = ben.client.channel('test:long', PRIVATE).on('broadcast', { event: 'long' }, heard);
  expect(await subscribe(ben.client, channel)).toBe('SUBSCRIBED');
  const bensToken = (await ben.client.auth.getSession()).data.session?.access_token;
  const message = { topic: 'test:long', event: 'long', payload: { text: 'x'.repeat(4e6) }, private: true };
  // Stands before the clock is first moved, so that it is set right even if the loop fails.
  onTestFinished(() => void vi.useRealTimers());
  for (let count = 1; count <= 12; count++) {
    // Nobody may send so much at once.
    vi.setSystemTime(Date.now() + 4000);
    const request = { method: 'POST', headers: { Authorization: `Bearer ${bensToken}` } };
    const body = JSON.stringify({ messages: [message] });
    await fetch(`${service.origin}/realtime/v1/api/broadcast`, { ...request, body });
    // Waiting in each round shows that Ben gets every text while Ann's socket reads nothing and
    // hers pile up, 12 times 4 MB in the end.
    await eventually(() => expect(heard).toHaveBeenCalledTimes(count));
  }
  const end = once(socket, 'close');
  socket.resume();
  // 1006 is what a socket reports when the connection broke off without a close frame, as
  // `terminate` does it. An orderly `close` would bring its own code.
  expect((await end)[0], 'an end without a farewell').toBe(1006);
});

test('only members of a channel have anything long to say, and all that they follow is short', async () => {
  const ann = await signUp(service);
  const address = `${service.origin}/realtime/v1/websocket?apikey=${service.anonKey}`;
  const stranger = new WebSocket(address.replace('http', 'ws'));
  onTestFinished(() => stranger.terminate());
  await once(stranger, 'open');
  const end = once(stranger, 'close');
  // Never the end of it.
  stranger.send('x'.repeat(300_000), { fin: false });
  // The text is never whole, so no message handler sees it. What ends it is the count of raw bytes
  // in `boundArrivals`: 300,000 are more than `LONGEST_TEXT`.
  await end;

  const member = await joinByHand(ann, 'test:long');
  const heard = vi.fn();
  const [bens] = [await signUp(service)];
  const channel = bens.client.channel('test:long', PRIVATE).on('broadcast', { event: 'long' }, heard);
  expect(await subscribe(bens.client, channel)).toBe('SUBSCRIBED');
  // After the first byte come the lengths of the two references, the topic (18), the event (4) and
  // the notes (0). The strings follow in the same order without separators, so a wrong length
  // would shift all that comes after it.
  const head = Buffer.from([3, 1, 1, 'realtime:test:long'.length, 'long'.length, 0, 1]);
  const text = `11realtime:test:longlong${JSON.stringify({ text: 'x'.repeat(3_000_000) })}`;
  member.send(Buffer.concat([head, Buffer.from(text)]));
  await eventually(() => expect(heard).toHaveBeenCalledOnce());
  const farewell = once(member, 'close');
  // A member passes `boundArrivals` with 200,000 bytes, but this is text and no broadcast, so the
  // message handler closes with 1009.
  member.send(JSON.stringify(['1', '2', 'phoenix', 'heartbeat', { text: 'x'.repeat(200_000) }]));
  expect((await farewell)[0]).toBe(1009);

  // 9 + 400 + 1 = 410 characters, above the 200 of `LONGEST_FILTER`.
  const filter = `body=in.(${'a,'.repeat(200)})`;
  const long = ann.client
    .channel('test:filter', PRIVATE)
    .on('postgres_changes', { event: '*', schema: 'public', table: 'test_comments', filter }, () => {});
  expect(await subscribe(ann.client, long)).toBe('CHANNEL_ERROR');
});

test('the windows of a user tell no more of themselves together than one may', async () => {
  const ann = await signUp(service);
  // Each call is another window of the same user. It stays open until the test ends, because
  // `stateOf` adds up what the windows say.
  const track = async (length: number) => {
    const client = newClient(service);
    await client.auth.signInWithPassword(ann);
    const channel = client.channel(FRIENDS, PRIVATE);
    expect(await subscribe(client, channel)).toBe('SUBSCRIBED');
    return channel.track({ text: 'x'.repeat(length) });
  };
  expect(await track(40_000)).toBe('ok');
  // 40,000 twice is more than the 65,536 of `LONGEST_STATES`. The refused state isn't kept, so the
  // 100 below fit beside the first.
  expect(await track(40_000)).toBe('error');
  expect(await track(100)).toBe('ok');
});

test("nobody is present as somebody else, and nobody broadcasts where the rules don't say so", async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  const heard: unknown[] = [];
  const listen = (topic: string) =>
    ben.client.channel(topic, PRIVATE).on('broadcast', { event: '*' }, ({ event }) => heard.push(event));
  for (const topic of [FRIENDS, 'test:open']) await subscribe(ben.client, listen(topic));
  const annsChannel = ann.client.channel(FRIENDS, PRIVATE);
  await subscribe(ann.client, annsChannel);
  await annsChannel.send({ type: 'broadcast', event: 'by socket', payload: {} });
  // The second state needs the trimming in `refuseOtherUser`, the third the search through nested
  // objects in `usersIn`.
  for (const state of [{ userId: ben.id }, { userId: ` ${ben.id}` }, { page: { user_id: ben.id } }]) {
    expect(await annsChannel.track(state)).toBe('error');
  }
  expect(await annsChannel.track({ userId: ann.id })).toBe('ok');

  const post = async (token: string | undefined, topic: string, event: string) => {
    const body = JSON.stringify({ messages: [{ topic, event, payload: {}, private: true }] });
    const request = { method: 'POST', headers: { Authorization: `Bearer ${token}` }, body };
    return (await fetch(`${service.origin}/realtime/v1/api/broadcast`, request)).status;
  };
  const annsToken = (await ann.client.auth.getSession()).data.session?.access_token;
  expect(await post(service.anonKey, 'test:open', 'by a visitor')).toBe(403);
  expect(await post(annsToken, FRIENDS, 'by request')).toBe(403);
  expect(await post(annsToken, 'test:open', 'allowed')).toBe(202);
  // The permitted broadcast is sent last, and the whole list is compared: had one of the refused
  // ones reached Ben, it would stand here too.
  await eventually(() => expect(heard).toEqual(['allowed']));
});

test.each<[string, (user: TestUser) => Promise<unknown>]>([
  ['signs out', ({ client }) => client.auth.signOut()],
  [
    'was thrown out by a new password',
    async (user) => {
      // The password is changed from a second session, so the client under test learns of its end
      // only from the service.
      const owner = newClient(service);
      await owner.auth.signInWithPassword(user);
      await owner.auth.updateUser({ password: 'another horse' });
    },
  ],
  [
    'has a token that ran out',
    async ({ client }) => {
      vi.setSystemTime(Date.now() + 2 * 3_600_000);
      onTestFinished(() => void vi.useRealTimers());
      // Any message makes `serve` call `dismissExpired`; the heartbeat gives it the occasion once
      // the clock is two hours on.
      await client.realtime.sendHeartbeat();
    },
  ],
])('whoever %s is off the channel', async (_, end) => {
  const ann = await signUp(service);
  const statuses: string[] = [];
  onTestFinished(() => void ann.client.removeAllChannels());
  ann.client.channel(FRIENDS, PRIVATE).subscribe((status) => statuses.push(status));
  await eventually(() => expect(statuses).toEqual(['SUBSCRIBED']));
  await end(ann);
  // Other statuses may stand around it, so the list is only searched.
  await eventually(() => expect(statuses).toContain('CHANNEL_ERROR'));
});

test('a broadcast reaches the others on its channel and nobody else', async () => {
  const heard: string[] = [];
  const join = async (name: string, topic: string) => {
    const { client } = await signUp(service);
    const channel = client.channel(topic, PRIVATE).on('broadcast', { event: 'verse' }, ({ payload }) => {
      heard.push(`${name}: ${payload.ref}`);
    });
    await subscribe(client, channel);
    return channel;
  };
  const sender = await join('sender', 'test:1');
  const friend = await join('friend', 'test:1');
  await join('stranger', 'test:2');
  await sender.send({ type: 'broadcast', event: 'verse', payload: { ref: 'Römer 8:28' } });
  await friend.send({ type: 'broadcast', event: 'verse', payload: { ref: 'John 3:16' } });
  // The exact list also shows that nobody hears their own broadcast and that the channel `test:2`
  // stays silent.
  await eventually(() => expect(heard).toEqual(['friend: Römer 8:28', 'sender: John 3:16']));
});

test("a broadcast names its sender by the service's word, and one that can't be read keeps no other from arriving", async () => {
  const [ann, eve] = await Promise.all([signUp(service), signUp(service)]);
  const heard: unknown[] = [];
  const channel = ann.client
    .channel('test:names', PRIVATE)
    .on('broadcast', { event: '*' }, ({ payload, meta }) => heard.push([payload, { ...meta }]));
  expect(await subscribe(ann.client, channel)).toBe('SUBSCRIBED');

  const socket = await joinByHand(eve, 'test:names');
  // The notes claim Ann as the sender, yet `meta` has to name Eve, whose connection it is.
  const [topic, event, notes] = ['realtime:test:names', 'say', JSON.stringify({ sender: ann.id })];
  const say = (payload: string) => {
    const head = Buffer.from([3, 0, 0, topic.length, event.length, notes.length, 1]);
    socket.send(Buffer.concat([head, Buffer.from(topic + event + notes + payload)]));
  };
  say('{"half":');
  // Well-formed, but nested 30,000 deep. Like the half object before it, it must not arrive, nor
  // stop what comes after it.
  say('['.repeat(30_000) + ']'.repeat(30_000));
  say('"by hand"');
  for (let count = 0; count < 3000; count++) say('"again and again"');
  await eventually(() => expect(heard.length).toBeGreaterThan(500));
  // A set compares objects by identity, so they are turned into text first. Then the many
  // repetitions shrink to one entry.
  expect(new Set(heard.map((one) => JSON.stringify(one)))).toEqual(
    new Set([
      JSON.stringify(['by hand', { sender: eve.id }]),
      JSON.stringify(['again and again', { sender: eve.id }]),
    ]),
  );
  // Of 3000 sent in one go, more than 500 but fewer than 1500 arrive: the flood is cut, not the
  // sender.
  expect(heard.length).toBeLessThan(1500);
});

test('table changes reach those who may see the row and asked for it, a deleted one as it was', async () => {
  const [ann, ben] = await Promise.all([signUp(service), signUp(service)]);
  const heard: string[] = [];
  const follow = (name: string, { client }: typeof ann, filter?: string, table = 'test_comments') =>
    subscribe(
      client,
      client
        .channel(`test:changes for ${name}`, PRIVATE)
        .on('postgres_changes', { event: '*', schema: 'public', table, filter }, (change) => {
          // A deleted row has no new state, and `describe` sends an empty record for it.
          const row = (change.eventType === 'DELETE' ? change.old : change.new) as { body: string };
          heard.push(`${name}: ${change.eventType} ${row.body}`);
        }),
    );
  // All that follows `eq.` is one value to compare with, so the join succeeds, and the table has
  // to be there for the inserts below.
  expect(await follow('thief', ben, 'id=eq.1;drop table test_comments')).toBe('SUBSCRIBED');
  await follow('ann', ann);
  await follow('ben', ben);
  await follow('ann in session 2', ann, 'session_id=eq.2');
  expect(await follow('burglar', ben, '1=1 or id=eq.1')).toBe('CHANNEL_ERROR');
  expect(await follow('without a value', ben, 'id')).toBe('CHANNEL_ERROR');
  expect(await follow('of a silent table', ben, undefined, 'test_verses')).toBe('CHANNEL_ERROR');

  const comments = ann.client.from('test_comments');
  // `cut` holds half a surrogate pair, which is no valid character by itself. The change has to
  // arrive nevertheless.
  const row = { id: 1, session_id: 1, author_id: ann.id, body: 'first', extra: { cut: '\ud83d' } };
  await comments.insert(row);
  await comments.update({ body: 'second' }).eq('id', 1);
  await comments.delete().eq('id', 1);
  await comments.insert({ ...row, id: 2, session_id: 2, body: 'last' });
  // Ben follows the whole table too, and is missing here because the row rules don't show him
  // Ann's rows.
  await eventually(() =>
    expect(heard).toEqual([
      'ann: INSERT first',
      'ann: UPDATE second',
      'ann: DELETE second',
      'ann: INSERT last',
      'ann in session 2: INSERT last',
    ]),
  );
});

test('however much is changed in one session, others hear their news soon, and each row as it is in the end', async () => {
  const { id, client } = await signUp(service);
  const heard: { id: number; session_id: number; body: string }[] = [];
  const comments = { event: '*', schema: 'public', table: 'test_comments' } as const;
  await subscribe(
    client,
    client
      .channel('test:news', PRIVATE)
      .on<(typeof heard)[0]>('postgres_changes', comments, (change) => void heard.push(change.new as never)),
  );
  // Ids 1000 to 1499 belong to session 3, and the last, 1500, is alone in session 4.
  const rows = Array.from({ length: 501 }, (_, place) => ({
    id: 1000 + place,
    session_id: place < 500 ? 3 : 4,
    author_id: id,
    body: 'first',
  }));
  await client.from('test_comments').insert(rows).throwOnError();
  for (const body of ['second', 'third', 'last'])
    await client.from('test_comments').update({ body }).eq('session_id', 3).throwOnError();
  await eventually(() => expect(heard.filter(({ body }) => body === 'last')).toHaveLength(500));
  // The row of session 4 was inserted behind 500 others, but mustn't wait for them all.
  expect(heard.findIndex(({ session_id }) => session_id === 4)).toBeLessThan(100);
  // Versions in between may be skipped, but no older one may come after the last.
  expect(heard.filter((row) => row.id === 1499).at(-1)?.body).toBe('last');
});
