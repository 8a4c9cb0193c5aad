import { closeSync, copyFileSync, existsSync, fsyncSync, openSync, renameSync, statSync } from 'node:fs';
import { join } from 'node:path';
import type { Database } from './database';
import { CLOCK_STEP_MS, CONTROL, contentOf, flush, KEPT_CONTROL } from './folder';

const EVERY_MS = 1000;
/** Whatever was written so long ago has reached the disk by itself. */
const LONG_AGO_MS = 20 * 60_000;
/** PostgreSQL's log of changes. */
const LOG = 'pg_wal';

/**
 * PostgreSQL can't wait for the disk here, and what it writes gets there much later, in whatever order. So its files are flushed behind it:
 * the log each second, and after a checkpoint all that goes with that. A power cut then costs a moment's work, and not the database: until
 * the new checkpoint is on the disk, the log still goes back to the last one.
 *
 * Fulfils once all is there that was written before, with the way to close the database.
 */
export async function keepOnDisk(
  folder: string,
  database: Pick<Database, 'lastCheckpoint' | 'keepLogFrom' | 'close'>,
): Promise<() => Promise<void>> {
  const flushed = new Map<string, number>();
  const timeOf = (name: string) => statSync(join(folder, name), { throwIfNoEntry: false })?.mtimeMs;
  const filesIn = (within?: string) =>
    contentOf(folder, within).flatMap(({ name, isFolder }) => (isFolder ? [] : [name]));

  async function flushChanged(names: string[]): Promise<void> {
    for (const name of names) {
      const time = timeOf(name);
      if (time === undefined || flushed.get(name) === time) continue;
      const age = Date.now() - time;
      // Within one step of the clock, what is written next has the same time.
      if (age > CLOCK_STEP_MS) flushed.set(name, time);
      if (age > LONG_AGO_MS) continue;
      await flush(join(folder, name)).catch((error) => {
        if (existsSync(join(folder, name))) throw error;
      });
    }
  }

  async function flushAll(): Promise<void> {
    const checkpoint = timeOf(CONTROL);
    await flushChanged(filesIn(LOG));
    if (checkpoint === undefined || flushed.get(CONTROL) === checkpoint) return;
    const place = isOpen ? await database.lastCheckpoint() : '';
    await flushChanged(filesIn().filter((name) => name !== CONTROL));
    // A later one may need more than has been flushed.
    if (timeOf(CONTROL) !== checkpoint) return flushAll();
    // At a stretch: PostgreSQL runs in this very process, and writes nothing meanwhile.
    const draft = join(folder, `${KEPT_CONTROL}.draft`);
    copyFileSync(join(folder, CONTROL), draft);
    for (const path of [join(folder, CONTROL), draft]) flushAtOnce(path);
    renameSync(draft, join(folder, KEPT_CONTROL));
    flushed.set(CONTROL, checkpoint);
    if (!isOpen) return;
    await database.keepLogFrom(place);
    await flushChanged(filesIn('pg_replslot'));
  }

  let isOpen = true;
  let work: Promise<void> | undefined;
  const flushNow = () => {
    work ??= flushAll()
      .catch((error) => console.error('The database could not be written to the disk:', error.message))
      .finally(() => {
        work = undefined;
      });
    return work;
  };
  await flushNow();
  const timer = setInterval(flushNow, EVERY_MS).unref();
  return async () => {
    clearInterval(timer);
    isOpen = false;
    await work;
    await database.close();
    await flushNow();
  };
}

function flushAtOnce(path: string): void {
  const file = openSync(path, 'r+');
  fsyncSync(file);
  closeSync(file);
}
