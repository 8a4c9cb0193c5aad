import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import type { PGlite, Transaction } from '@electric-sql/pglite';
import type { Claims } from './tokens';

export type { Transaction } from '@electric-sql/pglite';

/**
 * PostgreSQL inside this process. It has one connection, so transactions queue up: keep them short, and do what
 * takes time (hashing, files, mails) outside.
 */
export class Database {
  private constructor(private readonly postgres: PGlite) {}

  /** Brings the schema up to date first. */
  static async on(postgres: PGlite): Promise<Database> {
    await migrate(postgres);
    return new Database(postgres);
  }

  /** Runs the work with the rights of a token's bearer and no others. */
  as<T>(claims: Claims, work: (sql: Transaction) => Promise<T>): Promise<T> {
    return this.postgres.transaction(async (sql) => {
      await become(sql, claims);
      return work(sql);
    });
  }

  /** Runs the work as the service itself, over which row rules have no say. */
  asService<T>(work: (sql: Transaction) => Promise<T>): Promise<T> {
    return this.postgres.transaction(work);
  }

  /** Calls back after each transaction that ran "notify" with the channel's name. */
  async listen(channel: string, callback: () => void): Promise<void> {
    await this.postgres.listen(channel, callback);
  }

  /** Gives back the room of overwritten rows. PostgreSQL does it by itself only where it runs as a server. */
  async tidy(): Promise<void> {
    await this.postgres.exec('vacuum');
    await this.postgres.exec('checkpoint');
  }

  /** All of the database as one file. */
  async image(): Promise<Uint8Array> {
    const image = await this.postgres.dumpDataDir('none');
    return new Uint8Array(await image.arrayBuffer());
  }

  close(): Promise<void> {
    return this.postgres.close();
  }
}

/** For the rest of the transaction only what the token's bearer may do can be done. */
export async function become(sql: Transaction, claims: Claims): Promise<void> {
  await sql.query("select set_config('role', $1, true), set_config('request.jwt.claims', $2, true)", [
    claims.role,
    JSON.stringify(claims),
  ]);
}

/** Where the schema lies: beside a packaged program, and else in the source that the program was built from. */
export const SOURCE = existsSync(join(import.meta.dirname, 'platform'))
  ? import.meta.dirname
  : resolve('backend');

/** Applies the schema's files in their order, each once: what applied must never be changed, only added to. */
async function migrate(postgres: PGlite): Promise<void> {
  await postgres.exec(`
    create schema if not exists backend;
    create table if not exists backend.applied_files (name text primary key, at timestamptz default now());
  `);
  const { rows } = await postgres.query<{ name: string }>('select name from backend.applied_files');
  const applied = new Set(rows.map(({ name }) => name));
  const files = ['platform', 'sql'].flatMap((folder) =>
    readdirSync(join(SOURCE, folder))
      .sort()
      .map((file) => `${folder}/${file}`),
  );
  for (const name of files.filter((name) => !applied.has(name))) {
    await postgres.transaction(async (sql) => {
      await sql.exec(readFileSync(join(SOURCE, name), 'utf8'));
      await sql.query('insert into backend.applied_files (name) values ($1)', [name]);
    });
  }
}
