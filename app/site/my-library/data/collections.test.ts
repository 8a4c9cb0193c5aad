import { expect, test } from 'vitest';
import { onPage } from '../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../tools/testing/two-devices';
import { openCollections } from './collections';

/** More than the removal marks have room for, and, in four collections, more than a row of the account takes. */
const items = Array.from({ length: 6000 }, (_, n) => `lib_${n.toString(36)}_mfq8x2`);

test('all items are in four collections on both devices, and once they are taken out, they stay out', async () => {
  const { home, away, meet, openWindow, closeWindow, savePoint, restore } = openTwoDevices(() =>
    openCollections(() => {}),
  );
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
  closeWindow(away);
  onPage(home, () => home.stores.setMemberships(items, []));
  await meet();
  const again = openWindow(away);
  await meet();
  expect(filed([home, again])).toEqual([0, 0]);

  await restore(home, before);
  expect(filed([home]), 'recovered').toEqual([items.length]);
});
