/*
 * Plays the takeover through with a real child process as the first service. This process asks it
 * to answer at a port, waits while it lives, and takes the folder once it is killed. A further
 * call then finds this process as the holder.
 */
import { fork } from 'node:child_process';
import { once } from 'node:events';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { becomeOnlyService } from './only-service';

test('a second service has the first one answer at its port, and takes its place when that has ended', async () => {
  vi.spyOn(console, 'log').mockReturnValue();
  const folder = mkdtempSync(join(tmpdir(), 'quorvel-only-'));
  onTestFinished(() => rmSync(folder, { recursive: true }));
  // Another process, which ends as after a crash.
  const program = join(folder, 'first.mjs');
  const greet = "(caller) => caller.on('data', (port) => (process.send(String(port)), caller.write('done')))";
  const address = join(folder, 'service.sock');
  writeFileSync(
    program,
    `import { createServer } from 'node:net';
    createServer(${greet}).listen(${JSON.stringify(address)}, () => process.send('ready'));`,
  );
  const first = fork(program);
  await once(first, 'message');

  const asked: number[] = [];
  const answerAt = async (port: number) => void asked.push(port);
  const second = becomeOnlyService(folder, 31205, answerAt).then(() => 'alone');
  expect((await once(first, 'message'))[0]).toBe('31205');
  // The timer yields undefined, so 'alone' here would mean that the second service had not waited.
  expect(await Promise.race([second, new Promise((resolve) => setTimeout(resolve, 100))])).toBeUndefined();
  first.kill('SIGKILL');
  expect(await second).toBe('alone');

  // Not awaited: it stays pending as long as the holder, this same process, lives. Port 31205 is
  // absent below because the child received it.
  void becomeOnlyService(folder, 31206, answerAt);
  await expect.poll(() => asked).toEqual([31206]);
});
