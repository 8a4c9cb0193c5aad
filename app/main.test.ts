import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import {
  chownSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { join } from 'node:path';
import { afterAll, afterEach, beforeAll, describe, expect, test, vi } from 'vitest';
import { type WebSocket, WebSocketServer } from 'ws';
import { APPLICATION } from '../tools/testing/built';
import { hasScreen, openScreen } from './shell/test-screen';

/** Root's browser runs with other switches than anyone else's, so root hands the application to this user. */
const NOBODY = 65534;
const isRoot = process.getuid?.() === 0;
/** Done by Node.js itself once it runs, for it may lie where only root can reach it. */
const AS_NOBODY = `data:text/javascript,process.setgroups([]);process.setgid(${NOBODY});process.setuid(${NOBODY})`;

const eventually = (check: () => unknown) => vi.waitFor(check, { timeout: 20_000 });

describe.skipIf(!hasScreen || process.platform === 'win32')('the application of an ordinary user', () => {
  /** The one page of this application connects here, and runs what it is sent. */
  const remote = createServer();
  const pages = new WebSocketServer({ server: remote });
  let home: string;
  let port: number;
  let closeScreen: () => void;
  let application: ChildProcess;
  let page: WebSocket;

  beforeAll(async () => {
    closeScreen = await openScreen();
    // Neither the clone nor root's own temporary folder need be open to other users.
    home = mkdtempSync('/tmp/quorvel-user-');
    mkdirSync(join(home, 'site'));
    for (const file of ['main.js', 'overlay.js', 'about.json']) {
      writeFileSync(join(home, file), readFileSync(join(APPLICATION, file)));
    }
    writeFileSync(join(home, 'package.json'), '{ "type": "module" }');
    writeFileSync(
      join(home, 'site/index.html'),
      `<!doctype html><title>Page</title><link rel="icon" href="data:,"><script>
          const remote = new WebSocket('ws://127.0.0.1:${await listen(remote)}');
          remote.onmessage = ({ data }) => remote.send(JSON.stringify(eval(data) ?? null));
        </script>`,
    );
    if (isRoot) for (const path of [home, ...pathsIn(home)]) chownSync(path, NOBODY, NOBODY);
    const placeholder = createServer();
    port = await listen(placeholder);
    placeholder.close();
  }, 30_000);

  afterEach(async () => {
    if (application.kill()) await once(application, 'exit');
  }, 30_000);

  afterAll(() => {
    closeScreen();
    remote.close();
    rmSync(home, { recursive: true, maxRetries: 5 });
  });

  /** As a terminal starts it: in a process group of its own. */
  function launch(data: string): void {
    const { DISPLAY, XAUTHORITY, QUORVEL_BROWSER } = process.env;
    const PATH = `${home}:${process.env.PATH}`;
    const own = { HOME: home, TMPDIR: home, QUORVEL_DATA: data, QUORVEL_PORT: `${port}` };
    application = spawn(process.execPath, [...(isRoot ? ['--import', AS_NOBODY] : []), 'main.js'], {
      cwd: home,
      env: { PATH, DISPLAY, XAUTHORITY, QUORVEL_BROWSER, ...own },
      stdio: ['ignore', 'ignore', 'inherit'],
      detached: true,
    });
  }

  async function start(): Promise<void> {
    launch(join(home, 'data'));
    const ended = once(application, 'exit').then(() => Promise.reject(new Error('No window has opened.')));
    // A page that was there before the shell had prepared it is loaded again.
    do [page] = await Promise.race([once(pages, 'connection'), ended]);
    while (!(await run('"qvDesktop" in window')));
  }

  /** Fulfils with nothing when the page has gone. */
  function run(script: string): Promise<unknown> {
    return new Promise((fulfil) => {
      page
        .once('message', (answer) => fulfil(JSON.parse(String(answer))))
        .once('close', () => fulfil(undefined));
      page.send(script);
    });
  }

  function isOnDisk(text: string): boolean {
    const files = pathsIn(join(home, 'data/browser/Default')).filter((path) => /Local ?Storage/.test(path));
    return files.some((file) => statSync(file).isFile() && readFileSync(file).includes(text));
  }

  test('puts one note after another on the disk, in a window without any bar of the browser', async () => {
    await start();
    for (const note of ['In the beginning', 'was the Word', 'and the Word was with God']) {
      await run(`localStorage.note = '${note}'`);
      await eventually(() => expect(isOnDisk(note), `"${note}" is on the disk`).toBe(true));
    }
    // By now a bar would have slid in. It is higher than this, and a title bar is lower.
    expect(await run('outerHeight - innerHeight')).toBeLessThan(48);
  });

  test('lets its page save when the terminal closes', async () => {
    await start();
    await run(`addEventListener('pagehide', () => (localStorage.sermon = 'Amen'))`);
    process.kill(-Number(application.pid), 'SIGHUP');
    await once(application, 'exit');
    await start();
    expect(await run('localStorage.sermon')).toBe('Amen');
  });

  test('leaves no window behind when it is killed, and loses nothing', async () => {
    await start();
    await run(`localStorage.plan = 'Psalms'`);
    application.kill('SIGKILL');
    await Promise.all([once(application, 'exit'), once(page, 'close')]);
    await eventually(() => expect(readdirSync(join(home, 'data/browser'))).not.toContain('SingletonLock'));
    await start();
    expect(await run('localStorage.plan')).toBe('Psalms');
  });

  test('says on the desktop that its folder can’t be written', async () => {
    // The first of the programs that show a text.
    writeFileSync(join(home, 'zenity'), `#!/bin/sh\necho "$@" > ${join(home, 'told')}\n`, { mode: 0o755 });
    writeFileSync(join(home, 'told'), '', { mode: 0o666 });
    if (isRoot) chownSync(join(home, 'told'), NOBODY, NOBODY);
    launch('/usr/nobody');
    expect(await once(application, 'exit')).toEqual([1, null]);
    expect(readFileSync(join(home, 'told'), 'utf8')).toContain('/usr/nobody');
  });
});

async function listen(server: Server): Promise<number> {
  await once(server.listen(0, '127.0.0.1'), 'listening');
  return (server.address() as AddressInfo).port;
}

function pathsIn(folder: string): string[] {
  return readdirSync(folder, { recursive: true, encoding: 'utf8' }).map((path) => join(folder, path));
}
