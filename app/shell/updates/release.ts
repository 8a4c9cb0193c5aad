import { type KeyLike, sign, verify } from 'node:crypto';

/** A release as the update feed offers it. */
export interface Release {
  version: string;
  /** Of its archive, in bytes. */
  size: number;
  /** SHA-256 of its archive. */
  hash: string;
  /** Ed25519, over all of the above: an old archive can't be passed off as a newer version. */
  signature: string;
}

/** The one folder in a release's archive: the start scripts, and a folder named by the version. */
export const RELEASE_FOLDER = 'Quorvel';

/** The file in the version's folder with the public key that the next release has to be signed for. */
export const UPDATE_KEY = 'update-key.pem';

/** The kind of computer that this is. Each has releases of its own, since a release brings its Node.js along. */
export const PLATFORM = `${process.platform}-${process.arch}`;

export function archiveName(version: string, platform = PLATFORM): string {
  return `quorvel-${version}-${platform}.tar.gz`;
}

/** The file beside the archives that offers the latest one. */
export function feedName(platform = PLATFORM): string {
  return `latest-${platform}.json`;
}

/** The Node.js in a version's folder. */
export function nodeProgram(platform = PLATFORM): string {
  return platform.startsWith('win32') ? 'node.exe' : 'node';
}

export function signRelease(release: Omit<Release, 'signature'>, privateKey: KeyLike): Release {
  return { ...release, signature: sign(null, signedBytes(release), privateKey).toString('base64') };
}

export function isGenuine(release: Release, publicKey: KeyLike): boolean {
  return verify(null, signedBytes(release), publicKey, Buffer.from(String(release.signature), 'base64'));
}

export function isNewer(version: string, than: string): boolean {
  return version.localeCompare(than, 'en', { numeric: true }) > 0;
}

function signedBytes({ version, size, hash }: Omit<Release, 'signature'>): Buffer {
  return Buffer.from(`${version} ${size} ${hash}`);
}
