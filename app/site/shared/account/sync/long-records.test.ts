/*
 * Checks that texts far larger than page storage may hold still travel between two simulated
 * devices, come back from a save point and leave no copy behind once locked. Each test opens a
 * home and an away device, changes stores inside onPage and lets time pass with rest. meet brings
 * both level, and the tests rely on it to do so even from a network set to 'none'. Only then are
 * the two compared.
 */
import { expect, test } from 'vitest';
import { openWorks } from '../../../../../tools/testing/every-work';
import { onPage } from '../../../../../tools/testing/simulated-devices';
import { onBoth, openTwoDevices } from '../../../../../tools/testing/two-devices';
import { unsavedTools } from './session';

const tools = ['notebook', 'sermons', 'verseNotes', 'wordStudy', 'strongs', 'messages'] as const;
/**
 * 27 characters × 23,000 make 621,000, while the first test allows page storage 10,000 in all.
 */
const commentary = 'And the word was with God. '.repeat(23_000);

test.each(tools)(
  '%s: a text too long for the account’s row reaches the other device, and what is typed on, too',
  async (tool) => {
    const { home, away, meet, rest } = openTwoDevices(() => openWorks([tool]));
    const write = (id: string, text: string) => onPage(home, () => home.stores[tool]?.write(id, text));
    const found = (id: string) => onBoth([home, away], (stores) => stores[tool]?.read().get(id)?.text);
    await meet();
    write('RUT.1.1', 'short');
    write('RUT.2.3', commentary);
    await rest(3000);
    expect(home.sync.status).toMatchObject({ state: 'synced', lastError: null, pending: 0 });
    expect([...home.device.storage.values()].join('').length, 'in page storage').toBeLessThan(10_000);
    // Each text replaces the last after only a second, so a newer one can come up while an older
    // one is still being handled. Only the third may remain.
    for (const word of ['first', 'second', 'third']) {
      write('RUT.2.3', `${commentary} ${word}`);
      await rest(1000);
    }
    await rest(3000);
    expect(home.sync.status).toMatchObject({ state: 'synced', lastError: null, pending: 0 });
    await meet();
    expect(found('RUT.2.3')).toEqual([`${commentary} third`, `${commentary} third`]);
  },
);

test.each([true, false])(
  'what two devices change of one such sermon is all there (home last: %s)',
  async (isHomeLast) => {
    const { home, away, meet, rest } = openTwoDevices(() => openWorks(['sermons']));
    const set = (page: typeof home, member: string, value: string) =>
      onPage(page, () => page.stores.sermons?.set?.('d', member, value));
    const found = () => onBoth([home, away], ({ sermons }) => sermons?.read().get('d')?.members);
    await meet();
    onPage(home, () => home.stores.sermons?.write('d', commentary));
    await meet();
    away.device.network = 'none';
    const changes = [() => set(home, 'theme', 'Grace'), () => set(away, 'speaker', 'Naomi')];
    // reverse puts home second when isHomeLast is true. The minute after each change sets their
    // times well apart, and still neither may cost the other its member.
    for (const change of isHomeLast ? changes.reverse() : changes) {
      change();
      await rest(60_000);
    }
    await meet();
    const both = { theme: 'Grace', speaker: 'Naomi' };
    expect(found()).toEqual([both, both]);
  },
);

test.each(tools)(
  '%s: years of work come back as one piece of news, and never go through page storage at once',
  async (tool) => {
    const { home, away, meet, rest, savePoint, restore } = openTwoDevices(() => openWorks([tool]));
    const ids = Array.from({ length: 40 }, (_, index) => `RUT.1.${index}`);
    const found = () => onBoth([home, away], (stores) => [...(stores[tool]?.read().keys() ?? [])].sort());
    await meet();
    for (const id of ids) {
      onPage(home, () => home.stores[tool]?.write(id, `${id} ${'gleans '.repeat(5000)}`));
      await rest(1000);
    }
    await rest(30_000);
    await meet();
    const before = savePoint();
    // Once all are removed and the devices have met, what is found at the end can only have come
    // from restore.
    for (const id of ids) onPage(home, () => home.stores[tool]?.remove(id));
    await meet();

    const { safeLS, __qvStores = new Map() } = home.window as unknown as Window;
    const sizes: number[] = [];
    const shares: number[] = [];
    // Kept before it is replaced, because the wrapper hands each text on to it.
    const { setItem } = safeLS as Storage;
    Object.assign(safeLS as Storage, {
      setItem(key: string, text: string) {
        sizes.push(text.length);
        setItem(key, text);
      },
    });
    const news: string[] = [];
    for (const [key, { listeners }] of __qvStores) listeners.add(() => news.push(key));
    await restore(home, before, (share) => shares.push(share));
    expect(news.length, 'how often a page draws').toBeLessThan(10);
    await rest(60_000);
    await meet();
    expect(found()).toEqual([ids.toSorted(), ids.toSorted()]);
    // 40 texts of about 35,000 characters are 1.4 million, so a single write of them all would
    // break this limit.
    expect(Math.max(...sizes)).toBeLessThan(400_000);
    expect(shares.length).toBeGreaterThan(10);
    // The shares must have come in rising order and end at exactly 1.
    expect([shares.toSorted(), shares.at(-1)]).toEqual([shares, 1]);
  },
);

test('once the account has the lock of an older note, it has no text of it any more', async () => {
  const { home, meet, rest, savePoint } = openTwoDevices(() => openWorks(['notebook']));
  const write = (id: string, text: string) => onPage(home, () => home.stores.notebook?.write(id, text));
  await meet();
  write('old', 'Ruth gleans.');
  for (const id of ['a', 'b', 'c', 'd']) {
    write(id, 'word '.repeat(60_000));
    await rest(30_000);
  }
  // Shows that the search finds the text while it is there. Otherwise its absence after the lock
  // would prove nothing.
  expect(JSON.stringify(savePoint())).toContain('Ruth gleans.');
  onPage(home, () => home.stores.notebook?.lock?.('old'));
  await rest(3000);
  expect(onPage(home, () => unsavedTools(home.sync))).toEqual([]);
  expect(JSON.stringify(savePoint())).not.toContain('Ruth gleans.');
});
