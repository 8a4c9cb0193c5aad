import type { ArchiveParts } from '../archive';
import { leftByGuest } from '../guest';
import { sameJson } from '../json';
import { type ById, recordsOfIds, sameRecords } from '../parts';
import type { Contents } from './contents';

/** The store's whole value as the page sees it: the recent records, and those that were published last. */
export interface View<T> {
  /** The store's value, of the recent records and those in the parts. */
  whole(recent: T): T;
  /**
   * What of a value belongs into page storage: what is there already, and what no part has, unless that makes way for
   * what the parts have, as the oldest automatic snapshots do.
   */
  recentOf(value: T, stored: T): T;
  /**
   * Recent records from elsewhere, each as the parts know it where that is later: a device may have kept the text of a
   * note that another has locked since.
   */
  updated(recent: T): T;
  /** Recent records, with those in the parts that others have besides. */
  withRivalsOf(others: T, recent: T): T;
  /** What of a changed whole value belongs into page storage; `whole` then gives this value for it. */
  divide(whole: T, stored: T): T;
  /**
   * Shows the page what the parts hold; true where that is anything new. Given the recent records, that has yet to be
   * written: until then these stay in page storage, too.
   */
  publish(all: Iterable<ById>, recent?: ById): boolean;
  /** Other recent records in page storage that leave the whole value as it is. */
  replaceRecent(before: T, after: T): void;
  clear(): void;
  /** Shows what stays of a guest's records when they sign in. */
  takeOver(): void;
}

/** `check` has the view cleared where the parts were wiped meanwhile. */
export function createView<T>(
  store: ArchiveParts<T>,
  { recordsIn, valueWith, isSame }: Contents<T>,
  check: () => void,
): View<T> {
  const { lasting } = store;
  const nothing = { records: new Map() as ById, value: store.empty };
  let shown = nothing;
  /** Recent records that are on their way into parts. */
  let unwritten: ById = new Map();
  let last: { recent: T; older: T; marks: unknown; whole: T; size: number } | undefined;
  /**
   * Older records as the rest of the value has them read: the notes of a folder that is gone. Nobody has changed them, and they leave
   * their parts only to be written there anew.
   */
  let asRead: ById = new Map();

  function older(): typeof shown {
    check();
    return shown;
  }

  /** What of a value belongs into page storage, and how many records it has in all. */
  function separate(value: T, stored: T): { recent: T; size: number } {
    const { records } = older();
    const recent: ById = new Map();
    let size = 0;
    if (records.size > 0) {
      const there = recordsIn(stored);
      lasting.each(value, (id, record) => {
        size++;
        const isOlder = isSame(record, records.get(id)) || asRead.get(id) === record;
        if (there.has(id) || unwritten.has(id) || !isOlder) recent.set(id, record);
      });
    }
    return { recent: recent.size === size ? value : lasting.with(value, recent), size };
  }

  /** No part takes what the whole value leaves out. It would stay among the recent records, and crowd the account's row. */
  function withoutSurplus(recent: T): T {
    const all = recordsIn(recent);
    const isAllIn = (value: T) => [...all.keys()].every((id) => recordsIn(value).has(id));
    // Mostly there is nothing new, and then nothing to merge.
    if (older().records.size === 0 || (last && isAllIn(last.whole))) return recent;
    const whole = store.merge(recent, older().value);
    if (isAllIn(whole)) return recent;
    return lasting.with(recent, new Map([...all].filter(([id]) => recordsIn(whole).has(id))));
  }

  return {
    whole(recent) {
      const { records, value } = older();
      if (records.size === 0) return recent;
      const marks = store.marks();
      const isKnown = last?.recent === recent && last.older === value;
      if (!last || !isKnown || last.marks !== marks) {
        const both = store.merge(recent, value);
        // Most marks are about something else, and then the page has no news.
        if (last && isKnown && sameJson(both, last.whole)) {
          last = { ...last, marks };
          return last.whole;
        }
        const [all, there] = [recordsIn(both), recordsIn(recent)];
        last = { recent, older: value, marks, whole: both, size: all.size };
        asRead = new Map([...all].filter(([id, record]) => !there.has(id) && record !== records.get(id)));
      }
      return last.whole;
    },
    recentOf: (value, stored) => withoutSurplus(separate(value, stored).recent),
    updated(recent) {
      const [there, { records }] = [recordsIn(recent), older()];
      const isRival = ([id, record]: [string, unknown]) =>
        records.has(id) && !isSame(record, records.get(id));
      const rivals = new Map([...there].filter(isRival).map(([id]) => [id, records.get(id)]));
      if (rivals.size === 0) return recent;
      const both = store.merge(recent, valueWith(rivals));
      return sameRecords(recordsIn(both), there) ? recent : both;
    },
    withRivalsOf(others, recent) {
      const [there, { records }] = [recordsIn(recent), older()];
      const missing = [...recordsIn(others).keys()].filter((id) => records.has(id) && !there.has(id));
      if (missing.length === 0) return recent;
      return lasting.with(recent, new Map([...there, ...recordsOfIds(missing, (id) => records.get(id))]));
    },
    divide(value, stored) {
      const { recent, size } = separate(value, stored);
      // What a writer merely leaves out comes back with the next merge, so such a value isn't the whole one.
      if (last && size >= last.size) last = { ...last, recent, older: older().value, whole: value, size };
      return recent;
    },
    publish(all, recent = new Map()) {
      unwritten = recent;
      const before = older().records;
      const records: ById = new Map([...all].flatMap((part) => [...part]));
      const isShown =
        records.size === before.size && [...records].every(([id, record]) => before.get(id) === record);
      if (!isShown) shown = { records, value: valueWith(records) };
      return !isShown;
    },
    replaceRecent(before, after) {
      if (last?.recent === before) last = { ...last, recent: after };
    },
    clear() {
      shown = nothing;
    },
    takeOver() {
      const value = leftByGuest(shown.value, store);
      if (value !== shown.value) shown = { records: recordsIn(value), value };
    },
  };
}
