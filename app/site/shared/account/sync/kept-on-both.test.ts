import { expect, test } from 'vitest';
import { onPage } from '../../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../../tools/testing/two-devices';
import {
  type LibraryItem,
  libraryStore,
  visibleItems,
  withNewMark,
  withoutMark,
} from '../../../highlights/core/items';
import { createStore } from '../../../lib/store/synced-store';
import { marked, started, stopped } from '../../../reading-plans/core/changes';
import { readingPlansStore } from '../../../reading-plans/core/form';
import { progressIn } from '../../../reading-plans/core/progress';
import type { PlansChange, ReadingPlanState } from '../../../reading-plans/core/types';

const mark = { type: 'highlight', ref: 'Ruth 2:12' };

test('a verse that two devices have highlighted apart loses both highlights at once, and takes a new one', async () => {
  const { home, away, meet, rest } = openTwoDevices(() => createStore(libraryStore));
  const change = (page: typeof home, make: (items: LibraryItem[]) => LibraryItem[]) =>
    onPage(page, () => {
      const { read, write } = page.stores;
      write({ ...read(), items: make(read().items) });
    });
  const highlight = (page: typeof home, id: string) =>
    change(page, (items) =>
      withNewMark(items, { ...mark, id, color: 'yellow', note: '', tool: 'read', at: Date.now() }),
    );
  const shown = () => onBoth([home, away], ({ read }) => visibleItems(read().items).map(({ id }) => id));
  await meet();
  for (const { device } of [home, away]) device.network = 'none';
  highlight(home, 'a');
  await rest(1000);
  highlight(away, 'b');
  await rest(1000);
  change(home, (items) => withoutMark(items, mark, Date.now()));
  await meet();
  expect(shown()).toEqual([[], []]);
  away.device.clock = -3_600_000;
  highlight(away, 'c');
  await meet();
  expect(shown()).toEqual([['c'], ['c']]);
});

test.each([
  ['goes when it is stopped on one', [], []],
  ['keeps what was read on the other alone', [3], ['3']],
])('a reading plan that two devices have started apart %s', async (_, read, left) => {
  const { home, away, meet, rest } = openTwoDevices(() => createStore(readingPlansStore));
  const change = async (page: typeof home, make: (state: ReadingPlanState) => PlansChange) => {
    onPage(page, () => {
      const { state, removed } = make(page.stores.read());
      page.stores.write(state, removed);
    });
    await rest(1000);
  };
  const days = () =>
    onBoth([home, away], (plans) =>
      Object.values(progressIn(plans.read())).map(({ done }) => Object.keys(done)),
    );
  await meet();
  for (const { device } of [home, away]) device.network = 'none';
  for (const page of [home, away]) {
    await change(page, (state) => started(state, 'psalms'));
    await change(page, (state) => marked(state, 'psalms', 0, true));
  }
  for (const day of read) await change(away, (state) => marked(state, 'psalms', day, true));
  await change(home, (state) => stopped(state, 'psalms'));
  await meet();
  const expected = left.length > 0 ? [left] : [];
  expect(days()).toEqual([expected, expected]);
  await change(away, (state) => stopped(state, 'psalms'));
  await change(away, (state) => started(state, 'psalms'));
  await meet();
  expect(days(), 'started anew').toEqual([[[]], [[]]]);
});
