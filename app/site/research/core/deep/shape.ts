import { plainLines } from '../../../lib/ask/prose';
import { isRecord } from '../../../lib/store/storage';

/** Makes something sound of whatever a service, a stored turn or a friend has given. What is missing is empty. */
export type Reader<Value> = (found: unknown) => Value;

/** A text, also where a service sends a number. It loses half characters, which no address can hold. */
export const text: Reader<string> = (found) =>
  typeof found === 'string' || typeof found === 'number' ? String(found).replace(/\p{Cs}/gu, '') : '';

/** What an AI has written for a place that has its own letters and lines: it may come with the signs of bold text. */
export const prose: Reader<string> = (found) => plainLines(text(found));

/** A whole number; 0 for what is none. */
export const whole: Reader<number> = (found) => Number.parseInt(text(found), 10) || 0;

export function list<Value>(entry: Reader<Value>): Reader<Value[]> {
  return (found) => (Array.isArray(found) ? found.map((one: unknown) => entry(one)) : []);
}

export function record<Members extends Record<string, Reader<unknown>>>(members: Members) {
  return (found: unknown) =>
    Object.fromEntries(
      Object.entries(members).map(([name, read]) => [name, read(isRecord(found) ? found[name] : undefined)]),
    ) as { [Name in keyof Members]: ReturnType<Members[Name]> };
}
