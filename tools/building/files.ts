import { createHash } from 'node:crypto';
import { readdirSync } from 'node:fs';
import { join, relative, resolve } from 'node:path';
import type { Metafile } from 'esbuild';

/** File contents by path relative to the folder they go to. */
export type Files = Map<string, Uint8Array | string>;

/** A part of the application. */
export interface Built {
  files: Files;
  /** The full paths of the files that have gone into it, ours and the packages'. */
  sources: string[];
}

export function textOf(files: Files, path: string): string {
  return Buffer.from(files.get(path) ?? '').toString();
}

/** What went into a bundle, without the files of which nothing was used. */
export function inputsOf({ inputs }: Metafile['outputs'][string]): string[] {
  return Object.keys(inputs).filter((path) => inputs[path]?.bytesInOutput);
}

/** What went into all bundles that were made from a folder, as full paths. */
export function sourcesOf({ outputs }: Metafile, folder: string): string[] {
  return Object.values(outputs).flatMap((output) => inputsOf(output).map((path) => resolve(folder, path)));
}

/** A short text that changes whenever one of the files does. */
export function fingerprintOf(files: Files): string {
  const hash = createHash('sha256');
  for (const [path, content] of files) hash.update(path).update(content);
  return hash.digest('hex').slice(0, 16);
}

/** The files in a folder and below it, tests aside. */
export function filesIn(folder: string): string[] {
  return readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile() && !entry.name.endsWith('.test.ts'))
    .map((entry) => pathIn(folder, join(entry.parentPath, entry.name)))
    .sort();
}

/** A path relative to a folder, with forward slashes on every system. */
export function pathIn(folder: string, path: string): string {
  return relative(folder, path).replaceAll('\\', '/');
}
