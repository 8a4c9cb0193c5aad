import { onceEach } from '../basics/once-each';
import { type Found, findRecords, type Records, renewRecords, withoutRecords } from './records';
import { type Marks, removedAt, withChange } from './removals';
import type { SyncedStore } from './synced-store';

/** One store's share of the removal marks: keeps from it what the user has removed, and notes what they remove. */
export function trackRemovals<T>(tool: string, records: Records<T>, marks: SyncedStore<Marks>) {
  let last: { value: T; marks: Marks; rest: T } | undefined;

  // A key that a user presses asks for them several times, and there may be thousands.
  const findOnce = onceEach((value: object) => findRecords(records, value as T));
  const recordsOf = (value: T) => findOnce(value as object);
  const markedIds = onceEach((known: Marks) =>
    Object.keys(known).flatMap((name) => (name.startsWith(`${tool}/`) ? name.slice(tool.length + 1) : [])),
  );

  /** The value without the records that were removed after the given time. */
  function sift(value: T, after = Number.NEGATIVE_INFINITY): T {
    const known = marks.read();
    const goes = (id: string, found: Found) => (removedAt(known, tool, id, found) ?? after) > after;
    const present = recordsOf(value);
    const isAnyGone = markedIds(known).some((id) => {
      const found = present.get(id);
      return found !== undefined && goes(id, found);
    });
    return isAnyGone ? withoutRecords(records, value, goes) : value;
  }

  return {
    sift,
    /** Sifts a value that is read often: gives the same object for as long as neither it nor the marks change. */
    siftAgain(value: T): T {
      if (last?.value !== value || last.marks !== marks.read()) {
        last = { value, marks: marks.read(), rest: sift(value) };
      }
      return last.rest;
    },
    hidesAny: (value: T) => sift(value) !== value,
    /** Marks what a change has removed or given back. False when page storage didn't take the marks. */
    mark(before: T, after: T, removed: string[]): boolean {
      const change = { before: recordsOf(before), after: recordsOf(after), removed };
      const next = withChange(marks.read(), tool, change);
      return next === marks.read() || marks.write(next);
    },
    keepAgain: () => marks.write(marks.read()),
    renew: (earlier: T, present: T, until: number) =>
      renewRecords(records, sift(earlier, until), present, until),
  };
}
