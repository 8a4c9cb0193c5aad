import { execFile } from 'node:child_process';
import { createHash } from 'node:crypto';
import { rmSync, writeFileSync } from 'node:fs';
import { open, readdir, rm, writeFile } from 'node:fs/promises';
import { basename, join } from 'node:path';
import { promisify } from 'node:util';
import { bytesLeft } from '../storage/disk-room';
import { RELEASE_FOLDER, type Release } from './release';

const archiveIn = (root: string) => join(root, 'update.tar.gz');

/** An unpacked release takes some three times the room of its archive, which lies beside it meanwhile. */
const ROOM_FOR_ARCHIVES = 4;

/** Fails where the update can't be installed anyway, so that it isn't fetched in vain every few hours. */
export function requireRoom({ size }: Release, root: string): void {
  try {
    writeFileSync(archiveIn(root), '');
    rmSync(archiveIn(root));
  } catch (error) {
    throw explained(error, root);
  }
  if (bytesLeft(root) < ROOM_FOR_ARCHIVES * size) throw new Error(NO_ROOM);
}

/**
 * Puts the version's folder beside the others, or else leaves nothing behind. Nothing is unpacked but the very archive
 * that was signed.
 */
export async function fetchUpdate(release: Release, address: string, root: string): Promise<void> {
  const folder = join(root, release.version);
  await rm(folder, { recursive: true, force: true });
  try {
    await writeFile(archiveIn(root), verified(release, await request(address)));
    await unpack(release.version, archiveIn(root), root);
  } catch (error) {
    await rm(folder, { recursive: true, force: true });
    throw explained(error, root);
  } finally {
    await rm(archiveIn(root), { force: true });
  }
}

const NO_ROOM = 'There is not enough room on the disk for the update. Make some room, and it will come.';

/** The system's own messages tell the user little, and `tar` has one for each file. */
function explained(error: unknown, root: string): unknown {
  const { code = '', stderr } = error as { code?: string; stderr?: string };
  const cause = stderr?.split('\n', 1)[0] ?? error;
  if (['ENOSPC', 'EDQUOT'].includes(code) || /no space left|quota/i.test(stderr ?? '')) {
    return new Error(NO_ROOM, { cause });
  }
  if (['EACCES', 'EPERM', 'EROFS'].includes(code)) {
    const text = `There is an update, but you may not change the folder ${root}. Ask whoever installed Quorvel there, or unpack the new release into a folder of your own: your notes will be in it too.`;
    return new Error(text, { cause });
  }
  return stderr === undefined ? error : new Error('The update could not be unpacked.', { cause });
}

/** What the update server offers, whoever has signed it. */
export async function fetchOffer(address: string): Promise<Release> {
  const response = await request(address, { signal: AbortSignal.timeout(30_000) });
  const text = await response.text().catch(connectionFailed);
  try {
    const offer = JSON.parse(text);
    if (typeof offer.signature === 'string') return offer;
  } catch {}
  throw new Error(
    'Something else answered in place of the update server. Perhaps this network wants you to sign in first: open any website in your browser, and then check again.',
  );
}

async function request(address: string, options?: RequestInit): Promise<Response> {
  const response = await fetch(address, options).catch(connectionFailed);
  if (!response.ok) throw new Error(`The update server answered ${response.status} for ${address}`);
  return response;
}

/** Passes the archive on, and fails at its end if it isn't the one of the release. */
async function* verified({ size, hash }: Release, { body }: Response): AsyncGenerator<Uint8Array> {
  const digest = createHash('sha256');
  let received = 0;
  try {
    for await (const chunk of body ?? []) {
      received += chunk.length;
      if (received > size) break;
      digest.update(chunk);
      yield chunk;
    }
  } catch (error) {
    connectionFailed(error);
  }
  if (digest.digest('hex') !== hash) throw new Error('The downloaded update is damaged.');
}

/** The system's `tar`, which Windows has too, keeps every path inside the folder. */
async function unpack(version: string, archive: string, root: string): Promise<void> {
  const options = ['--strip-components=1', '-xzof', basename(archive), `${RELEASE_FOLDER}/${version}`];
  // In English, whatever the user speaks: a failure is told apart by its words.
  await promisify(execFile)('tar', options, { cwd: root, env: { ...process.env, LC_ALL: 'C' } });
  await flush(join(root, version));
}

/** Brings the files onto the disk itself, so that a power cut after the update can't leave holes in them. */
async function flush(folder: string): Promise<void> {
  for (const entry of await readdir(folder, { recursive: true, withFileTypes: true })) {
    if (!entry.isFile()) continue;
    const file = await open(join(entry.parentPath, entry.name), 'r+');
    await file.sync();
    await file.close();
  }
}

/** The runtime's own messages, "fetch failed" and "terminated", tell the user nothing. */
function connectionFailed(cause: unknown): never {
  throw new Error('The connection to the update server failed.', { cause });
}
