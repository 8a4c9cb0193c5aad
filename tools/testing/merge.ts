import { describe, expect, test } from 'vitest';
import { sameJson } from '../../app/site/lib/store/json';
import { findRecords } from '../../app/site/lib/store/records';
import type { StoreForm } from '../../app/site/lib/store/synced-store';
import { mergeSince, versionsIn } from '../../app/site/lib/store/versions';

interface Mergeable<T>
  extends Pick<StoreForm<T>, 'empty' | 'merge' | 'records' | 'lasting' | 'time' | 'deviceOnly'> {
  /** The ids of a value's records, where it has no `records`. */
  ids?(value: T): string[];
}

/**
 * Tests what every store's merge must hold, for each pair of the named versions and the empty value. Give it versions
 * that compete: a record changed on both sides, changed at the same time, known to one side only.
 */
export function checkMerge<T>(name: string, form: Mergeable<T>, versions: Record<string, T>): void {
  const { empty, records, ids, deviceOnly } = form;
  if (!records && !ids)
    throw new Error(`Give \`records\` or \`ids\`, or no lost record of ${name} would show.`);
  const deviceMembers = deviceOnly && Object.fromEntries(deviceOnly.map((member) => [member, empty[member]]));
  const merge = (one: T, other: T): T => {
    const merged = form.merge(one, other);
    return deviceMembers ? { ...merged, ...deviceMembers } : merged;
  };
  const timesOf = (value: T) =>
    new Map(
      records
        ? [...findRecords(records, value)].map(([id, { changedAt = 0 }]) => [id, changedAt])
        : ids?.(value).map((id) => [id, 0]),
    );
  const all = Object.entries({ ...versions, nothing: empty });
  const pairs = all.flatMap(([first, one], index) =>
    all.slice(index).map(([second, other]) => [first, second, one, other] as const),
  );

  describe(`merging ${name}`, () => {
    test.each(pairs)('%s with %s', (_first, _second, one, other) => {
      const untouched = structuredClone([one, other]);
      const both = merge(one, other);
      expect([one, other], 'changes neither side').toEqual(untouched);
      expect(merge(other, one), 'the same in either order').toEqual(both);
      for (const again of [one, other, both])
        expect(merge(both, again), 'unchanged when repeated').toEqual(both);

      const kept = timesOf(both);
      const lost = [...timesOf(one), ...timesOf(other)].filter(([id, time]) => (kept.get(id) ?? -1) < time);
      expect(lost, 'records that are lost, or set back to an earlier version').toEqual([]);
      const [here, there, merged] = [one, other, both].map((value) => versionsIn(form, value));
      for (const [id, { record }] of merged ?? []) {
        const [own, others] = [here, there].map((records) => records?.get(id)?.record);
        // What neither has is a text that gave way, as a record of its own.
        if ((own ?? others) && (!own || !others || sameJson(own, others)))
          expect(record, 'what only one side has, or both have alike, is as it was').toEqual(own ?? others);
      }
      for (const [third, value] of all) {
        expect(mergeSince(form, value, other, one), `the same in either order since ${third}`).toEqual(
          mergeSince(form, value, one, other),
        );
        expect(merge(one, merge(other, value)), `the same whoever meets ${third} first`).toEqual(
          merge(both, value),
        );
      }
    });
  });
}
