import { readFileSync } from 'node:fs';
import { readdir, rm } from 'node:fs/promises';
import { join } from 'node:path';
import { replaceFile } from '../replace-file';

/**
 * Each installed version has a folder of its own, which never changes; the file `installed.json` beside them
 * says which one runs. It is replaced as a whole, so a power cut at any moment leaves a version that starts.
 */
export interface Installed {
  /** Known to start. */
  version: string;
  /** Complete and verified, and waiting for the application to end. */
  downloaded?: string;
  /** Gets one try at the next start. */
  next?: string;
  /** Has had its try, and didn't say that it had started. */
  tried?: string;
}

export function readInstalled(root: string): Installed {
  return JSON.parse(readFileSync(join(root, 'installed.json'), 'utf8'));
}

export function writeInstalled(root: string, installed: Installed): void {
  replaceFile(join(root, 'installed.json'), JSON.stringify(installed));
}

/** The version to start now. Should it be a new one that fails, the next start takes the old one again. */
export function chooseVersion(root: string): string {
  const { version, next } = readInstalled(root);
  if (!next) return version;
  try {
    writeInstalled(root, { version, tried: next });
    return next;
  } catch {
    return version; // The disk is full: a try that can't be noted might be repeated for ever.
  }
}

/** Notes that this version runs and works. */
export function keepVersion(root: string, version: string): void {
  const installed = readInstalled(root);
  // It was started again while it was still ending, so the next one has to wait for another end.
  if (installed.next) writeInstalled(root, { version, downloaded: installed.next });
  else if (installed.version !== version) writeInstalled(root, { version });
}

export function installDownloaded(root: string): void {
  const { version, downloaded } = readInstalled(root);
  if (downloaded) writeInstalled(root, { version, next: downloaded });
}

/** The application didn't end after all, so the update has to wait for another end. */
export function postponeInstalling(root: string): void {
  const { version, next } = readInstalled(root);
  if (next) writeInstalled(root, { version, downloaded: next });
}

/** Removes the versions before this one, those that failed, and what a broken-off update left. */
export async function removeUnused(root: string): Promise<void> {
  const { version, downloaded, next } = readInstalled(root);
  const used = [version, downloaded, next];
  for (const name of await readdir(root)) {
    if (/^\d+\.\d+\.\d+$/.test(name) && !used.includes(name)) {
      await rm(join(root, name), { recursive: true, maxRetries: 5 });
    }
  }
}
