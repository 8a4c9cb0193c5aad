import { expect, test } from 'vitest';
import type { QvCollab } from '../../shared/collab';
import type { ToolEvent } from './events';
import { hearOthers } from './pin-buttons';

test('of what a tool tells, no more is heard than fits into a notice, and of the own nothing', () => {
  let tell: (event: ToolEvent) => void = () => {};
  const collab = {
    participant: () => ({ user_id: 'ann' }),
    on(_: string, listener: typeof tell) {
      tell = listener;
      return () => {};
    },
  } as unknown as QvCollab;
  const heard: unknown[] = [];
  hearOthers(collab, { search: ({ query, data }, sender) => heard.push([query, data, sender]) });
  for (const from_uid of ['ann', 'ben'])
    tell({ type: 'search', data: { query: 'G'.repeat(100_000), data: 5 }, from_uid, from_display: 'Ben' });
  expect(heard).toEqual([['G'.repeat(200), 5, 'Ben']]);
});
