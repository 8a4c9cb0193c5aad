import type { Backend } from '../backend';
import { Refusal, unsupported } from '../http';
import { type Catalog, tableOf } from '../rest/catalog';
import { Values } from '../rest/conditions';
import type { Claims } from '../tokens';
import type { Channels, Member, Subscription } from './channels';
import { type Change, conditionOf, findVisible, rowOf } from './visible-changes';
import { WaitingChanges } from './waiting-changes';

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

  const waiting = new WaitingChanges(database);
  const tell = async () => {
    for (let rows = await waiting.take(); rows.length > 0; rows = await waiting.take()) {
      for (const changes of batches(catalog, rows)) {
        for (const signIn of signInsOn(channels)) await tellSignIn(signIn, changes);
      }
    }
  };

  const tellSignIn = async ({ claims, members }: SignIn, changes: Change[]) => {
    const subscriptions = members.flatMap(([, member]) => member.subscriptions);
    const isVisible = await findVisible(database, catalog, claims, subscriptions, changes);
    for (const change of changes) {
      for (const [topic, member] of members) {
        const ids = member.subscriptions.filter((one) => isVisible(one, change)).map(({ id }) => id);
        if (ids.length > 0)
          channels.send(member, topic, 'postgres_changes', { ids, data: describe(catalog, change) });
      }
    }
  };

  let telling = Promise.resolve();
  let isDue = false;
  await database.listen('table_changes', () => {
    // Whoever tells next tells of all that there is by then.
    if (isDue) return;
    isDue = true;
    telling = telling
      .then(() => {
        isDue = false;
        return tell();
      })
      .catch((error) => console.error('Table changes were lost:', error.message));
  });
}

/** The changes in their order. No row stands twice in a batch: rights are asked for what it is, not for what it was. */
function batches({ tables }: Catalog, changes: Change[]): Change[][] {
  const all: Change[][] = [];
  const names = new Set<string>();
  for (const change of changes) {
    const key = tables.get(change.table_name)?.key ?? [];
    const name = JSON.stringify([change.table_name, ...key.map((column) => rowOf(change)[column])]);
    if (all.length === 0 || names.has(name)) {
      all.push([]);
      names.clear();
    }
    names.add(name);
    all.at(-1)?.push(change);
  }
  return all;
}

/** All who have the same rights, on whatever channels they are. */
interface SignIn {
  claims: Claims;
  members: [topic: string, Member][];
}

function signInsOn(channels: Channels): Iterable<SignIn> {
  const signIns = new Map<string | undefined, SignIn>();
  for (const [topic, member] of channels.all()) {
    const { claims } = member;
    if (claims.exp < Date.now() / 1000) continue;
    const { members } = signIns.get(claims.session_id) ?? { members: [] };
    signIns.set(claims.session_id, { claims, members: [...members, [topic, member]] });
  }
  return signIns.values();
}

const EVENTS = new Set(['*', 'INSERT', 'UPDATE', 'DELETE']);
/** It is read again for each change. A page's own names one session. */
const LONGEST_FILTER = 200;

/** Says at once, and not by silence ever after, that a subscription can't be served. */
export function checkSubscription(catalog: Catalog, subscription: Subscription): void {
  const { event, schema, table, filter = '', select } = subscription;
  if (!EVENTS.has(event)) throw unsupported(`the event "${event}"`);
  if (schema !== 'public' || !tableOf(catalog, table).isFollowed) {
    throw unsupported(`following ${schema}.${table}, which is not in the publication supabase_realtime`);
  }
  if (select) throw unsupported('following some columns only');
  if (String(filter).length > LONGEST_FILTER) throw new Refusal(413, '54000', 'The filter is too long.');
  conditionOf(tableOf(catalog, table), filter, new Values());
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
