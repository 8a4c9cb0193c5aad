import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  createWorld,
  type Device as DeviceWith,
  onPage,
  type Page as PageWith,
} from '../../../../../tools/testing/simulated-devices';
import { changeTime } from '../../../lib/store/latest';
import { asMarks, REMOVALS, removedAt } from '../../../lib/store/removals';
import { createTestStores, type Pin, type Plans, type TestStores } from '../../../lib/store/test-stores';
import { handleOnline, handleVisible } from './page-events';
import { handleSignedOut, sendEverything, unsavedTools } from './session';
import { createAccount, type TestAccount } from './test-device';

/** So few pins are recent that most days see some of them move. */
vi.mock('../../../lib/store/sizes', () => ({ MOST_RECENT: 160, LEAST_RECENT: 80 }));

beforeEach(() => {
  for (const method of ['info', 'warn', 'error'] as const)
    vi.spyOn(console, method).mockImplementation(() => {});
});
afterEach(() => vi.restoreAllMocks());

/** Some pages of the application have none of these stores. */
type Stores = TestStores | undefined;
type Device = DeviceWith<Stores>;
type Page = PageWith<Stores>;

/** What people have done to one pin. */
interface History {
  /** The device, while nobody has signed in there. */
  owner: string | Device;
  newest: Pin;
  /** The time of the latest version that anybody has removed. */
  removed?: number;
  /** Somebody was told that storage had no room for a change of it. */
  isUncertain?: boolean;
}

/** More days find rarer faults: DAYS=5000 ./test any-day */
const firstDays = Array.from({ length: Number(process.env.DAYS) || 100 }, (_, index) => index + 1);
/** On these, a user signs out beside a second page that had no room for the owner's name. */
const UNNAMED_SIGN_OUTS = [4367, 4641, 4937];
const days = [...new Set([...firstDays, ...UNNAMED_SIGN_OUTS])];
const users = ['ruth', 'ruth', 'boaz'];
const waits = [0, 0, 5, 50, 500, 950, 3000, 70_000];
const HOLIDAY_MS = 40 * 24 * 3_600_000;
/** What two pages write in the same instant comes together only if both are still there a moment later. */
const MOMENT_MS = 50;
const rest = (ms: number) => vi.advanceTimersByTimeAsync(ms);

/** Numbers between 0 and 1, the same for each seed. */
function randomNumbers(seed: number): () => number {
  let state = seed * 7919 + 1;
  return () => {
    state = (state * 48271) % 2147483647;
    return state / 2147483647;
  };
}

/**
 * Two people write, change and remove things on three devices with two pages each. They come and go; pages close and
 * crash, clocks differ, storage fills up, and the network fails. In the end each account and each device must have
 * what its user left standing, nothing that they removed, and nothing of the other's.
 */
test.each(days)('day %i', async (seed) => {
  const random = randomNumbers(seed);
  vi.spyOn(Math, 'random').mockImplementation(random);
  const pick = <T>(list: T[]) => list[Math.floor(random() * list.length)] as T;
  const diary: string[] = [];
  const histories = new Map<string, History>();
  const accounts = new Map(users.map((user) => [user, createAccount()]));
  let isEvening = false;
  const createStores = () => (isEvening || random() < 0.8 ? createTestStores() : undefined);
  const world = createWorld({ accounts, random, createStores });
  const devices = [0, 1, 2].map(() => world.createDevice(Math.round((random() - 0.5) * 7_200_000)));
  /** Whose data a device holds, also after their sign-in has run out. */
  const owners = new Map<Device, string>();

  async function signIn(device: Device, user: string): Promise<string> {
    device.user = user;
    owners.set(device, user);
    for (const history of histories.values()) if (history.owner === device) history.owner = user;
    for (const page of [...device.pages]) {
      if (page.isOpen) world.publish(page, user);
      await rest(pick([0, 20]));
    }
    await rest(300);
    return `${user} comes`;
  }

  async function signOut(device: Device, page: Page): Promise<string> {
    void onPage(page, () => sendEverything(page.sync, 3000));
    await rest(3000);
    const isBusy = device.pages.some(({ sync }) => sync.pending.size > 0);
    if (isBusy || onPage(page, () => unsavedTools(page.sync)).length > 0) return 'is warned, and stays';
    device.user = page.user = undefined;
    owners.delete(device);
    onPage(page, () => handleSignedOut(page.sync));
    world.reopen(page, true);
    await rest(pick([0, 20]));
    for (const other of device.pages) world.publish(other, undefined);
    await rest(300);
    return 'goes';
  }

  function keep(page: Page, pin: Pin): string | undefined {
    const pins = page.stores?.pins;
    if (!pins) return;
    const isKept = pins.write([...pins.read().filter(({ id }) => id !== pin.id), pin]);
    const history = histories.get(pin.id) ?? { owner: owners.get(page.device) ?? page.device, newest: pin };
    if (pin.ts > history.newest.ts) history.newest = pin;
    else if (pin !== history.newest && pin.ts === history.newest.ts) history.isUncertain = true;
    history.isUncertain ||= !isKept;
    histories.set(pin.id, history);
    return `${pin.id}${isKept ? '' : ', without room'}`;
  }

  const actions: Record<string, (page: Page, pin: Pin | undefined) => unknown> = {
    write: (page) => keep(page, { id: `pin ${diary.length}`, text: 'new', ts: changeTime() }),
    change: (page, pin) =>
      pin && keep(page, { ...pin, text: `as of ${diary.length}`, ts: changeTime(pin.ts) }),
    remove({ stores }, pin) {
      const history = histories.get(pin?.id ?? '');
      if (!pin || !history) return;
      history.removed = Math.max(history.removed ?? 0, pin.ts);
      if (!stores?.pins.remove(pin.id)) history.isUncertain = true;
      return pin.id;
    },
    tick({ stores }) {
      const [plans, day] = [stores?.plans.read(), pick(['1', '2', '3'])];
      if (plans?.days.year?.[day]) return `${day} off ${stores?.plans.remove(`year/${day}`)}`;
      return (
        plans &&
        `${day} on ${stores?.plans.write({ ...plans, days: { year: { ...plans.days.year, [day]: true } } })}`
      );
    },
    look: ({ sync }) => handleVisible(sync),
    weather({ device }) {
      const wasOffline = device.network === 'none';
      device.network = pick(['good', 'bad', 'bad', 'none']);
      if (wasOffline && device.network !== 'none') reconnect(device);
      return device.network;
    },
    async fill({ device }) {
      await rest(MOMENT_MS);
      device.isFull = !device.isFull && random() < 0.3;
      return device.isFull;
    },
    /** Nobody opens Quorvel for so long, wherever. */
    holiday() {
      if (random() < 0.7) return 'not yet';
      for (const each of devices) each.clock += HOLIDAY_MS;
      return 'over';
    },
    async reopen(page) {
      await rest(MOMENT_MS);
      world.reopen(page);
      await rest(pick([30, 100]));
    },
    async crash(page) {
      await rest(MOMENT_MS);
      world.crash(page);
      await rest(100);
      world.openPage(page.device);
    },
    expire({ device }) {
      if (random() < 0.7) return 'not yet';
      device.user = undefined;
      for (const page of device.pages) world.publish(page, undefined);
    },
    async comeOrGo(page) {
      const { device } = page;
      await rest(100);
      return device.user ? signOut(device, page) : signIn(device, owners.get(device) ?? pick(users));
    },
  };

  for (const device of devices) {
    for (const _ of [1, 2]) world.openPage(device);
    if (random() < 0.7) await signIn(device, 'ruth');
  }
  const names = [...Object.keys(actions), 'write', 'write', 'write', 'change', 'remove', 'tick', 'comeOrGo'];
  let device = pick(devices);
  for (let step = 0; step < 70; step++) {
    if (random() < 0.5) device = pick(devices);
    while (device.pages.length === 0) await rest(10);
    const [page, name] = [pick(device.pages), pick(names)];
    const place = `device ${devices.indexOf(device)}, page ${device.pages.indexOf(page)}`;
    const result = await onPage(page, () => actions[name]?.(page, pick(page.stores?.pins.read() ?? [])));
    const wait = pick(waits);
    diary.push(`${place}: ${name} ${result ?? ''}, then ${wait} ms`);
    await rest(wait);
  }

  isEvening = true;
  for (const device of devices) {
    Object.assign(device, { network: 'good', isFull: false });
    await rest(100);
    if (!device.user) await signIn(device, owners.get(device) ?? 'ruth');
    world.openPage(device);
  }
  for (const device of [...devices, ...devices, ...devices]) {
    await rest(20_000);
    reconnect(device);
  }
  await rest(20_000);

  const story = diary.join('\n');
  for (const [user, { rows }] of accounts) {
    const saved = pinsIn(rows, !devices.some((device) => device.user === user));
    const ticked = (rows.get('reading_plans')?.data as Plans | undefined)?.days.year ?? {};
    expect(faultsOf(saved, user, histories), story).toEqual([]);
    for (const page of devices.filter((each) => each.user === user).flatMap(({ pages }) => pages)) {
      const { stores } = page;
      if (!stores) continue;
      expect([page.sync.status.state, ...onPage(page, () => unsavedTools(page.sync))], story).toEqual([
        'synced',
      ]);
      expect(
        onPage(page, () => stores.pins.read().toSorted(byId)),
        story,
      ).toEqual(saved.toSorted(byId));
      expect(
        onPage(page, () => stores.plans.read().days.year ?? {}),
        story,
      ).toEqual(ticked);
    }
  }
});

/**
 * The pins of an account: the recent ones, and those in parts. A part may hold what was removed for as long as nobody is
 * there to renew it, and then the mark tells.
 */
function pinsIn(rows: TestAccount['rows'], isAway: boolean): Pin[] {
  const marks = asMarks(rows.get(REMOVALS)?.data);
  const isGone = (pin: Pin) =>
    removedAt(marks, 'qv_atlas_notes_v1', pin.id, { record: pin, changedAt: pin.ts }) !== undefined;
  const all = new Map<string, Pin>();
  for (const [name, { data }] of rows) {
    if (!name.startsWith('qv_atlas_notes_v1')) continue;
    for (const pin of (typeof data === 'string' ? JSON.parse(data) : data) as Pin[]) {
      if (pin.ts >= (all.get(pin.id)?.ts ?? 0)) all.set(pin.id, pin);
    }
  }
  return [...all.values()].filter((pin) => !isAway || !isGone(pin));
}

const byId = (a: Pin, b: Pin) => a.id.localeCompare(b.id);

function reconnect({ pages }: Device): void {
  for (const page of pages) onPage(page, () => handleOnline(page.sync));
}

function faultsOf(saved: Pin[], user: string, histories: Map<string, History>): string[] {
  return [...histories].flatMap(([id, { owner, newest, removed, isUncertain }]) => {
    const pin = saved.find((other) => other.id === id);
    if (owner !== user) return pin ? `${id} has leaked to ${user}` : [];
    if (isUncertain) return [];
    if (removed === newest.ts) return pin ? `${id} has come back` : [];
    // Of a removal and a change that knew nothing of each other, the later one holds.
    if (!pin) return removed === undefined ? `${id} is lost` : [];
    return pin.text === newest.text ? [] : `${id} is "${pin.text}", not "${newest.text}"`;
  });
}
