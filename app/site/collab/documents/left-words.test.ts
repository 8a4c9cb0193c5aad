import { expect, test, vi } from 'vitest';
import * as Yjs from 'yjs';
import { openBuilder, windowOf } from '../../../../tools/testing/simulated-builder';
import { createWorld, onPage, type Page } from '../../../../tools/testing/simulated-devices';
import { createSession } from '../../../../tools/testing/simulated-session';
import { normDoc } from '../../builder/core/normalise';
import { createAccount } from '../../shared/account/sync/test-device';
import type { CollabResource } from '../core/rows';
import { createDocuments } from './documents';

// What only draws has nothing to draw on here.
vi.mock('../../lib/ui/overlays/notice', () => ({ showNotice() {}, showNoticeAs() {}, toast() {} }));
vi.mock('../../lib/page/load-script', () => ({ loadScript: async () => true }));
vi.mock('../../builder/documents/history', () => ({
  asOneStep: (change: () => void) => change(),
  noteStep() {},
  noteWhereItLeads() {},
  settle() {},
}));
vi.mock('../../builder/documents/word-count', () => ({ updateWordCount() {} }));

const rest = (ms: number) => vi.advanceTimersByTimeAsync(ms);

/** Ruth's sermon is open in a window, and shared in a session that no page of hers has entered yet. */
async function share() {
  const account = createAccount();
  const sermon = normDoc({ id: 'd', created: 1, updated: 1, sections: [{ id: 's', notes: 'Abide.' }] });
  account.rows.set('sermon_builder_docs', { data: [sermon], updated_at: new Date(1).toISOString() });
  const world = createWorld({
    accounts: new Map([['ruth', account]]),
    random: () => 0.5,
    createStores: () => ({}),
  });
  const holdAlone = (...given: unknown[]) => (given.at(-1) as (lock: object) => unknown)({});
  vi.stubGlobal('navigator', { locks: { request: holdAlone } });
  vi.stubGlobal('document', {
    createTreeWalker() {},
    addEventListener() {},
    getElementById: (id: string) => window.document.getElementById(id),
  });
  vi.stubGlobal(
    'MutationObserver',
    class {
      observe() {}
      disconnect() {}
    },
  );
  const device = Object.assign(world.createDevice(0), { user: 'ruth' });
  const openWindow = async () => {
    const page = world.openPage(device);
    await rest(100);
    const builder = await openBuilder(page, 'd', 'Abide.');
    await rest(3000);
    return { page, builder };
  };

  const first = await openWindow();
  const sections = first.builder.share('row').sections.map(({ id, notes }) => ({ id, notes }));
  const row = { id: 'row', owner_id: 'ruth', resource_type: 'builder_doc', resource_id: 'd' };
  const shared = { ...row, share_mode: 'collaborate', snapshot: { sections } } as unknown as CollabResource;
  const session = createSession(shared, () => 20);
  function roomFor(page: Page<unknown>, user: string) {
    Object.assign(windowOf(page).CloudAccount ?? {}, { getSupabaseClient: () => session.client(page, user) });
    return session.roomFor(page, user);
  }

  return {
    first,
    openWindow,
    /** Opens a page that isn't the builder, in the session. */
    async openReader() {
      const page = world.openPage(device);
      await rest(100);
      vi.resetModules();
      Object.assign(page.window, { setTimeout: globalThis.setTimeout, Y: Yjs });
      await onPage(page, () => import('../../shared/collab-documents'));
      this.enter(page);
      await rest(3000);
    },
    enter(page: Page<unknown>) {
      onPage(page, () => windowOf(page).QvCollabDocuments?.enter(roomFor(page, 'ruth')));
    },
    close({ page, builder }: Awaited<ReturnType<typeof openWindow>>) {
      builder.leave();
      world.crash(page);
    },
    async type({ builder }: Awaited<ReturnType<typeof openWindow>>, words: string) {
      for (const letter of words) {
        builder.type(letter);
        await rest(100);
      }
    },
    /** Ben comes to the session, and can write at the end of the text. */
    async inviteBen() {
      const page = world.openPage(world.createDevice(0));
      const documents = onPage(page, () => createDocuments(roomFor(page, 'ben'), Yjs));
      await rest(1000);
      const text = () => documents.find('row')?.plain('s') ?? '';
      const write = (words: string) =>
        onPage(page, () => documents.find('row')?.writePlain('s', text() + words, (text() + words).length));
      return { text, write };
    },
  };
}

test('what was written in a window that closes before it has the session’s text comes into that by the other one', async () => {
  const { first, openWindow, enter, close, type } = await share();
  enter(first.page);
  await rest(3000);

  const second = await openWindow();
  await type(second, ' In me.');
  await type(first, ' And I');
  close(second);
  await type(first, ' in you.');
  await rest(5000);
  expect(first.builder.text()).toBe('Abide. In me. And I in you.');

  // What was left is brought in once.
  const third = await openWindow();
  enter(third.page);
  await rest(5000);
  expect(third.builder.text()).toBe('Abide. In me. And I in you.');
});

test('what was written before a window had the session’s text comes into that once by a page without a builder', async () => {
  const evening = await share();
  const ben = await evening.inviteBen();
  await evening.type(evening.first, ' In me.');
  await rest(1000);
  evening.close(evening.first);
  await evening.openReader();
  for (const words of [' Ben adds.', ' And more.']) {
    ben.write(words);
    await rest(3000);
  }
  expect(ben.text()).toBe('Abide. In me. Ben adds. And more.');
});
