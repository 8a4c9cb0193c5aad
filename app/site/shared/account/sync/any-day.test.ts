import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { handleOnline, handleUnload, handleVisible } from './page-events';
import { handleLostSignIn, handleSignedOut, sendEverything, unsavedTools } from './session';
import { createAccount, createDevice, createService, signIn, type TestDevice } from './test-device';

beforeEach(() => {
  vi.useFakeTimers();
  for (const method of ['info', 'warn', 'error'] as const)
    vi.spyOn(console, method).mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/** A device that two people share, with two pages open and a clock of its own. */
interface Device {
  pages: TestDevice[];
  clock: number;
  user: string | undefined;
}

const users = ['ruth', 'boaz'];
const waits = [0, 50, 500, 950, 3000, 70_000];

/** Numbers between 0 and 1, the same for each seed. */
function randomNumbers(seed: number): () => number {
  let state = seed * 7919 + 1;
  return () => {
    state = (state * 48271) % 2147483647;
    return state / 2147483647;
  };
}

/**
 * People write on two devices, come and go, open and close pages, while the service fails now and then. In the end
 * each account must have all that its user wrote, and nothing of the other's.
 */
test.each(Array.from({ length: 80 }, (_, seed) => seed + 1))('day %i', async (seed) => {
  const random = randomNumbers(seed);
  const pick = <T>(list: T[]) => list[Math.floor(random() * list.length)] as T;
  const diary: string[] = [];
  const accounts = new Map(users.map((user) => [user, createAccount()]));
  const devices = [1, 2].map((): Device => {
    const page = createDevice(createAccount(), ['notes']);
    const other = createDevice(createAccount(), ['notes'], { beside: page });
    return { pages: [page, other], clock: random() * 7_200_000, user: undefined };
  });

  async function rest(ms: number): Promise<void> {
    await vi.advanceTimersByTimeAsync(ms);
  }
  async function openAnew({ pages, user }: Device, page: TestDevice): Promise<void> {
    handleUnload(page.sync);
    page.sync.userId = undefined;
    const next = createDevice(createAccount(), ['notes'], { beside: page });
    pages[pages.indexOf(page)] = next;
    if (user) await enter(next, user);
  }
  async function enter(page: TestDevice, user: string): Promise<void> {
    page.sync.service = createService(accounts.get(user) ?? createAccount());
    void signIn(page, user);
    await rest(pick([0, 20]));
  }
  const actions: Record<string, (device: Device, page: TestDevice) => unknown> = {
    write({ user = 'nobody' }, page) {
      const word = `${user} ${diary.length}`;
      page.edit('notes', [...((page.stores.notes?.value ?? []) as string[]), word].sort());
      return word;
    },
    look: (_, { sync }) => handleVisible(sync),
    weather() {
      for (const account of accounts.values()) {
        account.trouble = pick([undefined, undefined, 'refused', 'unreached', 'half']);
        account.latency = pick([0, 100, 1500]);
      }
      for (const { pages } of devices) for (const { sync } of pages) handleOnline(sync);
    },
    reopen: openAnew,
    async comeOrGo(device, page) {
      if (!device.user) {
        device.user = pick(users);
        for (const each of device.pages) await enter(each, device.user);
        return `${device.user} comes`;
      }
      const saving = device.pages.map(({ sync }) => sendEverything(sync, 3000));
      await rest(3000);
      await Promise.all(saving);
      if (device.pages.some(({ sync }) => unsavedTools(sync).length > 0))
        return 'would lose something, and stays';
      device.user = undefined;
      handleSignedOut(page.sync);
      for (const { sync } of device.pages) {
        handleVisible(sync);
        await rest(pick([0, 20]));
        if (sync !== page.sync) handleLostSignIn(sync);
      }
      return 'goes';
    },
  };

  const names = ['write', 'write', 'write', 'write', 'look', 'weather', 'reopen', 'comeOrGo'];
  const start = Date.parse('2026-03-01T09:00:00Z');
  for (let step = 0; step < 40; step++) {
    const device = pick(devices);
    const name = pick(names);
    vi.setSystemTime(start + step * 100_000 + device.clock);
    const result = await actions[name]?.(device, pick(device.pages));
    for (const page of device.pages) if (page.reopened.length > 0) await openAnew(device, page);
    diary.push(`device ${devices.indexOf(device) + 1}: ${name} ${result ?? ''}`);
    await rest(pick(waits));
  }
  for (const account of accounts.values()) Object.assign(account, { trouble: undefined, latency: 0 });
  for (let round = 0; round < 3; round++) {
    for (const { sync } of devices.flatMap(({ pages }) => pages)) {
      handleOnline(sync);
      await rest(100_000);
    }
  }

  for (const [user, { rows }] of accounts) {
    const held = ((rows.get('notes')?.data ?? []) as string[]).filter((word) => !word.startsWith('nobody'));
    const written = diary.flatMap((entry) => entry.match(new RegExp(`(?<=write )${user} .*`)) ?? []);
    expect(held.sort(), diary.join('\n')).toEqual(written.sort());
  }
});
