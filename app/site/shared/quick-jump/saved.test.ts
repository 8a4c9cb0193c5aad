import { expect, test } from 'vitest';
import { linkOf } from '../../lib/links/resource';
import { type SavedItem, savedGoalItems, savedRows } from './saved';

test('groups keep their order and give five rows each, until there are twenty', () => {
  const items = ['builder', 'apologetics', 'message-bank', 'journey', 'atlas'].flatMap((source) =>
    ['1', '2', '3', '4', '5', '6'].map((title) => ({ source, title })),
  );
  expect(savedRows(items).map(({ group, title }) => `${group} ${title}`)).toEqual(
    ['My Library', 'Studies', 'Messages', 'Apologetics'].flatMap((group) =>
      [1, 2, 3, 4, 5].map((n) => `${group} ${n}`),
    ),
  );
});

test('goals are found by title or note, whatever else was stored among them', () => {
  const goals = [
    null,
    { title: 'Letters', note: 'Read\n  Romans', targetDate: '2025-03-01' },
    { note: `romans ${'x'.repeat(90)}` },
    { title: 'Psalms' },
  ];
  expect(savedRows([{ source: 'journey' }, ...savedGoalItems(goals, 'ROMANS')])).toMatchObject([
    { title: 'Untitled', sub: 'Studies' },
    { title: 'Letters', sub: 'Goal · due 2025-03-01 · Read Romans', to: { address: '/journey/' } },
    { title: 'Untitled goal', sub: `Goal · romans ${'x'.repeat(66)}…` },
  ]);
  expect(savedGoalItems('broken', 'romans')).toEqual([]);
});

test.each<[SavedItem, string]>([
  [{ source: 'apologetics', url: '/apologetics/#cat=1' }, '/apologetics/#cat=1'],
  [{ source: 'builder', url: 'javascript:alert(1)', id: 'x', raw: { id: 'd 1' } }, '/builder/?doc=d%201'],
  [{ source: 'reading-plans', id: 'nt90' }, '/progress/?plan=nt90'],
  [{ source: 'strongs', id: 's', raw: { number: 'G26' } }, '/strongs/?s=G26'],
  [{ source: 'explorer', kind: 'chat', id: 'c', raw: { mode: 'dr' } }, '/explorer/#dr=c'],
  [{ source: 'explorer', kind: 'passage_guide', raw: { ref: 'Job 1' } }, '/explorer/#pg=Job%201'],
  [{ source: 'library', title: 'John 3:16' }, '/read/?ref=John%203%3A16'],
  [{ source: 'wordstudy' }, '/wordstudy/'],
  [{ source: 'constructor' }, '/my-library/index.html'],
])('%j opens %s', (item, address) => {
  expect(savedRows([item], linkOf)[0]?.to).toMatchObject({ address });
});
