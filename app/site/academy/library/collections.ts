/*
 * Configures the shared curation code for collections by giving it their tables, link column and
 * changeable fields, and adds the ways to read them. Creating, changing, removing and reordering
 * come from createCuration as they are and report through the given tell, while list and get only
 * read. An item belongs to a collection through a link row, which also holds its position.
 */
import type { CatalogItem, Collection, CollectionLink } from '../core/records';
import { answerOf, type LibraryResult } from './answers';
import type { Tell } from './changes';
import { type CuratedLists, createCuration, itemsOf } from './curation';
import { clientOrFail, found, kelderhallOrFail } from './service';

/** Items of the catalog that belong together. */
export interface Collections extends CuratedLists<Collection> {
  list(kelderhallId?: string | null): Promise<LibraryResult<Collection[]>>;
  get(id: string): Promise<LibraryResult<{ collection: Collection; items: CatalogItem[] }>>;
  addItem(
    collectionId: string,
    itemId: string,
    position?: number | null,
  ): Promise<LibraryResult<CollectionLink>>;
}

export function createCollections(tell: Tell): Collections {
  const { lists, addItem, read } = createCuration<Collection, CollectionLink>(
    {
      name: 'collections',
      table: 'jx_library_collections',
      links: 'jx_library_collection_items',
      owner: 'collection_id',
      ownerName: 'collectionId',
      heading: 'name',
      fields: ['name', 'slug', 'description', 'cover_path', 'visibility', 'position'],
    },
    tell,
  );
  return {
    ...lists,

    list: (kelderhallId) =>
      answerOf(async () => {
        const all = clientOrFail().from('jx_library_collections').select('*');
        const own = all.eq('kelderhall_id', kelderhallOrFail(kelderhallId));
        // Collections that share a position are sorted by name, so ties come out in a steady
        // order.
        return found(own.order('position', { ascending: true }).order('name', { ascending: true }));
      }),

    get: (id) =>
      answerOf(async () => {
        const found = await read(id, 'item_id,position');
        // No such collection is an answer with neither data nor error.
        if (!found) return null;
        const items = await itemsOf(found.linked);
        return { collection: found.list, items: items.map(([item]) => item) };
      }),

    // Without a position the item gets 0, level with others added that way until a reorder.
    addItem: (collectionId, itemId, position) => addItem(collectionId, itemId, { position: position ?? 0 }),
  };
}
