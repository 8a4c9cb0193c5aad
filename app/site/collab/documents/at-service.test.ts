/*
 * Runs `createStoring` against a simulated table that already holds a later save, and checks that
 * the new page merges with it instead of being skipped for good.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { CollabResource } from '../core/rows';
import { createStoring } from './at-service';

afterEach(() => vi.unstubAllGlobals());

test('the owner’s next page, or another device, goes on with the copy of the whole text where the last one stopped', async () => {
  let row = { save: 6, edits: 'one two' };
  /** As the service does it: an earlier save that comes later is skipped. */
  const upsert = (next: typeof row) => {
    const isKept = next.save >= row.save;
    if (isKept) row = next;
    // An empty list is how the caller learns that its save was skipped.
    return { select: () => ({ abortSignal: async () => ({ data: isKept ? [{}] : [], error: null }) }) };
  };
  vi.stubGlobal('window', {
    CloudAccount: { getSupabaseClient: () => ({ from: () => ({ upsert }) }) },
  });
  const words = new Set(['three']);
  const takeSaved = async () => {
    for (const word of row.edits.split(' ')) words.add(word);
    return row.save;
  };
  const resource = { id: 'row', session_id: 'session' } as CollabResource;
  const storing = createStoring(resource, 'all', () => ({ edits: [...words].join(' ') }), takeSaved);
  storing.begin();
  storing.change();
  // Save 1 is below 6 and skipped; `takeSaved` adds the row's words and gives 6, so the second
  // round goes out as 7.
  await storing.store();
  expect(row).toMatchObject({ save: 7, edits: 'three one two' });
  expect(storing.isDue()).toBe(false);
});
