import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  type Day,
  inAccounts,
  isDoubtful,
  isGuest,
  type Keeping,
  noteKept,
  onLostRoom,
  playDay,
  restAsGuest,
} from '../../../../../tools/testing/random-day';
import {
  type Device as DeviceWith,
  onPage,
  type Page as PageWith,
} from '../../../../../tools/testing/simulated-devices';
import { changeTime } from '../../../lib/store/latest';
import { asMarks, REMOVALS, removedAt } from '../../../lib/store/removals';
import { createTestStores, type Pin, type Plans, type TestStores } from '../../../lib/store/test-stores';
import { unsavedTools } from './session';
import type { TestAccount } from './test-device';

/** So few pins are recent that most days see some of them move. */
vi.mock('../../../lib/store/sizes', () => ({ MOST_RECENT: 160, LEAST_RECENT: 80, LONGEST_RECENT: 500_000 }));

beforeEach(() => {
  for (const method of ['info', 'warn', 'error'] as const)
    vi.spyOn(console, method).mockImplementation(() => {});
});
// What they have heard would pile up over thousands of days.
afterEach(() => vi.clearAllMocks().restoreAllMocks());

/** Some pages of the application have none of these stores. */
type Stores = TestStores | undefined;
type Device = DeviceWith<Stores>;
type Page = PageWith<Stores>;

/** What people have done to one pin. */
interface History extends Keeping {
  /** The device, while nobody has signed in there. */
  owner: string | Device;
  newest: Pin;
  /** The time of the latest version that anybody has removed. */
  removed?: number;
}

/** More days find rarer faults: DAYS=5000 ./test any-day */
const first = Number(process.env.FIRST_DAY) || 1;
const days = Array.from({ length: Number(process.env.DAYS) || 100 }, (_, index) => first + index);

/**
 * In the end each account and each device must have what its user left standing, nothing that they removed, and nothing
 * of the other's.
 */
test.each(days)('day %i', async (seed) => {
  const histories = new Map<string, History>();

  const followed = new WeakSet<Page>();

  function follow(page: Page): void {
    if (followed.has(page)) return;
    followed.add(page);
    onLostRoom(page, () => {
      for (const { id } of page.stores?.pins.read() ?? []) {
        const history = histories.get(id);
        if (history) history.isUncertain = true;
      }
    });
  }

  function keep(page: Page, { owners }: Day<Stores>, pin: Pin): string | undefined {
    const pins = page.stores?.pins;
    if (!pins) return;
    follow(page);
    const isKept = pins.write([...pins.read().filter(({ id }) => id !== pin.id), pin]);
    const history = histories.get(pin.id) ?? { owner: owners.get(page.device) ?? page.device, newest: pin };
    if (pin.ts > history.newest.ts) history.newest = pin;
    else if (pin !== history.newest && pin.ts === history.newest.ts) history.isUncertain = true;
    if (!isKept) noteKept(page, history, isKept);
    histories.set(pin.id, history);
    return `${pin.id}${isKept ? '' : ', without room'}`;
  }

  const { accounts, devices, diary } = await playDay<Stores, Pin | undefined>({
    seed,
    createStores: (random, isEvening) => (isEvening || random() < 0.8 ? createTestStores() : undefined),
    choose: ({ stores }, { pick }) => pick(stores?.pins.read() ?? []),
    onOwner(device, user) {
      for (const history of histories.values()) if (history.owner === device) history.owner = user;
    },
    often: ['write', 'write', 'write', 'change', 'remove', 'passBy', 'passBy', 'tick'],
    actions: (day) => ({
      write: (page) => keep(page, day, { id: `pin ${day.diary.length}`, text: 'new', ts: changeTime() }),
      change: (page, pin) =>
        pin && keep(page, day, { ...pin, text: `as of ${day.diary.length}`, ts: changeTime(pin.ts) }),
      async remove(page, chosen) {
        const { device, stores } = page;
        // Nobody changes a pin and removes it in another window within the same moment.
        await vi.advanceTimersByTimeAsync(50);
        const pin = stores?.pins.read().find(({ id }) => id === chosen?.id);
        const history = histories.get(pin?.id ?? '');
        if (!pin || !history) return;
        history.removed = Math.max(history.removed ?? 0, pin.ts);
        noteKept(page, history, stores?.pins.remove(pin.id) === true);
        await restAsGuest(day, device);
        return pin.id;
      },
      async passBy({ device, stores }) {
        const id = inAccounts(histories, day);
        if (!stores || !id || !isGuest(day, device) || device.isFull) return;
        stores.pins.write([...stores.pins.read(), { id, text: 'in passing', ts: changeTime() }]);
        await vi.advanceTimersByTimeAsync(50);
        stores.pins.remove(id);
        await restAsGuest(day, device);
        return id;
      },
      tick({ stores }) {
        const [plans, date] = [stores?.plans.read(), day.pick(['1', '2', '3'])];
        if (plans?.days.year?.[date]) return `${date} off ${stores?.plans.remove(`year/${date}`)}`;
        return (
          plans &&
          `${date} on ${stores?.plans.write({ ...plans, days: { year: { ...plans.days.year, [date]: true } } })}`
        );
      },
    }),
  });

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

function faultsOf(saved: Pin[], user: string, histories: Map<string, History>): string[] {
  return [...histories].flatMap(([id, history]) => {
    const { owner, newest, removed } = history;
    const pin = saved.find((other) => other.id === id);
    if (owner !== user) return pin ? `${id} has leaked to ${user}` : [];
    if (isDoubtful(history)) return [];
    if (removed === newest.ts) return pin ? `${id} has come back` : [];
    // No removal takes along what was written unseen, however early.
    if (!pin) return `${id} is lost`;
    return pin.text === newest.text ? [] : `${id} is "${pin.text}", not "${newest.text}"`;
  });
}
