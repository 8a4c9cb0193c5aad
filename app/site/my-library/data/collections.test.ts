/*
 * Plays two simulated devices against each other and checks that both end with the same
 * collections and memberships. Each test opens the devices, makes its changes inside onPage, so
 * that they happen on that device's page, and calls meet before it compares, since the devices
 * learn of each other's changes by syncing. The cases cover thousands of items, one name given to
 * a collection on both sides while offline, and marks that are joined into another.
 */
import { expect, test } from 'vitest';
import { onPage } from '../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../tools/testing/two-devices';
import { libraryStore } from '../../highlights/core/items';
import { withJoined } from '../../highlights/core/joining';
import { createStore } from '../../lib/store/synced-store';
import { openCollections } from './collections';
import { followJoinedMarks } from './joined-marks';

/** More than the removal marks have room for, and, in four collections, more than a row of the account takes. */
const items = Array.from({ length: 6000 }, (_, n) => `lib_${n.toString(36)}_mfq8x2`);

test('all items are in four collections on both devices, and once they are taken out, they stay out', async () => {
  const { home, away, meet, openWindow, closeWindow, savePoint, restore } = openTwoDevices(() =>
    openCollections(() => {}),
  );
  // An item counts only when it is in exactly four collections, and onBoth gives one count for
  // each page.
  const filed = (pages: (typeof home)[]) =>
    onBoth(pages, (data) => items.filter((id) => data.getMemberships(id).length === 4).length);
  await meet();
  onPage(home, () => {
    const ids = ['Lent', 'Easter', 'Advent', 'Class'].map((name) => home.stores.createCollection(name).id);
    home.stores.setMemberships(items, ids);
  });
  await meet();
  expect(home.sync.status).toMatchObject({ state: 'synced', lastError: null });
  expect(filed([home, away])).toEqual([items.length, items.length]);

  const before = savePoint();
  // The second device is closed while the items are taken out, so its own copy still has them
  // filed when it opens again. Those old memberships must not come back from there.
  closeWindow(away);
  onPage(home, () => home.stores.setMemberships(items, []));
  await meet();
  const again = openWindow(away);
  await meet();
  expect(filed([home, again])).toEqual([0, 0]);

  // A restored save point has to win over the later removals, so the 6000 items are filed again.
  await restore(home, before);
  expect(filed([home]), 'recovered').toEqual([items.length]);
});

test.each([
  ['the first that the user has', []],
  ['beside another', ['Lent']],
])(
  'two devices make “Easter” apart, %s: it is one, with all that was put into either',
  async (_, earlier) => {
    const { home, away, meet, rest } = openTwoDevices(() => openCollections(() => {}));
    const pages = [home, away];
    await meet();
    onPage(home, () => earlier.map((name) => home.stores.createCollection(name)));
    await meet();
    // Without a network neither device can learn of the other's “Easter”, so two records with
    // different ids come about.
    for (const { device } of pages) device.network = 'none';
    for (const [page, items] of [
      [home, ['sermon', 'note']],
      [away, ['note', 'verse']],
    ] as const) {
      // The function form adds the new id to what an item is in already, where a plain list would
      // replace it.
      onPage(page, () => {
        const { id } = page.stores.createCollection('Easter');
        page.stores.setMemberships([...items], (present) => [...present, id]);
      });
      await rest(1000);
    }
    await meet();
    const found = () =>
      onBoth(pages, (data) =>
        data
          .getCollections()
          .filter(({ name }) => !earlier.includes(name))
          .map(({ id, name }) => [
            name,
            ...['sermon', 'note', 'verse'].filter((item) => data.getMemberships(item).includes(id)),
          ]),
      );
    expect(found()).toEqual(Array(2).fill([['Easter', 'sermon', 'note', 'verse']]));

    // The earlier collections come first, so with “Lent” there, slice(1) leaves “Easter”. Its one
    // id then has to work for both records behind it.
    const [{ id } = { id: '' }] = onPage(away, () => away.stores.getCollections().slice(earlier.length));
    onPage(away, () => {
      away.stores.setMemberships(['note', 'verse'], (present) => present.filter((other) => other !== id));
      away.stores.renameCollection(id, 'Easter Day');
    });
    await meet();
    expect(found()).toEqual(Array(2).fill([['Easter Day', 'sermon']]));
    onPage(home, () => home.stores.deleteCollection(id));
    await meet();
    expect(found()).toEqual([[], []]);
  },
);

test('a mark that takes up others is in the collections of all of them, until it is taken out', async () => {
  const { home, meet } = openTwoDevices(() => {
    const [data, library] = [openCollections(() => {}), createStore(libraryStore)];
    followJoinedMarks(data);
    // The number of marks present serves as the time of the new one, and withJoined settles which
    // marks it takes up.
    function mark(id: string, ref: string): void {
      const { items, recent } = library.read();
      const item = { id, ref, type: 'highlight', color: '', note: '', tool: '', at: items.length };
      library.write({ recent, items: withJoined(items, item, Date.now()) });
    }
    return { ...data, mark };
  });
  await meet();
  const [joy = '', trials = ''] = onPage(home, () => {
    const { createCollection, mark, setMemberships } = home.stores;
    const ids = ['Joy', 'Trials'].map((name) => createCollection(name).id);
    // James 1:2 goes into “Joy” and James 1:3 into “Trials”, so the later mark on 1:2-4 covers one
    // of each.
    for (const [index, id] of ids.entries()) {
      mark(`m${index}`, `James 1:${index + 2}`);
      setMemberships(`m${index}`, [id]);
    }
    mark('whole', 'James 1:2-4');
    return ids;
  });
  await meet();
  const filed = () => onPage(home, () => ['m0', 'm1'].map(home.stores.getMemberships));
  // The joined mark is found under m1: its own “Trials” comes first, then “Joy” from m0, which is
  // itself in nothing now.
  expect(filed()).toEqual([[], [trials, joy]]);
  onPage(home, () => home.stores.setMemberships('m1', [joy]));
  await meet();
  expect(filed()).toEqual([[], [joy]]);
});
