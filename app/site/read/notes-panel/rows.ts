import { onceEach } from '../../lib/basics/once-each';
import { asSearched } from '../../lib/basics/searched';
import { englishName } from '../../lib/bible/books';
import { type MeaningOf, partlyFound, searchWithPassages } from '../../lib/bible/passage-search';
import { phrase } from '../../lib/page/translate';
import type { Position } from '../core/address';

/** A note, a highlight or a bookmark, as the panel lists it. */
export interface NotesPanelRow {
  kind: 'note' | 'highlight' | 'bookmark';
  /** A note's verse ("JHN.3.16"), or the item's id in the library. */
  id: string;
  /** Missing for a reference that names no book. */
  place: Position | null;
  /** In English. It is shown in the page's language. */
  ref: string;
  text: string;
  /** Those of a marked verse, once somebody has searched. */
  words?: string;
  /** What is searched of it, as soon as that is made. */
  searched?: string;
  tags: string[];
  /** The name of a highlight's colour. */
  color: string;
  /** 0 when unknown. */
  at: number;
  /** A note that holds something typed and not saved yet. */
  isUnsaved?: true;
}

export interface Filters {
  type: 'all' | NotesPanelRow['kind'];
  /** A book's id; empty for all books. */
  book: string;
  /** In lower case; empty for any. */
  tag: string;
  /** As it was typed. */
  search: string;
}

/** What a filter can be set to, and how that is called. */
export type Choices = [value: string, label: string][];

/** What the panel shows of all rows. */
export interface Listing {
  filters: Filters;
  books: Choices;
  tags: Choices;
  /** The rows that pass the filters, newest first. */
  rows: NotesPanelRow[];
  /** What is said above them, where they have only a part of the search. */
  hint?: string | undefined;
}

/** The rows that pass the filters. One for a book or tag that no longer occurs is taken off. */
export function listRows(all: NotesPanelRow[], wanted: Filters, meaningOf?: MeaningOf): Listing {
  const { books, tags, newestFirst } = surveyOf(all);
  const offered = (choices: Choices, chosen: string) =>
    choices.some(([value]) => value === chosen) ? chosen : '';
  const filters = { ...wanted, book: offered(books, wanted.book), tag: offered(tags, wanted.tag) };
  const passing = newestFirst.filter((row) => passes(row, filters));
  const searched = filters.search.trim();
  const rows = searched ? searchWithPassages(passing, searched, wordsOf, refsOf, meaningOf) : passing;
  return { filters, books, tags, rows, hint: partlyFound(rows, searched, wordsOf, refsOf, meaningOf) };
}

/** What no filter changes. There may be thousands of rows, and they are filtered anew at every key. */
const surveyOf = onceEach((all: NotesPanelRow[]) => ({
  books: choices(
    [...new Set(all.flatMap(({ place }) => place?.bid ?? []))].map((id) => [id, englishName(id)]),
  ),
  // Tags count as one when only their case differs.
  tags: choices([...new Set(all.flatMap(({ tags }) => tags))].map((tag) => [tag.toLowerCase(), tag])),
  newestFirst: all.toSorted((a, b) => b.at - a.at),
}));

const refsOf = ({ ref }: NotesPanelRow) => [ref];

/**
 * What is searched of a row. To make it for thousands takes longer than a key may, so it is best made before one; and they are found sooner
 * on the rows than beside them.
 */
export function wordsOf(row: NotesPanelRow): string {
  const { ref, text, words = '', tags } = row;
  row.searched ??= asSearched(`${phrase(ref)} ${ref} ${text} ${words} ${tags.join(' ')}`);
  return row.searched;
}

function choices(found: Choices): Choices {
  return [...new Map(found)].sort(([, a], [, b]) => a.localeCompare(b));
}

function passes({ kind, place, tags }: NotesPanelRow, { type, book, tag }: Filters): boolean {
  return (
    (type === 'all' || kind === type) &&
    (!book || place?.bid === book) &&
    (!tag || tags.some((own) => own.toLowerCase() === tag))
  );
}
