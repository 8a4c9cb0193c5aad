/*
 * Checks how named split layouts are saved, merged and read back from storage. One saved workspace
 * is the common start, and the lists made from it with later, equal and earlier clocks serve the
 * merge check and the tests.
 */
import { expect, test } from 'vitest';
import { checkMerge } from '../../../../tools/testing/merge';
import { DEFAULT_LAYOUT } from './layout';
import { withSaved, workspacesStore } from './workspaces';

const acts = withSaved([], 'Acts Study', DEFAULT_LAYOUT, 1000);

checkMerge('workspaces', workspacesStore, {
  acts,
  'saved again': withSaved(acts, 'ACTS STUDY', { ...DEFAULT_LAYOUT, r: 60 }, 2000),
  'saved again elsewhere at that moment': withSaved(acts, 'Acts Study', { ...DEFAULT_LAYOUT, r: 40 }, 2000),
  'one more': withSaved(acts, 'Romans', DEFAULT_LAYOUT, 1100),
});

test('saved again, a workspace keeps its id, name and place, and is later even by a clock that is behind', () => {
  const two = withSaved(acts, 'Romans', DEFAULT_LAYOUT, 1100);
  // The clock says 5, far behind the first save at 1000, so the time becomes 1001; `r` is rounded
  // from 43.27 to 43.
  const saved = withSaved(two, 'acts study', { ...DEFAULT_LAYOUT, r: 43.27 }, 5);
  expect(saved).toEqual([{ ...acts[0], r: 43, ts: 1001 }, two[1]]);
  expect(workspacesStore.merge(saved, two)).toEqual(saved);
});

test('what is stored is repaired where it can be', () => {
  const stored = [null, { id: 'nameless' }, { name: 'Old', L: '/atlas/', R: 7, r: 90, orient: 'COL' }];
  expect(workspacesStore.parse(stored)).toEqual([
    { ...DEFAULT_LAYOUT, id: 'ws_old', name: 'Old', ts: 0, L: '/atlas/' },
  ]);
});
