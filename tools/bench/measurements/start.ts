import { once } from 'node:events';
import { closeSync, mkdtempSync, openSync, readSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as delay } from 'node:timers/promises';
import { SUPABASE_ANON_KEY, USER_DATA } from '../../../app/settings';
import { startBrowser } from '../../../app/shell/browser';
import { findBrowser } from '../../../app/shell/find-browser';
import { backendKeys } from '../../../backend/keys';
import type { Measurements } from '../measurement';
import { startProgram } from '../program';
import { timeToOpen } from '../timing';

export const measurements: Measurements = async ({ newPage, origin, userData }) => {
  const page = await newPage();
  const env = {
    QUORVEL_DATA: userData,
    QUORVEL_PORT: '0',
    // With another key than that of the folder which this one stands for, all would be built again.
    QUORVEL_SUPABASE_ANON_KEY: SUPABASE_ANON_KEY || backendKeys(join(USER_DATA, 'backend')).anonKey,
  };
  const start = () => timeToShow((display) => startApplication({ ...env, DISPLAY: display }));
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
    { name: 'beside the same page in a bare browser', unit: '%', target: 110, run: compareWithBare },
    { name: 'open the launcher', run: () => timeToOpen(page, '/', 'main a') },
  ];
};

/** Ends what was started, and fulfils when it has. */
type End = () => Promise<unknown>;

function startApplication(env: NodeJS.ProcessEnv): End {
  const application = startProgram('./start', [], { env });
  return () => {
    application.kill();
    return once(application, 'exit');
  };
}

/** The browser as the shell starts it, on a page that is already served. */
function startBareBrowser(display: string, folder: string, address: string): End {
  process.env.DISPLAY = display;
  const browser = startBrowser({
    program: findBrowser() ?? '',
    profile: join(folder, 'bare', 'browser'),
    switches: [`window-size=${width},${height}`, `app=${address}`],
  });
  return () => {
    browser.end();
    return browser.ended;
  };
}

const width = 1440;
const height = 900;

/** From the command to the page on a screen that nobody sees, in milliseconds. */
async function timeToShow(open: (display: string) => End): Promise<number> {
  const folder = mkdtempSync(join(tmpdir(), 'quorvel-screen-'));
  const size = `${width}x${height}x24`;
  // The many shades of a mouse pointer on the empty window would be taken for the page.
  const options = ['-displayfd', '1', '-nocursor', '-screen', '0', size, '-fbdir', folder];
  // Xvfb complains of each display that is taken before it finds a free one.
  const screen = startProgram('Xvfb', options, { errors: 'ignore' });
  const [number] = await once(screen.stdout, 'data');

  const start = performance.now();
  const end = open(`:${String(number).trim()}`);
  while (!showsPage(join(folder, 'Xvfb_screen0'))) {
    if (performance.now() - start > 30_000) throw new Error('No window has shown within 30 seconds.');
    await delay(10);
  }
  const elapsed = performance.now() - start;

  await end();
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
