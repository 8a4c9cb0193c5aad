import { hash32 } from '../basics/hash';
import { asText } from '../basics/values';

/** The id of a stored or received record. One that has lost its own gets another, the same wherever it is read. */
export const idIn = (found: Record<string, unknown>): string =>
  asText(found.id) || `r_${hash32(JSON.stringify(found))}`;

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
