/*
 * Checks how often and when a page broadcasts, with Yjs documents on simulated devices in one
 * shared session. Each test first lets 5 s pass, so that the opening exchange is over. Then either
 * another user floods the page with questions, or its own user types, and the calls of the spied
 * broadcast tell the outcome.
 */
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
  // Drops what the opening sent, so that only the replies to the flood count.
  said.mockClear();
  for (let turn = 0; turn < 100; turn++) {
    const known = btoa(String.fromCharCode(1, turn + 1, 1));
    // A new page name each turn makes each question another window's, and a new known keeps it
    // from passing for one already asked. Of m0 to m3, waiting together, m1 to m3 stay.
    mal.room.broadcast('mirror_content_request', { row: 'row', page: `m${turn}`, known });
    await vi.advanceTimersByTimeAsync(10);
  }
  expect(said.mock.calls.length).toBeLessThan(20);
});

test('a word reaches the others as soon as it is whole, be it the last one for now', async () => {
  const world = createWorld({ accounts: new Map(), random: () => 0.5, createStores: () => ({}) });
  const session = createSession(SHARED, () => 20);
  const page = world.openPage(world.createDevice(0));
  Object.assign(page.window, { CloudAccount: { getSupabaseClient: () => session.client(page, 'ben') } });
  const room = session.roomFor(page, 'ben');
  const documents = onPage(page, () => createDocuments(room, Yjs));
  await vi.advanceTimersByTimeAsync(5000);
  /** Types letter by letter, and tells how long the first ones took to leave. */
  async function timeFor(words: string): Promise<number> {
    const begun = Date.now();
    let time = 0;
    vi.spyOn(room, 'broadcast').mockImplementation(() => {
      // Keeps the first broadcast alone; later ones find a time other than 0.
      time ||= Date.now() - begun;
    });
    const live = documents.find('row');
    for (const letter of words) {
      onPage(page, () => live?.writePlain('s', live.plain('s') + letter));
      await vi.advanceTimersByTimeAsync(100);
    }
    // Lets all that waits leave, or a timer still running would shorten the next measurement.
    await vi.advanceTimersByTimeAsync(3000);
    return time;
  }
  // The last letter comes at 400 ms and its word counts as ended at 900, so the timer set by the
  // first letter sends at 1500.
  expect(await timeFor(' Amen')).toBe(1500);
  // There the second word isn’t whole after 1.5 s.
  expect(await timeFor(' his steadfastness so')).toBe(1800);
});
