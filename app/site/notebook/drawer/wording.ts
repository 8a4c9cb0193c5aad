/*
 * Turns a view, a search, a time or a note into the short text shown for it, with the built-in
 * views' labels and empty lines in one map.
 */
import { numericDate, relativeTime } from '../../lib/basics/dates';
import { withEllipsis } from '../../lib/basics/wording';
import { phrase } from '../../lib/page/translate';
import { ALL, ARCHIVED, UNFILED } from '../core/folders';
import { excerptOf } from '../core/text/excerpt';
import type { NotebookNote } from '../core/types';

const SNIPPET_LENGTH = 90;

const VIEWS = new Map([
  [ALL, { label: 'All notes', empty: 'No notes yet' }],
  [UNFILED, { label: 'Unfiled', empty: 'No notes in Unfiled' }],
  [ARCHIVED, { label: 'Archived', empty: 'Nothing archived' }],
]);

export function viewLabel(view: string): string {
  // A view outside the map is shown as it stands, untranslated.
  const known = VIEWS.get(view);
  return known ? phrase(known.label) : view;
}

export function emptyLine(view: string, query: string): string {
  // A query wins over the view, so a search in an empty folder still says that nothing matched.
  return query
    ? phrase`No matches for “${query}”`
    : phrase(VIEWS.get(view)?.empty ?? 'No notes in this folder');
}

export function relTime(time: number | undefined): string {
  return relativeTime(time, { rounded: true, date: numericDate });
}

export function snippet(note: NotebookNote): string {
  return withEllipsis(excerptOf(note), SNIPPET_LENGTH);
}
