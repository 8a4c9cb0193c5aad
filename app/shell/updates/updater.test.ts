/*
 * Runs a real, bundled application out of a temporary folder against a local HTTP server, and
 * compares the lines that it logs with those expected. `publish` makes a release and puts its
 * archive and its signed feed into `served`; `start` runs the installed launcher to its end and
 * returns the log. What one start leaves in the installed folder decides what the next one does,
 * so the order of starts within a test matters. Before each test, 1.0.0 is unpacked afresh and
 * 1.1.0 is offered again.
 */
import { execFileSync, spawn } from 'node:child_process';
import { generateKeyPairSync } from 'node:crypto';
import { once } from 'node:events';
import {
  chmodSync,
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { buildSync } from 'esbuild';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { makeRelease } from '../../../tools/release';
import { readInstalled } from './installation';
import { archiveName, feedName, signRelease } from './release';

/**
 * Loaded ahead of the application. The group goes first, because a process that has given up root
 * may no longer change it.
 */
const AS_NOBODY = 'data:text/javascript,process.setgid(65534);process.setuid(65534)';

const key = generateKeyPairSync('ed25519').privateKey;
const folder = mkdtempSync(join(tmpdir(), 'quorvel-update-'));
const log = join(folder, 'log');
const installed = join(folder, 'Quorvel');
/** Stands in for the Node.js that a release brings along, which is large. */
const node = join(folder, 'node');
/** Programs that are found before the system's own. */
const programs = join(folder, 'programs');

/** What the update server holds, and what it was asked for. */
const served = new Map<string, Buffer>();
let requests: string[] = [];
let breaksOff = false;
const server = createServer((request, response) => {
  const name = request.url?.slice(1) ?? '';
  const file = served.get(name) ?? Buffer.from('');
  requests.push(name);
  response.setHeader('Content-Length', file.length);
  // The length announced is that of the whole file, so the client can tell that the first 500
  // bytes are not all.
  if (breaksOff && name.endsWith('.tar.gz')) response.write(file.subarray(0, 500), () => response.destroy());
  else response.end(file);
});

beforeAll(async () => {
  // `exec` replaces the shell, so signals and the exit code are those of Node.js itself.
  writeFileSync(node, `#!/bin/sh\nexec '${process.execPath}' "$@"`, { mode: 0o755 });
  await once(server.listen(0, '127.0.0.1'), 'listening');
  buildSync({
    entryPoints: ['app/shell/updates/test-release.ts'],
    outfile: join(folder, 'main.js'),
    bundle: true,
    platform: 'node',
    format: 'esm',
  });
  // After the build, because `publish` copies the bundled `main.js`. The archive stays on the disk
  // for `beforeEach`.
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
  // A replaced `tar` would spoil the tests after it, and `replaceProgram` fails where the folder
  // exists.
  rmSync(programs, { recursive: true, force: true });
});

test('an update is installed when the application quits, and the version before it goes', async () => {
  expect(await start()).toEqual(['1.0.0 runs', '1.1.0 available', '1.1.0 downloaded']);
  // Confirming that 1.1.0 works, which it does before its check, removes the folder of 1.0.0.
  expect(await start()).toEqual(['1.1.0 runs', 'up to date']);
  expect(versions()).toEqual(['1.1.0']);
});

test('"Restart and install" starts the new version by itself', async () => {
  await start('restart');
  // The new process outlives the one that `start` waits for, so the log is polled, for 5 seconds
  // at most.
  await vi.waitFor(() => expect(readFileSync(log, 'utf8')).toContain('1.1.0 runs\nup to date'), 5000);
});

test('who chooses to stay after "Restart and install" gets the new version after the next end', async () => {
  // `quit` fulfils here, so the installation is put off until the process exits.
  expect((await start('restart, then stay')).at(-1)).toBe('a second start takes 1.0.0');
  expect(await start()).toEqual(['1.1.0 runs', 'up to date']);
});

test('after a power cut, a downloaded update is still there and not fetched again', async () => {
  await start('power cut');
  requests = [];
  // SIGKILL left 1.1.0 recorded as downloaded but not installed. The check finds that record and
  // reports the download without announcing the version again.
  expect(await start()).toEqual(['1.0.0 runs', '1.1.0 downloaded']);
  expect(requests).toEqual([feedName()]);
  expect(await start()).toContain('1.1.0 runs');
});

test('where a version does not start, the one before it opens at once and stays', async () => {
  publish('1.1.0', { program: 'throw new Error("broken")' });
  await start();
  const outcome = ['1.0.0 runs', 'Quorvel 1.1.0 did not start on this computer, so 1.0.0 stays.'];
  // The broken program throws before it can log or confirm anything, so the launcher opens 1.0.0
  // in the same start. 1.1.0 is now recorded as tried, which keeps the next check from fetching it
  // again.
  expect(await start()).toEqual(outcome);
  expect(await start()).toEqual(outcome);
  expect(versions()).toEqual(['1.0.0']);

  publish('1.1.1');
  expect(await start()).toContain('1.1.1 downloaded');
});

test('a release signed by someone else is not even downloaded', async () => {
  publish('1.1.0', { signedWith: generateKeyPairSync('ed25519').privateKey });
  requests = [];
  expect((await start()).at(-1)).toContain('is not signed by the makers of Quorvel.');
  expect(requests).toEqual([feedName()]);
});

test.each([
  ['breaks off', 'The connection to the update server failed.', () => (breaksOff = true)],
  [
    'is not what was signed',
    'The downloaded update is damaged.',
    () => served.set(archiveName('1.1.0'), readFileSync(join(folder, 'release', archiveName('1.0.0')))),
  ],
  [
    'no longer fits onto the disk',
    'There is not enough room on the disk for the update. Make some room, and it will come.',
    () =>
      replaceProgram(
        'tar',
        'mkdir 1.1.0 && echo half >1.1.0/main.js; echo "tar: Cannot write: No space left on device" >&2; exit 2',
      ),
  ],
])('a download that %s leaves nothing behind', async (_, failure, spoil) => {
  spoil();
  // The check itself succeeds and announces 1.1.0; the failure comes later, through the `error`
  // event of the download.
  expect(await start()).toEqual(['1.0.0 runs', '1.1.0 available', failure]);
  expect(versions()).toEqual(['1.0.0']);
  expect(existsSync(join(installed, 'update.tar.gz'))).toBe(false);
  expect(readInstalled(installed)).toEqual({ version: '1.0.0' });
});

test('an update for which there is no room is not even announced', async () => {
  // Only the size in the signed offer grows; the archive that is served stays small.
  publish('1.1.0', { size: 1e15 });
  requests = [];
  expect(await start()).toEqual(['1.0.0 runs', expect.stringContaining('not enough room on the disk')]);
  expect(requests).toEqual([feedName()]);
});

test('the sign-in page of a public network is not taken for a forged release', async () => {
  served.set(feedName(), Buffer.from('<!doctype html><title>Welcome to our café</title>'));
  expect((await start()).at(-1)).toContain('Perhaps this network wants you to sign in first');
});

test('who may not change the folder hears why no update comes', async () => {
  // `mkdtempSync` lets only the owner in, so another user could not even reach the installed
  // application.
  chmodSync(folder, 0o755);
  chmodSync(installed, 0o555);
  expect(await start('', { asNobody: true })).toEqual([
    '1.0.0 runs',
    expect.stringContaining(`you may not change the folder ${installed}.`),
  ]);
  // Without this, `beforeEach` could not empty the folder unless it runs as root.
  chmodSync(installed, 0o755);
});

test('an installed release is among its user’s applications, and stays as the user has changed it there', async () => {
  const entry = join(folder, 'applications/quorvel.desktop');
  await start();
  const written = readFileSync(entry, 'utf8');
  expect(written).toContain(`\nExec=sh "${installed}/quorvel"\n`);
  writeFileSync(entry, `${written}NoDisplay=true\n`);
  await start();
  expect(readFileSync(entry, 'utf8')).toContain('NoDisplay');
});

/** Runs the installed application to its end, and tells what it said. */
async function start(answer = '', { asNobody = false } = {}): Promise<string[]> {
  writeFileSync(log, '');
  // An application that has given up root must still be able to append.
  chmodSync(log, 0o666);
  const { port } = server.address() as AddressInfo;
  const env = {
    ...process.env,
    PATH: `${programs}:${process.env.PATH}`,
    XDG_DATA_HOME: folder,
    QUORVEL_UPDATES: `http://127.0.0.1:${port}`,
    TEST_LOG: log,
    TEST_ANSWER: answer,
    // Root may change any folder.
    ...(asNobody && process.getuid?.() === 0 && { NODE_OPTIONS: `--import=${AS_NOBODY}` }),
  };
  await once(spawn(join(installed, 'quorvel'), { env, stdio: 'ignore' }), 'exit');
  // The last newline leaves an empty piece: two lines split into three strings, of which the third
  // is dropped.
  return readFileSync(log, 'utf8').split('\n').slice(0, -1);
}

function versions(): string[] {
  return readdirSync(installed).filter((name) => /^\d/.test(name));
}

function replaceProgram(name: string, script: string): void {
  mkdirSync(programs);
  writeFileSync(join(programs, name), `#!/bin/sh\n${script}`, { mode: 0o755 });
}

function publish(version: string, { program = '', signedWith = key, size = 0 } = {}): void {
  const app = join(folder, 'app');
  mkdirSync(app, { recursive: true });
  writeFileSync(join(app, 'main.js'), program || readFileSync(join(folder, 'main.js')));
  writeFileSync(join(app, 'about.json'), JSON.stringify({ name: 'Quorvel', version, packaged: true }));
  const parts = { app, node: { program: node, licence: 'MIT' }, privateKey: signedWith };
  const release = makeRelease(join(folder, 'release'), parts);
  served.set(archiveName(version), readFileSync(join(folder, 'release', archiveName(version))));
  // Signed anew, so that the check gets past the signature and as far as the size.
  const offer = size > 0 ? signRelease({ ...release, size }, signedWith) : release;
  served.set(feedName(), Buffer.from(JSON.stringify(offer)));
}
