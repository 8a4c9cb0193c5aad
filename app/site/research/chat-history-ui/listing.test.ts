/*
 * Checks the listing, the snippets, the text to copy, the recall's target and the links, on small
 * libraries built in memory. One set of hits, with ids a to d, serves the first two tests, so a
 * change to an entry there can alter the expected values of both.
 */
import { expect, test, vi } from 'vitest';
import { DAY } from '../../lib/basics/dates';
import { listEntries } from '../core/entries';
import { folder, libraryOf, NOW, session } from '../core/test-library';
import { focusFor, itemText, listed, type Narrowing, NO_FILTERS, snippetFor, UNFILED } from './listing';
import { linkTo } from './passing-on';

/**
 * The sessions b, a and c come before the saved topic d, and the snippets and texts below are
 * expected in that order. They carry no matches, so each snippet must come from the entry itself.
 */
const hits = listEntries(
  libraryOf(
    [
      session('b', {
        mode: 'trace',
        folderId: 'f',
        updated: NOW - 8 * DAY,
        turns: [{ id: 't', q: 'Only asked' }],
      }),
      session('a', {
        kind: 'run',
        updated: NOW,
        turns: [
          { id: 't1', q: 'Why?', answer: 'So.' },
          { id: 't2' },
          { id: 't3', a: '## Head\n- **Bold** `code` [link](x)' },
        ],
      }),
      session('c', {
        mode: 'dr',
        kind: 'search',
        search: { q: 'law', total: 12, key: '', ts: 1, matches: [] },
      }),
    ],
    [{ id: 'd', n: 'd', mode: 'standard', cat: 'people', updated: NOW - 2 * DAY }],
    [folder('f')],
  ),
).map((item) => ({ item, matches: [] }));

// Each string is the ids in their expected order. By mode, d leads because 'standard' has no rank;
// as recent, b drops out, being 8 days old.
test.each<[Partial<Narrowing>, string]>([
  [{}, 'acdb'],
  [{ sort: 'oldest' }, 'bdca'],
  [{ sort: 'title' }, 'abcd'],
  [{ sort: 'mode' }, 'dacb'],
  [{ tab: 'chats' }, 'b'],
  [{ tab: 'topics' }, 'd'],
  [{ rail: { type: 'recent' } }, 'acd'],
  [{ rail: { type: 'folder', id: 'f' } }, 'b'],
  [{ filters: { ...NO_FILTERS, folder: UNFILED, mode: 'dr', pinned: 'no', sources: 'no' } }, 'c'],
])('%o lists %s', (narrowing, ids) => {
  const view: Narrowing = {
    tab: 'all',
    sort: 'newest',
    rail: { type: 'all' },
    filters: NO_FILTERS,
    ...narrowing,
  };
  // NOW is passed in, so that the recent rows don't depend on the day of the test.
  expect(
    listed(hits, view, NOW)
      .map(({ item }) => item.id)
      .join(''),
  ).toBe(ids);
});

test('each kind of entry has its snippet, and its text to copy', async () => {
  expect(hits.map(snippetFor)).toEqual([
    'Only asked',
    'Head Bold code link',
    'Search · law · 12 matches',
    'Saved topic · people',
  ]);
  const topics = [{ n: 'D', e: [{ t: 'Its fruit', r: ['JHN|15:4-5'] }] }];
  // Stands in for the loader of topic files, so that the topic's passages come without a request.
  vi.stubGlobal('self', { __qvLoadTopicFile: async () => topics });
  expect(await Promise.all(hits.map(({ item }) => itemText(item)))).toEqual([
    'Q: Only asked',
    'Q: Why?\nA: So.\n\nA: Head\n• Bold `code` [link](x)',
    'law',
    'd\nIts fruit: John 15:4-5',
  ]);
});

test('a recall goes to the first match that has a place', () => {
  const title = { field: 'title', snippet: '' } as const;
  expect(focusFor([title])).toBeNull();
  // The title match has no place, so the second match wins, though the third names a turn.
  expect(focusFor([title, { ...title, resultName: 'LAW' }, { ...title, turnId: 't' }])).toEqual({
    resultName: 'LAW',
  });
});

test('a saved topic has the address that every reader has, and a search that of this library', () => {
  const saved = [
    { id: 'x', n: 'GRACE' },
    { id: 'y', q: 'Grace' },
  ];
  const addresses = listEntries(libraryOf([], saved)).map(linkTo);
  // Sorted, so that the order in which the entries are listed doesn't matter.
  expect(addresses.sort()).toEqual(['/explorer/?item=y&mode=ai&q=Grace', '/explorer/?topic=GRACE']);
});
