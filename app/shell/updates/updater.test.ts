import { execFileSync, spawn } from 'node:child_process';
import { generateKeyPairSync } from 'node:crypto';
import { once } from 'node:events';
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { buildSync } from 'esbuild';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { makeRelease } from '../../../tools/release';
import { readInstalled } from './installation';
import { archiveName } from './release';

const key = generateKeyPairSync('ed25519').privateKey;
const folder = mkdtempSync(join(tmpdir(), 'quorvel-update-'));
const log = join(folder, 'log');
const installed = join(folder, 'Quorvel');

/** What the update server holds, and what it was asked for. */
const served = new Map<string, Buffer>();
let requests: string[] = [];
let breaksOff = false;
const server = createServer((request, response) => {
  const name = request.url?.slice(1) ?? '';
  const file = served.get(name) ?? Buffer.from('');
  requests.push(name);
  response.setHeader('Content-Length', file.length);
  if (breaksOff && name.endsWith('.tar.gz')) response.write(file.subarray(0, 500), () => response.destroy());
  else response.end(file);
});

beforeAll(async () => {
  await once(server.listen(0, '127.0.0.1'), 'listening');
  buildSync({
    entryPoints: ['app/shell/updates/test-release.ts'],
    outfile: join(folder, 'main.js'),
    bundle: true,
    platform: 'node',
    format: 'esm',
  });
  publish('1.0.0');
});

afterAll(() => {
  server.close();
  rmSync(folder, { recursive: true });
});

/** Version 1.0.0 is installed as people do it, and 1.1.0 has come out. */
beforeEach(() => {
  rmSync(installed, { recursive: true, force: true });
  execFileSync('tar', ['-xzf', join(folder, 'release', archiveName('1.0.0'))], { cwd: folder });
  publish('1.1.0');
  breaksOff = false;
});

test('an update is installed when the application quits, and the version before it goes', async () => {
  expect(await start()).toEqual(['1.0.0 runs', '1.1.0 available', '1.1.0 downloaded']);
  expect(await start()).toEqual(['1.1.0 runs', 'up to date']);
  expect(versions()).toEqual(['1.1.0']);
});

test('"Restart and install" starts the new version by itself', async () => {
  await start('restart');
  await vi.waitFor(() => expect(readFileSync(log, 'utf8')).toContain('1.1.0 runs\nup to date'), 5000);
});

test('who chooses to stay after "Restart and install" gets the new version after the next end', async () => {
  expect((await start('restart, then stay')).at(-1)).toBe('a second start takes 1.0.0');
  expect(await start()).toEqual(['1.1.0 runs', 'up to date']);
});

test('after a power cut, a downloaded update is still there and not fetched again', async () => {
  await start('power cut');
  requests = [];
  expect(await start()).toEqual(['1.0.0 runs', '1.1.0 downloaded']);
  expect(requests).toEqual(['latest.json']);
  expect(await start()).toContain('1.1.0 runs');
});

test('a version that does not start gets one try', async () => {
  publish('1.1.0', { program: 'throw new Error("broken")' });
  await start();
  expect(await start()).toEqual([]);
  expect(await start()).toEqual([
    '1.0.0 runs',
    'Quorvel 1.1.0 did not start on this computer, so 1.0.0 stays.',
  ]);
  expect(versions()).toEqual(['1.0.0']);

  publish('1.1.1');
  expect(await start()).toContain('1.1.1 downloaded');
});

test('a release signed by someone else is not even downloaded', async () => {
  publish('1.1.0', { signedWith: generateKeyPairSync('ed25519').privateKey });
  requests = [];
  expect((await start()).at(-1)).toContain('is not signed by the makers of Quorvel.');
  expect(requests).toEqual(['latest.json']);
});

test.each([
  ['breaks off', 'The connection to the update server failed.', () => (breaksOff = true)],
  [
    'is not what was signed',
    'The downloaded update is damaged.',
    () => served.set(archiveName('1.1.0'), readFileSync(join(folder, 'release', archiveName('1.0.0')))),
  ],
])('a download that %s leaves nothing behind', async (_, failure, spoil) => {
  spoil();
  expect(await start()).toEqual(['1.0.0 runs', '1.1.0 available', failure]);
  expect(readdirSync(installed).sort()).toEqual([
    '1.0.0',
    'installed.json',
    'quorvel',
    'quorvel.cmd',
    'start.mjs',
  ]);
  expect(readInstalled(installed)).toEqual({ version: '1.0.0' });
});

/** Runs the installed application to its end, and tells what it said. */
async function start(answer = ''): Promise<string[]> {
  writeFileSync(log, '');
  const { port } = server.address() as AddressInfo;
  const feed = `http://127.0.0.1:${port}/latest.json`;
  const env = { ...process.env, QUORVEL_UPDATES: feed, TEST_LOG: log, TEST_ANSWER: answer };
  await once(spawn(join(installed, 'quorvel'), { env, stdio: 'ignore' }), 'exit');
  return readFileSync(log, 'utf8').split('\n').slice(0, -1);
}

function versions(): string[] {
  return readdirSync(installed).filter((name) => /^\d/.test(name));
}

function publish(version: string, { program = '', signedWith = key } = {}): void {
  const app = join(folder, 'app');
  mkdirSync(app, { recursive: true });
  writeFileSync(join(app, 'main.js'), program || readFileSync(join(folder, 'main.js')));
  writeFileSync(join(app, 'about.json'), JSON.stringify({ name: 'Quorvel', version, packaged: true }));
  makeRelease(app, join(folder, 'release'), signedWith);
  for (const name of ['latest.json', archiveName(version)]) {
    served.set(name, readFileSync(join(folder, 'release', name)));
  }
}
