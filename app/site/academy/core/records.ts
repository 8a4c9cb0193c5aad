/** The rows of the academy's library, as the service keeps them. Times are ISO texts. */

/** A title of the catalog. */
export interface CatalogItem {
  id: string;
  kelderhall_id: string;
  title: string;
  author: string | null;
  publisher: string | null;
  published_year: number | null;
  isbn: string | null;
  doi: string | null;
  /** Its own address on the web. */
  url: string | null;
  description: string | null;
  cover_path: string | null;
  language: string | null;
  subjects: string[];
  /** How many may have it at a time; null for any number, and then nobody borrows it. */
  digital_seats: number | null;
  loan_days: number;
  allow_download: boolean;
  /** Who finds it: everybody, or the kelderhall's members. */
  visibility: 'public' | 'members';
  status: 'draft' | 'published' | 'withdrawn';
  is_featured: boolean;
  published_at: string | null;
  created_at: string;
  updated_at: string;
}

export type AssetFormat = 'pdf' | 'docx' | 'epub' | 'audio' | 'video' | 'image' | 'link' | 'other';

/** A file or link of an item. */
export interface CatalogAsset {
  id: string;
  item_id: string;
  position: number;
  format: AssetFormat;
  label: string | null;
  /** Null where the item's own choice holds. */
  allow_download: boolean | null;
  external_url: string | null;
  file_path: string | null;
  size_bytes: number | null;
}

/** How far a user has read an item. */
export interface ReadingProgress {
  user_id: string;
  item_id: string;
  asset_id: string | null;
  kelderhall_id: string | null;
  /** The place, in the form of the asset's format. */
  locator: string | null;
  percent: number;
  updated_at: string;
}

/** A user's note or highlight on an item. */
export interface ReaderNote {
  id: string;
  item_id: string;
  user_id: string;
  kelderhall_id: string | null;
  asset_id: string | null;
  kind: 'highlight' | 'note';
  locator: string | null;
  /** The words that it belongs to. */
  anchor_text: string | null;
  comment: string | null;
  /** "resolved" for a note that is done with. */
  color: string | null;
  created_at: string;
  updated_at: string;
}

/** Items of a kelderhall, in an order. */
export interface Collection {
  id: string;
  kelderhall_id: string;
  name: string;
  slug: string | null;
  description: string | null;
  cover_path: string | null;
  visibility: 'public' | 'members' | 'staff';
  position: number;
  created_at: string;
  updated_at: string;
}

export interface CollectionLink {
  collection_id: string;
  item_id: string;
  position: number;
}

/** What classes, people of a role or a whole kelderhall are to read. */
export interface ReadingList {
  id: string;
  kelderhall_id: string;
  title: string;
  description: string | null;
  kind: string | null;
  visibility: 'members' | 'staff';
  created_at: string;
  updated_at: string;
}

export interface ReadingListLink {
  list_id: string;
  item_id: string;
  position: number;
  required: boolean;
  note: string | null;
}

export interface ReadingListTarget {
  list_id: string;
  target_type: 'class' | 'role' | 'kelderhall';
  /** A class's id, a role's name, or the kelderhall's id. */
  target_id: string;
}

export interface Borrow {
  id: string;
  kelderhall_id: string;
  item_id: string;
  user_id: string;
  status: 'active' | 'returned' | 'expired';
  borrowed_at: string;
  due_at: string;
  returned_at: string | null;
}

/** A place in the queue for an item. */
export interface Hold {
  id: string;
  kelderhall_id: string;
  item_id: string;
  user_id: string;
  /** Whoever's hold is "ready" may borrow the item until it expires. */
  status: 'waiting' | 'ready' | 'fulfilled' | 'cancelled' | 'expired';
  created_at: string;
  expires_at: string | null;
}

/** What a reader has reported about an item. */
export interface IssueReport {
  user_id: string;
  item_id: string;
  meta: { reason: string; comment: string };
  created_at: string;
}

/** A staff decision to take something out of the library. */
export interface Takedown {
  id: string;
  kelderhall_id: string;
  item_id: string | null;
  action: string;
  reason: string | null;
  actor_id: string;
  created_at: string;
}
