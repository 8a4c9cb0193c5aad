import { afterEach, expect, test, vi } from 'vitest';
import type { QvCollab } from '../../shared/collab';
import { watchOwnTexts } from './watch';

vi.mock('../../lib/page/load-script', () => ({ loadScript: async () => true }));
vi.mock('./room', () => ({
  sessionsWith: async () => ['session'],
  findSession: async (...[, , , status]: string[]) => (status === 'active' ? { participant: {} } : undefined),
  openBeside: () => ({ room: {}, close() {} }),
}));
afterEach(() => vi.unstubAllGlobals());

test('a device that opens after a session looks for what others wrote last in the user’s documents', async () => {
  const completeCopies = vi.fn();
  const stored = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, text: string) => void stored.set(key, text),
    removeItem: (key: string) => void stored.delete(key),
  });
  let tellSynced = (_: { state: string }) => {};
  const updated = Date.now();
  const docs = [
    { id: 'common', liveText: 'row names state', updated },
    { id: 'old', liveText: 'earlier names state', updated: 1 },
    { id: 'own', updated },
  ];
  vi.stubGlobal('window', {
    addEventListener() {},
    BX_App: { docs: () => docs },
    CloudAccount: {
      ready: Promise.resolve(),
      isSignedIn: () => true,
      getUser: () => null,
      getSupabaseClient: () => null,
      onSyncStatusChange: (listener: typeof tellSynced) => {
        tellSynced = listener;
      },
    },
    QvCollabRoom: { completeCopies },
  });
  watchOwnTexts({ session: () => null, on() {} } as unknown as QvCollab);
  for (let time = 0; time < 2; time++) tellSynced({ state: 'synced' });
  await vi.waitFor(() => expect(completeCopies).toHaveBeenCalledOnce());
  expect(JSON.parse(stored.get('qv_collab_awaited_v1') ?? '')).toEqual([
    { row: 'row', copy: 'common', next: 0 },
  ]);
});

test('a device joins the text with the next news where what it takes for that couldn’t be loaded at first', async () => {
  let tellSynced = (_: { state: string }) => {};
  const enter = vi.fn();
  const page = {
    addEventListener() {},
    BX_App: { docs: () => [{ id: 'common', liveText: 'row names state', live: {}, updated: Date.now() }] },
    CloudAccount: {
      isSignedIn: () => true,
      getUser: () => ({ id: 'ruth' }),
      getSupabaseClient: () => ({}),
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
  await new Promise((resolve) => setTimeout(resolve));
  page.QvCollabDocuments = { enter };
  tellSynced({ state: 'synced' });
  await vi.waitFor(() => expect(enter).toHaveBeenCalledOnce());
});
