/*
 * Lets a child process hang in a statement, because the watchdog kills the whole process it runs
 * in, and then asks new watchdogs who is turned away. The file alone carries that from one process
 * to the next.
 */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { build } from 'esbuild';
import { expect, onTestFinished, test, vi } from 'vitest';
import { Watchdog } from './watchdog';

test('a statement that never ends ends its process, and its user is turned away for a while', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'quorvel-watchdog-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const file = join(folder, 'turned-away');
  const [program, service] = [join(folder, 'watchdog.mjs'), join(folder, 'service.mjs')];
  await build({ entryPoints: ['backend/database/watchdog.ts'], outfile: program, format: 'esm' });
  writeFileSync(
    service,
    `import { scrypt } from 'node:crypto';
    import { Watchdog } from './watchdog.mjs';
    const watchdog = new Watchdog(${JSON.stringify(file)});
    // Ben's statement is short, but other threads work hard meanwhile.
    for (let i = 0; i < 50; i++) scrypt('secret', 'salt', 32, { N: 2 ** 14, r: 8, p: 5 }, () => {});
    await watchdog.watch('ben', async () => {
      const end = Date.now() + 3000;
      while (Date.now() < end);
    });
    await watchdog.watch('ann', async () => { for (;;); });`,
  );
  // Leaves cat's line in the file before the child starts, whose own watchdog must keep it.
  const earlier = new Watchdog(file);
  await earlier.watch('cat', async () => earlier.blame());
  // Ben's 3 seconds by the clock stay below the limit of 5, however much processor time scrypt
  // adds; ann's loop passes it.
  const [, signal] = await once(spawn(process.execPath, [service]), 'exit');
  expect(signal).toBe('SIGKILL');

  // Built after the exit, as only the constructor reads the file.
  const next = new Watchdog(file);
  expect(['ann', 'ben', 'cat'].map((user) => next.isTurnedAway(user))).toEqual([true, false, true]);
  // An hour outlasts the 10 minutes, both for entries in memory and for lines read anew.
  vi.setSystemTime(Date.now() + 3_600_000);
  onTestFinished(() => void vi.useRealTimers());
  expect([next, new Watchdog(file)].map((watchdog) => watchdog.isTurnedAway('ann'))).toEqual([false, false]);
});
