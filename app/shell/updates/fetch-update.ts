import { execFile } from 'node:child_process';
import { createHash } from 'node:crypto';
import { open, readdir, rm, writeFile } from 'node:fs/promises';
import { basename, join } from 'node:path';
import { promisify } from 'node:util';
import { RELEASE_FOLDER, type Release } from './release';

/** Puts the version's folder beside the others. Nothing is unpacked but the very archive that was signed. */
export async function fetchUpdate(release: Release, address: URL, root: string): Promise<void> {
  const archive = join(root, 'update.tar.gz');
  await rm(join(root, release.version), { recursive: true, force: true });
  try {
    await writeFile(archive, verified(release, await request(address)));
    await unpack(release.version, archive, root);
  } finally {
    await rm(archive, { force: true });
  }
}

export async function request(address: URL | string, options?: RequestInit): Promise<Response> {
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
  await promisify(execFile)('tar', options, { cwd: root });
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
