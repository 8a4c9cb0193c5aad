/*
 * Has two simulated devices of one account change different members of the same records, and
 * checks that both sets of changes stand on both devices once they have met. `membersOf` finds
 * what can be changed in a filled store, `openPairs` shares that out between two sides, `changed`
 * writes it and `has` looks for it afterwards. Two further tests take the same members through the
 * return to a save point and through a plain merge. The store's size limits are one shared object
 * that the first test rewrites half-way, so the order in which it sets them, writes and meets
 * matters.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { everyStore, stamps } from '../../../../../tools/testing/every-store';
import { createWorld, onPage, type Page } from '../../../../../tools/testing/simulated-devices';
import { filledStores, PREACHER_ID } from '../../../../../tools/testing/well-filled';
import { sameJson } from '../../../lib/store/json';
import { changeTime } from '../../../lib/store/latest';
import { REMOVALS } from '../../../lib/store/removals';
import { isRecord } from '../../../lib/store/storage';
import { createStore, type StoreParts, type SyncedStore } from '../../../lib/store/synced-store';
import { withVersions } from '../../../lib/store/versions';
import { sealed } from '../../../notebook/core/envelope';
import { NOTEBOOK_KEY } from '../../../notebook/core/store';
import { syncedTools } from '../tools';
import { handleOnline } from './page-events';
import { createAccount } from './test-device';

/**
 * The mock below is lifted above the imports, so what it hands out must be made here. `sizes` is a
 * copy: the tests overwrite it in place, and `many` has to keep its own numbers.
 */
const { many, few, sizes } = vi.hoisted(() => {
  const many = { MOST_RECENT: 100_000, LEAST_RECENT: 50_000, LONGEST_RECENT: 500_000 };
  return { many, few: { MOST_RECENT: 10, LEAST_RECENT: 5, LONGEST_RECENT: 500_000 }, sizes: { ...many } };
});
vi.mock('../../../lib/store/sizes', () => sizes);

beforeEach(() => {
  for (const method of ['info', 'warn', 'error'] as const)
    vi.spyOn(console, method).mockImplementation(() => {});
});

/** Notes may be locked before anything else changes of them, or while it does. */
type Lock = 'before' | 'meanwhile';
/**
 * The key is where `filledStores` has the tool's value, so for tools kept per user it ends in the
 * user's id. Without a lock the notes stay open throughout.
 */
type Row = [title: string, name: string, key: string, lock?: Lock];

/** One choice each, without records. */
const choices = ['accent', 'sage_mode'];
const tools: Row[] = syncedTools
  .filter(({ name }) => name !== REMOVALS && !choices.includes(name))
  .map(({ title, name, key, perUser }) => [title, name, perUser ? key + PREACHER_ID : key]);

/** What nobody sets by hand, or what ends a record. */
const ownBooks =
  /^(id|uid|created.*|deleted.*|encrypted|history|writers|texts|takenOff|metaUpdated|restoredAt|filedAt|titledAt)$/;

/** Verses are only ever taken from a mark, never written. */
const isFixed = (store: StoreParts<unknown>, name: string) => store.tool === 'library' && name === 'ref';

/** Another value of the same kind; nothing where there is none to go by. */
function varied(value: unknown): unknown {
  // The result must differ from what was there, or a lost change couldn't be told from a kept one:
  // "a" becomes "a anew", 4 becomes 5, true becomes false.
  if (typeof value === 'string') return `${value} anew`;
  if (typeof value === 'number') return value + 1;
  if (typeof value === 'boolean') return !value;
  if (!Array.isArray(value)) return undefined;
  // An empty list passes here as well, and becomes ["anew"]. A list of records gets a copy of its
  // last entry under the id "anew" instead.
  if (value.every((entry) => typeof entry === 'string')) return [...value, 'anew'];
  const last: unknown = value.at(-1);
  return isRecord(last) && typeof last.id === 'string' ? [...value, { ...last, id: 'anew' }] : undefined;
}

/**
 * Serves twice: spread over a record it locks that, and `name in LOCKED` asks whether a lock
 * covers a member.
 */
const LOCKED = sealed('__ENC__:{"c":"x"}');

/** A notebook whose notes are all locked. */
const withLocks = (store: StoreParts<unknown>, value: unknown) =>
  withVersions(store, value, (_, { record }) =>
    isRecord(record) && 'body' in record ? { ...record, ...LOCKED } : record,
  );

interface Member {
  /**
   * Ids are paths: a record within another has the outer one's id and a slash before its own.
   */
  id: string;
  name: string;
  /**
   * What the member reads once it has been changed a single time.
   */
  value: unknown;
}

/** Each member that people can change, of the first record of each kind. */
function membersOf(store: StoreParts<unknown>, value: unknown, lock?: Lock): Member[] {
  const members: Member[] = [];
  // `withVersions` only serves to walk the records here. The callback must give back the record it
  // got, and the result is dropped.
  withVersions(store, value, (id, { record, changedAt }) => {
    if (!isRecord(record)) return record;
    for (const [name, before] of Object.entries(record)) {
      const value = varied(before);
      if (value === undefined || ownBooks.test(name) || isFixed(store, name) || before === changedAt)
        continue;
      // What a lock covers goes with the text, which another takes no words from.
      if (lock && name in LOCKED && (lock === 'meanwhile' || name !== 'body')) continue;
      members.push({ id, name, value });
    }
    // Here the locking is itself one of the changes, so that it lands on one side while the other
    // side changes something else of the note.
    if (lock === 'meanwhile' && 'body' in record) members.push({ id, name: 'encrypted', value: true });
    return record;
  });
  // A trial for each candidate: it is changed alone and parsed, and drops out if the store's own
  // parsing doesn't keep the change. Otherwise it would count as lost later, though no merge had
  // touched it.
  return members.filter((member) => has(store, store.parse(changed(store, value, [member])), member));
}

function changed(store: StoreParts<unknown>, value: unknown, members: Member[]): unknown {
  return withVersions(store, value, (id, { record, changedAt }) => {
    // The new value is worked out from the record as it stands, not from `member.value`. Changing
    // the same member twice thus turns "a" into "a anew" and then "a anew anew", and a flag back
    // into what it was.
    const own = members.filter((member) => member.id === id);
    // What holds a changed record has changed, too.
    const isChanged = own.length > 0 || members.some((member) => member.id.startsWith(`${id}/`));
    if (!isChanged || !isRecord(record)) return record;
    // A record's time of change is known by its value, not its name: whatever equals `changedAt`
    // gets a new time, except the time of creation. These are spread last, after the lock, which
    // in turn overrides the varied `encrypted`.
    const times = Object.keys(record).filter((name) => record[name] === changedAt && !/^created/.test(name));
    const after = {
      ...record,
      ...Object.fromEntries(own.map(({ name }) => [name, varied(record[name])])),
      ...(own.some(({ name }) => name === 'encrypted') && LOCKED),
      ...Object.fromEntries(times.map((name) => [name, changeTime(changedAt)])),
    };
    // Some tools note more about a change than its time; their own function gets the record before
    // and after, and its answer counts.
    return stamps.get(store.tool)?.(record as never, after as never) ?? after;
  });
}

function has(store: StoreParts<unknown>, value: unknown, member: Member): boolean {
  let isThere = false;
  withVersions(store, value, (id, { record }) => {
    if (id !== member.id || !isRecord(record)) return record;
    const [found, value] = [record[member.name], member.value];
    // Of a list it is the new entry that counts: the others may change by themselves.
    const isNew = (entry: unknown) => entry === 'anew' || (isRecord(entry) && entry.id === 'anew');
    // Other members are compared whole. The walk goes on over the remaining records, and `||=`
    // keeps a find from being undone by them.
    isThere ||= Array.isArray(value) ? Array.isArray(found) && found.some(isNew) : sameJson(found, value);
    return record;
  });
  return isThere;
}

interface Pair {
  devices: Page<SyncedStore<unknown>>[];
  /** What each side changes. */
  sides: Member[][];
  course: Course;
}

/** Whether the second side begins, whether it sleeps over it, and whether both close the page before they are online. */
interface Course {
  isSecondFirst?: true;
  sleeps?: true;
  closes?: true;
}

/**
 * Three courses, each with either side first, make six.
 */
const courses = ([{}, { sleeps: true }, { closes: true }] as Course[]).flatMap((course): Course[] => [
  course,
  { ...course, isSecondFirst: true },
]);

/** Pairs of devices of one account each. Any two members are on different sides in some pair. */
function openPairs(store: StoreParts<unknown>, members: Member[]) {
  // Two different places differ in at least one binary digit, and the pair for that digit parts
  // them. Five members need three digits: places 0 (000) and 4 (100) are together for the first
  // two and apart for the third. One member or none needs no digit, and so gives no pairs.
  const bits = Array.from({ length: Math.ceil(Math.log2(Math.max(members.length, 1))) }, (_, bit) => bit);
  const kinds = bits.flatMap((bit) => courses.map((course) => ({ bit, course })));
  // Each pair has an account to itself, so that pairs can't mix, yet all share one world and its
  // clock: five members make 3 × 6 = 18 pairs that wait together.
  const accounts = new Map(kinds.map((_, index) => [`ruth${index}`, createAccount()]));
  const world = createWorld({ accounts, random: () => 0.5, createStores: () => createStore(store) });
  const pairs = kinds.map(
    ({ bit, course }, index): Pair => ({
      course,
      devices: [0, 1].map(() =>
        world.openPage(Object.assign(world.createDevice(0), { user: `ruth${index}` })),
      ),
      sides: [0, 1].map((side) => members.filter((_, place) => ((place >> bit) & 1) === side)),
    }),
  );
  return { world, pairs };
}

const rest = (ms = 5000) => vi.advanceTimersByTimeAsync(ms);

/**
 * Sides come online in turn, with a rest before each. In the usual order the first sends, the
 * second fetches and adds its own, and the first then fetches that. A page that was closed is
 * opened anew on the same device and takes its place in the pair, so later steps must go through
 * `devices`.
 */
async function meet({ world, pairs }: ReturnType<typeof openPairs>, order = [0, 1, 0]): Promise<void> {
  for (const side of order) {
    await rest();
    for (const { devices } of pairs) {
      const page = devices[side];
      if (!page) continue;
      page.device.network = 'good';
      if (page.isOpen) onPage(page, () => handleOnline(page.sync));
      else devices[side] = world.openPage(page.device);
    }
  }
  await rest();
}

/** How much is recent before the changes, and after them. */
describe.each([
  ['recent', many, many],
  ['older', few, few],
  ['older, now recent', few, many],
])('in %s records', (_, before, after) => {
  // Needed before each test, not once, since the test itself ends on the sizes of `after`.
  beforeEach(() => void Object.assign(sizes, before));

  test.each<Row>([
    ...tools,
    ['Notebook, locked', 'notebook', NOTEBOOK_KEY, 'before'],
    ['Notebook, while one locks it', 'notebook', NOTEBOOK_KEY, 'meanwhile'],
  ])('%s: whatever two devices change apart is there afterwards', async (_, name, key, lock) => {
    const store = everyStore.get(name);
    if (!store) throw new Error(`tools/testing/every-store.ts lacks ${name}.`);
    const found = store.parse(filledStores()[key]);
    const filled = lock === 'before' ? withLocks(store, found) : found;
    // Then the account's row holds one record alone, if the others are old.
    const touched = membersOf(store, filled).findLast(({ value }) => !Array.isArray(value));
    const later = changed(store, filled, touched ? [touched] : []);
    // Taken from `later`, not `filled`: the touched member has been changed once already, and its
    // expected value is a step further on.
    const members = membersOf(store, later, lock);
    const opened = openPairs(store, members);
    const { world, pairs } = opened;
    await meet(opened);
    // Only the first device writes these two; the second gets them from the account. Both thus set
    // out from the same value, and the two meetings keep the last change a save of its own.
    for (const value of [filled, later]) {
      for (const [home] of pairs.map(({ devices }) => devices))
        if (home) onPage(home, () => home.stores.write(value));
      await meet(opened);
    }

    // The limits move only after both values are saved, so that records stored under the old ones
    // are then changed under the new.
    Object.assign(sizes, after);
    // Where the two sleep over it, the first is online, and the second comes back before the first looks again.
    for (const { devices, course } of pairs)
      for (const [side, { device }] of devices.entries())
        if (side > 0 || !course.sleeps) device.network = 'none';
    // Step 0 is whoever begins: side 1 if the second is first, else side 0. Each side builds on
    // what its own page reads.
    const change = ({ devices, sides, course }: Pair, step: number) => {
      const side = course.isSecondFirst ? 1 - step : step;
      const page = devices[side];
      if (page) onPage(page, () => page.stores.write(changed(store, page.stores.read(), sides[side] ?? [])));
    };
    for (const pair of pairs) change(pair, 0);
    for (const pair of pairs.filter(({ course }) => !course.sleeps)) change(pair, 1);
    await rest(1000);
    for (const { devices } of pairs.filter(({ course }) => course.closes)) devices.forEach(world.crash);
    await rest(60_000);
    for (const pair of pairs.filter(({ course }) => course.sleeps)) change(pair, 1);
    // The second side goes first this time, and gets another turn at the end to fetch what the
    // first has added.
    await meet(opened, [1, 0, 1]);
    // Both devices must have all members, their own and the other's. Collecting the misses first
    // lets a failure name all of them, with device and course.
    const lost = pairs.flatMap(({ devices, course }) =>
      devices.flatMap((page, side) => {
        const value = onPage(page, () => page.stores.read());
        return members
          .filter((member) => !has(store, value, member))
          .map(({ id, name }) => `${name} of ${id} on device ${side}, ${Object.keys(course)}`);
      }),
    );
    expect(lost).toEqual([]);
  });
});

test.each<Row>([...tools, ['Notebook, locked', 'notebook', NOTEBOOK_KEY, 'before']])(
  '%s: what one changes while a save point is brought back stays, and all else reads as it did then',
  async (_, name, key, lock) => {
    const store = everyStore.get(name) ?? expect.unreachable();
    const found = store.parse(filledStores()[key]);
    const filled = lock ? withLocks(store, found) : found;
    const members = membersOf(store, filled, lock).filter(({ value }) => !Array.isArray(value));
    // Of flags, and of texts without a History, recovery takes back none. What tells of a text goes with it.
    const comesBack = (member: Member, own: Member[]) => {
      const isText = member.name === store.written || member.name in LOCKED;
      const isTextOwn = own.some(({ id, name }) => id === member.id && name in LOCKED);
      return typeof member.value === 'string' && !(isText && (isTextOwn || !store.historyWithout));
    };
    // Only the first device of each pair is used here; what matters is how the members are split
    // into own changes and others.
    const { pairs } = openPairs(store, members);
    await rest();
    const wrong: string[] = [];
    for (const { devices, sides } of pairs) {
      const [page] = devices;
      const [own = [], others = []] = sides;
      if (!page) continue;
      const { stores, sync } = page;
      // Gives back what the store reads after writing, which is what the next step has to start
      // from.
      const write = (value: unknown) =>
        onPage(page, () => {
          stores.write(value);
          return stores.read();
        });
      // Take a title "a" at the save point. All members are changed, so `base` has "a anew"; the
      // own ones are changed again, to "a anew anew". After the restore an own title must still
      // read that, and another's must no longer read "a anew".
      const point = write(filled);
      const base = write(changed(store, point, members));
      write(changed(store, base, own));
      void onPage(page, () =>
        sync.bindings
          .get(name)
          ?.restore?.(point, Number.POSITIVE_INFINITY, { held: new Map([[name, base]]) }),
      );
      const now = onPage(page, stores.read);
      // `member.value` is one change on from the save point, and own members had two, hence the
      // second `varied`.
      const isLost = (member: Member) => !has(store, now, { ...member, value: varied(member.value) });
      const isLeft = (member: Member) => comesBack(member, own) && has(store, now, member);
      wrong.push(
        ...[...own.filter(isLost), ...others.filter(isLeft)].map(({ id, name }) => `${name} of ${id}`),
      );
    }
    expect(wrong).toEqual([]);
  },
);

test.each(tools)(
  '%s: what comes of two versions is stored as it stands, or its part and page storage would differ for ever',
  (_, name, key) => {
    const store = everyStore.get(name) ?? expect.unreachable();
    const value = store.parse(filledStores()[key]);
    // One changed member is enough to make two versions that differ.
    const merged = store.merge(value, changed(store, value, membersOf(store, value).slice(0, 1)));
    // The strict comparison runs only where the JSON differs, to show in what.
    const isStable = sameJson(store.parse(merged), merged);
    if (!isStable) expect(store.parse(merged)).toStrictEqual(merged);
  },
);
