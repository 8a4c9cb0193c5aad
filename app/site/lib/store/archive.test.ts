import { beforeEach, expect, test, vi } from 'vitest';
import { createWorld, type Device, onPage, type Page } from '../../../../tools/testing/simulated-devices';
import { libraryStore, withItem, withoutMark } from '../../highlights/core/items';
import { sealed } from '../../notebook/core/envelope';
import { openNotebook } from '../../notebook/core/store';
import { aNote, aNotebook } from '../../notebook/core/test-notes';
import { handleOnline } from '../../shared/account/sync/page-events';
import { createAccount } from '../../shared/account/sync/test-device';
import { DAY } from '../basics/dates';
import { partOf } from './parts';
import { REMOVALS } from './removals';
import { createStore } from './synced-store';

/** Three highlights are many. */
vi.mock('./sizes', () => ({ MOST_RECENT: 300, LEAST_RECENT: 150, LONGEST_RECENT: 500_000 }));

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
  return { account, open, openPage: world.openPage, close: world.crash, createDevice: world.createDevice };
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

test('a record is found when it has arrived, on a new device and a slow line, too; what isn’t there is soon known', async () => {
  const { account, open, createDevice, openPage } = openWorld();
  const [home, office, library] = [createDevice(0), createDevice(0), createDevice(0)];
  home.user = office.user = 'ruth';
  await mark(await open(home));

  const ask = (page: Page<Library>, wanted: string) => {
    const answers: unknown[] = [];
    const find = () =>
      page.stores.find(({ items }) => items.find(({ ref }) => ref === wanted)?.ref ?? undefined);
    void onPage(page, () => find().then((found) => answers.push(found)));
    return answers;
  };
  account.latency = 5000;
  const page = openPage(office);
  const [old, missing, all] = [ask(page, 'Ruth 1'), ask(page, 'Ruth 7'), [] as unknown[]];
  void onPage(page, () => page.stores.whole().then((isAll) => all.push(isAll, ...refs(page))));
  await rest(3000);
  expect([old, missing, all]).toEqual([[], [], []]);
  await rest(120_000);
  expect([old, missing, all]).toEqual([['Ruth 1'], [undefined], [true, ...verses]]);

  const guest = ask(openPage(library), 'Ruth 1');
  await rest(15_000);
  expect(guest).toEqual([undefined]);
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

test('a change of too many records for page storage finds its room in their parts', async () => {
  const { open, createDevice } = openWorld();
  const home = createDevice(0);
  home.user = 'ruth';
  const page = await open(home);
  await mark(page);
  Object.assign(home, { isFull: true, network: 'none' });
  const told: string[] = [];
  for (const type of ['qv:storage-full', 'qv:storage-taken'])
    page.window.addEventListener(type, () => told.push(type));
  onPage(page, () => {
    const library = page.stores.read();
    const items = library.items.map((item) => ({ ...item, color: 'green', at: item.at + 1 }));
    expect(page.stores.write({ ...library, items })).toBe(false);
  });
  await rest(15_000);
  expect([...new Set(told)]).toEqual(['qv:storage-taken']);
  const { stores } = await open(home);
  expect(onPage(page, () => stores.read().items.map(({ color }) => color))).toEqual(
    verses.map(() => 'green'),
  );
});

test('the text of a note that was locked in its part stays nowhere among the recent ones', async () => {
  const account = createAccount();
  const note = aNote('a', { body: 'Ruth 2', updatedAt: 1 });
  const locked = { ...note, ...sealed('__ENC__:{}'), updatedAt: 2 };
  account.rows.set('notebook', { data: aNotebook([note]), updated_at: '2026-01-01' });
  const part = { data: JSON.stringify(aNotebook([locked])), updated_at: '2026-01-01' };
  account.rows.set(partOf('notebook', 'a'), part);

  const accounts = new Map([['ruth', account]]);
  const world = createWorld({ accounts, random: Math.random, createStores: () => openNotebook() });
  const page = world.openPage(Object.assign(world.createDevice(0), { user: 'ruth' }));
  await rest();
  expect(onPage(page, () => page.stores.find('a')?.body)).toBe('__ENC__:{}');
  expect(JSON.stringify([[...account.rows], [...page.device.storage]])).not.toContain('Ruth 2');
});

test('a note that was removed while the account has it in its row and in a part holds up no other', async () => {
  const account = createAccount();
  const [a, b] = [aNote('a', { updatedAt: 1 }), aNote('b', { updatedAt: 1 })];
  const save = (tool: string, data: unknown, updated_at: string) =>
    account.rows.set(tool, { data, updated_at });
  save('notebook', aNotebook([a, b]), '2026-01-01');
  const accounts = new Map([['ruth', account]]);
  const world = createWorld({ accounts, random: Math.random, createStores: () => openNotebook() });
  const page = world.openPage(Object.assign(world.createDevice(0), { user: 'ruth' }));
  await rest();
  save(partOf('notebook', 'a'), JSON.stringify(aNotebook([a])), '2026-01-02');
  save(REMOVALS, { 'notebook/a': { at: Date.now(), of: 1 } }, '2026-01-02');
  save('notebook', aNotebook([a, { ...b, body: 'Ruth 3', updatedAt: 2 }]), '2026-01-02');
  onPage(page, () => handleOnline(page.sync));
  await rest();
  expect(onPage(page, () => page.stores.load().notes.map(({ body }) => body))).toEqual(['Ruth 3']);
});

test('a page that is open puts back the older records that the browser has lost', async () => {
  const { open, createDevice } = openWorld();
  const home = createDevice(0);
  await mark(await open(home));
  const page = await open(home);
  home.parts.clear();
  unmark(page, 'Ruth 1');
  await rest();
  const rest5 = verses.slice(1);
  expect([refs(page), refs(await open(home))]).toEqual([rest5, rest5]);
});
