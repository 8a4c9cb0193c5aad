/**
 * The later of two versions of a record. Of two that are as old it is the same one on every device, whatever the
 * order of the versions and of their members.
 */
export function latest<T extends object>(one: T, other: T, time: (version: T) => number): T {
  const difference = time(one) - time(other);
  if (difference !== 0) return difference > 0 ? one : other;
  return membersOf(one) >= membersOf(other) ? one : other;
}

function membersOf(record: object): string {
  return JSON.stringify(record, Object.keys(record).sort());
}
