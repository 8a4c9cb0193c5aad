/*
 * Adds to the shared curation code what reading lists have beyond an order of items: a required
 * flag and a note on each link, and targets that say for whom a list is meant. setTargets replaces
 * the targets of a list, and forMe goes the other way, from the user's kelderhall, classes and
 * roles to the lists aimed at them. Both rely on a target being known by its type and id together.
 */
import type { CatalogItem, ReadingList, ReadingListLink, ReadingListTarget } from '../core/records';
import { answerOf, type LibraryResult, need } from './answers';
import type { Tell } from './changes';
import { type CuratedLists, createCuration, itemsOf } from './curation';
import { clientOrFail, found, kelderhallOrFail, userOrFail } from './service';

export interface ListedItem extends CatalogItem {
  /**
   * This and the note come from the link, so the same item can differ from list to list.
   */
  _list_required: boolean;
  _list_note: string | null;
}

/** A class, a role or a kelderhall at which a list is aimed, in the caller's names or in the table's. */
export interface TargetGiven {
  /**
   * Where both names are filled, this one wins over target_type, and id wins over target_id.
   */
  type?: string;
  target_type?: string;
  id?: string | number;
  target_id?: string | number;
}

/** What classes, people of a role or a whole kelderhall are to read. */
export interface ReadingLists extends CuratedLists<ReadingList> {
  list(kelderhallId?: string | null): Promise<LibraryResult<ReadingList[]>>;
  get(
    id: string,
  ): Promise<LibraryResult<{ list: ReadingList; items: ListedItem[]; targets: ReadingListTarget[] }>>;
  addItem(
    listId: string,
    itemId: string,
    position?: number | null,
    required?: boolean,
    note?: string | null,
  ): Promise<LibraryResult<ReadingListLink>>;
  /** Takes the place of all targets that the list has had. Where it fails, the list keeps those. */
  setTargets(listId: string, targets: TargetGiven[]): Promise<LibraryResult<ReadingListTarget[]>>;
  /** The lists that are aimed at the signed-in user. */
  forMe(kelderhallId?: string | null): Promise<LibraryResult<ReadingList[]>>;
}

export function createReadingLists(tell: Tell): ReadingLists {
  const { lists, addItem, read } = createCuration<ReadingList, ReadingListLink>(
    {
      name: 'readingLists',
      table: 'jx_library_reading_lists',
      links: 'jx_library_reading_list_items',
      owner: 'list_id',
      ownerName: 'listId',
      heading: 'title',
      fields: ['title', 'description', 'kind', 'visibility'],
    },
    tell,
  );
  // Makes a fresh query each time, as setTargets needs one for writing and another for deleting.
  const targetRows = () => clientOrFail().from('jx_library_reading_list_targets');
  return {
    ...lists,

    list: (kelderhallId) =>
      answerOf(async () => {
        const all = clientOrFail().from('jx_library_reading_lists').select('*');
        const own = all.eq('kelderhall_id', kelderhallOrFail(kelderhallId));
        return found(own.order('created_at', { ascending: false }));
      }),

    get: (id) =>
      answerOf(async () => {
        const entry = await read(id, 'item_id,position,required,note');
        if (!entry) return null;
        const targets = await found(targetRows().select('*').eq('list_id', id));
        const items = (await itemsOf(entry.linked)).map(([item, { required, note }]) => ({
          ...item,
          _list_required: Boolean(required),
          _list_note: note,
        }));
        return { list: entry.list, items, targets: targets ?? [] };
      }),

    addItem: (listId, itemId, position, required, note) =>
      addItem(listId, itemId, {
        position: position ?? 0,
        required: Boolean(required),
        note: note ?? null,
      }),

    setTargets: (listId, targets) =>
      answerOf(async () => {
        const table = targetRows();
        need(listId, 'missing_list_id');
        // Anything that isn't an array counts as empty, and an empty array clears the list's
        // targets.
        const rows = distinctTargets(listId, Array.isArray(targets) ? targets : []);
        // The new ones first: whatever fails, the list isn't left without any.
        const writing = table.upsert(rows, { onConflict: 'list_id,target_type,target_id' }).select('*');
        // A query is sent only when it is awaited, so with no rows the upsert above never leaves.
        const written = rows.length > 0 ? ((await found(writing)) ?? []) : [];
        const former = targetRows().delete().eq('list_id', listId);
        // Includes targets that were already stored, because the upsert returns those rows too.
        const kept = written.map(({ id }) => id);
        // The ids are joined by commas into the form that the filter expects: 3 and 7 become
        // (3,7), and all other targets of the list go. With nothing to keep, the filter is left
        // off.
        await found(kept.length > 0 ? former.not('id', 'in', `(${kept})`) : former);
        tell('readingLists:setTargets', { listId });
        return written;
      }),

    forMe: (kelderhallId) =>
      answerOf(async () => {
        const client = clientOrFail();
        const kelderhall = kelderhallOrFail(kelderhallId);
        const userId = await userOrFail();
        const enrolled = client.from('jx_class_enrollments').select('class_id');
        // Classes aren't limited to the kelderhall here. The last query of this method does that
        // for the lists.
        const classes = await found(enrolled.eq('user_id', userId).eq('status', 'active'));
        const member = client.from('jx_memberships').select('role').eq('user_id', userId);
        const roles = await found(member.eq('kelderhall_id', kelderhall).eq('status', 'active'));
        const aimed = await found(targetRows().select('list_id,target_type,target_id'));

        // Each entry is a type and an id in one text, such as 'role student', so a target is
        // matched by a single lookup.
        const mine = new Set([
          `kelderhall ${kelderhall}`,
          ...(classes ?? []).filter((row) => row.class_id).map((row) => `class ${row.class_id}`),
          ...(roles ?? []).filter((row) => row.role).map((row) => `role ${row.role}`),
        ]);
        const isMine = (target: ReadingListTarget) => mine.has(`${target.target_type} ${target.target_id}`);
        // A list aimed at both the user's class and role is matched twice but counted once.
        const ids = [...new Set((aimed ?? []).filter(isMine).map((target) => target.list_id))];
        if (ids.length === 0) return [];
        const selected = client.from('jx_library_reading_lists').select('*').in('id', ids);
        return found(selected.eq('kelderhall_id', kelderhall));
      }),
  };
}

/** One row for each target, in the order given. The service takes none twice. */
function distinctTargets(listId: string, targets: TargetGiven[]) {
  // Ids become text before they are compared, so 42 and '42' are the same target.
  const rows = targets.map(({ type, target_type, id, target_id }) => ({
    list_id: listId,
    target_type: type || target_type,
    // Without one the service refuses, and the list keeps its targets.
    target_id: (id || target_id)?.toString(),
  }));
  const keyOf = (row: (typeof rows)[number]) => `${row.target_type} ${row.target_id}`;
  // Keeps a row only if it is the first with its key. An upsert that meets the same key twice in
  // one statement fails as a whole.
  return rows.filter((row, index) => rows.findIndex((other) => keyOf(other) === keyOf(row)) === index);
}
