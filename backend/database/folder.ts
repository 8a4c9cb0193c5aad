import { existsSync, readFileSync, renameSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { PGlite } from '@electric-sql/pglite';
import { bytesLeft } from '../../app/shell/storage/disk-room';

const COPY_AFTER_HOURS = 24;

/** With less room than this, a start may fail although nothing is wrong with the database. */
export const ROOM_MEGABYTES = 64;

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
  if (existsSync(folder)) {
    try {
      return await PGlite.create(folder, POSTGRES_OPTIONS);
    } catch (error) {
      if (!hasRoom(dirname(folder)) || !existsSync(copyOf(folder))) throw error;
    }
  }
  // Only where the copy starts and the folder doesn't is it the folder's fault, and not the machine's.
  const draft = await makeDraft(folder);
  if (existsSync(folder)) setAside(folder);
  renameSync(draft, folder);
  return PGlite.create(folder, POSTGRES_OPTIONS);
}

export function hasRoom(parent: string): boolean {
  return bytesLeft(parent) >= ROOM_MEGABYTES * 2 ** 20;
}

/** Makes a database beside the folder, from the last copy or else empty: an end halfway leaves nothing that counts. */
async function makeDraft(folder: string): Promise<string> {
  const draft = `${folder}.draft`;
  const discard = () => rmSync(draft, { recursive: true, force: true });
  discard();
  try {
    const loadDataDir = existsSync(copyOf(folder)) ? readImage(copyOf(folder)) : undefined;
    await (await PGlite.create(draft, { ...POSTGRES_OPTIONS, loadDataDir })).close();
    return draft;
  } catch (error) {
    discard();
    throw error;
  }
}

/** Renames a damaged folder. It may hold work that is newer than the copy, so it stays until a person removes it. */
function setAside(folder: string): void {
  const damaged = `${folder}.damaged-${new Date().toISOString().replace(/[:.]/g, '-')}`;
  renameSync(folder, damaged);
  console.error(
    `The database is damaged. Its last copy takes its place; what is left of it lies in ${damaged}`,
  );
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
