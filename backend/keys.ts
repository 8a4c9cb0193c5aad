import { createHmac, randomBytes } from 'node:crypto';
import { existsSync, linkSync, mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { signToken } from './tokens';

export interface BackendKeys {
  /** Signs every token; whoever knows it may do anything. */
  secret: string;
  /** The public client key that ships with the pages. */
  anonKey: string;
  /** A client with this key passes over all row rules: for administration, never for a page. */
  serviceKey: string;
}

/** The keys of the service whose data lies in the folder. They are made the first time anyone asks. */
export function backendKeys(dataFolder: string): BackendKeys {
  const path = join(dataFolder, 'keys.json');
  return readKeys(path) ?? makeFile(path);
}

function readKeys(path: string): BackendKeys | undefined {
  if (!existsSync(path)) return undefined;
  const text = readFileSync(path, 'utf8');
  try {
    const keys = JSON.parse(text);
    if (keys.secret) return keys;
  } catch {}
  const damaged = `${path}.damaged`;
  renameSync(path, damaged);
  console.error(
    `The keys of the accounts are damaged. Everybody has to sign in again; the file is now ${damaged}`,
  );
  return undefined;
}

function makeFile(path: string): BackendKeys {
  mkdirSync(dirname(path), { recursive: true, mode: 0o700 });
  const draft = `${path}.${process.pid}`;
  // It is written this once: a power cut must not leave it empty.
  writeFileSync(draft, JSON.stringify(makeKeys(), null, 2), { mode: 0o600, flush: true });
  try {
    // The build and the service may both be the first: a link never replaces the other's file.
    linkSync(draft, path);
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'EEXIST') throw error;
  } finally {
    rmSync(draft);
  }
  return JSON.parse(readFileSync(path, 'utf8'));
}

function makeKeys(): BackendKeys {
  const secret = randomBytes(32).toString('base64url');
  const ref = randomBytes(10).toString('hex');
  const iat = Math.floor(Date.now() / 1000);
  // The claims of the hosted service's own keys, without an end that anyone will see.
  const key = (role: string) => signToken({ iss: 'supabase', ref, role, iat, exp: 9_999_999_999 }, secret);
  return { secret, anonKey: key('anon'), serviceKey: key('service_role') };
}

/** Bytes that only the secret's holder can name: what is derived needs no storing, and can't be stolen. */
export function derive(secret: string, ...purpose: (string | number)[]): Buffer {
  return createHmac('sha256', secret).update(JSON.stringify(purpose)).digest();
}
