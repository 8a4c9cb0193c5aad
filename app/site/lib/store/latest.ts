import { isRecord } from './storage';

/**
 * The later of two versions of a record. Of two that are as old it is the same one on every device, whatever the
 * order of the versions and of their members.
 */
export function latest<T>(one: T, other: T, time: (version: T) => number): T {
  const difference = time(one) - time(other);
  if (difference !== 0) return difference > 0 ? one : other;
  return contentOf(one) >= contentOf(other) ? one : other;
}

/** Newest first. What another device's clock has put into the future would stay the newest until then: it comes last. */
export function latestFirst<T>(list: readonly T[], time: (one: T) => number, now = Date.now()): T[] {
  const recency = (one: T) => (time(one) > now ? -time(one) : time(one));
  return list.toSorted((a, b) => recency(b) - recency(a));
}

/** The time of a change: later than what it changes, also where that was written by a clock that is ahead. */
export function changeTime(previous = 0, now = Date.now()): number {
  return Math.max(now, previous + 1);
}

/** A record that stays for a while after its deletion. */
export interface Deletable {
  deleted?: boolean;
  /** When the version that was deleted had last changed. Counts only while it is deleted. */
  deletedOf?: number;
}

/**
 * When a deleted record counts as changed that comes back. That is no new work, so it keeps its date (`was`); but it is later than
 * what was deleted, and so prevails over the deletion.
 */
export function revivedAt({ deletedOf }: Deletable, deletedAt: number, was = 0): number {
  return changeTime(deletedOf ?? deletedAt, was);
}

/**
 * The version that counts of two: the later, unless that is a deletion by somebody who hadn't seen the earlier. Of two deletions
 * the later goes for all that either had seen, and one that doesn't tell for all before it.
 */
export function prevailing<R extends Deletable>(later: R, earlier: R, changedAt: (version: R) => number): R {
  const { deletedOf } = later;
  if (!later.deleted || deletedOf === undefined) return later;
  const seen = earlier.deleted ? (earlier.deletedOf ?? changedAt(earlier)) : changedAt(earlier);
  if (seen <= deletedOf) return later;
  return earlier.deleted ? { ...later, deletedOf: seen } : earlier;
}

/** Whether two texts name the same moment: a database writes the zone and the last zeros in its own way. */
export function isSameTime(one: string | null | undefined, other: string | null | undefined): boolean {
  const digitsOf = (time = '') => time.replace(/\D/g, '').replace(/0+$/, '');
  return digitsOf(one ?? '') === digitsOf(other ?? '');
}

/** An order of texts that is the same on all devices, whatever their language. */
export function compareTexts(a: string, b: string): number {
  return a < b ? -1 : Number(a > b);
}

function contentOf(value: unknown): string {
  return JSON.stringify(value, (_, member: unknown) =>
    isRecord(member)
      ? Object.fromEntries(Object.entries(member).sort(([a], [b]) => compareTexts(a, b)))
      : member,
  );
}
