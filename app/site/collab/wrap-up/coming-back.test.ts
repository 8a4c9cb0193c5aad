/*
 * Runs keepCopies over a document store that is a plain array and a shared text whose words the
 * test sets. Each call stands for one departure from the session. The first makes a copy, the user
 * then writes in it, and three more calls show that a single second copy takes in all that
 * follows.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { normDoc } from '../../builder/core/normalise';
import type { Doc } from '../../builder/core/types';
import type { CollabResource } from '../core/rows';
import { keepCopies } from './copies';

/**
 * Hoisted along with the mocks, whose factories would otherwise run before this array exists.
 */
const stored = vi.hoisted((): Doc[] => []);
vi.mock('../../lib/page/load-script', () => ({ loadScript: async () => true }));
vi.mock('../../builder/core/store/docs', () => ({
  openDocs: () => ({
    whole: async () => {},
    load: () => structuredClone(stored),
    add(doc: Doc) {
      stored.push(doc);
      return { doc, isKept: true };
    },
    save(doc: Doc) {
      const at = stored.findIndex(({ id }) => id === doc.id);
      stored[at] = structuredClone(doc);
      return true;
    },
  }),
}));
afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test('who writes in their copy and comes back has one more, with a name of its own, however often they leave', async () => {
  // Keeps the look for last words, which keepCopies plans after each call, from running in the
  // middle of the test.
  vi.useFakeTimers();
  let said = 'Abide.';
  const section = () => ({ id: 's', type: 'point', title: '', notes: said, verses: [] });
  const read = async () => ({
    sections: [section()],
    state: said,
    addTo: (sections: Doc['sections']) => sections.map((own) => ({ ...own, notes: said })),
  });
  vi.stubGlobal('localStorage', { getItem: () => null, setItem() {}, removeItem() {} });
  vi.stubGlobal('window', { QvCollabDocuments: { read }, CloudAccount: { getUser: () => ({ id: 'ben' }) } });
  const vine = { title: 'The True Vine', type: 'sermon' };
  const row = { id: 'row', resource_id: 'd', owner_id: 'ann', snapshot: vine, shared_at: '2026-01-02T19:30' };
  const leave = () => keepCopies([row as unknown as CollabResource], new Map([['ann', 'Ann']]));

  await leave();
  const own = normDoc(structuredClone(stored[0]));
  for (const section of own.sections) section.notes = 'Abide. For me alone.';
  stored[0] = own;
  // The first round adds copy 2, the next renews it because nobody has touched it, and the empty
  // one must change nothing.
  for (const more of [' In him.', ' Much fruit.', '']) {
    said += more;
    await leave();
  }
  expect(stored.map(({ sections }) => sections[0]?.notes)).toEqual([
    'Abide. For me alone.',
    'Abide. In him. Much fruit.',
  ]);
  expect(stored[1]?.title).toBe(`${stored[0]?.title} (2)`);
});
