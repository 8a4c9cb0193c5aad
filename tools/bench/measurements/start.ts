import type { ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { closeSync, mkdtempSync, openSync, readSync, rmSync } from 'node:fs';
import { type AddressInfo, createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as delay } from 'node:timers/promises';
import { SUPABASE_ANON_KEY, USER_DATA } from '../../../app/settings';
import { usualSwitches } from '../../../app/shell/browser/browser';
import { browserCommand } from '../../../app/shell/browser/browser-command';
import { findBrowser } from '../../../app/shell/find-browser';
import { backendKeys } from '../../../backend/keys';
import type { Measurements } from '../measurement';
import { startProgram } from '../program';
import { timeToOpen } from '../timing';

export const measurements: Measurements = async ({ newPage, origin, userData }) => {
  const page = await newPage();
  const env = {
    QUORVEL_DATA: userData,
    // One port for all starts: each begins as the last one ended.
    QUORVEL_PORT: String(await freePort()),
    // With another key than that of the folder which this one stands for, all would be built again.
    QUORVEL_SUPABASE_ANON_KEY: SUPABASE_ANON_KEY || backendKeys(join(USER_DATA, 'backend')).anonKey,
  };
  const start = () =>
    timeToShow((display) => startProgram('./start', [], { env: { ...env, DISPLAY: display } }));
  const openBare = () => timeToShow((display) => startBareBrowser(display, userData, `${origin}/`));
  let pairs = 0;

  /** In per cent. The two take turns in being first, so that neither finds the machine warmer. */
  async function compareWithBare(): Promise<number> {
    if (pairs++ % 2 === 0) return (100 * (await start())) / (await openBare());
    const bare = await openBare();
    return (100 * (await start())) / bare;
  }

  return [
    { name: 'start to visible launcher', target: 1000, run: start },
    { name: 'beside the same page in the browser alone', unit: '%', target: 110, run: compareWithBare },
    { name: 'open the launcher', run: () => timeToOpen(page, '/', 'main a') },
  ];
};

async function freePort(): Promise<number> {
  const server = createServer().listen(0, '127.0.0.1');
  await once(server, 'listening');
  const { port } = server.address() as AddressInfo;
  server.close();
  return port;
}

/** The browser by itself, on a page that is already served. */
function startBareBrowser(display: string, folder: string, address: string): ChildProcess {
  // A start before this one has noted the program behind the system's script.
  const { program, switches } = browserCommand(findBrowser() ?? '', join(folder, 'browser-command.json'));
  const own = [
    ...usualSwitches(join(folder, 'bare')),
    `--window-size=${width},${height}`,
    `--app=${address}`,
  ];
  return startProgram(program, [...switches, ...own], { env: { DISPLAY: display }, errors: 'ignore' });
}

const width = 1440;
const height = 900;

/** From the command to the page on a screen that nobody sees, in milliseconds. */
async function timeToShow(open: (display: string) => ChildProcess): Promise<number> {
  const folder = mkdtempSync(join(tmpdir(), 'quorvel-screen-'));
  const size = `${width}x${height}x24`;
  // The many shades of a mouse pointer on the empty window would be taken for the page.
  const options = ['-displayfd', '1', '-nocursor', '-screen', '0', size, '-fbdir', folder];
  // Xvfb complains of each display that is taken before it finds a free one.
  const screen = startProgram('Xvfb', options, { errors: 'ignore' });
  const [number] = await once(screen.stdout, 'data');

  const start = performance.now();
  const program = open(`:${String(number).trim()}`);
  while (!showsPage(join(folder, 'Xvfb_screen0'))) {
    if (performance.now() - start > 30_000) throw new Error('No window has shown within 30 seconds.');
    await delay(10);
  }
  const elapsed = performance.now() - start;

  program.kill();
  await once(program, 'exit');
  screen.kill();
  await once(screen, 'exit');
  rmSync(folder, { recursive: true });
  return elapsed;
}

/** An empty screen and an empty window have a colour or two, a page with its text has many. */
function showsPage(screen: string): boolean {
  const rows = new Uint32Array(width * 100);
  const file = openSync(screen, 'r');
  readSync(file, rows, 0, rows.byteLength, (width * height * 4) / 2);
  closeSync(file);
  return new Set(rows).size > 20;
}
