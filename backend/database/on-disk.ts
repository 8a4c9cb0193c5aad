import { existsSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { CLOCK_STEP_MS, contentOf, flush } from './folder';

const EVERY_MS = 1000;
/** PostgreSQL's log of changes. */
const LOG = 'pg_wal';
/** Names the checkpoint from which PostgreSQL goes on after a power cut. */
const CONTROL = join('global', 'pg_control');

/**
 * PostgreSQL can't wait for the disk here, and what it writes gets there within half a minute, in whatever order. So its files are
 * flushed behind it: the log each second, and after a checkpoint all that goes with that. A power cut then costs a moment's work,
 * and not the database. The answer is for when that has been closed.
 */
export function keepOnDisk(folder: string): () => Promise<void> {
  const flushed = new Map<string, number>();
  const timeOf = (name: string) => statSync(join(folder, name), { throwIfNoEntry: false })?.mtimeMs;
  const filesIn = (within?: string) =>
    contentOf(folder, within).flatMap(({ name, isFolder }) => (isFolder ? [] : [name]));

  async function flushChanged(names: string[]): Promise<void> {
    for (const name of names) {
      const time = timeOf(name);
      if (time === undefined || flushed.get(name) === time) continue;
      // Within one step of the clock, what is written next has the same time.
      if (Date.now() - time > CLOCK_STEP_MS) flushed.set(name, time);
      await flush(join(folder, name)).catch((error) => {
        if (existsSync(join(folder, name))) throw error;
      });
    }
  }

  async function flushAll(): Promise<void> {
    await flushChanged(filesIn(LOG));
    if (flushed.get(CONTROL) === timeOf(CONTROL)) return;
    await flushChanged(filesIn().filter((name) => name !== CONTROL));
    await flushChanged([CONTROL]);
  }

  let work: Promise<void> | undefined;
  const flushNow = () => {
    work ??= flushAll()
      .catch((error) => console.error('The database could not be written to the disk:', error.message))
      .finally(() => {
        work = undefined;
      });
    return work;
  };
  const timer = setInterval(flushNow, EVERY_MS).unref();
  return async () => {
    clearInterval(timer);
    await work;
    await flushNow();
  };
}
