import { expect, test } from 'vitest';
import { session } from '../../research/core/test-library';
import { type PageResearch, snapshotOfPage, snapshotOfSession } from './snapshot';

const page: PageResearch = {
  origin: 'http://here',
  mode: 'ai',
  q: 'grace',
  category: 'all',
  matches: [],
  answer: '',
};

test('a session sends its last twelve turns and 25 plain matches', () => {
  const turns = Array.from({ length: 30 }, (_, index) => ({ id: `t${index}` }));
  const matches = ['HOPE', { name: 'GRACE', refs: '7', score: 3 }, ...Array(38).fill({ name: 'LOVE' })];
  const search = { q: 'favour', key: 'private', matches, total: 40, ts: 1 };
  const snapshot = snapshotOfSession(session('c1', { title: '', turns, search }), page);

  expect(snapshot).toMatchObject({
    title: 'favour',
    sourceUrl: 'http://here/explorer/?item=c1',
    turns: turns.slice(18),
  });
  expect(snapshot.search).toEqual({
    q: 'favour',
    total: 40,
    ts: 1,
    matches: [
      { name: 'HOPE' },
      { name: 'GRACE', refs: 7, entries: 0 },
      ...Array(23).fill({ name: 'LOVE', refs: 0, entries: 0 }),
    ],
  });
});

test('without a session the topics are sent, or else the beginning of the answer', () => {
  const answer = 'a'.repeat(5000);
  expect(snapshotOfPage({ ...page, answer }, 5).turns).toEqual([
    { id: 'turn-1', ts: 5, q: 'grace', a: 'a'.repeat(4000) },
  ]);
  const found = snapshotOfPage({ ...page, answer, matches: [{ name: 'GRACE' }] });
  expect(found).toMatchObject({ kind: 'search', search: { q: 'grace', total: 1 } });
  expect(found).not.toHaveProperty('turns');
});
