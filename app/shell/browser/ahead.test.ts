/*
 * Runs the early start against a shell script that poses as the browser and writes a line for each
 * start. The first launch leaves a note in the folder; startAhead reads it, takes the lock and
 * starts the same command, and both wait in a global for the application's calls.
 */
import { chmodSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { lockInstance } from '../instance';
import { endBrowserAhead, lockOnce, startAhead, startBrowserOnce } from './ahead';

let folder: string;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'quorvel-ahead-'));
  // Notes each start, and stays as a browser does.
  writeFileSync(
    join(folder, 'browser'),
    `#!/bin/sh\necho started >> ${join(folder, 'starts')}\nexec sleep 60\n`,
  );
  chmodSync(join(folder, 'browser'), 0o755);
});
afterEach(() => {
  // The browser is found through the global, so it has to end before that is cleared; a global
  // left behind would reach the next test.
  endBrowserAhead();
  globalThis.quorvelAhead?.lock.close();
  globalThis.quorvelAhead = undefined;
  rmSync(folder, { recursive: true });
});

const optionsFor = (address: string) => ({
  program: join(folder, 'browser'),
  profile: join(folder, 'profile'),
  switches: [`app=${address}`],
});
/**
 * Each start ends its line, so two starts split into three pieces, less one.
 */
const starts = () => readFileSync(join(folder, 'starts'), 'utf8').split('\n').length - 1;

test('a start begins with the browser as the last one had it, and the application takes over that one alone', async () => {
  expect(await startAhead(folder)).toBe(true);
  const first = startBrowserOnce(folder, optionsFor('/one'));
  await expect.poll(starts).toBe(1);
  first.kill();

  expect(await startAhead(folder)).toBe(true);
  await expect.poll(starts).toBe(2);
  const second = startBrowserOnce(folder, optionsFor('/one'));
  // The second browser is the waiting one, so only this differing command adds a start: three, not
  // four.
  const third = startBrowserOnce(folder, optionsFor('/another'));
  await expect.poll(starts).toBe(3);
  for (const browser of [second, third]) browser.kill();
});

test('of two starts at once, the second waits until the window of the first hears of it', async () => {
  // Leaves the note, without which startAhead would take no lock.
  startBrowserOnce(folder, optionsFor('/one')).kill();
  await startAhead(folder);
  // Not awaited here: it gets its answer only after lockOnce has handed over greet.
  const later = lockInstance(folder, async () => {});
  const greet = vi.fn(async () => {});
  expect(await lockOnce(folder, greet)).toBe(globalThis.quorvelAhead?.lock);
  expect([await later, greet.mock.calls.length]).toEqual([undefined, 1]);
});
