/*
 * Lends items, takes them back and runs the queue of holds. Whatever changes something goes
 * through `circulate`, which calls a procedure at the service and then tells the listeners, unless
 * the service refused. The lists read the tables directly, and a user's own holds get their place
 * in the queue from one more count each. All operations run inside `answerOf`, so a refusal
 * arrives as data with `ok` false, while a throw arrives as `error`.
 */
import { kelderhallOr } from '../core/academy';
import type { Borrow, Hold } from '../core/records';
import { answerOf, type LibraryResult, need } from './answers';
import type { LibraryChanges, Tell } from './changes';
import { call, clientOrFail, found, kelderhallOrFail, signedInUser, userOrFail } from './service';

/** What the service says to a borrower. `ok` is false where it refused, and then `reason` tells why. */
export interface CirculationAnswer {
  /**
   * May be absent, which counts as success: only an explicit false is a refusal.
   */
  ok?: boolean;
  reason?: string;
  /**
   * Whatever else the procedure sends is passed on unchecked, so its type must be tested before
   * use.
   */
  [more: string]: unknown;
}

export interface Circulation {
  borrow(itemId: string): Promise<LibraryResult<CirculationAnswer>>;
  returnBorrow(borrowId: string): Promise<LibraryResult<CirculationAnswer>>;
  /** The same as `returnBorrow`. */
  return(borrowId: string): Promise<LibraryResult<CirculationAnswer>>;
  joinHold(itemId: string): Promise<LibraryResult<CirculationAnswer>>;
  leaveHold(holdId: string): Promise<LibraryResult<CirculationAnswer>>;
  /** Gives free seats to whoever waits first; of all items where none is named. */
  promoteHolds(itemId?: string | null): Promise<LibraryResult<CirculationAnswer>>;
  /** Ends the borrows that are due; of all kelderhalls where there is none. */
  expireBorrows(kelderhallId?: string | null): Promise<LibraryResult<CirculationAnswer>>;
  /**
   * False, and no error, for a visitor who isn't signed in.
   */
  hasActiveBorrow(itemId: string): Promise<LibraryResult<boolean>>;
  borrows: { listMine(kelderhallId?: string | null): Promise<LibraryResult<Borrow[]>> };
  holds: {
    listMine(kelderhallId?: string | null): Promise<LibraryResult<QueuedHold[]>>;
    listForItem(itemId: string): Promise<LibraryResult<Hold[]>>;
  };
}

export interface QueuedHold extends Hold {
  /** The place in the item's queue, from 1; null for a hold that no longer waits. */
  position: number | null;
}

export function createCirculation(tell: Tell): Circulation {
  /** A refusal is an answer like any other, but it has changed nothing. */
  async function circulate<Type extends keyof LibraryChanges>(
    procedure: string,
    values: Record<string, unknown>,
    type: Type,
    detail: LibraryChanges[Type],
  ): Promise<CirculationAnswer | null> {
    // A throw here skips `tell` and reaches the `answerOf` of the calling operation.
    const answer = await call<CirculationAnswer>(procedure, values);
    // A null answer tells nothing either. { ok: true } and {} are told, { ok: false, reason: '…' }
    // is only returned.
    if (answer && answer.ok !== false) tell(type, detail);
    return answer;
  }

  // Made ahead of the object so that both of its names hold the same function.
  const returnBorrow: Circulation['returnBorrow'] = (borrowId) =>
    answerOf(async () => {
      const values = { p_borrow_id: need(borrowId, 'missing_borrow_id') };
      return circulate('jx_library_return', values, 'return', { borrowId });
    });

  return {
    returnBorrow,
    return: returnBorrow,

    borrow: (itemId) =>
      answerOf(async () => {
        const values = { p_item_id: need(itemId, 'missing_item_id') };
        return circulate('jx_library_borrow', values, 'borrow', { itemId });
      }),

    joinHold: (itemId) =>
      answerOf(async () => {
        const values = { p_item_id: need(itemId, 'missing_item_id') };
        return circulate('jx_library_join_hold', values, 'joinHold', { itemId });
      }),

    leaveHold: (holdId) =>
      answerOf(async () => {
        const values = { p_hold_id: need(holdId, 'missing_hold_id') };
        return circulate('jx_library_leave_hold', values, 'leaveHold', { holdId });
      }),

    promoteHolds: (given) =>
      answerOf(async () => {
        // An empty id becomes null as well, so the procedure and the listeners get the same value,
        // which stands for all items.
        const itemId = given || null;
        return circulate('jx_library_promote_holds', { p_item_id: itemId }, 'promoteHolds', { itemId });
      }),

    expireBorrows: (given) =>
      answerOf(async () => {
        // Unlike the lists, this goes on without a kelderhall: null then stands for all of them.
        const kelderhallId = kelderhallOr(given) ?? null;
        const values = { p_kelderhall_id: kelderhallId };
        return circulate('jx_library_expire_borrows', values, 'expireBorrows', { kelderhallId });
      }),

    hasActiveBorrow: (itemId) =>
      answerOf(async () => {
        // Checked before the user, so a missing id is an error even for somebody who isn't signed
        // in.
        need(itemId, 'missing_item_id');
        // `userOrFail` would make an error of a visitor who isn't signed in, where the answer is
        // simply no.
        const userId = await signedInUser();
        if (!userId) return false;
        return Boolean(await call('jx_library_has_active_borrow', { p_item_id: itemId, p_uid: userId }));
      }),

    borrows: {
      listMine: (kelderhallId) =>
        answerOf(() => rowsOfUser<Borrow>('jx_library_borrows', 'due_at', kelderhallId)),
    },

    holds: {
      listMine: (kelderhallId) =>
        answerOf(async () => {
          const queued: QueuedHold[] = [];
          const holds = await rowsOfUser<Hold>('jx_library_holds', 'created_at', kelderhallId);
          // The counts are asked one after another, which keeps the order of the holds. If one
          // fails, the whole list ends as an error.
          for (const hold of holds) queued.push({ ...hold, position: await positionOf(hold) });
          return queued;
        }),

      listForItem: (itemId) =>
        answerOf(async () => {
          const holds = clientOrFail().from('jx_library_holds').select('*');
          // Holds that are ready are listed with those that wait, the oldest first; holds in any
          // other state are left out.
          const current = holds
            .eq('item_id', need(itemId, 'missing_item_id'))
            .in('status', ['waiting', 'ready']);
          return found(current.order('created_at', { ascending: true }));
        }),
    },
  };
}

/** The signed-in user's rows in a kelderhall, the earliest first. */
async function rowsOfUser<Row>(table: string, time: string, kelderhallId?: string | null): Promise<Row[]> {
  const rows = clientOrFail().from(table).select('*').eq('kelderhall_id', kelderhallOrFail(kelderhallId));
  const own = rows.eq('user_id', await userOrFail());
  // An empty list in place of null, since `holds.listMine` loops over the result.
  return (await found<Row[]>(own.order(time, { ascending: true }))) ?? [];
}

async function positionOf(hold: Hold): Promise<number | null> {
  // Only waiting holds have a place, so the others cost no query.
  if (hold.status !== 'waiting') return null;
  // Asks for the number of rows and not for the rows themselves.
  const holds = clientOrFail().from('jx_library_holds').select('id', { count: 'exact', head: true });
  const waiting = holds.eq('item_id', hold.item_id).eq('status', 'waiting');
  // Counts the waiting holds made strictly earlier, so the hold doesn't count itself: with 2 ahead
  // its place is 3, with none it is 1. Holds made at the same moment share a place.
  const { count, error } = await waiting.lt('created_at', hold.created_at);
  // The count is read straight from the response, so its error has to be thrown by hand to reach
  // `answerOf`.
  if (error) throw error;
  return (count ?? 0) + 1;
}
