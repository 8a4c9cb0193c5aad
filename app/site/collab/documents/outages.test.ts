/*
 * Plays a shared document on simulated devices whose lines can be cut, and checks that what
 * somebody wrote still reaches the others. People enter one session, each on a page with its own
 * copy of the text. Time is a fake clock, so a test has to rest before it looks at what has come.
 */
import { expect, test, vi } from 'vitest';
import * as Yjs from 'yjs';
import { createWorld, onPage } from '../../../../tools/testing/simulated-devices';
import { createSession, SHARED } from '../../../../tools/testing/simulated-session';
import { createDocuments } from './documents';

vi.mock('../../lib/ui/overlays/notice', () => ({ toast() {} }));

const rest = (ms: number) => vi.advanceTimersByTimeAsync(ms);

/** Ann's document, in which whoever enters can write. */
function openSession() {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  const world = createWorld({ accounts: new Map(), random: () => 0.5, createStores: () => ({}) });
  const session = createSession(SHARED, () => 20);
  // Opens a page on a new device unless one is given: what a broken page left behind can only be
  // found by the next one on the same device.
  async function enter(user: string, device = world.createDevice(0)) {
    const page = world.openPage(device);
    const account = { getSupabaseClient: () => session.client(page, user) };
    Object.assign(page.window, { CloudAccount: account });
    const documents = onPage(page, () => createDocuments(session.roomFor(page, user), Yjs));
    await rest(5000);
    return {
      device: page.device,
      text: () => documents.find('row')?.plain('s'),
      type: (text: string) => onPage(page, () => documents.find('row')?.writePlain('s', text)),
      bring: (notes: string) => onPage(page, () => documents.find('row')?.bringNotes('s', notes)),
      store: () => onPage(page, documents.store),
      crash: () => world.crash(page),
    };
  }
  return { session, enter };
}

test('the others have the words of somebody who leaves as soon as an outage is over', async () => {
  const { session, enter } = openSession();
  const [ann, ben] = [await enter('ann'), await enter('ben')];
  ben.device.network = 'none';
  ben.type('Abide. In me.');
  await rest(5000);
  // The service has what he wrote before his way to the others is open.
  ben.device.network = 'good';
  // The promise is held, not awaited at once: storing may wait for timers, and the clock stands
  // still until the rest below.
  const storing = ben.store();
  await rest(500);
  await storing;
  expect(ann.text()).toBe('Abide.');
  session.leave('ben');
  await rest(5000);
  expect(ann.text()).toBe('Abide. In me.');
});

test('what the owner’s other device has written is in the text, though the line is cut a moment later', async () => {
  const { enter } = openSession();
  const ann = await enter('ann');
  ann.bring('Abide. In me.');
  // Ann's line stays down after this, so Ben can only get what has left her page within these 100
  // ms.
  await rest(100);
  ann.device.network = 'none';
  expect((await enter('ben')).text()).toBe('Abide. In me.');
});

test('a page that breaks down in mid-word leaves its letters to the next one, and that tells them', async () => {
  const { enter } = openSession();
  const [ann, ben] = [await enter('ann'), await enter('ben')];
  const sentence = 'Abide. On the old coat st';
  // Each write gives the whole text so far: first “Abide.” with `end` at 6, then one letter more
  // every 110 ms, up to 25.
  for (let end = 'Abide.'.length; end <= sentence.length; end++) {
    ben.type(sentence.slice(0, end));
    await rest(110);
  }
  ben.crash();
  const next = await enter('ben', ben.device);
  expect([next.text(), ann.text()]).toEqual([sentence, sentence]);
});
