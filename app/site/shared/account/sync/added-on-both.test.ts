/*
 * Two simulated devices add the same thing without hearing of each other, then one of them removes
 * it. The first test does so with whole records in four stores, the second with a verse inside a
 * study or a note, behind the common `Holder`. In both, the removal must take along the other
 * device's copy too, and yet adding the same thing again later must work.
 */
import { expect, test } from 'vitest';
import { onPage } from '../../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../../tools/testing/two-devices';
import { placesStore } from '../../../atlas/core/study/stores';
import { itemMark, newStudy, studiesStore, withFields, withItem } from '../../../journey/core/studies';
import { createStore, type StoreParts } from '../../../lib/store/synced-store';
import { openNotebook } from '../../../notebook/core/store';
import { aNote } from '../../../notebook/core/test-notes';
import { bookmarksStore, pinsStore } from '../../../read/core/kept-places';
import { type MemorizeEntry, memorizeForm } from '../../../topics/core/memorize';
import { handleOnline } from './page-events';

type Case = [string, StoreParts<object[]>, string, (time: number) => object];
/**
 * Checks each record against its own store's type, then drops that type so that stores of
 * different records fit into one table.
 */
const added = <R extends object>(
  name: string,
  parts: StoreParts<R[]>,
  id: string,
  record: (time: number) => R,
): Case => [name, parts as unknown as Case[1], id, record];

/**
 * The id must be the name by which the store removes the record: the reading position has the id
 * 'b', but goes by 'ROM.8.28'.
 */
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
    // Cut off from here, away adds its own copy with a later time, and home removes the record
    // knowing only the earlier one.
    away.device.network = 'none';
    add(away);
    await rest(1000);
    onPage(home, () => home.stores.remove(id));
    await meet();
    expect(found()).toEqual([0, 0]);
    // The same id was just removed, so this fails if the removal also swallows what is added after
    // it.
    add(away);
    await rest();
    onPage(home, () => handleOnline(home.sync));
    await rest();
    expect(found(), 'added anew').toEqual([1, 1]);
  },
);

/** One record that both devices have, and in which either may put John 3:16. */
interface Holder {
  /**
   * Called on one device only, so that both go on with the same record after they meet.
   */
  begin(): unknown;
  add(): unknown;
  removeFirst(): unknown;
  held(): string[];
}

function openStudy(): Holder {
  const { read, write } = createStore(studiesStore);
  const study = () => read().studies[0] ?? newStudy({});
  return {
    begin: () => write({ studies: [newStudy({ title: 'Grace' })] }),
    add: () => write({ studies: [withItem(study(), { kind: 'verse', ref: 'John 3:16' }).study] }),
    removeFirst() {
      // The study is written back without taking the item out by hand; the mark beside it says
      // which one goes. An empty study gives no mark.
      const marks = study()
        .items.slice(0, 1)
        .map((item) => itemMark(study(), item));
      return write({ studies: [withFields(study(), {})] }, marks);
    },
    held: () => study().items.map(({ ref }) => ref ?? ''),
  };
}

function openNote(): Holder {
  const notebook = openNotebook(undefined, () => {});
  const refs = () => notebook.find('a')?.refs ?? [];
  // Each card bears the time of its own device, so two cards for one verse aren't equal and can't
  // be matched as a whole.
  const card = () => ({ ref: 'John 3:16', text: '', sourceTool: '', addedAt: Date.now() });
  return {
    begin: () => notebook.add(aNote('a')),
    // `refs` is handed over as a whole list, so the cards already there must be in it or they
    // would count as taken out.
    add: () => notebook.touch('a', { refs: [...refs(), card()] }),
    removeFirst: () => notebook.touch('a', { refs: refs().slice(1) }),
    held: () => refs().map(({ ref }) => ref),
  };
}

test.each([
  ['study', openStudy],
  ['note', openNote],
])('a verse that two devices have put into one %s stands there once, and goes from all', async (_, open) => {
  const { home, away, meet, rest, openWindow } = openTwoDevices(open);
  const held = () => onBoth([home, away], (stores) => stores.held());
  onPage(home, () => home.stores.begin());
  await meet();
  for (const { device } of [home, away]) device.network = 'none';
  // Both are offline by now, so neither sees the other's verse, and each puts in one of its own.
  for (const page of [away, home]) {
    onPage(page, () => page.stores.add());
    await rest(1000);
  }
  await meet();
  expect(held()).toEqual([['John 3:16'], ['John 3:16']]);
  // One removal must do: if the second copy were merely hidden, it would show up again here.
  onPage(home, () => home.stores.removeFirst());
  await meet();
  expect(held(), 'removed').toEqual([[], []]);
  // A window opened only after the removal has to start from what the device has kept, and must
  // still be able to add the verse.
  const later = openWindow(away);
  onPage(later, () => later.stores.add());
  await meet();
  expect(held(), 'added anew').toEqual([['John 3:16'], ['John 3:16']]);
});
