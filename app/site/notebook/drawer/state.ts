import type { MeaningOf } from '../../lib/bible/passage-search';
import type { FrontEnd } from '../core/front-end';
import type { SortMode } from '../core/listing';

/** What the drawer shows. Only view and order outlast the page. */
export interface DrawerState {
  view: string;
  sortMode: SortMode;
  searchQuery: string;
  viewMode: 'list' | 'editor';
  /** The note in the editor, which the list marks. */
  noteId: string | undefined;
  xrefOpen: boolean;
  previewMode: boolean;
}

/** The drawer as its views and dialogs see it. */
export interface Drawer extends FrontEnd {
  readonly state: Readonly<DrawerState>;
  /** What scrolls below its head. */
  body: HTMLElement;
  /** Changes the state, and draws. */
  update(changes: Partial<DrawerState>): void;
  openTemplates(): void;
  /** Of what is searched. */
  meaningOf: MeaningOf;
}
