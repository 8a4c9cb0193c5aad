import type { SupabaseClient } from '@supabase/supabase-js';
import { asText, asTime } from '../../lib/basics/values';
import { createLine, type Line } from '../../lib/live/line';
import { recordIn } from '../../lib/store/storage';
import { allRowsOf, idsOf } from '../core/answer';
import type { CollabEvents } from '../core/events';
import type { FollowedRows, RowChange } from '../core/rows';
import type { Bus } from '../session/bus';

type Table = keyof FollowedRows;

/** When a row of each table was made or last changed. The participants are read anew as a whole. */
const TIMES: Record<Table, string | undefined> = {
  annotations: 'created_at',
  research_tray: 'added_at',
  discussion: 'created_at',
  outline: 'changed_at',
  suggestions: 'changed_at',
  ai_results: 'created_at',
  shared_resources: 'changed_at',
  participants: undefined,
};
const TABLES = Object.keys(TIMES) as Table[];

/** The tables of which people take something back. */
const TAKEN_BACK = ['research_tray', 'shared_resources'] as const;

/** Rows written at the same time needn't arrive in the order of their times. */
const OVERLAP_MS = 10_000;
const RETRY_MS = 3000;

/**
 * Tells the page of every change to the session's rows. What changed while there was no connection is read when it is
 * back, and told like the rest, so that nobody who listens needs to know of outages.
 */
export function createChanges(bus: Bus, onConnected: () => void) {
  let line: Line<never> | undefined;
  /** The rows that may be taken back, by their ids. The page may show some before the channel has told of any. */
  const present = new Map<Table, Set<string>>(TAKEN_BACK.map((table) => [table, new Set()]));
  bus.on('rows_read', ({ table, ids }) => {
    for (const id of ids) present.get(table)?.add(id);
  });

  return {
    /** `since` is the service's time from which on nothing may be missed. */
    open(client: SupabaseClient, sessionId: string, since: number): void {
      /** Each state of a row that the page has heard of. */
      const told = new Set<string>();
      let newest = since;

      function hear(table: Table, change: RowChange<FollowedRows[Table]>): void {
        const { id, time, state } = stateOf(table, change.new);
        if (change.eventType === 'INSERT' && told.has(state)) return;
        if (change.eventType === 'INSERT') present.get(table)?.add(id);
        if (change.eventType === 'DELETE') present.get(table)?.delete(asText(change.old.id));
        if (time) {
          told.add(id).add(state);
          newest = Math.max(newest, time);
        }
        bus.emit(`db:${table}`, change as CollabEvents[`db:${Table}`] as never);
        bus.emit('db:*', { table: `gw_collab_${table}`, payload: change });
      }

      /** Tells of the rows that have gone since it was asked last. False where that can't be known. */
      async function tellGone([table, known]: [Table, Set<string>]): Promise<boolean> {
        // What comes while the service is asked may be missing in its answer.
        const before = [...known];
        const ids = await idsOf(client, table, sessionId).catch(() => undefined);
        if (line !== own) return true;
        for (const id of ids ?? []) known.add(id);
        for (const id of before)
          if (ids && !ids.has(id)) hear(table, { eventType: 'DELETE', new: {}, old: { id } });
        return ids !== undefined;
      }

      /** Reads what the channel can't have told. */
      async function catchUp(): Promise<void> {
        const from = new Date(Math.max(since, newest - OVERLAP_MS)).toISOString();
        const answers = await Promise.all([
          ...[...present].map(tellGone),
          ...TABLES.map(async (table) => {
            const time = TIMES[table];
            if (!time) return true;
            const missed = client
              .from(`gw_collab_${table}`)
              .select()
              .eq('session_id', sessionId)
              .gt(time, from)
              .order(time)
              .order('id');
            const rows = await allRowsOf<FollowedRows[Table]>(missed).catch(() => undefined);
            if (line !== own) return true;
            for (const row of rows ?? []) {
              const { id, state } = stateOf(table, row);
              const eventType = told.has(id) ? 'UPDATE' : 'INSERT';
              if (!told.has(state)) hear(table, { eventType, new: row, old: {} });
            }
            return rows !== undefined;
          }),
        ]);
        if (answers.includes(false)) setTimeout(() => line === own && catchUp(), RETRY_MS);
      }

      const own = createLine<never>(client, {
        channel: `collab:${sessionId}:db`,
        isPrivate: true,
        listen(channel) {
          for (const table of TABLES) {
            const wanted = {
              event: '*',
              schema: 'public',
              table: `gw_collab_${table}`,
              filter: `session_id=eq.${sessionId}`,
            } as const;
            channel.on<FollowedRows[Table] & Record<string, unknown>>(
              'postgres_changes',
              wanted,
              // Until the client has the answer to its joining, it tells each listener of every table's changes.
              (change) =>
                line === own &&
                change.table === wanted.table &&
                hear(table, change as RowChange<FollowedRows[Table]>),
            );
          }
          // The hosted service begins to follow the tables a moment after it has let the page in.
          channel.on('system', {}, ({ extension, status }) => {
            if (extension === 'postgres_changes' && status === 'ok') void catchUp();
          });
        },
        onConnected() {
          onConnected();
          void catchUp();
        },
      });
      line = own;
      own.open();
    },
    close(): void {
      line?.close();
      line = undefined;
      for (const ids of present.values()) ids.clear();
    },
  };
}

/** A row's id and time, and a name for the state in which it is. */
function stateOf(table: Table, row: object) {
  const members = recordIn(row);
  const [id, time] = [asText(members.id), asTime(members[TIMES[table] ?? ''])];
  return { id, time, state: `${id} ${time}` };
}
