import { vi } from 'vitest';
import { handleBack, handleOnline } from '../../app/site/shared/account/sync/page-events';
import { isUnsaved } from '../../app/site/shared/account/sync/queue';
import { handleSignedOut, sendEverything, unsavedTools } from '../../app/site/shared/account/sync/session';
import { currentUser } from '../../app/site/shared/account/sync/stamps';
import { createAccount, type TestAccount } from '../../app/site/shared/account/sync/test-device';
import { randomNumbers } from './by-seed';
import { createWorld, type Device, onPage, type Page } from './simulated-devices';

/** What a day's people do with their work, beside coming and going. */
interface DayParts<Stores, Choice> {
  seed: number;
  createStores(random: () => number, isEvening: boolean): Stores;
  actions(day: Day<Stores>): Record<string, (page: Page<Stores>, choice: Choice) => unknown>;
  /** Names of actions that are to come more often. */
  often: string[];
  /** Made before each action. */
  choose(page: Page<Stores>, day: Day<Stores>): Choice;
  /** Whoever signs in on a device owns what was written there before. */
  onOwner(device: Device<Stores>, user: string): void;
}

export interface Day<Stores> {
  random(): number;
  pick<T>(list: T[]): T;
  /** What has happened, a line for each action. */
  diary: string[];
  accounts: Map<string, TestAccount>;
  devices: Device<Stores>[];
  /** Whose data a device holds, also after their sign-in has run out. */
  owners: Map<Device<Stores>, string>;
  /** Opens a page on a further device, where somebody looks at once, and gives it the time to take everything in. */
  openElsewhere(user: string, look?: (page: Page<Stores>) => void): Promise<Page<Stores>>;
}

const users = ['ruth', 'ruth', 'boaz'];
const waits = [0, 0, 5, 50, 500, 950, 3000, 70_000];
const HOLIDAY_MS = 40 * 24 * 3_600_000;
/** Marks of removals last for 90 days: after more, a device that was away may bring back what others have removed. */
const MOST_HOLIDAYS = 2;
/** What two pages write in the same instant comes together only if both are still there a moment later. */
const MOMENT_MS = 50;
const rest = (ms: number) => vi.advanceTimersByTimeAsync(ms);

/** Nobody's data lies on the device, but what was written before anybody signed in. */
export const isGuest = <Stores>({ owners }: Day<Stores>, device: Device<Stores>) => !owners.has(device);

/**
 * Any record of an account. A guest may make one of the same id, and take it back: that leaves alone what the account has.
 */
export function inAccounts(
  histories: Map<string, { owner: unknown }>,
  { pick }: Pick<Day<unknown>, 'pick'>,
): string | undefined {
  return pick([...histories].filter(([, { owner }]) => typeof owner === 'string'))?.[0];
}

/**
 * Nobody signs in before what they have removed has left the device's database: no account hears of that. In a browser it takes
 * a few milliseconds.
 */
export async function restAsGuest<Stores>(day: Day<Stores>, device: Device<Stores>): Promise<void> {
  if (isGuest(day, device)) await rest(15_000);
}

/** What a window has said to be kept may lose its room to another one. Then it tells so, or asks before it closes. */
export function onLostRoom({ window, sync, closed }: Page<unknown>, doubt: () => void): void {
  window.addEventListener('qv:storage-full', doubt);
  let hasCrashed = true;
  window.addEventListener('beforeunload', ({ defaultPrevented }) => {
    hasCrashed = false;
    if (defaultPrevented) doubt();
  });
  // A crash may leave no time to tell.
  const isRefused = () => [...sync.bindings.values()].some(({ isStored }) => isStored?.() === false);
  void closed.then(() => hasCrashed && isRefused() && doubt());
}

/** What is known of the last changes of a record. */
export interface Keeping {
  isUncertain?: boolean;
  /** The windows that have changed it without room, and whose changes the account has yet to take. */
  refusedOn?: Set<Page<unknown>>;
}

export const isDoubtful = ({ isUncertain, refusedOn }: Keeping) =>
  isUncertain === true || (refusedOn?.size ?? 0) > 0;

/**
 * Notes whether a change was kept. Where storage is full, it may lose its room to another window a moment later; but what the
 * account has is kept.
 */
export function noteKept(page: Page<unknown>, history: Keeping, isKept: boolean): void {
  const { sync, device } = page;
  if (isKept) {
    // A guest's windows have no common base: this version takes the place of what found no room in the other one.
    const isElsewhere = [...(history.refusedOn ?? [])].some(
      (other) => other !== page && other.device === device,
    );
    if (isElsewhere && !currentUser(sync)) history.isUncertain = true;
    if (device.isFull)
      onLostRoom(page, () => {
        history.isUncertain = true;
      });
    return;
  }
  history.refusedOn ??= new Set();
  history.refusedOn.add(page);
  const look = () => {
    const isSaved = currentUser(sync) && ![...sync.bindings.keys()].some((tool) => isUnsaved(sync, tool));
    if (isSaved) history.refusedOn?.delete(page);
    else if (page.isOpen) setTimeout(look, 20);
  };
  onPage(page, () => setTimeout(look, 20));
}

/**
 * Two people work on three devices with two pages each. They come and go; pages close and crash, clocks differ, storage
 * fills up, and the network fails. In the evening all devices are online and signed in, and have had time to meet.
 */
export async function playDay<Stores, Choice>(parts: DayParts<Stores, Choice>): Promise<Day<Stores>> {
  const random = randomNumbers(parts.seed);
  vi.spyOn(Math, 'random').mockImplementation(random);
  const pick = <T>(list: T[]) => list[Math.floor(random() * list.length)] as T;
  const accounts = new Map(users.map((user) => [user, createAccount()]));
  let isEvening = false;
  let holidays = 0;
  const createStores = () => parts.createStores(random, isEvening);
  const world = createWorld({ accounts, random, createStores });
  const devices = [0, 1, 2].map(() => world.createDevice(Math.round((random() - 0.5) * 7_200_000)));
  const owners = new Map<Device<Stores>, string>();
  const day: Day<Stores> = {
    random,
    pick,
    diary: [],
    accounts,
    devices,
    owners,
    async openElsewhere(user, look) {
      const device = Object.assign(world.createDevice(0), { user });
      const page = world.openPage(device);
      onPage(page, () => look?.(page));
      await rest(20_000);
      return page;
    },
  };

  async function signIn(device: Device<Stores>, user: string): Promise<string> {
    device.user = user;
    owners.set(device, user);
    parts.onOwner(device, user);
    for (const page of [...device.pages]) {
      if (page.isOpen) world.publish(page, user);
      await rest(pick([0, 20]));
    }
    await rest(300);
    return `${user} comes`;
  }

  async function signOut(device: Device<Stores>, page: Page<Stores>): Promise<string> {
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

  const comings: Record<string, (page: Page<Stores>) => unknown> = {
    look: ({ sync }) => void handleBack(sync),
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
      if (random() < 0.7 || holidays === MOST_HOLIDAYS) return 'not yet';
      holidays++;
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
  const actions = { ...parts.actions(day), ...comings };

  for (const device of devices) {
    for (const _ of [1, 2]) world.openPage(device);
    if (random() < 0.7) await signIn(device, 'ruth');
  }
  const names = [...Object.keys(actions), ...parts.often, 'comeOrGo'];
  let device = pick(devices);
  for (let step = 0; step < 70; step++) {
    if (random() < 0.5) device = pick(devices);
    while (device.pages.length === 0) await rest(10);
    const [page, name] = [pick(device.pages), pick(names)];
    const place = `device ${devices.indexOf(device)}, page ${device.pages.indexOf(page)}`;
    const result = await onPage(page, () => actions[name]?.(page, parts.choose(page, day)));
    const wait = pick(waits);
    day.diary.push(`${place}: ${name} ${result ?? ''}, then ${wait} ms`);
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
  return day;
}

function reconnect<Stores>({ pages }: Device<Stores>): void {
  for (const page of pages) onPage(page, () => handleOnline(page.sync));
}
