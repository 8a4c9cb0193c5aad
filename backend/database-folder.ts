import { existsSync, readFileSync, renameSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { PGlite } from '@electric-sql/pglite';

const COPY_AFTER_HOURS = 24;

/** One user's data needs little memory, and a short log of changes, which belongs to every copy. */
export const POSTGRES_OPTIONS = {
  initDbStartParams: ['--wal-segsize=1'],
  startParams: [
    ...PGlite.defaultStartParams,
    ...['shared_buffers=16MB', 'min_wal_size=2MB', 'max_wal_size=32MB'].flatMap((setting) => ['-c', setting]),
  ],
};

/**
 * Opens the database that lies in a folder, or makes it there. PostgreSQL survives the end of this process at any
 * moment, but a power cut may cost it the folder, because here it can't wait for the disk. Then the last copy takes
 * its place.
 */
export async function openFolder(folder: string): Promise<PGlite> {
  // An end while the database was being made leaves something that isn't one yet.
  const unfinished = `${folder}.unfinished`;
  if (existsSync(unfinished)) rmSync(folder, { recursive: true, force: true });

  const copy = copyOf(folder);
  if (existsSync(folder)) {
    try {
      return await PGlite.create(folder, POSTGRES_OPTIONS);
    } catch (error) {
      if (!existsSync(copy)) throw error;
      const damaged = `${folder}.damaged`;
      console.error(
        `The database is damaged. Its last copy takes its place; what is left of it lies in ${damaged}`,
      );
      rmSync(damaged, { recursive: true, force: true });
      renameSync(folder, damaged);
    }
  }
  writeFileSync(unfinished, '');
  const loadDataDir = existsSync(copy) ? readImage(copy) : undefined;
  const postgres = await PGlite.create(folder, { ...POSTGRES_OPTIONS, loadDataDir });
  rmSync(unfinished);
  return postgres;
}

/** Whether the last copy is so old that it is time for another. */
export function needsCopy(folder: string): boolean {
  const { mtimeMs = 0 } = statSync(copyOf(folder), { throwIfNoEntry: false }) ?? {};
  return Date.now() - mtimeMs > COPY_AFTER_HOURS * 3_600_000;
}

/** Keeps a copy of the database, and sees to it that it is on the disk. */
export function keepCopy(folder: string, image: Uint8Array): void {
  const draft = `${copyOf(folder)}.draft`;
  writeFileSync(draft, image, { mode: 0o600, flush: true });
  renameSync(draft, copyOf(folder));
}

function copyOf(folder: string): string {
  return `${folder}.tar`;
}

/** A database as one file. PostgreSQL wants all of it at once, which Node would first gather in small pieces. */
export function readImage(path: string): Blob {
  const { buffer } = readFileSync(path);
  return Object.assign(new Blob(), { arrayBuffer: async () => buffer });
}
