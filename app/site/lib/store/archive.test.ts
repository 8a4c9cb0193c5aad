import { beforeEach, expect, test, vi } from 'vitest';
import { createWorld, type Device, onPage, type Page } from '../../../../tools/testing/simulated-devices';
import { libraryStore, withItem, withoutMark } from '../../highlights/core/items';
import { handleOnline } from '../../shared/account/sync/page-events';
import { createAccount } from '../../shared/account/sync/test-device';
import { DAY } from '../basics/dates';
import { createStore } from './synced-store';

/** Three highlights are many. */
vi.mock('./sizes', () => ({ MOST_RECENT: 300, LEAST_RECENT: 150 }));

beforeEach(() => {
  for (const method of ['info', 'warn'] as const) vi.spyOn(console, method).mockImplementation(() => {});
});

const createLibrary = () => createStore(libraryStore);
type Library = ReturnType<typeof createLibrary>;

const rest = (ms = 60_000) => vi.advanceTimersByTimeAsync(ms);
const refs = (page: Page<Library>) =>
  onPage(page, () =>
    page.stores
      .read()
      .items.filter(({ deleted }) => !deleted)
      .map(({ ref }) => ref)
      .sort(),
  );

function openWorld() {
  const account = createAccount();
  const accounts = new Map([['ruth', account]]);
  const world = createWorld({ accounts, random: Math.random, createStores: createLibrary });
  /** Opens Quorvel where it was closed, and looks what the account has. */
  async function open(device: Device<Library>): Promise<Page<Library>> {
    const page = world.openPage(device);
    await rest();
    onPage(page, () => handleOnline(page.sync));
    await rest();
    return page;
  }
  return { account, open, close: world.crash, createDevice: world.createDevice };
}

const verses = ['Ruth 1', 'Ruth 2', 'Ruth 3', 'Ruth 4', 'Ruth 5', 'Ruth 6'];

async function mark(page: Page<Library>): Promise<void> {
  for (const [index, ref] of verses.entries()) {
    onPage(page, () => {
      const [library, at] = [page.stores.read(), Date.now()];
      const item = { id: `m${index}`, type: 'highlight', ref, color: 'yellow', note: '', tool: 'read', at };
      page.stores.write({ ...library, items: withItem(library.items, item, at) });
    });
    await rest(1000);
  }
  await rest();
}

function unmark(page: Page<Library>, ref: string): void {
  onPage(page, () => {
    const library = page.stores.read();
    const items = withoutMark(library.items, { ref, type: 'highlight' }, Date.now());
    page.stores.write({ ...library, items });
  });
}

const recent = (device: Device<Library>) =>
  JSON.parse(device.storage.get('zan_library_v1') ?? '').items.length as number;

test('older records lie apart, reach the other device, and are there without an account, too', async () => {
  const { account, open, createDevice } = openWorld();
  const [home, office] = [createDevice(0), createDevice(0)];
  const page = await open(home);
  await mark(page);
  expect([refs(page), recent(home) < verses.length]).toEqual([verses, true]);
  expect(refs(await open(home)), 'on a page opened later').toEqual(verses);

  home.user = office.user = 'ruth';
  expect(refs(await open(home)), 'once the user has signed in').toEqual(verses);
  expect([...account.rows.keys()].filter((name) => name.startsWith('library~')).length).toBeGreaterThan(0);
  expect(refs(await open(office))).toEqual(verses);
  expect(recent(office)).toBeLessThan(verses.length);
});

test('what was deleted in the last moment before four months away stays deleted', async () => {
  const { open, close, createDevice } = openWorld();
  const [home, office] = [createDevice(0), createDevice(0)];
  home.user = office.user = 'ruth';
  const page = await open(home);
  await mark(page);
  close(await open(office));
  unmark(page, 'Ruth 1');
  await rest(2000);
  close(page);
  for (const device of [home, office]) device.clock += 120 * DAY;

  const rest5 = verses.slice(1);
  expect(refs(await open(home))).toEqual(rest5);
  expect(refs(await open(office))).toEqual(rest5);
  expect(refs(await open(home))).toEqual(rest5);
});
