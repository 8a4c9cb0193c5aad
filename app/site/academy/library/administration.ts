/*
 * Builds the operations behind readers' reports, takedowns, event counts, analytics and storage
 * figures. Each runs inside `answerOf`, so whatever is thrown on the way, such as the code of a
 * missing id, comes back as `error`. Reports are rows of the same event table that `records`
 * counts, told apart by their `event_type`; takedowns have their own table, and the analytics and
 * storage figures come from procedures at the service. The two operations that write call `tell`
 * after waiting for the insert, so a throw there leaves the listeners untold.
 */
import type { IssueReport, Takedown } from '../core/records';
import { answerOf, type LibraryResult, need } from './answers';
import type { Tell } from './changes';
import { call, clientOrFail, found, kelderhallOrFail, userOrFail } from './service';

/**
 * Either end may be left out; `spanOf` then sends null for it.
 */
export interface Span {
  from?: string | null;
  to?: string | null;
}

/** What readers report, what staff take out, and what the library's figures are. */
export interface Administration {
  reports: {
    create(itemId: string, reason: string, comment?: string): Promise<LibraryResult<IssueReport>>;
    list(
      kelderhallId?: string | null,
      options?: { limit?: number | null },
    ): Promise<LibraryResult<IssueReport[]>>;
  };
  takedowns: {
    list(kelderhallId?: string | null): Promise<LibraryResult<Takedown[]>>;
    /**
     * The type lets any field be absent, but without an `action` the answer is the error
     * 'missing_action'.
     */
    create(row: Partial<Takedown>): Promise<LibraryResult<Takedown>>;
  };
  /** How often each thing has happened to an item: { counts: { view: 12 }, total: 12 }. */
  records(itemId: string): Promise<LibraryResult<{ counts: Record<string, number>; total: number }>>;
  analytics: {
    summary(kelderhallId?: string | null, range?: Span): Promise<LibraryResult<AnalyticsSummary>>;
    topItems(
      kelderhallId?: string | null,
      options?: Span & { limit?: number | null },
    ): Promise<LibraryResult<TopItem[]>>;
  };
  libraryStorageUsage(kelderhallId?: string | null): Promise<LibraryResult<StorageUsage>>;
}

export interface AnalyticsSummary {
  /** How often each thing has happened. */
  events: Record<string, number>;
  readers: number;
  active_borrows: number;
  waiting_holds: number;
}

export interface TopItem {
  item_id: string;
  title: string;
  events: number;
}

export interface StorageUsage {
  files: number;
  bytes: number;
}

/**
 * Shared by filing and listing, so that both give the same shape. The reason and the comment are
 * inside `meta`.
 */
const REPORT_COLUMNS = 'user_id,item_id,meta,created_at';

export function createAdministration(tell: Tell): Administration {
  return {
    reports: {
      create: (itemId, reason, comment) =>
        answerOf(async () => {
          const client = clientOrFail();
          need(itemId, 'missing_item_id');
          const userId = await userOrFail();
          // The caller names only the item, so its kelderhall is looked up here. `list` filters by
          // that column and would not find a report that lacked it.
          const owner = client.from('jx_library_items').select('kelderhall_id').eq('id', itemId);
          // No matching row is no failure to `maybeSingle`, so `need` has to turn the null into
          // 'item_not_found' before `item` is read.
          const item = need(await found(owner.maybeSingle()), 'item_not_found');
          const event = {
            kelderhall_id: item.kelderhall_id,
            item_id: itemId,
            user_id: userId,
            event_type: 'report',
            meta: { reason, comment },
          };
          const filing = client.from('jx_library_events').insert(event).select(REPORT_COLUMNS).single();
          const report = await found<IssueReport>(filing);
          tell('report:create', { itemId });
          return report;
        }),

      list: (kelderhallId, options) =>
        answerOf(async () => {
          const events = clientOrFail().from('jx_library_events').select(REPORT_COLUMNS);
          const reports = events
            .eq('kelderhall_id', kelderhallOrFail(kelderhallId))
            .eq('event_type', 'report');
          // With `??` only null and undefined become 100; a limit of 0 stays 0.
          return found(reports.order('created_at', { ascending: false }).limit(options?.limit ?? 100));
        }),
    },

    takedowns: {
      list: (kelderhallId) =>
        answerOf(async () => {
          const rows = clientOrFail().from('jx_library_takedowns').select('*');
          const own = rows.eq('kelderhall_id', kelderhallOrFail(kelderhallId));
          return found(own.order('created_at', { ascending: false }));
        }),

      create: (row) =>
        answerOf(async () => {
          const table = clientOrFail().from('jx_library_takedowns');
          // The `?.` lets a null row end in 'missing_action' too. This has to come before the next
          // line, which reads from `row` without a guard.
          need(row?.action, 'missing_action');
          const kelderhall_id = kelderhallOrFail(row.kelderhall_id);
          const userId = await userOrFail();
          // The spread comes first, so that the settled kelderhall and actor replace what the row
          // had. The user's id fills in only where the row names no actor.
          const whole = { ...row, kelderhall_id, actor_id: row.actor_id || userId };
          const created = await found(table.insert(whole).select('*').single());
          // A takedown may name no item; listeners then get null.
          tell('takedowns:create', { itemId: row.item_id ?? null });
          return created;
        }),
    },

    records: (itemId) =>
      answerOf(async () => {
        const events = clientOrFail().from('jx_library_events').select('event_type');
        const rows = await found(events.eq('item_id', need(itemId, 'missing_item_id')));
        // Rows without a type are dropped before counting, so `total` is the sum of `counts`:
        // view, view and borrow give { view: 2, borrow: 1 } and 3.
        const types = (rows ?? []).map((row) => row.event_type as string).filter(Boolean);
        const counts: Record<string, number> = {};
        for (const type of types) counts[type] = (counts[type] ?? 0) + 1;
        return { counts, total: types.length };
      }),

    analytics: {
      summary: (kelderhallId, range) =>
        answerOf(async () => {
          const values = { p_kelderhall_id: kelderhallOrFail(kelderhallId), ...spanOf(range) };
          return call('jx_library_analytics_summary', values);
        }),

      topItems: (kelderhallId, options) =>
        answerOf(async () => {
          const p_kelderhall_id = kelderhallOrFail(kelderhallId);
          // `spanOf` picks out just the two ends, so `limit` goes along only as `p_limit`, which
          // is 10 where none is given.
          const values = { p_kelderhall_id, p_limit: options?.limit ?? 10, ...spanOf(options) };
          return call('jx_library_analytics_top_items', values);
        }),
    },

    libraryStorageUsage: (kelderhallId) =>
      answerOf(async () =>
        call('jx_library_storage_usage', { p_kelderhall_id: kelderhallOrFail(kelderhallId) }),
      ),
  };
}

/**
 * Takes `||` where the limits take `??`: an empty string is no point in time, so it becomes null
 * as well.
 */
function spanOf(range?: Span) {
  return { p_from: range?.from || null, p_to: range?.to || null };
}
