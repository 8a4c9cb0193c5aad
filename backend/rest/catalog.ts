/*
 * Reads from PostgreSQL's own system tables what the schema public holds, and looks tables up in
 * the result by name. readCatalog asks for the tables and views, then for the procedures, and
 * turns the JSON objects that come back into Maps. tableOf answers a name that is no key there
 * with a 404, so its callers need not check for a missing table.
 */
import type { Database } from '../database/database';
import { Refusal } from '../http';

/** What can be asked for by name: the tables and procedures of the schema "public". */
export interface Catalog {
  tables: Map<string, Table>;
  procedures: Map<string, Procedure>;
}

export interface Table {
  name: string;
  /** Columns with their types. */
  columns: Map<string, string>;
  /**
   * The columns of the primary key. Empty for a view and for a table without one.
   */
  key: string[];
  /** Whether it tells its changes to channels. */
  isFollowed: boolean;
}

export interface Procedure {
  name: string;
  /** Arguments with their types. */
  arguments: Map<string, string>;
  returns: 'nothing' | 'value' | 'rows';
}

export function tableOf({ tables }: Catalog, name: string): Table {
  const table = tables.get(name);
  if (!table) throw new Refusal(404, 'PGRST205', `There is no table public.${name}`);
  return table;
}

export async function readCatalog(database: Database): Promise<Catalog> {
  return database.asService(async (sql) => {
    // The left join keeps what has no primary key; its key becomes '[]'. System columns have
    // numbers below 1 and are left out.
    const tables = await sql.query<Omit<Table, 'columns'> & { columns: Record<string, string> }>(`
      select relname as name,
        json_object_agg(attname, format_type(atttypid, atttypmod)) as columns,
        coalesce(json_agg(attname) filter (where attnum = any (indkey)), '[]') as key,
        relname in (select tablename from pg_publication_tables where pubname = 'supabase_realtime') as "isFollowed"
      from pg_class c
        join pg_attribute on attrelid = c.oid and attnum > 0 and not attisdropped
        left join pg_index on indrelid = c.oid and indisprimary
      where relnamespace = 'public'::regnamespace and relkind in ('r', 'v')
      group by relname`);
    // Void is tested first, so a set of void counts as 'nothing' too. proargtypes has the input
    // arguments alone.
    const procedures = await sql.query<Omit<Procedure, 'arguments'> & { arguments: Record<string, string> }>(`
      select proname as name,
        (
          select coalesce(json_object_agg(proargnames[place], format_type(type, null)), '{}')
          from unnest(proargtypes::oid[]) with ordinality as argument (type, place)
        ) as arguments,
        case when prorettype = 'void'::regtype then 'nothing' when proretset then 'rows' else 'value' end as returns
      from pg_proc
      where pronamespace = 'public'::regnamespace and prorettype <> 'trigger'::regtype`);
    // Maps, because a plain object would also answer to inherited names such as "constructor".
    return {
      tables: new Map(
        tables.rows.map((row) => [row.name, { ...row, columns: new Map(Object.entries(row.columns)) }]),
      ),
      procedures: new Map(
        procedures.rows.map((row) => [
          row.name,
          { ...row, arguments: new Map(Object.entries(row.arguments)) },
        ]),
      ),
    };
  });
}
