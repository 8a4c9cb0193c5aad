import { asText } from '../../../lib/basics/values';
import { oneLine } from '../../../lib/basics/wording';

/** A text on one line, without control characters, with single spaces. */
export function collapse(value: unknown): string {
  const isShown = (sign: string) => /\s/.test(sign) || (sign >= ' ' && sign !== '\x7f');
  return oneLine([...asText(value)].filter(isShown).join(''));
}

export const lowered = (value: unknown) => collapse(value).toLowerCase();

export function toInt(value: unknown, fallback: number): number {
  const number = Number.parseInt(asText(value), 10);
  return Number.isNaN(number) ? fallback : number;
}

/** A time from storage, in milliseconds; 0 for what is none. */
export function toTs(value: unknown): number {
  // A number in a text is a number: the browser would take a short one for a year.
  const time = typeof value === 'string' ? Number(value) || Date.parse(value) : value;
  return typeof time === 'number' && Number.isFinite(time) ? time : 0;
}

export const sameText = (a: string, b: string) => a.toLowerCase() === b.toLowerCase();

/** The value, if it is one of those allowed. */
export function oneOf<T>(allowed: readonly T[], value: unknown): T | undefined {
  return allowed.find((one) => one === value);
}

/** The whole numbers between two, both included. */
export function numbersFrom(first: number, last: number): number[] {
  return Array.from({ length: last - first + 1 }, (_, index) => first + index);
}
