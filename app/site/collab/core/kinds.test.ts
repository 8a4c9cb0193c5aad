import { expect, test } from 'vitest';
import { liveDocumentsIn } from './kinds';
import type { CollabResource } from './rows';

test('a document that all write in is one for each owner, whoever else names its id', () => {
  const rows = [
    ['d_grace', 'eve', 'collaborate', 'Mine'],
    ['d_grace', 'ann', 'readonly', 'Grace'],
    ['d_grace', 'ann', 'collaborate', 'Grace, live'],
    ['d_faith', 'ben', 'collaborate', 'Faith'],
    ['d_faith', 'ben', 'collaborate', 'Faith again'],
    ['d_hope', 'ann', 'readonly', 'Hope'],
  ].map(([resource_id, owner_id, share_mode, title], index) => ({
    ...{ resource_id, owner_id, share_mode, title, resource_type: 'builder_doc' },
    // Eve comes after Ann has shared hers to be read, and before she lets all write in it.
    shared_at: new Date(1000 * (index === 0 ? 1.5 : index)).toISOString(),
  })) as CollabResource[];
  expect(liveDocumentsIn(rows).map(({ title }) => title)).toEqual(['Grace, live', 'Mine', 'Faith']);
});
