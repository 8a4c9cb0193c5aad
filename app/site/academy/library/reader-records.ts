/*
 * Keeps the signed-in user's reading progress and notes, each in a table of its own. Calls get the
 * client first, then check the ids, and ask for the user where the query needs one, so the first
 * thing missing decides the error. Progress is one row for each user and item and is written
 * whole, whereas a note is changed field by field. Changes are told only after the service has
 * accepted the write.
 */
import { kelderhallOr } from '../core/academy';
import type { ReaderNote, ReadingProgress } from '../core/records';
import { answerOf, type LibraryResult, need } from './answers';
import type { Tell } from './changes';
import { picked } from './picked';
import { clientOrFail, found, userOrFail } from './service';

export interface ProgressPatch {
  assetId?: string | null;
  locator?: string | null;
  percent?: number | null;
  kelderhallId?: string | null;
}

/** How far the signed-in user has read. */
export interface ProgressRecords {
  get(itemId: string): Promise<LibraryResult<ReadingProgress>>;
  /** Writes all of the user's one row for the item: what the patch lacks is emptied. */
  set(itemId: string, patch?: ProgressPatch): Promise<LibraryResult<ReadingProgress>>;
}

/** The signed-in user's notes and highlights. */
export interface NoteRecords {
  list(itemId: string): Promise<LibraryResult<ReaderNote[]>>;
  create(row: Partial<ReaderNote>): Promise<LibraryResult<ReaderNote>>;
  update(id: string, patch: Partial<ReaderNote>): Promise<LibraryResult<ReaderNote>>;
  remove(id: string): Promise<LibraryResult<boolean>>;
}

/**
 * What an update may touch. The item, the owner and the kelderhall of a note are fixed when it is
 * created.
 */
const NOTE_FIELDS = ['kind', 'locator', 'anchor_text', 'comment', 'color', 'asset_id'] as const;

export function createProgress(tell: Tell): ProgressRecords {
  // Asks for the client at each call, so a change of user on the page takes effect at once.
  const rows = () => clientOrFail().from('jx_library_progress');
  return {
    get: (itemId) =>
      answerOf(async () => {
        const table = rows();
        need(itemId, 'missing_item_id');
        const userId = await userOrFail();
        return found(table.select('*').eq('user_id', userId).eq('item_id', itemId).maybeSingle());
      }),

    set: (itemId, patch) =>
      answerOf(async () => {
        const table = rows();
        need(itemId, 'missing_item_id');
        const { assetId, locator, percent, kelderhallId } = patch ?? {};
        // Names every column, so nothing old survives the upsert: a patch of { percent: 35 } over
        // a stored locator '7' leaves the locator null.
        const row = {
          user_id: await userOrFail(),
          item_id: itemId,
          asset_id: assetId ?? null,
          locator: locator ?? null,
          percent: percent ?? 0,
          kelderhall_id: kelderhallOr(kelderhallId) ?? null,
          updated_at: new Date().toISOString(),
        };
        // The pair of user and item decides whether a row is inserted or replaced. Writing twice
        // never makes a second row.
        const written = await found(
          table.upsert(row, { onConflict: 'user_id,item_id' }).select('*').single(),
        );
        tell('progress:set', { itemId });
        return written;
      }),
  };
}

export function createNotes(tell: Tell): NoteRecords {
  const rows = () => clientOrFail().from('jx_library_notes');
  return {
    list: (itemId) =>
      answerOf(async () => {
        const table = rows();
        need(itemId, 'missing_item_id');
        const own = table
          .select('*')
          .eq('item_id', itemId)
          .eq('user_id', await userOrFail());
        return found(own.order('created_at', { ascending: true }));
      }),

    create: (row) =>
      answerOf(async () => {
        const table = rows();
        const itemId = need(row?.item_id, 'missing_item_id');
        // The user comes after the spread, so a user_id given in the row is overruled.
        const note = {
          ...row,
          user_id: await userOrFail(),
          kelderhall_id: kelderhallOr(row.kelderhall_id) ?? null,
        };
        const created = await found(table.insert(note).select('*').single());
        tell('notes:create', { itemId });
        return created;
      }),

    update: (id, patch) =>
      answerOf(async () => {
        const table = rows();
        need(id, 'missing_note_id');
        const changed = await found(
          table.update(picked(patch, NOTE_FIELDS)).eq('id', id).select('*').maybeSingle(),
        );
        // Reached also when no note has the id: the answer is then null, but the change is told.
        tell('notes:update', { id });
        return changed;
      }),

    remove: (id) =>
      answerOf(async () => {
        const table = rows();
        await found(table.delete().eq('id', need(id, 'missing_note_id')));
        tell('notes:remove', { id });
        return true;
      }),
  };
}
