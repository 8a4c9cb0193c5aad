import { expect, test } from 'vitest';
import { savedGoalItems, savedRows } from './saved';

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
    { id: 'goal_1', title: 'Letters', note: 'Read\n  Romans', targetDate: '2025-03-01' },
    { note: `romans ${'x'.repeat(90)}` },
    { title: 'Psalms' },
  ];
  expect(savedRows([{ source: 'journey' }, ...savedGoalItems(goals, 'ROMANS')])).toMatchObject([
    { title: 'Untitled', sub: 'Studies' },
    {
      title: 'Letters',
      sub: 'Goal · due 2025-03-01 · Read Romans',
      to: { address: '/journey/#goal=goal_1' },
    },
    { title: 'Untitled goal', sub: `Goal · romans ${'x'.repeat(66)}…` },
  ]);
  expect(savedGoalItems('broken', 'romans')).toEqual([]);
});

test('an item opens at its own address, and one without any in My Library', () => {
  const rows = savedRows([{ source: 'apologetics', url: '/apologetics/#cat=1' }, { source: 'constructor' }]);
  expect(rows.map(({ to }) => to)).toEqual([
    { address: '/my-library/index.html' },
    { address: '/apologetics/#cat=1' },
  ]);
});
