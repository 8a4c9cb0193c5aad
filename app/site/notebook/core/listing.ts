import { byName } from '../../lib/basics/by-name';
import { onceEach } from '../../lib/basics/once-each';
import { asSearched, namedFirst } from '../../lib/basics/searched';
import { readAhead } from '../../lib/bible/own-texts';
import { type MeaningOf, partlyFound, searchWithPassages } from '../../lib/bible/passage-search';
import { readText, writeText } from '../../lib/store/storage';
import { ALL, ARCHIVED, resolveView, UNFILED } from './folders';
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

/** The counts of all views. Pages ask for them several times at every key. */
export const counts = onceEach((db: NotebookDb): NoteCounts => {
  const byFolder = Object.fromEntries(db.folders.map((name) => [name, 0]));
  const tally = { all: 0, unfiled: 0, archived: 0, byFolder };
  for (const { status, folder } of db.notes) {
    if (status === 'archived') {
      tally.archived++;
      continue;
    }
    tally.all++;
    if (folder) byFolder[folder] = (byFolder[folder] ?? 0) + 1;
    else tally.unfiled++;
  }
  return tally;
});

/** How many notes a view shows without a search. */
export function countIn(db: NotebookDb, view: string): number {
  const { all, unfiled, archived, byFolder } = counts(db);
  if (view === ALL) return all;
  if (view === UNFILED) return unfiled;
  return view === ARCHIVED ? archived : (byFolder[view] ?? 0);
}

const inOrder = onceEach((folders: string[]) => folders.toSorted(byName));

/** The folders' names as lists show them. Unlike their counts, no key that is typed into a note can change them. */
export const folderNames = ({ folders }: NotebookDb): string[] => inOrder(folders);

export const listFolders = onceEach((db: NotebookDb): FolderRow[] =>
  folderNames(db).map((name) => ({ name, count: countIn(db, name) })),
);

/** The notes of a view that hold the query, as they are shown: what is called so first, then the pinned ones. */
export function filterNotes(
  db: NotebookDb,
  { view, query, sort }: NoteFilter = {},
  meaningOf?: MeaningOf,
): NotebookNote[] {
  const shown = resolveView(view, db);
  const order = ORDERS[asSortMode(sort)];
  const notes = db.notes
    .filter((note) => isInView(note, shown))
    .sort((a, b) => Number(b.pinned === true) - Number(a.pinned === true) || order(a, b));
  // What holds only a part of the query comes in an order of its own.
  return query
    ? namedFirst(searchWithPassages(notes, query, noteWords, refsOf, meaningOf), query, ({ title }) => title)
    : notes;
}

/** What is said above those found, where they have only a part of the query. */
export const hintFor = (notes: NotebookNote[], query: string, meaningOf: MeaningOf) =>
  partlyFound(notes, query, noteWords, refsOf, meaningOf);

const ORDERS: Record<SortMode, (a: NotebookNote, b: NotebookNote) => number> = {
  updated: (a, b) => (b.updatedAt ?? 0) - (a.updatedAt ?? 0),
  created: (a, b) => (b.createdAt ?? 0) - (a.createdAt ?? 0),
  title: (a, b) => byName(a.title, b.title),
};

const refsOf = ({ refs, crossRefs = [] }: NotebookNote) => [...refs, ...crossRefs].map(({ ref }) => ref);

/** All by which a note is found, as it is written. No query has a line feed. */
export const foundBy = ({
  title,
  body,
  gift,
  encrypted,
  tags = [],
  refs,
  crossRefs = [],
}: NotebookNote): string =>
  [
    title,
    ...(encrypted ? [] : [body, gift]),
    ...tags,
    ...refs.flatMap(({ ref, text }) => [ref, text]),
    ...crossRefs.flatMap(({ ref, reason }) => [ref, reason]),
  ].join('\n');

/** The same for the search, which goes through all notes at every key. */
const noteWords = onceEach((note: NotebookNote) => asSearched(foundBy(note)));

/** To be called when the search gets the focus: else its first key would wait until all notes and the names of all books are read. */
export function prepareSearch(db: NotebookDb): void {
  filterNotes(db, { query: 'a' });
  readAhead(db.notes, noteWords, refsOf);
}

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
