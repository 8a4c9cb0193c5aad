import { sameJson } from './json';
import { REMOVALS } from './removals';
import { isRecord } from './storage';

/** Members that tell what a value no longer has, beside the records that stay in it as deleted. */
const NOTES = ['deleted', 'tombstones'];

/**
 * What an account gets of what was written before its user signed in: everything but the removals. Whoever made them had
 * never seen the account's records, so they concerned the guest's own alone, which are gone. This is so for every store,
 * whether its removals are marks or stand in its value.
 */
export function leftByGuest<T>(value: T, { tool, empty }: { tool: string; empty: unknown }): T {
  const left = tool === REMOVALS ? onlyGivenBack(value) : withoutDeleted(value, empty);
  return sameJson(left, value) ? value : (left as T);
}

function onlyGivenBack(marks: unknown): unknown {
  if (!isRecord(marks)) return marks;
  return Object.fromEntries(Object.entries(marks).filter(([, mark]) => isRecord(mark) && mark.back));
}

function withoutDeleted(value: unknown, empty: unknown): unknown {
  if (Array.isArray(value)) return value.filter((record) => !isDeleted(record));
  if (!isRecord(value) || !isRecord(empty)) return value;
  const left = Object.entries(value).filter(([, member]) => !isDeleted(member));
  const members = left.map(([name, member]) => {
    const isNote = NOTES.includes(name) && name in empty;
    return [name, isNote ? empty[name] : Array.isArray(member) ? withoutDeleted(member, []) : member];
  });
  return Object.fromEntries(members);
}

/** Of the note on a verse, an empty text stays. */
const isDeleted = (record: unknown) =>
  isRecord(record) && (record.deleted === true || (record.t === '' && !record.tags));
