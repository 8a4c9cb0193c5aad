/*
 * Sends real HTTP requests and WebSocket upgrades to a running backend and checks what it admits,
 * what it refuses and that it outlives the attempt. The first test starts a backend of its own;
 * the others share one service, so a request that broke it would spoil the tests after it. Several
 * therefore end with expectToAnswer, which reads a table through the same database.
 */
import { once } from 'node:events';
import { get } from 'node:http';
import { type AddressInfo, connect, createServer } from 'node:net';
import { expect, test } from 'vitest';
import WebSocket from 'ws';
import { service } from './test-service';
import { newClient, signUp, startTestBackend } from './testing';

const socketAddress = `${service.origin}/realtime/v1/websocket?apikey=${service.anonKey}`;
/**
 * nested(2) gives "[[]]": valid JSON of twice as many characters as levels, so 10,000 levels take
 * only 20,000 bytes.
 */
const nested = (depth: number) => '['.repeat(depth) + ']'.repeat(depth);

/**
 * Port 0 lets the system pick a free port. The probe must be closed before the number is returned,
 * or the caller couldn't listen there.
 */
async function freePort(): Promise<number> {
  const probe = createServer().listen(0, '127.0.0.1');
  await once(probe, 'listening');
  const { port } = probe.address() as AddressInfo;
  await once(probe.close(), 'close');
  return port;
}

async function expectToAnswer(): Promise<void> {
  expect(await newClient(service).from('test_verses').select()).toMatchObject({ status: 200, data: [] });
}

test('a database that is held back opens as soon as somebody asks', async () => {
  const port = await freePort();
  // Not awaited here: startBackend returns only once the database is open, and without a request
  // that would take the whole hour.
  const starting = startTestBackend({ port, holdBackMs: 3_600_000 });
  const askWithoutKey = async () => (await fetch(`http://127.0.0.1:${port}/rest/v1/test_verses`)).status;
  // The missing key is refused only after openParts has finished, so a 401 shows that the request
  // opened the database.
  await expect.poll(askWithoutKey, { timeout: 120_000 }).toBe(401);
  await (await starting).close();
});

test('the service shows who it is for the address at which it is asked, and for no other', async () => {
  const port = await freePort();
  await service.answerAt(port);
  const door = `http://127.0.0.1:${port}`;
  const algorithm = { name: 'ECDSA', namedCurve: 'P-256', hash: 'SHA-256' };
  const key = await crypto.subtle.importKey(
    'raw',
    Buffer.from(service.identity, 'base64'),
    algorithm,
    false,
    ['verify'],
  );
  const isGoodAt = async (expected: string, asked: string) => {
    const answer = await (await fetch(`${asked}/identity/challenge`)).json();
    const text = Buffer.from(`challenge ${expected}`);
    return crypto.subtle.verify(algorithm, key, Buffer.from(answer, 'base64'), text);
  };
  expect(await isGoodAt(service.origin, service.origin)).toBe(true);
  // The door passes its connections to the main server, but their local port stays the door's, and
  // that goes into the signed text.
  expect(await isGoodAt(door, door)).toBe(true);
  expect(await isGoodAt(door, service.origin), 'whoever listens there and passes the question on').toBe(
    false,
  );
});

test('a page under another name that resolves to this machine is refused', async () => {
  const headers = { host: 'rebound.example', apikey: service.anonKey };
  // The key is good, so the 403 comes from the Host header alone.
  const [response] = await once(get(`${service.origin}/rest/v1/test_verses`, { headers }), 'response');
  expect(response.resume().statusCode).toBe(403);
});

test.each([{ origin: 'https://elsewhere.example' }, { origin: 'null' }, { host: 'rebound.example' }])(
  'no socket opens for %o',
  async (headers) => {
    await expect(once(new WebSocket(socketAddress, { headers }), 'open')).rejects.toThrow('403');
  },
);

test('sockets that are opened and reset end nothing', async () => {
  for (let count = 0; count < 20; count++) {
    const connection = connect(Number(new URL(service.origin).port), '127.0.0.1');
    await once(connection, 'connect');
    connection.write(
      'GET / HTTP/1.1\r\nHost: localhost\r\nConnection: Upgrade\r\nUpgrade: websocket\r\n\r\n',
    );
    // Odd rounds wait for the service's first bytes, even ones reset at once, whether or not it
    // has answered.
    if (count % 2) await once(connection, 'data');
    connection.resetAndDestroy();
  }
  await expectToAnswer();
});

test('a presence that is nested 20,000 deep ends its own socket alone', async () => {
  const { data } = await (await signUp(service)).client.auth.getSession();
  const socket = new WebSocket(socketAddress);
  await once(socket, 'open');
  const join = { config: { private: true }, access_token: data.session?.access_token };
  socket.send(JSON.stringify(['1', '1', 'realtime:test:deep', 'phx_join', join]));
  socket.send(
    `["1","2","realtime:test:deep","presence",{"event":"track","payload":{"a":${nested(20_000)}}}]`,
  );
  expect((await once(socket, 'close'))[0]).toBe(1003);
  await expectToAnswer();
});

// A body makes the request a POST. The procedure's text carries its nesting inside a JSON string,
// so the body around it is flat. Each query is about 12,000 characters long: Node refuses headers
// above 16 KB by default, and a much deeper one would never reach the service's own check.
test.each<[string, string, string?]>([
  ['a row', 'test_verses', `{"id":1,"note":${nested(10_000)}}`],
  ["a procedure's text", 'rpc/qv_batch_save', JSON.stringify({ saves: ` ${nested(10_000)}` })],
  ['groups of filters', `test_verses?or=(${'or('.repeat(3000)}id.eq.1${')'.repeat(3000)})`],
  ['negations', `test_verses?id=${'not.'.repeat(3000)}eq.1`],
  ['a list of values', `test_verses?note=in.(${nested(6000)})`],
  ['wildcards', `test_verses?ref=like.${'*a'.repeat(6000)}`],
])('deep nesting in %s is refused, and the database lives on', async (_, path, body) => {
  const { data } = await (await signUp(service)).client.auth.getSession();
  const response = await fetch(`${service.origin}/rest/v1/${path}`, {
    method: body ? 'POST' : 'GET',
    headers: { Authorization: `Bearer ${data.session?.access_token}` },
    body,
  });
  expect(await response.json()).toMatchObject({ message: expect.stringMatching(/too deeply|is no filter/) });
  await expectToAnswer();
});

test("deep nesting can't be slipped in as the text of an account's details", async () => {
  // A string where the client expects an object, hence the cast: in the request's JSON it is flat
  // text.
  const data = nested(10_000) as never;
  const { client, password } = await signUp(service);
  const answers = [
    await client.auth.updateUser({ data }),
    await newClient(service).auth.signUp({ email: 'deep@example.org', password, options: { data } }),
  ];
  expect(answers.map(({ error }) => error?.code)).toEqual(['validation_failed', 'validation_failed']);
  await expectToAnswer();
});

test('strangers send little, and nobody a crowd of tiny members', async () => {
  const { data } = await (await signUp(service)).client.auth.getSession();
  const ask = async (path: string, body: string, token = service.anonKey) => {
    const headers = { Authorization: `Bearer ${token}` };
    return (await fetch(service.origin + path, { method: 'POST', headers, body })).status;
  };
  // Over 70,000 bytes from the anon role, which gets SMALL_BODY_BYTES even at rest, where accounts
  // may send more.
  const long = JSON.stringify({ email: 'ann@example.org', password: 'x'.repeat(70_000) });
  const paths = ['/auth/v1/token?grant_type=password', '/functions/v1/beacon-save', '/rest/v1/test_verses'];
  expect(await Promise.all(paths.map((path) => ask(path, long)))).toEqual([413, 413, 413]);
  // 500,001 empty objects in 1,500,004 bytes. With the account's token, rest allows MAX_BODY_BYTES
  // instead of the small limit.
  const crowd = `[${'{},'.repeat(500_000)}{}]`;
  expect(await ask('/rest/v1/test_verses', crowd, data.session?.access_token)).toBe(413);
});

test('a batch of more saves than there could be tools is refused whole', async () => {
  const { client } = await signUp(service);
  // One above the limit, all for the same tool: entries count, not different tools.
  const saves = JSON.stringify(Array(201).fill({ tool: 'notebook', data: 1 }));
  expect((await client.rpc('qv_batch_save', { saves })).error?.message).toMatch(/at most 200/);
  expect((await client.from('user_saves').select()).data).toEqual([]);
});
