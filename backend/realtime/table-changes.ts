import type { Backend } from '../backend';
import { become } from '../database/database';
import { unsupported } from '../http';
import { type Catalog, tableOf } from '../rest/catalog';
import { columnOf, conditions, Values } from '../rest/conditions';
import type { Channels, Member, Subscription } from './channels';

type Row = Record<string, unknown>;

interface Change {
  table_name: string;
  type: 'INSERT' | 'UPDATE' | 'DELETE';
  record: Row | null;
  old_record: Row | null;
  row_text: string;
  at: Date;
}

/** Has every table of the publication note its changes. */
const NOTE_CHANGES = `do $$
  declare followed name;
  begin
    for followed in select tablename from pg_publication_tables where pubname = 'supabase_realtime' loop
      execute format(
        'create or replace trigger note_change after insert or update or delete on public.%I
         for each row execute function realtime.note_change()', followed);
    end loop;
  end $$`;

/** Tells the channels' members of changed rows: of those that the row rules let them see, and that they asked for. */
export async function followTables({ database, catalog }: Backend, channels: Channels): Promise<void> {
  await database.asService((sql) => sql.exec(NOTE_CHANGES));

  const tell = async () => {
    const { rows } = await database.asService((sql) =>
      sql.query<Change>(
        'with told as (delete from realtime.changes returning *) select * from told order by id',
      ),
    );
    for (const change of rows) {
      for (const [topic, member] of channels.all()) {
        const ids: number[] = [];
        for (const subscription of member.subscriptions) {
          // A filter may ask a column for what it can't hold; that is its owner's loss alone.
          const wanted = await concerns(member, subscription, change).catch(() => false);
          if (wanted) ids.push(subscription.id);
        }
        if (ids.length > 0)
          channels.send(member, topic, 'postgres_changes', { ids, data: describe(catalog, change) });
      }
    }
  };

  /** Whether the row is one that the member may see and that the subscription's filter lets through. */
  const concerns = async (
    { claims }: Member,
    subscription: Subscription,
    change: Change,
  ): Promise<boolean> => {
    const { event, table, filter } = subscription;
    const { type, table_name, record, old_record, row_text } = change;
    if (table !== table_name || (event !== '*' && event !== type)) return false;
    if (claims.exp < Date.now() / 1000) return false;
    const row = record ?? old_record ?? {};
    if (isForAnother(catalog, table, filter, row)) return false;
    const { text, values } = rowQuery(catalog, subscription, row);
    return database.asService(async (sql) => {
      // Row rules answer only for a row that exists: one that is gone comes back for as long as the question takes.
      await sql.query("set local session_replication_role = 'replica'");
      await sql.query(
        `insert into public."${table}" overriding system value
         select ($1::text::public."${table}").* on conflict do nothing`,
        [row_text],
      );
      await become(sql, claims);
      const { rows } = await sql.query(text, values);
      await sql.rollback();
      return rows.length > 0;
    });
  };

  let telling = Promise.resolve();
  await database.listen('table_changes', () => {
    telling = telling.then(tell).catch((error) => console.error('Table changes were lost:', error.message));
  });
}

/** Spares the database the question where the filter names another id, as that of another session. */
function isForAnother(catalog: Catalog, table: string, filter = '', row: Row): boolean {
  const [, column = '', id = ''] = /^(\w+)=eq\.(.+)$/.exec(filter) ?? [];
  const isId = tableOf(catalog, table).columns.get(column) === 'uuid';
  return isId && id.toLowerCase() !== String(row[column]).toLowerCase();
}

/** Says at once, and not by silence ever after, that a subscription can't be served. */
export function checkSubscription(catalog: Catalog, subscription: Subscription): void {
  const { schema, table, select } = subscription;
  if (schema !== 'public' || !tableOf(catalog, table).isFollowed) {
    throw unsupported(`following ${schema}.${table}, which is not in the publication supabase_realtime`);
  }
  if (select) throw unsupported('following some columns only');
  rowQuery(catalog, subscription, {});
}

/** Finds the row if the subscription's filter, such as "session_id=eq.7", lets it through. */
function rowQuery(
  catalog: Catalog,
  { table: name, filter }: Subscription,
  row: Row,
): { text: string; values: unknown[] } {
  const table = tableOf(catalog, name);
  const query = new URLSearchParams(table.key.map((column) => [column, `eq.${row[column]}`]));
  if (filter) {
    const [, column = '', expression = ''] = /^([^=]+)=(.*)$/s.exec(filter) ?? [];
    columnOf(table, column);
    query.append(column, expression);
  }
  const values = new Values();
  return {
    text: `select from public."${name}" where ${conditions(table, query, values)}`,
    values: values.list,
  };
}

function describe({ tables }: Catalog, { table_name, type, record, old_record, at }: Change): object {
  const key = tables.get(table_name)?.key ?? [];
  return {
    schema: 'public',
    table: table_name,
    type,
    commit_timestamp: at,
    columns: [],
    record: record ?? {},
    // Who may see a row now needn't have been allowed to see what it was before.
    old_record:
      type === 'UPDATE' ? Object.fromEntries(key.map((name) => [name, old_record?.[name]])) : old_record,
    errors: null,
  };
}
