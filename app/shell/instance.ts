import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { mkdirSync, rmSync } from 'node:fs';
import { connect, createServer, type Server, type Socket } from 'node:net';
import { join } from 'node:path';

/**
 * Takes the lock of this folder, or fulfils with nothing when another instance holds it. `greet` hears of each
 * later start, which waits until it has fulfilled. When this instance ends before that, the new one takes its place.
 */
export async function lockInstance(
  userData: string,
  greet: () => Promise<void>,
): Promise<Server | undefined> {
  mkdirSync(userData, { recursive: true });
  const address = addressOf(userData);
  while (true) {
    const lock = await listen(address, greet);
    if (lock) return lock;
    if (await isAnswered(address)) return;
    // Whoever held it has gone, perhaps without tidying up.
    rmSync(address, { force: true });
  }
}

function addressOf(userData: string): string {
  if (process.platform !== 'win32') return join(userData, 'instance.sock');
  return `\\\\.\\pipe\\quorvel-${createHash('sha256').update(userData).digest('hex')}`;
}

async function listen(address: string, greet: () => Promise<void>): Promise<Server | undefined> {
  const lock = createServer((caller: Socket) => {
    caller.on('error', () => {});
    greet().then(() => caller.end('here'));
  }).listen(address);
  try {
    await once(lock, 'listening');
    return lock;
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EADDRINUSE') throw error;
  }
}

function isAnswered(address: string): Promise<boolean> {
  return new Promise((fulfil) => {
    connect(address)
      .on('data', () => fulfil(true))
      .on('error', () => {})
      .on('close', () => fulfil(false));
  });
}
