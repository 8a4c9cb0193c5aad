/*
 * Plays through, on simulated devices that share an account, how a store keeps its older records
 * in parts apart from the recent ones in page storage. A test opens pages in a world, changes
 * records through the page's stores, lets simulated time pass, and then compares what pages opened
 * later show. Clocks, network, latency and stored parts are changed between those steps to see
 * that nothing gets lost and nothing removed returns. Nothing moves on by itself: without a rest
 * between a write and a look, the sync hasn't run yet.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { createWorld, type Device, onPage, type Page } from '../../../../tools/testing/simulated-devices';
import { libraryStore, withItem, withoutMarks, withRecent } from '../../highlights/core/items';
import { sealed } from '../../notebook/core/envelope';
import { openNotebook } from '../../notebook/core/store';
import { aNote, aNotebook } from '../../notebook/core/test-notes';
import { meetOtherTools } from '../../shared/account/sync/first-meeting';
import { handleOnline } from '../../shared/account/sync/page-events';
import { createAccount } from '../../shared/account/sync/test-device';
import { DAY } from '../basics/dates';
import { partOf } from './parts';
import { REMOVALS } from './removals';
import { createStore } from './synced-store';
import { type Pin, pinsForm } from './test-stores';

/** Three highlights are many. */
vi.mock('./sizes', () => ({ MOST_RECENT: 300, LEAST_RECENT: 150, LONGEST_RECENT: 500_000 }));

// Errors aren't silenced here, so a test that provokes one has to do that itself.
beforeEach(() => {
  for (const method of ['info', 'warn'] as const) vi.spyOn(console, method).mockImplementation(() => {});
});

const createLibrary = () => createStore(libraryStore);
type Library = ReturnType<typeof createLibrary>;

/**
 * The minute it takes by default outlasts the longest wait in followAccount, which is 10,250 ms.
 */
const rest = (ms = 60_000) => vi.advanceTimersByTimeAsync(ms);
/**
 * Deleted items stay in the list with a mark, so they are left out here. Sorting makes the result
 * independent of the order in which parts arrive, and `verses` is already in that order.
 */
const refs = (page: Page<Library>) =>
  onPage(page, () =>
    page.stores
      .read()
      .items.filter(({ deleted }) => !deleted)
      .map(({ ref }) => ref)
      .sort(),
  );

/**
 * The account is known to the world as 'ruth'. A device takes part in it once its `user` is set to
 * that; without a user it works as a guest.
 */
function openWorld() {
  const account = createAccount();
  const accounts = new Map([['ruth', account]]);
  let hasLibrary = true;
  // The flag is read at each call, so it decides for the pages opened after it changes. The cast
  // hides that such a page may have no stores: nobody may ask for them while the flag is down.
  const createStores = () => (hasLibrary ? createLibrary() : (undefined as unknown as Library));
  const world = createWorld({ accounts, random: Math.random, createStores });
  /** Opens Quorvel where it was closed, and looks what the account has. */
  async function open(device: Device<Library>): Promise<Page<Library>> {
    // Two rests, because the page has to finish its start before handleOnline can make it look
    // again. Tests that need to see the time in between call openPage instead.
    const page = world.openPage(device);
    await rest();
    onPage(page, () => handleOnline(page.sync));
    await rest();
    return page;
  }
  /** Signs in on a page of another tool, which leaves the library to its own. */
  async function signInElsewhere(device: Device<Library>): Promise<void> {
    // Down before the page opens and up again after it has crashed, so that just this one page
    // lacks the library. The device itself is changed by Object.assign and stays signed in
    // afterwards.
    hasLibrary = false;
    const page = await open(Object.assign(device, { user: 'ruth' }));
    // Not awaited, since simulated time moves on only in the rest that follows.
    void onPage(page, () => meetOtherTools(page.sync));
    await rest();
    world.crash(page);
    hasLibrary = true;
  }
  const { openPage, crash: close, createDevice } = world;
  return { account, open, openPage, signInElsewhere, close, createDevice };
}

const verses = ['Ruth 1', 'Ruth 2', 'Ruth 3', 'Ruth 4', 'Ruth 5', 'Ruth 6'];

async function mark(
  page: Page<Library>,
  refs = verses,
  ids = refs.map((_, index) => `m${index}`),
): Promise<void> {
  // Each mark is a write of its own on a freshly read library, so nothing that sync has brought in
  // meanwhile is overwritten.
  for (const [index, ref] of refs.entries()) {
    onPage(page, () => {
      const [library, at] = [page.stores.read(), Date.now()];
      const item = {
        id: ids[index] ?? '',
        type: 'highlight',
        ref,
        color: 'yellow',
        note: '',
        tool: 'read',
        at,
      };
      page.stores.write({ ...library, items: withItem(library.items, item, at) });
    });
    // A second between two marks gives each its own `at`: 'Ruth 1' is the oldest and 'Ruth 6' the
    // newest.
    await rest(1000);
  }
  await rest();
}

/** One account on two devices, which both have met what was marked on the page of the first. */
async function openTwoWithMarks() {
  // The office page is closed again, but the one at home stays open and is handed back. Tests that
  // set the clocks on close it first.
  const world = openWorld();
  const [home, office] = [world.createDevice(0), world.createDevice(0)];
  home.user = office.user = 'ruth';
  const page = await world.open(home);
  await mark(page);
  world.close(await world.open(office));
  return { ...world, home, office, page };
}

function unmark(page: Page<Library>, ref: string): void {
  onPage(page, () => {
    const library = page.stores.read();
    // Goes by verse and type instead of id, and passes the time of the removal along.
    const items = withoutMarks(library.items, [{ ref, type: 'highlight' }], Date.now());
    page.stores.write({ ...library, items });
  });
}

/**
 * Counts what lies in page storage itself, items marked as deleted included, while `refs` asks the
 * store, which also knows the parts.
 */
const recent = (device: Device<Library>) =>
  JSON.parse(device.storage.get('zan_library_v1') ?? '').items.length as number;

test('older records lie apart, reach the other device, and are there without an account, too', async () => {
  const { account, open, createDevice } = openWorld();
  const [home, office] = [createDevice(0), createDevice(0)];
  const page = await open(home);
  await mark(page);
  // All six on the page but fewer in page storage: the others must have come from the parts.
  expect([refs(page), recent(home) < verses.length]).toEqual([verses, true]);
  expect(refs(await open(home)), 'on a page opened later').toEqual(verses);

  home.user = office.user = 'ruth';
  expect(refs(await open(home)), 'once the user has signed in').toEqual(verses);
  // A `~` in a row's name tells a part from the tool's own row.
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
    // Gathers answers instead of giving a promise, so that a test can tell waiting from an answer:
    // [] is still open, [undefined] is a settled no.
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
  // Three seconds are less than the latency of five, so nothing may be answered yet, not even that
  // 'Ruth 7' is missing.
  await rest(3000);
  expect([old, missing, all]).toEqual([[], [], []]);
  await rest(120_000);
  expect([old, missing, all]).toEqual([['Ruth 1'], [undefined], [true, ...verses]]);

  // This device has no user. It must come to its answer as well, instead of waiting for an account
  // for good.
  const guest = ask(openPage(library), 'Ruth 1');
  await rest(15_000);
  expect(guest).toEqual([undefined]);
});

test('over a slow line older records stay as they come, a few parts at a time; over a fast one the rest comes together', async () => {
  const { account, open, openPage, createDevice } = openWorld();
  const many = Array.from({ length: 30 }, (_, index) => `Ruth 2:${index + 1}`);
  await mark(await open(Object.assign(createDevice(0), { user: 'ruth' })), many);

  /** How many there were, one after the other, until a device has heard of so many steps. */
  async function arrive(device: Device<Library>, steps: number): Promise<number[]> {
    const page = openPage(device);
    // A set keeps the order in which counts first appeared, so its values are the steps of the
    // arrival. The loop ends at the wanted number of steps or when all 30 are there.
    const counts = new Set<number>();
    while (counts.size < steps && !counts.has(many.length)) {
      await rest(10);
      counts.add(refs(page).length);
    }
    return [...counts];
  }
  const [office, library] = [createDevice(0), createDevice(0)].map((device) =>
    Object.assign(device, { user: 'ruth' }),
  ) as [Device<Library>, Device<Library>];
  const few = expect.any(Number);
  // Up to ten steps could be seen, but there are four: nothing, two numbers in between, and all
  // 30.
  expect(await arrive(office, 10)).toEqual([0, few, few, many.length]);

  account.latency = 1000;
  // The third count is what had come after some of the parts. If fewer steps were seen, `came` is
  // undefined and all 30 are expected below.
  const [, , came] = await arrive(library, 3);
  await rest(3000);
  // Cut off before the second page opens, which can therefore show only what the device has kept
  // so far.
  library.network = 'none';
  const offline = openPage(library);
  await rest();
  expect(refs(offline).length).toBeGreaterThanOrEqual(came ?? many.length);
});

test('what has come at a sign-in on another tool’s page isn’t taken for all before the older records are there', async () => {
  const { account, open, openPage, signInElsewhere, close, createDevice } = openWorld();
  const [home, office] = [createDevice(0), createDevice(0)];
  home.user = 'ruth';
  await mark(await open(home));
  // Comes after the marks, so the device has met the account's library on a page that had no
  // library store.
  await signInElsewhere(office);

  const whole = (page: Page<Library>) => {
    const answers: unknown[] = [];
    void onPage(page, () => page.stores.whole().then((isAll) => answers.push(isAll, refs(page).length)));
    return answers;
  };
  office.network = 'none';
  const offline = openPage(office);
  // Taken before any time has passed: this is what the sign-in has left on the device.
  const known = refs(offline).length;
  const answers = whole(offline);
  await rest();
  expect(known).toBeGreaterThan(0);
  expect(known).toBeLessThan(verses.length);
  // Offline, `whole` must settle with false and add nothing to what was known.
  expect(answers).toEqual([false, known]);
  close(offline);

  office.network = 'good';
  account.latency = 3000;
  const soon = whole(openPage(office));
  // Two seconds against a latency of three: an answer by now would have been given without asking
  // the account.
  await rest(2000);
  expect(soon).toEqual([]);
  await rest();
  expect(soon).toEqual([true, verses.length]);
});

test('what was begun elsewhere since a sign-in that found nothing isn’t taken for all before its older records are there', async () => {
  const { account, open, openPage, signInElsewhere, createDevice } = openWorld();
  const [home, office] = [createDevice(0), createDevice(0)];
  // The order matters: the office signs in while the account is still empty, and the marks are
  // made after that.
  await signInElsewhere(office);
  home.user = 'ruth';
  await mark(await open(home));

  account.latency = 2000;
  const page = openPage(office);
  const answers: unknown[] = [];
  const ask = () => page.stores.whole().then((isAll) => answers.push(isAll, refs(page).length));
  void onPage(page, ask);
  // Moves on in small steps to the moment when the first records show, and asks a second time
  // then. Neither question may be answered from those few alone.
  while (refs(page).length === 0) await rest(100);
  void onPage(page, ask);
  expect(refs(page).length).toBeLessThan(verses.length);
  expect(answers).toEqual([]);
  await rest();
  expect(answers).toEqual([true, verses.length, true, verses.length]);
});

test('what was removed while a page sends its part, and is given back in that moment, stays', async () => {
  const accounts = new Map([['ruth', createAccount()]]);
  const createStores = () => createStore<Pin[]>({ ...pinsForm, key: 'pins', tool: 'pins' });
  const world = createWorld({ accounts, random: Math.random, createStores });
  const openPage = () => world.openPage(Object.assign(world.createDevice(0), { user: 'ruth' }));
  const [home, away] = [openPage(), openPage()];
  await rest();
  // Each text is 120 characters long, 'Ruth 1' twenty times over, and `ts` rises from 1 to 6, so
  // p0 is the oldest pin.
  const pins = verses.map((text, index) => ({ id: `p${index}`, text: text.repeat(20), ts: index + 1 }));
  onPage(home, () => home.stores.write(pins));
  const meet = async () => {
    // Home comes twice: it sends its pins, the other device takes them and answers, and home hears
    // of that.
    for (const page of [home, away, home]) {
      onPage(page, () => handleOnline(page.sync));
      await rest();
    }
  };
  await meet();
  // From now on the tool's own row has only the recent ones, too.
  onPage(home, () => home.stores.write([...home.stores.read(), { id: 'new', text: '', ts: 9 }]));
  await meet();

  const [gone, wanted] = pins as [Pin, Pin];
  onPage(away, () => away.stores.remove(gone.id));
  await rest();
  const { service } = home.sync;
  const { read, save } = service;
  // Taken out one after the other by the spies below: p1 is removed just before a part is first
  // read, and given back just before a part is next saved.
  const steps = [
    () => home.stores.remove(wanted.id),
    () => home.stores.write([...home.stores.read(), wanted]),
  ];
  const isPart = (name: string) => name.includes('~');
  vi.spyOn(service, 'read').mockImplementation(async (name) => {
    // The number of steps left serves as the state: 2 means that nothing has run, 1 that only the
    // removal has. So each step runs once, and in this order.
    if (isPart(name) && steps.length === 2) onPage(home, steps.shift() as () => unknown);
    return read(name);
  });
  vi.spyOn(service, 'save').mockImplementation(async (user, entry) => {
    if (isPart(entry.tool) && steps.length === 1) onPage(home, steps.shift() as () => unknown);
    return save(user, entry);
  });
  world.crash(away);
  onPage(home, () => handleOnline(home.sync));
  await rest();
  // Makes sure that both steps have run; otherwise the comparison below would prove nothing.
  expect(steps).toEqual([]);
  const ids = onPage(home, () => home.stores.read().map(({ id }) => id));
  // p0, removed on the other device, stays away, while p1 is back along with p2 to p5 and the new
  // one.
  expect(ids.sort()).toEqual(['new', ...pins.slice(1).map(({ id }) => id)]);
});

test.each([
  ['was only opened', () => {}],
  [
    'has shown a verse before it heard of the account',
    ({ read, write }: Library) =>
      write({
        ...read(),
        recent: withRecent(read().recent, { ref: 'Ruth 9', tool: 'read', at: Date.now() }),
      }),
  ],
])(
  'what was removed stays so on a device that %s after four months, though others have gone on',
  async (_, look) => {
    const { open, openPage, close, home, office, page: marked } = await openTwoWithMarks();
    let page = marked;
    // The oldest and the newest mark, so that removals at both ends of the list are tried.
    for (const ref of ['Ruth 1', 'Ruth 6']) unmark(page, ref);
    await rest();
    close(page);
    for (const device of [home, office]) device.clock += 120 * DAY;
    page = await open(home);
    unmark(page, 'Ruth 5');
    await rest();

    const returned = openPage(office);
    // Runs before any time has passed, so a write made here comes before the account's first
    // answer.
    onPage(returned, () => look(returned.stores));
    await rest();
    const left = verses.slice(1, 4);
    // Home is opened in between because it would show whatever the office had wrongly sent back.
    // Of six verses, 2, 3 and 4 are left.
    for (const device of [office, home, office]) expect(refs(await open(device))).toEqual(left);
  },
);

test('what was removed stays so, though a device has marked more in four months without a connection', async () => {
  const { open, close, createDevice } = openWorld();
  const [home, office] = [createDevice(0), createDevice(0)];
  home.user = office.user = 'ruth';
  // What grows old there changes the part that still has what was removed.
  const ids = Array.from({ length: 500 }, (_, index) => `m${index}`);
  // Keeps the ids that fall into the same part as 'm0'. The first six go to the verses at home and
  // the next three to the office, so all nine records share one part.
  const inOnePart = ids.filter((id) => partOf('library', id) === partOf('library', 'm0'));
  const page = await open(home);
  await mark(page, verses, inOnePart);
  close(await open(office));
  unmark(page, 'Ruth 1');
  await rest();
  close(page);
  for (const device of [home, office]) device.clock += 120 * DAY;
  unmark(await open(home), 'Ruth 2');
  await rest();

  office.network = 'none';
  const more = ['Ruth 7', 'Ruth 8', 'Ruth 9'];
  // Marked offline and after the clocks were set on, while the office hasn't heard that 'Ruth 1'
  // and 'Ruth 2' are gone.
  await mark(await open(office), more, inOnePart.slice(verses.length));
  office.network = 'good';
  const left = [...verses.slice(2), ...more];
  for (const device of [office, home, office]) expect(refs(await open(device))).toEqual(left);
});

test('a part that can’t be read in the account takes nothing from a device, however long that was away', async () => {
  const { account, open, close, createDevice } = openWorld();
  const home = createDevice(0);
  home.user = 'ruth';
  const page = await open(home);
  await mark(page);
  close(page);
  home.clock += 120 * DAY;
  // Only the parts are spoilt, with a new stamp as after a save; the tool's own row stays
  // readable.
  for (const [name, row] of account.rows)
    if (name.includes('~')) account.rows.set(name, { ...row, data: 'broken', updated_at: '2026-05-01' });
  vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(refs(await open(home))).toEqual(verses);
});

test('parts that the disk has cut off come back from the account, and other devices lose nothing by that', async () => {
  const { open, close, createDevice, home, office, page } = await openTwoWithMarks();
  close(page);
  // Setting a key that is already in the map doesn't disturb the loop over it.
  for (const [name, { part, text }] of home.parts) home.parts.set(name, { part, text: text.slice(0, -20) });
  // The third device is new and has nothing of its own, so it shows what the account really holds.
  for (const device of [home, office, createDevice(0)])
    expect(refs(await open(Object.assign(device, { user: 'ruth' })))).toEqual(verses);
});

test('what was deleted in the last moment before four months away stays deleted', async () => {
  const { open, close, home, office, page } = await openTwoWithMarks();
  unmark(page, 'Ruth 1');
  // Far shorter than the usual minute: the page closes soon after the removal, and the rest is
  // left to pages opened four months later.
  await rest(2000);
  close(page);
  for (const device of [home, office]) device.clock += 120 * DAY;

  const rest5 = verses.slice(1);
  expect(refs(await open(home))).toEqual(rest5);
  expect(refs(await open(office))).toEqual(rest5);
  expect(refs(await open(home))).toEqual(rest5);
});

/** A device without a connection or room in page storage, and a change of all its highlights. */
async function openFullDevice() {
  const { open, createDevice } = openWorld();
  const home = createDevice(0);
  home.user = 'ruth';
  const page = await open(home);
  await mark(page);
  // Only now, when the marks are stored and the account has them, does the device lose its room
  // and its connection.
  Object.assign(home, { isFull: true, network: 'none' });
  const told = new Set<string>();
  for (const type of ['qv:storage-full', 'qv:storage-taken'])
    page.window.addEventListener(type, () => told.add(type));
  function recolour(): void {
    onPage(page, () => {
      const library = page.stores.read();
      // A later `at` makes each item newer than its stored copy, so that all six need to be
      // written again.
      const items = library.items.map((item) => ({ ...item, color: 'green', at: item.at + 1 }));
      // False means that page storage has refused the write, though the page goes on showing the
      // change.
      expect(page.stores.write({ ...library, items })).toBe(false);
    });
  }
  const colours = ({ stores }: typeof page) =>
    onPage(page, () => stores.read().items.map(({ color }) => color));
  // Opens a second page on the same device, still full and offline, so the new colours can only
  // come from what the device has kept.
  return { page, told, recolour, colours, openAgain: () => open(home) };
}

const allGreen = verses.map(() => 'green');

test('a change of too many records for page storage finds its room in their parts', async () => {
  const { told, recolour, colours, openAgain } = await openFullDevice();
  recolour();
  await rest(15_000);
  expect([...told]).toEqual(['qv:storage-taken']);
  expect(colours(await openAgain())).toEqual(allGreen);
});

test.each([
  ['the device can’t write', () => Promise.reject(new Error('The disk is full.')), ['qv:storage-full']],
  ['is still being written', () => new Promise<boolean>(() => {}), []],
])(
  'what has room only in a part that %s stays on the page, which asks before it closes',
  async (_, answer, news) => {
    const { page, told, recolour, colours } = await openFullDevice();
    // Replaced before the change is made, so that the parts can't take it: one answer fails, the
    // other never comes and so brings no news either way.
    vi.spyOn(page.sync.parts, 'write').mockImplementation(answer);
    recolour();
    await rest(15_000);
    // Without `cancelable`, preventDefault would have no effect and `defaultPrevented` would stay
    // false.
    const closing = new Event('beforeunload', { cancelable: true });
    onPage(page, () => page.window.dispatchEvent(closing));
    expect([colours(page), closing.defaultPrevented, [...told]]).toEqual([allGreen, true, news]);
  },
);

test('the text of a note that was locked in its part stays nowhere among the recent ones', async () => {
  const account = createAccount();
  const note = aNote('a', { body: 'Ruth 2', updatedAt: 1 });
  // Newer than the open note, 2 against 1, but it lies only in the part, while the tool's row
  // still has the readable text.
  const locked = { ...note, ...sealed('__ENC__:{}'), updatedAt: 2 };
  account.rows.set('notebook', { data: aNotebook([note]), updated_at: '2026-01-01' });
  const part = { data: JSON.stringify(aNotebook([locked])), updated_at: '2026-01-01' };
  account.rows.set(partOf('notebook', 'a'), part);

  const accounts = new Map([['ruth', account]]);
  const world = createWorld({
    accounts,
    random: Math.random,
    createStores: () => openNotebook(undefined, () => {}),
  });
  const page = world.openPage(Object.assign(world.createDevice(0), { user: 'ruth' }));
  await rest();
  expect(onPage(page, () => page.stores.find('a')?.body)).toBe('__ENC__:{}');
  // Looks through all the account's rows as well as page storage, so the readable text must also
  // have gone from the row it came from.
  expect(JSON.stringify([[...account.rows], [...page.device.storage]])).not.toContain('Ruth 2');
});

test('a note that was removed while the account has it in its row and in a part holds up no other', async () => {
  const account = createAccount();
  const [a, b] = [aNote('a', { updatedAt: 1 }), aNote('b', { updatedAt: 1 })];
  const save = (tool: string, data: unknown, updated_at: string) =>
    account.rows.set(tool, { data, updated_at });
  save('notebook', aNotebook([a, b]), '2026-01-01');
  const accounts = new Map([['ruth', account]]);
  const world = createWorld({
    accounts,
    random: Math.random,
    createStores: () => openNotebook(undefined, () => {}),
  });
  const page = world.openPage(Object.assign(world.createDevice(0), { user: 'ruth' }));
  await rest();
  // The account changes while the page is open and already has both notes: `a` now lies in a part
  // and in the row, and is named among the removals, with `of` equal to its updatedAt of 1.
  save(partOf('notebook', 'a'), JSON.stringify(aNotebook([a])), '2026-01-02');
  save(REMOVALS, { 'notebook/a': { at: Date.now(), of: 1 } }, '2026-01-02');
  save('notebook', aNotebook([a, { ...b, body: 'Ruth 3', updatedAt: 2 }]), '2026-01-02');
  onPage(page, () => handleOnline(page.sync));
  await rest();
  // `a` is gone, and the newer text of `b`, from the same row, has still come through.
  expect(onPage(page, () => page.stores.load().notes.map(({ body }) => body))).toEqual(['Ruth 3']);
});

test('a page that is open puts back the older records that the browser has lost', async () => {
  const { open, createDevice } = openWorld();
  const home = createDevice(0);
  await mark(await open(home));
  const page = await open(home);
  // The open page has read all records before this, and without a user there is no account to
  // fetch them from.
  home.parts.clear();
  // A change gives the page a reason to write. The page opened afterwards must find 'Ruth 2' to
  // 'Ruth 6' on the device again.
  unmark(page, 'Ruth 1');
  await rest();
  const rest5 = verses.slice(1);
  expect([refs(page), refs(await open(home))]).toEqual([rest5, rest5]);
});
