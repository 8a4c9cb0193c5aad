import { once } from 'node:events';
import { closeSync, mkdtempSync, openSync, readSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as delay } from 'node:timers/promises';
import type { Measurements } from '../measurement';
import { startProgram } from '../program';
import { timeToOpen } from '../timing';

export const measurements: Measurements = async ({ newPage, userData }) => {
  const page = await newPage();
  const env = { QUORVEL_DATA: userData, QUORVEL_PORT: '0' };
  return [
    { name: 'start to visible launcher', target: 1000, run: () => startToLauncher(env) },
    { name: 'open the launcher', run: () => timeToOpen(page, '/', 'main a') },
  ];
};

const width = 1440;
const height = 900;

/** From the command to the launcher on a screen that nobody sees, in milliseconds. */
async function startToLauncher(env: NodeJS.ProcessEnv): Promise<number> {
  const folder = mkdtempSync(join(tmpdir(), 'quorvel-screen-'));
  const size = `${width}x${height}x24`;
  // The many shades of a mouse pointer on the empty window would be taken for the page.
  const options = ['-displayfd', '1', '-nocursor', '-screen', '0', size, '-fbdir', folder];
  // Xvfb complains of each display that is taken before it finds a free one.
  const screen = startProgram('Xvfb', options, { errors: 'ignore' });
  const [number] = await once(screen.stdout, 'data');

  const start = performance.now();
  const application = startProgram('./start', [], {
    env: { ...env, DISPLAY: `:${String(number).trim()}` },
  });
  while (!showsPage(join(folder, 'Xvfb_screen0'))) {
    if (performance.now() - start > 30_000) throw new Error('No window has shown within 30 seconds.');
    await delay(10);
  }
  const elapsed = performance.now() - start;

  application.kill();
  await once(application, 'exit');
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
