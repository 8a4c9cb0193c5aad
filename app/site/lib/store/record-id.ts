/** Random digits and small letters, so many of them. The tools' stored ids differ in what stands around them. */
export function randomTail(length: number): string {
  return Math.random()
    .toString(36)
    .slice(2, 2 + length)
    .padEnd(length, '0');
}

/** An id for a new record: prefix, underscore, random characters, and the time. */
export function recordId(prefix: string, randomLength = 8): string {
  return `${prefix}_${randomTail(randomLength)}${Date.now().toString(36)}`;
}
