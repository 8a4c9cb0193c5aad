/*
 * Reads the catalogue and changes nothing in it. Both searches and the public item are answered by
 * procedures at the service, while the featured and new titles and `getItem` query the tables
 * themselves. `pageOf` and `published` settle the kelderhall and what their callers share. They
 * may throw, so they are called within `answerOf`, which makes the throw the answer's error.
 */
import type { CatalogAsset, CatalogItem } from '../core/records';
import { answerOf, type LibraryResult, need } from './answers';
import { call, clientOrFail, found, kelderhallOrFail } from './service';

export interface CatalogSearch {
  kelderhallId?: string | null;
  query?: unknown;
  /** The chosen value of each facet: { format: 'pdf' }. */
  facets?: Record<string, unknown> | null;
  limit?: number | null;
  offset?: number | null;
}

export interface CatalogPage {
  items: CatalogItem[];
  total: number;
  /** How many titles each value of a facet would leave. */
  facets: Record<string, { value: string; count: number }[]>;
}

export interface CatalogEntry {
  item: CatalogItem;
  assets: CatalogAsset[];
}

export interface Catalog {
  search(search?: CatalogSearch): Promise<LibraryResult<CatalogPage>>;
  /** What a visitor finds, signed in or not. */
  publicSearch(search?: Omit<CatalogSearch, 'facets'>): Promise<LibraryResult<CatalogPage>>;
  listFeatured(kelderhallId?: string | null, limit?: number | null): Promise<LibraryResult<CatalogItem[]>>;
  listNewArrivals(kelderhallId?: string | null, limit?: number | null): Promise<LibraryResult<CatalogItem[]>>;
  /** Without data where the user may see no such item. */
  getItem(id: string): Promise<LibraryResult<CatalogEntry & { collectionIds: string[] }>>;
  publicItem(id: string): Promise<LibraryResult<CatalogEntry>>;
}

/**
 * Fills in the defaults: { query: 42, offset: 24 } becomes the query '42' with a limit of 24 from
 * offset 24, the second page. A limit of 0 is kept, as only null and undefined are replaced.
 */
function pageOf({ kelderhallId, query, limit, offset }: CatalogSearch) {
  return {
    p_kelderhall_id: kelderhallOrFail(kelderhallId),
    p_query: query === undefined || query === null ? null : String(query),
    p_limit: limit ?? 24,
    p_offset: offset ?? 0,
  };
}

/**
 * Gives back the query unsent, so that callers can still add filters, an order and a limit.
 */
function published(kelderhallId?: string | null) {
  const items = clientOrFail().from('jx_library_items').select('*');
  return items.eq('kelderhall_id', kelderhallOrFail(kelderhallId)).eq('status', 'published');
}

export const catalog: Catalog = {
  search: (search) =>
    answerOf(async () => {
      // Facets go separately because `pageOf` also serves the public search, which sends none.
      const { facets, ...rest } = search ?? {};
      return call('jx_library_search', { ...pageOf(rest), p_facets: facets ?? {} });
    }),

  publicSearch: (search) => answerOf(async () => call('jx_library_public_catalog', pageOf(search ?? {}))),

  listFeatured: (kelderhallId, limit) =>
    answerOf(async () => {
      const featured = published(kelderhallId)
        .eq('is_featured', true)
        .order('is_featured', { ascending: false });
      // The rows left all have the same `is_featured`, so the date of publication decides their
      // order, the newest first.
      return found(featured.order('published_at', { ascending: false }).limit(limit ?? 12));
    }),

  listNewArrivals: (kelderhallId, limit) =>
    answerOf(async () => {
      const newestFirst = published(kelderhallId).order('published_at', { ascending: false });
      return found(newestFirst.limit(limit ?? 12));
    }),

  getItem: (id) =>
    answerOf(async () => {
      const client = clientOrFail();
      need(id, 'missing_item_id');
      const item = await found(client.from('jx_library_items').select('*').eq('id', id).maybeSingle());
      // An item that isn't found is no error: data and error are both null. Returning here also
      // spares the two queries below.
      if (!item) return null;
      const files = client.from('jx_library_assets').select('*').eq('item_id', id);
      const assets = await found(files.order('position', { ascending: true }));
      const links = await found(
        client.from('jx_library_collection_items').select('collection_id').eq('item_id', id),
      );
      // Null lists become empty ones, so callers can go through both without a check.
      return { item, assets: assets ?? [], collectionIds: (links ?? []).map((link) => link.collection_id) };
    }),

  publicItem: (id) =>
    answerOf(async () => call('jx_library_public_item', { p_id: need(id, 'missing_item_id') })),
};
