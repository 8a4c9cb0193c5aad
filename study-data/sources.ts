import { execFile } from 'node:child_process';
import { existsSync, mkdirSync, mkdtempSync, readdirSync, renameSync, rmSync } from 'node:fs';
import { homedir } from 'node:os';
import { join, resolve } from 'node:path';
import { promisify } from 'node:util';

const run = promisify(execFile);

/** The Debian package with the King James text and its Strong's numbers, and the text's folder in it. */
export const PACKAGE = 'sword-text-kjv';
const MODULE = 'modules/texts/ztext/engKJV2006eb';

const downloads = resolve('build/downloads');
const unpacked = join(downloads, PACKAGE);

/** The folder of the text module, where this machine has one. */
export function findModule(): string | undefined {
  const { SWORD_PATH, APPDATA } = process.env;
  return [
    SWORD_PATH,
    join(homedir(), '.sword'),
    join(homedir(), 'Library/Application Support/Sword'),
    APPDATA && join(APPDATA, 'Sword'),
    '/usr/local/share/sword',
    '/usr/share/sword',
    join(unpacked, 'usr/share/sword'),
  ]
    .flatMap((folder) => (folder ? [join(folder, MODULE)] : []))
    .find((folder) => existsSync(folder));
}

/** Fetches and unpacks the package with the system's own tools, which needs no right to install. */
export async function downloadModule(): Promise<string> {
  mkdirSync(downloads, { recursive: true });
  const work = mkdtempSync(join(downloads, 'new-'));
  try {
    await download(work);
    const [file = ''] = readdirSync(work).filter((name) => name.endsWith('.deb'));
    await run('dpkg-deb', ['-x', join(work, file), join(work, 'files')]);
    renameSync(join(work, 'files'), unpacked);
    return join(unpacked, 'usr/share/sword', MODULE);
  } catch {
    throw new Error('This machine has none, and it could not be fetched.');
  } finally {
    rmSync(work, { recursive: true, force: true });
  }
}

async function download(folder: string): Promise<void> {
  const quick = ['-o', 'Acquire::Retries=0', '-o', 'Acquire::http::Timeout=10'];
  try {
    await run('apt-get', [...quick, 'download', PACKAGE], { cwd: folder });
  } catch {
    // A fresh system has no package lists yet: fetch them into a folder of our own.
    mkdirSync(join(folder, 'lists/partial'), { recursive: true });
    const ownLists = ['-o', `Dir::State::Lists=${folder}/lists`, '-o', `Dir::Cache=${folder}/cache`];
    await run('apt-get', [...quick, ...ownLists, 'update'], { cwd: folder });
    await run('apt-get', [...quick, ...ownLists, 'download', PACKAGE], { cwd: folder });
  }
}
