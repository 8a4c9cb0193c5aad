/** An id for a new record: prefix, underscore, random characters, and the time. */
export function recordId(prefix: string, randomLength = 8): string {
  const random = Math.random()
    .toString(36)
    .slice(2, 2 + randomLength);
  return `${prefix}_${random}${Date.now().toString(36)}`;
}
