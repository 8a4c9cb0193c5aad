import { asText, asTime } from '../basics/values';
import { changeTime, compareTexts } from './latest';
import { mergeMaps } from './merge';
import { randomTail } from './record-id';
import { readText, recordIn, writeText } from './storage';

/**
 * By device, its last change of a text: all that the text has seen. So a text that was written on can be told from one
 * that was written beside it, on a device without a connection: only the latter gives way with a loss.
 */
export type Writers = Record<string, number>;

/** A text as one device has left it. */
export interface Writing {
  by: string;
  ts: number;
  body: string;
}

/** The text that counts, and before it in time those that gave way to it. Newest first. */
export interface Authored {
  writers: Writers;
  texts: Writing[];
}

/** The writer of what recovery brings back. */
export const RECOVERY = 'recovery';

const DEVICE_KEY = 'qv_device_v1';
/** Who wrote where nobody has noted it, as in an older Quorvel. */
const UNNAMED = '';

declare global {
  interface Window {
    /** The name by which this page alone writes. */
    __qvWriter?: string;
  }
}

/**
 * This device's name beside the account's others. It has one without an account, too: whoever signs in later keeps what
 * they wrote before.
 */
export function deviceName(): string {
  if (typeof window === 'undefined') return UNNAMED;
  const known = window.__qvWriter ?? readText(DEVICE_KEY);
  if (known !== null) return known;
  const name = randomTail(6);
  if (!writeText(DEVICE_KEY, name)) window.__qvWriter = name;
  return name;
}

/** So much of a name is the same on all pages of a device. */
const SHARED_LENGTH = 3;

export const isThisDevice = (name: string): boolean =>
  name.slice(0, SHARED_LENGTH) === deviceName().slice(0, SHARED_LENGTH);

/**
 * To be called when page storage has refused what this page has written: the others, and those that open later, go on without
 * it. By the same name they would seem to have seen it, and to have written over it. So they get another, of the same length:
 * there is no room for more.
 */
export function keepNameToPage(): void {
  if (window.__qvWriter !== undefined) return;
  const name = readText(DEVICE_KEY);
  // A name of its own that was stored now would take the room that a removal has just made for its mark.
  window.__qvWriter = name ?? randomTail(6);
  if (name) writeText(DEVICE_KEY, name.slice(0, SHARED_LENGTH) + randomTail(name.length - SHARED_LENGTH));
}

/** Writers from storage or from outside. */
export function asWriters(found: unknown): Writers {
  return Object.fromEntries(Object.entries(recordIn(found)).map(([by, ts]) => [by, asTime(ts)]));
}

export function asWriting({ by, ts, body }: Record<string, unknown>): Writing {
  return { by: asText(by), ts: asTime(ts), body: asText(body) };
}

/** The writers of a text that doesn't name them, by the time of its record. */
export const writersAt = (time = 0): Writers => ({ [UNNAMED]: time });

/** Who wrote the text last, and when. */
export function lastWriting(writers: Writers): Omit<Writing, 'body'> {
  const [last] = Object.entries(writers)
    .map(([by, ts]) => ({ by, ts }))
    .sort(newestFirst);
  return last ?? { by: UNNAMED, ts: 0 };
}

/**
 * The writers of a text after a change of its record, which may have left the text as it was. Nothing where the time
 * of the record still says it all.
 */
export function writersAfter(
  { writers, time }: { writers: Writers | undefined; time: number | undefined },
  isRewritten: boolean,
  now = Date.now(),
): Writers | undefined {
  const name = deviceName();
  if (!writers && name === UNNAMED) return undefined;
  const known = writers ?? writersAt(time);
  return isRewritten ? { ...known, [name]: changeTime(lastWriting(known).ts, now) } : known;
}

export const joinWriters = (one: Writers, other: Writers): Writers =>
  mergeMaps(one, other, { join: (a, b) => Math.max(a, b) });

/** Whether a text with these writers goes on from what a device had written by then. */
export const haveSeen = (writers: Writers, { by, ts }: Omit<Writing, 'body'>): boolean =>
  (writers[by] ?? -1) >= ts;

export const haveSeenAll = (writers: Writers, others: Writers): boolean =>
  Object.entries(others).every(([by, ts]) => haveSeen(writers, { by, ts }));

/** Joins what two devices know of a text. What the one has seen and no longer has, it has written over. */
export function mergeTexts(one: Authored, other: Authored): Authored {
  const staysBeside =
    ({ writers, texts }: Authored) =>
    (writing: Writing) =>
      !haveSeen(writers, writing) || texts.some(({ by, ts }) => by === writing.by && ts === writing.ts);
  const texts = [...one.texts.filter(staysBeside(other)), ...other.texts.filter(staysBeside(one))]
    .sort((a, b) => newestFirst(a, b) || compareTexts(b.body, a.body))
    .filter(({ body }, index, all) => all.findIndex((text) => text.body === body) === index);
  return { writers: joinWriters(one.writers, other.writers), texts };
}

function newestFirst(a: Omit<Writing, 'body'>, b: Omit<Writing, 'body'>): number {
  return b.ts - a.ts || compareTexts(b.by, a.by);
}
