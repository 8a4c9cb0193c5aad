import type { MenuRow } from '../../lib/ui/overlays/menu';
import type { ChatFolder, LibraryEntry, LibraryHit } from '../core/types';
import { type Narrowing, NO_FILTERS } from './listing';

/** How the user looks at the library. It lasts as long as the page. */
export interface ViewState extends Narrowing {
  query: string;
  filtersOpen: boolean;
  railCollapsed: boolean;
  selectMode: boolean;
  /** The ids of the selected entries, also of those that are no longer listed. */
  selected: ReadonlySet<string>;
}

export const firstViewState = (): ViewState => ({
  query: '',
  tab: 'all',
  sort: 'newest',
  rail: { type: 'all' },
  filters: NO_FILTERS,
  filtersOpen: false,
  railCollapsed: false,
  selectMode: false,
  selected: new Set(),
});

/** The library as it was last read. */
export interface Contents {
  entries: LibraryEntry[];
  folders: ChatFolder[];
  /** The ids of the current sessions. */
  activeIds: ReadonlySet<string | null>;
  /** Known a moment after the first rows are on screen: to weigh a full library would hold them up. */
  kilobytes?: number;
}

/** The drawer, as its views and actions know it. */
export interface Drawer {
  view: Readonly<ViewState>;
  contents: Contents;
  /** What is listed, in its order; none while the library is being read. */
  hits: LibraryHit[] | undefined;
  change(view: Partial<ViewState>): void;
  /** Runs many changes of the library, and draws once. */
  batch(changes: () => void): void;
  /** Opens the menu at its button, or closes it there. */
  toggleMenu(button: Element, rows: MenuRow[]): void;
  close(): void;
}
