import type { MeaningOf } from '../../lib/bible/passage-search';
import type { Place } from '../core/title-and-address';

/** Everything that the user keeps in any tool, as one list, and their collections of it. No member ever fails. */
export interface MyLibraryData extends Collections {
  /** Newest first; of two as old, the one whose source was registered first. */
  list(): UnifiedItem[];
  /** Fulfils when older records are there, too, and on a new device those of the account. */
  whole(): Promise<unknown>;
  /**
   * What holds the query as it stands, whatever its case; failing that, what holds all its words, or most of them; and what else it
   * means, if somebody knows that. What answers equally well is in the order that `sort` gives it, or else newest first.
   */
  search(
    query?: string,
    meaningOf?: MeaningOf,
    sort?: (newestFirst: UnifiedItem[]) => UnifiedItem[],
  ): UnifiedItem[];
  /** What is said above the items that a search has found, where they have only a part of the query. */
  hintFor(found: UnifiedItem[], query: string, meaningOf: MeaningOf): string | undefined;
  filter(criteria?: Criteria): UnifiedItem[];
  /** What a list says of an item that a search for the query has found. */
  previewOf(item: Partial<UnifiedItem>, query: string): string;
  /** Where an item opens for somebody who presses it there; null where nowhere. */
  addressOf(item: Partial<UnifiedItem>, place: Place): string | null;
  /** Takes the place of a source with the same id. Null for what is no source. */
  registerSource<Entry>(source: SourceSpec<Entry>): SourceSpec<Entry> | null;
  sources(): SourceSummary[];
  /** Calls back at once, and after every change; returns what unregisters it. */
  onChange(listener: () => void): () => void;
}

/** The user's collections. They belong to the account: signed out there are none, and no change is kept. */
export interface Collections {
  /** In the order in which they were made. */
  getCollections(): Collection[];
  /** Whether some of them, or of what they hold, may still be on their way. */
  areCollectionsComing(): boolean;
  createCollection(name?: string, color?: string): Collection;
  renameCollection(id: string, name: string): void;
  /** Without a name or a colour it keeps its own. */
  updateCollection(id: string, name?: string, color?: string): void;
  /** Its items stay in the library. */
  deleteCollection(id: string): void;
  /** Gives an item, or several in one change, these collections, or those that come of the ones that each is in. */
  setMemberships(
    itemIds: string | string[],
    collectionIds: string[] | ((present: string[]) => string[]),
  ): void;
  getMemberships(itemId: string): string[];
}

declare global {
  interface Window {
    MyLibraryData?: MyLibraryData;
  }
}

/** Made anew for each caller, but for `raw`. */
export interface UnifiedItem {
  /** The record's id in its own tool; "msg:" stands before a message's, "cat:" before one of the trainer's. */
  id: string;
  kind: string;
  title: string;
  /** Plain text, of 120 characters at most. */
  preview: string;
  /** What else a search looks in. */
  text: string;
  /** The same of what takes a while: a long document, or a marked verse, whose words then come as the preview, too. */
  words?: () => string;
  /** In lower case. */
  tags: string[];
  /** 0 where it isn't known. */
  at: number;
  source: string;
  /** The ids of the collections that hold it. */
  collections: string[];
  /** The store's own record: never to be changed in place. */
  raw: unknown;
  /** Where it opens, if its source says so. Otherwise that follows from its kind: `addressOf` knows. */
  url?: string | null;
}

/** An item as its source gives it. Only the id is needed. */
export type ItemDraft = { [Member in keyof UnifiedItem]?: unknown };

export interface SourceSpec<Entry = unknown> {
  id: string;
  label?: string;
  /** Of its items, where they name none. */
  kind?: string;
  /** Without `toItem`, the entries are the items. */
  list(): Entry[];
  /** Nothing for an entry that isn't to be listed. */
  toItem?(entry: Entry): ItemDraft | null | undefined;
  open?(item: UnifiedItem): string | null | undefined;
  stats?(): object;
}

export interface SourceSummary {
  id: string;
  label: string;
  kind: string | null;
  /** Of its entries, also those that aren't listed. */
  count: number;
  stats?: object;
}

export interface Criteria {
  /** One, or several parted by commas. */
  kind?: string;
  tag?: string;
  collId?: string;
}

export interface Collection {
  id: string;
  name: string;
  /** A colour's name. */
  color: string;
  created: number;
  updated: number;
}

/** The ids of collections, by the id of the item. */
export type Memberships = Record<string, string[]>;
