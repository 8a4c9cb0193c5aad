import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { chromium } from 'playwright-core';
import { CACHE_DIR_NAME } from '../app/settings';
import { findBrowser } from '../app/shell/find-browser';
import { openAccountPage, timeToSave, timeToSignIn } from './bench/account';
import { timeToChapter } from './bench/chapter';
import { timeToOpen } from './bench/open-page';
import { requestsPerSecond } from './bench/requests';
import { timeToSearch } from './bench/search';
import { startApplication, startPlainServer } from './bench/servers';
import { startToLauncher } from './bench/window';
import { build } from './build';

const runs = 5;

await build();
const folder = mkdtempSync(join(tmpdir(), 'quorvel-bench-'));
process.once('exit', () => rmSync(folder, { recursive: true }));

const launcher = resolve('build/app/site/index.html');
const large = join(folder, CACHE_DIR_NAME, 'large.bin');
mkdirSync(join(folder, CACHE_DIR_NAME));
writeFileSync(large, Buffer.alloc(2 ** 20, 'Quorvel'));

const env = { QUORVEL_DATA: folder, QUORVEL_PORT: '0' };
const app = await startApplication(env);
const plain = await startPlainServer(launcher, large);
const browser = await chromium.launch({ executablePath: findBrowser() });
const page = await browser.newPage();
const account = await openAccountPage(browser, app);

/** What is measured, a line each. */
const lines: { name: string; unit: string; run: () => Promise<number> }[] = [
  { name: 'start to visible launcher', unit: 'ms', run: () => startToLauncher(env) },
  { name: 'open the launcher', unit: 'ms', run: () => timeToOpen(page, `${app}/`, 'main a') },
  { name: 'open the reader', unit: 'ms', run: () => timeToOpen(page, `${app}/read/?ref=John+3:16`, '#v-16') },
  { name: 'open a book', unit: 'ms', run: () => timeToChapter(page, app, 'GEN', ['PSA', 23]) },
  {
    name: 'turn to its longest chapter',
    unit: 'ms',
    run: () => timeToChapter(page, app, 'PSA', ['PSA', 119]),
  },
  { name: 'search the whole Bible', unit: 'ms', run: () => timeToSearch(page, app) },
  { name: 'save a change to the account', unit: 'ms', run: () => timeToSave(account) },
  { name: 'sign in, 25 tools of 100 KB', unit: 'ms', run: () => timeToSignIn(account) },
  { name: 'serve a page', unit: '/s', run: () => requestsPerSecond(`${app}/`) },
  { name: '  plain node:http', unit: '/s', run: () => requestsPerSecond(plain + launcher) },
  { name: 'serve a file of 1 MB', unit: '/s', run: () => requestsPerSecond(`${app}/large.bin`) },
  { name: '  plain node:http', unit: '/s', run: () => requestsPerSecond(plain + large) },
];

// In rounds, so that a busy moment of the machine touches all lines alike.
const results = lines.map((): number[] => []);
for (let round = 0; round < runs; round++) {
  for (const [index, line] of lines.entries()) results[index]?.push(await line.run());
}
console.log(`Medians of ${runs} runs:`);
for (const [index, { name, unit }] of lines.entries()) {
  const figure = Math.round(median(results[index] ?? []));
  console.log(`${name.padEnd(28)}${String(figure).padStart(7)} ${unit}`);
}
process.exit();

function median(values: number[]): number {
  return values.sort((a, b) => a - b)[Math.floor(values.length / 2)] ?? Number.NaN;
}
