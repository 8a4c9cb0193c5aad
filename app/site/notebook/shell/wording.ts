/*
 * Gives the words for a view and a search: the view's label, what an empty list or editor says,
 * and how long a text is. A table holds the texts of the views that are no folders. Whatever isn't
 * in it is taken for a folder's name and gets general words.
 */
import { countOf } from '../../lib/basics/wording';
import { phrase } from '../../lib/page/translate';
import { ALL, ARCHIVED, UNFILED } from '../core/folders';
import { countNoteWords } from '../core/text/word-count';

const VIEWS = new Map([
  [ALL, { label: 'All', emptyTitle: 'No notes yet', emptyList: 'No notes yet.' }],
  [UNFILED, { label: 'Unfiled', emptyTitle: 'No notes in Unfiled', emptyList: 'No unfiled notes.' }],
  [ARCHIVED, { label: 'Archived', emptyTitle: 'No notes in Archived', emptyList: 'No archived notes.' }],
]);

/**
 * The table has nothing for a folder, so the name its user gave it is shown as it is,
 * untranslated.
 */
export const viewLabel = (view: string): string => phrase(VIEWS.get(view)?.label ?? '') || view;

export function emptyTitle(view: string, query: string): string {
  return query
    ? phrase`No matches for ‘${query}’`
    : phrase(VIEWS.get(view)?.emptyTitle ?? 'No notes in this folder');
}

export function emptyListText(view: string, query: string): string {
  // A search passes over the table: in Archived, a vain search for x gives “No matches for ‘x’.”,
  // with the full stop added here.
  const text = query ? undefined : VIEWS.get(view)?.emptyList;
  return text ? phrase(text) : `${emptyTitle(view, query)}.`;
}

/** Where notes were moved to. */
export const targetLabel = (folder: string): string => (folder ? `"${folder}"` : 'Unfiled');

export const wordsLabel = (text: string): string => countOf(countNoteWords(text), 'word');

/** How long a text is: "1 word · 3 chars". */
export const wordCount = (text: string): string =>
  `${wordsLabel(text)} · ${countOf(text.trim().length, 'char')}`;
