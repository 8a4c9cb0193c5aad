import { hash32 } from '../basics/hash';
import { sameJson } from './json';
import { compareTexts } from './latest';
import { LEAST_RECENT, LONGEST_RECENT, MOST_RECENT } from './sizes';

/**
 * A store's value may outgrow page storage and the account's row. So the recent records stay where they are, and the
 * others lie in parts. A record belongs to the same part for as long as it lives, on every device: its id decides.
 */

/** A prime number, which spreads ids that are counted up. It can never change. */
const PARTS = 31;

export type ById = Map<string, unknown>;

/** How the records are found that may lie in parts, and how a value is made with others in their place. */
export interface Lasting<T> {
  each(value: T, take: (id: string, record: unknown) => void): void;
  with(value: T, records: ById): T;
  changedAt(record: unknown): number;
  /** Whether it is deleted or locked: then nothing of an earlier version is to stay, or to join it. */
  isClosed?(record: unknown): boolean;
  /** Of records that can be locked, the members that this goes for. The others stay, and join as in any record. */
  covered?: readonly string[];
  /**
   * What a record is like before anybody has written it, where its id is no device's own: a verse's, or an item's. Two devices
   * may begin the same one.
   */
  blank?: object;
}

type TimeOf<R> = (record: R) => number | undefined;
type IsClosed<R> = (record: R) => boolean | undefined;

export function lastingList<R>(
  id: (record: R) => string,
  changedAt: TimeOf<R>,
  isClosed?: IsClosed<R>,
  covered?: readonly string[],
): Lasting<R[]> {
  return {
    each(list, take) {
      for (const record of list) take(id(record), record);
    },
    with: (_, records) => [...records.values()] as R[],
    changedAt: (record) => changedAt(record as R) ?? 0,
    isClosed: (record) => isClosed?.(record as R) === true,
    ...(covered && { covered }),
  };
}

export function lastingMap<R>(changedAt: TimeOf<R>, isClosed?: IsClosed<R>): Lasting<Record<string, R>> {
  return {
    each(map, take) {
      for (const id of Object.keys(map)) take(id, map[id]);
    },
    with: (_, records) => Object.fromEntries(records) as Record<string, R>,
    changedAt: (record) => changedAt(record as R) ?? 0,
    isClosed: (record) => isClosed?.(record as R) === true,
    blank: {},
  };
}

/** For a value that has such a list or map as a member. */
export function lastingIn<T, Name extends keyof T>(name: Name, inner: Lasting<T[Name]>): Lasting<T> {
  return {
    each: (value, take) => inner.each(value[name], take),
    with: (value, records) => ({ ...value, [name]: inner.with(value[name], records) }),
    changedAt: inner.changedAt,
    isClosed: inner.isClosed,
    ...(inner.covered && { covered: inner.covered }),
  };
}

/** For a value that has them in several members, where the same id may name different records. */
export function lastingInEach<T extends object>(
  inner: {
    [Name in keyof T]?: Lasting<NonNullable<T[Name]>>;
  },
): Lasting<T> {
  const members = Object.entries(inner) as [keyof T & string, Lasting<unknown>][];
  return {
    each(value, take) {
      for (const [name, { each }] of members)
        if (value[name]) each(value[name], (id, record) => take(`${name}/${id}`, record));
    },
    with(value, records) {
      const filled = members.flatMap(([name, lasting]) => {
        const own = [...records].filter(([id]) => id.startsWith(`${name}/`));
        const byId = new Map(own.map(([id, record]) => [id.slice(name.length + 1), record]));
        return value[name] || byId.size > 0 ? [[name, lasting.with(value[name], byId)]] : [];
      });
      return { ...value, ...Object.fromEntries(filled) };
    },
    changedAt: (record) => Math.max(...members.map(([, { changedAt }]) => changedAt(record))),
  };
}

/** What a lock covers of a record that has been locked; nothing where records are only ever deleted. */
export function coveredOf<T>({ covered }: Lasting<T>, record: object): Record<string, unknown> | undefined {
  return covered && Object.fromEntries(covered.map((name) => [name, record[name as keyof typeof record]]));
}

/** A value's lasting records, by id. */
export function recordsOf<T>(lasting: Lasting<T>, value: T): ById {
  const records: ById = new Map();
  lasting.each(value, (id, record) => records.set(id, record));
  return records;
}

/** The records that are found of these ids. */
export function recordsOfIds(ids: Iterable<string>, find: (id: string) => unknown): ById {
  const found = [...ids].map((id) => [id, find(id)] as const);
  return new Map(found.filter(([, record]) => record !== undefined));
}

/** A part's name, which is also that of its row in the account: "notebook~07". */
export function partOf(tool: string, id: string): string {
  const number = Number.parseInt(hash32(id), 36) % PARTS;
  return `${tool}~${String(number).padStart(2, '0')}`;
}

/** The key in page storage that tells of a store's parts: another text stands there after each write. */
export const partsKey = (key: string) => `${key}~`;

/**
 * The ids of the oldest records, where all together are too many. The newest stays, unless it is too long by itself. Where it
 * is crowded, any other is too many.
 */
export function tooMany(records: ById, changedAt: (record: unknown) => number, isCrowded = false): string[] {
  const sizes = new Map([...records].map(([id, record]) => [id, JSON.stringify(record)?.length ?? 0]));
  let size = [...sizes.values()].reduce((sum, each) => sum + each, 0);
  if (size <= MOST_RECENT && !isCrowded) return [];
  const oldestFirst = [...records]
    .sort(([idA, a], [idB, b]) => changedAt(a) - changedAt(b) || compareTexts(idA, idB))
    .map(([id]) => id);
  const newest = oldestFirst.at(-1);
  return oldestFirst.filter((id) => {
    const own = sizes.get(id) ?? 0;
    const leaves = (size > LEAST_RECENT || isCrowded) && (id !== newest || own > LONGEST_RECENT);
    if (leaves) size -= own;
    return leaves;
  });
}

/**
 * The parts that have to be written anew, so that each record in them reads as in the whole value, none is there that
 * the whole has no more, and those that move in are.
 */
export function outdatedParts(
  tool: string,
  parts: Map<string, ById>,
  whole: ById,
  moving: string[],
): Map<string, ById> {
  const ids = new Map([...parts].map(([name, records]) => [name, new Set(records.keys())]));
  for (const id of moving) {
    const name = partOf(tool, id);
    ids.set(name, (ids.get(name) ?? new Set()).add(id));
  }
  const wanted = [...ids].map(([name, members]): [string, ById] => [
    name,
    new Map([...members].filter((id) => whole.has(id)).map((id) => [id, whole.get(id)])),
  ]);
  return new Map(wanted.filter(([name, records]) => !sameRecords(records, parts.get(name))));
}

/** Whether two parts hold the same, in whatever order. */
export function sameRecords(records: ById, others: ById | undefined): boolean {
  return (
    records.size === (others?.size ?? 0) &&
    [...records].every(([id, record]) => others?.has(id) && sameJson(record, others.get(id)))
  );
}
