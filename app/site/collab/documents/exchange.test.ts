import { expect, test, vi } from 'vitest';
import * as Yjs from 'yjs';
import { createWorld, onPage } from '../../../../tools/testing/simulated-devices';
import { createSession, SHARED } from '../../../../tools/testing/simulated-session';
import { createDocuments } from './documents';

vi.mock('../../lib/ui/overlays/notice', () => ({ toast() {} }));

test('whoever asks for a text on and on leaves the others room to speak', async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const world = createWorld({ accounts: new Map(), random: () => 0.5, createStores: () => ({}) });
  const session = createSession(SHARED, () => 20);
  const enter = (user: string) => {
    const page = world.openPage(world.createDevice(0));
    Object.assign(page.window, { CloudAccount: { getSupabaseClient: () => session.client(page, user) } });
    return { page, room: session.roomFor(page, user) };
  };
  const [ann, mal] = [enter('ann'), enter('mal')];
  const said = vi.spyOn(ann.room, 'broadcast');
  onPage(ann.page, () => createDocuments(ann.room, Yjs));
  await vi.advanceTimersByTimeAsync(5000);
  said.mockClear();
  for (let turn = 0; turn < 100; turn++) {
    const known = btoa(String.fromCharCode(1, turn + 1, 1));
    mal.room.broadcast('mirror_content_request', { row: 'row', page: `m${turn}`, known });
    await vi.advanceTimersByTimeAsync(10);
  }
  expect(said.mock.calls.length).toBeLessThan(20);
});
