/*
 * Checks what a page without a session yields: a 5000-character answer is cut to its first 4000.
 */
import { expect, test } from 'vitest';
import { type PageResearch, snapshotOfPage } from './snapshot';

const page: PageResearch = {
  origin: 'http://here',
  mode: 'ai',
  q: 'grace',
  category: 'all',
  matches: [],
  answer: '',
};

test('without a session the topics are sent, or else the beginning of the answer', () => {
  const answer = 'a'.repeat(5000);
  expect(snapshotOfPage({ ...page, answer }, 5).turns).toEqual([
    { id: 'turn-1', ts: 5, q: 'grace', a: 'a'.repeat(4000) },
  ]);
  // The long answer is passed here too, so the missing turns prove that a single match displaces
  // it.
  const found = snapshotOfPage({ ...page, answer, matches: [{ name: 'GRACE' }] });
  expect(found).toMatchObject({ kind: 'search', search: { q: 'grace', total: 1 } });
  expect(found).not.toHaveProperty('turns');
});
