/*
 * Checks that lockInstance gets past a socket file that nobody listens on, yet yields to a holder
 * that answers.
 */
import { once } from 'node:events';
import { mkdtempSync, renameSync, rmSync } from 'node:fs';
import { createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { lockInstance } from './instance';

let folder: string;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'quorvel-instance-'));
});
afterEach(() => rmSync(folder, { recursive: true }));

test.skipIf(process.platform === 'win32')(
  'starts after a crash, which leaves its socket behind',
  async () => {
    const crashed = createServer().listen(join(folder, 'crashed'));
    await once(crashed, 'listening');
    // Closing a server deletes the path that it was opened under. Under its new name the file
    // outlasts that, as after a crash.
    renameSync(join(folder, 'crashed'), join(folder, 'instance.sock'));
    await once(crashed.close(), 'close');

    const lock = await lockInstance(folder, async () => {});
    expect(lock).toBeDefined();
    // The lock just taken answers this call, so nothing comes back.
    expect(await lockInstance(folder, async () => {})).toBeUndefined();
    lock?.close();
  },
);
