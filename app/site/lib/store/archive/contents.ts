import { onceEach } from '../../basics/once-each';
import type { ArchiveParts } from '../archive';
import { sameJson } from '../json';
import { type ById, recordsOf } from '../parts';

/** Goes between a store's values and their records. */
export interface Contents<T> extends Pick<ArchiveParts<T>['lasting'], 'changedAt'> {
  /** A value's lasting records, by id. */
  recordsIn(value: T): ById;
  valueWith(records: ById): T;
  /** Whether two versions of a record say the same. */
  isSame(record: unknown, other: unknown): boolean;
}

export function createContents<T>({ lasting, empty }: ArchiveParts<T>): Contents<T> {
  const copies = new WeakMap<object, unknown>();
  return {
    changedAt: lasting.changedAt,
    recordsIn: onceEach((value: T & object) => recordsOf(lasting, value)) as (value: T) => ById,
    valueWith: (records) => lasting.with(empty, records),
    // Records never change in place, so a merge's copy of one is compared once.
    isSame(record, other) {
      if (other === undefined || record === other) return record === other;
      if (typeof record !== 'object' || record === null) return false;
      const areSame = copies.get(record) === other || sameJson(record, other);
      if (areSame) copies.set(record, other);
      return areSame;
    },
  };
}
