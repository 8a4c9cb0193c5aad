import { setImmediate } from 'node:timers/promises';
import type { PGlite, Transaction } from '@electric-sql/pglite';
import { Refusal } from '../http';
import type { Claims } from '../tokens';
import { LOG_KEEPER } from './folder';
import { migrate } from './schema';
import { readTables } from './soundness';
import type { Watchdog } from './watchdog';

export type { Transaction } from '@electric-sql/pglite';

/** What brings more bytes than this holds others up when many accounts send it at once. */
const LARGE = 2 ** 16;

/** After so many bytes of large requests, the room of what they have overwritten is given back before it takes long. */
const TIDY_AFTER = 2 ** 27;

/**
 * PostgreSQL inside this process. It has one connection, so transactions queue up: keep them short, and do what
 * takes time (hashing, files, mails) outside.
 */
export class Database {
  /** Is told when PostgreSQL answers nothing any more. Only a new process helps then. */
  onBroken: (error: Error) => void = () => {};

  /** Sees to it that no user's statement keeps the database to itself. */
  watchdog?: Watchdog;

  /** The last transaction of each that runs or waits. */
  private readonly turns = new Map<string, Promise<void>>();

  /** What large requests have brought since it was last tidied up, in bytes. */
  private untidied = 0;

  private constructor(private readonly postgres: PGlite) {}

  /** The database on a PostgreSQL whose schema it brings up to date first. */
  static async on(postgres: PGlite): Promise<Database> {
    await migrate(postgres);
    return new Database(postgres);
  }

  /**
   * Runs the work with the rights of a token's bearer and no others, in their turn. The size is that of what they sent.
   */
  as<T>(claims: Claims, work: (sql: Transaction) => Promise<T>, size = 0): Promise<T> {
    const withRights = async (sql: Transaction) => {
      await become(sql, claims);
      return work(sql);
    };
    return this.inTurnOf(claims, withRights, size);
  }

  /** Runs the service's own work for somebody, in their turn. */
  inTurnOf<T>(claims: Claims, work: (sql: Transaction) => Promise<T>, size = 0): Promise<T> {
    const user = nameOf(claims);
    const transact = () => this.transact(work, user);
    return this.queue(
      user,
      size > LARGE ? () => this.queue('large', () => this.write(transact, size)) : transact,
    );
  }

  /** Whoever writes much waits until it is tidied up after them. */
  private async write<T>(transact: () => Promise<T>, size: number): Promise<T> {
    this.untidied += size;
    if (this.untidied > TIDY_AFTER) await this.tidy();
    return transact();
  }

  /**
   * Runs the work as the service itself, over which row rules have no say. Where it depends on what a user has asked
   * for, the watchdog has to know who that is.
   */
  asService<T>(work: (sql: Transaction) => Promise<T>, asker?: Claims): Promise<T> {
    return this.queue('service', () => this.transact(work, asker && nameOf(asker)));
  }

  /**
   * Of each user's transactions, of the service's own, and of everybody's large ones together, only one stands in the
   * database's queue: however many somebody asks for at once, or from many accounts, others wait for one of them.
   */
  private queue<T>(name: string, transact: () => Promise<T>): Promise<T> {
    const result = (this.turns.get(name) ?? Promise.resolve()).then(transact);
    const end = () => {
      if (this.turns.get(name) === turn) this.turns.delete(name);
    };
    const turn = result.then(end, end);
    this.turns.set(name, turn);
    return result;
  }

  private async transact<T>(work: (sql: Transaction) => Promise<T>, user?: string): Promise<T> {
    if (user && this.watchdog?.isTurnedAway(user)) throw TOO_SLOW;
    try {
      return await this.postgres.transaction(async (sql) => {
        // PostgreSQL answers within this process. Without a pause, nobody else's request would be read until the last
        // transaction that waits has ended.
        await setImmediate();
        const run = () => work(sql);
        return user && this.watchdog ? this.watchdog.watch(user, run) : run();
      });
    } finally {
      if (this.postgres.ready) await this.checkHealth();
    }
  }

  /** Finds out whether PostgreSQL still works. Once its stack has run out, it answers with no rows and no error. */
  private async checkHealth(): Promise<void> {
    try {
      const { rows } = await this.postgres.query('select 1');
      if (rows.length !== 1) throw new Error('PostgreSQL gives no answers.');
    } catch (error) {
      this.onBroken(error as Error);
      throw error;
    }
  }

  /** Calls back after each transaction that ran "notify" with the channel's name. */
  async listen(channel: string, callback: (payload: string) => void): Promise<void> {
    await this.postgres.listen(channel, callback);
  }

  /**
   * Gives back the room of overwritten rows. PostgreSQL does it by itself only where it runs as a server. Between two tables
   * others have their turns.
   */
  async tidy(): Promise<void> {
    this.untidied = 0;
    const { rows } = await this.postgres.query<{ name: string }>(
      "select oid::regclass::text as name from pg_class where relkind = 'r'",
    );
    for (const { name } of rows) {
      await setImmediate();
      await this.postgres.exec(`vacuum ${name}`);
    }
    await this.postgres.exec('checkpoint');
  }

  /** Where the log begins that PostgreSQL needs after a power cut, if its last checkpoint is on the disk by then. */
  async lastCheckpoint(): Promise<string> {
    const { rows } = await this.postgres.query<{ at: string }>(
      'select redo_lsn::text as at from pg_control_checkpoint()',
    );
    return rows[0]?.at ?? '';
  }

  /** Keeps the log of changes from such a place on, and lets go of what comes before. */
  async keepLogFrom(place: string): Promise<void> {
    await this.postgres.query(
      `select pg_create_physical_replication_slot($1, true)
       where not exists (select from pg_replication_slots where slot_name = $1)`,
      [LOG_KEEPER],
    );
    await this.postgres.query(
      `select pg_replication_slot_advance(slot_name, $2::pg_lsn) from pg_replication_slots
       where slot_name = $1 and restart_lsn < $2::pg_lsn`,
      [LOG_KEEPER, place],
    );
  }

  /** Fails where a table is damaged. */
  check(): Promise<void> {
    return readTables(this.postgres, 1);
  }

  close(): Promise<void> {
    // Whoever is still waiting finds it closed, and not broken.
    this.onBroken = () => {};
    return this.postgres.close();
  }
}

const TOO_SLOW = new Refusal(429, 'too_slow', 'A request of yours took too long. Please wait ten minutes.');

/**
 * By whom somebody is known where turns and room are shared. Nothing tells one visitor from another, for all are on this
 * machine: so those are one who ask for the same, and what one of them does shuts nobody out of all the rest.
 */
export function nameOf({ sub, role, visits = '' }: Claims): string {
  return sub ?? `${role}:${visits}`;
}

/** For the rest of the transaction only what the token's bearer may do can be done. */
export async function become(sql: Transaction, claims: Claims): Promise<void> {
  await sql.query("select set_config('role', $1, true), set_config('request.jwt.claims', $2, true)", [
    claims.role,
    JSON.stringify(claims),
  ]);
}
