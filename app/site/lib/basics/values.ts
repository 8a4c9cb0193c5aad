/** A value from outside as text: none for lists and records, whose text nobody would want to read. */
export function asText(value: unknown): string {
  return ['string', 'number', 'boolean'].includes(typeof value) ? String(value) : '';
}

/** The first of the values that is a text and not empty. */
export function firstText(...values: unknown[]): string {
  return values.map(asText).find(Boolean) ?? '';
}

/** A time from outside, in milliseconds; 0 for what no date can be made of. */
export function asTime(value: unknown): number {
  return (typeof value === 'number' || typeof value === 'string' ? new Date(value).getTime() : 0) || 0;
}

/** The beginning of a text, of this length at most. It ends in no half emoji, nor reference: "Psalms 126:5" would be "Psalms 12". */
export function cut(text: string, length: number): string {
  if (text.length <= length) return text;
  const beginning = text.slice(0, length).replace(/[\ud800-\udbff]$/, '');
  return /[\d:–-]/.test(text.charAt(length))
    ? beginning.replace(/(?<![\d:–-])\d[\d:–-]{0,12}$/, '')
    : beginning;
}

/**
 * A text after a change. Where none is given, it stays as it is; another one is cut to this length, or to that before: what two
 * devices have written may be longer.
 */
export function textAfter(given: unknown, before: string, length: number): string {
  return cut(asText(given ?? before), Math.max(length, before.length));
}

/** A list without the thing, or with it where the list lacks it. */
export function toggled<T>(list: Iterable<T>, thing: T): T[] {
  const things = [...list];
  return things.includes(thing) ? things.filter((other) => other !== thing) : [...things, thing];
}

/** A whole number from 0 to 100; what is no number is 0. */
export function percentOf(part: number, whole = 100): number {
  return clamp(Math.round((100 * part) / whole) || 0, 0, 100);
}

/** Keeps a number within bounds. Where they cross, as in an empty list or too small a window, the lower one holds. */
export function clamp(value: number, least: number, most: number): number {
  return Math.max(least, Math.min(most, value));
}

/** Whether a value from outside is nested no deeper than this: one without end would stop whoever goes through it. */
export function isShallow(value: unknown, levels: number): boolean {
  if (typeof value !== 'object' || value === null) return true;
  return levels > 0 && Object.values(value).every((member) => isShallow(member, levels - 1));
}
