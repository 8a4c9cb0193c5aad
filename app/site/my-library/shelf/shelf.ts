import { isWithoutAccount } from '../../lib/store/account';
import { showNotice } from '../../lib/ui/overlays/notice';
import type { MyLibraryData, UnifiedItem } from '../data/types';

/** What the user has chosen to see. None of it outlasts the page. */
export interface Choices {
  view: 'grid' | 'list';
  /** Empty for all kinds; several are parted by commas. */
  kind: string;
  /** Empty for all items. */
  collId: string;
  sort: 'newest' | 'oldest' | 'az';
  /** As it was typed. */
  query: string;
}

export interface ShelfState extends Choices {
  /** Also the ids that the grid doesn't list at present. */
  selected: ReadonlySet<string>;
  /** What the grid lists, in its order. */
  allItems: UnifiedItem[];
}

/** The page, as its parts know it. What changes through `data` is drawn by itself. */
export interface Shelf {
  data: MyLibraryData;
  state: Readonly<ShelfState>;
  /** Whoever chooses a kind or a collection is done with the search. */
  choose(choices: Partial<Choices>): void;
  /** Replaces the selection. All are also those that arrive later, as older items do. */
  select(ids: Iterable<string> | 'all'): void;
  /** Those that the grid lists. */
  selectedItems(): UnifiedItem[];
}

const inAddress = (name: string) => new URLSearchParams(location.search).get(name) ?? '';

/** A count elsewhere leads to what it counts: "?kind=note,verse_note". */
export function newState(): ShelfState {
  const [kind, query] = [inAddress('kind'), inAddress('q')];
  return { view: 'grid', kind, collId: '', sort: 'newest', query, selected: new Set(), allItems: [] };
}

/** What the list is narrowed to. A search goes through the whole library, and the choice rests meanwhile. */
export const narrowedTo = ({ query, kind, collId }: Choices) =>
  query ? { kind: '', collId: '' } : { kind, collId };

/** The chosen collection, while it is there: after a reload it comes with the sign-in, and it may be deleted elsewhere. */
export const collectionIn = (data: MyLibraryData): string =>
  data.getCollections().find(({ id }) => id === inAddress('coll'))?.id ?? '';

/** Collections are an account's. Whose sign-in has merely ended goes on with theirs, as in all tools. */
export const hasCollections = () => !isWithoutAccount();

export const isSignedIn = () => window.CloudAccount?.isSignedIn() ?? false;

const TOAST_MS = 2500;

export function toast(message: string): void {
  if (window.ZanLibrary) window.ZanLibrary.toast(message);
  else showNotice(message, TOAST_MS);
}
