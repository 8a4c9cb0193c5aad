import { closeSync, openSync, readSync } from 'node:fs';
import { join } from 'node:path';
import { setImmediate } from 'node:timers/promises';
import type { PGlite } from '@electric-sql/pglite';

/** Whether PostgreSQL had closed the database that lies in a folder, and so had written down all of it. */
export function wasClosed(folder: string): boolean {
  const state = Buffer.alloc(4);
  const file = openSync(join(folder, 'global/pg_control'), 'r');
  readSync(file, state, 0, state.length, STATE_PLACE);
  closeSync(file);
  return state.readInt32LE() === CLOSED;
}

/** Where PostgreSQL notes the state of a database, and what it writes there at the end. */
const STATE_PLACE = 16;
const CLOSED = 1;

/**
 * Reads so many rows of each table, and fails where one is damaged. It goes by the tables' keys: one that has lost its file's
 * content would only seem to be empty, but its key still knows of the rows. Between two tables others have their turns.
 */
export async function readTables(postgres: PGlite, most: number | 'all'): Promise<void> {
  const { rows } = await postgres.query<{ name: string; key: string | null; long: boolean }>(TABLES);
  for (const { name, key, long: hasLong } of rows) {
    await setImmediate();
    await postgres.transaction(async (sql) => {
      await sql.exec('set local enable_seqscan = off; set local enable_indexonlyscan = off');
      const order = key ? `order by ${key}` : '';
      await sql.query(`select count(*) from (select from ${name} ${order} limit ${most}) as found`);
      // Long values lie elsewhere, and nothing but reading them tells that they are gone.
      if (most === 'all' && hasLong)
        await sql.query(`select sum(octet_length(found::text)) from ${name} as found`);
    });
  }
}

/** All tables, PostgreSQL's own and those of long values too, with the columns of a key that each has. */
const TABLES = `
  select c.oid::regclass::text as name, relkind = 'r' and reltoastrelid <> 0 as long, (
    select string_agg(quote_ident(attname), ', ' order by place)
    from unnest(indkey::int2[]) with ordinality as part (number, place)
      join pg_attribute on attrelid = c.oid and attnum = number
  ) as key
  from pg_class c left join lateral (
    select indkey from pg_index
    where indrelid = c.oid and indisunique and indisvalid and indpred is null and indexprs is null
    order by indisprimary desc limit 1
  ) as index on true
  where relkind in ('r', 't')`;
