// npm run bench [-- name …]: runs the files in bench/measurements/, or those that are named.
import { mkdtempSync, readdirSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { basename, join } from 'node:path';
import { type Browser, chromium } from 'playwright-core';
import { findBrowser } from '../app/shell/find-browser';
import type { Bench, Measurement, Measurements } from './bench/measurement';
import { judge } from './bench/report';
import { startApplication } from './bench/servers';
import { build } from './build';

const RUNS = 5;

const names = chosenNames(process.argv.slice(2));
await build();
const userData = mkdtempSync(join(tmpdir(), 'quorvel-bench-'));
process.once('exit', () => rmSync(userData, { recursive: true }));
const origin = await startApplication({ QUORVEL_DATA: userData, QUORVEL_PORT: '0' });
const browser = await chromium.launch({ executablePath: findBrowser() });

console.log(`Medians of ${RUNS} runs:`);
for (const name of names) {
  console.log(name);
  try {
    const file: { measurements: Measurements } = await import(`./bench/measurements/${name}.ts`);
    await measure(await file.measurements({ origin, userData, newPage: pageMaker(browser) }));
  } catch (error) {
    // The others are worth having all the same.
    console.error(error);
    process.exitCode = 1;
  }
  // A tool's pages close, or what they go on doing would slow the next one's.
  await Promise.all(browser.contexts().map((context) => context.close()));
}
process.exit();

function chosenNames(asked: string[]): string[] {
  const all = readdirSync('tools/bench/measurements').map((file) => basename(file, '.ts'));
  const unknown = asked.filter((name) => !all.includes(name));
  if (unknown.length > 0) {
    console.error(`There are no measurements for ${unknown.join(', ')}, only for ${all.join(', ')}.`);
    process.exit(1);
  }
  return asked.length > 0 ? asked : all;
}

function pageMaker(browser: Browser): Bench['newPage'] {
  return async ({ storage, ...options } = {}) => {
    const page = await browser.newPage({ baseURL: origin, ...options });
    if (storage) {
      // Storage is filled by a script, since the context's `storageState` now and then loses megabytes. The icon runs
      // no script itself.
      await page.goto('/favicon.svg');
      await page.evaluate((values) => void Object.assign(localStorage, values), storage);
    }
    return page;
  };
}

async function measure(measurements: Measurement[]): Promise<void> {
  const results = measurements.map((measurement) => ({ measurement, figures: [] as number[] }));
  // The measurements take turns, so that a busy moment of the machine touches all lines alike.
  for (let round = 0; round < RUNS; round++) {
    for (const { measurement, figures } of results) figures.push(await measurement.run());
  }
  for (const { measurement, figures } of results) {
    const { line, missed } = judge(measurement, figures);
    console.log(line);
    if (missed) process.exitCode = 1;
  }
}
