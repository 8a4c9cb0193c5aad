import { createHash } from 'node:crypto';
import { once } from 'node:events';
import { mkdirSync, renameSync, rmSync } from 'node:fs';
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
  const onCaller = (caller: Socket) => void greet().then(() => caller.end('here'));
  return holdFolder(userData, 'instance', onCaller, isAnswered);
}

/**
 * Holds a folder under a name, as one process alone can. Where another one does, `meet` is asked what came of that, by
 * its address: fulfils with nothing where it says true, and tries again where the other has gone.
 */
export async function holdFolder(
  folder: string,
  name: string,
  onCaller: (caller: Socket) => void,
  meet: (address: string) => Promise<boolean>,
): Promise<Server | undefined> {
  mkdirSync(folder, { recursive: true });
  const address = addressOf(folder, name);
  while (true) {
    const lock = await listen(address, onCaller);
    if (lock) return lock;
    if (await meet(address)) return;
    await clear(address);
  }
}

function addressOf(folder: string, name: string): string {
  if (process.platform !== 'win32') return join(folder, `${name}.sock`);
  const owner = name === 'instance' ? 'quorvel' : `quorvel-${name}`;
  return `\\\\.\\pipe\\${owner}-${createHash('sha256').update(folder).digest('hex')}`;
}

async function listen(address: string, onCaller: (caller: Socket) => void): Promise<Server | undefined> {
  const lock = createServer((caller) => {
    caller.on('error', () => {});
    onCaller(caller);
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

/** Removes what a process has left that ended without tidying up. One that took its place just now keeps its own. */
async function clear(address: string): Promise<void> {
  const aside = `${address}.${process.pid}`;
  try {
    // Of several who want to clear it, one succeeds.
    renameSync(address, aside);
    if (await isOpen(aside)) renameSync(aside, address);
  } catch {
    // Somebody else was quicker.
  }
  rmSync(aside, { force: true });
}

function isOpen(address: string): Promise<boolean> {
  return new Promise((fulfil) => {
    const call = connect(address)
      .on('connect', () => {
        fulfil(true);
        call.destroy();
      })
      .on('error', () => fulfil(false));
  });
}
