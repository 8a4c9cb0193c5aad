/*
 * Tests how a device follows the texts of its user's documents outside a session, through
 * `watchOwnTexts` and `closeTexts`. The room module and script loading are mocked, and `window`
 * and `localStorage` are stubbed with just what each test needs. Most tests catch the listener
 * given to `onSyncStatusChange` and call it themselves, which plays the part of the account
 * telling its news. What sessions exist is set in the shared `sessions` object, which is put back
 * after each test.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { QvCollab } from '../../shared/collab';
import { closeTexts, watchOwnTexts } from './watch';

const active = { session: { status: 'active' }, participant: {} };
/**
 * Keyed by status, as the mocked `findSession` looks it up. By default a session is going on and
 * none has ended.
 */
const sessions: { active?: object | undefined; ended?: object | undefined } = { active };

vi.mock('../../lib/page/load-script', () => ({ loadScript: async () => true }));
vi.mock('./room', () => ({
  sessionsWith: async () => ['session'],
  // Skips client, user and ids and takes the fourth argument, the status, as the key. `sessions`
  // is read at the call, so a test can change it after the mock is set up.
  findSession: async (...[, , , status]: string[]) => sessions[status as keyof typeof sessions],
  openBeside: () => ({ room: {}, close() {} }),
}));
afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
  // Both keys are written, since a test may have replaced either; otherwise an ended session would
  // reach into the next test.
  Object.assign(sessions, { active, ended: undefined });
});

test('a device that opens after a session looks for what others wrote last in the user’s documents and copies', async () => {
  const completeCopies = vi.fn();
  const stored = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, text: string) => void stored.set(key, text),
    removeItem: (key: string) => void stored.delete(key),
  });
  // Does nothing until `watchOwnTexts` has subscribed and the real listener takes its place, so
  // news told earlier would go unheard.
  let tellSynced = (_: { state: string }) => {};
  const updated = Date.now();
  const copyOf = { row: 'theirs', state: 'state', words: { s: 'name' } };
  // Two of the seven are expected in the stored list. "common" and "old" differ in how long ago
  // they were updated, and "own" has neither `liveText` nor `copyOf`. Of the three copies of
  // "theirs", "made of a copy" is the newest but lacks section "s", the one in `words`; "second
  // copy" (created 2) then comes before "copy" (created 1). The last one's `copyOf` has no state
  // or words.
  const docs = [
    { id: 'common', liveText: 'row names state', updated },
    { id: 'old', liveText: 'earlier names state', updated: 1 },
    { id: 'own', updated },
    { id: 'made of a copy', copyOf, sections: [{ id: 'other' }], created: 3, updated },
    { id: 'second copy', copyOf, sections: [{ id: 's' }], created: 2, updated },
    { id: 'copy', copyOf, sections: [{ id: 's' }], created: 1, updated },
    { id: 'brought to be read', copyOf: { row: 'brought' }, sections: [{ id: 's' }], updated },
  ];
  vi.stubGlobal('window', {
    addEventListener() {},
    BX_App: { docs: () => docs },
    CloudAccount: {
      ready: Promise.resolve(),
      isSignedIn: () => true,
      getUser: () => null,
      getSupabaseClient: () => null,
      getSyncStatus: () => ({ state: 'synced' }),
      onSyncStatusChange: (listener: typeof tellSynced) => {
        tellSynced = listener;
      },
    },
    QvCollabRoom: { completeCopies },
  });
  watchOwnTexts({ session: () => null, on() {} } as unknown as QvCollab);
  // The same news comes twice, yet `completeCopies` is expected once.
  for (let time = 0; time < 2; time++) tellSynced({ state: 'synced' });
  await vi.waitFor(() => expect(completeCopies).toHaveBeenCalledOnce());
  // The row is the first word of `liveText` for a document, and `copyOf.row` for a copy.
  expect(JSON.parse(stored.get('qv_collab_awaited_v1') ?? '')).toEqual([
    { row: 'row', copy: 'common', next: 0 },
    { row: 'theirs', copy: 'second copy', next: 0 },
  ]);
});

test('a device joins the text with the next news where what it takes for that couldn’t be loaded at first', async () => {
  let tellSynced = (_: { state: string }) => {};
  const enter = vi.fn();
  // Kept in a variable because the test changes it later: the stubbed `window` is this very
  // object, so `QvCollabDocuments` appears there once it is set.
  const page = {
    addEventListener() {},
    BX_App: { docs: () => [{ id: 'common', liveText: 'row names state', live: {}, updated: Date.now() }] },
    CloudAccount: {
      isSignedIn: () => true,
      getUser: () => ({ id: 'ruth' }),
      getSupabaseClient: () => ({}),
      getSyncStatus: () => ({ state: 'synced' }),
      onSyncStatusChange: (listener: typeof tellSynced) => {
        tellSynced = listener;
      },
    },
    QvCollabDocuments: undefined as object | undefined,
  };
  vi.stubGlobal('localStorage', { getItem: () => null });
  vi.stubGlobal('window', page);
  watchOwnTexts({ session: () => null, on() {} } as unknown as QvCollab);
  tellSynced({ state: 'synced' });
  // Lets the first attempt run to its end while `QvCollabDocuments` is still undefined. Set any
  // sooner, it could be found at once, and the second news would prove nothing.
  await new Promise((resolve) => setTimeout(resolve));
  page.QvCollabDocuments = { enter };
  tellSynced({ state: 'synced' });
  await vi.waitFor(() => expect(enter).toHaveBeenCalledOnce());
});

/** A page whose user writes on without a rest in a document of which it has just heard that all write in it. */
async function writeOn({ wasInSession = false, hasKnown = false } = {}) {
  // Comes before `watchOwnTexts`, so that the timers it sets are fake ones and the 5000 ms below
  // pass at once.
  vi.useFakeTimers();
  let tellOf = (_: { state: string }) => {};
  const heard = new Map<string, () => void>();
  const doc: { id: string; liveText: string; live?: object } = { id: 'common', liveText: 'row names state' };
  const live = { s: 'As the text has it.' };
  const texts = { enter: vi.fn(() => () => {}), has: () => true, settled: vi.fn(async () => {}) };
  vi.stubGlobal('localStorage', { getItem: () => null });
  vi.stubGlobal('window', {
    addEventListener() {},
    BX_App: { docs: () => [doc], markDirty() {} },
    CloudAccount: {
      isSignedIn: () => true,
      getUser: () => ({ id: 'ruth' }),
      getSupabaseClient: () => ({}),
      getSyncStatus: () => ({ state: 'syncing' }),
      cloudSaveNow: async () => {},
      onSyncStatusChange: (listener: typeof tellOf) => {
        tellOf = listener;
      },
    },
    QvCollabDocuments: texts,
  });
  const on = (name: string, listener: () => void) => void heard.set(name, listener);
  watchOwnTexts({ session: () => null, on } as unknown as QvCollab);
  if (hasKnown) doc.live = live;
  tellOf({ state: 'idle' });
  doc.live = live;
  if (wasInSession) heard.get('session_cleared')?.();
  tellOf({ state: 'syncing' });
  await vi.advanceTimersByTimeAsync(5000);
  return { ...texts, doc };
}

test('a device joins the text while its user writes on without a rest', async () => {
  const { enter, settled } = await writeOn();
  // One call of `enter` and none of `settled`: the session goes on, so the device stays in the
  // text.
  expect([enter, settled].map(({ mock }) => mock.calls.length)).toEqual([1, 0]);
});

test('what was written before a device had the text still comes to a session that has just ended', async () => {
  // Takes the active session away as well, so that only the ended one can be found.
  const endedAgo = (ms: number) => {
    const ended_at = new Date(Date.now() - ms).toISOString();
    Object.assign(sessions, {
      active: undefined,
      ended: { session: { status: 'ended', ended_at }, participant: {} },
    });
  };
  endedAgo(5000);
  const { enter, settled, doc } = await writeOn();
  // Here `settled` is called too, and `live` is gone from the document afterwards, unlike in a
  // session that goes on.
  expect([enter, settled].map(({ mock }) => mock.calls.length)).toEqual([1, 1]);
  expect(doc.live).toBeUndefined();

  // These words are the user's alone.
  expect((await writeOn({ wasInSession: true })).enter).not.toHaveBeenCalled();
  expect((await writeOn({ hasKnown: true })).enter).not.toHaveBeenCalled();
  // Ten minutes instead of five seconds. With the options at their defaults again, the age of the
  // end alone keeps the device out.
  endedAgo(600_000);
  expect((await writeOn()).enter).not.toHaveBeenCalled();
});

test('a device at which nobody sits asks the account once, some time after the end, for what was written elsewhere', async () => {
  vi.useFakeTimers();
  const cloudSaveNow = vi.fn();
  const doc = { id: 'common', liveText: 'row names state', live: {} };
  vi.stubGlobal('window', { BX_App: { docs: () => [doc], markDirty() {} }, CloudAccount: { cloudSaveNow } });
  // Closing the same row twice must still lead to a single save. It may not come within the first
  // 10 seconds, and has to have come by 70.
  for (let time = 0; time < 2; time++) closeTexts(['row']);
  await vi.advanceTimersByTimeAsync(10_000);
  expect(cloudSaveNow).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(60_000);
  expect(cloudSaveNow).toHaveBeenCalledOnce();
});
