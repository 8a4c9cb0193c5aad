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
  choose(choices: Partial<Choices>): void;
  /** Replaces the selection. All are also those that arrive later, as older items do. */
  select(ids: Iterable<string> | 'all'): void;
  /** Those that the grid lists. */
  selectedItems(): UnifiedItem[];
}

/** A count elsewhere leads to what it counts: "?kind=note,verse_note". */
export function newState(): ShelfState {
  const [kind = '', query = ''] = ['kind', 'q'].map(
    (name) => new URLSearchParams(location.search).get(name) ?? '',
  );
  return { view: 'grid', kind, collId: '', sort: 'newest', query, selected: new Set(), allItems: [] };
}

/** Where the page opens again at what is chosen, after a reload or in another pane. */
export function noteInAddress({ kind, query }: Pick<ShelfState, 'kind' | 'query'>): void {
  const url = new URL(location.href);
  for (const [name, value] of [
    ['kind', kind],
    ['q', query],
  ] as const) {
    if (value) url.searchParams.set(name, value);
    else url.searchParams.delete(name);
  }
  if (url.href !== location.href) history.replaceState(history.state, '', url);
}

export const isSignedIn = () => window.CloudAccount?.isSignedIn() ?? false;

const TOAST_MS = 2500;

export function toast(message: string): void {
  if (window.ZanLibrary) window.ZanLibrary.toast(message);
  else showNotice(message, TOAST_MS);
}
