import { type Found, findRecords, type Records, renewRecords, withoutRecords } from './records';
import { givenSince, isBackWith, type Marks, removedAt, withChange } from './removals';
import type { StoreParts, SyncedStore } from './synced-store';

/** One store's share of the removal marks: keeps from it what the user has removed, and notes what they remove. */
export function trackRemovals<T>(
  { tool, records, onlyAdded }: Pick<StoreParts<T>, 'tool' | 'onlyAdded'> & { records: Records<T> },
  marks: SyncedStore<Marks>,
) {
  let last: { value: T; marks: Marks; rest: T } | undefined;

  /** The value without the records that were removed after the given time. */
  function sift(value: T, after?: number): T {
    const known = marks.read();
    const since = after ?? Number.NEGATIVE_INFINITY;
    const goes = (id: string, found: Found) => (removedAt(known, tool, id, found) ?? since) > since;
    // Those that were there the last time have been looked at.
    const sifted = after === undefined && last?.marks === known ? last.rest : undefined;
    const isAnyGone = [...findRecords(records, value, sifted)].some(([id, found]) => goes(id, found));
    if (!isAnyGone) return value;
    return withoutRecords(records, value, goes, {
      givenSince: (...ids) => givenSince(known, tool, ...ids),
      isBackWith: (...thing) => isBackWith(known, tool, ...thing),
    });
  }

  return {
    marks: marks.read,
    sift,
    /** Sifts a value that is read often: gives the same object for as long as neither it nor the marks change. */
    siftAgain(value: T): T {
      if (last?.value !== value || last.marks !== marks.read()) {
        last = { value, marks: marks.read(), rest: sift(value) };
      }
      return last.rest;
    },
    hidesAny: (value: T) => sift(value) !== value,
    /** A sign-out takes the marks with the records, and removes none. */
    isRemoved(id: string, before = Number.POSITIVE_INFINITY): boolean {
      const mark = marks.read()[`${tool}/${id}`];
      return mark !== undefined && !mark.back && mark.at < before;
    },
    /** Marks what a change has removed or given back. False when page storage didn't take the marks. */
    mark(before: T, after: T, removed: string[]): boolean {
      // A key removes nothing, and what it leaves alone needs no mark.
      const isKey = removed.length === 0;
      const change = {
        before: findRecords(records, before, isKey ? after : undefined),
        after: findRecords(records, after, isKey ? before : undefined),
        removed,
        onlyAdded,
      };
      const next = withChange(marks.read(), tool, change);
      return next === marks.read() || marks.write(next);
    },
    keepAgain: () => marks.write(marks.read()),
    areKept: marks.isKept,
    renew: (earlier: T, present: T, until: number) =>
      renewRecords(records, sift(earlier, until), present, until),
  };
}
