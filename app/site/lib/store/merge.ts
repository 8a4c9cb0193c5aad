import { compareTexts, latest } from './latest';

/** The name of the member that tells when a record last changed. */
export type TimeMember<R> = {
  [Name in keyof R]-?: R[Name] extends number | undefined ? Name : never;
}[keyof R];

/** How the records of a list come together. */
export interface ListRules<R> {
  id(record: R): string;
  /** Left out for what has no time of its own, such as names. */
  time?: TimeMember<R>;
  /** Newest first unless given. What it leaves open, the ids decide. */
  order?(a: R, b: R): number;
  /** Makes one of two versions, where more is to stay than the later one: the items of both, say. */
  join?(later: R, earlier: R): R;
}

/** When a record last changed; 0 where it doesn't say. */
export function timeIn<R>(record: R, time: TimeMember<R> | undefined): number {
  return (time !== undefined && Number(record?.[time])) || 0;
}

/** All records of both lists, each in its later version. A record without an id is none. */
export function mergeLists<R>(one: R[], other: R[], { id, time, order, join }: ListRules<R>): R[] {
  const byId = new Map<string, R>();
  for (const record of [...one, ...other]) {
    const key = id(record);
    if (key) byId.set(key, byId.has(key) ? mergeRecord(byId.get(key) as R, record, { time, join }) : record);
  }
  const compare = order ?? ((a: R, b: R) => timeIn(b, time) - timeIn(a, time));
  return [...byId.values()].sort((a, b) => compare(a, b) || compareTexts(id(a), id(b)));
}

/** All entries of both maps, each in its later version. */
export function mergeMaps<R>(
  one: Record<string, R>,
  other: Record<string, R>,
  rules: Pick<ListRules<R>, 'time' | 'join'> = {},
): Record<string, R> {
  const byKey = new Map(Object.entries(one));
  for (const [key, record] of Object.entries(other)) {
    byKey.set(key, byKey.has(key) ? mergeRecord(byKey.get(key) as R, record, rules) : record);
  }
  return Object.fromEntries(byKey);
}

function mergeRecord<R>(one: R, other: R, { time, join }: Pick<ListRules<R>, 'time' | 'join'>): R {
  const later = latest(one, other, (record) => timeIn(record, time));
  return join ? join(later, later === one ? other : one) : later;
}
