import { asText } from '../../../lib/basics/values';

/** On one line, without control characters, with single spaces. */
export function collapse(value: unknown): string {
  const isShown = (sign: string) => /\s/.test(sign) || (sign >= ' ' && sign !== '\x7f');
  return [...asText(value)].filter(isShown).join('').trim().replace(/\s+/g, ' ');
}

export const lowered = (value: unknown) => collapse(value).toLowerCase();

export function toInt(value: unknown, fallback: number): number {
  const number = Number.parseInt(asText(value), 10);
  return Number.isNaN(number) ? fallback : number;
}

/** 0 for no time. */
export function toTs(value: unknown): number {
  // A browser would make a year of a short number.
  const time = typeof value === 'string' ? Number(value) || Date.parse(value) : value;
  return typeof time === 'number' && Number.isFinite(time) ? time : 0;
}

export const sameText = (a: string, b: string) => a.toLowerCase() === b.toLowerCase();

/** The value, if it is one of those allowed. */
export function oneOf<T>(allowed: readonly T[], value: unknown): T | undefined {
  return allowed.find((one) => one === value);
}

/** Both ends included. */
export function numbersFrom(first: number, last: number): number[] {
  return Array.from({ length: last - first + 1 }, (_, index) => first + index);
}
