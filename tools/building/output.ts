import { existsSync, readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { writeWhole } from '../../study-data/output';
import type { Files } from './files';

/** What the last build has written. This record lies beside the build's folder, so that it isn't shipped with it. */
interface LastBuild {
  /** The state of all that was read; missing while the files are being written. */
  madeFrom?: string;
  paths: string[];
}

/** Whether the folder holds all files of a build from this state. */
export function isBuilt(folder: string, madeFrom: string): boolean {
  const last = lastBuild(folder);
  return last.madeFrom === madeFrom && last.paths.every((path) => existsSync(join(folder, path)));
}

/**
 * Writes the files that differ from what is there, and removes those that only the last build had. What else lies
 * in the folder, such as the study data, stays.
 */
export function writeBuild(folder: string, files: Files, madeFrom: string): void {
  for (const path of lastBuild(folder).paths) {
    if (!files.has(path)) rmSync(join(folder, path), { force: true });
  }
  const paths = [...files.keys()];
  record(folder, { paths });
  for (const [path, content] of files) {
    const file = join(folder, path);
    const isSame = existsSync(file) && readFileSync(file).equals(Buffer.from(content));
    if (!isSame) writeWhole(file, content, join(folder, '..'));
  }
  record(folder, { madeFrom, paths });
}

function lastBuild(folder: string): LastBuild {
  return existsSync(`${folder}.json`) ? JSON.parse(readFileSync(`${folder}.json`, 'utf8')) : { paths: [] };
}

function record(folder: string, build: LastBuild): void {
  writeWhole(`${folder}.json`, JSON.stringify(build));
}
