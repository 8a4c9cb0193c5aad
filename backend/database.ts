import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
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

/** The schema's files in the order in which they apply, each once. Names are never changed afterwards. */
export function schemaFiles(): { name: string; sql: string }[] {
  return ['platform', 'sql'].flatMap((folder) =>
    readdirSync(join(import.meta.dirname, folder))
      .sort()
      .map((file) => ({
        name: `${folder}/${file}`,
        sql: readFileSync(join(import.meta.dirname, folder, file), 'utf8'),
      })),
  );
}

async function migrate(postgres: PGlite): Promise<void> {
  await postgres.exec(`
    create schema if not exists backend;
    create table if not exists backend.applied_files (name text primary key, at timestamptz default now());
  `);
  const { rows } = await postgres.query<{ name: string }>('select name from backend.applied_files');
  const applied = new Set(rows.map(({ name }) => name));
  for (const { name, sql } of schemaFiles()) {
    if (applied.has(name)) continue;
    await postgres.transaction(async (transaction) => {
      await transaction.exec(sql);
      await transaction.query('insert into backend.applied_files (name) values ($1)', [name]);
    });
  }
}
