/** An id for a new record: prefix, underscore, random characters, and the time. */
export function recordId(prefix: string): string {
  return `${prefix}_${Math.random().toString(36).slice(2, 10)}${Date.now().toString(36)}`;
}
