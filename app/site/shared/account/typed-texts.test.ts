import { afterEach, expect, test, vi } from 'vitest';
import { followTypedTexts } from './typed-texts';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test.each([
  [{ title: 'Grace', body: '', category: 'note' }, ['The message that you have begun']],
  [{ title: '', body: '', category: 'note' }, []],
])('of a message with %j a sign-out would take %j', async (draft, titles) => {
  vi.useFakeTimers();
  const getItem = (key: string) => (key === 'qv_message_draft_v1' ? JSON.stringify(draft) : null);
  vi.stubGlobal('window', { safeLS: { getItem }, dispatchEvent: () => true });
  vi.stubGlobal(
    'BroadcastChannel',
    class extends EventTarget {
      postMessage() {}
    },
  );
  const found = followTypedTexts().find();
  await vi.runAllTimersAsync();
  expect(await found).toEqual(titles);
});
