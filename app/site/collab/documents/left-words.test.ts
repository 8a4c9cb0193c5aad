import { expect, test, vi } from 'vitest';
import { openBuilder, windowOf } from '../../../../tools/testing/simulated-builder';
import { createWorld, onPage, type Page } from '../../../../tools/testing/simulated-devices';
import { createSession } from '../../../../tools/testing/simulated-session';
import { normDoc } from '../../builder/core/normalise';
import { createAccount } from '../../shared/account/sync/test-device';
import type { CollabResource } from '../core/rows';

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

test('what was written in a window that closes before it has the session’s text comes into that by the other one', async () => {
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
  const type = async ({ builder }: Awaited<ReturnType<typeof openWindow>>, words: string) => {
    for (const letter of words) {
      builder.type(letter);
      await rest(100);
    }
  };

  const first = await openWindow();
  const sections = first.builder.share('row').sections.map(({ id, notes }) => ({ id, notes }));
  const row = { id: 'row', owner_id: 'ruth', resource_type: 'builder_doc', resource_id: 'd' };
  const shared = { ...row, share_mode: 'collaborate', snapshot: { sections } } as unknown as CollabResource;
  const session = createSession(shared, () => 20);
  const enter = (page: Page<unknown>) => {
    Object.assign(windowOf(page).CloudAccount ?? {}, {
      getSupabaseClient: () => session.client(page, 'ruth'),
    });
    onPage(page, () => windowOf(page).QvCollabDocuments?.enter(session.roomFor(page, 'ruth')));
  };
  enter(first.page);
  await rest(3000);

  const second = await openWindow();
  await type(second, ' In me.');
  await type(first, ' And I');
  second.builder.leave();
  world.crash(second.page);
  await type(first, ' in you.');
  await rest(5000);
  expect(first.builder.text()).toBe('Abide. In me. And I in you.');

  // What was left is brought in once.
  const third = await openWindow();
  enter(third.page);
  await rest(5000);
  expect(third.builder.text()).toBe('Abide. In me. And I in you.');
});
