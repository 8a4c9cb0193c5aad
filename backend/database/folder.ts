import {
  constants,
  copyFileSync,
  cpSync,
  existsSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  renameSync,
  rmSync,
  statSync,
} from 'node:fs';
import { copyFile, open } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { PGlite } from '@electric-sql/pglite';
import { bytesLeft } from '../../app/shell/storage/disk-room';
import { readTables, wasClosed } from './soundness';

const COPY_AFTER_HOURS = 24;

/** Names the checkpoint from which PostgreSQL goes on after a power cut. */
export const CONTROL = join('global', 'pg_control');
/** The same, as it was when all that goes with it was on the disk. */
export const KEPT_CONTROL = 'on_disk_control';

/** The replication slot that keeps the log of changes until nobody needs it any more. */
export const LOG_KEEPER = 'on_disk';
const KEEPER_FOLDER = join('pg_replslot', LOG_KEEPER);

/** With less room than this, a start may fail although nothing is wrong with the database. */
export const ROOM_MEGABYTES = 64;

const SETTINGS = [
  // One user's data needs little memory, and a short log of changes, which belongs to every copy.
  'shared_buffers=16MB',
  'min_wal_size=2MB',
  'max_wal_size=32MB',
  // Nobody reads the log of errors. It is written letter by letter, and quotes whatever was sent.
  'log_min_messages=fatal',
];

export const POSTGRES_OPTIONS = {
  initDbStartParams: ['--wal-segsize=1'],
  startParams: [...PGlite.defaultStartParams, ...SETTINGS.flatMap((setting) => ['-c', setting])],
};

/**
 * Opens the database that lies in a folder, or makes it there. PostgreSQL survives the end of this process at any
 * moment, but a power cut may cost it the folder or a table, because here it can't wait for the disk. Then the last copy
 * takes its place.
 */
export async function openFolder(folder: string): Promise<PGlite> {
  if (existsSync(folder)) {
    let postgres: PGlite | undefined;
    try {
      const most = wasClosed(folder) ? 1 : 'all';
      postgres = await create(folder);
      await readTables(postgres, most);
      return postgres;
    } catch (error) {
      const draft = await draftOfCopy(folder);
      if (!draft) {
        if (!postgres) throw error;
        console.error('A table is damaged, and there is no sound copy:', (error as Error).message);
        return postgres;
      }
      await postgres?.close();
      setAside(folder);
      renameSync(draft, folder);
    }
  } else {
    renameSync(await makeDraft(folder), folder);
  }
  return PGlite.create(folder, POSTGRES_OPTIONS);
}

/**
 * What names the last checkpoint may be on the disk before that is: then PostgreSQL goes on from the one before it, to which the
 * log still leads.
 */
async function create(folder: string): Promise<PGlite> {
  dropEmptied(folder);
  const kept = join(folder, KEPT_CONTROL);
  const { startParams, ...options } = POSTGRES_OPTIONS;
  // Where nothing keeps the log yet, the checkpoint of this very start would remove what another cut needs.
  const isLogKept = existsSync(join(folder, KEEPER_FOLDER));
  const begin = () =>
    PGlite.create(folder, {
      ...options,
      startParams: isLogKept ? startParams : [...startParams, '-c', 'wal_keep_size=1GB'],
    });
  try {
    return await begin();
  } catch (error) {
    if (!existsSync(kept)) throw error;
    copyFileSync(kept, join(folder, CONTROL));
    return begin();
  }
}

/** What a power cut may leave empty, though PostgreSQL does as well without it: else it wouldn't open the folder. */
function dropEmptied(folder: string): void {
  const isEmpty = (name: string) => statSync(join(folder, name), { throwIfNoEntry: false })?.size === 0;
  for (const name of ['postmaster.pid', 'pg_logical/replorigin_checkpoint'])
    if (isEmpty(name)) rmSync(join(folder, name));
  if (isEmpty(join(KEEPER_FOLDER, 'state'))) rmSync(join(folder, KEEPER_FOLDER), { recursive: true });
}

/** Only where the copy is sound and the folder isn't is it the folder's fault, and not the machine's. */
async function draftOfCopy(folder: string): Promise<string | undefined> {
  if (!hasRoom(dirname(folder)) || ![copyOf(folder), formerCopyOf(folder)].some(existsSync)) return undefined;
  return makeDraft(folder).catch(() => undefined);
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
    if (existsSync(copyOf(folder))) cpSync(copyOf(folder), draft, { recursive: true });
    const image = formerCopyOf(folder);
    const loadDataDir = !existsSync(draft) && existsSync(image) ? readImage(image) : undefined;
    const postgres = await PGlite.create(draft, { ...POSTGRES_OPTIONS, loadDataDir });
    await readTables(postgres, 'all').finally(() => postgres.close());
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

/**
 * Keeps a copy of an open database, and sees to it that it is on the disk. Others go on meanwhile, so in the end what has
 * changed is copied again, within one moment: PostgreSQL writes in this very process, and nothing else runs then. The copy is
 * what the folder would be had the process ended there, and that does a database no harm.
 */
export async function keepCopy(folder: string): Promise<void> {
  const [copy, draft] = [copyOf(folder), `${copyOf(folder)}.draft`];
  rmSync(draft, { recursive: true, force: true });
  if (bytesLeft(dirname(folder)) < sizeOf(folder) + ROOM_MEGABYTES * 2 ** 20) {
    throw new Error('There is no room on the disk for a copy of the database.');
  }
  mkdirSync(draft, { mode: 0o700 });
  let since = 0;
  let rounds = 0;
  do {
    const began = Date.now() - CLOCK_STEP_MS;
    for (const name of changesSince(since, folder, draft)) {
      await copyFile(join(folder, name), join(draft, name), constants.COPYFILE_FICLONE).catch((error) => {
        // One that has gone meanwhile needs no copy.
        if (existsSync(join(folder, name))) throw error;
      });
    }
    since = began;
  } while (sizeOf(folder, since) > LITTLE && ++rounds < MOST_ROUNDS);
  if (sizeOf(folder, since) > LITTLE) throw new Error('Too much is written to copy the database now.');
  for (const name of changesSince(since, folder, draft)) {
    copyFileSync(join(folder, name), join(draft, name), constants.COPYFILE_FICLONE);
  }
  for (const { name, isFolder } of contentOf(draft)) if (!isFolder) await flush(join(draft, name));
  rmSync(copy, { recursive: true, force: true });
  renameSync(draft, copy);
  rmSync(formerCopyOf(folder), { force: true });
}

/** File systems tell times in steps of up to two seconds. */
export const CLOCK_STEP_MS = 2000;
/** What is copied within one moment: more would hold others up. */
const LITTLE = 2 ** 29;
/** Where somebody writes on and on, a quieter hour will come. */
const MOST_ROUNDS = 4;

/** The files that have changed since then, or that the copy lacks. It gets the same folders, and loses what has gone. */
function changesSince(since: number, folder: string, copy: string): string[] {
  const content = contentOf(folder);
  const names = new Set(content.map(({ name }) => name));
  for (const { name } of contentOf(copy)) {
    if (!names.has(name)) rmSync(join(copy, name), { recursive: true, force: true });
  }
  for (const { name, isFolder } of content) {
    if (isFolder) mkdirSync(join(copy, name), { recursive: true, mode: 0o700 });
  }
  return content
    .filter(({ isFolder }) => !isFolder)
    .map(({ name }) => name)
    .filter((name) => statSync(join(folder, name)).mtimeMs >= since || !existsSync(join(copy, name)));
}

/** All that lies in a folder, each folder before what lies in it. */
export function contentOf(folder: string, within = ''): { name: string; isFolder: boolean }[] {
  return readdirSync(join(folder, within), { withFileTypes: true }).flatMap((entry) => {
    const name = join(within, entry.name);
    const isFolder = entry.isDirectory();
    return [{ name, isFolder }, ...(isFolder ? contentOf(folder, name) : [])];
  });
}

/** Of the files that have changed since then. */
function sizeOf(folder: string, since = 0): number {
  const files = contentOf(folder).map(({ name }) => statSync(join(folder, name)));
  return files.reduce((sum, { size, mtimeMs }) => sum + (mtimeMs >= since ? size : 0), 0);
}

export async function flush(path: string): Promise<void> {
  const file = await open(path, 'r+');
  await file.sync();
  await file.close();
}

function copyOf(folder: string): string {
  return `${folder}.copy`;
}

/** Copies used to be one file, which has to fit into memory. */
function formerCopyOf(folder: string): string {
  return `${folder}.tar`;
}

/** A database as one file. PostgreSQL wants all of it at once, which Node would first gather in small pieces. */
export function readImage(path: string): Blob {
  const { buffer } = readFileSync(path);
  return Object.assign(new Blob(), { arrayBuffer: async () => buffer });
}
