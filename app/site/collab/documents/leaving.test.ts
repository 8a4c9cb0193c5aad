/*
 * Simulates two people in one shared document, each on a device of their own, and checks that what
 * one wrote during an outage reaches the other once he leaves. The test moves the fake clock
 * through `rest`, which lets waiting timers run. Ben's words go to the service by `store()`, and
 * Ann has them after `session.leave`.
 */
import { expect, test, vi } from 'vitest';
import * as Yjs from 'yjs';
import { createWorld, onPage } from '../../../../tools/testing/simulated-devices';
import { createSession } from '../../../../tools/testing/simulated-session';
import type { CollabResource } from '../core/rows';
import { createDocuments } from './documents';

vi.mock('../../lib/ui/overlays/notice', () => ({ toast() {} }));

test('the others have the words of somebody who leaves as soon as an outage is over', async () => {
  const snapshot = { sections: [{ id: 's', notes: 'Abide.' }] };
  const row = {
    id: 'row',
    owner_id: 'ann',
    resource_type: 'builder_doc',
    share_mode: 'collaborate',
    snapshot,
  };
  const session = createSession(row as unknown as CollabResource, () => 20);
  const world = createWorld({ accounts: new Map(), random: () => 0.5, createStores: () => ({}) });
  const rest = (ms: number) => vi.advanceTimersByTimeAsync(ms);
  async function enter(user: string) {
    const page = world.openPage(world.createDevice(0));
    const account = { getSupabaseClient: () => session.client(page, user) };
    Object.assign(page.window, { CloudAccount: account });
    const documents = onPage(page, () => createDocuments(session.roomFor(page, user), Yjs));
    await rest(5000);
    return { page, documents, text: () => documents.find('row')?.plain('s') };
  }
  const [ann, ben] = [await enter('ann'), await enter('ben')];
  ben.page.device.network = 'none';
  onPage(ben.page, () => ben.documents.find('row')?.writePlain('s', 'Abide. In me.'));
  await rest(5000);
  // His way to the others isn't open yet, and the service has what he wrote.
  ben.page.device.network = 'good';
  // The promise is kept and awaited only after the clock has moved, since timers it may wait for
  // stand still until then.
  const storing = onPage(ben.page, () => ben.documents.store());
  await rest(500);
  await storing;
  // Ann must still lack the words here, or the last check wouldn't show that his leaving brings
  // them.
  expect(ann.text()).toBe('Abide.');
  session.leave('ben');
  await rest(5000);
  expect(ann.text()).toBe('Abide. In me.');
});
