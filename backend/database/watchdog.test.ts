import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync, utimesSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { build } from 'esbuild';
import { expect, onTestFinished, test } from 'vitest';
import { Watchdog } from './watchdog';

test('a statement that never ends ends its process, and its user is turned away for a while', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'quorvel-watchdog-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  const file = join(folder, 'turned-away');
  const [program, service] = [join(folder, 'watchdog.mjs'), join(folder, 'service.mjs')];
  await build({ entryPoints: ['backend/database/watchdog.ts'], outfile: program, format: 'esm' });
  writeFileSync(
    service,
    `import { Watchdog } from './watchdog.mjs';
    const watchdog = new Watchdog(${JSON.stringify(file)});
    await watchdog.watch('ben', async () => {});
    await watchdog.watch('ann', async () => { for (;;); });`,
  );
  const [, signal] = await once(spawn(process.execPath, [service]), 'exit');
  expect(signal).toBe('SIGKILL');

  const next = new Watchdog(file);
  expect([next.isTurnedAway('ann'), next.isTurnedAway('ben')]).toEqual([true, false]);
  const longAgo = new Date(Date.now() - 3_600_000);
  utimesSync(file, longAgo, longAgo);
  expect(new Watchdog(file).isTurnedAway('ann')).toBe(false);
});
