import { expect, test, vi } from 'vitest';
import type { QvCollab } from '../../shared/collab';
import type { ToolEvent } from './events';
import { tellOfOthers } from './pin-buttons';

test('of what a tool tells, no more is shown than fits into a notice, all of it can be followed, and the own is no news', () => {
  let tell: (event: ToolEvent) => void = () => {};
  const collab = {
    participant: () => ({ user_id: 'ann' }),
    on(_: string, listener: typeof tell) {
      tell = listener;
      return () => {};
    },
  } as unknown as QvCollab;
  const notices: string[] = [];
  const followed: unknown[] = [];
  vi.stubGlobal('window', {
    Hub: {
      toastAction(message: string, _: string, follow: () => void) {
        notices.push(message);
        follow();
      },
    },
  });
  tellOfOthers(collab, {
    search: ({ query }, sender) => ({ message: `${sender}: ${query}`, follow: () => followed.push(query) }),
  });
  const query = 'G'.repeat(100_000);
  for (const from_uid of ['ann', 'ben'])
    tell({ type: 'search', data: { query }, from_uid, from_display: 'Ben', isVouchedFor: true });
  tell({ type: 'constructor', data: {}, from_uid: 'ben', from_display: 'Ben', isVouchedFor: true });
  vi.unstubAllGlobals();
  expect(notices).toEqual([`Ben: ${'G'.repeat(295)}…`]);
  expect(followed).toEqual([query]);
});
