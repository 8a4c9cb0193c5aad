import { randomUUID } from 'node:crypto';
import { existsSync, mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { PGlite } from '@electric-sql/pglite';
import { createClient, type SupabaseClient } from '@supabase/supabase-js';
import WebSocket from 'ws';
import { writeWhole } from '../study-data/output';
import { stepAt, totp } from './auth/totp';
import { Database } from './database/database';
import { POSTGRES_OPTIONS, readImage } from './database/folder';
import { SOURCE } from './database/schema';
import { type BackendOptions, type RunningBackend, startBackend } from './server';

/** What a test needs to reach a service. It can be handed to other processes: one service will do for a whole run. */
export interface ServiceAddress {
  origin: string;
  anonKey: string;
  identity: string;
  serviceKey: string;
  dataFolder: string;
}

/**
 * Starts the hosted service on an empty database in memory, with the tables of testing.sql. PostgreSQL takes seconds to
 * make a database, so the first one is kept in build/, and every later start takes about one.
 */
export async function startTestBackend(
  options: Partial<BackendOptions> = {},
): Promise<RunningBackend & ServiceAddress> {
  const database = await Database.on(await emptyPostgres());
  const schema = readFileSync(join(SOURCE, 'testing.sql'), 'utf8');
  await database.asService((sql) => sql.exec(schema));
  const dataFolder = mkdtempSync(join(tmpdir(), 'quorvel-backend-'));
  const backend = await startBackend({
    port: 0,
    dataFolder,
    database,
    passwordCost: 2,
    mostSignUps: Infinity,
    log: () => {},
    ...options,
  });
  const close = async () => {
    await backend.close();
    rmSync(dataFolder, { recursive: true });
  };
  return { ...backend, dataFolder, close };
}

/** PostgreSQL in memory, without the schema. */
export async function emptyPostgres(): Promise<PGlite> {
  return PGlite.create({ ...POSTGRES_OPTIONS, loadDataDir: readImage(await emptyDatabase()) });
}

/** The path of an empty database's image. */
export async function emptyDatabase(): Promise<string> {
  const { version } = JSON.parse(readFileSync('node_modules/@electric-sql/pglite/package.json', 'utf8'));
  const path = resolve(`build/backend/empty-database-${version}.tar`);
  if (!existsSync(path)) {
    const postgres = await PGlite.create(POSTGRES_OPTIONS);
    const image = await postgres.dumpDataDir('none');
    await postgres.close();
    writeWhole(path, Buffer.from(await image.arrayBuffer()));
  }
  return path;
}

/** A client of its own, as another browser would have it. */
export function newClient({ origin, anonKey }: ServiceAddress, key = anonKey): SupabaseClient {
  return createClient(origin, key, {
    auth: { persistSession: false, autoRefreshToken: false, storageKey: randomUUID() },
    realtime: { transport: WebSocket as never },
  });
}

export interface TestUser {
  id: string;
  email: string;
  password: string;
  client: SupabaseClient;
  factorId: string;
  /** The code that answers the newest challenge of the second factor; another one each time. */
  code(): string;
}

/** A fresh user, signed in with all that the account demands. */
export async function signUp(
  service: ServiceAddress,
  { secondFactor }: { secondFactor?: 'totp' | 'email' } = {},
): Promise<TestUser> {
  const client = newClient(service);
  const email = `${randomUUID().slice(0, 13)}@example.org`;
  const password = 'correct horse';
  const { data, error } = await client.auth.signUp({ email, password });
  if (!data.user) throw error;
  const user = { id: data.user.id, email, password, client };
  if (!secondFactor) return { ...user, factorId: '', code: () => '' };

  // The client's types don't know the e-mail factor yet.
  const { data: factor } = await client.auth.mfa.enroll({ factorType: secondFactor as 'totp' });
  if (!factor) throw new Error('The second factor was refused.');
  const code = secondFactor === 'totp' ? authenticatorApp(factor.totp.secret) : () => codeFor(service, email);
  const { data: challenge } = await client.auth.mfa.challenge({ factorId: factor.id });
  const proof = { factorId: factor.id, challengeId: challenge?.id ?? '', code: code() };
  const { error: refusal } = await client.auth.mfa.verify(proof);
  if (refusal) throw refusal;
  return { ...user, factorId: factor.id, code };
}

/** Shows a code that hasn't been used and stays good for a while. There are always two, for the enrolment and a sign-in. */
export function authenticatorApp(secret: string): () => string {
  const letters = 'ABCDEFGHIJKLMNOPQRSTUVWXYZ234567';
  const bits = [...secret].map((letter) => letters.indexOf(letter).toString(2).padStart(5, '0')).join('');
  const key = Buffer.from((bits.match(/.{8}/g) ?? []).map((byte) => parseInt(byte, 2)));
  let step = 0;
  return () => {
    step = Math.max(step + 1, stepAt(Date.now() + 15_000) - 1);
    return totp(key, step);
  };
}

/** The code in the newest mail to the address. */
export function codeFor(service: ServiceAddress, email: string): string {
  return /code is (\d{6})/.exec(lastMail(service, email))?.[1] ?? '';
}

/** The newest mail to the address, or an empty text. */
export function lastMail({ dataFolder }: ServiceAddress, email: string): string {
  const folder = join(dataFolder, 'outbox');
  const mails = existsSync(folder) ? readdirSync(folder).sort().reverse() : [];
  return (
    mails
      .map((name) => readFileSync(join(folder, name), 'utf8'))
      .find((mail) => mail.startsWith(`To: ${email}\n`)) ?? ''
  );
}

/** The link in the newest mail to the address. */
export function mailedLink(service: ServiceAddress, email: string): string {
  return /http\S+/.exec(lastMail(service, email))?.[0] ?? '';
}

/** Where the browser goes from a mailed link. */
export async function openLink(link: string): Promise<string> {
  return (await fetch(link, { redirect: 'manual' })).headers.get('location') ?? '';
}

/** Does what the page for new passwords does at this address, and gives the answer's status. */
export async function choosePassword(
  { origin }: ServiceAddress,
  page: string,
  password: string,
): Promise<number> {
  const token = new URLSearchParams(new URL(page).hash.slice(1)).get('access_token');
  const request = {
    method: 'PUT',
    headers: { Authorization: `Bearer ${token}` },
    body: JSON.stringify({ password }),
  };
  return (await fetch(`${origin}/auth/v1/user`, request)).status;
}
