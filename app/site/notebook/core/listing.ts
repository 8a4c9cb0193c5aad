import { onceEach } from '../../lib/basics/once-each';
import { asSearched } from '../../lib/basics/searched';
import { searchWithPassages } from '../../lib/bible/passage-search';
import { readText, writeText } from '../../lib/store/storage';
import { ALL, ARCHIVED, byName, resolveView, UNFILED } from './folders';
import type { NotebookDb, NotebookNote } from './types';

export type SortMode = 'updated' | 'created' | 'title';

export interface NoteFilter {
  view?: string;
  query?: string;
  sort?: string;
}

/** How many notes each view holds. Archived ones count as archived only, whatever their folder. */
export interface NoteCounts {
  all: number;
  unfiled: number;
  archived: number;
  byFolder: Record<string, number>;
}

export interface FolderRow {
  name: string;
  count: number;
}

export function isInView(note: NotebookNote, view: string): boolean {
  if (note.status === 'archived') return view === ARCHIVED;
  return view === ALL || view === (note.folder || UNFILED);
}

function countIn(db: NotebookDb, view: string): number {
  return db.notes.filter((note) => isInView(note, view)).length;
}

export function counts(db: NotebookDb): NoteCounts {
  return {
    all: countIn(db, ALL),
    unfiled: countIn(db, UNFILED),
    archived: countIn(db, ARCHIVED),
    byFolder: Object.fromEntries(db.folders.map((name) => [name, countIn(db, name)])),
  };
}

export function listFolders(db: NotebookDb): FolderRow[] {
  return db.folders.toSorted(byName).map((name) => ({ name, count: countIn(db, name) }));
}

/** The notes of a view that hold the query, as they are shown: the pinned ones first. */
export function filterNotes(db: NotebookDb, { view, query, sort }: NoteFilter = {}): NotebookNote[] {
  const shown = resolveView(view, db);
  const inView = db.notes.filter((note) => isInView(note, shown));
  const order = ORDERS[asSortMode(sort)];
  return (query ? searchWithPassages(inView, query, wordsOf, refsOf) : inView).sort(
    (a, b) => Number(b.pinned === true) - Number(a.pinned === true) || order(a, b),
  );
}

const ORDERS: Record<SortMode, (a: NotebookNote, b: NotebookNote) => number> = {
  updated: (a, b) => (b.updatedAt ?? 0) - (a.updatedAt ?? 0),
  created: (a, b) => (b.createdAt ?? 0) - (a.createdAt ?? 0),
  title: (a, b) => byName(a.title, b.title),
};

const refsOf = ({ refs, crossRefs = [] }: NotebookNote) => [...refs, ...crossRefs].map(({ ref }) => ref);

/** A note's words for the search, which goes through all notes at every key. No query has a line feed. */
const wordsOf = onceEach(({ title, body, tags = [], refs, crossRefs = [] }: NotebookNote) =>
  asSearched(
    [
      title,
      body,
      ...tags,
      ...refs.flatMap(({ ref, text }) => [ref, text]),
      ...crossRefs.flatMap(({ ref, reason }) => [ref, reason]),
    ].join('\n'),
  ),
);

export function asSortMode(sort: unknown): SortMode {
  return sort === 'created' || sort === 'title' ? sort : 'updated';
}

// The chosen view and order are stored, and so follow the user between the drawer and the page.
const VIEW_KEY = 'zan_nb_folder_v1';
const SORT_KEY = 'zan_nb_sort_v1';

/** The view that was chosen last. It is still to be resolved, since its folder may be gone. */
export const storedView = (): string => readText(VIEW_KEY) || ALL;
export const storeView = (view: string): void => void writeText(VIEW_KEY, view);
export const storedSort = (): SortMode => asSortMode(readText(SORT_KEY));
export const storeSort = (sort: SortMode): void => void writeText(SORT_KEY, sort);
