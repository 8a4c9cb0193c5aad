import { spawn } from 'node:child_process';
import { join } from 'node:path';
import { finished } from 'node:stream/promises';

/** Starts the installed application again. The new process waits until this one has gone. */
export function restart(root: string): void {
  spawn(process.execPath, [join(root, 'start.mjs'), '--restart'], {
    stdio: ['pipe', 'ignore', 'ignore'],
    detached: true,
    windowsHide: true,
  }).unref();
}

/** The pipe from the process before closes when that has ended, and with it its port and its lock are free. */
export async function waitForOldProcess(): Promise<void> {
  if (process.argv[2] === '--restart') await finished(process.stdin.resume());
}
