import type { Divergence } from '../../shared/account/types';
import { DAY } from '../basics/dates';
import { onceEach } from '../basics/once-each';
import { breathe } from '../basics/timing';
import { OWNER_KEY } from './account';
import { sameJson } from './json';
import { isSameTime } from './latest';
import {
  type ById,
  type Lasting,
  outdatedParts,
  partOf,
  partsKey,
  recordsOf,
  sameRecords,
  tooMany,
} from './parts';
import { isOurs, partsDatabase, type StoredPart } from './parts-database';
import { randomTail } from './record-id';
import { parseJson, readText, writeText } from './storage';

/** What an archive needs of its store. */
interface ArchiveParts<T> {
  tool: string;
  /** The store's key in page storage; null while it has none. */
  key(): string | null;
  empty: T;
  lasting: Lasting<T>;
  parse(found: unknown): T;
  /** Without what the user has removed. */
  merge(one: T, other: T): T;
  /** The value in page storage, which holds the recent records. */
  recent(): T;
  keepRecent(value: T): void;
  /** Whether page storage has refused the recent records. */
  isRefused(): boolean;
  /** The parts read otherwise now. */
  onNews(): void;
  /**
   * Records with changes that the account lacked have met its own, and `present` holds what came of them. The base lacks
   * those of which it isn't known.
   */
  onMet?(earlier: T, present: T, divergence: Divergence<T>): void;
}

/** The account's side of a store's parts: each is a row, under the part's name. Everything rejects when it fails. */
export interface PartsAccount {
  /** The times of all rows, by name. */
  times(): Promise<Map<string, string>>;
  read(names: string[]): Promise<Map<string, PartRow>>;
  /** The new row's time; nothing where another device has saved since the row that the part follows on. */
  save(name: string, data: unknown, seen: string | null): Promise<string | undefined>;
}

export interface PartRow {
  data: unknown;
  updated_at?: string | null;
}

/** A store's older records: in parts in the device's database, and all of them in the page's memory. */
export interface Archive<T> {
  /** The store's value, of the recent records and those in the parts. */
  whole(recent: T): T;
  /** What of a value belongs into page storage: what is there already, and what no part has. */
  recentOf(value: T, stored: T): T;
  /**
   * Recent records from elsewhere, each as the parts know it where that is later: a device may have kept the text of a
   * note that another has locked since.
   */
  updated(recent: T): T;
  /** What of a changed whole value belongs into page storage; `whole` then gives this value for it. */
  divide(whole: T, stored: T): T;
  /** False while another page has written parts that this one has yet to read. */
  isCurrent(): boolean;
  /** Reads the parts, and moves into them what has grown old. */
  settle(): Promise<void>;
  /** Whether any part holds what the account lacks. */
  areUnsaved(): boolean;
  /** Brings the parts here and in the account together. */
  exchange(account: PartsAccount): Promise<void>;
}

interface Part extends StoredPart {
  records: ById;
}

/** The versions of a record that was changed here and in the account. */
interface Meeting {
  own: unknown;
  received: unknown;
  present: unknown;
  /** What both began from, if that is known. */
  base: unknown;
}

/** Other pages and devices may come between so often. */
const MAX_TRIES = 8;
/** Who was away for longer may have missed removals whose marks are gone. So what is merely missing stays away, too. */
const LONG_ABSENCE = 80 * DAY;

export function createArchive<T>(store: ArchiveParts<T>): Archive<T> {
  const { tool, empty, lasting } = store;
  const recordsIn = onceEach((value: T & object) => recordsOf(lasting, value)) as (value: T) => ById;
  const database = partsDatabase();
  const nothing = { records: new Map() as ById, value: empty };
  let parts = new Map<string, Part>();
  /** What the page sees of them. */
  let shown = nothing;
  /** What page storage said of the parts when they were last read: another text means that some were written since. */
  let seen: string | null = null;
  let owner: string | null = null;
  let last: { recent: T; archived: T; whole: T; size: number } | undefined;
  const copies = new WeakMap<object, unknown>();
  /** Records that have met the account's, which isn't told yet. */
  let met = new Map<string, Meeting>();
  let work: Promise<unknown> = Promise.resolve();
  /** Without its database a device has the recent records alone, which go on following the account. */
  const isWithinReach = database.read('', new Map()).then(
    () => true,
    () => false,
  );
  let next: Promise<void> | undefined;

  const noticeKey = () => partsKey(String(store.key()));
  const valueWith = (records: ById) => lasting.with(empty, records);
  const textOf = (records: ById) => JSON.stringify(valueWith(records));
  const recordsFrom = (found: unknown) => recordsIn(store.parse(found));

  /** What the parts hold, unless they were wiped. */
  function archived(): typeof shown {
    const isWiped = seen !== null && readText(noticeKey()) === null;
    const hasLeft = owner !== null && readText(OWNER_KEY) !== owner;
    if (isWiped || hasLeft) {
      parts = new Map();
      shown = nothing;
      seen = null;
      owner = null;
    }
    return shown;
  }

  function whole(recent: T): T {
    const { records, value } = archived();
    if (records.size === 0) return recent;
    if (last?.recent !== recent || last.archived !== value) {
      const both = store.merge(recent, value);
      last = { recent, archived: value, whole: both, size: recordsIn(both).size };
    }
    return last.whole;
  }

  const recentOf = (value: T, stored: T): T => separate(value, stored).recent;

  /** What of a value belongs into page storage, and how many records it has in all. */
  function separate(value: T, stored: T): { recent: T; size: number } {
    const { records } = archived();
    const recent: ById = new Map();
    let size = 0;
    if (records.size > 0) {
      const there = recordsIn(stored);
      lasting.each(value, (id, record) => {
        size++;
        if (there.has(id) || !isSame(record, records.get(id))) recent.set(id, record);
      });
    }
    return { recent: recent.size === size ? value : lasting.with(value, recent), size };
  }

  /** Records never change in place, so a merge's copy of one is compared once. */
  function isSame(record: unknown, other: unknown): boolean {
    if (other === undefined || record === other) return record === other;
    if (typeof record !== 'object' || record === null) return false;
    const areSame = copies.get(record) === other || sameJson(record, other);
    if (areSame) copies.set(record, other);
    return areSame;
  }

  function updated(recent: T): T {
    const [there, { records }] = [recordsIn(recent), archived()];
    const rivals: ById = new Map();
    for (const [id, record] of there) {
      const archivedOne = records.get(id);
      if (archivedOne !== undefined && !isSame(record, archivedOne)) rivals.set(id, archivedOne);
    }
    if (rivals.size === 0) return recent;
    const both = store.merge(recent, valueWith(rivals));
    return sameRecords(recordsIn(both), there) ? recent : both;
  }

  function divide(value: T, stored: T): T {
    const { recent, size } = separate(value, stored);
    // What a writer merely leaves out comes back with the next merge, so such a value isn't the whole one.
    if (last && size >= last.size) last = { recent, archived: archived().value, whole: value, size };
    return recent;
  }

  async function load(): Promise<void> {
    archived();
    [seen, owner] = [readText(noticeKey()), readText(OWNER_KEY)];
    const known = parts;
    const found = await database.read(tool, known);
    archived();
    const isWiped = parts !== known || readText(noticeKey()) === null;
    if (found.length === 0 && known.size > 0 && !isWiped) return putBack(known);
    const read = new Map<string, Part>();
    for (const { part, text } of found) {
      if (!isOurs(part)) continue;
      const same = text === undefined && known.get(part.name);
      read.set(part.name, same ? { ...part, records: same.records } : asPart(part, parseJson(text ?? null)));
      if (!same) await breathe();
    }
    parts = read;
  }

  /** The browser has lost its database while the page was open, but the page still has all that was there. */
  async function putBack(known: typeof parts): Promise<void> {
    parts = new Map();
    const written = [...known.values()].map((part) => write(part, textOf(part.records)));
    const isBack = (await Promise.allSettled(written)).every(({ status }) => status === 'fulfilled');
    if (!isBack) parts = known;
  }

  /** A part that can't be read follows on no row, or it would take the place of the account's sound one. */
  function asPart(part: StoredPart, found: unknown): Part {
    return found === undefined
      ? { ...part, follows: null, records: new Map() }
      : { ...part, records: recordsFrom(found) };
  }

  /** All records of these parts; what the page sees already, where that is the same. */
  function gather(all: Iterable<ById>): typeof shown {
    const records: ById = new Map([...all].flatMap((part) => [...part]));
    const isShown =
      records.size === shown.records.size &&
      [...records].every(([id, record]) => shown.records.get(id) === record);
    return isShown ? shown : { records, value: valueWith(records) };
  }

  /** Shows the page what the parts hold now. */
  function publish(): void {
    archived();
    const before = shown;
    shown = gather([...parts.values()].map(({ records }) => records));
    if (shown !== before) store.onNews();
  }

  /**
   * Writes the parts that have to change: for rows that came from the account, for records that move in, have changed
   * or are gone. False where another page was quicker.
   */
  async function renew(rows: Map<string, PartRow>): Promise<boolean> {
    const received = new Map<string, ById>();
    for (const [name, { data }] of rows) received.set(name, await unpack(data));
    const present = new Map([...parts].map(([name, { records }]) => [name, records]));
    for (const [name, records] of received) present.set(name, joined(parts.get(name), records));

    const recent = store.recent();
    const archive = gather(present.values());
    // Merged anew: a writer may have left something out that it hasn't removed.
    const all = recordsIn(store.merge(recent, archive.value));
    const meetings = store.onMet ? meetingsOf(received, recordsIn(whole(recent)), all) : [];
    const outdated = outdatedParts(tool, present, all, tooMany(recordsIn(recent), lasting.changedAt));
    const names = [...new Set([...outdated.keys(), ...rows.keys()])];
    const written = names.map((name) => {
      const [last, row] = [parts.get(name), rows.get(name)];
      const records = outdated.get(name) ?? present.get(name) ?? new Map();
      const isChanged = !row || !sameRecords(records, received.get(name));
      const follows = (row ? row.updated_at : last?.follows) ?? null;
      if (last && sameRecords(records, last.records)) return write({ ...last, follows, isChanged });
      return write({ name, version: randomTail(10), follows, isChanged, records }, textOf(records));
    });
    const isDone = (await Promise.all(written)).every(Boolean);
    if (isDone) for (const [id, meeting] of meetings) met.set(id, meeting);
    return isDone;
  }

  /** The received records that were changed here too, and not sent. */
  function meetingsOf(received: Map<string, ById>, before: ById, after: ById): [string, Meeting][] {
    return [...received].flatMap(([name, records]) =>
      [...records].flatMap(([id, record]): [string, Meeting][] => {
        const [own, present, part] = [before.get(id), after.get(id), parts.get(name)];
        const base = part?.isChanged ? undefined : part?.records.get(id);
        const isChangedHere = own !== undefined && !isSame(own, base);
        if (!isChangedHere || present === undefined || isSame(record, base) || isSame(record, own)) return [];
        return [[id, { own, received: record, present, base }]];
      }),
    );
  }

  function tellMeetings(): void {
    const told = [...met];
    met = new Map();
    if (told.length === 0) return;
    const allOf = (version: keyof Meeting) =>
      valueWith(new Map(told.flatMap(([id, meeting]) => (meeting[version] ? [[id, meeting[version]]] : []))));
    store.onMet?.(allOf('own'), allOf('present'), { base: allOf('base'), received: allOf('received') });
  }

  /** What a row holds; nothing where it can't be read, and then this device's part takes its place. */
  async function unpack(data: unknown): Promise<ById> {
    try {
      return recordsFrom(parseJson(await database.unpack(String(data))));
    } catch (error) {
      console.error('[Store] unreadable part of', tool, error);
      return new Map();
    }
  }

  /** What a part holds after another device has saved it. */
  function joined(own: Part | undefined, received: ById): ById {
    const isOutdated = !own?.isChanged && Date.now() - Date.parse(own?.follows ?? '') > LONG_ABSENCE;
    if (!own || isOutdated) return received;
    return recordsIn(store.merge(valueWith(received), valueWith(own.records)));
  }

  async function write(part: Omit<Part, 'owner'>, text?: string): Promise<boolean> {
    const { records, ...rest } = part;
    const stored = { ...rest, owner: readText(OWNER_KEY) };
    // Without a text, this is about the one that it names: a late answer says nothing of a later one.
    const since = text === undefined ? part.version : parts.get(part.name)?.version;
    const isWritten = await database.write(stored, since, text);
    if (isWritten) {
      parts.set(part.name, { ...stored, records });
      writeText(noticeKey(), randomTail(10));
    }
    return isWritten;
  }

  /** Updates what page storage holds, and takes the oldest records out where they are too many, and safe elsewhere. */
  function tidy(): void {
    const before = store.recent();
    const value = updated(before);
    const recent = recordsIn(value);
    const leaving = tooMany(recent, lasting.changedAt).filter((id) => isSafe(id, recent.get(id)));
    if (leaving.length === 0 && value === before) return;
    const rest = new Map(recent);
    for (const id of leaving) rest.delete(id);
    store.keepRecent(lasting.with(value, rest));
    if (last?.recent === before) last = { ...last, recent: store.recent() };
  }

  /**
   * Whether a part holds the very record, and the account has that part. The device is enough without an account, and
   * where page storage has no room for the record.
   */
  function isSafe(id: string, record: unknown): boolean {
    const part = parts.get(partOf(tool, id));
    const isAlone = readText(OWNER_KEY) === null && !window.CloudAccount?.getUser();
    const isKept = part !== undefined && (!part.isChanged || isAlone || store.isRefused());
    return isKept && sameJson(part.records.get(id), record);
  }

  async function settle(rows?: Map<string, PartRow>): Promise<void> {
    for (let tries = 0; tries < MAX_TRIES; tries++) {
      await load();
      if (await renew(rows ?? new Map())) return;
    }
    throw new Error('Other pages went on writing parts.');
  }

  async function exchange(account: PartsAccount): Promise<void> {
    for (let tries = 0; tries < MAX_TRIES; tries++) {
      await settle();
      const times = await account.times();
      const news = [...times].filter(([name, time]) => !isSameTime(parts.get(name)?.follows, time));
      if (news.length > 0) await settle(await account.read(news.map(([name]) => name)));
      const save = async (part: Part) => {
        const packed = await database.pack(textOf(part.records));
        const follows = await account.save(part.name, packed, times.has(part.name) ? part.follows : null);
        return follows !== undefined && write({ ...part, follows, isChanged: false });
      };
      const unsaved = [...parts.values()].filter(({ name, isChanged }) => isChanged || !times.has(name));
      if ((await Promise.all(unsaved.map(save))).every(Boolean)) return;
    }
    throw new Error('Other devices went on saving parts.');
  }

  /** One thing after the other, and then the page sees what came of it. */
  function inTurn(run: () => Promise<void>): Promise<void> {
    const done = work.then(async () => {
      if (store.key() === null || !(await isWithinReach)) return;
      try {
        await run();
      } finally {
        // The older records are there to be read, also where nothing can be written.
        await load();
        publish();
        tidy();
        tellMeetings();
      }
    });
    work = done.catch(() => {});
    return done;
  }

  return {
    whole,
    recentOf,
    updated,
    divide,
    isCurrent: () => readText(noticeKey()) === seen,
    settle() {
      // One that has yet to begin does for all who ask meanwhile.
      next ??= inTurn(() => {
        next = undefined;
        return settle();
      });
      return next;
    },
    areUnsaved: () => [...parts.values()].some(({ isChanged }) => isChanged),
    exchange: (account) => inTurn(() => exchange(account)),
  };
}
