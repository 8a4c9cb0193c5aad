import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { bindSync } from './binding';
import { handleOnline, handleUnload, handleVisible } from './page-events';
import { type Decision, decidePull, type Findings } from './pull';
import { handleLostSignIn, handleSignedOut, sendEverything } from './session';
import { setSyncStatus } from './state';
import { createAccount, createDevice, signIn } from './test-device';

beforeEach(() => {
  vi.useFakeTimers({ now: Date.parse('2026-03-01T09:00:00Z') });
  for (const method of ['info', 'warn', 'error'] as const)
    vi.spyOn(console, method).mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const rest = (ms = 0) => vi.advanceTimersByTimeAsync(ms);

const early = '2026-03-01T08:00:00.000Z';
const late = '2026-03-01T08:30:00.000Z';
const row = { data: ['x'], updated_at: late };
const copyFrom = (time: string) => ({ tool: 'notes', data: ['copy'], savedAt: Date.parse(time) });

test.each<[string, Partial<Findings>, Decision]>([
  ['this device wrote the row last', { row, stamp: '2026-03-01T08:30:00.001Z' }, 'push'],
  ['both have data', { row, stamp: late, hasLocalData: true }, 'merge'],
  ['both have data, first time here', { row, hasLocalData: true }, 'merge'],
  ['both have data, the store can’t merge', { row, hasLocalData: true, merges: false }, 'replace'],
  ['an empty store, and a newer copy here', { row, copy: copyFrom('2026-03-01T08:31:00Z') }, 'restore'],
  ['an empty store, and an older copy here', { row, copy: copyFrom(early) }, 'replace'],
  ['an empty store', { row }, 'replace'],
  ['no row, but data here', { hasLocalData: true, stamp: late }, 'push'],
  ['no row, an empty store, a copy here', { copy: copyFrom(early) }, 'restore'],
  ['nothing anywhere', {}, 'settle'],
  ['a row without a time is never older', { row: { data: ['x'] }, stamp: late, hasLocalData: true }, 'merge'],
])('a pull with %s', (_, found, decision) => {
  const nothing = { row: undefined, stamp: null, hasLocalData: false, merges: true, copy: null };
  expect(decidePull({ ...nothing, ...found })).toBe(decision);
});

test('many changes of three tools go up together, once, after a pause', async () => {
  const account = createAccount();
  const device = createDevice(account, ['library', 'notebook', 'plans']);
  await signIn(device);
  account.requests.length = 0;
  for (let change = 1; change <= 10; change++) {
    for (const tool of ['library', 'notebook', 'plans']) device.edit(tool, [`change ${change}`]);
    await rest(80);
  }
  expect(device.sync.status).toMatchObject({ state: 'syncing', pending: 3 });
  expect(account.requests).toEqual([]);
  await rest(900);
  expect(account.requests).toEqual([
    'times library,notebook,plans',
    'batch library,notebook,plans',
    'snapshot',
  ]);
  expect(account.rows.get('plans')?.data).toEqual(['change 10']);
  expect(device.copies.size).toBe(3);
  expect(device.sync.status).toMatchObject({ state: 'synced', pending: 0, lastError: null });
});

test('two devices that change the same tool, one of them offline, both end with all of it', async () => {
  const account = createAccount();
  const home = createDevice(account, ['notes']);
  const office = createDevice(account, ['notes']);
  await signIn(home);
  await signIn(office);
  home.edit('notes', ['x']);
  await rest(1000);

  account.trouble = 'unreached';
  office.edit('notes', ['y']);
  await rest(1000);
  expect(office.sync.status.state).toBe('offline');
  account.trouble = undefined;
  handleOnline(office.sync);
  await rest();

  expect(account.rows.get('notes')?.data).toEqual(['x', 'y']);
  expect(office.stores.notes?.value).toEqual(['x', 'y']);
  handleVisible(home.sync);
  await rest();
  expect(home.stores.notes?.value).toEqual(['x', 'y']);
  expect(office.sync.status.state).toBe('synced');
});

test('a page that stayed open doesn’t write over what another device saved since', async () => {
  const account = createAccount();
  const home = createDevice(account, ['notes']);
  const office = createDevice(account, ['notes']);
  await signIn(home);
  await signIn(office);
  office.edit('notes', ['x']);
  await rest(1000);
  handleSignedOut(office.sync);
  home.edit('notes', ['y']);
  await rest(1000);
  expect(account.rows.get('notes')?.data).toEqual(['x', 'y']);
});

test('a refused save is tried after 10, 30 and 90 seconds, and with the next change', async () => {
  const account = createAccount();
  const device = createDevice(account, ['notes']);
  await signIn(device);
  account.trouble = 'refused';
  device.edit('notes', ['x']);
  await rest(900);
  expect(device.sync.status).toMatchObject({ state: 'error', retryIn: 10, permanentFailure: false });
  expect(JSON.parse(device.storage.get('zan_offline_queue_v1') ?? '')).toHaveProperty('notes');
  for (const [seconds, next] of [
    [10, 30],
    [30, 90],
  ] as const) {
    await rest(seconds * 1000 - 1);
    expect(device.sync.status.retryIn).toBe(1);
    await rest(1);
    expect(device.sync.status.retryIn).toBe(next);
  }
  await rest(90_000);
  expect(device.sync.status).toMatchObject({ state: 'error', retryIn: null, permanentFailure: true });

  account.trouble = undefined;
  device.edit('notes', ['x', 'y']);
  await rest(900);
  expect(account.rows.get('notes')?.data).toEqual(['x', 'y']);
  expect(device.storage.get('zan_offline_queue_v1')).toBe('{}');
  expect(device.sync.status).toMatchObject({ state: 'synced', lastError: null, permanentFailure: false });
});

test('a tool that is too large says so, also when the others are saved', async () => {
  const account = createAccount();
  const device = createDevice(account, ['notes', 'plans']);
  await signIn(device);
  device.edit('notes', ['x'.repeat(600_000)]);
  device.edit('plans', ['p']);
  await rest(900);
  expect(account.rows.get('plans')?.data).toEqual(['p']);
  expect(device.sync.status).toMatchObject({ state: 'error', lastError: 'payload_too_large', pending: 0 });
  device.edit('notes', ['x']);
  await rest(900);
  expect(device.sync.status).toMatchObject({ state: 'synced', lastError: null });
});

test('another account finds nothing of the last one, and the most used tools come first', async () => {
  const account = createAccount();
  account.rows.set('notebook', { data: ['of Boaz'], updated_at: late });
  const device = createDevice(account, ['notes', 'library', 'notebook']);
  device.storage.set('zan_sync_owner_v1', 'naomi');
  device.storage.set('qv_dr_convo_v1', 'of Naomi');
  device.storage.set('zan_sync_ts_v1_notes', late);
  device.storage.set('zan_theme_v1', 'dark');
  for (const store of Object.values(device.stores)) store.value = ['of Naomi'];
  device.copies.set('notes', copyFrom(late));

  await signIn(device, 'boaz');
  await rest(2000);
  expect(account.requests.slice(0, 3)).toEqual(['read library', 'read notebook', 'read notes']);
  expect(Object.values(device.stores).map((store) => store.value)).toEqual([[], [], ['of Boaz']]);
  expect([...account.rows.keys()]).toEqual(['notebook']);
  expect(Object.fromEntries(device.storage)).toMatchObject({
    zan_theme_v1: 'dark',
    zan_sync_owner_v1: 'boaz',
  });
  expect(device.storage.has('qv_dr_convo_v1')).toBe(false);
});

test('a sign-out empties the device and sends nothing more; a lost sign-in keeps the data', async () => {
  const account = createAccount();
  const device = createDevice(account, ['notes']);
  await signIn(device);
  device.edit('notes', ['x']);
  await rest(900);
  handleLostSignIn(device.sync, true);
  expect(device.stores.notes?.value).toEqual(['x']);
  expect(device.storage.has('zan_sync_ts_v1_notes')).toBe(false);

  await signIn(device);
  const store = device.stores.notes;
  device.edit('notes', ['x', 'y']);
  handleSignedOut(device.sync);
  store?.handle.notifyLocalChange();
  await rest(5000);
  expect(store?.value).toEqual([]);
  expect(account.rows.get('notes')?.data).toEqual(['x']);
  expect(device.storage.has('zan_sync_owner_v1')).toBe(false);
});

test('data that no account ever owned survives a sign-in that is broken off', () => {
  const device = createDevice(createAccount(), ['notes']);
  if (device.stores.notes) device.stores.notes.value = ['written before any sign-in'];
  handleLostSignIn(device.sync, false);
  expect(device.stores.notes?.value).toEqual(['written before any sign-in']);
});

test('an answer that comes after the sign-out changes nothing', async () => {
  const account = createAccount();
  account.rows.set('notes', { data: ['of Ruth'], updated_at: late });
  const device = createDevice(account, ['notes']);
  const signingIn = signIn(device);
  handleSignedOut(device.sync);
  await signingIn;
  expect(device.stores.notes?.value).toEqual([]);
});

test('before a sign-out everything is sent, and what can’t be is named', async () => {
  const account = createAccount();
  const device = createDevice(account, ['notes', 'plans']);
  await signIn(device);
  device.edit('notes', ['x']);
  expect(await sendEverything(device.sync, 3000)).toEqual([]);
  expect(account.rows.get('notes')?.data).toEqual(['x']);
  account.trouble = 'unreached';
  device.edit('plans', ['p']);
  expect(await sendEverything(device.sync, 3000)).toEqual(['plans']);
});

test('a page that closes right after a change sends it along', async () => {
  const account = createAccount();
  const device = createDevice(account, ['notes', 'plans']);
  await signIn(device);
  account.requests.length = 0;
  device.edit('notes', ['x']);
  handleUnload(device.sync);
  await rest(2000);
  expect(account.requests).toEqual(['unload notes']);
});

test('a second owner of a tool gets the first one’s binding, and saves by itself', async () => {
  const account = createAccount();
  const device = createDevice(account, ['notes']);
  await signIn(device);
  const second = bindSync(device.sync, 'notes', { getLocal: () => ['wrong'], setLocal() {} });
  if (device.stores.notes) device.stores.notes.value = ['right'];
  account.requests.length = 0;
  second.notifyLocalChange();
  await rest(900);
  expect(account.requests).toEqual(['save notes', 'snapshot']);
  expect(account.rows.get('notes')?.data).toEqual(['right']);
});

test('a failing status listener doesn’t silence the others', () => {
  const { sync } = createDevice(createAccount(), []);
  const heard: string[] = [];
  sync.statusListeners.push(
    () => {
      throw new Error('broken');
    },
    ({ state }) => heard.push(state),
  );
  setSyncStatus(sync, { state: 'offline' });
  expect(heard).toEqual(['offline']);
});
