/*
 * Runs the sync from outside: simulated pages sign in, edit and meet page events, while one
 * in-memory account takes their requests. The tests then compare the account's rows, the stores
 * and the status; the table for decidePull alone needs no page. Pages made with `beside` share a
 * device's storage and vault, others share just the account. Time is a fake clock, so work that
 * waits for a timer stands still until a test moves it. The usual course is to create, sign in,
 * edit, rest past the pause before a save, and check. The account's `trouble` is looked at when a
 * request arrives, so it has to be set before that moment.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { OFFLINE_QUEUE_KEY } from '../core/offline-queue';
import type { SyncHandle } from '../types';
import { bindSync } from './binding';
import { handleBack, handleOnline, handleStorage, handleUnload } from './page-events';
import { type Decision, decidePull, type Findings } from './pull';
import { handleLostSignIn, handleSignedOut, sendEverything, unsavedTools } from './session';
import { createAccount, createDevice, signIn, type TestDevice } from './test-device';

// The clock starts at a fixed 09:00, later than the times in `early` and `late`, so saves made in
// a test are newer than the prepared rows. The console is silenced because many tests provoke
// failures on purpose.
beforeEach(() => {
  vi.useFakeTimers({ now: Date.parse('2026-03-01T09:00:00Z') });
  for (const method of ['info', 'warn', 'error'] as const)
    vi.spyOn(console, method).mockImplementation(() => {});
});
// Also puts back the console and the methods that single tests have spied on, so no mock reaches
// the next test.
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/**
 * The async variant lets promise callbacks run between timers. A save is a chain of timers and
 * awaited answers, and would stop at its first await if the clock were moved synchronously.
 */
const rest = (ms = 0) => vi.advanceTimersByTimeAsync(ms);
/**
 * Goes through the store's getter, which parses the device's storage anew: a store never written
 * gives [], a tool that the device lacks gives undefined.
 */
const notesOf = (device: TestDevice, tool = 'notes') => device.stores[tool]?.value;

/** What a sign-out would throw away unsent. */
async function lossAtSignOut({ sync }: TestDevice): Promise<string[]> {
  // Not awaited at once: the sending may wait for timers, which move only in the next step, so
  // awaiting it here could hang. The clock then runs for the same 3000 ms that the call is given.
  const sending = sendEverything(sync, 3000);
  await rest(3000);
  await sending;
  return unsavedTools(sync);
}

/**
 * Half an hour apart, so that a copy can be older than the row (08:00), exactly as old (08:30) or,
 * in one case of the table, a minute newer (08:31).
 */
const early = '2026-03-01T08:00:00.000Z';
const late = '2026-03-01T08:30:00.000Z';
const row = { data: ['x'], updated_at: late };
/**
 * Copies count their time in milliseconds while rows carry ISO text, hence the parse. The user is
 * the one that signIn takes by default, so a test that signs in somebody else gets a copy with a
 * foreign owner.
 */
const copyFrom = (time: string, data: unknown = ['copy']) => ({
  tool: 'notes',
  data,
  savedAt: Date.parse(time),
  userId: 'ruth',
});
const changed = { isChanged: true, hasLocalData: true };

// Each case names just the findings that differ from an empty start. With the row at 08:30, a copy
// from 08:31 is restored and one from 08:00 gives way to the row. At equal times the copy's data
// decides: null means that the store was emptied on purpose and settles, while ['copy'] means that
// the store lost its value, which the row replaces.
test.each<[string, Partial<Findings>, Decision]>([
  ['a change here alone', { row, isKnown: true, ...changed }, 'push'],
  ['changes here and elsewhere', { row, ...changed }, 'merge'],
  ['changes here and elsewhere, which can’t be merged', { row, merges: false, ...changed }, 'push'],
  ['data on both sides', { row, hasLocalData: true }, 'merge'],
  ['data on both sides that can’t be merged', { row, hasLocalData: true, merges: false }, 'replace'],
  ['an empty store', { row }, 'replace'],
  ['an empty store, and an older copy here', { row, copy: copyFrom(early) }, 'replace'],
  ['an empty store, and a newer copy here', { row, copy: copyFrom('2026-03-01T08:31:00Z') }, 'restore'],
  ['a store that was emptied since', { row, copy: copyFrom(late, null) }, 'settle'],
  ['a store that has lost what it saved last', { row, copy: copyFrom(late) }, 'replace'],
  ['no row, but data here', { hasLocalData: true }, 'push'],
  ['no row, an empty store, a copy here', { copy: copyFrom(early) }, 'restore'],
  ['nothing anywhere', {}, 'settle'],
])('a pull with %s', (_, found, decision) => {
  // The base of each case. It is spread first, so that a case can override it; `merges` is true
  // here, and the cases about stores that can't merge have to say so.
  const nothing = {
    row: undefined,
    isKnown: false,
    isChanged: false,
    hasLocalData: false,
    merges: true,
    copy: null,
  };
  expect(decidePull({ ...nothing, ...found })).toBe(decision);
});

test('many changes of three tools go up together, once, after a pause', async () => {
  const account = createAccount();
  const device = createDevice(account, ['library', 'notebook', 'plans']);
  await signIn(device);
  // Drops what the sign-in asked for, so that the exact lists below hold the requests of the edits
  // alone.
  account.requests.length = 0;
  // The edits fall at 0, 80 and so on up to 720 ms. At 800 ms nothing may have gone up yet, and by
  // 1700 ms a single batch has to carry the tenth values.
  for (let change = 1; change <= 10; change++) {
    for (const tool of ['library', 'notebook', 'plans']) device.edit(tool, [`change ${change}`]);
    await rest(80);
  }
  expect(device.sync.status).toMatchObject({ state: 'syncing', pending: 3 });
  expect(account.requests).toEqual([]);
  await rest(900);
  expect(account.requests).toEqual(['batch library,notebook,plans', 'snapshot']);
  expect(account.rows.get('plans')?.data).toEqual(['change 10']);
  expect(device.copies.size).toBe(3);
  expect(device.sync.status).toMatchObject({ state: 'synced', pending: 0, lastError: null });
});

test('a change made while the one before is on its way goes up as well', async () => {
  const account = createAccount();
  const device = createDevice(account, ['notes']);
  await signIn(device);
  // Slowed down after the sign-in, since awaiting that doesn't move the clock. The latency counts
  // twice for a request, 400 ms there and 400 ms back, which leaves a gap for the second edit at
  // 1000 ms.
  account.latency = 400;
  device.edit('notes', ['x']);
  await rest(1000);
  device.edit('notes', ['x', 'y']);
  await rest(800);
  expect(account.rows.get('notes')?.data).toEqual(['x']);
  // The first value has arrived, but the second is still due, so the status mustn't claim to be
  // synced yet.
  expect(device.sync.status.state).toBe('syncing');
  await rest(2000);
  expect(account.rows.get('notes')?.data).toEqual(['x', 'y']);
});

test('two devices that change the same tool, one of them offline, both end with all of it', async () => {
  const account = createAccount();
  const home = createDevice(account, ['notes']);
  const office = createDevice(account, ['notes']);
  await signIn(home);
  await signIn(office);
  home.edit('notes', ['x']);
  await rest(1000);

  // This also turns the device's isOnline to false, which is why the status below is 'offline' and
  // not 'error'.
  account.trouble = 'unreached';
  office.edit('notes', ['y']);
  await rest(1000);
  expect(office.sync.status.state).toBe('offline');
  account.trouble = undefined;
  // No browser event fires here, so the tests call the page's handlers themselves. The office
  // holds ['y'] and the row ['x']; the merge takes the words of both and sorts them, giving ['x',
  // 'y'].
  handleOnline(office.sync);
  await rest(1000);

  expect(account.rows.get('notes')?.data).toEqual(['x', 'y']);
  expect(notesOf(office)).toEqual(['x', 'y']);
  handleBack(home.sync);
  await rest(1000);
  expect(notesOf(home)).toEqual(['x', 'y']);
  expect(office.sync.status.state).toBe('synced');
});

test('what another device saved is never written over, whatever its clock says', async () => {
  const account = createAccount();
  const home = createDevice(account, ['notes']);
  const office = createDevice(account, ['notes']);
  await signIn(home);
  await signIn(office);
  // The account stores the time that an entry brings along. The row from home is therefore dated
  // about an hour later than the save from the office that follows it, and a comparison by newest
  // time would let the wrong one win. The account instead refuses an entry whose `seen` differs
  // from the row's time.
  const now = Date.now();
  // The clock at home is an hour ahead.
  vi.setSystemTime(now + 3_600_000);
  home.edit('notes', ['x']);
  await rest(1000);
  vi.setSystemTime(now);
  office.edit('notes', ['y']);
  await rest(1000);
  expect(account.rows.get('notes')?.data).toEqual(['x', 'y']);
  // Takes the office out of play, so that the last result comes from home alone: its ['x', 'z']
  // has to be joined with the ['x', 'y'] that it hasn't seen yet.
  handleSignedOut(office.sync);
  vi.setSystemTime(now + 3_700_000);
  home.edit('notes', ['x', 'z']);
  await rest(1000);
  expect(account.rows.get('notes')?.data).toEqual(['x', 'y', 'z']);
});

test('what the user deletes while the service is away stays deleted', async () => {
  const account = createAccount();
  const device = createDevice(account, ['notes']);
  await signIn(device);
  device.edit('notes', ['x', 'y']);
  await rest(1000);
  account.trouble = 'unreached';
  // The stores merge by union, so merging ['x'] with the row's ['x', 'y'] would bring the deleted
  // word back. The row is one that this device saved itself, so the change has to be pushed as it
  // stands.
  device.edit('notes', ['x']);
  await rest(1000);
  account.trouble = undefined;
  handleOnline(device.sync);
  await rest(1000);
  expect(notesOf(device)).toEqual(['x']);
  expect(account.rows.get('notes')?.data).toEqual(['x']);

  // The harder case: an empty store looks the same as one that lost its data. The pull after
  // handleBack must fill it neither from the row nor from the copy in the vault.
  device.edit('notes', []);
  await rest(1000);
  handleBack(device.sync);
  await rest(1000);
  expect(notesOf(device)).toEqual([]);
});

test('a store that can’t merge keeps what the user changed last', async () => {
  const account = createAccount();
  account.rows.set('notes', row);
  const device = createDevice(account, ['notes'], { merges: false });
  await signIn(device);
  expect(notesOf(device)).toEqual(['x']);
  account.trouble = 'refused';
  device.edit('notes', ['y']);
  await rest(1000);
  account.trouble = undefined;
  // Long enough for the first retry, which comes 10 seconds after the refusal. Without a merge the
  // retry has to push ['y'] and not let the row's ['x'] replace it.
  await rest(10_000);
  expect(notesOf(device)).toEqual(['y']);
  expect(account.rows.get('notes')?.data).toEqual(['y']);
});

test('a refused save is tried after 10, 30 and 90 seconds, and with the next change', async () => {
  const account = createAccount();
  const device = createDevice(account, ['notes']);
  await signIn(device);
  account.trouble = 'refused';
  device.edit('notes', ['x']);
  // The steps below count to the millisecond from the refusal, so this has to be the exact length
  // of the pause before a save; a longer rest would shift them all.
  await rest(900);
  expect(device.sync.status).toMatchObject({ state: 'error', retryIn: 10, permanentFailure: false });
  expect(JSON.parse(device.storage.get('zan_offline_queue_v1') ?? '')).toHaveProperty('notes');
  for (const [seconds, next] of [
    [10, 30],
    [30, 90],
  ] as const) {
    // One millisecond before the retry the countdown still reads 1, not 0. The next millisecond
    // starts the retry, which is refused without delay, and the status shows the following wait:
    // 30 after the first 10, 90 after the 30.
    await rest(seconds * 1000 - 1);
    expect(device.sync.status.retryIn).toBe(1);
    await rest(1);
    expect(device.sync.status.retryIn).toBe(next);
  }
  // The third retry is the last by timer: no countdown follows, and the failure counts as
  // permanent until the next edit starts afresh.
  await rest(90_000);
  expect(device.sync.status).toMatchObject({ state: 'error', retryIn: null, permanentFailure: true });

  // That the service is well again isn't noticed by itself here; it's the edit that sends the data
  // and clears the failure and the stored queue.
  account.trouble = undefined;
  device.edit('notes', ['x', 'y']);
  await rest(900);
  expect(account.rows.get('notes')?.data).toEqual(['x', 'y']);
  expect(device.storage.get('zan_offline_queue_v1')).toBe('{}');
  expect(device.sync.status).toMatchObject({ state: 'synced', lastError: null, permanentFailure: false });
});

test('a tool that the account couldn’t be asked for is asked for again, and isn’t taken for empty until then', async () => {
  const account = createAccount();
  account.rows.set('notes', { data: ['gleaned'], updated_at: '2026-03-01T08:00:00Z' });
  account.trouble = 'refused';
  const device = createDevice(account, ['notes']);
  const { sync, stores } = device;
  await signIn(device);
  // The device's type shows just notifyLocalChange, but bindSync returns the full handle; the cast
  // reaches isMissing.
  const notes = stores.notes?.handle as SyncHandle;
  // The sign-in resolves although the read was refused. Until an answer comes, the empty store has
  // to be told apart from an account that has nothing.
  expect([sync.status.state, sync.status.retryIn, notes.isMissing()]).toEqual(['error', 10, true]);
  account.trouble = undefined;
  await vi.advanceTimersByTimeAsync(10_000);
  expect([sync.status.state, notes.isMissing(), stores.notes?.value]).toEqual(['synced', false, ['gleaned']]);
});

test('a batch that is answered by half is taken for half done', async () => {
  const account = createAccount();
  const device = createDevice(account, ['notes', 'plans']);
  await signIn(device);
  // The account now stores and answers just the first entry of a batch. The trouble isn't lifted
  // later: 'plans', sent again by itself, is then the first entry and gets through.
  account.trouble = 'half';
  device.edit('notes', ['x']);
  device.edit('plans', ['p']);
  await rest(900);
  expect(account.rows.get('plans')?.data).toEqual(['p']);
  expect(device.sync.status.state).toBe('synced');
});

test('a tool that is too large says so, also when the others are saved', async () => {
  const account = createAccount();
  const device = createDevice(account, ['notes', 'plans']);
  await signIn(device);
  device.edit('notes', ['x'.repeat(600_000)]);
  device.edit('plans', ['p']);
  await rest(900);
  expect(account.rows.get('plans')?.data).toEqual(['p']);
  // Nothing is pending, since sending the same value again wouldn't help; the error stays in the
  // status until the tool gets a smaller value.
  const tooLarge = { state: 'error', lastError: 'payload_too_large', pending: 0 };
  expect(device.sync.status).toMatchObject(tooLarge);
  device.edit('notes', ['x']);
  await rest(900);
  expect(device.sync.status).toMatchObject({ state: 'synced', lastError: null });

  device.edit('notes', ['x'.repeat(600_000)]);
  await rest(900);
  expect(device.sync.status).toMatchObject(tooLarge);
  const other = createDevice(account, ['notes'], { beside: device });
  await signIn(other);
  other.edit('notes', ['y']);
  await rest(900);
  // The shared storage is a plain Map that fires no events, so the storage event is played by
  // hand. The status is checked without a rest: it has to change within this call.
  handleStorage(device.sync);
  expect(device.sync.status, 'room was made in another window').toMatchObject({ state: 'synced' });
});

test('a full account says so, and takes the rest as soon as something is deleted in any tool', async () => {
  const account = createAccount();
  const device = createDevice(account, ['notes', 'plans']);
  await signIn(device);
  // Taken before the spy replaces it, because the mock passes the other batches on and would call
  // itself through the service. The mock refuses 'notes' as long as the row of 'plans' reads
  // 'Ruth,Acts', which is how a list of those two words turns into text; deleting one word makes
  // room.
  const { saveBatch } = device.sync.service;
  vi.spyOn(device.sync.service, 'saveBatch').mockImplementation((entries) =>
    entries.some(({ tool }) => tool === 'notes') && String(account.rows.get('plans')?.data) === 'Ruth,Acts'
      ? Promise.resolve([{ tool: 'notes', ok: false, error: 'An account holds at most 48 megabytes.' }])
      : saveBatch(entries),
  );
  device.edit('plans', ['Ruth', 'Acts']);
  await rest(900);
  device.edit('notes', ['long']);
  await rest(900);
  // No countdown here: waiting doesn't make room, so the next attempt depends on a change and not
  // on a timer.
  expect(device.sync.status).toMatchObject({ state: 'error', lastError: 'account_full', retryIn: null });
  device.edit('plans', ['Ruth']);
  // Twice the usual pause, because the smaller 'plans' has to be stored before 'notes' can be
  // taken.
  await rest(1800);
  expect(device.sync.status).toMatchObject({ state: 'synced', lastError: null });
  expect(account.rows.get('notes')?.data).toEqual(['long']);
});

test('another account finds nothing of the last one, and the most used tools come first', async () => {
  const account = createAccount();
  account.rows.set('notebook', { data: ['of Boaz'], updated_at: late });
  const tools = ['notes', 'library', 'notebook'];
  const page = createDevice(account, tools);
  page.storage.set('zan_sync_owner_v1', 'naomi');
  page.storage.set('qv_dr_convo_v1', 'of Naomi');
  page.storage.set('zan_sync_ts_v1_notes', late);
  page.storage.set('zan_theme_v1', 'dark');
  // The setters write to the shared storage, so the next page would find her words there unless
  // they are wiped.
  for (const store of Object.values(page.stores)) store.value = ['of Naomi'];

  await signIn(page, 'boaz');
  // This page may still hold her data in memory, so it asks for nothing from the account and
  // reopens with the order to wipe.
  expect([page.reopened, account.requests], 'the page that has seen her data').toEqual([[true], []]);
  const next = createDevice(account, tools, { beside: page });
  await signIn(next, 'boaz');
  await rest(2000);
  // The tools were bound as notes, library, notebook; the reads follow another order, so it can't
  // come from the order of binding.
  expect(account.requests.slice(0, 3)).toEqual(['read library', 'read notebook', 'read notes']);
  expect(Object.values(next.stores).map((store) => store.value)).toEqual([[], [], ['of Boaz']]);
  // Had her words been taken for local data of the new user, 'library' and 'notes' would have been
  // pushed and would stand here as rows.
  expect([...account.rows.keys()]).toEqual(['notebook']);
  expect(Object.fromEntries(next.storage)).toMatchObject({
    zan_theme_v1: 'dark',
    zan_sync_owner_v1: 'boaz',
  });
  expect(next.storage.has('qv_dr_convo_v1')).toBe(false);
});

test('a copy that an earlier user’s sign-out couldn’t remove fills nobody else’s store', async () => {
  const device = createDevice(createAccount(), ['notes']);
  // The copy's userId is 'ruth', and the account has no row. For its owner this would be a case
  // for 'restore'; for another user the store has to stay empty.
  device.copies.set('notes', copyFrom(late, ['of Ruth']));
  await signIn(device, 'boaz');
  expect(notesOf(device)).toEqual([]);
});

test('a sign-out empties the device and sends nothing more; a lost sign-in keeps the data', async () => {
  const account = createAccount();
  const device = createDevice(account, ['notes']);
  await signIn(device);
  device.edit('notes', ['x']);
  await rest(900);
  handleLostSignIn(device.sync);
  expect(notesOf(device)).toEqual(['x']);

  await signIn(device);
  device.edit('notes', ['x', 'y']);
  // The sign-out comes before the pause is over, so the save of ['x', 'y'] is still waiting. A
  // store may also report a change afterwards, as the next line does; neither may send, and the 5
  // seconds give both the time to try.
  handleSignedOut(device.sync);
  device.stores.notes?.handle.notifyLocalChange();
  await rest(5000);
  expect(notesOf(device)).toEqual([]);
  expect(account.rows.get('notes')?.data).toEqual(['x']);
  expect(device.storage.has('zan_sync_owner_v1')).toBe(false);
});

test('a page brings back nothing of a user whom another page has signed out, and gives the next one nothing', async () => {
  const account = createAccount();
  const page = createDevice(account, ['notes']);
  const other = createDevice(account, ['notes'], { beside: page });
  await signIn(page);
  await signIn(other);
  page.edit('notes', ['of Ruth']);
  await rest(1000);

  // Keeps the pull of the other page on its way for 200 ms, so that its answer with Ruth's row
  // arrives after the sign-out. Without latency the two wouldn't overlap like this.
  account.latency = 100;
  handleBack(other.sync);
  handleSignedOut(page.sync);
  await rest(1000);
  expect(notesOf(other)).toEqual([]);

  // The other page is slow to hear of it.
  page.storage.set('zan_sync_owner_v1', 'boaz');
  // The storage names Boaz as owner, while this page's sync still works for Ruth. Sending now
  // would put his words into her account.
  other.edit('notes', ['of Boaz']);
  await rest(2000);
  expect(account.rows.get('notes')?.data).toEqual(['of Ruth']);
  page.storage.delete('zan_sync_owner_v1');
  handleLostSignIn(other.sync);
  expect(notesOf(other)).toEqual([]);
});

test('data that no account ever owned survives a sign-in that is broken off', () => {
  // No sign-in has happened, so no owner is noted in storage. That tells this data from data of an
  // account, which a broken-off sign-in may have to clear.
  const device = createDevice(createAccount(), ['notes']);
  if (device.stores.notes) device.stores.notes.value = ['written before any sign-in'];
  handleLostSignIn(device.sync);
  expect(notesOf(device)).toEqual(['written before any sign-in']);
});

test.each([
  { story: 'goes where the account has it', trouble: undefined, notes: [] },
  { story: 'stays where the account lacks it', trouble: 'refused', notes: ['x'] },
] as const)('data that had no room for its owner’s name $story', async ({ trouble, notes }) => {
  const account = createAccount();
  const device = createDevice(account, ['notes']);
  // The sync's writes to storage vanish during the sign-in, the owner's name among them. The
  // stores are unaffected, as they write to the Map directly.
  const isFull = vi.spyOn(device.sync.storage, 'setItem').mockImplementation(() => {});
  await signIn(device);
  isFull.mockRestore();
  account.trouble = trouble;
  device.edit('notes', ['x']);
  await rest(1000);
  // Without an owner's name the account decides: where the save went through, the data is cleared;
  // where it was refused, this is the last place that has it.
  handleLostSignIn(device.sync);
  expect(notesOf(device)).toEqual(notes);
});

test('a full storage loses nothing', async () => {
  const account = createAccount();
  account.trouble = 'refused';
  const device = createDevice(account, ['notes']);
  if (device.stores.notes) device.stores.notes.value = ['x'];
  device.sync.storage.setItem = () => {};
  await signIn(device);
  handleLostSignIn(device.sync);
  expect(notesOf(device)).toEqual(['x']);

  // The storage refuses a store's newest value, so the next page begins with the one before.
  account.trouble = undefined;
  // Lives in a variable and not in the device's storage, so the test can choose what a new page
  // begins with.
  let value = ['x', 'y'];
  const store = {
    getLocal: () => value,
    setLocal: (merged: unknown) => {
      value = merged as string[];
    },
    // Joins without removing duplicates or sorting, unlike the stores of createDevice, so the last
    // check asks just that each word is there.
    mergeLocal: (local: unknown, remote: unknown) => [...(local as string[]), ...(remote as string[])],
    emptyValue: [],
    // Tells the sync that storage lacks the newest value, so it can't rely on the next page
    // finding it there.
    isStored: () => false,
  };
  const first = createDevice(account, [], { beside: device });
  bindSync(first.sync, 'plans', store);
  await signIn(first);
  await rest(1000);
  expect(account.rows.get('plans')?.data).toEqual(['x', 'y']);

  // The older value, as a reload would bring it up. What is missing must come from the account or
  // from the vault that both pages share.
  value = ['x'];
  const second = createDevice(account, [], { beside: device });
  const { notifyLocalChange } = bindSync(second.sync, 'plans', store);
  // Not awaited yet: the edit to ['x', 'z'] has to fall into the running sign-in, where it must
  // neither be lost nor push out 'y'.
  const signingIn = signIn(second);
  value = ['x', 'z'];
  notifyLocalChange();
  await signingIn;
  await rest(1000);
  expect(account.rows.get('plans')?.data).toEqual(expect.arrayContaining(['x', 'y', 'z']));
});

test('an answer that comes after the sign-out changes nothing', async () => {
  const account = createAccount();
  account.rows.set('notes', { data: ['of Ruth'], updated_at: late });
  const device = createDevice(account, ['notes']);
  // The sign-in is left running, so that its read is still unanswered when the sign-out comes.
  const signingIn = signIn(device);
  handleSignedOut(device.sync);
  await signingIn;
  expect(notesOf(device)).toEqual([]);
});

test('before a sign-out everything is sent, and what can’t be is named', async () => {
  const account = createAccount();
  const device = createDevice(account, ['notes', 'plans']);
  await signIn(device);
  device.edit('notes', ['x']);
  expect(await lossAtSignOut(device)).toEqual([]);
  expect(account.rows.get('notes')?.data).toEqual(['x']);
  account.trouble = 'unreached';
  device.edit('plans', ['p']);
  expect(await lossAtSignOut(device)).toEqual(['plans']);
});

test('a sign-out knows of a change also where another window has just written over its note', async () => {
  const account = createAccount();
  const device = createDevice(account, ['notes']);
  const beside = createDevice(account, ['notes'], { beside: device });
  for (const page of [device, beside]) await signIn(page);
  device.edit('notes', ['x']);
  await rest(1000);
  // A request now needs 5000 ms to arrive, longer than the 3000 ms that the sign-out waits, so the
  // change is still unsaved when the loss is asked for.
  account.latency = 5000;
  device.edit('notes', ['x', 'y']);
  // Runs on the fake clock, after the usual pause of 900 ms, and empties the queue in storage as
  // another window might. The vault, which both pages share, keeps a queue of its own.
  setTimeout(() => device.storage.set(OFFLINE_QUEUE_KEY, '{}'), 1000);
  expect(await lossAtSignOut(beside)).toEqual(['notes']);
});

test('what was written before the sign-in isn’t thrown away unsent', async () => {
  const account = createAccount();
  account.trouble = 'refused';
  const device = createDevice(account, ['notes']);
  if (device.stores.notes) device.stores.notes.value = ['x'];
  // This page knows nothing of the builder.
  device.storage.set('bx_docs_v1', '[{"title":"Sermon"}]');
  // This one holds an empty list, and so isn't named among the losses below.
  device.storage.set('qv_journey_goals_v1', '{"goals":[]}');
  await signIn(device);
  expect(await lossAtSignOut(device)).toEqual(['notes', 'sermon_builder_docs']);
});

test('a page that closes right after a change sends it along, and the next page looks whether it arrived', async () => {
  const account = createAccount();
  const device = createDevice(account, ['builder_tray']);
  await signIn(device);
  for (const [trouble, loss] of [
    ['unreached', ['builder_tray']],
    [undefined, []],
  ] as const) {
    // The page made at the end of a round uses the same account and adds its own requests to this
    // list.
    account.requests.length = 0;
    account.trouble = trouble;
    device.edit('builder_tray', ['x']);
    handleUnload(device.sync);
    await rest(2000);
    // A save on unload brings no answer, so the page can't know whether it arrived. It mustn't
    // send again; the next page has to compare with the account.
    expect(account.requests).toEqual(['unload builder_tray']);
    account.trouble = undefined;
    const next = createDevice(account, [], { beside: device });
    await signIn(next);
    expect(await lossAtSignOut(next)).toEqual(loss);
  }
});

test('a sign-out on a page without the tool knows of every change that the account lacks', async () => {
  const mishaps: Record<string, (page: TestDevice) => unknown> = {
    'a crash right after it'(page) {
      // Clearing the timers after the edit stands for the crash: the value is in storage, but the
      // pause before its save never ends.
      page.edit('builder_tray', ['x', 'y']);
      vi.clearAllTimers();
    },
    'a token that could not be renewed'(page) {
      page.sync.userId = undefined;
      page.edit('builder_tray', ['x', 'y']);
    },
    'a queue that storage has no room for'(page) {
      page.sync.storage.setItem = () => {};
      page.edit('builder_tray', ['y']);
      vi.clearAllTimers();
    },
    // The longer value is written under the store's key without a notification, so the sign-in
    // itself finds it and merges it with the row's ['x']. The crash then comes before the result
    // is sent.
    async 'a crash right after a first merge'(page) {
      handleLostSignIn(page.sync);
      page.storage.set('value of builder_tray', '["x","y"]');
      await signIn(page);
      vi.clearAllTimers();
    },
    'a value too large to send': (page) => page.edit('builder_tray', ['x'.repeat(600_000)]),
  };
  for (const [name, mishap] of Object.entries(mishaps)) {
    const account = createAccount();
    const page = createDevice(account, ['builder_tray']);
    await signIn(page);
    // The account gets an older value first, so a row being there doesn't prove that the change
    // arrived.
    page.edit('builder_tray', ['x']);
    await rest(1000);
    await mishap(page);
    await rest(1000);
    // No store is bound on this page, so it can't send the tool or ask its value; what storage and
    // vault hold has to suffice.
    const other = createDevice(account, [], { beside: page });
    await signIn(other);
    expect(await lossAtSignOut(other), name).toEqual(['builder_tray']);
  }
});

test('a pull that is answered late takes back no newer save', async () => {
  const account = createAccount();
  const device = createDevice(account, ['notes'], { merges: false });
  await signIn(device);
  device.edit('notes', ['old']);
  await rest(1000);
  const { service } = device.sync;
  const { read } = service;
  // The row is read at once but handed over 5 seconds later. The pull so comes back with ['old']
  // after the edit, and a store that can't merge would be replaced by it.
  service.read = (tool) => read(tool).then((row) => new Promise((resolve) => setTimeout(resolve, 5000, row)));
  handleBack(device.sync);
  device.edit('notes', ['new']);
  await rest(20_000);
  expect([notesOf(device), account.rows.get('notes')?.data]).toEqual([['new'], ['new']]);
});

test('a choice reaches the other devices, also when it is the default again', async () => {
  const account = createAccount();
  const [home, office] = [1, 2].map(() => createDevice(account, ['accent'], { merges: false })) as [
    TestDevice,
    TestDevice,
  ];
  await Promise.all([signIn(home), signIn(office)]);
  // The second choice equals the stores' emptyValue. It still has to travel as a value: were it
  // taken for no data, the office would stay at 'green'.
  for (const choice of [['green'], []]) {
    home.edit('accent', choice);
    await rest(1000);
    handleOnline(office.sync);
    await rest(1000);
    expect([notesOf(home, 'accent'), notesOf(office, 'accent')]).toEqual([choice, choice]);
  }
});

test('a second owner of a tool gets the first one’s binding, and saves by itself', async () => {
  const account = createAccount();
  const device = createDevice(account, ['notes']);
  await signIn(device);
  // This getter gives ['wrong'] to show whether it's ever asked. As the tool is bound already, the
  // handle has to work with the first binding, whose store is set to ['right'] without a
  // notification.
  const second = bindSync(device.sync, 'notes', { getLocal: () => ['wrong'], setLocal() {} });
  if (device.stores.notes) device.stores.notes.value = ['right'];
  account.requests.length = 0;
  second.notifyLocalChange();
  await rest(900);
  expect(account.requests).toEqual(['read notes', 'save notes', 'snapshot']);
  expect(account.rows.get('notes')?.data).toEqual(['right']);
});
