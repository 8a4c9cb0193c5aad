/*
 * Checks which titles `find` gives for a single stored draft, with the browser's storage, locks
 * and channel replaced by stubs.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { followTypedTexts } from './typed-texts';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

const inLiveStudy = (doc: object) => ({
  ABC234: { docs: [{ id: 'd', title: 'Grace', ...doc }], removed: ['x'] },
});

test.each([
  ['qv_message_draft_v1', { title: 'Grace', body: '', category: 'note' }, ['The message that was begun']],
  ['qv_message_draft_v1', { title: '', body: '', category: 'note' }, []],
  [
    'zan_costudy_docs_v1',
    inLiveStudy({ body: 'Abide', hasWritten: true }),
    ['What was written in live studies'],
  ],
  ['zan_costudy_docs_v1', inLiveStudy({ body: 'Abide', ownerId: 'somebody' }), []],
  ['zan_costudy_docs_v1', inLiveStudy({ body: '', hasWritten: true }), []],
])('of %s with %j a sign-out would take %j', async (stored, draft, titles) => {
  vi.useFakeTimers();
  // Every other key gives null, the owner's too, so a live study text owned by `somebody` isn't
  // counted as the user's.
  const getItem = (key: string) => (key === stored ? JSON.stringify(draft) : null);
  vi.stubGlobal('window', { safeLS: { getItem }, dispatchEvent: () => true, addEventListener() {} });
  // `query` reports no locks, so `countOthers` gives 0 - 1 = -1. With 0 answers no window counts
  // as silent, and no untitled text joins the list.
  vi.stubGlobal('navigator', { locks: { request() {}, query: async () => ({}) } });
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
