import { expect, test } from 'vitest';
import { onPage } from '../../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../../tools/testing/two-devices';
import { placesStore } from '../../../atlas/core/study/stores';
import { createStore, type StoreParts } from '../../../lib/store/synced-store';
import { bookmarksStore, pinsStore } from '../../../read/core/kept-places';
import { type MemorizeEntry, memorizeForm } from '../../../topics/core/memorize';
import { handleOnline } from './page-events';

type Case = [string, StoreParts<object[]>, string, (time: number) => object];
const added = <R extends object>(
  name: string,
  parts: StoreParts<R[]>,
  id: string,
  record: (time: number) => R,
): Case => [name, parts as unknown as Case[1], id, record];

const cases = [
  added<MemorizeEntry>(
    'a verse to memorize',
    { ...memorizeForm, key: 'm', tool: 'm' },
    'Romans 8:28',
    (added) => ({
      ref: 'Romans 8:28',
      txt: '',
      streak: 0,
      added,
    }),
  ),
  added('a pinned chapter', pinsStore, 'ROM.8', (at) => ({ bid: 'ROM', c: 8, at })),
  added('a reading position', bookmarksStore, 'ROM.8.28', (at) => ({
    id: 'b',
    bid: 'ROM',
    c: 8,
    v: 28,
    scrollPct: 5,
    at,
  })),
  added('a place', placesStore, '/rome', (ts) => ({ name: 'Rome', tool: '', c: null, ref: '', ts })),
];

test.each(cases)(
  '%s that two devices have added goes when it is removed on one',
  async (_, parts, id, record) => {
    const { home, away, meet, rest } = openTwoDevices(() => createStore(parts));
    const found = () => onBoth([home, away], (store) => store.read().length);
    const add = (page: typeof home) => onPage(page, () => page.stores.write([record(Date.now())]));
    await meet();
    add(home);
    await rest(1000);
    away.device.network = 'none';
    add(away);
    await rest(1000);
    onPage(home, () => home.stores.remove(id));
    await meet();
    expect(found()).toEqual([0, 0]);
    add(away);
    await rest();
    onPage(home, () => handleOnline(home.sync));
    await rest();
    expect(found(), 'added anew').toEqual([1, 1]);
  },
);
