import { readerHash } from '../../../read/core/address';

export interface VerseKey {
  bid: string;
  c: number;
  v: number;
}

/** A verse's key, "JHN.3.16", and nothing more. Whether there is such a book is not asked. */
const WHOLE_KEY = /^([a-z\d]{2,4})\.(\d+)\.(\d+)$/i;

export function readKey(key: string, form = WHOLE_KEY): VerseKey | undefined {
  const [, code, c, v] = form.exec(key) ?? [];
  return code ? { bid: code.toUpperCase(), c: Number(c), v: Number(v) } : undefined;
}

export const readerLink = (verse: VerseKey) => `/read/${readerHash(verse)}`;
