import {
  closeSync,
  existsSync,
  fsyncSync,
  openSync,
  readFileSync,
  renameSync,
  rmSync,
  writeFileSync,
  writeSync,
} from 'node:fs';
import { PGlite } from '@electric-sql/pglite';

/**
 * Opens the database that lies in a folder, or makes it there. PostgreSQL survives the end of this process at any
 * moment, but a power cut may cost it the folder, because here it can't wait for the disk. Then the copy of the last
 * good end takes its place.
 */
export async function openFolder(folder: string): Promise<PGlite> {
  // An end while the database was being made leaves something that isn't one yet.
  const unfinished = `${folder}.unfinished`;
  if (existsSync(unfinished)) rmSync(folder, { recursive: true, force: true });

  const copy = copyOf(folder);
  if (existsSync(folder)) {
    try {
      return await PGlite.create(folder);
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
  const postgres = await PGlite.create(folder, {
    loadDataDir: existsSync(copy) ? readImage(copy) : undefined,
  });
  rmSync(unfinished);
  return postgres;
}

/** Keeps a copy of the database, and sees to it that it is on the disk. */
export function keepCopy(folder: string, image: Uint8Array): void {
  const draft = `${copyOf(folder)}.draft`;
  const file = openSync(draft, 'w', 0o600);
  writeSync(file, image);
  fsyncSync(file);
  closeSync(file);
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
