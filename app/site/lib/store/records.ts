import { sameJson } from './json';
import { changeTime, revivedAt } from './latest';
import { type ListRules, mergeLists, mergeMaps, type TimeMember, timeIn } from './merge';
import { isRecord, recordIn } from './storage';

/**
 * Lets pass what the user hasn't removed. Ids are those that `remove` takes, each once in the whole store: a nested
 * record's begins with its parent's. Without a time, a thing is simply taken away and given again, like a ticked day.
 */
export interface Sieve {
  list<R>(records: R[], id: (record: R) => string, time?: TimeMember<R>, standing?: StandingOf<R>): R[];
  map<R>(
    records: Record<string, R>,
    id: (key: string) => string,
    time?: TimeMember<R>,
    standing?: StandingOf<R>,
  ): Record<string, R>;
  /** For a single thing that the value has, such as a star: `starred && sieve.keeps(…)`. */
  keeps(id: string): boolean;
  /** When a thing was given, where that was after its holder had been removed, and begun anew. */
  givenSince(id: string, holder: string): number | undefined;
  /**
   * Whether a thing was removed with its holder, and not by itself later, and that stands after all: somebody has gone on with it
   * unseen, and has changed it at this time.
   */
  isBackWith(id: string, holder: string, changedAt: number | undefined): boolean;
}

/** What a sieve can tell of a thing beside whether it stays. */
type Past = Pick<Sieve, 'givenSince' | 'isBackWith'>;
const NO_PAST: Past = { givenSince: () => undefined, isBackWith: () => false };

/**
 * How removals go for a record that has no time of change. One that is "begun" has the time of its beginning: a removal goes
 * for all that were begun before, but for what their writers have added unseen; and whoever begins it anew wants nothing of
 * the former one, from any device. One that is "needed" stays.
 */
export type Standing = 'begun' | 'needed' | undefined;
type StandingOf<R> = (record: R) => Standing;

/** How a store's records are found: it gives the value back with each of its lists and maps passed through the sieve. */
export type Records<T> = (value: T, sieve: Sieve) => T;

/** A record as the sieve meets it. */
export interface Found {
  record: unknown;
  /** None for what has no time of its own. */
  changedAt: number | undefined;
  standing?: Standing;
  /** What it was like before anybody had written it, where two devices may begin the same one. */
  blank?: object | undefined;
}

/** What becomes of a record: it stays or goes, or it stays as changed at another time, or another takes its place. */
type Verdict = boolean | { changedAt: number } | { record: unknown };

const foundAs = <R>(record: R, time?: TimeMember<R>, standing?: StandingOf<R>): Found => ({
  record,
  changedAt: time === undefined ? undefined : timeIn(record, time),
  standing: standing?.(record),
});

function sieveOf(judge: (id: string, found: Found) => Verdict, past = NO_PAST): Sieve {
  function pass<R>(id: string, record: R, time?: TimeMember<R>, standing?: StandingOf<R>): R[] {
    const verdict = judge(id, foundAs(record, time, standing));
    if (typeof verdict === 'boolean') return verdict ? [record] : [];
    if ('record' in verdict) return [verdict.record as R];
    return [time === undefined ? record : { ...record, [time]: verdict.changedAt }];
  }
  return {
    list: (records, id, time, standing) =>
      records.flatMap((record) => pass(id(record), record, time, standing)),
    map: (records, id, time, standing) =>
      Object.fromEntries(
        Object.entries(records).flatMap(([key, record]) =>
          pass(id(key), record, time, standing).map((kept) => [key, kept]),
        ),
      ),
    keeps: (id) => pass(id, true).length > 0,
    ...past,
  };
}

/**
 * The records of a value, by id. With another version of the value, only those that aren't the very same at the same
 * place there: each key that a user presses asks for thousands, of which it has changed one.
 */
export function findRecords<T>(records: Records<T>, value: T, other?: T): Map<string, Found> {
  const all = new Map<string, Found>();
  const lists = other === undefined ? [] : listsIn(records, other);
  // Lists within records may have come or gone, and then it isn't known which is which.
  const areAlike = lists.length === listsIn(records, value).length;
  let index = 0;
  records(value, {
    list(found, id, time, standing) {
      const known = areAlike ? lists[index++] : undefined;
      found.forEach((record, place) => {
        if (known?.[place] !== record) all.set(id(record), foundAs(record, time, standing));
      });
      return found;
    },
    map(found, id, time, standing) {
      for (const [key, record] of Object.entries(found)) all.set(id(key), foundAs(record, time, standing));
      return found;
    },
    keeps: (id) => all.set(id, foundAs(true)).has(id),
    ...NO_PAST,
  });
  return all;
}

function listsIn<T>(records: Records<T>, value: T): unknown[][] {
  const lists: unknown[][] = [];
  records(value, {
    list(found) {
      lists.push(found);
      return found;
    },
    map: (found) => found,
    keeps: () => true,
    ...NO_PAST,
  });
  return lists;
}

/** A value with another version of each record that `change` gives one for. */
export function withRecords<T>(
  records: Records<T>,
  value: T,
  change: (id: string, found: Found) => unknown,
): T {
  return records(
    value,
    sieveOf((id, found) => ({ record: change(id, found) })),
  );
}

/** A value without the records that go; the very same one where none does. */
export function withoutRecords<T>(
  records: Records<T>,
  value: T,
  goes: (id: string, found: Found) => boolean,
  past?: Past,
): T {
  let isWhole = true;
  const rest = records(
    value,
    sieveOf((id, found) => {
      const stays = !goes(id, found);
      isWhole &&= stays;
      return stays;
    }, past),
  );
  return isWhole ? value : rest;
}

/**
 * An earlier value, with a new time on each record that reads otherwise today and was changed before `until`. One that was deleted
 * since is as old as it was.
 */
export function renewRecords<T>(records: Records<T>, earlier: T, present: T, until: number): T {
  const today = findRecords(records, present);
  return records(
    earlier,
    sieveOf((id, { record, changedAt }) => {
      const rival = today.get(id);
      if (rival?.changedAt === undefined || rival.changedAt > until || sameJson(rival.record, record))
        return true;
      const deletion = recordIn(rival.record);
      return {
        changedAt: deletion.deleted
          ? revivedAt(deletion, rival.changedAt, changedAt)
          : changeTime(rival.changedAt),
      };
    }),
  );
}

/** Makes a record of what was stored or received; nothing where it is beyond repair. */
type RecordParser<R> = (found: Record<string, unknown>) => R | undefined;

/** The sound records of what should be a list. */
export function parseList<R>(found: unknown, parse: RecordParser<R>): R[] {
  return Array.isArray(found) ? found.filter(isRecord).flatMap((entry) => parse(entry) ?? []) : [];
}

/** The sound records of what should be a map. */
export function parseMap<R>(found: unknown, parse: RecordParser<R>): Record<string, R> {
  const entries = Object.entries(recordIn(found));
  return Object.fromEntries(
    entries.flatMap(([key, entry]) => parseList([entry], parse).map((record) => [key, record])),
  );
}

/** What `createStore` needs to know of a value that is a list of records. */
export function listOf<R>(parse: RecordParser<R>, rules: ListRules<R>) {
  return {
    empty: [] as R[],
    parse: (found: unknown) => parseList(found, parse),
    merge: (one: R[], other: R[]) => mergeLists(one, other, rules),
    records: (list: R[], sieve: Sieve) => sieve.list(list, rules.id, rules.time),
  };
}

/** What `createStore` needs to know of a value that is a map of records by their ids. */
export function mapOf<R>(parse: RecordParser<R>, rules: Pick<ListRules<R>, 'time' | 'join'>) {
  return {
    empty: {} as Record<string, R>,
    parse: (found: unknown) => parseMap(found, parse),
    merge: (one: Record<string, R>, other: Record<string, R>) => mergeMaps(one, other, rules),
    records: (map: Record<string, R>, sieve: Sieve) => sieve.map(map, (key) => key, rules.time),
  };
}
