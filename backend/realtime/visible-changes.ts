import { become, type Database } from '../database/database';
import { type Catalog, type Table, tableOf } from '../rest/catalog';
import { columnOf, conditions, Values } from '../rest/conditions';
import type { Claims } from '../tokens';
import type { Subscription } from './channels';

export type Row = Record<string, unknown>;

export interface Change {
  table_name: string;
  type: 'INSERT' | 'UPDATE' | 'DELETE';
  record: Row | null;
  old_record: Row | null;
  row_text: string;
  at: Date;
}

export const rowOf = ({ record, old_record }: Change): Row => record ?? old_record ?? {};

/**
 * Finds out which of the changed rows a sign-in may see, and which of them each subscription lets through. That is one
 * question for each table, however many rows and subscriptions there are.
 */
export async function findVisible(
  database: Database,
  catalog: Catalog,
  claims: Claims,
  subscriptions: Subscription[],
  changes: Change[],
): Promise<(subscription: Subscription, change: Change) => boolean> {
  const visible = new Map<string, Set<Change | undefined>>();
  for (const name of new Set(subscriptions.map(({ table }) => table))) {
    const table = tableOf(catalog, name);
    const followers = subscriptions.filter((subscription) => subscription.table === name);
    const concerned = changes.filter((change) => followers.some((one) => concerns(table, one, change)));
    if (concerned.length === 0) continue;
    const filters = [...new Set(followers.map(({ filter = '' }) => filter))];
    // A filter may ask a column for what it can't hold; that is its owner's loss alone.
    const answers = await ask(database, claims, table, filters, concerned).catch(() => []);
    for (const [index, filter] of filters.entries()) {
      const passing = answers.filter(({ passes }) => passes[index]).map(({ place }) => concerned[place - 1]);
      visible.set(`${name} ${filter}`, new Set(passing));
    }
  }
  return (subscription, change) => {
    const { table, filter = '' } = subscription;
    return (
      visible.get(`${table} ${filter}`)?.has(change) === true &&
      concerns(tableOf(catalog, table), subscription, change)
    );
  };
}

function concerns(table: Table, { event, filter }: Subscription, change: Change): boolean {
  if (table.name !== change.table_name || (event !== '*' && event !== change.type)) return false;
  return !isForAnother(table, filter, rowOf(change));
}

/** Spares the database the question where the filter names another id, as that of another session. */
function isForAnother({ columns }: Table, filter = '', row: Row): boolean {
  const [, column = '', id = ''] = /^(\w+)=eq\.(.+)$/.exec(filter) ?? [];
  return columns.get(column) === 'uuid' && id.toLowerCase() !== String(row[column]).toLowerCase();
}

/** The places of the rows that the sign-in may see, and whether each filter lets them through. */
function ask(database: Database, claims: Claims, table: Table, filters: string[], changes: Change[]) {
  const values = new Values();
  const keys = table.key.map((column) =>
    values.addList(
      changes.map((change) => String(rowOf(change)[column])),
      table.columns.get(column) ?? 'text',
    ),
  );
  const passes = filters.map((filter) => `(${conditionOf(table, filter, values)}) is true`);
  const isSame = table.key.map((column, index) => `"${table.name}"."${column}" = changed_key_${index}`);
  const names = [...table.key.map((_, index) => `changed_key_${index}`), 'changed_place'];
  return database.asService(async (sql) => {
    // Row rules answer only for a row that exists: one that is gone comes back for as long as the question takes.
    await sql.query("set local session_replication_role = 'replica'");
    await sql.query(
      `insert into public."${table.name}" overriding system value
       select (row_text::public."${table.name}").* from unnest($1::text[]) as row_text on conflict do nothing`,
      [changes.map(({ row_text }) => row_text)],
    );
    await become(sql, claims);
    const { rows } = await sql.query<{ place: number; passes: boolean[] }>(
      `select changed_place::int as place, array[${passes}] as passes
       from unnest(${keys}) with ordinality as changed (${names})
         join public."${table.name}" on ${isSame.join(' and ')}`,
      values.list,
    );
    await sql.rollback();
    return rows;
  }, claims);
}

/** A subscription's filter, such as "session_id=eq.7", as a statement has it. */
export function conditionOf(table: Table, filter: string | undefined, values: Values): string {
  if (!filter) return 'true';
  const [, column = '', expression = ''] = /^([^=]+)=(.*)$/s.exec(filter) ?? [];
  columnOf(table, column);
  return conditions(table, new URLSearchParams([[column, expression]]), values);
}
