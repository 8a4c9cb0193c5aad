import { isOurs, partsDatabase } from './parts-database';
import { type Records, withoutRecords } from './records';
import { asMarks, REMOVALS, removedAt } from './removals';
import { readJson, readText } from './storage';

interface ReaderParts<T> {
  key: string;
  parse(found: unknown): T;
  /** With these two, what the user has removed is left out. */
  tool?: string;
  records?: Records<T>;
  /** For a store with parts, the older records come a moment later, and this joins them to the recent ones. */
  older?: { merge(one: T, other: T): T; onNews(): void };
}

/**
 * Reads another tool's store as it stands now, without binding it to the account and without ever writing. The result
 * is the same object until something changes, and must not be changed in place.
 */
export function createReader<T>({ key, parse, tool = '', records, older }: ReaderParts<T>): () => T {
  let last: { source: unknown; marks: string | null; value: T } | undefined;
  let parts: T[] = [];

  async function readParts(): Promise<void> {
    const found = (await partsDatabase().read(tool, new Map())).filter(({ part }) => isOurs(part));
    parts = found.map(({ value }) => parse(value));
    last = undefined;
    if (parts.length > 0) older?.onNews();
  }
  if (older)
    void readParts().catch((error) => console.warn('[Store] older records are out of reach:', error));

  const stored = () => parts.reduce((all, part) => older?.merge(all, part) ?? all, parse(readJson(key)));

  function sift(value: T): T {
    if (!records) return value;
    const marks = asMarks(readJson(REMOVALS));
    return withoutRecords(records, value, (id, found) => removedAt(marks, tool, id, found) !== undefined);
  }

  return () => {
    // Where its owner is on the page, that knows more: also what storage had no room for.
    const owner = window.__qvStores?.get(key);
    const source = owner ? owner.read() : readText(key);
    const marks = owner || !records ? null : readText(REMOVALS);
    if (!last || last.source !== source || last.marks !== marks) {
      last = { source, marks, value: owner ? parse(source) : sift(stored()) };
    }
    return last.value;
  };
}
