/*
 * Checks how a history search becomes a library record, with the items passed in by hand so that
 * neither page nor storage is needed. A new search takes its id from its question and filters, and
 * a repeat takes over the earlier record.
 */
import { expect, test } from 'vitest';
import { withSaved } from '../../research/core/saved';
import { normalizeSaved } from '../../topics/core/saved-items';
import { DEFAULT_FILTERS, normalizeFilters, offeredFilters } from './filters';
import { savedSearch } from './saved-search';

test('a search has the same id on every device', () => {
  expect(savedSearch([], 'abc', DEFAULT_FILTERS).id).toBe('search_1pv7uuv');
});

// The first case matches by key, once case and punctuation are gone. The second has another key,
// and matches because the question is the same.
test.each([
  ['in other words', 'who built masada', DEFAULT_FILTERS],
  ['with other filters', 'Who built Masada?', { ...DEFAULT_FILTERS, era: 'second_temple' }],
])('repeated %s, it stays one item with its folder, tags and pin', (_, q, filters) => {
  const marks = { tags: ['Herod'], pinned: true, folderId: 'f1' };
  // The times 1 and 2 stand in for the clock.
  const first = normalizeSaved({ ...savedSearch([], 'Who built Masada?', DEFAULT_FILTERS, 1), ...marks });
  const { list } = withSaved([first], savedSearch([first], q, filters, 2), 2);
  expect(list).toMatchObject([{ ...marks, id: first.id, created: 1, updated: 2, q, filters }]);
});

test('filters are read by their older names too, and the screen takes only what it offers', () => {
  const stored = { era: 'medieval', filters: { cat: 'church', source: 'map', region: 'mars' } };
  expect(normalizeFilters(stored)).toEqual({
    category: 'church',
    era: 'all',
    sourceType: 'map',
    region: 'mars',
  });
  expect(offeredFilters(stored).region).toBe('all');
});
