import { createHash } from 'node:crypto';
import { mkdirSync, readdirSync, readFileSync, renameSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import type { SiteFiles } from './step';

/** Where the study data goes. */
export interface Place {
  site: string;
  /** For records and drafts, which are neither served nor shipped. On the same disk as the site. */
  work: string;
}

/** What a step has written. It is written last, so that a step cut off midway has none. */
interface StepRecord {
  /** The state of sources and code. */
  madeFrom: string;
  /** In bytes, by the file's path in the site. */
  sizes: Record<string, number>;
}

/** Puts a step's files in the place of its earlier ones. */
export function write(name: string, place: Place, files: SiteFiles, madeFrom: string): void {
  forget(name, place);
  const record: StepRecord = { madeFrom, sizes: {} };
  for (const [path, content] of files) {
    writeWhole(join(place.site, path), content, place.work);
    record.sizes[path] = Buffer.byteLength(content);
  }
  writeWhole(recordPath(name, place), JSON.stringify(record));
}

/** Whether all of a step's files are there, and made from this state if one is given. */
export function isWritten(name: string, place: Place, madeFrom?: string): boolean {
  const record = readRecord(name, place);
  if (!record || (madeFrom && record.madeFrom !== madeFrom)) return false;
  return Object.entries(record.sizes).every(
    ([path, size]) => statSync(join(place.site, path), { throwIfNoEntry: false })?.size === size,
  );
}

/** Removes a step's files. */
export function forget(name: string, place: Place): void {
  const { sizes = {} } = readRecord(name, place) ?? {};
  for (const path of Object.keys(sizes)) rmSync(join(place.site, path), { force: true });
  rmSync(recordPath(name, place), { force: true });
}

/** A mark that changes when any file of the folders, tests aside, changes its name, size or date. */
export function stateOf(folders: string[]): string {
  return createHash('sha256')
    .update(folders.map((folder) => listing(folder)).join(''))
    .digest('hex');
}

/** Every start waits for this walk, and Node's own recursive one takes four times as long. */
function listing(root: string, below = ''): string {
  let lines = '';
  for (const name of readdirSync(root + below)) {
    if (name.endsWith('.test.ts')) continue;
    const path = `${below}/${name}`;
    const stat = statSync(root + path);
    lines += stat.isDirectory() ? listing(root, path) : `${path} ${stat.size} ${stat.mtimeMs}\n`;
  }
  return lines;
}

function recordPath(name: string, { work }: Place): string {
  return join(work, `${name}.json`);
}

function readRecord(name: string, place: Place): StepRecord | undefined {
  try {
    return JSON.parse(readFileSync(recordPath(name, place), 'utf8'));
  } catch {
    return undefined;
  }
}

/** Writes a file whole or not at all: it may be read at any moment. A draft that is cut off stays in `drafts`. */
export function writeWhole(path: string, content: string | Uint8Array, drafts = dirname(path)): void {
  const draft = join(drafts, `draft-${process.pid}`);
  for (const folder of [drafts, dirname(path)]) mkdirSync(folder, { recursive: true });
  writeFileSync(draft, content);
  renameSync(draft, path);
}
