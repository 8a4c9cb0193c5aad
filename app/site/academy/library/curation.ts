import { kelderhallOr } from '../core/academy';
import type { CatalogItem } from '../core/records';
import { answerOf, type LibraryResult, need } from './answers';
import type { Tell } from './changes';
import { picked } from './picked';
import { clientOrFail, found } from './service';

/** What can be done with collections and with reading lists: both hold items of the catalog in an order. */
export interface CuratedLists<List> {
  create(row: Partial<List>): Promise<LibraryResult<List>>;
  /** Changes what the patch holds, also to null. Without data where there is no such list. */
  update(id: string, patch: Partial<List>): Promise<LibraryResult<List>>;
  remove(id: string): Promise<LibraryResult<boolean>>;
  removeItem(listId: string, itemId: string): Promise<LibraryResult<boolean>>;
  /** Items that aren't named keep their positions. Where it fails, the positions written before stay. */
  reorder(listId: string, orderedItemIds: string[]): Promise<LibraryResult<boolean>>;
}

/** In what the two differ. */
interface Kind {
  name: 'collections' | 'readingLists';
  table: string;
  links: string;
  /** How a link names its list, and how a change does. */
  owner: 'collection_id' | 'list_id';
  ownerName: 'collectionId' | 'listId';
  /** What a new list can't go without. */
  heading: 'name' | 'title';
  fields: readonly string[];
}

/** Collections and reading lists are made of this, each with its own ways to read them. */
export function createCuration<List, Link extends { item_id: string }>(kind: Kind, tell: Tell) {
  const { name, table, links, owner, ownerName, heading, fields } = kind;
  const missingOwner = `missing_${owner}`;

  function tellOfItems(change: 'addItem' | 'removeItem' | 'reorder', listId: string): void {
    tell(`${name}:${change}`, { [ownerName]: listId } as { collectionId: string } & { listId: string });
  }

  const lists: CuratedLists<List> = {
    create: (row) =>
      answerOf(async () => {
        const client = clientOrFail();
        const { kelderhall_id, ...rest } = (row ?? {}) as Record<string, unknown>;
        need(rest[heading], `missing_${heading}`);
        const whole = { ...rest, kelderhall_id: kelderhallOr(kelderhall_id as string) ?? null };
        const created = await found(client.from(table).insert(whole).select('*').single());
        tell(`${name}:create`, null);
        return created;
      }),

    update: (id, patch) =>
      answerOf(async () => {
        const client = clientOrFail();
        const change = client.from(table).update(picked(patch, fields)).eq('id', need(id, missingOwner));
        const changed = await found(change.select('*').maybeSingle());
        tell(`${name}:update`, { id });
        return changed;
      }),

    remove: (id) =>
      answerOf(async () => {
        const client = clientOrFail();
        await found(client.from(table).delete().eq('id', need(id, missingOwner)));
        tell(`${name}:remove`, { id });
        return true;
      }),

    removeItem: (listId, itemId) =>
      answerOf(async () => {
        const client = clientOrFail();
        need(listId && itemId, 'missing_ids');
        await found(client.from(links).delete().eq(owner, listId).eq('item_id', itemId));
        tellOfItems('removeItem', listId);
        return true;
      }),

    reorder: (listId, orderedItemIds) =>
      answerOf(async () => {
        const client = clientOrFail();
        need(listId && Array.isArray(orderedItemIds), 'missing_ids');
        for (const [position, itemId] of orderedItemIds.entries()) {
          await found(client.from(links).update({ position }).eq(owner, listId).eq('item_id', itemId));
        }
        tellOfItems('reorder', listId);
        return true;
      }),
  };

  return {
    lists,

    addItem: (listId: string, itemId: string, details: Partial<Link>): Promise<LibraryResult<Link>> =>
      answerOf(async () => {
        const client = clientOrFail();
        need(listId && itemId, 'missing_ids');
        const link = { [owner]: listId, item_id: itemId, ...details };
        const created = await found(client.from(links).insert(link).select('*').single());
        tellOfItems('addItem', listId);
        return created;
      }),

    /** The list and its links in their order; undefined where the user may see no such list. */
    async read(id: string, columns: string): Promise<{ list: List; linked: Link[] } | undefined> {
      const client = clientOrFail();
      need(id, missingOwner);
      const list = await found(client.from(table).select('*').eq('id', id).maybeSingle());
      if (!list) return undefined;
      const linked = client.from(links).select(columns).eq(owner, id).order('position', { ascending: true });
      return { list, linked: ((await found(linked)) ?? []) as unknown as Link[] };
    },
  };
}

/** The items in the order of their links. One that is gone, or that the user may not see, is passed over. */
export async function itemsOf<Link extends { item_id: string }>(
  links: Link[],
): Promise<[CatalogItem, Link][]> {
  if (links.length === 0) return [];
  const ids = links.map((link) => link.item_id);
  const items = await found<CatalogItem[]>(clientOrFail().from('jx_library_items').select('*').in('id', ids));
  const byId = new Map(items?.map((item) => [item.id, item]));
  return links.flatMap((link): [CatalogItem, Link][] => {
    const item = byId.get(link.item_id);
    return item ? [[item, link]] : [];
  });
}
